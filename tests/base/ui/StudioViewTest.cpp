/*
 * Shows models in a view and checks the texture it draws into, the camera that fills it and how
 * long the models live. A new model, place or scale takes effect in the next step, whereas
 * activity and destruction are checked right after the call.
 */
#include "base/ui/StudioView.h"

#include "base/engine/Stage.h"
#include "support/UiFixture.h"

namespace tolvex::ui {
namespace {

struct StudioViewTest : UiTest {};

TEST_F(StudioViewTest, DrawsTheModelWhileVisibleAndDestroysItWithTheView) {
    Application::Get().SetScreen({1280, 720});
    auto* const view = Add<StudioView>("figure");
    view->studio = "Studio/Thing";
    view->SetSize({300, 450});
    // These references turn false once their object is destroyed, which shows that the view owns
    // the models it is given.
    const Ref<SceneObject> first = SceneObject::Make("first");
    const Ref<SceneObject> second = SceneObject::Make("second");
    view->Show(first.Get());
    view->Show(second.Get());
    world.Step(0.1);
    EXPECT_FALSE(first);
    ASSERT_TRUE(view->GetTexture());
    // 300 x 450 units cover 200 x 300 pixels here, two thirds of a pixel per unit; the picture
    // scale of 0.5 then halves the width to 100.
    EXPECT_EQ(view->GetTexture()->Width(), 200) << "as many pixels as the window has there";
    EXPECT_EQ(view->GetTexture()->Height(), 300);
    EXPECT_EQ(view->Place()->GetCamera().target, view->GetTexture());
    Stage::Get().pictureScale = 0.5F;
    world.Step(0.1);
    EXPECT_EQ(view->GetTexture()->Width(), 100);

    view->Object().SetActive(false);
    EXPECT_FALSE(second->ActiveInHierarchy()) << "hidden models are inactive";
    view->Object().SetActive(true);
    EXPECT_TRUE(second->ActiveInHierarchy());
    view->Object().Destroy();
    EXPECT_FALSE(second);
}

TEST_F(StudioViewTest, DrawsNothingOutsideOfTheScreenOrWithoutAModel) {
    auto* const view = Add<StudioView>("figure");
    view->studio = "Studio/Thing";
    view->SetSize({300, 450});
    view->Object().SetLocalPosition({2000, 0});
    view->Show(SceneObject::Make("model"));
    world.Step(0.1);
    EXPECT_FALSE(view->GetTexture());
    EXPECT_FALSE(view->Place()->GetCamera().Enabled());
    view->Object().SetLocalPosition({1000, 0});
    world.Step(0.1);
    EXPECT_TRUE(view->GetTexture());
    EXPECT_TRUE(view->Place()->GetCamera().Enabled());
    // Null takes the model away, and the texture goes with it by the next step.
    view->Show(nullptr);
    world.Step(0.1);
    EXPECT_FALSE(view->GetTexture()) << "the previous model stays while the next one loads";
}

}
}
