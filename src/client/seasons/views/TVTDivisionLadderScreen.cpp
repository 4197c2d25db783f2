/*
 * Loads the season status of the player's team and draws the divisions as a stair of steps, each
 * with its points, team statistics and first-reach reward. The screen's Init hides the content and
 * starts a chain of requests whose last answer goes to ShowStatus, which stores the standing,
 * fills the team header and makes the steps. A step works out its labels and reward state from
 * that standing, and again when game events are updated. A claim goes through onClaim to the
 * screen, which sends the request and sets the step's new reward state.
 */
#include "client/seasons/views/TVTDivisionLadderScreen.h"

#include "base/ui/Button.h"
#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "client/seasons/widgets/TVTTeamNameDisplay.h"
#include "client/social/teams/TeamsController.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/TeamBadge.h"
#include "shared/data/Storage.h"
#include "shared/messages/Items.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Arena.h"
#include "texts/Common.h"
#include "texts/TeamVsTeam.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TVTDivisionLadderElement, Component) {
    FIELDS(divisionDisplay, curtain, currentDivisionIndicators, requiredPointsLabel, divisionStatisticsLabel,
           rewardDisplay, rewardParent, claimButton, claimedIndicator, betaSeasonLabel, reachToUnlockLabel,
           tournamentQualificationDisclaimer);
    HANDLERS(OnClaim);
}
DESCRIBE(TVTDivisionLadderScreen, VekScreen) {
    FIELDS(content, teamBadge, teamName, currentDivision, scoreBar, scoreLabel, missingLabel, stair, divisionTemplate,
           notEligibleDisclaimer, leaderboardButton);
    HANDLERS(OnShowRewards, OnDivisionLeaderboard);
}

namespace {

std::string Number(double value) {
    return GlobalizationServiceFormatter::NumberToString(value);
}

// There are no fights in the first phases.
bool AreStatisticsVisible() {
    // ShowReward asks this too, so no reward can be claimed in these two phases.
    const auto phase = SeasonClock::GetCurrentPhase();
    return phase != TeamVsTeamPhase::Registration && phase != TeamVsTeamPhase::Approval;
}

}

void TVTDivisionLadderElement::Init(std::int32_t divisionID, const SeasonStanding& standing) {
    // Runs again on the same step after game event updates. ShowPlace has to come before
    // ShowReward, because it sets isHere, which picks the ink of the reward.
    division = divisionID;
    const std::int32_t requirement = Storage::GetGrid<TeamVsTeamDivisionGSI>()->Get(divisionID)->Requirement;
    userHasReachedDivision = requirement <= standing.Score();
    ShowPlace(standing.Score(), requirement, standing.Division() == divisionID);
    divisionStatisticsLabel->Object().SetActive(AreStatisticsVisible());
    divisionStatisticsLabel->SetText(Screens_DivisionLadderScreen_DivisionLadderElement::TeamStatisticsValue(
        Number(standing.AmountOfTeamsInThisDivision(divisionID)),
        GlobalizationServiceFormatter::PercentToString(standing.PartOfTeamsThatReached(divisionID))));
    ShowReward(requirement);
}

// A team that doesn't take part has no place, whatever its points are.
void TVTDivisionLadderElement::ShowPlace(std::int32_t score, std::int32_t requirement, bool isCurrent) {
    const bool takesPart = TakesPartInSeason();
    // userHasReachedDivision rests on points alone, and taking part is added here for the curtain
    // and the colours. A team with 600 points that doesn't take part keeps the curtain over a
    // division that needs 500, yet its label shows just the requirement.
    const bool isReached = userHasReachedDivision && takesPart;
    isHere = isCurrent && takesPart;
    divisionDisplay->DisplayDivision(division,
                                     isHere ? TVTDivisionDisplay::Ground::Light : TVTDivisionDisplay::Ground::Dark);
    curtain->SetActive(!isReached);
    currentDivisionIndicators->SetActive(isHere);
    requiredPointsLabel->SetText(
        userHasReachedDivision ? Screens_DivisionLadderScreen_DivisionLadderElement::RequiredPoints(Number(requirement))
                               : Game_Common::Unit1OutOfUnit2(Number(score), Number(requirement)));
    requiredPointsLabel->SetColor(ui::Ink::Named(isHere ? "onAccent" : isReached ? "good" : "secondary"));
    divisionStatisticsLabel->SetColor(ui::Ink::Named(isHere ? "onAccent" : "secondary"));
}

