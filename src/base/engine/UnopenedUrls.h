#pragma once

#include "base/core/Event.h"

#include <string>

namespace tolvex {

// Reports URLs that were passed to the desktop by Application::OpenUrl but that no program could open. This is only
// known after a moment.
struct UnopenedUrls {
    Event<const std::string&> OnFound;
};

}
