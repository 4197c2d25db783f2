/*
 * Checks how a session's log reaches the next session through files in the data folder. A restart
 * is played by destroying the World and calling Start again on the same temporary folder. The next
 * start makes the earlier log readable as the previous one. Plain copies follow a separate path
 * that depends on the production flag.
 */
#include "client/foundation/GameSessionLogsController.h"
#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "client/foundation/Constant.h"
#include "client/foundation/FrameHookService.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

struct GameSessionLogsControllerTest : testing::Test {
    // Lives as long as the fixture, so a second Start finds the files of the first.
    const TempFolder folder;

    std::unique_ptr<World> Start() const {
        // Drops the lines in memory, so text found after a restart must have come from disk.
        Log::Reset();
        auto world = std::make_unique<World>();
        // Has to be set before Initialize, which then works in the temporary folder.
        Application::Get().dataFolder = folder.Path();
        Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register();
        GameSessionLogsController::Initialize();
        // The repeated call must do no harm, such as replacing the previous log.
        GameSessionLogsController::Initialize();
        return world;
    }
};

TEST_F(GameSessionLogsControllerTest, TheNextStartReadsThePreviousLog) {
    auto world = Start();
    EXPECT_EQ(GameSessionLogsController::GetPreviousSessionLog(), "");
    Log::i("from the first session");
    // SaveLog is not called here; the line must reach the disk without it.
    Application::Get().SetPaused(true);
    // Killed while writing: a partial new file is next to the complete one.
    Files::Write(folder / "currentSessionLog.dat.1-1.new", "half");
    world.reset();

    world = Start();
    const std::string log = GameSessionLogsController::GetPreviousSessionLog();
    EXPECT_THAT(log, testing::HasSubstr("from the first session"));
    // After the start, the current log is gone from its path and the last log is there. Its raw
    // bytes lack the word "session", so it is not stored as plain text.
    EXPECT_EQ(Files::Read(GameSessionLogsController::currentSessionLogPath()), std::nullopt);
    EXPECT_THAT(*Files::Read(GameSessionLogsController::lastSessionLogPath()),
                testing::Not(testing::HasSubstr("session")));

    // An unreadable log yields an empty string and a log entry instead of an exception.
    Files::Write(GameSessionLogsController::lastSessionLogPath(), "damaged");
    EXPECT_EQ(GameSessionLogsController::GetPreviousSessionLog(), "");
    EXPECT_THAT(Log::GetAllLogs().back()->message, "Reading previous session log exception");
}

TEST_F(GameSessionLogsControllerTest, OnlyDevelopersGetAPlainCopyForOneSession) {
    const auto countPlain = [&] {
        return std::ranges::count_if(std::filesystem::directory_iterator(folder.Path()),
                                     [](const auto& entry) { return entry.path().extension() == ".log"; });
    };
    auto world = Start();
    Preferences::Get().SetInt("Vek.SessionLoop.Enabled", 0);
    // With the production flag at its initial value, saving leaves no ".log" file; clearing the
    // flag below adds one, which the next start removes.
    GameSessionLogsController::SaveLog();
    EXPECT_EQ(countPlain(), 0);
    Constant::Build().isProduction = false;
    GameSessionLogsController::SaveLog();
    EXPECT_EQ(countPlain(), 1);
    world.reset();
    world = Start();
    EXPECT_EQ(countPlain(), 0);
}

}
}
