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

// A JSON value. Reading never fails: missing values and other types give null, 0 or the fallback.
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

    // Throws a FormatError with the position if the text is invalid.
    static Json Parse(std::string_view text);
    // On one line, or with `indent` spaces for each level. Replaces invalid UTF-8.
    std::string Dump(int indent = -1) const;

    bool IsNull() const;
    bool IsBool() const;
    bool IsNumber() const;
    bool IsWhole() const; // a number without point or exponent
    bool IsText() const;
    bool IsArray() const;
    bool IsObject() const;

    bool AsBool(bool fallback = false) const;
    std::int64_t AsInteger(std::int64_t fallback = 0) const; // rounded toward zero and limited to the range
    std::uint64_t AsUnsigned(std::uint64_t fallback = 0) const;
    double AsDouble(double fallback = 0) const;
    const std::string& AsText() const; // empty for other types
    // A text without quotes; other values as JSON.
    std::string ToText() const;

    // For arrays and objects; otherwise 0.
    std::size_t Size() const;
    const Array& Elements() const&; // empty for other types
    const Object& Members() const&; // in the original order; empty for other types
    Array Elements() &&;
    Object Members() &&;
    const Json* Find(std::string_view name) const;
    bool Contains(std::string_view name) const { return Find(name) != nullptr; }
    const Json& operator[](std::string_view name) const; // null if there is no such member
    const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
    const Json& At(std::size_t index) const; // null after the end

    // These turn null into an object or array, and throw for other types.
    Json& Set(std::string_view name, Json value);
    Json& Append(Json value);

    friend bool operator==(const Json& a, const Json& b);

    // Appends to an array, or to an object without checking for the same name.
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

// Converts any described type to and from JSON. Members are saved by name; empty ones are left out.
Json ToJson(const Type& type, const void* value);
template<class T>
Json ToJson(const T& value) {
    return ToJson(TypeOf<T>, &value);
}

// Ignores unknown members; missing ones keep their value. Throws a FormatError with the path for a wrong type.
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
