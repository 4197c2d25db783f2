// The cards that fighters wear, and their effects.
#include "server/disciplines/Disciplines.h"

#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "shared/data/Storage.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/DisciplineEffectGSI.h"
#include "shared/tables/DisciplineFighterLeveGSI.h"
#include "shared/tables/DisciplineGSI.h"
#include "shared/tables/DisciplineRarityGSI.h"
#include "shared/tables/DisciplineStatGSI.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace tolvex::server {

namespace {

// Creates cards, looks them up, turns them into fight bonuses and tracks their changes for the
// client. A positive id belongs to a saved row; a negative id packs a fighter and a slot, from
// which MadeUp computes the card again each time. FindCard hides this difference from BonusesOf
// and GetInfo. Saved cards go through Add or Give, are fetched for changes with Own, and are
// reported with Changed or Remove.
constexpr std::int64_t statsAtMost = 10; // stats of a card; makes the ids of stats unique
// Slot numbers must stay below this. Otherwise ids of made-up cards collide: fighter 7 with slot
// 10 would give -80, the id for fighter 8 with slot 0.
constexpr std::int64_t slotsAtMost = 10; // of a fighter

// Gives the card its id and derives the stat ids from it, so the stats must already be in place.
// Card 25 has stats 250, 251 and so on.
void Number(Card& card, std::int64_t id) {
    card.Id = id;
    std::int64_t place = 0;
    for (const auto& stat : card.Stats) {
        stat->UserDisciplineId = id;
        // Negative ids count downwards: card -73 has stats -730, -731 and so on. Adding the place
        // instead would give -729, which lies in the range of card -72.
        stat->Id = id * statsAtMost + (id < 0 ? -place : place);
        ++place;
    }
}

// Fighters of a higher level get better cards.
Card MadeUp(const Fighter& fighter, std::int32_t slot) {
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    // Seeded with the fighter and slot, so the same card comes out on each call while the
    // fighter's level and the tables stay the same. The order of draws matters: luck is taken
    // first, then Draw uses the same generator.
    RandomGenerator random = DiceOf({fighter.Seed, slot});
    const double luck = random.NextDouble();
    using enum DisciplineRarity;
    // One luck value decides both cases, and Legendary is tested first. At level 14, luck below
    // 0.09 gives Legendary, from there to below 0.56 Epic, and the rest Common.
    const DisciplineRarity rarity = level >= 12 && luck < 0.03 * (level - 11) ? Legendary
                                    : level >= 8 && luck < 0.08 * (level - 7) ? Epic
                                                                              : Common;
    // Level 14 gives 14 / 4 = 3, capped by the top level of the rarity; levels below 4 give 1.
    Card card = Disciplines::Draw(random, rarity, std::clamp(level / 4, 1, Disciplines::TopLevel(rarity)));
    // Odd and even slots use different kinds, so that no fighter has two cards of a kind.
    const std::int32_t kinds = Storage::GetGrid<DisciplineGSI>()->Count();
    // Kinds form pairs: a draw of 5 or 6 becomes 5 in an even slot and 6 in an odd one.
    card.DisciplineId = 1 + (card.DisciplineId - 1) / 2 * 2 + slot % 2;
    // With 7 kinds, a draw of 7 in an odd slot gives 8, which is brought back to 7.
    card.DisciplineId = std::min(card.DisciplineId, kinds);
    // Slot 3 of fighter 7 gets -73, which FindCard can take apart again.
    Number(card, -(fighter.Id * slotsAtMost + slot));
    return card;
}

// Ids that aren't found and unsold store offers are left out, so the answer can be shorter than
// the request.
void GetInfo(Player& player, const GetDisciplinesInfoRequest& request, GetDisciplinesInfoResponse& response) {
    response.Disciplines.Emplace();
    for (const std::int64_t id : FewOf(request.DisciplinesIds))
        if (const auto card = Disciplines::FindCard(player.Tx, id); card && !card->Temporary)
            response.Disciplines.push_back(std::make_shared<DisciplineDTO>(*card));
}

}

