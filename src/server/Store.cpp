/*
 * Keeps accounts, their logins, named pieces of JSON and recent answers in a SQLite file. Each
 * method prepares a short-lived statement, binds its values in the order of the question marks,
 * and steps through the rows; an error from preparing or stepping is thrown as an exception. The
 * methods don't open transactions themselves, so callers put writes that belong together into
 * InTransaction. All of them share the one connection opened by the constructor.
 */
#include "server/Store.h"

#include <sqlite3.h>
#include <stdexcept>

namespace tolvex::server {

// One prepared statement with its values, used as: Statement(db, "…").Bind(1).Bind("x").Run();
class Store::Statement {
public:
    // When this throws, the destructor doesn't run. Nothing is left to finalise then, because
    // SQLite sets the statement to null if it can't prepare it.
    Statement(sqlite3* database, const char* text) : database(database) {
        if (sqlite3_prepare_v2(database, text, -1, &statement, nullptr) != SQLITE_OK) Fail();
    }
    Statement(const Statement&) = delete;
    ~Statement() { sqlite3_finalize(statement); }

    // SQLite counts parameters from 1, hence the increment before use, while the columns read
    // below count from 0.
    Statement& Bind(std::int64_t value) { return sqlite3_bind_int64(statement, ++bound, value), *this; }
    Statement& Bind(const std::string& value) {
        // SQLITE_TRANSIENT makes SQLite take its own copy, so the string may be gone by the time
        // the statement runs.
        return sqlite3_bind_text(statement, ++bound, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT),
               *this;
    }
    Statement& BindBlob(const std::string& value) {
        return sqlite3_bind_blob(statement, ++bound, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT),
               *this;
    }

