#pragma once

#include <string>

namespace tolvex {

// Switches for those who develop the game, above all to play as any account by its id.
class AccountManager {
public:
    // For the running program only.
    struct Switches {
        bool skipTutorial = false;
        bool skipOnboarding = false;
    };
    static Switches& Current();

    static std::string CustomSocialIDString();
    static void SetCustomSocialIDString(const std::string& id);
    static bool CustomSocialIDEnabled();
    static void SetCustomSocialIDEnabled(bool value);
    // While it is, this device logs in under that id.
    static bool IdOverrideEnabled();

    static bool showDevTools();
    static void SetShowDevTools(bool value);

    static std::string GenerateRandomID();
    // The next start plays a fresh account.
    static void SetRandomDeviceIDAndEnable();
    static void StartNewGame() { SetRandomDeviceIDAndEnable(); }
    static void StartGameWithSocialId(const std::string& socialID);
};

}
