#pragma once

#include "base/core/DateTime.h"
#include "client/widgets/TabElement.h"

namespace tolvex {

class RealtimeTimer;

// A tab of the shop. Below its title runs the time until something else lies behind it, where that is known.
class StoreCategoryTab : public TabElement {
public:
    // The earliest date hides it.
    void SetupEventTimer(DateTime endsIn); // then it is over
    void SetupDealTimer(DateTime endsIn);  // then there are other deals

    DESCRIBED(StoreCategoryTab)

private:
    void Begin(DateTime endsIn, const std::string& prefix);

    Ref<RealtimeTimer> timer;
};

}
