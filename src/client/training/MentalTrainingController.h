#pragma once

#include "base/core/Delegate.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyDataCollection.h"

#include <optional>
#include <span>

namespace tolvex {

// Raises the mental abilities of fighters, level by level. The server decides.
class MentalTrainingController {
public:
    // Loads the current levels, which another device of the player may have raised. True when all are loaded. Callers
    // that ask for the same fighter at the same time share one request.
    static void RequestFighterAbilities(std::span<const std::int64_t> fighterIds, const Delegate<bool>& onComplete);
    // The last known level; empty when the ability was not loaded.
    static std::optional<std::int32_t> GetAbilityLevel(std::int64_t fighterId, std::int32_t abilityId);

    // Both report success after the player's state was updated.
    static void UpgradeFighterAbility(std::int32_t abilityId, std::int64_t fighterId, const Delegate<bool>& onComplete);
    // The current refund for a reset. The server calculates it, because some levels were cheaper during events.
    static void AskForRefund(std::int64_t fighterId, const Delegate<const ItemIdCounts&>& onAnswered,
                             const std::shared_ptr<const void>& during);
    static void ResetFighterMentalTrainingPoints(std::int64_t fighterId,
                                                 const Delegate<const CurrencyDataCollection&>& onSuccess,
                                                 const Delegate<>& onFail);
    // Levels cost focus points. The player can buy a limited number of them each day.
    static void BuyFocusPoint(const Delegate<bool>& onComplete);
    static std::int32_t GetAvailableFocusPointsPurchases();
    static ItemIdCount FocusPointRewardAmount();
    static ItemIdCount FocusPointPurchaseCost();

    static std::int32_t GetMaxAbilityLevel(std::int32_t abilityId);
    // Abilities can't exceed the fighter's own level until the fighter has reached the highest.
    static std::int32_t GetAbilityMaxedCap(std::uint8_t fighterLevel, std::int32_t abilityId, bool isGladiator);
    // The highest cap of all abilities.
    static std::int32_t GetMaxAbilitiesLevelCap(std::uint8_t fighterLevel);
    static std::int32_t GetAbilityIncreaseAmount(std::int32_t abilityId, bool isGladiator);
    // Empty beyond the highest level.
    static std::optional<ItemIdCounts> GetUpgradeAbilityCost(std::int32_t abilityId, std::int32_t level);
    static float GetLevelBonus(std::int32_t abilityId, std::int32_t level); // in percent

    // Whether a free reset is available.
    static bool IsFighterHasMentalTrainingReset(std::int64_t fighterId, std::uint8_t fighterLevel,
                                                std::optional<std::int32_t> resetDate);
    // Whether the player can afford to raise an ability of the fighter now.
    static bool CheckNotification(const FighterInfo& fighter);
};

}
