/*
 * Tells which talents a fighter can use, which are equipped and what changes cost, and sends the
 * requests to unlock or equip them. Lists are built on each call from the talent table, the
 * player's unlocked IDs and the fighter's slots, which are kept by rarity. Gladiators go their own
 * way: all talents count as unlocked, and their price, currency and equip request differ. Newly
 * drawn talents are added to the player's data, from which later lists take them.
 */
#include "client/fighters/TalentsController.h"

#include "client/fighters/FighterHooks.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/messages/Gladiator.h"
#include "shared/messages/Operations.h"
#include "shared/rules/GladiatorHelper.h"
#include "shared/tables/TalentV2GSI.h"
#include "shared/tables/TalentV2RarityGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// The table's level must use the numbers of TalentType. RarityOf relies on the same numbers as
// keys of the rarity table.
TalentType RarityIn(const TalentV2GRSI& row) {
    return static_cast<TalentType>(row.TalentLevel);
}

RowPointer<TalentV2RarityGRSI> RarityOf(TalentType type) {
    return Storage::GetGrid<TalentV2RarityGSI>()->Get(static_cast<std::int32_t>(type));
}

}

std::string TalentSpriteName(TalentType type, std::int32_t id) {
    // The type's name is part of the sprite name, so renaming a value of the enumeration changes
    // which sprite is requested. A rare talent with ID 12 gives "talent_rare_12".
    return "talent_" + Enumeration::Name(type) + "_" + std::to_string(id);
}

std::vector<TalentData> TalentsController::GetTalentsByType(TalentType type, const FighterInfo& fighter) {
    const auto& unlocked = UserController::UserTalents();
    const bool isGladiator = IsGladiatorFighter(fighter.ID()); // gladiators can learn all talents
    // A fighter may have no slot for this type. Then no talent in the list is marked as equipped.
    const auto slot = fighter.Talents().find(type);
    std::vector<TalentData> talents;
    for (const auto& [key, row] : Storage::GetGrid<TalentV2GSI>()->Values()) {
        if (RarityIn(*row) != type) continue;
        const auto id = static_cast<std::int16_t>(key);
        talents.push_back({.Id = id,
                           .Type = type,
                           .Name = row->Name(),
                           .Description = row->Description(),
                           .Unlocked = isGladiator || std::ranges::find(unlocked, id) != unlocked.end(),
                           .isEquipped = slot != fighter.Talents().end() && slot->second.TalentID == id});
    }
    // Unlocked talents come first, and the table's order is kept within both groups. If only 2 and
    // 4 of the talents 1 to 4 are unlocked, the order becomes 2, 4, 1, 3.
    std::ranges::stable_sort(talents, std::greater(), &TalentData::Unlocked);
    return talents;
}

std::vector<TalentData> TalentsController::GetEquippedTalents(const FighterInfo& fighter) {
    std::vector<TalentData> equipped;
    // This order puts the rarest first. A slot whose talent isn't in the table adds nothing.
    // Moving is fine because each list is a temporary that only this loop uses.
    for (const TalentType type : {TalentType::legendary, TalentType::epic, TalentType::rare, TalentType::common})
        for (TalentData& talent : GetTalentsByType(type, fighter))
            if (talent.isEquipped) equipped.push_back(std::move(talent));
    return equipped;
}

bool TalentsController::HasUserUnlockedThisTalentType(TalentType type) {
    return std::ranges::any_of(UserController::UserTalents(), [&](std::int16_t id) {
        // An unlocked ID without a table row is ignored.
        const auto row = Storage::GetGrid<TalentV2GSI>()->Get(id);
        return row && RarityIn(*row) == type;
    });
}

int TalentsController::GetRequiredLevelToUnlockTalent(TalentType type) {
    const auto row = RarityOf(type);
    return row ? row->FighterLevel : 0;
}

std::string TalentsController::GetTalentTypeName(std::uint8_t fighterLevel) {
    // Only an exact match counts: at a level that isn't the required level of any rarity, the name
    // is empty.
    const auto row = Storage::GetGrid<TalentV2RarityGSI>()->First(&TalentV2RarityGRSI::FighterLevel, fighterLevel);
    return row ? row->Name() : "";
}

ItemIdCounts TalentsController::UnlockCost(TalentType type) {
    const auto row = RarityOf(type);
    // The price applies only once the player has a talent of this type. Before that the cost is
    // empty, as it is for a type without a row.
    return row && HasUserUnlockedThisTalentType(type) ? row->UnlockCost : ItemIdCounts();
}

ItemIdCounts TalentsController::ChangeCost(const FighterInfo& fighter, TalentType type) {
    // Decided first, so the free changes below don't apply to gladiators.
    if (IsGladiatorFighter(fighter.ID()))
        return GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Talent, static_cast<std::int32_t>(type));
    const auto slot = fighter.Talents().find(type);
    const auto row = RarityOf(type);
    // The order matters, since the slot may be read only after it is known to exist. An occupied
    // slot with one free change left costs nothing, and with none left it costs RollCost.
    const bool isFree = slot == fighter.Talents().end() || slot->second.IsEmpty() || slot->second.FreeChange > 0;
    return row && !isFree ? row->RollCost : ItemIdCounts();
}

std::vector<CurrencyType> TalentsController::Currencies(const FighterInfo& fighter, TalentType type) {
    if (IsGladiatorFighter(fighter.ID())) return {CurrencyType::GladiatorSerum};
    std::vector<CurrencyType> currencies;
    // Includes both prices whatever applies at the moment, so the result doesn't depend on free
    // changes or on what is unlocked. A currency that occurs in both is listed twice.
    if (const auto row = RarityOf(type))
        for (const ItemIdCounts& price : {row->RollCost, row->UnlockCost})
            for (const ItemIdCount& item : price)
                currencies.push_back(item.CurrencyType());
    return currencies;
}

void TalentsController::UnlockTalent(TalentType type, const Delegate<const std::vector<std::int16_t>&>& unlocked) {
    // Runs with the server's answer, which decides the talents; the request names only the rarity.
    // They are added to the player's data before the caller is told, so a list that the caller
    // then builds already counts them as unlocked.
    const auto drawn = [unlocked, type](const UnlockTalentResponse& response) {
        VekAnalytics::SendUnlockTalent(type);
        UserController::AddTalents(response.TalentIds);
        unlocked(response.TalentIds);
    };
    UnlockTalentRequest request;
    request.Rarity = type;
    Ask(Operations::UnlockTalentOp, request, {.answered = {&PopupSystem::Instance(), drawn}});
}

void TalentsController::EquipTalent(const FighterInfo& fighter, const TalentData& talent, const Delegate<>& equipped) {
    // Gladiators have their own operation, and no analytics event is sent for them here. The
    // caller's callback is passed on in both branches.
    if (IsGladiatorFighter(fighter.ID()))
        return Ask(Operations::AssignGladiatorTalentOp,
                   {.FighterId = fighter.ID(), .Rarity = static_cast<std::uint8_t>(talent.Type), .TalentId = talent.Id},
                   {.settled = equipped});
    EquipTalentRequest request;
    request.FighterId = fighter.ID();
    request.Rarity = talent.Type;
    request.TalentId = talent.Id;
    // The handler copies the type because the talent is only a reference, which may be gone when
    // the answer arrives.
    Ask(Operations::EquipTalentOp, request,
        {.answered = {&PopupSystem::Instance(),
                      [type = talent.Type](const EquipTalentResponse&) { VekAnalytics::SendEquipTalent(type); }},
         .settled = equipped});
}

}
