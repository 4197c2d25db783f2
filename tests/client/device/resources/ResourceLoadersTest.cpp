/*
 * Checks how resources are found, loaded, cleaned up and downloaded, with all files in a temporary
 * folder. The base fixture registers a few small files as shipped resources before it starts the
 * services. The derived one adds a content store whose host is an ordinary folder with an archive
 * and a catalogue. Loading ends in a callback while the world steps, so tests wait for that
 * callback before they look at the result.
 */
#include "base/core/Files.h"
#include "base/core/Hashing.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/device/resources/ContentStore.h"
#include "client/device/resources/EngineResourceLoaderService.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/foundation/ZipManager.h"
#include "shared/tables/ItemGSI.h"
#include "support/TableTest.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>
#include <thread>

namespace tolvex {
namespace {

// Records which caches were cleared, in order. It is global because the replacing functions below
// capture nothing, so the fixture empties it before each test.
std::vector<std::string> cleared;
STAND_IN_FOR(ClearGameEventCache, [] { cleared.emplace_back("events"); });
STAND_IN_FOR(ClearLoadedIconTextures, [](bool full) { cleared.emplace_back(full ? "all icons" : "icons"); });

struct ResourceLoadersTest : testing::Test, Trackable {
    const TempFolder folder;
    World world;

