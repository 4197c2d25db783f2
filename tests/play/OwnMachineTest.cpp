/*
 * Plays the game with a server that it starts itself, harms the files of both, and checks what the
 * player is told and what survives. StartAtHome begins or restarts the game on the same data
 * folder, so the world and the identity carry over from one start to the next. Until runs the game
 * and looks after its server, and Play returns the player's ID, by which the tests tell a kept
 * player from a new one.
 */
#include "PlayedGame.h"

#include "base/core/Process.h"
#include "client/link/LastTold.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/startup/LocalGameServer.h"
#include "shared/messages/Items.h"

#include <algorithm>
#include <csignal>
#include <fstream>
#include <limits>
#include <unistd.h>

namespace tolvex {
namespace {

namespace fs = std::filesystem;

// A player whose game starts its own server, like ./play.
struct OwnMachineTest : PlayedGame {
    // Empty until StartAtHome. Until uses it without a check.
    std::optional<LocalGameServer> own;

    fs::path Data() const { return server.Folder() / "client"; }
    // The game goes before the server that it talks to. Tests call this before they change files
    // that must not be in use.
    void End() {
        display.reset();
        world.reset();
        own.reset();
    }
    void StartAtHome() {
        End();
        own.emplace(Data() / "server");
        StartAgreed();
    }
    template<class Condition>
    bool Until(Condition condition, double seconds = 60) {
        // KeepRunning gets its turn before each check of the condition. Waits that depend on the
        // own server must therefore use Until and not StepUntil.
        return StepUntil(
            [&] {
                own->KeepRunning();
                return condition();
            },
            seconds);
    }
    // New players start in a fight.
    static bool IsPlaying() { return LoadingManager::Instance().DoneFullLoading() && !Splash::visible(); }
    std::int64_t Play() {
        EXPECT_TRUE(Until([&] { return IsPlaying(); }));
        // Without a user the result is 0, which no test accepts as a player.
        return UserController::User() ? UserController::User()->Id : 0;
    }
    bool HasBackup() const {
        const fs::path folder = Data() / "server/backup";
        // The iterator would throw if the folder didn't exist yet.
        return fs::exists(folder) &&
               std::ranges::any_of(fs::directory_iterator(folder),
                                   [](const fs::directory_entry& file) { return file.path().extension() == ".copy"; });
    }
    // Reads Linux's list of the main thread's children. The read that fails at its end leaves the
    // variable alone, so the last ID remains. SIGKILL can't be handled, so the server can't finish
    // its work.
    static void KillOwnServer() {
        std::ifstream children("/proc/self/task/" + std::to_string(getpid()) + "/children");
        pid_t newest = 0;
        while (children >> newest) {
        }
        kill(newest, SIGKILL);
    }
    // Waits for a message to the player and confirms it.
    void Confirm(const std::string& text) {
        ASSERT_TRUE(Until([&] { return Reads(text); })) << text;
        world->Run(0.5); // the message fades in
        Click("okayButton");
    }
    // Excludes the shared memory of databases, which isn't a real file, and a copy that the server is still writing.
    std::vector<fs::path> FilesThatCanBeReplaced() const {
        // Collected before any harm is done, because removing files during the iteration could
        // disturb it. The main credentials are included and only their copy is spared, so the
        // player can still be recognized.
        std::vector<fs::path> files;
        for (const auto& entry : fs::recursive_directory_iterator(Data()))
            if (const std::string place = entry.path().string();
                entry.is_regular_file() && place.find("server.db") == place.npos &&
                place.find("credentials.copy") == place.npos && place.find("backup/new") == place.npos &&
                !place.ends_with("-shm"))
                files.push_back(entry.path());
        return files;
    }
    // Also creates a missing file, which one test uses to put a file where a folder belongs.
    static void Spoil(const fs::path& file) { std::ofstream(file, std::ios::trunc) << "This was something else once."; }
};

TEST_F(OwnMachineTest, ADamagedWorldIsReportedAndKept) {
    StartAtHome();
    const std::int64_t player = Play();
    EXPECT_GT(player, 0);

    End();
    Spoil(Data() / "server/certificate.pem");
    StartAtHome();
    EXPECT_EQ(Play(), player) << "a new certificate is created silently";

    // The game has last heard of its cash from a later world.
    const std::int32_t cash = Owned(CurrencyType::Cash);
    // If the server has 500, the game now believes in 507, and the check after the repair passes
    // only when 500 is back.
    const CountableItemDTO later{.BaseItemId = static_cast<std::int16_t>(CurrencyType::Cash), .Count = cash + 7};
    UserController::UserEconomy().UpdateCountableItem(std::array{later});
    Session::Get<LastTold>().IsNews<CountableItemDTO>(later.BaseItemId, std::numeric_limits<std::int64_t>::max());
    // Without a finished backup there would be nothing to restore from.
    ASSERT_TRUE(Until([&] { return HasBackup(); }));
    Spoil(Data() / "server/server.db");
    KillOwnServer();
    Confirm("Your saved game was damaged, and we restored it");
    EXPECT_TRUE(Until([&] { return Owned(CurrencyType::Cash) == cash; }, 20));

    End();
    Spoil(Data() / "server/server.db");
    StartAtHome();
    // Part of the earlier message too, so this holds whether or not the world could be restored.
    Confirm("Your saved game was damaged");
    Play();
    const auto isKept = [](const fs::directory_entry& entry) {
        return entry.path().filename().string().starts_with("server.db.damaged");
    };
    EXPECT_TRUE(std::ranges::any_of(fs::directory_iterator(Data() / "server"), isKept));

    End();
    fs::remove_all(Data() / "server");
    StartAtHome();
    Confirm("Your saved game is gone");
    Play();
}

// All files except the world and the player's identity: these must not be lost, and have their own tests.
TEST_F(OwnMachineTest, DamageToAnyOtherFileDoesNotStopTheGame) {
    const std::pair<const char*, void (*)(const fs::path&)> harms[] = {
        {"damaged", &Spoil},
        {"cut", [](const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); }},
        {"empty", [](const fs::path& file) { fs::resize_file(file, 0); }},
        {"gone", [](const fs::path& file) { fs::remove(file); }}};
    StartAtHome();
    const std::int64_t player = Play();
    for (const auto& [name, harm] : harms) {
        SCOPED_TRACE(name);
        // Listed anew for each harm, since the files may differ after a restart. The harm is done
        // while the game runs, which tests first its continuation and then its next start.
        for (const fs::path& file : FilesThatCanBeReplaced())
            harm(file);
        world->Run(1);
        EXPECT_TRUE(IsPlaying()) << "the game continues";
        StartAtHome();
        EXPECT_EQ(Play(), player);
    }
}

TEST_F(OwnMachineTest, AsksBeforeReplacingALostIdentity) {
    StartAtHome();
    const std::int64_t player = Play();
    End();
    // Both must be spoiled, because one intact copy is enough to recognize the player.
    for (const char* folder : {"credentials", "credentials.copy"})
        Spoil(Data() / folder / "DeviceId");
    StartAtHome();
    ASSERT_TRUE(Until([&] { return Reads("no longer knows who you are"); }));
    Photograph("forgotten");
    // The question must survive the back key: only the button may lead to a new player.
    Press(Key::Escape);
    EXPECT_TRUE(Reads("no longer knows who you are"));
    Click("okayButton");
    ASSERT_TRUE(Until([&] { return IsShown("SelectLoginTypePopup"); }));
    Click("guestButton");
    EXPECT_NE(Play(), player);
}

// Simulates a read-only disk.
TEST_F(OwnMachineTest, AFolderThatTheGameCannotWriteToIsTold) {
    StartAtHome();
    display.reset();
    // Repeats steps of Start by hand, because the data folder must change after the world opens
    // and before the scene loads.
    OpenWorld();
    // Nothing can be created below a plain file, even by a user whom permissions don't stop.
    Files::Write(Data() / "locked", "no folder");
    Application::Get().dataFolder = Data() / "locked";
    display.emplace(window);
    SceneLoader::Load("Start");
    ASSERT_TRUE(Until([&] { return Reads("may not write to its folder"); }));
    Photograph("folder-locked");
}

TEST_F(OwnMachineTest, ReportsAServerThatCannotStartUntilItCan) {
    StartAtHome();
    End();
    fs::remove_all(Data() / "server");
    // A file in place of the folder keeps the server from storing anything. Once it is removed,
    // the button must be enough to go on, without a restart of the game.
    Spoil(Data() / "server");
    StartAtHome();
    ASSERT_TRUE(Until([&] { return Reads("doesn't start"); }));
    Photograph("no-server");
    fs::remove(Data() / "server");
    Click("okayButton");
    EXPECT_GT(Play(), 0);
}

}
}
