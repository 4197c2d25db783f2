#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/GameEventScope.h"
#include "shared/enums/GameEventType.h"
#include "shared/tables/ScheduledGRSI.h"

namespace tolvex {

// An event and its schedule. A repeating event alternates between its duration and a pause, until the end date.
struct GameEventGRSI : ScheduledGRSI {
    DESCRIBED(GameEventGRSI)

    std::string LocKey;
    std::int32_t ParentEvent = 0;
    GameEventType Type{};
    GameEventScope Scope{};
    TimeSpan Duration; // of one occurrence
    TimeSpan ShowAfterDuration;
    TimeSpan ShowInAdvanceDuration;
    bool IsPrivate = false;
    bool SendStartNotification = false; // no longer used
    bool SendStartInboxMessage = false; // no longer used
    bool IsShownInEventCenter = false;
    std::int32_t AssetID = 0; // the poster
    bool IsMajorEvent = false;
    std::string EnabledPartitions;
    std::int32_t MaxParticipantsPerPartition = 0;
    std::string EventSuffixLocKey;     // eventSuffixEvent, eventSuffixWeekend, eventSuffixTeam or none
    std::string ButtonBackgroundImage; // number of an asset file, or empty
    std::string StartPushNotifications;
    std::string EndPushNotifications;
    std::vector<std::int32_t> WorldGroupIds;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string ShortDescription() const { return Localise(LocKey, "ShortDescription"); }
    std::string LongDescription() const { return Localise(LocKey, "LongDescription"); }

    void Override(const CohortOverrideGRSI& change);

    // Also true while the event is announced.
    bool IsOngoingOrStartingSoon(DateTime now) const;
    // The number of past occurrences; for an event that doesn't repeat, 1 once it has begun.
    int GetPastEventsCount(DateTime now = CustomDate::ServerNow()) const;
    // The groups into which players are divided; a single unnamed one if there are none.
    std::vector<std::string> GetEventPartitions() const;

protected:
    TimeSpan OpenDuration() const override { return Duration; }
};

class GameEventGSI : public IntStaticGSI<StorageKeyType::GameEvents, GameEventGRSI> {
public:
    // Whether an event of this type is running.
    bool IsOngoing(GameEventType type, DateTime now = CustomDate::ServerNow()) const;
    bool IsOngoing(std::int16_t eventStorageId, DateTime now = CustomDate::ServerNow()) const;
};

}
