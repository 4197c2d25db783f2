#pragma once

#include "base/core/Describe.h"
#include "base/engine/Routine.h"
#include "client/device/resources/IDownloadableResourceService.h"

#include <filesystem>
#include <map>
#include <optional>

namespace tolvex {

// A part of the remote content that is fetched as one archive.
struct ContentBundle {
    std::string file;
    std::string sha256; // in hexadecimal digits
    std::int64_t size = 0;
    std::vector<std::string> paths; // of the resources in it

    DESCRIBED(ContentBundle)
};

// Fetches bundles from a base address: a server's, or a folder that plays one. What was unpacked once is kept on the disk
// by the digest of its archive, and so is never out of date.
class ContentStore : public Trackable {
public:
    using Progress = IDownloadableResourceService::Progress;

    ContentStore(std::string baseAddress, std::string version, std::filesystem::path cacheFolder)
        : baseAddress(std::move(baseAddress)), version(std::move(version)), cacheFolder(std::move(cacheFolder)) {}

    // Nothing while the catalogue is unknown.
    std::optional<bool> Has(std::string_view path) const;
    // Brings the bundle of a path among the resources. Reports why that failed, or an empty text.
    void Fetch(const std::string& path, Progress onProgress, Delegate<const std::string&> done);

private:
    struct Download {
        std::int64_t received = 0;
        std::string error;
        bool isRunning = true;
    };
    using DownloadPointer = std::shared_ptr<Download>;
    using Arrived = Delegate<const std::string&>;

    Routine Run(std::string path, Progress onProgress, Delegate<const std::string&> done);
    // Ends the download when it fails, else hands its content on.
    void Read(const std::string& file, const DownloadPointer& download, Arrived arrived);
    void ReadCatalogue(const std::string& text);
    void RemoveOldContent() const;
    void Unpack(const ContentBundle& bundle, const std::string& archive);
    void AddToResources(const ContentBundle& bundle);
    const ContentBundle* FindBundle(std::string_view path) const;
    std::filesystem::path FolderOf(const ContentBundle& bundle) const { return cacheFolder / bundle.sha256; }

    std::string baseAddress;
    std::string version;
    std::filesystem::path cacheFolder;
    std::vector<ContentBundle> bundles;
    DownloadPointer catalogue;                        // null before somebody has asked
    std::map<std::string, DownloadPointer> downloads; // by the digest of the archive
};

}
