#include "server/store/Store.h"

#include "base/core/DateTime.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "server/store/Migrations.h"
#include "server/store/Rescue.h"

#include <algorithm>
#include <fstream>
#include <map>

namespace tolvex::server {

namespace {

// Renames the main file and SQLite's files beside it. The main file is the last, so that it shows that all are renamed.
void PutAside(const std::filesystem::path& file, const std::string& newName) {
    for (const char* ending : {"-wal", "-shm", ""}) {
        const std::filesystem::path part = file.string() + ending;
        if (std::filesystem::exists(part)) std::filesystem::rename(part, file.parent_path() / (newName + ending));
    }
}

// The suffix for the names of damaged files. It is always new, so that no earlier file is replaced, even in the same
// second.
std::string NewEnding(const std::filesystem::path& folder) {
    const std::string time = Format("{0:yyyyMMdd-HHmmss}", DateTime::UtcNow());
    std::string ending = time;
    const auto isTaken = [&](const std::filesystem::directory_entry& entry) {
        return entry.path().filename().string().find(ending) != std::string::npos;
    };
    for (int i = 2; std::ranges::any_of(std::filesystem::directory_iterator(folder), isTaken); ++i)
        ending = time + "-" + std::to_string(i);
    return ending;
}

// Everything that was put aside, by time, the oldest first.
std::map<std::string, std::vector<std::filesystem::path>> PutAsideIn(const std::filesystem::path& folder) {
    constexpr std::size_t lengthOfTime = 15; // like "20260601-120000"
    std::map<std::string, std::vector<std::filesystem::path>> found;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string name = entry.path().filename();
        for (const std::string_view kind : {".damaged-", ".unsaved-"})
            if (const auto place = name.find(kind); place != name.npos)
                found[name.substr(place + kind.size(), lengthOfTime)].push_back(entry.path());
    }
    return found;
}

// Keeps damaged files only from the last two times, and fewer while the disk has too little room for a new backup.
void RemoveOldDamaged(const std::filesystem::path& file, std::size_t least) {
    constexpr std::size_t most = 2;
    auto found = PutAsideIn(file.parent_path());
    while (found.size() > most || (found.size() > least && !Backup::HasRoom(file))) {
        std::error_code ignored;
        for (const std::filesystem::path& old : found.begin()->second)
            std::filesystem::remove_all(old, ignored);
        found.erase(found.begin());
    }
}

// The server's time when it last wrote to this file; the earliest possible time if that can't be read.
DateTime TimeIn(const std::filesystem::path& file) {
    try {
        Database database(file);
        auto row = database.Query("SELECT Reached FROM clock");
        return {row.Next() ? row.Number(0) : 0, DateTimeKind::Utc};
    } catch (const StoreError&) {
        return {0, DateTimeKind::Utc};
    }
}

// This file marks a store that the next start must not open. During a repair, it contains the damaged file's new name.
std::filesystem::path Mark(const std::filesystem::path& file) {
    return file.string() + ".distrusted";
}

// Older versions created files that every user of the machine could read.
void KeepPrivate(const std::filesystem::path& file) {
    using enum std::filesystem::perms;
    std::error_code isMissing;
    for (const char* ending : {"", "-wal", "-shm"})
        std::filesystem::permissions(file.string() + ending, owner_read | owner_write, isMissing);
}

}

Store::Store(const std::filesystem::path& place) : file(place) {
    try {
        if (std::filesystem::exists(Mark(file)))
            throw StoreError(StoreError::Cause::Damaged, file.string() + " has to be repaired.");
        Open();
    } catch (const StoreError& error) {
        if (error.Why() != StoreError::Cause::Damaged) throw;
        Close();
        Recover();
    }
    // Nobody needs a damaged file of which nothing is lost.
    RemoveOldDamaged(file, restoredTo && lost.empty() ? 0 : 1);
}

void Store::Close() {
    backup.reset();
    logKeeper.reset();
    database.reset();
}

