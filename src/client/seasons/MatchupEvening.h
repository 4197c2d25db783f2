#pragma once

#include "client/seasons/TVTMatchup.h"

namespace tolvex {

// The fights of a match as the player watches them, one after the other without his doing, until the last one is over or he
// has seen enough.
class MatchupEvening : public Trackable {
public:
    static MatchupEvening& Instance();

    // From this fight on.
    void WatchFightLive(const MatchupPointer& match, const TVTFightInfo& fight);
    void LoadNextFight();
    void Leave(); // back to the match

    // Null when he watches none.
    const MatchupPointer& Matchup() const { return matchup; }
    TVTFightPointer Shown() const { return matchup ? matchup->GetTVTFight(shown) : nullptr; }
    TVTFightPointer Next() const { return matchup ? matchup->GetNextTVTFight(shown) : nullptr; }
    // After a look at how the last one went, and never before the next one's own time.
    DateTime NextFightTime() const;

    // Which day of the season it is.
    static std::string FightDay(const TVTMatchup& matchup);

private:
    void Show(const TVTFightInfo& fight);

    MatchupPointer matchup;
    std::uint8_t shown = 0; // a weight class
};

}
