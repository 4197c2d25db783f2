/*
 * Fills rows from left to right, using the first row that suits a rectangle and otherwise opening
 * one below the last; rows never move, so returned corners stay valid until Clear.
 */
#include "base/engine/Shelves.h"

#include <algorithm>

namespace tolvex {

std::optional<Shelves::Corner> Shelves::Place(int wide, int high) {
    // A much lower rectangle would waste the space below it.
    const auto fits = [&](const Row& row) {
        // A rectangle 40 high accepts rows of height 40 to 54.
        return row.used + wide <= width && high <= row.height && row.height <= high + high / 4 + 4;
    };
    auto row = std::ranges::find_if(rows, fits);
    if (row == rows.end()) {
        const int y = rows.empty() ? 0 : rows.back().y + rows.back().height;
        if (wide > width || y + high > height) return std::nullopt;
        rows.push_back({y, high, 0});
        row = std::prev(rows.end());
    }
    const Corner corner{row->used, row->y};
    row->used += wide;
    return corner;
}

}
