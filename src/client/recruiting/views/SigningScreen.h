#pragma once

#include "client/recruiting/RecruitableFighter.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// A step of recruiting on which the player can sign the fighter.
class SigningScreen : public ScreenOf<RecruitPointer> {
protected:
    void Sign();

private:
    void Welcome(const FighterPointer& fighter);

    bool hasAsked = false;
};

}
