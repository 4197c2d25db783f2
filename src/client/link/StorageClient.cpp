#include "client/link/StorageClient.h"

#include "base/core/CallAll.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/ValueText.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "shared/data/Storage.h"
#include "shared/data/StorageBlob.h"

#include <utility>

namespace tolvex {

namespace {

using Loaded = INetworkService::Loaded<std::shared_ptr<StorageImplementation>>;

struct State : Trackable {
    bool shouldResyncFromServer = false;
    std::vector<Delegate<>> waiting;
};

State& Current() {
    return Process::Get<State>();
}

// Runs on a thread of the pool: all slow work is done before the game gets the data.
std::shared_ptr<StorageImplementation> Decode(const std::string& blob) {
    auto storage = StorageImplementation::Load(StorageBlob::Read(blob));
    storage->Preload();
    return storage;
}

void HandleLoaded(const Loaded& loaded, const Delegate<>& onComplete, const Delegate<>& onFail) {
    Current().shouldResyncFromServer = false;
    if (!loaded.value) return onFail();
    const int version = ReadText<std::int32_t>(loaded.version).value_or(0);
    // Listeners and pages needn't hear of the same data again.
    if (StorageClient::IsUpToDate() && version == StorageClient::Version()) return onComplete();
    const auto storage = *loaded.value;
    storage->SetVersion(version);
    Storage::Set(storage);
    if (!StorageClient::IsUpToDate()) {
        Log::w(Format("Loading storage error. Up to date:{0} IsCompleted:{1} Result:{2}", false, true,
                      storage->Data().Size()));
        StorageClient::DeleteLocalData(); // the version of the copy is unknown
        return onFail();
    }
    onComplete();
    CallAll(std::exchange(Current().waiting, {}));
}

}

int StorageClient::Version() {
    return Storage::Version();
}

bool StorageClient::IsUpToDate() {
    return Storage::Version() >= 1 && Storage::IsLoaded();
}

void StorageClient::SetShouldResyncFromServer() {
    Current().shouldResyncFromServer = true;
}

bool StorageClient::ShouldResyncFromServer() {
    return Current().shouldResyncFromServer;
}

void StorageClient::SyncStorage(Delegate<> onComplete, Delegate<> onFail) {
    if (IsUpToDate() && !ShouldResyncFromServer()) return onComplete();
    auto* const network = Service::TryGet<INetworkService>();
    if (!network) {
        Log::e("There is no server to load the storage from", LogGroup::Storage);
        return onFail();
    }
    Log::i("Start loading storage");
    network->LoadingStorageProgress = 0;
    network->LoadVersionedResource<std::shared_ptr<StorageImplementation>>(
        "storage", "SyncStorage", &Decode,
        {&Current(), [=](const Loaded& loaded) { HandleLoaded(loaded, onComplete, onFail); }},
        [network](std::uint64_t received, std::uint64_t total) {
            if (total > 0) network->LoadingStorageProgress = static_cast<float>(received) / static_cast<float>(total);
        });
}

void StorageClient::WaitUntilLoaded(Delegate<> onLoaded) {
    if (IsUpToDate()) return onLoaded();
    Current().waiting.push_back(std::move(onLoaded));
}

void StorageClient::LoadShippedData() {
    const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    const auto blob = Files::Read(program / "../share/data/storage.blob");
    if (!blob) throw std::runtime_error("The game's static data file is missing");
    Storage::LoadStorageData(*blob, 1);
}

void StorageClient::DeleteLocalData() {
    SetShouldResyncFromServer();
    try {
        if (auto* const network = Service::TryGet<INetworkService>()) network->DeleteCachedResource("storage");
    } catch (const std::exception& error) {
        Log::ex("Error deleting storage data", error, LogGroup::Storage);
    }
}

}
