/*
 * Shows prices and balances in the currency widgets, changes what the player owns and reads the
 * labels again. Own changes a balance, and widgets that follow it must react without a new Init,
 * even when hidden. The player starts with 10 credits and 1,500 cash, which the expected texts
 * rely on. Other tests cover the popups that explain a currency and the room that a long amount
 * gets.
 */
#include "base/ui/Ink.h"
#include "base/ui/Row.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/CurrencyInfoPopup.h"
#include "client/widgets/CurrencyPrice.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/WidgetsFixture.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using testing::ElementsAre;
using enum CurrencyType;

struct CurrencyDisplaysTest : WidgetsTest {
    // Skips inactive children, because a row keeps the displays it doesn't need at the moment.
    std::string Shown(const MultiCurrencyDisplay& display) {
        std::string shown;
        for (const SceneObject* amount : display.Object().Children())
            if (amount->ActiveSelf())
                shown += TextOf(*amount->GetComponent<CurrencyCountDisplay>(), "countLabel") + " ";
        return shown;
    }
};

TEST_F(CurrencyDisplaysTest, APriceIsRedWhileThePlayerLacksMoney) {
    auto& price = Make<SingleCurrencyDisplay>("GUI/Widgets/CurrencyDisplay");
    const auto isRed = [&] { return ColorOf(price, "displayItem/countLabel") == ui::Ink::Named("bad"); };
    price.Init(CurrencyData(Credits, 12));
    // One call is enough: the display goes on comparing with each new balance. 12 credits are too
    // many for the 10 owned at first, and owning exactly 12 is enough.
    price.ValidateAmountAgainstUserCurrencies();
    EXPECT_TRUE(isRed());
    Own(Credits, 12);
    EXPECT_FALSE(isRed());
    // Also while it is hidden.
    price.Object().SetActive(false);
    Own(Credits, 3);
    EXPECT_TRUE(isRed());

    price.Init(CurrencyData(Cash, 100));
    price.ValidateAmountAgainstUserCurrencies();
    EXPECT_FALSE(isRed());
    // The display now shows cash, so plenty of credits must not turn it back; 99 of 100 cash makes
    // it red.
    Own(Credits, 200);
    Own(Cash, 99);
    EXPECT_TRUE(isRed());
    price.Object().Destroy();
    // A change after the display is destroyed must no longer reach it.
    Own(Cash, 100);
}

TEST_F(CurrencyDisplaysTest, ARowShowsItsCurrenciesInTheGivenOrder) {
    auto& row = Make<MultiCurrencyDisplay>("GUI/Widgets/CurrencyRow");
    row.Init(ItemIdCounts{{Cash, 100}, {Credits, 5}});
    EXPECT_EQ(Shown(row), "100 5 ");
    row.Init(ItemIdCounts{{Credits, 7}, {Keys, 1}});
    EXPECT_EQ(Shown(row), "7 1 ");
    row.Init(ItemIdCounts{{Keys, 2}, {Cash, 50}, {Credits, 8}});
    EXPECT_EQ(Shown(row), "2 50 8 ");
    row.Init(ItemIdCounts{{Credits, 7}, {Keys, 1}});
    // The calls used three currencies in all and the displays are reused. The one for cash is
    // hidden now and counts 0.
    EXPECT_EQ(row.CountDisplays().size(), 3U);
    EXPECT_EQ(row.DisplayOf(Cash)->Count(), 0);

    // Returns the currencies that suffice: 7 credits cover 7, no keys don't cover 1, and prestige
    // isn't asked for, so 0 is enough.
    EXPECT_THAT(row.ValidateAmountAgainstGivenCurrencies(ItemIdCounts{{Credits, 7}, {Keys, 0}, {Prestige, 0}}),
                ElementsAre(Credits, Prestige));
}

TEST_F(CurrencyDisplaysTest, ALongerAmountGetsMoreRoom) {
    auto& line = Parse<ui::Row>("Row: { children: { price: { use: GUI/Widgets/CurrencyRow } } }");
    auto& price = *line.Object().GetComponentInChildren<MultiCurrencyDisplay>();
    price.Init(ItemIdCounts{{Cash, 5}});
    world.Run(Frame);
    auto& amount = *price.Object().GetComponentInChildren<ui::Label>();
    const float size = amount.Printed().size;
    price.Init(ItemIdCounts{{Cash, 125000}});
    world.Run(Frame);
    // The printed size would shrink if the longer amount had to fit into the old width.
    EXPECT_EQ(amount.Printed().size, size);
}

