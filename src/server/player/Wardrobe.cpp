/*
 * Loads the clothing catalogue and answers lookups, random picks and brand matches from it. Read
 * fills two stores: a map with each entry, which serves Find, and a list of the published entries
 * with a price, which Pick and Matching search. The GameFiles hook at the end starts the load, so
 * the queries find nothing before it has run.
 */
#include "server/player/Wardrobe.h"

#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "shared/data/IndexedObject.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex::server {

void Wardrobe::Read(const std::filesystem::path& catalogue) {
    const auto bytes = Files::Read(catalogue);
    if (!bytes) throw std::runtime_error("There is no catalogue of clothes: " + catalogue.string());
    const auto all = IndexedObject::Read<ZeroAssetDatabaseDTO>(*bytes);
    // Cleared only after the new file has been read and parsed, so a missing file leaves the
    // earlier data in place.
    pieces.clear();
    entries.clear();
    for (const ZeroAssetEntryDTO& entry : all.AssetEntries) {
        entries[entry.Id] = entry;
        if (!entry.Published || (entry.CashPrice <= 0 && entry.CreditPrice <= 0)) continue;
        Piece piece{entry.Id, entry.AssetType};
        bool named = false;
        for (const ZeroAssetGroupEntryDTO& link : all.AssetGroupEntries) {
            if (link.AssetEntryId != entry.Id) continue;
            const auto group = std::ranges::find(all.AssetGroups, link.AssetGroupId, &ZeroAssetGroupDTO::Id);
            if (group == all.AssetGroups.end()) continue;
            // Stays 0 without such a group, which Matching takes as no brand. With several, the
            // last link wins.
            if (group->GroupType != AssetGroupType::AssetType) piece.maker = group->Id;
            const std::string name = Text::ToLower(group->Name);
            // Checked first because "female" also contains "male".
            const bool women = name.find("female") != std::string::npos;
            if (!women && name.find("male") == std::string::npos) continue;
            // The first group that names a sex clears both defaults, and later ones only add:
            // "Male" alone gives men, "Male" and "Female" give both.
            if (!std::exchange(named, true)) piece.forMen = piece.forWomen = false;
            (women ? piece.forWomen : piece.forMen) = true;
        }
        pieces.push_back(piece);
    }
}

const ZeroAssetEntryDTO* Wardrobe::Find(std::int32_t asset) const {
    const auto found = entries.find(asset);
    return found == entries.end() ? nullptr : &found->second;
}

std::int32_t Wardrobe::Pick(RandomGenerator& random, AssetEntryType type, bool isMale, bool onlyForCash) const {
    std::vector<std::int32_t> fitting;
    for (const Piece& piece : pieces)
        if (piece.type == type && (isMale ? piece.forMen : piece.forWomen) &&
            (!onlyForCash || entries.at(piece.asset).CashPrice > 0))
            fitting.push_back(piece.asset);
    // Leaves before Below would be asked for a number from an empty range.
    if (fitting.empty()) return 0;
    return fitting[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(fitting.size())))];
}

std::int32_t Wardrobe::Matching(std::int32_t asset, AssetEntryType type) const {
    const auto worn = std::ranges::find(pieces, asset, &Piece::asset);
    if (worn == pieces.end() || worn->maker == 0) return 0;
    const auto found = std::ranges::find_if(
        pieces, [&](const Piece& piece) { return piece.type == type && piece.maker == worn->maker; });
    return found == pieces.end() ? 0 : found->asset;
}

static const Adds<GameFiles, const std::filesystem::path> clothesFile([](const auto& folder, GameFiles&) {
    Process::Get<Wardrobe>().Read(folder / "data/assets.bin");
});

}
