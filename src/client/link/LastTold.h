#pragma once

#include <algorithm>
#include <cstdint>
#include <map>
#include <typeindex>
#include <utility>

namespace tolvex {

// When the server last reported each object, by its class and id. Clear it before the player's data is reloaded: if the
// server has returned to a backup, its clock may be behind, and new changes would seem to be old.
struct LastTold {
    std::map<std::pair<std::type_index, std::int64_t>, std::int64_t> moments;

    // Whether the server hasn't reported this object later. Remembers the moment.
    template<class T>
    bool IsNews(std::int64_t id, std::int64_t moment) {
        std::int64_t& last = moments[{typeid(T), id}];
        return std::exchange(last, std::max(last, moment)) <= moment;
    }
};

}
