#pragma once

#include "base/engine/Math.h"
#include "client/appearance/WearableStuffType.h"
#include "client/device/assets/AssetsDatabase.h"
#include "shared/enums/SkinTypes.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Recruiting.h"

#include <map>
#include <optional>
#include <span>

namespace tolvex {

// How somebody looks: his body, face, hair and all that he wears. Whoever is drawn anywhere is made of one of these, and
// two with the same key are the same person to see. Clothes and hair are entries of the catalogue, one for each slot.
class AppearanceData {
public:
    using Slots = std::map<AssetEntryType, AssetEntryPointer>; // null for an asset that the catalogue does not have

    AppearanceData() = default;
    AppearanceData(std::uint8_t skin, float weight, bool isMale, Color hair, Color beard,
                   std::span<const std::int32_t> assets);
    explicit AppearanceData(const FighterInfoDTO& info);
    AppearanceData(std::int64_t fighterId, const FighterInfoDTO& info);
    explicit AppearanceData(const RecruitableFighterDTO& recruit);

    std::optional<std::int64_t> FighterID; // only of somebody whom the server knows
    SkinTypes SkinType = SkinTypes::Asian;
    bool IsMale = false;
    float Weight = 0; // in kilograms
    // Centimetres and years; they also shape the face. 0 where nobody has told them.
    std::uint8_t Height = 0;
    std::uint8_t Age = 0;
    Color HairColor{0, 0, 0, 0}; // transparent: as usual for his origin
    Color BeardColor{0, 0, 0, 0};
    std::int32_t StanceID = 0;
    std::vector<WearableStuffType> AvailableWearableStuff;

    // Names a look: its portrait's file, for one.
    std::string AppearanceUID() const;

    const Slots& Assets() const;
    AssetEntryPointer GetAssetEntry(AssetEntryType type) const;
    std::optional<std::int32_t> GetAssetEntryID(AssetEntryType type) const;
    // Nothing takes off what is worn there; hair is shaved instead.
    void AddOrUpdateAssetCollection(AssetEntryType type, std::optional<std::int32_t> id);
    // Slots that none of them fills stay as they are.
    void SetAssetIds(std::span<const std::int32_t> ids);
    std::vector<std::int32_t> GetAssetIds() const;
    bool HasAsset(std::int32_t id) const;
    // As the server keeps them: 0xAARRGGBB by slot.
    OrderedMap<std::uint8_t, std::int32_t> GetColoredAssets() const;
    // Which form of an asset's file fits.
    const char* GetAssetVariantString() const { return IsMale ? "male" : "female"; }

    // Belts and medals that he may wear: the best belt and a medal.
    void SetupAvailableWearableStuff(const RecordList<LatestFighterTournamentWinDTO>& wins);

    // All of it but who he is.
    AppearanceData Clone() const;
    // What the player can change; belts, stance and fighter do not count.
    friend bool operator==(const AppearanceData& a, const AppearanceData& b);

    std::string ToString() const;

private:
    void SetSkin(std::uint8_t skin);

    mutable Slots assets;
    mutable std::vector<std::int32_t> waiting; // until there is a catalogue
};

}
