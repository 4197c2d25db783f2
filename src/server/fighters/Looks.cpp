/*
 * Checks and changes how fighters look and what they are called, and sells clothes to players. An
 * update runs its checks first, then charges for the differences between old and new, and then
 * replaces the fighter's info. Unlocking pays for assets and adds them to the player's unlocked
 * ones, which CheckClothes accepts later. The functions in Looks also serve the signing of new
 * fighters, which builds its info with Make and passes the same checks.
 */
#include "server/fighters/Looks.h"

#include "base/core/Process.h"
#include "server/fighters/Roster.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Transaction.h"
#include "server/player/Bonuses.h"
#include "server/player/Deeds.h"
#include "server/player/Wallet.h"
#include "server/player/Wardrobe.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/CustomizationCategoryCostGSI.h"
#include "shared/tables/SkinTypeGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// The same code for a bad name, city, body or clothes, including when a new fighter is being
// signed.
constexpr auto refusal = CustomErrorCode::FighterRecruitCustomizationFailed;

bool Holds(const std::vector<std::int32_t>& ids, std::int32_t id) {
    return std::ranges::find(ids, id) != ids.end();
}

// The asset in one place; 0 for nothing, such as a bald head.
std::int32_t WornAt(const std::vector<std::int32_t>& ids, AssetEntryType type) {
    // The first asset of this type decides, and ids that the wardrobe does not know are passed
    // over. An asset without a cash price counts as nothing, so swapping one such asset for
    // another is no change.
    for (const std::int32_t id : ids) {
        const ZeroAssetEntryDTO* const entry = Process::Get<Wardrobe>().Find(id);
        if (entry && entry->AssetType == type) return entry->CashPrice > 0 ? id : 0;
    }
    return 0;
}

std::int32_t ColorAt(const OrderedMap<std::uint8_t, std::int32_t>& colors, AssetEntryType type) {
    const std::int32_t* const color = colors.Find(static_cast<std::uint8_t>(type));
    return color ? *color : 0; // the default color
}

void Charge(Player& player, const FighterInfoDTO& before, const UpdateFighterCustomizationRequest& now) {
    // Each category has its own price row; a category without a row costs nothing.
    const auto pay = [&](CustomizationCategory category, bool isChanged) {
        const auto row = Storage::GetGrid<CustomizationCategoryCostGSI>()->Get(category);
        if (isChanged && row) Wallet::Pay(player, row->Price);
    };
    // A new color counts as a change only while something is worn there. Going from hair 12 to
    // none is paid for, but sending another hair color for a bald head is not, as both sides are
    // 0. A missing color equals an explicit 0.
    const auto isStyled = [&](AssetEntryType type) {
        const std::int32_t worn = WornAt(now.AssetIds, type);
        return worn != WornAt(before.AssetIds, type) ||
               (worn != 0 && ColorAt(now.Colors, type) != ColorAt(before.AssetColors, type));
    };
    pay(CustomizationCategory::Hair, isStyled(AssetEntryType::Hair));
    pay(CustomizationCategory::Beard, isStyled(AssetEntryType::Beard));
    // First and last name are charged separately, so changing both costs the price twice.
    pay(CustomizationCategory::Name, now.FirstName != before.FirstName);
    pay(CustomizationCategory::Name, now.LastName != before.LastName);
    // Moving to a city in the same country pays for the city alone; moving abroad pays for country
    // and city.
    pay(CustomizationCategory::Country, Looks::NationOf(now.CityId) != before.NatonalityId);
    pay(CustomizationCategory::City, now.CityId != before.CityId);
}

// The body never changes, whatever the request contains.
void Update(Player& player, const UpdateFighterCustomizationRequest& request, UpdateFighterCustomizationResponse&) {
    // Refuses fighters of other players, and the player's gladiators.
    Fighter& fighter = Roster::Find(player, request.FighterId);
    // The fighter's own id is left out of the taken names, or an update that keeps the name would
    // be refused.
    Looks::CheckName(player, request.FirstName, request.LastName, fighter.Id);
    // What the fighter wears now is allowed, even if the player has not unlocked it.
    Looks::CheckClothes(player, request.AssetIds, fighter.Info->AssetIds);
    // Compares the stored look with the request, so it must run before the info is replaced below.
    Charge(player, *fighter.Info, request);
    // What the fighter takes off stays in the wardrobe, even if the player never bought it.
    for (const std::int32_t asset : fighter.Info->AssetIds)
        if (!Holds(request.AssetIds, asset)) Bonuses::UnlockAssets(player, {asset});
    // Age, height, weight, gender and skin come along with the copy, and the record that is
    // replaced stays as it was.
    Record<FighterInfoDTO> info(std::make_shared<FighterInfoDTO>(*fighter.Info));
    info->FirstName = request.FirstName;
    info->LastName = request.LastName;
    info->CityId = request.CityId;
    info->NatonalityId = Looks::NationOf(request.CityId);
    info->AssetIds = request.AssetIds;
    info->AssetColors = request.Colors;
    fighter.Info = std::move(info);
    // Must follow the replacement, because it reports the fighter as they are at this moment.
    Roster::Changed(player, fighter);
    Deeds::Report(player, QuestAction::DressFighter);
}

