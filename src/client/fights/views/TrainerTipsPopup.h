/*
 * Declares a popup whose subject carries the tips with their fighter and opponent, while the popup
 * itself keeps only its place in the list.
 */
#pragma once

#include "client/fights/TrainerTipsHelper.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class SkillsListItem;
namespace ui {
class Button;
class Label;
}

struct TrainerTips {
    std::vector<TrainerTipsActivateType> tips; // at least one
    FighterPointer fighter;
    std::int64_t opponentId = 0;
};

// Shows the trainer's tips one by one.
class TrainerTipsPopup : public PopupOf<TrainerTips> {
public:
    void Refresh() override;
    void ShowNextTip();
    void ShowPreviousTip();

    DESCRIBED(TrainerTipsPopup)

private:
    void ShowCurrentTip();

    Ref<ui::Label> tipText, tipHeader;
    Ref<ui::Button> nextButton, previousButton;
    Ref<SceneObject> nextButtonRedDot, pages, baseStats;
    Ref<SkillsListItem> agilityElement, conditionElement, strengthElement;
    // Counts from zero and stays below the number of tips; Refresh must reset it when the subject
    // changes.
    std::size_t tipIndex = 0;
};

}
