/*
 * Reads whole files, replaces files in one step, checks external names and deletes folders. Write
 * fills a temporary file beside the target, syncs it, renames it over the target and then syncs
 * the folder, and the promise of old or new content rests on that order. Failures while writing
 * are thrown through Fail, whereas Read returns an empty optional and DeleteDirectory carries on.
 */
#include "base/core/Files.h"

#include "base/core/Errors.h"

#include <algorithm>
#include <atomic>
#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <fstream>
#include <iterator>
#include <unistd.h>

namespace tolvex {

namespace {

// Takes the reason from errno, so it has to be called right after the failed system call, before
// another call can change it.
[[noreturn]] void Fail(const std::filesystem::path& file) {
    throw Error("Could not write " + file.string() + ": " + std::strerror(errno));
}

void WriteAll(int descriptor, std::string_view bytes, const std::filesystem::path& file) {
    // A write may accept only some of the bytes: if 4 of 10 are written, the next round starts
    // with the other 6. A signal can interrupt it before any byte is written, which is no failure.
    while (!bytes.empty()) {
        const auto written = ::write(descriptor, bytes.data(), bytes.size());
        if (written < 0 && errno == EINTR) continue;
        if (written < 0) Fail(file);
        bytes.remove_prefix(static_cast<std::size_t>(written));
    }
    // Must come before the rename in Write; otherwise the new name could reach the disk before the
    // content does.
    if (::fsync(descriptor) != 0) Fail(file);
}

}

void Files::Sync(const std::filesystem::path& place) {
    // The parent path of a bare name such as "a.txt" is empty and stands for the current folder.
    const int descriptor = ::open(place.empty() ? "." : place.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return;
    ::fsync(descriptor);
    ::close(descriptor);
}

std::optional<std::string> Files::Read(const std::filesystem::path& file) {
    std::error_code error;
    if (!std::filesystem::is_regular_file(file, error)) return std::nullopt;
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return std::nullopt;
    const auto size = std::filesystem::file_size(file, error);
    std::string bytes(error ? 0 : size, '\0');
    // The size is only a first guess. If the file has shrunk, gcount cuts the text to what was
    // read; if it has grown or reports 0, the append below fetches the rest.
    stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    bytes.resize(static_cast<std::size_t>(stream.gcount()));
    bytes.append(std::istreambuf_iterator<char>(stream), {}); // files in /proc and the like report no size
    // Reaching the end early sets only the eof and fail bits, so just the bad bit counts as an
    // error here.
    return stream.bad() ? std::nullopt : std::optional(std::move(bytes));
}

void Files::Write(const std::filesystem::path& file, std::string_view bytes, Readers readers) {
    std::error_code error;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), error);
    if (error) throw Error("Could not write " + file.string() + ": " + error.message());

    // Shared by all threads, so that simultaneous writes to one file get different temporary
    // names; the process id separates programs.
    static std::atomic<unsigned> number;
    const int mode = readers == Readers::OnlyTheUser ? 0600 : 0644;
    std::string aside;
    int descriptor = -1;
    do { // a killed process with the same id may have left such a file
        aside = file.string() + "." + std::to_string(::getpid()) + "-" + std::to_string(number++) + ".new";
        // O_EXCL refuses a name that is already taken, so an existing file is never overwritten
        // here. The mode applies from the creation on, so a private file isn't readable by others
        // even while it is being filled.
        descriptor = ::open(aside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_NOFOLLOW | O_CLOEXEC, mode);
    } while (descriptor < 0 && errno == EEXIST);
    if (descriptor < 0) Fail(file);

    try {
        WriteAll(descriptor, bytes, file);
        // Replaces the target in one step, which works only within one file system; that is why
        // the temporary file lies in the same folder.
        if (::rename(aside.c_str(), file.c_str()) != 0) Fail(file);
    } catch (...) {
        ::close(descriptor);
        ::unlink(aside.c_str());
        throw;
    }
    ::close(descriptor);
    Sync(file.parent_path()); // otherwise a power cut may restore the old name
}

void Files::MakePrivateFolder(const std::filesystem::path& folder) {
    // Leaves the permissions of an existing folder alone, so the next line sets them in either
    // case.
    std::filesystem::create_directories(folder);
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
}

bool Files::IsPlainName(std::string_view name) {
    return !name.empty() && std::ranges::all_of(name, [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '-' || c == '_';
    });
}

std::optional<std::filesystem::path> Files::Inside(const std::filesystem::path& folder, std::string_view relativePath) {
    const std::filesystem::path relative = relativePath;
    // An absolute path would replace the folder when joined with "/", and a zero byte would cut
    // the path short in system calls.
    if (relative.empty() || relative.is_absolute() || relativePath.find('\0') != std::string_view::npos)
        return std::nullopt;
    // Compares whole parts: "a..b" is allowed, but "a/../b" is refused although it would stay
    // inside.
    for (const auto& part : relative)
        if (part == "..") return std::nullopt;
    return folder / relative;
}

void DirectoryExtension::DeleteDirectory(const std::filesystem::path& folder) {
    std::error_code ignored;
    if (std::filesystem::is_symlink(folder, ignored)) {
        std::filesystem::remove(folder, ignored);
        return;
    }
    // Without these rights, the owner could neither list the folder nor remove its entries.
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all, std::filesystem::perm_options::add,
                                 ignored);
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored)) {
        // This test follows links, so a link to a folder also goes to DeleteDirectory, which
        // removes just the link.
        if (entry.is_directory(ignored))
            DeleteDirectory(entry.path());
        else
            std::filesystem::remove(entry.path(), ignored);
    }
    // Works only on an empty folder, so the folder stays if some entry could not be deleted.
    std::filesystem::remove(folder, ignored);
}

}
