// The overview shows this same page in frames: with a group in the address it is one of them.
const address = new URLSearchParams(location.search)
if (address.has('group')) void import('./frame').then((frame) => frame.start(address))
else void import('./overview').then((overview) => overview.start())
