/*
 * Defines promotions with a switch, a start and end time, images and contents.
 */
#pragma once

#include "base/core/DateTime.h"
#include "shared/data/GridKinds.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

// A promotion with a schedule.
struct PromotionGRSI : GridRowStorageItem {
    DESCRIBED(PromotionGRSI)

    std::string LocKey;
    // Independent of the schedule: nothing in the row combines the two or checks the current time.
    bool Enabled = false;
    DateTime StartTime;
    DateTime EndTime;
    std::vector<std::string> BackgroundImage;
    ItemIdCounts ItemContents;
    std::vector<std::int32_t> AssetContents;

    // The three texts share one LocKey and differ in the second argument.
    std::string Name() const { return Localise(LocKey, "Name"); }
    std::string Description() const { return Localise(LocKey, "Description"); }
    std::string ActionVerb() const { return Localise(LocKey, "ActionVerb"); }
};

class PromotionGSI : public IntStaticGSI<StorageKeyType::Promotion, PromotionGRSI> {};

}
