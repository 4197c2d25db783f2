/*
 * Answers questions about one bought gym item by joining the server's record with the item's row
 * in the item table. The methods look the row up afresh and fall back to a neutral value when
 * there is none. Nothing derived is stored, so a record replaced by Update takes effect at the
 * next call. Times in the record pass through CustomDate before they are compared with or
 * subtracted from the server's time.
 */
#include "client/gym/GymBoughtItem.h"

#include "base/core/CustomDate.h"
#include "client/gym/GymHooks.h"
#include "client/gym/ItemGSIExt.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "shared/data/Storage.h"
#include "shared/enums/CurrencyType.h"

#include <algorithm>
#include <limits>

namespace tolvex {

namespace {

// The server's position value for items in storage.
constexpr std::uint8_t Nowhere = 255;

}

RowPointer<ItemGRSI> GymBoughtItem::ItemGRSI() const {
    return Storage::GetGrid<ItemGSI>()->Get(ID());
}

std::string GymBoughtItem::DisplayName() const {
    const auto row = ItemGRSI();
    return row ? row->DisplayName() : std::string();
}

std::int32_t GymBoughtItem::Tier() const {
    const auto row = ItemGRSI();
    return row ? row->Tier : 0;
}

// An item without a row counts as a decoration, just like a row without training types.
bool GymBoughtItem::IsDecoration() const {
    const auto row = ItemGRSI();
    return !row || row->TrainingTypeIds.empty();
}

// One coordinate that is missing or 255 is enough to put the item in storage. The rotation is
// reduced to 0 to 3: a stored 5 becomes 1, and a missing one 0.
std::optional<GymSpot> GymBoughtItem::Spot() const {
    const auto x = record->PositionX.value_or(Nowhere);
    const auto y = record->PositionY.value_or(Nowhere);
    if (x == Nowhere || y == Nowhere) return std::nullopt;
    return GymSpot{{x, y}, record->Rotation.value_or(0) % 4};
}

// The mere presence of a ready date decides, even one in the past, and it takes precedence over
// training.
GymItemState GymBoughtItem::State() const {
    if (ReadyDate()) return GymItemState::Upgrading;
    return IsItemTrainedOn(BoughtID()) ? GymItemState::InTraining : GymItemState::Free;
}

// Also false for an unknown item, so false alone doesn't mean that a next tier exists.
bool GymBoughtItem::ReachedMaximumTier() const {
    const auto row = ItemGRSI();
    return row && !Storage::GetGrid<ItemGSI>()->GetNextUpgradeItem(*row);
}

bool GymBoughtItem::CanUpgrade() const {
    const auto row = ItemGRSI();
    const UserGymData* const gyms = UserController::UserGymData();
    return row && gyms && Storage::GetGrid<ItemGSI>()->CanUpgradeItem(row->Name, row->Tier, gyms->HighestGymTier());
}

// An upgrade that ends exactly now counts as finished.
bool GymBoughtItem::HasFinishedUpgrading() const {
    return ReadyDate() && *ReadyDate() <= CustomDate::ToCustomDate(CustomDate::ServerNow());
}

std::int32_t GymBoughtItem::UpgradeTimeForThisTier() const {
    const auto row = ItemGRSI();
    return row ? row->UpgradeTime() : 0;
}

// The count stays 0 when no upgrade is running or the row or its tier is missing, so callers who
// charge this price must check the state first.
ItemIdCount GymBoughtItem::GetUpgradeCostDependingOnRemainingTime() const {
    ItemIdCount cost{static_cast<std::int16_t>(CurrencyType::Credits), 0};
    const auto row = ItemGRSI();
    const auto tier = row ? row->TierGRSI() : nullptr;
    if (tier && ReadyDate())
        cost.Count = tier->GetUpgradeCost(CustomDate::ToDateTime(*ReadyDate()) - CustomDate::ServerNow());
    return cost;
}

// The result is capped so that AllPrestige can add the uncollected rest within 32 bits. With
// 2,147,483,000 uncollected, the room is 647, and 1,000 newly earned count as 647.
std::int32_t GymBoughtItem::StackedPrestige() const {
    const auto row = ItemGRSI();
    if (!row) return 0;
    const std::int64_t room = std::int64_t{std::numeric_limits<std::int32_t>::max()} - record->UnCollectedPrestige;
    return static_cast<std::int32_t>(
        std::min<std::int64_t>(room, ItemGRSIExt::Regenerate(*row, CustomDate::ToDateTime(record->Generated),
                                                             ItemGSIExt::CurrentPrestigeBonuses())));
}

// Uses the same start time and bonuses as StackedPrestige; keep both in step, or the announced
// time won't match the amount shown. Items in storage have no such time.
std::optional<DateTime> GymBoughtItem::HoldsNoMorePrestigeAt() const {
    const auto row = ItemGRSI();
    if (!row || row->GeneratePrestige <= 0 || !IsOnGym()) return std::nullopt;
    return CustomDate::ServerNow() + ItemGRSIExt::TimeToFull(*row, CustomDate::ToDateTime(record->Generated),
                                                             ItemGSIExt::CurrentPrestigeBonuses());
}

}
