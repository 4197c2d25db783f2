#include "server/store/Store.h"

#include "base/core/DateTime.h"
#include "base/core/Format.h"
#include "server/store/Form.h"

namespace tolvex::server {

namespace {

// The main file with those that SQLite keeps beside it.
void PutAside(const std::filesystem::path& file, const std::string& newName) {
    for (const char* ending : {"", "-wal", "-shm"}) {
        const std::filesystem::path part = file.string() + ending;
        if (std::filesystem::exists(part)) std::filesystem::rename(part, file.parent_path() / (newName + ending));
    }
}

}

Store::Store(const std::filesystem::path& file) {
    try {
        Open(file);
    } catch (const StoreError& error) {
        if (error.Why() != StoreError::Cause::Damaged) throw;
        database.reset();
        damagedFile = file.filename().string() + ".damaged-" + Format("{0:yyyyMMdd-HHmmss}", DateTime::UtcNow());
        PutAside(file, damagedFile);
        Open(file);
    }
}

void Store::Open(const std::filesystem::path& file) {
    database = std::make_unique<Database>(file);
    database->Run("PRAGMA journal_mode = WAL");
    database->Run("PRAGMA synchronous = NORMAL");
    database->Run("PRAGMA cache_size = -65536"); // 64 MB: a world of ten thousand managers
    database->Check();
    wasEmpty = database->IsEmpty();
    BringUpToDate(*database, file);
    logKeeper = std::make_unique<LogKeeper>(*database, file);
}

std::optional<std::int64_t> Store::FindAccount(std::string_view login) {
    auto row = database->Query("SELECT account FROM logins WHERE login = ?", login);
    return row.Next() ? std::optional(row.Number(0)) : std::nullopt;
}

std::int64_t Store::AddAccount(std::string_view login, std::int32_t created) {
    database->Run("INSERT INTO managers (Created, LastSeen) VALUES (?1, ?1)", created);
    const std::int64_t id = database->LastId();
    LinkLogin(login, id);
    return id;
}

void Store::LinkLogin(std::string_view login, std::int64_t account) {
    database->Run("INSERT OR REPLACE INTO logins VALUES (?, ?)", login, account);
    haveLoginsChanged = true;
}

void Store::ForgetLogins(std::int64_t account) {
    database->Run("DELETE FROM answers WHERE login IN (SELECT login FROM logins WHERE account = ?)", account);
    database->Run("DELETE FROM logins WHERE account = ?", account);
    haveLoginsChanged = true;
}

std::vector<std::string> Store::LoginsOf(std::int64_t account) {
    std::vector<std::string> logins;
    for (auto rows = database->Query("SELECT login FROM logins WHERE account = ?", account); rows.Next();)
        logins.push_back(rows.Text(0));
    return logins;
}

std::optional<std::string> Store::ReadPart(std::int64_t account, std::string_view name) {
    auto row = database->Query("SELECT json FROM parts WHERE account = ? AND name = ?", account, name);
    return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
}

void Store::WritePart(std::int64_t account, std::string_view name, std::string_view json) {
    database->Run("INSERT OR REPLACE INTO parts VALUES (?, ?, ?)", account, name, json);
}

void Store::DeleteParts(std::int64_t account) {
    database->Run("DELETE FROM parts WHERE account = ?", account);
}

std::optional<std::string> Store::FindAnswer(std::string_view login, std::string_view requestId) {
    auto row = database->Query("SELECT answer FROM answers WHERE login = ? AND request = ?", login, requestId);
    return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
}

void Store::KeepAnswer(std::string_view login, std::string_view requestId, std::string_view answer) {
    database->Run("INSERT INTO answers (login, request, answer) VALUES (?, ?, ?)", login, requestId, Blob{answer});
    // A request comes again within a minute or never.
    database->Run("DELETE FROM answers WHERE number <= ?", database->LastId() - 5000);
}

}
