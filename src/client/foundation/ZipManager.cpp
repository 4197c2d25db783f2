/*
 * Packs a folder into a zip archive and unpacks an archive from memory, both through libzip.
 * CreateZip collects the files with DirExplore, adds them one by one and lets zip_close write the
 * result. Unique pointers discard an archive that is still open when an error is thrown. Much of
 * the care goes into ownership, since libzip takes over a source or an archive only when a call
 * succeeds.
 */
#include "client/foundation/ZipManager.h"

#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/ServerDateTime.h"

#include <memory>
#include <ranges>
#include <zip.h>

namespace tolvex {

namespace {

namespace fs = std::filesystem;

constexpr zip_uint32_t BestCompression = 9;

void Require(bool succeeded, zip_t* archive) {
    if (!succeeded) throw Error(std::string("The archive could not be written: ") + zip_strerror(archive));
}

void AddFile(zip_t* archive, const fs::path& file, const std::string& name) {
    // Just describes the file; libzip reads it in zip_close, so it must still exist then.
    zip_source_t* const source = zip_source_file(archive, file.c_str(), 0, -1);
    Require(source != nullptr, archive);
    const zip_int64_t index = zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8);
    // After a failed add the source still belongs to the caller; after a successful one the
    // archive frees it. This must precede Require, which throws.
    if (index < 0) zip_source_free(source);
    Require(index >= 0, archive);
    const auto entry = static_cast<zip_uint64_t>(index);
    Require(zip_set_file_compression(archive, entry, ZIP_CM_DEFLATE, BestCompression) == 0, archive);
    // Entries carry the server's current time, not the file's own.
    Require(zip_file_set_mtime(archive, entry, CustomDate::ServerNow().ToUnixSeconds(), 0) == 0, archive);
}

}

std::vector<fs::path> ZipManager::DirExplore(const fs::path& stSrcDirPath) {
    std::vector<fs::path> files;
    std::vector<fs::path> folders{fs::absolute(stSrcDirPath)};
    // Uses a stack of folders instead of recursion, so deep trees don't use up the call stack.
    while (!folders.empty()) {
        const fs::path folder = std::move(folders.back());
        folders.pop_back();
        std::error_code unreadable;
        // With the error code, a folder that can't be opened yields no entries instead of
        // throwing.
        for (const auto& entry : fs::directory_iterator(folder, unreadable)) {
            // symlink_status doesn't follow links, so links are left out and can't lead the search
            // in circles.
            const fs::file_type type = entry.symlink_status(unreadable).type();
            if (type == fs::file_type::regular) files.push_back(entry.path());
            if (type == fs::file_type::directory) folders.push_back(entry.path());
        }
    }
    return files;
}

void ZipManager::ExtractZip(std::string_view bytes, const fs::path& folder) {
    constexpr zip_uint64_t LargestFile = zip_uint64_t{1} << 30;
    // The 0 means that libzip neither copies nor frees the bytes, so they must outlive the
    // archive.
    zip_source_t* const source = zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr);
    const std::unique_ptr<zip_t, void (*)(zip_t*)> archive(zip_open_from_source(source, ZIP_RDONLY, nullptr),
                                                           zip_discard);
    if (!archive) {
        // A failed open leaves the source with the caller.
        zip_source_free(source);
        throw FormatError("The file is not a zip archive.");
    }
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive.get(), 0); ++i) {
        zip_stat_t entry{};
        const auto index = static_cast<zip_uint64_t>(i);
        if (zip_stat_index(archive.get(), index, 0, &entry) != 0) throw FormatError("The archive is damaged.");
        const std::string_view name = entry.name;
        // Folder entries end with a slash and have no content to write.
        if (name.ends_with('/')) continue;
        const auto place = Files::Inside(folder, name);
        // An entry above 1 GiB (1073741824 bytes) gets the same error as a bad path. Files written
        // before the failing entry stay in place.
        if (!place || entry.size > LargestFile)
            throw FormatError("The archive contains a forbidden path: " + std::string(name));
        std::string content(entry.size, '\0');
        const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive.get(), index, 0),
                                                                     zip_fclose);
        // A short read counts as damage, so a file is written only with its full stated size.
        if (!file || zip_fread(file.get(), content.data(), content.size()) != static_cast<zip_int64_t>(content.size()))
            throw FormatError("The archive is damaged.");
        Files::Write(*place, content);
    }
}

void ZipManager::CreateZip(const fs::path& stZipPath, const fs::path& stDirToZip) {
    // Both paths are made absolute and normal because the comparison and the relative names below
    // work on the text alone.
    const fs::path target = fs::absolute(stZipPath).lexically_normal();
    const fs::path folder = fs::absolute(stDirToZip).lexically_normal();
    std::vector<fs::path> files = DirExplore(folder);
    // The target may lie in the folder itself, and an earlier archive must not be packed into the
    // new one.
    std::erase(files, target);

    // Removed up front, so that packing an empty folder doesn't leave an old archive behind.
    fs::remove(target);
    int error = 0;
    zip_t* const opened = zip_open(target.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    if (!opened) throw Error("The archive " + target.string() + " could not be created.");
    std::unique_ptr<zip_t, void (*)(zip_t*)> archive(opened, zip_discard);
    // For the folder "/a/b", the file "/a/b/c/d.txt" gets the name "c/d.txt", with forward slashes
    // on every platform.
    for (const fs::path& file : std::views::reverse(files))
        AddFile(opened, file, file.lexically_relative(folder).generic_string());
    // An archive without entries would not be written at all.
    if (files.empty()) return;
    // A failed zip_close leaves the archive open, so its error text can still be read and the
    // pointer discards it.
    Require(zip_close(opened) == 0, opened);
    // The successful close has freed the archive; without the release it would be freed twice.
    archive.release();
}

}
