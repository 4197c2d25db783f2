#pragma once

#include "base/core/Hooks.h"
#include "base/engine/Resources.h"
#include "base/engine/SceneObject.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Caches that a full clean-up empties, in this order. The last one releases unused objects at every clean-up.
HOOK(ClearGameEventCache, events, void());
HOOK(ClearManagerJourneyCache, quests, void());
HOOK(ClearTrainerPortraits, gym, void());
HOOK(ClearLoadedIconTextures, appearance, void(bool fullClean));

// The resources that ship with the game, by path. Also decides when a memory clean-up is worthwhile.
class IEngineResourceLoaderService : public Trackable {
public:
    // Null when it doesn't exist or has another type.
    template<ResourceType T>
    std::shared_ptr<T> LoadAsset(std::string_view path) {
        return Resources::Get().Load<T>(path);
    }
    // In a later frame.
    template<ResourceType T>
    void LoadAssetAsync(const std::string& path, Delegate<std::shared_ptr<T>> onLoaded) {
        Resources::Get().LoadLater<T>(path, {this, [this, path, onLoaded](std::shared_ptr<T> asset) {
                                                 if (!asset) ReportMissing(path);
                                                 onLoaded(std::move(asset));
                                             }});
    }
    // A copy of a template in the current scene; null when there is no such template.
    virtual void InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded) = 0;
    // Returns false and does nothing for a scene that doesn't ship with the game.
    virtual bool LoadAsyncScene(const std::string& sceneName, Delegate<> onLoaded) = 0;

    virtual bool ContainsResource(std::string_view path) const = 0;
    // All paths with this prefix: "Audio/Music" also finds "Audio/Music2/Theme".
    virtual std::vector<std::string> GetResourceFilesInPath(std::string_view folderPath) const = 0;

    // Releases unused resources, if that is worth the time.
    virtual void RequestCleanUpResources(const std::string& requester) = 0;
    // Cleans up now; a full clean-up also empties the features' caches.
    virtual void CleanUpResources(const std::string& requester, bool fullClean) = 0;

protected:
    virtual void ReportMissing(const std::string& path) const = 0;
};

}
