#pragma once

#include "client/startup/DeepLinkData.h"

#include <cstdint>

namespace tolvex::DeepLinkShare {

// A link that opens something of the game for whoever follows it: Share(DeepLinkType::fighter, "fighterId", id).
std::string Url(DeepLinkType destination, const std::string& key, std::int64_t id);

// Lies in the clipboard then, and the player is told so.
void Share(DeepLinkType destination, const std::string& key, std::int64_t id);

}