TEST_F(CurrencyDisplaysTest, ARowFollowsThePlayersBalance) {
    auto& row = Make<MultiCurrencyDisplay>("GUI/Widgets/CurrencyRow");
    // Credits are named twice but shown once.
    row.InitUserCurrencies(std::array{Credits, Cash, Credits}, {.blink = true});
    EXPECT_EQ(Shown(row), "10 1,500 ");
    Own(Cash, 20);
    EXPECT_EQ(Shown(row), "10 20 ");
    // Without syncing the row takes the balance of 20 once and ignores the later 30.
    row.InitUserCurrencies(std::array{Cash}, {.shouldSyncWithUserCurrencies = false});
    Own(Cash, 30);
    EXPECT_EQ(Shown(row), "20 ");
}

TEST_F(CurrencyDisplaysTest, ATapExplainsTheCurrency) {
    auto& amount = Make<CurrencyCountDisplay>("GUI/Widgets/CurrencyAmount");
    amount.Show(CurrencyData(Keys, 1));
    // Keys have no tip of their own, so this tap opens nothing.
    amount.OnClickCurrency();
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());
    amount.Show(CurrencyData(Cash, 1));
    for (int i = 0; i < 2; ++i) { // also after the back key has closed it
        amount.OnClickCurrency();
        auto* const tip = PopupSystem::Instance().GetPopup<CurrencyTipPopup>();
        ASSERT_TRUE(tip && tip->IsActive());
        EXPECT_EQ(tip->Subject().type, Cash);
        tip->CloseOnBackButton();
        EXPECT_FALSE(tip->IsActive());
    }

    auto& row = Make<MultiCurrencyDisplay>("GUI/Widgets/CurrencyRow");
    // In this mode a tap on keys does open a popup, but only for a player who has completed the
    // onboarding.
    row.InitWithInfoOnTap(ItemIdCounts{{Keys, 1}});
    UserController::User()->OnboardCompletionTime.reset();
    row.DisplayOf(Keys)->OnClickCurrency();
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup()) << "the tutorial must end first";
    // Any time will do, as long as one is set.
    UserController::User()->OnboardCompletionTime = DateTime(1);
    row.DisplayOf(Keys)->OnClickCurrency();
    auto* const info = PopupSystem::Instance().GetPopup<CurrencyInfoPopup>();
    ASSERT_TRUE(info);
    EXPECT_EQ(info->Subject(), Keys);
}

TEST_F(CurrencyDisplaysTest, ABalanceCountsToItsNewValue) {
    auto& balance = Make<CurrencyPrice>("GUI/ScreenElements/CurrencyPrice");
    EXPECT_EQ(TextOf(balance, "cash/amount"), "1,500");
    Own(Cash, 2500);
    world.Run(0.25);
    const std::string onTheWay = TextOf(balance, "cash/amount");
    // Comparing text works here because the amounts between 1,500 and 2,500 all have the same
    // length and format.
    EXPECT_GT(onTheWay, "1,500");
    EXPECT_LT(onTheWay, "2,500");
    world.Run(0.3);
    EXPECT_EQ(TextOf(balance, "cash/amount"), "2,500");
    // Shows changes made while it was hidden.
    balance.Object().SetActive(false);
    Own(Credits, 99);
    balance.Object().SetActive(true);
    world.Run(1);
    EXPECT_EQ(TextOf(balance, "credits/amount"), "99");
}

TEST_F(CurrencyDisplaysTest, APriceIsNotReplacedByTheBalance) {
    auto& price = Make<CurrencyPrice>("GUI/ScreenElements/CurrencyPrice");
    // A price of zero hides its currency, and the 25 credits must stay when the balance changes to
    // 300.
    price.Init(0, 25);
    Own(Credits, 300);
    world.Run(1);
    EXPECT_FALSE(price.Object().Find("cash")->ActiveSelf());
    EXPECT_EQ(TextOf(price, "credits/amount"), "25");
}

}
}
