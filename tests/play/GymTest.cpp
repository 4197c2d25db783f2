#include "PlayedGame.h"

#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"
#include "client/startup/CredentialStorage.h"

#include <algorithm>

namespace tolvex {
namespace {

// A seasoned player in his gym.
struct GymTest : PlayedGame {
    void EnterGym() {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", "veteran");
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(4); // the camera slides in
        gym = GymType::Current();
    }

    Vector2 OnScreen(Vector3 place) const { return gym->CameraManager().Camera()->WorldToScreen(place).XY(); }
    Vector2 OnScreen(GymSpot spot, std::int64_t item) const {
        const Vector2 middle = gym->GetItem(item)->AreaAt(spot).Middle();
        return OnScreen({middle.x, 0, middle.y});
    }
    // A finger that takes a while.
    void Drag(Vector2 from, Vector2 to) {
        Input& input = Process::Get<Input>();
        input.MoveMouse(from);
        world->Step(1.0 / 60);
        input.Press(MouseButton::Left);
        for (int step = 0; step <= 20; ++step) {
            input.MoveMouse(Lerp(from, to, static_cast<float>(step) / 20));
            world->Step(1.0 / 60);
        }
        input.Release(MouseButton::Left);
        world->Run(0.1);
    }

    Ref<GymType> gym;
};

TEST_F(GymTest, TheVeteranMeetsHisFightersAndFurnishesHisGym) {
    EnterGym();
    EXPECT_EQ(gym->ItemsInGym().size(), 12U);
    EXPECT_GT(gym->Members().MembersCount(), 0U);
    Photograph("gym");

    const auto somebodyWaits = [&] {
        return std::ranges::any_of(gym->Members().Members(),
                                   [](const Ref<GymMember>& member) { return member->IsFrozen(); });
    };
    // Those who stroll are behind a button or a machine at times.
    EXPECT_TRUE(StepUntil([&] {
        for (const Ref<GymMember>& member : gym->Members().Members()) {
            const Vector2 chest = OnScreen(member->Object().Position() + Vector3(0, 1.1F, 0));
            if (chest.x < 400 || chest.x > 950 || chest.y < 250 || chest.y > 450) continue;
            Drag(chest, chest);
            break;
        }
        return somebodyWaits();
    }));
    Photograph("member");
    world->Run(4);
    EXPECT_FALSE(somebodyWaits());

    Click("design");
    world->Run(1);
    Photograph("design");
    const GymSpot home = gym->GetItem(2)->Spot();
    // The mats are in the way.
    Drag(OnScreen(home, 2), OnScreen(gym->GetItem(1)->Spot(), 1));
    EXPECT_FALSE(gym->GetItem(2)->IsLanded());
    Photograph("design-taken");
    const GymSpot free{{9, 4}, 0};
    Drag(OnScreen(gym->GetItem(2)->Spot(), 2), OnScreen(free, 2));
    EXPECT_TRUE(gym->GetItem(2)->IsLanded());
    EXPECT_EQ(gym->GetItem(2)->Spot(), free);
    Photograph("design-free");
    Click("save");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));

    // He comes back later.
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_EQ(GymType::Current()->GetItem(2)->Spot(), free);
}

}
}
