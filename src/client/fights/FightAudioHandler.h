#pragma once

#include "client/device/audio/FightSound.h"
#include "client/fighters/FighterInfo.h"
#include "client/fights/FightData.h"
#include "client/fights/FightMoveDataContainer.h"

namespace tolvex {

// Tells what each step of a fight sounds like. It hears them in order: what goes on sounds on.
class FightAudioHandler {
public:
    struct Voice {
        std::int64_t fighterID = 0;
        bool isMale = true;
        std::uint8_t weightclass = 0;

        // 0 for the lightest of his kind, 1 for the heaviest, who is the deepest.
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
