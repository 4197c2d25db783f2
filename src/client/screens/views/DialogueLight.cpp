/*
 * Compares the line that the dialogue shows with its own in each frame, and creates or destroys
 * the highlight to match. A set `frame` means that the highlight exists, so it is created once and
 * not again in each frame.
 */
#include "client/screens/views/DialogueLight.h"

#include "base/ui/Widget.h"
#include "client/foundation/Service.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreenElementsHelper.h"

namespace tolvex {

DESCRIBE(DialogueLight, Component) {
    FIELDS(line);
}

void DialogueLight::Frame() {
    constexpr int around = 24;
    const auto* const dialogue = Service::TryGet<IDialogueService>();
    // Without a dialogue service no line counts as shown, and an existing highlight is removed.
    const bool isSpokenOf = dialogue && dialogue->ShownTextID() == line;
    if (isSpokenOf && !frame)
        frame = ScreenElementsHelper::GetWidgetHighlight(*GetComponent<ui::Widget>(),
                                                         {.widthOffset = around,
                                                          .heightOffset = around,
                                                          .zoomEffect = false,
                                                          .highlightColor = HighlightColor::Orange});
    else if (!isSpokenOf && frame)
        frame->Object().Destroy();
}

}
