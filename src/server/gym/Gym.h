#pragma once

#include "base/core/DateTime.h"
#include "base/core/OrderedMap.h"
#include "server/foundation/Player.h"
#include "shared/messages/Gym.h"
#include "shared/rules/GymFloor.h"
#include "shared/tables/ItemGSI.h"

#include <vector>

namespace tolvex::server {

struct GymState {
    std::uint8_t Current = 0;
    std::vector<std::uint8_t> Owned;
    std::vector<GymItemDTO> Items;
    std::vector<GymTrainerDTO> Trainers;
    std::int64_t LastItemId = 0;
    std::uint8_t NewHome = 0;              // bought but not used yet; only for gyms of a new highest tier
    std::vector<std::int16_t> LessonGifts; // gifts of the lesson about base stats that the player has taken
    DESCRIBED(GymState)
};

// The income of the gym.
struct GymStashState {
    DateTime LastCalculated;
    DateTime LastCollected;
    OrderedMap<std::int32_t, double> Amounts;
    OrderedMap<std::int32_t, double> Priority;
    DESCRIBED(GymStashState)
};

namespace Gyms {

// Adds an item of the table; it isn't placed yet.
GymItemDTO& AddItem(Player& player, std::int16_t storageItemId);
void Changed(Player& player, const GymItemDTO& item);
PrestigeBonuses BonusesOf(Player& player);
// Saves the prestige that the item has earned so far. Call this before changing the item.
void KeepPrestige(Player& player, GymItemDTO& item);
// Moves the item to the store room.
void PutAway(Player& player, GymItemDTO& item);
// The player's current floor with its items. Items that don't fit there are left out, and moved to the store room if
// wanted.
enum class Misfits : bool { Stay, PutAway };
GymFloor FloorOf(Player& player, Misfits misfits = Misfits::Stay);
// Fills an empty gym with these trainers and at most `items` machines.
void Furnish(Player& player, std::size_t items, std::initializer_list<std::int16_t> trainers);
// Moves the player into this gym.
void Use(Player& player, std::uint8_t gym);
std::uint8_t HighestTier(Player& player);

// Updates the income up to now. Call this before changing the gym, so that the old items still count until now.
GymStashState& Stash(Player& player);

}

}
