/*
 * Keeps all preferences in a map and mirrors each change to an SQLite table. The getters read only
 * the map, while Set and the delete methods also pass a statement to Run. Open fills the map
 * through Read and decides whether the store stays open. Without a store, Run does nothing and the
 * map alone holds the values. Open should come before the first change, since Read clears the map.
 */
#include "base/engine/Preferences.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <sqlite3.h>
#include <vector>

namespace tolvex {

namespace {

using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

// The returned pointer finalizes the statement when it goes out of scope, also after an exception.
// SQLite would refuse to close the store while a statement is left.
Statement Prepare(sqlite3* store, const char* text) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(store, text, -1, &statement, nullptr) != SQLITE_OK)
        throw std::runtime_error(std::string("The preference store could not run a statement: ") +
                                 sqlite3_errmsg(store));
    return {statement, sqlite3_finalize};
}

// A NULL column gives a null pointer and a length of 0, so the text is empty. The explicit length
// keeps zero bytes inside a text.
std::string TextOf(sqlite3_stmt* row, int column) {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
    return {text ? text : "", static_cast<std::size_t>(sqlite3_column_bytes(row, column))};
}

// Errors are ignored because the files may not exist yet. The endings are those of the files that
// SQLite keeps beside the store in WAL mode.
void MakeWritable(const std::filesystem::path& file) {
    std::error_code ignored;
    for (const char* ending : {"", "-wal", "-shm"})
        std::filesystem::permissions(file.string() + ending,
                                     std::filesystem::perms::owner_read | std::filesystem::perms::owner_write, ignored);
}

}

Preferences& Preferences::Get() {
    return Process::Get<Preferences>();
}

// Makes up to three attempts: read and write, the same with a new file if the old one is damaged,
// and finally read only. If the last one fails too, the program still runs, with the values in
// memory.
void Preferences::Open(const std::filesystem::path& file) {
    int reason = SQLITE_OK;
    const auto tryRead = [&](Changes changes) {
        try {
            Read(file, changes);
            return true;
        } catch (const std::exception& error) {
            // Must be read before the reset below closes the store.
            reason = sqlite3_errcode(store.get());
            Log::ex("The preferences cannot be used.", error, LogGroup::Storage);
            store.reset();
            return false;
        }
    };
    if (tryRead(Changes::AreKept)) return;
    // Other errors, such as a locked file or a full disk, say nothing about the content, so the
    // file stays in place.
    if (reason == SQLITE_CORRUPT || reason == SQLITE_NOTADB) {
        // Keep the damaged file for analysis. Its journal would damage the new file, too.
        std::error_code ignored;
        std::filesystem::rename(file, file.string() + ".damaged", ignored);
        for (const char* journal : {"-wal", "-shm"})
            std::filesystem::remove(file.string() + journal, ignored);
        if (tryRead(Changes::AreKept)) return;
    }
    // The disk is full, or the folder or file isn't writable.
    tryRead(Changes::AreNotKept);
    // The values are in the map by now. Without a store, later changes stay in memory and cause no
    // write errors.
    store.reset();
}

