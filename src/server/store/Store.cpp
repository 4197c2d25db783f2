#include "server/store/Store.h"

#include "base/core/Base64.h"
#include "base/core/CustomDate.h"
#include "base/core/DateTime.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Hashing.h"
#include "base/core/Json.h"
#include "base/core/Seconds.h"
#include "base/core/Text.h"
#include "server/store/Migrations.h"
#include "server/store/TableList.h"

#include <algorithm>
#include <fstream>
#include <iostream>
#include <map>

namespace tolvex::server {

namespace {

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

// A disk that loses a file may keep its name.
bool IsEmptyOrMissing(const std::filesystem::path& file) {
    std::error_code isMissing;
    return std::filesystem::file_size(file, isMissing) == 0 || isMissing;
}

// The last time at which anything happened in this world. A damaged clock may have been replaced by an older one.
DateTime LastTime(Database& database) {
    auto row = database.Query("SELECT Reached, (SELECT max(LastSeen) FROM managers WHERE NOT IsMadeUp) FROM clock");
    row.Next();
    return std::max(DateTime(row.Number(0), DateTimeKind::Utc),
                    CustomDate::ToDateTime(static_cast<std::int32_t>(row.Number(1))));
}

// This file marks a store that the next start must not open.
std::filesystem::path Mark(const std::filesystem::path& file) {
    return file.string() + ".distrusted";
}

// A store that a repair has completed, but that doesn't have the damaged one's name yet.
std::filesystem::path Repaired(const std::filesystem::path& file) {
    return file.string() + ".repaired";
}

// This file lies beside the store from a repair until a server has started with it, so that the player hears of the
// repair. It is empty if the world was restored, and names the damaged file if a new world begins.
std::filesystem::path Note(const std::filesystem::path& file) {
    return file.string() + ".restored";
}

// Older versions created files that every user of the machine could read.
void KeepPrivate(const std::filesystem::path& file) {
    using enum std::filesystem::perms;
    std::error_code isMissing;
    for (const char* ending : {"", "-wal", "-shm"})
        std::filesystem::permissions(file.string() + ending, owner_read | owner_write, isMissing);
}

}

Store::Store(const std::filesystem::path& place, RepairProgress hear) : file(place) {
    progress = [hear = std::move(hear), last = -1](int percent) mutable {
        if (hear && percent > last) hear(last = percent);
    };
    TakeRepaired(); // if the last server has ended in the meantime
    try {
        if (std::filesystem::exists(Mark(file)))
            throw StoreError(StoreError::Cause::Damaged, file.string() + " has to be repaired.");
        Open();
    } catch (const StoreError& error) {
        if (error.Why() != StoreError::Cause::Damaged) throw;
        Close();
        Repair();
    }
    // Nobody needs a damaged file of which nothing is lost.
    RemoveOldDamaged(file, restoredTo && lost.empty() ? 0 : 1);
}

void Store::Close() {
    backup.reset();
    logKeeper.reset();
    database.reset();
    lost.clear();
}

// The damaged store keeps its place until the repaired one is complete. So the server may end at any moment, and the
// next one repairs the store again.
void Store::Repair() {
    progress(0);
    RemoveOldDamaged(file, 0); // the repair needs room, too
    const std::filesystem::path made = file.string() + ".new";
    if (Rescue(file, made, progress)) {
        Files::Sync(made);
        std::filesystem::rename(made, Repaired(file));
        TakeRepaired();
        progress(90);
        try {
            return Open();
        } catch (const StoreError& error) {
            if (error.Why() != StoreError::Cause::Damaged) throw;
            Close(); // then nothing can be saved
        }
    }
    // The store last: as long as it is there, the next server tries again.
    const std::string ending = NewEnding(file.parent_path());
    const std::string backupsName = Backup::PutAside(file, ending);
    PutAside(ending);
    if (damagedFile.empty()) damagedFile = backupsName;
    std::ofstream(Note(file)) << damagedFile;
    std::filesystem::remove(Mark(file));
    Open();
}

void Store::TakeRepaired() {
    if (!std::filesystem::exists(Repaired(file))) return;
    PutAside(NewEnding(file.parent_path()));
    std::filesystem::remove(Mark(file));
    std::ofstream(Note(file)).close();
    std::filesystem::rename(Repaired(file), file);
    Files::Sync(file.parent_path());
}

// Renames the store, and SQLite's files beside it: SQLite would apply a log that is left over to the next store.
void Store::PutAside(const std::string& ending) {
    const std::string newName = file.filename().string() + ".damaged-" + ending;
    if (std::filesystem::exists(file) && damagedFile.empty()) damagedFile = newName;
    for (const char* part : {"", "-wal", "-shm"})
        if (std::filesystem::exists(file.string() + part))
            std::filesystem::rename(file.string() + part, file.parent_path() / (newName + part));
    std::filesystem::remove(TableList::Of(file));
}

void Store::Open() {
    if (IsEmptyOrMissing(file) && Backup::Exists(file))
        throw StoreError(StoreError::Cause::Damaged, file.string() + " is missing.");
    KeepPrivate(file);
    database = std::make_unique<Database>(file);
    database->Run("PRAGMA journal_mode = WAL");
    database->WaitForDisk(false);
    database->Run("PRAGMA cache_size = -65536"); // 64 MB: enough for a world of ten thousand managers
    Database(file).Check();                      // on its own connection, which keeps none of the queries
    if (const auto newest = Backup::Newest(file); newest && Backup::CountIn(*database).value_or(-1) < *newest)
        Backup::CatchUp(*database, file);
    BringUpToDate(*database, file);
    database->Run("INSERT OR IGNORE INTO clock VALUES (1, 0, 0, 0, 0)"); // a repair may have lost this row
    for (const Json& word : Json::Parse(ReadPart(0, LostWords).value_or("[]")).Elements())
        lost.insert(word.AsText());
    // The first server of a new world may have ended before there was anything in it.
    wasEmpty = lost.empty() && !database->Query("SELECT 1 FROM managers").Next();
    const auto note = Files::Read(Note(file));
    if (note && !note->empty())
        damagedFile = *note;
    else if (note || !lost.empty())
        restoredTo = LastTime(*database);
    try {
        TableList::Keep(file);
    } catch (const StoreError& error) {
        std::cerr << error.what() << '\n'; // a full disk
    }
    logKeeper = std::make_unique<LogKeeper>(*database, file);
    backup = std::make_unique<Backup>(*database, file);
}

void Store::Distrust() const {
    std::ofstream(Mark(file)) << "The server found it damaged.\n";
}

void Store::EndRepair() {
    std::filesystem::remove(Note(file));
    if (lost.empty()) return;
    database->InTransaction([&] { database->Run("DELETE FROM parts WHERE account = 0 AND name = ?", LostWords); });
}

// People write their e-mail address with and without capitals, and expect the same account.
static std::string InOneCase(std::string_view login) {
    const std::string kind = Enumeration::Name(LoginInfoKind::Email);
    if (!login.ends_with(kind)) return std::string(login);
    return Text::ToLowerAscii(login.substr(0, login.size() - kind.size())) + kind;
}

std::optional<std::int64_t> Store::FindAccount(std::string_view login) {
    // Earlier versions didn't change the case of e-mail addresses. So "Ann@…" and "ann@…" may have different accounts.
    for (const std::string& known : {std::string(login), InOneCase(login)})
        if (auto row = database->Query("SELECT account FROM logins WHERE login = ?", KeptLogin::DigestOf(known));
            row.Next())
            return row.Number(0);
    return std::nullopt;
}

void Store::ForgetCapitals(std::string_view login) {
    if (const std::string inOneCase = InOneCase(login); inOneCase != login)
        database->Run("UPDATE OR IGNORE logins SET login = ? WHERE login = ?", KeptLogin::DigestOf(inOneCase),
                      KeptLogin::DigestOf(login));
}

std::int64_t Store::AddAccount(std::string_view login, std::int32_t created) {
    database->Run("INSERT INTO managers (Created, LastSeen) VALUES (?1, ?1)", created);
    const std::int64_t id = database->LastId();
    LinkLogin(login, id);
    return id;
}

void Store::LinkLogin(std::string_view login, std::int64_t account) {
    database->Run("DELETE FROM logins WHERE login = ?", KeptLogin::DigestOf(login));
    const KeptLogin kept = KeptLogin::Of(InOneCase(login));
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

// Only digests of the addresses with their tokens are kept, so that nobody can log in with them.
static std::string DigestOfToken(const std::string& address, const std::string& token) {
    return Base64::Encode(Hashing::CalculateHash(HashingAlgorithm::SHA256, token, address + "|"));
}

void Store::AddToken(const std::string& address, const std::string& token) {
    database->Run("INSERT INTO emailTokens VALUES (?)", DigestOfToken(address, token));
}

bool Store::HasToken(const std::string& address, const std::string& token) {
    return database->Query("SELECT 1 FROM emailTokens WHERE Digest = ?", DigestOfToken(address, token)).Next();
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
    auto row = database->Query("SELECT answer FROM answers WHERE login = ? AND request = ?",
                               KeptLogin::DigestOf(InOneCase(login)), requestId);
    return row.Next() ? std::optional(row.Text(0)) : std::nullopt;
}

void Store::KeepAnswer(std::string_view login, std::string_view requestId, std::string_view answer, std::int64_t actor,
                       std::int32_t time) {
    database->Run("INSERT OR REPLACE INTO answers (login, request, answer, actor, time) VALUES (?, ?, ?, ?, ?)",
                  KeptLogin::DigestOf(InOneCase(login)), requestId, Blob{answer}, actor, time);
    // A game that was asleep may repeat a request hours later. Each new response removes up to two old ones.
    database->Run(
        "DELETE FROM answers WHERE time < ? AND number IN (SELECT number FROM answers ORDER BY number LIMIT 2)",
        time - day);
}

std::string Store::LastAction(std::int64_t account, std::int32_t since) {
    auto row =
        database->Query("SELECT request, time FROM answers WHERE actor = ? ORDER BY number DESC LIMIT 1", account);
    return row.Next() && row.Number(1) >= since ? row.Text(0) : "";
}

}
