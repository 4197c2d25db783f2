/*
 * Answers path queries from a sorted set of resource names taken once in Initialise, and decides
 * when unused resources are released. Low-memory events and explicit requests both end in
 * RequestCleanUpResources, which counts them and cleans only if IsCleaningDue agrees.
 * CleanUpResources sets the force flag first, so it passes that test at once; a switch to another
 * main scene uses its full variant. Initialise must run before a path query, because the set is
 * empty until then.
 */
#include "client/device/resources/EngineResourceLoaderService.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "base/core/ThreadPool.h"
#include "base/engine/Application.h"
#include "base/engine/Template.h"
#include "client/foundation/VekServiceRegistar.h"

#include <malloc.h>
#include <utility>

namespace tolvex {

OFFER_SERVICE(IEngineResourceLoaderService, EngineResourceLoaderService);

namespace {

// These limits must be exceeded, not just reached: the eleventh request or the sixth low-memory
// event since the last clean-up makes a new one worthwhile.
constexpr int UnloadResourcesRequestThreshold = 10;
constexpr int UnloadResourcesLowMemoryThreshold = 5;
constexpr double UnloadResourceMinIntervalSeconds = 15;

}

void EngineResourceLoaderService::Initialise() {
    Application::Get().OnLowMemory += {this, &EngineResourceLoaderService::HandleLowMemory};
    SceneLoader::Get().OnSceneLoaded += {this, &EngineResourceLoaderService::HandleScene};
    for (std::string& path : Resources::Get().PathsBelow(""))
        resourceFileNames.insert(std::move(path));
    if (resourceFileNames.empty()) Log::e("Unable to load resource file list as list is empty", LogGroup::Assets);
}

void EngineResourceLoaderService::ReportMissing(const std::string& path) const {
    Log::e("Resource load failed on path: " + path);
}

// A missing template still leads to a call of `onLoaded`, with null; LoadAssetAsync has by then
// reported the path through ReportMissing.
void EngineResourceLoaderService::InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded) {
    LoadAssetAsync<Template>(path, {this, [onLoaded](const std::shared_ptr<Template>& found) {
                                        onLoaded(found ? found->Make() : nullptr);
                                    }});
}

bool EngineResourceLoaderService::LoadAsyncScene(const std::string& sceneName, Delegate<> onLoaded) {
    if (!ContainsResource("Scenes/" + sceneName)) return false;
    Log::i("Loading scene from resources: " + sceneName);
    SceneLoader::LoadLater(sceneName, SceneLoader::Mode::Single, {{this, [onLoaded](bool) { onLoaded(); }}, false});
    return true;
}

std::vector<std::string> EngineResourceLoaderService::GetResourceFilesInPath(std::string_view folderPath) const {
    std::vector<std::string> found;
    // Paths with the same prefix are neighbours in the sorted set, so the walk starts at the first
    // candidate and ends at the first mismatch. An empty prefix matches all paths.
    for (auto path = resourceFileNames.lower_bound(folderPath);
         path != resourceFileNames.end() && path->starts_with(folderPath); ++path)
        found.push_back(*path);
    return found;
}

bool EngineResourceLoaderService::IsCleaningDue() const {
    if (forceUnloadUnusedResources) return true;
    const bool isWorthIt = requestResourceCleanCounter > UnloadResourcesRequestThreshold ||
                           lowMemoryCounter > UnloadResourcesLowMemoryThreshold;
    // Eleven requests within 10 seconds of the last clean-up don't start another. The counters
    // keep their values, so the first request after more than 15 seconds does.
    return isWorthIt &&
           (!lastUnloadResourcesTime ||
            ServerDateTime::PassedFrom(*lastUnloadResourcesTime).TotalSeconds() > UnloadResourceMinIntervalSeconds);
}

void EngineResourceLoaderService::RequestCleanUpResources(const std::string& requester) {
    ++requestResourceCleanCounter;
    if (!IsCleaningDue()) return;
    Log::i(Format("Unloading resources on with low memory calls count: {0} and requested clean resources {1} "
                  "requester: {2}",
                  lowMemoryCounter, requestResourceCleanCounter, requester));
    // Comes before UnloadUnused, so that textures released here can be unloaded in the same pass.
    ClearLoadedIconTextures(false);
    Resources::Get().UnloadUnused();
    // Otherwise the C library keeps most of the freed memory.
    Process::Get<ThreadPool>().Run([](const std::stop_token&) { malloc_trim(0); });
    lowMemoryCounter = 0;
    requestResourceCleanCounter = 0;
    forceUnloadUnusedResources = false;
    lastUnloadResourcesTime = CustomDate::ServerNow();
}

void EngineResourceLoaderService::CleanUpResources(const std::string& requester, bool fullClean) {
    forceUnloadUnusedResources = true;
    if (fullClean) {
        Log::i("Full clean up resources requested by " + requester);
        ClearGameEventCache();
        ClearManagerJourneyCache();
        ClearTrainerPortraits();
        ClearLoadedIconTextures(true);
    }
    RequestCleanUpResources(requester);
}

void EngineResourceLoaderService::HandleLowMemory() {
    // The event also counts as a request, because the next call raises the other counter.
    ++lowMemoryCounter;
    RequestCleanUpResources("LowMemory");
}

void EngineResourceLoaderService::HandleScene(Scene& scene, SceneLoader::Mode mode) {
    const std::string before = std::exchange(lastLoadedScene, scene.Name());
    // The first scene has no predecessor and a reload keeps the name, so neither cleans. Scenes
    // loaded in another mode don't clean either, but their names are remembered above.
    if (mode == SceneLoader::Mode::Single && !before.empty() && before != scene.Name())
        CleanUpResources("SceneSwitch", true);
}

}
