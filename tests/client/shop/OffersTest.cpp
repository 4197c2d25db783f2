/*
 * Checks when offers pop up by themselves and how the shop treats single products. The turn and
 * the delays are tested on a small handler that records the offers it would show. The other tests
 * call OpenShop first, because they look products up in the controller that it fills. All of them
 * run on a frozen clock and move it forward where a delay or a period has to pass.
 */
#include "base/core/DeviceClock.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/analytics/IAnalyticsProvider.h"
#include "client/player/CohortsABTestingController.h"
#include "client/player/GameMoments.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserPurchases.h"
#include "client/shop/offers/OffersHandler.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Shop.h"
#include "shared/tables/IapGSI.h"
#include "support/GameClient.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

// Three offers shown in turn, each once a day.
struct Shelf : OffersHandler {
    // Mutable because ShowOfferPopup is const in the base class. It takes the place of a real
    // popup and keeps the ids in the order shown.
    mutable std::vector<std::int32_t> shown;

    IapType OfferType() const override { return IapType::Credit; }
    IAPController::List GetAvailableToShowIAPs() const override {
        return {std::make_shared<IAPData>(11), std::make_shared<IAPData>(12), std::make_shared<IAPData>(13)};
    }
    TimeSpan OfferTypeStartShowingDelay() const override { return TimeSpan::FromMinutes(5); }
    TimeSpan NotShowSameOfferPeriod() const override { return TimeSpan::FromDays(1); }
    OfferPointer createOfferDataToShow(const IAPPointer& iap) const override {
        return std::make_shared<SpecialDealOfferData>(iap, std::nullopt);
    }
    void ShowOfferPopup(const OfferPointer& offer) const override { shown.push_back(offer->BundleData->ID); }
    bool ShowNext() { return ShowAvailablePopupOffer(false); }
};

struct OffersTest : GameClient {
    OffersTest() {
        Login("newcomer");
        DeviceClock::Freeze(DateTime::UtcNow());
    }
    ~OffersTest() override { DeviceClock::Release(); }

    // The login batch comes last, when the services and the shop controller are there to take it.
    // A test that logs in as another player has to do so before this call, since the batch is
    // asked for whoever is logged in.
    void OpenShop() {
        VekServiceRegistar::RegisterAndRunAllServices();
        CohortsABTestingController::Init();
        IAPController::Get().Initialize();
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
    }
};

TEST_F(OffersTest, AreShownInTurnOnceADayEvenAfterARestart) {
    {
        // This handler is gone at the end of the block, so the next one can know only from outside
        // itself that 11 was shown.
        Shelf before;
        EXPECT_FALSE(before.ShowNext()) << "the player just logged in";
        // The start delay of 5 minutes is 300 seconds, and none of it has passed yet.
        EXPECT_NEAR(before.SecondsLeftToReadyToShow(), 300, 5);
        DeviceClock::Advance(TimeSpan::FromMinutes(5));
        EXPECT_TRUE(before.ShowNext());
        EXPECT_THAT(before.shown, testing::ElementsAre(11));
    }
    Shelf shelf;
    // A new handler waits for its start delay again.
    DeviceClock::Advance(TimeSpan::FromMinutes(5));
    // Shows 12 and 13, then stops at the third call, since 11 was shown only 5 minutes ago. The
    // size limit ends the loop if the offers should never run out.
    while (shelf.ShowNext() && shelf.shown.size() < 5) {
    }
    EXPECT_THAT(shelf.shown, testing::ElementsAre(12, 13));
    EXPECT_EQ(shelf.GetNextOfferToShow(), nullptr);
    // There was no next offer a line above, so forcing one also passes over the rule of once a
    // day.
    shelf.SetReadyToShowOfferNow();
    EXPECT_TRUE(shelf.ShowNext()) << "a forced offer has no delay";
    DeviceClock::Advance(TimeSpan::FromDays(1));
    EXPECT_TRUE(shelf.GetNextOfferToShow());
}

TEST_F(OffersTest, ADealThatThePlayerOpenedDoesntAppearByItself) {
    Login("veteran");
    OpenShop();
    std::vector<std::int32_t> deals;
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
        if (row->Type == IapType::MJDeal) deals.push_back(id);
    // Both deals run for one more hour, so neither is held back because its time is over.
    const std::int32_t end = CustomDate::ToCustomDate(CustomDate::ServerNow()) + 3600;
    UserController::UserBonuses().UpdateTemporaryDeals({{deals.at(0), end}, {deals.at(1), end}});
    // Every deal of this type can be bought, which leaves the earlier opening as the difference
    // between the first two.
    for (const std::int32_t deal : deals)
        IAPController::Get().GetIAPById(deal)->CurrentPurchaseState = PurchaseState::Available;
    SpecialOffersController::Open(deals[0]);
    EXPECT_FALSE(SpecialOffersController::ShowDealNow(deals[0]));
    EXPECT_TRUE(SpecialOffersController::ShowDealNow(deals[1]));
}

TEST_F(OffersTest, AnExpiredSubscriptionCanBeRenewed) {
    OpenShop();
    IAPController& shop = IAPController::Get();
    const IAPPointer month = shop.GetIAPById(41);
    const std::int32_t now = CustomDate::ToCustomDate(CustomDate::ServerNow());
    // The purchase is 30 days less 60 seconds old, that is 2,591,940 seconds. The subscription has
    // a minute left, and the 62 seconds below end it with 2 to spare.
    UserController::UserPurchases().UpdatePurchaseHistory(
        {std::make_shared<PurchaseHistoryDTO>(PurchaseHistoryDTO{month->ID, now - 30 * 86400 + 60})});
    EXPECT_FALSE(month->AnyPurchasesRemaining());
    DeviceClock::Advance(TimeSpan::FromSeconds(62));
    // The clock alone isn't enough here: the world runs for a moment before the product is asked
    // again.
    world->Run(0.1);
    EXPECT_TRUE(month->AnyPurchasesRemaining());
}

TEST_F(OffersTest, APersonalDealKeepsItsNameInThePopup) {
    OpenShop();
    constexpr std::int32_t secondChance = 410;
    const IAPPointer deal = IAPController::Get().GetIAPById(secondChance);
    EXPECT_EQ(SpecialDealOfferData(deal, std::nullopt).Title(), deal->Name());
}

// Several offers share one product of the store.
TEST_F(OffersTest, AnOrderReportsItsOfferToAnalytics) {
    OpenShop();
    const IAPPointer month = IAPController::Get().GetIAPById(41);
    // The product id of the store fits several offers, so the order also carries the id of the one
    // that was bought.
    const PurchaseReport report =
        DescribePurchase({.tolvexProduct = {.productId = month->StoreProductID()}, .CapturedIapId = month->ID});
    EXPECT_EQ(report.category, "Subscription");
    EXPECT_TRUE(report.isSubscription);
}

}
}
