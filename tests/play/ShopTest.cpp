/*
 * Plays the shop from the first visit to the delivery of goods, with a server and a payment desk
 * that the tests can delay, silence or make defer a payment. Goods are checked as differences from
 * amounts noted beforehand, so the tests don't depend on what a player starts with. A purchase
 * runs through Order, the payment window and a closing message, and some packs then announce a
 * fighter. Calling Play again restarts the game, which is how the tests check that open orders and
 * unclaimed gifts are picked up. Levers set with Pull stay in force until their count is used up
 * or Pull("{}") clears them.
 */
#include "Watching.h"

#include "base/ui/Picture.h"
#include "base/ui/Pointers.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/UserAdsEcpm.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/player/UserPurchases.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/shop/IAPController.h"
#include "client/shop/IIAPService.h"
#include "client/shop/KeyPackBreakdownController.h"
#include "client/shop/RedeemComebackController.h"
#include "client/shop/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/shop/views/ShopBankItems.h"
#include "client/shop/views/TimedSpecialDealScreen.h"
#include "client/startup/CredentialStorage.h"
#include "client/startup/GameManager.h"
#include "client/training/TrainingHooks.h"
#include "client/vip/VIPController.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/CurrencyInfoPopup.h"
#include "client/widgets/TabsPanel.h"
#include "shared/data/Storage.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace tolvex {
namespace {

constexpr std::int32_t creditPack = 13; // 1,210 credits for 9.99
constexpr std::int32_t dailyGift = 21;
constexpr std::int32_t vaultPack = 31;
// In seconds, as Advance takes it: 24 * 60 * 60.
constexpr std::int32_t oneDay = 86400;

struct ShopTest : PlayedGame {
    // Enters the hub and waits until the shop knows its prices.
    void Play() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym() && IAPController::Get().IsStoreReady(); }));
        world->Run(0.5);
    }
    // A tab's ID is its place in the list from GetTabs, not the value of its type: the third tab
    // in the list has ID 2. The shop must be the current bundle, and the type must be in the list,
    // since the result of the search isn't checked.
    TabElement& TabOf(ShopTabsType tab) {
        const auto tabs = ShopBundlesHelper::GetTabs();
        const auto place = std::ranges::find(tabs, tab, &ShopScreenTabData::Type) - tabs.begin();
        return *ScreensManager::Instance().CurrentBundle()->Tabs()->GetTabByID(static_cast<int>(place));
    }
    // The tab's handler is called directly, so this works for tabs outside the visible part of the
    // bar as well. The shop has to be open already.
    void OpenShop(ShopTabsType tab) {
        TabOf(tab).OnClicked();
        world->Run(0.8);
    }
    // The countdown below the tab's title.
    std::string CountdownOf(ShopTabsType tab) {
        // A tab without a deadline keeps its timer switched off. That gives "", so old text left
        // in the label doesn't count.
        const SceneObject& timer = *TabOf(tab).Object().Find("timer");
        return timer.ActiveSelf() ? timer.GetComponent<ui::Label>()->Text() : "";
    }
    // The rule is evaluated anew at each call, so the answer is current even if the dot on the
    // screen hasn't been redrawn.
    bool HasRedDot(NotificationTypes kind) { return RedDotRule::Find(kind)(); }
    // Counts the entries in the player's history, so a pack that was delivered twice shows up as
    // 2.
    std::size_t Bought(std::int32_t iap) const {
        const auto& history = UserController::UserPurchases().PurchaseHistory();
        return static_cast<std::size_t>(std::ranges::count(history, iap, &PurchaseHistoryDTO::IapId));
    }
    // Asks the payment store and not the player's history. The two can differ: the goods may have
    // arrived while the store still has the order open.
    static bool IsOrderOpen(std::int32_t iap) {
        const auto& store = Service::Get<IIAPService>();
        return store.GetPurchaseStatus(*store.GetProduct(IAPController::Get().GetIAPById(iap)->StoreProductID()))
            .has_value();
    }
    void Order(std::int32_t iap) {
        // Right after a start, the payment desk may still be closing the last order, so the test tries again.
        const auto order = [&] {
            // A popup left from an earlier step could cover the payment window. Each one has to
            // close on Escape, or this loop doesn't end.
            while (PopupSystem::Instance().IsShowingPopup())
                Press(Key::Escape);
            IAPController::Get().BuyProduct(IAPController::Get().GetIAPById(iap), PurchaseLocation::InStore,
                                            ReferrerPurchasePlacement::InStoreTap);
            return StepUntil([&] { return IsShown("PaymentWindow"); }, 15);
        };
        // At most three attempts of up to 15 seconds each. The first success skips the rest, so no
        // second order is placed.
        ASSERT_TRUE(order() || order() || order());
        world->Run(0.4);
    }
    // The first pack brings a fighter, who is announced after the purchase.
    void MeetFighter() {
        // Needs the purchase message to be closed. The fighter's popup stays open at the end, and
        // callers that go on elsewhere close it with Escape.
        ASSERT_TRUE(StepUntil([&] { return Reads("Time to meet your new fighter."); }));
        Press(Key::Enter);
        ASSERT_TRUE(StepUntil([&] { return IsShown("BonusFighterPopup"); }));
        world->Run(0.5);
    }
};

