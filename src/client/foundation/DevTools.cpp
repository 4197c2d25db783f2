/*
 * Holds the tool settings in one object per process, which starts with the JSON text kept in the
 * preferences. Callers change that object directly through CurrentSettings(), and SaveSettings()
 * writes it back whole under the same key.
 */
#include "client/foundation/DevTools.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Preferences.h"
#include "client/foundation/Constant.h"

namespace tolvex {

DESCRIBE(DevTools::ToolSettings) {
    FIELDS(newAccount, isCRMAccount, customSocialIdEnabled, socialIdString, worldIdEnabled, worldIdString,
           deviceLoggingEnabled, serverBranch, storageBranch, assetDBBranch, newNetwork, skipOnboarding, skipTutorial,
           forceTutorial, tutorialStep, showAllAssets, performanceMonitor, serverLagPanel, showNotchBounds,
           eventSystemDebug, hideUIGesture, RecordFavroGif, ByPassMaintenance);
}

namespace {

const std::string key = "toolSettings";

struct Settings {
    DevTools::ToolSettings current;

    Settings() {
        const std::string kept = Preferences::Get().GetText(key);
        // Blank text means nothing was stored: the defaults stay, and the forced tutorial step
        // isn't deleted as it is after a parsing error.
        if (kept.find_first_not_of(" \t\r\n") == std::string::npos) return;
        try {
            FromJson(Json::Parse(kept), current);
        } catch (const Error&) {
            // Reading may fail halfway, so the fields already filled go back to their defaults
            // too.
            current = {};
            Preferences::Get().Delete("forcedTutorialStep"); // it belonged to the lost settings
        }
    }
};

}

DevTools::ToolSettings::ToolSettings() : deviceLoggingEnabled(!Constant::Build().isProduction) {}

Branch DevTools::ChosenServer() {
    const Branch chosen = CurrentSettings().serverBranch;
    // With serverBranch Unknown the build's defaultBranch is returned; another value wins over it.
    return chosen == Branch::Unknown ? Constant::Build().defaultBranch : chosen;
}

DevTools::ToolSettings& DevTools::CurrentSettings() {
    return Process::Get<Settings>().current;
}

void DevTools::SaveSettings() {
    Preferences::Get().SetText(key, ToJson(CurrentSettings()).Dump());
}

}
