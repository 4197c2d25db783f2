#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/startup/ISceneService.h"
#include "client/startup/LoadingManager.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

struct GymSceneLoaderTest : GameClient {
    GymSceneLoaderTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Login("veteran");
    }
};

TEST_F(GymSceneLoaderTest, AFailedLoadDoesNotBlockTheNextOne) {
    constexpr auto missing = static_cast<GymTemplateType>(77);
    int answered = 0;
    LoadingManager::Instance().LoadGymScene(missing, {this, [&] { ++answered; }});
    world->Run(0.2);
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup());
    PopupSystem::Instance().HideAll({.loginTypeStays = true, .destroyPanels = true});
    int finished = 0;
    LoadGymScene({this, [&] { ++finished; }});
    world->Run(0.2);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(Service::Get<ISceneService>().currentSceneType(), SceneType::Gym);
    EXPECT_EQ(answered, 1) << "any loaded gym counts";
}
}
}
