#include "server/store/Backup.h"

#include "base/core/CustomDate.h"
#include "base/core/Files.h"
#include "server/store/TableList.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <functional>
#include <iostream>
#include <iterator>
#include <map>
#include <sys/resource.h>
#include <unistd.h>
#include <zlib.h>

namespace tolvex::server {

namespace {

namespace fs = std::filesystem;

constexpr std::uintmax_t Megabyte = std::uintmax_t{1} << 20;
constexpr std::uintmax_t LongestChanges = 64 * Megabyte; // repeating them takes a while
constexpr std::uintmax_t SpareRoom = 64 * Megabyte;      // left free for the store itself
constexpr std::chrono::hours Oldest{24};

// Precedes the changes of each transaction in the file.
struct Head {
    std::int64_t number = 0;
    std::uint32_t size = 0;
    std::uint32_t check = 0;
};

std::uint32_t CheckOf(std::int64_t number, std::string_view changes) {
    const uLong check = crc32(0, reinterpret_cast<const Bytef*>(&number), sizeof(number));
    return static_cast<std::uint32_t>(
        crc32(check, reinterpret_cast<const Bytef*>(changes.data()), static_cast<uInt>(changes.size())));
}

fs::path FolderOf(const fs::path& store) {
    return store.parent_path() / "backup";
}

fs::path Named(const fs::path& folder, std::int64_t number, const char* ending) {
    return folder / (std::to_string(number) + ending);
}

// Files with this ending, by number.
std::map<std::int64_t, fs::path> List(const fs::path& folder, std::string_view ending) {
    std::map<std::int64_t, fs::path> files;
    std::error_code ignored;
    for (const auto& entry : fs::directory_iterator(folder, ignored)) {
        const std::string name = entry.path().filename();
        std::int64_t number = 0;
        const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), number);
        if (error == std::errc() && std::string_view(end, name.data() + name.size()) == ending)
            files[number] = entry.path();
    }
    return files;
}

// The last usable change after a copy, and where it ends.
struct Tail {
    std::int64_t number = 0;
    fs::path file; // empty when there is none yet
    std::uintmax_t size = 0;
};

// Passes the changes of each transaction to `handle`, in order, until one is missing, damaged or refused.
Tail Follow(const fs::path& folder, std::int64_t copy, const std::function<bool(std::string_view)>& handle) {
    Tail tail{.number = copy};
    for (const auto& [first, file] : List(folder, ".changes")) {
        if (first > tail.number) break;
        tail.file = file;
        tail.size = 0;
        std::ifstream stream(file, std::ios::binary);
        const std::uintmax_t whole = fs::file_size(file);
        std::string changes;
        for (Head head; stream.read(reinterpret_cast<char*>(&head), sizeof(head));) {
            if (tail.size + sizeof(head) + head.size > whole) break;
            if (head.number > tail.number + 1) return tail;
            changes.resize(head.size);
            if (!stream.read(changes.data(), head.size) || CheckOf(head.number, changes) != head.check) break;
            if (head.number > tail.number) {
                if (!handle(changes)) return tail;
                tail.number = head.number;
            }
            tail.size += sizeof(head) + head.size;
        }
    }
    return tail;
}

bool Pass(std::string_view) {
    return true;
}

// Even after a power cut, there is either the old file or the complete new one.
void MoveInto(const fs::path& made, const fs::path& place) {
    Files::Sync(made);
    fs::rename(made, place);
    Files::Sync(place.parent_path());
}

// The version of a copy's tables, from the header of the SQLite file.
std::int64_t VersionOf(const fs::path& copy) {
    constexpr std::streamoff place = 60;
    std::array<unsigned char, 4> bytes{};
    std::ifstream(copy, std::ios::binary).seekg(place).read(reinterpret_cast<char*>(bytes.data()), bytes.size());
    std::int64_t version = 0;
    for (const unsigned char byte : bytes)
        version = version << 8 | byte;
    return version;
}

bool IsOld(const fs::path& copy) {
    std::error_code isGone;
    return fs::file_time_type::clock::now() - fs::last_write_time(copy, isGone) > Oldest || isGone;
}

