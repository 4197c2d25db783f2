/*
 * Runs a gladiator season from clearing the leaderboards to paying the prizes. When a season
 * begins, the old gladiators retire and a repeating job starts to rate those of server-made
 * managers, whose points follow from id and time instead of real fights. Players' points live in
 * GladiatorState and change when a fight has been seen. Both kinds meet on the same boards, from
 * which places and opponents are read. At the end each player's Rank is fixed, which also unlocks
 * the tokens. The listeners at the bottom tie these steps to the events.
 */
#include "server/gladiator/Gladiators.h"

#include "base/core/RandomGenerator.h"
#include "base/core/Seconds.h"
#include "server/disciplines/Disciplines.h"
#include "server/events/EventScores.h"
#include "server/events/GameEvents.h"
#include "server/fights/Fights.h"
#include "server/fights/Matchmaking.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/people/Growth.h"
#include "server/people/Opponents.h"
#include "server/people/People.h"
#include "server/people/Schooling.h"
#include "server/store/Ranking.h"
#include "server/store/Table.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

DESCRIBE(GladiatorState) {
    FIELDS(RegisteredFor, Season, Gladiator, Wins, Losses, Draws, Rating, Rank, Fights, FightsUntil, Bought,
           BoughtUntil, Offers, History);
}

namespace {

using Gladiators::firstRating, Gladiators::gain, Gladiators::loss;

// Ids of server-made gladiators contain the season and the manager.
constexpr std::int64_t madeUp = Table::FirstComputedId;
// The distance between the id ranges of two seasons, so manager ids have to stay below it.
constexpr std::int64_t ofASeason = 1'000'000'000;

// Season 3 and manager 42 give madeUp + 3,000,000,042. The product is computed in 64 bits because
// ofASeason is, though season has only 32.
std::int64_t MadeUpOf(std::int32_t season, std::int64_t manager) {
    return madeUp + season * ofASeason + manager;
}

// The leaderboard job and Make both derive the class from the id, so the fighter fits the board it
// stands on. With 5 rows the remainder is 0 to 4 and the class 1 to 5; this needs class ids
// without gaps, starting at 1.
std::uint8_t ClassOf(std::int64_t madeUpId) {
    return static_cast<std::uint8_t>(1 + madeUpId % Storage::GetGrid<WeightClassGSI>()->Count());
}

// How much the manager has invested in the gladiator, from 0 to 1.
double CareFor(std::int64_t madeUpId) {
    // The 1 keeps this draw apart from the dice in Make, which take the id alone. Rating, level
    // and record all build on this number, so they agree with each other.
    return DiceOf({madeUpId, 1}).NextDouble();
}

// The share of their fights that server-made gladiators win.
double WonBy(std::int64_t madeUpId) {
    // Care 0 gives 0.2, 0.5 gives 0.5 and 1 gives 0.8, so even the best lose some fights.
    return 0.2 + 0.6 * CareFor(madeUpId);
}

// Limits the players' fights in Enter and also sets the pace at which server-made gladiators gain
// points, so a change of the setting moves both.
std::int32_t FightsADay() {
    return ConfigHelper::GetInt(ConfigTypes::gladiator_fight_count);
}

constexpr std::int32_t betweenUpdates = 6 * hour;

// Server-made gladiators fight all day; those with more investment win more often. Includes the fights of the next day,
// because players can have theirs in one hour: otherwise all would begin with equal points, and after one victory a
// player's gladiator would meet the strongest.
std::int32_t RatingOfOthers(std::int64_t madeUpId, const EventInstance& event, std::int32_t now) {
    // Stops at the end of the event, so a late update adds nothing. On the first day of a longer
    // season this is one full day of fights.
    const double fights = (std::min(now + day, event.Ends) - event.Starts) / (24.0 * hour) * FightsADay();
    const double won = WonBy(madeUpId);
    // A fight is worth 55 * won - 15 points on average. With 10 fights and a share of 0.5 that is
    // 125, so the rating is 1125; with 0.2 the sum is negative and the rating stays at 1000, the
    // same floor that players have.
    return firstRating + static_cast<std::int32_t>(std::max(fights * (won * gain - (1 - won) * loss), 0.0));
}

// Each rating goes to the overall board, which RankOf reads, and to the board of the weight class,
// which FindOpponent reads. Writing just one would let them drift apart.
void Put(Transaction& tx, std::int64_t fighter, std::uint8_t weightClass, std::int32_t rating) {
    Ranking::OfGladiators(tx.GetDatabase()).Put(fighter, rating);
    Ranking::OfGladiators(tx.GetDatabase(), weightClass).Put(fighter, rating);
}

// Computes each rating anew from the time since the start instead of adding to the old one, so a
// repeated or skipped run does no harm. Ends quietly if the event no longer exists.
const JobKind otherGladiatorsFight("GladiatorsFight", [](Transaction& tx, Job& job) {
    const EventInstance* event = tx.Read<EventInstance>(job.Subject);
    if (!event) return;
    job.ForEach(tx, "SELECT Id FROM managers WHERE IsMadeUp AND Id > ? ORDER BY Id", [&](std::int64_t manager) {
        const std::int64_t id = MadeUpOf(event->Number, manager);
        Put(tx, id, ClassOf(id), RatingOfOthers(id, *event, tx.Now()));
    });
});

// The players' gladiators.
std::vector<const Fighter*> Players(Transaction& tx) {
    // Make gives server-made gladiators a Seed other than 0, and Retire clears UserId, so neither
    // they nor retired ones are found. Callers rely on this when they dereference UserId.
    return tx.ReadAll<Fighter>("WHERE Role = ? AND Seed = 0 AND UserId IS NOT NULL ORDER BY Id",
                               FighterRole::Gladiator);
}

// Retires all gladiators of the last season and clears the leaderboard. Players who haven't collected their tokens get
// them in a letter.
void Begin(Transaction& tx, EventInstance& event) {
    for (const Fighter* gladiator : Players(tx)) {
        Player& player = tx.PlayerOf(*gladiator->UserId);
        // Must come before Retire, which sets Gladiator to 0: TokensOf would then return nothing.
        EventScores::SendRest(player, GameEventType::Gladiator, Gladiators::TokensOf(player));
        Gladiators::Retire(player);
    }
    // These rows can go, since Make builds a gladiator from the id alone, and the new season has
    // other ids.
    for (const Fighter* gladiator : tx.ReadAll<Fighter>("WHERE Role = ? AND Seed <> 0", FighterRole::Gladiator))
        tx.Remove<Fighter>(gladiator->Id);
    Ranking::OfGladiators(tx.GetDatabase()).Clear();
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys())
        Ranking::OfGladiators(tx.GetDatabase(), weightClass).Clear();
    // The first run is due now, so that the boards just cleared fill up before players look for
    // opponents.
    otherGladiatorsFight.Repeat(tx, tx.Now(), betweenUpdates, event.Id);
}

