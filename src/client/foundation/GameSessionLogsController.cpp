/*
 * Collects the session's log entries into one text and saves it in the data folder, so that the
 * next session can read it. Initialize() first moves the file of the session before out of the
 * way, then subscribes SaveLog() to pause and quit. GetPreviousSessionLog() decrypts the moved
 * file and appends the last crash. Errors with these files are caught and logged, so they don't
 * stop the game.
 */
#include "client/foundation/GameSessionLogsController.h"

#include "base/core/EncryptionManager.h"
#include "base/core/Files.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "client/foundation/Constant.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Secrets.h"
#include "client/foundation/Service.h"

namespace tolvex {

namespace {

namespace fs = std::filesystem;

constexpr const char* plainCopyKey = "Vek.SessionLoop.Enabled";

struct SessionLogs {
    bool isInitialized = false;
    std::string sessionId = MakeId();

    static std::string MakeId() {
        // Each position counts the dashes already inserted, so the order matters: 32 digits become
        // groups of 8, 4, 4, 4 and 12.
        std::string id = SecureRandom::Hex(16);
        for (const std::size_t dash : {8, 13, 18, 23})
            id.insert(dash, 1, '-');
        return id;
    }
};

fs::path InDataFolder(const std::string& name) {
    return Application::Get().dataFolder / name;
}

// A plain log may contain secrets, so release builds never write one, whatever the preferences say.
bool WritesPlainCopy() {
    return !Constant::Build().IsReleaseBuild() && Preferences::Get().Has(plainCopyKey);
}

void DeletePlainCopies() {
    std::error_code ignored;
    // With an error code, a folder that can't be opened gives an empty loop instead of an
    // exception.
    for (const auto& entry : fs::directory_iterator(Application::Get().dataFolder, ignored)) {
        const std::string name = entry.path().filename().string();
        if (name.starts_with("session_") && name.ends_with(".log")) fs::remove(entry.path(), ignored);
    }
}

std::string GetContent() {
    std::string content = ReportHeader();
    for (const auto& entry : Log::GetAllLogs())
        if (entry->logCategory >= LogCategory::Debug) content += entry->ToString() + "\n";
    // Runs over the whole text, header included, before SaveLog() uses it for either file.
    return Secrets::TakenOut(std::move(content));
}

}

fs::path GameSessionLogsController::lastSessionLogPath() {
    return InDataFolder("lastSessionLog.dat");
}

fs::path GameSessionLogsController::currentSessionLogPath() {
    return InDataFolder("currentSessionLog.dat");
}

void GameSessionLogsController::Initialize() {
    auto& logs = Process::Get<SessionLogs>();
    // A second call would subscribe SaveLog() twice and move this session's own log over the last
    // one.
    if (logs.isInitialized) return;
    try {
        // Comes first because both saving and reading a log use the encryption.
        EncryptionManager::UseKeyFile(InDataFolder("local.key"));
        // Must happen before the first SaveLog(), which writes to the same path.
        if (fs::exists(currentSessionLogPath())) fs::rename(currentSessionLogPath(), lastSessionLogPath());
        DeletePlainCopies();
    } catch (const std::exception& error) {
        Log::ex("Move previous session crash log file exception", error);
    }
    auto& hook = Service::Get<IFrameHookService>();
    hook.onApplicationPaused += &GameSessionLogsController::SaveLog;
    hook.onApplicationQuit += &GameSessionLogsController::SaveLog;
    logs.isInitialized = true;
}

void GameSessionLogsController::SaveLog() {
    try {
        const std::string content = GetContent();
        // The encrypted file is written first, so a failure with the plain copy doesn't cost it.
        // Each save contains the full log so far, not just what is new.
        Files::Write(currentSessionLogPath(), EncryptionManager::EncryptString(content), Files::Readers::OnlyTheUser);
        if (WritesPlainCopy())
            Files::Write(InDataFolder("session_" + Process::Get<SessionLogs>().sessionId + ".log"), content,
                         Files::Readers::OnlyTheUser);
    } catch (const std::exception& error) {
        Log::ex("Saving crash log exception", error);
    }
}

std::string GameSessionLogsController::GetPreviousSessionLog() {
    try {
        const auto file = Files::Read(lastSessionLogPath());
        // Without a file the log starts empty, but a crash report is still appended.
        std::string log = file ? EncryptionManager::DecryptString(*file) : "";
        if (const auto crash = LastCrashReport()) {
            log += "================== Last Crash Report ======================" + crash->time.ToText();
            if (!Text::IsBlank(crash->text)) log += crash->text;
        }
        return log;
    } catch (const std::exception& error) {
        Log::ex("Reading previous session log exception", error);
        return {};
    }
}

}
