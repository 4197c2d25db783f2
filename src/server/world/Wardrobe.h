#pragma once

#include "base/core/RandomGenerator.h"
#include "shared/messages/AssetDatabase.h"

#include <cstdint>
#include <filesystem>
#include <map>
#include <vector>

namespace tolvex::server {

// What invented people wear: the hair, beards, tattoos and clothes of the catalogue that cost nothing but cash. What is
// sold for credits or won in events stays with those who got it.
class Wardrobe {
public:
    // Replaces what was read before.
    void Read(const std::filesystem::path& catalogue);

    // Null for what is not in the catalogue, or not any more.
    const ZeroAssetEntryDTO* Find(std::int32_t asset) const;
    // 0 when there is nothing of that type for them.
    std::int32_t Pick(RandomGenerator& random, AssetEntryType type, bool isMale) const;
    // The piece of another type by the maker of this one, or 0.
    std::int32_t Matching(std::int32_t asset, AssetEntryType type) const;

private:
    struct Piece {
        std::int32_t asset = 0;
        AssetEntryType type{};
        std::int32_t maker = 0;
        bool forMen = true;
        bool forWomen = true;
    };
    std::map<std::int32_t, ZeroAssetEntryDTO> published;
    std::vector<Piece> pieces;
};

}