const JobKind rewardPlaces("GladiatorRewards", [](Transaction& tx, Job& job) {
    const EventInstance& event = *tx.Read<EventInstance>(job.Subject);
    for (const Fighter* gladiator : Players(tx)) {
        Player& player = tx.PlayerOf(*gladiator->UserId);
        auto& own = player.Get<GladiatorState>();
        // Skips players whose state belongs to another season or another gladiator; its wins and
        // rank would be wrong here.
        if (own.Season != event.Id || own.Gladiator != gladiator->Id) continue;
        // Rank is still 0 here, so RankOf looks up the live place. Storing it freezes the result:
        // later changes of the board no longer matter, and TokensOf starts to pay.
        own.Rank = Gladiators::RankOf(player);
        GladiatorHistoryDTO entry;
        entry.Name = gladiator->FullName();
        entry.Rank = own.Rank;
        entry.Wins = own.Wins;
        entry.Loss = own.Losses;
        entry.Draw = own.Draws;
        // Event number 0 is shown as season 1.
        entry.Season = event.Number + 1;
        entry.CreatedAt = event.Ends;
        own.History.push_back(entry);
        // A gladiator without a place on the board still gets its history entry above, but no
        // prize.
        if (own.Rank == Gladiators::unranked) continue;
        EventScores::Pay(tx, event,
                         {.manager = player.Id(), .place = own.Rank, .letter = "gladiator", .fighter = entry.Name});
    }
});

void End(Transaction& tx, EventInstance& event) {
    otherGladiatorsFight.Plan(tx, tx.Now(), event.Id); // sets the final standings
    // One second after the last update, because the places must be read when the server-made
    // gladiators have their final points.
    rewardPlaces.Plan(tx, tx.Now() + 1, event.Id);
}

