#pragma once

#include "base/engine/Component.h"
#include "client/foundation/CountDownTimer.h"

namespace tolvex {

class UserData;

// The button for the calendar of daily gifts, while it runs. A red dot shows an unclaimed gift.
class MainScreenDailyWebRewardButton : public Component {
public:
    void Refresh();

    void Created() override;

    DESCRIBED(MainScreenDailyWebRewardButton)

private:
    void HandleUser(UserData& user);

    Ref<SceneObject> hasReward;
    CountDownTimer dayResetTimer;
};

}
