/*
 * Checks that the player's state in the game follows the server through purchases, pushed events,
 * repeated logins and changes of account. Requests made here bring their own response, while a
 * purchase from another device becomes known only through an event. Tests that rely on events call
 * AwaitEvents first, then wait with StepUntil until the change shows. Other tests deliver changes
 * late or in the wrong order, and check that cohorts alter prices only for their player.
 */
#include "base/core/Awaited.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/link/LastTold.h"
#include "client/link/PropertyChanges.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserCohort.h"
#include "client/player/UserData.h"
#include "shared/enums/CustomOperationCode.h"
#include "shared/messages/Account.h"
#include "shared/messages/ChangeMoment.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Shop.h"
#include "shared/messages/UserBonuses.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/IapGSI.h"
#include "support/Folders.h"
#include "support/GameClient.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::ElementsAre;

struct PlayerStateTest : GameClient {
    std::int32_t CashOnServer() {
        // Item 1000 is the cash that Gold() shows. -1 means that the answer doesn't list it, which
        // can't be confused with an empty balance.
        for (const auto& item : Ask(Operations::UserCountableItemsOp).CountableItems)
            if (item->BaseItemId == 1000) return item->Count;
        return -1;
    }
    // The event connection opens automatically after the first answers; earlier events are lost. Shows 777 in cash.
    void AwaitEvents() {
        const auto isOpen = [] { return UserController::UserEconomy().Gold().Count == 777; };
        for (int i = 0; i < 100 && !isOpen(); ++i) {
            // In each item 1 is the id and 2 the new total. As a total and not a difference, it
            // may arrive several times without harm. The loop gives up after 100 pushes, about 20
            // seconds.
            Pull(R"({"push": {"to": ")" + login + R"(", "code": 252, "parameters": {"3": [{"1": 1000, "2": 777}]}}})");
            StepUntil(isOpen, 0.2);
        }
        // A failure leaves only this helper; the calling test goes on.
        ASSERT_TRUE(isOpen());
    }
    // Sends a request of the same player from another device. This game doesn't see the response.
    template<class Request, class Response>
    void AskOnTablet(const Operation<Request, Response>& operation, const std::type_identity_t<Request>& request) {
        const auto body = WireBinaryByteProtocolV16::Serialize(
            OperationRequest{static_cast<std::uint8_t>(CustomOperationCode::ExtendedOperations),
                             ServerOperationMapper::ToDictionary(request)});
        // A transport of its own bypasses the game's network service, so the game can learn of the
        // change only from the server's event.
        HttpTransport tablet({.trusted = server.Certificate()});
        std::promise<HttpAnswer> answer;
        tablet.Send({.method = "POST",
                     .url = server.Url() + "/GameRequest/" + operation.CodeName(),
                     .headers = {{"Authdata", "0|tablet|" + login + "|token|||"}},
                     .body = std::string(body.begin(), body.end())},
                    [&](HttpAnswer given) { answer.set_value(std::move(given)); });
        ASSERT_EQ(answer.get_future().get().status, 200);
    }
};

// Acts like a screen that shows the player's cash.
struct CashDisplay : Trackable {
    CashDisplay() {
        UserController::UserEconomy().SubscribeToCurrencyNotifier(CurrencyType::Cash, {this, &CashDisplay::Show});
    }
    // Pairs the reported old balance with the one now in force, so the new amount must be stored
    // before the display is told.
    void Show(std::int64_t before) { shown.emplace_back(before, UserController::UserEconomy().Gold().Count); }
    std::vector<std::pair<std::int64_t, std::int32_t>> shown;
};

TEST_F(PlayerStateTest, TheBalanceFollowsTheServer) {
    Login("veteran");
    const std::int32_t cash = UserController::UserEconomy().Gold().Count;
    EXPECT_GT(cash, 0);
    EXPECT_EQ(cash, CashOnServer());

    CashDisplay display;
    BuyGymRequest request;
    request.StorageGymTypeId = 8;
    Ask(Operations::BuyGymOp, request);
    // Taken from the game data, so a new price doesn't break the test as long as the first price
    // entry is in cash.
    const std::int32_t left = cash - Storage::GetGrid<GymTypeGSI>()->Get(8)->Price.front().Count;
    // One purchase must cause exactly one notification.
    EXPECT_THAT(display.shown, ElementsAre(std::pair(cash, left)));
    EXPECT_EQ(CashOnServer(), left);
    // Buying a gym doesn't move the player into it; that takes the second request.
    EXPECT_NE(UserController::UserGymData()->CurrentGymId, 8);
    Ask(Operations::ChangeGymOp, {.StorageGymTypeId = 8});
    EXPECT_EQ(UserController::UserGymData()->CurrentGymId, 8);

    AwaitEvents();
    // The display last showed what was left after the purchase, so that is the old value here.
    EXPECT_EQ(display.shown.back(), std::pair(std::int64_t{left}, 777));
}

