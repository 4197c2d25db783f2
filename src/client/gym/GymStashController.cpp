/*
 * Keeps a local copy of the gym's stash and estimates its growth between responses. `Begin`
 * records the placed items and requests the stash, `Take` overwrites the copy with the response,
 * and `CurrentStash` adds the income since then. A change of the placed items or a collection
 * leads to a new request. Fill level, rarity, icon and notice come from this copy, while the yield
 * methods calculate the income of a given time from the items that are placed now.
 */
#include "client/gym/GymStashController.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Process.h"
#include "client/device/assets/AssetEntry.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/partners/push/ComingNotices.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "shared/data/Storage.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/tables/GymTierGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

TimeSpan FillTime() {
    return ConfigHelper::GetTimeSpan(ConfigTypes::stash_fill_time);
}

// Holds ids of the item table, not of the purchases, so two placed copies of one item give the
// same id twice. Empty while no gym is loaded.
std::vector<std::int16_t> PlacedItems() {
    std::vector<std::int16_t> placed;
    if (!Gym::Current()) return placed;
    for (const auto& [id, item] : Gym::Current()->Items())
        if (item->IsOnGym()) placed.push_back(item->ID());
    return placed;
}

// A currency without an entry counts as nothing, and 0.9 isn't whole yet.
bool HasWhole(const GymStashController::Amounts& stash, CurrencyType currency) {
    const double* const amount = stash.Find(static_cast<std::int32_t>(currency));
    return amount && *amount >= 1;
}

}

TAKE_PART(LoginBatchReceived, FeatureStage::Player, [](const LoginBatchResponse&) { GymStashController::Begin(); });
// The notice is due when the stash is full. There is none before the first response, without
// placed items or while the current gym id is 0.
TAKE_PART(ListComingNotices, NoticeOrder::Any, [](std::vector<ComingNotice>& notices) {
    if (GymStashController::HasInitialStashValues() && !GymStashController::IsGymEmpty() &&
        UserController::UserGymData()->CurrentGymId != 0)
        notices.push_back({GymStashController::GetStashCapTime(), PushMessage::CashStashReady, "hollowgrip://gymview"});
});

GymStashController& GymStashController::Get() {
    return Session::Get<GymStashController>();
}

// Needs a loaded gym. It can run again after another login: the handler is added only if it isn't
// there yet, so a change isn't handled twice.
void GymStashController::Begin() {
    const Delegate<> handle(&Get(), &GymStashController::HandleItems);
    Event<>& changed = Gym::Current()->OnItemsUpdated;
    if (!changed.Contains(handle)) changed += handle;
    // Recorded before any update arrives, so `HandleItems` compares with the items that this
    // request is about.
    Get().placed = PlacedItems();
    GetGymStash();
}

// Changed items only count from now on. The server has already settled earlier income.
void GymStashController::HandleItems() {
    std::vector<std::int16_t> now = PlacedItems();
    // Updates that leave the placed items alone need no request. The order counts too: the same
    // ids in another order are a change.
    if (now == placed) return;
    placed = std::move(now);
    GetGymStash();
}

// Read again for each calculation, so estimates follow the player's current VIP points and perks.
// A missing manager perk is level 0, and without an advertised perk the factor is 1.
GymHelper::Owner GymStashController::Owner() {
    const PerkLevels levels = CurrentManagerPerkLevels();
    const auto perk = levels.find(ManagerPerks::perk_skillful_businessman);
    return {.VipPoints = UserController::UserEconomy().VIPPoints().Count,
            .ManagerPerkLevel = perk == levels.end() ? 0 : perk->second,
            .AdPerkMultiplier = AdvertisedGymCash().value_or(1)};
}

void GymStashController::Take(const GetGymstashResponse& response) {
    // Until this is set, `CurrentStash` returns the stored amounts without adding income.
    isKnown = true;
    stash = response.Stash;
    priority = response.ItemPriority;
    lastCalculated = response.LastCalculated;
    lastCollected = response.LastCollected;
}

