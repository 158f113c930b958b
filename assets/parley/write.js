// A new opinion.

function openWriting() {
  const title = ownText()
  const content = ownText()
  let isSending = false
  let problem = ''

  const send = async () => {
    if (title.text.trim() === '') {
      problem = 'Hãy nhập tiêu đề.'
      return update()
    }
    isSending = true
    problem = ''
    update()
    try {
      const item = await ask('parley/v1.0/create', {
        method: 'POST',
        ...formOf({ title: title.text, content: content.text }),
      })
      items = [item, ...items]
      pop()
    } catch {
      problem = 'Chưa gửi được. Nội dung vẫn còn ở đây, vui lòng thử lại.'
    }
    isSending = false
    update()
  }

  const leave = (decided) => {
    if (`${title.text}${content.text}`.trim() === '') decided(true)
    else askToLose(decided)
  }

  push(() =>
    scaffold({
      header: header('Góp ý mới', { onTap: () => leave((isAgreed) => isAgreed && pop()) }),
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
                problem,
                onChanged: update,
              }),
              gap(16),
              field(content, { label: 'Nội dung', minLines: 6, maxLength: 2000, onChanged: update }),
              gap(24),
              isSending
                ? centre(
                    element('circular_progress_indicator', {
                      color: colour(brand),
                      semanticsLabel: 'Đang gửi',
                    }),
                  )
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

/** Asks before anything typed is lost. */
function askToLose(decided) {
  const decide = (isAgreed) => () => {
    pop()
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
      text('Góp ý này chưa được gửi.', { colour: quiet }),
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
  push(() => scaffold({ body: dialog }), {
    name: '/show_alert_dialog/',
    params: { barrierDismissible: false, useSafeArea: true, useRootNavigator: false },
  })
}

/** A field of a form, in a frame. */
const field = (controller, { label, problem, ...more }) => {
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
      ...(problem && { errorText: problem }),
      enabledBorder: border('#d2d2d2', 1),
      focusedBorder: border(brand, 2),
      errorBorder: border('#cf1322', 1),
      focusedErrorBorder: border('#cf1322', 2),
    },
    ...more,
  })
}

/** Texts as a form, which a script has to write itself. */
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
