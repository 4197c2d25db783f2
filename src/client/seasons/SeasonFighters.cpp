/*
 * Chooses the pages and actions for a fighter from the season phase, the state of the fight, who
 * owns the fighter and whether the player is an officer. OpenFighterDetails leads either to the
 * game plan, which opens at once with the fighter from the gym, or to the privileged or limited
 * pages, which go through LoadAndOpen and appear only after the fighter's data has arrived.
 * StepsWith performs nothing itself, but returns texts with delegates for the caller to run later.
 * The season data is read from and changed through the season controller; nothing is kept here.
 */
#include "client/seasons/SeasonFighters.h"

#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/training/Screens.h"
#include "texts/Popups.h"
#include "texts/TeamVsTeam.h"

#include <array>

namespace tolvex::SeasonFighters {

using namespace ScriptLocalization;

namespace {

TeamVsTeamController& Season() {
    return TeamVsTeamController::Instance();
}

bool IsOfficer() {
    const auto& team = UserController::UserTeam().UserTeamData();
    // A player without a team is no officer.
    return team && team->HasOfficerPrivileges(UserController::CurrentOrLastUserID());
}

// Loads the fighter's current data with all details.
void LoadAndOpen(FighterVisit visit) {
    // The callback holds what CoverWithLoading returned, so that object lives at least as long as
    // the callback itself.
    const auto loaded = [visit, cover = PopupSystem::Instance().CoverWithLoading()](const Gym::Fighters& fighters) {
        FighterVisit complete = visit;
        // The captured visit is const inside the lambda, hence the copy. If the answer holds no
        // fighter, the page still opens with the one passed in.
        if (!fighters.empty()) complete.fighter = fighters.front();
        // The controller gets the fresh data before the page opens, so that a page which reads
        // from it doesn't start with the old state.
        Season().UpdateTvtFighterInfo(complete.fighter);
        NavigationBundlesHelper::Open(complete);
    };
    const auto failed = [](std::int16_t code) { OperationErrorHandler::SimpleMessageShowPopup(code); };
    Gym::CompleteFighterFromIDs({visit.fighter->ID()}, {&Season(), loaded}, {&Season(), failed});
}

void OpenLimited(const FighterPointer& fighter) {
    LoadAndOpen({.kind = InfoBundleType::LIMITED,
                 .fighter = fighter,
                 .category = FightCategory::TeamVsTeam,
                 .hidesTalents = true});
}

void OpenPrivileged(const FighterPointer& fighter) {
    // Before Qualification the fighter is shown as an applicant, whether or not an officer has
    // already accepted them.
    LoadAndOpen({.kind = InfoBundleType::TVT,
                 .fighter = fighter,
                 .category = FightCategory::TeamVsTeam,
                 .isApplicant = SeasonClock::GetCurrentPhase() < TeamVsTeamPhase::Qualification});
}

// The fighter's next opponent; null while unknown.
FighterPointer OpponentOf(std::int64_t fighterID) {
    // Without a next matchup the lookup runs with 0, and a null result is caught below.
    const MatchupPointer matchup = Season().GetMatchup(Season().NextMatchupID().value_or(0));
    if (!matchup) return nullptr;
    for (const TVTFightPointer& fight : matchup->TVTFights()) {
        const std::array sides{fight->RedFighter(), fight->BlueFighter()};
        for (std::size_t side = 0; side < sides.size(); ++side)
            if (sides[side] && sides[side]->ID() == fighterID)
                return sides[1 - side] ? sides[1 - side]->FighterInfo() : nullptr;
    }
    return nullptr;
}

void HandleGameplanTimeUp() {
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::TeamVsTeamGamePlanTimeup, [] {
        // The way back is taken in the popup's callback, not at the moment the time runs out.
        ScreensManager::Instance().ReturnToScreentype(Screens::TeamVsTeam_FaceOffScreen, Screens::Main);
    });
}

void OpenGameplan(const FighterPointer& fighter) {
    // Uses the gym's own object for the fighter rather than the one passed in, so the fighter must
    // be the player's; OpenFighterDetails makes sure of that. The lock time of the next matchup
    // goes along with the handler for when it is reached.
    NavigationBundlesHelper::OpenUntilPlansClose({.kind = InfoBundleType::RANKEDPVP,
                                                  .fighter = Gym::Current()->GetFighter(fighter->ID()),
                                                  .opponent = OpponentOf(fighter->ID()),
                                                  .category = FightCategory::TeamVsTeam,
                                                  .hidesTalents = true,
                                                  .firstPage = Screens::Fighter_Tactics_Tactics},
                                                 Season().WhenDoesGameplanLockForNextMatchup(), &HandleGameplanTimeUp);
}

// Whether the fighter can still be changed before their next match.
bool MayPrepare(const FighterPointer& fighter) {
    if (!fighter->IsInMyGym()) return false;
    const MatchupPointer next = Season().GetMatchup(Season().NextMatchupID().value_or(0));
    // Before Qualification, or with no matchup ahead, there is no roster lock to respect.
    // Otherwise the next matchup decides, and its roster must still be open.
    return SeasonClock::GetCurrentPhase() < TeamVsTeamPhase::Qualification || !next ||
           next->StillAllowedToSetActiveRoster();
}

}

