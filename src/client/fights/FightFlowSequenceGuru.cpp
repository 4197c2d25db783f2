/*
 * Maps a kind of fight to a text asset and reads the steps of its sequence from it. An unknown
 * kind or a missing asset gives an empty sequence.
 */
#include "client/fights/FightFlowSequenceGuru.h"

#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/engine/Resources.h"

#include <array>

namespace tolvex {

DESCRIBE(FightFlowModule) {
    FIELDS(ModuleType, Duration, AutoProceedAfterDuration, Interruptable);
}

std::vector<FightFlowModule> FightFlowSequenceGuru::GetFightFlow(FightFlowSequenceType type) {
    // The value of the type is the index, so the order must match FightFlowSequenceType: REPLAY is
    // 2 and selects the third name.
    static constexpr std::array names{"defaultFightFlowSequence",
                                      "gymVsGymFightFlowSequence",
                                      "replayFightFlowSequence",
                                      "fightClubFightFlowSequence",
                                      "officialTournamentFightFlowSequence",
                                      "managerJourneyFightFlowSequence",
                                      "teamChallengeFightFlowSequence",
                                      "TVTFightSequence",
                                      "TVTOnlyVersusFightSequence",
                                      "ArenaFightFlowSequence"};
    const auto index = static_cast<std::size_t>(type);
    // A negative type becomes a huge index through the cast and ends here too.
    if (index >= names.size()) return {};
    const auto text = Resources::Get().ReadText(std::string("Sequences/") + names[index]);
    if (!text) {
        Log::e(std::string("There is no fight flow ") + names[index], LogGroup::Fights);
        return {};
    }
    // Errors in the text are not caught here and reach the caller.
    return FromJson<std::vector<FightFlowModule>>(Json::Parse(*text));
}

}
