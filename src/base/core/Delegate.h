#pragma once

#include "base/core/Trackable.h"

#include <functional>
#include <memory>
#include <type_traits>

namespace tolvex {

// A callback that knows its target: a Trackable, which it holds weakly, or an object in a shared_ptr, which it holds
// strongly. If the target is gone, it does nothing and returns R{}. Functions and lambdas without captures need no
// owner.
template<class R, class... A>
class Callback {
    template<class F, class... Target>
    static constexpr bool IsAnsweredBy = std::is_invocable_r_v<R, F, Target..., A...>;

public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    // A target and a method, which is identified by the class that declares it.
    template<class T, class F, class C>
        requires std::derived_from<T, C> && IsAnsweredBy<F C::*, C*>
    Callback(T* target, F C::* method)
        : node(target ? MakeMethod(static_cast<C*>(target), method, target->Line()) : nullptr) {}
    template<class T, class F, class C>
        requires std::derived_from<T, C> && IsAnsweredBy<F C::*, C*>
    Callback(const Ref<T>& target, F C::* method) : Callback(target.Get(), method) {}
    template<class T, class F, class C>
        requires std::derived_from<T, C> && IsAnsweredBy<F C::*, C*>
    Callback(std::shared_ptr<T> target, F C::* method)
        : node(target ? MakeMethod(static_cast<C*>(target.get()), method, std::shared_ptr<void>(target)) : nullptr) {}

    // An owner and a function, which isn't called after the owner's end.
    template<std::derived_from<Trackable> T, class F>
        requires IsAnsweredBy<F&>
    Callback(T* owner, F function) : node(owner ? MakeFunction(std::move(function), owner->Line()) : nullptr) {}
    template<class T, class F>
        requires IsAnsweredBy<F&>
    Callback(std::shared_ptr<T> owner, F function)
        : node(owner ? MakeFunction(std::move(function), std::shared_ptr<void>(owner)) : nullptr) {}

    // A function without an owner, which therefore can't capture anything.
    Callback(R (*function)(A...)) : node(function ? std::make_shared<Free>(function) : nullptr) {}
    template<class F>
        requires std::is_empty_v<F> && std::convertible_to<F, R (*)(A...)>
    Callback(F function) : Callback(static_cast<R (*)(A...)>(function)) {}

    R operator()(A... arguments) const {
        const auto whole = node; // keeps it alive during the call, even if it replaces itself
        if (whole && whole->Alive()) return whole->Call(std::forward<A>(arguments)...);
        return R();
    }

    bool IsAlive() const { return node && node->Alive(); }
    explicit operator bool() const { return node != nullptr; }

    // Equal if they have the same target and method, or are copies of one function.
    friend bool operator==(const Callback& a, const Callback& b) {
        return a.node == b.node || (a.node && b.node && a.node->Same(*b.node));
    }

private:
    struct Node {
        virtual ~Node() = default;
        virtual R Call(A... arguments) = 0;
        virtual bool Alive() const = 0;
        virtual bool Same(const Node&) const { return false; }
    };

    static bool Lives(const Lifeline& line) { return line.Alive(); }
    static bool Lives(const std::shared_ptr<void>&) { return true; }

    template<class C, class M, class Life>
    struct Method final : Node {
        Method(C* target, M method, Life life) : target(target), method(method), life(std::move(life)) {}
        R Call(A... arguments) override {
            if constexpr (std::is_void_v<R>)
                std::invoke(method, target, std::forward<A>(arguments)...);
            else
                return std::invoke(method, target, std::forward<A>(arguments)...);
        }
        bool Alive() const override { return Lives(life); }
        bool Same(const Node& other) const override {
            auto* same = dynamic_cast<const Method*>(&other);
            return same && same->method == method && same->life == life;
        }
        C* target;
        M method;
        Life life;
    };

    template<class F, class Life>
    struct Function final : Node {
        Function(F function, Life life) : function(std::move(function)), life(std::move(life)) {}
        R Call(A... arguments) override {
            if constexpr (std::is_void_v<R>)
                std::invoke(function, std::forward<A>(arguments)...);
            else
                return std::invoke(function, std::forward<A>(arguments)...);
        }
        bool Alive() const override { return Lives(life); }
        F function;
        Life life;
    };

    struct Free final : Node {
        explicit Free(R (*function)(A...)) : function(function) {}
        R Call(A... arguments) override { return function(std::forward<A>(arguments)...); }
        bool Alive() const override { return true; }
        bool Same(const Node& other) const override {
            auto* same = dynamic_cast<const Free*>(&other);
            return same && same->function == function;
        }
        R (*function)(A...);
    };

    template<class C, class M, class Life>
    static std::shared_ptr<Node> MakeMethod(C* target, M method, Life life) {
        return std::make_shared<Method<C, M, Life>>(target, method, std::move(life));
    }
    template<class F, class Life>
    static std::shared_ptr<Node> MakeFunction(F function, Life life) {
        return std::make_shared<Function<F, Life>>(std::move(function), std::move(life));
    }

    std::shared_ptr<Node> node;
};

// A callback without a result.
template<class... A>
using Delegate = Callback<void, A...>;

// A callback with a result; returns R{} if the target is gone.
template<class R, class... A>
using Question = Callback<R, A...>;

}
