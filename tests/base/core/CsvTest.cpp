/*
 * Checks the parser's cells, their positions and its errors.
 */
#include "base/core/Csv.h"

#include "base/core/Errors.h"

#include <gtest/gtest.h>

namespace tolvex {

TEST(Csv, FindsEveryCellAndItsPosition) {
    // The byte order mark takes no column, and the empty line gives no row but still counts, as
    // does the line break inside the quotes.
    const auto rows = Csv::Parse("\xEF\xBB\xBFkey,Name\r\n\r\n1,\"Al, \"\"Bo\"\"\nCy\",\n2,x,y");
    ASSERT_EQ(rows.size(), 3U);
    EXPECT_EQ(rows[0][1].Column, 5);
    ASSERT_EQ(rows[1].size(), 3U);
    EXPECT_EQ(rows[1][1].Text, "Al, \"Bo\"\nCy");
    EXPECT_EQ(rows[1][1].Line, 3);
    EXPECT_EQ(rows[1][2].Line, 4);
    EXPECT_EQ(rows[1][2].Text, "");
    EXPECT_EQ(rows[2][2].Text, "y");
    EXPECT_EQ(rows[2][2].Line, 5);
    EXPECT_EQ(rows[2][2].Column, 5);
}

TEST(Csv, RefusesMisplacedQuotes) {
    EXPECT_THROW(Csv::Parse("a,\"b"), FormatError);
    // Text may not follow a closing quote.
    EXPECT_THROW(Csv::Parse("a,\"b\"c"), FormatError);
}

}
