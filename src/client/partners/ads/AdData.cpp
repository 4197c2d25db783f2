#include "client/partners/ads/AdData.h"

#include "base/core/CustomDate.h"
#include "shared/data/Storage.h"

#include <algorithm>

namespace tolvex {

namespace {

std::int64_t Today() {
    return CustomDate::ServerNow().Ticks / TimeSpan::TicksPerDay;
}

void LowerByOne(std::optional<std::int16_t>& count) {
    if (count && *count > 0) --*count;
}

}

AdData::AdData(const AdImpressionDTO& record)
    : dto(record), row(Storage::GetGrid<AdV2GSI>()->Get(record.VideoAd)), day(Today()) {}

bool AdData::IsNewDay() const {
    return row && !row->UnlimitedViewsPerDay() && Today() != day;
}

void AdData::Update(const AdImpressionDTO& record) {
    if (dto.ViewingsLeftPerDay && !record.ViewingsLeftPerDay) return;
    dto.ViewingsLeftPerDay = record.ViewingsLeftPerDay;
    day = Today();
}

void AdData::DecreaseRemainingViewsByOne() {
    dto.ViewingsLeftPerDay = IsNewDay() ? std::optional(row->MaxViewingsPerDay) : dto.ViewingsLeftPerDay;
    day = Today();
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
    return ViewingsLeftPerDay() >= 1 && ((row && row->UnlimitedViews()) || TotalViewsLeft() > 0);
}

}
