#include "shared/tables/GameEventGSI.h"

#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/WeightClassGSI.h"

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

void GameEventGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "StartPushNotifications") StartPushNotifications = change.StringValue;
    if (change.Property == "EndPushNotifications") EndPushNotifications = change.StringValue;
    if (change.Property == "IsDisabled") IsDisabled = change.Read<bool>();
}

bool GameEventGRSI::IsOngoingOrStartingSoon(DateTime now) const {
    if (IsDisabled || now < StartTime - ShowInAdvanceDuration || now > EndTime) return false;
    const bool isHidden = IsRepeating && now >= GetMostRecentInstanceEnd(now);
    return !isHidden || now >= GetNextInstance(now) - ShowInAdvanceDuration;
}

int GameEventGRSI::GetPastEventsCount(DateTime now) const {
    return IsRepeating ? static_cast<int>(PassedPeriods(now)) : now > StartTime;
}

std::vector<std::string> GameEventGRSI::GetEventPartitions() const {
    std::vector<std::string> partitions;
    switch (Type) {
    case GameEventType::ChampionshipDivision:
        for (const auto& [key, weightClass] : GetGrid<WeightClassGSI>()->Values())
            partitions.push_back(weightClass->LocKey);
        return partitions;
    case GameEventType::Fightclub:
    case GameEventType::Training:
    case GameEventType::BuyDiscipline:
    case GameEventType::StaminaDrinkWeekend:
        for (const std::uint8_t tier : GetGrid<GymTierGSI>()->Keys())
            partitions.push_back("gymtier_" + std::to_string(tier));
        return partitions;
    default:
        return {""};
    }
}

bool GameEventGSI::IsOngoing(GameEventType type, DateTime now) const {
    return First([&](const GameEventGRSI& row) { return row.Type == type && row.IsOngoing(now); }) != nullptr;
}

bool GameEventGSI::IsOngoing(std::int16_t eventStorageId, DateTime now) const {
    const auto event = Get(eventStorageId);
    return event && event->IsOngoing(now);
}

}
