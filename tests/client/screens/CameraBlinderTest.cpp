/*
 * Checks that CameraBlinder covers the view, runs its callback under the cover and then uncovers
 * the view or waits for StopBlinding. Time passes through world.Run, while the callbacks add to
 * covered, so each test can tell when and how often they ran.
 */
#include "client/screens/views/CameraBlinder.h"

#include "base/ui/Sprite.h"
#include "client/screens/ScreensFixture.h"

namespace tolvex {
namespace {

struct CameraBlinderTest : ScreensTest {
    CameraBlinder& blinder = CameraBlinder::Instance();
    int covered = 0;

    Delegate<> Count() {
        return {&blinder, [this] { ++covered; }};
    }
    float Alpha() const { return blinder.Object().FindDeepChild("blinder")->GetComponent<ui::Sprite>()->Alpha(); }
};

TEST_F(CameraBlinderTest, ReportsFullCoverAndThenUncoversTheView) {
    blinder.Blind(Count(), {0, 0, 0, 1}, {.onSpeed = 2, .offSpeed = 2});
    // Speed 2 takes half a second to full cover: after 0.4 s the callback has not run, after 0.6 s
    // it has.
    world.Run(0.4);
    EXPECT_EQ(covered, 0);
    world.Run(0.2);
    EXPECT_EQ(covered, 1);
    EXPECT_GT(Alpha(), 0.9F);
    world.Run(0.8);
    EXPECT_FALSE(blinder.IsBlinding());
}

TEST_F(CameraBlinderTest, UncoversTheViewAfterAnError) {
    blinder.Blind([] { throw std::runtime_error("The change failed."); }, {0, 0, 0, 1}, {.onSpeed = 2, .offSpeed = 2});
    // This equals the whole time of the test above, 0.4 + 0.2 + 0.8 s, so the exception may not
    // delay the uncovering.
    world.Run(1.4);
    EXPECT_FALSE(blinder.IsBlinding());
}

TEST_F(CameraBlinderTest, StaysUntilStopped) {
    blinder.Blind(Count(), {0, 0, 0, 1}, {.autoBlindOff = false});
    blinder.Blind(Count(), {0, 0, 0, 1}, {.autoBlindOff = false});
    EXPECT_EQ(covered, 1) << "the replaced callback must still run";
    world.Run(3);
    EXPECT_EQ(covered, 2);
    EXPECT_TRUE(blinder.IsBlinding());
    blinder.StopBlinding();
    world.Run(0.5);
    EXPECT_FALSE(blinder.IsBlinding());

    blinder.Blind(Count(), {0, 0, 0, 1});
    blinder.StopBlinding();
    world.Run(1);
    EXPECT_EQ(covered, 2) << "stopping cancels the callback";
}

}
}
