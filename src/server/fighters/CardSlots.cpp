/*
 * Moves cards in and out of the slots of fighters. A request is checked first, then the card
 * leaves its earlier slot, and Fill puts it into the new one and starts the cooldown of the card
 * it replaces. A slot holds the card's id along with its discipline and rarity, so these three
 * have to change together. Changed slots are also added to the player's changes. The rest counts
 * fighters with cards for quests and equips the fighters of seasoned accounts.
 */
#include "server/fighters/CardSlots.h"

#include "server/disciplines/Disciplines.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Possession.h"
#include "server/player/Wallet.h"
#include "shared/data/Storage.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/DisciplineCooldownGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Slots are opened before the search, so one that the fighter has just become entitled to can be
// found. Any other number is refused.
FighterDisciplineDTO& SlotOf(Fighter& fighter, std::int32_t slot) {
    Disciplines::OpenSlots(fighter);
    const auto held = std::ranges::find(fighter.FighterDisciplines, slot, &FighterDisciplineDTO::SlotId);
    if (held == fighter.FighterDisciplines.end()) throw Refusal(CustomErrorCode::DisciplineAssignFailed);
    return **held;
}

// The cooldown depends on the card's rarity and the level of the fighter who wears it. The table's
// value is multiplied by 60 to fit the clock of the transaction: 30 becomes 1800.
std::int32_t SleepAfter(Player& player, std::int64_t fighterId, const Card& card) {
    const auto level = FighterSkillHelper::GetFighterLevel(player.Tx.Read<Fighter>(fighterId)->MaxSumSkills);
    const auto rarity = static_cast<DisciplineRarity>(card.Rarity);
    return 60 * Storage::GetGrid<DisciplineCooldownGSI>()->GetDisciplineCooldown(rarity, level);
}

void Assign(Player& player, const DisciplineAssignRequest& request, DisciplineAssignResponse&) {
    constexpr auto problem = CustomErrorCode::DisciplineAssignFailed;
    Fighter& fighter = Roster::Find(player, request.FighterId);
    FighterDisciplineDTO& slot = SlotOf(fighter, request.Slot);
    // Id 0 asks for an empty slot, so there is no card to check.
    if (request.DisciplineId == 0) return CardSlots::Fill(player, slot, nullptr);

    if (FighterActivityHelper::IsInActivity(fighter.ActivityState, ActivityStateType::TvTLockIn))
        throw Refusal(problem);
    const Card* const card = player.Tx.Read<Card>(request.DisciplineId);
    // The card must belong to the player, not be temporary, and be out of its cooldown. A missing
    // time counts as 0, and a cooldown that ends right now is over.
    if (!card || card->UserId != player.Id() || card->Temporary || card->DormantUntil.value_or(0) > player.Tx.Now())
        throw Refusal(problem);
    // The slot that holds the card at present, or null. Comparing it with the target below relies
    // on both pointers leading into the same changeable fighter.
    FighterDisciplineDTO* const before = CardSlots::With(player, card->Id);
    // A fighter can't wear the same discipline twice. The target slot is exempt because its card
    // is about to be replaced, and so is the slot that the card is leaving.
    for (const auto& other : fighter.FighterDisciplines)
        if (other.get() != &slot && other.get() != before && other->DisciplineStorageId == card->DisciplineId)
            throw Refusal(problem);
    // The card is already where it should be, so nothing is changed or reported.
    if (before == &slot) return;
    if (before) {
        // Taking the card off the other fighter would start its cooldown.
        if (before->FighterId != fighter.Id && SleepAfter(player, before->FighterId, *card) > 0) throw Refusal(problem);
        // Cleared by hand, because Fill would start the cooldown of the card that is being moved.
        // Moving a card from slot 1 to slot 3 of the same fighter is free.
        before->DisciplineId = 0;
        before->DisciplineStorageId.reset();
        before->Rarity.reset();
        player.Changes.ChangedFighterDisciplines.Emplace().push_back(std::make_shared<FighterDisciplineDTO>(*before));
    }
    CardSlots::Fill(player, slot, card);
}

}

// Searches the fighters as read and opens only the one who wears the card for changes. The id must
// be that of a card: 0 would match an empty slot.
FighterDisciplineDTO* CardSlots::With(Player& player, std::int64_t cardId) {
    for (const Fighter* fighter : Roster::All(player))
        if (std::ranges::count(fighter->FighterDisciplines, cardId, &FighterDisciplineDTO::DisciplineId))
            return std::ranges::find(player.Tx.Change<Fighter>(fighter->Id)->FighterDisciplines, cardId,
                                     &FighterDisciplineDTO::DisciplineId)
                ->get();
    return nullptr;
}

