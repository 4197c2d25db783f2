#pragma once

#include "server/Player.h"
#include "server/tables/Tournament.h"
#include "shared/data/ItemIdCount.h"
#include "shared/protocol/Record.h"

namespace tolvex {
struct CountableItemDTO;
}

namespace tolvex::server {

// What a place in a tournament brings.
namespace TournamentRewards {

struct Reward {
    ItemIdCounts items;
    std::int32_t skillPoints = 0; // for the fighter himself
};
Reward For(Player& player, const Tournament& tournament, const TournamentEntry& entry);
// Once. Throws a Refusal when nothing waits.
RecordList<CountableItemDTO> Claim(Player& player, std::int64_t tournament);

}

}
