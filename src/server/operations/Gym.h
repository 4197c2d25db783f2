#pragma once

#include "server/Player.h"
#include "shared/messages/Gym.h"

#include <vector>

namespace tolvex::server {

struct GymState {
    std::uint8_t Current = 0;
    std::vector<std::uint8_t> Owned;
    std::vector<GymItemDTO> Items;
    std::vector<GymTrainerDTO> Trainers;
    std::int64_t LastItemId = 0;
    DESCRIBED(GymState)
};

namespace Gyms {

// An item of the table, placed or in the store room.
GymItemDTO& AddItem(Player& player, std::int16_t storageItemId);
void Changed(Player& player, const GymItemDTO& item);
// Moves in.
void Use(Player& player, std::uint8_t gym);

}

}
