#include "client/link/StorageClient.h"

#include "client/link/EngineVekClient.h"
#include "shared/data/Storage.h"
#include "support/ServedWorld.h"

namespace tolvex {
namespace {

struct StorageClientTest : ServedWorld {
    std::string Sync() {
        std::string end;
        StorageClient::SyncStorage({this, [&] { end = "complete"; }}, {this, [&] { end = "failed"; }});
        EXPECT_TRUE(StepUntil([&] { return !end.empty(); }));
        return end;
    }
    std::filesystem::path Copy() const { return server.Folder() / "client" / "storage.br"; }
};

TEST_F(StorageClientTest, DownloadsAtTheFirstStartAndThenKeepsTheCopy) {
    int waited = 0;
    StorageClient::WaitUntilLoaded({this, [&] { ++waited; }});
    EXPECT_FALSE(StorageClient::IsUpToDate());
    EXPECT_EQ(Sync(), "complete");
    EXPECT_TRUE(StorageClient::IsUpToDate());
    EXPECT_GT(Storage::Implementation()->Data().Size(), 1000U);
    const int version = StorageClient::Version();
    const auto written = std::filesystem::last_write_time(Copy());

    Pull(R"({"path": "SyncStorage", "status": 500})");
    EXPECT_EQ(Sync(), "complete") << "an up-to-date copy needs no server";
    Pull("{}");
    const auto loaded = Storage::Implementation();
    StorageClient::SetShouldResyncFromServer();
    EXPECT_EQ(Sync(), "complete");
    EXPECT_EQ(Storage::Implementation(), loaded) << "the server has nothing newer";
    EXPECT_EQ(waited, 1);

    Restart();
    EXPECT_EQ(Sync(), "complete");
    EXPECT_EQ(StorageClient::Version(), version);
    EXPECT_EQ(std::filesystem::last_write_time(Copy()), written) << "not modified, so not fetched again";

    StorageClient::DeleteLocalData();
    EXPECT_FALSE(std::filesystem::exists(Copy()));
    EXPECT_EQ(Sync(), "complete");
    EXPECT_TRUE(std::filesystem::exists(Copy()));
}

TEST_F(StorageClientTest, AFailureLeavesTheGameWithoutData) {
    Pull(R"({"path": "SyncStorage", "status": 404})");
    EXPECT_EQ(Sync(), "failed");
    EXPECT_FALSE(StorageClient::IsUpToDate());
    Pull("{}");
    EXPECT_EQ(Sync(), "complete");
}

}
}
