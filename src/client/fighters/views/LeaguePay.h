#pragma once

#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Lets the player claim the fighters' daily league reward, or shows when the next one is due.
class LeaguePay : public Component {
public:
    void Init();
    void Claim();

    DESCRIBED(LeaguePay)

private:
    void Refresh();
    void HandOver();

    Ref<SceneObject> chest;
    Ref<RealtimeTimer> nextReward;
};

}
