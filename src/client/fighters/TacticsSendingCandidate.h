/*
 * Keeps one fighter's changed tactics together with the server time of the change and a mark for
 * having been sent. The time serves as the version of the list when candidates are compared.
 */
#pragma once

#include "base/core/CustomDate.h"
#include "client/fighters/TacticData.h"

namespace tolvex {

// Tactics that the player has set and that wait to be sent.
class TacticsSendingCandidate {
public:
    // Uses ReplaceTactics so that the first list gets its time as well.
    TacticsSendingCandidate(std::int64_t fighterId, std::vector<TacticData> tactics) : FighterID(fighterId) {
        ReplaceTactics(std::move(tactics));
    }

    const std::int64_t FighterID;
    DateTime TimeModified() const { return timeModified; }
    const std::vector<TacticData>& Tactics() const { return tactics; }
    void ReplaceTactics(std::vector<TacticData> changed) {
        tactics = std::move(changed);
        timeModified = CustomDate::ServerNow();
    }

    bool IsSentOffInOperation() const { return isSentOff; }
    void MarkAsSentOff() { isSentOff = true; }

    // The tactics themselves aren't compared. A copy with an earlier time of change is unequal
    // even if its values are the same.
    friend bool operator==(const TacticsSendingCandidate& a, const TacticsSendingCandidate& b) {
        return a.FighterID == b.FighterID && a.timeModified == b.timeModified;
    }

private:
    std::vector<TacticData> tactics;
    DateTime timeModified;
    bool isSentOff = false;
};

}
