let shownPage = 0
let sliderValue = 0
let backQuestions = 0
let mayLeave = false

tryOutPages.moving = () => {
  const turn = (method, params) => () => callElement(numberOf('onPageChanged'), method, params)
  const pages = element(
    'mp_page_view',
    {
      key: 'pages',
      onPageChanged: ({ index }) => {
        shownPage = index
        update()
      },
    },
    ['#e6f0ff', '#fff3e0', '#e9f7f0'].map((fill, index) => box({ fill }, centre(text(`Trang ${index + 1}`)))),
  )
  const guard = element(
    'mp_will_pop_scope',
    {
      onWillPop: (_, number) => {
        backQuestions++
        update()
        callElement(number, 'onWillPopResult', { result: mayLeave })
      },
    },
    text(`Đã hỏi ${backQuestions} lần`),
  )
  return [
    trial(
      `Trang đang xem: ${shownPage + 1}`,
      sized(undefined, 120, pages),
      gap(8),
      row([
        action('Trang sau', turn('nextPage', { duration: 250 })),
        action('Về trang đầu', turn('jumpToPage', { page: 0 })),
      ]),
    ),
    trial(
      `Thanh trượt, bước 10: ${sliderValue}`,
      element('mp_slider', {
        min: 0,
        max: 100,
        step: 10,
        onValueChanged: ({ value }) => {
          sliderValue = value
          update()
        },
      }),
    ),
    trial(
      'Quay lại phải được đồng ý',
      guard,
      gap(8),
      action(mayLeave ? 'Đang cho rời' : 'Đang giữ lại', () => {
        mayLeave = !mayLeave
        update()
      }),
    ),
  ]
}
