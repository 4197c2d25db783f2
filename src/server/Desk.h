#pragma once

#include "base/core/Json.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace tolvex::server {

class Transaction;

// A partner of the game who answers beside it, as JSON at POST <name>/<step>: a store, a payer of advertisements.
//
//   static const Desk payments("PaymentDesk", [](Transaction& work, const Visitor& visitor, std::string_view step, const Json& wish) { … });
class Desk {
public:
    struct Visitor {
        std::string device;
        std::int64_t manager = 0;
    };
    using Serve = Json (*)(Transaction& work, const Visitor& visitor, std::string_view step, const Json& wish);

    Desk(std::string_view name, Serve serve);
    // Null when nobody sits there. Of the path only the step is left.
    static Serve Find(std::string_view& path);
    static bool IsOne(std::string_view path) { return Find(path) != nullptr; }
};

}
