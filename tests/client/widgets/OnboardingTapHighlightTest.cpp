#include "client/widgets/OnboardingTapHighlight.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

Ref<Camera> gymCamera;
STAND_IN_FOR(GymCamera, [] { return gymCamera.Get(); });

using OnboardingTapHighlightTest = WidgetsTest;

TEST_F(OnboardingTapHighlightTest, StaysOverWhoItPointsAt) {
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

    // To the right edge of the picture and the upper one.
    const Vector3 corner = gymCamera->ViewportToWorld({1, 1, 5});
    fighter->SetPosition(corner);
    world.Step(Frame);
    EXPECT_NEAR(highlight.Object().LocalPosition().x, 960, 0.5);
    EXPECT_NEAR(highlight.Object().LocalPosition().y, 540, 0.5);

    highlight.staysWhole = true;
    world.Step(Frame);
    const Vector2 size = highlight.GetComponent<ui::Area>()->Size();
    EXPECT_NEAR(highlight.Object().LocalPosition().x, 960 - size.x / 2, 0.5);
    EXPECT_NEAR(highlight.Object().LocalPosition().y, 540 - size.y / 2, 0.5);
    fighter->Destroy();
    world.Step(Frame);
}

}
}
