/*
 * Holds the bosses of the player's team and leads the player from a boss through the choice of a
 * fighter to the fight and the reward. A download replaces the whole map, while a server push
 * replaces one boss; both refresh red dots and raise an event for the screens. Turns of the event,
 * a new connection and changes among the members lead to a new download, and a change of team
 * empties the map. The steps towards a fight each repeat the same check, because the state can
 * change between them.
 */
#include "client/social/challenge/UserTeamChallengeData.h"

#include "base/core/Process.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterChoice.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fights/FightHooks.h"
#include "client/fights/FightManager.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserTeam.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/challenge/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "shared/enums/VipRewardType.h"
#include "shared/messages/Operations.h"
#include "shared/rules/TeamChallengeHelper.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Teams.h"

#include <algorithm>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

UserTeamChallengeData& UserTeamChallengeData::Instance() {
    return Session::Get<UserTeamChallengeData>();
}

UserTeamChallengeData::UserTeamChallengeData() {
    CustomNetwork::SubscribeEvent(CustomEventCode::TeamChallengeUpdated,
                                  {this, [this](const ParameterDictionary& parameters) {
                                       // The push carries a whole boss record, not a difference in
                                       // damage, so the stored boss can simply be replaced.
                                       UpdateTeamChallengeFighter(std::make_shared<TeamChallengeFighterDTO>(
                                           ServerOperationMapper::Get<TeamChallengeFighterDTO>(parameters)));
                                   }});
    GameEventController::Instance().OnEventStarted +=
        {this, [this](GameEventType type, const GameEventController::Pointer&) { HandleTurn(type); }};
    GameEventController::Instance().OnEventEnded +=
        {this, [this](GameEventType type, const GameEventController::Pointer&) { HandleTurn(type); }};
    // The unused number lets one lambda serve both the member events and the reconnect. Before the
    // first download there is nothing to bring up to date, so it does nothing.
    const auto reload = [this](std::int64_t = 0) {
        if (isDataFilled) GetTeamChallengeProgress();
    };
    OnEventsConnected() += {this, [reload] { reload(); }};
    TeamsController::Instance().OnMemberJoined += {this, reload};
    TeamsController::Instance().OnMemberLeft += {this, reload};
    UserController::UserTeam().OnTeamChanged += {this, [this] {
                                                     // The map and the flag are reset before the event is
                                                     // raised, because listeners read them at once: an
                                                     // open rewards screen finds no boss and goes back.
                                                     // With the flag down, the red dot rules fall back on
                                                     // the downloaded red dots, which are requested last.
                                                     teamChallengeFightersData.clear();
                                                     isDataFilled = false;
                                                     OnChallengeUpdated();
                                                     // The counts belong to the old team.
                                                     NotificationManager::Instance().DownloadAllRedDotData();
                                                 }};
}

// Creating the instance makes its subscriptions. Without this, pushes from the server would be
// missed until something first used the instance.
TAKE_PART(InitializeControllers, FeatureStage::Social, [] { UserTeamChallengeData::Instance(); });

static const RedDotRule rewards(NotificationTypes::ClaimableTeamChallengeReward,
                                [] { return UserTeamChallengeData::Instance().HasAnyRewardToClaim(); });
static const RedDotRule attempts(NotificationTypes::TeamChallengeFreeAttempt,
                                 [] { return UserTeamChallengeData::Instance().HasAnyFreeFightAttempts(); });

bool UserTeamChallengeData::IsOngoing() {
    return GameEventController::Instance().IsGameEventOngoing(GameEventType::TeamChallenge);
}

// Server data

void UserTeamChallengeData::HandleTurn(GameEventType type) {
    // Both the start and the end of the event matter, since IsOngoing decides whether fights are
    // open and whether the reward for an unbeaten boss can be claimed.
    if (type == GameEventType::TeamChallenge && UserController::UserTeam().IsOnTeam()) GetTeamChallengeProgress();
}

// Players who have the bosses open at midnight see their new attempts.
void UserTeamChallengeData::AwaitNewDay() {
    // Starts the timer for the following midnight first, so the chain goes on day after day.
    // Nothing is downloaded here; the listeners just read the attempts again.
    const auto begin = [this] {
        AwaitNewDay();
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TeamChallengeFreeAttempt);
        OnChallengeUpdated();
    };
    // The day turns at midnight UTC, whatever the time zone of the device.
    newDay.Start(ServerDateTime::UtcBeginOfNextDay().DateTime, {this, begin});
}