TEST_F(ShopTest, ANewPlayerClaimsTheGiftAndBuysCredits) {
    Play();
    Advance(oneDay + 60);
    Click("credits");
    // Checked before any time has passed since the click: the screen has to be in its place at
    // once, at most one unit from the middle.
    EXPECT_NEAR(ScreensManager::Instance().CurrentScreen()->Object().Position().x, 0, 1) << "the shop isn't there yet";
    world->Run(0.8);
    // Visiting all tabs also marks their offers as seen. The check below, that the red dot for
    // them is gone, depends on this.
    for (const ShopScreenTabData& tab : ShopBundlesHelper::GetTabs()) {
        OpenShop(tab.Type);
        EXPECT_TRUE(IsShown("buy")) << tab.LocalizationString << " is empty";
        Photograph("shop-" + Enumeration::Name(tab.Type));
    }

    using testing::StartsWith;
    EXPECT_THAT(CountdownOf(ShopTabsType::DailySpecialDeals), StartsWith("New deals in "));
    EXPECT_THAT(CountdownOf(ShopTabsType::MonthlySpecialDeals), StartsWith("New deals in "));
    EXPECT_EQ(CountdownOf(ShopTabsType::ClothingSpecialDeals), "");
    EXPECT_FALSE(HasRedDot(NotificationTypes::HolidayEvent)) << "the offers were already seen";

    // On return, the player waits for the clock to synchronize.
    OpenShop(ShopTabsType::DailySpecialDeals);
    // The answer about the time is held back, and losing and regaining the focus makes the game
    // ask for it. The gift is clicked while that request is still open, so the claim has to be put
    // off with a message.
    Pull(R"({"path": "Time", "delay": 1500})");
    Application::Get().SetFocused(false);
    Application::Get().SetFocused(true);
    ClickWithin("gift", "button");
    EXPECT_TRUE(Reads("we are setting the clock"));
    Photograph("shop-clock");
    PopupSystem::Instance().HideMessagePopup();
    Pull("{}");
    ASSERT_TRUE(StepUntil([] { return !GameManager::Instance().IsSyncingTime(); }));

    // The red dot disappears and returns together with the daily gift.
    EXPECT_TRUE(HasRedDot(NotificationTypes::ClaimableFreeDailyDeal));
    ClickWithin("gift", "button");
    world->Run(0.5);
    Photograph("shop-gift");
    Click("BuyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    // The free gift goes through the same history as paid packs, under its own product number.
    EXPECT_EQ(Bought(dailyGift), 1U);
    Photograph("shop-gift-taken");
    Click("closeButton");
    EXPECT_FALSE(HasRedDot(NotificationTypes::ClaimableFreeDailyDeal));
    Advance(oneDay);
    EXPECT_TRUE(HasRedDot(NotificationTypes::ClaimableFreeDailyDeal));

    // Cancels first, then pays.
    const std::int32_t before = Owned(CurrencyType::Credits);
    Order(creditPack);
    Photograph("shop-payment");
    Click("cancel");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    EXPECT_TRUE(Reads("Purchase cancelled."));
    Photograph("shop-cancelled");
    Click("closeButton");
    Order(creditPack);
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    EXPECT_EQ(Owned(CurrencyType::Credits), before + 1210);
    Photograph("shop-credits");
    Click("closeButton");

    // 100 points give two VIP levels.
    EXPECT_EQ(VIPController::GetUserVIPLevel(), 2);
    // The two levels are announced one after the other, each with its progress first. A longer
    // limit is used because the second waits for the first to be closed.
    for (const char* level : {"VIP 1", "VIP 2"}) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("VipUnlockProgressPopup"); }, 30));
        Press(Key::Escape); // skips the progress, but not the new level
        ASSERT_TRUE(StepUntil([&] { return IsShown("VipUnlockedPopup") && Reads(level); }, 30));
        Photograph("vip-reached");
        Click("okay");
    }
    std::vector<std::string> perks;
    for (const VipRewardData& perk : VIPController::GetPerks(2))
        perks.push_back(perk.Name() + ": " + perk.ValueText());
    EXPECT_EQ(perks.front(), "Training Queue: Active") << "new, and not in the list of the usual perks";
    EXPECT_EQ(perks.back(), "VIP 1 badge: VIP 1");
    // Level 4 is two above the player's own, so the page names level 3 as the condition. One step
    // back shows the rewards of level 3.
    VIPController::OpenVIPScreen(4);
    world->Run(0.5);
    EXPECT_TRUE(Reads("Reach VIP 3 first"));
    Photograph("vip-far");
    Click("previous");
    world->Run(0.5);
    EXPECT_TRUE(Reads("Exclusive Equipment\n45,000 cash\n60 credits"));
    Photograph("vip-machine");
    const std::size_t opened = ScreensManager::Instance().StackedBundles();
    VIPController::OpenVIPScreen(2); // a new level can be reached, and announced, on this screen
    // The VIP page is already open, so opening it again has to reuse it. Otherwise the player
    // would have to go back once for each announcement.
    EXPECT_EQ(ScreensManager::Instance().StackedBundles(), opened);
    Click("barStartBadge"); // the player's own level
    Click("previous");
    world->Run(0.5);
    Photograph("vip");
    Click("claimButton");
    // From the player's own level 2, one step back leads to level 1. Claiming it leaves just level
    // 2 open and adds 20 credits: 1,210 from the pack and 20 from the reward make 1,230.
    ASSERT_TRUE(StepUntil([&] { return VIPController::GetUnclaimedVIPLevels() == std::vector<std::int32_t>{2}; }));
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Credits) == before + 1230; }, 5));
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(Driver::Find("vipLevelBadge")->FindDeepChild("levelLabel")->GetComponent<ui::Label>()->Text(), "2");
}

