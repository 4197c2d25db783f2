#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace tolvex::server {

// The game's texts in every language, for what the server's own people say. A language is read when somebody first speaks it.
class Phrases {
public:
    void Find(const std::filesystem::path& folder);

    // The language as a device names it: "DE", "BR", "ar-EG". In English where it has no such text or nobody speaks it;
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
