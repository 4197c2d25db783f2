#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace tolvex {

// Some pairs as pictures, and what is wrong with them.
struct DuelSheet {
    std::filesystem::path models;   // the folder with bodies and clothes
    std::vector<std::string> moves; // `Jab`, `Jab/block` or `Jab/block/2`; without any, all
    bool women = false;
    bool front = false; // from a second side, too
    int columns = 8;    // pictures of each pair; 1 is the blow alone, 13 in a row; 0 for none
    int size = 170;     // of a picture, in dots

    // Prints a line for each pair. Without a picture it only measures.
    void Draw(const std::string& script, const std::filesystem::path& picture) const;
};

}
