#pragma once

#include "base/core/Hooks.h"
#include "server/tables/Fighter.h"

#include <memory>

namespace tolvex::server {

// Creates a server-made fighter whom no fight has changed yet; null for any other id.
HOOK(MakeFighter, people, std::shared_ptr<Fighter>(std::int64_t id));
// Calculates what the row of a server-made fighter doesn't contain.
HOOK(CompleteFighter, people, void(Fighter& fighter, std::int32_t now));

}
