/*
 * Checks which deals a shelf lists and what the cards for deals, gifts and growth fund rewards
 * show. The shelf test writes its own small product table, while the card tests load the table
 * file of the build and therefore use real product ids. Those build a widget, give it a product in
 * a chosen state and read its labels or active parts back. Their clock stands still at the current
 * time, so a deal can't run out in the middle of a test.
 */
#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserUnlocks.h"
#include "client/shop/views/GrowthFundScreen.h"
#include "client/shop/views/TimedSpecialDealScreen.h"
#include "client/widgets/WidgetsFixture.h"
#include "shared/tables/IapGSI.h"
#include "support/TableTest.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

struct DealsTest : TableTest {};

TEST_F(DealsTest, EachShelfListsItsOwnDealsInOrder) {
    Add<IapGSI>("key | Type | DisplayLocation | AssetContents | ReferencePriceUSD | AllowedPurchaseCount | SortOrder",
                "1 | SpecialDeal | Daily | | 1.99 | 0 | 1", "2 | SpecialDeal | Daily | | 0.99 | 1 | 3",
                "3 | SpecialDeal | Daily | | 0.99 | 1 | 2", "4 | SpecialDeal | Daily | 5001 | 0 | 1 | 1",
                "5 | SpecialDeal | Daily | 5002 | 3.99 | 1 | 2", "6 | SpecialDeal | Monthly | 5003 | 9.99 | 1 | 4",
                "7 | SpecialDeal | Weekly | 5004 | 5.99 | 1 | 9");
    Load();
    IAPController::List onSale;
    for (std::int32_t id = 1; id <= 7; ++id)
        onSale.push_back(std::make_shared<IAPData>(id));

    struct Case {
        ShowingSpecialDealType shelf;
        std::vector<std::int32_t> deals;
    };
    using enum ShowingSpecialDealType;
    // Daily has 3 and 2 by SortOrder 2 and 3, then 1 in spite of its SortOrder 1, as it is the one
    // with AllowedPurchaseCount 0. A deal with AssetContents leaves the shelf of its location: 7
    // is a weekly deal, yet Weekly is empty. Clothing doesn't follow SortOrder, which would put 4
    // first, and 5 is expected on none of the three shelves.
    for (const auto& [shelf, deals] : {Case{Daily, {3, 2, 1}}, Case{Weekly, {}}, Case{Clothing, {6, 7, 4}}}) {
        std::vector<std::int32_t> found;
        for (const IAPPointer& deal : TimedSpecialDealScreen::DealsFor(shelf, onSale))
            found.push_back(deal->ID);
        EXPECT_EQ(found, deals) << Enumeration::Name(shelf);
    }
}

struct DealCardTest : WidgetsTest {
    DealCardTest() {
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        DeviceClock::Freeze(DateTime::UtcNow());
    }
    ~DealCardTest() override { DeviceClock::Release(); }
};

TEST_F(DealCardTest, OwnedClothesAreNotOffered) {
    int deals = 0;
    for (const auto& [id, row] : Storage::GetGrid<IapGSI>()->Values()) {
        // Rows without contents to own, or outside their time, can't show the effect and are
        // passed over.
        if (row->AssetContents.empty() || !row->IsOngoing()) continue;
        ++deals;
        IAPData deal(id);
        EXPECT_TRUE(deal.IsOngoing()) << row->LocKey;
        UserController::UserCustomizationAssets().UpdateUnlockedAssets(row->AssetContents, false);
        EXPECT_FALSE(deal.IsOngoing()) << row->LocKey;
        // With no purchases left the deal counts as ongoing again, although its clothes are still
        // owned.
        deal.UpdatePurchaseData(0, {});
        EXPECT_TRUE(deal.IsOngoing()) << "bought just now: the card says when the next deal comes";
    }
    // Without this count the test would also pass if the table had no fitting row and the loop
    // checked nothing.
    EXPECT_GE(deals, 3);
}

TEST_F(DealCardTest, SaysWhichContentsAreUsefulOnlyLater) {
    constexpr std::int32_t creditsTokensAndScrolls = 226;
    const IAPData deal(creditsTokensAndScrolls);
    // The text joins the contents that have to wait with a dot and gives their shared condition
    // once, at the end.
    EXPECT_EQ(deal.WhenUseful(), "Reroll tokens · Knowledge scrolls · Useful after chapter 6");
    constexpr std::int32_t scrollsEachDay = 43;
    EXPECT_EQ(IAPData(scrollsEachDay).WhenUseful(), "Knowledge scrolls · Useful after chapter 6");
    const std::vector<Record<UserUnlocksDTO>> open{
        std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(Unlocks::Disciplines), true})};
    UserController::UserUnlocks().UpdateUnlocks(open, true);
    // The same deal object gave a text before the unlock, so WhenUseful must look at the unlocks
    // at each call and can't keep its first answer.
    EXPECT_EQ(deal.WhenUseful(), "");
}

