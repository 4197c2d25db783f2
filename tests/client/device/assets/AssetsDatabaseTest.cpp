/*
 * Exercises the asset catalogue, the pictures downloaded for it and the copies kept on disk. Tests
 * of the catalogue alone install a hand-built one, while tests with the fixture talk to a server:
 * they first fetch the catalogue, then request pictures, and use Pull to change how the server
 * answers from then on. Results arrive through callbacks in later frames, so the tests step the
 * world until the answer is there. The catalogue belongs to the database as a whole, so installing
 * another one affects all later lookups.
 */
#include "client/device/assets/AssetsDatabase.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/backend/PictureFiles.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/link/StorageClient.h"
#include "support/ServedWorld.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

PerkLevels perks;
STAND_IN_FOR(CurrentManagerPerkLevels, [] { return perks; });

// Entries start out published; a test that needs a hidden one has to clear the flag itself.
ZeroAssetEntryDTO Entry(std::int32_t id, AssetEntryType type) {
    return {.Id = id, .Published = true, .AssetLocationType = AssetEntryLocation::WebResource, .AssetType = type};
}

std::vector<std::int32_t> Ids(const std::vector<AssetEntryPointer>& entries) {
    std::vector<std::int32_t> ids;
    for (const auto& entry : entries)
        ids.push_back(entry->Id);
    return ids;
}

TEST(AssetCatalogueTest, LinksRelatedEntriesAndSkipsContradictoryOnes) {
    const World world;
    ZeroAssetDatabaseDTO database;
    using enum AssetEntryType;
    // ID 3 is given twice with different types. The later Shirt has to be skipped, so that a
    // lookup of 3 still finds Hair.
    for (const auto& [id, type] : {std::pair(1, Hair), {2, Hair}, {3, Hair}, {3, Shirt}, {4, Hair}})
        database.AssetEntries.push_back(Entry(id, type));
    // Index 4 holds the entry with ID 4, because ID 3 takes up two places.
    database.AssetEntries[4].Published = false;
    database.AssetGroups = {{.Id = 14, .Name = "FEMALE hairs"}, {.Id = 15, .Name = "Male hairs"}, {.Id = 15}};
    // Entry 3 is in both groups and therefore turns up in both lists below. The last two links
    // lead to an entry 9 and a group 99 that don't exist, and must be ignored.
    database.AssetGroupEntries = {{1, 14}, {2, 15}, {3, 14}, {3, 15}, {9, 14}, {1, 99}};
    // Entry 1 ends up with a single variant: the second name differs just in its capitals, the
    // third variant has no name, and the fourth belongs to an entry that isn't in the catalogue.
    database.AssetVariants = {{.AssetEntryId = 1, .Name = "Long"},
                              {.AssetEntryId = 1, .Name = "LONG"},
                              {.AssetEntryId = 1},
                              {.AssetEntryId = 77, .Name = "lost"}};
    AssetsDatabase::SetCatalogue(std::make_shared<AssetCatalogue>(database));

    EXPECT_THAT(Ids(AssetsDatabase::GetAssetEntries(Hair, false, true)), testing::ElementsAre(1, 3));
    EXPECT_THAT(Ids(AssetsDatabase::GetAssetEntries(Hair, true, true)), testing::ElementsAre(2, 3));
    // Naming ID 4 brings the unpublished entry back into the list, although it belongs to no
    // group.
    EXPECT_THAT(Ids(AssetsDatabase::GetAssetEntries(Hair, {4}, true, true)), testing::ElementsAre(2, 3, 4));
    EXPECT_THAT(Ids(AssetsDatabase::GetAssetEntries(Hair, true, AssetGroupNameId::MaleHairs)),
                testing::ElementsAre(2, 3));
    EXPECT_EQ(AssetsDatabase::GetAssetEntry(3)->AssetType, Hair) << "the first asset with an ID stays";
    // Held while the catalogue is replaced further down, to show that the entry can still reach
    // its groups afterwards.
    const AssetEntryPointer first = AssetsDatabase::GetAssetEntry(1);
    ASSERT_TRUE(first->FindVariant("lOnG"));
    EXPECT_EQ(first->AssetVariants.size(), 1U);

    AssetsDatabase::SetShowAllAssets(true);
    EXPECT_THAT(Ids(AssetsDatabase::GetAssetEntries(Hair, true, true)), testing::ElementsAre(2, 3, 4));
    AssetsDatabase::SetCatalogue(std::make_shared<AssetCatalogue>(ZeroAssetDatabaseDTO()));
    EXPECT_FALSE(AssetsDatabase::GetAssetEntry(1));
    EXPECT_EQ(first->AssetGroups.front()->GroupName, "FEMALE hairs") << "an entry keeps its catalogue alive";
}

