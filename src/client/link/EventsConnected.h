#pragma once

#include "base/core/Event.h"

namespace tolvex {

// Raised when the server's events can be received, for the first time or again. What happened in between must be
// requested.
Event<>& OnEventsConnected();

}
