/*
 * Checks that the highlight follows an object of the 3D scene on the 2D screen, and that its ring
 * and its text avoid the edges and other widgets. The hook for GymCamera returns the camera that
 * each test creates, so it must be set before the highlight is initialized. The tests then move
 * the target or add widgets and let the world run, as the highlight updates itself over the
 * frames.
 */
#include "client/widgets/OnboardingTapHighlight.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/ui/TouchArea.h"
#include "base/ui/Widget.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

Ref<Camera> gymCamera;
STAND_IN_FOR(GymCamera, [] { return gymCamera.Get(); });

using OnboardingTapHighlightTest = WidgetsTest;

TEST_F(OnboardingTapHighlightTest, StaysOverItsTarget) {
    Application::Get().SetScreen({1920, 1080});
    gymCamera = SceneObject::Make("camera")->AddComponent<Camera>();
    SceneObject* const fighter = SceneObject::Make("fighter");
    fighter->SetPosition({0, 0, 5});
    auto& highlight = *TemplateOf<OnboardingTapHighlight>("GUI/Widgets/OnboardingTapHighlight")
                           .Make(&ScreensManager::Instance().uiRoot());
    highlight.Init(fighter, " ");
    world.Step(Frame);
    EXPECT_NEAR(highlight.Object().LocalPosition().x, 0, 0.1);
    EXPECT_FALSE(highlight.Object().Find("descriptionLabel")->ActiveSelf());

    // The upper right corner of the picture.
    const Vector3 corner = gymCamera->ViewportToWorld({1, 1, 5});
    fighter->SetPosition(corner);
    world.Step(Frame);
    // The origin of the UI is the centre of the screen, so the upper right corner of 1920 x 1080
    // is at 960, 540.
    EXPECT_NEAR(highlight.Object().LocalPosition().x, 960, 0.5);
    EXPECT_NEAR(highlight.Object().LocalPosition().y, 540, 0.5);

    highlight.staysWhole = true;
    world.Step(Frame);
    const Vector2 size = highlight.GetComponent<ui::Area>()->Size();
    // The whole highlight must be on the screen now, so its centre moves inwards by half its size.
    EXPECT_NEAR(highlight.Object().LocalPosition().x, 960 - size.x / 2, 0.5);
    EXPECT_NEAR(highlight.Object().LocalPosition().y, 540 - size.y / 2, 0.5);
    // The highlight outlives its target here and has to get through a frame without it.
    fighter->Destroy();
    world.Step(Frame);
}

// The hub's cards are at the upper left, with dialogue beside them.
TEST_F(OnboardingTapHighlightTest, KeepsItsTextClearOfOtherWidgets) {
    Application::Get().SetScreen({1920, 1080});
    gymCamera = SceneObject::Make("camera")->AddComponent<Camera>();
    SceneObject* const fighter = SceneObject::Make("fighter");
    // In UI units this is x = (0.1 - 0.5) * 1920 = -768 and y = (0.8 - 0.5) * 1080 = 324.
    fighter->SetPosition(gymCamera->ViewportToWorld({0.1F, 0.8F, 5}));
    SceneObject* const root = &ScreensManager::Instance().uiRoot();
    const auto add = [&](Rect place) {
        auto* const widget = SceneObject::Make("card", root)->AddComponent<ui::Widget>();
        widget->SetRect(place);
        return widget;
    };
    auto& highlight = *TemplateOf<OnboardingTapHighlight>("GUI/Widgets/OnboardingTapHighlight").Make(root);
    highlight.Init(fighter, "Tap your fighter");
    SceneObject* const words = highlight.Object().Find("descriptionLabel");
    world.Step(Frame);
    EXPECT_EQ(words->LocalPosition().y, 0) << "the text is beside the ring";

    // The area covers y from 330 to 500, just above the ring's centre at 324.
    add({-600, 330, 800, 170})->Object().AddComponent<ui::TouchArea>(); // would hide only the upper half of the text
    world.Run(0.1);
    EXPECT_LT(words->LocalPosition().y, 0) << "the text is below it";

    highlight.staysWhole = true;
    // This widget spans x from -930 to -530 and y from 0 to 500, right over the target. The
    // highlight has to move until its left edge touches -530.
    highlight.keepsFree = add({-930, 0, 400, 500});
    world.Step(Frame);
    EXPECT_NEAR(highlight.Object().LocalPosition().x, -530 + highlight.GetComponent<ui::Area>()->Width() / 2, 0.5);
    // Now y is (0.2 - 0.5) * 1080 = -324, below the widget, so the highlight returns to its
    // target's x.
    fighter->SetPosition(gymCamera->ViewportToWorld({0.1F, 0.2F, 5}));
    world.Step(Frame);
    EXPECT_NEAR(highlight.Object().LocalPosition().x, -768, 0.5) << "no obstacle down there";
}

}
}
