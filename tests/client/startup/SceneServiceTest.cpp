#include "client/startup/SceneService.h"

#include "base/core/Files.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/device/resources/EngineResourceLoaderService.h"
#include "client/device/resources/IDownloadableResourceService.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/screens/Screens.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/LoadingScene.h"
#include "shared/data/Storage.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

int arenasThatAFightEntered = 0;
// Replaces the function that tells a fight of its arena and only counts the calls. The count
// outlives a test, so the fixture resets it.
STAND_IN_FOR(ArenaSceneLoaded, [](int) { ++arenasThatAFightEntered; });

// A game that ships no scenes, and a store that has all of them.
struct Bare : EngineResourceLoaderService {
    // False means the scene isn't shipped, which sends the request on to the store.
    bool LoadAsyncScene(const std::string&, Delegate<>) override { return false; }
};
struct Store : IDownloadableResourceService, IServiceBase {
    void Initialise() override {}
    bool ContainsResource(std::string_view) const override { return true; }
    void LoadAsyncScene(const std::string& sceneName, Delegate<bool> onLoaded, Progress onProgress) override {
        asked += sceneName + " ";
        // The delegates are kept and not called, so a test can report progress, success or failure
        // at the moment it wants.
        loaded = std::move(onLoaded);
        progress = std::move(onProgress);
    }
    void InstantiateAssetAsync(const std::string&, Delegate<SceneObject*>, Progress) override {}

    std::string asked;
    Delegate<bool> loaded;
    Progress progress;
};

struct SceneServiceTest : testing::Test, Trackable {
    World world;
    std::string heard;

    SceneServiceTest() { arenasThatAFightEntered = 0; }
    static Store& UseStore() {
        Service::RegisterService<IEngineResourceLoaderService>().ServiceClass<Bare>().Register();
        Service::RegisterService<IDownloadableResourceService>().ServiceClass<Store>().Register();
        return dynamic_cast<Store&>(Service::Get<IDownloadableResourceService>());
    }
    ISceneService& Scenes() {
        // The services are registered at the first use and not in the constructor, which leaves
        // UseStore time to put its own in place.
        if (!Service::TryGet<ISceneService>()) VekServiceRegistar::RegisterAndRunAllServices();
        return Service::Get<ISceneService>();
    }
    Delegate<> Note(const std::string& what) {
        return {this, [this, what] { heard += what + " "; }};
    }
    // Notes "1" for a loaded arena 1 and "no1" for a failed one.
    void LoadArena(int id) {
        Scenes().LoadFightArena(id, Note(std::to_string(id)), Note("no" + std::to_string(id)), false);
    }
};

TEST_F(SceneServiceTest, ReportsSceneChanges) {
    Scenes().OnSceneTypeChanged += {this, [this](SceneType before, SceneType after) {
                                        heard += Enumeration::Name(before) + ">" + Enumeration::Name(after) + " ";
                                    }};
    Scenes().LoadGymScene(2, Note("gym"), Note("no gym"));
    // Nothing is reported before the world runs.
    EXPECT_EQ(heard, "");
    world.Run(0.1);
    Scenes().LoadFightClubVoid(Note("void"), Note("no void"));
    world.Run(0.1);
    Scenes().LoadGymScene(77, Note("gym"), Note("no gym"));
    world.Run(0.1);
    // The caller's delegate comes before the change of type. The gym 77 can't be loaded, so it
    // adds only "no gym" and the fight club stays the current scene.
    EXPECT_EQ(heard, "gym Unknown>Gym void Gym>FightClubVoid no gym ");
    EXPECT_EQ(Scenes().currentSceneType(), SceneType::FightClubVoid);
}

// As after a fight of the campaign.
TEST_F(SceneServiceTest, APageThatHidesTheNewGymDoesNotCountAsASlowGym) {
    auto& scenes = Scenes();
    const auto& quality = Service::Get<IAdaptiveQualityService>();
    const QualitySettingLevels before = quality.CurrentSettings().QualityLevel();
    // Reports the gym as not shown as soon as it is loaded, as when a page covers it.
    scenes.LoadGymScene(2, {this, [] { Service::Get<IAdaptiveQualityService>().HandleGymShown(false); }}, {});
    // These are 50 seconds at ten frames per second, slow enough to lower the quality if the
    // frames counted.
    for (int frame = 0; frame < 500; ++frame)
        world.Step(0.1);
    scenes.LoadFightClubVoid({}, {});
    world.Run(0.1);
    EXPECT_EQ(quality.CurrentSettings().QualityLevel(), before);
}

TEST_F(SceneServiceTest, LoadsOneArenaForAllRequests) {
    LoadArena(1);
    // Comes while the first arena is still loading, so it joins that request and both are answered
    // by one arena.
    LoadArena(2);
    world.Run(0.1);
    EXPECT_EQ(heard, "1 2 ");
    EXPECT_EQ(arenasThatAFightEntered, 1);
    LoadArena(1);
    // Answered within the call, without a step of the world and without entering the arena a
    // second time.
    EXPECT_EQ(heard, "1 2 1 ") << "the arena is loaded";
    EXPECT_EQ(arenasThatAFightEntered, 1);
}

TEST_F(SceneServiceTest, UsesTheFirstArenaInsteadOfAMissingOne) {
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    Store& store = UseStore();
    LoadArena(3);
    // Joins the download of arena 3, so the store is never asked for arena 2.
    LoadArena(2);
    store.loaded(false);
    EXPECT_EQ(store.asked, "Arena3 Arena1 ");
    // After the first failure the callers aren't told yet, because arena 1 is still being tried.
    // Only when that fails too do both hear of it, and no third download starts.
    EXPECT_EQ(heard, "");
    store.loaded(false);
    EXPECT_EQ(heard, "no3 no2 ");
    EXPECT_EQ(store.asked, "Arena3 Arena1 ");
}

TEST_F(SceneServiceTest, DropsADownloadThatThePlayerCancels) {
    Store& store = UseStore();
    // The loading page has to be open before the download, since its cancel button ends it.
    auto* const waiting = ScreensManager::Instance().Open<LoadingScene>(Screens::LoadingScene);
    ASSERT_TRUE(waiting);
    LoadArena(1);
    store.progress(1, 10);
    // Cancelling counts as a failure for the caller, but unlike a failed download it doesn't ask
    // the store again.
    waiting->CancelClicked();
    EXPECT_EQ(heard, "no1 ");
    EXPECT_FALSE(store.loaded.IsAlive()) << "a cancelled arena must not replace the gym";
    EXPECT_EQ(store.asked, "Arena1 ");
}

}
}
