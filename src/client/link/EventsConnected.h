#pragma once

#include "base/core/Event.h"

namespace tolvex {

// The server's events can be heard, for the first time or again. What happened meanwhile has to be asked for.
Event<>& OnEventsConnected();

}