TEST_F(PlayerStateTest, TheNewestBalanceCountsInWhateverOrderTheServersReportsArrive) {
    Login("veteran");
    // Applies a change as the server would report it: the new total of item 1000 and the moment at
    // which it became true.
    const auto change = [](std::int32_t cash, std::int64_t moment) {
        PropertyChanges::Apply({{ChangeMoment, moment},
                                {3, std::vector<WireValue>{ParameterDictionary{{1, std::int16_t{1000}}, {2, cash}}}}});
    };
    const auto cash = [] { return UserController::UserEconomy().Gold().Count; };
    Session::Get<LastTold>().moments.clear(); // as before the game loads its data again
    const auto balances = Ask(Operations::UserCountableItemsOp);
    const std::int32_t before = cash();
    UserController::UserEconomy().UpdateCountableItem(UserOperations::AllItems(balances));
    // With M as the moment of the balances, the change to 5 at M - 1 is too old and is ignored.
    // The change to 7 at M + 1 counts, and applying the balances of M once more must not undo it.
    change(5, balances.Moment - 1);
    EXPECT_EQ(cash(), before) << "an older response came later";
    change(7, balances.Moment + 1);
    UserController::UserEconomy().UpdateCountableItem(UserOperations::AllItems(balances));
    EXPECT_EQ(cash(), 7) << "the balances came after a newer change";
}

TEST_F(PlayerStateTest, ShowsWhatThePlayerBuysOnAnotherDevice) {
    Login("veteran");
    AwaitEvents();
    int updates = 0;
    UserController::OnUserUpdated() += {this, [&](UserData&) { ++updates; }};
    AskOnTablet(Operations::BuyGymOp, {.StorageGymTypeId = 8});
    // AwaitEvents has set the shown cash to 777, so any other value means that the event of the
    // purchase has arrived.
    EXPECT_TRUE(StepUntil([] { return UserController::UserEconomy().Gold().Count != 777; }));
    EXPECT_EQ(UserController::UserEconomy().Gold().Count, CashOnServer());
    // The next refill costs more.
    const std::int64_t fighter = Ask(Operations::LoginBatchOp).Fighters.front()->Id;
    AskOnTablet(Operations::BuyStaminaOp, {.FighterId = fighter});
    EXPECT_TRUE(StepUntil([] { return UserController::UserBonuses().DailyStaminaPurchases == 1; }));

    constexpr std::int32_t scrolls = 25, shorts = 5005;
    AskOnTablet(
        Operations::BankPurchaseOp,
        {.TransactionID = "FreeProduct_" + std::to_string(UserController::User()->Id) + "_1", .IapId = scrolls});
    EXPECT_TRUE(StepUntil([] { return UserController::UserPurchases().ContainsIap(scrolls); }));
    AskOnTablet(Operations::UnlockCustomizationItemsOp, {.AssetIds = {shorts}});
    EXPECT_TRUE(StepUntil([&] { return UserController::UserCustomizationAssets().UnlockedAssets().contains(shorts); }));
    AskOnTablet(Operations::UnlockTalentOp, {.Rarity = TalentType::common});
    EXPECT_TRUE(StepUntil([] { return !UserController::UserTalents().empty(); }));
    // The id is kept because the card itself disappears from the player's data.
    const std::int64_t card = UserController::UserDisciplines().GetUserOwnedDisciplines().front()->Id;
    AskOnTablet(Operations::DisciplineRecycleOp, {.DisciplineId = card});
    EXPECT_TRUE(StepUntil([&] { return !UserController::UserDisciplines().GetDiscipline(card); }));
    EXPECT_EQ(updates, 0) << "the changes contain everything, so the game asks for nothing";
}

