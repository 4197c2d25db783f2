#pragma once

#include "shared/messages/FighterProgress.h"
#include "shared/messages/FighterRecords.h"

#include <memory>
#include <vector>

namespace tolvex {

// A fighter as the server last told him.
class FighterInfo {
public:
    explicit FighterInfo(Record<FighterSimpleDTO> record) : simple(std::move(record)) {}

    std::int64_t ID() const { return simple->Id; }
    std::uint8_t Level() const;
    const Record<FighterSimpleDTO>& fighterSimpleDTO() const { return simple; }
    void Update(Record<FighterSimpleDTO> record) { simple = std::move(record); }

    // Empty until his mental training was loaded.
    std::vector<Record<FighterAbilityDTO>> FighterAbilities;

private:
    Record<FighterSimpleDTO> simple;
};

using FighterPointer = std::shared_ptr<FighterInfo>;

}
