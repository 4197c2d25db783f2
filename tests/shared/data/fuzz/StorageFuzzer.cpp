#include "base/core/Process.h"
#include "shared/data/Storage.h"
#include "shared/data/StorageBlob.h"

// Reads the blob, and then every record in it as a row of its table.
extern "C" int LLVMFuzzerTestOneInput(const unsigned char* bytes, std::size_t size) {
    using namespace tolvex;
    static const Process process;
    try {
        const auto data = StorageBlob::Read({reinterpret_cast<const char*>(bytes), size});
        const auto loaded = StorageImplementation::Load(data);
        for (const StorageData::Entry& entry : data.Entries())
            if (const GridClass* grid = GridClass::Find(static_cast<StorageKeyType>(entry.key & 0xFF)))
                loaded->GetGrid(grid->Table)->Preload();
    } catch (const std::exception&) {
    }
    return 0;
}