// The game receives events for a new login before it has the player's data.
TEST_F(PlayerStateTest, ChangesOfTheNextPlayerDontReachThisOne) {
    // Makes sure that the newcomer's account exists before the veteran's data is loaded.
    Login("newcomer");
    Login("veteran");
    // Only the name for further requests changes; the veteran's data stays loaded. This is the
    // short time between a new login and its data.
    login = "newcomer";
    Ask(Operations::TimeOp);
    AwaitEvents();
    const CashDisplay display;
    AskOnTablet(Operations::BuyGymItemOp, {.StorageGymItemId = 1});
    // Works as an end mark: once 778 shows, the event of the purchase sent before it should have
    // been handled too.
    Pull(R"({"push": {"to": "newcomer", "code": 252, "parameters": {"3": [{"1": 1000, "2": 778}]}}})"); // for anybody
    EXPECT_TRUE(StepUntil([] { return UserController::UserEconomy().Gold().Count == 778; }));
    // A single step from 777 to 778 proves that the newcomer's purchase left no trace in the
    // veteran's cash.
    EXPECT_THAT(display.shown, ElementsAre(std::pair(777, 778)));
}

// The device has missed the changes, or the server has returned to a backup.
TEST_F(PlayerStateTest, ANewLoginReplacesWhatIsNoLongerTrue) {
    Login("ann");
    Ask(Operations::CompleteOnboardingOp);
    UserController::CurrentUserData().UpdateLoginBatch(Ask(Operations::LoginBatchOp));
    // Used again after the next login, so a new login of the same player must update this object
    // in place.
    UserBonuses& bonuses = UserController::UserBonuses();
    EXPECT_TRUE(bonuses.AnyClaimableWebDailyReward());
    // From here on the game is told things that the server knows nothing about: a claimed reward,
    // an opened chest, a milestone and an unlocked gym. Data from the server must replace them
    // all, not just add to them.
    UserBonusesDTO claimed;
    claimed.ClaimedDailyWebRewards = {1};
    bonuses.Update(claimed);
    EXPECT_FALSE(bonuses.AnyClaimableWebDailyReward());
    bonuses.AddOpenedChest(ChestType::SevenDayQuest_1);
    const Record<DailyMilestonesRewardDTO> milestone = std::make_shared<DailyMilestonesRewardDTO>();
    bonuses.UpdateDailyMilestoneChest(std::span(&milestone, 1), false);
    const Record<UserUnlocksDTO> opened =
        std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(Unlocks::GymT4), true});
    UserController::UserUnlocks().UpdateUnlocks(std::span(&opened, 1), true);
    EXPECT_TRUE(UserController::UserUnlocks().IsUnlocked(Unlocks::GymT4));
    RefreshUserInfo();
    UserController::CurrentUserData().UpdateLoginBatch(Ask(Operations::LoginBatchOp));
    EXPECT_TRUE(bonuses.OpenedChests().empty());
    EXPECT_TRUE(bonuses.DailyMilestoneChest().empty());
    // Waits, because the reward need not be claimable again as soon as the login data is in.
    EXPECT_TRUE(StepUntil([&] { return bonuses.AnyClaimableWebDailyReward(); }));
    EXPECT_FALSE(UserController::UserUnlocks().IsUnlocked(Unlocks::GymT4));
}

TEST_F(PlayerStateTest, AnotherAccountStartsClean) {
    std::vector<std::string> heard;
    UserController::OnUserChanged() += {this, [&](UserData&) { heard.emplace_back("changed"); }};
    UserController::OnUserUpdated() += {this, [&](UserData&) { heard.emplace_back("updated"); }};
    EXPECT_FALSE(UserController::HasUserData());

    Login("veteran");
    // With no earlier player there is nothing to change from, so "changed" is missing.
    EXPECT_THAT(heard, ElementsAre("updated"));
    EXPECT_TRUE(UserController::UserUnlocks().IsUnlocked(Unlocks::GymT4));
    UserController::UserBonuses().SetJoinedSocial(UserAction::JoinDiscord, true);
    // Subscribed after the first login, so only the second one can add "unlocks".
    UserController::OnUserUnlocksUpdated() += {this, [&] { heard.emplace_back("unlocks"); }};
    const CashDisplay display;

    Login("newcomer");
    // The old unlocks are cleared first, then the player is reported as changed, and the new data
    // comes last.
    EXPECT_THAT(heard, ElementsAre("updated", "unlocks", "changed", "updated"));
    EXPECT_FALSE(UserController::UserUnlocks().IsUnlocked(Unlocks::GymT4));
    EXPECT_FALSE(UserController::UserBonuses().GetJoinedSocial(UserAction::JoinDiscord));
    EXPECT_EQ(UserController::UserEconomy().Gold().Count, 3000);
    // 3000 is the newcomer's starting cash. The display reads the current player's balance, so a
    // notification that reached it after the change would have recorded that amount.
    for (const auto& [before, after] : display.shown)
        EXPECT_NE(after, 3000) << "the old display shows the new player's money";
    EXPECT_EQ(UserController::CurrentOrLastUserWorld(), "Local");
}