TEST_F(ShopTest, TheVaultIsOfferedAtTheFirstHubEvenIfTheServerIsSlow) {
    OpenWorld();
    Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
    // Written before the start, so that the game signs in as this prepared player instead of
    // creating a new one.
    CredentialStorage::Write("DeviceId", "veteran");
    // The vault depends on this answer. It comes late once, so the first popup in the hub has to
    // wait for it instead of letting another offer go first.
    Pull(R"({"path": "GameRequest/GetPurchasePathStatus", "times": 1, "delay": 2000})");
    StartAgreed();
    SpecialOffersController::SetOffersWanted(true);
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && PopupSystem::Instance().IsShowingPopup(); }, 90));
    EXPECT_TRUE(IsShown("VaultRaidPopup"));
}

TEST_F(ShopTest, AnOfferAppearsOnceAndWaitsForItsTurn) {
    OpenWorld();
    CredentialStorage::Write("DeviceId", "veteran");
    Play();
    const auto isVaultKnown = [] {
        return KeyPackBreakdownController::Get().HasStepWithoutPurchase(IAPController::Get().GetIAPById(vaultPack));
    };
    ASSERT_TRUE(StepUntil(isVaultKnown, 10)); // the game doesn't offer the vault earlier
    SpecialOffersController::SetOffersWanted(true);
    OfferAfterLevelUp(); // there is no such offer, so the next one may appear immediately
    // Both offers below are requested while this message is open. They have to queue up behind it
    // instead of covering it or getting lost.
    PopupSystem::Instance().ShowMessagePopup("He is busy.");
    SpecialOffersController::TryToShowOffer();
    SpecialOffersController::GetOfferHandler(IapType::MJDeal)->Propose(IAPController::Get().GetIAPById(441));
    world->Run(1);
    const auto isOffered = [&] { return IsShown("VaultRaidPopup") || IsShown("DealsPackPopup"); };
    EXPECT_FALSE(isOffered());
    PopupSystem::Instance().HideMessagePopup();
    // The offer is caught between the closing of the message and its own appearance. A check made
    // just once, when the message closes, would let it appear over the lesson.
    world->Run(0.2); // the offer is about to appear
    Service::Get<IDialogueService>().Show(
        {.text = "Listen first.", .blockOtherActions = true, .isConfirmBtnActive = true});
    world->Run(1.5);
    EXPECT_FALSE(isOffered()) << "it doesn't interrupt a lesson";
    ASSERT_NO_FATAL_FAILURE(Click("confirmButton"));
    ASSERT_TRUE(StepUntil(isOffered, 10)) << SpecialOffersController::StateDebugString();
    Photograph("offer");
    PopupSystem::Instance().CurrentShowingPopup()->CloseOnBackButton();
    ASSERT_TRUE(StepUntil([&] { return IsShown("MJDealPopup"); }, 5)) << "it waited behind the first offer";
    PopupSystem::Instance().CurrentShowingPopup()->CloseOnBackButton();
    // Asked for again right after two offers, so the request must be held back. Opening offers by
    // number, as the loop below does, isn't subject to the pause.
    SpecialOffersController::TryToShowOffer();
    world->Run(2);
    EXPECT_FALSE(isOffered()) << "the next offer comes after a pause";

    struct Kind {
        std::int32_t iap;
        const char* popup;
    };
    for (const auto& [iap, popup] :
         {Kind{441, "MJDealPopup"}, Kind{420, "SpecialDealPopup"}, Kind{460, "SpecialDealPopup"}}) {
        SpecialOffersController::Open(iap);
        EXPECT_TRUE(StepUntil([&] { return IsShown(popup); })) << iap;
        world->Run(0.5);
        Photograph("offer-" + std::to_string(iap));
        PopupSystem::Instance().CurrentShowingPopup()->CloseOnBackButton();
        world->Run(0.5);
    }
    // For players who can't buy a vault pack step by step.
    PopupSystem::Instance().Show(Popups::OTPPackPopup, OfferPointer(std::make_shared<OTPOfferData>(
                                                           IAPController::Get().GetIAPById(vaultPack), std::nullopt)));
    world->Run(0.5);
    Photograph("offer-vault");
}

