#pragma once

#include "base/core/DateTime.h"

namespace tolvex {

// The real time, even if the device's clock is wrong. It is independent of the game server's clock.
class IAccurateTimeService {
public:
    virtual ~IAccurateTimeService() = default;
    // Seconds by which the device's clock is behind; 0 before the first measurement.
    virtual float clockOffsetSeconds() const = 0;
    virtual DateTime utcTime() const = 0;
    virtual DateTime clientTime() const = 0;
    virtual void AddClockOffset(float offset) = 0;
};

}
