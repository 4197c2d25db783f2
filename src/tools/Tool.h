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
