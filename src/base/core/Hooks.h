#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace tolvex {

// A named step that a caller runs and that features fill when they are built. An empty hook does nothing
// (and answers R{}), says so once in the log, and stands in the list that `describe hooks` prints.
//
//   HOOK(LoginBatchReceived, void(const LoginBatchResponse&));            in the caller's header
//   FILL_HOOK(LoginBatchReceived, &TrainingController::HandleLogin);      in the feature's .cpp
//   LoginBatchReceived(response);
class HookBase {
public:
    constexpr explicit HookBase(const char* name) : name(name) {}

    std::string_view Name() const { return name; }
    bool IsFilled() const { return firstStep != nullptr; }

    static std::vector<const HookBase*> All();

    struct Listing {
        explicit Listing(HookBase& hook);
    };

protected:
    struct Step {
        Step* next = nullptr;
    };

    void Append(Step& step);
    void SayEmpty() const;

    Step* firstStep = nullptr;

private:
    const char* name;
    HookBase* next = nullptr;
};

template<class Signature>
class Hook;

template<class R, class... A>
class Hook<R(A...)> : public HookBase {
public:
    using HookBase::HookBase;

    // Runs the steps in the order in which they were filled. Of several answers the last one counts.
    R operator()(A... arguments) const {
        if (!firstStep) SayEmpty();
        if constexpr (std::is_void_v<R>) {
            for (Step* step = firstStep; step; step = step->next)
                static_cast<Filling*>(step)->function(arguments...);
        } else {
            R answer{};
            for (Step* step = firstStep; step; step = step->next)
                answer = static_cast<Filling*>(step)->function(arguments...);
            return answer;
        }
    }

    struct Filling : Step {
        Filling(Hook& hook, R (*function)(A...)) : function(function) { hook.Append(*this); }
        R (*function)(A...);
    };
};

#define HOOK(NAME, ...)                                                                                                \
    inline constinit ::tolvex::Hook<__VA_ARGS__> NAME{#NAME};                                                          \
    inline const ::tolvex::HookBase::Listing NAME##Listing {                                                           \
        NAME                                                                                                           \
    }

#define FILL_HOOK(NAME, FUNCTION)                                                                                      \
    static decltype(NAME)::Filling FILL_HOOK_JOIN(filling, __COUNTER__) {                                              \
        NAME, FUNCTION                                                                                                 \
    }
#define FILL_HOOK_JOIN(A, B) FILL_HOOK_JOIN_NOW(A, B)
#define FILL_HOOK_JOIN_NOW(A, B) A##B

}
