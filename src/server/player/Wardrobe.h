#pragma once

#include "base/core/RandomGenerator.h"
#include "shared/messages/AssetDatabase.h"

#include <cstdint>
#include <filesystem>
#include <map>
#include <vector>

namespace tolvex::server {

// The catalogue of clothes. Server-made fighters wear its hair, beards, tattoos and clothes that can be bought. Those
// that can only be won are left to players.
class Wardrobe {
public:
    // Replaces all earlier data.
    void Read(const std::filesystem::path& catalogue);

    // Null if the asset isn't in the catalogue.
    const ZeroAssetEntryDTO* Find(std::int32_t asset) const;
    // 0 if there is no asset of this type.
    std::int32_t Pick(RandomGenerator& random, AssetEntryType type, bool isMale, bool onlyForCash = false) const;
    // The asset of another type by the same brand, or 0.
    std::int32_t Matching(std::int32_t asset, AssetEntryType type) const;

private:
    struct Piece {
        std::int32_t asset = 0;
        AssetEntryType type{};
        std::int32_t maker = 0;
        bool forMen = true;
        bool forWomen = true;
    };
    std::map<std::int32_t, ZeroAssetEntryDTO> entries;
    std::vector<Piece> pieces;
};

}
