/*
 * Implements the popups around a gladiator season: where to get serum, the reward at the end, and
 * the farewell to retiring gladiators. The reward popup sends nothing itself; it calls the
 * delegate it was opened with, and whoever opened it sends the claim and closes it. The farewell
 * steps through its list with ShowNext, which serves both the first gladiator and the player's
 * presses. Rank and record are worded by the same two helpers in both season popups.
 */
#include "client/gladiator/views/GladiatorPopups.h"

#include "base/engine/World.h"
#include "base/ui/Markup.h"
#include "client/events/Screens.h"
#include "client/fightclubs/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Gladiator.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GetGladiatorSerumPopup, PopupPanel) {
    FIELDS(fightClubSection);
    HANDLERS(OnGoToDailyTasks, OnGoToGameEvents, OnGoToFightClub);
}
DESCRIBE(GladiatorEventRewardPopup, PopupPanel) {
    FIELDS(figure, fighterName, rank, stats, reward, timer);
    HANDLERS(ClaimRewards);
}
DESCRIBE(RetiringGladiatorsAnimationPopup, PopupPanel) {
    FIELDS(fighterTweeners, minimumViewTimePerFighter, figure, nameLabel, recordLabel, rankLabel);
    HANDLERS(ShowNext);
}

namespace {

std::string RankOf(const GladiatorFighter& gladiator) {
    return gladiator.IsUnranked() ? std::string(Screens_GladiatorHistoryScreen::Unranked)
                                  : std::string(Game_GladiatorEvent::RankingFormatting(
                                        GlobalizationServiceFormatter::NumberToString(gladiator.Rank)));
}

std::string RecordOf(const GladiatorFighter& gladiator) {
    const FightCounts counts = gladiator.Fighter->fighterSimpleDTO()->GetWDLCount();
    return Game_GladiatorEvent::WinLossFormatting(counts.Wins, counts.Losses);
}

}

void GetGladiatorSerumPopup::Refresh() {
    // Players who have not unlocked fight clubs yet are not sent there.
    fightClubSection->SetActive(UserController::UserUnlocks().IsUnlocked(Unlocks::FightClub));
}

// Closes all popups, because they would cover the next screen.
void GetGladiatorSerumPopup::GoTo(VekScreen_Type screen) {
    PopupSystem::Instance().HideAll({.loginTypeStays = true});
    ScreensManager::Instance().Open(screen);
}

void GetGladiatorSerumPopup::OnGoToDailyTasks() {
    GoTo(Screens::Manager_DailyObjectives);
}

void GetGladiatorSerumPopup::OnGoToGameEvents() {
    GoTo(Screens::GameEvents_GameEventsOverview);
}

void GetGladiatorSerumPopup::OnGoToFightClub() {
    GoTo(Screens::Fight_FightClub_FightClubLobby);
}

void GladiatorEventRewardPopup::Refresh() {
    const auto& gladiators = GladiatorController::Instance().GladiatorFighters();
    // The reward is the sum of all scores, while the figure and labels below present only the
    // first gladiator.
    std::int32_t sum = 0;
    for (const GladiatorFighter& one : gladiators)
        sum += one.Score;
    reward->SetText(GlobalizationServiceFormatter::NumberToString(sum));
    if (!gladiators.empty()) {
        const GladiatorFighter& gladiator = gladiators.front();
        figure->Show(gladiator.Fighter->GetAppearanceData());
        fighterName->SetText(ui::Markup::Escape(gladiator.Fighter->GetFullName()));
        rank->SetText(RankOf(gladiator));
        stats->SetText(RecordOf(gladiator));
    }
    // When the next season begins, the player gets uncollected rewards in a letter.
    if (const auto next = GladiatorController::NextTurn())
        timer->StartupNewCountdown(*next, Screens_Popups_GladiatorEventReward::RewardExpiresIn,
                                   {{0, {this, &GladiatorEventRewardPopup::Hide}}});
}

// Also runs when the countdown started in Refresh reaches zero, because the reward can no longer
// be claimed here.
void GladiatorEventRewardPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

void GladiatorEventRewardPopup::ClaimRewards() {
    // Leaves the popup open, since the claim may fail; the owner of the delegate hides it after a
    // success.
    Subject()();
}

void RetiringGladiatorsAnimationPopup::Refresh() {
    next = 0;
    // Lets the first ShowNext pass the time check at once. With a minimum of 2 seconds this is -2,
    // and -2 + 2 = 0 is not later than the current time.
    shownSince = -minimumViewTimePerFighter;
    ShowNext();
}

void RetiringGladiatorsAnimationPopup::ShowNext() {
    const double now = World::Current().GetTime().RealNow();
    // A gladiator shown at second 10 with a minimum of 2 stays until second 12; earlier presses
    // are dropped, not queued.
    if (now < shownSince + minimumViewTimePerFighter) return;
    // Checked before the list is read, so an empty list closes the popup immediately. With two
    // gladiators, Refresh shows the first, one accepted press shows the second, and the next one
    // closes.
    if (next == Subject().size()) return Hide();
    shownSince = now;
    Present(Subject()[next++]);
}

void RetiringGladiatorsAnimationPopup::Present(const GladiatorFighter& gladiator) {
    // The tweens are reset first, so that the entrance plays from its beginning for each gladiator
    // instead of resting at the end of the previous one.
    fighterTweeners->ResetAll(ui::Tweeners::Listed);
    fighterTweeners->TweenAllForward(ui::Tweeners::Listed);
    figure->Show(gladiator.Fighter->GetAppearanceData());
    nameLabel->SetText(ui::Markup::Escape(gladiator.Fighter->GetFullName()));
    recordLabel->SetText(RecordOf(gladiator));
    rankLabel->SetText(RankOf(gladiator));
}

void RetiringGladiatorsAnimationPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

}
