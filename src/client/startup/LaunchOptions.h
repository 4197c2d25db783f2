#pragma once

#include "base/engine/Math.h"
#include "client/screens/Screen.h"

#include <filesystem>
#include <optional>
#include <span>
#include <string>

namespace tolvex {

// What the command line asks for.
struct LaunchOptions {
    std::string server;                   // --server URL: the game server; without it the game starts one of its own
    std::filesystem::path trust;          // --trust FILE: the certificate to trust for that server
    std::filesystem::path secret;         // --secret FILE: what that server asks of its administrators
    std::filesystem::path data;           // --data DIR: what the player keeps, in place of the desktop's folder
    std::optional<Vector2> size;          // --size WxH: of the window, in pixels
    std::string language;                 // --language CODE: the game speaks it from now on
    std::string login;                    // --login NAME: on the local server, past agreement and splash
    std::optional<VekScreen_Type> screen; // --screen TYPE: opens it over the hub
    std::string templatePath;             // --template PATH: shows this template with its sample, and no game
    std::string scene;                    // --scene NAME: opens a scene for those who make the game
    bool wantsHelp = false;               // --help: only prints the usage
    bool isDeveloper = false;             // --developer: no release, with the panel before the start and the keys
    std::optional<int> scenario;          // --scenario NUMBER: plays itself, and writes scenario.txt into the data folder
    std::filesystem::path shot;           // --shot FILE: saves what the window shows as a PNG
    std::optional<double> shotAt;         // --at SECONDS: when; else as soon as loading is done
    std::optional<double> quitAt;         // --quit-at SECONDS: when to end; with --shot else right after it
    std::string link;                     // the last word: a link that opened the game

    // Throws with a message for the player when a word is unknown or a value is missing or wrong.
    static LaunchOptions Read(std::span<const std::string> words);
    static std::string Usage();
};

}
