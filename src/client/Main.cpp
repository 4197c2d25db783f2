/*
 * Starts the game, runs its frames and decides how the process ends. Run builds the parts in a
 * fixed order: the folders first, because the check for a running game, the preferences and the
 * local server need them, then the settings, the window and the first scene. Play steps frames
 * until the game quits, a signal arrives, or a requested screenshot or quitting time ends it.
 * Errors travel as exceptions to main, which turns them into messages and exit codes.
 */
#include "base/core/Files.h"
#include "base/core/Guarded.h"
#include "base/core/HomeFolder.h"
#include "base/core/Log.h"
#include "base/core/Memory.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/FrameLoop.h"
#include "base/engine/backend/PictureFiles.h"
#include "base/engine/backend/sound/Speaker.h"
#include "client/devtools/scenarios/TestLoops.h"
#include "client/foundation/ApplicationInfo.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationService.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/startup/AccountManager.h"
#include "client/startup/DesktopEntry.h"
#include "client/startup/LaunchOptions.h"
#include "client/startup/LocalGameServer.h"
#include "client/startup/QuickStart.h"
#include "client/startup/RunningGame.h"
#include "client/startup/TemplatePreview.h"
#include "client/startup/VisitFolder.h"

#include <csignal>
#include <iostream>
#include <unistd.h>

namespace tolvex {
namespace {

// Set by the signal handler and read by Play before each frame. A handler may write to little else
// than this type.
volatile std::sig_atomic_t isTerminated = 0;

std::filesystem::path Folder(const char* variable, const char* otherwise) {
    const char* set = std::getenv(variable);
    // A relative or empty path counts as not set, so the folder in the player's home is used.
    if (set && *set == '/') return std::filesystem::path(set) / "hollowgrip";
    return HomeFolder() / otherwise / "hollowgrip";
}

void SetFolders(const LaunchOptions& options) {
    Application& application = Application::Get();
    // A folder given as an option holds both kinds of data: with /tmp/a, the cache is
    // /tmp/a/cache.
    application.dataFolder = options.data.empty() ? Folder("XDG_DATA_HOME", ".local/share") : options.data;
    application.cacheFolder = options.data.empty() ? Folder("XDG_CACHE_HOME", ".cache") : options.data / "cache";
    // If this fails, the player is told as soon as there is a window.
    for (const std::filesystem::path& folder : {application.dataFolder, application.cacheFolder})
        Guarded("making the game's folders", [&] { Files::MakePrivateFolder(folder); });
}

std::string ReadFor(const char* option, const std::filesystem::path& file) {
    if (file.empty()) return "";
    const auto text = Files::Read(file);
    // This exception type makes main print the usage as well and return 2.
    if (!text) throw std::invalid_argument(std::string(option) + ": " + file.string() + " cannot be read");
    return *text;
}

void UseServer(const LaunchOptions& options) {
    DeploymentSettings& settings = DeploymentSettings::Current();
    settings.UseServer(options.server, ReadFor("--trust", options.trust));
    settings.administratorSecret = Text::Trim(ReadFor("--secret", options.secret));
    if (options.templatePath.empty()) VisitFolder::Enter(options.server, settings.trusted);
}

void PrintError(const LogEntry& entry) {
    std::cerr << entry.ToString() << '\n';
}

// Both pointers may be null: a preview has neither, and a game on a given server has no local one.
void Play(World& world, Display& display, RunningGame* running, LocalGameServer* server, const LaunchOptions& options) {
    const Application& application = Application::Get();
    bool shotTaken = options.shot.empty();
    FrameLoop loop(display);
    while (!application.IsQuitting() && !isTerminated) {
        if (server) server->KeepRunning();
        if (running) running->Listen();
        loop.Step();

        const double time = world.GetTime().RealNow();
        // Without a set time, the shot waits until the game is ready and the quick start is done,
        // but at least half a second.
        if (!shotTaken &&
            (options.shotAt ? time >= *options.shotAt : application.isReady && QuickStart::IsDone() && time >= 0.5)) {
            Files::Write(options.shot, WritePng(display.Shoot()));
            shotTaken = true;
            // With a quitting time, the game goes on after the shot. The shot is handled first, so
            // if both are set to 3 seconds, the picture is still written.
            if (!options.quitAt) return;
        }
        if (options.quitAt && time >= *options.quitAt) return;
    }
}

// Settings that the first scene already needs.
void ApplySettings(const LaunchOptions& options) {
    // A preview leaves the player's settings alone.
    if (options.templatePath.empty()) Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
    // Must follow Open, so that the option wins over the language stored in the preferences.
    if (!options.language.empty())
        Preferences::Get().SetText(GlobalizationService::playerPrefsLanguage, options.language);
    ApplicationInfo::Initialize();
    if (!options.login.empty())
        QuickStart::LogInAs(options.login);
    else if (!options.isDeveloper)
        AccountManager::SetCustomSocialIDEnabled(false); // an earlier start may have had another login
    Constant::Build().isProduction = !options.isDeveloper && !options.scenario && options.scene.empty();
    if (options.scenario) QuickStart::AskNothing();
}

void OpenFirstScene(const LaunchOptions& options) {
    if (!options.scene.empty())
        TemplatePreview::OpenScene(options.scene);
    else if (options.templatePath.empty())
        SceneLoader::Load("Start");
    else
        TemplatePreview::Show(options.templatePath);
    if (options.scenario) TestLoops::Play(*options.scenario);
    if (options.screen) QuickStart::OpenAfterwards(*options.screen);
}

// Returns whether the game shall start again.
bool Run(const LaunchOptions& options) {
    // Locals are destroyed in reverse order, so the world outlives the speaker, the window and the
    // local server.
    World world(World::Clock::Device);
    Log::Subscribe(LogCategory::Error, Delegate<const LogEntry&>(PrintError));
    Log::Subscribe(LogCategory::Exception, Delegate<const LogEntry&>(PrintError));
    SetFolders(options);
    std::optional<RunningGame> running;
    // Needs the data folder, so it comes after SetFolders. A preview skips this check and can open
    // beside a running game.
    if (options.templatePath.empty()) running.emplace(Application::Get().dataFolder, options.link);
    if (running && running->WasThere()) {
        std::cerr << "The game is already running. After an update, close it and start it again.\n";
        return false;
    }
    // With the usual folder ~/.local/share/hollowgrip, the entry goes to
    // ~/.local/share/applications. A start with its own data folder leaves the desktop alone.
    if (running && options.data.empty())
        DesktopEntry::Write(Application::Get().dataFolder.parent_path() / "applications");
    Application::Get().launchLink = options.link;
    if (!options.server.empty()) UseServer(options);
    ApplySettings(options);

    std::optional<LocalGameServer> server; // starts while the window opens
    if (options.server.empty() && options.templatePath.empty())
        server.emplace(Application::Get().dataFolder / "server");

    Window::Options window{.fillsLargeScreen = !options.size};
    if (options.size) {
        window.width = static_cast<int>(options.size->x);
        window.height = static_cast<int>(options.size->y);
    }
    // A start that takes a screenshot shows no window and plays no sound.
    window.hidden = !options.shot.empty();
    Display display(window);
    const auto speaker = window.hidden ? nullptr : std::make_unique<Speaker>();
    OpenFirstScene(options);
    Play(world, display, running ? &*running : nullptr, server ? &*server : nullptr, options);
    // Raised while the world and the window still exist, so that listeners can use them.
    Application::Get().OnQuit.RaiseEach();
    return Application::Get().IsRestarting();
}

}
}

