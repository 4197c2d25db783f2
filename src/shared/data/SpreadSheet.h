#pragma once

#include "base/core/Describe.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Text cells, stored by column; columns may have different lengths. Rows and columns are numbered from 1; an invalid
// number throws an OutOfRangeError.
class Sheet {
public:
    DESCRIBED(Sheet)
    using Cells = std::vector<std::string>;

    std::string Name;
    std::vector<Cells> data;

    explicit Sheet(std::string name = "Untitled Sheet") : Name(std::move(name)), data{{""}} {}
    Sheet(std::vector<Cells> data, std::string name) : Name(std::move(name)), data(std::move(data)) {}

    int ColumnCount() const { return static_cast<int>(data.size()); }
    int RowCount() const;

    const std::string& GetData(int column, int row) const;
    // Leaves out columns with a single cell.
    Cells GetRow(int row) const;
    // One text for each column, from the first.
    void SetRow(int row, const Cells& cells);
    // Needs one text for each row.
    void SetColumn(int column, const Cells& cells);

    // Inserts before the column or row that has this number now; "to the end" inserts before the last one.
    void AddColumn(int column);
    void AddColumnToEnd() { AddColumn(ColumnCount()); }
    void AddRow(int row);
    void AddRowToEnd() { AddRow(RowCount()); }
    void RemoveColumn(int column);
    void RemoveColumnFromEnd() { RemoveColumn(ColumnCount()); }
    void RemoveRow(int row);
    void RemoveRowFromEnd() { RemoveRow(RowCount()); }

    void ResizeSheet(int columns, int rows);

private:
    std::size_t ColumnAt(int id) const;
    std::size_t RowAt(int id) const;
};

// Named sheets.
class SpreadSheet {
public:
    DESCRIBED(SpreadSheet)

    std::vector<Sheet> sheets;

    // Throws when a sheet with this name exists; ignores case. The reference is valid until the next change.
    Sheet& CreateSheet(std::string_view name = "Untitled Sheet", int columns = 1, int rows = 1);
    Sheet& CreateSheet(int columns, int rows) { return CreateSheet("Untitled Sheet", columns, rows); }
    void RemoveSheet(std::string_view name);
};

}
