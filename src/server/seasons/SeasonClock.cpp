/*
 * Turns the dates of one season and the configured time spans into a timetable. Stage starts and
 * fight starts come from the shared event rules, deadlines are counted back from the first fight,
 * and Moments joins them into the ordered actions that the season job walks through. Nothing is
 * cached: answers are computed again from the event that the clock refers to, so that event must
 * outlive the clock.
 */
#include "server/seasons/SeasonClock.h"

#include "base/core/CustomDate.h"
#include "base/core/Json.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Transaction.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/GameEventHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/tables/GameEventGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Act leaves room for exactly this many visits: Visit is 1 and Name is 5, so a fifth visit would
// get the number of Name.
constexpr std::int32_t visits = 4; // of server-made managers, in each stage

std::int32_t SecondsOf(ConfigTypes span) {
    return static_cast<std::int32_t>(ConfigHelper::GetTimeSpan(span).TotalSeconds());
}

}

// The next time in the middle of a phase; None is the pause after a season.
static std::int32_t MiddleOf(TeamVsTeamPhase phase, std::int32_t now) {
    const auto row = Storage::GetGrid<GameEventGSI>()->First(
        [](const GameEventGRSI& one) { return one.Type == GameEventType::TeamVsTeam; });
    if (!row) return now;
    const DateTime moment = CustomDate::ToDateTime(now);
    // The running or latest season is tried before the next one. A time is only accepted if it
    // isn't before `now`.
    for (const DateTime start : {row->GetMostRecentInstance(moment), row->GetNextInstance(moment)}) {
        const EventInstance season{.Starts = CustomDate::ToCustomDate(start),
                                   .Ends = CustomDate::ToCustomDate(start + row->Duration)};
        const SeasonClock clock(season);
        if (now >= season.Starts && clock.PhaseAt(now) == phase) return now;
        const std::int32_t stage = TeamVsTeamHelper::GetPhaseStartStage(phase);
        const std::int32_t length = clock.StartOf(1) - clock.StartOf(0);
        // Aims at the middle of the phase's only stage, or of its second if it has several. With
        // stages of 86400 seconds that is 43200 or 129600 seconds after the phase starts.
        const std::int32_t found =
            clock.StartOf(stage) + (TeamVsTeamHelper::GetStagesInPhase(phase) > 1 ? length : 0) + length / 2;
        if (found > now) return found;
    }
    return now;
}

// For tests, a new world can begin in any phase.
static const Adds<WorldBegin, const Json> firstPhase([](const Json& settings, WorldBegin& begin) {
    const Json* season = settings.Find("season");
    const auto phase = season ? Enumeration::Parse<TeamVsTeamPhase>(season->AsText()) : std::nullopt;
    if (phase) begin.Time = MiddleOf(*phase, begin.Time);
});

TeamVsTeamPhase SeasonClock::PhaseNow(Transaction& tx) {
    const EventInstance* season = RunningEvent(tx, GameEventType::TeamVsTeam);
    return season ? SeasonClock(*season).PhaseAt(tx.Now()) : TeamVsTeamPhase::None;
}

std::int32_t SeasonClock::StageAt(std::int32_t now) const {
    return GameEventHelper::GetEventStage(CustomDate::ToDateTime(now), CustomDate::ToDateTime(event.Starts),
                                          CustomDate::ToDateTime(event.Ends), TeamVsTeamHelper::GetTotalStages());
}

TeamVsTeamPhase SeasonClock::PhaseAt(std::int32_t now) const {
    // The end is exclusive: at the very second of `Ends` the season is already over.
    if (now < event.Starts || now >= event.Ends) return TeamVsTeamPhase::None;
    return TeamVsTeamHelper::GetPhase(StageAt(now));
}

std::int32_t SeasonClock::StartOf(std::int32_t stage) const {
    return CustomDate::ToCustomDate(GameEventHelper::GetEventStageStart(stage, CustomDate::ToDateTime(event.Starts),
                                                                        CustomDate::ToDateTime(event.Ends),
                                                                        TeamVsTeamHelper::GetTotalStages()));
}

std::int32_t SeasonClock::StartOf(TeamVsTeamPhase phase) const {
    return StartOf(TeamVsTeamHelper::GetPhaseStartStage(phase));
}

std::int32_t SeasonClock::Before(std::int32_t stage, std::int32_t seconds) const {
    // A span longer than the time between the stage's start and its first fight would put the
    // deadline into the stage before, so it is cut off at the start.
    return std::max(FightsBegin(stage) - seconds, StartOf(stage));
}

std::int32_t SeasonClock::NamesClose(std::int32_t stage) const {
    // The longer span counts, so names never close after plans. With 7200 seconds for the roster
    // and 3600 for the plans, names close up to an hour earlier; the other way round, both close
    // together.
    return Before(stage, std::max(SecondsOf(ConfigTypes::tvt_roster_lockin_time),
                                  SecondsOf(ConfigTypes::tvt_gameplan_lockin_time)));
}

std::int32_t SeasonClock::PlansClose(std::int32_t stage) const {
    return Before(stage, SecondsOf(ConfigTypes::tvt_gameplan_lockin_time));
}

std::int32_t SeasonClock::FightsBegin(std::int32_t stage) const {
    return CustomDate::ToCustomDate(GameEventHelper::GetTvtEventFightStart(stage, CustomDate::ToDateTime(event.Starts),
                                                                           CustomDate::ToDateTime(event.Ends),
                                                                           TeamVsTeamHelper::GetTotalStages()));
}

std::vector<SeasonClock::Moment> SeasonClock::Moments() const {
    std::vector<Moment> moments;
    const std::int32_t total = TeamVsTeamHelper::GetTotalStages();
    for (std::int32_t stage = 0; stage < total; ++stage) {
        const std::int32_t start = StartOf(stage);
        const bool isFought = TeamVsTeamHelper::GetPhase(stage) >= TeamVsTeamPhase::Qualification;
        const std::int32_t end = isFought ? NamesClose(stage) : StartOf(stage + 1);
        moments.push_back({stage, Act::Turn, start});
        // Puts the visits at 1/8, 3/8, 5/8 and 7/8 of the span: for 80000 seconds at 10000, 30000,
        // 50000 and 70000. 2LL makes the product 64-bit, so a long stage can't overflow it.
        for (std::int32_t visit = 0; visit < visits; ++visit)
            moments.push_back({stage, static_cast<Act>(static_cast<std::int32_t>(Act::Visit) + visit),
                               start + static_cast<std::int32_t>((end - start) * (2LL * visit + 1) / (2 * visits))});
        if (!isFought) continue;
        moments.push_back({stage, Act::Name, end});
        moments.push_back({stage, Act::Close, PlansClose(stage)});
        moments.push_back({stage, Act::Fight, FightsBegin(stage)});
    }
    // Its stage is one past the last, which the season job takes as the end.
    moments.push_back({total, Act::Turn, event.Ends});
    return moments;
}

}
