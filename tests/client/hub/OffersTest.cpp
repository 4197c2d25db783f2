/*
 * Checks when the hub's offer buttons appear and which product they show. The tests change the
 * player's bonuses directly and look at the button straight afterwards, without running the world,
 * so the buttons have to follow the change itself rather than a later frame.
 */
#include "client/hub/views/MainScreenBonusOTPFighterButton.h"
#include "client/hub/views/MainScreenOfferButton.h"
#include "client/player/UserData.h"
#include "client/shop/ShopHooks.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/tables/IapGSI.h"

#include "base/core/CustomDate.h"
#include "base/core/Files.h"
#include "shared/data/Storage.h"
#include "support/Folders.h"

namespace tolvex {
namespace {

STAND_IN_FOR(IsStoreReady, [] { return true; });

struct OffersTest : WidgetsTest {
    OffersTest() { Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1); }

    template<class T>
    static T& MakeOffer(const std::string& component) {
        // Builds the button from the offer's layout and adds the component under test to it.
        return Parse<T>("Offer: { use: GUI/ScreenElements/MainElements/Offer, also: { " + component + " } }");
    }
    // Two products of the given type.
    static std::pair<std::int32_t, std::int32_t> ProductsOf(IapType type) {
        std::vector<std::int32_t> ids;
        for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values())
            if (row->Type == type) ids.push_back(id);
        // Fails with an exception if the table has fewer than two products of the type.
        return {ids.at(0), ids.at(1)};
    }
    static void Offer(std::int32_t iap, std::int32_t seconds) {
        // The end is given in server time, counted in seconds from now.
        UserController::UserBonuses().UpdateTemporaryDeals(
            {{iap, CustomDate::ToCustomDate(CustomDate::ServerNow()) + seconds}});
    }
};

TEST_F(OffersTest, ShowsTheOfferThatEndsFirst) {
    const auto [first, second] = ProductsOf(IapType::SpecialDeal);
    auto& button = MakeOffer<MainScreenOfferButton>("MainScreenOfferButton: { offer: SpecialDeal }");
    EXPECT_FALSE(button.Object().ActiveSelf());
    Offer(first, 3600);
    // Added last but ending first: 60 seconds are left against 3600. The button has to go by the
    // end, not by the order of arrival.
    Offer(second, 60);
    EXPECT_TRUE(button.Object().ActiveSelf());
    EXPECT_EQ(button.ShownIap(), second);
    UserController::UserBonuses().RemoveTemporaryDeal(second);
    EXPECT_EQ(button.ShownIap(), first) << "the remaining offer is shown";
    UserController::UserBonuses().RemoveTemporaryDeal(first);
    EXPECT_FALSE(button.Object().ActiveSelf());
}

TEST_F(OffersTest, AnEarnedBonusFighterCanBeClaimedLater) {
    struct Case {
        int daysSinceOnboarding;
        BonusFighterClaimState claim;
        bool isOffered;
    };
    using enum BonusFighterClaimState;
    auto& button = MakeOffer<MainScreenBonusOTPFighterButton>("MainScreenBonusOTPFighterButton: {}");
    // An unclaimable fighter is offered on day 0 but no longer on day 9. One that can be claimed
    // is still offered on day 9, and a claimed one is gone even on day 0.
    for (const Case& c :
         {Case{0, Unclaimable, true}, Case{9, Unclaimable, false}, Case{9, Claimable, true}, Case{0, Claimed, false}}) {
        UserController::User()->OnboardCompletionTime =
            CustomDate::ServerNow() - TimeSpan::FromDays(c.daysSinceOnboarding);
        // Set after the date, so that the button decides with both values of the case.
        UserController::UserBonuses().SetBonusFighterClaimState(c.claim);
        EXPECT_EQ(button.Object().ActiveSelf(), c.isOffered) << c.daysSinceOnboarding << " days";
    }
}

}
}
