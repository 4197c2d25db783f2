/*
 * Passes on what a player has done to every function that listens. Constructing a DeedListener
 * adds its function to one shared list, which Report calls through in that order. RaisedLevel
 * turns a rise in level into such reports.
 */
#include "server/operations/Deeds.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

DESCRIBE(Deed) {
    d.Field("Action", &Deed::Action).Field("Count", &Deed::Count).Field("Value", &Deed::Value);
}

namespace {

std::vector<DeedListener::Function>& Listeners() {
    // Created by the first call, so a listener constructed before main in some other file already
    // finds the list.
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
    using enum QuestAction;
    constexpr std::array reached{TrainFightersLevel2,  TrainFightersLevel3,  TrainFightersLevel4, TrainFightersLevel5,
                                 TrainFightersLevel6,  TrainFightersLevel7,  TrainFightersLevel8, TrainFightersLevel9,
                                 TrainFightersLevel10, TrainFightersLevel11, TrainFightersLevel12};
    // Index 0 stands for level 2. From 3 to 5 reports levels 4 and 5; past 12 nothing is reported.
    for (std::int32_t level = std::max(from + 1, 2); level <= std::min<std::int32_t>(to, reached.size() + 1); ++level)
        Report(player, reached[static_cast<std::size_t>(level - 2)]);
}

}
