#pragma once

#include "server/foundation/Player.h"
#include "server/tables/Tournament.h"
#include "shared/data/ItemIdCount.h"
#include "shared/protocol/Record.h"

namespace tolvex {
struct CountableItemDTO;
}

namespace tolvex::server {

// Rewards for places in tournaments.
namespace TournamentRewards {

struct Reward {
    ItemIdCounts items;
    std::int32_t skillPoints = 0; // for the fighter
};
Reward For(Player& player, const Tournament& tournament, const TournamentEntry& entry);
// Gives the skill points to the fighter, and returns what the player gets. Afterwards the entry has no reward.
ItemIdCounts Take(Player& player, const Tournament& tournament, TournamentEntry& entry);
// Can be called once. Throws a Refusal if there is no reward.
RecordList<CountableItemDTO> Claim(Player& player, std::int64_t tournament);
// Before the player loses the fighter: nobody can claim the rewards afterwards.
void ClaimAllOf(Player& player, std::int64_t fighter);

}

}
