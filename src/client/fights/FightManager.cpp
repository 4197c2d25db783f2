/*
 * Takes a fight from the player's wish to the arena, and afterwards decides which fight may
 * follow. StartFight sends the request, and HandleFight stores the answer as the latest fight,
 * counts and reports it, and passes it to the arena. Fights that have already been held come in
 * through ShowRecord, which replaces the latest fight but leaves the scores alone. The questions
 * about rematches and next fights read this shared state, so they refer to whatever was shown
 * last. Failures of a request end in HandleFailure, which chooses between leaving and trying
 * again.
 */
#include "client/fights/FightManager.h"

#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "client/arena/Screens.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PopupHelper.h"
#include "client/fights/FakeFight.h"
#include "client/fights/FightHooks.h"
#include "client/fights/views/ArenaVisit.h"
#include "client/fights/views/Fight.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/IFrameHookService.h"
#include "client/gladiator/Screens.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/GameReviewRequest.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/LoadingScene.h"
#include "client/social/challenge/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/Campaign.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Tournaments.h"
#include "shared/rules/TacticConstants.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/QuickFightGSI.h"
#include "texts/Arena.h"
#include "texts/Popups.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Null without a current gym. Also serves as the test whether a fighter belongs to the player.
FighterPointer OwnFighter(std::int64_t id) {
    const Gym* const gym = Gym::Current();
    return gym ? gym->GetFighter(id) : nullptr;
}

// The plan as the player sees it, even if the server does not have it yet. Empty when the player has never opened it.
ParameterDictionary PlanFor(const Pairing& pairing) {
    ParameterDictionary plan;
    if (pairing.Fighter->Tactics().empty()) return plan;
    // Plans are stored by name, and the name depends on the category of the fight.
    const std::string name(TacticConstants::GetGameplanName(pairing.Category, false));
    for (const auto& [tactic, points] : pairing.Fighter->GetTactic(name))
        plan.Set(tactic, points);
    return plan;
}

bool IsPlayers(const FighterPointer& fighter) {
    return fighter && OwnFighter(fighter->ID());
}

void GiveUp(std::int16_t errorCode) {
    ArenaVisit::Instance().GiveUp(errorCode);
}

// Handles the response with a fight. If it can't be shown, the player leaves: while a fight begins, the loading screen
// has no button.
template<class Show>
auto OrLeave(Show show) {
    // The wrapper takes its argument as auto, so the same code serves the different response
    // types. The handler is copied into it, because the response arrives after the caller has
    // returned.
    return [show](const auto& response) {
        if (!Guarded("the beginning of a fight", [&] { show(response); })) ArenaVisit::Instance().ShowErrorMessage();
    };
}

// For fights that are only possible while their event runs.
struct Season {
    FightCategory fights;
    GameEventType event;
    LocalizedTerm closed;
    VekScreen_Type home; // shows what has changed

    // Uses the server's time, so a wrong clock on the device doesn't open or close an event.
    bool IsOver() const { return !Storage::GetGrid<GameEventGSI>()->IsOngoing(event, CustomDate::ServerNow()); }
    Delegate<> Leaving() const {
        FightManager& fights = FightManager::Instance();
        // Copies the screen, so the delegate doesn't depend on this Season when the player closes
        // the message later.
        return {&fights, [&fights, home = home] { fights.LeaveArenaFor(home); }};
    }
    void SayThatItIsOver() const { PopupSystem::Instance().ShowMessagePopup(closed, Leaving()); }
};

// A category without a row here counts as possible at any time: StartFight doesn't check an event
// for it, and HandleFailure offers to try again instead of leading to a home screen.
constexpr std::array seasons{
    Season{FightCategory::QuickFightRanked, GameEventType::ChampionshipDivision,
           Screens_Popup::GrandChampionFightTimeup, Screens::Fight_ArenaFightMode_ArenaLandingScreen},
    Season{FightCategory::Gladiator, GameEventType::Gladiator, Screens_ArenaLobby::SeasonEnded,
           Screens::Gladiator_GladiatorScreen},
    Season{FightCategory::TeamChallenge, GameEventType::TeamChallenge, Screens_Popup_TeamChallenge::EventWillStartSoon,
           Screens::Teams_TeamChallenge_TeamChallengeScreen}};

