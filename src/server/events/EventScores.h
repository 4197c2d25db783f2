#pragma once

#include "server/foundation/Player.h"
#include "server/tables/EventInstance.h"
#include "shared/enums/GameEventTaskType.h"
#include "shared/enums/GameEventType.h"

#include <map>
#include <string>
#include <vector>

namespace tolvex::server {

// Points in game events. Most events count tasks: an operation reports what a player has done, and all running events
// with this task give points.
namespace EventScores {

// `result` is the place reached, for tasks with several results. Events of the type `except` don't count it.
void Report(Player& player, GameEventTaskType task, std::int32_t count = 1, std::int32_t result = 1,
            GameEventType except = {});

// The points for doing a task once.
double PointsFor(const EventInstance& event, GameEventTaskType task);

// Adds points that the player did not earn with a task.
void AddPoints(Player& player, const EventInstance& event, double points);

// In team events the points of all members add up. Members who have changed teams since they joined the event don't
// count for the new team.
bool IsForTeams(const EventInstance& event);
bool HasChangedTeam(Player& player, const EventInstance& event);
// Members who have joined during or after the event share the team's chests only if they have earned points for it.
// Otherwise everybody would join the winner at the end.
bool HasNoShare(Player& player, const EventInstance& event);
struct TeamScore {
    std::int64_t team = 0;
    double score = 0;
};
// Sorted, the best first.
std::vector<TeamScore> ScoresOfTeams(Transaction& tx, const EventInstance& event);

// How often the manager has done a task in the current period, up to the limit.
std::int32_t& CountOf(EventParticipant& part, const EventInstance& event, std::int32_t task, std::int32_t now);

// A manager's entry in an event: null if there is none, or created on the first call.
const EventParticipant* Find(Transaction& tx, std::int64_t event, std::int64_t manager);
EventParticipant& PartOf(Player& player, const EventInstance& event);
// The first leaderboard with room for another manager while `free` places stay empty.
std::int32_t BoardFor(Transaction& tx, const EventInstance& event, const std::string& partition, std::int32_t free = 0);
// From 1, on the manager's own leaderboard.
std::int32_t PlaceOf(Transaction& tx, const EventParticipant& part);

// A place on a final leaderboard.
struct FinalPlace {
    std::int64_t manager = 0;
    std::int32_t place = 0;
    std::string letter; // names the texts
    std::string partition{};
    std::string fighter{}; // the ranked fighter, if the event ranks fighters
};
// Gives the reward for a place: clothes are unlocked at once, everything else is sent to the inbox.
void Pay(Transaction& tx, const EventInstance& event, const FinalPlace& reached);

// Sends rewards that the player has earned in such an event and not collected in time, if there are any.
void SendRest(Player& player, GameEventType event, const ItemIdCounts& rewards);
}

// An event with another kind of score, such as a fighter's rating or the work of a team.
//
//   static const EventScore champion(GameEventType::ChampionshipDivision,
//                                    [](Player& player, const EventInstance& event) { … });
class EventScore {
public:
    struct Standing {
        double score = 0;
        std::string partition;
        bool mayClaim = true; // false for members who joined too late to share the team's reward
    };
    using Function = Standing (*)(Player& player, const EventInstance& event);

    EventScore(GameEventType type, Function find);
    static Standing Of(Player& player, const EventInstance& event);

private:
    static std::map<GameEventType, Function>& All();
};

}
