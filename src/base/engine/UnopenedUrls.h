#pragma once

#include "base/core/Event.h"

#include <string>

namespace tolvex {

// Reports addresses that Application::OpenUrl has handed to the desktop, and that no program there can show. This is known
// only after a moment.
struct UnopenedUrls {
    Event<const std::string&> OnFound;
};

}
