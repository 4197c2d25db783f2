#pragma once

#include "base/core/Completion.h"
#include "base/engine/World.h"

#include <string>

namespace tolvex {

// Loads scenes by name. Each scene is a template "Scenes/<name>".
class SceneLoader {
public:
    static bool Exists(const std::string& name);

    // Single removes all other scenes, except objects kept across scenes. If the scene doesn't exist, returns null and
    // changes nothing. All objects exist before the first Created call.
    enum class Mode : bool { Single, Additive };
    static Scene* Load(const std::string& name, Mode mode = Mode::Single);

    // The same in a later frame; reports whether it succeeded.
    static void LoadLater(std::string name, Mode mode, Completion<bool> done);

    // Raised after each load. Subscriptions last as long as the process.
    Event<Scene&, Mode> OnSceneLoaded;
    static SceneLoader& Get() { return Process::Get<SceneLoader>(); }
};

}
