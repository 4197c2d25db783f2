/*
 * Runs the data compiler as a separate program on small tables in a temporary folder and checks
 * the positions and texts of its error messages. A last test takes the blob from the build instead
 * and compares it with the game's CSV files. For that, CompareTable looks up the rows of a table,
 * CompareRow goes through their columns, and SaysTheSame decides whether a loaded value matches
 * its cell.
 */
#include "base/core/Csv.h"
#include "base/core/Files.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "shared/data/RecordLayout.h"
#include "shared/data/Storage.h"
#include "support/Folders.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>

namespace tolvex {

namespace {

namespace fs = std::filesystem;

class DataCompilerTest : public testing::Test {
protected:
    DataCompilerTest() {
        std::string name = fs::temp_directory_path() / "tables.XXXXXX";
        folder = mkdtemp(name.data());
    }
    ~DataCompilerTest() override { fs::remove_all(folder); }

    void Write(const std::string& file, std::string_view text) const { Files::Write(folder / file, text); }

    // The compiler's output; empty when there are no errors.
    std::string Compile() const {
        // The quotes keep paths with spaces in one piece. The error stream is joined to the
        // output, because popen reads only the latter.
        const std::string command = "'" + InBuild("bin/datacompiler") + "' '" + folder.string() + "' '" +
                                    (folder / "texts").string() + "' '" + Blob().string() + "' 2>&1";
        std::string said;
        FILE* const program = popen(command.c_str(), "r");
        for (int c = fgetc(program); c != EOF; c = fgetc(program))
            said += static_cast<char>(c);
        // The exit code decides: after a successful run the result is empty, even if the program
        // has printed something.
        return pclose(program) == 0 ? "" : said;
    }
    fs::path Blob() const { return folder / "out" / "storage.blob"; }

