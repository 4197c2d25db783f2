#pragma once

#include "shared/messages/Advertising.h"
#include "shared/tables/AdV2GSI.h"

namespace tolvex {

// How often the player may still watch advertisements for one placement.
class AdData {
public:
    explicit AdData(const AdImpressionDTO& record);

    // Of a second record for the same placement only the day's count is new.
    void Update(const AdImpressionDTO& record);
    void DecreaseRemainingViewsByOne();

    // On a day after the one of which the server told, all of that day's.
    std::int16_t ViewingsLeftPerDay() const;
    std::int16_t TotalViewsLeft() const;
    bool HasAvailableViews() const;

private:
    bool IsNewDay() const;

    AdImpressionDTO dto;
    RowPointer<AdV2GRSI> row;
    std::int64_t day;
};

}
