#pragma once

#include "server/tables/EventInstance.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

// When what happens in a season of teams against teams. All of it follows from the dates of its event and from the tvt_
// values, by the same rules as the game's own clock. Times are in seconds since 2000, stages are counted from 0.
class SeasonClock {
public:
    explicit SeasonClock(const EventInstance& event) : event(event) {}

    // The next time at which a season is well into a phase; None is the pause after it. For whoever wants to look at it.
    static std::int32_t Find(TeamVsTeamPhase phase, std::int32_t now);

    const EventInstance& Event() const { return event; }
    std::int32_t StageAt(std::int32_t now) const;
    TeamVsTeamPhase PhaseAt(std::int32_t now) const; // None before and after the season
    std::int32_t StartOf(std::int32_t stage) const;
    std::int32_t StartOf(TeamVsTeamPhase phase) const;
    // Of the stages in which teams meet: until when they choose who fights, until when these can change their game plans,
    // and when the first fight begins.
    std::int32_t NamesClose(std::int32_t stage) const;
    std::int32_t PlansClose(std::int32_t stage) const;
    std::int32_t FightsBegin(std::int32_t stage) const;

    // What the server does in each stage, in this order.
    enum class Act : std::uint8_t {
        Turn = 0,  // the stage begins
        Visit = 1, // managers look after their teams, four times a day
        Name = 5,
        Close = 6,
        Fight = 7,
    };
    struct Moment {
        std::int32_t stage = 0;
        Act act{};
        std::int32_t due = 0;
    };
    // The last one is the end of the season.
    std::vector<Moment> Moments() const;

private:
    std::int32_t Before(std::int32_t stage, std::int32_t seconds) const;

    const EventInstance& event;
};

}
