/*
 * Checks the widgets that change over time: counting numbers, tweened bars, and coins and trophies
 * that fly across the screen. Each test starts a motion, lets the world run for part of it and
 * looks at the state in between, then at the end state. The durations passed to Run() therefore
 * depend on those of the widgets and templates. Several tests also cut a motion short by hiding or
 * destroying its object.
 */
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/widgets/CurrencyPrice.h"
#include "client/widgets/CurrencyStorm.h"
#include "client/widgets/NumberLerper.h"
#include "client/widgets/ProgressBarTweener.h"
#include "client/widgets/TrophyBlast.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct MotionTest : WidgetsTest {};

TEST_F(MotionTest, ANumberCountsToItsExactValue) {
    auto& amount = Make<NumberLerper>("GUI/Widgets/RunningAmount");
    // The distance of 4,000,000,000 doesn't fit into 32 bits, though both ends do.
    amount.StartLerp(-2'000'000'000, 2'000'000'000);
    EXPECT_EQ(TextOf(amount, "amount"), "-2,000,000,000");
    // A long frame must not overshoot.
    world.Run(0.45);
    world.Step(0.3);
    EXPECT_EQ(TextOf(amount, "amount"), "2,000,000,000");

    amount.StartLerp(0, 3, 10);
    // Hiding the object in mid-count makes the label jump to the final value.
    amount.Object().SetActive(false);
    EXPECT_EQ(TextOf(amount, "amount"), "3 / 10");
}

TEST_F(MotionTest, ANumberThatIsStillCountingCanBeDestroyed) {
    // The label and the lerper share one object, so they are destroyed together while the count
    // still runs. Errors would appear only in the log, so the test listens there.
    auto& money = Parse<NumberLerper>("money: { is: Label, also: { NumberLerper: { numberLabel: money } } }");
    std::string errors;
    Trackable listener;
    for (const LogCategory level : {LogCategory::Error, LogCategory::Exception})
        Log::Subscribe(level, {&listener, [&](const LogEntry& entry) { errors += entry.message; }});
    money.StartLerp(0, 100);
    money.Object().Destroy();
    EXPECT_EQ(errors, "");
}

TEST_F(MotionTest, ABarRunsItsAnimationsInOrder) {
    auto& bar = Parse<ProgressBarTweener>(
        "bar: { is: ProgressBarTweener, also: { ProgressBar: {} }, children: { foreground: { is: Widget } } }");
    int ends = 0;
    const Delegate<> count(&bar, [&] { ++ends; });
    // A duration of 0 sets the value and calls back before TweenToValue() returns.
    bar.TweenToValue(0.2F, 0.8F, 0, count);
    EXPECT_EQ(ends, 1);
    EXPECT_FLOAT_EQ(bar.Bar().Value(), 0.8F);

    // Fills up to the next level, then continues from zero.
    bar.TweenToValue(1, 0.3F, {&bar, [&] { bar.TweenToValue(0, 0.5F, 0.3F, count); }});
    world.Run(0.4);
    EXPECT_GT(bar.Bar().Value(), 0);
    EXPECT_LT(bar.Bar().Value(), 0.5F);
    world.Run(0.4);
    EXPECT_FLOAT_EQ(bar.Bar().Value(), 0.5F);
    EXPECT_EQ(ends, 2);

    bar.TweenToValue(1, 1, count);
    // Replaces the tween to 1, whose callback is dropped: the count stays at 2. Hiding the bar
    // then puts it at the end of the newer tween, 0.
    bar.TweenToValue(0, 1);
    bar.Object().SetActive(false);
    EXPECT_EQ(bar.Bar().Value(), 0);
    EXPECT_EQ(ends, 2);
}

TEST_F(MotionTest, CoinsFlyToTheBalanceAndAreRemoved) {
    Application::Get().SetScreen({1920, 1080});
    auto& storm = *TemplateOf<CurrencyStorm>("GUI/Widgets/CurrencyStorm").Make(Template::Get("UI Root")->Make());
    storm.Init({}, {});
    world.Step(Frame);
    const auto coins = [&] { return storm.Object().GetComponentsInChildren<ui::Sprite>().size(); };
    // A reference to the label's own text, so the checks below see each change without finding the
    // label again.
    const std::string& money =
        storm.Object().Find("money/currencyPrice/credits/amount")->GetComponent<ui::Label>()->Text();
    EXPECT_GT(coins(), 30U);
    Own(CurrencyType::Credits, 510);
    world.Run(0.5);
    const Vector3 first = storm.Object().Children()[1]->LocalPosition();
    EXPECT_GT(first.x, 200);
    EXPECT_GT(first.y, 100);
    // The balance was raised by 510 half a second ago, but the display still lags behind and
    // reaches the full amount as the coins arrive.
    EXPECT_EQ(money, "10");
    world.Run(1);
    EXPECT_EQ(money, "510");
    EXPECT_LT(coins(), 10U);
    const Ref<CurrencyStorm> gone(&storm);
    world.Run(2);
    EXPECT_FALSE(gone);
}

TEST_F(MotionTest, TrophiesFlyToTheWinnerOnce) {
    auto& blast = Parse<TrophyBlast>(R"(
blast:
  is: TrophyBlast
  trophy: GUI/Widgets/Coin
  maxAmount: 5
  children:
    leftFighterFace: { is: Widget, position: "-500, 0, 0" }
    rightFighterFace: { is: Widget, position: "500, 0, 0" }
)");
    const auto flying = [&] { return blast.Object().GetComponentsInChildren<ui::Sprite>(); };
    blast.StartBlast();
    // Without Prepare() there is nothing to throw.
    EXPECT_TRUE(flying().empty());
    blast.Prepare(false, 100);
    blast.StartBlast();
    blast.StartBlast();
    // The 100 trophies are capped at maxAmount, and the second StartBlast() adds none to the first
    // five.
    ASSERT_EQ(flying().size(), 5U);
    EXPECT_GT(flying().front()->Object().LocalPosition().x, 350);
    world.Run(0.55);
    EXPECT_LT(flying().front()->Object().LocalPosition().x, 0);
    world.Run(0.5);
    EXPECT_TRUE(flying().empty());
}

}
}
