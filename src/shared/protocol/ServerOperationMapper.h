#pragma once

#include "shared/protocol/WireValue.h"

#include <utility>

// Converts described records to message parameters and back. Thread-safe.
namespace tolvex::ServerOperationMapper {

// Contains all members; those without a value are null.
ParameterDictionary ToDictionary(const Description& description, const void* record);
template<Described T>
ParameterDictionary ToDictionary(const T& record) {
    return ToDictionary(Description::Of<T>(), &record);
}

// Sets the members that the parameters contain; the others keep their values, and unknown codes are skipped. Throws
// when a value doesn't fit its member; members that were already set keep their new values.
void SetObjectFromDictionary(ParameterDictionary parameters, const Description& description, void* record);
template<Described T>
void SetObjectFromDictionary(ParameterDictionary parameters, T& record) {
    SetObjectFromDictionary(std::move(parameters), Description::Of<T>(), &record);
}

template<Described T>
T Get(ParameterDictionary parameters) {
    T record;
    SetObjectFromDictionary(std::move(parameters), record);
    return record;
}

}
