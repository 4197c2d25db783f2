/*
 * Plays a game client that watches video ads and then claims their rewards. Watch and AtPartner
 * report the viewing, while Take or a feature's own request claims the reward, and Refused turns
 * the outcome into a number that can be compared. The usual order is to claim without a view and
 * be refused, to watch, and then to claim with success. A view is used up by its claim, and
 * DeviceClock moves the tests across days and time limits. Logins matter too, since they report
 * what is left or owed and can turn an unclaimed reward into a letter.
 */
#include "server/player/WatchedAd.h"

#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Advertising.h"
#include "server/player/Vip.h"
#include "server/quests/QuestBook.h"
#include "server/shop/Shop.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/GymStash.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Recruiting.h"
#include "shared/messages/Training.h"
#include "shared/messages/UserBonuses.h"
#include "shared/tables/AdV2GSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// All tests act for this one manager. The constructor opens the world first, because a manager can
// only be added to an open one.
struct AdvertisingTest : StoredWorld {
    std::int64_t manager = 0;

    AdvertisingTest() {
        Open();
        manager = AddManager("managerGuest");
    }

    // The error code; 0 on success.
    template<class Operation, class Request>
    int Refused(const Operation& operation, const Request& request) {
        // Only a Refusal becomes a number. Other exceptions pass through and fail the test, so a
        // broken store can't look like a refused claim.
        try {
            Ask(manager, operation, request);
            return 0;
        } catch (const Refusal& refusal) {
            return static_cast<int>(refusal.code);
        }
    }
    int Take(VideoAd placement) {
        RegisterAdImpressionRequest request;
        request.StorageAdId = static_cast<std::int16_t>(placement);
        return Refused(Operations::RegisterAdImpressionOp, request);
    }
    std::int32_t Count(CurrencyType currency) { return Owned(manager, currency); }
    LoginBatchResponse LogIn() { return Ask(manager, Operations::LoginBatchOp, {}); }
    // Logs in and reads the count for this placement, which must be in the response. The result is
    // -1 when the response gives no number, so that this differs from 0, none left.
    std::int16_t LeftToday(VideoAd placement) {
        const auto login = LogIn();
        const auto found =
            std::ranges::find_if(login.AdImpressions, [&](const auto& one) { return one->VideoAd == placement; });
        return (*found)->ViewingsLeftPerDay.value_or(-1);
    }
    // Counts at most 50 letters, which is enough for comparing the number before and after a
    // login.
    std::size_t CountLetters() {
        return Ask(manager, Operations::GetInboxOp, {.Count = 50, .Offset = 0}).Messages.size();
    }
};

// The two refusals tell apart a claim without a matching view and a claim whose view exists but
// whose daily limit is used up.
constexpr int notWatched = static_cast<int>(CustomErrorCode::TotalAdImpressionsFailed);
constexpr int noneLeft = static_cast<int>(CustomErrorCode::MaxAdViewsReached);

}

TEST_F(AdvertisingTest, PaysOnceForAWatchedAd) {
    const std::int32_t before = Count(CurrencyType::Cash);
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), notWatched);
    EXPECT_FALSE(Watch(*this, manager, VideoAd::GetCash_MainScreen, 5)) << "5 seconds are too short";
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), notWatched);

    EXPECT_TRUE(Watch(*this, manager, VideoAd::GetCash_MainScreen));
    // The refused claim for credits doesn't use up the view, so the claim for cash in the next
    // line still works.
    EXPECT_EQ(Take(VideoAd::GetCredits_MainScreen), notWatched) << "this ad was for another reward";
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), 0);
    const std::int32_t after = Count(CurrencyType::Cash);
    EXPECT_GT(after, before);
    // The view was spent by the first claim, and the refused second one must leave the cash as it
    // is.
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), notWatched);
    EXPECT_EQ(Count(CurrencyType::Cash), after);
}

TEST_F(AdvertisingTest, NobodyWatchesTwoAdsAtOnce) {
    // Reports one step of an ad to the partner and returns whether it was accepted.
    const auto tell = [&](const char* step, const std::string& number) {
        return AtPartner<AdvertisementAnswer>(*this, manager, step,
                                              AdvertisementRequest{.Number = number, .Placement = "DailyGift"})
                   .Refusal == AdvertisementRefusal::None;
    };
    std::vector<std::string> ads;
    // Several ads can be loaded ahead. The rule concerns those that have begun.
    for (int i = 0; i < 3; ++i)
        ads.push_back(AtPartner<AdvertisementAnswer>(*this, manager, "Advertisements/Load",
                                                     AdvertisementRequest{.Unit = "b83e61d2470f9c15"})
                          .Advertisement.Number);
    // Each Begin is accepted and takes the place of the one before, so the last ad is the one
    // being watched.
    for (const std::string& ad : ads)
        EXPECT_TRUE(tell("Advertisements/Begin", ad));
    DeviceClock::Advance(TimeSpan::FromSeconds(6));
    EXPECT_TRUE(tell("Advertisements/Begin", ads.back())) << "the game repeats what had no response";
    // An ad that was replaced can't begin again.
    EXPECT_FALSE(tell("Advertisements/Begin", ads.front()));
    DeviceClock::Advance(TimeSpan::FromSeconds(6));
    // Twelve seconds after its first Begin, the last ad may end. The other two are refused
    // although just as much time has passed for them.
    for (const std::string& ad : ads)
        EXPECT_EQ(tell("Advertisements/End", ad), ad == ads.back());
}

