#include "PlayedGame.h"

#include "client/foundation/DevTools.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/startup/AccountManager.h"

#include <algorithm>

namespace tolvex {
namespace {

using DeveloperTest = PlayedGame;

TEST_F(DeveloperTest, ANewPlayersFirstStepsAreSkippedAndADoubleTapHidesTheWidgets) {
    Files::Write(server.Folder() / "settings.json", R"({"tutorialDone": false})");
    StartAgreed();
    AccountManager::Current().skipOnboarding = true;
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    EXPECT_TRUE(UserController::User()->OnboardCompletionTime);

    const auto cameras = [&] {
        return std::ranges::count_if(world->FindComponents<ui::UICamera>(), &ui::UICamera::ActiveAndEnabled);
    };
    const auto usual = cameras();
    DevTools::CurrentSettings().hideUIGesture = true;
    Input& input = Process::Get<Input>();
    for (const bool isHidden : {true, false}) {
        input.BeginTouch(1, {600, 400}, 2);
        world->Step(1.0 / 60);
        input.EndTouch(1);
        EXPECT_EQ(cameras() < usual, isHidden);
        world->Run(1);
    }
}

}
}
