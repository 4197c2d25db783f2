#pragma once

#include "client/seasons/TVTMatchup.h"

namespace tolvex {

// Shows the fights of a match one after the other, until the last one is over or the player leaves.
class MatchupEvening : public Trackable {
public:
    static MatchupEvening& Instance();

    // Starts with this fight.
    void WatchFightLive(const MatchupPointer& match, const TVTFightInfo& fight);
    void LoadNextFight();
    void Leave(); // back to the match

    // Null when the player isn't watching a match.
    const MatchupPointer& Matchup() const { return matchup; }
    TVTFightPointer Shown() const { return matchup ? matchup->GetTVTFight(shown) : nullptr; }
    TVTFightPointer Next() const { return matchup ? matchup->GetNextTVTFight(shown) : nullptr; }
    // After the result of the last fight was shown, and never before the next fight's own start time.
    DateTime NextFightTime() const;

    // The name of the match's day in the season.
    static std::string FightDay(const TVTMatchup& matchup);

private:
    void Show(const TVTFightInfo& fight);

    MatchupPointer matchup;
    std::uint8_t shown = 0; // weight class
};

}
