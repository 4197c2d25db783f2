#pragma once

#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// Hands over what the league pays the player's fighters each day, or tells when it pays again.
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