void GymStashController::GetGymStash(const Delegate<>& done, Failure failure) {
    GymStashController& own = Get();
    // The values are stored before `done` runs, so the callback already reads the new stash.
    const Delegate<const GetGymstashResponse&> take(&own, [&own, done](const GetGymstashResponse& response) {
        own.Take(response);
        done();
    });
    Ask(Operations::GetGymstashOp, {}, {.answered = take, .failure = failure});
}

// An estimate until the next response from the server.
void GymStashController::KeepUnCollectedStash() {
    // Must come first, because it calculates with the old times that are replaced below. Whole
    // units count as collected and fractions stay: 12.7 leaves 0.7.
    stash = CurrentStash();
    for (auto& [currency, amount] : stash)
        amount -= std::floor(amount);
    // Both times move to now. Otherwise the next estimate would add the income of the past period
    // again.
    lastCollected = lastCalculated = CustomDate::ServerNow();
}

// Calculates on a copy. The stored amounts and times stay as the last response left them, so
// repeated calls don't add the same income twice.
GymStashController::Amounts GymStashController::CurrentStash() {
    const GymStashController& own = Get();
    Amounts now = own.stash;
    if (!own.isKnown) return now;
    GymHelper::CalculateStash(now, own.priority, own.lastCollected, own.lastCalculated, CustomDate::ServerNow(),
                              PlacedItems(), UserController::UserGymData()->CurrentGymId, Owner());
    return now;
}

// One currency has to reach a whole unit by itself: 0.9 of one and 0.8 of another are nothing to
// collect.
bool GymStashController::HasItemsToCollect() {
    const Amounts stash = CurrentStash();
    return std::ranges::any_of(stash, [](const auto& amount) { return amount.second >= 1; });
}

// A stash that was never collected counts as full.
float GymStashController::GetCurrentStashFillProgress() {
    if (Get().lastCollected == DateTime()) return 1;
    const double fill = FillTime().TotalSeconds();
    // Avoids a division by zero if the configured time is zero.
    if (fill <= 0) return 0;
    // Progress depends on time, not on amounts: with a fill time of 8 hours, 2 hours after a
    // collection give 0.25, and from 8 hours on it stays 1. The lower bound covers a collection
    // time that lies ahead of the server's clock.
    const double gone = (CustomDate::ServerNow() - Get().lastCollected).TotalSeconds();
    return static_cast<float>(std::clamp(gone / fill, 0.0, 1.0));
}

// A stash that was never collected is full now, in line with the progress of 1 above.
DateTime GymStashController::GetStashCapTime() {
    return Get().lastCollected == DateTime() ? CustomDate::ServerNow() : Get().lastCollected + FillTime();
}

// The rarest currency with a whole unit decides. With 0.9 Qi points and 3 epic discipline points,
// the stash is `Rare`.
GymStashRarity GymStashController::GetCurrentStashRarity() {
    const Amounts stash = CurrentStash();
    if (HasWhole(stash, CurrencyType::QiPoints) || HasWhole(stash, CurrencyType::LegendaryDisciplinePoints) ||
        HasWhole(stash, CurrencyType::DisciplineRerollTokens))
        return GymStashRarity::VeryRare;
    return HasWhole(stash, CurrencyType::EpicDisciplinePoints) ? GymStashRarity::Rare : GymStashRarity::Basic;
}

std::string GymStashController::GetStashIconSpriteName() {
    const float fill = GetCurrentStashFillProgress();
    // The limits lie just below full and half. A `Rare` stash at 0.5 gives "stashT2_B".
    const char* const step = fill > 0.98F ? "C" : fill > 0.49F ? "B" : "A";
    return Format("stashT{0}_{1}", static_cast<int>(GetCurrentStashRarity()), step);
}

