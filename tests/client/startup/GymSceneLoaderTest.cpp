/*
 * Loads gyms through LoadingManager for a logged-in player and checks what happens when a gym
 * can't be loaded. Delegates count or note the answers, and world->Run gives the loads time to
 * finish. A failed load must neither block later ones nor leave the player in somebody else's gym.
 */
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/link/OperationErrorHandler.h"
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
    // A gym type that can't be loaded, used to make the load fail.
    constexpr auto missing = static_cast<GymTemplateType>(77);
    int answered = 0;
    // The failure shows a popup but doesn't run this delegate. It goes on waiting and is answered
    // by the next gym that loads.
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

TEST_F(GymSceneLoaderTest, SaysWhyTheGymCannotBeReset) {
    constexpr auto missing = static_cast<GymTemplateType>(77);
    LoadingManager::Instance().LoadGymScene(missing, {});
    world->Run(0.2);
    PopupSystem& popups = PopupSystem::Instance();
    // Confirming the failure asks for a reset of the gym, which is refused for this account
    // because an item is still being upgraded. The next popup must say so.
    popups.CurrentOpenPopup()->Object().FindDeepChild("confirmButton")->GetComponent<ui::Button>()->OnClick();
    ASSERT_TRUE(StepUntil([&] { return popups.CurrentOpenPopup(); }));
    EXPECT_EQ(popups.CurrentOpenPopup()->Object().FindDeepChild("textLabel")->GetComponent<ui::Label>()->Text(),
              OperationErrorHandler::GetErrorMessage(
                  static_cast<std::int16_t>(CustomErrorCode::CantChangeGymFinishItemUpgrading)));
}

TEST_F(GymSceneLoaderTest, ReturnsFromAVisitThatFails) {
    const auto visit =
        std::make_shared<GymVisitScreenInfo>(std::make_shared<ManagerProfileInfoDTO>(), GymInfoResponse());
    visit->GymType = static_cast<GymTemplateType>(77);
    std::string told;
    LoadingManager::Instance().LoadVisitedGym(visit, {this, [&] { told += "visit "; }},
                                              {this, [&] { told += "failed "; }});
    // No step of the world came before this, so a failed visit reports back within the call.
    EXPECT_EQ(told, "failed ");
    visit->GymType = GymTemplateType::TinyBasement;
    LoadingManager::Instance().LoadVisitedGym(visit, {this, [&] { told += "visit "; }}, {});
    EXPECT_FALSE(IsOwnGymLoaded());
    // Requested after the visit, so the own gym must be the one that is loaded in the end.
    LoadGymScene({this, [&] { told += "home "; }});
    world->Run(0.5);
    EXPECT_EQ(told, "failed visit home ");
    EXPECT_TRUE(IsOwnGymLoaded()) << "the latest gym counts";
}
}
}
