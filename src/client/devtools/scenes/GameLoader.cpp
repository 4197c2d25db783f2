/*
 * Loads the full game on top of a developer scene and tells all waiting callers when it is done.
 * StartFullLoading gathers the callbacks, LoadGame subscribes and adds the start scene, and
 * HandleLoaded ends the wait.
 */
#include "client/devtools/scenes/GameLoader.h"

#include "base/engine/SceneLoader.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/AccountManager.h"
#include "client/startup/DeveloperHooks.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/QuickStart.h"

namespace tolvex {

DESCRIBE(GameLoader, Component) {}

FILL_HOOK(StaysInScene, [] { return GameLoader::TryInstance() != nullptr; });

void GameLoader::StartFullLoading(bool showDevTools, const Delegate<>& onFinish) {
    if (LoadingManager::Instance().DoneFullLoading()) return onFinish();
    onFinishLoading += onFinish;
    // A call during loading only adds its callback above; the load already running will answer it.
    if (std::exchange(isLoading, true)) return;
    if (showDevTools) return OpenDevTools({this, &GameLoader::LoadGame});
    if (!AccountManager::IdOverrideEnabled()) QuickStart::LogInAs("veteran-admin");
    LoadGame();
}

void GameLoader::LoadGame() {
    LoadingManager::Instance().OnFinishFullLoading += {this, &GameLoader::HandleLoaded};
    SceneLoader::Load("Start", SceneLoader::Mode::Additive);
}

void GameLoader::HandleLoaded() {
    LoadingManager::Instance().OnFinishFullLoading -= {this, &GameLoader::HandleLoaded};
    Log::i("Full load finish");
    isLoading = false;
    ScreensManager::Instance().HideBackMask();
    // The list is emptied before the calls, so each callback runs once and one added meanwhile
    // waits for the next load.
    std::exchange(onFinishLoading, {}).RaiseEach();
}

}
