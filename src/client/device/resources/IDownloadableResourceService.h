#pragma once

#include "base/core/Delegate.h"
#include "base/engine/SceneObject.h"

#include <string>
#include <string_view>

namespace tolvex {

// Content that doesn't ship with the game. It is downloaded when first needed, and kept on the disk.
class IDownloadableResourceService : public Trackable {
public:
    // The received bytes and the total.
    using Progress = Delegate<float, float>;

    virtual bool ContainsResource(std::string_view path) const = 0;
    virtual void LoadAsyncScene(const std::string& sceneName, Delegate<bool> onLoaded, Progress onProgress) = 0;
    virtual void InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded,
                                       Progress onProgress) = 0;
};

}
