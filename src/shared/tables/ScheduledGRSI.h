#pragma once

#include "base/core/CustomDate.h"
#include "shared/data/GridStorageItem.h"

namespace tolvex {

// A row with a schedule: open once from start to end or, if it repeats, alternately open and hidden until the end. By
// default, the functions use the server's current time.
struct ScheduledGRSI : GridRowStorageItem {
    DateTime StartTime;
    DateTime EndTime;        // also ends the repetitions
    TimeSpan HiddenDuration; // pause after each occurrence
    bool IsRepeating = false;
    bool IsDisabled = false; // never open

    virtual ~ScheduledGRSI() = default;

    bool IsOngoing(DateTime now = CustomDate::ServerNow()) const;

    // The start of the latest occurrence; the first start if there was none.
    DateTime GetMostRecentInstance(DateTime now = CustomDate::ServerNow()) const;
    DateTime GetMostRecentInstanceEnd(DateTime now = CustomDate::ServerNow()) const;
    // Never negative.
    TimeSpan GetMostRecentInstanceTimeLeft(DateTime now = CustomDate::ServerNow()) const;
    DateTime GetNextInstance(DateTime now = CustomDate::ServerNow()) const;
    DateTime GetPrevInstance(DateTime now = CustomDate::ServerNow()) const;
    // Negative after the end.
    TimeSpan GetTimeToNextInstance(DateTime now = CustomDate::ServerNow()) const;

protected:
    // The duration of each occurrence.
    virtual TimeSpan OpenDuration() const = 0;
    // The number of completed periods since the start; 0 without a duration.
    std::int64_t PassedPeriods(DateTime now) const;

private:
    TimeSpan Period() const { return OpenDuration() + HiddenDuration; }
};

}