// Null for fights that are always possible.
const Season* SeasonOf(FightCategory category) {
    const auto* const found = std::ranges::find(seasons, category, &Season::fights);
    return found == seasons.end() ? nullptr : found;
}

}

FightManager& FightManager::Instance() {
    return Session::Get<FightManager>();
}

// Requesting fights

bool FightManager::IsReady(const FighterPointer& fighter, FightCategory category) {
    // When points are still unassigned, the popup takes over and the caller should simply stop.
    if (!FighterHelper::ShouldAssignSkillpoints(*fighter)) return true;
    PopupHelper::ShowUnassignedSkillpointsPopup(fighter, category);
    return false;
}

// Nothing is requested yet. The pages get a copy of the pairing, and StartFight runs with it when
// they report that the fight should begin.
void FightManager::PrepareFight(const Pairing& pairing) {
    // Other categories pass no value rather than 0, so the pages can tell a missing time from one
    // that has run out.
    const auto seconds = [&]() -> std::optional<std::int32_t> {
        switch (pairing.Category) {
        case FightCategory::QuickFightRanked:
        case FightCategory::Gladiator:
            return 45;
        case FightCategory::QuickFightFriendly:
        case FightCategory::QuickFightUnranked:
            return 180;
        default:
            return std::nullopt;
        }
    };
    NavigationBundlesHelper::OpenPreFightInfoBundleScreens({.fighter = pairing.Fighter,
                                                            .opponent = pairing.Opponent,
                                                            .category = pairing.Category,
                                                            .seconds = seconds(),
                                                            .ready = [] { ArenaVisit::Instance().Wait(); },
                                                            .begin = {this, [this, pairing] { StartFight(pairing); }}});
}

// For a fight with a fixed date. In contrast to PrepareFight, the end of the preparation doesn't
// request a fight: it goes back a screen and calls `watch`.
void FightManager::AwaitFight(const Pairing& pairing, DateTime date, const Delegate<>& watch) {
    const auto begin = [watch] {
        ScreensManager::Instance().OpenPreviousBundleScreen();
        watch();
    };
    NavigationBundlesHelper::OpenPreFightInfoBundleScreens({.fighter = pairing.Fighter,
                                                            .opponent = pairing.Opponent,
                                                            .category = pairing.Category,
                                                            .date = date,
                                                            .begin = {this, begin}});
}

void FightManager::LeaveArena() {
    ArenaVisit::Instance().ReturnToMain();
}

void FightManager::LeaveArenaFor(VekScreen_Type screen) {
    ArenaVisit::Instance().ReturnTo({screen});
}

// Also the way to try again: HandleFailure calls it with the same pairing. The season and the plan
// are therefore read anew on each attempt, and a plan changed in between is sent in its new form.
void FightManager::StartFight(const Pairing& pairing) {
    // Must come before the checks and the request, because the answers and failures below are
    // shown through this visit.
    ArenaVisit::Instance().Wait();
    // The player may have prepared for days.
    if (const Season* const season = SeasonOf(pairing.Category); season && season->IsOver())
        return season->SayThatItIsOver();
    const FailCallback failed(this, [this, pairing](std::int16_t code) { HandleFailure(pairing, code); });
    const std::int64_t fighter = pairing.Fighter->ID();
    const std::int64_t opponent = pairing.Opponent->ID();
    // The campaign has an operation of its own, whose response also carries countable items. They
    // are handed to the wrapper together with the fight.
    if (pairing.Category == FightCategory::Campaign) {
        const auto held = [this, pairing](const CampaignFightResponse& response) {
            const auto arena = static_cast<std::int32_t>(Util::GetArenaBasedOnMode(FightCategory::Campaign));
            HandleFight(pairing,
                        FightWrapper::OfCampaign(pairing.Fighter, pairing.Opponent, response.Fight, arena,
                                                 CountableItemDTO::ToItemIdCountArray(response.CountableItems)));
        };
        // The failure is silent because HandleFailure shows its own messages; otherwise the player
        // could see two for the same error.
        return Ask(Operations::CampaignFightOp,
                   {.FighterId = fighter, .OpponentId = opponent, .Tactics = PlanFor(pairing)},
                   {.answered = {this, OrLeave(held)},
                    .failed = failed,
                    .failure = Failure::IsSilent,
                    .during = InBackground}); // the arena shows that it loads
    }
    const auto held = [this, pairing](const FightResponse& response) {
        HandleFight(pairing, FightWrapper(pairing.Fighter, pairing.Opponent, response, pairing.Category));
    };
    // IsRematch comes from StartRematch through the pairing and tells the server what kind of
    // request this is.
    Ask(Operations::FightOp,
        {.FightCategory = pairing.Category,
         .IsRematch = pairing.IsRematch,
         .FighterId = fighter,
         .OpponentId = opponent,
         .Tactics = PlanFor(pairing)},
        {.answered = {this, OrLeave(held)}, .failed = failed, .failure = Failure::IsSilent, .during = InBackground});
}

