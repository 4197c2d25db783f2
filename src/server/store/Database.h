#pragma once

#include <concepts>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace tolvex::server {

// The file can't be read or written. The request isn't the cause.
class StoreError : public std::runtime_error {
public:
    enum class Cause : std::uint8_t { Damaged, Full, NoRights, Newer, Other };

    StoreError(Cause cause, const std::string& message) : std::runtime_error(message), cause(cause) {}
    Cause Why() const { return cause; }

private:
    Cause cause;
};

struct Blob {
    std::string_view bytes;
};

// One SQLite file, for use on one thread.
//
//   for (auto rows = database.Query("SELECT Id, Name FROM things WHERE Size > ?", 3); rows.Next();)
//       Use(rows.Number(0), rows.Text(1));
class Database {
public:
    class Rows;

    explicit Database(const std::filesystem::path& file);
    ~Database();
    Database(const Database&) = delete;

    // Deletes a file together with those that SQLite makes beside it.
    static void Remove(const std::filesystem::path& file);

    template<class... Values>
    Rows Query(std::string_view text, const Values&... values);
    template<class... Values>
    void Run(std::string_view text, const Values&... values);

    // Runs `action` in a transaction, which is rolled back if it throws.
    void InTransaction(const std::function<void()>& action);
    // Whether the next commits wait until they are written to the disk, so that they survive a power cut.
    void WaitForDisk(bool waits);
    bool IsWaitingForDisk() const { return isWaitingForDisk; }
    std::int64_t LastId() const;
    // The number of rows changed since the file was opened, including those rolled back.
    std::int64_t ChangedRows() const;

    // `seal` runs at the end of each transaction that changes something, as part of it. After the commit, `hear` gets
    // all its changes, for Repeat. Without `hear`, nothing is recorded.
    struct Follower {
        std::function<void()> seal;
        std::function<void(std::string_view changes)> hear;
    };
    void Follow(Follower wanted) { follower = std::move(wanted); }
    // Applies changes that were recorded in another file with the same content. False if they don't fit; then nothing
    // changes. If a part of the content is missing, `leniently` applies what still fits.
    bool Repeat(std::string_view changes, bool leniently = false);

    // Calls `hear` after each commit with the number of pages in the log. Pass an empty function to stop it.
    void WhenWritten(std::function<void(int pages)> hear);

    // Aborts the running query. Any thread may call this.
    void Interrupt();

    bool IsEmpty();
    // The number of upgrades that the tables have had.
    int SchemaVersion();
    void SetSchemaVersion(int version);
    // Throws if the file is damaged, also within a text or blob. Reads the whole file.
    void Check();
    // The SQL condition for rows of this table with a text or blob that has lost a part. SQLite doesn't notice that.
    // Empty if the table has only short values.
    std::string DamageIn(const std::string& table);

private:
    struct Statement {
        sqlite3_stmt* prepared = nullptr;
        bool isUsed = false;
    };
    Statement& Prepare(std::string_view text);
    [[noreturn]] void Fail() const;

    sqlite3* connection = nullptr;
    bool isWaitingForDisk = true;
    std::function<void(int)> written;
    Follower follower;
    std::unordered_map<std::string, std::vector<std::unique_ptr<Statement>>> statements; // by text, for reuse
};

class Database::Rows {
public:
    Rows(Database& database, std::string_view text) : database(&database), statement(&database.Prepare(text)) {}
    Rows(Rows&& other) noexcept
        : database(other.database), statement(std::exchange(other.statement, nullptr)), bound(other.bound) {}
    Rows& operator=(Rows&&) = delete;
    ~Rows();

    Rows& Bind(std::nullptr_t);
    Rows& Bind(std::int64_t value);
    Rows& Bind(double value);
    Rows& Bind(std::string_view value);
    Rows& Bind(Blob value);
    template<std::integral T>
    Rows& Bind(T value) {
        return Bind(static_cast<std::int64_t>(value));
    }
    template<class T>
        requires std::is_enum_v<T>
    Rows& Bind(T value) {
        return Bind(static_cast<std::int64_t>(value));
    }
    template<class T>
    Rows& Bind(const std::optional<T>& value) {
        return value ? Bind(*value) : Bind(nullptr);
    }

    // Binds all values of the other query's current row.
    Rows& BindRow(const Rows& other);

    // False after the last row.
    bool Next();

    bool IsNull(int column) const;
    std::int64_t Number(int column) const;
    double Fraction(int column) const;
    std::string Text(int column) const; // for text and blobs

private:
    Database* database;
    Statement* statement;
    int bound = 0;
};

template<class... Values>
Database::Rows Database::Query(std::string_view text, const Values&... values) {
    Rows rows(*this, text);
    (rows.Bind(values), ...);
    return rows;
}

template<class... Values>
void Database::Run(std::string_view text, const Values&... values) {
    for (auto rows = Query(text, values...); rows.Next();) {
    }
}

}
