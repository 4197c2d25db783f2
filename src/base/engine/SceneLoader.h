#pragma once

#include "base/core/Completion.h"
#include "base/engine/World.h"

#include <string>

namespace tolvex {

// Scenes by name: each is a template "Scenes/<name>".
class SceneLoader {
public:
    static bool Exists(const std::string& name);

    // Single removes what was there, except what is kept across scenes. Null when there is no such scene, and then
    // nothing has changed. All objects of a scene stand before the first of them is created.
    enum class Mode : bool { Single, Additive };
    static Scene* Load(const std::string& name, Mode mode = Mode::Single);

    // The same in a later frame; reports whether it was loaded.
    static void LoadLater(std::string name, Mode mode, Completion<bool> done);

    // Raised after each load, for the life of the process.
    Event<Scene&, Mode> OnSceneLoaded;
    static SceneLoader& Get() { return Process::Get<SceneLoader>(); }
};

}