// Runs for newly held fights, not for replays or loaded records, which would otherwise be counted
// and reported again.
void FightManager::HandleFight(const Pairing& pairing, FightWrapper held) {
    // Has to be first: the score and the report below read the latest fight and not the parameter,
    // which is empty after the move.
    latest = std::make_shared<FightWrapper>(std::move(held));
    UpdateScoreWithFightResults();
    ReportFight();
    const FightDTO& record = *latest->FightData;
    if (pairing.Category == FightCategory::Campaign && record.IsFighterWinner(pairing.Fighter->ID()))
        CampaignFightWon(pairing.Fighter);
    // Called whether the boss was beaten or not, while the campaign hook above requires a win.
    if (pairing.Category == FightCategory::TeamChallenge) BossFightHeld();
    if (Util::IsQuickFight(pairing.Category)) OnQuickFightStarted(pairing.Fighter->ID(), pairing.Opponent->ID());
    // The score is counted by now, so what the arena asks about a rematch already includes this
    // fight.
    ArenaVisit::Instance().Begin(latest);
}

// Goes from the most specific reaction to the most general one, so the order matters. AlreadyDone
// stands in both lists: in a quick fight it shows a message and returns to the main screen, in
// other fights it gives up the visit. A code that matches nothing leads to the offer to try again.
void FightManager::HandleFailure(const Pairing& pairing, std::int16_t errorCode) {
    using enum CustomErrorCode;
    // Retrying can't help while the fighter is busy, and would hold a second fight if the first one has taken place.
    constexpr std::array conclusive{FighterIsResting,         FighterIsTraining, FighterIsActivityLocked,
                                    InvalidFighterParameters, FighterIsPrivate,  AlreadyDone};
    // The page before a quick fight would still offer the same opponent, even if the player has looked for another one
    // on another device.
    constexpr std::array outdated{AlreadyDone, InvalidFighterParameters, FighterIsPendingDeletion};
    if (std::ranges::count(outdated, static_cast<CustomErrorCode>(errorCode)) > 0 &&
        Util::IsQuickFight(pairing.Category))
        return OperationErrorHandler::SimpleMessageShowPopup(
            errorCode, {ArenaVisit::Instance().Waiting(), [] { ArenaVisit::Instance().ReturnToMain(); }});
    if (std::ranges::count(conclusive, static_cast<CustomErrorCode>(errorCode)) > 0) return GiveUp(errorCode);
    // The season may have ended between the check in StartFight and the answer of the server. In
    // that case the message about its end replaces the one for the error code.
    if (const Season* const season = SeasonOf(pairing.Category)) {
        if (season->IsOver()) return season->SayThatItIsOver();
        // The next season has begun without this fighter, or another player has beaten the boss.
        constexpr std::array closed{GameModeNotFound, TeamChallangeBossDead};
        if (std::ranges::count(closed, static_cast<CustomErrorCode>(errorCode)) > 0)
            return OperationErrorHandler::SimpleMessageShowPopup(errorCode, season->Leaving());
    }
    // Holds a copy of the pairing, so the repeated request names the same fighters and is still
    // marked as a rematch if it was one.
    const Delegate<> again(this, [this, pairing] { StartFight(pairing); });
    // If this returns true, the visit has taken over the retry and the player isn't asked.
    if (ArenaVisit::ComesAfterLoading(again)) return; // the server doesn't hold the fight twice
    PopupSystem::Instance().ShowConfirmationPopup(
        Screens_Popup::game_errorRetry, again,
        {ArenaVisit::Instance().Waiting(), [] { ArenaVisit::Instance().ReturnToMain(); }},
        {.highLightConfirmation = IsOnboardingRunning()});
}