TEST_F(DealCardTest, TellsTheLimitAndTheVipPointsUntilItIsSoldOut) {
    struct Case {
        const char* card;
        std::int32_t iap;
        std::int32_t left;
        std::string limit;
        std::string points;
    };
    // The first number on a card is the allowed count minus what is left: product 22 allows 2 and
    // has 1 left, so 1 is bought, and 460 allows 3 with 2 left, which also gives 1. With 0 left,
    // product 221 loses both its limit and its points.
    for (const auto& [card, iap, left, limit, points] :
         {Case{"SmallDeal", 221, 1, "Bought: 0 / 1", "60"}, Case{"SmallDeal", 22, 1, "Bought: 1 / 2", ""},
          Case{"SmallDeal", 221, 0, "", ""}, Case{"GiftDeal", 21, 1, "Gifts taken: 0 / 1", ""},
          Case{"ClothingDeal", 321, 1, "Bought: 0 / 1", "180"}, Case{"HolidayDeal", 460, 2, "Bought: 1 / 3", "20"},
          Case{"GreatDeal", 420, 1, "", "40"}}) {
        SCOPED_TRACE(card + std::to_string(iap));
        const auto product = std::make_shared<IAPData>(iap);
        product->UpdatePurchaseData(left, {});
        auto& element = Make<IAPStoreElement>(std::string("GUI/Widgets/") + card);
        element.Init(product, {});
        const auto textOf = [&](const char* name) {
            const SceneObject* const object = element.Object().FindDeepChild(name);
            const auto* const label = object ? object->GetComponentInChildren<ui::Label>() : nullptr;
            // A card without this label reads as empty text, so an empty expectation holds both
            // for a missing label and for a blank one.
            return label ? label->Text() : "";
        };
        EXPECT_EQ(textOf("purchaseLimitLabel"), limit);
        EXPECT_EQ(textOf("vipPointsLabel"), points);
    }
}

TEST_F(DealCardTest, ARewardOfTheGrowthFundSaysWhatItNeeds) {
    using enum GrowthFundRewardState;
    struct Case {
        std::int32_t id;
        GrowthFundRewardState state;
        // Names come in the order of the list in the loop, each followed by a space, because the
        // whole text is compared.
        std::string shown; // of the parts below
        const char* word;
    };
    constexpr std::int32_t free = 1;
    constexpr std::int32_t paid = 2;
    for (const auto& [id, state, shown, word] :
         {Case{free, UnlockedUnattained, "claimButtonText ", "Collect"},
          Case{free, Claimable, "claimButtonText claimHighlight redDot ", "Collect"},
          Case{free, Claimed, "claimHighlight claimedSection ", ""},
          Case{paid, LockedUnattained, "lockedSection lockedAttainedSection ", ""},
          Case{paid, LockedAttained, "claimButtonText claimHighlight lockedAttainedSection ",
               "Buy the fund to collect"},
          Case{paid, UnlockedUnattained, "lockedSection ", ""},
          Case{paid, Claimable, "claimButtonText claimHighlight redDot ", "Collect"}}) {
        auto& reward = Make<GrowthFundRewardElement>("GUI/Widgets/GrowthFundReward");
        reward.Init({.id = id, .row = Storage::GetGrid<GrowthFundRewardGSI>()->Get(id), .state = state}, {});
        std::string found;
        for (const char* part : {"claimButtonText", "claimHighlight", "lockedSection", "lockedAttainedSection",
                                 "claimedSection", "redDot"})
            if (reward.Object().Find(part)->ActiveSelf()) found += std::string(part) + " ";
        EXPECT_EQ(found, shown) << id << Enumeration::Name(state);
        // The cases with an empty word are those where claimButtonText is hidden, so there is no
        // text to check.
        if (*word) EXPECT_EQ(TextOf(reward, "claimButtonText"), word);
    }
}

TEST_F(DealCardTest, TheFirstGiftUnlocksWhileShown) {
    constexpr std::int32_t dailyGift = 21;
    const TimeSpan locked = Storage::GetGrid<IapGSI>()->Get(dailyGift)->InitiallyLockedDuration().value();
    // Puts the end of the lock 5 seconds ahead. With a lock of 3600 seconds, for example, the
    // onboarding would have ended 3595 seconds ago.
    UserController::User()->OnboardCompletionTime = CustomDate::ServerNow() - locked + TimeSpan::FromSeconds(5);
    auto& card = Make<IAPStoreElement>("GUI/Widgets/GiftDeal");
    card.Init(std::make_shared<IAPData>(dailyGift), {});
    world.Run(0.1);
    const SceneObject& button = *card.Object().FindDeepChild("button");
    EXPECT_FALSE(button.ActiveSelf());
    DeviceClock::Advance(TimeSpan::FromSeconds(6));
    // The card isn't initialized again. One second after the lock ends it has to show the button
    // by itself while the world runs.
    world.Run(1.1);
    EXPECT_TRUE(button.ActiveSelf());
}

}
}
