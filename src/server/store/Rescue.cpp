#include "server/store/Rescue.h"

#include "server/store/Backup.h"
#include "server/store/Database.h"
#include "shared/messages/Payments.h"

#include <algorithm>
#include <iostream>
#include <map>
#include <memory>

namespace tolvex::server {

namespace {

// What players call the content of the tables. The game has a text for each of these words. The server makes the
// content of other tables anew.
const std::map<std::string, std::string> words{{"arenaGroups", "arena"},
                                               {"arenaMembers", "arena"},
                                               {"cards", "cards"},
                                               {"deeds", "account"},
                                               {"eventInstances", "events"},
                                               {"eventParticipants", "events"},
                                               {"fighters", "fighters"},
                                               {"letters", "letters"},
                                               {"logins", "account"},
                                               {"managers", "account"},
                                               {"messages", "chat"},
                                               {"orders", "shop"},
                                               {"parts", "account"},
                                               {"privateTournaments", "tournaments"},
                                               {"purchases", "shop"},
                                               {"quests", "account"},
                                               {"relations", "friends"},
                                               {"seasonTeams", "teams"},
                                               {"teamBosses", "teams"},
                                               {"teamMatchups", "teams"},
                                               {"teamMembers", "teams"},
                                               {"teams", "teams"},
                                               {"tournamentBrackets", "tournaments"},
                                               {"tournamentEntries", "tournaments"},
                                               {"tournaments", "tournaments"},
                                               {"worlds", "account"}};

void IgnoreDamage(const std::function<void()>& read) {
    try {
        read();
    } catch (const StoreError& error) {
        if (error.Why() != StoreError::Cause::Damaged) throw;
    }
}

// The primary key of a table, as parts of SQL.
struct Key {
    std::string names;  // "Board, Who"
    std::string values; // their values as one text, "3, 1000001"
    std::string forward;
    std::string back;
    std::string places; // "?, ?, ?, ?" for all columns

    Key(Database& database, const std::string& table) {
        for (auto rows = database.Query("SELECT name, pk FROM pragma_table_info(?) ORDER BY pk", table); rows.Next();) {
            places += places.empty() ? "?" : ", ?";
            if (rows.Number(1) == 0) continue;
            const bool isFirst = names.empty();
            names += (isFirst ? "" : ", ") + rows.Text(0);
            values += (isFirst ? "quote(" : " || ', ' || quote(") + rows.Text(0) + ")";
            forward += (isFirst ? "" : ", ") + rows.Text(0) + " ASC";
            back += (isFirst ? "" : ", ") + rows.Text(0) + " DESC";
        }
    }
};

// Missing rows of a table, by their keys as parts of SQL. Each search has only one lower and one upper limit, because
// SQLite looks up only one of each: it would read the damaged rows outside a second one.
struct Gap {
    std::string after;  // empty at the beginning of the table
    std::string before; // empty at its end
    std::string only;   // instead of the limits: the key of a single row

    std::string Condition(const Key& key) const {
        if (!only.empty()) return "(" + key.names + ") = (" + only + ")";
        return (after.empty() ? "1" : "(" + key.names + ") > (" + after + ")") +
               (before.empty() ? "" : " AND (" + key.names + ") < (" + before + ")");
    }
};

// Copies the rows of a table from one file after the other, until none is missing.
class TableRescue {
public:
    TableRescue(Database& made, const std::string& table)
        : made(made), table(table), key(made, table), damage(made.DamageIn(table)) {}

    // True if nothing is lost.
    bool CopyFrom(const std::vector<std::unique_ptr<Database>>& files) {
        std::vector<Gap> missing(1);
        // The second turn reads between two damaged places.
        for (int turn = 0; turn < 2; ++turn)
            for (const auto& file : files) {
                std::vector<Gap> still;
                for (const Gap& gap : missing)
                    Copy(*file, gap, still);
                missing = std::move(still);
                if (missing.empty()) return true;
            }
        return false;
    }

private:
    // Copies the rows of the gap from both ends up to the damage.
    void Copy(Database& file, Gap gap, std::vector<Gap>& missing) {
        const std::string rows = gap.Condition(key);
        const auto copyInOrder = [&](const std::string& order) {
            bool isWhole = false;
            IgnoreDamage([&] {
                for (auto found = file.Query("SELECT * FROM " + table + " WHERE " + rows + " ORDER BY " + order);
                     found.Next();)
                    made.Query("INSERT OR IGNORE INTO " + table + " VALUES (" + key.places + ")").BindRow(found).Next();
                isWhole = true;
            });
            return isWhole;
        };
        if (!copyInOrder(key.forward)) {
            if (const std::string last = FirstKey(gap, key.back); !last.empty()) gap.after = last;
            copyInOrder(key.back);
            if (const std::string next = FirstKey(gap, key.forward); !next.empty()) gap.before = next;
            missing.push_back(gap);
        }
        if (damage.empty()) return;
        for (auto found = made.Query("SELECT " + key.values + " FROM " + table + " WHERE " + damage); found.Next();)
            missing.push_back({.only = found.Text(0)});
        made.Run("DELETE FROM " + table + " WHERE " + damage);
    }

    std::string FirstKey(const Gap& gap, const std::string& order) {
        auto found = made.Query("SELECT " + key.values + " FROM " + table + " WHERE " + gap.Condition(key) +
                                " ORDER BY " + order + " LIMIT 1");
        return found.Next() ? found.Text(0) : "";
    }

