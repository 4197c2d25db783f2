#pragma once

#include "base/core/DateTime.h"
#include "base/core/Hooks.h"
#include "client/foundation/MessageHub.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// Perks that the player earns with videos, by their row of AdPerksGSI.
HOOK(AdPerkWatchCount, partners, std::int32_t(std::int32_t perkId));
HOOK(AdPerksExpiry, partners, std::optional<DateTime>()); // of all perks
HOOK(WatchAdForPerk, partners, void(std::int32_t perkId));
struct AdPerksChanged : HubMessage {
    using HubMessage::HubMessage;
};

}
