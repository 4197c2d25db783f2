/*
 * Loads the gym floors and item sizes from data/floors.yaml and tells which cells an item covers.
 * Floors are kept by gym number and sizes by the LocKey of the item's row, so an area needs two
 * lookups: from id to row, then from key to size.
 */
#include "server/gym/Floors.h"

#include "base/core/Process.h"
#include "server/foundation/Adds.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

#include <yaml-cpp/yaml.h>

namespace tolvex::server {

void Floors::Read(const std::filesystem::path& file) {
    // Loaded before the maps are cleared, so a file that can't be parsed throws and leaves the old
    // data in place.
    const YAML::Node floors = YAML::LoadFile(file);
    gyms.clear();
    things.clear();
    for (const auto& gym : floors["gyms"])
        gyms[static_cast<std::uint8_t>(gym.first.as<int>())] = GymFloor(gym.second.as<std::vector<std::string>>());
    for (const auto& thing : floors["things"])
        things[thing.first.as<std::string>()] = {{}, thing.second[0].as<int>(), thing.second[1].as<int>()};
}

GymFloor Floors::Of(std::uint8_t gym) const {
    const auto found = gyms.find(gym);
    return found == gyms.end() ? GymFloor() : found->second;
}

// The client shows unknown items as a small crate, which takes one cell.
GridArea Floors::AreaOf(std::int16_t storageItemId, GymSpot spot) const {
    const auto row = Storage::GetGrid<ItemGSI>()->Get(storageItemId);
    const auto found = row ? things.find(row->LocKey) : things.end();
    return found == things.end() ? GridArea{spot.corner}
                                 : GridArea::At(spot, found->second.width, found->second.height);
}

GridArea Floors::AreaOf(const GymItemDTO& item) const {
    // A missing position counts as cell 0, 0, so callers should first check that the item has been
    // placed.
    return AreaOf(item.StorageItemId,
                  {{item.PositionX.value_or(0), item.PositionY.value_or(0)}, item.Rotation.value_or(0)});
}

static const Adds<GameFiles, const std::filesystem::path> floorsFile([](const auto& folder, GameFiles&) {
    Process::Get<Floors>().Read(folder / "data/floors.yaml");
});

}
