/*
 * Takes a test from nothing to a running game in one call. Texts, window size and services are set
 * up before the login, and the server's answers then fill the player's data before the controllers
 * start.
 */
#pragma once

#include "client/foundation/FrameHookService.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/player/UserGymData.h"
#include "client/social/chat/ChatService.h"
#include "shared/messages/Gym.h"
#include "support/GameClient.h"

namespace tolvex {

// A game without a window that has loaded everything, so that a test can open any page.
struct EnteredGame : GameClient {
    EnteredGame() { standsStillForAnswers = true; }

    void Enter(const std::string& name) {
        Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
        Application::Get().SetScreen({1920, 1080});
        Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
        Service::RegisterService<IChatService>().ServiceClass<ChatService>().Register();
        Login(name);
        UserController::UserGymData()->UpdateOwnedGyms(Ask(Operations::GetGymsOp));
        // The gyms and the chosen one are stored before the login batch is handled, so whatever
        // handles it finds them in place.
        UserController::UserGymData()->SetChosenGym(Ask(Operations::GetUserGymInfoOp).StorageGymTypeId);
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        InitializeControllers();
        // Gives whatever the controllers have started a second to run before the test goes on.
        world->Run(1);
    }
};

}
