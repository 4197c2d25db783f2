#pragma once

#include "client/device/audio/FightSound.h"
#include "client/fighters/FighterInfo.h"
#include "client/fights/FightData.h"
#include "client/fights/FightMoveDataContainer.h"

namespace tolvex {

// Selects the sounds for each step of a fight. Steps must be passed in order, because some sounds continue.
class FightAudioHandler {
public:
    struct Voice {
        std::int64_t fighterID = 0;
        bool isMale = true;
        std::uint8_t weightclass = 0;

        // 0 for the lightest fighter of the gender, 1 for the heaviest, who has the deepest voice.
        float PitchModifier() const;
    };
    FightAudioHandler(Voice red, Voice blue) : red(red), blue(blue) {}
    FightAudioHandler(const FighterInfo& red, const FighterInfo& blue)
        : FightAudioHandler(VoiceOf(red), VoiceOf(blue)) {}

    FightSound SoundOf(const FightStep& step);
    void ProceedFightStep(const FightStep& step);
    static void FinalizeRound();

private:
    static Voice VoiceOf(const FighterInfo& fighter);

    Voice red, blue;
    MoveSituation currentSituation = MoveSituation::Standing;
};

}
