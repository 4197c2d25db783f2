#pragma once

#include "server/Player.h"
#include "server/tables/EventInstance.h"
#include "shared/enums/GameEventTaskType.h"
#include "shared/enums/GameEventType.h"

#include <string>
#include <vector>

namespace tolvex::server {

// Points in game events. Most events count tasks: an operation tells what somebody has done, and whatever runs just now and
// has such a task gives him its points.
namespace EventScores {

// `result` tells tasks apart that end in several ways: the place that he has reached. For events of the type `except` it
// does not count.
void Did(Player& player, GameEventTaskType task, std::int32_t count = 1, std::int32_t result = 1,
         GameEventType except = {});

// In a team's event all that its members do adds up. Whoever has another team by now has no share in that of his new one.
bool IsForTeams(const EventInstance& event);
bool HasChangedTeam(Player& player, const EventInstance& event);
struct TeamScore {
    std::int64_t team = 0;
    double score = 0;
};
// The best first.
std::vector<TeamScore> ScoresOfTeams(Transaction& work, const EventInstance& event);

// How often he has done a task in its present period, as far as it counts.
std::int32_t& CountOf(EventParticipant& part, const EventInstance& event, std::int32_t task, std::int32_t now);

// A manager's part in an event; he joins it with this.
EventParticipant& PartOf(Player& player, const EventInstance& event);
// The first ranking with room for one more, if so many places of it are to stay free.
std::int32_t BoardFor(Transaction& work, const EventInstance& event, const std::string& partition,
                      std::int32_t free = 0);
// From 1 on, among those of his board.
std::int32_t PlaceOf(Transaction& work, const EventParticipant& part);

// A place in a ranking that is closed.
struct FinalPlace {
    std::int64_t manager = 0;
    std::int32_t place = 0;
    std::string letter; // the name of its texts
    std::string partition{};
    std::string fighter{}; // who has reached it, where fighters are ranked
};
// What it earns: clothes hang in the wardrobe at once, all else waits in the inbox.
void Pay(Transaction& work, const EventInstance& event, const FinalPlace& reached);
}

// An event whose score is something else: the rating of a fighter, the work of a team.
//
//   static const EventScore champion(GameEventType::ChampionshipDivision, [](Player& player, const EventInstance& event) { … });
class EventScore {
public:
    struct Standing {
        double score = 0;
        std::string partition;
        bool mayClaim = true; // what others have won, whoever joined them late cannot
    };
    using Function = Standing (*)(Player& player, const EventInstance& event);

    EventScore(GameEventType type, Function find);
    static Standing Of(Player& player, const EventInstance& event);

private:
    static std::vector<const EventScore*>& All();

    GameEventType type;
    Function find;
};

}
