/*
 * Fills a screen with the daily tasks, the player's points, a bar of chests and a countdown to the
 * next UTC day. RefreshScreen draws all of it, while a QuestsUpdatedGM redraws the tasks, the
 * points, the bar and the countdown but doesn't set up the chests again. When the countdown runs
 * out, the player's data is requested again and the chests are rebuilt. Claims pass through
 * DailyMilestones, whose result goes straight to milestoneHandler.
 */
#include "client/quests/views/DailyObjectivesScreen.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/events/GameEventController.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserOperations.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/DailyMilestones.h"
#include "client/quests/views/QuestRow.h"
#include "client/widgets/MilestoneHandler.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Quests.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DailyObjectivesScreen, VekScreen) {
    FIELDS(objectives, milestoneHandler, points, timer);
}

namespace {

std::int32_t Points() {
    return UserController::UserEconomy().DailyObjectivePoints().Count;
}

// An opened chest is recognised first, so it stays OPENED even if it would still count as
// claimable.
MilestoneStatus StatusOf(const MilestoneData& chest) {
    if (DailyMilestones::IsOpened(chest)) return MilestoneStatus::OPENED;
    return DailyMilestones::IsClaimable(chest) ? MilestoneStatus::UNLOCKED : MilestoneStatus::LOCKED;
}

}

void DailyObjectivesScreen::Init() {
    VekScreen::Init();
    objectives->OnPressed += {this, &DailyObjectivesScreen::HandlePressed};
}

void DailyObjectivesScreen::Shown() {
    Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) {
                                    ResetObjectives();
                                    ResetTimer(); // the new day may have begun
                                }});
}

void DailyObjectivesScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Objectives::Title, Balance::IsShown);
    ResetMilestones();
    ResetObjectives();
    ResetTimer();
}

void DailyObjectivesScreen::ResetObjectives() {
    if (!IsInited()) return;
    objectives->Show(AchievementManager::GetAllDailyObjectives());
    points->SetText(GlobalizationServiceFormatter::NumberToString(Points()));
    const auto chests = DailyMilestones::GetAllMilestones();
    // The bar is full at the threshold of the last chest: 30 points of 120 give 0.25. The casts
    // come before the division, since whole numbers would give 0 up to the last chest. The list
    // must not be empty.
    milestoneHandler->RefreshBar(static_cast<float>(Points()) / static_cast<float>(chests.back().RequiredTreshold));
}

void DailyObjectivesScreen::ResetMilestones() {
    auto chests = DailyMilestones::GetAllMilestones();
    // During this event each chest shows one more ticket. It is added to the local copy, so
    // repeated calls don't pile up tickets.
    if (GameEventController::Instance().IsGameEventOngoing(GameEventType::TeamFightclub))
        for (MilestoneData& chest : chests)
            ItemIdCountArrayExt::AddTo(chest.Rewards, ItemIdCounts{{CurrencyType::TournamentTicket, 1}});
    const std::int32_t most = chests.back().RequiredTreshold;
    milestoneHandler->Init({.marks = chests,
                            .maxProgress = most,
                            .hasBonusChance = true,
                            .statusOf = &StatusOf,
                            .claim = {this, &DailyObjectivesScreen::ClaimMilestone}},
                           static_cast<float>(Points()) / static_cast<float>(most));
}

// The server normally starts the new day. If it doesn't, this reloads the player's data.
void DailyObjectivesScreen::ResetTimer() {
    constexpr double patience = 10;
    // Server time counts here, not the clock of the device. The callback is due at 00:00:10 UTC; a
    // quest update at 00:00:03 calls this method again and moves the target to the following
    // midnight.
    const DateTime midnight = ServerDateTime::UtcBeginOfNextDay().DateTime;
    timer->StartupNewCountdown(midnight + TimeSpan::FromSeconds(patience), Screens_Objectives::ResetInTimerPrefix,
                               {{0, {this, [this] {
                                         UserOperations::RefreshUserInfo();
                                         ResetMilestones();
                                         ResetTimer();
                                     }}}});
}

void DailyObjectivesScreen::HandlePressed(ui::ListRow& row) {
    QuestRow::Follow(objectives->EntryAt<UserQuest>(row.Index()));
}

void DailyObjectivesScreen::ClaimMilestone(std::int32_t chest) {
    DailyMilestones::ClaimDailyMilestoneRewards(chest,
                                                {milestoneHandler.Get(), &MilestoneHandler::ProceedWithBonusRewards});
}

}
