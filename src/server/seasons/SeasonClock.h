#pragma once

#include "server/tables/EventInstance.h"
#include "shared/enums/TeamVsTeamPhase.h"

#include <cstdint>
#include <vector>

namespace tolvex::server {

class Transaction;

// The schedule of a team-versus-team season. It follows from the dates of the event and the tvt_ values, with the same
// rules as in the client. Times are in seconds since 2000, stages count from 0.
class SeasonClock {
public:
    explicit SeasonClock(const EventInstance& event) : event(event) {}
    static TeamVsTeamPhase PhaseNow(Transaction& tx); // None outside the season

    const EventInstance& Event() const { return event; }
    std::int32_t StageAt(std::int32_t now) const;
    TeamVsTeamPhase PhaseAt(std::int32_t now) const; // None outside the season
    std::int32_t StartOf(std::int32_t stage) const;
    std::int32_t StartOf(TeamVsTeamPhase phase) const;
    // For stages with matchups: the deadlines for choosing fighters and for changing game plans, and the start of the
    // first fight.
    std::int32_t NamesClose(std::int32_t stage) const;
    std::int32_t PlansClose(std::int32_t stage) const;
    std::int32_t FightsBegin(std::int32_t stage) const;

    // The server's actions in each stage, in this order.
    enum class Act : std::uint8_t {
        Turn = 0,  // the stage begins
        Visit = 1, // server-made managers decide, four times a day
        Name = 5,
        Close = 6,
        Fight = 7,
    };
    struct Moment {
        std::int32_t stage = 0;
        Act act{};
        std::int32_t due = 0;
    };
    // The last one ends the season.
    std::vector<Moment> Moments() const;

private:
    std::int32_t Before(std::int32_t stage, std::int32_t seconds) const;

    const EventInstance& event;
};

}