TEST_F(AdvertisingTest, StopsAtTheDailyLimit) {
    EXPECT_EQ(LeftToday(VideoAd::DailyGift), 1);
    Watch(*this, manager, VideoAd::DailyGift);
    EXPECT_EQ(Take(VideoAd::DailyGift), 0);
    EXPECT_EQ(LeftToday(VideoAd::DailyGift), 0);
    // This view is accepted although the limit of one a day is reached. Only the claim is refused,
    // with the code for the limit.
    Watch(*this, manager, VideoAd::DailyGift);
    EXPECT_EQ(Take(VideoAd::DailyGift), noneLeft);
    DeviceClock::Advance(TimeSpan::FromHours(12));
    // No new ad is needed: the view from before the change of day is still unclaimed and pays now.
    EXPECT_EQ(Take(VideoAd::DailyGift), 0) << "a new day has begun";
}

// Otherwise another device would show a video whose reward is refused.
TEST_F(AdvertisingTest, TellsAllDevicesHowManyVideosAreLeft) {
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        // Counts the view directly, without a request. The change must then be among those that
        // the same transaction sends out.
        Advertising::CountView(player, VideoAd::DailyGift);
        const auto& told = player.Changes.ChangedUserBonuses->AdImpressions;
        const auto gift =
            std::ranges::find_if(told, [](const auto& one) { return one->VideoAd == VideoAd::DailyGift; });
        // Stops the lambda here if the placement is missing, because the next line dereferences
        // the iterator.
        ASSERT_NE(gift, told.end());
        EXPECT_EQ((*gift)->ViewingsLeftPerDay, 0);
    });
}

// The game closes before it requests the reward.
TEST_F(AdvertisingTest, PutsAnUnclaimedRewardIntoTheInboxAtTheNextLogin) {
    // The first login comes before the count, so that letters which it may bring itself are not
    // mistaken for the reward.
    LogIn();
    const std::size_t letters = CountLetters();
    Watch(*this, manager, VideoAd::GetStamina_TrainingPopup);
    LogIn();
    // A second login must not send the reward again.
    LogIn();
    EXPECT_EQ(CountLetters(), letters + 1);
    // The letter replaces the claim. If both worked, one view would pay twice.
    EXPECT_EQ(Take(VideoAd::GetStamina_TrainingPopup), notWatched);
}

TEST_F(AdvertisingTest, ReportsAnOwedRewardAtTheNextLogin) {
    // A placement that is missing from the response counts as not owed.
    const auto isOwed = [this](VideoAd placement) {
        const auto login = LogIn();
        return std::ranges::any_of(login.AdImpressions,
                                   [&](const auto& one) { return one->VideoAd == placement && one->IsOwed; });
    };
    EXPECT_FALSE(isOwed(VideoAd::RecruitRefresh));
    Watch(*this, manager, VideoAd::RecruitRefresh);
    EXPECT_TRUE(isOwed(VideoAd::RecruitRefresh));
    // The logins inside isOwed have left this view claimable, unlike the stamina view in the test
    // above, which became a letter.
    EXPECT_EQ(Refused(Operations::ForceRefreshRecruitsOp, ForceRefreshRecruitsRequest{.WatchedAd = true}), 0);
    EXPECT_FALSE(isOwed(VideoAd::RecruitRefresh));
}

