#pragma once

#include "server/store/Database.h"

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>
#include <thread>
#include <vector>

namespace tolvex::server {

// Keeps a copy of the store, and records what each transaction has changed since. Together they restore a damaged store
// to its state after the last transaction. The folder `backup` holds `<number>.copy`, the store after transaction
// <number>, and `<number>.changes`, the changes after that transaction. One older copy stays, about a day old, in case
// damage was copied unnoticed: with all changes since, it restores the same state.
class Backup {
public:
    Backup(Database& database, std::filesystem::path store);
    ~Backup();
    Backup(const Backup&) = delete;

    // Makes a new copy if this server hasn't made one yet, if the last one is a day old, if the recorded changes have
    // grown too long, or if recording has stopped. This runs on its own thread. If the disk has too little room, the
    // old copy stays. Call this regularly. Throws a StoreError if the last copy has found the store damaged.
    void Keep();
    // Whether something has changed that the backup doesn't know: then it needs a new copy soon.
    bool HasGap() const { return hasGap; }
    // Waits until the current copy is complete. For tests.
    void Finish();

    // Whether the disk has room for another copy of this store, and some more.
    static bool HasRoom(const std::filesystem::path& store);
    // The number of transactions in this store; none if the file is older than this counter.
    static std::optional<std::int64_t> CountIn(Database& database);
    // The number of transactions in the store that this backup can restore; none without a backup.
    static std::optional<std::int64_t> Newest(const std::filesystem::path& store);
    // Repeats recorded transactions that a sound store has lost, as after a power cut. Throws a StoreError if it can't.
    static void CatchUp(Database& database, const std::filesystem::path& store);
    // Whether this store has ever had a backup, even if nothing of it can be used. Then a missing store is a lost world,
    // and not a new one.
    static bool Exists(const std::filesystem::path& store);
    // Makes a new store from the backup of a damaged or missing one. Returns the number of its last transaction; none
    // without a usable backup.
    static std::optional<std::int64_t> Restore(const std::filesystem::path& store, const std::filesystem::path& made);
    // The copies, the newest first, also those that Restore has found damaged. With a number, only those that were made
    // after this transaction.
    static std::vector<std::filesystem::path> Copies(const std::filesystem::path& store,
                                                     std::optional<std::int64_t> after = {});
    // Brings a store up to date that was put together from the damaged one and its copies. `reached` is the number of the
    // last transaction in the damaged one, or 0 if it is missing. If it is unknown, the recorded changes aren't repeated
    // if they end before a player was last seen.
    static void RepeatAll(Database& database, const std::filesystem::path& store, std::optional<std::int64_t> reached);
    // Renames a useless backup, so that it isn't used again. Returns its new name.
    static std::string PutAside(const std::filesystem::path& store, const std::string& time);

private:
    bool IsDue() const;
    void Copy(const std::stop_token& end);
    void CheckStore();
    void RecordInto(const std::filesystem::path& file, std::uintmax_t from);
    void Append(std::string_view changed);
    void StopRecording();

    Database& database;
    std::filesystem::path store;
    std::filesystem::path folder;
    std::int64_t number = 0; // of the last transaction
    int changes = -1;        // the open file for the changes; -1 while they are not recorded
    std::uintmax_t size = 0; // of that file
    bool hasGap = false;
    bool hasBegun = false; // this server has started a copy
    std::atomic<bool> isCopying = false;
    std::atomic<bool> isDamaged = false;
    std::jthread copier;
};

}
