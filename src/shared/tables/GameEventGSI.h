#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/GameEventScope.h"
#include "shared/enums/GameEventType.h"
#include "shared/tables/ScheduledGRSI.h"

namespace tolvex {

// An event and its schedule. A repeating one runs for its duration, then pauses, until the end of the whole run.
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
    std::string ButtonBackgroundImage; // an asset file's number, or none
    std::string StartPushNotifications;
    std::string EndPushNotifications;
    std::vector<std::int32_t> WorldGroupIds;

    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string ShortDescription() const { return Localise(LocKey, "ShortDescription"); }
    std::string LongDescription() const { return Localise(LocKey, "LongDescription"); }

    void Override(const CohortOverrideGRSI& change);

    // Also while it is announced.
    bool IsOngoingOrStartingSoon(DateTime now) const;
    // How many occurrences have passed; of an event that does not repeat, whether it has begun.
    int GetPastEventsCount(DateTime now = CustomDate::ServerNow()) const;
    // The groups into which its players are divided; one without a name when they are not.
    std::vector<std::string> GetEventPartitions() const;

protected:
    TimeSpan OpenDuration() const override { return Duration; }
};

class GameEventGSI : public IntStaticGSI<StorageKeyType::GameEvents, GameEventGRSI> {
public:
    // Whether any event of a type runs.
    bool IsOngoing(GameEventType type, DateTime now = CustomDate::ServerNow()) const;
    bool IsOngoing(std::int16_t eventStorageId, DateTime now = CustomDate::ServerNow()) const;
};

}
