// The frame of the try-out pages. Each page has a file of its own in tryouts/, which sets `tryOutPages[its name]` to a
// function. The function returns the elements of the page, from the top down.

const tryOutPages = {}

function openTryOutPage(file, title) {
  const follow = () => setTimeout(update, 50)
  heardListeners.add(follow)
  push(
    () =>
      scaffold({
        header: header(title),
        body: column(
          [
            fill(
              element(
                'single_child_scroll_view',
                { padding: 'EdgeInsets.all(16)' },
                column(tryOutPages[file]()),
              ),
            ),
            strip(),
          ],
          { isTight: false },
        ),
      }),
    { onGone: () => heardListeners.delete(follow) },
  )
}

/** Shows every message of the host, word for word. The newest is the last one. */
const strip = () =>
  box(
    { fill: '#1f1f1f' },
    sized(
      undefined,
      150,
      element(
        'single_child_scroll_view',
        { reverse: true, padding: 'EdgeInsets.all(12)' },
        text(heard.join('\n'), { size: 12, colour: '#e8e8e8', fontFamily: 'monospace' }),
      ),
    ),
  )

/** Elements to try out, below their name. */
const trial = (name, ...shown) =>
  padded([0, 0, 0, 24], column([text(name, { isBold: true }), gap(8), ...shown], { align: 'start' }))

/** A button, with room after it. */
const action = (label, run) => row([tappable(run, pill(label)), gap(8)], { isTight: true })
