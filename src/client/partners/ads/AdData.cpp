/*
 * Keeps the daily and total view counts of one advertisement placement and restores the daily
 * count from the table when the server's day changes.
 */
#include "client/partners/ads/AdData.h"

#include "client/player/DailyCount.h"
#include "shared/data/Storage.h"

#include <algorithm>

namespace tolvex {

namespace {

void LowerByOne(std::optional<std::int16_t>& count) {
    if (count && *count > 0) --*count;
}

}

AdData::AdData(const AdImpressionDTO& record)
    : dto(record), row(Storage::GetGrid<AdV2GSI>()->Get(record.VideoAd)), day(ServerDay()) {}

bool AdData::IsNewDay() const {
    // Unlimited placements never roll over, and without a row there is no daily maximum to
    // restore.
    return row && !row->UnlimitedViewsPerDay() && ServerDay() != day;
}

void AdData::Update(const AdImpressionDTO& record) {
    // A record without a daily count must not erase a known one.
    if (dto.ViewingsLeftPerDay && !record.ViewingsLeftPerDay) return;
    dto.ViewingsLeftPerDay = record.ViewingsLeftPerDay;
    day = ServerDay();
}

void AdData::DecreaseRemainingViewsByOne() {
    // Restores before subtracting: with a maximum of 5 and 0 left yesterday, today's first view
    // leaves 4.
    dto.ViewingsLeftPerDay = IsNewDay() ? std::optional(row->MaxViewingsPerDay) : dto.ViewingsLeftPerDay;
    day = ServerDay();
    LowerByOne(dto.ViewingsLeftPerDay);
    LowerByOne(dto.TotalViewsLeft);
}

std::int16_t AdData::ViewingsLeftPerDay() const {
    if (IsNewDay()) return row->MaxViewingsPerDay;
    return std::max<std::int16_t>(dto.ViewingsLeftPerDay.value_or(0), 0);
}

std::int16_t AdData::TotalViewsLeft() const {
    return std::max<std::int16_t>(dto.TotalViewsLeft.value_or(0), 0);
}

bool AdData::HasAvailableViews() const {
    if (row && row->UnlimitedViewsPerDay()) return true;
    // Both limits must allow a view, unless the row lifts the total.
    return ViewingsLeftPerDay() >= 1 && ((row && row->UnlimitedViews()) || TotalViewsLeft() > 0);
}

}
