#pragma once

#include "shared/data/GridStorageItem.h"
#include "shared/protocol/Record.h"

namespace tolvex {

// Combines a row of the static data with the player's record about it, which is null if the player has none.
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