// The tiers must be equal, so a player who is already past the tier that unlocks common discipline
// points doesn't get the highlight, even if they never saw it.
bool GymStashController::ShowGymStashHighlight() {
    return GetGymTierUnlocked(CurrencyType::CommonDisciplinePoints) ==
               UserController::UserGymData()->HighestGymTier() &&
           !UserPlayerPrefs::GetBool(Constant::PlayerPref::PlayerHasSeenGymStashHighlight);
}

DateTime GymStashController::GetStashIconTime() {
    return Get().lastCollected + ConfigHelper::GetTimeSpan(ConfigTypes::stash_collect_time);
}

bool GymStashController::ShowGymStashIcon() {
    // The stash is calculated last, only if it is known and the waiting time is over.
    return Get().isKnown && GetStashIconTime() <= CustomDate::ServerNow() && HasItemsToCollect();
}

double GymStashController::CalculateFullStashItemsYield(CurrencyType currency, std::optional<double> priority) {
    return CalculateItemsYield(currency, FillTime(), priority);
}

double GymStashController::CalculateYield(CurrencyType currency, TimeSpan time) {
    const double fromItems = CalculateItemsYield(currency, time);
    // Only cash has a second source, the gym itself. The other currencies come from items alone.
    if (currency != CurrencyType::Cash) return fromItems;
    return fromItems + GymHelper::CalculateGymCashStash(time, UserController::UserGymData()->CurrentGymId, Owner());
}

double GymStashController::CalculateItemsYield(CurrencyType currency, TimeSpan time, std::optional<double> priority) {
    // The share is the argument if there is one, else the stored priority, else 0. So a caller can
    // ask about a share that hasn't been set.
    const double* const own = Get().priority.Find(static_cast<std::int32_t>(currency));
    GymHelper::Items items;
    for (const std::int16_t id : PlacedItems())
        if (auto item = Storage::GetGrid<ItemGSI>()->Get(id)) items.push_back(std::move(item));
    // Highest tiers first, the same order as in `CalculateItemsPower`.
    std::ranges::stable_sort(items, std::greater(), [](const auto& item) { return item->Tier; });
    return GymHelper::CalculateItemsStash(currency, time, priority.value_or(own ? *own : 0), items,
                                          UserController::UserGymData()->CurrentGymGenerativeFloorspace(), true);
}

// The gym's own cash without its items, unlike `CalculateYield`. Without an argument, it is for
// the current gym.
double GymStashController::CalculateFullGymStashCashYield(std::optional<std::uint8_t> gym) {
    return GymHelper::CalculateGymCashStash(FillTime(), gym.value_or(UserController::UserGymData()->CurrentGymId),
                                            Owner());
}

double GymStashController::GetGymCashPerHour(std::uint8_t gym) {
    return GymHelper::CalculateGymCashStash(TimeSpan::FromHours(1), gym, Owner());
}

// Counts the items of the highest tiers first, up to the limit of floor space.
int GymStashController::CalculateItemsPower(bool decorations) {
    std::vector<RowPointer<ItemGRSI>> items;
    for (const auto& [id, item] : Gym::Current()->Items()) {
        // Decorations count at any tier, equipment only at its maximum tier. Items without a table
        // row are left out.
        auto row = item->ItemGRSI();
        if (row && item->IsOnGym() && item->IsDecoration() == decorations &&
            (decorations || item->ReachedMaximumTier()))
            items.push_back(std::move(row));
    }
    std::ranges::stable_sort(items, std::greater(), &ItemGRSI::Tier);
    int space = UserController::UserGymData()->CurrentGymGenerativeFloorspace();
    int power = 0;
    for (const auto& item : items) {
        // An item that fits only partly counts with the space that is left. With a space of 10, an
        // item of size 6 and tier 5 gives 30, and a second one of size 6 and tier 3 gives 4 * 3,
        // so the power is 42.
        const int counts = std::min<int>(item->Size, space);
        power += counts * item->Tier;
        space -= counts;
    }
    return power;
}

