/*
 * Collects one counting function per quest action from the objects that register it, and hands out
 * the whole map.
 */
#include "server/player/Possession.h"

#include <stdexcept>

namespace tolvex::server {

namespace {

// The local static is created on first use, so registration works in whatever order static objects
// are constructed.
std::map<QuestAction, Possession::Function>& Possessions() {
    static std::map<QuestAction, Possession::Function> possessions;
    return possessions;
}

}

Possession::Possession(QuestAction action, Function count) {
    if (!Possessions().emplace(action, count).second)
        throw std::logic_error("Two features count " + Enumeration::Name(action));
}

const std::map<QuestAction, Possession::Function>& Possession::All() {
    return Possessions();
}

}
