#include "base/engine/SceneLoader.h"

#include "base/core/MainThread.h"
#include "base/engine/Template.h"

namespace tolvex {

bool SceneLoader::Exists(const std::string& name) {
    return Resources::Get().Find("Scenes/" + name, Template::FileEndings).has_value();
}

Scene* SceneLoader::Load(const std::string& name, Mode mode) {
    const auto content = Template::Get("Scenes/" + name);
    if (!content) return nullptr;
    World& world = World::Current();
    Scene& scene = world.AddScene(name);
    if (mode == Mode::Single) world.MakeOnlyScene(scene);
    content->Make();
    Get().OnSceneLoaded.RaiseEach(scene, mode);
    return &scene;
}

void SceneLoader::LoadLater(std::string name, Mode mode, Completion<bool> done) {
    const auto load = [name = std::move(name), mode, done] { done(Load(name, mode) != nullptr); };
    // Waits for the next frame, so that the loading screen is drawn first, also when a click has opened it.
    MainThread::Post([load] { MainThread::Post(load); });
}

}
