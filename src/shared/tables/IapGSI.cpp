/*
 * Turns a player's purchase history and the current time into the products on sale and how often
 * each can still be bought. GetIaps keeps the rows that are ongoing, and GetIapStatus computes the
 * remaining count and the next reset. It starts from the row's limit and the end of its reset
 * period, then adjusts them by product type. Separately, GetScaledResources scales a pack's
 * contents by the player's progress.
 */
#include "shared/tables/IapGSI.h"

#include "shared/messages/Shop.h"
#include "shared/rules/DateHelper.h"
#include "shared/rules/RewardHelper.h"
#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/SubscriptionGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

const TimeSpan oneDay = TimeSpan::FromDays(1);

// DateHelper's weeks and months begin a day early. The shop promises new deals for Monday, and at the end of a month
// the next reset would be in the past.
DateTime BeginningOfPeriod(IapCountResetTime reset, DateTime now) {
    // On a Sunday, the shift back by a day looks up the week of Saturday, so the result is the
    // Monday six days ago. Without it, the result would be tomorrow.
    if (reset == IapCountResetTime::Weekly) return DateHelper::MondayTheWeek(now - oneDay) + oneDay;
    if (reset == IapCountResetTime::Monthly) return DateHelper::FirstOfTheMonth(now) + oneDay;
    // Daily periods begin at midnight. Never lands here too, but its result isn't used.
    return now.Date();
}

TimeSpan MostOf(IapCountResetTime reset) {
    return TimeSpan::FromDays(reset == IapCountResetTime::Monthly ? 31 : reset == IapCountResetTime::Weekly ? 7 : 1);
}

// The start of the period for counting purchases of a special deal. A sale of a few days counts as one deal, even if a
// new week begins during it.
DateTime BeginningOfDeal(const IapGRSI& deal, DateTime now) {
    const DateTime period = BeginningOfPeriod(deal.CountResetTime, now);
    const bool isShort = deal.IsRepeating && deal.AvailableDuration <= MostOf(deal.CountResetTime);
    // For example, a three-day weekly sale that opens on Saturday still counts Saturday's
    // purchases on Monday, because the start of the sale is earlier than the new week. A sale
    // longer than the period uses the period alone, so its limit can reset while it is open.
    return isShort ? std::min(period, deal.GetMostRecentInstance(now)) : period;
}

DateTime EndOfPeriod(IapCountResetTime reset, DateTime now) {
    const DateTime beginning = BeginningOfPeriod(reset, now);
    switch (reset) {
    case IapCountResetTime::Daily:
        return beginning + oneDay;
    case IapCountResetTime::Weekly:
        return beginning + TimeSpan::FromDays(7);
    case IapCountResetTime::Monthly:
        return beginning.AddMonths(1);
    default:
        return now;
    }
}

// The purchase history of one product.
class History {
public:
    History(std::span<const PurchaseHistoryDTO> purchases, std::int32_t iapId) {
        for (const PurchaseHistoryDTO& purchase : purchases)
            if (purchase.IapId == iapId) times.push_back(purchase.PurchaseDateTime());
    }

    std::int32_t Count() const { return static_cast<std::int32_t>(times.size()); }
    // Strictly later, so a purchase at the exact moment isn't counted.
    std::int32_t CountAfter(DateTime moment) const {
        return static_cast<std::int32_t>(std::ranges::count_if(times, [&](DateTime time) { return time > moment; }));
    }
    std::optional<DateTime> Latest() const {
        return times.empty() ? std::nullopt : std::optional(*std::ranges::max_element(times));
    }

private:
    std::vector<DateTime> times;
};

}

DESCRIBE(IapGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, ProductId);
    MEMBER(2, Type);
    MEMBER(3, CountResetTime);
    MEMBER(4, AllowedPurchaseCount);
    MEMBER(5, ReferencePriceUSD);
    MEMBER(6, StartTime);
    MEMBER(7, EndTime);
    MEMBER(8, AvailableDuration);
    MEMBER(9, HiddenDuration);
    MEMBER(10, IsRepeating);
    MEMBER(11, BackgroundImage);
    MEMBER(12, ItemContents);
    MEMBER(13, AssetContents);
    MEMBER(14, GymItemContents);
    MEMBER(15, DiscountType);
    MEMBER(16, DiscountValue);
    MEMBER(17, IsDisabled);
    MEMBER(18, SortOrder);
    MEMBER(19, UnlocksContents);
    MEMBER(20, ScaleResources);
    MEMBER(21, DisplayLocation);
    MEMBER(22, EventId);
    MEMBER(23, ColorCode);
    MEMBER(24, DealPopupOrder);
    MEMBER(25, IsPopular);
    MEMBER(26, PriceCredits);
}
GRID(IapGSI);

// Applies a single property change; a name that isn't listed leaves the row as it is.
void IapGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "ProductId") ProductId = change.StringValue;
    if (change.Property == "DiscountType") DiscountType = change.Read<IapDiscountType>();
    if (change.Property == "DiscountValue") DiscountValue = change.Value;
    if (change.Property == "BackgroundImage") BackgroundImage = change.ReadList<std::string>();
    // A price of 0 here also makes the product free for IsFree, unless it costs credits.
    if (change.Property == "ReferencePriceUSD") ReferencePriceUSD = Decimal(change.Value);
    if (change.Property == "ItemContents") ItemContents = change.CountableItems;
}