TEST(AssetURITest, AcceptsOnlyPlainFileNames) {
    struct Case {
        const char* address;
        AssetURIType type;
        const char* name;
    };
    // The name is built from the asset ID, an underscore and the last part of the address, so 17
    // and 4711 give 17_4711.png. A last part of ".." or one with encoded slashes gives an empty
    // name, because it could lead out of the folder. The scheme decides the type regardless of
    // capitals, and an unknown scheme still gets a name.
    for (const Case& one : {Case{"HTTPS://HOST/File/Download/4711", AssetURIType::WebResource, "17_4711.png"},
                            Case{"https://host/offer_cash", AssetURIType::WebResource, "17_offer_cash.png"},
                            Case{"httpx://host/1", AssetURIType::NotDefined, "17_1.png"},
                            Case{"Beard/0", AssetURIType::LocalResource, "17_0.png"},
                            Case{"https://host/..", AssetURIType::WebResource, ""},
                            Case{"https://host/a%2F..%2Fb", AssetURIType::WebResource, ""}}) {
        const AssetURI uri(17, one.address, "png");
        EXPECT_EQ(uri.AssetURIType(), one.type) << one.address;
        EXPECT_EQ(uri.GetPersistantAssetName(), one.name) << one.address;
    }
}

struct AssetsDatabaseTest : ServedWorld {
    AssetsDatabaseTest() { Begin(); }
    // Kept apart from the constructor because the services have to be registered again after a
    // Restart.
    void Begin() { VekServiceRegistar::RegisterAndRunAllServices(); }

    bool Update() {
        // Stays empty until the callback has run, which tells an update that reported false from
        // one that is still going on.
        std::optional<bool> processed;
        AssetsDatabase::UpdateDatabase({this, [&](bool result) { processed = result; }});
        EXPECT_TRUE(StepUntil([&] { return processed.has_value(); }));
        return *processed;
    }
    // The width of the icon; 0 for the placeholder that all clothes share.
    int Icon(std::int32_t id) {
        // Needs an empty state of its own, since 0 is already a valid answer.
        std::optional<int> width;
        const auto shown = [&](std::int32_t, const std::shared_ptr<Texture>& icon) {
            width = icon == AssetsDatabase::GetResourceAsset<Texture>("AssetIcons/ClothesIcon") ? 0 : icon->Width();
        };
        AssetsDatabase::GetAssetIcon(id, {this, shown});
        EXPECT_TRUE(StepUntil([&] { return width.has_value(); }));
        return *width;
    }
    std::filesystem::path Copy(const char* name) const { return server.Folder() / "client" / "Assets" / name; }
};

TEST_F(AssetsDatabaseTest, DownloadsAnIconOnceAndThenWorksOffline) {
    ASSERT_TRUE(Update());
    EXPECT_GE(AssetsDatabase::GetAllAssetEntries(true).size(), 50U);
    std::vector<std::int32_t> downloaded;
    AssetsDatabase::OnAssetDownloaded() += {this, [&](std::int32_t id) { downloaded.push_back(id); }};
    EXPECT_EQ(Icon(5001), 256);
    EXPECT_EQ(Icon(5001), 256);
    // The second request is answered without another download, so the event is raised just once.
    EXPECT_THAT(downloaded, testing::ElementsAre(5001));
    EXPECT_TRUE(std::filesystem::exists(Copy("5001_15001.png")));

    // With the server gone and the game restarted, the copy on disk is the only source left for
    // the picture.
    server.Kill();
    Restart();
    Begin();
    AssetsDatabase::SetCatalogue([] {
        ZeroAssetDatabaseDTO database{.AssetEntries = {Entry(5001, AssetEntryType::Shirt)}};
        // The copy is named 5001_15001.png after the asset and its upload, so the hand-built entry
        // needs this number to find it again.
        database.AssetEntries[0].FileThumbnailUploadId = 15001;
        return std::make_shared<AssetCatalogue>(database);
    }());
    EXPECT_EQ(Icon(5001), 256);
    server.Start();
}