void Preferences::Read(const std::filesystem::path& file, Changes changes) {
    sqlite3* opened = nullptr;
    // A read-only file must be opened without creating files beside it.
    const std::string place = changes == Changes::AreKept ? file.string() : "file:" + file.string() + "?immutable=1";
    const int flags = changes == Changes::AreKept ? SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE
                                                  : SQLITE_OPEN_READONLY | SQLITE_OPEN_URI;
    if (changes == Changes::AreKept) MakeWritable(file);
    const int opening = sqlite3_open_v2(place.c_str(), &opened, flags, nullptr);
    // Owns the handle before the check, because SQLite usually returns one even if opening fails.
    // It must be closed, and Open reads the error code from it.
    store.reset(opened, sqlite3_close);
    if (opening != SQLITE_OK) throw std::runtime_error("The preference store " + file.string() + " cannot be opened.");
    if (changes == Changes::AreKept) {
        MakeWritable(file); // and readable only for the player
        // Waits up to a second if another connection holds a lock.
        sqlite3_busy_timeout(opened, 1000);
        Run("PRAGMA journal_mode = WAL");
        // In WAL mode this still keeps committed changes if the process is killed. Only a power
        // failure or system crash can lose the latest ones.
        Run("PRAGMA synchronous = NORMAL");
        Run("CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    }

    // A failed earlier attempt may have left some values.
    values.clear();
    const Statement rows = Prepare(store.get(), "SELECT key, value FROM preferences");
    int result = sqlite3_step(rows.get());
    for (; result == SQLITE_ROW; result = sqlite3_step(rows.get())) {
        Value& value = values[TextOf(rows.get(), 0)];
        // The value column has no declared type, so SQLite keeps the type that was bound. A float
        // of 2 comes back as a float, and GetFloat finds it.
        switch (sqlite3_column_type(rows.get(), 1)) {
        case SQLITE_INTEGER:
            value = sqlite3_column_int(rows.get(), 1);
            break;
        case SQLITE_FLOAT:
            value = static_cast<float>(sqlite3_column_double(rows.get(), 1));
            break;
        default:
            value = TextOf(rows.get(), 1);
        }
    }
    // The loop also ends on an error, and a partly read store must not pass as complete.
    if (result != SQLITE_DONE)
        throw std::runtime_error(std::string("The preference store cannot be read: ") + sqlite3_errmsg(store.get()));
}

// Types are not converted: a value saved with SetFloat gives otherwise here, just like a missing
// key.
std::int32_t Preferences::GetInt(const std::string& key, std::int32_t otherwise) const {
    const auto found = values.find(key);
    const auto* value = found == values.end() ? nullptr : std::get_if<std::int32_t>(&found->second);
    return value ? *value : otherwise;
}

float Preferences::GetFloat(const std::string& key, float otherwise) const {
    const auto found = values.find(key);
    const auto* value = found == values.end() ? nullptr : std::get_if<float>(&found->second);
    return value ? *value : otherwise;
}

std::string Preferences::GetText(const std::string& key, const std::string& otherwise) const {
    const auto found = values.find(key);
    const auto* value = found == values.end() ? nullptr : std::get_if<std::string>(&found->second);
    return value ? *value : otherwise;
}

void Preferences::Set(const std::string& key, Value value) {
    const auto found = values.find(key);
    // Saves a disk write. The comparison includes the type, so replacing the integer 1 with the
    // float 1 is still written.
    if (found != values.end() && found->second == value) return;
    // Comes before the move below, which would leave nothing to bind. If preparing throws, the map
    // keeps the old value.
    Run("INSERT OR REPLACE INTO preferences VALUES (?, ?)", &key, &value);
    values[key] = std::move(value);
}

void Preferences::Delete(const std::string& key) {
    if (values.erase(key)) Run("DELETE FROM preferences WHERE key = ?", &key);
}

void Preferences::DeleteAll() {
    values.clear();
    Run("DELETE FROM preferences");
}

void Preferences::DeleteEnding(std::string_view ending) {
    // Delete erases from the map, which would invalidate the iterator of a loop over it, so the
    // keys are collected first.
    std::vector<std::string> keys;
    for (const auto& [key, value] : values)
        if (key.ends_with(ending)) keys.push_back(key);
    for (const std::string& key : keys)
        Delete(key);
}

// The key is bound to the first placeholder and the value to the second. A statement that cannot
// be prepared throws, which makes Open try its next way, but a failed step is only logged.
void Preferences::Run(const char* text, const std::string* key, const Value* value) {
    if (!store) return;
    const Statement statement = Prepare(store.get(), text);
    if (key) sqlite3_bind_text(statement.get(), 1, key->data(), static_cast<int>(key->size()), SQLITE_TRANSIENT);
    if (value) {
        if (const auto* number = std::get_if<std::int32_t>(value))
            sqlite3_bind_int(statement.get(), 2, *number);
        else if (const auto* real = std::get_if<float>(value))
            sqlite3_bind_double(statement.get(), 2, *real);
        else {
            const auto& words = std::get<std::string>(*value);
            sqlite3_bind_text(statement.get(), 2, words.data(), static_cast<int>(words.size()), SQLITE_TRANSIENT);
        }
    }
    const int result = sqlite3_step(statement.get());
    if (result != SQLITE_DONE && result != SQLITE_ROW)
        Log::e(std::string("The preference store cannot write: ") + sqlite3_errmsg(store.get()), LogGroup::Storage);
}

}
