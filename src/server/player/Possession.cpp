#include "server/player/Possession.h"

namespace tolvex::server {

namespace {

std::map<QuestAction, Possession::Function>& Possessions() {
    static std::map<QuestAction, Possession::Function> possessions;
    return possessions;
}

}

Possession::Possession(QuestAction action, Function count) {
    Possessions()[action] = count;
}

const std::map<QuestAction, Possession::Function>& Possession::All() {
    return Possessions();
}

}
