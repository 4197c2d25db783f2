#pragma once

#include "base/core/Event.h"
#include "client/appearance/CustomizationWrapper.h"
#include "shared/enums/CustomizationCategory.h"

namespace tolvex {

// For whom somebody is dressed. All from RecruitLimitations on are new, and nothing costs them anything.
ENUMERATION(CustomizationMode, std::int32_t, NoLimitations = 0, EditFighterLimitations = 1, RecruitLimitations = 2,
            BonusFighter = 3, CustomRecruitLimitations = 4, CompleteNewFighterRecruitment = 5, GladiatorFighter = 6);

// Who is to be changed.
struct Customization {
    std::int64_t fighterId = -1; // -1 for whom the server does not know yet
    CustomizationWrapper who;
    CustomizationMode mode = CustomizationMode::EditFighterLimitations;
};

// Changes to somebody's look, name and home which the server does not know yet, and what they cost. Taken back, a change
// costs nothing; neither does what he wore before.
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

    // Puts it on, or off when he wears it.
    void ToggleAssetSelection(AssetEntryType type, std::int32_t id);
    void ChangeColor(AssetEntryType type, Color color); // of hair or beard
    void ChangeFighterName(std::string first, std::string last);
    void ChangeCountry(std::uint8_t nationalityId); // and to its first city
    void ChangeCity(std::int16_t cityId);
    void Randomize();
    void RevertAsset(AssetEntryType type);
    void RevertBasicInfo();
    void RevertEverything();

    // What such a change costs, whether or not it was made.
    ItemIdCounts PriceOfChange(CustomizationCategory category) const { return ChangePrice(category, 1); }
    ItemIdCounts GetPriceForCategory(AssetEntryType type) const;
    ItemIdCounts GetPriceForBasicInfo() const;
    ItemIdCounts GetTotalPrice() const;
    // New on him, and not the player's yet.
    std::vector<std::int32_t> GetLockedAssetIDs() const;
    // The lowest VIP level that gives some of these; nothing when all can be bought.
    std::optional<std::int32_t> GetFirstUnpaidVipAssetLevel() const;

private:
    bool IsNew(AssetEntryType type) const;
    ItemIdCounts ChangePrice(CustomizationCategory category, int times) const;

    Customization start;
    CustomizationWrapper current;
};

}
