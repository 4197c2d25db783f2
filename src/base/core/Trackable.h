#pragma once

#include <atomic>
#include <concepts>
#include <cstddef>
#include <stdexcept>
#include <string>
#include <utility>

namespace tolvex {

// Tells whether an object still exists; lives as long as anything refers to it.
class Lifeline {
public:
    Lifeline() = default;
    Lifeline(const Lifeline& other) : life(other.life) { Hold(); }
    Lifeline(Lifeline&& other) noexcept : life(std::exchange(other.life, nullptr)) {}
    Lifeline& operator=(Lifeline other) noexcept {
        std::swap(life, other.life);
        return *this;
    }
    ~Lifeline() { Release(); }

    static Lifeline Begin() {
        Lifeline line;
        line.life = new Life;
        return line;
    }

    void End() { life->alive.store(false, std::memory_order_release); }
    bool Alive() const { return life && life->alive.load(std::memory_order_acquire); }
    explicit operator bool() const { return life != nullptr; }

    // Equal if they belong to the same object, even after its end.
    friend bool operator==(const Lifeline&, const Lifeline&) = default;

private:
    struct Life {
        std::atomic<int> holders{1};
        std::atomic<bool> alive{true};
    };

    void Hold() {
        if (life) life->holders.fetch_add(1, std::memory_order_relaxed);
    }
    void Release() {
        if (life && life->holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete life;
    }

    Life* life = nullptr;
};

// An object that can be the target of a Ref or a subscriber.
class Trackable {
public:
    Trackable() : line(Lifeline::Begin()) {}
    Trackable(const Trackable&) : Trackable() {}
    Trackable& operator=(const Trackable&) { return *this; }
    virtual ~Trackable() { line.End(); }

    bool IsAlive() const { return line.Alive(); }
    const Lifeline& Line() const { return line; }

protected:
    // From now on every Ref to this object is empty, though its memory may still exist.
    void EndLife() { line.End(); }

private:
    Lifeline line;
};

// A pointer to a Trackable that becomes empty when the object ends.
template<class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object(object) {
        if (object) line = object->Line();
    }
    template<std::derived_from<T> U>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    T* Get() const { return line.Alive() ? object : nullptr; }
    explicit operator bool() const { return line.Alive(); }

    T* operator->() const {
        if (T* living = Get()) return living;
        // The function's name contains the type: a widget is never set if its class doesn't describe the field.
        throw std::logic_error(std::string("Use of an object that is gone or was never set: ") + __PRETTY_FUNCTION__);
    }
    T& operator*() const { return *operator->(); }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

private:
    T* object = nullptr;
    Lifeline line;
};

}
