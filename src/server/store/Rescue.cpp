#include "server/store/Rescue.h"

#include "server/store/Backup.h"
#include "server/store/Database.h"
#include "server/store/Migrations.h"
#include "server/store/TableList.h"
#include "shared/messages/Payments.h"

#include <algorithm>
#include <cstdint>
#include <iostream>
#include <iterator>
#include <map>
#include <memory>
#include <optional>
#include <set>

namespace tolvex::server {

namespace {

// The players' words for the content of the tables. The game has a text for each word. The server makes the content of
// other tables anew.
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

// Tells how much of the new file is there, compared to the size of the damaged one.
class Meter {
public:
    Meter(Database& made, Database& damaged, const RepairProgress& progress)
        : made(made), wanted(std::max<std::int64_t>(CountPages(damaged), 1)), progress(progress) {}

    void CountRow() {
        constexpr int step = 2000;
        constexpr std::int64_t most = 89; // opening the new file takes a while, too
        if (++rows % step == 0) progress(static_cast<int>(std::min(most * CountPages(made) / wanted, most)));
    }

private:
    static std::int64_t CountPages(Database& file) {
        const auto read = [&](const char* count) {
            auto row = file.Query(count);
            return row.Next() ? row.Number(0) : 0;
        };
        return read("PRAGMA page_count") - read("PRAGMA freelist_count");
    }

    Database& made;
    std::int64_t wanted;
    const RepairProgress& progress;
    int rows = 0;
};

// Copies the rows of a table from one file after the other, until none is missing.
class TableRescue {
public:
    TableRescue(Database& made, const std::string& table, Meter& meter)
        : made(made), table(table), meter(meter), damage(made.DamageIn(table)) {
        for (auto columns = made.Query("SELECT name, pk, type, cid FROM pragma_table_info(?)", table);
             columns.Next();) {
            places += places.empty() ? "?" : ", ?";
            const std::int64_t place = columns.Number(1);
            if (place == 0) continue;
            isUnique = isUnique && place == 1;
            if (place > 1) continue;
            key = columns.Text(0);
            keyColumn = static_cast<int>(columns.Number(3));
            isNumber = columns.Text(2) == "INTEGER";
        }
    }

    // True if nothing is lost.
    bool CopyFrom(const std::vector<std::unique_ptr<Database>>& files) {
        std::vector<Gap> missing{{}};
        for (const auto& file : files) {
            missing = Fill(*file, missing);
            AddDamaged(missing);
            if (missing.empty()) return true;
        }
        return false;
    }

private:
    // Rows that are still missing, by the first column of the primary key.
    struct Gap {
        std::int64_t first = INT64_MIN;
        std::int64_t last = INT64_MAX;
    };

    // Copies the rows in these gaps, and returns the gaps that are left.
    std::vector<Gap> Fill(Database& file, const std::vector<Gap>& missing) {
        std::vector<Gap> left;
        for (Gap gap : missing) {
            if (CopyUpward(file, gap) || CopyDownward(file, gap) || gap.first > gap.last) continue;
            // Sound pages can lie between damaged ones.
            const auto keys = gap.first == gap.last ? std::nullopt : KeysIn(file, gap);
            if (!keys) left.push_back(gap);
            for (const std::int64_t key : keys.value_or(std::vector<std::int64_t>()))
                if (Gap row{key, key}; !CopyUpward(file, row) && !CopyDownward(file, row)) left.push_back({key, key});
        }
        return left;
    }

    // The keys are also in an index, or are those of managers. None if they can't be read there either.
    std::optional<std::vector<std::int64_t>> KeysIn(Database& file, const Gap& gap) const {
        std::optional<std::vector<std::int64_t>> keys;
        const bool isManager = key == "account" || key == "UserId";
        if (!isNumber || (!isUnique && !isManager)) return keys;
        IgnoreDamage([&] {
            std::vector<std::int64_t> found;
            const std::string list =
                isUnique ? "SELECT " + key + " AS Key FROM " + table : "SELECT Id AS Key FROM managers UNION SELECT 0";
            for (auto rows =
                     file.Query("SELECT Key FROM (" + list + ") WHERE +Key BETWEEN ? AND ?", gap.first, gap.last);
                 rows.Next();)
                found.push_back(rows.Number(0));
            keys = std::move(found);
        });
        return keys;
    }

