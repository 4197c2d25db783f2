#pragma once

namespace tolvex::DevToolsSettings {

// Saves the developer settings and applies them to the game.
void Apply();

}
