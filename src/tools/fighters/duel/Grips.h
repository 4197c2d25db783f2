#pragma once

#include "tools/fighters/duel/Duel.h"

namespace tolvex {

// Who cannot reach what he wants to hold takes hold of what is nearest to it; at the `last` time, of nothing.
void Regrip(Duel& duel, bool last);

}
