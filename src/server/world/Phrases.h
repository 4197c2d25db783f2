#pragma once

#include <filesystem>
#include <map>
#include <string>

namespace tolvex::server {

// The game's texts in every language, for what the server's own people say. A language is read when somebody first speaks it.
class Phrases {
public:
    void Find(std::filesystem::path folder) { files = std::move(folder); }

    // In English where the language has no such text or nobody speaks it; empty for an unknown term.
    const std::string& Get(const std::string& language, const std::string& term);

private:
    using Texts = std::map<std::string, std::string>;
    const Texts& In(const std::string& language);

    std::filesystem::path files;
    std::map<std::string, Texts> languages;
};

}
