#pragma once

#include "shared/protocol/Record.h"

#include <algorithm>

namespace tolvex::server {

// Adds a record to the list of changes in a response, or replaces its older version.
template<class T, class Key>
void Report(RecordList<T>& list, const T& record, Key T::* key) {
    const auto held = std::ranges::find_if(list, [&](const Record<T>& other) { return (*other).*key == record.*key; });
    if (held != list.end())
        **held = record;
    else
        list.Emplace().push_back(std::make_shared<T>(record));
}

// Converts values to the records of a response.
template<class T>
RecordList<T> Records(const std::vector<T>& values) {
    RecordList<T> records;
    records.Emplace();
    for (const T& value : values)
        records.push_back(std::make_shared<T>(value));
    return records;
}

}
