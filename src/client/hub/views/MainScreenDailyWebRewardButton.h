#pragma once

#include "base/engine/Component.h"
#include "client/foundation/CountDownTimer.h"

namespace tolvex {

class UserData;

// The way to the calendar of gifts, for as long as it runs. A red dot says that one waits.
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
