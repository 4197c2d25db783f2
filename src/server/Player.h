#pragma once

#include "server/store/Parts.h"

#include <cstdint>
#include <memory>

namespace tolvex {
struct ChangePropertiesDTO;
}

namespace tolvex::server {

class GameServer;
class Transaction;
struct Manager;

// A manager for the time of one piece of work. What it changes in his state it also writes into `Changes`, which travel
// with the answer to the one who asked and as an event to others: the client changes nothing by itself.
class Player {
public:
    Player(Transaction& work, std::int64_t id);
    ~Player();
    Player(const Player&) = delete;

    Transaction& Work;
    ChangePropertiesDTO& Changes;

    std::int64_t Id() const { return id; }
    GameServer& Server() const;

    // What others may know of him.
    Manager& Profile();
    // His own state, which is nobody else's business, and that of the whole game world.
    template<class T>
    T& Get() {
        return own.Get<T>();
    }
    template<class T>
    T& World() {
        return WorldParts().Get<T>();
    }

    void Write() { own.Write(); }
    // All of his own state.
    void Forget() { own.Delete(); }

private:
    Parts& WorldParts() const;

    std::int64_t id;
    Parts own;
    std::unique_ptr<ChangePropertiesDTO> changes;
};

}
