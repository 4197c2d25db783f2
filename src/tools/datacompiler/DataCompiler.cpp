/*
 * Turns a folder of CSV tables into one byte string of encoded records and an index of key, offset
 * and size. Compile encodes the rows and the own record of each grid and collects problems in
 * `faults` instead of stopping at the first. Only without faults does it load the result through
 * the game's storage classes, which reveals rows, texts and overrides that are well-formed but
 * have no effect. `bytes` and `entries` grow together in AddRecord, while `tables` keeps the
 * source cell of each accepted row for the later checks. A successful encoding moves the buffers
 * out, so one compiler serves one call of Compile.
 */
#include "tools/datacompiler/DataCompiler.h"

#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/core/Text.h"
#include "base/core/TypeName.h"
#include "base/core/ValueText.h"
#include "shared/data/RecordLayout.h"
#include "shared/data/StorageImplementation.h"
#include "shared/rules/StorageHelper.h"
#include "shared/tables/CohortOverrideGSI.h"

#include <algorithm>
#include <array>

namespace tolvex {

namespace {

// The position for faults that belong to no single cell, such as a missing column; they appear as
// "file:1:1".
const Csv::Cell wholeFile{.Line = 1, .Column = 1};

// The client or the server reads these tables with the player's cohorts, and all others without them.
constexpr std::array readWithCohorts = {
    StorageKeyType::BaseStatCaps, StorageKeyType::Configs, StorageKeyType::DefaultCountableItems,
    StorageKeyType::Iap,          StorageKeyType::Quests,  StorageKeyType::StaminaLevelCaps,
    StorageKeyType::TrainingCosts};

// The expected format of a cell of this type, for error messages.
std::string Expected(const Type& type) {
    switch (type.kind) {
    case Kind::Bool:
        return "true or false";
    case Kind::Enumeration:
        return "a member of " + type.names().Name();
    case Kind::List:
        // Nested types are described by recursion, so a list of booleans gives "a list, each true
        // or false".
        return "a list, each " + Expected(*type.element);
    case Kind::Map:
        return "lines of " + Expected(*type.key) + ":" + Expected(*type.element);
    case Kind::Value:
        return "a " + TypeName(*type.info);
    case Kind::Float:
    case Kind::Double:
        return "a number";
    default:
        // For the integers: a type of 2 bytes gives "a whole number of 16 bits".
        return "a whole number of " + std::to_string(8 * type.size) + " bits";
    }
}

std::set<std::string, std::less<>> ReadTerms(const std::filesystem::path& folder) {
    std::set<std::string, std::less<>> terms;
    // Without the folder no term is known, and CheckRows then reports each text that a row
    // requests.
    if (!std::filesystem::exists(folder)) return terms;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        const Json texts = Json::Parse(Files::Read(entry.path()).value_or(""));
        // An entry with an empty text is left out, so it counts as untranslated.
        for (const Json::Member& text : texts.Members())
            if (!text.value.AsText().empty()) terms.insert(text.name);
    }
    return terms;
}

// Throws if the game would ignore this override.
void TryOverride(const StorageImplementation& loaded, const CohortOverrideGRSI& change) {
    // The change is applied to the loaded grid and the cell's text compared before and after,
    // because a change that the grid ignores raises no error by itself.
    const auto table = Enumeration::Parse<StorageKeyType>(change.Type);
    if (!table) throw FormatError("There is no table " + change.Type + ".");
    const auto grid = loaded.GetGrid(*table);
    const auto row = grid->GetRow(change.OverrideId);
    if (!row) throw FormatError(change.Type + " has no row " + change.OverrideId + ".");
    // OverrideRow takes a range of pointers. This one is a range of length 1 over a local
    // variable, valid only during the call.
    const CohortOverrideGRSI* const changes = &change;
    const auto apply = [&] { grid->OverrideRow(change.OverrideId, {&changes, 1}); };
    const Member* const column = GridClass::Find(*table)->Row().Find(change.Property);
    // These overrides name no column, so there is no cell to compare; only an exception from
    // OverrideRow can reject them at this step.
    if (*table == StorageKeyType::Configs) {
        if (!change.Property.empty()) throw FormatError("The Property of " + change.Type + " must be empty.");
        apply();
    } else if (!column) {
        throw FormatError(change.Type + " has no column " + change.Property + ".");
    } else {
        // Reads the row fetched above anew on each call, so the comparison depends on OverrideRow
        // changing that same object.
        const auto cell = [&] { return WriteText(*column->type, column->In(row.get())); };
        const std::string before = cell();
        apply();
        // An override that repeats the present value changes nothing but is valid: with "abc" in
        // the cell and "abc" as StringValue, the texts before and after are equal and no error
        // follows. Both value fields are compared, since the column may be a text or a number.
        const bool hadValue = before == change.StringValue || before == WriteText(TypeOf<double>, &change.Value);
        if (cell() == before && !hadValue) throw FormatError("The game never replaces " + change.Property + ".");
    }
    // Checked last, so an unknown row or column is reported first, even for a table outside the
    // list.
    if (std::ranges::find(readWithCohorts, *table) == readWithCohorts.end())
        throw FormatError("All players have the same " + change.Type + ".");
}

}

