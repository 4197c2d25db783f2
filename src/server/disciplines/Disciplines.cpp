// The cards that fighters wear, and their effects.
#include "server/disciplines/Disciplines.h"

#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/DiceOf.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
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

constexpr std::int64_t statsAtMost = 10; // stats of a card; makes the ids of stats unique
constexpr std::int64_t slotsAtMost = 10; // of a fighter

void Number(Card& card, std::int64_t id) {
    card.Id = id;
    std::int64_t place = 0;
    for (const auto& stat : card.Stats) {
        stat->UserDisciplineId = id;
        stat->Id = id * statsAtMost + (id < 0 ? -place : place);
        ++place;
    }
}

// Fighters of a higher level get better cards.
Card MadeUp(const Fighter& fighter, std::int32_t slot) {
    const std::uint8_t level = FighterSkillHelper::GetFighterLevel(fighter.MaxSumSkills);
    RandomGenerator random = DiceOf({fighter.Seed, slot});
    const double luck = random.NextDouble();
    using enum DisciplineRarity;
    const DisciplineRarity rarity = level >= 12 && luck < 0.03 * (level - 11) ? Legendary
                                    : level >= 8 && luck < 0.08 * (level - 7) ? Epic
                                                                              : Common;
    Card card = Disciplines::Draw(random, rarity, std::clamp(level / 4, 1, Disciplines::TopLevel(rarity)));
    // Odd and even slots use different kinds, so that no fighter has two cards of a kind.
    const std::int32_t kinds = Storage::GetGrid<DisciplineGSI>()->Count();
    card.DisciplineId = 1 + (card.DisciplineId - 1) / 2 * 2 + slot % 2;
    card.DisciplineId = std::min(card.DisciplineId, kinds);
    Number(card, -(fighter.Id * slotsAtMost + slot));
    return card;
}

FighterDisciplineDTO& SlotOf(Fighter& fighter, std::int32_t slot) {
    Disciplines::OpenSlots(fighter);
    const auto held = std::ranges::find(fighter.FighterDisciplines, slot, &FighterDisciplineDTO::SlotId);
    if (held == fighter.FighterDisciplines.end()) throw Refusal(CustomErrorCode::DisciplineAssignFailed);
    return **held;
}

std::int32_t SleepAfter(Player& player, std::int64_t fighterId, const Card& card) {
    const auto level = FighterSkillHelper::GetFighterLevel(player.Tx.Read<Fighter>(fighterId)->MaxSumSkills);
    const auto rarity = static_cast<DisciplineRarity>(card.Rarity);
    return 60 * Storage::GetGrid<DisciplineCooldownGSI>()->GetDisciplineCooldown(rarity, level);
}

void Assign(Player& player, const DisciplineAssignRequest& request, DisciplineAssignResponse&) {
    constexpr auto problem = CustomErrorCode::DisciplineAssignFailed;
    Fighter& fighter = Roster::Find(player, request.FighterId);
    FighterDisciplineDTO& slot = SlotOf(fighter, request.Slot);
    if (request.DisciplineId == 0) return Disciplines::Fill(player, slot, nullptr);

    if (FighterActivityHelper::IsInActivity(fighter.ActivityState, ActivityStateType::TvTLockIn))
        throw Refusal(problem);
    const Card* const card = player.Tx.Read<Card>(request.DisciplineId);
    if (!card || card->UserId != player.Id() || card->Temporary || card->DormantUntil.value_or(0) > player.Tx.Now())
        throw Refusal(problem);
    FighterDisciplineDTO* const before = Disciplines::SlotWith(player, card->Id);
    for (const auto& other : fighter.FighterDisciplines)
        if (other.get() != &slot && other.get() != before && other->DisciplineStorageId == card->DisciplineId)
            throw Refusal(problem);
    if (before == &slot) return;
    if (before) {
        // Taking the card off the other fighter would start its cooldown.
        if (before->FighterId != fighter.Id && SleepAfter(player, before->FighterId, *card) > 0) throw Refusal(problem);
        before->DisciplineId = 0;
        before->DisciplineStorageId.reset();
        before->Rarity.reset();
        player.Changes.ChangedFighterDisciplines.Emplace().push_back(std::make_shared<FighterDisciplineDTO>(*before));
    }
    Disciplines::Fill(player, slot, card);
}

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
        for (const auto& [key, row] : Storage::GetGrid<DisciplineEffectGSI>()->Values())
            if (row->DisciplineId == card->DisciplineId && row->DisciplineLevel == card->Level)
                bonuses.emplace_back(*row);
        // Each card level unlocks one more stat.
        std::int32_t opensAt = 0;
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
        if (std::ranges::count(slots, slot, &FighterDisciplineDTO::SlotId)) continue;
        slots.push_back(
            std::make_shared<FighterDisciplineDTO>(FighterDisciplineDTO{.FighterId = fighter.Id, .SlotId = slot}));
    }
}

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

