/*
 * Loads the machines of each gym from data/layouts.yaml as ready-made items, which Gyms::Furnish
 * copies for a player. Each entry lists item, tier, x, y and rotation in this order.
 */
#include "server/gym/Furniture.h"

#include "base/core/Process.h"
#include "server/foundation/Adds.h"

#include <yaml-cpp/yaml.h>

namespace tolvex::server {

void Furniture::Read(const std::filesystem::path& layouts) {
    // Item 5 in tier 3 becomes row 5 + 61 * 2 = 127; tier 1 adds nothing.
    constexpr int families = 61; // the distance between the rows of one item in neighbouring tiers
    gyms.clear();
    for (const auto& gym : YAML::LoadFile(layouts)) {
        auto& items = gyms[static_cast<std::uint8_t>(gym.first.as<int>())];
        for (const YAML::Node& machine : gym.second["few"]) {
            const auto number = [&](int i) { return machine[i].as<int>(); };
            // Ids run from 1 without gaps in each gym; Furnish relies on this when it takes the
            // number of items as the last id.
            items.push_back({.Id = std::ssize(items) + 1,
                             .PositionX = static_cast<std::uint8_t>(number(2)),
                             .PositionY = static_cast<std::uint8_t>(number(3)),
                             .Rotation = static_cast<std::uint8_t>(number(4)),
                             .StorageItemId = static_cast<std::int16_t>(number(0) + families * (number(1) - 1)),
                             .HasEntranceConnection = true});
        }
    }
}

const std::vector<GymItemDTO>& Furniture::Of(std::uint8_t gym) const {
    // Static, because the function returns a reference that must outlive the call.
    static const std::vector<GymItemDTO> none;
    const auto found = gyms.find(gym);
    return found == gyms.end() ? none : found->second;
}

static const Adds<GameFiles, const std::filesystem::path> layoutsFile([](const auto& folder, GameFiles&) {
    Process::Get<Furniture>().Read(folder / "data/layouts.yaml");
});

}
