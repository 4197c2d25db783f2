#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "server/Player.h"
#include "shared/messages/Gym.h"
#include "shared/rules/GymFloor.h"

#include <vector>

namespace tolvex::server {

struct GymState {
    std::uint8_t Current = 0;
    std::vector<std::uint8_t> Owned;
    std::vector<GymItemDTO> Items;
    std::vector<GymTrainerDTO> Trainers;
    std::int64_t LastItemId = 0;
    std::uint8_t NewHome = 0;              // bought, of a tier above all others, and not moved into yet
    std::vector<std::int16_t> LessonGifts; // what the lesson about a fighter's body has given him
    DESCRIBED(GymState)
};

// What the gym earns by itself.
struct GymStashState {
    DateTime LastCalculated;
    DateTime LastCollected;
    OrderedMap<std::int32_t, double> Amounts;
    OrderedMap<std::int32_t, double> Priority;
    DESCRIBED(GymStashState)
};

namespace Gyms {

// An item of the table, placed or in the store room.
GymItemDTO& AddItem(Player& player, std::int16_t storageItemId);
void Changed(Player& player, const GymItemDTO& item);
// Into the store room.
void PutAway(Player& player, GymItemDTO& item);
// The floor on which the player lives, with what stands there. Items that have no place there are left out, and put away if
// wanted.
enum class Misfits : bool { Stay, PutAway };
GymFloor FloorOf(Player& player, Misfits misfits = Misfits::Stay);
// Moves in.
void Use(Player& player, std::uint8_t gym);
std::uint8_t HighestTier(Player& player);

// Brings it up to date. Whoever changes what stands in the gym asks for this first: until now the old things earned.
GymStashState& Stash(Player& player);

}

}