DataCompiler::DataCompiler(std::filesystem::path tables, const std::filesystem::path& texts)
    : folder(std::move(tables)), terms(ReadTerms(texts)) {}

StorageData DataCompiler::Compile() {
    for (const GridClass* grid : GridClass::All())
        CompileTable(*grid);
    // Must follow the loop, because CompileTable fills the set of known files.
    CheckNames();
    // After a fault, rows may be absent or partly filled, and loading them would only produce
    // further errors.
    if (!faults.empty()) return {};
    StorageData data(std::move(bytes), std::move(entries));
    CheckRows(data);
    // CheckRows may have added faults. The move is needed because a conditional expression would
    // otherwise copy `data`.
    return faults.empty() ? std::move(data) : StorageData();
}

void DataCompiler::CompileTable(const GridClass& grid) {
    const std::string name = Enumeration::Name(grid.Table);
    const std::string file = name + ".csv";
    knownFiles.insert(file);
    // A table without a file is noted but is no fault; it gets no rows, and its own record is
    // still compiled.
    if (!std::filesystem::exists(folder / file)) missing.push_back(name);
    const std::vector<StorageKey> keys = CompileRows(grid, file);

    // Registered only for grids with columns of their own, so that CheckNames reports such a file
    // for any other grid.
    if (grid.OwnColumns()) knownFiles.insert(name + ".grid.csv");
    CompileOwnRecord(grid, name + ".grid.csv", keys);
}

std::vector<StorageKey> DataCompiler::CompileRows(const GridClass& grid, const std::string& file) {
    const std::vector<Csv::Row> rows = ReadTable(file);
    std::vector<StorageKey> keys;
    // Added before the first return, so that even a grid without rows has an entry; CheckOverrides
    // relies on finding its own.
    Table& table = tables.emplace_back(Table{&grid, {}});
    if (!CheckHeader(rows, 1, file, grid.Row())) return keys;

    std::set<std::int64_t> seen;
    const auto form = grid.Create();
    const RecordLayout layout(grid.Row());
    for (std::size_t i = 1; i < rows.size(); ++i) {
        const Csv::Cell& cell = rows[i][0];
        StorageKey key;
        try {
            key = form->GetStorageKey(cell.Text);
            // Writing the key back must give the same text, which allows one spelling per key. If
            // "07" is read as 7 and written as "7", the row is refused.
            if (form->KeyText(key) != cell.Text) throw FormatError("Not a valid row key: " + cell.Text);
            // Row 0 is the header, so the third row below it must have the key "3".
            if (form->IsStatic() && cell.Text != std::to_string(i))
                throw FormatError("The keys must be the numbers of the rows.");
        } catch (const std::exception& error) {
            AddFault(file, cell, std::string("key: ") + error.what());
            continue;
        }
        // Compares the numeric keys, so two different texts that map to the same number also
        // collide. The first row stays and the later one is skipped.
        if (!seen.insert(key.Key()).second) {
            AddFault(file, cell, "key: Another row has the same key.");
            continue;
        }

        // The row's type is known only through its description, so the object is created, filled
        // and destroyed by hand. A cell that can't be parsed adds a fault but doesn't stop the
        // encoding; Compile discards the result.
        void* const row = grid.Row().Create();
        ReadColumns(rows[0], rows[i], 1, file, grid.Row(), row);
        RecordWriter writer;
        layout.Encode(row, writer);
        grid.Row().Destroy(row);

        AddRecord(key, writer.Bytes());
        // Comes after AddRecord, which still needs the key. Rejected rows reach neither `keys` nor
        // `table.rows`.
        keys.push_back(std::move(key));
        table.rows.push_back({file, cell});
    }
    return keys;
}

