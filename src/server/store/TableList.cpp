/*
 * Saves a database's list of tables in a small database beside it, and rebuilds a readable copy
 * from that list. Keep finishes the list under a temporary name before renaming it, so a failed
 * attempt leaves the previous one in place. Restore copies the damaged file, replaces the first
 * page of the copy and then inserts the kept list; the damaged file is only read.
 */
#include "server/store/TableList.h"

#include "base/core/Files.h"
#include "server/store/Database.h"

#include <fcntl.h>
#include <string>
#include <unistd.h>

namespace tolvex::server {

namespace {

constexpr std::size_t PageBytes = 4096;

// Parts of the disk may be unreadable. The copy has zeros there.
std::size_t CopyPages(const std::filesystem::path& from, const std::filesystem::path& to) {
    const int source = open(from.c_str(), O_RDONLY | O_CLOEXEC);
    const int target = open(to.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    // Rounds down: 10000 bytes are 2 pages, and the incomplete third isn't copied.
    const std::size_t pages = std::filesystem::file_size(from) / PageBytes;
    bool isWritten = source >= 0 && target >= 0;
    for (std::size_t page = 0; isWritten && page < pages; ++page) {
        std::string bytes(PageBytes, '\0');
        const auto place = static_cast<off_t>(page * PageBytes);
        // An unreadable page is still written, as zeros, so that the pages after it keep their
        // numbers.
        if (pread(source, bytes.data(), PageBytes, place) < 0) bytes.assign(PageBytes, '\0');
        isWritten = pwrite(target, bytes.data(), PageBytes, place) == std::ssize(bytes);
    }
    close(source);
    close(target);
    if (!isWritten) throw StoreError(StoreError::Cause::Full, "There is no room to repair " + from.string());
    return pages;
}

// The first page of a file that has this many pages and an empty list of tables.
std::string FirstPage(const std::filesystem::path& folder, std::size_t pages, int version) {
    constexpr std::size_t placeOfCount = 28;
    const std::filesystem::path empty = folder / "empty";
    Database::Remove(empty);
    Database(empty).SetSchemaVersion(version);
    std::string page = Files::Read(empty).value_or("");
    page.resize(PageBytes);
    // SQLite stores the page count with the highest byte first: 300 pages become 0, 0, 1, 44.
    for (std::size_t i = 0; i < 4; ++i)
        page[placeOfCount + i] = static_cast<char>(pages >> (8 * (3 - i)) & 0xFF);
    return page;
}

}

std::filesystem::path TableList::Of(const std::filesystem::path& file) {
    return std::filesystem::path(file).replace_extension(".tables");
}

void TableList::Keep(const std::filesystem::path& file) {
    const std::filesystem::path made = Of(file).string() + ".new";
    Database::Remove(made);
    {
        Database list(made);
        list.Run("ATTACH ? AS sound", file.string());
        // Restore needs the version too, because the new first page replaces the one that held it.
        auto version = list.Query("PRAGMA sound.user_version");
        version.Next();
        list.SetSchemaVersion(static_cast<int>(version.Number(0)));
        list.Run("CREATE TABLE tables AS SELECT * FROM sound.sqlite_master");
    }
    std::filesystem::rename(made, Of(file));
}

bool TableList::Restore(const std::filesystem::path& damaged, const std::filesystem::path& made) {
    const std::filesystem::path list = Of(damaged);
    if (!std::filesystem::exists(list)) return false;
    const std::size_t pages = CopyPages(damaged, made);
    const std::string first = FirstPage(made.parent_path(), pages, Database(list).SchemaVersion());
    const int file = open(made.c_str(), O_WRONLY | O_CLOEXEC);
    const bool isWritten = pwrite(file, first.data(), first.size(), 0) == std::ssize(first);
    close(file);
    Database database(made);
    database.Run("ATTACH ? AS kept", list.string());
    // SQLite refuses to change sqlite_master without this.
    database.Run("PRAGMA writable_schema = ON");
    // Each row names the root page of its table. That number still fits because CopyPages left
    // every page in its place.
    database.Run("INSERT INTO main.sqlite_master SELECT * FROM kept.tables");
    return isWritten;
}

}