// A number after all transactions that this backup knows, also those that can't be repeated any more.
std::int64_t NumberAfterAll(const fs::path& folder) {
    std::int64_t last = 0;
    for (const char* ending : {".copy", ".changes"})
        for (const auto& [number, file] : List(folder, ending))
            last = std::max(last, Follow(folder, number, Pass).number);
    return last + 1;
}

std::int64_t NumberIn(Database& database, const char* query) {
    auto row = database.Query(query);
    return row.Next() ? row.Number(0) : 0;
}

// Keeps two copies: the newest, and an older one. The older one is only replaced by a copy that is a day old, because
// players may start the game several times in a row.
void RemoveOldCopies(const fs::path& folder) {
    const auto sizeOf = [](const auto& files) {
        std::uintmax_t size = 0;
        for (const auto& [number, file] : files)
            size += fs::file_size(file);
        return size;
    };
    for (auto copies = List(folder, ".copy"); copies.size() > 2; copies = List(folder, ".copy")) {
        const fs::path& next = std::next(copies.begin())->second;
        const bool isOutdated = IsOld(next) || sizeOf(List(folder, ".changes")) > LongestChanges;
        Database::Remove(isOutdated ? copies.begin()->second : next);
    }
    const auto changes = List(folder, ".changes");
    const auto needed = changes.upper_bound(List(folder, ".copy").begin()->first);
    for (auto file = changes.begin(); file != needed && std::next(file) != needed; ++file)
        Database::Remove(file->second);
    for (const auto& [number, file] : List(folder, ".damaged"))
        Database::Remove(file);
    for (const auto& [number, file] : List(folder, ".tables"))
        if (!fs::exists(Named(folder, number, ".copy"))) fs::remove(file);
}

}

Backup::Backup(Database& database, fs::path store)
    : database(database), store(std::move(store)), folder(FolderOf(this->store)) {
    database.Follow({.seal = [this] { this->database.Run("UPDATE clock SET Transactions = Transactions + 1"); }});
    const auto copies = List(folder, ".copy");
    if (copies.empty()) return;
    const auto& [copied, copy] = *copies.rbegin();
    const Tail tail = server::Follow(folder, copied, Pass);
    const bool isUpgraded = VersionOf(copy) != database.SchemaVersion();
    hasGap = isUpgraded || tail.number != CountIn(database);
    // An upgrade isn't recorded, so the changes after it must not follow the copies from before it.
    if (isUpgraded && tail.number == CountIn(database))
        database.Run("UPDATE clock SET Transactions = Transactions + 1");
    if (hasGap) return;
    RecordInto(tail.file, tail.size);
    Files::Sync(tail.file); // otherwise a power cut could bring back what was cut off, behind new changes
}

Backup::~Backup() {
    copier = {};
    database.Follow({});
    if (changes >= 0) close(changes);
}

// Records all further changes in this file, starting at `from`.
void Backup::RecordInto(const fs::path& file, std::uintmax_t from) {
    if (changes >= 0) close(changes);
    number = CountIn(database).value_or(0);
    size = from;
    const fs::path place = file.empty() ? Named(folder, number, ".changes") : file;
    changes = open(place.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0600);
    if (changes >= 0 && (ftruncate(changes, static_cast<off_t>(size)) != 0 || lseek(changes, 0, SEEK_END) < 0))
        StopRecording();
    if (changes < 0) return;
    database.Follow({.seal = [this] { this->database.Run("UPDATE clock SET Transactions = Transactions + 1"); },
                     .hear = [this](std::string_view changed) { Append(changed); }});
}

void Backup::StopRecording() {
    close(changes);
    changes = -1;
}

void Backup::Append(std::string_view changed) {
    ++number;
    if (changes < 0) return;
    const Head head{number, static_cast<std::uint32_t>(changed.size()), CheckOf(number, changed)};
    std::string entry(reinterpret_cast<const char*>(&head), sizeof(head));
    entry += changed;
    const ssize_t written = write(changes, entry.data(), entry.size());
    if (written == std::ssize(entry)) {
        size += entry.size();
        // A payment is on the disk twice, in case one of the files is damaged.
        if (database.IsWaitingForDisk()) fdatasync(changes);
        return;
    }
    // The disk is full. The recorded changes stay valid, and a new copy is made when there is room.
    if (ftruncate(changes, static_cast<off_t>(size)) != 0)
        std::cerr << "The last change in the backup is incomplete.\n";
    StopRecording();
}