bool MayPick() {
    return SeasonClock::GetCurrentPhase() == TeamVsTeamPhase::Approval && IsOfficer();
}

void OpenFighterDetails(const FighterPointer& fighter, TVTFightState state) {
    const TeamVsTeamPhase phase = SeasonClock::GetCurrentPhase();
    const bool isOwned = fighter->IsInMyGym();
    // Officers get the same view as the owner, but only for fighters of their own team.
    const bool isPrivileged = isOwned || (IsOfficer() && UserController::UserTeam().IsUserTeam(fighter->TeamID()));
    // Must stay ahead of marking the status as seen: in the season break and during the countdown
    // no page opens, so the player's red dot has to remain.
    if (phase == TeamVsTeamPhase::None || state == TVTFightState::Countdown) return;
    if (isOwned) Season().MarkStatusSeen(fighter->ID());
    // Only the owner gets the game plan. An officer who looks at a teammate's locked-in fighter
    // falls through to the limited pages.
    if (phase >= TeamVsTeamPhase::Qualification && isOwned && state == TVTFightState::FightersLockedIn)
        return OpenGameplan(fighter);
    // From Qualification on the state decides. With the default state Unknown, even the owner gets
    // the limited pages then.
    const bool isOpen = phase < TeamVsTeamPhase::Qualification || state == TVTFightState::SettingActiveRoster;
    return isOpen && isPrivileged ? OpenPrivileged(fighter) : OpenLimited(fighter);
}

std::vector<Step> StepsWith(const FighterPointer& fighter) {
    using enum TeamVsTeamFighterStatus;
    std::vector<Step> steps;
    // Null for a fighter without an entry in the season's team data, who then gets only the step
    // in the middle.
    const TeamFighterPointer registered = Season().UserTeamVsTeamData().GetTVTFighterData(fighter->ID());
    // Accept goes to the front and Remove to the end, and a fighter has just one status, so the
    // list holds one or two steps. An officer looking at an available fighter during Approval gets
    // Accept first, then the step for changing or viewing. Phase and status are tested when the
    // list is built, not when a step is taken, so a list that is kept for long can be out of date.
    if (registered && MayPick() && registered->Status == Available)
        steps.push_back({Screens_ApplicantListScreen_ApplicantListElement::Accept,
                         {&Season(), [registered] { Season().AddFighterToPassiveRoster(registered); }}});
    if (MayPrepare(fighter))
        steps.push_back({Screens_TVTFighterInfo::TweakFighter,
                         {&Season(), [fighter] {
                              // The fighter is looked up in the gym when the step is taken, so the
                              // page gets what the gym holds at that time.
                              NavigationBundlesHelper::Open({.kind = InfoBundleType::ROSTER,
                                                             .fighter = Gym::Current()->GetFighter(fighter->ID()),
                                                             .category = FightCategory::TeamVsTeam});
                          }}});
    else
        steps.push_back({Screens_TVTFighterInfo::ViewMentalTraining, {&Season(), [fighter] {
                                                                          // Passes on the fighter as given, because this
                                                                          // branch also serves fighters outside the player's
                                                                          // gym.
                                                                          ScreensManager::Instance().Open(
                                                                              Screens::Training_MentalTrainingScreen,
                                                                              FighterVisit{.kind = InfoBundleType::TVT,
                                                                                           .fighter = fighter});
                                                                      }}});
    if (registered && MayPick() && registered->Status == Accepted)
        steps.push_back({Screens_ApplicantListScreen_ApplicantListElement::Remove,
                         {&Season(), [registered] { Season().RemoveFighterFromPassiveRoster(registered); }}});
    return steps;
}

}
