#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace tolvex::server {

// The game's texts in every language, for messages from the server. A language is loaded on first use.
class Phrases {
public:
    void Find(const std::filesystem::path& folder);

    // `language` as the device names it: "DE", "BR", "ar-EG". Returns the English text if there is no translation;
    // empty for an unknown term.
    const std::string& Get(const std::string& language, const std::string& term);

private:
    using Texts = std::map<std::string, std::string>;
    struct Language {
        std::filesystem::path file;
        std::optional<Texts> texts;
    };
    const Texts& In(const std::string& language);

    std::map<std::string, Language> languages; // "de", "pt-br"
};

}
