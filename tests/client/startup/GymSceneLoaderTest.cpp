#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/ISceneService.h"
#include "client/startup/LoadingManager.h"
#include "support/GameClient.h"

namespace tolvex {
namespace {

struct GymSceneLoaderTest : GameClient {
    int loads = 0;
    int finished = 0;

    GymSceneLoaderTest() {
        VekServiceRegistar::RegisterAndRunAllServices();
        Login("veteran");
        Service::Get<ISceneService>().OnSceneTypeChanged += {this, [this](SceneType, SceneType) { ++loads; }};
    }
    void Reload(bool force) {
        LoadingManager::Instance().ReloadGym({this, [this] { ++finished; }}, force);
        world->Run(0.2);
    }
};

TEST_F(GymSceneLoaderTest, ReloadsThePlayersGymOnlyWhenItIsNotThere) {
    Reload(false);
    EXPECT_EQ(loads, 1);
    EXPECT_EQ(Service::Get<ISceneService>().currentSceneType(), SceneType::Gym);
    Reload(false);
    EXPECT_EQ(loads, 1) << "it is there";
    Reload(true);
    EXPECT_EQ(loads, 2);
    EXPECT_EQ(finished, 3);
}

TEST_F(GymSceneLoaderTest, AFailedLoadKeepsNobodyFromTheNextOne) {
    constexpr auto missing = static_cast<GymTemplateType>(77);
    int answered = 0;
    LoadingManager::Instance().LoadGymScene(missing, {this, [&] { ++answered; }}, {}, true);
    world->Run(0.2);
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup());
    PopupSystem::Instance().HideAll(true, true);
    Reload(false);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(answered, 1) << "he waits for a gym, whichever it is";
}
}
}