void DataCompiler::CompileOwnRecord(const GridClass& grid, const std::string& file, std::span<const StorageKey> keys) {
    const auto own = grid.Create();
    RecordWriter writer;
    // The keys come first in the record and the grid's own columns after them; a reader must keep
    // this order.
    own->WriteKeys(keys, writer);
    if (const Description* columns = grid.OwnColumns()) {
        const std::vector<Csv::Row> rows = ReadTable(file);
        // No rows means that there is no file or that ReadTable has reported it. Otherwise a
        // header and one row make exactly 2.
        if (!rows.empty() && rows.size() != 2)
            AddFault(file, wholeFile, "The table must have exactly one row below its header.");
        if (rows.size() == 2 && CheckHeader(rows, 0, file, *columns))
            ReadColumns(rows[0], rows[1], 0, file, *columns, grid.Object(*own));
        // Also runs without a valid file; the record then holds the values that the grid had on
        // creation.
        RecordLayout(*columns).Encode(grid.Object(*own), writer);
    }
    // The record's key is the number of the table itself. A grid that writes nothing gets no
    // record.
    if (!writer.Bytes().empty()) AddRecord(StorageKey(static_cast<std::int64_t>(grid.Table)), writer.Bytes());
}

std::vector<Csv::Row> DataCompiler::ReadTable(const std::string& file) {
    const auto text = Files::Read(folder / file);
    // A missing file is not a fault here; the callers treat it as a table without rows.
    if (!text) return {};
    if (!Text::IsValid(*text)) AddFault(file, wholeFile, "The file is not in UTF-8.");
    try {
        std::vector<Csv::Row> rows = Csv::Parse(*text);
        if (rows.empty()) AddFault(file, wholeFile, "The file has no header.");
        return rows;
    } catch (const FormatError& error) {
        AddFault(file, wholeFile, error.what());
        return {};
    }
}

bool DataCompiler::CheckHeader(const std::vector<Csv::Row>& rows, std::size_t first, const std::string& file,
                               const Description& description) {
    if (rows.empty()) return false;
    // The result follows from the number of faults, so that all problems of the header and the row
    // lengths are reported in one run.
    const std::size_t faultsBefore = faults.size();
    const Csv::Row& header = rows[0];
    if (first == 1 && header[0].Text != "key") AddFault(file, header[0], "The first column must be named \"key\".");
    std::set<std::string_view> named;
    for (std::size_t i = first; i < header.size(); ++i) {
        if (!description.Find(header[i].Text))
            AddFault(file, header[i], "The table has no column " + header[i].Text + ".");
        if (!named.insert(header[i].Text).second)
            AddFault(file, header[i], "The column " + header[i].Text + " appears twice.");
    }
    for (const Member& column : description.Members())
        if (!named.contains(column.name))
            AddFault(file, wholeFile, "The column " + std::string(column.name) + " is missing.");
    // ReadColumns uses one index for the row and the header, which is valid only if their lengths
    // are equal.
    for (const Csv::Row& row : rows)
        if (row.size() != header.size())
            AddFault(file, row[0],
                     "The row has " + std::to_string(row.size()) + " cells, the header " +
                         std::to_string(header.size()) + ".");
    return faults.size() == faultsBefore;
}