void FightManager::LoadReplay(std::int64_t fightID, FightCategory category) {
    // The 0 stands for no particular fighter, so red stays on the left.
    ShowRecord(ArenaVisit::Instance().Wait(), fightID, 0, category, true);
}

void FightManager::LoadFight(std::int64_t fightID, std::int64_t fighter, FightCategory category) {
    // Not marked as a replay, although the fight has been held: for the player it is new.
    // IsNextFightAllowed, for example, refuses replays.
    ShowRecord(ArenaVisit::Instance().Wait(ArenaVisit::WayBack::Open), fightID, fighter, category, false);
}

void FightManager::ShowInPlaceOfFight(VekScreen_Type screen) {
    ArenaVisit::Instance().StandAside();
    ScreensManager::Instance().Open(screen);
}

void FightManager::ShowRecord(LoadingScene* waiting, std::int64_t fightID, std::int64_t fighter, FightCategory category,
                              bool isReplay) {
    const auto loaded = [=, this](const FightResponse& response) {
        auto left = std::make_shared<FighterInfo>(response.Fight->RedFighter);
        auto right = std::make_shared<FighterInfo>(response.Fight->BlueFighter);
        // Brings the given fighter to the left, whatever the corner. If red is 7, blue is 9 and 9
        // is asked for, then 9 stands on the left. The record itself keeps its corners.
        if (right->ID() == fighter) std::swap(left, right);
        latest = std::make_shared<FightWrapper>(left, right, response, category, isReplay);
        ArenaVisit::Instance().Begin(latest);
    };
    Ask(Operations::FightDataOp, {.FightId = fightID},
        {.answered = {waiting, OrLeave(loaded)}, .failed = {waiting, GiveUp}, .failure = Failure::IsSilent});
}

// Waits for a tournament fight that may not have been held yet. A fight id of 0 means that there
// is none so far, and the method then calls itself again after a delay until there is a fight, the
// bracket has a winner without one, or the request fails.
void FightManager::ViewBracket(std::int64_t bracketID, std::int64_t fighter, FightCategory category, bool isReplay) {
    LoadingScene* const waiting = ArenaVisit::Instance().Wait(ArenaVisit::WayBack::Open);
    const auto answered = [=, this](const ListTournamentBracketsResponse& response) {
        const auto& brackets = response.TournamentBrackets;
        const auto fight = brackets.empty() ? 0 : brackets[0]->GetCurrentFightID();
        if (fight != 0) return ShowRecord(waiting, fight, fighter, category, isReplay);
        // Without this test the player would wait forever for a bracket that is gone or was
        // decided without a fight.
        if (brackets.empty() || brackets[0]->WinnerFighterId) // the fight won't take place
            return GiveUp(static_cast<std::int16_t>(CustomErrorCode::FightDataFailed));
        // Copies its values, because it runs long after this call has returned.
        const auto again = [=, this] { ViewBracket(bracketID, fighter, category, isReplay); };
        Service::Get<IFrameHookService>().DelayInvoke(SecondsUntilAskedAgain, {waiting, again});
    };
    Ask(Operations::ListTournamentBracketsOp, {.BracketId = bracketID},
        {.answered = {waiting, answered}, .failed = {waiting, GiveUp}, .failure = Failure::IsSilent});
}

