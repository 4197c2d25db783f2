/*
 * Checks the parts of the client's player state one by one: identity and login world, unlocks,
 * gyms, money, quests, friends, offers, purchases and the admin tools. Some tests feed a login
 * response or a server event through the message hub or the network entry point and read the
 * result from UserController; others create a single part and call it directly. The fixture first
 * loads the real game tables and makes UserController listen, because a response published earlier
 * would go unheard. Friend loading is replaced by a list of pending callbacks, which the tests
 * inspect and drop.
 */
#include "client/player/UserData.h"

#include "base/core/Files.h"
#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/link/CustomNetwork.h"
#include "client/player/AdminTools.h"
#include "client/player/CachedValue.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "shared/data/Storage.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Login.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/QuestGSI.h"
#include "support/Folders.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::ElementsAre;

// Requests are only collected here and not answered. The list is global and outlives each test, so
// the test that uses it clears it at both ends.
std::vector<Completion<>> friendLoads;
STAND_IN_FOR(LoadFriends, [](const Completion<>& onComplete) { friendLoads.push_back(onComplete); });
// Player 13 is ignored, which the friends test relies on.
STAND_IN_FOR(IgnoredUserIds, [] { return std::vector<std::int64_t>{13}; });

// The player's state without a server: the tests provide its messages.
struct UserPartsTest : testing::Test, Trackable {
    World world;

    UserPartsTest() {
        // Quest and product rows used below come from this file; value() throws if it can't be
        // read.
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        UserController::HasUserData(); // listens from now on
    }
    static void Tell(const UserInfoResponse& response) {
        MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, response));
    }
    static UserInfoResponse Player(std::int64_t id) {
        UserInfoResponse response;
        response.Id = id;
        response.WorldName = "North";
        return response;
    }
};