TEST_F(AdvertisingTest, FeaturesGiveTheirOwnRewards) {
    // Used only inside the transaction. Later steps look the fighter up by id in their own
    // transactions.
    Fighter* fighter = nullptr;
    Transact([&](Transaction& tx) {
        Player& player = tx.PlayerOf(manager);
        fighter = &Roster::AddFighter(player, 3, 100);
        // Starts with little stamina as of now, so the time that passes below matters for both the
        // stamina and the stash.
        fighter->LastStaminaValue = 10;
        fighter->StaminaRecalculationDate = tx.Now();
        Gyms::Stash(player);
    });
    DeviceClock::Advance(TimeSpan::FromHours(3));

    // More cash from the stash, and new recruits.
    EXPECT_NE(Refused(Operations::CollectGymstashOp, CollectGymstashRequest{.IsBoosted = true}), 0);
    Watch(*this, manager, VideoAd::CollectStashBoost);
    const std::int32_t before = Count(CurrencyType::Cash);
    const double inStash =
        *Ask(manager, Operations::GetGymstashOp, {}).Stash.Find(static_cast<std::int32_t>(CurrencyType::Cash));
    ASSERT_GE(inStash, 2);
    EXPECT_EQ(Refused(Operations::CollectGymstashOp, CollectGymstashRequest{.IsBoosted = true}), 0);
    // With the ad, the stash pays half as much again, rounded to the nearest whole number. A stash
    // of 5.9 counts as 5 and gives (5 * 3 + 1) / 2 = 8.
    EXPECT_EQ(Count(CurrencyType::Cash) - before, (static_cast<int>(inStash) * 3 + 1) / 2);

    // The WatchedAd flag in the request proves nothing by itself. The server must know of a view.
    EXPECT_NE(Refused(Operations::ForceRefreshRecruitsOp, ForceRefreshRecruitsRequest{.WatchedAd = true}), 0);
    Watch(*this, manager, VideoAd::RecruitRefresh);
    EXPECT_EQ(Refused(Operations::ForceRefreshRecruitsOp, ForceRefreshRecruitsRequest{.WatchedAd = true}), 0);

    // A tired fighter drinks the reward at once.
    const std::int64_t id = [&] {
        return Transact([&](Transaction& tx) { return Roster::All(tx.PlayerOf(manager)).back()->Id; });
    }();
    const auto stamina = [&] {
        return Transact([&](Transaction& tx) {
            Fighter& one = Roster::Find(tx.PlayerOf(manager), id);
            // Spends 0, so reading the stamina costs nothing. LastStaminaValue belongs to a
            // recalculation date and would otherwise be as old as that date.
            Roster::SpendStamina(tx, one, 0);
            return one.LastStaminaValue;
        });
    };
    Watch(*this, manager, VideoAd::GetStamina_TrainingPopup);
    const double tired = stamina();
    RegisterAdImpressionRequest request;
    request.StorageAdId = static_cast<std::int16_t>(VideoAd::GetStamina_TrainingPopup);
    // The reward goes to this fighter, which Take can't name, so the request is built by hand.
    request.FighterId = id;
    EXPECT_EQ(Refused(Operations::RegisterAdImpressionOp, request), 0);
    EXPECT_GT(stamina(), tired + 5);
    Transact([&](Transaction& tx) {
        EXPECT_EQ(QuestBook(tx.PlayerOf(manager)).Done(QuestAction::ReplenishFighterStaminaXTimes).size(), 1U)
            << "a daily task counts it";
    });
}

// The ad shortens the training by half an hour. No more was left, so it can be collected.
TEST_F(AdvertisingTest, AnAdShortensATraining) {
    // Replaces the fixture's manager by one who has a training in progress.
    manager = AddManager("veteran");
    std::int64_t fighter = 0;
    // Picks a training that hasn't ended yet. Its fighter is the key by which end() finds it
    // again.
    for (const auto& training : LogIn().Trainings)
        if (training->FinishesAt > server->CustomNow()) fighter = training->FighterId;
    const auto end = [&] {
        for (const auto& training : LogIn().Trainings)
            if (training->FighterId == fighter) return training->FinishesAt;
        return 0;
    };
    const std::int32_t before = end();
    const CompleteTrainingRequest request{.FighterId = fighter, .UseTrainingAd = true};
    EXPECT_NE(Refused(Operations::CompleteTrainingOp, request), 0);
    // The refused request must not have shortened anything.
    EXPECT_EQ(end(), before);
    Watch(*this, manager, VideoAd::SpeedupTraining);
    EXPECT_EQ(Refused(Operations::CompleteTrainingOp, request), 0);
    EXPECT_LT(end(), before);
}

