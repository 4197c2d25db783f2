/*
 * Describes the event rows and tells when an event is visible, how often it has occurred and into
 * which partitions it divides players. The row works from its schedule members and the inherited
 * schedule methods. The table's IsOngoing methods find a row and ask it, and they don't count the
 * time of announcement, unlike IsOngoingOrStartingSoon.
 */
#include "shared/tables/GameEventGSI.h"

#include "shared/tables/CohortOverrideGSI.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/WeightClassGSI.h"

namespace tolvex {

DESCRIBE(GameEventGRSI) {
    MEMBER(0, LocKey);
    MEMBER(1, ParentEvent);
    MEMBER(2, Type);
    MEMBER(3, Scope);
    MEMBER(4, StartTime);
    MEMBER(5, EndTime);
    MEMBER(6, Duration);
    MEMBER(7, HiddenDuration);
    MEMBER(8, IsRepeating);
    MEMBER(9, ShowAfterDuration);
    MEMBER(10, ShowInAdvanceDuration);
    MEMBER(11, IsDisabled);
    MEMBER(12, IsPrivate);
    MEMBER(13, SendStartNotification);
    MEMBER(14, SendStartInboxMessage);
    MEMBER(15, IsShownInEventCenter);
    MEMBER(16, AssetID);
    MEMBER(17, IsMajorEvent);
    MEMBER(18, EnabledPartitions);
    MEMBER(19, MaxParticipantsPerPartition);
    MEMBER(20, EventSuffixLocKey);
    MEMBER(21, ButtonBackgroundImage);
    MEMBER(22, StartPushNotifications);
    MEMBER(23, EndPushNotifications);
    MEMBER(24, WorldGroupIds);
}
GRID(GameEventGSI);

void GameEventGRSI::Override(const CohortOverrideGRSI& change) {
    if (change.Property == "StartPushNotifications") StartPushNotifications = change.StringValue;
    if (change.Property == "EndPushNotifications") EndPushNotifications = change.StringValue;
    if (change.Property == "IsDisabled") IsDisabled = change.Read<bool>();
}

bool GameEventGRSI::IsOngoingOrStartingSoon(DateTime now) const {
    // With a start at 12:00 and 2 hours of advance, the event passes this check from 10:00 on. The
    // moment of EndTime itself still passes.
    if (IsDisabled || now < StartTime - ShowInAdvanceDuration || now > EndTime) return false;
    // From the end of its latest occurrence, a repeating event is in its pause.
    const bool isHidden = IsRepeating && now >= GetMostRecentInstanceEnd(now);
    // The advance also shortens each pause: if the next occurrence starts at 12:00 and the advance
    // is 2 hours, the event shows again from 10:00.
    return !isHidden || now >= GetNextInstance(now) - ShowInAdvanceDuration;
}

int GameEventGRSI::GetPastEventsCount(DateTime now) const {
    // Without repetition, the comparison converts to 0 or 1, and is still 0 at the exact start.
    return IsRepeating ? static_cast<int>(PassedPeriods(now)) : now > StartTime;
}

std::vector<std::string> GameEventGRSI::GetEventPartitions() const {
    std::vector<std::string> partitions;
    switch (Type) {
    case GameEventType::ChampionshipDivision:
        // The classes' LocKeys serve as partition names, so changing such a key changes the
        // partition.
        for (const auto& [key, weightClass] : GetGrid<WeightClassGSI>()->Values())
            partitions.push_back(weightClass->LocKey);
        return partitions;
    case GameEventType::Fightclub:
    case GameEventType::Training:
    case GameEventType::BuyDiscipline:
    case GameEventType::StaminaDrinkWeekend:
        // Tier 3 becomes "gymtier_3".
        for (const std::uint8_t tier : GetGrid<GymTierGSI>()->Keys())
            partitions.push_back("gymtier_" + std::to_string(tier));
        return partitions;
    default:
        // One blank name instead of an empty list, so a loop over the partitions still runs once.
        return {""};
    }
}

bool GameEventGSI::IsOngoing(GameEventType type, DateTime now) const {
    // Both conditions are in one search, so a finished event doesn't hide a running one of the
    // same type.
    return First([&](const GameEventGRSI& row) { return row.Type == type && row.IsOngoing(now); }) != nullptr;
}

bool GameEventGSI::IsOngoing(std::int16_t eventStorageId, DateTime now) const {
    // An id without a row counts as not running.
    const auto event = Get(eventStorageId);
    return event && event->IsOngoing(now);
}

}
