#pragma once

#include "shared/protocol/WireValue.h"

#include <utility>

// Described records to the parameters in which they travel, and back. Any thread may use it.
namespace tolvex::ServerOperationMapper {

// Every member goes in, those without a value as null.
ParameterDictionary ToDictionary(const Description& description, const void* record);
template<Described T>
ParameterDictionary ToDictionary(const T& record) {
    return ToDictionary(Description::Of<T>(), &record);
}

// Fills the members that the parameters have; the others keep their values, and codes that the record does not know
// are skipped. Throws when a value is none that its member can take; members already filled then stay filled.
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
