/*
 * Pages through the tips of the popup's subject. Refresh starts at the first tip and fills in the
 * fighter's three skills; the two paging handlers move tipIndex and then call ShowCurrentTip,
 * which redraws what depends on it. Showing a tip also marks it as seen.
 */
#include "client/fights/views/TrainerTipsPopup.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/TweenAlpha.h"
#include "client/fighters/widgets/SkillsListItem.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TrainerTipsPopup, PopupPanel) {
    FIELDS(tipText, tipHeader, nextButton, previousButton, nextButtonRedDot, pages, baseStats, agilityElement,
           conditionElement, strengthElement);
    HANDLERS(ShowNextTip, ShowPreviousTip);
}

void TrainerTipsPopup::Refresh() {
    tipIndex = 0;
    pages->SetActive(Subject().tips.size() > 1);
    const FighterInfo& fighter = *Subject().fighter;
    const auto show = [&](SkillsListItem& item, AllSkillsEnum skill) {
        item.Init(SkillData(skill, fighter.GetSkillValue(skill)), fighter.Level());
    };
    show(*agilityElement, AllSkillsEnum::Agility);
    show(*conditionElement, AllSkillsEnum::Condition);
    show(*strengthElement, AllSkillsEnum::Strength);
    ShowCurrentTip();
}

void TrainerTipsPopup::ShowCurrentTip() {
    const auto& tips = Subject().tips;
    const TrainerTipsActivateType tip = tips.at(tipIndex);
    tipText->SetText(TrainerTipsHelper::GetText(tip, Subject().opponentId));
    tipText->SetAlpha(0);
    ui::TweenAlpha::Begin(tipText->Object(), 0.25F, 1);
    tipHeader->SetText(Game_Common::Unit1OutOfUnit2(tipIndex + 1, tips.size()));
    // Must come before the red dot is set below, so that the tip now on screen no longer counts as
    // unseen.
    TrainerTipsHelper::MarkAsSeen(tip);
    baseStats->SetActive(tip == TrainerTipsActivateType::BaseState);
    previousButton->SetInteractable(tipIndex > 0);
    nextButton->SetInteractable(tipIndex + 1 < tips.size());
    nextButtonRedDot->SetActive(!std::ranges::all_of(tips, &TrainerTipsHelper::HasSeen));
}

void TrainerTipsPopup::ShowNextTip() {
    // Stops at the last tip: with three tips, index 2 stays 2. The subtraction is unsigned and
    // relies on the list holding at least one tip.
    tipIndex = std::min(tipIndex + 1, Subject().tips.size() - 1);
    ShowCurrentTip();
}

void TrainerTipsPopup::ShowPreviousTip() {
    // Subtracts 1 or 0, so the unsigned index can't wrap around below the first tip.
    tipIndex -= tipIndex > 0;
    ShowCurrentTip();
}

}
