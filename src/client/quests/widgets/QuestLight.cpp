/*
 * Puts an orange highlight around its widget while at least one of the listed actions is
 * highlighted in QuestHighlightHelper. Shown subscribes to changes and refreshes at once, as
 * changes may have passed unnoticed while it was hidden; Hidden unsubscribes. Frame then shows the
 * highlight only while the button, if there is one, can be pressed.
 */
#include "client/quests/widgets/QuestLight.h"

#include "base/ui/Button.h"
#include "base/ui/Widget.h"
#include "client/quests/QuestHighlightHelper.h"
#include "client/screens/ScreenElementsHelper.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(QuestLight, Component) {
    FIELDS(actions);
}

void QuestLight::Shown() {
    QuestHighlightHelper::Instance().OnChanged += {this, &QuestLight::Refresh};
    Refresh();
}

void QuestLight::Hidden() {
    QuestHighlightHelper::Instance().OnChanged -= {this, &QuestLight::Refresh};
}

void QuestLight::Frame() {
    if (!frame) return;
    const auto* const button = GetComponent<ui::Button>();
    frame->Object().SetActive(!button || button->Interactable());
}

void QuestLight::Refresh() {
    constexpr int around = 16;
    const bool isWanted = std::ranges::any_of(
        actions, [](QuestAction action) { return QuestHighlightHelper::Instance().IsHighlightActive(action); });
    if (isWanted && !frame)
        frame = ScreenElementsHelper::GetWidgetHighlight(
            *GetComponent<ui::Widget>(),
            {.widthOffset = around, .heightOffset = around, .highlightColor = HighlightColor::Orange});
    else if (!isWanted && frame)
        frame->Object().Destroy();
}

}
