#pragma once

#include "base/core/Enumeration.h"
#include "base/core/ForEach.h"
#include "base/core/Trackable.h"

#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <vector>

// Each class has one description. It says DESCRIBED(X) in its body and lists its members once, in its .cpp, after the
// base class whose members it inherits:
//
//   DESCRIBE(FighterSkills, VekScreen) {
//       FIELDS(levelBar, title);
//       HANDLERS(TrainPressed);
//   }
//
// Types are data: a reader is an ordinary function that goes through a Description with the address of an object.

namespace tolvex {

class Description;
template<class T>
class DescriptionBuilder;

enum class Kind : std::uint8_t {
    Bool,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double,
    Text,
    Enumeration, // `names` is its table, `element` its integer type
    Value,       // a value with its own text format: a date, a colour
    Optional,    // std::optional of `element`
    Pointer,     // std::shared_ptr to `element`; may be empty
    List,        // std::vector of `element`
    Map,         // pairs of `key` and `element` in the map's order
    Record,      // a described class, held by value
    Reference,   // a Ref to another Trackable
};

// The operations for a type. The kind determines which functions are set.
struct Type {
    Kind kind{};
    std::uint32_t size = 0;
    const Type* element = nullptr;
    const Type* key = nullptr;
    const std::type_info* info = nullptr; // the class; for a Reference, its target class

    const EnumerationTable& (*names)() = nullptr;
    const Description& (*record)() = nullptr;

    std::string (*toText)(const void* value) = nullptr;
    bool (*fromText)(void* value, std::string_view text) = nullptr;
    // An error message for a readable but invalid value, such as an unknown name; otherwise empty.
    std::string (*problem)(const void* value) = nullptr;

    // For Optional and Pointer: the value, or null.
    const void* (*get)(const void* holder) = nullptr;
    void* (*fill)(void* holder) = nullptr;

    // For Optional, Pointer, List and Map.
    void (*clear)(void* holder) = nullptr;

    // For List and Map, in order. `at` returns a Map's value.
    std::size_t (*count)(const void* list) = nullptr;
    const void* (*at)(const void* list, std::size_t index) = nullptr;
    const void* (*keyAt)(const void* map, std::size_t index) = nullptr;
    void* (*append)(void* list) = nullptr;
    // Reads a key with `readKey` and returns the address of its value, or null if the key is invalid.
    void* (*insert)(void* map, void* context, bool (*readKey)(void* context, void* key)) = nullptr;

    // For Reference: `refer` returns false for an object of another class.
    bool (*refer)(void* reference, Trackable* object) = nullptr;
    Trackable* (*referred)(const void* reference) = nullptr;
};

// Creates the Type of a C++ type; specialise it for types that need special handling.
template<class T>
struct TypeMaker;

template<class T>
inline constexpr Type TypeOf = TypeMaker<T>::Make();

struct Member {
    std::string_view name;
    const Type* type;
    std::ptrdiff_t offset;
    int code; // a parameter code or column index; -1 for template fields
    bool optional;

    void* In(void* object) const { return static_cast<std::byte*>(object) + offset; }
    const void* In(const void* object) const { return static_cast<const std::byte*>(object) + offset; }
};

// A method that templates and animation clips call by name, optionally with a text argument.
struct HandlerMethod {
    std::string_view name;
    std::ptrdiff_t offset;
    std::array<std::byte, 2 * sizeof(void*)> method;
    void (*call)(void* object, const void* method, const std::string& argument);

    void Call(void* object, const std::string& argument = {}) const {
        call(static_cast<std::byte*>(object) + offset, method.data(), argument);
    }
};

class Description {
public:
    // The short name of the class, without namespaces.
    std::string_view Name() const { return name; }
    const std::type_info& Info() const { return *info; }
    const Description* Base() const { return base; }
    bool IsA(const Description& other) const;

    // Inherited members come first.
    const std::vector<Member>& Members() const { return members; }
    const Member* Find(std::string_view name) const;
    const Member* Find(int code) const;
    const HandlerMethod* FindHandler(std::string_view name) const;

    // Creates an object, or returns null if the class can't be created; the caller must call Destroy.
    void* Create() const { return create ? create() : nullptr; }
    bool CanCreate() const { return create != nullptr; }
    void Destroy(void* object) const { destroy(object); }