// Without a team this reports false at once, before the method returns. With the team data loaded
// it asks the server directly; otherwise it loads the team data first and asks in the callback,
// whatever result that load reports.
void UserTeamChallengeData::GetTeamChallengeProgress(const Delegate<bool>& onComplete) {
    const auto answered = [this, onComplete](const GetTeamChallengeProgressResponse& response) {
        attemptsMadeToday = response.Attempts;
        AwaitNewDay();
        isFightingAllowed = response.FightAvailable;
        isDataFilled = true;
        // Clearing first drops bosses that the answer no longer contains. The flags and bosses
        // must be in place before the refreshes and the event below, as the red dot rules and the
        // screens read them.
        teamChallengeFightersData.clear();
        for (const auto& record : response.Fighters)
            teamChallengeFightersData[record->Slot] = std::make_shared<TeamChallengeFighterData>(record);
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::ClaimableTeamChallengeReward);
        NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::TeamChallengeFreeAttempt);
        // Raised before the caller is told, so the screens have been notified of the new data when
        // the caller goes on.
        OnChallengeUpdated();
        onComplete(true);
    };
    // The progress needs the team's members.
    const auto ask = [this, answered, onComplete](bool) {
        Ask(Operations::GetTeamChallengeProgressOp, {},
            {.answered = {this, answered},
             .failed = {this, [onComplete](std::int16_t) { onComplete(false); }},
             .failure = onComplete ? Failure::IsTold : Failure::IsSilent}); // nobody waits for an update
    };
    if (!UserController::UserTeam().IsOnTeam()) return onComplete(false);
    if (UserController::UserTeam().IsUserTeamDataLoaded()) return ask(true);
    TeamsController::Instance().LoadUserTeamData({this, ask});
}

void UserTeamChallengeData::UpdateTeamChallengeFighter(const Record<TeamChallengeFighterDTO>& record) {
    const auto boss = std::make_shared<const TeamChallengeFighterData>(record);
    // Stores the new boss and keeps the old one to compare the player's damage below. A slot that
    // was not in the map yet gives null, hence the check on before.
    const Pointer before = std::exchange(teamChallengeFightersData[boss->Slot()], boss);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::ClaimableTeamChallengeReward);
    // Comes after the boss is stored, because a listener may look it up by its slot instead of
    // using the argument, as the rewards screen does.
    OnChallengeFighterUpdated(*boss);
    // If the player has fought on another device, the next try has another price.
    if (isDataFilled && before && boss->OwnDamage() != before->OwnDamage()) GetTeamChallengeProgress();
}

std::vector<UserTeamChallengeData::Pointer> UserTeamChallengeData::GetSortedTeamChallengeFightersData() const {
    // The map iterates by ascending slot, so the list needs no sorting of its own.
    std::vector<Pointer> sorted;
    for (const auto& [slot, boss] : teamChallengeFightersData)
        sorted.push_back(boss);
    return sorted;
}

UserTeamChallengeData::Pointer UserTeamChallengeData::GetTeamChallengeFighterData(std::uint8_t slot) const {
    const auto found = teamChallengeFightersData.find(slot);
    return found == teamChallengeFightersData.end() ? nullptr : found->second;
}

UserTeamChallengeData::Pointer UserTeamChallengeData::FindBoss(std::int64_t fighterId) const {
    // The map is keyed by slot, so a search by fighter ID has to go through the bosses themselves.
    const auto found = std::ranges::find_if(
        teamChallengeFightersData, [&](const auto& boss) { return boss.second->FighterInfo()->ID() == fighterId; });
    return found == teamChallengeFightersData.end() ? nullptr : found->second;
}

// Fights

std::int32_t UserTeamChallengeData::AttemptsAvailableToday() const {
    const double more = VipRewardValue(VipRewardType::TeamChallengeAttempt);
    // The limit can fall below the tries already made, for example when the VIP bonus shrinks: a
    // limit of 3 after 4 tries gives 0, not -1.
    return std::max(0, TeamChallengeHelper::AttemptsPerDay(more) - attemptsMadeToday);
}

CurrencyData UserTeamChallengeData::GetFightCost() const {
    // The price depends on how many tries were made today, so it is only as current as the last
    // download.
    return CurrencyData(TeamChallengeHelper::GetFightCost(attemptsMadeToday));
}