// The first steps of a new player continue through `completed`, so it has to be called even when
// the fight can't be shown.
void FightManager::ActivateTutorialFight(const Delegate<>& completed) {
    ScreensManager::Instance().CloseAllScreens();
    try {
        // Uses the fight scene that is already there, and enters a new one otherwise.
        Fight& film = Fight::Current() ? *Fight::Current() : Fight::Enter();
        film.SetFight(std::make_shared<FightWrapper>(FakeFight::Tutorial()));
        film.StartTutorialMovie(completed);
    } catch (const std::exception& error) { // nothing waits for the result
        Log::e(std::string("The tutorial's fight cannot be shown: ") + error.what(), LogGroup::Fights);
        completed();
    }
}

void FightManager::ReportFight() const {
    const FightDTO& record = *latest->FightData;
    const auto* const analytics = Service::TryGet<IAnalyticsService>();
    // Seen from the red corner: 1 for a win, -1 for a loss and 0 for other results.
    const int result = record.FightResult == FightResult::RedWinner    ? 1
                       : record.FightResult == FightResult::BlueWinner ? -1
                                                                       : 0;
    const bool isQuick = Util::IsQuickFight(latest->FightCategory); // other fights have no divisions
    const std::int32_t division = isQuick ? latest->LeftFighter->fighterSimpleDTO()->Division : 0;
    // The analytics service may be missing. The review request below doesn't depend on it and runs
    // in either case.
    if (analytics)
        VekAnalytics::SendEvent(
            analytics->GetFightCategoryAnalyticsName(latest->FightCategory),
            {{"challenger", latest->LeftFighter->ID()},
             {"opponent", latest->RightFighter->ID()},
             {"fightCategory", Enumeration::Name(latest->FightCategory)},
             {"division", std::to_string(division)},
             {"isProLeague", isQuick && latest->LeftFighter->IsHighestDivision() ? "True" : "False"},
             {"result", result}});
    GameReviewRequest::PutOnPendingStoreReviewAfterFightResult(record.FightResult);
}

// Latest fight

bool FightManager::IsInArena() const {
    return Fight::Current() != nullptr;
}

// Without a latest fight the answer is the unranked category, so callers can't tell the two cases
// apart.
FightCategory FightManager::CurrentFightType() const {
    return latest ? latest->FightCategory : FightCategory::QuickFightUnranked;
}

// Ranked fights come in two kinds that share a category. Below the highest division they are arena
// fights, in the highest division they belong to the championship.
bool FightManager::IsArenaFight() const {
    return latest && latest->LeftFighter && latest->FightCategory == FightCategory::QuickFightRanked &&
           !latest->LeftFighter->IsHighestDivision();
}

// Scores

Record<FightScoreDTO> FightManager::GetFightScore(std::int64_t fighter, std::int64_t opponent) const {
    // A pair of fighters has one entry, with the smaller id first and as red. A score of 2:1 set
    // for 9 against 5 is kept as 1:2 under 5 and 9, and is turned back when 9 asks again.
    const auto found = scores.find(std::minmax(fighter, opponent));
    if (found == scores.end()) return nullptr;
    // A copy, so callers may change it without touching the stored score.
    // UpdateScoreWithFightResults relies on this and writes its copy back.
    auto score = std::make_shared<FightScoreDTO>(found->second);
    if (fighter < opponent) return score;
    std::swap(score->RedScore, score->BlueScore);
    score->IsBlueLastWinner = !score->IsBlueLastWinner;
    return score;
}

void FightManager::SetFightScore(std::int64_t fighter, std::int64_t opponent, const Record<FightScoreDTO>& score) {
    // Null means that no score is known; an earlier entry then stays as it is.
    if (!score) return;
    // Refers to the stored entry, so the swap below doesn't affect the caller's score.
    FightScoreDTO& kept = scores[std::minmax(fighter, opponent)] = *score;
    if (fighter < opponent) return;
    std::swap(kept.RedScore, kept.BlueScore);
    kept.IsBlueLastWinner = !kept.IsBlueLastWinner;
}

