#pragma once

#include "base/core/Describe.h"
#include "shared/enums/Branch.h"
#include "shared/protocol/NumberOf.h"

#include <optional>
#include <string>

namespace tolvex {

// Settings for developers and testers, made before the game loads and stored on the device.
class DevTools {
public:
    struct ToolSettings {
        // The account.
        bool newAccount = false; // starts as a new user
        bool isCRMAccount = false;
        bool customSocialIdEnabled = false;
        std::optional<std::string> socialIdString; // replaces the device's own ID
        bool worldIdEnabled = false;
        std::optional<std::string> worldIdString;

        bool deviceLoggingEnabled; // on, except in release builds

        // Unknown: the build's own branch.
        NumberOf<Branch> serverBranch = Branch::Unknown;
        NumberOf<Branch> storageBranch = Branch::Unknown;
        NumberOf<Branch> assetDBBranch = Branch::Unknown;
        bool newNetwork = true;

        // The tutorial.
        bool skipOnboarding = false;
        bool skipTutorial = false;
        bool forceTutorial = false;
        std::uint8_t tutorialStep = 0;

        bool showAllAssets = false;
        bool performanceMonitor = false;
        bool serverLagPanel = false;
        bool showNotchBounds = false;
        bool eventSystemDebug = false;
        bool hideUIGesture = false;
        bool RecordFavroGif = false;
        bool ByPassMaintenance = false;

        ToolSettings();
        DESCRIBED(ToolSettings)
    };

    // Can be changed in place; SaveSettings() stores the changes.
    static ToolSettings& CurrentSettings();
    static void ResetSettings() { CurrentSettings() = {}; }
    // The server of these settings, or else of this build.
    static tolvex::Branch ChosenServer();
    static void SaveSettings();
};

}