    // The cache folder and the resources must be in place before the services are registered.
    // Items 0 and 7 are the only item files, which the tests of replacement items depend on.
    ResourceLoadersTest() {
        Application::Get().cacheFolder = folder / "cache";
        cleared.clear();
        for (const char* path : {"Toys/Music/Theme", "Toys/Music2/Theme", "Items/0", "Items/7"})
            Add(path);
        Add("Scenes/Lobby");
        VekServiceRegistar::RegisterAndRunAllServices();
    }
    // The resource path has no extension, unlike the file. The root object is named "Thing", so a
    // test can recognise what was made from it.
    void Add(const std::string& path) const {
        const auto file = folder / (path + ".yaml");
        Files::Write(file, "Thing: {}\n");
        Resources::Get().Add(path, file);
    }
    template<class F>
    bool StepUntil(F condition) {
        // The steps amount to about 33 simulated seconds at most. The short real sleep gives work
        // outside this thread time to finish. The condition is evaluated again after the loop, so
        // it must be free of side effects.
        for (int i = 0; i < 2000 && !condition(); ++i) {
            world.Step(1.0 / 60);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    static IEngineResourceLoaderService& Shipped() { return Service::Get<IEngineResourceLoaderService>(); }
};

TEST_F(ResourceLoadersTest, FindsTheResourcesShippedWithTheGame) {
    EXPECT_TRUE(Shipped().ContainsResource("Items/7"));
    EXPECT_FALSE(Shipped().ContainsResource("items/7"));
    EXPECT_FALSE(Shipped().ContainsResource("../Items/7"));
    // The path is matched as a plain prefix, not as a folder, so "Toys/Music2" is found too.
    EXPECT_THAT(Shipped().GetResourceFilesInPath("Toys/Music"),
                testing::ElementsAre("Toys/Music/Theme", "Toys/Music2/Theme"));
    // A scene needs its whole name, though "Lob" is the beginning of "Lobby".
    EXPECT_FALSE(Shipped().LoadAsyncScene("Lob", {}));

    std::string made;
    AssetsLoader::InstantiateItemAsync(30000, {this, [&](SceneObject* item) { made = item ? item->Name() : "none"; }});
    ASSERT_TRUE(StepUntil([&] { return !made.empty(); }));
    EXPECT_EQ(made, "Thing") << "item 0 is used instead";

    std::vector<std::string> rows; // this version knows only the first half
    // Only 7 and 507 become racks, with tiers 0 and 50. Item 507 has no file of its own, so the
    // search goes down the tiers of its kind and ends at item 7.
    for (int id = 1; id <= 1000; ++id)
        rows.push_back(std::to_string(id) + (id % 500 == 7 ? " | rack | " : " | other | ") + std::to_string(id / 10));
    TestTables tables;
    tables.AddRows(ItemGSI::Table, "key | Name | Tier", {rows.begin(), rows.end()});
    tables.Load();
    EXPECT_EQ(AssetsLoader::ItemTemplate(507), "Items/7") << "the next lower tier is used";
}

TEST_F(ResourceLoadersTest, CleansUpOnlyWhenItIsWorthwhile) {
    // Cleanings are counted by their log message, so the log must be emptied first.
    const auto cleanings = [] {
        return std::ranges::count_if(Log::GetAllLogs(), [](const LogEntryPointer& entry) {
            return entry->message.starts_with("Unloading resources");
        });
    };
    Log::Reset();
    Shipped().CleanUpResources("Screen", false);
    EXPECT_THAT(cleared, testing::ElementsAre("icons"));
    // However many requests come right after a cleaning, they add none. After 16 more simulated
    // seconds a single request is enough.
    for (int i = 0; i < 11; ++i)
        Shipped().RequestCleanUpResources("Screen");
    EXPECT_EQ(cleanings(), 1) << "the last cleanup was just now";
    world.Step(16);
    Shipped().RequestCleanUpResources("Screen");
    EXPECT_EQ(cleanings(), 2);

    cleared.clear();
    SceneLoader::Load("Lobby");
    // Neither the first scene nor an added one clears anything. Only replacing a scene does, and
    // then the events go first, followed by all icons and the usual cleaning.
    SceneLoader::Load("Lobby", SceneLoader::Mode::Additive);
    EXPECT_TRUE(cleared.empty());
    Add("Scenes/Other");
    SceneLoader::Load("Other");
    EXPECT_THAT(cleared, testing::ElementsAre("events", "all icons", "icons"));
}

struct ContentStoreTest : ResourceLoadersTest {
    // Must stay above the store, which is built from it.
    std::filesystem::path host = folder / "host";
    ContentStore store{host.string(), "7", folder / "cache"};

    // Serves an archive with one gym, and its catalogue.
    void Serve(const std::string& digest = "") {
        Files::Write(folder / "gym/Gyms/3.yaml", "Hall: {}\n");
        std::filesystem::create_directories(host);
        ZipManager::CreateZip(host / "gym.zip", folder / "gym");
        const std::string archive = *Files::Read(host / "gym.zip");
        const std::string hex = Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, archive));
        // A given digest replaces the real one, so the catalogue then contradicts the archive. The
        // size is always the true one.
        const ContentBundle bundle{
            "gym.zip", digest.empty() ? hex : digest, static_cast<std::int64_t>(archive.size()), {"Gyms/3"}};
        // The 7 in the name is the version that the store is created with.
        Files::Write(host / "catalog_7.json", ToJson(std::vector{bundle}).Dump());
    }
    // Returns the error text, which is empty on success. If the callback doesn't come in time, the
    // result is "never" and the test fails.
    std::string Fetch(const std::string& path) {
        std::optional<std::string> end;
        store.Fetch(path, {}, {this, [&](const std::string& error) { end = error; }});
        EXPECT_TRUE(StepUntil([&] { return end.has_value(); }));
        return end.value_or("never");
    }
};

TEST_F(ContentStoreTest, DownloadsABundleOnceAndKeepsIt) {
    // This failure must not stick: the same store succeeds as soon as the host has its files.
    EXPECT_NE(Fetch("Gyms/3"), "") << "there is no host yet";
    Serve();
    EXPECT_EQ(Fetch("Gyms/3"), "");
    EXPECT_EQ(store.Has("Gyms/3"), true);
    EXPECT_EQ(store.Has("Gyms/4"), false);
    EXPECT_NE(Fetch("Gyms/4"), "");
    ASSERT_TRUE(Template::Get("Gyms/3"));
    EXPECT_EQ(Template::Get("Gyms/3")->RootName(), "Hall");
    // Downloaded content can be reached as a template, yet it doesn't count as shipped.
    EXPECT_FALSE(Shipped().ContainsResource("Gyms/3"));

    // Simulates a restart of the game.
    const auto fetchLater = [&] {
        ContentStore later(host.string(), "7", folder / "cache");
        // An empty text means success, so an unfinished fetch needs a different starting value.
        std::string end = "open";
        later.Fetch("Gyms/3", {}, {this, [&](const std::string& error) { end = error; }});
        EXPECT_TRUE(StepUntil([&] { return end != "open"; }));
        return end;
    };
    // The catalogue stays but the archive is gone, so this fetch can succeed only from the cache.
    std::filesystem::rename(host / "gym.zip", host / "away.zip");
    // Cached bundles lie in folders named by their digest. These 64 digits have the length of a
    // SHA-256 digest in hex, but no bundle in the catalogue has it.
    const std::string old = std::string(64, '1');
    Files::Write(folder / "cache" / old / "Gyms/3.yaml", "Hall: {}\n");
    EXPECT_EQ(fetchLater(), "") << "the cached copy is used";
    EXPECT_TRUE(StepUntil([&] { return !std::filesystem::exists(folder / "cache" / old); }))
        << "unused versions are deleted";

    std::filesystem::rename(host / "away.zip", host / "gym.zip");
    // The bundle's folder remains while its file is missing, so the store must look for the file
    // itself and not just the folder.
    for (const auto& copy : std::filesystem::directory_iterator(folder / "cache"))
        std::filesystem::remove(copy.path() / "Gyms/3.yaml");
    EXPECT_EQ(fetchLater(), "") << "a deleted file is loaded again";
    EXPECT_TRUE(Template::Get("Gyms/3"));
}

TEST_F(ContentStoreTest, AcceptsOnlyFilesFromTheCatalogue) {
    // The archive doesn't match the digest in the catalogue. The fetch must end with an error and
    // leave neither a template nor a cache folder behind.
    Serve(std::string(64, '0'));
    EXPECT_NE(Fetch("Gyms/3"), "");
    EXPECT_FALSE(Template::Get("Gyms/3"));
    EXPECT_FALSE(std::filesystem::exists(folder / "cache" / std::string(64, '0')));
}

TEST_F(ResourceLoadersTest, RemoteContentIsAFixedList) {
    auto& remote = Service::Get<IDownloadableResourceService>();
    // The list answers before anything has been asked of the host. After the failed load below,
    // the same path is reported as missing, so the order of these checks matters.
    EXPECT_TRUE(remote.ContainsResource("Gyms/15"));
    EXPECT_FALSE(remote.ContainsResource("Gyms/5"));
    std::optional<bool> loaded;
    remote.LoadAsyncScene("Arena2", {this, [&](bool result) { loaded = result; }}, {});
    ASSERT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    EXPECT_FALSE(*loaded) << "the host doesn't have this scene";
    EXPECT_FALSE(remote.ContainsResource("Gyms/15"));
}

}
}