// Counts the result in the score between both fighters, if their earlier score is known.
void FightManager::UpdateScoreWithFightResults() {
    const std::int64_t left = latest->LeftFighter->ID();
    const std::int64_t right = latest->RightFighter->ID();
    const auto score = GetFightScore(left, right);
    const auto winner = latest->GetWinnerID();
    // A draw has no winner and leaves the score unchanged, including who won last.
    if (!Util::IsQuickFight(latest->FightCategory) || !score || !winner) return;
    // The score was read from the left fighter's side, so red means left here even if that fighter
    // fought in blue. At 2:1, a win of the right fighter gives 2:2.
    ++(*winner == left ? score->RedScore : score->BlueScore);
    score->IsBlueLastWinner = *winner != left;
    SetFightScore(left, right, score);
}

// The score that comes with the opponent is what later lets UpdateScoreWithFightResults count the
// fight.
void FightManager::SetLatestRankedOpponent(std::int64_t fighter, const OpponentFoundWrapper& found) {
    latestRankedMatchup = found;
    if (found.opponentSimpleDTO) SetFightScore(fighter, found.opponentSimpleDTO->Id, found.Score);
}

// Null unless the latest fight was a championship fight against this very opponent. The pointer
// leads into the stored matchup, so don't keep it beyond the next SetLatestRankedOpponent.
const OpponentFoundWrapper* FightManager::LatestRankedOpponent() const {
    const bool isRanked = latest && latest->FightCategory == FightCategory::QuickFightRanked && !IsArenaFight();
    if (!isRanked || !latestRankedMatchup) return nullptr;
    const auto& found = latestRankedMatchup->opponentSimpleDTO;
    return found && found->Id == latest->RightFighter->ID() ? &*latestRankedMatchup : nullptr;
}

// Next fights

// Counts all fights between these two.
bool FightManager::HasLostLast(const FightWrapper& fight) const {
    const auto score = GetFightScore(fight.LeftFighter->ID(), fight.RightFighter->ID());
    return Util::AllowRematch(score.get(), fight.FightCategory, IsPlayers(fight.LeftFighter));
}

bool FightManager::IsRematchAllowed(const FightWrapper& fight) const {
    // The player's fighter can be on either side, for example when the player was challenged and
    // watches the fight later.
    const bool ownsLeft = IsPlayers(fight.LeftFighter);
    if ((!ownsLeft && !IsPlayers(fight.RightFighter)) ||
        !WeightClassHelper::MayMeet(fight.LeftFighter->WeightclassID(), fight.RightFighter->WeightclassID(),
                                    fight.FightCategory))
        return false;
    switch (fight.FightCategory) {
    case FightCategory::QuickFightFriendly:
        return true;
    case FightCategory::Campaign:
        // The campaign goes on after a win, so a rematch is offered after a fight that the left
        // fighter did not win.
        return !ShowingAReplay() && fight.FightData && !fight.FightData->IsFighterWinner(fight.LeftFighter->ID());
    case FightCategory::QuickFightUnranked:
        return HasLostLast(fight);
    case FightCategory::QuickFightRanked: { // the league chooses the opponents, the championship does not
        // Takes the fighter from the gym, because the one in the fight may have an outdated number
        // of tickets. It isn't null: the test at the top has found one of the two in the gym.
        const FighterPointer own = OwnFighter((ownsLeft ? fight.LeftFighter : fight.RightFighter)->ID());
        return fight.LeftFighter->IsHighestDivision() && fight.RightFighter->IsHighestDivision() &&
               HasLostLast(fight) && own->HasGCTickets() && MayFightOnForChampionship(own);
    }
    default:
        return false;
    }
}

