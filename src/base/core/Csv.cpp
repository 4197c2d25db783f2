/*
 * Turns comma-separated text into rows of cells in a single pass. Read, ReadRow and ReadCell each
 * handle one level and share the position `place`. Take moves it over single characters and counts
 * the lines, so each cell knows where it began and Fail can name that spot. The reader only views
 * the text, which must outlive it.
 */
#include "base/core/Csv.h"

#include "base/core/Errors.h"

namespace tolvex {

namespace {

class CsvReader {
public:
    explicit CsvReader(std::string_view text) : text(text) {
        // The byte order mark isn't counted, so the first cell is still in column 1.
        if (text.starts_with("\xEF\xBB\xBF")) place = lineBegin = 3;
    }

    std::vector<Csv::Row> Read() {
        std::vector<Csv::Row> rows;
        while (place < text.size()) {
            Csv::Row row = ReadRow();
            // ReadRow returns at least one cell, so row[0] exists. A blank line is one empty cell.
            if (row.size() > 1 || !row[0].Text.empty()) rows.push_back(std::move(row));
        }
        return rows;
    }

private:
    Csv::Row ReadRow() {
        Csv::Row row;
        do
            row.push_back(ReadCell());
        while (Take(','));
        Take('\r');
        Take('\n');
        return row;
    }

    Csv::Cell ReadCell() {
        Csv::Cell cell{.Line = line, .Column = static_cast<int>(place - lineBegin) + 1};
        if (Take('"')) {
            ReadQuoted(cell);
            if (place < text.size() && std::string_view(",\r\n").find(text[place]) == std::string_view::npos)
                Fail(cell, "the quotes end before the cell does");
            return cell;
        }
        const std::size_t end = std::min(text.find_first_of(",\r\n", place), text.size());
        cell.Text = text.substr(place, end - place);
        place = end;
        return cell;
    }

    void ReadQuoted(Csv::Cell& cell) {
        while (place < text.size()) {
            // Of two quotes in a row, Take skips the first and the lines below add the second:
            // "a""b" is read as a"b.
            if (Take('"') && !Peek('"')) return;
            cell.Text += text[place];
            // Take, unlike a plain increment, also counts the line breaks inside quotes.
            Take(text[place]);
        }
        Fail(cell, "its quotes have no end");
    }

    bool Peek(char wanted) const { return place < text.size() && text[place] == wanted; }
    bool Take(char wanted) {
        if (!Peek(wanted)) return false;
        ++place;
        if (wanted == '\n') {
            ++line;
            lineBegin = place;
        }
        return true;
    }

    [[noreturn]] static void Fail(const Csv::Cell& cell, const std::string& fault) {
        throw FormatError("Line " + std::to_string(cell.Line) + ", column " + std::to_string(cell.Column) + ": " +
                          fault + ".");
    }

    std::string_view text;
    std::size_t place = 0;
    std::size_t lineBegin = 0;
    int line = 1;
};

}

std::vector<Csv::Row> Csv::Parse(std::string_view text) {
    return CsvReader(text).Read();
}

}
