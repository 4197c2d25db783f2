/*
 * Shows the ladder of divisions with the bonuses and daily reward of each, and marks how far a
 * fighter has come. Init builds one entry per division, hands them to the list and starts FillWay,
 * which lets the way grow up to the fighter's own division. Rows and screen share wayFilled: the
 * screen changes it, and each row reads it through a pointer when it is filled. As a tutorial, the
 * screen hides the ways out in the title bar and offers a button that runs the given callback.
 */
#include "client/arena/views/DivisionOverview.h"

#include "base/engine/World.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/arena/DailyDivisionReward.h"
#include "client/foundation/Service.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/Tutorial.h"

#include <algorithm>
#include <array>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DivisionOverviewMilestone, ui::ListRow) {
    FIELDS(badge, name, damage, health, mitigation, initiative, reward, highlight, curtain, reached, way);
}
DESCRIBE(DivisionOverview, VekScreen) {
    FIELDS(milestones, fighterName, figure, bonuses, goToArena);
    HANDLERS(GoToFight);
}

// Highlights what a division gives in addition to the one below.
void DivisionOverviewMilestone::Fill(const DivisionOnLadder& entry) {
    badge->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*entry.division));
    name->SetText(entry.division->Name());
    // Set in both cases, so that a row filled again with another division doesn't keep the larger
    // size.
    badge->Object().SetLocalScale(Vector3(1, 1, 1) * (entry.isOwn ? 1.35F : 1.F));
    highlight->SetActive(entry.isOwn);
    curtain->SetActive(entry.isAbove);
    // The member pointer lets one function serve all four bonuses. A value stands out only if it
    // is higher than in the division below: 10 after 5 does, 5 after 5 doesn't. The lowest
    // division has nothing below it, so none of its values stand out.
    const auto show = [&](ui::Label& label, double LeagueDivisionsGRSI::* value) {
        const double now = (*entry.division).*value;
        const bool isMore = entry.below && now > (*entry.below).*value;
        label.SetText(Game_Common::PercentIncrease(now));
        label.SetColor(ui::Ink::Named(isMore ? "text" : "secondary"));
    };
    show(*damage, &LeagueDivisionsGRSI::Damage);
    show(*health, &LeagueDivisionsGRSI::Hp);
    show(*mitigation, &LeagueDivisionsGRSI::DamageMitigation);
    show(*initiative, &LeagueDivisionsGRSI::Initiative);
    // Championship tickets belong to the fighter, not to the gym, and are explained in the highest division.
    ItemIdCounts daily = DailyRewardOfDivision(entry.id);
    std::erase_if(daily,
                  [](const ItemIdCount& item) { return item.CurrencyType() == CurrencyType::ChampionshipTicket; });
    reward->Init(daily);
    // Nothing lies above the highest division, so no way leads on from it.
    way->Object().SetActive(!entry.isHighest);
    // Reads the current value, so a row that is filled during the animation starts at the right
    // point.
    ShowWay(*entry.wayFilled);
}

void DivisionOverviewMilestone::ShowWay(float filled) {
    // Each row covers one unit of the way, beginning at its index. With 2.4 filled, row 1 gets
    // 1.4, row 2 gets 0.4 and row 3 gets -0.6; rows 0 to 2 count as reached.
    const float place = static_cast<float>(Index());
    way->SetValue(filled - place);
    reached->SetActive(filled >= place);
}

void DivisionOverview::Init() {
    VekScreen::Init();
    const FighterInfo& fighter = *Subject();
    fighterName->SetText(ui::Markup::Escape(fighter.GetFullName()));
    figure->Show(AppearanceData(*fighter.fighterSimpleDTO()->Info));
    const auto own = fighter.CurrentDivisionData();
    // Without a division the fighter counts as having 0 trophies, so every division that needs
    // more lies above.
    const double reached = own ? own->Trophies : 0;
    if (own) ShowBonuses(*own);
    std::vector<DivisionOnLadder> ladder;
    // Carries the previous division into the next entry. This relies on LeagueDivisions running
    // from the lowest to the highest.
    RowPointer<LeagueDivisionsGRSI> below;
    for (const auto& [id, division] : LeagueDivisionController::LeagueDivisions()) {
        ladder.push_back({id, division, below, division == own, division->Trophies > reached, false, &wayFilled});
        below = division;
    }
    // Known only after the loop, when no further division can follow.
    if (!ladder.empty()) ladder.back().isHighest = true;
    // Must be found before the ladder is moved into the list.
    const auto place = static_cast<int>(std::ranges::find(ladder, true, &DivisionOnLadder::isOwn) - ladder.begin());
    milestones->Show(std::move(ladder));
    milestones->GoTo(place, 0.5F);
    StartRoutine(FillWay(place));
}

// The current bonuses stay visible while the player scrolls.
void DivisionOverview::ShowBonuses(const LeagueDivisionsGRSI& own) {
    // The order must match that of the labels in bonuses, because they are paired by index. The
    // loop stops at the shorter of the two.
    const std::array values{own.Damage, own.Hp, own.DamageMitigation, own.Initiative};
    for (std::size_t i = 0; i < bonuses.size() && i < values.size(); ++i)
        bonuses[i]
            ->GetComponentInChildren<ui::Label>(Inactive::Include)
            ->SetText(Game_Common::PercentIncrease(values[i]));
}

Routine DivisionOverview::FillWay(int place) {
    constexpr float duration = 1;
    for (float seconds = 0; seconds < duration;) {
        // Capped at the duration, so the last step has t = 1 and ends exactly at place, however
        // long the frame took.
        seconds = std::min(seconds + World::Current().GetTime().Delta(), duration);
        const float t = seconds / duration;
        // Starts and ends slowly. For place 4, t = 0.25 gives 0.625, t = 0.5 gives 2 and t = 1
        // gives 4.
        wayFilled = static_cast<float>(place) * t * t * (3 - 2 * t);
        for (const Ref<ui::ListRow>& row : milestones->Rows())
            static_cast<DivisionOverviewMilestone&>(*row).ShowWay(wayFilled);
        co_await NextFrame();
    }
}

void DivisionOverview::ShowTutorial(const Delegate<>& completed) {
    // Must be set before RefreshScreen, which hides the back and cross buttons only when it is
    // true. The button to the arena appears once the text is confirmed.
    isTutorialActivated = true;
    onComplete = completed;
    RefreshScreen();
    Service::Get<IDialogueService>().Show(
        {.text = Tutorial_Unlocks_ProfessionalLeague::Message_1,
         .position = DialogueData::GetPosition(DialoguePosition::Center),
         .character = ManagerJourneyController::GetChapterCharacterToUnlock(Unlocks::ProfessionalLeague),
         .blockOtherActions = true,
         .isConfirmBtnActive = true},
        {this, [this] { goToArena->SetActive(true); }});
}

void DivisionOverview::GoToFight() {
    // Empties onComplete before calling it, so the callback can't run a second time.
    std::exchange(onComplete, {})();
}

void DivisionOverview::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_DivisionOverview::Title);
    // Repeated at every refresh, so the buttons stay hidden when the player returns to the screen
    // during the tutorial.
    if (!isTutorialActivated) return;
    TitleWithCross& bar = BundleScreens()->GetOrCreateTitleWithCross();
    bar.SetBackButtonVisible(false);
    bar.SetCrossButtonVisible(false);
}

}