void TVTDivisionLadderElement::ShowReward(std::int32_t requirement) {
    const auto season = SeasonClock::TeamVsTeamEventData();
    // Kept in a local because the iterator found in it is used until the end of the method.
    // Without a season the list is empty and the step has no reward.
    const auto milestones = season ? season->GetAssociatedMilestones() : std::vector<MilestoneData>();
    // A milestone belongs to the division whose requirement it equals exactly: with a requirement
    // of 500, a milestone at 499 doesn't count.
    const auto milestone = std::ranges::find(milestones, requirement, &MilestoneData::RequiredTreshold);
    const bool isBeta = SeasonClock::IsBetaTestSeason();
    const bool hasReward = milestone != milestones.end() && !milestone->Rewards.empty();
    betaSeasonLabel->Object().SetActive(isBeta);
    betaSeasonLabel->SetColor(ui::Ink::Named(isHere ? "onAccent" : "secondary"));
    // A beta season hides the rewards, but hasReward stays true for UpdateRewardState, so
    // rewardParent remains active.
    if (hasReward && !isBeta)
        rewardDisplay->Init(milestone->Rewards);
    else
        rewardDisplay->Hide();
    const Color ink = ui::Ink::Named(isHere ? "onAccent" : "text");
    for (const auto& amount : rewardDisplay->CountDisplays())
        amount->SetGradientColor(ink, ink);
    const bool isAvailable = AreStatisticsVisible() && userHasReachedDivision && !isBeta &&
                             TeamVsTeamController::IsEligibleForRewardsThisSeason();
    const bool isClaimed = TeamVsTeamController::UserHasClaimedDivisionReachReward(division);
    UpdateRewardState({.divisionHasReward = hasReward, .availableToClaim = isAvailable, .claimed = isClaimed});
}

void TVTDivisionLadderElement::UpdateRewardState(RewardState state) {
    // Claimed outranks available: after a claim the screen passes true for all three, which hides
    // the button and shows the claimed indicator.
    const auto [divisionHasReward, availableToClaim, claimed] = state;
    const bool isHighest = TeamVsTeamController::IsHighestDivision(division);
    rewardParent->SetActive(divisionHasReward);
    claimButton->SetActive(divisionHasReward && availableToClaim && !claimed);
    claimedIndicator->SetActive(divisionHasReward && claimed);
    // A division that is reached but not available, for example to a player who isn't eligible,
    // gets neither the button nor this label.
    reachToUnlockLabel->Object().SetActive(divisionHasReward && !claimed && !availableToClaim &&
                                           !userHasReachedDivision && !isHighest && !SeasonClock::IsBetaTestSeason());
    // In the highest division this text takes the place of reachToUnlockLabel, and it doesn't
    // depend on a reward being there.
    tournamentQualificationDisclaimer->Object().SetActive(isHighest && !availableToClaim && !claimed);
    tournamentQualificationDisclaimer->SetText(
        Screens_DivisionLadderScreen_DivisionLadderElement::TournamentQualificationInfo(
            Number(ConfigHelper::Get(ConfigTypes::tvt_max_number_of_qualified_teams_for_championship))));
}

void TVTDivisionLadderScreen::Init() {
    VekScreen::Init();
    content->SetActive(false);
    notEligibleDisclaimer->SetActive(false);
    leaderboardButton->SetInteractable(false);
    // Each callback of the chain holds a copy of the next one, and with it the cover, so the cover
    // lasts until the last copy is released.
    const auto show = [this, cover = CoverScreen()](const auto* status) { ShowStatus(status); };
    // The bool is ignored here and in loadRoster, so the chain goes on with either value. A team
    // without an ID is requested as 0.
    const auto load = [this, show](bool) {
        TeamVsTeamController::Instance().GetTeamVsTeamDivisionStatus(UserController::UserTeam().TeamID().value_or(0),
                                                                     {this, show});
    };
    // Loads whether the team takes part, and when the player joined it.
    const auto loadRoster = [this, load](bool) { TeamVsTeamController::Instance().GetTeamVsTeamRoster({this, load}); };
    if (UserController::UserTeam().UserTeamData())
        loadRoster(true);
    else
        TeamsController::Instance().LoadUserTeamData({this, loadRoster});
}

void TVTDivisionLadderScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_DivisionOverview::Title);
}

