#pragma once

#include <algorithm>
#include <filesystem>
#include <functional>
#include <iostream>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// A tool throws this if its words don't fit its usage.
struct WrongWords {};

// Calls `make` for each file of the folder, or only for those with these names. Reports a file that can't be made with
// its name, and continues with the next one. Returns the tool's exit code.
inline int MakeEach(const std::filesystem::path& folder, const std::vector<std::string>& names,
                    const std::function<void(const std::filesystem::path& file)>& make) {
    std::vector<std::string> missing = names;
    bool failed = false;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::filesystem::path& file = entry.path();
        if (std::erase(missing, file.stem().string()) == 0 && !names.empty()) continue;
        try {
            make(file);
        } catch (const std::exception& error) {
            std::cerr << file.filename().string() << ": " << error.what() << '\n';
            failed = true;
        }
    }
    for (const std::string& name : missing)
        std::cerr << "There is no " << name << " in " << folder.string() << '\n';
    return failed || !missing.empty() ? 1 : 0;
}

// The main function of all tools. `usage` begins with a line for each way to call the tool. `run` gets the words after
// its name and returns the exit code.
inline int RunTool(int count, char** given, std::string_view usage,
                   const std::function<int(const std::vector<std::string>& words)>& run) {
    const std::string name = std::filesystem::path(given[0]).filename();
    const std::vector<std::string> words(given + 1, given + count);
    if (std::ranges::count(words, "--help") > 0) {
        std::cout << usage << '\n';
        return 0;
    }
    try {
        // No tool has other options, and none should take a misspelt one for a file.
        if (std::ranges::any_of(words, [](const std::string& word) { return word.starts_with("--"); }))
            throw WrongWords();
        return run(words);
    } catch (const WrongWords&) {
        std::cerr << name << " is used like this:\n" << usage << '\n';
        return 2;
    } catch (const std::exception& error) {
        std::cerr << name << ": " << error.what() << '\n';
        return 1;
    }
}

}
