#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/player/UserDisciplines.h"

namespace tolvex {

ENUMERATION(DisciplineDrawType, std::int32_t, DrawRandomRarity = 0, DrawLegendary = 1);

// A draw that is paid with scrolls.
struct DisciplineDrawOption {
    DisciplineDrawType DrawType{};
    int Amount = 1;
    bool UsesDiscountedPrice = false;

    static DisciplineDrawOption DrawOneRandom() { return {DisciplineDrawType::DrawRandomRarity, 1, false}; }
    static DisciplineDrawOption DrawTenRandom() { return {DisciplineDrawType::DrawRandomRarity, 10, true}; }
    static DisciplineDrawOption DrawOneLegendary() { return {DisciplineDrawType::DrawLegendary, 1, false}; }

    bool IsLegendary() const { return DrawType == DisciplineDrawType::DrawLegendary; }
};

// A card, and the fighter who may equip it.
struct SelectedDiscipline {
    FighterPointer fighter;
    std::int64_t cardId = 0;
};

// The player's actions with discipline cards. The server decides, and its response contains all changes: callbacks find
// them in UserDisciplines and in the fighters. Errors are shown to the player before the callback runs.
class DisciplinesController {
public:
    using Cards = UserDisciplines::Cards;

    static Event<>& OnEquippedDisciplinesChanged();

    // The price in scrolls, and the price of the missing ones.
    static ItemIdCounts GetScrollCostForDraw(const DisciplineDrawOption& option);
    static std::int32_t MissingScrolls(const DisciplineDrawOption& option);
    static ItemIdCounts PriceOfMissingScrolls(const DisciplineDrawOption& option);
    static std::int32_t MaxLegendaryPulls();
    static ItemIdCounts GetBoostStatCost();

    static std::int32_t GetRequiredLevelToUnlockDisciplineSlot(std::int32_t slot);
    static bool UserHasAtLeastOneFighter(); // who can equip a card
    static bool ShouldShowRedDotOnGacha();

    // Offers to buy missing common scrolls; `bought` runs after the purchase.
    static void TryToPullDiscipline(const DisciplineDrawOption& option, const Delegate<const Cards&>& drawn,
                                    const Delegate<>& bought);

    static void EquipDiscipline(std::int64_t cardId, std::int32_t slot, std::int64_t fighterId,
                                const Delegate<bool>& done);
    static void UnequipDiscipline(std::int32_t slot, std::int64_t fighterId, const Delegate<bool>& done);
    // How many seconds a card can't be used after it is unequipped; 0 for none.
    static std::int32_t GetEquippedDisciplineCooldownSeconds(const UserDiscipline& card);
    static FighterPointer WearerOf(const UserDiscipline& card);

    static void UpgradeDiscipline(std::int64_t cardId, const Delegate<bool>& done);
    static void BoostStat(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done);
    static void LockDisciplineFromMassRecycling(const UserDiscipline& card, const Delegate<bool>& done);
    // Shows the player the reward.
    static void RecycleDisciplines(const std::vector<std::int64_t>& cardIds, const Delegate<bool>& done);

    // The player then has to choose, see GetRerollChoice.
    static void RerollDiscipline(std::int64_t cardId, std::int64_t statId, const Delegate<bool>& done);
    static void RerollKeepDiscipline(std::int64_t keepId, std::int64_t discardId, const Delegate<bool>& done);
    // A rerolled card and its possible replacements. The choice may be left over from an earlier session.
    struct RerollChoice {
        DisciplinePointer card;
        Cards offers;
        // The stat to be replaced; null when the offers don't show it.
        const DisciplineStat* OldStat() const;
    };
    // For this card, or the first one that waits for a choice.
    static std::optional<RerollChoice> GetRerollChoice(std::optional<std::int64_t> cardId = {});
    // The player must choose first: the server refuses to change the card until then.
    static bool IsWaitingForChoice(const UserDiscipline& card);
};

}
