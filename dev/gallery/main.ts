// The overview shows this same page in frames. With a group in its address, the page is one of these frames.
const address = new URLSearchParams(location.search)
if (address.has('group')) void import('./frame').then((frame) => frame.start(address))
else void import('./overview').then((overview) => overview.start())