bool UserTeamChallengeData::HasFighterFor(const TeamChallengeFighterData& boss) {
    const Gym* const gym = Gym::Current();
    // Without a current gym the answer is false, the same as for a gym with no fighter in this
    // weight class.
    return gym && !gym->GetFightersInWeightClass(boss.Slot()).empty();
}

bool UserTeamChallengeData::CheckFightPossibility(std::uint8_t slot) const {
    PopupSystem& popups = PopupSystem::Instance();
    const Pointer boss = GetTeamChallengeFighterData(slot);
    // The first problem that applies is the one shown, so the order matters: the team comes first
    // and the boss last. A missing boss is treated as a beaten one. When this check passes, the
    // boss is therefore in the map, and IntroduceBoss and StartFight rely on that when they use it
    // without a null check.
    const char* const problem = !UserController::UserTeam().IsOnTeam() ? "InboxMessages/Title/TeamKickedPlayer"
                                : !IsOngoing()                 ? "Screens/Popup/TeamChallenge/EventWillStartSoon"
                                : AttemptsAvailableToday() < 1 ? "Screens/Popup/TeamChallenge/NoMoreAttempts"
                                : !isFightingAllowed           ? "Screens/Popup/TeamChallenge/FightIsLocked"
                                : !boss || boss->IsDefeated()
                                    ? "Screens/Popup/TeamChallenge/TheTeamChallengeFighterHasBeenDefeated"
                                    : nullptr;
    // After the fight, the player returns to the bosses if they are still on the team.
    const auto goBack = [] {
        using namespace Screens;
        const auto place = UserController::UserTeam().IsOnTeam() ? Teams_TeamChallenge_TeamChallengeScreen : Main;
        // The player is not moved while in the arena or when the right screen is already open.
        if (!FightManager::Instance().IsInArena() && !ScreensManager::Instance().CurrentScreenTypeIs(place))
            ScreensManager::Instance().ReturnToScreentype(place, Main);
    };
    if (problem) popups.ShowMessagePopup(Texts::Get(problem), goBack);
    // The cost is checked only when there is no other problem, so the player does not get two
    // popups for one try.
    return !problem && UserController::UserEconomy().CheckIfCanBuyWithPopup(GetFightCost());
}

void UserTeamChallengeData::IntroduceBoss(std::uint8_t slot) {
    if (!CheckFightPossibility(slot)) return;
    const FighterPointer boss = GetTeamChallengeFighterData(slot)->FighterInfo();
    // The lambda holds the boss itself, so a map update during loading does not matter. The cover
    // is not used in the body; capturing it keeps the loading cover up for as long as the callback
    // lives.
    const auto loaded = [boss, cover = PopupSystem::Instance().CoverWithLoading()](std::int16_t error) {
        if (error != 0) return OperationErrorHandler::SimpleMessageShowPopup(error);
        ScreensManager::Instance().Open(Screens::Fighter_Information,
                                        FighterVisit{.kind = InfoBundleType::LIMITED,
                                                     .fighter = boss,
                                                     .category = FightCategory::TeamChallenge,
                                                     .hidesTalents = true});
    };
    LoadFighterAdditionals({boss}, {this, loaded});
}

void UserTeamChallengeData::ChooseFighter(std::uint8_t slot) {
    if (!CheckFightPossibility(slot)) return;
    const std::string name = FighterHelper::WeightClassString(slot);
    // The screen gets a function instead of a list, so each call reads the gym as it is then. The
    // current gym must exist by that time.
    const auto own = [slot] { return Gym::Current()->GetFightersInWeightClass(slot); };
    ScreensManager::Instance().Open(
        Screens::FighterSelect_TeamChallengeFighterSelect,
        FighterChoice{.title = Screens_Titles::fighterSelect,
                      .fighters = {this, own},
                      .onChosen = {this, &UserTeamChallengeData::StartFight},
                      .whenEmpty = Screens_FighterSelect::NoFightersInThisWeightclass(name)});
}

