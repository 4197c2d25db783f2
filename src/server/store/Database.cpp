/*
 * Wraps one SQLite connection whose prepared statements are kept by their text for reuse. A query
 * takes a free statement, binds its values from left to right, steps through the rows and gives
 * the statement back when its Rows object ends. Failed steps and preparations become a StoreError,
 * whose cause comes from the connection's last error. InTransaction can record its changes as a
 * patchset, which Repeat applies to another file with the same content.
 */
#include "server/store/Database.h"

#include "base/core/Text.h"

#include <algorithm>
#define SQLITE_ENABLE_SESSION
#define SQLITE_ENABLE_PREUPDATE_HOOK
#include <sqlite3.h>

namespace tolvex::server {

namespace {

// In milliseconds. A backup or the copying of the log can hold the file for a moment.
constexpr int LongestLock = 10'000;

// Compares names without upper and lower case in all scripts. SQLite itself only does so for A to Z.
int CompareIgnoringCase(void*, int length, const void* text, int otherLength, const void* otherText) {
    // SQLite gives lengths in bytes and no terminating zeros, so the views need both.
    const std::string_view one(static_cast<const char*>(text), static_cast<std::size_t>(length));
    const std::string_view other(static_cast<const char*>(otherText), static_cast<std::size_t>(otherLength));
    // Indexes on NOCASE columns are sorted by this result. If the order changes, they must be
    // rebuilt, as SortNamesAnew does.
    return Text::ToLower(one).compare(Text::ToLower(other));
}

void Lower(sqlite3_context* context, int, sqlite3_value** values) {
    const auto* const text = reinterpret_cast<const char*>(sqlite3_value_text(values[0]));
    // An SQL NULL arrives as a null pointer, from which no string can be made.
    if (!text) return sqlite3_result_null(context);
    const std::string lower = Text::ToLower(text);
    // SQLITE_TRANSIENT makes SQLite copy the text before the local string ends.
    sqlite3_result_text(context, lower.data(), static_cast<int>(lower.size()), SQLITE_TRANSIENT);
}

// Where a disk has lost a part of a text, there are usually zeros, or bytes that are no UTF-8.
void IsText(sqlite3_context* context, int, sqlite3_value** values) {
    // The bytes are fetched before their number, because fetching can convert the value. An empty
    // value gives a null pointer.
    const auto* const bytes = static_cast<const char*>(sqlite3_value_blob(values[0]));
    const std::string_view text(bytes ? bytes : "", static_cast<std::size_t>(sqlite3_value_bytes(values[0])));
    // Plain ASCII needs no decoding. A zero fails this test and is then found by the search below,
    // so "a\0b" gives 0, while an empty text gives 1.
    const bool isAscii = std::ranges::all_of(text, [](unsigned char c) { return c > 0 && c < 0x80; });
    sqlite3_result_int(context, isAscii || (text.find('\0') == text.npos && Text::IsValid(text)) ? 1 : 0);
}

// Reads the connection's last error, so no other call on the connection may come between the
// failure and this one.
StoreError::Cause CauseOf(sqlite3* connection) {
    using enum StoreError::Cause;
    const int code = sqlite3_extended_errcode(connection);
    // Comes before the switch, where the low byte alone would be SQLITE_IOERR and lead to Other.
    if (code == SQLITE_IOERR_CORRUPTFS) return Damaged; // the disk can't read a part of the file any more
    // The low byte of an extended code is the general one: 1032 & 0xFF is 8, SQLITE_READONLY, and
    // gives NoRights.
    switch (code & 0xFF) {
    case SQLITE_CORRUPT:
    case SQLITE_NOTADB:
        return Damaged;
    case SQLITE_FULL:
        return Full;
    case SQLITE_READONLY:
    case SQLITE_CANTOPEN:
    case SQLITE_PERM:
        return NoRights;
    default:
        return Other;
    }
}

// Records all changes to a file during its own lifetime.
class Recording {
public:
    explicit Recording(sqlite3* connection) {
        // The null pointer in the second call attaches all tables, but SQLite's sessions skip
        // those without a declared primary key.
        if (sqlite3session_create(connection, "main", &session) != SQLITE_OK ||
            sqlite3session_attach(session, nullptr) != SQLITE_OK)
            throw StoreError(StoreError::Cause::Other, "Changes of the server's store cannot be recorded.");
    }
    ~Recording() { sqlite3session_delete(session); }
    Recording(const Recording&) = delete;