bool Backup::IsDue() const {
    if (!hasBegun || changes < 0 || size > LongestChanges) return true;
    const auto copies = List(folder, ".copy");
    return copies.empty() || IsOld(copies.rbegin()->second);
}

void Backup::Keep() {
    if (isDamaged) throw StoreError(StoreError::Cause::Damaged, store.string() + " is damaged.");
    if (isCopying || !IsDue()) return;
    if (!HasRoom(store)) return;
    Files::MakePrivateFolder(folder);
    // Starts recording before the copy is made, so that no change is missed.
    const std::int64_t from = CountIn(database).value_or(0);
    // A power cut may have taken back transactions whose changes are still recorded.
    for (const auto& [first, file] : List(folder, ".changes"))
        if (first > from) Database::Remove(file);
    RecordInto(Named(folder, from, ".changes"), 0);
    hasBegun = true;
    isCopying = true;
    copier = std::jthread([this](const std::stop_token& end) {
        Copy(end);
        isCopying = false;
    });
}

void Backup::Finish() {
    if (copier.joinable()) copier.join();
}

void Backup::Copy(const std::stop_token& end) {
    setpriority(PRIO_PROCESS, static_cast<id_t>(gettid()), 10); // only this thread; players come first
    const fs::path made = folder / "new";
    Database::Remove(made);
    try {
        {
            Database source(store);
            const std::stop_callback interrupt(end, [&source] { source.Interrupt(); });
            if (end.stop_requested()) return;
            source.Run("VACUUM INTO ?", made.string());
        }
        std::optional<std::int64_t> count;
        {
            Database copy(made);
            const std::stop_callback interrupt(end, [&copy] { copy.Interrupt(); });
            copy.Check();
            count = CountIn(copy);
        }
        const fs::path named = Named(folder, count.value(), ".copy");
        MoveInto(made, named);
        TableList::Keep(named);
        RemoveOldCopies(folder);
        // The copies made before each upgrade are no longer needed, and contain logins in plain text.
        for (int version = 0; version < 100; ++version)
            Database::Remove(store.string() + "." + std::to_string(version));
    } catch (const std::exception& error) {
        Database::Remove(made);
        if (end.stop_requested()) return;
        std::cerr << "No new backup: " << error.what() << '\n';
        const auto* const failure = dynamic_cast<const StoreError*>(&error);
        if (failure && failure->Why() == StoreError::Cause::Damaged) CheckStore();
    }
}

// A new copy that can't be read may be the fault of the store.
void Backup::CheckStore() {
    try {
        Database(store).Check();
    } catch (const StoreError& error) {
        isDamaged = error.Why() == StoreError::Cause::Damaged;
    }
}

bool Backup::HasRoom(const fs::path& store) {
    std::error_code unknown;
    const auto space = fs::space(store.parent_path(), unknown);
    const std::uintmax_t size = fs::exists(store) ? fs::file_size(store) : 0;
    return !unknown && space.available >= size + SpareRoom;
}

std::optional<std::int64_t> Backup::CountIn(Database& database) {
    if (!database.Query("SELECT 1 FROM pragma_table_info('clock') WHERE name = 'Transactions'").Next())
        return std::nullopt;
    auto row = database.Query("SELECT Transactions FROM clock");
    return row.Next() ? std::optional(row.Number(0)) : std::nullopt;
}

std::optional<std::int64_t> Backup::Newest(const fs::path& store) {
    const auto copies = List(FolderOf(store), ".copy");
    if (copies.empty()) return std::nullopt;
    return server::Follow(FolderOf(store), copies.rbegin()->first, Pass).number;
}

void Backup::CatchUp(Database& database, const fs::path& store) {
    const StoreError failure(StoreError::Cause::Damaged, store.string() + " has lost what was written last.");
    database.InTransaction([&] {
        const auto repeat = [&](std::string_view changes) { return database.Repeat(changes); };
        const std::int64_t reached = server::Follow(FolderOf(store), CountIn(database).value_or(-1), repeat).number;
        if (reached < Newest(store)) throw failure;
        auto found = database.Query("PRAGMA integrity_check(1)");
        if (!found.Next() || found.Text(0) != "ok") throw failure;
    });
}