// Somebody else approves the purchase while the player is away.
TEST_F(ShopTest, ADeferredPurchaseArrivesLater) {
    Play();
    const std::int32_t before = Owned(CurrencyType::Credits);
    Pull(R"({"payment": "Deferred"})");
    Order(creditPack);
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    // The closing message has come, but nothing has been delivered. An order waiting for approval
    // must not count as paid.
    EXPECT_EQ(Owned(CurrencyType::Credits), before);
    Click("closeButton");
    // Order can't be used for this, because it waits for a payment window. While the first order
    // is open, the game has to answer with a message instead.
    const auto buyAgain = [] {
        IAPController::Get().BuyProduct(IAPController::Get().GetIAPById(creditPack), PurchaseLocation::InStore,
                                        ReferrerPurchasePlacement::InStoreTap);
    };
    buyAgain();
    EXPECT_TRUE(
        StepUntil([&] { return Reads("Somebody has to agree to this purchase. You get it as soon as they do."); }));
    // The restart loses what the client remembered about the reason for the wait. The message is
    // therefore a more general one, but it still must not say that the purchase failed.
    Play(); // now only the payment desk knows the order
    buyAgain();
    EXPECT_TRUE(StepUntil([&] { return Reads("Your last purchase is still on its way."); }));
    EXPECT_FALSE(Reads("Not bought"));
    // The approval comes while the game is closed, so the goods have to be delivered by the next
    // start without any action by the player.
    Advance(oneDay);
    Play();
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Credits) == before + 1210; }, 20));
}

