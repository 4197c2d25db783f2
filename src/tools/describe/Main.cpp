/*
 * Prints what the program knows about its own types as JSON. Each section has a function that
 * walks one of the program's registries and returns the finished JSON, independent of the other
 * sections. main selects from the `sections` table, calls the functions and prints a single
 * object, so a new section needs only a function and an entry there.
 */
#include "base/core/Hooks.h"
#include "base/core/Json.h"
#include "shared/data/GridStorageItem.h"
#include "shared/protocol/Operation.h"
#include "tools/Tool.h"
#include "tools/describe/TypeNotation.h"

#include <algorithm>
#include <map>
#include <set>

namespace tolvex {

namespace {

// Messages and their records: described by codes, but not table rows.
bool IsRecord(const Description& description) {
    // Built on the first call and kept, since Records asks for every description.
    static const std::set<const Description*> rows = [] {
        std::set<const Description*> all;
        for (const GridClass* grid : GridClass::All()) {
            all.insert(&grid->Row());
            // A grid without own columns adds a null pointer, which equals no description's
            // address.
            all.insert(grid->OwnColumns());
        }
        return all;
    }();
    const auto& members = description.Members();
    // The test for emptiness is needed because all_of is true for an empty range. A single member
    // with a negative code excludes the whole type.
    return !members.empty() && !rows.contains(&description) &&
           std::ranges::all_of(members, [](const Member& member) { return member.code >= 0; });
}

Json Records() {
    Json::Array records;
    for (const Description* description : Description::All()) {
        if (!IsRecord(*description)) continue;
        Json::Array members;
        for (const Member& member : description->Members())
            members.push_back(Json::Object{{"code", member.code},
                                           {"name", member.name},
                                           {"type", TypeNotation(*member.type)},
                                           {"optional", member.optional}});
        // A type without a base still has the member "base", with an empty Json as its value.
        records.push_back(Json::Object{{"name", description->Name()},
                                       {"base", description->Base() ? Json(description->Base()->Name()) : Json()},
                                       {"members", std::move(members)}});
    }
    return records;
}

Json Operations() {
    Json::Array operations;
    // The casts below turn the enumeration values into plain numbers for the output.
    for (const BaseOperation* operation : BaseOperation::All())
        operations.push_back(Json::Object{{"name", operation->CodeName()},
                                          {"code", static_cast<int>(operation->Code())},
                                          {"failure", static_cast<int>(operation->ErrorCode())},
                                          {"request", operation->RequestType().Name()},
                                          {"response", operation->ResponseType().Name()}});
    return operations;
}

Json Enumerations() {
    Json::Array enumerations;
    for (const EnumerationTable* table : EnumerationText::All()) {
        Json::Object values;
        // Appended one by one, so the values keep the order of the table's entries.
        for (const auto& entry : table->Entries())
            values.push_back({entry.name, entry.value});
        // The width is stored in bytes: a signed type of 2 bytes gives "int16", an unsigned one of
        // 1 byte "uint8".
        enumerations.push_back(
            Json::Object{{"name", table->Name()},
                         {"width", (table->IsSigned() ? "int" : "uint") + std::to_string(8 * table->Width())},
                         {"values", std::move(values)}});
    }
    return enumerations;
}

Json Tables() {
    Json::Array tables;
    for (const GridClass* grid : GridClass::All()) {
        Json::Array columns;
        // The index of a column is its member code, not its position in this loop.
        for (const Member& column : grid->Row().Members())
            columns.push_back(
                Json::Object{{"index", column.code}, {"name", column.name}, {"type", TypeNotation(*column.type)}});
        tables.push_back(Json::Object{{"name", grid->Name},
                                      {"id", static_cast<int>(grid->Table)},
                                      {"row", grid->Row().Name()},
                                      {"columns", std::move(columns)}});
    }
    return tables;
}

// Grouped by the folder that must implement them; missing implementations are marked.
Json Hooks() {
    // The map sorts the folders by name. Its keys only refer to the hooks' own texts and are
    // copied into strings below.
    std::map<std::string_view, Json::Array> byFolder;
    for (const HookBase* hook : HookBase::All())
        byFolder[hook->Answerer()].push_back(std::string(hook->Name()) +
                                             (hook->IsFilled() ? "" : " (no implementation)"));
    // Starts as an object, so that the section is one even without hooks.
    Json hooks = Json::Object();
    for (auto& [folder, names] : byFolder)
        hooks.Set(std::string(folder), std::move(names));
    return hooks;
}

struct Section {
    std::string_view name;
    Json (*make)();
};
// The order here is the order of the output, whatever the order of the arguments.
constexpr Section sections[] = {{"records", Records},
                                {"operations", Operations},
                                {"enumerations", Enumerations},
                                {"tables", Tables},
                                {"hooks", Hooks}};

}

}

int main(int count, char** given) {
    using namespace tolvex;
    std::string usage = "describe [SECTION…]\nPrints the program's type information as JSON. The sections are:";
    // The help text is built from the same table, so it lists exactly the sections that can be
    // requested.
    for (const Section& section : sections)
        usage += " " + std::string(section.name);
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        // A set, so that a section named twice counts once in the comparison of sizes below.
        const std::set<std::string_view> wanted(words.begin(), words.end());
        Json description = Json::Object();
        for (const Section& section : sections)
            if (wanted.empty() || wanted.contains(section.name)) description.Set(section.name, section.make());
        // Unknown names are found by counting: "hooks" with an unknown word makes 2 wanted
        // sections but 1 result. This throws before anything is printed.
        if (!wanted.empty() && description.Size() < wanted.size()) throw WrongWords();
        std::cout << description.Dump(1) << "\n";
        return 0;
    });
}
