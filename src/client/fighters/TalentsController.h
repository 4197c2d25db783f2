#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/link/Ask.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

std::string TalentSpriteName(TalentType type, std::int32_t id);

struct TalentData {
    std::int16_t Id = 0;
    TalentType Type{};
    std::string Name;
    std::string Description;
    bool Unlocked = false;
    bool isEquipped = false; // by the given fighter
    bool isNew = false;      // just unlocked and not viewed yet

    std::string SpriteName() const { return TalentSpriteName(Type, Id); }
};

// The fighter whose talents are shown, and the rarity shown first.
struct TalentsVisit {
    FighterPointer fighter;
    TalentType rarity = TalentType::common;
};

// Talents belong to the player, who unlocks random ones of a chosen rarity. Each fighter can use one of each rarity.
// The server draws the talents and charges the price.
class TalentsController {
public:
    // Unlocked talents come first.
    static std::vector<TalentData> GetTalentsByType(TalentType type, const FighterInfo& fighter);
    static std::vector<TalentData> GetEquippedTalents(const FighterInfo& fighter); // rarest first
    static bool HasUserUnlockedThisTalentType(TalentType type);
    static int GetRequiredLevelToUnlockTalent(TalentType type);
    // The rarity whose slot opens at this level; empty if none does.
    static std::string GetTalentTypeName(std::uint8_t fighterLevel);

    // Empty if the first unlocks of a rarity are still free; otherwise the price of one more.
    static ItemIdCounts UnlockCost(TalentType type);
    // Empty for an empty slot or while changes are free.
    static ItemIdCounts ChangeCost(const FighterInfo& fighter, TalentType type);
    // The currencies of both prices.
    static std::vector<CurrencyType> Currencies(const FighterInfo& fighter, TalentType type);

    static void UnlockTalent(TalentType type, const Delegate<const std::vector<std::int16_t>&>& unlocked);
    static void EquipTalent(const FighterInfo& fighter, const TalentData& talent, const Delegate<>& equipped);
};

}
