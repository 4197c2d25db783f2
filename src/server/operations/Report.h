#pragma once

#include "shared/protocol/Record.h"

#include <algorithm>

namespace tolvex::server {

// Puts the newest state of something into the list of what an answer changes, once.
template<class T, class Key>
void Report(RecordList<T>& list, const T& record, Key T::* key) {
    const auto held = std::ranges::find_if(list, [&](const Record<T>& other) { return (*other).*key == record.*key; });
    if (held != list.end())
        **held = record;
    else
        list.Give().push_back(std::make_shared<T>(record));
}

// Values as the records of an answer.
template<class T>
RecordList<T> Records(const std::vector<T>& values) {
    RecordList<T> records;
    records.Give();
    for (const T& value : values)
        records.push_back(std::make_shared<T>(value));
    return records;
}

}
