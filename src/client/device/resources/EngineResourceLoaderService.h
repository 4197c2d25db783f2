/*
 * Holds the state behind resource look-ups and memory clean-ups. The path set answers queries,
 * while two counters, a flag and a time decide whether a clean-up is due. Features call the public
 * methods; engine events reach the private handlers, which lead into the same clean-up.
 */
#pragma once

#include "base/core/DateTime.h"
#include "base/engine/SceneLoader.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/Service.h"

#include <optional>
#include <set>

namespace tolvex {

class EngineResourceLoaderService : public IEngineResourceLoaderService, public IServiceBase {
public:
    void Initialise() override;
    void InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded) override;
    bool LoadAsyncScene(const std::string& sceneName, Delegate<> onLoaded) override;
    bool ContainsResource(std::string_view path) const override { return resourceFileNames.contains(path); }
    std::vector<std::string> GetResourceFilesInPath(std::string_view folderPath) const override;
    void RequestCleanUpResources(const std::string& requester) override;
    void CleanUpResources(const std::string& requester, bool fullClean) override;

protected:
    void ReportMissing(const std::string& path) const override;

private:
    void HandleLowMemory();
    void HandleScene(Scene& scene, SceneLoader::Mode mode);
    bool IsCleaningDue() const;

    // The files at the start: later downloads don't ship with the game.
    std::set<std::string, std::less<>> resourceFileNames;
    std::string lastLoadedScene;
    int lowMemoryCounter = 0;
    int requestResourceCleanCounter = 0;
    // True from the start, so the first request cleans whatever the counters say.
    bool forceUnloadUnusedResources = true;
    // Empty until the first clean-up; IsCleaningDue then has no interval to wait for.
    std::optional<DateTime> lastUnloadResourcesTime;
};

}
