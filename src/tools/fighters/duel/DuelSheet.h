#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace tolvex {

// Draws pairs as pictures and lists their errors.
struct DuelSheet {
    std::filesystem::path models;   // folder with bodies and clothes
    std::vector<std::string> moves; // `Jab`, `Jab/block` or `Jab/block/2`; empty: all
    bool women = false;
    bool front = false; // also draws a second side
    int columns = 8;    // pictures per pair; 1: only the blow, with 13 pairs per row; 0: none
    int size = 170;     // of a picture, in pixels

    // Prints a line per pair. Without a file for the picture, only measures.
    void Draw(const std::string& script, const std::filesystem::path& picture) const;
};

}
