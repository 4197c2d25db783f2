#pragma once

#include "shared/protocol/Nullable.h"

#include <memory>
#include <vector>

namespace tolvex {

// A record within a record, and its typed form in one: it travels as parameters, and reads as the class that
// describes them. Whoever only passes it on needs no more than that class's declaration.
template<class T>
using Record = std::shared_ptr<T>;

// Records in a list, where each says its own type on the wire.
template<class T>
using RecordList = Nullable<std::vector<Record<T>>>;

// Records in an array, which says their type once for all.
template<class T>
using RecordArray = Nullable<std::vector<T>>;

}