TEST_F(PlayerStateTest, NothingOfADeletedAccountComesBack) {
    Login("ann");
    const std::int64_t id = UserController::User()->Id;
    // Leaves traces of the account in three places: the bonuses, the gym and the preferences.
    UserController::UserBonuses().SetJoinedSocial(UserAction::JoinDiscord, true);
    UserController::UserGymData()->SetChosenGym(8);
    UserPlayerPrefs::SetInt("Seen", 1);
    RefreshUserInfo();
    // An ordinary refresh keeps the preferences, so their loss further down comes from the reset.
    EXPECT_TRUE(UserPlayerPrefs::HasKey("Seen"));
    Advance(60);
    Ask(Operations::ResetGameDataOp, {});
    RefreshUserInfo();
    // The same login now has a new user id, and nothing kept for the old one may be found under
    // it.
    EXPECT_NE(UserController::User()->Id, id);
    EXPECT_FALSE(UserController::UserBonuses().GetJoinedSocial(UserAction::JoinDiscord));
    EXPECT_NE(UserController::UserGymData()->CurrentGymId, 8);
    EXPECT_FALSE(UserPlayerPrefs::HasKey("Seen"));
}

TEST_F(PlayerStateTest, ALateAnswerDoesNotReachTheNextPlayer) {
    Login("veteran");
    // Anything still awaited from the login would satisfy the same check below before the purchase
    // is sent.
    ASSERT_TRUE(StepUntil([] { return !Awaited::Any(); }));
    // Holds the answer back long enough for the next login to finish first.
    Pull(R"({"path": "BuyGym", "delay": 8000})");
    BuyGymRequest request;
    request.StorageGymTypeId = 8;
    bool bought = false;
    Service::Get<INetworkService>().SendOperationRequest(Operations::BuyGymOp, request, {},
                                                         {this, [](std::int16_t code) { ADD_FAILURE() << code; }},
                                                         {this, [&] { bought = true; }});
    ASSERT_TRUE(StepUntil([] { return Awaited::Any(); })); // the request is sent
    Login("newcomer");
    // If the answer were already here, the rest would prove nothing.
    EXPECT_FALSE(bought);
    // The caller is still told of the success, but the result must not change the newcomer's cash
    // or gym.
    EXPECT_TRUE(StepUntil([&] { return bought; }));
    ApplyChanges();
    EXPECT_EQ(UserController::UserEconomy().Gold().Count, 3000);
    EXPECT_NE(UserController::UserGymData()->CurrentGymId, 8);
}

TEST_F(PlayerStateTest, ACohortChangesAPriceOnlyForItsPlayer) {
    // Looks the table up on each call, since the test loads the game data again.
    const auto price = [] { return Storage::GetGrid<IapGSI>()->Get(11)->ReferencePriceUSD; };
    int applied = 0;
    CohortsABTestingController::Init();
    // The callback runs a single time. Later the cohorts are applied again and a price changes,
    // yet the count stays at 1.
    CohortsABTestingController::RunAfterCohortsOverrideApply({this, [&] { ++applied; }});
    EXPECT_EQ(applied, 0) << "the server has not responded yet";

    Login("tester");
    EXPECT_EQ(applied, 1);
    EXPECT_EQ(price(), Decimal(1.99));
    SetCohortsRequest request;
    request.Cohorts = {"ab_pricetaxonomy_test_B"};
    Ask(Operations::SetCohortsOp, request);
    RefreshUserInfo();
    // The cohort takes effect with the refresh and lowers the price from 1.99 to 0.99.
    EXPECT_EQ(price(), Decimal(0.99));

    // New static data comes with its original values, so the cohorts must be applied again.
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 2);
    EXPECT_EQ(price(), Decimal(0.99));

    Login("somebody else");
    // The change of price has to be undone for a player without the cohort, because the table is
    // shared by whoever logs in.
    EXPECT_EQ(price(), Decimal(1.99));
    EXPECT_EQ(applied, 1);
}

