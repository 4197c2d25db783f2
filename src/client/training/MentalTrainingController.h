#pragma once

#include "base/core/Delegate.h"
#include "client/fighters/FighterHooks.h"
#include "client/fighters/FighterInfo.h"
#include "client/player/CurrencyDataCollection.h"

#include <optional>
#include <span>

namespace tolvex {

// Raises the mental abilities of fighters, level by level. The server decides; what it told of a fighter is kept until
// another player logs in.
class MentalTrainingController {
public:
    // True when all of them are there, or already were. Two who ask for the same fighter share one request.
    static void RequestFighterAbilities(std::span<const std::int64_t> fighterIds, const Delegate<bool>& onComplete);
    // Nothing when the ability was not loaded.
    static std::optional<std::int32_t> GetAbilityLevel(std::int64_t fighterId, std::int32_t abilityId);

    // Both tell of their success when the player's state holds it.
    static void UpgradeFighterAbility(std::int32_t abilityId, std::int64_t fighterId, const Delegate<bool>& onComplete);
    // What a reset gives back now, as the server reckons it: some levels were cheaper on the days of an event.
    static void AskForRefund(std::int64_t fighterId, const Delegate<const ItemIdCounts&>& onAnswered,
                             const std::shared_ptr<const void>& during);
    static void ResetFighterMentalTrainingPoints(std::int64_t fighterId,
                                                 const Delegate<const CurrencyDataCollection&>& onSuccess,
                                                 const Delegate<>& onFail);
    // Levels are paid with focus points, of which some can be bought each day.
    static void BuyFocusPoint(const Delegate<bool>& onComplete);
    static std::int32_t GetAvailableFocusPointsPurchases();
    static ItemIdCount FocusPointRewardAmount();
    static ItemIdCount FocusPointPurchaseCost();

    static std::int32_t GetMaxAbilityLevel(std::int32_t abilityId);
    // A fighter's abilities stay below his own level until he has reached the highest.
    static std::int32_t GetAbilityMaxedCap(std::uint8_t fighterLevel, std::int32_t abilityId, bool isGladiator);
    // Of the ability that can be taken furthest.
    static std::int32_t GetMaxAbilitiesLevelCap(std::uint8_t fighterLevel);
    static std::int32_t GetAbilityIncreaseAmount(std::int32_t abilityId, bool isGladiator);
    // Nothing beyond the highest level.
    static std::optional<ItemIdCounts> GetUpgradeAbilityCost(std::int32_t abilityId, std::int32_t level);
    static float GetLevelBonus(std::int32_t abilityId, std::int32_t level); // in percent

    // Whether a reset is offered for free.
    static bool IsFighterHasMentalTrainingReset(std::int64_t fighterId, std::uint8_t fighterLevel,
                                                std::optional<std::int32_t> resetDate);
    // Whether the player could raise an ability of the fighter now.
    static bool CheckNotification(const FighterInfo& fighter);
};

}
