#pragma once

#include "base/engine/UiDrawList.h"

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// What things are made of: "leather 8E1D1B 0.4" is a kind of surface, its colour and its wear. A name like "frame" stands
// for a finish of its own in each tier. Colours may have names too, which a thing sets: "own" is its main one, "own*0.5"
// a darker one, "own~0.4" is bleached.
class Finish {
public:
    static constexpr int tiers = 8;
    std::map<std::string, Color, std::less<>> colors;
    int tier = 1;

    void AddRole(const std::string& name, std::vector<std::string> inEachTier);
    // As the corners of a mesh hold it.
    UiColor Of(std::string_view text) const;
    // A print through which another finish is seen.
    UiColor PrintOn(std::string_view text) const;

    static bool Shines(UiColor made);
    // Whether it is a padded surface, which is taped when it tears.
    static bool IsPadding(UiColor made);

private:
    Color ColorOf(std::string_view text) const;

    std::map<std::string, std::vector<std::string>, std::less<>> roles;
};

}
