/*
 * Turns the words of the command line into a LaunchOptions value, or throws std::invalid_argument
 * with a text for the player. Read goes through the words once and looks up each option that takes
 * a value in a table of setters. A setter stores the next word as it stands, or first passes it
 * through a converter that checks it. An option given twice keeps its last value.
 */
#include "client/startup/LaunchOptions.h"

#include "client/language/GlobalizationService.h"
#include "client/link/VekServerSetup.h"

#include <charconv>
#include <functional>
#include <map>
#include <stdexcept>

namespace tolvex {

namespace {

// The whole text must be a number: "720" gives 720, but "720p" fails because from_chars stops
// before its end. Empty text fails too, and so does a negative number.
template<class T>
T Number(std::string_view text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < 0)
        throw std::invalid_argument(std::string(text) + " is not a number");
    return number;
}

// In "1280x720" the cross is at index 4, so the two parts are "1280" and "720". A second cross
// stays in the height, as in "720x2", and Number rejects it.
Vector2 Size(std::string_view text) {
    const auto cross = text.find('x');
    if (cross == std::string_view::npos) throw std::invalid_argument("a size looks like 1280x720");
    const auto width = Number<int>(text.substr(0, cross));
    const auto height = Number<int>(text.substr(cross + 1));
    // The limits themselves are allowed, so 320x240 and 8192x8192 pass.
    if (width < 320 || height < 240 || width > 8192 || height > 8192)
        throw std::invalid_argument("the window size must be between 320x240 and 8192x8192, not " + std::string(text));
    return {static_cast<float>(width), static_cast<float>(height)};
}

// The options keep the result of OriginOf, not the typed text. An empty result counts as an
// invalid address.
std::string Server(const std::string& url) {
    const std::string origin = OriginOf(url);
    if (origin.empty()) throw std::invalid_argument("a server has an address like https://localhost:4433");
    return origin;
}

VekScreen_Type ScreenNamed(const std::string& name) {
    const auto screen = Enumeration::Parse<VekScreen_Type>(name);
    if (!screen) throw std::invalid_argument("there is no screen " + name);
    return *screen;
}

// The stored language is the one that NearestTo returns, so it can differ from what was typed.
std::string Language(const std::string& name) {
    const auto found = GlobalizationService::NearestTo(name);
    if (!found) throw std::invalid_argument("the available languages are " + GlobalizationService::ListOfLanguages());
    return *found;
}

using Setter = std::function<void(LaunchOptions&, const std::string&)>;
// Only options with a value belong here; Read handles the two flags itself. The converters throw
// without naming the option, because Read adds the name. Usage has its own text, so a new option
// needs an entry in both places.
const std::map<std::string, Setter, std::less<>> setters{
    {"--server", [](LaunchOptions& o, const std::string& v) { o.server = Server(v); }},
    {"--trust", [](LaunchOptions& o, const std::string& v) { o.trust = v; }},
    {"--secret", [](LaunchOptions& o, const std::string& v) { o.secret = v; }},
    {"--data", [](LaunchOptions& o, const std::string& v) { o.data = v; }},
    {"--size", [](LaunchOptions& o, const std::string& v) { o.size = Size(v); }},
    {"--language", [](LaunchOptions& o, const std::string& v) { o.language = Language(v); }},
    {"--login", [](LaunchOptions& o, const std::string& v) { o.login = v; }},
    {"--screen", [](LaunchOptions& o, const std::string& v) { o.screen = ScreenNamed(v); }},
    {"--scenario", [](LaunchOptions& o, const std::string& v) { o.scenario = Number<int>(v); }},
    {"--scene", [](LaunchOptions& o, const std::string& v) { o.scene = v; }},
    {"--template", [](LaunchOptions& o, const std::string& v) { o.templatePath = v; }},
    {"--shot", [](LaunchOptions& o, const std::string& v) { o.shot = v; }},
    {"--at", [](LaunchOptions& o, const std::string& v) { o.shotAt = Number<double>(v); }},
    {"--quit-at", [](LaunchOptions& o, const std::string& v) { o.quitAt = Number<double>(v); }},
};

}

// The words must not include the program's name: before other words it would be an unknown option,
// and alone it would become the link.
LaunchOptions LaunchOptions::Read(std::span<const std::string> words) {
    LaunchOptions options;
    for (std::size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        // Values are skipped together with their option, so in "--size 1280x720" the last word
        // never gets here, while in "--developer 1280x720" it becomes the link.
        if (i + 1 == words.size() && !word.starts_with("-")) {
            options.link = word;
            break;
        }
        if (word == "--developer" || word == "--help") {
            (word == "--help" ? options.wantsHelp : options.isDeveloper) = true;
            continue;
        }
        const auto setter = setters.find(word);
        if (setter == setters.end()) throw std::invalid_argument("unknown option " + word);
        // This step moves on to the value, which is taken even if it starts with a dash: "--login
        // --help" sets the login to "--help".
        if (++i == words.size()) throw std::invalid_argument(word + " needs a value");
        try {
            setter->second(options, words[i]);
        } catch (const std::invalid_argument& error) {
            // Puts the option before the reason, as in "--scenario: x is not a number".
            throw std::invalid_argument(word + ": " + error.what());
        }
    }
    return options;
}

std::string LaunchOptions::Usage() {
    return "hollowgrip [OPTION…] [LINK]\n"
           "  --data DIR         the folder of your career and settings; without it, ~/.local/share/hollowgrip\n"
           "  --server URL       the server to play on; without it, the game starts its own\n"
           "  --trust FILE       the certificate of that server\n"
           "  --secret FILE      the secret of that server's administrators\n"
           "  --login NAME       the account to play with this time, instead of your own\n"
           "  --language CODE    such as fr-FR\n"
           "  --size WxH         the size of the window, such as 1280x720\n"
           "For developers:\n"
           "  --developer        begins with a panel of settings\n"
           "  --screen TYPE      opens this page, such as Roster_Index\n"
           "  --template PATH    shows only this template, such as GUI/Gallery\n"
           "  --scene NAME       opens this scene, such as TestGymItems\n"
           "  --scenario NUMBER  2 plays the beginning automatically, 1 only loads the game\n"
           "  --shot FILE        saves a picture and quits; --at SECONDS chooses the moment\n"
           "  --quit-at SECONDS  quits at this moment\n";
}

}
