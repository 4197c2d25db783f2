#pragma once

namespace tolvex {

// What the game asks of the system around it, in the terms of a phone. On a desktop there is no background to go to,
// so that ends the program.
namespace PlatformTools {

void QuitApp();
void MoveAppToBackground();

}

}
