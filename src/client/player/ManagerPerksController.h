#pragma once

#include "base/core/Event.h"
#include "base/core/Hooks.h"
#include "client/player/GrsiDtoWrapper.h"
#include "shared/data/ItemIdCount.h"
#include "shared/enums/ManagerPerks.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/rules/ManagerPerksHelper.h"
#include "shared/tables/ManagerPerksGSI.h"

#include <span>
#include <string>
#include <vector>

namespace tolvex {

// A perk may change what the player's fighters can do.
HOOK(ManagerPerkChanged, gym, void(ManagerPerks));

// A perk, and the player's progress with it.
class ManagerPerkData : public GrsiDtoWrapper<ManagerPerksGRSI, ManagerPerkDTO> {
public:
    using GrsiDtoWrapper::GrsiDtoWrapper;

    std::int32_t Level() const { return WrappedDto() ? WrappedDto()->LevelId : 0; }
    std::int32_t MaxLevel() const { return WrappedGrsi()->MaxLevels; }
    bool IsAtTop() const { return Level() >= MaxLevel(); }
    std::int32_t Tier() const { return WrappedGrsi()->Tier; }
    bool ValueIsPercentage() const;
    bool IsReduction() const; // of a price, for example
    std::string PortraitName() const { return "ManagerPerk_" + std::to_string(GrsiId()); }

    // The total effect of all levels, now and with one more; 0 at the top level.
    float GetTotalBonusValue() const;
    float GetUpgradedTotalBonusValue() const;
    ItemIdCounts GetPerkUpgradeCost() const;
};

// Permanent improvements for the player's manager. They are bought level by level; enough levels in a tier open the
// next one.
class ManagerPerksController : public Trackable {
public:
    static ManagerPerksController& Instance();

    Event<> OnPerksUpdated;

    const std::vector<ManagerPerkData>& Perks() const { return perks; }
    // Null for a hidden perk.
    const ManagerPerkData* GetPerkData(ManagerPerks perk) const;
    PerkLevels GetPerksLevels() const;
    std::int32_t GetTotalPerkPointsInTier(std::int32_t tier) const;
    static std::int32_t PointsToUnlockPerkTier(std::int32_t tier);
    bool IsTierUnlocked(std::int32_t tier) const {
        return GetTotalPerkPointsInTier(tier - 1) >= PointsToUnlockPerkTier(tier);
    }

    // "15% chance of +1" if a perk sometimes gives more of this currency; otherwise empty.
    std::string GetStringForManagerPerkBonusChance(CurrencyType currency, std::int32_t bonus) const;
    // The same for several bonuses, each in a line with the name of its currency.
    std::string GetBonusChances(const ItemIdCounts& bonuses) const;

    // Loads the perks from the server.
    void GetManagerPerks();
    void AddOrUpdateManagerPerk(ManagerPerks perk);

private:
    void LoadLevels(std::int64_t coinsBefore);
    void UpdateCurrentPerks(std::span<const Record<ManagerPerkDTO>> records);

    std::vector<ManagerPerkData> perks;
};

}
