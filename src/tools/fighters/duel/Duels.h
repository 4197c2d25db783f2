#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace tolvex {

// Solves all pairs of motions that a script asks for, and writes both of each into the folder.
void MakeDuels(const std::string& script, const std::filesystem::path& folder, bool women);

// Some pairs as pictures, and what is wrong with them.
struct DuelSheet {
    std::filesystem::path models;   // the folder with bodies and clothes
    std::vector<std::string> moves; // `Jab`, `Jab/block` or `Jab/block/2`; without any, all
    bool women = false;
    bool front = false; // from a second side, too
    int columns = 8;    // pictures of each pair; 1 is the blow alone, 13 in a row
    int size = 170;     // of a picture, in dots

    void Draw(const std::string& script, const std::filesystem::path& picture) const;
};

}