    Database& made;
    std::string table;
    Key key;
    std::string damage; // the condition for rows whose texts can't be read
};

// IDs are never reused, even those of deleted rows.
void KeepSequences(Database& made, const std::vector<std::unique_ptr<Database>>& files) {
    std::map<std::string, std::int64_t> last;
    const auto read = [&](Database& file) {
        IgnoreDamage([&] {
            for (auto rows = file.Query("SELECT name, seq FROM sqlite_sequence"); rows.Next();)
                last[rows.Text(0)] = std::max(last[rows.Text(0)], rows.Number(1));
        });
    };
    read(made);
    for (const auto& file : files)
        read(*file);
    made.Run("DELETE FROM sqlite_sequence");
    for (const auto& [table, id] : last)
        made.Run("INSERT INTO sqlite_sequence VALUES (?, ?)", table, id);
}

bool Has(Database& database, const char* name) {
    return database.Query("SELECT 1 FROM sqlite_master WHERE name = ?", name).Next();
}

// An index of the logins has the same values, on other pages.
bool CopyLoginsFromIndex(Database& made, const std::vector<std::unique_ptr<Database>>& files) {
    bool isWhole = false;
    for (const auto& file : files)
        IgnoreDamage([&] {
            if (!Has(*file, "loginsByAccount")) return; // an older version
            for (auto rows = file->Query("SELECT login, account, kind, start FROM logins INDEXED BY loginsByAccount");
                 rows.Next();)
                made.Query("INSERT OR IGNORE INTO logins VALUES (?, ?, ?, ?)").BindRow(rows).Next();
            isWhole = true;
        });
    return isWhole;
}

// If records of purchases are lost, their goods must not be delivered again.
void CloseOrders(Database& made) {
    made.Run("INSERT OR IGNORE INTO purchases (TransactionId, UserId, Rest)"
             " SELECT Number, 0, '{}' FROM orders WHERE State IN (?, ?)",
             PaymentState::Paid, PaymentState::Confirmed);
}

// A manager whose row is lost keeps everything else.
void RenewManagers(Database& made) {
    made.Run("INSERT OR IGNORE INTO managers (Id) SELECT account FROM logins");
    made.Run("INSERT OR IGNORE INTO managers (Id) SELECT account FROM parts WHERE account <> 0");
}

// Managers without a gym begin again, with the friends and tasks of a beginning. They keep their fighters.
void PrepareNewBeginnings(Database& made) {
    const std::string beginners = " IN (SELECT account FROM logins WHERE account NOT IN"
                                  " (SELECT account FROM parts WHERE name = 'GymState'))";
    for (const char* table : {"relations", "quests", "deeds"})
        if (Has(made, table)) made.Run(std::string("DELETE FROM ") + table + " WHERE UserId" + beginners);
    if (Has(made, "relations")) made.Run("DELETE FROM relations WHERE OtherId" + beginners);
}

std::set<std::string> Copy(const std::vector<std::unique_ptr<Database>>& files, Database& made) {
    struct Part {
        std::string kind;
        std::string name;
        std::string text;
    };
    std::vector<Part> plan;
    for (auto rows = files.front()->Query("SELECT type, name, sql FROM sqlite_master WHERE sql IS NOT NULL"
                                          " AND name NOT LIKE 'sqlite_%' ORDER BY type = 'table' DESC");
         rows.Next();)
        plan.push_back({rows.Text(0), rows.Text(1), rows.Text(2)});
    std::set<std::string> lost;
    for (const Part& part : plan) {
        made.Run(part.text);
        if (part.kind == "table" && !TableRescue(made, part.name).CopyFrom(files)) lost.insert(part.name);
    }
    if (lost.contains("logins") && CopyLoginsFromIndex(made, files)) lost.erase("logins");
    if (lost.contains("purchases")) CloseOrders(made);
    if (lost.contains("managers")) RenewManagers(made);
    if (lost.contains("parts")) PrepareNewBeginnings(made);
    KeepSequences(made, files);
    made.SetSchemaVersion(files.front()->SchemaVersion());
    return lost;
}

// The files that SQLite can open and that have the same tables as the first one.
std::vector<std::unique_ptr<Database>> Open(const std::vector<std::filesystem::path>& damaged) {
    std::vector<std::unique_ptr<Database>> files;
    for (const std::filesystem::path& path : damaged)
        IgnoreDamage([&] {
            auto file = std::make_unique<Database>(path);
            if (!file->IsEmpty() && (files.empty() || file->SchemaVersion() == files.front()->SchemaVersion()))
                files.push_back(std::move(file));
        });
    return files;
}

}

std::optional<std::set<std::string>> Rescue(const std::vector<std::filesystem::path>& damaged,
                                            const std::filesystem::path& store) {
    const std::filesystem::path made = store.string() + ".new";
    std::filesystem::remove(made);
    try {
        std::set<std::string> tables;
        {
            const auto files = Open(damaged);
            if (files.empty()) return std::nullopt;
            Database target(made);
            target.InTransaction([&] {
                tables = Copy(files, target);
                Backup::RepeatAll(target, store);
            });
        }
        std::filesystem::rename(made, store);
        std::set<std::string> lost;
        for (const std::string& table : tables) {
            std::cerr << "Some rows of the table " << table << " are lost.\n";
            if (const auto word = words.find(table); word != words.end()) lost.insert(word->second);
        }
        return lost;
    } catch (const StoreError& error) {
        std::filesystem::remove(made);
        if (error.Why() == StoreError::Cause::Full) throw;
        std::cerr << store.string() << " cannot be rescued: " << error.what() << '\n';
        return std::nullopt;
    }
}

}