    // The address of the base class part `to` of an object; null if there is none.
    void* Cast(void* object, const Description& to) const;

    template<class T>
    static const Description& Of();
    static const Description* Of(const std::type_info& info);
    // Sorted by short name. Records in different namespaces may have the same one.
    static const std::vector<const Description*>& All();

    struct Registration {
        Registration(const Description& (*get)());
        const Description& (*get)();
        Registration* next;
    };

private:
    template<class T>
    friend class DescriptionBuilder;

    std::string_view name;
    const std::type_info* info = nullptr;
    const Description* base = nullptr;
    std::ptrdiff_t baseOffset = 0;
    std::vector<Member> members;
    std::vector<HandlerMethod> handlers;
    void* (*create)() = nullptr;
    void (*destroy)(void*) = nullptr;

    void Add(std::string_view name, const Type& type, std::ptrdiff_t offset, int code, bool optional);
    void Inherit(const Description& from, std::ptrdiff_t offset);
};

struct OptionalMember {};
inline constexpr OptionalMember Optional;

template<class T>
class DescriptionBuilder {
public:
    using Class = T;

    DescriptionBuilder(Description& description, std::string_view name) : description(description) {
        description.name = name;
        description.info = &typeid(T);
        if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
            description.create = [] { return static_cast<void*>(new T()); };
        if constexpr (std::is_destructible_v<T>)
            description.destroy = [](void* object) { delete static_cast<T*>(object); };
    }

    // Includes the members of the base class. A class can have one described base, which must come first.
    template<class B>
    DescriptionBuilder& Base() {
        static_assert(std::is_base_of_v<B, T>);
        T* const somewhere = reinterpret_cast<T*>(std::uintptr_t{1} << 16);
        const auto offset =
            reinterpret_cast<std::byte*>(static_cast<B*>(somewhere)) - reinterpret_cast<std::byte*>(somewhere);
        description.Inherit(Description::Of<B>(), offset);
        return *this;
    }

    // A member of a message or a column of a table, with its code.
    template<class M, class C>
    DescriptionBuilder& Member(int code, std::string_view name, M C::* member) {
        description.Add(name, TypeOf<M>, Offset(member), code, false);
        return *this;
    }
    template<class M, class C>
    DescriptionBuilder& Member(int code, std::string_view name, M C::* member, OptionalMember) {
        description.Add(name, TypeOf<M>, Offset(member), code, true);
        return *this;
    }

    // A member that templates, preferences and JSON know by name. In templates only references are optional.
    template<class M, class C>
    DescriptionBuilder& Field(std::string_view name, M C::* member) {
        description.Add(name, TypeOf<M>, Offset(member), -1, false);
        return *this;
    }
    template<class M, class C>
    DescriptionBuilder& OptionalField(std::string_view name, M C::* member) {
        description.Add(name, TypeOf<M>, Offset(member), -1, true);
        return *this;
    }

    template<class F, class C>
        requires std::is_member_function_pointer_v<F C::*>
    DescriptionBuilder& Handler(std::string_view name, F C::* method) {
        using Method = F C::*;
        HandlerMethod handler{name, OffsetOf<C>(), {}, nullptr};
        static_assert(sizeof(method) == sizeof(handler.method));
        std::memcpy(handler.method.data(), &method, sizeof(method));
        handler.call = [](void* object, const void* held, const std::string& argument) {
            Method method;
            std::memcpy(&method, held, sizeof(method));
            if constexpr (std::is_invocable_v<Method, C*>)
                (static_cast<C*>(object)->*method)();
            else
                (static_cast<C*>(object)->*method)(argument);
        };
        description.handlers.push_back(handler);
        return *this;
    }

private:
    template<class C>
    static std::ptrdiff_t OffsetOf() {
        T* const somewhere = reinterpret_cast<T*>(std::uintptr_t{1} << 16);
        return reinterpret_cast<std::byte*>(static_cast<C*>(somewhere)) - reinterpret_cast<std::byte*>(somewhere);
    }
    // The offset of a member from the start of the object.
    template<class M, class C>
    static std::ptrdiff_t Offset(M C::* member) {
        M T::* own = member;
        std::ptrdiff_t offset;
        static_assert(sizeof(own) == sizeof(offset));
        std::memcpy(&offset, &own, sizeof(offset));
        return offset;
    }