    // True while there is a row.
    bool Next() {
        const int result = sqlite3_step(statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
        return result == SQLITE_ROW;
    }
    // Goes on until there are no more rows, since some statements, such as the one that sets the
    // journal mode, give back a row although nobody reads it.
    void Run() {
        while (Next()) {
        }
    }

    std::int64_t Number(int column) { return sqlite3_column_int64(statement, column); }
    // Serves text and blobs alike. The length comes from SQLite, so zero bytes inside an answer
    // survive. SQLite gives a null pointer for NULL and for an empty blob; both become an empty
    // string.
    std::string Text(int column) {
        const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
        return {bytes ? bytes : "", static_cast<std::size_t>(sqlite3_column_bytes(statement, column))};
    }

private:
    [[noreturn]] void Fail() const {
        throw std::runtime_error(std::string("The server's store: ") + sqlite3_errmsg(database));
    }

    sqlite3* database;
    sqlite3_stmt* statement = nullptr;
    int bound = 0;
};

Store::Store(const std::filesystem::path& file) {
    sqlite3* opened = nullptr;
    const int result = sqlite3_open(file.c_str(), &opened);
    // Even a failed open usually gives back a handle that has to be closed, so it gets its owner
    // before the result is checked.
    database.reset(opened, sqlite3_close);
    if (result != SQLITE_OK) throw std::runtime_error("Cannot open " + file.string());
    // Runs at every start, and tables that already exist stay as they are. With these two settings
    // a power cut may lose the latest commits but doesn't damage the file.
    for (
        const char* text : {
            "PRAGMA journal_mode = WAL",
            "PRAGMA synchronous = NORMAL",
            "CREATE TABLE IF NOT EXISTS accounts (id INTEGER PRIMARY KEY, created INTEGER NOT NULL)",
            "CREATE TABLE IF NOT EXISTS logins (login TEXT PRIMARY KEY, account INTEGER NOT NULL REFERENCES accounts) WITHOUT ROWID",
            "CREATE TABLE IF NOT EXISTS parts (account INTEGER, name TEXT, json TEXT, PRIMARY KEY (account, name)) WITHOUT ROWID",
            "CREATE TABLE IF NOT EXISTS answers (number INTEGER PRIMARY KEY, login TEXT, request TEXT, answer BLOB, UNIQUE (login, request))",
        })
        Statement(opened, text).Run();
}

// SQLite doesn't nest BEGIN, so `work` must not call this again. Whatever it throws goes on to the
// caller after the rollback.
void Store::InTransaction(const std::function<void()>& work) {
    Statement(database.get(), "BEGIN").Run();
    try {
        work();
    } catch (...) {
        Statement(database.get(), "ROLLBACK").Run();
        throw;
    }
    Statement(database.get(), "COMMIT").Run();
}

std::optional<Store::Account> Store::FindAccount(const std::string& login) const {
    Statement row(database.get(),
                  "SELECT accounts.id, created FROM logins JOIN accounts ON accounts.id = account WHERE login = ?");
    if (!row.Bind(login).Next()) return std::nullopt;
    return Account{row.Number(0), login, row.Number(1)};
}

// A player may have several logins, of which this returns just one, with no rule as to which. An
// account without a login isn't found, because the join gives no row for it.
std::optional<Store::Account> Store::FindAccount(std::int64_t id) const {
    Statement row(
        database.get(),
        "SELECT login, created FROM accounts JOIN logins ON accounts.id = account WHERE accounts.id = ? LIMIT 1");
    if (!row.Bind(id).Next()) return std::nullopt;
    return Account{id, row.Text(0), row.Number(1)};
}

// Makes two writes, so it belongs inside InTransaction; otherwise a failure of the second would
// leave an account that no login leads to.
Store::Account Store::AddAccount(const std::string& login, std::int64_t created) {
    Statement(database.get(), "INSERT INTO accounts (created) VALUES (?)").Bind(created).Run();
    const std::int64_t id = sqlite3_last_insert_rowid(database.get());
    LinkLogin(login, id);
    return {id, login, created};
}

// A login leads to one account. Linking it again moves it to the new account, and the old one
// keeps its parts.
void Store::LinkLogin(const std::string& login, std::int64_t account) {
    Statement(database.get(), "INSERT OR REPLACE INTO logins VALUES (?, ?)").Bind(login).Bind(account).Run();
}

// The ids are gathered before returning, so the caller can write to the store while going through
// them without a read still being open.
std::vector<std::int64_t> Store::AllAccounts() const {
    std::vector<std::int64_t> ids;
    for (Statement rows(database.get(), "SELECT id FROM accounts ORDER BY id"); rows.Next();)
        ids.push_back(rows.Number(0));
    return ids;
}

std::optional<std::string> Store::ReadPart(std::int64_t account, const std::string& name) const {
    Statement row(database.get(), "SELECT json FROM parts WHERE account = ? AND name = ?");
    return row.Bind(account).Bind(name).Next() ? std::optional(row.Text(0)) : std::nullopt;
}

// Account and name together are the key, so a newer text replaces the older one whole.
void Store::WritePart(std::int64_t account, const std::string& name, const std::string& json) {
    Statement(database.get(), "INSERT OR REPLACE INTO parts VALUES (?, ?, ?)")
        .Bind(account)
        .Bind(name)
        .Bind(json)
        .Run();
}

void Store::DeleteParts(std::int64_t account) {
    Statement(database.get(), "DELETE FROM parts WHERE account = ?").Bind(account).Run();
}

std::optional<std::string> Store::FindAnswer(const std::string& login, const std::string& requestId) const {
    Statement row(database.get(), "SELECT answer FROM answers WHERE login = ? AND request = ?");
    return row.Bind(login).Bind(requestId).Next() ? std::optional(row.Text(0)) : std::nullopt;
}

// The same request id for the same login can't be kept twice: the insert fails and throws, so
// callers look with FindAnswer first. Each new answer also clears old ones: number 6000 deletes
// all up to 1000, which leaves at most the latest 5000 across all logins.
void Store::KeepAnswer(const std::string& login, const std::string& requestId, const std::string& answer) {
    Statement(database.get(), "INSERT INTO answers (login, request, answer) VALUES (?, ?, ?)")
        .Bind(login)
        .Bind(requestId)
        .BindBlob(answer)
        .Run();
    // A request comes again within a minute or never.
    Statement(database.get(), "DELETE FROM answers WHERE number <= last_insert_rowid() - 5000").Run();
}

}
