#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace tolvex {

// Its address identifies a type faster than the type's name.
template<class T>
inline char StateKey = 0;

// Holds one object of each requested type, and destroys them in reverse order.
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
    std::vector<Entry> entries; // in order of creation
    std::unordered_map<const void*, void*> states;
};

// The state of the logged-in player. It exists from the start and is only replaced when another user id arrives;
// reloading the game keeps it.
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
    // Deletes the state if it belongs to another user. True if it did.
    static bool Begin(std::int64_t userId);

private:
    static StateStore& Current();
};

// State that lives as long as the program: services, singletons, flags. Only one can exist; the World owns it in the
// game, programs and tests without a World create their own.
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
