/*
 * Loads gyms, arenas and the fight club scene, from the game's own files or else from remote
 * content, and tells the callers how it ended. Each request gets a `Load` that lives in `loads`
 * until `Finish` removes it and reports the result. Arenas take a further path: their callers wait
 * in `fightSceneLoadCallbacks`, and a failed arena is replaced by the fallback before they get an
 * answer.
 */
#include "client/startup/SceneService.h"

#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/World.h"
#include "client/device/audio/AudioContainerFight.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/device/resources/IDownloadableResourceService.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/StorageClient.h"
#include "client/player/AdminTools.h"
#include "client/player/GameConfig.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/LoadingScene.h"
#include "shared/data/Storage.h"
#include "shared/tables/ArenaTypeGSI.h"

#include <algorithm>

namespace tolvex {

OFFER_SERVICE(ISceneService, SceneService);

namespace {

constexpr int FallbackArenaId = 1;
constexpr int GymVersusGymArenaId = 1;
constexpr const char* FightClubVoid = "FightClubVoid";

// An unknown arena 7 is logged and becomes "Arena1". A missing arena 1 gives the same name without
// an error, so the fallback has a name even when the table lacks it.
std::string NameOfArena(int arenaId) {
    if (const auto arena = Storage::GetGrid<ArenaTypeGSI>()->Get(arenaId)) return arena->ModelName();
    if (arenaId != FallbackArenaId) Log::e("There is no arena " + std::to_string(arenaId) + ". Taking the first one.");
    return "Arena" + std::to_string(FallbackArenaId);
}

}

struct SceneService::Load : Trackable {
    std::string sceneName;
    SceneType previous;
    Delegate<Result> onComplete;
};

void SceneService::Initialise() {
    // Until the storage has loaded, the list of names is empty and an arena counts as `Unknown`.
    StorageClient::WaitUntilLoaded({this, [this] {
                                        for (const auto& [id, row] : Storage::GetGrid<ArenaTypeGSI>()->Values())
                                            fightSceneNames.push_back(row->ModelName());
                                    }});
}

SceneType SceneService::currentSceneType() const {
    const std::string& name = World::Current().ActiveScene().Name();
    if (name.find("Gym_") != std::string::npos) return SceneType::Gym;
    if (std::ranges::find(fightSceneNames, name) != fightSceneNames.end()) return SceneType::FightArena;
    return name == FightClubVoid ? SceneType::FightClubVoid : SceneType::Unknown;
}

void SceneService::LoadGymScene(int sceneId, const Delegate<>& onSuccess, const Delegate<>& onFail) {
    LoadScene("Gym_" + std::to_string(sceneId), onSuccess, onFail);
}

void SceneService::LoadFightClubVoid(const Delegate<>& onSuccess, const Delegate<>& onFail) {
    LoadScene(FightClubVoid, onSuccess, onFail);
}

void SceneService::LoadScene(const std::string& sceneName, const Delegate<>& onSuccess, const Delegate<>& onFail) {
    PopupSystem::Instance().HideAll();
    // A cancelled download runs `onFail` too, just like a failed one.
    LoadAsyncScene(sceneName,
                   {this, [onSuccess, onFail](Result result) { result == Result::Loaded ? onSuccess() : onFail(); }});
}

// Loads a scene that ships with the game, or else one from the remote content.
void SceneService::LoadAsyncScene(const std::string& sceneName, const Delegate<Result>& onComplete) {
    GameConfig::UseRegularSteps();
    // The delegates below refer to this object. It is held by pointer, so its address stays the
    // same when `loads` grows.
    Load& load = *loads.emplace_back(std::make_unique<Load>());
    load.sceneName = sceneName;
    // Must be read before loading starts, since the active scene is different afterwards.
    load.previous = currentSceneType();
    load.onComplete = onComplete;

    const Delegate<> loaded(&load, [this, &load] {
        // If the new scene is broken, the previous one stays.
        const bool isThere = World::Current().ActiveScene().Name() == load.sceneName;
        Finish(load, isThere ? Result::Loaded : Result::Failed);
    });
    if (Service::Get<IEngineResourceLoaderService>().LoadAsyncScene(sceneName, loaded)) return;
    auto& remote = Service::Get<IDownloadableResourceService>();
    if (!remote.ContainsResource(sceneName)) {
        Log::e("Scene " + sceneName + " not found");
        // Here the caller's callback runs before `LoadAsyncScene` returns.
        return Finish(load, Result::Failed);
    }
    const Delegate<> cancel(&load, [this, &load] { Cancel(load); });
    remote.LoadAsyncScene(
        sceneName,
        {&load, [this, &load](bool succeeded) { Finish(load, succeeded ? Result::Loaded : Result::Failed); }},
        {&load, [cancel](float downloadedMB, float targetMB) {
             LoadingScene::UpdateWithDownloadProgress(downloadedMB, targetMB, cancel);
         }});
}

void SceneService::Finish(Load& ended, Result result) {
    const auto place = std::ranges::find(loads, &ended, &std::unique_ptr<Load>::get);
    // Taken out of the list before the callbacks run, because they may start another load. The
    // local pointer keeps `onComplete` alive during its own call. The load must still be in the
    // list, so it can be finished only once.
    const std::unique_ptr<Load> load = std::move(*place);
    loads.erase(place);
    Log::i("Loading scene complete: " + load->sceneName +
           " with result: " + (result == Result::Loaded ? "True" : "False"));
    if (result != Result::Loaded) return load->onComplete(result);
    const SceneType current = currentSceneType();
    // Comes first, because a page that opens now may hide the gym.
    if (auto* const quality = Service::TryGet<IAdaptiveQualityService>())
        quality->HandleSceneTypeChanged(load->previous, current);
    load->onComplete(result);
    OnSceneTypeChanged(load->previous, current);
}

// The download continues for the next time, but its scene won't be opened.
void SceneService::Cancel(Load& load) {
    // Destroys `load`, so nothing may use it after this. The caller's failure callback runs before
    // the main screen opens.
    Finish(load, Result::Cancelled);
    ScreensManager::Instance().OpenMainScreen();
}

void SceneService::LoadFightArena(int arenaId, const Delegate<>& onSuccess, const Delegate<>& onFail,
                                  bool forceReload) {
    if (CurrentFightType() == FightCategory::GymVsGym) arenaId = GymVersusGymArenaId;
    // Comes second, so an administrator's choice also overrides the arena for gym against gym.
    if (const std::int32_t chosen = AdminTools::FightArenaOverride()) arenaId = chosen;
    const ArenaLoadData arena{arenaId, NameOfArena(arenaId), onSuccess, onFail};
    // The scene is already open, so success is reported at once, without waiting in the queue or
    // calling `ArenaSceneLoaded`.
    if (!forceReload && arena.arenaName == World::Current().ActiveScene().Name()) {
        Log::i("Got previously loaded same arena type " + arena.arenaName + " not reloading the scene");
        return onSuccess();
    }
    fightSceneLoadCallbacks.push_back(arena);
    // An arena is already loading. This request only joins the queue, and `HandleArena` answers it
    // with the result of that load.
    if (fightSceneLoadCallbacks.size() > 1) return;
    PopupSystem::Instance().HideAll();
    LoadArena(arena);
}

void SceneService::LoadArena(const ArenaLoadData& arena) {
    LoadAsyncScene(arena.arenaName, {this, [this, arena](Result result) { HandleArena(arena, result); }});
}

void SceneService::HandleArena(const ArenaLoadData& arena, Result result) {
    // Has no callbacks of its own, because the callers still wait in the queue.
    const ArenaLoadData fallback{FallbackArenaId, NameOfArena(FallbackArenaId), {}, {}};
    // If arena 7 fails, the fallback is loaded and `ArenaSceneLoaded` then gets 1 instead of 7.
    // The comparison of names ends the retries when the fallback itself fails. A cancelled load
    // gets no fallback.
    if (result == Result::Failed && arena.arenaName != fallback.arenaName) return LoadArena(fallback);
    const bool succeeded = result == Result::Loaded;
    if (succeeded) ArenaSceneLoaded(arena.arenaId);
    // Empties the queue before the callbacks run. A callback that requests another arena would
    // otherwise find the old entries and wait instead of starting its load.
    for (const ArenaLoadData& waiting : std::exchange(fightSceneLoadCallbacks, {}))
        succeeded ? waiting.onSuccess() : waiting.onFail();
}

}