// Concerns the latest fight and, unlike a rematch, another opponent. Categories other than ranked
// and campaign have no next fight here.
bool FightManager::IsNextFightAllowed() const {
    if (!latest || latest->IsReplay) return false;
    if (latest->FightCategory == FightCategory::QuickFightRanked) {
        // Null if the fighter has left the gym since the fight.
        const FighterPointer own = OwnFighter(latest->LeftFighter->ID());
        return own && !IsArenaFight() && MayFightOnForChampionship(own);
    }
    if (latest->FightCategory != FightCategory::Campaign) return false;
    // A rematch and a next fight exclude each other in the campaign: after a defeat the same
    // opponent has to be beaten first. At the top there is nobody left to fight.
    return !IsOnboardingRunning() && !IsRematchAllowedForLatestFight() &&
           !IsAtTopOfCampaign(latest->RightFighter->ID());
}

// Adds up the parts of the price that are in credits and ignores other currencies. A free category
// or a missing row gives 0, which StartRematch takes as free.
CurrencyData FightManager::GetRematchCost(FightCategory category) {
    constexpr std::uint8_t rematch = 6;
    const bool isFree = category == FightCategory::QuickFightFriendly || category == FightCategory::Campaign;
    const auto row = Storage::GetGrid<QuickFightGSI>()->Get(rematch);
    std::int32_t credits = 0;
    if (row && !isFree)
        for (const ItemIdCount& part : row->Price)
            if (part.CurrencyType() == CurrencyType::Credits) credits += part.Count;
    return CurrencyData(CurrencyType::Credits, credits);
}

// First settles the price, then loads the opponent anew, then warns if that opponent has
// unassigned points, and finally opens the preparation. The steps are nested callbacks, so leaving
// a popup without confirming ends the process there.
void FightManager::StartRematch(const FighterPointer& fighter, const FighterPointer& opponent, FightCategory category) {
    if (fighter->IsInFightClub())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::fighters_occupiedFightClub);
    // The last fight has changed the opponent's record. The server also knows whether a friend still allows the fight.
    const auto fight = [=, this] {
        const auto prepare = [=, this](const GetFighterOpponentResponse& response) {
            // Must happen before the fight, so that the result is added to the current score and
            // LatestRankedOpponent knows this opponent.
            SetLatestRankedOpponent(fighter->ID(), OpponentFoundWrapper(response, fighter->Division()));
            const Pairing pairing{.Fighter = fighter,
                                  .Opponent = std::make_shared<FighterInfo>(response.FightOpponent),
                                  .Category = category,
                                  .IsRematch = true};
            AudioManager::Instance().PlaySound(UISound::Commit);
            if (!pairing.Opponent->HasUnassignedSkillpoints()) return PrepareFight(pairing);
            PopupHelper::ShowUnassignedSkillpointsPopupForOpponent(pairing.Opponent, category,
                                                                   {this, [=, this] { PrepareFight(pairing); }});
        };
        Ask(Operations::GetFighterOpponentOp,
            {.FightCategory = category, .FighterId = fighter->ID(), .OpponentFighterId = opponent->ID()},
            {.answered = {this, prepare}});
    };
    const CurrencyData cost = GetRematchCost(category);
    // Nothing to confirm, so the opponent is loaded at once.
    if (cost.Count() < 1) return fight();
    if (!UserController::UserEconomy().CheckIfCanBuyWithPopup(cost)) return;
    ItemIdCounts price{{cost.CurrencyType, cost.Count()}};
    // The prompt names the ticket next to the credits. IsRematchAllowed has already made sure that
    // the fighter has one.
    if (category == FightCategory::QuickFightRanked) price.push_back({CurrencyType::ChampionshipTicket, 1});
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popup::RematchPrompt, {this, fight}, {}, price);
}

// Turns the sides around if the player's fighter was on the right, so StartRematch gets the own
// fighter first. Does nothing if that fighter is no longer in the gym.
void FightManager::RematchLatestFight() {
    if (!latest) return;
    const bool ownsLeft = IsPlayers(latest->LeftFighter);
    const FighterPointer own = OwnFighter((ownsLeft ? latest->LeftFighter : latest->RightFighter)->ID());
    if (!own) return;
    // The campaign finds the opponent by itself from the fighter.
    if (latest->FightCategory == FightCategory::Campaign) return StartNextCampaignFight(own);
    StartRematch(own, ownsLeft ? latest->RightFighter : latest->LeftFighter, latest->FightCategory);
}

}
