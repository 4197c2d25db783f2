// Counts what a player owns, for the "Have …" quests about gym, trainers, fighters and names.
#include "server/fighters/Roster.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Gym.h"
#include "server/player/Possession.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/TalentType.h"
#include "shared/messages/FighterProgress.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/SkillGSI.h"
#include "shared/tables/TalentV2GSI.h"
#include "shared/tables/TrainerGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

// Counts the gym items that pass the test.
template<class Test>
std::int32_t CountItems(Player& player, const Test& test) {
    // Items whose id has no row in the table are left out before the test sees them.
    const auto rows = Storage::GetGrid<ItemGSI>();
    return static_cast<std::int32_t>(std::ranges::count_if(player.Get<GymState>().Items, [&](const GymItemDTO& item) {
        const auto row = rows->Get(item.StorageItemId);
        return row && test(item, *row);
    }));
}

std::int32_t CountEquipment(Player& player, std::int32_t tier) {
    // The tier is a minimum, not an exact match: with tier 2, items of tiers 2 and 3 count and
    // those of tier 1 don't.
    return CountItems(player,
                      [&](const GymItemDTO&, const ItemGRSI& row) { return !row.IsDecoration && row.Tier >= tier; });
}

std::int32_t CountPlacedDecorations(Player& player, std::int32_t) {
    // The quest's value is ignored. A decoration that is owned but has no position doesn't count.
    return CountItems(player,
                      [](const GymItemDTO& item, const ItemGRSI& row) { return row.IsDecoration && item.PositionX; });
}

std::int32_t PrestigePerHour(Player& player, std::int32_t) {
    const PrestigeBonuses bonuses = Gyms::BonusesOf(player);
    double sum = 0;
    // Uses CountItems as a loop: the test adds to the sum and returns false, and the resulting
    // count of 0 is dropped. Only placed items add prestige.
    CountItems(player, [&](const GymItemDTO& item, const ItemGRSI& row) {
        if (item.PositionX) sum += ItemGRSIExt::GetPrestigePerHour(row, bonuses);
        return false;
    });
    // Rounded once at the end: three items with 0.4 an hour give 1.2 and so 1, while rounding each
    // one would give 0.
    return static_cast<std::int32_t>(std::lround(sum));
}

std::int32_t CountTrainers(Player& player, std::int32_t tier) {
    return static_cast<std::int32_t>(
        std::ranges::count_if(player.Get<GymState>().Trainers, [&](const GymTrainerDTO& trainer) {
            // A trainer without a row in the table doesn't count, whatever the tier asked for.
            const auto row = Storage::GetGrid<TrainerGSI>()->Get(trainer.StorageTrainerId);
            return row && row->Tier >= tier;
        }));
}

// Counts fighters with at least this many points in each base stat.
std::int32_t CountAthletes(Player& player, std::int32_t points) {
    const auto stats = SkillGSIExt::BaseSkills(*Storage::GetGrid<SkillGSI>());
    return static_cast<std::int32_t>(std::ranges::count_if(Roster::All(player), [&](const Fighter* fighter) {
        // One stat that is too low, or missing from Skills, rules the fighter out: if 50 points
        // are asked for, a fighter with 60, 50 and 49 doesn't count.
        return std::ranges::all_of(stats, [&](std::uint8_t stat) {
            const std::int32_t* has = fighter->Skills.Find(stat);
            return has && *has >= points;
        });
    }));
}

// The rarity is a template argument, so that each rarity has its own function with the signature
// that the table below needs. The same talent on two fighters counts twice.
template<TalentType Rarity>
std::int32_t CountTalents(Player& player, std::int32_t) {
    std::int32_t count = 0;
    for (const Fighter* fighter : Roster::All(player))
        for (const auto& talent : fighter->FighterTalents) {
            const auto row = Storage::GetGrid<TalentV2GSI>()->Get(talent->TalentId);
            if (row && row->TalentLevel == static_cast<std::int32_t>(Rarity)) ++count;
        }
    return count;
}

std::int32_t CountNames(Player& player, std::int32_t) {
    return player.Tx.Read<Manager>(player.Id())->ManagerName.empty() ? 0 : 1;
}

// Things that the tutorial's steps ask for. New players may already own them before that step.
std::int32_t HasTrainer(Player& player, std::int32_t id) {
    // Gives 1 or 0, not the number owned: two trainers with this id still give 1.
    return std::ranges::count(player.Get<GymState>().Trainers, id, &GymTrainerDTO::StorageTrainerId) != 0;
}
std::int32_t HasItem(Player& player, std::int32_t id) {
    return std::ranges::count(player.Get<GymState>().Items, id, &GymItemDTO::StorageItemId) != 0;
}
std::int32_t HasPlacedItem(Player& player, std::int32_t id) {
    return std::ranges::any_of(player.Get<GymState>().Items,
                               [id](const GymItemDTO& item) { return item.StorageItemId == id && item.PositionX; });
}

// CountAll finds a quest's action here through Possession::All() and calls the function with the
// row's ActionValue. Depending on the function, that is a tier, a number of points or an id, or it
// is ignored.
const Possession possessions[]{
    {QuestAction::RecruitFreeTrainer, &HasTrainer},
    {QuestAction::BuyFreeItem, &HasItem},
    {QuestAction::PlaceItem, &HasPlacedItem},
    {QuestAction::HaveXEquipment, &CountEquipment},
    {QuestAction::HaveXTXEquipment, &CountEquipment},
    {QuestAction::HaveXGymDecorations, &CountPlacedDecorations},
    {QuestAction::HaveXPrestigeGeneration, &PrestigePerHour},
    {QuestAction::HaveXTXTrainers, &CountTrainers},
    {QuestAction::HaveXPointsInAllBaseStatsOnXFighters, &CountAthletes},
    {QuestAction::HaveXCommonTalentsEquipped, &CountTalents<TalentType::common>},
    {QuestAction::HaveXRareTalentsEquipped, &CountTalents<TalentType::rare>},
    {QuestAction::ChangeName, &CountNames},
};

}

}
