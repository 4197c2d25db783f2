#pragma once

#include "shared/data/StorageData.h"

namespace tolvex {

// The static data as it is stored and sent: a stream of tagged objects, of which the root is a map from storage keys to
// byte arrays. All kinds of records that such a stream may hold are understood, and those that do not matter here are
// passed over. docs/static-data.md has the format.
namespace StorageBlob {

// Whether the stream is packed with gzip. Throws when it is too short to tell.
bool IsFileGZipped(std::string_view stream);

// Packed or not. Throws a FormatError when the stream is damaged, ends early or is nested too deeply; it never takes
// more time or memory than its length warrants.
StorageData Read(std::string stream);

std::string Write(const StorageData& data);

}

}