TEST_F(UserPartsTest, RemembersTheLastPlayer) {
    EXPECT_EQ(UserController::CurrentOrLastUserID(), 0);
    // The id is beyond the 32-bit range, so cutting it anywhere on the way to the preferences
    // would show.
    Tell(Player(5'000'000'000));
    EXPECT_EQ(UserController::User()->Id, 5'000'000'000);
    // The next start reads this.
    EXPECT_EQ(Preferences::Get().GetText("LatestCachedUserID"), "5000000000");
    EXPECT_EQ(Preferences::Get().GetText("LatestCachedUserWorld"), "North");
}

TEST_F(UserPartsTest, AChosenWorldIsUsedForOneLogin) {
    UserController::ChangeAuthWorld("South");
    // The override hides the chosen world without replacing it: once it is cleared, "South" is
    // back. The login response then uses up that choice as well.
    UserController::SetAuthWorldOverride("Test");
    EXPECT_EQ(UserController::AuthWorld(), "Test");
    UserController::SetAuthWorldOverride("");
    EXPECT_EQ(UserController::AuthWorld(), "South");
    Tell(Player(1));
    EXPECT_EQ(UserController::AuthWorld(), "");
}

TEST_F(UserPartsTest, AnAvatarIsAnnouncedOncePerAnswer) {
    std::vector<std::int32_t> announced;
    MessageHub::Instance().Subscribe<TinyAvatarIDChanged>(
        {this, [&](const TinyAvatarIDChanged& message) { announced.push_back(message.avatarId); }});
    auto response = Player(1);
    Tell(response);
    response.SelectedAvatarId = 7;
    Tell(response);
    // The first answer names no avatar, so the default one is announced. Each of the two answers
    // leads to one message.
    EXPECT_THAT(announced, ElementsAre(UserController::User()->DefaultAvatarID(), 7));
}

TEST_F(UserPartsTest, UnlocksDistinguishLoadsFromUpdates) {
    UserUnlocks unlocks;
    std::vector<std::string> heard;
    unlocks.OnUnlockSet += {this, [&](Unlocks feature, bool, bool changed) {
                                heard.push_back(Enumeration::Name(feature) + (changed ? " changed" : " same"));
                            }};
    unlocks.OnUnlockUpdated += {this, [&](Unlocks, bool) { heard.emplace_back("updated"); }};
    unlocks.OnUnlocksUpdated += {this, [&] { heard.emplace_back("end"); }};
    const auto record = [](std::int32_t key) { return std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{key, true, 5}); };
    // Key 257 must be dropped as a whole: cut to eight bits it would become 1 and could pass for
    // another feature.
    const std::vector<Record<UserUnlocksDTO>> records{record(9), record(257)};
    unlocks.UpdateUnlocks(records, false);
    unlocks.UpdateUnlocks(records, false);
    unlocks.UpdateUnlocks(records, true);
    // The flag false marks a load: the first one changes GymT2, the second finds it the same, and
    // neither sends "updated". With true the unlock is reported as changed and updated although
    // its value was already set. Each batch closes with one "end", and key 257 leaves no trace.
    EXPECT_THAT(heard, ElementsAre("GymT2 changed", "end", "GymT2 same", "end", "GymT2 changed", "updated", "end"));
    EXPECT_FALSE(unlocks.IsUnlocked(Unlocks::VIP)) << "257 isn't a feature";
    EXPECT_EQ(unlocks.GetHighestGymTierUnlocked(), 2);
    // The number isn't compared with the tier: with tier 2 as the highest, 5 is unlocked and 3 is
    // not.
    EXPECT_TRUE(unlocks.IsGymUnlocked(5));
    EXPECT_FALSE(unlocks.IsGymUnlocked(3));
}

TEST_F(UserPartsTest, AGymIsAlwaysSelected) {
    UserGymData gyms;
    EXPECT_EQ(gyms.HighestGymTier(), 0);
    gyms.OwnedGyms = {3, 9};
    // Choosing a gym that isn't owned adds it, and at its sorted place between 3 and 9.
    gyms.SetChosenGym(7);
    EXPECT_THAT(gyms.OwnedGyms, ElementsAre(3, 7, 9));
    // An empty choice falls back to gym 1, as does an empty list of owned gyms at the end.
    gyms.SetChosenGym({});
    EXPECT_EQ(gyms.CurrentGymId, 1);
    // Written directly, the field can hold an id without a gym; reading the type must still give a
    // usable answer.
    gyms.CurrentGymId = 200;
    EXPECT_EQ(gyms.CurrentGymType(), GymTemplateType::TinyBasement);
    gyms.OwnedGyms = {200};
    EXPECT_EQ(gyms.HighestGymTier(), 0) << "gym 200 doesn't exist";
    gyms.UpdateOwnedGyms({});
    EXPECT_THAT(gyms.OwnedGyms, ElementsAre(1));
}

TEST_F(UserPartsTest, CheckingAPriceChangesNothing) {
    UserEconomy economy;
    EXPECT_TRUE(economy.CanBuy(ItemIdCount(CurrencyType::Keys, 0)));
    EXPECT_FALSE(economy.CanBuy(ItemIdCount(CurrencyType::Keys, 1)));
    EXPECT_TRUE(economy.CanBuy(ItemIdCounts{}));
    // A lookup that inserts a zero entry for a missing currency would show up here.
    EXPECT_TRUE(economy.GetUserCurrencies().empty());

    economy.UpdateCountableItem(std::array{CountableItemDTO{.BaseItemId = 6000, .Count = 4}});
    EXPECT_EQ(economy.StaminaItems().Count, 4) << "stamina items are not currencies";
    EXPECT_TRUE(economy.Currencies().empty());
}

TEST_F(UserPartsTest, ASubscriberMayUnsubscribeDuringItsCall) {
    UserEconomy economy;
    std::vector<std::string> heard;
    // The subscription is named by object and method, so passing the same pair again finds the one
    // to remove. A lambda wouldn't offer such a pair.
    struct Once : Trackable {
        UserEconomy* economy;
        std::vector<std::string>* heard;
        void Hear(std::int64_t) {
            heard->emplace_back("once");
            // This changes the list of subscribers while it is being called; the next subscriber
            // must still get its turn.
            economy->UnsubscribeToCurrencyNotifier(CurrencyType::Cash, {this, &Once::Hear});
        }
    } once;
    once.economy = &economy;
    once.heard = &heard;
    economy.SubscribeToCurrencyNotifier(CurrencyType::Cash, {&once, &Once::Hear});
    economy.SubscribeToCurrencyNotifier(CurrencyType::Cash,
                                        {this, [&](std::int64_t old) { heard.push_back(std::to_string(old)); }});
    for (const std::int32_t count : {5, 5, 8})
        economy.UpdateCountableItem(std::array{CountableItemDTO{.BaseItemId = 1000, .Count = count}});
    // Three updates give the second subscriber two numbers, both 5. The final count 8 doesn't
    // appear, because the argument is an old count and not the new one.
    EXPECT_THAT(heard, ElementsAre("once", "5", "5"));
}

TEST_F(UserPartsTest, QuestsKeepTheirObjectsAndOrder) {
    UserQuests quests;
    const auto add = [&](std::int16_t id, QuestStatus status, std::int32_t progress, std::int32_t completedAt = 0) {
        quests.AddNewQuest(std::make_shared<UserQuest>(UserQuestDTO{completedAt, progress, status, id}));
    };
    std::vector<std::int16_t> daily;
    // Sorting by type needs quests that exist in the table, so four daily ones are picked from it
    // instead of using fixed ids.
    for (const auto& [id, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (row->Type == QuestType::Daily && row->Action != QuestAction::WatchAd && daily.size() < 4)
            daily.push_back(id);
    ASSERT_EQ(daily.size(), 4U);
    add(daily[0], QuestStatus::Rewarded, 9, 10);
    add(daily[1], QuestStatus::InProgress, 0);
    add(daily[2], QuestStatus::Complete, 9, 20);
    add(daily[3], QuestStatus::Complete, 9, 30);
    const auto held = quests.GetUserQuest(daily[1]);
    // Adding a known id must update the stored quest, so that the pointer fetched above stays
    // current.
    add(daily[1], QuestStatus::InProgress, 1);
    EXPECT_EQ(quests.GetUserQuest(daily[1]), held);
    EXPECT_EQ(held->Progress, 1);

    std::vector<std::int16_t> sorted;
    for (const auto& quest : quests.GetQuestsWithSorting(QuestType::Daily))
        sorted.push_back(quest->StorageQuestId);
    // Complete quests come first, the latest at the front: 30 before 20. The one in progress
    // follows, and the rewarded one is last even though it has a completion time.
    EXPECT_THAT(sorted, ElementsAre(daily[3], daily[2], daily[1], daily[0]));

    // This id goes to the special quests, where a second add also updates instead of appending.
    // GetUserQuest doesn't search that list.
    add(10001, QuestStatus::InProgress, 1);
    add(10001, QuestStatus::InProgress, 2);
    ASSERT_EQ(quests.SpecialQuests().size(), 1U);
    EXPECT_EQ(quests.SpecialQuests().front()->Progress, 2);
    EXPECT_EQ(quests.GetUserQuest(10001), nullptr);
}

TEST_F(UserPartsTest, FriendsAreLoadedOnceAndAgainAfterAFailure) {
    UserSocials socials;
    friendLoads.clear();
    // The first read starts the request, the second finds it pending and returns an empty list
    // without starting another.
    socials.FriendsRelations();
    EXPECT_TRUE(socials.FriendsRelations().empty());
    EXPECT_EQ(friendLoads.size(), 1U);
    friendLoads.clear(); // dropping the callbacks ends the request
    socials.FriendsRelations();
    // The list was emptied before, so this single entry is a new request: one that ended without a
    // result may be repeated.
    EXPECT_EQ(friendLoads.size(), 1U);

    const auto relation = [](std::int64_t user, FriendStatusType status) {
        auto record = std::make_shared<FriendRelationDTO>();
        record->UserId = user;
        record->Status = status;
        return Record<FriendRelationDTO>(record);
    };
    // Player 13 is accepted but ignored, so only the open request of player 12 remains.
    socials.RefreshFriendRelations(
        {relation(12, FriendStatusType::RequestTo), relation(13, FriendStatusType::Accepted)});
    ASSERT_EQ(socials.FriendsRelations().size(), 1U) << "ignored players are left out";
    // The user is already listed, so the relation is replaced and the size stays 1.
    socials.AddNewFriendRequest(relation(12, FriendStatusType::Accepted));
    ASSERT_EQ(socials.FriendsRelations().size(), 1U);
    EXPECT_EQ(socials.FriendsRelations().front()->Status, FriendStatusType::Accepted);
    // The status is left at its default here: the entry is found by its user and not by its
    // status.
    socials.ClearFriendRequest(*relation(12, {}));
    EXPECT_TRUE(socials.FriendsRelations().empty());
    // The list outlives socials, so a callback left in it would outlast the object that asked.
    friendLoads.clear();
}

TEST_F(UserPartsTest, OffersAndChannelsFollowTheServersEvents) {
    Tell(Player(1));
    auto& bonuses = UserController::UserBonuses();
    std::vector<std::size_t> heard;
    bonuses.OnTempDealsUpdated += {this, [&](const UserBonuses::Deals& deals) { heard.push_back(deals.size()); }};
    const auto offer = [](std::initializer_list<std::pair<std::int32_t, std::int32_t>> deals) {
        TempDealsChangedDTO changed;
        changed.TempDeals = OrderedMap<std::int32_t, std::int32_t>(deals);
        // The offer takes the dictionary form of an event, so its conversion in both directions is
        // covered too.
        CustomNetwork::OnEvent(CustomEventCode::TempDealsChanged, ServerOperationMapper::ToDictionary(changed));
    };
    // There is no deal 987654, so it is skipped and the subscriber hears a size of 1.
    offer({{11, 100}, {987654, 100}});
    bonuses.UpdateTemporaryDeals({{11, 200}, {12, 100}});
    // Deal 11 is already known; its time moves from 100 to 200 instead of a second entry
    // appearing.
    EXPECT_EQ(bonuses.TemporaryDeals().front().DealExpirationTime, CustomDate::ToDateTime(200));
    EXPECT_EQ(bonuses.GetTempDeals(IapType::Credit).size(), 2U);
    offer({});
    EXPECT_TRUE(bonuses.TemporaryDeals().empty());
    // Emptying the list is not announced, or a 0 would follow.
    EXPECT_THAT(heard, ElementsAre(1, 2));

    SocialsChangedDTO socials;
    // The value 1 marks a channel as joined, while 0 lists it as not joined.
    socials.Socials = OrderedMap<std::uint8_t, std::uint8_t>{{5, 1}, {6, 0}};
    CustomNetwork::OnEvent(CustomEventCode::SocialsChanged, ServerOperationMapper::ToDictionary(socials));
    EXPECT_TRUE(bonuses.GetJoinedSocial(UserAction::JoinDiscord));
    EXPECT_FALSE(bonuses.GetJoinedSocial(UserAction::JoinFaceBook));
}

TEST_F(UserPartsTest, OnlyARealPurchaseMakesAPayingPlayer) {
    UserPurchases purchases;
    EXPECT_FALSE(purchases.HasAnyPurchase());
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->ReferencePriceUSD == Decimal()) {
            // A single product with a price of zero is enough; owning it must not count as a
            // purchase.
            purchases.UpdatePurchaseHistory({std::make_shared<PurchaseHistoryDTO>(PurchaseHistoryDTO{id, 0})});
            break;
        }
    EXPECT_FALSE(purchases.HasAnyPurchase());
    // This id has no row in the table, hence no price that could mark it as free, and it counts.
    purchases.UpdatePurchaseHistory({std::make_shared<PurchaseHistoryDTO>(PurchaseHistoryDTO{987654, 0})});
    EXPECT_TRUE(purchases.HasAnyPurchase()) << "old products count too";
}

TEST_F(UserPartsTest, CohortTextsSplitAtTheLastUnderscore) {
    using Pair = std::pair<std::string, std::string>;
    EXPECT_EQ(UserCohort::TryParseCohortFullName("ab_x_B_2"), Pair("ab_x_B", "2"));
    // These lack, in turn, any text, an underscore, a part before it and a part after it.
    for (const char* wrong : {"", "abc", "_B", "ab_x_"})
        EXPECT_EQ(UserCohort::TryParseCohortFullName(wrong), std::nullopt) << wrong;
}

TEST_F(UserPartsTest, ACachedValueIsComputedWhenRead) {
    int asked = 0;
    CachedValue<int> value;
    value.AddUpdateCallback({this, [&] { return ++asked; }}).AddUpToDateTime(TimeSpan::FromSeconds(60));
    EXPECT_EQ(asked, 0);
    // Both reads share one computation, 1 + 1. Computing again on the second read would give 1 +
    // 2.
    EXPECT_EQ(value.Value() + value.Value(), 2);
    EXPECT_TRUE(value.IsUpToDate());
    // Marking only drops the freshness; the callback runs at the next read, which then returns 2.
    value.MarkOutdated();
    EXPECT_FALSE(value.IsUpToDate());
    EXPECT_EQ(value.Value(), 2);
}

TEST_F(UserPartsTest, OnlyAdministratorsGetTheAdminTools) {
    using Tools = AdminTools::AdminToolsType;
    // Sets the build flag and the player's level, then lists the permitted tools in the order of
    // the enumeration. Each name is followed by a space, hence the one at the end of the expected
    // texts. The flag is global, so every call sets it anew.
    const auto allowed = [](UserAuthorizationLevel level, bool isProduction) {
        Constant::Build().isProduction = isProduction;
        UserInfoResponse player = Player(7);
        player.AuthorizationLevel = level;
        Tell(player);
        std::string names;
        for (const Tools type : Enumeration::Values<Tools>())
            if (AdminTools::AdminToolsAllowed(type)) names += Enumeration::Name(type) + " ";
        return names;
    };
    EXPECT_FALSE(AdminTools::AdminToolsAllowed(Tools::HiddenPanels));
    // The Admin level opens nothing, even outside production; in these cases it is Developer that
    // does.
    EXPECT_EQ(allowed(UserAuthorizationLevel::Admin, false), "");
    EXPECT_EQ(allowed(UserAuthorizationLevel::Developer, true), "Campaign HiddenPanels TimedSpecialDealSpeedUp ");
    // Outside production, Tournament and Aging are added to the three tools allowed above.
    EXPECT_EQ(allowed(UserAuthorizationLevel::Developer, false),
              "Tournament Campaign HiddenPanels TimedSpecialDealSpeedUp Aging ");
}

}
}
