#pragma once

#include "client/foundation/MessageHub.h"

namespace tolvex {

// The player has watched a video for a perk, or the perks have expired.
struct AdPerksChanged : HubMessage {
    using HubMessage::HubMessage;
};

}