std::vector<Bonus> Disciplines::BonusesOf(Transaction& tx, const Fighter& fighter) {
    std::vector<Bonus> bonuses;
    const auto stats = Storage::GetGrid<DisciplineStatGSI>();
    for (const auto& slot : fighter.FighterDisciplines) {
        const auto card = FindCard(tx, slot->DisciplineId);
        if (!card) continue;
        // Only the effect rows for exactly this card level count; those of lower levels aren't
        // added.
        for (const auto& [key, row] : Storage::GetGrid<DisciplineEffectGSI>()->Values())
            if (row->DisciplineId == card->DisciplineId && row->DisciplineLevel == card->Level)
                bonuses.emplace_back(*row);
        // Each card level unlocks one more stat.
        std::int32_t opensAt = 0;
        // A level 2 card with three stats gives its first two. A stat without a table row still
        // takes up its place, because the counter rises before the row is tested.
        for (const auto& stat : card->Stats)
            if (const auto row = stats->Get(stat->DisciplineStatId); ++opensAt <= card->Level && row)
                bonuses.emplace_back(*row, stat->Value);
    }
    return bonuses;
}

void Disciplines::OpenSlots(Fighter& fighter) {
    auto& slots = fighter.FighterDisciplines.Emplace();
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    const std::int32_t open = Storage::GetGrid<DisciplineFighterLeveGSI>()->SlotsAt(level);
    for (std::int32_t slot = 0; slot < open; ++slot) {
        // Makes repeated calls harmless: with slots 0 and 1 present and three open, only slot 2 is
        // added.
        if (std::ranges::count(slots, slot, &FighterDisciplineDTO::SlotId)) continue;
        slots.push_back(
            std::make_shared<FighterDisciplineDTO>(FighterDisciplineDTO{.FighterId = fighter.Id, .SlotId = slot}));
    }
}

// The fighter's Id and Seed must be set before this call, since the card ids and contents come
// from them. Only the id, kind and rarity are kept in the slot; FindCard computes the rest later.
void Disciplines::Equip(Fighter& fighter) {
    fighter.FighterDisciplines = {};
    OpenSlots(fighter);
    for (const auto& slot : fighter.FighterDisciplines) {
        const Card card = MadeUp(fighter, slot->SlotId);
        slot->DisciplineId = card.Id;
        slot->DisciplineStorageId = card.DisciplineId;
        slot->Rarity = card.Rarity;
    }
}

// Returns a copy, so changes to it don't reach a saved row; use Own for that. Id 0 gives an empty
// result.
std::optional<Card> Disciplines::FindCard(Transaction& tx, std::int64_t cardId) {
    if (cardId > 0) {
        const Card* const card = tx.Read<Card>(cardId);
        return card ? std::optional(*card) : std::nullopt;
    }
    // Reverses the packing in MadeUp: -73 gives fighter 73 / 10 = 7 and slot 73 % 10 = 3.
    const Fighter* const fighter = cardId < 0 ? tx.Read<Fighter>(-cardId / slotsAtMost) : nullptr;
    if (!fighter || fighter->Seed == 0) return std::nullopt;
    return MadeUp(*fighter, static_cast<std::int32_t>(-cardId % slotsAtMost));
}

Card Disciplines::Draw(RandomGenerator& random, DisciplineRarity rarity, std::int32_t level) {
    const auto stats = Storage::GetGrid<DisciplineStatGSI>();
    Card card;
    card.DisciplineId = random.Between(1, Storage::GetGrid<DisciplineGSI>()->Count() + 1);
    card.Rarity = static_cast<std::int32_t>(rarity);
    card.Level = level;
    card.Stats.Emplace();
    std::vector<std::int32_t> left = stats->Keys();
    // The number of stats follows the rarity's top level, not the card's level, so a level 1 card
    // already holds the stats that BonusesOf counts later.
    for (std::int32_t number = TopLevel(rarity); number > 0 && !left.empty(); --number) {
        const auto drawn = left.begin() + random.Below(static_cast<std::int32_t>(left.size()));
        const auto row = stats->Get(*drawn);
        auto stat = std::make_shared<DisciplineStatDTO>();
        stat->DisciplineStatId = *drawn;
        // Picks a point between the rarity's limits and rounds it to two decimals: 1 to 2 with a
        // draw of 0.456 gives 1.46.
        stat->Value = std::round(100 * std::lerp(row->Min(rarity), row->Max(rarity), random.NextDouble())) / 100;
        card.Stats.push_back(std::move(stat));
        // A drawn stat leaves the pool, so a card has no stat twice.
        left.erase(drawn);
    }
    return card;
}

