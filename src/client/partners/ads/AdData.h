#pragma once

#include "shared/messages/Advertising.h"
#include "shared/tables/AdV2GSI.h"

namespace tolvex {

// How many advertisements the player may still watch for one placement.
class AdData {
public:
    explicit AdData(const AdImpressionDTO& record);

    // A second record for the same placement only updates the day's count.
    void Update(const AdImpressionDTO& record);
    void DecreaseRemainingViewsByOne();

    // On a later day than the server's last report, this is the full daily number.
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
