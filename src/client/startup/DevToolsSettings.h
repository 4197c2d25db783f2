#pragma once

namespace tolvex::DevToolsSettings {

// Keeps the developer settings and lets the parts of the game that they are for know them.
void Apply();

}
