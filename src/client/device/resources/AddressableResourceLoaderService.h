/*
 * Declares the service that loads scenes and templates from remote content; fetching and unpacking
 * are left to the ContentStore it owns.
 */
#pragma once

#include "client/device/resources/ContentStore.h"
#include "client/foundation/Service.h"

namespace tolvex {

class AddressableResourceLoaderService : public IDownloadableResourceService, public IServiceBase {
public:
    void Initialise() override;
    bool ContainsResource(std::string_view path) const override;
    void LoadAsyncScene(const std::string& sceneName, Delegate<bool> onLoaded, Progress onProgress) override;
    void InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded, Progress onProgress) override;

private:
    // Reports whether all content for the path is among the resources now.
    void Fetch(const std::string& path, const char* operation, Progress onProgress, Delegate<bool> done);

    // Null until Initialise() has run, since it needs the build's version and the cache folder.
    std::unique_ptr<ContentStore> store;
};

}
