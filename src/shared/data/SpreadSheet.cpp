/*
 * Keeps named sheets of text cells and edits them by row and column numbers that start at 1. A
 * sheet is a list of columns, which may differ in length; its row count is that of the longest.
 * The methods turn numbers into places through ColumnAt and RowAt, which throw for numbers outside
 * the sheet.
 */
#include "shared/data/SpreadSheet.h"

#include "base/core/Errors.h"
#include "base/core/Text.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(Sheet) {
    FIELDS(Name, data);
}
DESCRIBE(SpreadSheet) {
    FIELDS(sheets);
}

namespace {

// Turns a number from 1 into an index from 0: of 5 columns, 3 becomes 2, while 0 and 6 throw. With
// a count of 0, no number is valid.
std::size_t PlaceOf(int id, int count, const std::string& argument) {
    if (id < 1 || id > count)
        throw OutOfRangeError(argument, argument + " is outside the valid range of 1.." + std::to_string(count));
    return static_cast<std::size_t>(id - 1);
}

std::string& CellOf(Sheet::Cells& column, std::size_t row) {
    // RowAt checks only against the longest column, so a shorter one needs its own test.
    if (row >= column.size()) throw OutOfRangeError("rowId", "The column has no such row.");
    return column[row];
}

auto FindSheet(std::vector<Sheet>& sheets, std::string_view name) {
    return std::ranges::find_if(sheets, [&](const Sheet& sheet) { return Text::EqualsIgnoringCase(sheet.Name, name); });
}

}

std::size_t Sheet::ColumnAt(int id) const {
    return PlaceOf(id, ColumnCount(), "columnId");
}
std::size_t Sheet::RowAt(int id) const {
    return PlaceOf(id, RowCount(), "rowId");
}

int Sheet::RowCount() const {
    std::size_t longest = 0;
    for (const Cells& column : data)
        longest = std::max(longest, column.size());
    return static_cast<int>(longest);
}

const std::string& Sheet::GetData(int column, int row) const {
    return data[ColumnAt(column)].at(RowAt(row));
}

Sheet::Cells Sheet::GetRow(int row) const {
    const std::size_t place = RowAt(row);
    Cells cells;
    // Columns with fewer than two cells are left out, so a position in the result need not be the
    // column's number.
    for (const Cells& column : data)
        if (column.size() > 1) cells.push_back(column.at(place));
    return cells;
}

void Sheet::SetRow(int row, const Cells& cells) {
    const std::size_t place = RowAt(row);
    // Cells are written from the left. If a column or cell is missing, this throws and the earlier
    // ones stay changed.
    for (std::size_t i = 0; i < cells.size(); ++i)
        CellOf(data[ColumnAt(static_cast<int>(i) + 1)], place) = cells[i];
}

void Sheet::SetColumn(int column, const Cells& cells) {
    const std::size_t place = ColumnAt(column);
    const std::string given = std::to_string(cells.size());
    const std::string rows = std::to_string(RowCount());
    if (given != rows)
        throw OutOfRangeError("data", "Count of data must match RowCount. data.Count: " + given + " RowCount: " + rows);
    data[place] = cells;
}

void Sheet::AddColumn(int column) {
    const std::size_t place = ColumnAt(column);
    data.insert(data.begin() + static_cast<std::ptrdiff_t>(place), Cells(static_cast<std::size_t>(RowCount())));
}

void Sheet::AddRow(int row) {
    const std::size_t place = RowAt(row);
    // A column shorter than the place gets the empty cell at its own end, which keeps the
    // insertion within its bounds.
    for (Cells& column : data)
        column.insert(column.begin() + static_cast<std::ptrdiff_t>(std::min(place, column.size())), "");
}

void Sheet::RemoveColumn(int column) {
    data.erase(data.begin() + static_cast<std::ptrdiff_t>(ColumnAt(column)));
}

void Sheet::RemoveRow(int row) {
    const std::size_t place = RowAt(row);
    for (Cells& column : data)
        if (place < column.size()) column.erase(column.begin() + static_cast<std::ptrdiff_t>(place));
}

void Sheet::ResizeSheet(int columns, int rows) {
    if (columns < 1) throw OutOfRangeError("columns", "columns is less than 1");
    if (rows < 1) throw OutOfRangeError("rows", "rows is less than 1");
    // Columns come before rows: without a column RowCount stays 0, and the loop that adds rows
    // would never end.
    while (ColumnCount() < columns)
        AddColumnToEnd();
    while (ColumnCount() > columns)
        RemoveColumnFromEnd();
    while (RowCount() < rows)
        AddRowToEnd();
    while (RowCount() > rows)
        RemoveRowFromEnd();
}

Sheet& SpreadSheet::CreateSheet(std::string_view name, int columns, int rows) {
    if (FindSheet(sheets, name) != sheets.end())
        throw OutOfRangeError("name", "Sheet " + std::string(name) + " already exists");
    // Built apart from the list, so that invalid sizes throw before the spreadsheet changes.
    Sheet sheet{std::string(name)};
    sheet.ResizeSheet(columns, rows);
    // The reference is valid only until the list of sheets grows or shrinks.
    return sheets.emplace_back(std::move(sheet));
}

void SpreadSheet::RemoveSheet(std::string_view name) {
    const auto found = FindSheet(sheets, name);
    if (found != sheets.end()) sheets.erase(found);
}

}
