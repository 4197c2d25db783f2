/*
 * Fills the widget that lists the content of a bundle and reads the amounts back from its labels,
 * in display order. The tests cover sorting, the animation of a bonus, and the replacement of
 * owned clothes by currency, which changes the lists before they are shown.
 */
#include "base/ui/Sprite.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct BundleContentTest : WidgetsTest {
    BundleContentDisplay& bundle = Make<BundleContentDisplay>("GUI/Widgets/BundleContent");

    // Joins the amounts with a space after each, so an empty bundle gives an empty string.
    std::string Shown() const {
        std::string amounts;
        for (const auto* item : bundle.Object().GetComponentsInChildren<PackageContentListItem>())
            amounts += TextOf(*item, "thing/contentNameLabel") + " ";
        return amounts;
    }
};

TEST_F(BundleContentTest, ShowsTheMostValuableItemLastAndOmitsNone) {
    const ItemIdCount items[] = {{CurrencyType::VipPoints, 5},
                                 {CurrencyType::Credits, 40},
                                 {CurrencyType::Keys, 0},
                                 {CurrencyType::Cash, 300},
                                 {CurrencyType::Trophies, 2}};
    bundle.ShowContent({}, CurrencyDataCollection::Create(items));
    // The order depends on the currency, not on the amount: 5 VIP points come after 300 cash. The
    // keys are left out because their count is zero.
    EXPECT_EQ(Shown(), "300 2 40 5 ");
    bundle.ShowContent({}, CurrencyDataCollection::Empty());
    // The old entries are counted only after a frame has passed, which gives them time to go.
    world.Step(Frame);
    EXPECT_EQ(Shown(), "");
}

TEST_F(BundleContentTest, ABonusIsAddedWithAnAnimation) {
    const ItemIdCount items[] = {{CurrencyType::Cash, 100, 20}, {CurrencyType::Keys, 1}};
    bundle.ShowContent({}, CurrencyDataCollection::Create(items));
    int ends = 0;
    bundle.Pop({&bundle, [&] { ++ends; }});
    EXPECT_EQ(Shown(), "100 1 ");
    world.Run(2.5); // 0.5 s before, 1.5 s for the bonus, 0.2 s for the other
    EXPECT_EQ(Shown(), "120 1 ");
    // The animations take 2.2 s in total, but the callback comes a little later, between 2.5 and 3
    // s.
    EXPECT_EQ(ends, 0);
    world.Run(0.5);
    EXPECT_EQ(ends, 1);
}

// The server pays the price of clothes that the player already owns.
TEST_F(BundleContentTest, ARewardShowsThePriceOfOwnedClothes) {
    ZeroAssetDatabaseDTO database;
    for (const std::int32_t id : {1, 2})
        database.AssetEntries.push_back({.Id = id, .Published = true, .CreditPrice = 70});
    AssetsDatabase::SetCatalogue(std::make_shared<AssetCatalogue>(database));
    const std::int32_t owned[] = {2};
    UserController::UserCustomizationAssets().UpdateUnlockedAssets(owned, true);
    std::vector<std::int32_t> clothes{1, 2};
    ItemIdCounts items{{CurrencyType::Credits, 30}};
    // Both lists are changed in place: item 2 leaves the clothes, and its price joins the credits
    // already there, 30 + 70 = 100.
    BundleContentDisplay::ReplaceOwned(clothes, items);
    EXPECT_EQ(clothes, std::vector{1});
    EXPECT_EQ(items, (ItemIdCounts{{CurrencyType::Credits, 100}}));
}

}
}
