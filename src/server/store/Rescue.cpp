#include "server/store/Rescue.h"

#include "server/store/Database.h"
#include "shared/messages/Payments.h"

#include <iostream>
#include <string>
#include <vector>

namespace tolvex::server {

namespace {

struct Making {
    std::string kind;
    std::string name;
    std::string text;
};

std::vector<Making> ReadPlan(Database& damaged) {
    std::vector<Making> plan;
    for (auto rows = damaged.Query("SELECT type, name, sql FROM sqlite_master WHERE sql IS NOT NULL"
                                   " AND name NOT LIKE 'sqlite_%' ORDER BY type = 'table' DESC");
         rows.Next();)
        plan.push_back({rows.Text(0), rows.Text(1), rows.Text(2)});
    return plan;
}

struct Columns {
    std::string places;  // "?, ?, ?"
    std::string forward; // " ORDER BY Board ASC, Who ASC", by the table's key
    std::string back;
};

Columns ColumnsOf(Database& damaged, const std::string& table) {
    Columns columns;
    for (auto rows = damaged.Query("SELECT name, pk FROM pragma_table_info(?) ORDER BY pk", table); rows.Next();) {
        columns.places += columns.places.empty() ? "?" : ", ?";
        if (rows.Number(1) == 0) continue;
        const std::string begin = columns.forward.empty() ? " ORDER BY " : ", ";
        columns.forward += begin + rows.Text(0) + " ASC";
        columns.back += begin + rows.Text(0) + " DESC";
    }
    return columns;
}

// Copies the rows from both ends up to the damage. True if there is none.
bool CopyRows(Database& damaged, Database& made, const std::string& table) {
    const Columns columns = ColumnsOf(damaged, table);
    const std::string insert = "INSERT OR IGNORE INTO " + table + " VALUES (" + columns.places + ")";
    for (const std::string* order : {&columns.forward, &columns.back})
        try {
            for (auto rows = damaged.Query("SELECT * FROM " + table + *order); rows.Next();)
                made.Query(insert).BindRow(rows).Next();
            return true;
        } catch (const StoreError& error) {
            if (error.Why() != StoreError::Cause::Damaged) throw;
        }
    std::cerr << "Some rows could not be rescued from the table " << table << ".\n";
    return false;
}

// If records of purchases are lost, their goods must not be delivered again.
void CloseOrders(Database& made) {
    made.Run("INSERT OR IGNORE INTO purchases (TransactionId, UserId, Rest)"
             " SELECT Number, 0, '{}' FROM orders WHERE State IN (?, ?)",
             PaymentState::Paid, PaymentState::Confirmed);
}

void Copy(Database& damaged, Database& made) {
    const auto plan = ReadPlan(damaged);
    bool hasPurchases = true;
    for (const Making& part : plan)
        if (part.kind == "table") {
            made.Run(part.text);
            const bool isWhole = CopyRows(damaged, made, part.name);
            if (part.name == "purchases") hasPurchases = isWhole;
        }
    for (const Making& part : plan)
        if (part.kind != "table") made.Run(part.text);
    made.Run("DELETE FROM parts WHERE NOT json_valid(json)");
    if (!hasPurchases) CloseOrders(made);
    // IDs are never reused, even those of deleted rows.
    made.Run("DELETE FROM sqlite_sequence");
    CopyRows(damaged, made, "sqlite_sequence");
    auto version = damaged.Query("PRAGMA user_version");
    version.Next();
    made.Run("PRAGMA user_version = " + std::to_string(version.Number(0)));
}

}

bool Rescue(const std::filesystem::path& damaged, const std::filesystem::path& store) {
    const std::filesystem::path made = store.string() + ".new";
    std::filesystem::remove(made);
    try {
        {
            Database source(damaged);
            Database target(made);
            target.InTransaction([&] { Copy(source, target); });
        }
        std::filesystem::rename(made, store);
        return true;
    } catch (const StoreError& error) {
        std::filesystem::remove(made);
        if (error.Why() == StoreError::Cause::Full) throw;
        std::cerr << damaged.string() << " cannot be rescued: " << error.what() << '\n';
        return false;
    }
}

}
