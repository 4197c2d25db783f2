#include "base/ui/Sprite.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct BundleContentTest : WidgetsTest {
    BundleContentDisplay& bundle = Make<BundleContentDisplay>("GUI/Widgets/BundleContent");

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
    EXPECT_EQ(Shown(), "300 2 40 5 ");
    bundle.ShowContent({}, CurrencyDataCollection::Empty());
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
    EXPECT_EQ(ends, 0);
    world.Run(0.5);
    EXPECT_EQ(ends, 1);
}

}
}
