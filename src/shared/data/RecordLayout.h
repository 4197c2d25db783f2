#pragma once

#include "base/core/Describe.h"
#include "shared/data/RecordBytes.h"

namespace tolvex {

// The columns of a record class, ordered by number: a record contains their bytes without tags or lengths. Uses the
// class's Description, in which a member's code is its column number. Decoding never fails: columns with missing or
// invalid bytes get their default.
class RecordLayout {
public:
    explicit RecordLayout(const Description& description);

    const std::vector<Member>& Columns() const { return columns; }

    void Decode(RecordReader& reader, void* record) const;
    void Encode(const void* record, RecordWriter& writer) const;

private:
    std::vector<Member> columns;
};

// Encodes and decodes one value of a column.
namespace ColumnCodec {

// Whether a column can have this type.
bool Knows(const Type& type);

void Decode(const Type& type, RecordReader& reader, void* value);
void Encode(const Type& type, const void* value, RecordWriter& writer);

// Reads a value as it stands in a design table. False when the text is no such value; `value` is then unspecified.
//   numbers          12, -3, 0.25                 lists of numbers     1,2,3 or 1 2 3
//   yes and no       true, false, 1, 0            lists of texts       Tom,Dick
//   enumerations     the member's name            maps                 1:10, a line for each entry
//   dates            2024-05-31 or 2024-05-31T12:00:00
//   time spans       1d12h, 90m or 1.12:00:00     item amounts         1000_250,1001_5
//   "-"              the column's default         loot entries         5,250,1, a line for each
bool Parse(const Type& type, std::string_view text, void* value);

}

}