// All steps of a path, including the pack bought in the middle, add up to the contents of the pack.
TEST_F(ShopTest, TheVaultPathGivesTheWholePack) {
    // Turns the second step of the path into a video, which the loop below meets at step 1,
    // counted from 0.
    server.StartAnew(R"({"tutorialDone": true, "values": {"PurchasePaths": {"2": {"Type": "Ad"}}}})");
    Play();
    const ItemIdCounts contents = IAPController::Get().GetIAPById(vaultPack)->ContainedCurrencies();
    std::vector<std::int32_t> before;
    for (const ItemIdCount& item : contents)
        before.push_back(Owned(item.ItemId));

    // The vault button updates when the player's test groups change and when the hub opens.
    SceneObject* const way = Driver::Find("vault");
    ASSERT_TRUE(way);
    // Hidden by hand, so that it can become visible again only through the event raised next. This
    // is done once for each of the two triggers.
    way->SetActive(false);
    CohortsABTestingController::OnCohortsApplied().RaiseEach();
    EXPECT_TRUE(way->ActiveSelf());
    way->SetActive(false);
    ScreensManager::Instance().currentScreenChanged.RaiseEach(Screens::Main);
    EXPECT_TRUE(way->ActiveSelf());
    world->Run(0.5);

    Click("vault");
    ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); }));
    Photograph("vault-path");
    // The game loses the first response, but shows the next step.
    Pull(R"({"path": "GameRequest/ClaimPurchasePathNode", "times": 1, "body": ""})");
    // The path has seven steps. Each ends in one of three ways: a gift message, a video followed
    // by a gift message, or a payment followed by the fighter.
    for (int step = 0; step < 7; ++step) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); })) << "step " << step;
        Click("claimButton");
        ASSERT_TRUE(StepUntil(
            [&] { return IsShown("okayButton") || IsShown("PaymentWindow") || IsShown("AdvertisementWindow"); }));
        if (step == 1) {
            WatchToItsEnd(*this);
            ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        }
        world->Run(0.5);
        if (IsShown("PaymentWindow")) {
            ClickWithin("PaymentWindow", "buy");
            ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
            Photograph("vault-bought");
            Click("closeButton");
            ASSERT_NO_FATAL_FAILURE(MeetFighter());
            Press(Key::Escape); // the fighter waits, and the path is still open below
        } else {
            Click("okayButton");
        }
        world->Run(0.5);
    }
    EXPECT_FALSE(IsShown("claimButton")) << "everything is claimed";
    // Each amount may differ from the promised one by up to 2, so 998 to 1,002 would pass for
    // 1,000. The loop relies on both lists having the same order.
    for (std::size_t i = 0; i < contents.size(); ++i)
        EXPECT_NEAR(Owned(contents[i].ItemId) - before[i], contents[i].Count, 2) << contents[i].ItemId;
}

// Only gifts come before the purchase. Those after it wait, also after the vault has closed.
TEST_F(ShopTest, APackComesWithGiftsAndWithoutVideos) {
    OpenWorld();
    // Written before Play, so that the player's test groups are in effect from the start. The
    // expectation after the four days depends on them.
    Files::Write(server.Folder() / "settings.json", R"({"tutorialDone": true,
        "cohorts": ["ab_individual_package_test_B", "ab_key_pack_breakdown_test_B"]})"); // here the vault closes
    Play();
    UserController::UserAdsEcpm()->AddTrackedEcpm(1); // the game shows such players more videos than others
    // Three gifts in a row. The wait for okayButton fails if a payment window or a video comes
    // instead. It runs once before the purchase and once after it, which with the pack itself
    // makes the seven steps.
    const auto collect = [&] {
        for (int gift = 0; gift < 3; ++gift) {
            ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); })) << gift;
            Click("claimButton");
            ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); })) << gift;
            Click("okayButton");
            world->Run(0.5);
        }
    };
    Click("vault");
    ASSERT_NO_FATAL_FAILURE(collect());
    Photograph("vault-for-sale");
    Click("claimButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("PaymentWindow"); }));
    world->Run(0.4);
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    Click("closeButton");
    ASSERT_NO_FATAL_FAILURE(MeetFighter());
    Press(Key::Escape);
    Press(Key::Escape); // closes the path
    world->Run(0.5);
    Click("credits");
    world->Run(0.8);
    OpenShop(ShopTabsType::OneTimePurchase);
    // The purchase has brought a new VIP level, whose popup covers the shop and would hide the
    // card checked next.
    ASSERT_TRUE(StepUntil([&] { return IsShown("VipUnlockedPopup"); }, 30));
    Click("okay");
    world->Run(0.5);
    // The pack is paid, but the three gifts after it are still unclaimed. The card must offer them
    // and not show the pack as finished.
    EXPECT_TRUE(Reads("Collect"));
    EXPECT_FALSE(Reads("Collected"));
    Photograph("vault-shop-bought");

    // The sale has ended by now, but the vault button has to stay until the last three gifts are
    // collected. After that nothing is left behind it, and it has to go.
    Advance(4 * oneDay);
    Play();
    ASSERT_TRUE(StepUntil([&] { return IsShown("vault"); }));
    Click("vault");
    ASSERT_NO_FATAL_FAILURE(collect());
    EXPECT_FALSE(IsShown("claimButton"));
    Press(Key::Escape);
    world->Run(0.5);
    EXPECT_FALSE(IsShown("vault")) << "the other packs are no longer for sale";
}

