/*
 * Walks through the sold gyms in two window sizes and checks that the chest with the gym's income
 * can be pressed while the hub lies over it. The test loads a gym and opens the main page, waits
 * for the chest and for passing notices to go, and then asks the pointer system what lies under
 * the chest's button.
 */
#include "base/engine/SceneLoader.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "client/gym/views/CollectIcon.h"
#include "client/hub/EnteredGame.h"
#include "client/screens/ScreensManager.h"
#include "client/social/feed/views/LiveEventNotifier.h"
#include "shared/tables/GymTypeGSI.h"

namespace tolvex {
namespace {

struct GymIncomeTest : EnteredGame {
    static bool IsReachable(const SceneObject& sign) {
        const auto* const button = sign.FindDeepChild("showNode")->GetComponent<ui::Area>();
        for (const Vector3 corner : button->WorldCorners()) {
            // A tenth of the way from the corner to the centre, so that rounding at the edge
            // doesn't matter: with the centre at (0, 0), a corner at (100, 40) is tested at (90,
            // 36).
            const Vector3 inside = Lerp(corner, button->Object().ToWorld(button->LocalCenter()), 0.1F);
            const SceneObject* under =
                ui::Pointers::Get().ObjectAt(ui::UICamera::For(sign.GetLayer())->WorldToScreen(inside).XY());
            // The hit may be a child of the sign, so its parents are followed upwards. Ending at
            // null means that something else, or nothing at all, was hit.
            while (under && under != &sign)
                under = under->Parent();
            if (!under) return false;
        }
        return true;
    }
};

TEST_F(GymIncomeTest, NothingOfTheHubCoversTheChestInAnyGym) {
    Enter("veteran");
    Advance(3600);
    for (const Vector2 window : {Vector2{1280, 720}, Vector2{1024, 768}}) {
        Application::Get().SetScreen(window);
        for (const auto& [gym, row] : Storage::GetGrid<GymTypeGSI>()->Values()) {
            if (!GymGRSIExt::IsSold(gym)) continue;
            UserController::UserGymData()->SetChosenGym(gym);
            SceneLoader::Load("Gym_" + std::to_string(gym));
            ScreensManager::Instance().Open(Screens::Main);
            world->Run(4.5); // the chest appears later than the page
            ASSERT_TRUE(StepUntil([&] { return !world->FindComponent<LiveEventNotifier>(); })) << "notices pass by";
            const SceneObject* chest = nullptr;
            for (const CollectIcon* icon : world->FindComponents<CollectIcon>())
                if (icon->Object().Name() == "CollectIcon_Template_GymStash") chest = &icon->Object();
            ASSERT_TRUE(chest) << "gym " << int{gym};
            EXPECT_TRUE(IsReachable(*chest))
                << "gym " << int{gym} << " in a window of " << window.x << " x " << window.y;
        }
    }
}

}
}
