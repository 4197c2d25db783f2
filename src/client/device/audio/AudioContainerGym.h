#pragma once

#include "client/device/audio/AudioContainerBase.h"
#include "client/device/audio/AudioDataCollection.h"
#include "client/device/audio/AudioItemGroup.h"

namespace tolvex {

// Part of the gym's scene: the sounds of its items, and sometimes of people who train out of sight.
class AudioContainerGym : public AudioContainerBase {
public:
    void Started() override;
    void Init() override;
    bool PlaySound(GymSound sound) override;
    std::shared_ptr<AudioClip> GetItemClip(AudioItemGroup group) const;

    DESCRIBED(AudioContainerGym)

private:
    Routine AmbienceVariety();

    AudioDataCollection breathingClips;
    AudioDataCollection martialItemClip;
    AudioDataCollection ambience;
    RoutineHandle ambienceVarietyRoutine;
    std::int32_t varietyInterval = 4; // average seconds between two of them
    Asset<AudioClip> designerApplyClip, designerRotateClip, designerPlaceItemClip, designerCancelClip;
    Ref<AudioSource> audioSourceUI;
    Ref<AudioSource> audioSourceVariety;
};

}
