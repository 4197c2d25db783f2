#pragma once

#include "base/core/Event.h"
#include "base/engine/Component.h"

namespace tolvex {

// For a menu or panel that opens over its page: while it is shown, the back key calls `press` instead of leaving the
// page.
class BackKey : public Component {
public:
    Event<> press;

    DESCRIBED(BackKey)
};

}