    Process process;
    fs::path folder;
};

// Encodes a single column, so that values of any column type can be compared as bytes.
std::string Bytes(const Member& column, const void* record) {
    RecordWriter writer;
    ColumnCodec::Encode(*column.type, column.In(record), writer);
    return writer.Take();
}

// Whether a column from the blob has the same value as its cell. `written` is a record for parsing the cell.
bool SaysTheSame(const Member& column, const void* read, void* written, std::string_view cell) {
    // Relies on the integer kinds standing together in Kind, from Int8 to UInt64.
    const bool isPlain = column.type->kind == Kind::Text || column.type->kind == Kind::Enumeration ||
                         (column.type->kind >= Kind::Int8 && column.type->kind <= Kind::UInt64);
    // These kinds are compared as text, without ColumnCodec::Parse, so a mistake in the parser
    // can't hide itself by occurring on both sides. Empty cells and "-" are left to the comparison
    // below.
    if (isPlain && !cell.empty() && cell != "-") return WriteText(*column.type, column.In(read)) == cell;
    // Other cells needn't be spelled as WriteText would spell them, so the cell is parsed and both
    // values are compared in their encoded form.
    return ColumnCodec::Parse(*column.type, cell, column.In(written)) && Bytes(column, read) == Bytes(column, written);
}

// Compares the cells from index `first` on and returns their number: a row of 4 cells with `first`
// 1 gives 3. From there on, the header may contain only names of columns in `description`, because
// the result of Find is used without a check.
int CompareRow(const std::string& file, const Csv::Row& header, const Csv::Row& row, std::size_t first,
               const Description& description, const void* read, void* written) {
    for (std::size_t i = first; i < row.size(); ++i) {
        const Member& column = *description.Find(header[i].Text);
        EXPECT_TRUE(SaysTheSame(column, read, written, row[i].Text))
            << file << ":" << row[i].Line << ": " << column.name << " is not " << row[i].Text;
    }
    return static_cast<int>(row.size() - first);
}

std::vector<Csv::Row> ReadTable(const fs::path& file) {
    // A file that can't be read counts as empty text, so a table without a .grid.csv file just has
    // no values of its own to compare.
    return Csv::Parse(Files::Read(file).value_or(""));
}

// Goes from the CSV files to the loaded data, so it finds rows that the blob lacks, but not rows
// that only the blob has.
int CompareTable(const fs::path& tables, const GridClass& grid) {
    const std::string name = Enumeration::Name(grid.Table);
    const auto loaded = Storage::Implementation()->GetGrid(grid.Table);
    int cells = 0;
    const auto rows = ReadTable(tables / (name + ".csv"));
    EXPECT_FALSE(rows.empty()) << "no rows in the table " << name;
    for (std::size_t i = 1; i < rows.size(); ++i) {
        // The first cell is the key. It isn't a column of the row's description, so CompareRow
        // starts at 1 below.
        const auto row = loaded->GetRow(rows[i][0].Text);
        EXPECT_TRUE(row) << name << " " << rows[i][0].Text;
        void* const written = grid.Row().Create();
        if (row) cells += CompareRow(name, rows[0], rows[i], 1, grid.Row(), row.get(), written);
        grid.Row().Destroy(written);
    }
    const auto own = ReadTable(tables / (name + ".grid.csv"));
    const auto written = grid.Create();
    // The file with the table's own values has no key column, so the comparison starts at 0. Only
    // the line after the header is used.
    if (own.size() > 1)
        cells += CompareRow(name, own[0], own[1], 0, *grid.OwnColumns(), grid.Object(*loaded), grid.Object(*written));
    return cells;
}

}

TEST_F(DataCompilerTest, ReportsErrorsWithTheirPositions) {
    Write("ItemRanges.csv", "key,From,To\nCurrency,1000,40000\nNoType,1,2\nStash,1\n");
    Write("ItemRange.csv", "key\n");
    const std::string said = Compile();
    EXPECT_THAT(said, testing::HasSubstr("ItemRanges.csv:4:1: The row has 2 cells, the header 3."));
    EXPECT_THAT(said, testing::HasSubstr("ItemRange.csv:1:1: There is no such table."));

    fs::remove(folder / "ItemRange.csv");
    // Now the table name and the row lengths are right, and only cells are wrong. In
    // "Currency,1000,40000" the last cell starts at character 15, which gives 2:15. 40000 is above
    // 32767, the largest signed number of 16 bits.
    Write("ItemRanges.csv", "key,From,To\nCurrency,1000,40000\nNoType,1,2\n");
    const std::string cells = Compile();
    EXPECT_THAT(cells, testing::HasSubstr("ItemRanges.csv:2:15: To: \"40000\" is not a whole number of 16 bits."));
    EXPECT_THAT(cells, testing::HasSubstr("ItemRanges.csv:3:1: key:"));
    // A failed run must not leave a blob behind.
    EXPECT_FALSE(fs::exists(Blob()));
}

TEST_F(DataCompilerTest, RefusesOverridesThatDoNotFit) {
    Write("Unlocks.csv", "key,LocKey,Default,Hidden\n1,VIP,false,false\n");
    Write("texts/texts.json", R"({"Storage/Unlocks/Name/VIP": "VIP", "Storage/Unlocks/Description/VIP": "VIP"})");
    Write("CohortOverride.csv", "key,Cohort,Type,OverrideId,Property,Value,StringValue,CountableItems\n"
                                "1,a,BaseStatCaps,1,Points,50,,\n"
                                "2,a,Unlocks,1,Default,0,perhaps,\n"
                                "3,a,Unlocks,2,Default,0,true,\n"
                                "4,a,Unlock,1,Default,0,true,\n"
                                "5,a,BaseStatCaps,1,Point,50,,\n"
                                "6,a,Unlocks,1,Default,0,true,\n");
    Write("BaseStatCaps.csv", "key,Points\n1,40\n");
    const std::string said = Compile();
    EXPECT_THAT(said, testing::Not(testing::HasSubstr("CohortOverride.csv:2:")));
    EXPECT_THAT(
        said, testing::HasSubstr("CohortOverride.csv:3:1: The override of Default in Unlocks 1 has an invalid value"));
    EXPECT_THAT(said, testing::HasSubstr("CohortOverride.csv:4:1: Unlocks has no row 2."));
    EXPECT_THAT(said, testing::HasSubstr("CohortOverride.csv:5:1: There is no table Unlock."));
    EXPECT_THAT(said, testing::HasSubstr("CohortOverride.csv:6:1: BaseStatCaps has no column Point."));
    EXPECT_THAT(said, testing::HasSubstr("CohortOverride.csv:7:1: All players have the same Unlocks."));
}

TEST_F(DataCompilerTest, StoresEveryCellOfTheGameTables) {
    // This blob comes from the build, so it has to be up to date with the tables in the source
    // folder.
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    int cells = 0;
    for (const GridClass* grid : GridClass::All())
        cells += CompareTable(InSource("assets/data"), *grid);
    RecordProperty("cells", cells);
}

}