// Only the player who asked for the fight gains or loses points.
void CountGladiatorFight(Transaction& tx, Fight& fight) {
    if (!fight.RedUserId) return;
    auto& own = tx.PlayerOf(*fight.RedUserId).Get<GladiatorState>();
    // The gladiator may have retired between the fight and this call; its result must not count
    // for a successor.
    if (own.Gladiator != fight.RedId) return;
    const std::int32_t before = own.Rating;
    if (fight.FightResult == FightResult::Tie) {
        ++own.Draws;
    } else if (fight.FightResult == FightResult::RedWinner) {
        ++own.Wins;
        own.Rating += gain;
    } else {
        // Any result other than a tie or a win for red counts as a defeat.
        ++own.Losses;
        // At 1010 points a defeat leads to 1000, not 995, and RedRankDifference below then shows
        // -10 instead of -15.
        own.Rating = std::max(own.Rating - loss, firstRating);
    }
    fight.RedRankDifference = own.Rating - before;
    // Also after a tie, which changes no points: the first fight has to bring the gladiator onto
    // the boards, whatever its result.
    Put(tx, fight.RedId, fight.WeightClass, own.Rating);
}

}

bool Gladiators::IsRegistered(Player& player) {
    const std::int32_t season = GladiatorHelper::GetSeasonStart(player.Tx.Now());
    // A season start of 0 means that there is none. Without this check it would equal the initial
    // RegisteredFor, and players who never signed up would count as registered.
    return season != 0 && player.Get<GladiatorState>().RegisteredFor == season;
}

Fighter& Gladiators::Find(Player& player, std::int64_t fighterId, CustomErrorCode problem) {
    const auto& own = player.Get<GladiatorState>();
    const EventInstance* season = RunningEvent(player.Tx, GameEventType::Gladiator);
    // The check for 0 matters when a request names fighter 0: it would otherwise match a player
    // who has no gladiator.
    if (!season || own.Season != season->Id || own.Gladiator == 0 || own.Gladiator != fighterId) throw Refusal(problem);
    return *player.Tx.Change<Fighter>(fighterId);
}

std::int32_t Gladiators::RankOf(Player& player) {
    const auto& own = player.Get<GladiatorState>();
    // A fixed Rank wins over the live board, which is cleared when the next season begins.
    if (own.Rank != 0) return own.Rank;
    const std::int64_t place = Ranking::OfGladiators(player.Tx.GetDatabase()).PlaceOf(own.Gladiator);
    return place == 0 ? unranked : static_cast<std::int32_t>(place);
}

std::vector<std::int64_t> Gladiators::Ranked(Transaction& tx, std::int64_t place, std::int64_t count) {
    // Places count from 1, but Page counts from 0: place 1 is offset 0. The caller must not pass a
    // place below 1.
    return Ranking::OfGladiators(tx.GetDatabase()).Page(place - 1, count);
}

std::int32_t Gladiators::RatingOf(Transaction& tx, std::int64_t gladiator) {
    return Ranking::OfGladiators(tx.GetDatabase()).PointsOf(gladiator);
}

ItemIdCounts Gladiators::TokensOf(Player& player) {
    const auto& own = player.Get<GladiatorState>();
    // Rank 0 means that the season isn't settled yet. `unranked` is not 0, so it counts as
    // settled.
    if (own.Gladiator == 0 || own.Wins == 0 || own.Rank == 0) return {};
    return {{CurrencyType::TokensOfGlory, own.Wins}};
}

void Gladiators::Retire(Player& player) {
    auto& own = player.Get<GladiatorState>();
    // Gladiator becomes 0 even if no row is found. Wins, Rank and Season keep their values.
    Fighter* gladiator = player.Tx.Change<Fighter>(std::exchange(own.Gladiator, 0));
    if (!gladiator) return;
    // The cards belong to this gladiator alone and would be left without an owner once the slots
    // are emptied below.
    for (const auto& slot : gladiator->FighterDisciplines)
        if (slot->DisciplineId != 0) player.Tx.Remove<Card>(slot->DisciplineId);
    // Keep the row, since opponents still find the gladiator in their history.
    gladiator->FighterDisciplines = {};
    gladiator->FormerUserId = player.Id();
    gladiator->UserId.reset();
    gladiator->ActivityState = static_cast<std::int32_t>(ActivityStateType::Deleted);
    own.Offers.clear();
}

