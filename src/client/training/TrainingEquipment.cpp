/*
 * Tells what one kind of machine can add to a skill and what condition the player's pieces of it
 * are in. The table rows are looked up once in the constructor, while questions about pieces go
 * back to the gym through Pieces. The searches share Find, which takes the first match in the
 * gym's order and gives null when nothing matches.
 */
#include "client/training/TrainingEquipment.h"

#include "client/gym/Gym.h"
#include "client/gym/ShopItem.h"
#include "client/training/TrainingSkill.h"
#include "shared/data/Storage.h"
#include "shared/rules/TrainingHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

RowPointer<EquipmentTierGRSI> FindTier(std::int32_t tier) {
    return Storage::GetGrid<EquipmentTierGSI>()->First(&EquipmentTierGRSI::Tier, tier);
}

template<class F>
GymItemPointer Find(const std::vector<GymItemPointer>& pieces, F wanted) {
    const auto found = std::ranges::find_if(pieces, wanted);
    return found == pieces.end() ? nullptr : *found;
}

}

// The id must exist in the item table and its tier in the tier table, as both rows are used
// without a test. `row` must stay declared before `tier`, which reads it during initialisation.
TrainingEquipment::TrainingEquipment(std::int16_t storageId)
    : storageId(storageId), row(Storage::GetGrid<ItemGSI>()->Get(storageId)), tier(FindTier(row->Tier)) {
    // Tiers of a machine are linked only by their common name, so a row with a different name
    // would end the chain.
    const auto next = Storage::GetGrid<ItemGSI>()->GetTierItemsByName(row->Tier + 1, row->Name);
    nextTierMaxSkillCap = next.empty() ? MaxSkillCap() : FindTier(next.front()->Tier)->MaxSkillPoints;
}

std::vector<TrainingEquipment> TrainingEquipment::OwnedFor(const TrainingSkill& skill) {
    std::vector<TrainingEquipment> owned;
    for (const auto& [id, pieces] : Gym::Current()->PairedItems()) {
        const auto row = Storage::GetGrid<ItemGSI>()->Get(id);
        if (row && std::ranges::find(row->TrainingTypeIds, skill.SkillID()) != row->TrainingTypeIds.end())
            owned.emplace_back(id);
    }
    return owned;
}

std::int32_t TrainingEquipment::GetPointsAdded(const TrainingSkill& skill) const {
    const std::int32_t points = skill.CurrentSkillPoints();
    // The smallest of three amounts wins. With a bonus of 5, 48 points, a machine limit of 50 and
    // a skill cap of 60, the gain is min(5, 2, 12) = 2. The floors at zero prevent a negative gain
    // for a fighter who is already past a limit.
    return std::min({TrainingHelper::GetSkillBonus(tier->SkillBonus, points), std::max(MaxSkillCap() - points, 0),
                     std::max(skill.MaxCap() - points, 0)});
}

std::vector<GymItemPointer> TrainingEquipment::Pieces() const {
    std::vector<GymItemPointer> pieces;
    if (const auto* const ids = Gym::Current()->PairedItems().Find(storageId))
        for (const std::int64_t id : *ids)
            pieces.push_back(Gym::Current()->GetBoughtItem(id));
    return pieces;
}

bool TrainingEquipment::AreAnyPlaced() const {
    return Find(Pieces(), [](const GymItemPointer& item) { return item->IsOnGym(); }) != nullptr;
}

GymItemPointer TrainingEquipment::FirstStored() const {
    return Find(Pieces(), [](const GymItemPointer& item) { return !item->IsOnGym(); });
}

bool TrainingEquipment::AreAnyAvailable(bool needsToBePlaced) const {
    return Find(Pieces(), [=](const GymItemPointer& item) {
               // When `needsToBePlaced` is false, a free piece in storage counts as well.
               return item->GymItemStateIsFree() && (item->IsOnGym() || !needsToBePlaced);
           }) != nullptr;
}

bool TrainingEquipment::IsUsable(const TrainingSkill& skill) const {
    return AreAnyAvailable(true) && skill.CurrentSkillPoints() < MaxSkillCap();
}

GymItemPointer TrainingEquipment::FirstFree() const {
    return Find(Pieces(), [](const GymItemPointer& item) { return item->IsOnGym() && item->GymItemStateIsFree(); });
}

GymItemPointer TrainingEquipment::FirstInUse() const {
    return Find(Pieces(), [](const GymItemPointer& item) { return item->IsOnGym() && !item->GymItemStateIsFree(); });
}

bool TrainingEquipment::IsItemUnderUpgrading() const {
    const GymItemPointer used = FirstInUse();
    return used && used->State() == GymItemState::Upgrading;
}

bool TrainingEquipment::HasAllThatCanBeOwned() const {
    return !ShopItem::CanOwnMore(*row);
}

}