    // Both copy up to the damage and make the gap smaller. True if there was no damage.
    bool CopyUpward(Database& file, Gap& gap) {
        return Copy(file, gap, " ASC", [&](std::int64_t copied) { gap.first = copied + (isUnique ? 1 : 0); });
    }
    bool CopyDownward(Database& file, Gap& gap) {
        return Copy(file, gap, " DESC", [&](std::int64_t copied) { gap.last = copied - (isUnique ? 1 : 0); });
    }
    template<class Reached>
    bool Copy(Database& file, const Gap& gap, const char* order, const Reached& reached) {
        const std::string range = isNumber ? " WHERE " + key + " BETWEEN ?1 AND ?2" : " WHERE ?1 <= ?2";
        bool isWhole = false;
        IgnoreDamage([&] {
            for (auto rows =
                     file.Query("SELECT * FROM " + table + range + " ORDER BY " + key + order, gap.first, gap.last);
                 rows.Next();) {
                made.Query("INSERT OR IGNORE INTO " + table + " VALUES (" + places + ")").BindRow(rows).Next();
                meter.CountRow();
                if (isNumber) reached(rows.Number(keyColumn));
            }
            isWhole = true;
        });
        return isWhole;
    }

    // Removes the rows with a text that can't be read.
    void AddDamaged(std::vector<Gap>& missing) {
        if (damage.empty()) return;
        for (auto rows = made.Query("SELECT " + key + " FROM " + table + " WHERE " + damage); rows.Next();)
            missing.push_back({rows.Number(0), rows.Number(0)});
        made.Run("DELETE FROM " + table + " WHERE " + damage);
    }

