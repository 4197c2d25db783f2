/*
 * Fills the full page of an event and the small popup for minor ones. UpdateView rebuilds the page
 * when it opens, when the player returns to it and when the event begins or ends, and its Setup
 * methods fill the milestones, the points and the countdown. The popup does all its work in
 * Refresh. Both share PerksOf and ShowTime, and both pass their own update method to the timer, so
 * each turn of the event starts the next countdown. The page also remembers the milestones it has
 * set up, so that repeated updates only move the bar.
 */
#include "client/events/views/GameEventDetails.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "client/events/GameEventWays.h"
#include "client/events/Screens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/social/challenge/Screens.h"
#include "client/widgets/MilestoneHandler.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "texts/Common.h"
#include "texts/Events.h"
#include "texts/Shop.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GameEventPerkElement, ui::ListRow) {
    FIELDS(amountLabel, nameLabel);
}
DESCRIBE(GameEventPointsBreakdownElement, ui::ListRow) {
    FIELDS(statNameLabel, statScoreLabel);
}
DESCRIBE(GameEventDetails, VekScreen) {
    FIELDS(backgroundPoster, eventNameLabel, eventDescriptionLabel, countdownTimer, perks, breakdownModule,
           breakdownGrid, milestones, milestoneHandler, currentPointsLabel, noteModule, leaderBoardButton,
           teamContributionButton, goToEventButton);
    HANDLERS(OnGoToEvent, OnLeaderboard, OnTeamContribuation);
}
DESCRIBE(MinorGameEventDetails, PopupPanel) {
    FIELDS(posterGraphic, eventNameLabel, eventDescriptionLabel, perks, timer);
}

namespace {

// These perks lower a price, so their value is shown with a minus.
bool IsDiscount(const GameEventPerksGRSI& perk) {
    return perk.InnerKey() == GameEventPerksGSI::MentalTrainingDiscountPercent ||
           perk.InnerKey() == GameEventPerksGSI::CardStoreDiscountPercent;
}

std::vector<GameEventPerksGRSI> PerksOf(const GameEventData& event) {
    std::vector<GameEventPerksGRSI> perks;
    for (const auto& row : event.GetAssociatedPerks())
        perks.push_back(*row);
    return perks;
}

// Shows the time until the start or the end, or since the end. `turn` runs when the event begins or ends.
void ShowTime(RealtimeTimer& timer, const GameEventData& event, const Delegate<>& turn) {
    using namespace Screens_GameEventsDetails;
    // When a countdown reaches zero, `turn` updates the view, which calls this function again and
    // picks the case for the new timing. The count up after the end has no such callback.
    switch (event.GetGameEventTiming()) {
    case GameEventTiming::Upcoming:
        return timer.StartupNewCountdown(event.StartDate(), Starts, {{0, turn}});
    case GameEventTiming::Active:
        return timer.StartupNewCountdown(event.EndDate(), EventActive, {{0, turn}});
    case GameEventTiming::Expired:
        return timer.StartNewCountUp(ServerDateTime(event.EndDate()), EventExpires);
    default:
        return timer.OverrideLabelText(Screens_EventsCenter_GameEventPosterElement::Expired);
    }
}

}

void GameEventPerkElement::Fill(const GameEventPerksGRSI& perkData) {
    const std::string value = GlobalizationServiceFormatter::NumberToString(perkData.Value);
    nameLabel->SetText(perkData.Name());
    // The discount is tested first, so it gets its minus even if it is also flagged as a
    // percentage. A discount of 20 appears as a reduction by 20 percent; without any of these
    // flags, 20 appears as an increase by 20 units.
    amountLabel->SetText(IsDiscount(perkData)           ? "−" + std::string(Game_Common::Percentage(value))
                         : perkData.IsMultilplayedValue ? Screens_Shop::SpecialDealBundle_ValueMultiplier(value)
                         : perkData.IsPercentageValue   ? Game_Common::PercentIncrease(value)
                                                        : Game_Common::UnitIncrease(value));
}

