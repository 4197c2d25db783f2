#pragma once

#include "base/core/Describe.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace tolvex {

// A piece of JSON. Reading is forgiving: what is missing or of another kind reads as null, 0 or the given fallback.
class Json {
public:
    struct Member; // name and value
    using Array = std::vector<Json>;
    using Object = std::vector<Member>;

    Json();
    Json(std::nullptr_t);
    Json(bool value);
    Json(double value);
    template<std::integral T>
    Json(T number) : Json(static_cast<std::uint64_t>(number), std::in_range<std::int64_t>(number)) {}
    Json(std::string text);
    Json(std::string_view text);
    Json(const char* text);
    Json(Array elements);
    Json(Object members);
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    // Throws a FormatError that says where the text is no JSON.
    static Json Parse(std::string_view text);
    // On one line, or with so many blanks for each level. Bytes that are no UTF-8 are replaced.
    std::string Dump(int indent = -1) const;

    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsWhole() const; // a number that was written without point or exponent
    bool IsText() const;
    bool IsArray() const;
    bool IsObject() const;

    bool AsBool(bool fallback = false) const;
    std::int64_t AsInteger(std::int64_t fallback = 0) const; // a fraction is cut off, what does not fit saturates
    std::uint64_t AsUnsigned(std::uint64_t fallback = 0) const;
    double AsDouble(double fallback = 0) const;
    const std::string& AsText() const; // empty for what is no text
    // A text without its quotes; anything else as it is written in JSON.
    std::string ToText() const;

    // Of an array or object; 0 for the rest.
    std::size_t Size() const;
    const Array& Elements() const&; // empty for what is no array
    const Object& Members() const&; // empty for what is no object, in the order of the text
    Array Elements() &&;
    Object Members() &&;
    const Json* Find(std::string_view name) const;
    bool Contains(std::string_view name) const { return Find(name) != nullptr; }
    const Json& operator[](std::string_view name) const; // null when there is no such member
    const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    const Json& At(std::size_t index) const; // null beyond the end

    // Turn null into an object or an array; throw on anything else.
    Json& Set(std::string_view name, Json value);
    Json& Append(Json value);

    friend bool operator==(const Json& a, const Json& b);

    // Adds to an array, or to an object without looking for the name.
    Json& Push(std::string name, Json value);

private:
    Json(std::uint64_t bits, bool isSigned);

    std::variant<std::nullptr_t, bool, std::int64_t, std::uint64_t, double, std::string, Array, Object> value;
};

struct Json::Member {
    std::string name;
    Json value;
    friend bool operator==(const Member&, const Member&) = default;
};

// Any described type to and from JSON. Members go by their names; those that hold no value are left out.
Json ToJson(const Type& type, const void* value);
template<class T>
Json ToJson(const T& value) {
    return ToJson(TypeOf<T>, &value);
}

// Unknown members are skipped and missing ones keep their value. A value of another kind throws a FormatError that
// names its place.
void FromJson(const Json& json, const Type& type, void* value);
template<class T>
void FromJson(const Json& json, T& value) {
    FromJson(json, TypeOf<T>, &value);
}
template<class T>
T FromJson(const Json& json) {
    T value{};
    FromJson(json, TypeOf<T>, &value);
    return value;
}

}