    Database& made;
    std::string table;
    Meter& meter;
    std::string places; // "?, ?, ?, ?" for all columns
    std::string key;    // the first column of the primary key
    int keyColumn = 0;
    bool isUnique = true;  // there is no second column in the key
    bool isNumber = false; // that column is a number
    std::string damage;    // the condition for rows whose texts can't be read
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

// Rows that are useless without a row of another table.
void RemoveOrphans(Database& made) {
    struct Reference {
        const char* table;
        const char* column;
        const char* to;
    };
    for (const auto& [table, column, to] : {Reference{"arenaMembers", "GroupId", "arenaGroups"},
                                            {"arenaMembers", "FighterId", "fighters"},
                                            {"tournamentBrackets", "TournamentId", "tournaments"},
                                            {"tournamentEntries", "TournamentId", "tournaments"},
                                            {"tournamentEntries", "FighterId", "fighters"},
                                            {"seasonFighters", "FighterId", "fighters"}})
        if (Has(made, table))
            made.Run(std::string("DELETE FROM ") + table + " WHERE " + column + " NOT IN (SELECT Id FROM " + to + ")");
}

std::set<std::string> Copy(const std::vector<std::unique_ptr<Database>>& files, Database& made, Meter meter) {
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
        if (part.kind == "table" && !TableRescue(made, part.name, meter).CopyFrom(files)) lost.insert(part.name);
    }
    if (lost.contains("logins") && CopyLoginsFromIndex(made, files)) lost.erase("logins");
    if (lost.contains("purchases")) CloseOrders(made);
    if (!lost.empty()) RemoveOrphans(made);
    KeepSequences(made, files);
    made.SetSchemaVersion(files.front()->SchemaVersion());
    return lost;
}

// Opens a damaged file, or a copy of it in this folder if its own list of tables is damaged.
std::unique_ptr<Database> OpenReadable(const std::filesystem::path& path, const std::filesystem::path& folder) {
    const auto open = [](const std::filesystem::path& place) {
        auto file = std::make_unique<Database>(place);
        file->Run("PRAGMA writable_schema = ON"); // otherwise SQLite reads nothing of a file whose end is missing
        file->Run("SELECT sum(length(sql)) FROM sqlite_master");
        return file;
    };
    try {
        return open(path);
    } catch (const StoreError& error) {
        const std::filesystem::path copy = folder / path.filename();
        if (error.Why() != StoreError::Cause::Damaged || !TableList::Restore(path, copy)) throw;
        return open(copy);
    }
}

// The files that can be read, or readable copies in this folder.
std::vector<std::unique_ptr<Database>> OpenAll(const std::vector<std::filesystem::path>& damaged,
                                               const std::filesystem::path& folder) {
    std::vector<std::unique_ptr<Database>> files;
    for (const std::filesystem::path& path : damaged)
        try {
            if (!std::filesystem::exists(path)) continue;
            auto file = OpenReadable(path, folder);
            if (!file->IsEmpty()) files.push_back(std::move(file));
        } catch (const StoreError& error) {
            if (error.Why() == StoreError::Cause::Full || error.Why() == StoreError::Cause::Other) throw;
            std::cerr << path.string() << " cannot be read: " << error.what() << '\n';
        }
    return files;
}

std::optional<std::int64_t> CountIfReadable(Database& file) {
    std::optional<std::int64_t> count;
    IgnoreDamage([&] { count = Backup::CountIn(file); });
    return count;
}

// Adds what players have lost to what an earlier repair has lost.
void NoteLost(Database& made, const std::set<std::string>& tables) {
    for (const std::string& table : tables) {
        std::cerr << "Some rows of the table " << table << " are lost.\n";
        const auto word = words.find(table);
        if (word == words.end()) continue;
        made.Run("INSERT OR IGNORE INTO parts VALUES (0, ?, '[]')", LostWords);
        made.Run("UPDATE parts SET json = json_insert(json, '$[#]', ?1) WHERE account = 0 AND name = ?2"
                 " AND ?1 NOT IN (SELECT value FROM json_each(json))",
                 word->second, LostWords);
    }
}

// Holds copies of files whose list of tables had to be replaced.
class ReadableCopies {
public:
    explicit ReadableCopies(const std::filesystem::path& store) : folder(store.string() + ".readable") {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directory(folder);
    }
    ~ReadableCopies() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
    ReadableCopies(const ReadableCopies&) = delete;
    const std::filesystem::path& Folder() const { return folder; }

private:
    std::filesystem::path folder;
};

}

bool Rescue(const std::filesystem::path& store, const std::filesystem::path& made, const RepairProgress& progress) {
    const std::optional<std::int64_t> restored = Backup::Restore(store, made);
    const std::filesystem::path rescued = store.string() + ".rescued";
    Database::Remove(rescued);
    try {
        const ReadableCopies copies(store);
        auto files = OpenAll({store}, copies.Folder());
        // The last transaction in the damaged store. If its clock can't be read, it may be newer than the backup.
        const std::optional<std::int64_t> reached = files.empty() ? 0 : CountIfReadable(*files.front());
        if (restored && reached && *reached <= *restored) files.clear();
        // The changes between a sound copy and a newer damaged one may be missing, as after an update.
        const std::vector<std::filesystem::path> newer = Backup::Copies(store, restored);
        std::ranges::move(OpenAll(newer, copies.Folder()), std::back_inserter(files));
        if (files.empty()) return restored.has_value();
        const int version = files.front()->SchemaVersion();
        if (restored) {
            files.push_back(std::make_unique<Database>(made));
            Migrate(*files.back(), version);
        }
        std::erase_if(files, [&](const auto& file) { return file->SchemaVersion() != version; });
        bool hasPlayers = false;
        {
            Database target(rescued);
            target.InTransaction([&] {
                const std::set<std::string> tables = Copy(files, target, {target, *files.front(), progress});
                // If no copy is newer, the restored one already has all recorded changes.
                Backup::RepeatAll(target, store, restored && newer.empty() ? INT64_MAX : reached);
                NoteLost(target, tables);
            });
            hasPlayers = target.Query("SELECT 1 FROM logins UNION SELECT 1 FROM parts WHERE account <> 0").Next();
        }
        if (!hasPlayers) return Database::Remove(rescued), false;
        std::filesystem::rename(rescued, made);
        return true;
    } catch (const StoreError& error) {
        Database::Remove(rescued);
        if (error.Why() != StoreError::Cause::Damaged) throw;
        std::cerr << store.string() << " cannot be rescued: " << error.what() << '\n';
        return restored.has_value();
    }
}

}
