/*
 * Turns a player's VIP points, manager perks and advertisement views, together with running
 * events, into factors, percentages and changed prices. VIP points are first converted to a level,
 * whose rewards are read from the tables once and then reused. Events are the same for all
 * players, so their methods are static and depend only on the perk's row and the time. The sources
 * use different units, fractions for manager perks and percent for many event values, and each
 * method converts them as it needs.
 */
#include "shared/rules/PlayerPerks.h"

#include "shared/data/Storage.h"
#include "shared/tables/AdPerksGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/VipLevelGSI.h"
#include "shared/tables/VipLevelRewardGSI.h"

#include <map>

namespace tolvex {

namespace {

// Cached by VIP level, because stamina is calculated in each frame.
struct VipPerks {
    std::map<std::int32_t, std::map<VipRewardType, double>> values;
};

const std::map<VipRewardType, double>& PerksOfLevel(std::int32_t level) {
    auto& known = Storage::Implementation()->Derived<VipPerks>().values;
    // A level without rewards gets an empty entry too, so its rewards aren't looked up again. The
    // returned reference stays valid when other levels are added, because a std::map doesn't move
    // its elements.
    const auto [perks, isNew] = known.try_emplace(level);
    if (isNew)
        for (const auto& reward : Storage::GetGrid<VipLevelRewardGSI>()->GetAllRewards(level))
            perks->second.try_emplace(reward->RewardType, reward->Value);
    return perks->second;
}

// Null when its event is not running.
RowPointer<GameEventPerksGRSI> PerkOfEvent(std::int32_t perk, DateTime now) {
    const auto row = Storage::GetGrid<GameEventPerksGSI>()->Get(perk);
    const auto event = row ? Storage::GetGrid<GameEventGSI>()->Get(row->EventId) : nullptr;
    return event && event->IsOngoing(now) ? row : nullptr;
}

}

double PlayerPerks::ValueOf(VipRewardType kind) const {
    const auto& perks = PerksOfLevel(Storage::GetGrid<VipLevelGSI>()->GetVipLevel(VipPoints));
    const auto perk = perks.find(kind);
    return perk == perks.end() ? 0 : perk->second;
}

StaminaBonuses PlayerPerks::ForStamina() const {
    return {.VipMaxStamina = ValueOf(VipRewardType::StaminaMax),
            .VipRegeneration = ValueOf(VipRewardType::StaminaRegen),
            .PerkMaxStamina = ManagerPerksHelper::GetPerkLevelModifier(Manager, ManagerPerks::perk_coaching_experience),
            .PerkRecovery = ManagerPerksHelper::GetPerkLevelModifier(Manager, ManagerPerks::perk_coaching_experience2),
            .AdPerk = AdvertisedGain(AdPerkRewardType::StaminaGeneration)};
}

double PlayerPerks::AdvertisedGain(AdPerkRewardType type) const {
    // Without any views the factor is 1. Once the player has some, a perk that has no entry of its
    // own gets the modifier for 0 views.
    if (Advertised.Size() == 0) return 1;
    for (const auto& [id, perk] : Storage::GetGrid<AdPerksGSI>()->Values())
        if (perk->Type == type) {
            const std::int32_t* const views = Advertised.Find(static_cast<std::int32_t>(id));
            return 1 + perk->GetModifier(views ? *views : 0);
        }
    return 1;
}

float PlayerPerks::GainDuringEvent(std::int32_t perk, DateTime now) {
    const auto row = PerkOfEvent(perk, now);
    if (!row) return 1;
    // The row tells how to read its value: 2 as a multiplier doubles the gain, while 50 as a
    // percentage gives 1.5.
    return row->IsMultilplayedValue ? row->Value : 1 + row->Value / 100;
}

// Adds what the perks and running events give for a fight. Fight clubs have their own event.
ItemIdCounts PlayerPerks::OfFight(const ItemIdCounts& reward, ManagerPerks perk, DateTime when) const {
    const auto more = [this](ManagerPerks one) { return 1 + ManagerPerksHelper::GetPerkLevelModifier(Manager, one); };
    const float event = perk == ManagerPerks::perk_fight_club_veteran
                            ? GainDuringEvent(GameEventPerksGSI::FightClubCashIncreasePercent, when)
                            : 1;
    // Cash gets the perk that the caller names for this kind of fight, and prestige always gets
    // perk_opportunistic_fighter. Perk and event multiply: a perk of 0.2 during an event of 1.5
    // gives 1.8 times the cash.
    return ItemIdCountArrayExt::MultiplyBy(
        ItemIdCountArrayExt::MultiplyBy(reward, more(perk) * event, CurrencyType::Cash),
        more(ManagerPerks::perk_opportunistic_fighter) * GainDuringEvent(GameEventPerksGSI::FightPrestigeFactor, when),
        CurrencyType::Prestige);
}

double PlayerPerks::MoreTeamCoins() const {
    // The VIP value is already in percent, but the perk's is a fraction: 10 and 0.15 give 10 + 15
    // = 25.
    return ValueOf(VipRewardType::TeamChallengeRewardBonus) +
           100 * ManagerPerksHelper::GetPerkLevelModifier(Manager, ManagerPerks::perk_peer_pressure);
}

ItemIdCounts PlayerPerks::PriceDuringEvent(std::int32_t perk, const ItemIdCounts& price, DateTime now) {
    const auto row = PerkOfEvent(perk, now);
    // The value is read as a percentage to take off, so 30 leaves 0.7 of the price. Without a
    // running event the price stays as it is.
    return row ? ItemIdCountArrayExt::MultiplyBy(price, 1 - row->Value / 100) : price;
}

}