void DataCompiler::ReadColumns(const Csv::Row& header, const Csv::Row& row, std::size_t first, const std::string& file,
                               const Description& description, void* record) {
    for (std::size_t i = first; i < row.size(); ++i) {
        // Find can't fail here, because the callers continue only after CheckHeader has accepted
        // all column names.
        const Member& column = *description.Find(header[i].Text);
        if (!ColumnCodec::Parse(*column.type, row[i].Text, column.In(record)))
            AddFault(file, row[i], header[i].Text + ": \"" + row[i].Text + "\" is not " + Expected(*column.type) + ".");
    }
}

// Finds files with misspelled names, whose tables would otherwise have no rows.
void DataCompiler::CheckNames() {
    if (!std::filesystem::exists(folder)) return;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string file = entry.path().filename();
        if (entry.path().extension() == ".csv" && !knownFiles.contains(file))
            AddFault(file, wholeFile, "There is no such table.");
    }
}

// Reads every row back as the game does, and requests all its texts.
void DataCompiler::CheckRows(const StorageData& data) {
    std::vector<std::string> untranslated;
    // The resolver is shared by the whole program and refers to local variables, so it must be
    // removed before this method returns. For the property Title of the row 12 in Quests, it looks
    // for "Storage/Quests/Title/12".
    StorageHelper::SetLocalizationResolver([&](StorageKeyType table, std::string_view key, std::string_view property,
                                               std::string_view, bool) -> std::string {
        std::string term = "Storage/" + Enumeration::Name(table) + "/" + std::string(property) + "/";
        term += Text::Trim(key);
        if (!terms.contains(term)) untranslated.push_back(term);
        return term;
    });
    const auto loaded = StorageImplementation::Load(data);
    for (const Table& table : tables) {
        const auto grid = loaded->GetGrid(table.grid->Table);
        for (const Source& source : table.rows) {
            const auto row = grid->GetRow(source.key.Text);
            if (!row) AddFault(source.file, source.key, "key: The game would never read this row.");
            // Reading the texts calls the resolver, which fills `untranslated`.
            if (row) table.grid->ReadTexts(row.get());
            for (const std::string& term : untranslated)
                AddFault(source.file, source.key, "There is no English text for " + term + ".");
            // Emptied after each row, so that a missing text is reported at the row that requested
            // it.
            untranslated.clear();
        }
    }
    StorageHelper::SetLocalizationResolver(nullptr);
    // Comes after the rows are read, because trying overrides changes the loaded grids.
    CheckOverrides(*loaded);
}

// The game would silently ignore invalid overrides.
void DataCompiler::CheckOverrides(const StorageImplementation& loaded) {
    const auto overrides = loaded.GetGrid<CohortOverrideGSI>();
    const auto table = std::ranges::find(tables, overrides->GridKey(), [](const Table& t) { return t.grid->Table; });
    for (const Source& source : table->rows) {
        // Each override is tried on its own, so one invalid override doesn't hide the next.
        try {
            TryOverride(loaded, *overrides->Get(source.key.Text));
        } catch (const Error& error) {
            AddFault(source.file, source.key, error.what());
        }
    }
}

void DataCompiler::AddRecord(const StorageKey& key, std::string_view record) {
    // The offset is the size before the record is appended: records of 10 and 4 bytes get the
    // offsets 0 and 10. It has 32 bits, which limits all records together to 4 GiB.
    entries.push_back({key.Key(), static_cast<std::uint32_t>(bytes.size()), static_cast<std::uint32_t>(record.size())});
    bytes += record;
}

void DataCompiler::AddFault(const std::string& file, const Csv::Cell& cell, const std::string& fault) {
    faults.push_back(file + ":" + std::to_string(cell.Line) + ":" + std::to_string(cell.Column) + ": " + fault);
}

}
