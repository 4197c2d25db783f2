#pragma once

#include "base/core/Describe.h"
#include "shared/enums/Branch.h"

#include <optional>
#include <string>

namespace tolvex {

// What developers and testers change about the game before it loads. The device keeps it.
class DevTools {
public:
    struct ToolSettings {
        // The account.
        bool newAccount = false; // begins anew as somebody else
        bool isCRMAccount = false;
        bool customSocialIdEnabled = false;
        std::optional<std::string> socialIdString; // in place of the device's own
        bool worldIdEnabled = false;
        std::optional<std::string> worldIdString;

        bool deviceLoggingEnabled; // on in builds that are no releases

        // Unknown is the build's own.
        Branch serverBranch = Branch::Unknown;
        Branch storageBranch = Branch::Unknown;
        Branch assetDBBranch = Branch::Unknown;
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

    // To read and to change. A change is kept when it is saved.
    static ToolSettings& CurrentSettings();
    static void ResetSettings() { CurrentSettings() = {}; }
    static void SaveSettings();
};

}
