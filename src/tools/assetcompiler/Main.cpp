/*
 * Builds the asset catalog from a folder of CSV tables. The members of ZeroAssetDatabaseDTO drive
 * the work: each one names its table and supplies the type by which ReadTable creates and fills
 * records. Errors are thrown with their place in the file, and RunTool prints them and sets the
 * exit code.
 */
#include "base/core/Csv.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/ValueText.h"
#include "shared/data/IndexedObject.h"
#include "shared/messages/AssetDatabase.h"
#include "tools/Tool.h"

using namespace tolvex;

namespace {

// Creates one record per row; the columns are the names of its members.
void ReadTable(const std::filesystem::path& file, const Type& list, void* records) {
    const auto text = Files::Read(file);
    // A missing file leaves the list empty; main decides which tables may be empty.
    if (!text) return;
    const auto rows = Csv::Parse(*text);
    const Description& record = list.element->record();
    // Row 0 is the header.
    for (std::size_t i = 1; i < rows.size(); ++i) {
        // The record joins the list before its cells are checked. A bad cell throws and ends the
        // run, so a half-filled record is not written.
        void* const made = list.append(records);
        if (rows[i].size() != rows[0].size())
            throw std::runtime_error(Format("{0}:{1}: the row has {2} cells, the header {3}", file.string(),
                                            rows[i].front().Line, rows[i].size(), rows[0].size()));
        for (std::size_t column = 0; column < rows[i].size(); ++column) {
            const Csv::Cell& cell = rows[i][column];
            const std::string& name = rows[0][column].Text;
            // Cells are matched by column name, so columns can be in any order, and members
            // without a column keep their defaults.
            const Member* const member = record.Find(name);
            const std::string place = Format("{0}:{1}:{2}: ", file.string(), cell.Line, cell.Column);
            if (!member) throw std::runtime_error(place + "there is no column " + name);
            // The member's own type decides how the text is read, and the value goes straight into
            // the record.
            if (!ReadText(*member->type, member->In(made), cell.Text))
                throw std::runtime_error(place + "\"" + cell.Text + "\" is not a valid " + name);
        }
    }
}

}

int main(int count, char** given) {
    constexpr auto usage = "assetcompiler TABLES OUTPUT\n"
                           "Compiles the design tables into the asset catalog that the server sends.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() != 2) throw WrongWords();
        if (!std::filesystem::is_directory(words[0])) throw std::runtime_error("there is no folder " + words[0]);
        ZeroAssetDatabaseDTO database;
        // The member AssetGroups, for example, is read from AssetGroups.csv, so renaming a member
        // also changes the expected file name.
        for (const Member& member : TypeOf<ZeroAssetDatabaseDTO>.record().Members())
            ReadTable(std::filesystem::path(words[0]) / (std::string(member.name) + ".csv"), *member.type,
                      member.In(&database));
        // Special deals may have no table; without all others, fighters could wear nothing.
        if (database.AssetEntries.empty() || database.AssetGroups.empty() || database.AssetGroupEntries.empty() ||
            database.AssetVariants.empty())
            throw std::runtime_error("a table in " + words[0] + " is missing or empty");
        // Writing comes last, so a table that fails to read or check leaves an earlier output file
        // as it was.
        Files::Write(words[1], IndexedObject::Write(database));
        return 0;
    });
}
