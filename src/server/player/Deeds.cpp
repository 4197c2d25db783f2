/*
 * Passes each reported action on to the functions registered through DeedListener, one after
 * another in the caller's thread of control.
 */
#include "server/player/Deeds.h"

#include "server/foundation/Adds.h"
#include "server/foundation/Levers.h"
#include "shared/rules/QuestHelper.h"

namespace tolvex::server {

namespace {

// The list is created on first use, so static listeners in other source files can register in
// whatever order they are initialized.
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

void Deeds::Report(Player& player, QuestAction action, std::int32_t count, std::int32_t value) {
    for (const DeedListener::Function hear : DeedListener::All())
        hear(player, {action, count, value});
}

void Deeds::RaisedLevel(Player& player, std::int32_t from, std::int32_t to) {
    // The old level is excluded and the new one included: from 4 to 6, the actions for levels 5
    // and 6 are reported, but not the one for 4.
    for (const QuestAction action : Enumeration::Values<QuestAction>())
        if (const std::int32_t level = QuestHelper::LevelFor(action); level > from && level <= to)
            Report(player, action);
}

static const Adds<Levers::Deed> pulledDeed([](Player& player, Levers::Deed& deed) {
    Deeds::Report(player, deed.action, deed.count, deed.value);
});

}
