#pragma once

#include "base/engine/Math.h"
#include "client/appearance/WearableStuffType.h"
#include "shared/enums/AssetEntryType.h"
#include "shared/enums/SkinTypes.h"
#include "shared/messages/FighterRecords.h"

#include <map>
#include <memory>
#include <optional>
#include <span>

namespace tolvex {

struct AssetEntry;
struct RecruitableFighterDTO;

// A person's look: body, face, hair and clothes. All rendered people are created from this class, and the same key
// means the same look. Clothes and hair are catalogue entries, one per slot.
class AppearanceData {
public:
    // Null if the catalogue doesn't contain the asset.
    using Slots = std::map<AssetEntryType, std::shared_ptr<const AssetEntry>>;

    AppearanceData() = default;
    AppearanceData(std::uint8_t skin, float weight, bool isMale, Color hair, Color beard,
                   std::span<const std::int32_t> assets);
    explicit AppearanceData(const FighterInfoDTO& info);
    AppearanceData(std::int64_t fighterId, const FighterInfoDTO& info);
    explicit AppearanceData(const RecruitableFighterDTO& recruit);

    std::optional<std::int64_t> FighterID; // only for fighters known to the server
    SkinTypes SkinType = SkinTypes::Asian;
    bool IsMale = false;
    float Weight = 0; // in kilograms
    // In centimetres and years; both also affect the face. 0 if unknown.
    std::uint8_t Height = 0;
    std::uint8_t Age = 0;
    Color HairColor{0, 0, 0, 0}; // transparent: the usual colour for the fighter's origin
    Color BeardColor{0, 0, 0, 0};
    std::int32_t StanceID = 0;
    std::vector<WearableStuffType> AvailableWearableStuff;

    // Identifies a look, for example in the file name of its portrait.
    std::string AppearanceUID() const;

    const Slots& Assets() const;
    std::shared_ptr<const AssetEntry> GetAssetEntry(AssetEntryType type) const;
    std::optional<std::int32_t> GetAssetEntryID(AssetEntryType type) const;
    // Without an ID, clears the slot; hair is replaced by a shaved head.
    void AddOrUpdateAssetCollection(AssetEntryType type, std::optional<std::int32_t> id);
    // Slots without a new asset don't change.
    void SetAssetIds(std::span<const std::int32_t> ids);
    std::vector<std::int32_t> GetAssetIds() const;
    bool HasAsset(std::int32_t id) const;
    // In the server's format: 0xAARRGGBB by slot.
    OrderedMap<std::uint8_t, std::int32_t> GetColoredAssets() const;
    // Selects the variant of an asset's file.
    const char* GetAssetVariantString() const { return IsMale ? "male" : "female"; }

    // Selects what the fighter may wear: their best belt and a medal.
    void SetupAvailableWearableStuff(const RecordList<LatestFighterTournamentWinDTO>& wins);

    // Copies everything except the fighter's ID.
    AppearanceData Clone() const;
    // Compares only what the player can change, not belts, stance or fighter ID.
    friend bool operator==(const AppearanceData& a, const AppearanceData& b);

    std::string ToString() const;

private:
    void SetSkin(std::uint8_t skin);

    mutable Slots assets;
    mutable std::vector<std::int32_t> waiting; // until the catalogue is loaded
};

}
