#pragma once

#include "base/core/Errors.h"
#include "shared/data/GridStorageItem.h"

namespace tolvex {

// The first row whose column is at least a value; if there is none, the last row with the largest value.
template<class TGrid, class C, class V>
RowPointer<typename TGrid::Row> RowAtLeast(const TGrid& grid, V C::* column, V value) {
    RowPointer<typename TGrid::Row> largest;
    for (const auto& [key, row] : grid.Values()) {
        if ((*row).*column >= value) return row;
        if (!largest || (*row).*column >= (*largest).*column) largest = row;
    }
    if (!largest) throw InvalidOperationError("The table " + Enumeration::Name(TGrid::Table) + " has no rows.");
    return largest;
}

}
