/*
 * Downloads bundles of content, unpacks them into a cache folder and adds their files to the
 * resources. Each Fetch() starts a routine that reads the catalogue if needed, finds the bundle
 * with the path, and waits until its download ends. The routine and the callbacks share a
 * Download: callbacks write the bytes received and the error, and clear isRunning last, which lets
 * the waiting routines go on. An empty error then means success. Requests for the same catalogue
 * or bundle share one Download.
 */
#include "client/device/resources/ContentStore.h"

#include "base/core/Errors.h"
#include "base/core/Files.h"
#include "base/core/Hashing.h"
#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/core/ThreadPool.h"
#include "base/engine/Resources.h"
#include "client/device/http/IHttpService.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/foundation/ZipManager.h"

#include <algorithm>
#include <set>

namespace tolvex {

namespace {

// Runs on a thread of the pool. The folder only appears when it is complete.
void UnpackInto(const std::filesystem::path& folder, const ContentBundle& bundle, const std::string& archive) {
    // Checked before anything is written. The texts are compared as they are, so the catalogue
    // must write its checksums in the same letter case as ToHex().
    if (Hashing::ToHex(Hashing::CalculateDigest(HashingAlgorithm::SHA256, archive)) != bundle.sha256)
        throw FormatError("its checksum differs from the catalogue");
    const std::filesystem::path aside = folder.string() + ".part";
    std::filesystem::remove_all(aside);
    ZipManager::ExtractZip(archive, aside);
    // A rename onto a folder that has files in it fails, so the old one has to go first.
    std::filesystem::remove_all(folder);
    std::filesystem::rename(aside, folder);
}

// The resources in a bundle's folder: their paths and files.
std::map<std::string, std::filesystem::path> ResourcesIn(const std::filesystem::path& folder) {
    std::map<std::string, std::filesystem::path> found;
    if (!std::filesystem::exists(folder)) return found;
    for (const auto& file : ZipManager::DirExplore(folder)) {
        const auto inside = std::filesystem::relative(file, folder);
        // The key is the path without the last extension: "Gyms/3.json" in the folder gives
        // "Gyms/3".
        found[(inside.parent_path() / inside.stem()).generic_string()] = file;
    }
    return found;
}

// Runs on a thread of the pool. A wanted bundle may be unpacked at the same time.
void RemoveOthers(const std::filesystem::path& folder, const std::set<std::string>& wanted) {
    std::error_code ignored;
    // stem() drops ".part", so the half-unpacked folder of a wanted bundle is spared too.
    for (const auto& unpacked : std::filesystem::directory_iterator(folder, ignored))
        if (!wanted.contains(unpacked.path().stem())) std::filesystem::remove_all(unpacked, ignored);
}

std::string MessageOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& reason) {
        return reason.what();
    }
}

}

DESCRIBE(ContentBundle) {
    FIELDS(file, sha256, size, paths);
}

std::optional<bool> ContentStore::Has(std::string_view path) const {
    if (!catalogue || catalogue->isRunning || !catalogue->error.empty()) return std::nullopt;
    return FindBundle(path) != nullptr;
}

// The pointer leads into bundles and is void once ReadCatalogue() replaces them.
const ContentBundle* ContentStore::FindBundle(std::string_view path) const {
    const auto found = std::ranges::find_if(bundles, [&](const ContentBundle& bundle) {
        return std::ranges::find(bundle.paths, path) != bundle.paths.end();
    });
    return found == bundles.end() ? nullptr : &*found;
}

void ContentStore::Fetch(const std::string& path, Progress onProgress, Delegate<const std::string&> done) {
    Service::Get<IFrameHookService>().StartRoutine(Run(path, std::move(onProgress), std::move(done)));
}