TEST_F(PlayerStateTest, AdRevenueSelectsThePriceOfTheFirstOffer) {
    const auto price = [] { return Storage::GetGrid<IapGSI>()->Get(1)->ReferencePriceUSD; };
    UserCohort::SetCohortOverrides({{"ab_first_offer_price_scaling_test", "B"}, {"ab_promo", "3"}});
    UserController::UserCohort().SetCohortsSource(CohortSource::localOverride, false);
    int applied = 0;
    CohortsABTestingController::OnCohortsApplied() += {this, [&] { ++applied; }};
    CohortsABTestingController::Init();
    // With the local source, Init applies the cohorts at once; there is no server to wait for.
    EXPECT_EQ(applied, 1);
    EXPECT_TRUE(UserController::UserCohort().SendingCohortsArray().empty()) << "no player is logged in";

    Login("viewer");
    auto& ecpm = *UserController::UserAdsEcpm();
    EXPECT_EQ(price(), Decimal(4.99));
    Pull(R"({"path": "SetCohorts", "times": 1, "delay": 300})"); // a late first request must not win
    ecpm.AddTrackedEcpm(0.5F);
    // The first value moves the player into a group and the price from 4.99 to 1.99. The value 0.7
    // leaves the group alone, so nothing is applied again. With 6 the next group begins, at 2.99.
    EXPECT_EQ(price(), Decimal(1.99));
    ecpm.AddTrackedEcpm(0.7F);
    EXPECT_EQ(applied, 2) << "the group stays the same";
    ecpm.AddTrackedEcpm(6);
    EXPECT_EQ(price(), Decimal(2.99));
    EXPECT_EQ(applied, 3);
    const auto late = std::chrono::steady_clock::now() + std::chrono::milliseconds(400);
    // Keeps the game running for 400 ms, longer than the first request is held back. If that
    // request could overwrite the second, it would have done so before the check.
    StepUntil([&] { return std::chrono::steady_clock::now() > late; });
    // Asks the server anew on each pass. It must list the new group exactly once and the old one
    // no more. The local override "ab_promo" with "3" arrives as "ab_promo_3".
    EXPECT_TRUE(StepUntil([&] {
        const auto cohorts = Ask(Operations::UserInfoOp).Cohorts;
        return std::ranges::count(cohorts, "ab_first_offer_price_scaling_test_ecpm2") == 1 &&
               std::ranges::count(cohorts, "ab_first_offer_price_scaling_test_ecpm1") == 0 &&
               std::ranges::count(cohorts, "ab_promo_3") == 1 && std::ranges::count(cohorts, "ab_ad_perk_test_B") == 1;
    })) << "the other test groups don't change";
}

TEST_F(PlayerStateTest, RewardsAreClaimedOnceAndPaidByTheServer) {
    Login("veteran");
    Ask(Operations::CompleteOnboardingOp);
    LoginBatchReceived(Ask(Operations::LoginBatchOp));
    auto& bonuses = UserController::UserBonuses();
    ASSERT_TRUE(bonuses.AnyClaimableWebDailyReward());

    const std::int32_t cash = UserController::UserEconomy().Gold().Count;
    std::string heard;
    // The text grows through the whole test and is compared in full, so a callback that runs twice
    // or in the wrong order is noticed. Pending changes are applied before anyone looks at the
    // balance.
    const auto waitFor = [&](const std::string& end) {
        EXPECT_TRUE(StepUntil([&] { return heard == end; })) << heard;
        ApplyChanges();
    };
    const auto claim = [&] {
        bonuses.ClaimDailyWebReward(1, {this, [&] { heard += "claimed "; }}, {this, [&] { heard += "refused "; }});
    };
    claim();
    waitFor("claimed ");
    claim();
    waitFor("claimed refused ");
    EXPECT_FALSE(bonuses.AnyClaimableWebDailyReward());
    // Two claims, one payment: the refused one adds nothing to the 750.
    EXPECT_EQ(UserController::UserEconomy().Gold().Count, cash + 750);

    const double left = (*bonuses.NextDailyWebReward() - CustomDate::ServerNow()).TotalSeconds();
    // Moves the server's clock and then takes over its time, since the game judges the reward by
    // the server's time.
    const auto pass = [&](double seconds) {
        Pull(R"({"pass": )" + std::to_string(static_cast<int>(seconds)) + "}");
        CustomDate::UpdateServerTime({Ask(Operations::TimeOp).ServerTime});
    };
    // The cast drops up to a second, so a little over 60 seconds may remain. The next step of 61
    // is enough to get past them.
    pass(left - 60);
    EXPECT_FALSE(bonuses.AnyClaimableWebDailyReward());
    pass(61);
    EXPECT_TRUE(bonuses.AnyClaimableWebDailyReward()) << "the next day has begun on the server";

    UserOperations::JoinSocialMedia(UserAction::JoinDiscord,
                                    {this, [&](bool joined) { heard += joined ? "in" : "out"; }});
    waitFor("claimed refused in");
    EXPECT_TRUE(bonuses.GetJoinedSocial(UserAction::JoinDiscord));
}

}
}
