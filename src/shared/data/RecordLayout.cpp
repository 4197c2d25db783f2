/*
 * Turns the columns of a record class into bytes and back, and reads single values from design
 * text. RecordLayout sorts the columns by number once, then hands each one to ColumnCodec, which
 * picks a format by the kind of the type and calls itself for the elements of lists and maps.
 * Encode and Decode must agree on the formats, because nothing in a record marks where a column
 * starts. Decoding past the end of a record gives defaults, and Parse takes the same path when a
 * text asks for the default.
 */
#include "shared/data/RecordLayout.h"

#include "base/core/DateTime.h"
#include "base/core/Decimal.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "shared/data/ItemIdCount.h"
#include "shared/data/ItemIdProbabilityCount.h"
#include "shared/data/TextParts.h"
#include "shared/rules/TimeSpanHelper.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <stdexcept>

namespace tolvex {

namespace {

// Item types and the two time types are single values with their own binary and text formats.
struct ValueCodec {
    const std::type_info* type;
    // The number of bytes in a record, not the size of the object in memory. Skip moves on by this
    // number, so it must match what encode writes and decode takes.
    std::size_t size;
    void (*decode)(RecordReader& reader, void* value);
    void (*encode)(const void* value, RecordWriter& writer);
    bool (*parse)(std::string_view text, void* value);
};

// Copied whole to and from the record, so the order of these members is the stored order. For
// -12.5 with scale 1, low is 125 and flags is 0x80010000.
struct DecimalParts {
    std::uint32_t low = 0;
    std::uint32_t middle = 0;
    std::uint32_t high = 0;
    std::uint32_t flags = 0; // the scale in bits 16 to 23, the sign in bit 31
};

// T needs a static FromText that returns an optional. When the text is refused, the value stays as
// it was.
template<class T>
bool ParseByText(std::string_view text, void* value) {
    const std::optional<T> read = T::FromText(text);
    if (read) *static_cast<T*>(value) = *read;
    return read.has_value();
}

// A type of kind Value can be a column only if it has a row here, since Knows looks it up in this
// table.
const std::array<ValueCodec, 5> valueCodecs{{
    {&typeid(ItemIdCount), 6,
     [](RecordReader& reader, void* value) {
         ItemIdCount amount;
         // The results of Read are ignored on purpose: once the bytes run out, this field and the
         // next keep what a new ItemIdCount holds.
         reader.Read(amount.ItemId);
         reader.Read(amount.Count);
         *static_cast<ItemIdCount*>(value) = amount;
     },
     [](const void* value, RecordWriter& writer) {
         writer.Write(static_cast<const ItemIdCount*>(value)->ItemId);
         writer.Write(static_cast<const ItemIdCount*>(value)->Count);
     },
     ParseByText<ItemIdCount>},
    {&typeid(ItemIdProbabilityCount), 6,
     [](RecordReader& reader, void* value) {
         ItemIdProbabilityCount entry;
         reader.Read(entry.ItemId);
         reader.Read(entry.ProbabilityShort);
         reader.Read(entry.Count);
         *static_cast<ItemIdProbabilityCount*>(value) = entry;
     },
     [](const void* value, RecordWriter& writer) {
         const auto& entry = *static_cast<const ItemIdProbabilityCount*>(value);
         writer.Write(entry.ItemId);
         writer.Write(entry.ProbabilityShort);
         writer.Write(entry.Count);
     },
     ParseByText<ItemIdProbabilityCount>},
    {&typeid(DateTime), 8,
     [](RecordReader& reader, void* value) {
         // Missing bytes leave 0, and ticks outside 0 to MaxTicks become 0 too. Only the ticks are
         // stored, so the kind is set to Utc here whatever it was when encoding.
         std::int64_t ticks = 0;
         reader.Read(ticks);
         *static_cast<DateTime*>(value) = {ticks < 0 || ticks > DateTime::MaxTicks ? 0 : ticks, DateTimeKind::Utc};
     },
     [](const void* value, RecordWriter& writer) { writer.Write(static_cast<const DateTime*>(value)->Ticks); },
     ParseByText<DateTime>},
    {&typeid(TimeSpan), 8,
     [](RecordReader& reader, void* value) {
         TimeSpan span;
         reader.Read(span.Ticks);
         *static_cast<TimeSpan*>(value) = span;
     },
     [](const void* value, RecordWriter& writer) { writer.Write(static_cast<const TimeSpan*>(value)->Ticks); },
     [](std::string_view text, void* value) {
         // Parse runs only on text that IsExact accepts; other text leaves the value alone.
         const bool exact = TimeSpanHelper::IsExact(text);
         if (exact) *static_cast<TimeSpan*>(value) = TimeSpanHelper::Parse(text);
         return exact;
     }},
    {&typeid(Decimal), 16,
     [](RecordReader& reader, void* value) {
         DecimalParts parts;
         // A failed read leaves all parts at 0 and so gives zero. The scale must be checked before
         // FromParts, because the eight bits can hold up to 255; a scale above MaxScale gives a
         // default Decimal.
         const int scale = reader.Read(parts) ? static_cast<int>(parts.flags >> 16 & 0xFF) : 0;
         const auto magnitude =
             Decimal::Magnitude{parts.high} << 64 | Decimal::Magnitude{parts.middle} << 32 | parts.low;
         const bool isKnown = scale <= Decimal::MaxScale;
         *static_cast<Decimal*>(value) =
             isKnown ? Decimal::FromParts(magnitude, scale, parts.flags >> 31 != 0) : Decimal();
     },
     [](const void* value, RecordWriter& writer) {
         const auto& decimal = *static_cast<const Decimal*>(value);
         const Decimal::Magnitude magnitude = decimal.GetMagnitude();
         writer.Write(DecimalParts{.low = static_cast<std::uint32_t>(magnitude),
                                   .middle = static_cast<std::uint32_t>(magnitude >> 32),
                                   .high = static_cast<std::uint32_t>(magnitude >> 64),
                                   .flags = static_cast<std::uint32_t>(decimal.Scale()) << 16 |
                                            (decimal.IsNegative() ? 0x8000'0000U : 0U)});
     },
     ParseByText<Decimal>},
}};

// Null when the type has no codec. Decode, Encode, Parse and Skip use the result without a test,
// so they rely on Knows having accepted the type. The type_info objects are compared by value,
// since one type may have several of them at different addresses.
const ValueCodec* FindCodec(const Type& type) {
    const auto found =
        std::ranges::find_if(valueCodecs, [&](const ValueCodec& codec) { return *codec.type == *type.info; });
    return found == valueCodecs.end() ? nullptr : &*found;
}

bool IsNumber(const Type& type) {
    // Depends on the order of the members of Kind: whatever stands from Bool to Double counts as a
    // number, Bool included.
    return type.kind >= Kind::Bool && type.kind <= Kind::Double;
}

// Enumerations are stored by name, so that their numbers may change. These four are stored by number.
bool IsStoredByNumber(const EnumerationTable& names) {
    static constexpr std::array<std::string_view, 4> byNumber{"QuestAction", "QuestActionWithItems",
                                                              "QuestActionWithSkills", "QuestType"};
    return std::ranges::find(byNumber, names.Name()) != byNumber.end();
}

// Widens an enumeration of type.size bytes to 64 bits. Shifting up and back fills the upper bits
// with the sign or with zeros: the single byte FF becomes -1 if the enumeration is signed, and 255
// if not.
std::int64_t LoadNumber(const Type& type, const void* value) {
    std::int64_t number = 0;
    std::memcpy(&number, value, type.size);
    const int unused = 64 - 8 * static_cast<int>(type.size);
    const auto shifted = static_cast<std::uint64_t>(number) << unused;
    return type.names().IsSigned() ? static_cast<std::int64_t>(shifted) >> unused
                                   : static_cast<std::int64_t>(shifted >> unused);
}

// Copies the lowest type.size bytes, which come first on a little-endian machine. The size must
// not exceed 8.
void StoreNumber(const Type& type, void* value, std::int64_t number) {
    std::memcpy(value, &number, type.size);
}

// The value with the smallest number, compared as unsigned.
std::int64_t SmallestMember(const EnumerationTable& names) {
    const auto& entries = names.Entries();
    // As unsigned, negative numbers come after all others: of -1, 2 and 5, the smallest is 2.
    // Without entries the result is 0.
    const auto smallest = std::ranges::min_element(
        entries, {}, [](const EnumerationTable::Entry& entry) { return static_cast<std::uint64_t>(entry.value); });
    return smallest == entries.end() ? 0 : smallest->value;
}

// Accepts a name, a number, or several names that are combined as bits.
std::optional<std::int64_t> ReadMembers(const EnumerationTable& names, std::string_view text) {
    std::int64_t bits = 0;
    for (const std::string_view part : Text::Split(text, ',')) {
        const auto member = Enumeration::Parse(names, part, false);
        // One unknown part makes the whole text invalid. Otherwise the numbers are joined, so
        // members 1 and 4 give 5.
        if (!member) return std::nullopt;
        bits |= *member;
    }
    return bits;
}

void DecodeEnumeration(const Type& type, RecordReader& reader, void* value) {
    const EnumerationTable& names = type.names();
    if (IsStoredByNumber(names)) {
        // One byte in the record, whatever the size of the enumeration in memory. If it is
        // missing, the number is 0.
        std::uint8_t number = 0;
        reader.Read(number);
        return StoreNumber(type, value, number);
    }
    std::string_view text;
    const auto member = reader.ReadText(text) ? ReadMembers(names, text) : std::nullopt;
    // Two different fallbacks: a missing or unreadable text gives the smallest member, while a
    // number for which FindName finds nothing gives 0.
    if (!member) return StoreNumber(type, value, SmallestMember(names));
    StoreNumber(type, value, names.FindName(*member) ? *member : 0);
}

void EncodeEnumeration(const Type& type, const void* value, RecordWriter& writer) {
    const std::int64_t number = LoadNumber(type, value);
    if (IsStoredByNumber(type.names()))
        writer.Write(static_cast<std::uint8_t>(number));
    else
        writer.WriteText(Enumeration::Name(type.names(), number));
}

bool ParseEnumeration(const Type& type, std::string_view text, void* value) {
    const auto member = type.names().FindValue(text);
    // Unknown text stores the smallest member as well, but only an empty text is then accepted.
    StoreNumber(type, value, member.value_or(SmallestMember(type.names())));
    return member || text.empty();
}

// A list that is cut off by the end of the record keeps its length and is filled with defaults. If much more is
// missing, the data is damaged, and the memory must not be allocated.
constexpr std::size_t MostMissingElements = 256;

void DecodeList(const Type& type, RecordReader& reader, void* list) {
    type.clear(list);
    std::uint16_t count = 0;
    // With 10 bytes left, a count of 266 is still filled up with defaults, while 267 leaves the
    // list empty.
    if (!reader.Read(count) || count > reader.Left() + MostMissingElements) return;
    // Lists of ItemIdProbabilityCount are the exception: cut off, they end up empty instead of
    // being filled. Four entries need 4 * 6 = 24 bytes. This must be tested before the loop, which
    // consumes the bytes.
    const bool wasWhole = *type.element->info != typeid(ItemIdProbabilityCount) || reader.Left() >= count * 6U;
    for (std::size_t i = 0; i < count; ++i)
        ColumnCodec::Decode(*type.element, reader, type.append(list));
    // Cleared only after decoding, so that the reader has moved past the incomplete entries and
    // later columns don't read them as their own.
    if (!wasWhole) type.clear(list);
}

// Moves past a value that is not wanted. DecodeMap needs this for a key that occurs twice, because
// the next key starts only after the unwanted value.
void Skip(const Type& type, RecordReader& reader) {
    std::string_view skipped;
    std::uint16_t count = 0;
    if (type.kind == Kind::List) {
        reader.Read(count);
        // Stopping at the end keeps a damaged count from causing up to 65535 useless rounds.
        for (std::size_t i = 0; i < count && !reader.AtEnd(); ++i)
            Skip(*type.element, reader);
    } else if (type.kind == Kind::Text) {
        reader.ReadText(skipped);
    } else {
        reader.Take(IsNumber(type) ? type.size : FindCodec(type)->size, skipped);
    }
}

// Maps from text to text are never stored.
bool IsStored(const Type& type) {
    // Only the key is tested, so a map from text to numbers is not stored either. Encode and
    // DecodeMap both ask here, and so agree that such a column takes no bytes, not even a count.
    return type.kind != Kind::Map || type.key->kind != Kind::Text;
}

struct KeyText {
    const Type& type;
    std::string_view text;
};

void DecodeMap(const Type& type, RecordReader& reader, void* map) {
    type.clear(map);
    std::uint16_t count = 0;
    if (!IsStored(type) || !reader.Read(count)) return;

    // The callback of insert captures nothing, so the key type and the reader reach it through the
    // context pointer.
    struct Source {
        const Type& key;
        RecordReader& reader;
    } source{*type.key, reader};
    for (std::size_t i = 0; i < count; ++i) {
        // Past the end, all further entries would be equal.
        const bool isLast = reader.AtEnd();
        // The count tells whether the key was new: if it has not grown, the map already had the
        // key. The first value is kept, so 1:10 followed by 1:20 leaves 10.
        const std::size_t before = type.count(map);
        void* const value = type.insert(map, &source, [](void* context, void* key) {
            const auto& from = *static_cast<Source*>(context);
            ColumnCodec::Decode(from.key, from.reader, key);
            return true;
        });
        if (type.count(map) == before)
            Skip(*type.element, reader);
        else
            ColumnCodec::Decode(*type.element, reader, value);
        // A map with count 5 but bytes for only two entries gets at most one more entry, with
        // default key and value.
        if (isLast) return;
    }
}

// The count takes two bytes in the record. A larger one must throw, because cutting it down would
// make a reader take the remaining elements for the next columns.
std::uint16_t CountOf(const Type& type, const void* holder) {
    const std::size_t count = type.count(holder);
    if (count > UINT16_MAX) throw std::length_error("A column holds at most 65535 elements.");
    return static_cast<std::uint16_t>(count);
}

bool ParseBool(std::string_view text, void* value) {
    const std::string word = Text::ToLowerAscii(text);
    const bool isTrue = word == "true" || word == "1";
    *static_cast<bool*>(value) = isTrue;
    return isTrue || word == "false" || word == "0";
}

// Only for Float and Double; any other kind would be read as a double.
bool IsFinite(const Type& type, const void* value) {
    return std::isfinite(type.kind == Kind::Float ? *static_cast<const float*>(value)
                                                  : *static_cast<const double*>(value));
}

bool ParseList(const Type& type, std::string_view text, void* list) {
    type.clear(list);
    const Type& element = *type.element;
    const bool isAmounts = *element.info == typeid(ItemIdCount);
    // Amounts such as 1000_250,1001_5 go to ToItemIdCount as a whole, because the general path
    // below splits elements of kind Value at line ends only.
    if (isAmounts && text.find('_') != std::string_view::npos) {
        const auto amounts = ItemIdCountArrayExt::ToItemIdCount(text);
        if (amounts) *static_cast<ItemIdCounts*>(list) = *amounts;
        return amounts.has_value();
    }
    // Values stand one to a line, since their own text may contain commas, as in 5,250,1. Texts
    // are split at commas only and so keep their spaces; other elements may be split by either.
    const char* const separators = element.kind == Kind::Value ? "\r\n" : element.kind == Kind::Text ? "," : ", ";
    return std::ranges::all_of(TextParts(text, separators), [&](std::string_view part) {
        return ColumnCodec::Parse(element, part, type.append(list));
    });
}

bool ParseMap(const Type& type, std::string_view text, void* map) {
    type.clear(map);
    for (const std::string_view line : TextParts(text, "\r\n")) {
        const auto parts = TextParts(line, ":");
        // A line needs exactly one key and one value, so 1:2:3 is refused.
        if (parts.size() != 2) return false;
        KeyText key{*type.key, parts[0]};
        const std::size_t before = type.count(map);
        void* const value = type.insert(map, &key, [](void* context, void* into) {
            const auto& from = *static_cast<KeyText*>(context);
            return ColumnCodec::Parse(from.type, from.text, into);
        });
        // Unlike DecodeMap, which tolerates a repeated key, this refuses it. The count must be
        // compared before the value is parsed, or the second value would overwrite the first.
        if (!value || type.count(map) == before || !ColumnCodec::Parse(*type.element, parts[1], value)) return false;
    }
    return true;
}

// Decodes from an empty record, so that "-" in a design table gives the same value as a column
// missing from a record.
bool ParseDefault(const Type& type, void* value) {
    RecordReader nothing{{}};
    ColumnCodec::Decode(type, nothing, value);
    return true;
}

}

bool ColumnCodec::Knows(const Type& type) {
    switch (type.kind) {
    case Kind::Value:
        return FindCodec(type) != nullptr;
    case Kind::List:
        // A list can't directly contain a list, but a map may contain lists.
        return Knows(*type.element) && type.element->kind != Kind::List;
    case Kind::Map:
        return Knows(*type.key) && Knows(*type.element);
    default:
        return IsNumber(type) || type.kind == Kind::Text || type.kind == Kind::Enumeration;
    }
}

void ColumnCodec::Decode(const Type& type, RecordReader& reader, void* value) {
    std::string_view taken;
    switch (type.kind) {
    case Kind::Text:
        *static_cast<std::string*>(value) = reader.ReadText(taken) ? taken : std::string_view();
        return;
    // Not copied like the numbers: a byte other than 0 or 1 must not end up in a bool, so 2 is
    // turned into true here.
    case Kind::Bool:
        *static_cast<bool*>(value) = reader.Take(1, taken) && taken[0] != 0;
        return;
    case Kind::Enumeration:
        return DecodeEnumeration(type, reader, value);
    case Kind::Value:
        return FindCodec(type)->decode(reader, value);
    case Kind::List:
        return DecodeList(type, reader, value);
    case Kind::Map:
        return DecodeMap(type, reader, value);
    default:
        // A number that is cut off becomes 0 as a whole. Take has then moved to the end, so the
        // columns after it get defaults too.
        if (reader.Take(type.size, taken))
            std::memcpy(value, taken.data(), type.size);
        else
            std::memset(value, 0, type.size);
    }
}

void ColumnCodec::Encode(const Type& type, const void* value, RecordWriter& writer) {
    switch (type.kind) {
    case Kind::Text:
        return writer.WriteText(*static_cast<const std::string*>(value));
    case Kind::Enumeration:
        return EncodeEnumeration(type, value, writer);
    case Kind::Value:
        return FindCodec(type)->encode(value, writer);
    case Kind::List:
    case Kind::Map: {
        if (!IsStored(type)) return;
        const std::uint16_t count = CountOf(type, value);
        writer.Write(count);
        for (std::size_t i = 0; i < count; ++i) {
            // The key goes before its value, the order in which DecodeMap reads them.
            if (type.kind == Kind::Map) Encode(*type.key, type.keyAt(value, i), writer);
            Encode(*type.element, type.at(value, i), writer);
        }
        return;
    }
    default:
        writer.WriteBytes({static_cast<const char*>(value), type.size});
    }
}

bool ColumnCodec::Parse(const Type& type, std::string_view text, void* value) {
    // Lists and maps call this for their parts, so "-" also works inside them: the numbers 1,-,3
    // become 1, 0, 3.
    if (text == "-") return ParseDefault(type, value);
    switch (type.kind) {
    case Kind::Text:
        *static_cast<std::string*>(value) = text;
        return true;
    case Kind::Bool:
        return ParseBool(Text::Trim(text), value);
    case Kind::Enumeration:
        return ParseEnumeration(type, Text::Trim(text), value);
    case Kind::Value:
        return FindCodec(type)->parse(Text::Trim(text), value);
    case Kind::List:
        return ParseList(type, text, value);
    case Kind::Map:
        return ParseMap(type, text, value);
    case Kind::Float:
    case Kind::Double:
        // Infinity and NaN are refused even if ReadText accepts them.
        return ReadText(type, value, Text::Trim(text)) && IsFinite(type, value);
    default:
        return ReadText(type, value, Text::Trim(text));
    }
}

RecordLayout::RecordLayout(const Description& description) : columns(description.Members()) {
    std::ranges::sort(columns, {}, &Member::code);
    for (const Member& column : columns) {
        // Checked once here, so that decoding and encoding need no checks of their own. Numbers
        // may have gaps: columns 0, 2 and 5 lie side by side in the record.
        if (column.code >= 0 && column.code <= UINT8_MAX && ColumnCodec::Knows(*column.type)) continue;
        throw std::logic_error(std::string(description.Name()) + "::" + std::string(column.name) +
                               " cannot be a column.");
    }
}

// Older, shorter records stay readable only if a new column gets the highest number. One inserted
// in between would take the bytes of the column after it.
void RecordLayout::Decode(RecordReader& reader, void* record) const {
    for (const Member& column : columns)
        ColumnCodec::Decode(*column.type, reader, column.In(record));
}

void RecordLayout::Encode(const void* record, RecordWriter& writer) const {
    for (const Member& column : columns)
        ColumnCodec::Encode(*column.type, column.In(record), writer);
}

}
