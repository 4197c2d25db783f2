#pragma once

#include "shared/protocol/Record.h"

namespace tolvex {

// The base of what lives around a record of the server. It shares the record with whoever gave it.
template<class T>
class DTOWrapper {
public:
    explicit DTOWrapper(Record<T> record) : wrappedDTO(std::move(record)) {}
    virtual ~DTOWrapper() = default;

    const Record<T>& WrappedDTO() const { return wrappedDTO; }
    virtual void Update(Record<T> record) { wrappedDTO = std::move(record); }
    // A record of its own with the same values.
    Record<T> CloneDTO() const { return std::make_shared<T>(*wrappedDTO); }

private:
    Record<T> wrappedDTO;
};

}
