#pragma once

#include "base/core/Describe.h"
#include "base/core/Json.h"
#include "server/store/Database.h"

#include <initializer_list>
#include <memory>

namespace tolvex::server {

// How a described class lies in the store. Its Id and the members named here, by which rows are searched, sorted or due,
// are columns of the same name; all other members are JSON in the column Rest, and new ones need no change of the file.
//
//   struct Fighter { std::int64_t Id = 0; …  DESCRIBED(Fighter)  static const Table& Rows(); };
//   const Table& Fighter::Rows() { static const Table table("fighters", Description::Of<Fighter>(), {"Level"}); return table; }
//
// The SQL table itself is made by a step in Form.cpp.
class Table {
public:
    // What else belongs to a row, all of it optional.
    struct Care {
        // What time has done to it, each time after it was read. In seconds since 2000.
        void (*age)(void* row, std::int32_t now) = nullptr;
        // Works out what follows from the rest of it, each time before it is written.
        void (*prepare)(void* row) = nullptr;
        // Brings up to date what others keep about it.
        void (*written)(Database& database, const void* row) = nullptr;
        // One that was never written, or null: rows that are always the same need not lie in the store.
        std::shared_ptr<void> (*make)(std::int64_t id) = nullptr;
    };

    Table(std::string name, const Description& record, std::initializer_list<std::string_view> columns)
        : Table(std::move(name), record, columns, Care()) {}
    Table(std::string name, const Description& record, std::initializer_list<std::string_view> columns, Care care);

    // "SELECT Id, Level, Rest FROM fighters ", to be followed by a condition.
    const std::string& Select() const { return select; }
    const std::string& Name() const { return name; }
    // A new object from a row of `Select`.
    std::shared_ptr<void> Read(const Database::Rows& rows, std::int32_t now) const;
    std::shared_ptr<void> Make(std::int64_t id) const { return care.make ? care.make(id) : nullptr; }
    void Write(Database& database, void* row) const;
    std::int64_t& IdOf(void* row) const { return *static_cast<std::int64_t*>(columns.front()->In(row)); }

private:
    std::string name;
    const Description& record;
    std::vector<const Member*> columns; // Id first
    std::vector<const Member*> rest;
    std::vector<Json> blank; // the rest of a new object: what is still so is not written
    Care care;
    std::string select;
    std::string upsert;
};

}
