#pragma once

namespace tolvex {

// The game's requests to the operating system, in the terms of a phone. A desktop has no background mode, so that
// request ends the program.
namespace PlatformTools {

void QuitApp();
void MoveAppToBackground();

}

}
