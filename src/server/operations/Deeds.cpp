#include "server/operations/Deeds.h"

namespace tolvex::server {

namespace {

std::vector<DeedListener::Function>& Listeners() {
    static std::vector<DeedListener::Function> listeners;
    return listeners;
}

}

DeedListener::DeedListener(Function hear) {
    Listeners().push_back(hear);
}

const std::vector<DeedListener::Function>& DeedListener::All() {
    return Listeners();
}

void Deeds::Did(Player& player, QuestAction action, std::int32_t count, std::int32_t value) {
    for (const DeedListener::Function hear : DeedListener::All())
        hear(player, {action, count, value});
}

}
