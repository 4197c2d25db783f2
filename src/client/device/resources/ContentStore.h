#pragma once

#include "base/core/Describe.h"
#include "base/engine/Routine.h"
#include "client/device/resources/IDownloadableResourceService.h"

#include <filesystem>
#include <map>
#include <optional>

namespace tolvex {

// A part of the remote content that is downloaded as one archive.
struct ContentBundle {
    std::string file;
    std::string sha256; // in hexadecimal digits
    std::int64_t size = 0;
    std::vector<std::string> paths; // of the resources in it

    DESCRIBED(ContentBundle)
};

// Downloads bundles from a base address: a server, or a folder that replaces it. Unpacked bundles stay on the disk
// under the digest of their archive, so they are never out of date.
class ContentStore : public Trackable {
public:
    using Progress = IDownloadableResourceService::Progress;

    ContentStore(std::string baseAddress, std::string version, std::filesystem::path cacheFolder)
        : baseAddress(std::move(baseAddress)), version(std::move(version)), cacheFolder(std::move(cacheFolder)) {}

    // Nothing while the catalogue is unknown.
    std::optional<bool> Has(std::string_view path) const;
    // Adds the bundle of a path to the resources. `done` gets the reason of a failure, or an empty text.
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
    // Ends the download after a failure; otherwise passes its content on.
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
    DownloadPointer catalogue;                        // null before the first request
    std::map<std::string, DownloadPointer> downloads; // by the digest of the archive
};

}