void TVTDivisionLadderScreen::ShowStatus(const GetTeamVsTeamDivisionStatusResponse* status) {
    // Without a status the content stays hidden and the leaderboard button disabled, as Init left
    // them.
    if (!status) return;
    // ShowTeam and the steps read this member, so it has to be set before both.
    standing = SeasonStanding(*status);
    content->SetActive(true);
    notEligibleDisclaimer->SetActive(!TeamVsTeamController::IsEligibleForRewardsThisSeason());
    // Relies on the order of the phases in the enum.
    leaderboardButton->SetInteractable(SeasonClock::GetCurrentPhase() > TeamVsTeamPhase::Approval &&
                                       TakesPartInSeason());
    ShowTeam();
    const auto grid = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    constexpr float lowestStep = 400, highestStep = 620;
    // Spreads the heights evenly: five divisions give a rise of 220 / 4 = 55, so 400, 455, 510,
    // 565 and 620. The minimum of 2 keeps the divisor at 1 when there is one division or none.
    const float rise =
        (highestStep - lowestStep) / static_cast<float>(std::max<std::size_t>(grid->Keys().size(), 2) - 1);
    float height = lowestStep;
    for (const std::int32_t division : SeasonStanding::DivisionsFromBelow()) {
        TVTDivisionLadderElement* const element = divisionTemplate.Make(&stair->Object());
        element->Object().GetComponent<ui::Area>()->SetHeight(height);
        element->onClaim = {this, &TVTDivisionLadderScreen::OnClaimReachReward};
        element->Init(division, standing);
        // The handler reads standing from the screen when the event comes, not a copy made now.
        GameEventController::Instance().OnGameEventsUpdated +=
            {element, [this, element, division](const auto&) { element->Init(division, standing); }};
        height += rise;
    }
}

void TVTDivisionLadderScreen::ShowTeam() {
    constexpr float lowestBarFill = 0.04F;
    const auto& team = UserController::UserTeam().UserTeamData();
    const auto ladder = SeasonStanding::DivisionsFromBelow();
    const auto grid = Storage::GetGrid<TeamVsTeamDivisionGSI>();
    if (team) teamBadge->Init(*team);
    if (team) teamName->DisplayTeam(*team);
    currentDivision->DisplayDivision(TakesPartInSeason() ? standing.Division() : 0);
    scoreLabel->SetText(Screens_DivisionLadderScreen::Points(Number(standing.Score())));
    // A full bar means the requirement of the highest division, so the ladder must not be empty.
    // The minimum of 1 avoids a division by zero.
    const float highest = static_cast<float>(std::max(grid->Get(ladder.back())->Requirement, 1));
    // 500 of 2000 points fill 0.25, while 0 points still fill 0.04, so the bar is not empty.
    scoreBar->SetValue(std::max(static_cast<float>(standing.Score()) / highest, lowestBarFill));
    // Needs the ladder in rising order to find the nearest division. With requirements 0, 500 and
    // 1200, a score of 500 finds 1200 and misses 700 points; a score of 1200 finds none and hides
    // the label.
    const auto next = std::ranges::find_if(
        ladder, [&](std::int32_t division) { return grid->Get(division)->Requirement > standing.Score(); });
    missingLabel->Object().SetActive(next != ladder.end());
    if (next != ladder.end())
        missingLabel->SetText(Screens_DivisionLadderScreen::PointsToNext(
            Number(grid->Get(*next)->Requirement - standing.Score()), TVTDivisionDisplay::NameOf(*next)));
}

void TVTDivisionLadderScreen::OnShowRewards() {
    PopupSystem::Instance().Show(Popups::SeasonRewardTable, standing);
}

void TVTDivisionLadderScreen::OnDivisionLeaderboard() {
    ScreensManager::Instance().Open(Screens::TeamVsTeam_TVTDivisionLeaderboard);
}

void TVTDivisionLadderScreen::OnClaimReachReward(TVTDivisionLadderElement& element) {
    if (!TeamVsTeamController::IsEligibleForRewardsThisSeason()) return;
    const auto claimed = [&element, cover = CoverScreen()](const GameEventController::Claimed* reward) {
        // A failed or empty claim leaves the step as it was, so the button stays for another try.
        if (!reward || reward->Items.empty()) return;
        // Shows the claim at once, without waiting for a game event update to run the step's Init.
        element.UpdateRewardState({.divisionHasReward = true, .availableToClaim = true, .claimed = true});
        PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                     ReceivedReward{.items = CountableItemDTO::ToItemIdCountArray(reward->Items),
                                                    .closesByItself = true,
                                                    .secondsToRead = 3});
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TVTMilestoneReward);
    };
    const auto season = SeasonClock::TeamVsTeamEventData();
    TeamVsTeamController::Instance().ClaimDivisionReachReward(season ? season->InstanceID() : 0, element.DivisionID(),
                                                              {&element, claimed});
}

}