TEST_F(ShopTest, KeysOpenTheChestAlsoAfterTheVaultHasClosed) {
    OpenWorld();
    Files::Write(server.Folder() / "settings.json",
                 R"({"tutorialDone": true, "cohorts": ["ab_individual_package_test_B"]})");
    Play();
    const auto isOpen = [] { return ShopBundlesHelper::IsShopTabEnabled(ShopTabsType::OneTimePurchase); };
    // Two packs bring two keys, and with the one that every player has, the chest needs no more.
    // The other packs stay unbought.
    for (const std::int32_t pack : {vaultPack, vaultPack + 1}) { // every player has the third key
        ASSERT_NO_FATAL_FAILURE(Order(pack));
        ClickWithin("PaymentWindow", "buy");
        ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
        Click("closeButton");
        if (pack == vaultPack) ASSERT_NO_FATAL_FAILURE(MeetFighter());
    }
    Advance(4 * oneDay);
    Play();
    // The tab stays although the sale is over, because the keys can still be used. It has no
    // countdown, and it disappears once the chest is open.
    ASSERT_TRUE(isOpen());
    Click("credits");
    world->Run(0.8);
    OpenShop(ShopTabsType::OneTimePurchase);
    EXPECT_EQ(CountdownOf(ShopTabsType::OneTimePurchase), "");
    Photograph("vault-for-keys");
    Click("chest");
    world->Run(0.5);
    Click("BuyButton");
    EXPECT_TRUE(StepUntil([&] { return Reads("The chest is open."); }));
    EXPECT_TRUE(StepUntil([&] { return !isOpen(); }, 5));
}

// The player gets the goods exactly once, and hears of it once, whatever happens between payment and delivery.
TEST_F(ShopTest, ARestartNeverLosesAPaidPurchase) {
    Play();
    struct Case {
        const char* when;
        const char* levers;
    };
    // The cases follow one order through its stages, and in each the connection breaks at a later
    // point. With "silent" nothing comes back at all, while with "sentPart": 0 the request is
    // carried out but none of its answer arrives.
    for (const auto& [when, levers] : {Case{"before the server hears of it", R"({"path": "Purchase", "silent": true})"},
                                       Case{"before its answer comes", R"({"path": "Purchase", "sentPart": 0})"},
                                       Case{"before the order is closed", R"({"path": "Confirm", "silent": true})"},
                                       Case{"before it knows that", R"({"path": "Confirm", "sentPart": 0})"},
                                       Case{"before the desk says so", R"({"payment": "Untold"})"}}) {
        SCOPED_TRACE(when);
        // Noted anew for each case, because the earlier cases have already added their packs.
        const std::int32_t before = Owned(CurrencyType::Credits);
        const std::size_t bought = Bought(creditPack);
        Order(creditPack);
        // Set after the payment window is open, so that placing the order isn't disturbed and just
        // the steps after the payment are hit.
        Pull(levers);
        answersLate = true; // the game repeats the request until it ends
        ClickWithin("PaymentWindow", "buy");
        world->Run(1.5);
        Pull("{}");
        // The restart comes while the purchase is unfinished. The levers have been cleared, so the
        // new start can complete it without further trouble.
        Play();
        EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::Credits) == before + 1210; }, 20))
            << Owned(CurrencyType::Credits) - before;
        world->Run(1);
        EXPECT_TRUE(StepUntil([&] { return !IsOrderOpen(creditPack); }, 10));
        // Checked a second time, after more time and after the order is closed. A double delivery
        // would show as 2,420 credits more instead of 1,210.
        EXPECT_EQ(Owned(CurrencyType::Credits), before + 1210);
        EXPECT_EQ(Bought(creditPack), bought + 1);
        const auto isTold = [&] { return IsShown("closeButton"); };
        ASSERT_TRUE(StepUntil(isTold, 20));
        Click("closeButton");
        world->Run(0.5);
        // Here the full wait has to pass without a message. One that came late would tell the
        // player of the same purchase twice.
        EXPECT_FALSE(StepUntil(isTold, 2)) << "again";
    }
}