TEST_F(AssetsDatabaseTest, LoadsAnIconOnceForTwoRequests) {
    ASSERT_TRUE(Update());
    std::vector<std::shared_ptr<Texture>> shown;
    const auto show = [&] {
        // Comparing with the earlier count makes each call wait for its own answer, so the second
        // request starts after the first has ended.
        const std::size_t before = shown.size();
        AssetsDatabase::GetAsset<Texture>(
            5001, "", {this, [&](std::int32_t, const std::shared_ptr<Texture>& texture) { shown.push_back(texture); }});
        ASSERT_TRUE(StepUntil([&] { return shown.size() > before; }));
    };
    show();
    show();
    ASSERT_TRUE(shown[0]);
    // Compares the pointers: both callers must share one texture, not hold two equal ones.
    EXPECT_EQ(shown[0], shown[1]);
}

TEST_F(AssetsDatabaseTest, LoadsIconsInListOrderAndTheNewestListFirst) {
    ASSERT_TRUE(Update());
    std::vector<std::int32_t> arrived;
    // Requests a whole list within one frame and then steps once, so that the next call counts as
    // a newer list.
    const auto ask = [&](std::initializer_list<std::int32_t> list) {
        for (const std::int32_t asset : list)
            AssetsDatabase::GetAssetIcon(
                asset, {this, [&](std::int32_t id, const std::shared_ptr<Texture>&) { arrived.push_back(id); }});
        world->Step(1.0 / 60);
    };
    Pull(R"({"path": "File/Download", "delay": 300})"); // so that only the first download is running when the others
                                                        // are requested
    ask({5001, 5002, 5003});
    ask({5004, 5005});
    Pull("{}");
    ASSERT_TRUE(StepUntil([&] { return arrived.size() == 5; }));
    // 5001 was already running when the second list came, so its place says nothing about the
    // order.
    std::erase(arrived, 5001);
    // Simultaneous downloads may finish in any order.
    EXPECT_GE(arrived.front(), 5004);
    // With 5001 gone, the newer pair has to lead and the older pair has to end the row: 5005,
    // 5004, 5003, 5002 passes, but 5002 in front fails.
    EXPECT_LE(arrived.back(), 5003);
}

TEST_F(AssetsDatabaseTest, DiscardsDamagedDownloads) {
    ASSERT_TRUE(Update());
    int raised = 0;
    AssetsDatabase::OnAssetDownloaded() += {this, [&](std::int32_t) { ++raised; }};
    // Neither half a file nor a text sent with status 200 may count as a picture. Both times the
    // placeholder is shown, no event is raised and no copy is left behind.
    Pull(R"({"path": "File/Download", "sentPart": 0.5})");
    EXPECT_EQ(Icon(5002), 0);
    Pull(R"({"path": "File/Download", "status": 200})");
    EXPECT_EQ(Icon(5002), 0) << "text isn't a picture";
    EXPECT_EQ(raised, 0);
    EXPECT_FALSE(std::filesystem::exists(Copy("5002_15002.png")));
    // Back to normal answers: the two failures must not keep the same icon from being fetched
    // again.
    Pull("{}");
    EXPECT_EQ(Icon(5002), 256);

    // A damaged copy is replaced as well.
    const std::string half = Files::Read(Copy("5002_15002.png")).value().substr(0, 5000);
    // The copy begins like an intact picture and just lacks its end, so looking at the first bytes
    // isn't enough to notice the damage.
    Files::Write(Copy("5003_15003.png"), half);
    EXPECT_EQ(Icon(5003), 256);
    EXPECT_NE(Files::Read(Copy("5003_15003.png")), half);
}

