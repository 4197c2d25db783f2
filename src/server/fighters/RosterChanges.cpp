// Releasing fighters and changing their weight class.
#include "server/arena/ArenaLeague.h"
#include "server/arena/Championship.h"
#include "server/fighters/CardSlots.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/seasons/Rosters.h"
#include "server/seasons/SeasonClock.h"
#include "server/store/Ranking.h"
#include "server/tournaments/FightClubs.h"
#include "server/tournaments/TournamentRewards.h"
#include "server/training/Training.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/WeightClassHelper.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

// Fighters who have already changed their weight class.
struct WeightClassState {
    // Switch adds an id here, and from then on StatusOf answers FighterSwitchWeightClassOnce for
    // it, so a fighter gets one switch.
    std::vector<std::int64_t> Switched;
    DESCRIBED(WeightClassState)
};

DESCRIBE(WeightClassState) {
    FIELDS(Switched);
}

namespace {

// Fighters from worlds of earlier versions can have ids with more bits than the request.
Fighter& Named(Player& player, const FighterRemoveRequest& request) {
    // Both sides are compared in the form that FighterRemoveRequest::For gives an id, and then the
    // full id goes to Find, which returns a fighter that may be changed. If two fighters come out
    // with the same request id, the first one in the roster is taken.
    for (const Fighter* fighter : Roster::All(player))
        if (FighterRemoveRequest::For(fighter->Id).FighterId == request.FighterId)
            return Roster::Find(player, fighter->Id);
    throw Refusal(CustomErrorCode::InvalidFighterParameters);
}

// Takes the fighter out of all that still refers to them, then marks the row as deleted. The two
// checks come before the first change. UserId is cleared only after the calls that get the fighter
// or their id, so these still work on a fighter who has an owner.
void Remove(Player& player, const FighterRemoveRequest& request, FighterRemoveResponse&) {
    using enum ActivityStateType;
    Fighter& fighter = Named(player, request);
    if (FighterActivityHelper::IsInActivity(fighter.ActivityState, Fightclub, OfficialTournament, PrivateTournament) ||
        FighterActivityHelper::IsNeededByTeam(fighter.ActivityState, SeasonClock::PhaseNow(player.Tx)))
        throw Refusal(CustomErrorCode::FighterRemoveFailed);
    auto& trainings = player.Get<TrainingState>().Trainings;
    // The client hears about a deleted training only if one was really erased; a fighter without
    // training adds nothing to that list.
    if (std::erase_if(trainings, [&](const TrainingDTO& training) { return training.FighterId == fighter.Id; }) > 0)
        player.Changes.DeletedTrainingFighterIds.Emplace().push_back(fighter.Id);
    FightClubs::Leave(player, fighter);
    TournamentRewards::ClaimAllOf(player, fighter.Id);
    CardSlots::EmptyAllOf(player, fighter);
    ArenaLeague::Leave(player.Tx, fighter.Id);
    Rosters::Drop(player.Tx, fighter.Id);
    // Keep the row, since opponents still find the fighter in their history.
    fighter.UserId.reset();
    // This assigns the whole state instead of adding to it, so no earlier activity stays behind.
    fighter.ActivityState = static_cast<std::int32_t>(Deleted);
    Championship::CountTickets(player);
    player.Changes.DeletedFighterIds.Emplace().push_back(fighter.Id);
}

// Returns the first reason that applies, so the order of the checks decides what the client is
// told: a fighter who has switched before gets FighterSwitchWeightClassOnce even during a
// tournament. Only the two results in the last line permit a switch. GetStatus and Switch both ask
// here, so the list and the refusal follow the same rules.
FighterSwitchWeightClassStatus StatusOf(Player& player, const Fighter& fighter,
                                        const WeightClassHelper::Amounts& amounts) {
    using enum FighterSwitchWeightClassStatus;
    using enum ActivityStateType;
    const auto& switched = player.Get<WeightClassState>().Switched;
    if (std::ranges::find(switched, fighter.Id) != switched.end()) return FighterSwitchWeightClassOnce;
    // The opponents of a tournament are in the same weight class as well.
    if (fighter.GcRegistrationStatus == GcFighterRegistrationStatus::Registered ||
        FighterActivityHelper::IsInActivity(fighter.ActivityState, Fightclub, OfficialTournament, PrivateTournament))
        return FighterInGCAndGCIsOngoing;
    if (FighterActivityHelper::IsInActivity(fighter.ActivityState, TvTLockIn, TvTActive, TvTPassive))
        return FighterRegisteredInTVTButNotRegistrationPhase;
    const TeamVsTeamPhase phase = SeasonClock::PhaseNow(player.Tx);
    // Outside a season phase the rosters aren't searched and the fighter counts as not offered. A
    // fighter who is offered may still switch during Registration, because Switch then drops them
    // from the roster; in a later phase the team relies on them.
    const bool isOffered = phase != TeamVsTeamPhase::None && Rosters::Find(player.Tx, fighter.Id);
    if (isOffered && phase != TeamVsTeamPhase::Registration) return FighterRegisteredInTVTButNotRegistrationPhase;
    if (!WeightClassHelper::IsMostPopulated(amounts, fighter.WeightClass)) return FighterWeightClassNotMostPopulated;
    return isOffered ? FighterRegisteredInTVTAndInRegistrationPhase : FighterCanSwitchWeightClass;
}

void GetStatus(Player& player, const GetSwitchWeightClassStatusRequest&, GetSwitchWeightClassStatusResponse& response) {
    // The amounts are counted once for the whole list, since no status changes them.
    const auto amounts = Roster::AmountsByClass(player);
    // Created before the loop, so that a player without fighters gets an empty list instead of
    // none.
    response.Fighters.Emplace();
    for (const Fighter* fighter : Roster::All(player)) {
        auto status = std::make_shared<FighterWeightclassSwitchStatusDTO>();
        status->Id = fighter->Id;
        status->Status = StatusOf(player, *fighter, amounts);
        response.Fighters.push_back(std::move(status));
    }
}

void Switch(Player& player, const SwitchWeightClassRequest& request, SwitchWeightClassResponse&) {
    const auto amounts = Roster::AmountsByClass(player);
    Fighter& fighter = Roster::Find(player, request.FighterId);
    // A requested class that isn't among these is refused below, before it is used to look up a
    // weight range.
    const auto possible = WeightClassHelper::OthersOf(fighter.WeightClass);
    const FighterSwitchWeightClassStatus status = StatusOf(player, fighter, amounts);
    // All conditions must hold together: the setting is on, the status permits it, the class is
    // one of the possible ones, and it passes the least populated test. That test and the one in
    // StatusOf use the same amounts, counted before anything changes.
    if (!ConfigHelper::GetBool(ConfigTypes::fighter_weightclass_switch_enabled) ||
        (status != FighterSwitchWeightClassStatus::FighterCanSwitchWeightClass &&
         status != FighterSwitchWeightClassStatus::FighterRegisteredInTVTAndInRegistrationPhase) ||
        std::ranges::find(possible, request.Weightclass) == possible.end() ||
        !WeightClassHelper::IsLeastPopulated(amounts, request.Weightclass))
        throw Refusal(CustomErrorCode::SwitchWeightClassFailed);
    const auto [from, to] =
        WeightClassGSIExt::GetWeightClassRange(*Storage::GetGrid<WeightClassGSI>(), request.Weightclass);
    // Info is shared, so the new weight goes into a copy of its own. Without the copy, whoever
    // still holds the old object would see its weight change.
    fighter.Info = std::make_shared<FighterInfoDTO>(*fighter.Info);
    ArenaLeague::Leave(player.Tx, fighter.Id);
    Rosters::Drop(player.Tx, fighter.Id);
    Ranking::OfClass(player.Tx.GetDatabase(), fighter.WeightClass).Remove(fighter.Id);
    // Moves the weight by no more than the range demands. With a range of 66 to 77, a weight of 90
    // becomes 77, 60 becomes 67 and 70 stays. The lower end is from + 1, so the range must span at
    // least 1, or std::clamp has no valid bounds.
    fighter.Info->Weight = std::clamp(fighter.Info->Weight, from + 1.F, static_cast<float>(to));
    player.Get<WeightClassState>().Switched.push_back(fighter.Id);
    Roster::Changed(player, fighter);
}

const Handles remove(Operations::FighterRemoveOp, &Remove);
const Handles getStatus(Operations::GetSwitchWeightClassStatusOp, &GetStatus);
const Handles switchClass(Operations::SwitchWeightClassOp, &Switch);

// The fighters leave the account, but stay in the fight history of others.
const Adds<AccountEnd> fightersLeave([](Player& player, AccountEnd&) {
    // All gives fighters for reading only, so each row is fetched again through Change before it
    // is written. Unlike Remove, this reports nothing in the player's Changes.
    for (const Fighter* seen : Roster::All(player)) {
        auto& fighter = *player.Tx.Change<Fighter>(seen->Id);
        ArenaLeague::Leave(player.Tx, fighter.Id);
        fighter.UserId.reset();
        fighter.ActivityState = static_cast<std::int32_t>(ActivityStateType::Deleted);
    }
});

}

}
