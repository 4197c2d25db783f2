#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Tables of cells with commas between them. A cell in quotes may hold commas, line ends and doubled quotes.
namespace Csv {

struct Cell {
    std::string Text;
    // Where it begins, both from 1.
    int Line = 0;
    int Column = 0;
};
using Row = std::vector<Cell>;

// Blank lines are left out. Throws a FormatError that says where a quote has no end or is followed by more text.
std::vector<Row> Parse(std::string_view text);

}

}
