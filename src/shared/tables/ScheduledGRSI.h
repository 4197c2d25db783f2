#pragma once

#include "base/core/CustomDate.h"
#include "shared/data/GridStorageItem.h"

namespace tolvex {

// A row that is open at certain times: once from its start to its end, or, when it repeats, for a while and then hidden
// for a while, again and again until the end. Without a moment the answers are for now, on the server's clock.
struct ScheduledGRSI : GridRowStorageItem {
    DateTime StartTime;
    DateTime EndTime;        // of the last repetition too
    TimeSpan HiddenDuration; // the pause after each time
    bool IsRepeating = false;
    bool IsDisabled = false; // never open

    virtual ~ScheduledGRSI() = default;

    bool IsOngoing(DateTime now = CustomDate::ServerNow()) const;

    // When it last opened; the first start when it never did.
    DateTime GetMostRecentInstance(DateTime now = CustomDate::ServerNow()) const;
    DateTime GetMostRecentInstanceEnd(DateTime now = CustomDate::ServerNow()) const;
    // Never negative.
    TimeSpan GetMostRecentInstanceTimeLeft(DateTime now = CustomDate::ServerNow()) const;
    DateTime GetNextInstance(DateTime now = CustomDate::ServerNow()) const;
    DateTime GetPrevInstance(DateTime now = CustomDate::ServerNow()) const;
    // Negative after the end.
    TimeSpan GetTimeToNextInstance(DateTime now = CustomDate::ServerNow()) const;

protected:
    // How long it is open each time.
    virtual TimeSpan OpenDuration() const = 0;
    // How often it has come round since the start; nothing comes round without a duration.
    std::int64_t PassedPeriods(DateTime now) const;

private:
    TimeSpan Period() const { return OpenDuration() + HiddenDuration; }
};

}
