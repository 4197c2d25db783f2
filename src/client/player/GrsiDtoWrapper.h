#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/protocol/Record.h"

namespace tolvex {

// The same for an object with a row in the static data, whether the player has it or not.
template<class TRow, class T>
class GrsiDtoWrapper {
public:
    GrsiDtoWrapper(std::int32_t id, RowPointer<TRow> row, Record<T> record = nullptr)
        : grsiId(id), wrappedGrsi(std::move(row)), wrappedDto(std::move(record)) {}
    virtual ~GrsiDtoWrapper() = default;

    std::int32_t GrsiId() const { return grsiId; }
    const RowPointer<TRow>& WrappedGrsi() const { return wrappedGrsi; }
    const Record<T>& WrappedDto() const { return wrappedDto; }
    virtual void Update(Record<T> record) { wrappedDto = std::move(record); }

private:
    std::int32_t grsiId;
    RowPointer<TRow> wrappedGrsi;
    Record<T> wrappedDto;
};

}
