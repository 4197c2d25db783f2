#pragma once

#include "base/core/Event.h"
#include "client/appearance/CustomizationWrapper.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/CustomizationCategory.h"

namespace tolvex {

// Why the customization is open. From RecruitLimitations on, the fighter is new and all changes are free.
ENUMERATION(CustomizationMode, std::int32_t, NoLimitations = 0, EditFighterLimitations = 1, RecruitLimitations = 2,
            BonusFighter = 3, CustomRecruitLimitations = 4, CompleteNewFighterRecruitment = 5, GladiatorFighter = 6);

// The fighter to change.
struct Customization {
    std::int64_t fighterId = -1; // -1 for a fighter unknown to the server
    CustomizationWrapper who;
    CustomizationMode mode = CustomizationMode::EditFighterLimitations;
};

// Unsaved changes to a fighter's look, name and home, and their price. Reverted changes and previously worn items are
// free.
class CustomizationSession {
public:
    explicit CustomizationSession(Customization begin);

    Event<> OnChanged;

    std::int64_t FighterId() const { return start.fighterId; }
    CustomizationMode Mode() const { return start.mode; }
    bool IsRecruitingNewFighter() const { return start.mode >= CustomizationMode::RecruitLimitations; }
    const CustomizationWrapper& StartWrapper() const { return start.who; }
    const CustomizationWrapper& CurrentWrapper() const { return current; }
    bool HasAnythingChanged() const { return !(current == start.who); }
    std::vector<AssetEntryType> GetAllowedCategoriesForSession() const;

    // Puts the asset on, or takes it off if it is worn.
    void ToggleAssetSelection(AssetEntryType type, std::int32_t id);
    void ChangeColor(AssetEntryType type, Color color); // of hair or beard
    void ChangeFighterName(std::string first, std::string last);
    void ChangeCountry(std::uint8_t nationalityId); // and selects its first city
    void ChangeCity(std::int16_t cityId);
    void Randomize();
    void RevertAsset(AssetEntryType type);
    void RevertBasicInfo();
    void RevertEverything();

    // The price of such a change, whether or not it was made.
    ItemIdCounts PriceOfChange(CustomizationCategory category) const { return ChangePrice(category, 1); }
    ItemIdCounts GetPriceForCategory(AssetEntryType type) const;
    ItemIdCounts GetPriceForBasicInfo() const;
    ItemIdCounts GetTotalPrice() const;
    // Newly worn assets that the player doesn't own yet.
    std::vector<std::int32_t> GetLockedAssetIDs() const;
    // The lowest VIP level that unlocks some of these assets; nothing if all can be bought.
    std::optional<std::int32_t> GetFirstUnpaidVipAssetLevel() const;

private:
    bool IsNew(AssetEntryType type) const;
    ItemIdCounts ChangePrice(CustomizationCategory category, int times) const;

    Customization start;
    CustomizationWrapper current;
};

}
