#pragma once

#include "base/engine/Math.h"
#include "client/screens/Screen.h"

#include <filesystem>
#include <optional>
#include <span>
#include <string>

namespace tolvex {

// The command line options.
struct LaunchOptions {
    std::string server;                   // --server URL: the game server; by default the game starts its own
    std::filesystem::path trust;          // --trust FILE: the trusted certificate for that server
    std::filesystem::path secret;         // --secret FILE: the secret for the server's administrators
    std::filesystem::path data;           // --data DIR: the folder for the player's data instead of the desktop's
                                          // default
    std::optional<Vector2> size;          // --size WxH: the window size in pixels
    std::string language;                 // --language CODE: the game's language from now on
    std::string login;                    // --login NAME: logs in on the local server, without agreement and splash
                                          // screen
    std::optional<VekScreen_Type> screen; // --screen TYPE: opens this screen over the hub
    std::string templatePath;             // --template PATH: shows only this template with its sample data
    std::string scene;                    // --scene NAME: opens a developer scene
    bool wantsHelp = false;               // --help: only prints the usage
    bool isDeveloper = false;             // --developer: a development build, with the panel before the start and the
                                          // developer keys
    std::optional<int> scenario;          // --scenario NUMBER: runs an automatic test and writes scenario.txt into the
                                          // data folder
    std::filesystem::path shot;           // --shot FILE: saves a screenshot as a PNG
    std::optional<double> shotAt;         // --at SECONDS: time of the screenshot; by default when loading is done
    std::optional<double> quitAt;         // --quit-at SECONDS: when to quit; with --shot, by default right after it
    std::string link;                     // the last argument: a link that opened the game

    // Throws an error message for the player when an option is unknown, or its value is missing or invalid.
    static LaunchOptions Read(std::span<const std::string> words);
    static std::string Usage();
};

}