TEST_F(ShopTest, TheFirstPackLeadsToItsFighter) {
    constexpr std::int32_t starterPack = 1;
    Play();
    // The player got the first-purchase reward on another device, so it isn't mentioned.
    UserPlayerPrefs::SetString(Constant::PlayerPref::PendingFirstPurchaseRedeemCode, "FIRSTBELL");
    UserController::User()->CodeRewardStatus = CodeRewardStatus::Registered;
    Order(starterPack);
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    Click("closeButton");
    ASSERT_NO_FATAL_FAILURE(MeetFighter());
    Photograph("shop-fighter");
    EXPECT_FALSE(RedeemComebackController::HasPendingFirstPurchaseOffer());
}

TEST_F(ShopTest, SubscriptionsAndPassesStandInOneOrder) {
    EnterGymAs("veteran");
    ASSERT_TRUE(StepUntil([&] { return IAPController::Get().IsStoreReady(); }));
    ScreensManager::Instance().Open(Screens::IAPStore_Subscriptions);
    world->Run(0.5);
    std::vector<std::int32_t> products;
    // Cards that are switched off are left out. The children come in the order of the grid, so
    // ElementsAre checks both the order and that no card is missing or added.
    for (const SceneObject* card : Driver::Find("grid")->Children())
        if (card->ActiveSelf()) products.push_back(card->GetComponent<IAPStoreElement>()->IapData()->ID);
    EXPECT_THAT(products, testing::ElementsAre(IAPController::AdsRemoveIAPID, 41, 42, 43, 451, 452));
}

// The currency's picture is loaded only now.
TEST_F(ShopTest, ACurrencyTipBlocksNothing) {
    OpenWorld();
    Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
    CredentialStorage::Write("DeviceId", "veteran");
    Play();
    ScreensManager::Instance().Open(Screens::IAPStore_Subscriptions);
    world->Run(1);
    std::vector<CurrencyCountDisplay*> amounts;
    for (auto* amount : world->FindComponents<CurrencyCountDisplay>()) {
        const Vector2 place = Driver::PlaceOf(amount->Object());
        // A display can be tappable and still lie under something else or outside the view. Just
        // those that a pointer would really hit at their own place are kept.
        if (amount->IsTappable() && ui::Pointers::Get().ObjectAt(place) == &amount->Object()) amounts.push_back(amount);
    }
    ASSERT_GT(amounts.size(), 1U);
    // Gives the object that the open tip explains, or null if no tip is open. One call thus
    // answers both whether there is a tip and whose it is.
    const auto explained = [] {
        const auto* const tip = PopupSystem::Instance().GetPopup<CurrencyTipPopup>();
        return tip && tip->IsActive() ? tip->Subject().icon.Get() : nullptr;
    };
    SceneObject& first = amounts.front()->Object();
    SceneObject& last = amounts.back()->Object();
    Click(first);
    EXPECT_EQ(explained(), &first);
    EXPECT_GT(Driver::PlaceOf(*Driver::Find("learnMore")).y, 0) << "the whole tip is visible";
    Photograph("currency-tip");
    Click(last);
    EXPECT_EQ(explained(), &last) << "the tip moves to the next tap";
    Photograph("currency-tip-moved");
    Click(last);
    // A second tap on the same amount closes the tip, while a tap on another one moves it.
    EXPECT_FALSE(explained());

    // The mouse is moved by hand because the button has to stay down during the movement. Each
    // move gets its own frame, so that the list sees a drag and not a single jump.
    Click(first);
    Input& input = Process::Get<Input>();
    const Vector2 before = Driver::PlaceOf(first);
    input.MoveMouse(Driver::PlaceOf(last));
    world->Step(1.0 / 60);
    input.Press(MouseButton::Left);
    for (int i = 0; i < 10; ++i) {
        world->Step(1.0 / 60);
        input.MoveMouse(input.MousePosition() - Vector2{15, 0});
    }
    world->Step(1.0 / 60);
    EXPECT_FALSE(explained());
    // The mouse travels 10 * 15 = 150 to the left. The list has to follow by more than 50, which
    // leaves room for the part of the way that passes before a drag is recognized.
    EXPECT_LT(Driver::PlaceOf(first).x, before.x - 50) << "the list below follows the drag";
    input.Release(MouseButton::Left);
    world->Step(1.0 / 60);
}

