#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// If a fighter can't reach the spot to hold, selects the closest reachable one; in the `last` pass, releases the grip.
void Regrip(Duel& duel, bool last);

}
