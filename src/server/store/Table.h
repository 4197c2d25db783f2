#pragma once

#include "base/core/Describe.h"
#include "base/core/Json.h"
#include "server/store/Database.h"

#include <initializer_list>
#include <memory>

namespace tolvex::server {

// Maps a described class to a table. Its Id and the members named here, which are used for searching and sorting, are
// columns of the same name. All other members are JSON in the column Rest, so that new ones need no change of the file.
//
//   struct Fighter { std::int64_t Id = 0; …  DESCRIBED(Fighter)  static const Table& Rows(); };
//   const Table& Fighter::Rows() {
//       static const Table table("fighters", Description::Of<Fighter>(), {"Level"});
//       return table;
//   }
//
// The SQL table itself is created by a step in Migrations.cpp.
class Table {
public:
    // `make` computes new gladiators for each season. Their ids begin here, so that all other new rows can have smaller
    // ones.
    static constexpr std::int64_t FirstComputedId = 1'000'000'000'000;

    // Optional functions for the rows of a table.
    struct RowFunctions {
        // Applies changes over time after each read. `now` is in seconds since 2000.
        void (*age)(void* row, std::int32_t now) = nullptr;
        // Calculates derived members before each write.
        void (*prepare)(void* row) = nullptr;
        // Updates other tables that depend on the row.
        void (*written)(Database& database, const void* row) = nullptr;
        // Creates a row that was never written, or returns null: rows that can be computed need no space in the store.
        std::shared_ptr<void> (*make)(std::int64_t id) = nullptr;
    };

    Table(std::string name, const Description& record, std::initializer_list<std::string_view> columns)
        : Table(std::move(name), record, columns, RowFunctions()) {}
    Table(std::string name, const Description& record, std::initializer_list<std::string_view> columns,
          RowFunctions functions);

    // "SELECT Id, Level, Rest FROM fighters "; append a condition.
    const std::string& Select() const { return select; }
    const std::string& Name() const { return name; }
    // Creates an object from a row of `Select`.
    std::shared_ptr<void> Read(const Database::Rows& rows, std::int32_t now) const;
    bool HasComputedRows() const { return functions.make != nullptr; }
    std::shared_ptr<void> Make(std::int64_t id) const { return functions.make ? functions.make(id) : nullptr; }
    void Write(Database& database, void* row) const;
    std::int64_t& IdOf(void* row) const { return *static_cast<std::int64_t*>(columns.front()->In(row)); }

private:
    std::string name;
    const Description& record;
    std::vector<const Member*> columns; // Id first
    std::vector<const Member*> rest;
    std::vector<Json> blank; // the JSON of a new object: unchanged values are not written
    RowFunctions functions;
    std::string select;
    std::string upsert;
};

}
