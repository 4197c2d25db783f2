/*
 * Turns described objects into rows and back. The constructor splits the members of a record into
 * columns and the rest, and builds both statements once. Read and Write rely on the same order:
 * the columns with Id first, then Rest. Write leaves out of Rest what equals a new object, and
 * Read starts from a new object, so changing a member's default also changes the stored rows that
 * left it out.
 */
#include "server/store/Table.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex::server {

namespace {

// Binds exactly one value on each path, also for an empty optional. This keeps the values in step
// with the question marks in `upsert`.
void BindValue(Database::Rows& rows, const Type& type, const void* value) {
    switch (type.kind) {
    case Kind::Optional: {
        const void* held = type.get(value);
        if (held)
            BindValue(rows, *type.element, held);
        else
            rows.Bind(nullptr);
        return;
    }
    case Kind::Enumeration:
        return BindValue(rows, *type.element, value);
    case Kind::Bool:
        rows.Bind(static_cast<int>(*static_cast<const bool*>(value)));
        return;
    case Kind::Float:
        rows.Bind(static_cast<double>(*static_cast<const float*>(value)));
        return;
    case Kind::Double:
        rows.Bind(*static_cast<const double*>(value));
        return;
    case Kind::Text:
        rows.Bind(std::string_view(*static_cast<const std::string*>(value)));
        return;
    default:
        // The remaining kinds go through JSON, so that different widths, such as the 8 bits of
        // WeightClass and the 64 bits of Id, need no cases of their own.
        rows.Bind(ToJson(type, value).AsInteger());
    }
}

void ReadValue(const Database::Rows& rows, int column, const Type& type, void* value) {
    switch (type.kind) {
    case Kind::Optional:
        if (rows.IsNull(column))
            type.clear(value);
        else
            ReadValue(rows, column, *type.element, type.fill(value));
        return;
    case Kind::Enumeration:
        return ReadValue(rows, column, *type.element, value);
    case Kind::Bool:
        *static_cast<bool*>(value) = rows.Number(column) != 0;
        return;
    case Kind::Float:
    case Kind::Double:
        return FromJson(Json(rows.Fraction(column)), type, value);
    case Kind::Text:
        *static_cast<std::string*>(value) = rows.Text(column);
        return;
    default:
        FromJson(Json(rows.Number(column)), type, value);
    }
}

}

Table::Table(std::string tableName, const Description& record, std::initializer_list<std::string_view> columnNames,
             RowFunctions functions)
    : name(std::move(tableName)), record(record), functions(functions) {
    const auto add = [&](std::string_view column) {
        const Member* member = record.Find(column);
        // A misspelled column name ends here, when the table is first used, and not later in an
        // SQL error.
        if (!member) throw std::logic_error(std::string(record.Name()) + " has no " + std::string(column));
        columns.push_back(member);
    };
    add("Id");
    std::ranges::for_each(columnNames, add);

    const std::shared_ptr<void> fresh(record.Create(), [&record](void* object) { record.Destroy(object); });
    for (const Member& member : record.Members()) {
        // Compares addresses, so Find has to return pointers to the same objects that Members
        // lists.
        if (std::ranges::find(columns, &member) != columns.end()) continue;
        rest.push_back(&member);
        // `blank` and `rest` grow together: Write compares them by index.
        blank.push_back(ToJson(*member.type, member.In(fresh.get())));
    }

    std::string names;
    std::string places;
    std::string updates;
    std::string differences;
    for (const Member* column : columns) {
        const std::string quoted = "\"" + std::string(column->name) + "\", ";
        names += quoted;
        places += "?, ";
        // Id decides which row is meant, so it is neither updated nor compared.
        if (column == columns.front()) continue;
        const std::string plain = quoted.substr(0, quoted.size() - 2);
        updates += plain + " = excluded." + quoted;
        differences += name + "." + plain + " IS NOT excluded." + plain + " OR ";
    }
    select = "SELECT " + names + "Rest FROM " + name + " ";
    // The condition skips the update if nothing differs. It uses IS NOT because a comparison with
    // <> gives null when one side is null, and a change from or to an empty optional would be
    // missed.
    upsert = "INSERT INTO " + name + " (" + names + "Rest) VALUES (" + places + "?) ON CONFLICT (Id) DO UPDATE SET " +
             updates + "Rest = excluded.Rest WHERE " + differences + name + ".Rest IS NOT excluded.Rest";
}

std::shared_ptr<void> Table::Read(const Database::Rows& rows, std::int32_t now) const {
    const std::shared_ptr<void> row(record.Create(), [&record = record](void* object) { record.Destroy(object); });
    int place = 0;
    for (const Member* column : columns)
        ReadValue(rows, place++, *column->type, column->In(row.get()));
    const Json json = Json::Parse(rows.Text(place));
    // Entries without a member of that name are skipped, and the next Write of the row drops them.
    for (const auto& [member, value] : json.Members())
        if (const Member* known = record.Find(member)) FromJson(value, *known->type, known->In(row.get()));
    // Runs last because it needs the complete row. Its changes are only in this object until
    // someone writes it.
    if (functions.age) functions.age(row.get(), now);
    return row;
}

void Table::Write(Database& database, void* row) const {
    // Has to come before the JSON and the binding, as derived members can be in either.
    if (functions.prepare) functions.prepare(row);
    Json json(Json::Object{});
    for (std::size_t i = 0; i < rest.size(); ++i) {
        Json value = ToJson(*rest[i]->type, rest[i]->In(row));
        if (value != blank[i]) json.Push(std::string(rest[i]->name), std::move(value));
    }
    Database::Rows statement(database, upsert);
    for (const Member* column : columns)
        BindValue(statement, *column->type, column->In(row));
    statement.Bind(std::string_view(json.Dump()));
    statement.Next();
    // Called even if the row was the same and the upsert changed nothing.
    if (functions.written) functions.written(database, row);
}

}
