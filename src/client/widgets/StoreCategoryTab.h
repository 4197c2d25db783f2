#pragma once

#include "client/widgets/TabElement.h"

namespace tolvex {

struct DateTime;
class RealtimeTimer;

// A tab of the shop, which tells how long its offers last.
class StoreCategoryTab : public TabElement {
public:
    void SetupEventTimer(DateTime endsIn);
    // When other deals take the place of these; never for the smallest date.
    void SetupDealTimer(DateTime endsIn);

    DESCRIBED(StoreCategoryTab)

private:
    void Count(DateTime until, const std::string& prefix);

    Ref<RealtimeTimer> timer;
};

}
