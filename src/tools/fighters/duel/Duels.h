#pragma once

#include "tools/fighters/duel/Duel.h"

#include <filesystem>
#include <memory>

namespace tolvex {

// Solves all pairs in parallel. Throws if any of them fails.
std::vector<std::unique_ptr<Duel>> SolveAll(const Script& script, const Body& body, const std::vector<Wish>& wishes);

// Solves all animation pairs of a script, for men and women, and writes them as clips with the game's catalogue. Throws
// if the errors of a pair are too large.
struct DuelMaking {
    std::filesystem::path folder; // the game's asset folder
    std::string script;
    std::filesystem::path situations; // the game's table of situations

    void Run() const;
};

}
