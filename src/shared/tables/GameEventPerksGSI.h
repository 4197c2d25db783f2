#pragma once

#include "shared/data/GridKinds.h"
#include "shared/enums/GameEventType.h"

namespace tolvex {

// A bonus that is active during an event.
struct GameEventPerksGRSI : GridRowStorageItem {
    DESCRIBED(GameEventPerksGRSI)

    std::string LocKey;
    std::int32_t EventId = 0;
    std::string EventPartition; // blank for the whole event
    float Value = 0;
    bool IsPercentageValue = false;
    bool IsMultilplayedValue = false;

    std::string Name() const { return Localise(LocKey, "Name"); }
};

class GameEventPerksGSI : public IntStaticGSI<StorageKeyType::GameEventPerks, GameEventPerksGRSI> {
public:
    // Rows that are used in code, by their keys.
    static constexpr std::int32_t BaseStatIncreasePercent = 1;
    static constexpr std::int32_t FightSkillIncreasePercent = 2;
    static constexpr std::int32_t ItemPrestigeIncreasePercent = 3;
    static constexpr std::int32_t GymCashIncreasePercent = 4;
    static constexpr std::int32_t StaminaFactor = 5;
    static constexpr std::int32_t MentalTrainingDiscountPercent = 6;
    static constexpr std::int32_t FightPrestigeFactor = 7;
    static constexpr std::int32_t FightClubCashIncreasePercent = 9;
    static constexpr std::int32_t CardStoreDiscountPercent = 10;
    static constexpr std::int32_t StaminaDrinkPercent = 11;

    // The value of a perk if an event of this type is running.
    std::optional<float> GetValueDuring(GameEventType type, std::int32_t perk) const;
};

}
