#pragma once

#include <filesystem>

namespace tolvex::server {

// Lets one server at a time use a folder. Two of them would damage each other's backup.
class FolderLock {
public:
    // Waits for a server that is about to end. Throws if it doesn't.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

private:
    int place;
};

}
