#pragma once

#include "shared/messages/Gym.h"

#include <filesystem>
#include <map>
#include <vector>

namespace tolvex::server {

// The machines in the gyms of server-made managers.
class Furniture {
public:
    // Replaces all earlier data.
    void Read(const std::filesystem::path& layouts);

    const std::vector<GymItemDTO>& Of(std::uint8_t gym) const;

private:
    std::map<std::uint8_t, std::vector<GymItemDTO>> gyms;
};

}
