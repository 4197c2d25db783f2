#pragma once

#include "base/engine/Component.h"

namespace tolvex {

// Stands in the first scene. It brings up the services, the splash screen and the player's consent, and hands over to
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
