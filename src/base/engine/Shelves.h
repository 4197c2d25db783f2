#pragma once

#include <optional>
#include <vector>

namespace tolvex {

// Places rectangles in rows of an image. The first rectangle of a row sets its height.
class Shelves {
public:
    Shelves(int width, int height) : width(width), height(height) {}

    struct Corner {
        int x, y; // upper left
    };
    // Empty if there is no room left.
    std::optional<Corner> Place(int wide, int high);
    void Clear() { rows.clear(); }

private:
    struct Row {
        int y, height, used;
    };

    int width;
    int height;
    std::vector<Row> rows;
};

}