std::optional<Card> Disciplines::FindCard(Transaction& tx, std::int64_t cardId) {
    if (cardId > 0) {
        const Card* const card = tx.Read<Card>(cardId);
        return card ? std::optional(*card) : std::nullopt;
    }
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
    for (std::int32_t number = TopLevel(rarity); number > 0 && !left.empty(); --number) {
        const auto drawn = left.begin() + random.Below(static_cast<std::int32_t>(left.size()));
        const auto row = stats->Get(*drawn);
        auto stat = std::make_shared<DisciplineStatDTO>();
        stat->DisciplineStatId = *drawn;
        stat->Value = std::round(100 * std::lerp(row->Min(rarity), row->Max(rarity), random.NextDouble())) / 100;
        card.Stats.push_back(std::move(stat));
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
    Number(added, added.Id);
    return added;
}

Card& Disciplines::Give(Player& player, Card card) {
    card.UserId = player.Id();
    Card& given = Add(player.Tx, std::move(card));
    Changed(player, given);
    return given;
}

Card& Disciplines::Own(Player& player, std::int64_t cardId, CustomErrorCode problem) {
    const Card* const card = player.Tx.Read<Card>(cardId);
    if (!card || card->UserId != player.Id() || card->Temporary) throw Refusal(problem);
    for (const Card* other : player.Tx.ReadAll<Card>("WHERE UserId = ?", player.Id()))
        if (other->DeleteId == cardId) throw Refusal(problem);
    return *player.Tx.Change<Card>(cardId);
}

void Disciplines::Changed(Player& player, const Card& card) {
    Report<DisciplineDTO>(player.Changes.ChangedUserDisciplines, card, &DisciplineDTO::Id);
}

void Disciplines::Remove(Player& player, std::int64_t cardId) {
    player.Tx.Remove<Card>(cardId);
    auto& told = player.Changes.ChangedUserDisciplines;
    if (!told.IsMissing()) told.erase(std::ranges::remove(told, cardId, &DisciplineDTO::Id).begin(), told.end());
    player.Changes.DeletedUserDisciplineIds.Emplace().push_back(cardId);
}

FighterDisciplineDTO* Disciplines::SlotWith(Player& player, std::int64_t cardId) {
    for (const Fighter* fighter : Roster::All(player))
        if (std::ranges::count(fighter->FighterDisciplines, cardId, &FighterDisciplineDTO::DisciplineId))
            return std::ranges::find(player.Tx.Change<Fighter>(fighter->Id)->FighterDisciplines, cardId,
                                     &FighterDisciplineDTO::DisciplineId)
                ->get();
    return nullptr;
}

void Disciplines::Fill(Player& player, FighterDisciplineDTO& slot, const Card* card) {
    if (Card* const left = slot.DisciplineId != 0 ? player.Tx.Change<Card>(slot.DisciplineId) : nullptr) {
        const std::int32_t sleep = SleepAfter(player, slot.FighterId, *left);
        left->TotalDormant = sleep;
        left->DormantUntil.reset();
        if (sleep > 0) left->DormantUntil = player.Tx.Now() + sleep;
        Changed(player, *left);
    }
    slot.DisciplineId = card ? card->Id : 0;
    slot.DisciplineStorageId.reset();
    slot.Rarity.reset();
    if (card) {
        slot.DisciplineStorageId = card->DisciplineId;
        slot.Rarity = card->Rarity;
    }
    player.Changes.ChangedFighterDisciplines.Emplace().push_back(std::make_shared<FighterDisciplineDTO>(slot));
}

void Disciplines::TakeAllOff(Player& player, Fighter& fighter) {
    for (const auto& slot : fighter.FighterDisciplines)
        if (slot->DisciplineId != 0) Fill(player, *slot, nullptr);
}

static const Possession wearers(QuestAction::HaveDisciplineOnXFighters, [](Player& player, std::int32_t) {
    return static_cast<std::int32_t>(std::ranges::count_if(Roster::All(player), [](const Fighter* fighter) {
        return std::ranges::any_of(fighter->FighterDisciplines, &FighterDisciplineDTO::DisciplineId);
    }));
});
static const Handles assign(Operations::DisciplineAssignOp, &Assign);
static const Handles getInfo(Operations::GetDisciplinesInfoOp, &GetInfo);

// A seasoned player has forty cards, and most of their fighters wear some.
static const Adds<AccountBegun> career([](Player& player, AccountBegun& begun) {
    if (!begun.IsSeasoned) return;
    constexpr int cards = 40;
    RandomGenerator random = DiceOf({cards});
    std::vector<std::int64_t> ids;
    for (int number = 0; number < cards; ++number) {
        using enum DisciplineRarity;
        const DisciplineRarity rarity = number % 10 == 0 ? Legendary : number % 3 == 0 ? Epic : Common;
        const std::int32_t level = 1 + random.Below(Disciplines::TopLevel(rarity) - 1 + number % 2);
        ids.push_back(Disciplines::Give(player, Disciplines::Draw(random, rarity, level)).Id);
    }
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
            Disciplines::Fill(player, *slot, card);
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

static const Adds<AccountEnd> cardsGo([](Player& player, AccountEnd&) {
    for (const Card* card : player.Tx.ReadAll<Card>("WHERE UserId = ?", player.Id()))
        player.Tx.Remove<Card>(card->Id);
});

}
