#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/player/UserDisciplines.h"

namespace tolvex {

ENUMERATION(DisciplineDrawType, std::int32_t, DrawRandomRarity = 0, DrawLegendary = 1);

// What is drawn with scrolls.
struct DisciplineDrawOption {
    DisciplineDrawType DrawType{};
    int Amount = 1;
    bool UsesDiscountedPrice = false;

    static DisciplineDrawOption DrawOneRandom() { return {DisciplineDrawType::DrawRandomRarity, 1, false}; }
    static DisciplineDrawOption DrawTenRandom() { return {DisciplineDrawType::DrawRandomRarity, 10, true}; }
    static DisciplineDrawOption DrawOneLegendary() { return {DisciplineDrawType::DrawLegendary, 1, false}; }

    bool IsLegendary() const { return DrawType == DisciplineDrawType::DrawLegendary; }
};

// A card, and the fighter who may wear it.
struct SelectedDiscipline {
    std::int64_t cardId = 0;
    FighterPointer fighter;
};

// What the player does with his discipline cards. The server decides, and its answer brings everything that changes: whoever
// is called back finds it in UserDisciplines and in the fighters. What went wrong the player has heard by then.
class DisciplinesController {
public:
    using Cards = UserDisciplines::Cards;

    static Event<>& OnEquippedDisciplinesChanged();

    // In scrolls, and what the missing ones cost.
    static ItemIdCounts GetScrollCostForDraw(const DisciplineDrawOption& option);
    static std::int32_t MissingScrolls(const DisciplineDrawOption& option);
    static ItemIdCounts PriceOfMissingScrolls(const DisciplineDrawOption& option);
    static std::int32_t MaxLegendaryPulls();
    static ItemIdCounts GetBoostStatCost();

    static std::int32_t GetRequiredLevelToUnlockDisciplineSlot(std::int32_t slot);
    static bool UserHasAtLeastOneFighter(); // who can wear a card
    static bool ShouldShowRedDotOnGacha();

    // Who lacks common scrolls is asked whether he buys them; `bought` hears when he did.
    static void TryToPullDiscipline(const DisciplineDrawOption& option, const Delegate<const Cards&>& drawn,
                                    const Delegate<>& bought);

    static void EquipDiscipline(std::int64_t cardId, std::int32_t slot, std::int64_t fighterId,
                                const Delegate<bool>& done);
    static void UnequipDiscipline(std::int32_t slot, std::int64_t fighterId, const Delegate<bool>& done);
    // How long a card sleeps when its fighter gives it up, in seconds. 0: not at all.
    static std::int32_t GetEquippedDisciplineCooldownSeconds(const UserDiscipline& card);
    static FighterPointer WearerOf(const UserDiscipline& card);

    static void UpgradeDiscipline(std::int64_t cardId, const Delegate<bool>& done);
    static void BoostStat(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done);
    static void LockDisciplineFromMassRecycling(const UserDiscipline& card, const Delegate<bool>& done);
    // The player sees what he got for them.
    static void RecycleDisciplines(const std::vector<std::int64_t>& cardIds, const Delegate<bool>& done);

    // Then he has to choose, see GetRerollChoice.
    static void RerollDiscipline(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done);
    static void RerollKeepDiscipline(std::int64_t keepId, std::int64_t discardId, const Delegate<bool>& done);
    // A card that was rerolled, and those that he may have in its place. Also one of an earlier evening.
    struct RerollChoice {
        DisciplinePointer card;
        Cards offers;
        // The stat that is at stake; null when the offers do not tell.
        const DisciplineStat* OldStat() const;
    };
    static std::optional<RerollChoice> GetRerollChoice();
};

}
