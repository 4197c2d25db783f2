#pragma once

#include "base/core/Json.h"
#include "base/core/TypeName.h"
#include "server/store/Store.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace tolvex::server {

// Described classes that are saved as JSON, each under its own name: private data of one manager, or of the whole world
// under 0. They are read on first use and written when the transaction succeeds.
class Parts {
public:
    Parts(Store& store, std::int64_t account) : store(store), account(account) {}

    template<class T>
    T& Get() {
        const std::string name(TypeOf<T>.record().Name());
        auto& held = parts[name];
        if (!held.value) {
            auto made = std::make_shared<T>();
            held.value = made;
            held.write = [part = made.get()] { return ToJson(*part).Dump(); };
            if (const auto json = store.ReadPart(account, name)) {
                held.json = *json;
                FromJson(Json::Parse(*json), *made);
            } else
                held.json = held.write(); // reading alone writes nothing
        }
        return *static_cast<T*>(held.value.get());
    }

    void Delete() {
        parts.clear();
        store.DeleteParts(account);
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

}