// Locks by fixed spans, so Monthly means 30 days rather than a calendar month. Paid products and
// other locations have no lock.
std::optional<TimeSpan> IapGRSI::InitiallyLockedDuration() const {
    if (!IsFree()) return std::nullopt;
    switch (DisplayLocation) {
    case IapDisplayLocation::Daily:
        return TimeSpan::FromDays(1);
    case IapDisplayLocation::Weekly:
        return TimeSpan::FromDays(7);
    case IapDisplayLocation::Monthly:
        return TimeSpan::FromDays(30);
    default:
        return std::nullopt;
    }
}

bool IapGRSI::IsOngoing(DateTime now) const {
    if (!ScheduledGRSI::IsOngoing(now)) return false;
    return Type != IapType::Holiday || GetGrid<GameEventGSI>()->IsOngoing(EventId, now);
}

ItemIdCounts IapGRSI::GetScaledResources(int campaignTokens, int maxGymTier) const {
    if (!ScaleResources || (campaignTokens == 0 && maxGymTier == 0)) return ItemContents;
    const auto tier = GetGrid<GymTierGSI>()->Get(static_cast<std::uint8_t>(maxGymTier));
    if (!tier) return ItemContents;

    // The default for both resources; the daily and monthly branches below replace it with the
    // tier's own multipliers.
    double cash = RewardHelper::GetScaledResourcesMultiplyer(campaignTokens, maxGymTier);
    double prestige = cash;
    // Must be tested first: "daily_free" also contains "daily" and would otherwise get the
    // objectives' multipliers.
    if (LocKey == "daily_free") {
        cash = tier->DailyFreeIAPCashMultiplier;
        prestige = tier->DailyFreeIAPPrestigeMultiplier;
    } else if (LocKey.find("daily") != std::string::npos || LocKey.find("monthly") != std::string::npos) {
        cash = tier->DailyObjectivesCashMultiplier;
        prestige = tier->DailyObjectivesPrestigeMultiplier;
    }
    return RewardHelper::ScalePack(ItemContents, cash, prestige);
}

std::vector<IapStatus> IapGSI::GetIaps(std::span<const PurchaseHistoryDTO> purchases) const {
    return GetIaps(CustomDate::ServerNow(), purchases);
}

// Products whose limit is used up stay in the list, with a remaining count of 0 or less.
std::vector<IapStatus> IapGSI::GetIaps(DateTime now, std::span<const PurchaseHistoryDTO> purchases) const {
    std::vector<IapStatus> iaps;
    for (const auto& [key, row] : Values())
        if (row->IsOngoing(now)) iaps.push_back(GetIapStatus(key, row, now, purchases));
    return iaps;
}

IapStatus IapGSI::GetIapStatus(std::int32_t id, RowPointer<IapGRSI> row, DateTime now,
                               std::span<const PurchaseHistoryDTO> purchases) const {
    const History history(purchases, id);
    const auto latest = history.Latest();
    IapStatus status{id, row, row->AllowedPurchaseCount, EndOfPeriod(row->CountResetTime, now)};
    if (row->CountResetTime == IapCountResetTime::Never) status.CountRemaining -= history.Count();

    if (row->Type == IapType::SpecialDeal && row->CountResetTime != IapCountResetTime::Never)
        status.CountRemaining -= history.CountAfter(BeginningOfDeal(*row, now));

    if (row->Type == IapType::Subscription && latest) {
        const auto subscription = GetGrid<SubscriptionGSI>()->First(&SubscriptionGRSI::IapId, id);
        // With a duration of 30, a purchase on 1 March blocks another until 31 March. If no
        // subscription row matches, the duration is 0 and a past purchase blocks nothing.
        status.NextReset = *latest + TimeSpan::FromDays(subscription ? subscription->Duration : 0);
        if (now < status.NextReset) status.CountRemaining = 0;
    }

    if (row->Type == IapType::Holiday) {
        const auto event = GetGrid<GameEventGSI>()->Get(row->EventId);
        if (event && event->IsOngoing(now)) {
            // CountAfter ignores purchases from before the current run of the event, and the reset
            // moves to the end of that run.
            status.CountRemaining -= history.CountAfter(event->GetMostRecentInstance(now));
            status.NextReset = event->GetMostRecentInstanceEnd(now);
        } else {
            // A direct call can ask for a product whose event isn't running. Nothing can be bought
            // then, and a known event's next start becomes the reset.
            status.CountRemaining = 0;
            if (event) status.NextReset = event->GetNextInstance(now);
        }
    }

    // Each of the season's passes opens the same rewards, so players need only one.
    if (row->Type == IapType::SeasonalFightPass) {
        const auto season = GetGrid<GameEventGSI>()->Get(row->EventId);
        // The loop includes this product itself, so its own purchase is covered too.
        for (const auto& [other, pass] : Values()) {
            const auto bought = pass->Type == row->Type && pass->EventId == row->EventId
                                    ? History(purchases, other).Latest()
                                    : std::nullopt;
            // With a season row, passes bought before its latest start don't count. Without one, a
            // purchase from any time blocks the pass.
            if (bought && (!season || *bought >= season->GetMostRecentInstance(now))) status.CountRemaining = 0;
        }
    }
    return status;
}

}