void UserTeamChallengeData::StartFight(const FighterPointer& fighter) {
    // The slot is not handed over from ChooseFighter. It can be read back from the fighter,
    // because the list offered there holds only fighters of the boss's weight class.
    const std::uint8_t slot = fighter->WeightclassID();
    // Checked again because a teammate may have beaten the boss, or the event may have ended,
    // while the player was choosing.
    if (!CheckFightPossibility(slot) || !FightManager::IsReady(fighter, FightCategory::TeamChallenge)) return;
    // The boss is taken now and not when the player confirms, since the map may be cleared while
    // the popup is open.
    const auto prepare = [fighter, boss = GetTeamChallengeFighterData(slot)] {
        FightManager::Instance().PrepareFight(
            {.Fighter = fighter, .Opponent = boss->FighterInfo(), .Category = FightCategory::TeamChallenge});
    };
    // The first try of the day starts at once; later ones first need the player to confirm the
    // price.
    if (HasFreeAttemptLeftToday()) return prepare();
    // A function, so the price follows the count of tries at the time it is called.
    const auto price = [this] { return ItemIdCounts{TeamChallengeHelper::GetFightCost(attemptsMadeToday)}; };
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_TeamChallenge::AnotherFight, {this, prepare}, {},
                                                          price);
}

std::optional<BossFightOffer> UserTeamChallengeData::NextTryAgainst(std::int64_t bossId) const {
    const auto boss = FindBoss(bossId);
    if (!boss || boss->IsDefeated()) return std::nullopt;
    const std::int32_t left = AttemptsAvailableToday();
    // Answers without popups, unlike CheckFightPossibility. The fields are independent: with 2
    // tries left after the event has ended, left is 2 and isOpen is false.
    return BossFightOffer{
        .price = GetFightCost(), .left = left, .isOpen = left > 0 && IsOngoing() && IsFightingAllowed()};
}

// The count of tries is not raised locally. This download brings the new count, and with it the
// next price, along with the boss's health.
FILL_HOOK(BossFightHeld, [] { UserTeamChallengeData::Instance().GetTeamChallengeProgress(); });

// Rewards

bool UserTeamChallengeData::HasRewardToClaim(const TeamChallengeFighterData& boss) {
    // A beaten boss pays out at once, an unbeaten one only when the event is over. With a boss at
    // 40% health the player waits until the end, and then needs a reward that is not empty.
    return boss.RewardAvailable() && (boss.IsDefeated() || !IsOngoing()) && !boss.GetReward().empty();
}

bool UserTeamChallengeData::HasAnyRewardToClaim() const {
    if (!UserController::UserTeam().IsOnTeam()) return false;
    // Other members may beat a boss before this player has loaded the bosses.
    const bool isKnown =
        std::ranges::any_of(teamChallengeFightersData, [](const auto& boss) { return HasRewardToClaim(*boss.second); });
    // A push can add a boss before the first download, so the known bosses are asked first. Once
    // the data is filled they decide alone, and the downloaded red dot no longer counts.
    return isKnown || (!isDataFilled && NotificationManager::HasRedDot(RedDotType::TeamChallengeRewards));
}

bool UserTeamChallengeData::HasAnyFreeFightAttempts() const {
    if (!UserController::UserTeam().IsOnTeam() || !IsOngoing()) return false;
    if (!isDataFilled) return NotificationManager::HasRedDot(RedDotType::TeamChallengeFreeAttempts);
    // The red dot needs a fight that the player can really start. If the only unbeaten boss is in
    // weight class 3 and the gym has no fighter there, it stays off.
    return UserController::UserUnlocks().IsUnlocked(Unlocks::Teams) && HasFreeAttemptLeftToday() && isFightingAllowed &&
           std::ranges::any_of(teamChallengeFightersData, [](const auto& boss) {
               return !boss.second->IsDefeated() && HasFighterFor(*boss.second);
           });
}

void UserTeamChallengeData::ClaimTeamChallengeReward(std::uint8_t slot,
                                                     const Delegate<const ItemIdCounts&>& onClaimed) {
    const Pointer boss = GetTeamChallengeFighterData(slot);
    if (!boss) return;
    // The reward is computed before the request is sent, because the answer is not read for it and
    // the stored boss may be replaced in the meantime.
    const auto answered = [this, onClaimed, reward = boss->GetReward()](const ClaimTeamChallengeRewardResponse&) {
        // Brings the boss's new claim state. The caller gets the reward without waiting for this
        // download to finish.
        GetTeamChallengeProgress();
        onClaimed(reward);
    };
    Ask(Operations::ClaimTeamChallengeRewardOp, {.FighterId = boss->FighterInfo()->ID()},
        {.answered = {this, answered}});
}

}