// Chooses one of the nearest on the leaderboard, so that serum pays: a stronger gladiator rises until the others are as
// strong. The last opponent is rarely chosen again.
const Fighter& Gladiators::FindOpponent(Player& player, const Fighter& gladiator) {
    constexpr std::int64_t beside = 3;
    const Ranking ranking = Ranking::OfGladiators(player.Tx.GetDatabase(), gladiator.WeightClass);
    const std::int64_t place = ranking.PlaceOf(gladiator.Id);
    // Place 10 gives offset 7, so the page holds places 8 to 13: two better ones, the gladiator
    // itself and three worse. A gladiator not on the board yet gets the last three; on a board of
    // 100 those are places 98 to 100. Near the top the offset is raised to 0.
    const std::int64_t from = (place == 0 ? ranking.Size() : place) - beside;
    std::vector<const Fighter*> found;
    for (const std::int64_t id : ranking.Page(std::max<std::int64_t>(from, 0), 2 * beside))
        if (const Fighter* other = player.Tx.Read<Fighter>(id); other && other->UserId != player.Id())
            found.push_back(other);
    return OneOf(std::move(found), gladiator);
}

void Gladiators::Enter(Player& player, std::int64_t fighterId) {
    // Called only for its checks; it throws before a fight is counted.
    Find(player, fighterId, CustomErrorCode::GameModeNotFound);
    auto& own = player.Get<GladiatorState>();
    const std::int32_t now = player.Tx.Now();
    // No job resets the count: the first fight after FightsUntil does. It starts at 0, so a new
    // state is reset at once.
    if (own.FightsUntil <= now) {
        own.Fights = 0;
        own.FightsUntil = GladiatorHelper::GetNextFightsReset(now);
    }
    if (own.Fights >= FightsADay()) throw Refusal(CustomErrorCode::GameModeNotFound);
    ++own.Fights;
}

ItemIdCounts Gladiators::RewardFor(Player& player, ItemIdCounts items) {
    // Registration alone isn't enough, because a player can sign up before the season runs.
    const bool takesPart = RunningEvent(player.Tx, GameEventType::Gladiator) && IsRegistered(player);
    return takesPart ? items : GladiatorHelper::WithoutSerum(std::move(items));
}

std::shared_ptr<Fighter> Gladiators::Make(std::int64_t id) {
    if (id <= madeUp) return nullptr;
    constexpr double strongest = 7; // as far as the serum of a season leads
    // The exponent keeps most gladiators weak: care 0 gives level 0.3, 0.25 about 1.2, 0.5 about
    // 2.8 and 1 gives 7.3.
    const double level = 0.3 + strongest * std::pow(CareFor(id), 1.5);
    // The style is drawn before the person from the same generator. Another order, or a draw in
    // between, would turn existing ids into different fighters.
    RandomGenerator random = DiceOf({id});
    const std::uint8_t style = Schooling::DrawStyle(random);
    auto info = People::Invent(random, {.weightClass = ClassOf(id)});
    auto gladiator =
        std::make_shared<Fighter>(Opponents::Invent(FighterRole::Gladiator, std::move(info), style, level, 0.5));
    gladiator->Id = gladiator->Seed = id;
    // Undoes MadeUpOf, which works as long as madeUp is a multiple of ofASeason.
    gladiator->UserId = id % ofASeason;
    Disciplines::Equip(*gladiator);
    constexpr std::int32_t before = 30; // fights in smaller arenas, so that the record tells how strong they are
    Growth::AddFights(*gladiator, 0, before, WonBy(id));
    return gladiator;
}

static const EventListener gladiatorsBegin(GameEventType::Gladiator, EventMoment::Begins, Begin);
static const EventListener gladiatorsEnd(GameEventType::Gladiator, EventMoment::Ends, End);
// Points change when the fight reaches the state Seen, not when it is created.
static const FightListener gladiatorFightIsOver(FightCategory::Gladiator, FightState::Seen, CountGladiatorFight);
static const EventScore gladiatorStanding(GameEventType::Gladiator,
                                          [](Player& player, const EventInstance& event) -> EventScore::Standing {
                                              const auto& own = player.Get<GladiatorState>();
                                              // The state keeps the rating of an earlier season,
                                              // so it counts only if the season is this one.
                                              return {own.Season == event.Id ? own.Rating : 0.0, ""};
                                          });

// Otherwise a deleted account could keep the first place of the season, and its prize.
static const Adds<AccountEnd> leave([](Player& player, AccountEnd&) {
    // Has to run before Retire, which forgets the gladiator's id. Board 0 is the overall one, next
    // to that of the weight class.
    if (const Fighter* gladiator = player.Tx.Read<Fighter>(player.Get<GladiatorState>().Gladiator))
        for (const std::uint8_t board : {std::uint8_t{0}, gladiator->WeightClass})
            Ranking::OfGladiators(player.Tx.GetDatabase(), board).Remove(gladiator->Id);
    Gladiators::Retire(player);
});

}
