#pragma once

#include "base/core/Delegate.h"
#include "base/engine/Resources.h"
#include "base/engine/SceneObject.h"

#include <map>
#include <string>
#include <string_view>

namespace tolvex {

// Content that does not ship with the game: it is downloaded when it is first needed, and kept on the disk.
class IDownloadableResourceService : public Trackable {
public:
    // The bytes that are here, and all there are.
    using Progress = Delegate<float, float>;

    virtual bool ContainsResource(std::string_view path) const = 0;
    virtual void LoadAsyncScene(const std::string& sceneName, Delegate<bool> onLoaded, Progress onProgress) = 0;
    virtual void InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded,
                                       Progress onProgress) = 0;
    // For use within the callback: it is let go afterwards.
    template<ResourceType T>
    void LoadAssetAsync(const std::string& path, Delegate<std::shared_ptr<T>> onLoaded, Progress onProgress = {}) {
        Fetch(path, "LoadAssetAsync", std::move(onProgress),
              {this, [path, onLoaded](bool isHere) {
                   onLoaded(isHere ? Resources::Get().Load<T>(path) : nullptr);
                   Resources::Get().Release(path);
               }});
    }
    // Stays loaded as long as the game runs.
    template<ResourceType T>
    void LoadAssetPersistentAsync(const std::string& path, Delegate<std::shared_ptr<T>> onLoaded,
                                  Progress onProgress = {}) {
        Fetch(path, "LoadAssetPersistentAsync", std::move(onProgress),
              {this, [this, path, onLoaded](bool isHere) {
                   auto asset = isHere ? Resources::Get().Load<T>(path) : nullptr;
                   if (asset) persistent[path] = asset;
                   onLoaded(std::move(asset));
               }});
    }

protected:
    // Reports whether everything that belongs to the path is among the resources now.
    virtual void Fetch(const std::string& path, const char* operation, Progress onProgress, Delegate<bool> done) = 0;

private:
    std::map<std::string, std::shared_ptr<void>> persistent;
};

}