std::vector<Record<DisciplineStatDTO>> Disciplines::DrawOtherStats(const Card& card) {
    constexpr std::size_t offers = 3;
    std::set<std::int32_t> taken;
    for (const auto& stat : card.Stats)
        taken.insert(stat->DisciplineStatId);
    std::vector<Record<DisciplineStatDTO>> others;
    // One draw may repeat stats of the card or of earlier draws, so drawing goes on until three
    // new ones are found. The size is tested before the insert, which fails for a stat already
    // taken.
    while (others.size() < offers)
        for (const auto& stat : Draw(CustomRandom::Random(), static_cast<DisciplineRarity>(card.Rarity)).Stats)
            if (others.size() < offers && taken.insert(stat->DisciplineStatId).second) others.push_back(stat);
    return others;
}

std::int32_t Disciplines::TopLevel(DisciplineRarity rarity) {
    const auto row = Storage::GetGrid<DisciplineRarityGSI>()->Get(static_cast<std::uint8_t>(rarity));
    return row ? static_cast<std::int32_t>(row->MaxLevel) : 0;
}

Card& Disciplines::Add(Transaction& tx, Card card) {
    // Copy the stats, so that two cards never share them.
    for (auto& stat : card.Stats)
        stat = std::make_shared<DisciplineStatDTO>(*stat);
    Card& added = tx.Add(std::move(card));
    // The id is known only once the row is added. Numbering writes into the stats, which is why
    // they had to be copied first.
    Number(added, added.Id);
    return added;
}

Card& Disciplines::Give(Player& player, Card card) {
    card.UserId = player.Id();
    Card& given = Add(player.Tx, std::move(card));
    Changed(player, given);
    return given;
}

std::vector<Card*> Disciplines::Own(Player& player, std::span<const std::int64_t> cardIds, CustomErrorCode problem) {
    // Cards named by another card's DeleteId are in an unfinished reroll and must not be changed.
    std::set<std::int64_t> rerolled;
    for (const Card* card : player.Tx.ReadAll<Card>("WHERE UserId = ?", player.Id()))
        if (card->DeleteId) rerolled.insert(*card->DeleteId);
    std::vector<Card*> own;
    for (const std::int64_t id : cardIds) {
        const Card* const card = player.Tx.Read<Card>(id);
        // The first unsuitable id refuses the whole request. Unsold store offers are refused here
        // too.
        if (!card || card->UserId != player.Id() || card->Temporary || rerolled.contains(id)) throw Refusal(problem);
        own.push_back(player.Tx.Change<Card>(id));
    }
    return own;
}

Card& Disciplines::Own(Player& player, std::int64_t cardId, CustomErrorCode problem) {
    // The call either throws or returns exactly one card, so front is valid.
    return *Own(player, std::span(&cardId, 1), problem).front();
}

void Disciplines::Changed(Player& player, const Card& card) {
    Report<DisciplineDTO>(player.Changes.ChangedUserDisciplines, card, &DisciplineDTO::Id);
}

void Disciplines::Remove(Player& player, std::int64_t cardId) {
    player.Tx.Remove<Card>(cardId);
    auto& told = player.Changes.ChangedUserDisciplines;
    // Drops a change already noted for this card, so the client isn't told of both a change and a
    // deletion.
    if (!told.IsMissing()) told.erase(std::ranges::remove(told, cardId, &DisciplineDTO::Id).begin(), told.end());
    player.Changes.DeletedUserDisciplineIds.Emplace().push_back(cardId);
}

static const Handles getInfo(Operations::GetDisciplinesInfoOp, &GetInfo);

static const Adds<AccountEnd> cardsGo([](Player& player, AccountEnd&) {
    for (const Card* card : player.Tx.ReadAll<Card>("WHERE UserId = ?", player.Id()))
        player.Tx.Remove<Card>(card->Id);
});

}