    Description& description;
};

template<class T>
const Description& Description::Of() {
    return DescriptionOf(static_cast<const T*>(nullptr));
}

#define DESCRIBED(CLASS)                                                                                               \
    friend void DescribeMembers(::tolvex::DescriptionBuilder<CLASS> d, const CLASS*);                                  \
    friend const ::tolvex::Description& DescriptionOf(const CLASS*);

#define DESCRIBE(CLASS, ...)                                                                                           \
    const ::tolvex::Description& DescriptionOf(const CLASS*) {                                                         \
        static const ::tolvex::Description description = [] {                                                          \
            ::tolvex::Description made;                                                                                \
            ::tolvex::DescriptionBuilder<CLASS> builder(made, #CLASS);                                                 \
            __VA_OPT__(builder.Base<__VA_ARGS__>();)                                                                   \
            DescribeMembers(builder, static_cast<const CLASS*>(nullptr));                                              \
            return made;                                                                                               \
        }();                                                                                                           \
        return description;                                                                                            \
    }                                                                                                                  \
    static const ::tolvex::Description::Registration DESCRIBE_JOIN(registration, __COUNTER__){                         \
        []() -> const ::tolvex::Description& { return DescriptionOf(static_cast<const CLASS*>(nullptr)); }};           \
    void DescribeMembers([[maybe_unused]] ::tolvex::DescriptionBuilder<CLASS> d, const CLASS*)
#define DESCRIBE_JOIN(A, B) DESCRIBE_JOIN_NOW(A, B)
#define DESCRIBE_JOIN_NOW(A, B) A##B

// In DESCRIBE(X), FIELDS(a, b); is short for d.Field("a", &X::a).Field("b", &X::b); and MEMBER(1, a); for
// d.Member(1, "a", &X::a); A member that is described under another name needs the long form.
#define FIELDS(...) d FOR_EACH(DESCRIBE_FIELD, __VA_ARGS__)
#define OPTIONAL_FIELDS(...) d FOR_EACH(DESCRIBE_OPTIONAL_FIELD, __VA_ARGS__)
#define HANDLERS(...) d FOR_EACH(DESCRIBE_HANDLER, __VA_ARGS__)
#define MEMBER(CODE, NAME, ...) d.Member(CODE, #NAME, &decltype(d)::Class::NAME __VA_OPT__(, ) __VA_ARGS__)
#define DESCRIBE_FIELD(NAME) .Field(#NAME, &decltype(d)::Class::NAME)
#define DESCRIBE_OPTIONAL_FIELD(NAME) .OptionalField(#NAME, &decltype(d)::Class::NAME)
#define DESCRIBE_HANDLER(NAME) .Handler(#NAME, &decltype(d)::Class::NAME)

template<class T>
concept Described = std::is_class_v<T> && requires(const T* object) { DescriptionOf(object); };

template<class T>
concept HasText = requires(const T& value, std::string_view text) {
    { value.ToText() } -> std::convertible_to<std::string>;
    { T::FromText(text) } -> std::same_as<std::optional<T>>;
};

template<class T>
    requires std::is_arithmetic_v<T>
struct TypeMaker<T> {
    static constexpr Type Make() { return {.kind = KindOf(), .size = sizeof(T), .info = &typeid(T)}; }
    static constexpr Kind KindOf() {
        if constexpr (std::is_same_v<T, bool>)
            return Kind::Bool;
        else if constexpr (std::is_same_v<T, float>)
            return Kind::Float;
        else if constexpr (std::is_same_v<T, double>)
            return Kind::Double;
        else {
            constexpr int width = sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 2 : sizeof(T) == 4 ? 4 : 6;
            return static_cast<Kind>(static_cast<int>(Kind::Int8) + width + (std::is_signed_v<T> ? 0 : 1));
        }
    }
};

template<>
struct TypeMaker<std::string> {
    static constexpr Type Make() {
        return {.kind = Kind::Text, .size = sizeof(std::string), .info = &typeid(std::string)};
    }
};

template<NamedEnumeration T>
struct TypeMaker<T> {
    static constexpr Type Make() {
        return {.kind = Kind::Enumeration,
                .size = sizeof(T),
                .element = &TypeOf<std::underlying_type_t<T>>,
                .info = &typeid(T),
                .names = []() -> const EnumerationTable& { return Enumeration::Table<T>(); }};
    }
};

template<HasText T>
struct TypeMaker<T> {
    static constexpr Type Make() {
        Type type = {.kind = Kind::Value,
                     .size = sizeof(T),
                     .info = &typeid(T),
                     .toText = [](const void* value) -> std::string { return static_cast<const T*>(value)->ToText(); },
                     .fromText =
                         [](void* value, std::string_view text) {
                             std::optional<T> read = T::FromText(text);
                             if (read) *static_cast<T*>(value) = *std::move(read);
                             return read.has_value();
                         }};
        if constexpr (requires(const T& value) { std::string(value.Problem()); })
            type.problem = [](const void* value) -> std::string { return static_cast<const T*>(value)->Problem(); };
        return type;
    }
};

template<class T>
    requires Described<T> && (!HasText<T>)
struct TypeMaker<T> {
    static constexpr Type Make() {
        return {.kind = Kind::Record, .size = sizeof(T), .info = &typeid(T), .record = &Description::Of<T>};
    }
};

template<class T>
struct TypeMaker<std::optional<T>> {
    static constexpr Type Make() {
        return {.kind = Kind::Optional,
                .size = sizeof(std::optional<T>),
                .element = &TypeOf<T>,
                .info = &typeid(std::optional<T>),
                .get = [](const void* holder) -> const void* {
                    const auto& value = *static_cast<const std::optional<T>*>(holder);
                    return value ? &*value : nullptr;
                },
                .fill = [](void* holder) -> void* { return &static_cast<std::optional<T>*>(holder)->emplace(); },
                .clear = [](void* holder) { static_cast<std::optional<T>*>(holder)->reset(); }};
    }
};

template<class T>
struct TypeMaker<std::shared_ptr<T>> {
    static constexpr Type Make() {
        return {.kind = Kind::Pointer,
                .size = sizeof(std::shared_ptr<T>),
                .element = &TypeOf<T>,
                .info = &typeid(std::shared_ptr<T>),
                .get = [](const void* holder) -> const void* {
                    return static_cast<const std::shared_ptr<T>*>(holder)->get();
                },
                .fill = [](void* holder) -> void* {
                    auto& pointer = *static_cast<std::shared_ptr<T>*>(holder);
                    pointer = std::make_shared<T>();
                    return pointer.get();
                },
                .clear = [](void* holder) { static_cast<std::shared_ptr<T>*>(holder)->reset(); }};
    }
};

template<class T>
struct TypeMaker<std::vector<T>> {
    static_assert(!std::is_same_v<T, bool>,
                  "Use std::vector<std::uint8_t>: a vector of bool has no elements to point at.");
    using List = std::vector<T>;
    static constexpr Type Make() {
        return {.kind = Kind::List,
                .size = sizeof(List),
                .element = &TypeOf<T>,
                .info = &typeid(List),
                .clear = [](void* list) { static_cast<List*>(list)->clear(); },
                .count = [](const void* list) { return static_cast<const List*>(list)->size(); },
                .at = [](const void* list, std::size_t index) -> const void* {
                    return &(*static_cast<const List*>(list))[index];
                },
                .append = [](void* list) -> void* { return &static_cast<List*>(list)->emplace_back(); }};
    }
};

template<class T>
struct TypeMaker<Ref<T>> {
    static constexpr Type Make() {
        return {.kind = Kind::Reference,
                .size = sizeof(Ref<T>),
                .info = &typeid(T),
                .refer =
                    [](void* reference, Trackable* object) {
                        T* const wanted = dynamic_cast<T*>(object);
                        if (wanted) *static_cast<Ref<T>*>(reference) = wanted;
                        return wanted != nullptr;
                    },
                .referred = [](const void* reference) -> Trackable* {
                    return static_cast<const Ref<T>*>(reference)->Get();
                }};
    }
};

}
