#pragma once

#include <filesystem>

namespace tolvex::server {

// Lets only one server at a time use a folder. Two servers would damage each other's backup.
class FolderLock {
public:
    // Waits for a server that is shutting down. Throws if it keeps running.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

private:
    int place;
};

}
