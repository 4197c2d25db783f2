/*
 * Wraps a RealtimeTimer, so that callers can start it with the seconds left instead of an end
 * time.
 */
#pragma once

#include "base/engine/Component.h"

#include <string>

namespace tolvex {

class RealtimeTimer;

// Counts down from now.
class UITimerComponent : public Component {
public:
    void SetTimer(float timeLeft, const std::string& optionalPrefix = {});

    DESCRIBED(UITimerComponent)

protected:
    Ref<RealtimeTimer> timer;
};

}
