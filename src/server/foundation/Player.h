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

// A manager during one transaction. Changes to their state are also written to `Changes`, which the client gets with
// the response, or as an event if another player caused them: the client changes nothing by itself.
class Player {
    std::unique_ptr<ChangePropertiesDTO> changes; // created before `Changes`, which refers to it

public:
    Player(Transaction& tx, std::int64_t id);
    ~Player();
    Player(const Player&) = delete;

    Transaction& Tx;
    ChangePropertiesDTO& Changes;

    std::int64_t Id() const { return id; }
    GameServer& Server() const;

    // The public part of the manager's data.
    Manager& Profile();
    // The manager's private state, and that of the whole world.
    template<class T>
    T& Get() {
        return own.Get<T>();
    }
    template<class T>
    T& World() {
        return WorldParts().Get<T>();
    }

    void Write();
    // Deletes all private state.
    void Forget() { own.Delete(); }

private:
    Parts& WorldParts() const;

    std::int64_t id;
    Parts own;
};

}
