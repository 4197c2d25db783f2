/*
 * Runs small knockout tournaments that begin as soon as they are full. Join checks the fighter,
 * takes the fee, closes the fighter's previous club and then finds a recruiting club or plants a
 * new one. From then on the job nextComes adds one server-made fighter at a time, until
 * BeginWhenFull hands the club to Trees. The hooks in `clubs` set the time between rounds and
 * report results to the owners. A player's entry stays after the last fight until Leave claims the
 * prize and removes it, and a daily job deletes finished clubs without such entries.
 */
#include "server/tournaments/FightClubs.h"

#include "base/core/Seconds.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/people/Rivals.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/tournaments/TournamentRewards.h"
#include "server/tournaments/Trees.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/GameEventHelper.h"
#include "shared/tables/TournamentPresetsGSI.h"

#include <algorithm>
#include <cstdlib>

namespace tolvex::server {

namespace {

constexpr auto category = FightCategory::FightClub;
constexpr std::int32_t likeLevels = 1; // the largest difference in level within a fight club

// The result of First is dereferenced at once, so the grid must hold a row for this category.
const TournamentPresetsGRSI& Preset() {
    return *Storage::GetGrid<TournamentPresetsGSI>()->First(&TournamentPresetsGRSI::FightCategory,
                                                            static_cast<std::int32_t>(category));
}

// The corner is the number of entries minus one, so the entry must already be in the club. The
// first fighter gets corner 0 and the second corner 1, which makes them opponents; the third opens
// the next bracket with corner 2.
void TakeCorner(Transaction& tx, Tournament& club, TournamentEntry& entry) {
    Trees::PutInCorner(tx, club, entry, static_cast<std::int32_t>(Trees::EntriesOf(tx, club.Id).size()) - 1);
}

// Must run after every single arrival, because it compares for equality: a club that went past the
// number of places would not begin here.
void BeginWhenFull(Transaction& tx, Tournament& club) {
    if (std::ssize(Trees::EntriesOf(tx, club.Id)) == club.Participants)
        Trees::Begin(tx, club, tx.Now() + ConfigHelper::GetInt(ConfigTypes::fightclub_start_delay));
}

// Spreads the fill delay evenly over the places, in whole seconds. A delay of 120 seconds and 8
// places would give one arrival every 15 seconds. Players who join in between don't move the next
// arrival.
std::int32_t NextArrival(Transaction& tx, const Tournament& club) {
    return tx.Now() + ConfigHelper::GetInt(ConfigTypes::fightclub_fill_delay) / club.Participants;
}

// The other fighters join one by one.
const JobKind nextComes("NextComesToClub", [](Transaction& tx, Job& job) {
    // The club may have been filled by players or deleted since this was planned. Returning
    // without a new plan ends the chain of arrivals.
    Tournament* club = tx.Change<Tournament>(job.Subject);
    if (!club || club->State != TournamentState::Recruitment) return;
    // FillUp only enters the fighter, so the corner is given here. The new entry is taken to be
    // the last one in the list. If FillUp returns false, the club stays as it is and the next
    // arrival tries again.
    if (Trees::FillUp(tx, *club, 1))
        TakeCorner(tx, *club, *tx.Change<TournamentEntry>(Trees::EntriesOf(tx, club->Id).back()->Id));
    BeginWhenFull(tx, *club);
    // The state is read again because BeginWhenFull may just have started the club.
    if (club->State == TournamentState::Recruitment) nextComes.Plan(tx, NextArrival(tx, *club), club->Id);
});

// Goes through the recruiting clubs from the oldest, so that these fill up first. The level is
// compared with the one stored when the club was planted: a club planted for level 5 takes levels
// 4 to 6. A player can't have two fighters in one club, and event clubs are kept apart from the
// others.
Tournament& FindClub(Player& player, const Fighter& fighter, bool forEvent) {
    Transaction& tx = player.Tx;
    for (const Tournament* club :
         tx.ReadAll<Tournament>("WHERE Category = ? AND State = ? AND WeightClass = ? ORDER BY Id", category,
                                TournamentState::Recruitment, std::int64_t{fighter.WeightClass}))
        if (club->IsGameEvent == forEvent && std::abs(club->FighterLevel - fighter.Level) <= likeLevels &&
            std::ranges::count(Trees::EntriesOf(tx, club->Id), player.Id(), &TournamentEntry::UserId) == 0)
            return *tx.Change<Tournament>(club->Id);
    // The first fighter sets the weight class, level and strength of the whole club. The time of
    // the first fights stays open until the club is full.
    Tournament& club = Trees::Plant(tx, {.Category = category,
                                         .Participants = Preset().Participants,
                                         .WeightClass = fighter.WeightClass,
                                         .FighterLevel = fighter.Level,
                                         .Strength = StrengthOf(fighter),
                                         .IsGameEvent = forEvent});
    // The chain of arrivals starts only here, so each club has just one.
    nextComes.Plan(tx, NextArrival(tx, club), club.Id);
    return club;
}

// During the team event, each fighter counts for the team a limited number of times per level.
void JoinForTeam(Transaction& tx, TournamentEntry& entry, Fighter& fighter) {
    // A fighter without a user is looked up as manager 0. The join is counted on entry, not by the
    // result, and the flag on the entry makes Ends report the place to the team event later.
    if (!Teams::IsOnAny(tx, fighter.UserId.value_or(0)) || !RunningEvent(tx, GameEventType::TeamFightclub) ||
        fighter.TeamFightClubJoins >= ConfigHelper::GetInt(ConfigTypes::fighter_team_fightclub_joins_limit))
        return;
    ++fighter.TeamFightClubJoins;
    entry.CountsForTeam = true;
}

// Expects the final place in the entry. The cooldown that Join checks is counted from here, not
// from the time of joining. Clubs of the event give points in place of a prize; in the others
// HasReward stays false if the place earns no items, so Leave has nothing to claim.
void Ends(Player& owner, const Tournament& club, TournamentEntry& entry, Fighter& fighter) {
    fighter.LastFightclubDate = owner.Tx.Now();
    if (entry.CountsForTeam) EventScores::Report(owner, GameEventTaskType::EventFightClubResult, 1, entry.Place);
    if (club.IsGameEvent)
        EventScores::Report(owner, GameEventTaskType::FightClubResult, 1, entry.Place);
    else
        entry.HasReward = !TournamentRewards::For(owner, club, entry).items.empty();
    if (entry.Place != 1) return;
    fighter.Award({.TournamentId = club.Id,
                   .TournamentTier = TournamentTierType::Small,
                   .FinishedAt = owner.Tx.Now(),
                   .FightCategory = category});
    Deeds::Report(owner, QuestAction::WinFightClub);
}

const TournamentKind
    clubs({.Category = category,
           .Tier = TournamentTierType::Small,
           .Busy = FighterActivityHelper::Flags(ActivityStateType::Fightclub, ActivityStateType::Locked),
           .KeepsWounds = true,
           // Players watch the entrance first, so they see the result half a minute after the fight has ended.
           .Again = 30,
           .NextFights =
               [](const Tournament&, std::int32_t now) {
                   // Counts from the present time whatever the stage is, so clubs have no fixed
                   // hours.
                   return now + ConfigHelper::GetInt(ConfigTypes::fightclub_delay_between_fights);
               },
           .Fights =
               [](Player& owner, const Tournament& club, const TournamentEntry&) {
                   if (club.IsGameEvent) EventScores::Report(owner, GameEventTaskType::FightClubFight);
               },
           .Ends = Ends});

// Deletes the clubs that no player sees any more: all of them have left, or deleted their account.
const JobKind forgetClubs(
    "ForgetFightClubs",
    [](Transaction& tx, Job& job) {
        // ForEach supplies the first Id, the list below the other two values. In SQLite the plus
        // signs keep these two terms away from an index, so that the rows can be read in the order
        // of Id.
        job.ForEach(tx, "SELECT Id FROM tournaments WHERE Id > ? AND +Category = ? AND +State = ? ORDER BY Id",
                    [&](std::int64_t id) {
                        // An entry with an unclaimed prize also keeps its club, since only Leave
                        // removes it here.
                        if (std::ranges::none_of(Trees::EntriesOf(tx, id), &TournamentEntry::IsPlayed))
                            Trees::Fell(tx, id);
                    },
                    {static_cast<std::int64_t>(category), static_cast<std::int64_t>(TournamentState::Finished)});
    },
    JobKind::Missed::OnlyTheLast);

// The check keeps a restart of the server from adding a second daily run.
const Adds<ServerStart, Transaction> planForgettingClubs([](Transaction& tx, ServerStart&) {
    if (!forgetClubs.IsPlanned(tx)) forgetClubs.Repeat(tx, tx.Now() + day, day);
});

}

// The claim has to come before the removal, because the prize depends on the entry. Without an
// entry nothing happens, so Join can call this for any fighter.
void FightClubs::Leave(Player& player, const Fighter& fighter) {
    const TournamentEntry* last = Trees::EntryOf(player.Tx, fighter.Id, category);
    if (!last) return;
    if (last->HasReward) TournamentRewards::Claim(player, last->TournamentId);
    player.Tx.Remove<TournamentEntry>(last->Id);
}

const Tournament& FightClubs::Join(Player& player, const Fighter& fighter, bool forEvent) {
    Transaction& tx = player.Tx;
    Features::Require(player, Unlocks::FightClub, CustomErrorCode::JoinTournamentFailed);
    if (fighter.Level < Preset().MinimumSkillLevel) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    // The cooldown is set in minutes, while the server counts in seconds: 5 would mean 300
    // seconds.
    if (tx.Now() < fighter.LastFightclubDate + ConfigHelper::GetInt(ConfigTypes::fightclub_cooldown) * 60)
        throw Refusal(CustomErrorCode::FightClubCooldown);
    if (forEvent && !RunningEvent(tx, GameEventType::Fightclub)) throw Refusal(CustomErrorCode::JoinTournamentFailed);
    ItemIdCounts fee = Preset().Fee;
    // For the event, each part of the fee keeps its count, but the item becomes the ticket for the
    // fighter's weight class.
    if (forEvent)
        for (ItemIdCount& ticket : fee)
            ticket.ItemId = static_cast<std::int16_t>(GameEventHelper::GetTicketType(fighter.WeightClass));
    Wallet::Pay(player, fee);
    // The old entry goes first, because Leave looks the entry up by fighter and category and must
    // not find the new one.
    Leave(player, fighter);

    Tournament& club = FindClub(player, fighter, forEvent);
    TournamentEntry& entry = Trees::Enter(tx, club, fighter);
    if (!forEvent) JoinForTeam(tx, entry, *tx.Change<Fighter>(fighter.Id));
    // The order matters: the corner is counted from the entries, and the club may only begin once
    // its last fighter stands in a corner.
    TakeCorner(tx, club, entry);
    BeginWhenFull(tx, club);
    Deeds::Report(player, QuestAction::JoinFightClub);
    EventScores::Report(player, GameEventTaskType::FightClubJoin, 1, 1,
                        forEvent ? GameEventType() : GameEventType::Fightclub);
    return club;
}

}
