#pragma once

#include <string>

namespace tolvex::TemplatePreview {

// Shows one template with its sample and nothing else: widgets within a user interface, and a body under lamps before a
// camera that sees all of it. Throws when there is no such template.
void Show(const std::string& path);
// A scene of `Scenes`, with the tables that ship with the game and no player.
void OpenScene(const std::string& name);

}
