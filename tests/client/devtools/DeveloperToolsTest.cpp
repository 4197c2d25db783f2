/*
 * Tests three developer tools: the scan of a data folder with its limits, the switch between
 * servers, and the queue of test actions. The first works on a real temporary folder, the second
 * on the registered services, and the third on actions that the test finishes by hand.
 */
#include "base/engine/World.h"
#include "client/devtools/ClientDataChecker.h"
#include "client/devtools/actions/TestActionService.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/Service.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/link/INetworkService.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/startup/DevToolsSettings.h"
#include "support/TempFolder.h"

#include <fstream>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

TEST(ClientDataCheckerTest, SearchesAFullFolderForALimitedTime) {
    const World world;
    const TempFolder folder;
    for (int i = 0; i < 60; ++i) {
        std::filesystem::create_directory(folder / std::to_string(i));
        std::ofstream(folder / std::to_string(i) / "file") << "four";
    }
    // The link leads back to the root. Following it would count the same files again.
    std::filesystem::create_directory_symlink(folder.Path(), folder / "round");
    const auto some = ClientDataChecker::Scan(folder.Path());
    // The root takes one of the 50 places, which leaves 49 folders with one file of four bytes
    // each, 196 bytes in all.
    EXPECT_EQ(some.dataScanEntries.size(), 49U) << "50 folders are scanned, including the root";
    EXPECT_EQ(some.totalFileSizeBytes, 4 * 49);
    EXPECT_FALSE(some.IsMuch());

    // These lie directly in the root, so the limit on entries is reached here, not the one on
    // folders.
    for (int i = 0; i < 3100; ++i)
        std::ofstream(folder / ("file" + std::to_string(i)));
    const auto many = ClientDataChecker::Scan(folder.Path());
    EXPECT_EQ(many.dataScanEntries.size(), 3000U);
    EXPECT_TRUE(many.IsMuch());
    EXPECT_TRUE(ClientDataChecker::Scan(folder / "none").dataScanEntries.empty());
}

TEST(DevToolsSettingsTest, UsesTheSelectedServer) {
    const World world;
    DeploymentSettings::Current().dev = "https://dev.example";
    VekServiceRegistar::RegisterAndRunAllServices();
    VekServiceRegistar::RegisterAndRunNetworkServices();
    const auto server = [] { return Service::Get<INetworkService>().GetActiveUri(); };
    const std::string usual = server();
    // The order matters: the unknown branch comes second and has to undo the choice of the first.
    // A changed branch is put into effect by Apply.
    for (const auto& [branch, uri] :
         {std::pair(Branch::Dev, std::string("https://dev.example")), std::pair(Branch::Unknown, usual)}) {
        DevTools::CurrentSettings().serverBranch = branch;
        DevToolsSettings::Apply();
        EXPECT_EQ(server(), uri);
    }
}

// Counts its starts and never finishes by itself, so the test decides when the queue moves on.
struct Step : TestAction {
    int begun = 0;
    std::string Name() const override { return "Step"; }
    void Begin() override { ++begun; }
};

TEST(TestActionServiceTest, RunsActionsInOrderAndQueuesNewOnes) {
    const World world;
    TestActionService service;
    const auto first = std::make_shared<Step>(), second = std::make_shared<Step>(), late = std::make_shared<Step>();
    int finished = 0;
    const Delegate<> count(&service, [&] { ++finished; });
    service.StartRunning(count);
    EXPECT_EQ(finished, 1) << "there is nothing to run";

    service.AddAction(first).AddAction(second).StartRunning(count);
    service.AddAction(late);
    // Starting during a run calls back at once and restarts nothing, so the count rises to 2 while
    // the first action goes on.
    service.StartRunning(count);
    EXPECT_EQ(finished, 2) << "a run is in progress";
    EXPECT_EQ(service.CurrentTest(), first.get());
    first->FinishExecution();
    EXPECT_EQ(service.CurrentTest(), second.get());
    EXPECT_EQ(late->begun, 0);
    // The run covers only the actions that were there when it started. It ends here and calls
    // back, and the late action becomes the current one without being begun.
    second->FinishExecution();
    EXPECT_EQ(finished, 3);
    EXPECT_EQ(service.CurrentTest(), late.get());
    EXPECT_EQ(late->begun, 0) << "the next run starts it";
    service.StartRunning({});
    EXPECT_EQ(late->begun, 1);
    EXPECT_EQ(first->begun + second->begun, 2);
}

}
}
