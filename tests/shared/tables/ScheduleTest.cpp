/*
 * Checks when events and products are available, how many purchases remain and how product
 * contents grow with the gym tier. Events repeat with a period made of their visible and hidden
 * durations, and products can count purchases by calendar period, by subscription or by such an
 * event. The tests load small tables and pass the current time in explicitly, so the results do
 * not depend on the clock. Dates lie in 2060, where the weekdays and the leap day matter for the
 * expected values.
 */
#include "support/TableTest.h"

#include "shared/messages/Shop.h"
#include "shared/tables/ConfigGSI.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/SubscriptionGSI.h"

namespace tolvex {

namespace {

class ScheduleTest : public TableTest {
protected:
    // Day 0 is the start time of the events in the first test. Fractions and negative numbers
    // reach moments within a day and before the start.
    static DateTime Day(double days) { return DateTime::Utc(2060, 1, 1) + TimeSpan::FromDays(days); }
};

// The date has to be converted, because purchases store it as a CustomDate. The other fields keep
// their defaults.
PurchaseHistoryDTO Bought(std::int64_t iap, DateTime when) {
    PurchaseHistoryDTO purchase;
    purchase.IapId = iap;
    purchase.PurchaseDate = CustomDate::ToCustomDate(when);
    return purchase;
}

}

// Event 1 is visible for 2 days and hidden for 5, so it starts again on days 0, 7, 14, 21 and 28.
// It is announced 1 day ahead: on day 12.5 the start on day 14 is still too far away, on day 13 it
// is not. Event 4 has the same times but is disabled.
TEST_F(ScheduleTest, RepeatsAnEventUntilItsEnd) {
    Add<GameEventGSI>("key | Type | StartTime | EndTime | Duration | HiddenDuration | ShowInAdvanceDuration | "
                      "IsRepeating | IsDisabled",
                      "1 | Fightclub | 2060-01-01 | 2060-01-29 | 2d | 5d | 1d | true | false",
                      "2 | Prestige | 2060-01-01 | 2060-01-04 | 2d | 5d | 1d | false | false",
                      "3 | Training | 2060-01-01 | 2060-01-29 | 0s | 0s | 0s | true | false",
                      "4 | Holiday | 2060-01-01 | 2060-01-29 | 2d | 5d | 1d | true | true");
    Add<GymTierGSI>("key | MaxRoster", "1 | 3", "2 | 4");
    Load();
    const auto events = Grid<GameEventGSI>();

    // The instances are given as day numbers too. Before the first start all three are the start
    // itself, and on day 30 the next one is day 35 although the event's end is day 28.
    struct Moment {
        double day;
        bool isOngoing;
        bool isSoon;
        double recent;
        double previous;
        double next;
        int passed;
    };
    for (const Moment& at : {Moment{-9, false, false, 0, 0, 0, 0}, Moment{-0.5, false, true, 0, 0, 0, 0},
                             Moment{0, true, true, 0, 0, 0, 0}, Moment{8, true, true, 7, 0, 14, 1},
                             Moment{9, false, false, 7, 0, 14, 1}, Moment{12.5, false, false, 7, 0, 14, 1},
                             Moment{13, false, true, 7, 0, 14, 1}, Moment{30, false, false, 28, 21, 35, 4}}) {
        const auto event = events->Get(1);
        SCOPED_TRACE(at.day);
        EXPECT_EQ(event->IsOngoing(Day(at.day)), at.isOngoing);
        EXPECT_EQ(event->IsOngoingOrStartingSoon(Day(at.day)), at.isSoon);
        EXPECT_EQ(event->GetMostRecentInstance(Day(at.day)), Day(at.recent));
        EXPECT_EQ(event->GetPrevInstance(Day(at.day)), Day(at.previous));
        EXPECT_EQ(event->GetNextInstance(Day(at.day)), Day(at.next));
        EXPECT_EQ(event->GetPastEventsCount(Day(at.day)), at.passed);
        EXPECT_FALSE(events->Get(4)->IsOngoing(Day(at.day)) || events->Get(4)->IsOngoingOrStartingSoon(Day(at.day)));
    }
    // The instance of day 7 ends on day 9, which leaves one day. Once it is over, the time left is
    // zero and not negative.
    EXPECT_EQ(events->Get(1)->GetMostRecentInstanceTimeLeft(Day(8)), TimeSpan::FromDays(1));
    EXPECT_EQ(events->Get(1)->GetMostRecentInstanceTimeLeft(Day(30)), TimeSpan());
    EXPECT_EQ(events->Get(1)->GetTimeToNextInstance(Day(30)), TimeSpan::FromDays(5));

    const auto once = events->Get(2);
    // An event that does not repeat runs until its EndTime, day 3, and ignores the duration of 2
    // days. The end itself still belongs to it, one tick later does not. A repeating event is
    // already closed at its end, as day 9 shows above.
    EXPECT_TRUE(once->IsOngoing(Day(3)));
    EXPECT_FALSE(once->IsOngoing(Day(3) + TimeSpan{1}));
    EXPECT_EQ(once->GetMostRecentInstanceEnd(Day(1)), Day(3));
    // The next instance is computed from the period of 7 days even for an event that does not
    // repeat.
    EXPECT_EQ(once->GetNextInstance(Day(1)), Day(7));
    EXPECT_EQ(once->GetPastEventsCount(Day(1)), 1);

    // All durations are zero, so there is no period to count in. The most recent instance has to
    // stay at the start.
    const auto withoutPeriod = events->Get(3);
    EXPECT_EQ(withoutPeriod->GetMostRecentInstance(Day(9)), Day(0));
    EXPECT_FALSE(withoutPeriod->IsOngoing(Day(9)));

    EXPECT_TRUE(events->IsOngoing(GameEventType::Fightclub, Day(8)));
    EXPECT_FALSE(events->IsOngoing(GameEventType::TeamVsTeam, Day(8)));
    // The explicit type selects the overload that takes an event's key. Key 9 has no row, which
    // means not ongoing instead of an error.
    EXPECT_TRUE(events->IsOngoing(std::int16_t{1}, Day(8)));
    EXPECT_FALSE(events->IsOngoing(std::int16_t{9}, Day(8)));
    // The Fightclub event has one partition for each gym tier, the Prestige event a single one
    // with an empty name.
    EXPECT_EQ(events->Get(1)->GetEventPartitions(), (std::vector<std::string>{"gymtier_1", "gymtier_2"}));
    EXPECT_EQ(once->GetEventPartitions(), std::vector<std::string>{""});
}

TEST_F(ScheduleTest, CountsPurchasesInTheProductsPeriod) {
    // Product 9 has ended by the time of the checks and product 10 refers to event 99, which has
    // no row. Neither may be on sale below.
    Add<IapGSI>("key | Type | CountResetTime | AllowedPurchaseCount | StartTime | EndTime | EventId",
                "1 | Credit | Never | 3 | 2060-01-01 | 2061-01-01 |",
                "2 | SpecialDeal | Daily | 1 | 2060-01-01 | 2061-01-01 |",
                "3 | SpecialDeal | Never | 5 | 2060-01-01 | 2061-01-01 |",
                "4 | SpecialDeal | Weekly | 2 | 2060-01-01 | 2061-01-01 |",
                "5 | SpecialDeal | Monthly | 2 | 2060-01-01 | 2061-01-01 |",
                "6 | Subscription | Instant | 1 | 2060-01-01 | 2061-01-01 |",
                "7 | Holiday | Event | 1 | 2060-01-01 | 2061-01-01 | 1",
                "8 | SeasonalFightPass | Event | 1 | 2060-01-01 | 2061-01-01 | 1",
                "9 | Credit | Never | 3 | 2060-01-01 | 2060-01-02 |",
                "10 | Holiday | Event | 1 | 2060-01-01 | 2061-01-01 | 99");
    // The event starts every 50 days: on 1 January, 20 February and 10 April. The instance around
    // the tested moment ends after 40 days, on 31 March.
    Add<GameEventGSI>("key | Type | StartTime | EndTime | Duration | HiddenDuration | IsRepeating",
                      "1 | Holiday | 2060-01-01 | 2061-01-01 | 40d | 10d | true");
    // Product 6 is a subscription of 30 days, so a purchase 10.5 days ago blocks another one for
    // 19.5 days.
    Add<SubscriptionGSI>("key | IapId | Duration", "1 | 6 | 30");
    Load();
    const auto products = Grid<IapGSI>();
    // A Tuesday, one day before the end of a month with 31 days.
    const DateTime now = DateTime::Utc(2060, 3, 30, 12);

    struct Case {
        std::int32_t iap;
        std::vector<DateTime> bought;
        int remaining;
        DateTime reset;
    };
    const DateTime midnight = now.Date();
    // Purchases before the current period do not count. Weeks begin on Monday, so of the purchases
    // late on Sunday 28 March and early on 29 March only the second uses up the weekly deal. A
    // purchase at exactly midnight still belongs to the day before. Products without a reset
    // report the current time as their next reset, and so does the fight pass, although its
    // purchases are counted by event.
    const Case cases[]{
        {1, {now - TimeSpan::FromDays(60), now}, 1, now},
        {2,
         {midnight - TimeSpan::FromHours(1), midnight + TimeSpan::FromHours(1)},
         0,
         midnight + TimeSpan::FromDays(1)},
        {2, {midnight}, 1, midnight + TimeSpan::FromDays(1)},
        {3, {now}, 4, now},
        {4, {DateTime::Utc(2060, 3, 28, 23), DateTime::Utc(2060, 3, 29, 1)}, 1, DateTime::Utc(2060, 4, 5)},
        {5, {DateTime::Utc(2060, 2, 29, 1), DateTime::Utc(2060, 3, 1, 1)}, 1, DateTime::Utc(2060, 4, 1)},
        {6, {now - TimeSpan::FromDays(10.5)}, 0, now + TimeSpan::FromDays(19.5)},
        {6, {now - TimeSpan::FromDays(31)}, 1, now - TimeSpan::FromDays(1)},
        {7, {DateTime::Utc(2060, 2, 1), DateTime::Utc(2060, 3, 1)}, 0, DateTime::Utc(2060, 3, 31)},
        {8, {DateTime::Utc(2060, 2, 1)}, 1, now},
        {8, {DateTime::Utc(2060, 2, 1), DateTime::Utc(2060, 3, 1)}, 0, now},
    };
    for (const Case& one : cases) {
        // Each history starts with a purchase of another product, which must not reduce the count.
        std::vector<PurchaseHistoryDTO> history{Bought(99, now)};
        for (const DateTime when : one.bought)
            history.push_back(Bought(one.iap, when));
        const IapStatus status = products->GetIapStatus(one.iap, products->Get(one.iap), now, history);
        EXPECT_EQ(status.CountRemaining, one.remaining) << one.iap;
        EXPECT_EQ(status.NextReset, one.reset) << one.iap << " " << status.NextReset.ToText();
    }

    const auto onSale = [&](DateTime when) {
        std::vector<std::int32_t> ids;
        for (const IapStatus& status : products->GetIaps(when, {}))
            ids.push_back(status.Id);
        return ids;
    };
    EXPECT_EQ(onSale(now), (std::vector<std::int32_t>{1, 2, 3, 4, 5, 6, 7, 8}));
    // Between two holidays.
    EXPECT_EQ(onSale(DateTime::Utc(2060, 4, 5)), (std::vector<std::int32_t>{1, 2, 3, 4, 5, 6, 8}));
}

// The deal opens for 3 days every 14 days, and one opening starts on Sunday 28 March. A purchase
// on that Sunday must still count on Tuesday, although the weekly count began anew on Monday. The
// purchase of 16 March belongs to the opening before and no longer counts.
TEST_F(ScheduleTest, KeepsAShortDealWhenANewWeekBegins) {
    Add<IapGSI>("key | Type | CountResetTime | AllowedPurchaseCount | StartTime | EndTime | AvailableDuration | "
                "HiddenDuration | IsRepeating",
                "1 | SpecialDeal | Weekly | 1 | 2060-01-04 | 2061-01-01 | 3d | 11d | true"); // from Sunday to Tuesday
    Load();
    const auto remaining = [](DateTime bought, DateTime now) {
        const std::vector<PurchaseHistoryDTO> history{Bought(1, bought)};
        return Grid<IapGSI>()->GetIapStatus(1, Grid<IapGSI>()->Get(1), now, history).CountRemaining;
    };
    EXPECT_EQ(remaining(DateTime::Utc(2060, 3, 28, 1), DateTime::Utc(2060, 3, 30)), 0);
    EXPECT_EQ(remaining(DateTime::Utc(2060, 3, 16, 1), DateTime::Utc(2060, 3, 30)), 1);
}

// Products 2 and 3 differ only in their LocKey and still give 400 and 150, so the name selects the
// formula.
TEST_F(ScheduleTest, ProductsScaleByTheirNameAndTheGymTier) {
    Add<IapGSI>("key | LocKey | ScaleResources | ItemContents", "1 | daily_free | true | 1000_123,1002_50,1001_7",
                "2 | hlgp2_monthly | true | 1000_100", "3 | hlgp2_Daily | true | 1000_100",
                "4 | daily_free | false | 1000_123");
    Add<GymTierGSI>("key | DailyFreeIAPCashMultiplier | DailyFreeIAPPrestigeMultiplier | DailyObjectivesCashMultiplier",
                    "1 | 2.5 | 3 | 4");
    Add<ConfigGSI>("key | Value", "iap_scaling_round_digits | 2", "iap_scaling_gym_tier_modifier | 1",
                   "iap_scaling_campaign_tokens_modifier | 10", "iap_scaling_constant_modifier | 1");
    Load();
    const auto scaled = [&](std::int32_t iap, int tokens, int tier) {
        return ItemIdCountArrayExt::ToText(Grid<IapGSI>()->Get(iap)->GetScaledResources(tokens, tier));
    };
    // The cash is 123 times 2.5, or 307.5, which rounding brings to 300. The 50 of item 1002 are
    // tripled, and item 1001 has no multiplier.
    EXPECT_EQ(scaled(1, 5, 1), "1000_300,1002_150,1001_7");
    // There is no row for tier 0, so the amounts stay as they are and are not rounded either.
    EXPECT_EQ(scaled(1, 0, 0), "1000_123,1002_50,1001_7");
    EXPECT_EQ(scaled(2, 5, 1), "1000_400");
    EXPECT_EQ(scaled(3, 5, 1), "1000_150");
    EXPECT_EQ(scaled(4, 5, 1), "1000_123");
}

}