// Decorations and equipment are counted in separate calls, so each kind has the whole floor space
// to itself.
int GymStashController::GetTotalGenerationPower() {
    const bool hasBestGym = UserController::UserGymData()->HighestGymTierReached();
    return CalculateItemsPower(true) + (hasBestGym ? CalculateItemsPower(false) : 0);
}

// The power if each kind filled the floor space with items of the highest gym tier: a space of 100
// at tier 5 gives 500, or 1000 once equipment counts too. The condition for the second kind must
// stay the same as in `GetTotalGenerationPower`.
int GymStashController::GetMaximumGenerationPower() {
    const UserGymData& gyms = *UserController::UserGymData();
    const int kinds = gyms.HighestGymTierReached() ? 2 : 1;
    return gyms.CurrentGymGenerativeFloorspace() * gyms.HighestGymTier() * kinds;
}

// The first tier in the table's order that lists the currency wins.
int GymStashController::GetGymTierUnlocked(CurrencyType currency) {
    for (const auto& [tier, row] : Storage::GetGrid<GymTierGSI>()->Values())
        if (std::ranges::find(row->GymResourceUnlockedItemId, static_cast<std::int32_t>(currency)) !=
            row->GymResourceUnlockedItemId.end())
            return tier;
    return 0;
}

// A share above 0 also counts, so a currency that the stash already favours stays available
// whatever the gym tier. A currency that no tier lists has tier 0 and passes the comparison.
bool GymStashController::IsUnlocked(CurrencyType currency) {
    const double* const share = Get().priority.Find(static_cast<std::int32_t>(currency));
    return GetGymTierUnlocked(currency) <= UserController::UserGymData()->HighestGymTier() || (share && *share > 0);
}

void GymStashController::CollectGymStash(const Delegate<const ItemIdCounts&>& collected, const Delegate<>& failed,
                                         bool isBoosted) {
    // Only the server knows the exact stash, so compare the player's balance before and after.
    const auto before = std::make_shared<ItemIdCounts>();
    // Notes the balance when the response arrives, not when the request is sent, so gains made
    // while waiting don't count as collected. `tell` needs this list: if it were empty, nothing
    // would be reported. Both callbacks run after this method has returned, so they share
    // ownership of it.
    const auto remember = [before](const CollectGymstashResponse&) {
        for (const CurrencyType currency : GymHelper::CalculationStashCurrencyTypes)
            before->push_back({currency, UserController::UserEconomy().GetCurrencyItem(currency).Count});
    };
    const auto tell = [before, collected] {
        ItemIdCounts paid;
        for (const ItemIdCount& held : *before) {
            // A balance of 500 before and 620 after is reported as 120. Currencies that didn't
            // grow are left out.
            const std::int32_t gained = UserController::UserEconomy().GetCurrencyItem(held.ItemId).Count - held.Count;
            if (gained > 0) paid.push_back({held.ItemId, gained});
        }
        // Takes the whole units out of the local stash at once, so `collected` doesn't see them
        // again while the new request is still running.
        Get().KeepUnCollectedStash();
        GetGymStash();
        collected(paid);
    };
    Ask(Operations::CollectGymstashOp, {.IsBoosted = isBoosted},
        {.answered = {before, remember}, .settled = {before, tell}, .failed = {before, [failed](std::int16_t) {
                                                                                   failed();
                                                                               }}});
}

// The new shares aren't stored here: `ItemPriority` returns the old ones until `GetGymStash` has
// fetched the stash again. `done` runs only after that response, so it can read the new shares.
void GymStashController::SetGymStashPriority(const Amounts& priority, const Delegate<>& done) {
    const auto kept = std::make_shared<Delegate<>>(done);
    SetGymstashPriorityRequest request;
    request.ItemPriority = priority;
    Ask(Operations::SetGymstashPriorityOp, request, {.settled = {kept, [kept] { GetGymStash(*kept); }}});
}

}