TEST(EngineAssetsConverterTest, RefusesPicturesThatAreCutOff) {
    const World world;
    // Losing 8 bytes damages the closing part of both formats: a PNG ends with a chunk of 12 bytes
    // and a JPEG with a marker of 2 bytes.
    for (const std::string& file : {WritePng(Pixels(64, 64)), WriteJpeg(Pixels(64, 64))}) {
        EXPECT_TRUE(EngineAssetsConverter<Texture>::Convert(file));
        EXPECT_FALSE(EngineAssetsConverter<Texture>::Convert(file.substr(0, file.size() - 8)));
    }
}

TEST_F(AssetsDatabaseTest, CancellingAKindAnswersAllItsRequests) {
    ASSERT_TRUE(Update());
    Pull(R"({"path": "File/Download", "delay": 300})");
    std::vector<std::string> heard;
    const auto hear = [&](std::int32_t id, const std::shared_ptr<Texture>& made) {
        heard.push_back(std::to_string(id) + (made ? " here" : " none"));
    };
    for (std::int32_t id = 5001; id <= 5005; ++id)
        AssetsDatabase::RequestThumbnail<Texture>(*AssetsDatabase::GetAssetEntry(id), {this, hear}, 0);
    // This request is of another kind, so it must survive the cancelling below and deliver its
    // texture.
    AssetsDatabase::RequestFile<Texture>(3101, {this, hear}, 0);
    // The condition is never true, so this just lets a quarter of a second pass and the requests
    // get under way before they are cancelled.
    StepUntil([] { return false; }, 0.25);
    AssetsDatabase::CancelDownloadsOfType(AssetDownloadType::CustomisationThumbnailImage);
    // Six requests need six answers. Cancelled ones are called back too, with an empty pointer, so
    // that no caller waits forever.
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 6; }));
    EXPECT_EQ(heard.back(), "3101 here");
    EXPECT_EQ(std::ranges::count_if(heard, [](const std::string& text) { return text.ends_with("none"); }), 5);

    // The player may return immediately.
    heard.clear();
    const auto ask = [&] {
        AssetsDatabase::RequestThumbnail<Texture>(*AssetsDatabase::GetAssetEntry(5001), {this, hear}, 0);
    };
    ask();
    StepUntil([] { return false; }, 0.25);
    AssetsDatabase::CancelDownloadsOfType(AssetDownloadType::CustomisationThumbnailImage);
    // Asks for the same picture in the frame of the cancelling. The old request has to hear "none"
    // first, and the new one must get the picture instead of being cancelled along with it.
    ask();
    ASSERT_TRUE(StepUntil([&] { return heard.size() == 2; }));
    EXPECT_THAT(heard, testing::ElementsAre("5001 none", "5001 here"));
}

TEST_F(AssetsDatabaseTest, APerkLowersOnlyTheCashPrice) {
    bool loaded = false;
    StorageClient::SyncStorage({this, [&] { loaded = true; }}, {});
    ASSERT_TRUE(StepUntil([&] { return loaded; }));
    AssetEntry entry;
    entry.BaseCashPrice = 1000;
    entry.CreditPrice = 7;
    // Credits come first in the total, which is why front() further down is the part that the perk
    // must leave at 7.
    EXPECT_EQ(entry.TotalPrice(), (ItemIdCounts{{CurrencyType::Credits, 7}, {CurrencyType::Cash, 1000}}));
    perks = {{ManagerPerks::perk_renowned_influencer3, 1}};
    EXPECT_LT(entry.CashPrice(), 1000);
    EXPECT_EQ(entry.TotalPrice().front(), (ItemIdCount{CurrencyType::Credits, 7}));
    perks.clear();
}

TEST_F(AssetsDatabaseTest, UsesTheStoredCatalogueWithoutAServer) {
    ASSERT_TRUE(Update());
    Restart();
    Begin();
    // The first update has stored the catalogue. Now that the server refuses it, the second update
    // can succeed only with the stored one.
    Pull(R"({"path": "AssetDatabase", "status": 404})");
    EXPECT_TRUE(Update());
    EXPECT_FALSE(BoolPlayerPrefs("ShouldCleanUpAssetDBAssets").GetValue());
}

}
}
