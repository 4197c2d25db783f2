#pragma once

#include "base/core/Json.h"
#include "base/core/TypeName.h"
#include "server/Store.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace tolvex {
struct ChangePropertiesDTO;
}

namespace tolvex::server {

// Described classes that the store keeps as JSON, each under its own name. They are read on first use, and written
// back when the request that changed them has succeeded.
class Parts {
public:
    Parts(Store& store, std::int64_t account) : store(store), account(account) {}

    template<class T>
    T& Get() {
        const std::string name(TypeOf<T>.record().Name());
        auto& held = parts[name];
        if (!held.value) {
            auto made = std::make_shared<T>();
            if (const auto json = store.ReadPart(account, name)) {
                held.json = *json;
                FromJson(Json::Parse(*json), *made);
            }
            held.value = made;
            held.write = [part = made.get()] { return ToJson(*part).Dump(); };
        }
        return *static_cast<T*>(held.value.get());
    }
    // Whether the part was ever written.
    template<class T>
    bool Has() const {
        return store.ReadPart(account, std::string(TypeOf<T>.record().Name())).has_value();
    }

    void Write() {
        for (auto& [name, part] : parts) {
            std::string json = part.write();
            if (json == part.json) continue;
            store.WritePart(account, name, json);
            part.json = std::move(json);
        }
    }

private:
    struct Part {
        std::shared_ptr<void> value;
        std::string json;
        std::function<std::string()> write;
    };

    Store& store;
    std::int64_t account;
    std::map<std::string, Part> parts;
};

class GameServer;

// The one who asks, for the time of one request. What an operation changes in his state it also writes into `Changes`,
// which travel with the answer: the client changes nothing by itself.
class Player {
public:
    Player(GameServer& server, Store& store, Store::Account account);
    ~Player();

    std::int64_t Id() const { return account.id; }
    const Store::Account& Account() const { return account; }
    GameServer& Server() const { return server; }

    // His own state, and that of the whole game world.
    template<class T>
    T& Get() {
        return own.Get<T>();
    }
    template<class T>
    T& World() {
        return world.Get<T>();
    }

    ChangePropertiesDTO& Changes;

    void Write() {
        own.Write();
        world.Write();
    }

private:
    GameServer& server;
    Store::Account account;
    Parts own;
    Parts world;
    std::unique_ptr<ChangePropertiesDTO> changes;
};

}
