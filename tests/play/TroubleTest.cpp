#include "PlayedGame.h"

namespace tolvex {
namespace {

using TroubleTest = PlayedGame;

// Whatever fails on the way, the player is told or the game tries again, and in the end he is in his gym.
TEST_F(TroubleTest, EveryStepOfTheLoadingMayFail) {
    for (const char* step : {"Time", "Storage", "GetClientData", "UserInfo", "UserCountableItems", "GetGyms",
                             "GetUserGymInfo", "LoginBatch"}) {
        SCOPED_TRACE(step);
        Pull(R"({"path": ")" + std::string(step) + R"(", "close": true, "times": 1})");
        StartAgreed();
        EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 30));
    }
}

TEST_F(TroubleTest, AServerThatIsAwayAtTheLoginIsWaitedFor) {
    server.Kill();
    StartAgreed();
    EXPECT_FALSE(StepUntil([&] { return IsInGym(); }, 6));
    EXPECT_TRUE(Splash::visible());
    server.Start();
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); }, 40));
}

TEST_F(TroubleTest, MaintenanceABanAndAnOldVersionAreToldOnce) {
    Pull(R"({"maintenance": "12/31/2030 23:00:00", "maintenanceMessage": "Back soon"})");
    StartAgreed();
    EXPECT_TRUE(StepUntil([&] { return IsShown("MaintenanceTime"); }));
    Photograph("maintenance");
    EXPECT_FALSE(IsInGym());

    Pull(R"({"ban": 0})");
    StartAgreed();
    EXPECT_TRUE(StepUntil([&] { return Reads("Your account is closed"); }));
    Photograph("ban");

    Pull(R"({"version": "ForceUpdate"})");
    StartAgreed();
    EXPECT_TRUE(StepUntil([&] { return PopupSystem::Instance().CurrentShowingPopup() != nullptr; }));
    Press(Key::Escape);
    Photograph("old-version");
    EXPECT_TRUE(PopupSystem::Instance().CurrentShowingPopup());
}

}
}
