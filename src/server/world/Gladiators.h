#pragma once

#include "server/Player.h"
#include "server/tables/Fighter.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/Gladiator.h"

#include <memory>
#include <string_view>
#include <vector>

namespace tolvex::server {

class Transaction;
struct EventInstance;

// What a manager has in the gladiators' seasons.
struct GladiatorState {
    std::int32_t RegisteredFor = 0; // when that season begins
    std::int64_t Season = 0;        // the event in which his gladiator fights, or fought last
    std::int64_t Gladiator = 0;     // 0 for none, and when he has retired
    std::int32_t Wins = 0;
    std::int32_t Losses = 0;
    std::int32_t Draws = 0;
    std::int32_t Rating = 0;
    std::int32_t Rank = 0;   // at the end of the season; 0 before
    std::int32_t Fights = 0; // that count for today
    std::int32_t FightsUntil = 0;
    OrderedMap<std::int32_t, std::int32_t> Bought; // by row of the store
    std::int32_t BoughtUntil = 0;
    std::vector<DisciplineStatDTO> Offers; // one of them may take the place of a stat
    std::vector<GladiatorHistoryDTO> History;

    DESCRIBED(GladiatorState)
};

// Fighters who are built from nothing for one season. They belong to a manager but to no roster; each manager whom the server
// made up has one as well. Who fights well climbs in the ranking of his season.
namespace Gladiators {

constexpr std::int32_t unranked = 9999;
// Points of the ranking. A season without a defeat reaches the last milestone.
constexpr std::int32_t firstRating = 1000, gain = 40, loss = 15;

// Who has signed up for the running season, or the next one, takes part in it.
bool IsRegistered(Player& player);
// The player's own, of a season that is on; throws a Refusal with that code when he is not.
Fighter& Find(Player& player, std::int64_t fighterId, CustomErrorCode problem);
// Of a manager's gladiator; `unranked` before his first fight.
std::int32_t RankOf(Player& player);
// Those at the top, the best first.
std::vector<std::int64_t> Best(Transaction& work, std::int64_t count);
std::int32_t RatingOf(Transaction& work, std::int64_t gladiator);
// Whose he is, and who. Lists need no more of him, and all else of a hundred takes its time.
struct Identity {
    std::int64_t manager = 0;
    Record<FighterInfoDTO> info;
};
Identity IdentityOf(Transaction& work, std::int64_t gladiator);
// He leaves his manager, who finds him in his history.
void Retire(Player& player);

// Somebody of his weight class who stands near him.
const Fighter& FindOpponent(Player& player, const Fighter& gladiator);
// Counts a fight for today; throws a Refusal when there are none left.
void Enter(Player& player, std::int64_t fighterId);

// Serum is for those who take part: others do not get what a reward holds of it.
ItemIdCounts RewardFor(Player& player, ItemIdCounts items);

// One of a manager whom the server made up; null for an id that is none of theirs.
std::shared_ptr<Fighter> Make(std::int64_t id);

}

}
