// The page for a new opinion.

function openWriting() {
  const title = ownText()
  const content = ownText()
  let isSending = false
  let problem = ''

  /** True after an answer that got lost: the opinion may have arrived. */
  let isUnclear = false

  const send = async () => {
    if (isSending) return
    isSending = true
    problem = ''
    update()
    const words = { title: title.text, content: content.text }
    try {
      const item = (isUnclear && (await findSent(words))) || (await deliver(words))
      items = [item, ...items.filter(({ id }) => id !== item.id)]
      if (pages.has(page)) pop(page)
    } catch {
      problem = isUnclear
        ? 'Mất kết nối nên chưa rõ góp ý đã đến nơi hay chưa. Khi bạn gửi lại, hệ thống sẽ kiểm tra trước.'
        : 'Chưa gửi được. Nội dung vẫn còn ở đây, vui lòng thử lại.'
    }
    isSending = false
    update()
  }

  /** Sends the opinion. If the answer gets lost, asks the bank whether the opinion has arrived. */
  const deliver = async (words) => {
    try {
      return await ask('parley/v1.0/create', { method: 'POST', ...formOf(words) })
    } catch (error) {
      isUnclear = true
      const item = await findSent(words)
      isUnclear = false
      if (item) return item
      throw error
    }
  }

  const leave = (decided) => {
    if (isSending) decided(false)
    else if (`${title.text}${content.text}`.trim() === '') decided(true)
    else askToLose(decided)
  }

  const page = push(() =>
    scaffold({
      header: header('Góp ý mới', { onTap: () => leave((isAgreed) => isAgreed && pop(page)) }),
      ground: '#ffffff',
      body: element(
        'mp_will_pop_scope',
        {
          onWillPop: (_, guard) => leave((result) => callElement(guard, 'onWillPopResult', { result })),
        },
        element(
          'single_child_scroll_view',
          { padding: 'EdgeInsets.all(16)' },
          wide(
            column([
              field(title, {
                label: 'Tiêu đề',
                maxLines: 1,
                maxLength: 120,
                autofocus: true,
                readOnly: isSending,
                onChanged: update,
              }),
              gap(16),
              field(content, {
                label: 'Nội dung',
                minLines: 6,
                maxLength: 2000,
                readOnly: isSending,
                onChanged: update,
              }),
              gap(16),
              ...(problem ? [text(problem, { colour: '#cf1322' })] : []),
              gap(8),
              isSending
                ? waiting('Đang gửi')
                : element(
                    'button_style_button',
                    {
                      widgetName: '_ElevatedButtonPlatformView',
                      enabled: title.text.trim() !== '',
                      onPressed: send,
                    },
                    text('Gửi góp ý', { isBold: true, colour: '#ffffff', size: 16 }),
                  ),
            ]),
          ),
        ),
      ),
    }),
  )
}

/** Looks for the opinion among the newest items. Items that the feed showed before it was sent don't count. */
async function findSent({ title, content }) {
  const newest = await ask('parley/v1.0/items?page=0&size=20')
  const isKnown = ({ id }) => items.some((item) => item.id === id)
  return newest.content.find((item) => item.title === title && item.content === content && !isKnown(item))
}

/** Asks before anything typed is lost. */
function askToLose(decided) {
  const decide = (isAgreed) => () => {
    pop(question)
    decided(isAgreed)
  }
  const button = (label, look, onPressed) =>
    element(
      'button_style_button',
      { widgetName: '_TextButtonPlatFormView', enabled: true, onPressed },
      text(label, { isBold: true, ...look }),
    )
  const dialog = padded(
    [24, 20, 16, 12],
    column([
      text('Bỏ nội dung đã nhập?', { size: 18, isBold: true }),
      gap(8),
      text('Những gì bạn đã nhập sẽ không được lưu lại.', { colour: quiet }),
      gap(12),
      row(
        [
          button('Ở lại', { colour: brand }, decide(false)),
          button('Bỏ nội dung', { colour: '#cf1322' }, decide(true)),
        ],
        {
          spread: 'end',
        },
      ),
    ]),
  )
  const question = push(() => scaffold({ body: dialog }), {
    name: '/show_alert_dialog/',
    params: { barrierDismissible: false, useSafeArea: true, useRootNavigator: false },
  })
}

/** A field of a form, in a frame. */
const field = (controller, { label, ...more }) => {
  const border = (hex, width) => ({
    type: 'OutlineInputBorder',
    borderSide: { color: colour(hex), width, style: 'BorderStyle.solid' },
    borderRadius: 'BorderRadius.circular(12)',
    gapPadding: 4,
  })
  return element('text_field', {
    controller,
    textCapitalization: 'TextCapitalization.sentences',
    dragStartBehavior: 'DragStartBehavior.start',
    cursorColor: colour(brand),
    style: style({ size: 16 }),
    decoration: {
      enabled: true,
      labelText: label,
      enabledBorder: border('#d2d2d2', 1),
      focusedBorder: border(brand, 2),
    },
    ...more,
  })
}

/** Encodes the fields as a multipart form. */
function formOf(fields) {
  const boundary = `parley${String(Math.random()).slice(2)}`
  const parts = Object.entries(fields).map(
    ([name, value]) => `--${boundary}\r\nContent-Disposition: form-data; name="${name}"\r\n\r\n${value}\r\n`,
  )
  return {
    header: { ...ownHeaders, 'Content-Type': `multipart/form-data; boundary=${boundary}` },
    data: `${parts.join('')}--${boundary}--\r\n`,
  }
}
