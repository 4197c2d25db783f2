/*
 * Keeps one map for the whole program from operation codes to handlers. Adding a code again
 * replaces its handler, and looking up an unknown code gives null.
 */
#include "server/Operations.h"

#include <map>

namespace tolvex::server {

namespace {

// Built at the first call, so static objects in other files can register handlers before main, in
// whatever order they are initialised.
std::map<ExtendedOperationCode, OperationTable::Handler>& Handlers() {
    static std::map<ExtendedOperationCode, OperationTable::Handler> handlers;
    return handlers;
}

}

void OperationTable::Add(ExtendedOperationCode code, Handler handler) {
    Handlers()[code] = std::move(handler);
}

const OperationTable::Handler* OperationTable::Find(ExtendedOperationCode code) {
    const auto found = Handlers().find(code);
    return found == Handlers().end() ? nullptr : &found->second;
}

}
