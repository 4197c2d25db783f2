/*
 * Keeps one handler for each operation code, entered by Add and looked up by Find.
 */
#include "server/foundation/Operations.h"

#include <map>
#include <stdexcept>

namespace tolvex::server {

namespace {

// Static Handles objects in other source files call Add before main. A local static is created on
// first use, so their order doesn't matter.
std::map<ExtendedOperationCode, OperationTable::Handler>& Handlers() {
    static std::map<ExtendedOperationCode, OperationTable::Handler> handlers;
    return handlers;
}

}

void OperationTable::Add(ExtendedOperationCode code, Handler handler) {
    if (!Handlers().emplace(code, std::move(handler)).second)
        throw std::logic_error("The operation " + Enumeration::Name(code) + " has two handlers.");
}

const OperationTable::Handler* OperationTable::Find(ExtendedOperationCode code) {
    const auto found = Handlers().find(code);
    return found == Handlers().end() ? nullptr : &found->second;
}

}
