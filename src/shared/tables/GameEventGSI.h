#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/enums/GameEventScope.h"
#include "shared/enums/GameEventType.h"

namespace tolvex {

// An event and its schedule. A repeating one runs for its duration, then pauses, until the end of the whole run.
struct GameEventGRSI : GridRowStorageItem {
    DESCRIBED(GameEventGRSI)

    std::string LocKey;
    std::int32_t ParentEvent = 0;
    GameEventType Type{};
    GameEventScope Scope{};
    DateTime StartTime;
    DateTime EndTime;        // of the whole run
    TimeSpan Duration;       // of one occurrence
    TimeSpan HiddenDuration; // the pause after it
    bool IsRepeating = false;
    TimeSpan ShowAfterDuration;
    TimeSpan ShowInAdvanceDuration;
    bool IsDisabled = false;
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
};

class GameEventGSI : public IntStaticGSI<StorageKeyType::GameEvents, GameEventGRSI> {};

}
