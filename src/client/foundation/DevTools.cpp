#include "client/foundation/DevTools.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Preferences.h"
#include "client/foundation/Constant.h"

namespace tolvex {

DESCRIBE(DevTools::ToolSettings) {
    using S = DevTools::ToolSettings;
    d.Field("newAccount", &S::newAccount)
        .Field("isCRMAccount", &S::isCRMAccount)
        .Field("customSocialIdEnabled", &S::customSocialIdEnabled)
        .Field("socialIdString", &S::socialIdString)
        .Field("worldIdEnabled", &S::worldIdEnabled)
        .Field("worldIdString", &S::worldIdString)
        .Field("deviceLoggingEnabled", &S::deviceLoggingEnabled)
        .Field("serverBranch", &S::serverBranch)
        .Field("storageBranch", &S::storageBranch)
        .Field("assetDBBranch", &S::assetDBBranch)
        .Field("newNetwork", &S::newNetwork)
        .Field("skipOnboarding", &S::skipOnboarding)
        .Field("skipTutorial", &S::skipTutorial)
        .Field("forceTutorial", &S::forceTutorial)
        .Field("tutorialStep", &S::tutorialStep)
        .Field("showAllAssets", &S::showAllAssets)
        .Field("performanceMonitor", &S::performanceMonitor)
        .Field("serverLagPanel", &S::serverLagPanel)
        .Field("showNotchBounds", &S::showNotchBounds)
        .Field("eventSystemDebug", &S::eventSystemDebug)
        .Field("hideUIGesture", &S::hideUIGesture)
        .Field("RecordFavroGif", &S::RecordFavroGif)
        .Field("ByPassMaintenance", &S::ByPassMaintenance);
}

namespace {

const std::string key = "toolSettings";

struct Settings {
    DevTools::ToolSettings current;

    Settings() {
        const std::string kept = Preferences::Get().GetText(key);
        if (kept.find_first_not_of(" \t\r\n") == std::string::npos) return;
        try {
            FromJson(Json::Parse(kept), current);
        } catch (const Error&) {
            current = {};
            Preferences::Get().Delete("forcedTutorialStep"); // it belonged to the lost settings
        }
    }
};

}

DevTools::ToolSettings::ToolSettings() : deviceLoggingEnabled(!Constant::Build().isProduction) {}

Branch DevTools::ChosenServer() {
    const Branch chosen = CurrentSettings().serverBranch;
    return chosen == Branch::Unknown ? Constant::Build().defaultBranch : chosen;
}

DevTools::ToolSettings& DevTools::CurrentSettings() {
    return Process::Get<Settings>().current;
}

void DevTools::SaveSettings() {
    Preferences::Get().SetText(key, ToJson(CurrentSettings()).Dump());
}

}
