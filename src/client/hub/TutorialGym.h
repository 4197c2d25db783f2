#pragma once

namespace tolvex {

// The busy gym that a new player is shown. Nobody in it and nothing of it is his, and no server knows of it.
namespace TutorialGym {

void Furnish();
// The player's own things again.
void Leave();

}

}
