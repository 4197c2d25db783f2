#include "shared/tables/GameEventGSI.h"

namespace tolvex {

DESCRIBE(GameEventGRSI) {
    d.Member(0, "LocKey", &GameEventGRSI::LocKey)
        .Member(1, "ParentEvent", &GameEventGRSI::ParentEvent)
        .Member(2, "Type", &GameEventGRSI::Type)
        .Member(3, "Scope", &GameEventGRSI::Scope)
        .Member(4, "StartTime", &GameEventGRSI::StartTime)
        .Member(5, "EndTime", &GameEventGRSI::EndTime)
        .Member(6, "Duration", &GameEventGRSI::Duration)
        .Member(7, "HiddenDuration", &GameEventGRSI::HiddenDuration)
        .Member(8, "IsRepeating", &GameEventGRSI::IsRepeating)
        .Member(9, "ShowAfterDuration", &GameEventGRSI::ShowAfterDuration)
        .Member(10, "ShowInAdvanceDuration", &GameEventGRSI::ShowInAdvanceDuration)
        .Member(11, "IsDisabled", &GameEventGRSI::IsDisabled)
        .Member(12, "IsPrivate", &GameEventGRSI::IsPrivate)
        .Member(13, "SendStartNotification", &GameEventGRSI::SendStartNotification)
        .Member(14, "SendStartInboxMessage", &GameEventGRSI::SendStartInboxMessage)
        .Member(15, "IsShownInEventCenter", &GameEventGRSI::IsShownInEventCenter)
        .Member(16, "AssetID", &GameEventGRSI::AssetID)
        .Member(17, "IsMajorEvent", &GameEventGRSI::IsMajorEvent)
        .Member(18, "EnabledPartitions", &GameEventGRSI::EnabledPartitions)
        .Member(19, "MaxParticipantsPerPartition", &GameEventGRSI::MaxParticipantsPerPartition)
        .Member(20, "EventSuffixLocKey", &GameEventGRSI::EventSuffixLocKey)
        .Member(21, "ButtonBackgroundImage", &GameEventGRSI::ButtonBackgroundImage)
        .Member(22, "StartPushNotifications", &GameEventGRSI::StartPushNotifications)
        .Member(23, "EndPushNotifications", &GameEventGRSI::EndPushNotifications)
        .Member(24, "WorldGroupIds", &GameEventGRSI::WorldGroupIds);
}
GRID(GameEventGSI);

}
