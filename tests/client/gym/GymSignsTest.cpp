/*
 * Drives the mouse across the signs over a gym to check that one fast swipe collects the prestige
 * signs on its way and leaves the other signs alone. The fixture logs in, chooses the gym, loads
 * its scene and opens the hub; the test then advances the clock until there are enough signs. A
 * slow scan with the pointer lookup gives the set of signs on a line, and two frames of input then
 * follow the same line.
 */
#include "client/gym/views/GymSigns.h"

#include "base/engine/Input.h"
#include "base/engine/SceneLoader.h"
#include "base/ui/Button.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/views/GymType.h"
#include "client/player/GameMoments.h"
#include "client/player/UserGymData.h"
#include "client/screens/ScreensManager.h"
#include "support/GameClient.h"

#include <set>

namespace tolvex {

namespace {

// The hub over the gym of `veteran`.
struct GymSignsTest : GameClient {
    GymSignsTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Login("veteran");
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        UserController::UserGymData()->SetChosenGym(7);
        SceneLoader::Load("Gym_7");
        ScreensManager::Instance().Open(Screens::Main);
        world->Run(2);
    }

    std::vector<const CollectIcon*> Icons(const std::string& name) const {
        std::vector<const CollectIcon*> icons;
        for (const CollectIcon* icon : world->FindComponents<CollectIcon>())
            if (icon->Object().Name() == name) icons.push_back(icon);
        return icons;
    }
    static Vector2 MiddleOf(const CollectIcon& icon) {
        const SceneObject& shown = *icon.Object().Find("showNode");
        return ui::UICamera::For(shown.GetLayer())->WorldToScreen(shown.Position()).XY();
    }
    // The icons that a slow pointer meets.
    static std::set<const CollectIcon*> IconsBetween(Vector2 from, Vector2 to) {
        std::set<const CollectIcon*> met;
        // About a hundred points are tried, 1% of the line apart, and the set keeps a sign once
        // however many points hit it.
        for (float share = 0; share <= 1; share += 0.01F) {
            const SceneObject* const object = ui::Pointers::Get().ObjectAt(Lerp(from, to, share));
            if (const auto* const icon = object ? object->GetComponentInParent<CollectIcon>() : nullptr)
                met.insert(icon);
        }
        return met;
    }
};

TEST_F(GymSignsTest, AQuickSwipeCollectsAllPrestigeOnItsWay) {
    const std::string prestige = "CollectIcon_Template_Prestige";
    Advance(12 * 3600);
    ASSERT_TRUE(StepUntil([&] { return Icons(prestige).size() > 10; }));
    world->Run(1); // fighters leave their machines, and signs move down
    const Vector2 from = MiddleOf(*Icons(prestige).front());
    Vector2 to;
    std::set<const CollectIcon*> onTheWay;
    // Tries the line from the first sign to each of the prestige signs and keeps the one that
    // meets the most; on a tie the earlier line stays.
    for (const CollectIcon* last : Icons(prestige)) {
        const auto met = IconsBetween(from, MiddleOf(*last));
        if (met.size() <= onTheWay.size()) continue;
        onTheWay = met;
        to = MiddleOf(*last);
    }
    ASSERT_GT(onTheWay.size(), 3U);

    Input& input = Process::Get<Input>();
    input.MoveMouse(from);
    input.Press(MouseButton::Left);
    // The pointer is seen at two points, one per frame, so the signs in between can be found only
    // from the line that joins them.
    world->Step(1.0 / 60);
    input.MoveMouse(to);
    input.Release(MouseButton::Left);
    world->Step(1.0 / 60);
    for (const CollectIcon* icon : onTheWay) {
        const bool isCollected = !icon->Object().Find("showNode")->GetComponent<ui::Button>()->Interactable();
        EXPECT_EQ(isCollected, icon->Object().Name() == prestige) << "others need a press of their own";
    }
}

}
}
