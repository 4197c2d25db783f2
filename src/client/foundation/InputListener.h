#pragma once

#include "base/core/Event.h"

namespace tolvex::InputListener {

// Raised when the player lifts his finger or the main mouse button, anywhere.
Event<>& OnTapRelease();

}
