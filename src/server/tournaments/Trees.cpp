/*
 * Carries a tournament from its creation to its winner, with all state in the rows for
 * tournaments, entries, brackets and fights. Plant creates it, Enter and FillUp add fighters, Draw
 * or PutInCorner place them in brackets, and Begin arranges the fights of the first stage. From
 * then on the fight listeners at the end drive it: HearOfEnd repeats a draw or lets Decide move
 * the winner on, and the last decision of a stage starts the next stage or finishes the
 * tournament. TournamentKind supplies what differs between categories, and players hear of changes
 * by pushed events.
 */
#include "server/tournaments/Trees.h"

#include "server/fighters/Roster.h"
#include "server/fights/FightRecords.h"
#include "server/fights/Fights.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/people/Rivals.h"
#include "server/player/Teams.h"
#include "server/shop/Shop.h"
#include "server/tables/Manager.h"
#include "server/training/Training.h"
#include "shared/messages/FeedEvents.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TournamentHelper.h"

#include <algorithm>
#include <set>
#include <stdexcept>

namespace tolvex::server {

// Registers the ways under their category. A second registration throws, which ends the program at
// startup if the kind is a static object.
TournamentKind::TournamentKind(const Ways& ways) {
    if (!Kinds().emplace(ways.Category, ways).second)
        throw std::logic_error("Two kinds of tournaments have the category " + Enumeration::Name(ways.Category));
}

std::map<FightCategory, TournamentKind::Ways>& TournamentKind::Kinds() {
    // A static local is created on first use, so kinds defined as static objects in other source
    // files can register in whatever order those files are initialized.
    static std::map<FightCategory, Ways> kinds;
    return kinds;
}

// An unregistered category throws instead of getting default ways, so callers use the result
// unchecked.
const TournamentKind::Ways& TournamentKind::Of(FightCategory category) {
    const auto found = Kinds().find(category);
    if (found == Kinds().end()) throw std::logic_error("There is no kind of tournament for this fight category.");
    return found->second;
}

namespace {

// A kind's own Listeners function replaces the default completely. By default, the set keeps a
// manager from being notified twice, and entries that aren't played are left out.
std::vector<std::int64_t> ListenersTo(Transaction& tx, const Tournament& tournament) {
    if (const auto listeners = TournamentKind::Of(tournament.Category).Listeners) return listeners(tx, tournament);
    std::set<std::int64_t> players;
    for (const TournamentEntry* entry :
         tx.ReadAll<TournamentEntry>("WHERE TournamentId = ? AND IsPlayed", tournament.Id))
        players.insert(entry->UserId);
    return {players.begin(), players.end()};
}

// Each change gets a unique number, even within one second.
void Mark(Transaction& tx, Tournament& tournament, TournamentBracket& bracket) {
    // For example, if Changed is already 1000 and the clock still says 1000, the next change gets
    // 1001 and the one after it 1002. The tournament and the bracket share the number. Call this
    // after the bracket's other fields are set, because the event below shows the rows as they are
    // now.
    tournament.Changed = bracket.Changed = std::max(tx.Now(), tournament.Changed + 1);
    const auto listeners = ListenersTo(tx, tournament);
    if (!listeners.empty()) tx.Push(listeners, CustomEventCode::TournamentEvent, *Trees::Show(tx, tournament, bracket));
}

// Sends the tournament without its brackets and leaves Changed as it is; Mark is the one that
// counts a change.
void TellAll(Transaction& tx, const Tournament& tournament) {
    const auto listeners = ListenersTo(tx, tournament);
    if (!listeners.empty()) tx.Push(listeners, CustomEventCode::TournamentUpdated, *Trees::Show(tournament));
}

// Looks the entry up by its two ids and then fetches it again through Change, so that callers can
// modify the row. Null if the fighter isn't in the tournament.
TournamentEntry* EntryIn(Transaction& tx, std::int64_t tournament, std::int64_t fighter) {
    const TournamentEntry* found =
        tx.ReadFirst<TournamentEntry>("WHERE TournamentId = ? AND FighterId = ?", tournament, fighter);
    return found ? tx.Change<TournamentEntry>(found->Id) : nullptr;
}

// Brackets come into being on demand: the first fighter to arrive creates the bracket, and the
// opponent finds it by its seed. The search ignores the stage, so seeds must be unique within the
// whole tournament.
TournamentBracket& BracketAt(Transaction& tx, const Tournament& tournament, std::int16_t stage, std::int32_t seed) {
    const auto* found = tx.ReadFirst<TournamentBracket>("WHERE TournamentId = ? AND Seed = ?", tournament.Id, seed);
    if (found) return *tx.Change<TournamentBracket>(found->Id);
    return tx.Add(TournamentBracket{.TournamentId = tournament.Id, .Seed = seed, .Stage = stage, .Created = tx.Now()});
}

// Places in a stage count from 0.
std::int32_t FirstSeed(const Tournament& tournament, std::int16_t stage) {
    // The seed of the stage's first bracket; adding a bracket's place in the stage gives its seed,
    // and subtracting this from a seed gives the place back.
    return TournamentHelper::GetBracketBaseSeedForRoundAndType(stage, tournament.Participants) + 1;
}

// Two neighbouring corners share a bracket. Corner 5 belongs to the bracket at place 5 / 2 = 2,
// and as it is odd, the fighter becomes the second one there.
void Stand(Transaction& tx, Tournament& tournament, TournamentEntry& entry, std::int16_t stage, std::int32_t corner) {
    TournamentBracket& bracket = BracketAt(tx, tournament, stage, FirstSeed(tournament, stage) + corner / 2);
    (corner % 2 == 0 ? bracket.FirstFighterId : bracket.SecondFighterId) = entry.FighterId;
    // Lets first-stage brackets show their start as soon as it is known, before any fight is
    // agreed. In later stages, Agree sets the time.
    if (stage == 1 && tournament.Begins != 0) bracket.NextRound = tournament.Begins;
    entry.BracketId = bracket.Id;
    entry.Stage = stage;
    Mark(tx, tournament, bracket);
}

// Feed events go to real players only. The event is taken by value, because its time and fighter
// are filled in here.
template<class Event>
void Show(Transaction& tx, const TournamentEntry& entry, Event event) {
    if (!entry.IsPlayed) return;
    event.Created = tx.Now();
    event.FighterId = entry.FighterId;
    tx.Push(entry.UserId, CustomEventCode::FeedEvent, event);
}

// The job's subject is the fight's id. By the time it runs, the fight may be gone or may have left
// the Agreed state, and then there are no plans to close.
const JobKind closePlans("CloseTournamentPlans", [](Transaction& tx, Job& job) {
    if (Fight* fight = tx.Change<Fight>(job.Subject); fight && fight->State == FightState::Agreed)
        Fights::ClosePlans(tx, *fight);
});

// Arranges a bracket's fight, both for a new stage and for the repetition of a draw. Both corners
// must be taken by then, since the entries of both fighters are read without a check if the kind
// keeps wounds.
void Agree(Transaction& tx, Tournament& tournament, TournamentBracket& bracket, std::int32_t date) {
    const auto& ways = TournamentKind::Of(tournament.Category);
    // The bracket's id as the subject is the way back: HearOfBeginning and HearOfEnd use it to
    // find the bracket and its tournament.
    Fight& fight = Fights::Agree(tx, {.Red = bracket.FirstFighterId,
                                      .Blue = bracket.SecondFighterId,
                                      .Category = tournament.Category,
                                      .Subject = bracket.Id,
                                      .Date = date});
    // The fight starts with the health stored in the entries, which HearOfEnd updated after the
    // previous fight.
    if (ways.KeepsWounds) {
        fight.RedHealth = EntryIn(tx, tournament.Id, fight.RedId)->Health;
        fight.BlueHealth = EntryIn(tx, tournament.Id, fight.BlueId)->Health;
    }
    if (ways.LockIn) {
        const auto lockIn = static_cast<std::int32_t>(ConfigHelper::GetTimeSpan(*ways.LockIn).TotalSeconds());
        // With a fight at 5000 and a lock-in of 600 seconds, plans close at 4400. If it is already
        // 4700, as can happen with a fight at short notice, they close at 4700 instead of in the
        // past.
        closePlans.Plan(tx, std::max(date - lockIn, tx.Now()), fight.Id);
    }
    bracket.NextRound = date;
    Mark(tx, tournament, bracket);
}

// Closes an entry for the loser of a bracket or for the winner of the tournament. The place
// follows from the stage reached and from whether the last fight was won. For entries that aren't
// played, that is all.
void End(Transaction& tx, const Tournament& tournament, TournamentEntry& entry, bool hasWon) {
    entry.IsOver = true;
    entry.Place = static_cast<std::int16_t>(TournamentHelper::GetPlacement(entry.Stage, tournament.Stages(), hasWon));
    if (!entry.IsPlayed) return;
    const auto& ways = TournamentKind::Of(tournament.Category);
    Fighter* fighter = tx.Change<Fighter>(entry.FighterId);
    // The fighter may be gone or have another owner by now. Then their activity no longer belongs
    // to this entry and stays untouched.
    if (fighter && fighter->UserId == entry.UserId) {
        fighter->ActivityState &= ~ways.Busy;
        // Runs before Tell, because it may change the entry, and the message should show the
        // result.
        if (ways.Ends) ways.Ends(tx.PlayerOf(entry.UserId), tournament, entry, *fighter);
    }
    Trees::Tell(tx, tournament, entry);
    TournamentResultFeedEventDTO event;
    event.FightCategory = tournament.Category;
    event.TournamentTier = ways.Tier;
    event.PlacementStage = entry.Stage;
    event.TotalStages = tournament.Stages();
    event.IsWinner = hasWon;
    Show(tx, entry, event);
    // Only losers get the offer. It is the last step, after they have been told of their place.
    if (!hasWon) Shop::OfferDeal(tx.PlayerOf(entry.UserId), TempDealTriggerEvent::EliminatedFromTournament);
}

// The winner and the state are set before End, because End sends the tournament to the winning
// manager. Tournament::Winner holds the manager's id, not the fighter's.
void Finish(Transaction& tx, Tournament& tournament, TournamentEntry& winner) {
    tournament.Winner = winner.UserId;
    tournament.State = TournamentState::Finished;
    if (tournament.Category == FightCategory::FightClub) Teams::Won(tx, winner.UserId, HighscoreType::TopTeamFightclub);
    if (tournament.Category == FightCategory::OfficialTournament)
        Teams::Won(tx, winner.UserId, HighscoreType::TopTeamOfficialTournament);
    End(tx, tournament, winner, true);
    // Comes after End, so the winner's place is already set. Unlike Ends, it is also called for a
    // winner who isn't played by anyone.
    if (const auto won = TournamentKind::Of(tournament.Category).Won) won(tx, tournament, winner);
    TellAll(tx, tournament);
}

// Declared early because Decide starts the next stage, whose fights lead back to Decide when they
// end.
void FightStage(Transaction& tx, Tournament& tournament, std::int32_t date);

// The winner moves to the next stage, the loser is out.
void Decide(Transaction& tx, Tournament& tournament, TournamentBracket& bracket, std::int64_t winnerId) {
    // The winner is stored first: Mark sends it, and the search for undecided brackets below must
    // not count this one.
    bracket.WinnerFighterId = winnerId;
    bracket.Finished = tx.Now();
    Mark(tx, tournament, bracket);
    const std::int64_t loserId = winnerId == bracket.FirstFighterId ? bracket.SecondFighterId : bracket.FirstFighterId;
    if (TournamentEntry* loser = EntryIn(tx, tournament.Id, loserId)) End(tx, tournament, *loser, false);
    TournamentEntry& winner = *EntryIn(tx, tournament.Id, winnerId);
    // The last stage has a single decision left to make, so there is no further bracket to stand
    // in and no stage to wait for.
    if (bracket.Stage == tournament.Stages()) return Finish(tx, tournament, winner);

    // The bracket's place in its stage becomes the winner's corner in the next. The winner of the
    // fourth bracket, at place 3, gets corner 3, which is the second fighter of the bracket at
    // place 1. They meet the winner from place 2.
    Stand(tx, tournament, winner, static_cast<std::int16_t>(bracket.Stage + 1),
          bracket.Seed - FirstSeed(tournament, bracket.Stage));
    Trees::Tell(tx, tournament, winner);
    // The next stage waits until the whole current one is decided. With four brackets in a stage,
    // the first three decisions return here and the fourth goes on.
    if (std::ranges::any_of(Trees::BracketsOf(tx, tournament.Id), [&](const TournamentBracket* other) {
            return other->Stage == tournament.Stage && other->WinnerFighterId == 0;
        }))
        return;
    // The stage has to rise first, because both NextFights and FightStage read it from the
    // tournament. NextFights has no default, so a kind must supply it.
    ++tournament.Stage;
    FightStage(tx, tournament, TournamentKind::Of(tournament.Category).NextFights(tournament, tx.Now()));
}

// Arranges all fights of the current stage for the same date. Each bracket of the stage must have
// both fighters, which holds once the previous stage is decided or the draw is complete.
void FightStage(Transaction& tx, Tournament& tournament, std::int32_t date) {
    TellAll(tx, tournament);
    for (const TournamentBracket* one : Trees::BracketsOf(tx, tournament.Id)) {
        if (one->Stage != tournament.Stage) continue;
        TournamentBracket& bracket = *tx.Change<TournamentBracket>(one->Id);
        Agree(tx, tournament, bracket, date);
        for (const std::int64_t fighter : {bracket.FirstFighterId, bracket.SecondFighterId}) {
            const TournamentEntry& entry = *EntryIn(tx, tournament.Id, fighter);
            // In the first stage, players read of their first opponent; from the second on, the
            // event says that they advanced and how far.
            if (tournament.Stage == 1) {
                TournamentNextMatchupFeedEventDTO event;
                event.FightCategory = tournament.Category;
                event.TournamentTier = TournamentKind::Of(tournament.Category).Tier;
                event.TournamentId = tournament.Id;
                event.MatchupStart = date;
                Show(tx, entry, event);
            } else {
                TournamentAdvancingBracketFeedEventDTO event;
                event.FightCategory = tournament.Category;
                event.TournamentId = tournament.Id;
                event.MatchupStart = date;
                event.Round = tournament.Stage;
                event.TotalStages = tournament.Stages();
                Show(tx, entry, event);
            }
        }
    }
}

// Called when a fight is computed. From then on the bracket's message includes it as a round, so
// Mark sends the bracket again. A bracket or tournament that no longer exists is ignored.
void HearOfBeginning(Transaction& tx, Fight& fight) {
    TournamentBracket* bracket = tx.Change<TournamentBracket>(fight.Subject);
    Tournament* tournament = bracket ? tx.Change<Tournament>(bracket->TournamentId) : nullptr;
    if (!tournament) return;
    Mark(tx, *tournament, *bracket);
    const auto tell = TournamentKind::Of(tournament->Category).Fights;
    // The kind's Fights function is optional, and it is called for played entries only.
    for (const std::int64_t fighter : {fight.RedId, fight.BlueId})
        if (const TournamentEntry* entry = EntryIn(tx, tournament->Id, fighter); tell && entry && entry->IsPlayed)
            tell(tx.PlayerOf(entry->UserId), *tournament, *entry);
}

// A draw is repeated once; after a second one, the fighter with more health left wins.
void HearOfEnd(Transaction& tx, Fight& fight) {
    // Called when the fight has been seen. The bracket is found by the fight's subject, and the
    // result either repeats the fight or decides the bracket.
    TournamentBracket* bracket = tx.Change<TournamentBracket>(fight.Subject);
    Tournament* tournament = bracket ? tx.Change<Tournament>(bracket->TournamentId) : nullptr;
    // A bracket that already has a winner is left alone; deciding it again would end the loser's
    // entry and move the winner on a second time.
    if (!tournament || bracket->WinnerFighterId != 0) return;
    const auto& ways = TournamentKind::Of(tournament->Category);
    const bool isDraw = fight.FightResult == FightResult::Tie;
    FightRecords::Health left;
    // The health left is needed only to settle a draw or to carry wounds over, so other fights
    // don't need their record.
    if (isDraw || ways.KeepsWounds)
        if (const auto record = FightRecords::Find(tx, fight.Id)) left = FightRecords::HealthLeft(*record);
    // This must precede the repetition below, because Agree copies the entries' health into the
    // new fight. The lower bound keeps a beaten or exhausted fighter at leastHealth or more.
    if (ways.KeepsWounds) {
        EntryIn(tx, tournament->Id, fight.RedId)->Health = std::max(left.red, FightRecords::leastHealth);
        EntryIn(tx, tournament->Id, fight.BlueId)->Health = std::max(left.blue, FightRecords::leastHealth);
    }
    // WasDrawn is remembered in the bracket, so that the next draw falls through to the comparison
    // of health. With the default of 60 seconds, a draw seen at 9000 is fought again at 9060.
    if (isDraw && !bracket->WasDrawn) {
        bracket->WasDrawn = true;
        return Agree(tx, *tournament, *bracket, tx.Now() + ways.Again);
    }
    // If both have the same health left after the second draw, red wins, so there is always a
    // decision.
    const bool redWins = isDraw ? left.red >= left.blue : fight.FightResult == FightResult::RedWinner;
    Decide(tx, *tournament, *bracket, redWins ? fight.RedId : fight.BlueId);
}

}

const Fighter& Trees::FindEntrant(Player& player, std::int64_t fighterId, FightCategory category) {
    const Fighter& fighter = Roster::FindFree(player, fighterId, category, category != FightCategory::FightClub);
    if (OutgrowsLevel(player, fighter)) throw Refusal(CustomErrorCode::InvalidFighterParameters);
    return fighter;
}

// The caller fills in everything but the times. The returned reference is the added row, whose Id
// the entries and brackets refer to.
Tournament& Trees::Plant(Transaction& tx, Tournament blank) {
    blank.Created = blank.Changed = tx.Now();
    return tx.Add(std::move(blank));
}

// A fighter without an owner counts as belonging to manager 0, so a tournament takes at most one
// of them. The entry is played only if its manager exists and isn't made up; this flag later
// decides about notifications, feed events and the fighter's activity.
TournamentEntry& Trees::Enter(Transaction& tx, const Tournament& tournament, const Fighter& fighter) {
    const std::int64_t owner = fighter.UserId.value_or(0);
    for (const TournamentEntry* other : EntriesOf(tx, tournament.Id))
        if (other->UserId == owner) throw Refusal(CustomErrorCode::AlreadyInTournament);
    const Manager* manager = tx.Read<Manager>(owner);
    TournamentEntry& entry = tx.Add(TournamentEntry{.TournamentId = tournament.Id,
                                                    .FighterId = fighter.Id,
                                                    .UserId = owner,
                                                    .IsPlayed = manager && !manager->IsMadeUp});
    // Fighters of made-up managers don't get the activity flag. FillUp keeps them out of a second
    // tournament by looking at their open entries instead.
    if (entry.IsPlayed) {
        Fighter& busy = *tx.Change<Fighter>(fighter.Id);
        busy.ActivityState |= TournamentKind::Of(tournament.Category).Busy;
        Roster::Changed(tx.PlayerOf(owner), busy);
    }
    return entry;
}

// An entry that is over had its activity flag cleared by End, and the fighter may be busy with a
// new tournament of the same kind, so the flag is cleared only for open entries. The row is
// removed last, because `entry` is still read before that.
void Trees::Leave(Transaction& tx, const TournamentEntry& entry) {
    if (entry.IsPlayed && !entry.IsOver) {
        const Tournament& tournament = *tx.Read<Tournament>(entry.TournamentId);
        if (Fighter* fighter = tx.Change<Fighter>(entry.FighterId); fighter && fighter->UserId == entry.UserId) {
            fighter->ActivityState &= ~TournamentKind::Of(tournament.Category).Busy;
            Roster::Changed(tx.PlayerOf(entry.UserId), *fighter);
        }
    }
    tx.Remove<TournamentEntry>(entry.Id);
}

bool Trees::FillUp(Transaction& tx, const Tournament& tournament, std::int32_t count) {
    std::set<std::int64_t> owners;
    for (const TournamentEntry* entry : EntriesOf(tx, tournament.Id))
        owners.insert(entry->UserId);
    // Asks for more rivals than needed, because some may belong to managers who are already in.
    // With 3 places to fill and 5 owners, 16 are requested. Fighters with an open entry in any
    // tournament are excluded.
    for (const Fighter* rival :
         RivalsNear(tx, tournament.WeightClass, tournament.Strength,
                    "SELECT FighterId FROM tournamentEntries WHERE IsOver = 0", count + std::ssize(owners) + 8)) {
        if (count <= 0) break;
        // The insertion fails for a manager who is already in, including one added by this loop.
        // Without this check, Enter would throw a Refusal.
        if (!owners.insert(*rival->UserId).second) continue;
        Enter(tx, tournament, *rival);
        --count;
    }
    // If this is false, the fighters added so far stay in the tournament, and the caller has to
    // decide what to do with it.
    return count <= 0;
}

void Trees::PutInCorner(Transaction& tx, Tournament& tournament, TournamentEntry& entry, std::int32_t corner) {
    Stand(tx, tournament, entry, 1, corner);
}

// Ranks the fighters by strength, strongest first, and lets GenerateBrackets pair them by that
// order. The sort is stable, so equally strong fighters stay in the order of their entries.
void Trees::Draw(Transaction& tx, Tournament& tournament) {
    std::vector<const Fighter*> fighters;
    for (const TournamentEntry* entry : EntriesOf(tx, tournament.Id))
        fighters.push_back(tx.Read<Fighter>(entry->FighterId));
    std::ranges::stable_sort(fighters, std::greater(), [](const Fighter* one) { return StrengthOf(*one); });
    std::vector<std::int64_t> ids;
    for (const Fighter* fighter : fighters)
        ids.push_back(fighter->Id);
    for (const auto& bracket : TournamentHelper::GenerateBrackets(ids, tournament.Participants)) {
        // Brackets of later rounds are skipped here; Stand creates them when their first fighter
        // arrives.
        if (bracket->Round != 1) continue;
        // The generated seeds count from 1 and corners from 0, two for each bracket. Seed 3 gives
        // corners 4 and 5, which Stand turns back into the bracket at place 2.
        const std::int32_t corner = 2 * (bracket->Seed - 1);
        PutInCorner(tx, tournament, *EntryIn(tx, tournament.Id, bracket->Red), corner);
        PutInCorner(tx, tournament, *EntryIn(tx, tournament.Id, bracket->Blue), corner + 1);
    }
}

// The fighters must have their corners before this, because FightStage arranges fights for the
// brackets it finds. State and start are set first, so that the messages sent from there already
// contain them.
void Trees::Begin(Transaction& tx, Tournament& tournament, std::int32_t firstFights) {
    tournament.State = TournamentState::Ongoing;
    tournament.Begins = firstFights;
    FightStage(tx, tournament, firstFights);
    for (const TournamentEntry* entry : EntriesOf(tx, tournament.Id))
        Tell(tx, tournament, *entry);
}

// The order matters: Leave reads the tournament to learn which activity to clear, so the
// tournament's own row goes last.
void Trees::Fell(Transaction& tx, std::int64_t tournament) {
    for (const TournamentEntry* entry : EntriesOf(tx, tournament))
        Leave(tx, *entry);
    for (const TournamentBracket* bracket : BracketsOf(tx, tournament))
        tx.Remove<TournamentBracket>(bracket->Id);
    tx.Remove<Tournament>(tournament);
}

std::vector<const TournamentEntry*> Trees::EntriesOf(Transaction& tx, std::int64_t tournament) {
    return tx.ReadAll<TournamentEntry>("WHERE TournamentId = ? ORDER BY Id", tournament);
}

std::vector<const TournamentBracket*> Trees::BracketsOf(Transaction& tx, std::int64_t tournament) {
    return tx.ReadAll<TournamentBracket>("WHERE TournamentId = ? ORDER BY Seed", tournament);
}

// The category is stored in the tournament, not in the entry, so each entry's tournament is read.
// The newest comes first, which makes the first match the latest.
const TournamentEntry* Trees::EntryOf(Transaction& tx, std::int64_t fighter, FightCategory category) {
    for (const TournamentEntry* entry :
         tx.ReadAll<TournamentEntry>("WHERE FighterId = ? AND IsPlayed ORDER BY Id DESC", fighter))
        if (tx.Read<Tournament>(entry->TournamentId)->Category == category) return entry;
    return nullptr;
}

Record<TournamentDTO> Trees::Show(const Tournament& tournament) {
    auto shown = std::make_shared<TournamentDTO>();
    shown->Id = tournament.Id;
    shown->State = tournament.State;
    shown->FightCategory = tournament.Category;
    shown->Tier = TournamentKind::Of(tournament.Category).Tier;
    shown->CurrentStage = tournament.Stage;
    shown->TotalStages = tournament.Stages();
    shown->Winner = tournament.Winner;
    shown->Created = tournament.Created;
    shown->Changed = tournament.Changed;
    shown->FighterLevel = tournament.FighterLevel;
    return shown;
}

Record<TournamentTeamDTO> Trees::Show(const Tournament& tournament, const TournamentEntry& entry) {
    auto shown = std::make_shared<TournamentTeamDTO>();
    shown->FighterIds.Emplace() = {entry.FighterId};
    shown->Tournament = Show(tournament);
    shown->TournamentPlacement = entry.Place;
    shown->TournamentPlacementStage = entry.Stage;
    shown->RewardsAvailable = entry.HasReward;
    // The winner's entry is over too, so place 1 is what tells them from those who are out.
    shown->IsEliminated = entry.IsOver && entry.Place != 1;
    shown->BracketId = entry.BracketId;
    shown->FightCategory = tournament.Category;
    shown->IsGameEvent = tournament.IsGameEvent;
    return shown;
}

Record<TournamentBracketDTO> Trees::Show(Transaction& tx, const Tournament& tournament,
                                         const TournamentBracket& bracket) {
    auto shown = std::make_shared<TournamentBracketDTO>();
    shown->BracketId = bracket.Id;
    shown->TournamentId = tournament.Id;
    // Fills in one side of the bracket through references to that side's fields. An id of 0 is a
    // corner still waiting for its fighter, and then the fields keep their defaults.
    const auto stand = [&](std::int64_t id, std::optional<std::int64_t>& fighterId, Record<FighterInfoDTO>& info,
                           std::optional<std::int64_t>& managerId, Nullable<std::string>& gym, float& health,
                           float& most) {
        const Fighter* fighter = id != 0 ? tx.Read<Fighter>(id) : nullptr;
        const TournamentEntry* entry = fighter ? EntryIn(tx, tournament.Id, id) : nullptr;
        if (!entry) return;
        fighterId = id;
        info = fighter->Info;
        managerId = entry->UserId;
        if (const Manager* manager = tx.Read<Manager>(entry->UserId)) gym.Emplace() = manager->GymName;
        most = static_cast<float>(fighter->MaxHealth);
        // An entry's health is a share of the maximum: 0.5 with a MaxHealth of 200 is shown as
        // 100.
        health = static_cast<float>(entry->Health * fighter->MaxHealth);
        if (id == bracket.WinnerFighterId) shown->WinnerManagerId = entry->UserId;
    };
    stand(bracket.FirstFighterId, shown->FirstFighterId, shown->FirstFighterInfo, shown->FirstManagerId,
          shown->FirstManagerGymName, shown->FirstFightterHealth, shown->FirstFightterHealthMax);
    stand(bracket.SecondFighterId, shown->SecondFighterId, shown->SecondFighterInfo, shown->SecondManagerId,
          shown->SecondManagerGymName, shown->SecondFightterHealth, shown->SecondFightterHealthMax);
    if (bracket.WinnerFighterId != 0) shown->WinnerFighterId = bracket.WinnerFighterId;
    shown->TournamentStage = bracket.Stage;
    shown->TotalRounds = 1;
    // A bracket has more than one fight if a draw was repeated. Sorting by date lists them in the
    // order in which they were fought.
    for (const Fight* fight :
         tx.ReadAll<Fight>("WHERE Category = ? AND Subject = ? ORDER BY Date", tournament.Category, bracket.Id)) {
        // A fight that is only agreed isn't a round yet; its time is shown as NextRound.
        if (fight->State == FightState::Agreed) continue;
        auto round = std::make_shared<FightSimpleDTO>(*fight);
        // The server knows the result of a computed fight while players still watch it, so outcome
        // and duration are blanked until then. Only the copy in the message is changed.
        if (fight->State == FightState::Computed) {
            round->FightResult = {};
            round->WinTypeId = {};
            round->FightTime = 0;
        }
        shown->Rounds.push_back(std::move(round));
    }
    shown->NextRound = bracket.NextRound;
    shown->Seed = bracket.Seed;
    shown->Changed = bracket.Changed;
    shown->Created = bracket.Created;
    shown->Finished = bracket.Finished;
    shown->FightCategory = tournament.Category;
    shown->IsGameEvent = tournament.IsGameEvent;
    shown->TournamentState = tournament.State;
    return shown;
}

// The first message is about the entry and goes out even if the fighter is gone. The second shows
// the fighter's activity and is sent only while the manager still owns them.
void Trees::Tell(Transaction& tx, const Tournament& tournament, const TournamentEntry& entry) {
    if (!entry.IsPlayed) return;
    tx.Push(entry.UserId, CustomEventCode::TournamentTeamUpdateEvent, *Show(tournament, entry));
    if (const Fighter* fighter = tx.Read<Fighter>(entry.FighterId); fighter && fighter->UserId == entry.UserId)
        tx.Push(entry.UserId, CustomEventCode::FighterStatusUpdateEvent, *Roster::Show(tx, *fighter));
}

namespace {

// The fighters of a deleted account continue, but nobody is notified.
const Adds<AccountEnd> nobodyIsLeft([](Player& player, AccountEnd&) {
    // With IsPlayed cleared, Tell, the feed events and the default listeners skip these entries.
    // The rows themselves stay, so the brackets and opponents aren't affected.
    for (const TournamentEntry* entry :
         player.Tx.ReadAll<TournamentEntry>("WHERE UserId = ? AND IsPlayed", player.Id()))
        player.Tx.Change<TournamentEntry>(entry->Id)->IsPlayed = false;
});

// A computed fight counts as begun, and only a seen one as ended, so the tournament doesn't
// advance while the replay runs. Another category would need the same pair of listeners to
// advance.
const FightListener clubBegins(FightCategory::FightClub, FightState::Computed, HearOfBeginning);
const FightListener weekBegins(FightCategory::OfficialTournament, FightState::Computed, HearOfBeginning);
const FightListener cupBegins(FightCategory::PrivateTournament, FightState::Computed, HearOfBeginning);
const FightListener clubEnds(FightCategory::FightClub, FightState::Seen, HearOfEnd);
const FightListener weekEnds(FightCategory::OfficialTournament, FightState::Seen, HearOfEnd);
const FightListener cupEnds(FightCategory::PrivateTournament, FightState::Seen, HearOfEnd);

}

}