void GameEventPointsBreakdownElement::Fill(const PointsOfDeed& deed) {
    statNameLabel->SetText(deed.name);
    statScoreLabel->SetText(
        Screens_GameEventsDetails::GameEventPoints(GlobalizationServiceFormatter::NumberToString(deed.points)));
}

// Full page

void GameEventDetails::Init() {
    VekScreen::Init();
    GameEventController::Instance().OnGameEventsUpdated += {this, &GameEventDetails::OnGameEventsUpdated};
    // Loaded here and not in UpdateView, so that updates of the page don't load the poster again.
    Subject()->LoadEventPoster({backgroundPoster, &ui::Picture::SetTexture});
    UpdateView();
}

void GameEventDetails::ReturnTo() {
    VekScreen::ReturnTo();
    // The player may have left the team on another screen. The page then closes instead of being
    // updated.
    if (Subject()->EventScope() == GameEventScope::Team && !UserController::UserTeam().IsOnTeam())
        return void(ScreensManager::Instance().OpenPreviousBundleScreen());
    UpdateView();
}

void GameEventDetails::RefreshScreen() {
    ChangeCrossPanelTitle({}, Balance::IsShown);
}

void GameEventDetails::UpdateView() {
    const GameEventData& event = *Subject();
    eventNameLabel->SetText(event.NameWithSuffix());
    if (event.EventScope() == GameEventScope::Team) // in the color of team names
        eventNameLabel->SetGradient(ui::Ink::Named("white"), ui::Ink::Named("info"));
    eventDescriptionLabel->SetText(event.gameEventStorageData().LongDescription());
    perks->Show(PerksOf(event));
    // Remains true after the end, so the leaderboard and the team's contributions can still be
    // opened then.
    const bool hasBegun = event.HasBackendData() && event.GetGameEventTiming() != GameEventTiming::Upcoming;
    const bool isSeason = event.EventType() == GameEventType::TeamVsTeam;
    // In a team season the player's eligibility counts, and only once the season has begun. Other
    // team events go by whether the player has changed teams; events for single players never show
    // the note.
    const bool isTooLate = isSeason ? hasBegun && !TeamVsTeamController::IsEligibleForRewardsThisSeason()
                                    : event.EventScope() == GameEventScope::Team && event.TeamChanged();
    noteModule->Object().SetActive(isTooLate && !event.GetAssociatedMilestones().empty()); // it is about their chests
    noteModule->SetText(isSeason ? Game_TeamVsTeam::NotEligibleForRewards : Screens_GameEventsDetails::TeamChanged);
    leaderBoardButton->SetActive(hasBegun);
    teamContributionButton->SetActive(hasBegun && event.EventScope() == GameEventScope::Team);
    // The button is visible only if ToFights returns a way, so its conditions are kept in one
    // place.
    goToEventButton->SetActive(static_cast<bool>(GameEventWays::ToFights(event)));
    SetupMilestonesHandler();
    SetupPointsBreakdown();
    SetupTimer();
}

void GameEventDetails::SetupTimer() {
    ShowTime(*countdownTimer, *Subject(), {this, &GameEventDetails::UpdateView});
}

void GameEventDetails::SetupMilestonesHandler() {
    const std::vector<MilestoneData> marks = Subject()->GetAssociatedMilestones();
    milestones->SetActive(Subject()->HasBackendData() && !marks.empty());
    if (marks.empty()) return;
    // Fractions are dropped, so 99.9 points appear as 99. A milestone at 100 then looks unreached,
    // which agrees with StatusOf, where the full score is compared.
    const auto points = static_cast<std::int32_t>(Subject()->Score());
    const float filled = MilestoneHandler::ProgressBetween(marks, points);
    currentPointsLabel->SetText(GlobalizationServiceFormatter::NumberToString(points));

    std::vector<std::int32_t> ids;
    std::ranges::transform(marks, std::back_inserter(ids), &MilestoneData::ID);
    // The same IDs in the same order mean that the milestones are already set up, and only the bar
    // has to move. If {1, 2} becomes {1, 3}, all of them are set up again.
    if (shownMilestones == ids) return milestoneHandler->RefreshBar(filled);
    shownMilestones = std::move(ids);
    milestoneHandler->Init({.marks = std::move(marks),
                            .isEven = true,
                            .statusOf = {this, &GameEventDetails::StatusOf},
                            .claim = {this, &GameEventDetails::ClaimMilestone}},
                           filled);
}

