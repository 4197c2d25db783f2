/*
 * Checks a sheet of text cells that is stored column by column, and the book that holds such
 * sheets. Positions count from 1. The tests change a sheet through its methods and then compare
 * the raw columns, so a mix-up of rows and columns shows.
 */
#include "shared/data/SpreadSheet.h"

#include "base/core/Errors.h"
#include "base/core/Json.h"

#include <gtest/gtest.h>

namespace tolvex {

using Cells = Sheet::Cells;

TEST(SpreadSheet, InsertsBeforeTheLastColumnAndRow) {
    Sheet sheet({{"x"}}, "one");
    EXPECT_EQ(sheet.GetRow(1), Cells());
    sheet.ResizeSheet(3, 2);
    // The new cells go in before the old ones, so x moves from the only cell to column 3, row 2.
    EXPECT_EQ(sheet.data, std::vector<Cells>({{"", ""}, {"", ""}, {"", "x"}}));
    EXPECT_EQ(sheet.GetRow(2), Cells({"", "", "x"}));
    sheet.SetRow(1, {"a", "b"});
    sheet.RemoveRow(2);
    EXPECT_EQ(sheet.data, std::vector<Cells>({{"a"}, {"b"}, {""}}));
}

// Names are compared without regard to case. The reference to the sheet is used after the refused
// calls, and the single empty cell shows that none of them changed it. It must not be used after
// RemoveSheet.
TEST(SpreadSheet, RefusesInvalidPositionsAndNames) {
    SpreadSheet book;
    Sheet& sheet = book.CreateSheet();
    EXPECT_THROW(book.CreateSheet("untitled sheet"), OutOfRangeError);
    EXPECT_THROW(sheet.GetData(0, 1), OutOfRangeError);
    EXPECT_THROW(sheet.AddRow(2), OutOfRangeError);
    EXPECT_THROW(sheet.SetColumn(1, {"a", "b"}), OutOfRangeError);
    EXPECT_THROW(sheet.ResizeSheet(0, 1), OutOfRangeError);
    EXPECT_EQ(sheet.data, std::vector<Cells>({{""}}));
    book.RemoveSheet("UNTITLED SHEET");
    EXPECT_TRUE(book.sheets.empty());
}

TEST(SpreadSheet, ConvertsToAndFromJson) {
    const char* const text = R"({"sheets":[{"Name":"en","data":[["key","hi"],["text","Hello"]]}]})";
    const auto book = FromJson<SpreadSheet>(Json::Parse(text));
    EXPECT_EQ(book.sheets.at(0).GetData(2, 2), "Hello");
    // The text must come back character by character, including the order and the case of the
    // member names.
    EXPECT_EQ(ToJson(book).Dump(), text);
}

}