// By number, also those that Restore has found damaged.
static std::map<std::int64_t, fs::path> AllCopies(const fs::path& folder) {
    auto copies = List(folder, ".copy");
    copies.merge(List(folder, ".damaged"));
    return copies;
}

std::vector<fs::path> Backup::Copies(const fs::path& store, std::optional<std::int64_t> after) {
    std::vector<fs::path> files;
    for (const auto& [copied, file] : AllCopies(FolderOf(store)))
        if (copied > after) files.insert(files.begin(), file);
    return files;
}

// Repeating a change once more does no harm, as long as the last changes are there.
void Backup::RepeatAll(Database& database, const fs::path& store, std::optional<std::int64_t> reached) {
    if (!Exists(store)) return;
    const fs::path folder = FolderOf(store);
    const auto copies = AllCopies(folder);
    const std::int64_t newest = std::max(reached.value_or(0), copies.empty() ? 0 : copies.rbegin()->first);
    const auto isEnough = [&](const auto& changes) {
        return server::Follow(folder, changes.first, Pass).number >= newest;
    };
    database.Run("INSERT OR IGNORE INTO clock (Id, Ahead, Reached, Transactions) VALUES (1, 0, 0, 0)"); // may be lost
    const auto changes = List(folder, ".changes");
    if (const auto first = std::ranges::find_if(changes, isEnough); first != changes.end()) {
        const std::int64_t seen = NumberIn(database, "SELECT max(LastSeen) FROM managers WHERE NOT IsMadeUp");
        database.Run("SAVEPOINT repeated");
        server::Follow(folder, first->first, [&](std::string_view changed) { return database.Repeat(changed, true); });
        const DateTime end(NumberIn(database, "SELECT Reached FROM clock"), DateTimeKind::Utc);
        if (!reached && CustomDate::ToCustomDate(end) < seen) database.Run("ROLLBACK TO repeated");
        database.Run("RELEASE repeated");
    }
    database.Run("UPDATE clock SET Transactions = max(Transactions, ?)", NumberAfterAll(folder));
}

bool Backup::Exists(const fs::path& store) {
    std::error_code isMissing;
    return !fs::is_empty(FolderOf(store), isMissing) && !isMissing;
}

std::string Backup::PutAside(const fs::path& store, const std::string& time) {
    const fs::path name = FolderOf(store).string() + ".damaged-" + time;
    std::error_code isMissing;
    fs::rename(FolderOf(store), name, isMissing);
    return isMissing ? "" : name.filename().string();
}

std::optional<std::int64_t> Backup::Restore(const fs::path& store, const fs::path& made) {
    const fs::path folder = FolderOf(store);
    const auto copies = List(folder, ".copy");
    const std::int64_t next = NumberAfterAll(folder);
    for (auto copy = copies.rbegin(); copy != copies.rend(); ++copy) {
        Database::Remove(made);
        std::error_code failure;
        fs::copy_file(copy->second, made, failure);
        if (failure == std::errc::no_space_on_device)
            throw StoreError(StoreError::Cause::Full, "There is no room to restore " + store.string());
        if (failure) continue;
        try {
            Database database(made);
            database.Check();
            std::int64_t reached = 0;
            database.InTransaction([&] {
                const auto repeat = [&](std::string_view changes) { return database.Repeat(changes); };
                reached = server::Follow(folder, copy->first, repeat).number;
                // If changes were left out, no later ones may follow. This number forces a new copy.
                if (reached + 1 < next) database.Run("UPDATE clock SET Transactions = ?", next);
            });
            return reached;
        } catch (const StoreError& error) {
            Database::Remove(made);
            if (error.Why() == StoreError::Cause::Full) throw;
            std::cerr << copy->second.string() << ": " << error.what() << '\n';
            if (error.Why() == StoreError::Cause::Damaged)
                fs::rename(copy->second, Named(folder, copy->first, ".damaged"), failure);
        }
    }
    return std::nullopt;
}

}
