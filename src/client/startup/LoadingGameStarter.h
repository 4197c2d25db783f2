#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Part of the first scene. It starts the services and the splash screen, asks for the player's consent, and then starts
// the game manager.
class LoadingGameStarter : public Component {
public:
    void Created() override;

    DESCRIBED(LoadingGameStarter)

private:
    Routine StartUp();
    void ShowUserAgreement();
    void OnUserAgreementSuccessful();
    Routine WaitAndStart();
};

}