// The arguments are taken by value because the routine goes on after Fetch() has returned.
Routine ContentStore::Run(std::string path, Progress onProgress, Delegate<const std::string&> done) {
    // A catalogue that failed is read again by the next request; a good one is kept.
    if (!catalogue || !catalogue->error.empty()) {
        catalogue = std::make_shared<Download>();
        Read("catalog_" + version + ".json", catalogue, {this, &ContentStore::ReadCatalogue});
    }
    co_await Until([this] { return !catalogue->isRunning; });
    const ContentBundle* const found = FindBundle(path);
    if (!found) {
        done(catalogue->error.empty() ? "the catalogue does not have it" : catalogue->error);
        co_return;
    }
    // A copy, since the pointer may not outlast the waiting below.
    const ContentBundle bundle = *found;
    // Keyed by checksum, so two paths of one bundle wait for the same download.
    DownloadPointer& download = downloads[bundle.sha256];
    if (!download || !download->error.empty()) {
        download = std::make_shared<Download>();
        // Tools that clean caches may have deleted a part of it.
        const auto kept = ResourcesIn(FolderOf(bundle));
        // If each path of the bundle is in the cache, nothing is downloaded. The new entry has to
        // be in the map by now, because AddToResources() clears its isRunning.
        if (std::ranges::all_of(bundle.paths, [&](const std::string& one) { return kept.contains(one); }))
            AddToResources(bundle);
        else
            Read(bundle.file, download,
                 {this, [this, bundle](const std::string& archive) { Unpack(bundle, archive); }});
    }
    // Holds on to this attempt, even if a later request replaces a failed entry in the map.
    const DownloadPointer running = download;
    while (running->isRunning) {
        onProgress(static_cast<float>(running->received), static_cast<float>(bundle.size));
        co_await NextFrame();
    }
    // Content from the cache skips the loop, so this is its only report.
    if (running->error.empty()) onProgress(static_cast<float>(bundle.size), static_cast<float>(bundle.size));
    done(running->error);
}

// Calls arrived only on success, and doesn't clear isRunning then: the receiver has to do it, or
// the routine waits for ever.
void ContentStore::Read(const std::string& file, const DownloadPointer& download, Arrived arrived) {
    const auto fail = [download](const std::string& error) {
        download->error = error;
        download->isRunning = false;
    };
    if (baseAddress.starts_with("https://")) {
        Service::Get<IHttpService>().Get(
            {.url = baseAddress + file,
             .onSuccess = {this, [arrived](const HttpSuccessfulResponse& response) { arrived(response.data); }},
             .onFail = {this,
                        [fail](const HttpFailedResponse& response) { fail(Enumeration::Name(response.failCode)); }},
             .onProgress = {this,
                            [download](const HttpRequestProgress& now) { download->received = now.bytesDownloaded; }},
             .headers = {{"User-Agent", "EngineClient"}},
             .priority = static_cast<int>(RequestPriority::Highest)});
        return;
    }
    const auto place = Files::Inside(baseAddress, file);
    Process::Get<ThreadPool>().Run<std::string>(
        [place](const std::stop_token&) {
            // Without a place the file counts as missing. An error thrown here reaches fail() as
            // an exception pointer.
            auto bytes = place ? Files::Read(*place) : std::nullopt;
            if (!bytes) throw Error("it is missing from the folder");
            return *std::move(bytes);
        },
        {this, [arrived](const std::string& bytes) { arrived(bytes); }},
        {this, [fail](const std::exception_ptr& error) { fail(MessageOf(error)); }});
}

void ContentStore::ReadCatalogue(const std::string& text) {
    try {
        bundles = FromJson<std::vector<ContentBundle>>(Json::Parse(text));
        // Unpacked folders are named by checksum, so an entry whose checksum isn't a plain name is
        // dropped and its paths count as absent.
        std::erase_if(bundles, [](const ContentBundle& bundle) { return !Files::IsPlainName(bundle.sha256); });
        RemoveOldContent();
    } catch (const std::exception& error) {
        catalogue->error = error.what();
    }
    // Cleared last, on success and failure alike, so that the routines find the bundles or the
    // error in place.
    catalogue->isRunning = false;
}

// Removes the content of earlier versions of the game.
void ContentStore::RemoveOldContent() const {
    std::set<std::string> wanted;
    // A bundle that is the same in two versions has the same checksum and is kept.
    for (const ContentBundle& bundle : bundles)
        wanted.insert(bundle.sha256);
    Process::Get<ThreadPool>().Run(
        [folder = cacheFolder, wanted](const std::stop_token&) { RemoveOthers(folder, wanted); });
}

void ContentStore::Unpack(const ContentBundle& bundle, const std::string& archive) {
    Process::Get<ThreadPool>().Run<bool>(
        [folder = FolderOf(bundle), bundle, archive](const std::stop_token&) {
            UnpackInto(folder, bundle, archive);
            return true;
        },
        {this, [this, bundle](bool) { AddToResources(bundle); }},
        {this, [download = downloads[bundle.sha256]](const std::exception_ptr& error) {
             // The download was taken from the map when the job was started, so a failure is noted
             // on the attempt it belongs to.
             download->error = MessageOf(error);
             download->isRunning = false;
         }});
}

void ContentStore::AddToResources(const ContentBundle& bundle) {
    for (const auto& [path, file] : ResourcesIn(FolderOf(bundle)))
        Resources::Get().Add(path, file);
    // Must follow the loop: the waiting routine then reports success, and its caller looks the
    // content up at once.
    downloads[bundle.sha256]->isRunning = false;
}

}