int main(int count, char** words) {
    using namespace tolvex;
    Memory::ReturnLargeBlocks();
    for (const int signal : {SIGINT, SIGTERM})
        std::signal(signal, [](int) { isTerminated = 1; });
    // Declared outside the try block because the handlers below read it. It stays false until the
    // options are read, so a wrong option opens no error window.
    bool hasPlayer = false;
    try {
        const std::vector<std::string> given(words + 1, words + count);
        const LaunchOptions options = LaunchOptions::Read(given);
        if (options.wantsHelp) {
            std::cout << LaunchOptions::Usage();
            return 0;
        }
        hasPlayer = options.shot.empty();
        // Replaces this process with a new start of the same program and the same words. Run has
        // returned by then, so its window and server objects are already destroyed. execv only
        // returns if it fails.
        if (Run(options)) execv("/proc/self/exe", words);
        return 0;
    } catch (const std::invalid_argument& error) {
        std::cerr << error.what() << '\n' << LaunchOptions::Usage();
        return 2;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        // No loop reads the flag any more. With the default handling, Ctrl+C can still end the
        // process while the error window is open.
        for (const int signal : {SIGINT, SIGTERM})
            std::signal(signal, SIG_DFL);
        // Players who started the game from the desktop see no console.
        if (hasPlayer) Window::ShowError(error.what());
        return 1;
    }
}
