/*
 * Builds resource paths from item numbers and names, and sends each request to the shipped or the
 * remote content. Templates that may be in either place go through InstantiateAssetAsync(), which
 * asks the shipped side first. Animators and mixers are only asked of the shipped side, and texts
 * are read straight from the resources. The class has no state of its own and gets the services at
 * each call, so they must be available before it is used.
 */
#include "client/device/resources/AssetsLoader.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/Service.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

namespace tolvex {

namespace {

IEngineResourceLoaderService& Shipped() {
    return Service::Get<IEngineResourceLoaderService>();
}
IDownloadableResourceService& Remote() {
    return Service::Get<IDownloadableResourceService>();
}

// Item 42 has the path "Items/42".
std::string Item(std::int16_t id) {
    return "Items/" + std::to_string(id);
}
std::string AnimatedItem(std::int16_t id) {
    return "AnimatedItems/" + std::to_string(id);
}
std::string Animator(std::string_view name) {
    return "Animators/" + std::string(name);
}

std::shared_ptr<AnimatorController> LoadAnimator(std::string_view name) {
    return Shipped().LoadAsset<AnimatorController>(Animator(name));
}

}

bool AssetsLoader::ContainsResource(const std::string& path) {
    // The remote side is only asked if the game doesn't ship the path. It may say yes to a listed
    // path before its catalogue is read, so a yes is no promise that loading succeeds.
    return Shipped().ContainsResource(path) || Remote().ContainsResource(path);
}
bool AssetsLoader::ContainsItem(std::int16_t itemID) {
    return ContainsResource(Item(itemID));
}
bool AssetsLoader::ContainsAnimatedItem(std::int16_t itemID) {
    return ContainsResource(AnimatedItem(itemID));
}

std::string AssetsLoader::ItemTemplate(std::int16_t itemID) {
    if (ContainsItem(itemID)) return Item(itemID);
    // Stays 0 if no lower tier has a template, and item 0 then supplies it.
    std::int16_t found = 0;
    const auto table = Storage::GetGrid<ItemGSI>();
    // An item that is not in the table skips the search. For the others at() throws if the mapping
    // lacks the name.
    if (const auto row = table->Get(itemID))
        for (const ItemGRSI* tier : table->GetItemGroupMapping().at(row->Name)) {
            const auto id = static_cast<std::int16_t>(tier->InnerKey());
            // Takes lower tiers only, and the last match wins: if the group lists tiers 1, 2 and 3
            // in this order, all with templates, an item of tier 4 gets that of tier 3.
            if (tier->Tier < row->Tier && ContainsItem(id)) found = id;
        }
    Log::e(Format("Item {0} has no template and uses that of item {1}", itemID, found));
    return Item(found);
}

void AssetsLoader::InstantiateAssetAsync(const std::string& path, OnObject onLoaded, Progress onProgress) {
    // Shipped content reports no progress; onProgress is dropped here.
    if (Shipped().ContainsResource(path)) return Shipped().InstantiateAssetAsync(path, std::move(onLoaded));
    Remote().InstantiateAssetAsync(path, std::move(onLoaded), std::move(onProgress));
}

void AssetsLoader::LoadMixerAsync(const std::string& name, Delegate<std::shared_ptr<AudioMixer>> onLoaded) {
    Shipped().LoadAssetAsync<AudioMixer>("Audio/Mixers/" + name, std::move(onLoaded));
}

void AssetsLoader::InstantiateAudioContainerAsync(const std::string& name, OnObject onLoaded) {
    InstantiateAssetAsync("Audio/AudioContainers/" + name, std::move(onLoaded));
}

void AssetsLoader::InstantiateItemAsync(std::int16_t itemID, OnObject onLoaded) {
    InstantiateAssetAsync(ItemTemplate(itemID), std::move(onLoaded));
}

void AssetsLoader::InstantiateAnimatedItemAsync(std::int16_t itemID, OnObject onLoaded) {
    // Unlike InstantiateItemAsync(), this has no fallback to a lower tier, so a missing one passes
    // null.
    InstantiateAssetAsync(AnimatedItem(itemID), std::move(onLoaded));
}

std::shared_ptr<AnimatorController> AssetsLoader::GetUIFighterAnimator(bool isLooping) {
    return LoadAnimator(isLooping ? "UI_Fighter_Looping_Animator" : "UI_Fighter_Animator");
}
std::shared_ptr<AnimatorController> AssetsLoader::GetUIFighterAnimatorRecruitment() {
    return LoadAnimator("UI_Recruitment_Fighter_Background_Looping_Animator");
}
std::shared_ptr<AnimatorController> AssetsLoader::GetStanceAnimator() {
    return LoadAnimator("UI_TeamChallengeBoss_Animator");
}

std::shared_ptr<Template> AssetsLoader::GetTutorialFakeFight(const std::string& dataName) {
    return Shipped().LoadAsset<Template>("Tutorial/" + dataName);
}

std::optional<std::string> AssetsLoader::GetTutorialTextAsset(const std::string& assetName) {
    return Resources::Get().ReadText("Tutorial/" + assetName);
}

std::optional<std::string> AssetsLoader::GetFightAnimationData() {
    return Resources::Get().ReadText(Animator("FightMoveDataContainer"));
}

}
