#pragma once

#include <string>

namespace tolvex {

// Options for developers, mainly to play as any account by its ID.
class AccountManager {
public:
    // Not saved: valid until the program ends.
    struct Switches {
        bool skipTutorial = false;
        bool skipOnboarding = false;
    };
    static Switches& Current();

    static std::string CustomSocialIDString();
    static void SetCustomSocialIDString(const std::string& id);
    static bool CustomSocialIDEnabled();
    static void SetCustomSocialIDEnabled(bool value);
    // If enabled, this device logs in with that ID.
    static bool IdOverrideEnabled();

    static bool showDevTools();
    static void SetShowDevTools(bool value);

    static std::string GenerateRandomID();
    // The next start creates a new account.
    static void SetRandomDeviceIDAndEnable();
    static void StartNewGame() { SetRandomDeviceIDAndEnable(); }
    static void StartGameWithSocialId(const std::string& socialID);
};

}