void Store::Recover() {
    const std::filesystem::path folder = file.parent_path();
    const std::string prefix = file.filename().string() + ".damaged-";
    const std::string unsaved = file.filename().string() + ".unsaved-";
    // If the last server ended during a repair, this one begins it again with the same files.
    std::string newName = Files::Read(Mark(file)).value_or("");
    const bool hasBegun = newName.starts_with(prefix);
    RemoveOldDamaged(file, hasBegun ? 1 : 0); // the repair needs room, too
    if (!hasBegun) newName = prefix + NewEnding(folder);
    const std::string time = newName.substr(prefix.size());
    Files::Write(Mark(file), newName);
    const std::filesystem::path damaged = folder / newName;
    // Even without the main file: SQLite would apply a log that is left over to the restored file.
    PutAside(file, std::filesystem::exists(damaged) ? unsaved + time : newName);
    if (hasBegun) Backup::TakeBack(file, time);
    if (std::filesystem::exists(damaged)) damagedFile = newName;

    const bool isRestored = Backup::Restore(file);
    bool isSaved = isRestored;
    // If the disk was full, the backup may be too old.
    const TimeSpan tolerable = TimeSpan::FromMinutes(10);
    if (!isRestored || (!damagedFile.empty() && TimeIn(damaged) > TimeIn(file) + tolerable)) {
        std::vector<std::filesystem::path> files = Backup::Copies(file);
        if (!damagedFile.empty()) files.insert(files.begin(), damaged);
        if (auto missing = Rescue(files, file)) {
            isSaved = true;
            lost = std::move(*missing);
        }
    }
    if (!isRestored) Backup::PutAside(file, time);
    try {
        Open();
    } catch (const StoreError& error) {
        if (!isSaved || error.Why() != StoreError::Cause::Damaged) throw;
        Close();
        PutAside(file, unsaved + time);
        Backup::PutAside(file, time);
        isSaved = false;
        lost.clear();
        Open();
    }
    if (lost.empty()) EndRepair();
    if (!isSaved) return;
    restoredTo = TimeIn(file);
    database->Run("INSERT OR IGNORE INTO clock VALUES (1, 0, 0, 0, 0)"); // this row may be lost
}

void Store::Open() {
    const auto newest = Backup::Newest(file);
    if (newest && !std::filesystem::exists(file))
        throw StoreError(StoreError::Cause::Damaged, file.string() + " has to be made again.");
    KeepPrivate(file);
    database = std::make_unique<Database>(file);
    database->Run("PRAGMA journal_mode = WAL");
    database->WaitForDisk(false);
    database->Run("PRAGMA cache_size = -65536"); // 64 MB: enough for a world of ten thousand managers
    Database(file).Check();                      // on its own connection, which keeps none of the queries
    wasEmpty = database->IsEmpty();
    if (newest && Backup::CountIn(*database).value_or(-1) < *newest) Backup::CatchUp(*database, file);
    BringUpToDate(*database, file);
    logKeeper = std::make_unique<LogKeeper>(*database, file);
    backup = std::make_unique<Backup>(*database, file);
}

void Store::Distrust() const {
    std::ofstream(Mark(file)) << "The server found it damaged.\n";
}

void Store::EndRepair() const {
    std::filesystem::remove(Mark(file));
}

std::optional<std::int64_t> Store::FindAccount(std::string_view login) {
    auto row = database->Query("SELECT account FROM logins WHERE login = ?", KeptLogin::DigestOf(login));
    return row.Next() ? std::optional(row.Number(0)) : std::nullopt;
}

std::int64_t Store::AddAccount(std::string_view login, std::int32_t created) {
    database->Run("INSERT INTO managers (Created, LastSeen) VALUES (?1, ?1)", created);
    const std::int64_t id = database->LastId();
    LinkLogin(login, id);
    return id;
}

void Store::LinkLogin(std::string_view login, std::int64_t account) {
    const KeptLogin kept = KeptLogin::Of(login);
    database->Run("INSERT OR REPLACE INTO logins VALUES (?, ?, ?, ?)", kept.digest, account, kept.kind, kept.start);
    haveLoginsChanged = true;
}

void Store::ForgetLogins(std::int64_t account) {
    database->Run("DELETE FROM answers WHERE login IN (SELECT login FROM logins WHERE account = ?)", account);
    database->Run("DELETE FROM logins WHERE account = ?", account);
    haveLoginsChanged = true;
}

std::vector<KeptLogin> Store::LoginsOf(std::int64_t account) {
    std::vector<KeptLogin> logins;
    for (auto rows = database->Query("SELECT login, kind, start FROM logins WHERE account = ?", account); rows.Next();)
        logins.push_back({rows.Text(0), static_cast<LoginInfoKind>(rows.Number(1)), rows.Text(2)});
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
    auto row = database->Query("SELECT answer FROM answers WHERE login = ? AND request = ?", KeptLogin::DigestOf(login),
                               requestId);
    return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
}

void Store::KeepAnswer(std::string_view login, std::string_view requestId, std::string_view answer) {
    database->Run("INSERT INTO answers (login, request, answer) VALUES (?, ?, ?)", KeptLogin::DigestOf(login),
                  requestId, Blob{answer});
    // Clients only repeat a request within a few minutes.
    database->Run("DELETE FROM answers WHERE number <= ?", database->LastId() - 5000);
}

}