MilestoneStatus GameEventDetails::StatusOf(const MilestoneData& milestone) const {
    const GameEventData& event = *Subject();
    // Comes first, so a claimed milestone still appears as opened after the event is over or the
    // team has changed.
    if (std::ranges::count(event.WrappedDTO()->ClaimedMilestones, milestone.ID) > 0) return MilestoneStatus::OPENED;
    const bool isOver = event.GetGameEventTiming() == GameEventTiming::Unavailable; // also for unclaimed rewards
    // A score equal to the threshold is enough: at 500 required points, 499 is locked and 500 goes
    // on to the next check.
    if (isOver || event.Score() < milestone.RequiredTreshold) return MilestoneStatus::LOCKED;
    // The points are reached here, so what can still withhold the reward is the check of the
    // player's right to it.
    return GameEventController::HasReward(event) ? MilestoneStatus::UNLOCKED : MilestoneStatus::LOCKEDDUETOTEAMCHANGED;
}

void GameEventDetails::ClaimMilestone(std::int32_t milestone) {
    // Both outcomes are reported to the handler, which started the claim and has to finish it.
    const auto claimed = [this](const GameEventController::Claimed&) {
        milestoneHandler->ProceedWithMilestoneClaimResult(true);
    };
    const auto failed = [this](std::int16_t) { milestoneHandler->ProceedWithMilestoneClaimResult(false); };
    // The false asks for the ordinary reward, not the premium one.
    GameEventController::Instance().ClaimGameEventMilestone(Subject()->InstanceID(), milestone, false, {this, claimed},
                                                            {this, failed});
}

// Lists the objectives of a task, or the task itself if it has none.
void GameEventDetails::SetupPointsBreakdown() {
    std::vector<PointsOfDeed> deeds;
    const auto objectives = Storage::GetGrid<GameEventObjectivesGSI>();
    for (const auto& [id, task] : Storage::GetGrid<GameEventTaskGSI>()->Values()) {
        if (task->EventId != Subject()->GameEventId()) continue;
        // The size before the inner loop shows whether the task has added rows. A task with two
        // objectives adds two; one without any adds a single row with its own name and its
        // multiplier as the points.
        const std::size_t before = deeds.size();
        for (const auto& [key, objective] : objectives->Values())
            if (objective->TaskId == id) deeds.push_back({objective->Name(), objective->Points});
        if (deeds.size() == before) deeds.push_back({task->Name(), static_cast<std::int32_t>(task->ScoreMultiplier)});
    }
    breakdownModule->SetActive(!deeds.empty());
    breakdownGrid->Show(std::move(deeds));
}

void GameEventDetails::OnGoToEvent() {
    GameEventWays::ToFights (*Subject())();
}

void GameEventDetails::OnLeaderboard() {
    PopupSystem::Instance().Show(Popups::GameEventLeaderboard, Subject());
}

void GameEventDetails::OnTeamContribuation() {
    PopupSystem::Instance().Show(Popups::TeamContribuationPopup, Subject());
}

// Small popup

void MinorGameEventDetails::Refresh() {
    const GameEventController::Pointer& event = Subject();
    // The new poster arrives through a callback, so the picture is cleared first. Otherwise the
    // poster of a previous event could be seen until then.
    posterGraphic->SetTexture(nullptr);
    event->LoadEventPoster({posterGraphic, &ui::Picture::SetTexture});
    eventNameLabel->SetText(event->NameWithSuffix());
    eventDescriptionLabel->SetText(event->gameEventStorageData().LongDescription());
    perks->Show(PerksOf(*event));
    ShowTime(*timer, *event, {this, &MinorGameEventDetails::Refresh});
}

}
