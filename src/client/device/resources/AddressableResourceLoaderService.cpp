/*
 * Makes scenes and templates that are remote content available by downloading them first.
 * Initialise() creates the store, which the other methods use without a check, so it has to run
 * before them. Both load methods go through Fetch(), which has the store bring the content to the
 * resources, logs a failure and passes on a yes or no. Only then is the scene or template looked
 * up by its name.
 */
#include "client/device/resources/AddressableResourceLoaderService.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/Template.h"
#include "client/foundation/BuildInfo.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/VekAnalytics.h"

#include <algorithm>
#include <array>

namespace tolvex {

OFFER_SERVICE(IDownloadableResourceService, AddressableResourceLoaderService);

namespace {

// Content that can be downloaded: scenes by name, everything else by path.
constexpr std::array<std::string_view, 36> availableAddressablePaths{
    "Arena2",
    "Arena7",
    "Arena8",
    "Arena9",
    "Arena10",
    "Arena12",
    "Arena6",
    "FightClubVoid",
    "Gyms/3",
    "Gyms/4",
    "Gyms/6",
    "Gyms/7",
    "Gyms/8",
    "Gyms/9",
    "Gyms/10",
    "Gyms/11",
    "Gyms/12",
    "Gyms/13",
    "Gyms/14",
    "Gyms/15",
    "Crowds/Arena1",
    "Crowds/Arena2",
    "Crowds/Arena6",
    "Crowds/Arena7",
    "Crowds/Arena8",
    "Fonts/ArabicBold",
    "Fonts/ArabicItalic",
    "Fonts/ArabicRegular",
    "Fonts/ChineseSimplifiedItalic",
    "Fonts/ChineseSimplifiedRegular",
    "Fonts/JapaneseItalic",
    "Fonts/JapaneseRegular",
    "Fonts/KoreanItalic",
    "Fonts/KoreanRegular",
    "Fonts/ThaiItalic",
    "Fonts/ThaiRegular",
};

// A path without a slash is the name of a scene, as in the list above: "Arena2" becomes
// "Scenes/Arena2". The store knows content by these longer paths, so each call to it has to
// convert first.
std::string ResourceOf(std::string_view path) {
    return (path.find('/') == std::string_view::npos ? "Scenes/" : "") + std::string(path);
}

// A relative path starts at the folder that ships with the program.
std::string BaseAddress() {
    const std::string address = BuildInfo::AddressableBaseURL();
    if (address.starts_with("https://") || address.starts_with("/")) return address;
    std::error_code ignored;
    // On Linux this link leads to the running program. The first parent_path() drops the file name
    // and the second its folder, so a program at bin/client with the address "content/" reads from
    // share/content/ beside bin.
    return std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path().parent_path() / "share" / address;
}

}

void AddressableResourceLoaderService::Initialise() {
    const auto build = BuildInfo::Current();
    const std::string address = BaseAddress();
    Log::i("Remote content: " + address);
    store = std::make_unique<ContentStore>(address, build ? build->AddressableVersion : "",
                                           Application::Get().cacheFolder / "content");
}

bool AddressableResourceLoaderService::ContainsResource(std::string_view path) const {
    const bool isAvailable = std::ranges::find(availableAddressablePaths, path) != availableAddressablePaths.end();
    // Until the catalogue has been read the store has no answer, and a listed path counts as
    // present; a later fetch may still fail.
    return isAvailable && store->Has(ResourceOf(path)).value_or(true);
}

// The operation is kept as a bare pointer until the answer comes, so it must be a string literal
// or live as long.
void AddressableResourceLoaderService::Fetch(const std::string& path, const char* operation, Progress onProgress,
                                             Delegate<bool> done) {
    store->Fetch(ResourceOf(path), std::move(onProgress),
                 {this, [path, operation, done](const std::string& error) {
                      if (!error.empty()) {
                          Log::e(Format("Remote content {0} cannot be loaded: {1}", path, error));
                          VekAnalytics::SendAddressableLoadFail(path, operation, error);
                      }
                      done(error.empty());
                  }});
}

void AddressableResourceLoaderService::LoadAsyncScene(const std::string& sceneName, Delegate<bool> onLoaded,
                                                      Progress onProgress) {
    Fetch(sceneName, "LoadAsyncScene", std::move(onProgress),
          {this, [sceneName, onLoaded](bool isHere) {
               if (!isHere) return onLoaded(false);
               if (!onLoaded.IsAlive()) return; // the caller doesn't need the scene any more
               SceneLoader::LoadLater(sceneName, SceneLoader::Mode::Single, {onLoaded, false});
           }});
}

void AddressableResourceLoaderService::InstantiateAssetAsync(const std::string& path, Delegate<SceneObject*> onLoaded,
                                                             Progress onProgress) {
    const auto fetched = [path, onLoaded](bool isHere) {
        // Looked up only after the fetch, because that adds the template's file to the resources.
        // A failed fetch and a missing template both end in null.
        const auto found = isHere ? Template::Get(path) : nullptr;
        if (found) VekAnalytics::SendAddressableLoadFunnel(path);
        onLoaded(found ? found->Make() : nullptr);
    };
    Fetch(path, "InstantiateAssetAsync", std::move(onProgress), {this, fetched});
}

}