TEST_F(ShopTest, ShowsTheClothesThatWereBought) {
    Play();
    // Fetched before the purchase and used again below, so the loop covers all deals that were on
    // the shelf at the start, including any that buying may remove.
    const auto deals = IAPController::Get().GetAvailableToShowIAPs(IapType::SpecialDeal);
    const auto clothes = std::ranges::find_if(deals, &IAPData::ContainsAssetsOnPurchase);
    ASSERT_NE(clothes, deals.end());
    Order((*clothes)->ID);
    ClickWithin("PaymentWindow", "buy");
    ASSERT_TRUE(StepUntil([&] { return IsShown("closeButton"); }));
    // A loaded picture isn't enough: its parent must also have faded in fully, or the photograph
    // would show it half transparent.
    const auto isSeen = [] {
        const SceneObject* picture = Driver::Find("contentThumbnailTexture");
        return picture && picture->GetComponent<ui::Picture>()->GetTexture() &&
               picture->Parent()->GetComponent<ui::Area>()->Alpha() == 1;
    };
    EXPECT_TRUE(StepUntil(isSeen, 10));
    Photograph("shop-clothes");

    // Clothes that the player owns are no longer on the shelf, except that a bought deal shows when the next one comes.
    Click("closeButton");
    for (const IAPPointer& deal : deals)
        if (deal != *clothes)
            UserController::UserCustomizationAssets().UpdateUnlockedAssets(deal->ContainedAssets(), false);
    Click("credits");
    world->Run(0.8);
    OpenShop(ShopTabsType::ClothingSpecialDeals);
    Photograph("shop-clothes-owned");
    const auto left = TimedSpecialDealScreen::DealsFor(
        ShowingSpecialDealType::Clothing, IAPController::Get().GetAvailableToShowIAPs(IapType::SpecialDeal));
    EXPECT_THAT(left, testing::ElementsAre(*clothes));
}

TEST_F(ShopTest, CashIsBoughtAfterAQuestionWithItsNameAndPrice) {
    EnterGymAs("veteran");
    // Takes the first pack in the table, whatever it is. Name, price and cash are then compared
    // with the values of that pack, so the test holds when the table changes.
    const auto [id, pack] = *Storage::GetGrid<BankItemGSI>()->Values().begin();
    const CashPack purse{id, pack};
    ScreensManager::Instance().Open(Screens::Shop_Item_BankInfoCash, purse);
    world->Run(0.5);
    const std::int32_t cash = Owned(CurrencyType::Cash);
    const std::int32_t credits = Owned(CurrencyType::Credits);
    Click("pay");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); }));
    EXPECT_TRUE(Reads("Buy " + pack->Name() + "?"));
    EXPECT_EQ(Driver::Find("confirmButton")->FindDeepChild("amount")->GetComponent<ui::Label>()->Text(),
              std::to_string(purse.Price()));
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("CashPurchaseCompletePopup"); }));
    EXPECT_EQ(Owned(CurrencyType::Cash), cash + purse.Cash());
    EXPECT_EQ(Owned(CurrencyType::Credits), credits - purse.Price());
}

TEST_F(ShopTest, AnUpdateOfTheServerClosesPagesWithOldPrices) {
    EnterGymAs("veteran");
    // Looks the pack up again at each call. A pack kept from before the restart could go on giving
    // the old price.
    const auto purse = [] { return CashPack{1, Storage::GetGrid<BankItemGSI>()->Get(1)}; };
    ScreensManager::Instance().Open(Screens::Shop_Item_BankInfoCash, purse());
    world->Run(0.5);
    // The settings are changed while the server is down, so it starts with the new price. The
    // client stays open all the time and has to notice the change by itself.
    server.Kill();
    Files::Write(server.Folder() / "settings.json", R"({"values": {"BankItems": {"1": {"Price": "1001_60"}}}})");
    server.Start();
    // Both must hold at once: the new price is loaded, and the page that showed the old one has
    // given way to the gym.
    EXPECT_TRUE(StepUntil([&] { return purse().Price() == 60 && IsInGym(); }));
}

}
}
