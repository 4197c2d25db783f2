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
    bool isEquipped = false; // by the fighter in question
    bool isNew = false;      // unlocked just now, and not looked at yet

    std::string SpriteName() const { return TalentSpriteName(Type, Id); }
};

// Whose talents a screen shows, and which of them first.
struct TalentsVisit {
    FighterPointer fighter;
    TalentType rarity = TalentType::common;
};

// Talents belong to the player: he unlocks them at random, a rarity at a time, and each of his fighters may have one of each
// rarity. The server draws, counts and takes the price.
class TalentsController {
public:
    // Those that are unlocked stand first.
    static std::vector<TalentData> GetTalentsByType(TalentType type, const FighterInfo& fighter);
    static std::vector<TalentData> GetEquippedTalents(const FighterInfo& fighter); // the rarest first
    static bool HasUserUnlockedThisTalentType(TalentType type);
    static int GetRequiredLevelToUnlockTalent(TalentType type);
    // The name of the rarity whose place a level opens; empty when it opens none.
    static std::string GetTalentTypeName(std::uint8_t fighterLevel);

    // Nothing for the first ones of a rarity; else one more for its price.
    static ItemIdCounts UnlockCost(TalentType type);
    // Nothing for an empty place, or while changes are free.
    static ItemIdCounts ChangeCost(const FighterInfo& fighter, TalentType type);
    // With which all of that is paid.
    static std::vector<CurrencyType> Currencies(const FighterInfo& fighter, TalentType type);

    static void UnlockTalent(TalentType type, const Delegate<const std::vector<std::int16_t>&>& unlocked);
    static void EquipTalent(const FighterInfo& fighter, const TalentData& talent, const Delegate<>& equipped);
};

}
