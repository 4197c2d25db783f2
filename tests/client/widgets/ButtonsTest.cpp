#include "base/ui/Tween.h"
#include "client/widgets/AdvancedButton.h"
#include "client/widgets/ReportButton.h"
#include "client/widgets/WidgetHooks.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

bool helpIsThere = false;
std::string asked;
STAND_IN_FOR(IsHelpCenterActivated, [] { return helpIsThere; });
STAND_IN_FOR(OpenHelpCenter, [](const std::string& placement, HelpTopic topic) {
    asked += placement + (topic == HelpTopic::Loading ? " loading " : " playing ");
});

struct ButtonsTest : WidgetsTest {
    AdvancedButton& button = Make<AdvancedButton>("GUI/Widgets/AdvancedButton");
    int clicks = 0;

    ButtonsTest() {
        button.onClick += {&button, [this] { ++clicks; }};
        world.Run(0.5);
    }
    void Tap() {
        button.OnPress(true);
        button.OnPress(false);
        button.OnClick();
    }
    float Glow() const { return button.Object().Find("glow")->GetComponent<ui::Area>()->Alpha(); }
};

TEST_F(ButtonsTest, ASecondTapTooSoonDoesNothing) {
    Tap();
    Tap();
    EXPECT_EQ(clicks, 1);
    world.Run(0.35);
    Tap();
    EXPECT_EQ(clicks, 2);
    button.SetInteractable(false);
    world.Run(0.35);
    Tap();
    EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonsTest, ItGlowsWhileItIsPressedAndRestsWhereItWas) {
    button.RePop();
    world.Run(0.05);
    button.OnPress(true);
    world.Run(0.2);
    EXPECT_GT(Glow(), 0);
    EXPECT_LT(button.Object().LocalScale().x, 1);
    button.OnHover(false);
    world.Run(0.3);
    EXPECT_EQ(Glow(), 0);
    EXPECT_EQ(button.Object().LocalScale().x, 1);
}

TEST_F(ButtonsTest, ItMayWaitForAnAnswer) {
    auto& waiting = Parse<AdvancedButton>(R"(
button:
  is: AdvancedButton
  shouldAutomaticallyRelease: false
  pressFeedback: glow
  children: { glow: { is: Widget, alpha: 0, also: { TweenAlpha: { enabled: false } } } }
)");
    waiting.onClick += {&waiting, [this] { ++clicks; }};
    const auto glows = [&] {
        world.Run(0.5);
        return waiting.Object().Find("glow")->GetComponent<ui::Area>()->Alpha() > 0;
    };
    waiting.OnClick();
    EXPECT_TRUE(glows());
    waiting.OnHover(false);
    waiting.OnClick();
    EXPECT_TRUE(glows());
    EXPECT_EQ(clicks, 1);
    waiting.ManualRelease();
    EXPECT_FALSE(glows());
    waiting.OnClick();
    EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonsTest, TheWayToHelpIsThereWhileHelpIs) {
    const char* yaml = "help: { is: ReportButton, reportStringID: splash }";
    auto& missing = Parse<ReportButton>(yaml);
    helpIsThere = true;
    world.Step(Frame);
    EXPECT_TRUE(missing.Object().ActiveSelf());
    helpIsThere = false;
    missing.TryToActivate();
    EXPECT_FALSE(missing.Object().ActiveSelf());
    missing.OnReportButton();
    EXPECT_EQ(asked, "splash loading ");
}

}
}
