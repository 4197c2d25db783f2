#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace tolvex {

// Calls a function of a feature whose folder the caller may not include. It names the folder that implements it; until
// that happens, it does nothing (or returns R{}), logs this once, and `describe hooks` marks it.
//
//   HOOK(IsStoreReady, shop, bool());                     in a header that both include
//   FILL_HOOK(IsStoreReady, &Store::IsReady);             in the feature's .cpp, once in the whole program
//   if (IsStoreReady()) …
//
// For several features, see Moment.h.
class HookBase {
public:
    constexpr HookBase(const char* name, const char* answerer) : name(name), answerer(answerer) {}

    std::string_view Name() const { return name; }
    std::string_view Answerer() const { return answerer; }
    virtual bool IsFilled() const = 0;

    static std::vector<const HookBase*> All();

    struct Listing {
        explicit Listing(HookBase& hook);
    };

protected:
    ~HookBase() = default;
    void SayEmpty() const;
    [[noreturn]] void RefuseSecondAnswer() const;

private:
    const char* name;
    const char* answerer;
    HookBase* next = nullptr;
};

template<class Signature>
class Hook;

template<class R, class... A>
class Hook<R(A...)> final : public HookBase {
public:
    using Function = R (*)(A...);
    using HookBase::HookBase;

    bool IsFilled() const override { return answer || standIn; }

    R operator()(A... arguments) const {
        if (const Function function = standIn ? standIn : answer) return function(std::forward<A>(arguments)...);
        SayEmpty();
        return R();
    }

    struct Filling {
        Filling(Hook& hook, Function function) {
            if (hook.answer) hook.RefuseSecondAnswer();
            hook.answer = function;
        }
    };
    // Replaces the function in a test.
    struct StandIn {
        StandIn(Hook& hook, Function function) { hook.standIn = function; }
    };

private:
    Function answer = nullptr;
    Function standIn = nullptr;
};

#define HOOK(NAME, ANSWERER, ...)                                                                                      \
    inline constinit ::tolvex::Hook<__VA_ARGS__> NAME{#NAME, #ANSWERER};                                               \
    inline const ::tolvex::HookBase::Listing NAME##Listing {                                                           \
        NAME                                                                                                           \
    }

#define FILL_HOOK(NAME, ...)                                                                                           \
    static decltype(NAME)::Filling HOOK_JOIN(filling, __COUNTER__) {                                                   \
        NAME, __VA_ARGS__                                                                                              \
    }
#define STAND_IN_FOR(NAME, ...)                                                                                        \
    static decltype(NAME)::StandIn HOOK_JOIN(standIn, __COUNTER__) {                                                   \
        NAME, __VA_ARGS__                                                                                              \
    }
#define HOOK_JOIN(A, B) HOOK_JOIN_NOW(A, B)
#define HOOK_JOIN_NOW(A, B) A##B

}