TEST_F(AdvertisingTest, PerksGrowWithWatchedAdsAndExpire) {
    // The gain is a factor, so 1 means that no perk is active.
    const auto gain = [&] {
        return Transact([&](Transaction& tx) {
            return PerksOf(tx.PlayerOf(manager)).AdvertisedGain(AdPerkRewardType::GymCashGeneration);
        });
    };
    constexpr std::int32_t sponsors = 3;
    EXPECT_NE(Refused(Operations::WatchPerkAdOp, WatchPerkAdRequest{.PerkId = sponsors}), 0);
    Ask(manager, Operations::TrackUserEcpmOp, {.Ecpm = 1.5F});
    // In earlier versions, the time limit began when the game asked for the perks.
    Transact([&](Transaction& tx) { tx.PlayerOf(manager).Get<AdvertisingState>().PerksSince = tx.Now(); });
    // Eight days are longer than the seven after which the perk has ended below. The perk can
    // still be earned here, so its time doesn't run from PerksSince as set above.
    DeviceClock::Advance(TimeSpan::FromDays(8));
    for (int view = 0; view < 3; ++view) {
        // The factor is still 1 after none, one and two views. The third view raises it to 1.1.
        EXPECT_EQ(gain(), 1);
        // The view of the previous round is spent, so each round needs a new one.
        EXPECT_NE(Refused(Operations::WatchPerkAdOp, WatchPerkAdRequest{.PerkId = sponsors}), 0);
        Watch(*this, manager, VideoAd::AdPerk);
        EXPECT_EQ(Refused(Operations::WatchPerkAdOp, WatchPerkAdRequest{.PerkId = sponsors}), 0);
    }
    EXPECT_DOUBLE_EQ(gain(), 1.1);
    EXPECT_EQ(*Ask(manager, Operations::GetAdPerkStatusOp, {}).AdPerkWatchCounts.Find(sponsors), 3);
    DeviceClock::Advance(TimeSpan::FromDays(7));
    EXPECT_EQ(gain(), 1);
}

TEST_F(AdvertisingTest, ASurveyPaysForTheGivenAnswers) {
    const auto answer = [&](std::vector<std::int32_t> answers) {
        return AtPartner<SurveyAnswer>(*this, manager, "Surveys/Finish", SurveyRequest{std::move(answers)}).Percentage;
    };
    // The client states 1 percent each time, but the payment follows the percentage that came out
    // of the answers.
    const auto claim = [&] {
        return Refused(Operations::ClaimMorviskRewardOp, ClaimMorviskRewardRequest{.CompletionPercentage = 1});
    };
    const std::int32_t before = Count(CurrencyType::Credits);
    EXPECT_NE(claim(), 0);
    // Only the 2 is a valid answer. One of three gives 33 percent.
    EXPECT_EQ(answer({2, 0, 99}), 33);
    EXPECT_EQ(claim(), 0);
    // A full survey pays 50 credits, so 33 percent gives 50 * 33 / 100 = 16, rounded down.
    EXPECT_EQ(Count(CurrencyType::Credits), before + 16);
    EXPECT_NE(claim(), 0);
    EXPECT_EQ(answer({1, 1, 1}), 0) << "one survey a day";

    DeviceClock::Advance(TimeSpan::FromDays(1));
    const std::int32_t cash = Count(CurrencyType::Cash);
    EXPECT_EQ(answer({1, 2, 3}), 100);
    EXPECT_EQ(claim(), 0);
    // The 16 credits of the first day and the 50 of this one.
    EXPECT_EQ(Count(CurrencyType::Credits), before + 66);
    EXPECT_EQ(Count(CurrencyType::Cash), cash + 2000);

    // The game closes before the player can take the reward.
    DeviceClock::Advance(TimeSpan::FromDays(1));
    LogIn();
    const std::size_t letters = CountLetters();
    answer({1, 2, 3});
    LogIn();
    EXPECT_EQ(CountLetters(), letters + 1);
    // The login has turned the reward into a letter, so it can no longer be claimed directly.
    EXPECT_NE(claim(), 0);
}

// Players who bought the removal of ads need none. Others get a free reward now and then, when one of their devices
// offers it.
TEST_F(AdvertisingTest, SomeRewardsNeedNoAd) {
    // Up to eight viewings of 0 seconds give no right to a reward yet.
    for (int shown = 0; shown < 9; ++shown) {
        EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), notWatched) << shown;
        Watch(*this, manager, VideoAd::GetCash_MainScreen, 0);
    }
    for (int shownElsewhere = 0; shownElsewhere < 9; ++shownElsewhere)
        Watch(*this, manager, VideoAd::GetCash_MainScreen, 0);
    // After 18 such viewings, two rewards are free, and the third claim is refused again.
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), 0);
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), 0);
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), notWatched);
    Transact([&](Transaction& tx) {
        Features::Unlock(tx.PlayerOf(manager), static_cast<std::int32_t>(Unlocks::RemoveAds));
    });
    // Free rewards count toward the daily limit: two were taken above, and these three use up the
    // rest of five.
    for (int left = 3; left > 0; --left)
        EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), 0);
    EXPECT_EQ(Take(VideoAd::GetCash_MainScreen), noneLeft);
    // Even with ads removed, this placement pays only after a view.
    EXPECT_EQ(Take(VideoAd::RewardedInterstitial), notWatched) << "this one has no limit";
    Watch(*this, manager, VideoAd::RewardedInterstitial);
    EXPECT_EQ(Take(VideoAd::RewardedInterstitial), 0);
}

}
