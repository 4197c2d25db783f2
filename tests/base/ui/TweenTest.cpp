/*
 * Plays tweens in steps of known length and checks the values they give to widgets. Fade sets up a
 * disabled linear tween of one second, so the alpha can be read as the seconds played, and a test
 * starts it directly or through a group. Other tests cover tweens that start by themselves or
 * change the scale while a column arranges its children.
 */
#include "support/UiFixture.h"

#include "base/ui/Column.h"
#include "base/ui/MultiTweener.h"
#include "base/ui/TweenAlpha.h"
#include "base/ui/TweenPosition.h"
#include "base/ui/TweenScale.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {
namespace {

struct TweenTest : UiTest {
    Widget* widget = Add<Widget>("widget");

    // The tween is disabled before it is set to its start, so nothing moves until a test plays it.
    TweenAlpha* Fade(Widget& of) {
        auto* tween = of.Object().AddComponent<TweenAlpha>();
        tween->method = TweenMethod::Linear;
        tween->duration = 1;
        tween->SetEnabled(false);
        tween->SetAndApply(0);
        return tween;
    }
};

TEST_F(TweenTest, PlaysInBothDirectionsReversesAndFinishes) {
    TweenAlpha* tween = Fade(*widget);
    int finished = 0;
    tween->onFinished += {tween, [&] { ++finished; }};
    tween->PlayForward();
    world.Step(0.25);
    EXPECT_NEAR(widget->Alpha(), 0.25, 1e-4);
    // Turns round where it is: 0.25 played forward and 0.05 back leave 0.2.
    tween->Toggle();
    world.Step(0.05);
    EXPECT_NEAR(widget->Alpha(), 0.2, 1e-4);
    world.Step(1);
    EXPECT_EQ(widget->Alpha(), 0);
    EXPECT_EQ(finished, 1);
    EXPECT_FALSE(tween->Enabled());
    tween->Toggle();
    EXPECT_TRUE(tween->IsForward());
    tween->Finish();
    EXPECT_EQ(widget->Alpha(), 1);
    EXPECT_EQ(finished, 2);
    tween->SetFactor(0);
    // Sets a value that differs from the start, so the 0 below shows that the tween applies its
    // start value while it waits.
    widget->SetAlpha(1);
    tween->delay = 0.5;
    tween->SetEnabled(true);
    world.Step(0.1);
    EXPECT_EQ(widget->Alpha(), 0) << "a delay shows the start value";
    // The delay begins anew: the first half second is spent waiting, the second one plays to 0.5.
    tween->ResetToBeginning();
    tween->PlayForward();
    world.Step(0.5);
    EXPECT_NEAR(widget->Alpha(), 0, 1e-6);
    world.Step(0.5);
    EXPECT_NEAR(widget->Alpha(), 0.5, 1e-4);
}

TEST_F(TweenTest, RepeatsAndUsesItsCurve) {
    TweenAlpha* tween = Fade(*widget);
    tween->style = TweenStyle::PingPong;
    tween->PlayForward();
    // 1.25 seconds are one way there and a quarter back, which gives 0.75. One more second makes
    // 2.25, a quarter into the third way.
    world.Step(1.25);
    EXPECT_NEAR(widget->Alpha(), 0.75, 1e-4);
    world.Step(1);
    EXPECT_NEAR(widget->Alpha(), 0.25, 1e-4);
    tween->style = TweenStyle::Loop;
    // 0.9 + 0.3 = 1.2 runs past the end, and a loop goes on with the remaining 0.2.
    tween->SetFactor(0.9F);
    world.Step(0.3);
    EXPECT_NEAR(widget->Alpha(), 0.2, 1e-4);
    tween->curve = {{0, 0}, {0.5F, 0.8F}, {1, 1}};
    tween->SetAndApply(0.5F);
    EXPECT_NEAR(widget->Alpha(), 0.8, 1e-4);
}

TEST_F(TweenTest, BeginStartsAtTheCurrentValue) {
    widget->Object().SetLocalPosition({10, 0});
    TweenPosition::Begin(widget->Object(), 0.5F, {110, 0});
    world.Step(0.25);
    EXPECT_GT(widget->Object().LocalPosition().x, 50);
    world.Step(0.25);
    EXPECT_EQ(widget->Object().LocalPosition().x, 110);
    // The object already has a tween from the first call. The second must start at the present 110
    // and reach its own target in time.
    TweenPosition::Begin(widget->Object(), 0.5F, {0, 0});
    world.Step(0.5);
    EXPECT_EQ(widget->Object().LocalPosition().x, 0);
}

TEST_F(TweenTest, NewObjectsAppearAsTheTweenBegins) {
    const Widget* late = nullptr;
    world.OnAnimate += {widget, [&](float) {
                            // The handler runs in every frame but may add just one widget.
                            if (late) return;
                            auto* added = Add<Widget>("late");
                            added->Object().AddComponent<TweenAlpha>()->from = 0;
                            late = added;
                        }};
    world.Step(0.01);
    // The widget was added in the middle of the step, yet the start value has to be applied before
    // that step ends.
    EXPECT_EQ(late->Alpha(), 0) << "it would flash in the frame in which it was added";
    world.Step(1);
    EXPECT_EQ(late->Alpha(), 1);
}

TEST_F(TweenTest, GrowingObjectsReserveTheirFinalSpace) {
    auto* column = Add<Column>("column");
    column->align = StackAlign::Stretch;
    column->SetSize({600, 400});
    widget->Object().SetParent(&column->Object());
    widget->SetHeight(100);
    auto* anchored = Add<Widget>("anchored", &column->Object());
    anchored->AnchorTo(&column->Object(), 10, 10, -10, -10);
    for (Widget* grows : {widget, anchored}) {
        auto* tween = grows->Object().AddComponent<TweenScale>();
        // The scale begins at 0 across, so a size worked out from the scaled object would be
        // useless while it grows. The layout has to use the size without the scale.
        tween->from = {0, 0.5F, 1};
        tween->duration = 1;
    }
    world.Step(0.1);
    column->RepositionLater();
    world.Step(0.1);
    EXPECT_LT(widget->Object().LocalScale().x, 1);
    // 10 units less on each side of 600 x 400.
    EXPECT_EQ(anchored->Size(), (Vector2{580, 380}));
    world.Step(1);
    EXPECT_EQ(widget->Size(), (Vector2{600, 100}));
    EXPECT_EQ(widget->WorldCorners()[1].x, column->WorldCorners()[1].x);
}

TEST_F(TweenTest, GroupPlaysAsOneTween) {
    auto* child = Add<Widget>("child", &widget->Object());
    TweenAlpha* first = Fade(*widget);
    TweenAlpha* second = Fade(*child);
    auto* group = widget->Object().AddComponent<MultiTweener>();
    group->customTweenList = {second};
    group->TweenAllForward();
    world.Step(0.5);
    EXPECT_NEAR(widget->Alpha(), 0.5, 1e-4);
    // The widget's own tween isn't in the list, so it plays on from 0.5 to 0.75.
    group->TweenAllReverse(ui::Tweeners::Listed);
    world.Step(0.25);
    EXPECT_NEAR(child->Alpha(), 0.75, 1e-4);
    EXPECT_NEAR(widget->Alpha(), 0.75, 1e-4);
    // Puts the tweens at their end instead of their start and stops them.
    group->ResetAll(ui::Tweeners::All, true);
    EXPECT_EQ(widget->Alpha(), 1);
    EXPECT_FALSE(first->Enabled());
    // The list of the group still names the tween of the destroyed child, which has to be left out
    // from here on.
    child->Object().Destroy();
    group->SetValueForAll(0.3F);
    EXPECT_EQ(group->GetListOfTweeners(ui::Tweeners::All).size(), 1U);
    EXPECT_EQ(group->CurrentValue(), 0.3F);
}

}
}
