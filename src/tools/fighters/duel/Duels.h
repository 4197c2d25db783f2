#pragma once

#include "tools/fighters/duel/Duel.h"

#include <filesystem>
#include <memory>

namespace tolvex {

// All at once, each on a core of its own. Throws what was wrong with any.
std::vector<std::unique_ptr<Duel>> SolveAll(const Script& script, const Body& body, const std::vector<Wish>& wishes);

// Solves all pairs of motions that a script asks for, and writes both of each into the folder.
void MakeDuels(const std::string& script, const std::filesystem::path& folder, bool women);

}
