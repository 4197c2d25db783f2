#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class UserData;

// New managers are offered a bonus fighter for a few days; whoever has earned him may claim him later, too.
class MainScreenBonusOTPFighterButton : public Component {
public:
    void Refresh();
    void OnClick();

    void Created() override;

    DESCRIBED(MainScreenBonusOTPFighterButton)

private:
    void HandleUser(UserData&);
};

}
