#pragma once

#include "tools/fighters/duel/Duel.h"

#include <filesystem>
#include <memory>

namespace tolvex {

// Lists the available animation pairs for each move, outcome and situation, and when their blows land. The game looks
// them up by the English names in the table of situations.
class Catalogue {
public:
    explicit Catalogue(const std::filesystem::path& situations);

    void Add(const Duel& duel);
    void Save(const std::filesystem::path& file) const;

private:
    struct Variation {
        std::string name;
        float length, impact;
    };
    void Add(const Duel& duel, const char* outcome, int end);

    std::vector<std::string> situations; // by row
    std::vector<std::pair<std::string, std::vector<Variation>>> entries;
};

}
