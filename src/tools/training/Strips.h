#pragma once

#include "tools/fighters/duel/Sheet.h"
#include "tools/training/Session.h"

#include <filesystem>

namespace tolvex {

// Draws a sheet with a strip of images for each exercise, seen from the side.
class Strips {
public:
    // Accepts parts of names, `women`, and numbers such as `turned=-80`.
    explicit Strips(const std::vector<std::string>& words);

    void Draw(const std::filesystem::path& items, const std::filesystem::path& training,
              const std::filesystem::path& share, const std::filesystem::path& picture) const;

private:
    std::vector<Exercise> Wanted(const std::filesystem::path& training) const;
    std::vector<Suit> Dress(const std::filesystem::path& share) const;
    int Number(const std::string& name) const { return static_cast<int>(numbers.at(name)); }

    std::vector<std::string> wanted;
    std::map<std::string, float> numbers{{"columns", 8}, {"size", 200}, {"turned", -80},
                                         {"high", 2.3F}, {"across", 1}, {"tier", 4}};
    bool women = false;
};

}