void Unlock(Player& player, const UnlockCustomizationItemsRequest& request, UnlockCustomizationItemsResponse&) {
    const auto& unlocked = player.Get<BonusState>().UnlockedAssets;
    for (const std::int32_t id : request.AssetIds) {
        const ZeroAssetEntryDTO* const entry = Process::Get<Wardrobe>().Find(id);
        if (!entry) throw Refusal(CustomErrorCode::UnlockCustomizationItemsFailed);
        // Assets that are free or already unlocked are skipped without payment, so a request may
        // mix them with new ones.
        if (entry->AutoUnlock || Holds(unlocked, id)) continue;
        const ItemIdCounts price = Bonuses::PriceOf(player, id);
        // The others can only be won.
        if (!entry->Published || price.empty()) throw Refusal(CustomErrorCode::UnlockCustomizationItemsFailed);
        Wallet::Pay(player, price);
        // Only the cash part counts for the quest: a price of 500 cash and 5 credits reports 500.
        for (const ItemIdCount& part : price)
            if (part.CurrencyType() == CurrencyType::Cash)
                Deeds::Report(player, QuestAction::SpendXCashOnCosmetics, part.Count);
        Bonuses::UnlockAssets(player, {id});
    }
}

const Handles update(Operations::UpdateFighterCustomizationOp, &Update);
const Handles unlock(Operations::UnlockCustomizationItemsOp, &Unlock);

}

void Looks::CheckName(Player& player, const std::string& first, const std::string& last, std::int64_t fighterId,
                      FighterRole role) {
    // Names are compared within one role, so a roster fighter and a gladiator of the same player
    // may share a name.
    std::vector<std::string> taken;
    for (const Fighter* other : player.Tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ?", player.Id(), role))
        if (other->Id != fighterId) taken.push_back(other->FullName());
    if (NameGuru::ValidFighterNameCheck(first, last, taken) != NameStatus::Valid) throw Refusal(refusal);
}

void Looks::CheckClothes(Player& player, const std::vector<std::int32_t>& worn, const std::vector<std::int32_t>& own) {
    constexpr std::size_t most = 100; // more would take other players too long to load
    // Counts entries, repeated ones included: 100 pass and 101 are refused.
    if (worn.size() > most) throw Refusal(refusal);
    const auto& unlocked = player.Get<BonusState>().UnlockedAssets;
    for (const std::int32_t asset : worn) {
        const ZeroAssetEntryDTO* const entry = Process::Get<Wardrobe>().Find(asset);
        // An asset that is not in the wardrobe is not free, but it still passes if the fighter
        // owns it or the player has unlocked it.
        const bool isFree = entry && entry->AutoUnlock;
        if (!isFree && !Holds(own, asset) && !Holds(unlocked, asset)) throw Refusal(refusal);
    }
}

std::uint8_t Looks::NationOf(std::int16_t cityId) {
    const auto city = Storage::GetGrid<CityGSI>()->Get(cityId);
    if (!city) throw Refusal(refusal);
    return city->NationalityId;
}

Record<FighterInfoDTO> Looks::Make(const Body& body) {
    // Both ends are allowed. The check is made on the int, before it is narrowed: as a byte, an
    // age of 300 would become 44 and pass.
    const auto within = [](int value, int least, int most) {
        if (value < least || value > most) throw Refusal(refusal);
        return static_cast<std::uint8_t>(value);
    };
    // The weight classes belong to a gender, so a weight that lies in a class of the other gender
    // is refused.
    const auto row = WeightClassGSIExt::GetWeightClass(*Storage::GetGrid<WeightClassGSI>(), body.Weight);
    if (!row || body.Weight <= 0 || row->GenderGroupId != body.Gender) throw Refusal(refusal);
    // Name, city and clothes are still empty after this; callers fill them in before the fighter
    // is signed.
    Record<FighterInfoDTO> info(std::make_shared<FighterInfoDTO>());
    info->Age = within(body.Age, 16, 60);
    info->Height = within(body.Height, 140, 220);
    info->SkinType = within(body.SkinType, 1, Storage::GetGrid<SkinTypeGSI>()->Count());
    info->Gender = static_cast<std::uint8_t>(body.Gender);
    info->Weight = body.Weight;
    return info;
}

}
