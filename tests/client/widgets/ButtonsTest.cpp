/*
 * Presses buttons by calling their input handlers and lets the world's time run, then looks at
 * clicks, glow and scale. The fixture's button releases itself, while one test parses a button
 * that stays pressed until it is told otherwise. The last test ties the help button to a
 * replaceable service.
 */
#include "base/ui/Tween.h"
#include "client/partners/CRMDisabledService.h"
#include "client/widgets/AdvancedButton.h"
#include "client/widgets/ReportButton.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

// Stands in for the help service and records what it was asked to open, the placement first and
// then the issue if there is one.
struct HelpDesk : CRMDisabledService {
    bool isThere = true;
    std::string asked;
    bool isActivated() const override { return isThere; }
    void OpenHelpCenter(UserReportType, const ZendeskHelpCenterSettings& settings) override {
        asked += settings.PlacementID;
        if (settings.PreselectIssueTag) asked += " " + Enumeration::Name(*settings.PreselectIssueTag);
    }
};

struct ButtonsTest : WidgetsTest {
    AdvancedButton& button = Make<AdvancedButton>("GUI/Widgets/AdvancedButton");
    int clicks = 0;

    ButtonsTest() {
        button.onClick += {&button, [this] { ++clicks; }};
        world.Run(0.5);
    }
    // Sends the events of a real tap in their order: press, release, click.
    void Tap() {
        button.OnPress(true);
        button.OnPress(false);
        button.OnClick();
    }
    float Glow() const { return button.Object().Find("glow")->GetComponent<ui::Area>()->Alpha(); }
};

TEST_F(ButtonsTest, ASecondTapTooSoonIsIgnored) {
    Tap();
    Tap();
    EXPECT_EQ(clicks, 1);
    // Long enough for the button to accept a tap again.
    world.Run(0.35);
    Tap();
    EXPECT_EQ(clicks, 2);
    button.SetInteractable(false);
    // Waiting here rules out the pause between taps, so only the disabled state can stop the third
    // one.
    world.Run(0.35);
    Tap();
    EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonsTest, ItGlowsWhilePressedAndReturnsToItsPlace) {
    button.RePop();
    world.Run(0.05);
    // The press comes while the pop is still moving the button. Both animations change the scale,
    // and it must still end at exactly 1.
    button.OnPress(true);
    world.Run(0.2);
    EXPECT_GT(Glow(), 0);
    EXPECT_LT(button.Object().LocalScale().x, 1);
    button.OnHover(false);
    world.Run(0.3);
    EXPECT_EQ(Glow(), 0);
    EXPECT_EQ(button.Object().LocalScale().x, 1);
}

TEST_F(ButtonsTest, ItCanStayPressed) {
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
    // Neither leaving the button nor a second click releases it, and that click isn't counted.
    waiting.OnHover(false);
    waiting.OnClick();
    EXPECT_TRUE(glows());
    EXPECT_EQ(clicks, 1);
    waiting.ManualRelease();
    EXPECT_FALSE(glows());
    waiting.OnClick();
    EXPECT_EQ(clicks, 2);
}

TEST_F(ButtonsTest, TheHelpButtonNeedsAvailableHelp) {
    const char* yaml = "help: { is: ReportButton, reportStringID: splash }";
    auto& button = Parse<ReportButton>(yaml);
    // No help service is active yet, so the button hides itself; it must come back once one is
    // registered.
    button.TryToActivate();
    EXPECT_FALSE(button.Object().ActiveSelf());
    Service::RegisterService<ICRMService>().ServiceClass<HelpDesk>().Register();
    button.TryToActivate();
    EXPECT_TRUE(button.Object().ActiveSelf());
    button.OnReportButton();
    EXPECT_EQ(dynamic_cast<HelpDesk&>(Service::Get<ICRMService>()).asked, "splash GameLoadingIssue");
}

}
}
