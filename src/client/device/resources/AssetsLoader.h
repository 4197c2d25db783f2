#pragma once

#include "base/engine/Template.h"
#include "base/engine/animation/AnimatorController.h"
#include "base/engine/sound/AudioMixer.h"
#include "client/device/resources/IDownloadableResourceService.h"

namespace tolvex {

// Loads templates and resources that have fixed paths. Content that ships with the game is used first, then remote
// content.
class AssetsLoader {
public:
    using Progress = IDownloadableResourceService::Progress;
    using OnObject = Delegate<SceneObject*>;

    static bool ContainsResource(const std::string& path);
    static bool ContainsItem(std::int16_t itemID);
    static bool ContainsAnimatedItem(std::int16_t itemID);

    // All of these pass null when the resource doesn't exist.
    static void InstantiateAssetAsync(const std::string& path, OnObject onLoaded, Progress onProgress = {});
    static void LoadMixerAsync(const std::string& name, Delegate<std::shared_ptr<AudioMixer>> onLoaded);
    static void InstantiateAudioContainerAsync(const std::string& name, OnObject onLoaded);

    // The template for an item. If its tier is newer than this game, the tier below is used, or else a crate.
    static std::string ItemTemplate(std::int16_t itemID);
    static void InstantiateItemAsync(std::int16_t itemID, OnObject onLoaded);
    static void InstantiateAnimatedItemAsync(std::int16_t itemID, OnObject onLoaded);

    static std::shared_ptr<AnimatorController> GetUIFighterAnimator(bool isLooping);
    static std::shared_ptr<AnimatorController> GetUIFighterAnimatorRecruitment();
    static std::shared_ptr<AnimatorController> GetStanceAnimator();

    static std::shared_ptr<Template> GetTutorialFakeFight(const std::string& dataName);
    static std::optional<std::string> GetTutorialTextAsset(const std::string& assetName);
    static std::optional<std::string> GetFightAnimationData();
};

}
