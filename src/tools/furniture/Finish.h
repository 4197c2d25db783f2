#pragma once

#include "base/engine/UiDrawList.h"

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// The surfaces of objects: "leather 8E1D1B 0.4" is a kind of surface, its colour and its wear. A name like "frame" has
// a different finish in each tier. Objects can define named colours: "own" is the main one, "own*0.5" a darker one,
// "own~0.4" is bleached.
class Finish {
public:
    static constexpr int tiers = 8;
    std::map<std::string, Color, std::less<>> colors;
    int tier = 1;

    void AddRole(const std::string& name, std::vector<std::string> inEachTier);
    // In the format of a mesh's corner colours.
    UiColor Of(std::string_view text) const;
    // A print on top of another finish.
    UiColor PrintOn(std::string_view text) const;

    static bool Shines(UiColor made);
    // Whether it is a padded surface, which gets tape when it is torn.
    static bool IsPadding(UiColor made);

private:
    Color ColorOf(std::string_view text) const;

    std::map<std::string, std::vector<std::string>, std::less<>> roles;
};

}
