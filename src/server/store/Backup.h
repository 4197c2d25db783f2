#pragma once

#include "server/store/Database.h"

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string_view>
#include <thread>

namespace tolvex::server {

// Keeps a copy of the store, and beside it what each transaction has changed since. From both, a store whose own file is
// damaged can be made again as it was after its last transaction.
//
// The folder `backup` holds `<number>.copy` and `<number>.changes`: the store as transaction <number> left it, and all that
// followed on it.
class Backup {
public:
    Backup(Database& database, std::filesystem::path store);
    ~Backup();
    Backup(const Backup&) = delete;

    // Makes a new copy for the first time, and then when the last one is a day old, has become short beside its changes, or
    // isn't followed. A thread of its own does it; without enough room on the disk the old copy stays. Call it now and then.
    void Keep();
    // Whether something has changed that the backup doesn't know: then it needs a new copy soon.
    bool HasGap() const { return hasGap; }
    // Waits until the copy is made that was begun. For tests.
    void Finish();

    // How many transactions this store has seen; none in a file that was written before they were counted.
    static std::optional<std::int64_t> CountIn(Database& database);
    // How many transactions a store has seen that can be made from the backup of this one; none without a backup.
    static std::optional<std::int64_t> Newest(const std::filesystem::path& store);
    // Makes the store anew, in the place of no file. False when there is nothing to make it from.
    static bool Restore(const std::filesystem::path& store);
    // For one that has turned out to be useless.
    static void PutAside(const std::filesystem::path& store, const std::string& time);

private:
    bool IsDue() const;
    void Copy(const std::stop_token& end, std::int64_t from);
    void GoOn(const std::filesystem::path& file, std::uintmax_t from);
    void Append(std::string_view changed);
    void StopRecording();

    Database& database;
    std::filesystem::path store;
    std::filesystem::path folder;
    std::int64_t number = 0; // of the last transaction
    int changes = -1;        // the open file to which they go; -1 while nobody records them
    std::uintmax_t size = 0; // of that file
    bool hasGap = false;
    bool hasBegun = false;   // this server has made a copy
    std::atomic<bool> isCopying = false;
    std::jthread copier;
};

}