    // For an update, a patchset holds only the key and the new values, and for a deletion only the
    // key. It is smaller than a full changeset but can't be undone.
    std::string Changes() const {
        int size = 0;
        void* bytes = nullptr;
        if (sqlite3session_patchset(session, &size, &bytes) != SQLITE_OK)
            throw StoreError(StoreError::Cause::Other, "Changes of the server's store cannot be recorded.");
        std::string changes(static_cast<const char*>(bytes), static_cast<std::size_t>(size));
        sqlite3_free(bytes);
        return changes;
    }

private:
    sqlite3_session* session = nullptr;
};

// Inserts a lost row if the change contains all its values, as changes of a player's wallet or gym do.
void BringBack(sqlite3* connection, sqlite3_changeset_iter* change) {
    const char* table = nullptr;
    int columns = 0;
    int operation = 0;
    sqlite3changeset_op(change, &table, &columns, &operation, nullptr);
    // A deletion already has what it wants if the row is missing.
    if (operation != SQLITE_UPDATE) return;
    std::vector<sqlite3_value*> values(static_cast<std::size_t>(columns));
    std::string places;
    for (int column = 0; sqlite3_value * &value : values) {
        sqlite3changeset_new(change, column, &value);
        if (!value) sqlite3changeset_old(change, column, &value); // the key
        // This column wasn't changed, so its value is unknown and the row can't be made whole.
        if (!value) return;
        // Also moves on to the next column. Three columns give "?, ?, ?".
        places += ++column == 1 ? "?" : ", ?";
    }
    sqlite3_stmt* insert = nullptr;
    const std::string text = "INSERT INTO " + std::string(table) + " VALUES (" + places + ")";
    sqlite3_prepare_v2(connection, text.c_str(), -1, &insert, nullptr);
    for (int place = 0; const sqlite3_value* value : values)
        sqlite3_bind_value(insert, ++place, value);
    sqlite3_step(insert);
    sqlite3_finalize(insert);
}

}

// SQLite accepts the setting below only before its first use, so a static sets it once, ahead of
// the first connection. The collation and functions belong to this connection alone and must be
// registered on each one.
Database::Database(const std::filesystem::path& file) {
    // Otherwise all threads count their memory under one lock. Players then wait for the backup's slow thread to
    // release it.
    [[maybe_unused]] static const int counting = sqlite3_config(SQLITE_CONFIG_MEMSTATUS, 0);
    const int result = sqlite3_open(file.c_str(), &connection);
    if (result != SQLITE_OK) {
        // The message belongs to the connection, so it is copied before closing. No destructor
        // runs when a constructor throws, hence the closing here.
        const StoreError failure(CauseOf(connection), file.string() + ": " + sqlite3_errmsg(connection));
        sqlite3_close(connection);
        throw failure;
    }
    sqlite3_extended_result_codes(connection, 1);
    sqlite3_busy_timeout(connection, LongestLock);
    // Takes the name of SQLite's own collation, so columns declared with COLLATE NOCASE use this
    // one.
    sqlite3_create_collation(connection, "NOCASE", SQLITE_UTF8, nullptr, &CompareIgnoringCase);
    sqlite3_create_function(connection, "lower", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, &Lower, nullptr,
                            nullptr);
    sqlite3_create_function(connection, "is_text", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, &IsText, nullptr,
                            nullptr);
}

Database::~Database() {
    // SQLite refuses to close a connection that still has statements. No Rows object may outlive
    // the database.
    for (const auto& [text, prepared] : statements)
        for (const auto& statement : prepared)
            sqlite3_finalize(statement->prepared);
    sqlite3_close(connection);
}

void Database::Remove(const std::filesystem::path& file) {
    std::error_code ignored;
    // A log left behind could be taken for that of a new file with the same name.
    for (const char* ending : {"", "-journal", "-wal", "-shm"})
        std::filesystem::remove(file.string() + ending, ignored);
}

void Database::Fail() const {
    throw StoreError(CauseOf(connection), std::string("The server's store: ") + sqlite3_errmsg(connection));
}

// Two open queries with the same text get two statements. The reference stays valid when the list
// grows, because only the pointers move.
Database::Statement& Database::Prepare(std::string_view text) {
    // Texts stay here until the database is closed, so changing values belong in parameters and
    // not in the text.
    auto& prepared = statements[std::string(text)];
    const auto free = std::ranges::find_if(prepared, [](const auto& statement) { return !statement->isUsed; });
    if (free != prepared.end()) return (*free)->isUsed = true, **free;
    auto made = std::make_unique<Statement>();
    if (sqlite3_prepare_v2(connection, text.data(), static_cast<int>(text.size()), &made->prepared, nullptr) !=
        SQLITE_OK)
        Fail();
    made->isUsed = true;
    return *prepared.emplace_back(std::move(made));
}

void Database::InTransaction(const std::function<void()>& action) {
    // Takes the write lock at once, so waiting for another writer happens here and not in the
    // middle of the action. Transactions can't be nested.
    Run("BEGIN IMMEDIATE");
    std::string changes;
    try {
        const std::int64_t before = ChangedRows();
        std::optional<Recording> recording;
        if (follower.hear) recording.emplace(connection);
        action();
        // Runs before the changes are collected, so what `seal` writes is also among them.
        if (follower.seal && ChangedRows() != before) follower.seal();
        // Collected before the commit, so a failure here still rolls everything back.
        if (recording && ChangedRows() != before) changes = recording->Changes();
        recording.reset();
        Run("COMMIT");
    } catch (...) {
        // On a full disk, SQLite has already rolled back.
        if (!sqlite3_get_autocommit(connection)) Run("ROLLBACK");
        throw;
    }
    // Outside the try block, because a commit can't be rolled back if `hear` throws.
    if (!changes.empty()) follower.hear(changes);
}

// Call this outside a transaction, since SQLite refuses to change the setting within one.
void Database::WaitForDisk(bool waits) {
    if (waits == isWaitingForDisk) return;
    // Run reuses prepared statements, but SQLite executes this one only while preparing it.
    if (sqlite3_exec(connection, waits ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL", nullptr, nullptr,
                     nullptr) != SQLITE_OK)
        Fail();
    isWaitingForDisk = waits;
}

bool Database::Repeat(std::string_view changes, bool leniently) {
    // One conflict is enough to undo the whole patchset.
    const auto refuse = [](void*, int, sqlite3_changeset_iter*) { return SQLITE_CHANGESET_ABORT; };
    const auto accept = [](void* connection, int conflict, sqlite3_changeset_iter* change) {
        if (conflict == SQLITE_CHANGESET_NOTFOUND) BringBack(static_cast<sqlite3*>(connection), change);
        // SQLite allows a replacement only for certain conflicts. Here it is used when an inserted
        // row's key already exists; other conflicts skip the change.
        return conflict == SQLITE_CHANGESET_CONFLICT ? SQLITE_CHANGESET_REPLACE : SQLITE_CHANGESET_OMIT;
    };
    return sqlite3changeset_apply(connection, static_cast<int>(changes.size()), const_cast<char*>(changes.data()),
                                  nullptr, leniently ? +accept : +refuse, connection) == SQLITE_OK;
}

// The interrupted step fails, so Next throws a StoreError with the cause Other.
void Database::Interrupt() {
    sqlite3_interrupt(connection);
}

void Database::WhenWritten(std::function<void(int pages)> hear) {
    written = std::move(hear);
    const auto tell = [](void* self, sqlite3*, const char*, int pages) {
        static_cast<Database*>(self)->written(pages);
        return SQLITE_OK;
    };
    // Replaces SQLite's own hook, which would copy a long log into the main file at once.
    sqlite3_wal_hook(connection, written ? tell : nullptr, this);
}

std::int64_t Database::LastId() const {
    return sqlite3_last_insert_rowid(connection);
}

std::int64_t Database::ChangedRows() const {
    return sqlite3_total_changes64(connection);
}

bool Database::IsEmpty() {
    return !Query("SELECT 1 FROM sqlite_master").Next();
}

int Database::SchemaVersion() {
    auto row = Query("PRAGMA user_version");
    return row.Next() ? static_cast<int>(row.Number(0)) : 0;
}

void Database::SetSchemaVersion(int version) {
    Run("PRAGMA user_version = " + std::to_string(version));
}

void Database::Check() {
    auto found = Query("PRAGMA quick_check(1)");
    if (found.Next() && found.Text(0) != "ok") throw StoreError(StoreError::Cause::Damaged, found.Text(0));
    std::vector<std::string> tables;
    for (auto made = Query("SELECT name FROM sqlite_master WHERE type = 'table'"); made.Next();)
        tables.push_back(made.Text(0));
    for (const std::string& table : tables) {
        const std::string damage = DamageIn(table);
        // Stops at the first damaged row, but an intact table is read to its end.
        if (!damage.empty() && Query("SELECT 1 FROM " + table + " WHERE " + damage).Next())
            throw StoreError(StoreError::Cause::Damaged, "A part of the table " + table + " cannot be read.");
    }
}

std::string Database::DamageIn(const std::string& table) {
    auto columns = Query("SELECT name FROM pragma_table_info(?) WHERE name IN ('json', 'Rest', 'Packed')", table);
    if (!columns.Next()) return "";
    const std::string column = columns.Text(0);
    // Compressed data never has as many zeros.
    if (column == "Packed") return "instr(Packed, zeroblob(64))";
    // One function looks at the structure and the other at the bytes. For fighters this gives
    // "(NOT json_valid(Rest) OR NOT is_text(Rest))".
    return "(NOT json_valid(" + column + ") OR NOT is_text(" + column + "))";
}

Database::Rows::~Rows() {
    // Rows that were moved from no longer own a statement.
    if (!statement) return;
    sqlite3_reset(statement->prepared);
    // A reset keeps the bound values, and the next user of the statement would inherit them.
    sqlite3_clear_bindings(statement->prepared);
    statement->isUsed = false;
}

// Parameters count from 1 and `bound` starts at 0, so it grows before use.
Database::Rows& Database::Rows::Bind(std::nullptr_t) {
    return sqlite3_bind_null(statement->prepared, ++bound), *this;
}
Database::Rows& Database::Rows::Bind(std::int64_t value) {
    return sqlite3_bind_int64(statement->prepared, ++bound, value), *this;
}
Database::Rows& Database::Rows::Bind(double value) {
    return sqlite3_bind_double(statement->prepared, ++bound, value), *this;
}
Database::Rows& Database::Rows::Bind(std::string_view value) {
    // A null pointer would bind NULL instead of an empty text.
    return sqlite3_bind_text(statement->prepared, ++bound, value.empty() ? "" : value.data(),
                             static_cast<int>(value.size()), SQLITE_TRANSIENT),
           *this;
}
Database::Rows& Database::Rows::Bind(Blob value) {
    return sqlite3_bind_blob(statement->prepared, ++bound, value.bytes.data(), static_cast<int>(value.bytes.size()),
                             SQLITE_TRANSIENT),
           *this;
}

Database::Rows& Database::Rows::BindRow(const Rows& other) {
    // Columns count from 0. After two bound values, column 0 goes to the third parameter.
    for (int column = 0; column < sqlite3_column_count(other.statement->prepared); ++column)
        sqlite3_bind_value(statement->prepared, ++bound, sqlite3_column_value(other.statement->prepared, column));
    return *this;
}

// Don't call this again after false, as SQLite would start the query anew.
bool Database::Rows::Next() {
    const int result = sqlite3_step(statement->prepared);
    if (result != SQLITE_ROW && result != SQLITE_DONE) database->Fail();
    return result == SQLITE_ROW;
}

// The other getters turn NULL into 0 or an empty text, so only this one can tell them apart.
bool Database::Rows::IsNull(int column) const {
    return sqlite3_column_type(statement->prepared, column) == SQLITE_NULL;
}
std::int64_t Database::Rows::Number(int column) const {
    return sqlite3_column_int64(statement->prepared, column);
}
double Database::Rows::Fraction(int column) const {
    return sqlite3_column_double(statement->prepared, column);
}
std::string Database::Rows::Text(int column) const {
    const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement->prepared, column));
    return {bytes ? bytes : "", static_cast<std::size_t>(sqlite3_column_bytes(statement->prepared, column))};
}

}
