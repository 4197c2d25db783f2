/*
 * Writes random content into values of a described type, choosing by the type's kind how to fill
 * the memory behind an untyped pointer. Fill handles plain values itself and calls itself for the
 * target of an optional or pointer, while records, lists and maps lead back to it through
 * FillRecord, FillElement and AddKey. Every choice draws from the one generator of the object, so
 * a seed and an order of calls determine the whole content.
 */
#include "shared/messages/RandomValues.h"

#include "base/core/DateTime.h"
#include "base/core/NumberKind.h"
#include "shared/protocol/WireValue.h"

namespace tolvex {

void RandomValues::Fill(const Type& type, void* value) {
    switch (type.kind) {
    case Kind::Bool:
        *static_cast<bool*>(value) = Below(2) == 1;
        break;
    // The accented letter takes two bytes in UTF-8, so a length counted in characters instead of
    // bytes shows up as an error.
    case Kind::Text:
        *static_cast<std::string*>(value) = std::string(Below(4), 'x') + "\u00E9" + std::to_string(random());
        break;
    case Kind::Enumeration: {
        const auto& entries = type.names().Entries();
        // Picks among the declared entries, so the number belongs to a named value. The
        // enumeration needs at least one entry, because Below(0) would divide by zero.
        const std::int64_t number = entries[Below(entries.size())].value;
        WithNumber(type.element->kind,
                   [&](auto zero) { *static_cast<decltype(zero)*>(value) = static_cast<decltype(zero)>(number); });
        break;
    }
    case Kind::Value:
        if (*type.info == typeid(DateTime))
            *static_cast<DateTime*>(value) = {static_cast<std::int64_t>(random()) * 1'000'000, DateTimeKind::Utc};
        else if (*type.info == typeid(ParameterDictionary))
            *static_cast<ParameterDictionary*>(value) = {{1, static_cast<std::uint8_t>(random())}, {2, {}}};
        else
            *static_cast<WireValue*>(value) = static_cast<std::int64_t>(random());
        break;
    case Kind::Optional:
    case Kind::Pointer:
        // One draw in eight leaves the value missing; otherwise the element is filled at the
        // address that type.fill returns.
        if (Below(8) == 0)
            type.clear(value);
        else
            Fill(*type.element, type.fill(value));
        break;
    case Kind::List:
        for (std::size_t i = Below(3); i > 0; --i)
            FillElement(*type.element, type.append(value));
        break;
    case Kind::Map:
        for (std::size_t i = Below(3); i > 0; --i)
            FillElement(*type.element, AddKey(type, value));
        break;
    case Kind::Record:
        FillRecord(type.record(), value);
        break;
    default:
        WithNumber(type.kind, [&](auto zero) {
            using T = decltype(zero);
            *static_cast<T*>(value) = static_cast<T>(random()) / 2;
        });
    }
}

// Lists and maps never contain missing records.
void RandomValues::FillElement(const Type& type, void* element) {
    // Going straight to the pointer's target skips the one-in-eight chance of a missing value in
    // Fill.
    if (type.kind == Kind::Pointer)
        Fill(*type.element, type.fill(element));
    else
        Fill(type, element);
}

void* RandomValues::AddKey(const Type& map, void* value) {
    struct Context {
        RandomValues& values;
        const Type& key;
    };
    Context context{*this, *map.key};
    // The lambda captures nothing and gets the generator and the key type through the context
    // pointer. The context is a local variable, so it may be used only during this call.
    return map.insert(value, &context, [](void* given, void* key) {
        auto& [values, type] = *static_cast<Context*>(given);
        values.Fill(type, key);
        return true;
    });
}

void RandomValues::FillRecord(const Description& description, void* record) {
    for (const Member& member : description.Members())
        Fill(*member.type, member.In(record));
}

}