void CardSlots::Fill(Player& player, FighterDisciplineDTO& slot, const Card* card) {
    // The old card is handled while the slot still names it. Passing the card that is already in
    // the slot would put it to sleep while it is worn, which is why Assign returns early in that
    // case.
    if (Card* const left = slot.DisciplineId != 0 ? player.Tx.Change<Card>(slot.DisciplineId) : nullptr) {
        const std::int32_t sleep = SleepAfter(player, slot.FighterId, *left);
        left->TotalDormant = sleep;
        // Cleared first, so that no old time remains when there is no cooldown. With a sleep of
        // 600 at time 1000, the card is free again at 1600.
        left->DormantUntil.reset();
        if (sleep > 0) left->DormantUntil = player.Tx.Now() + sleep;
        Disciplines::Changed(player, *left);
    }
    slot.DisciplineId = card ? card->Id : 0;
    slot.DisciplineStorageId.reset();
    slot.Rarity.reset();
    if (card) {
        slot.DisciplineStorageId = card->DisciplineId;
        slot.Rarity = card->Rarity;
    }
    // A copy, so later changes to the slot don't alter what is reported here.
    player.Changes.ChangedFighterDisciplines.Emplace().push_back(std::make_shared<FighterDisciplineDTO>(slot));
}

// Uses Fill, so each card that was worn gets its cooldown. Empty slots are skipped and not
// reported as changes.
void CardSlots::EmptyAllOf(Player& player, Fighter& fighter) {
    for (const auto& slot : fighter.FighterDisciplines)
        if (slot->DisciplineId != 0) Fill(player, *slot, nullptr);
}

// Counts fighters, not cards: one with three cards counts once. An id other than 0 means that the
// slot is filled.
static const Possession wearers(QuestAction::HaveDisciplineOnXFighters, [](Player& player, std::int32_t) {
    return static_cast<std::int32_t>(std::ranges::count_if(Roster::All(player), [](const Fighter* fighter) {
        return std::ranges::any_of(fighter->FighterDisciplines, &FighterDisciplineDTO::DisciplineId);
    }));
});
static const Handles assign(Operations::DisciplineAssignOp, &Assign);

// A seasoned player has forty cards, and most of their fighters wear some.
static const Adds<AccountBegun> career([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned) return;
    constexpr int cards = 40;
    RandomGenerator random = DiceOf({cards});
    std::vector<std::int64_t> ids;
    for (int number = 0; number < cards; ++number) {
        using enum DisciplineRarity;
        // The test for tens comes first, so 30 is legendary although it is also a multiple of 3.
        // Of the forty cards 4 are legendary, 12 epic and 24 common.
        const DisciplineRarity rarity = number % 10 == 0 ? Legendary : number % 3 == 0 ? Epic : Common;
        // The bound of the draw is one higher for odd numbers: with a top level of 10 it is 9 for
        // even numbers and 10 for odd ones.
        const std::int32_t level = 1 + random.Below(Disciplines::TopLevel(rarity) - 1 + number % 2);
        ids.push_back(Disciplines::Give(player, Disciplines::Draw(random, rarity, level)).Id);
    }
    // Shared by all fighters and moved on with each card read, so no card is put into two slots.
    auto next = ids.begin();
    for (const Fighter* seen : Roster::All(player)) {
        Fighter& fighter = *player.Tx.Change<Fighter>(seen->Id);
        Disciplines::OpenSlots(fighter);
        std::int32_t worn = 0;
        for (const auto& slot : fighter.FighterDisciplines) {
            const Card* card = player.Tx.Read<Card>(*next++);
            while (card->DisciplineId == worn)
                card = player.Tx.Read<Card>(*next++);
            worn = card->DisciplineId;
            CardSlots::Fill(player, *slot, card);
            // Fighters whose id is a multiple of 3 get a card in their first slot only, so that
            // some slots stay empty: 12 stops here, 13 goes on.
            if (fighter.Id % 3 == 0) break;
        }
    }
    Wallet::Give(player, {{CurrencyType::CommonDisciplinePoints, 400},
                          {CurrencyType::EpicDisciplinePoints, 220},
                          {CurrencyType::LegendaryDisciplinePoints, 90},
                          {CurrencyType::DisciplineRerollTokens, 8},
                          {CurrencyType::DisciplineLegendaryKnowledgeScrolls, 2},
                          {CurrencyType::BoostToken, 3}});
});

}
