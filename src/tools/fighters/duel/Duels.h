#pragma once

#include "tools/fighters/duel/Duel.h"

#include <filesystem>
#include <memory>

namespace tolvex {

// All at once, each on a core of its own. Throws what was wrong with any.
std::vector<std::unique_ptr<Duel>> SolveAll(const Script& script, const Body& body, const std::vector<Wish>& wishes);

// Solves all pairs of motions that a script asks for, for men and for women, and writes them as clips, together with the
// catalogue in which the game finds them. Throws if one of them looks too bad.
struct DuelMaking {
    std::filesystem::path folder; // of all that the game reads
    std::string script;
    std::filesystem::path situations; // the game's table of them

    void Run() const;
};

}
