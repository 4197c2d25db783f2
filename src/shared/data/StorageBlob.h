#pragma once

#include "shared/data/StorageData.h"

namespace tolvex {

// The binary format of the static data: a stream of tagged objects whose root is a map from storage keys to byte
// arrays. Accepts all record types of the format and skips irrelevant ones. See docs/static-data.md.
namespace StorageBlob {

// Whether the stream is compressed with gzip. Throws when it is too short to tell.
bool IsFileGZipped(std::string_view stream);

// Accepts compressed and plain streams. Throws a FormatError when the stream is damaged, incomplete or nested too
// deeply; time and memory are limited by its length.
StorageData Read(std::string stream);

std::string Write(const StorageData& data);

}

}
