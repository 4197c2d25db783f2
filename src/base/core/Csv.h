#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Comma-separated tables. A quoted cell may contain commas, line breaks and doubled quotes.
namespace Csv {

struct Cell {
    std::string Text;
    // The position of the cell, counted from 1.
    int Line = 0;
    int Column = 0;
};
using Row = std::vector<Cell>;

// Skips blank lines. Throws a FormatError with the position if a quote isn't closed or is followed by more text.
std::vector<Row> Parse(std::string_view text);

}

}
