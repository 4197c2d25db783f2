#pragma once

#include "base/engine/Component.h"

namespace tolvex {

class UserData;

// The offer of a bonus fighter for new managers, open for a few days. An earned fighter can also be claimed later.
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
