#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace tolvex {

// Its address tells types apart, quicker than their names do.
template<class T>
inline char StateKey = 0;

// Holds one object of each type that was asked for, and destroys them in the opposite order.
class StateStore {
public:
    StateStore() = default;
    StateStore(const StateStore&) = delete;
    StateStore& operator=(const StateStore&) = delete;
    ~StateStore() { Clear(); }

    template<class T>
    T& Get() {
        if (void* found = Find(&StateKey<T>)) return *static_cast<T*>(found);
        auto made = std::make_shared<T>();
        T& state = *made;
        Add(&StateKey<T>, std::move(made));
        return state;
    }

    template<class T>
    T* TryGet() {
        return static_cast<T*>(Find(&StateKey<T>));
    }

    void Clear();

private:
    void* Find(const void* key) const;
    void Add(const void* key, std::shared_ptr<void> state);

    struct Entry {
        const void* key;
        std::shared_ptr<void> state;
    };
    std::vector<Entry> entries; // in the order in which they were made
    std::unordered_map<const void*, void*> states;
};

// The state of the logged-in player. It is there from the start, and a new one takes its place only when
// another user id arrives; a reload of the game keeps it.
class Session {
public:
    template<class T>
    static T& Get() {
        return Current().Get<T>();
    }
    template<class T>
    static T* TryGet() {
        return Current().TryGet<T>();
    }

    static std::int64_t UserId();
    // Drops the state of the player before when `userId` is not his. True when it did.
    static bool Begin(std::int64_t userId);

private:
    static StateStore& Current();
};

// What lives as long as the program runs: services, singletons, first-use flags. There is one at a time; the World
// owns it in the game, and a program or test without a World makes its own.
class Process {
public:
    Process();
    ~Process();
    Process(const Process&) = delete;
    Process& operator=(const Process&) = delete;

    static bool Exists();
    template<class T>
    static T& Get() {
        return Current().states.Get<T>();
    }
    template<class T>
    static T* TryGet() {
        return Exists() ? Current().states.TryGet<T>() : nullptr;
    }

private:
    friend class Session;
    static Process& Current();

    StateStore states;
    std::unique_ptr<StateStore> session = std::make_unique<StateStore>();
    std::int64_t userId = 0;
};

}
