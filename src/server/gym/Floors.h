#pragma once

#include "shared/messages/Gym.h"
#include "shared/rules/GymFloor.h"

#include <filesystem>
#include <map>
#include <string>

namespace tolvex::server {

// The floors of all gyms, and the size of each item in cells.
class Floors {
public:
    // Replaces what was read before.
    void Read(const std::filesystem::path& file);

    // The empty floor of this gym.
    GymFloor Of(std::uint8_t gym) const;
    // The cells that an item takes in a place.
    GridArea AreaOf(std::int16_t storageItemId, GymSpot spot) const;
    GridArea AreaOf(const GymItemDTO& item) const;

private:
    std::map<std::uint8_t, GymFloor> gyms;
    std::map<std::string, GridArea, std::less<>> things;
};

}
