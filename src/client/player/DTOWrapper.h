#pragma once

#include "shared/protocol/Record.h"

namespace tolvex {

// Base class for wrappers of a server record. The record is shared with its source.
template<class T>
class DTOWrapper {
public:
    explicit DTOWrapper(Record<T> record) : wrappedDTO(std::move(record)) {}
    virtual ~DTOWrapper() = default;

    const Record<T>& WrappedDTO() const { return wrappedDTO; }
    virtual void Update(Record<T> record) { wrappedDTO = std::move(record); }
    // A copy of the record.
    Record<T> CloneDTO() const { return std::make_shared<T>(*wrappedDTO); }

private:
    Record<T> wrappedDTO;
};

}
