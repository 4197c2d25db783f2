/*
 * Gathers the texts that are spread over JSON files in one folder per language, and either joins
 * them into one file per language or reports which are still missing. Both commands take the
 * languages from `languages.json` and measure them against the folder `en`. Faults in the texts go
 * to the error stream and are counted, so that a run goes on after the first one; the count then
 * decides the exit code.
 */
#include "base/core/Format.h"
#include "base/core/Json.h"
#include "tools/Tool.h"

#include <cctype>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>

namespace fs = std::filesystem;
using namespace tolvex;

namespace {

// Keeps the file with the text, because faults found after reading still have to name it.
struct AuthoredText {
    std::string text;
    fs::path file;
};
using AuthoredTexts = std::map<std::string, AuthoredText>;

struct Faults {
    int count = 0;
    void Add(const fs::path& file, const std::string& what) {
        std::cerr << file.string() << ": " << what << "\n";
        ++count;
    }
};

Json ReadJson(const fs::path& file) {
    std::ifstream stream(file);
    if (!stream) throw std::runtime_error("Cannot read " + file.string());
    std::ostringstream content;
    content << stream.rdbuf();
    return Json::Parse(content.str());
}

AuthoredTexts ReadLanguage(const fs::path& folder, Faults& faults) {
    AuthoredTexts texts;
    // A language without a folder has no texts yet, which is no fault: `Join` then writes an empty
    // object, and `ListMissing` counts each English text with words.
    if (!fs::exists(folder)) return texts;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        // A file that can't be read or parsed counts as a fault and loses its remaining texts, but
        // the loop goes on with the next file.
        try {
            for (const auto& [term, text] : ReadJson(entry.path()).Members()) {
                if (!text.IsText()) faults.Add(entry.path(), term + " is not a text");
                // `emplace` keeps the first text of a term, so `place` still leads to the earlier
                // file when a second one defines the term.
                const auto [place, isNew] = texts.emplace(term, AuthoredText{text.AsText(), entry.path()});
                if (!isNew) faults.Add(entry.path(), term + " is also defined in " + place->second.file.string());
            }
        } catch (const std::exception& error) {
            faults.Add(entry.path(), error.what());
        }
    }
    return texts;
}

// Finds `{1}`, `{1,` and `{1:`. The character after the number has to end it, so place 1 isn't
// found in `{10}`: `{1` matches there, but `0` follows.
bool HasPlace(std::string_view text, std::size_t place) {
    const std::string open = "{" + std::to_string(place);
    for (auto at = text.find(open); at != std::string_view::npos; at = text.find(open, at + 1))
        if (at + open.size() < text.size() &&
            std::string_view("},:").find(text[at + open.size()]) != std::string_view::npos)
            return true;
    return false;
}

void CheckAgainstEnglish(const AuthoredTexts& texts, const AuthoredTexts& english, Faults& faults) {
    for (const auto& [term, authored] : texts) {
        const auto original = english.find(term);
        if (original == english.end()) {
            faults.Add(authored.file, term + " has no English text");
            continue;
        }
        // Goes up to the larger count, so that a place beyond the other text's count is compared
        // too.
        const std::size_t places = std::max(CountPlaces(authored.text), CountPlaces(original->second.text));
        for (std::size_t place = 0; place < places; ++place)
            if (HasPlace(authored.text, place) != HasPlace(original->second.text, place))
                faults.Add(authored.file, term + " and its English text differ in {" + std::to_string(place) + "}");
    }
}

void Write(const fs::path& file, const Json& content) {
    fs::create_directories(file.parent_path());
    std::ofstream stream(file);
    stream << content.Dump(0);
    // Flushes before the check, because an error while the destructor closes the stream would go
    // unnoticed.
    if (!stream.flush()) throw std::runtime_error("Cannot write " + file.string());
}

int Join(const fs::path& source, const fs::path& target) {
    Faults faults;
    const Json languages = ReadJson(source / "languages.json");
    const AuthoredTexts english = ReadLanguage(source / "en", faults);
    for (const Json& language : languages.Elements()) {
        const std::string& code = language["code"].AsText();
        // Reading `en` again would report and count its faults a second time.
        const AuthoredTexts texts = code == "en" ? english : ReadLanguage(source / code, faults);
        CheckAgainstEnglish(texts, english, faults);
        Json::Object joined;
        for (const auto& [term, authored] : texts)
            joined.push_back({term, authored.text});
        Write(target / "LocKitLanguages" / (code + ".json"), joined);
    }
    // The files of the languages are written even with faults; only the list of languages is held
    // back.
    if (faults.count > 0) return 1;
    // Written last, because its existence tells the build that everything succeeded.
    Write(target / "LocKitLanguages.json", languages);
    return 0;
}

// False for texts such as "{0} / {1}", which need no translation.
bool HasWords(std::string_view text) {
    // Letters in braces or brackets don't count: both `b` in `[b]{0}[/b]` are at depth 1, so that
    // text has no words.
    int depth = 0;
    for (const char c : text) {
        if (c == '{' || c == '[') ++depth;
        if (depth == 0 && std::isalpha(static_cast<unsigned char>(c))) return true;
        if (c == '}' || c == ']') --depth;
    }
    return false;
}

int ListMissing(const fs::path& source, const std::string& wanted) {
    Faults faults;
    const AuthoredTexts english = ReadLanguage(source / "en", faults);
    for (const Json& language : ReadJson(source / "languages.json").Elements()) {
        const std::string& code = language["code"].AsText();
        const AuthoredTexts texts = ReadLanguage(source / code, faults);
        std::size_t missing = 0;
        for (const auto& [term, authored] : english) {
            // A text without words isn't missing, though `english.size()` below still includes it.
            if (texts.contains(term) || !HasWords(authored.text)) continue;
            ++missing;
            if (code == wanted) std::cout << term << "\t" << authored.text << "\n";
        }
        if (wanted.empty()) std::cout << code << "\t" << missing << " of " << english.size() << " missing\n";
    }
    return faults.count > 0 ? 1 : 0;
}

}

int main(int count, char** given) {
    constexpr auto usage =
        "texts join SOURCE TARGET      joins the files of each language, and checks them\n"
        "texts missing SOURCE [CODE]   counts what still reads in English, or lists it for one language";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        const std::string mode = words.empty() ? "" : words[0];
        if (mode == "join" && words.size() == 3) return Join(words[1], words[2]);
        if (mode == "missing" && (words.size() == 2 || words.size() == 3))
            return ListMissing(words[1], words.size() == 3 ? words[2] : "");
        throw WrongWords();
    });
}
