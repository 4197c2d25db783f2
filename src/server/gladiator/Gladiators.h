#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Fighter.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/Gladiator.h"

#include <memory>
#include <vector>

namespace tolvex::server {

class Transaction;
struct EventInstance;

// A manager's data for the gladiator seasons.
struct GladiatorState {
    std::int32_t RegisteredFor = 0; // the start of the season for which the player has signed up
    std::int64_t Season = 0;        // the event of the current or last gladiator
    std::int64_t Gladiator = 0;     // 0 without one, also after retirement
    std::int32_t Wins = 0;
    std::int32_t Losses = 0;
    std::int32_t Draws = 0;
    std::int32_t Rating = 0;
    std::int32_t Rank = 0;   // set at the end of the season; 0 before
    std::int32_t Fights = 0; // today's fights
    std::int32_t FightsUntil = 0;
    OrderedMap<std::int32_t, std::int32_t> Bought; // by row of the gladiator store
    std::int32_t BoughtUntil = 0;
    std::vector<DisciplineStatDTO> Offers; // stats from a reroll; one of them can replace the old stat
    std::vector<GladiatorHistoryDTO> History;

    DESCRIBED(GladiatorState)
};

// Fighters who are created for one season. They belong to a manager but not to the roster; each server-made manager has
// one too. Wins move them up the season's leaderboard.
namespace Gladiators {

constexpr std::int32_t unranked = 9999;
// Points for the leaderboard. A season without a defeat reaches the last milestone.
constexpr std::int32_t firstRating = 1000, gain = 40, loss = 15;

// A player takes part after signing up for the current or the next season.
bool IsRegistered(Player& player);
// The player's own gladiator of a running season; throws a Refusal with `problem` for any other.
Fighter& Find(Player& player, std::int64_t fighterId, CustomErrorCode problem);
// The place of the player's gladiator; `unranked` before the first fight.
std::int32_t RankOf(Player& player);
// The gladiators from this place on, which is 1 for the best.
std::vector<std::int64_t> Ranked(Transaction& tx, std::int64_t place, std::int64_t count);
std::int32_t RatingOf(Transaction& tx, std::int64_t gladiator);
// One token for each win. Empty until the gladiator's final place is known, and after retirement.
ItemIdCounts TokensOf(Player& player);
// The gladiator leaves the manager, but stays in their history.
void Retire(Player& player);

// Finds an opponent of the same weight class with a similar place.
const Fighter& FindOpponent(Player& player, const Fighter& gladiator);
// Uses up one of today's fights; throws a Refusal if none is left.
void Enter(Player& player, std::int64_t fighterId);

// Removes serum from a reward unless the player takes part in the season.
ItemIdCounts RewardFor(Player& player, ItemIdCounts items);

// Creates the gladiator of a server-made manager; null for any other id.
std::shared_ptr<Fighter> Make(std::int64_t id);

}

}
