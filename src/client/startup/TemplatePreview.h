#pragma once

#include <string>

namespace tolvex::TemplatePreview {

// Shows one template with its sample data and nothing else: widgets in a user interface, 3D objects with lights and a
// camera that shows them completely. Throws when the template doesn't exist.
void Show(const std::string& path);
// Opens a scene from `Scenes`, with the game's own tables and without a player.
void OpenScene(const std::string& name);

}
