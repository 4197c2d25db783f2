#pragma once

#include "client/device/audio/AudioContainerBase.h"
#include "client/device/audio/AudioDataCollection.h"
#include "client/device/audio/AudioItemGroup.h"

namespace tolvex {

// Stands in the gym's scene: what its items sound like, and now and then somebody who trains out of sight.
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
    std::int32_t varietyInterval = 4; // seconds between two of them, more or less
    Asset<AudioClip> designerApplyClip, designerRotateClip, designerPlaceItemClip, designerCancelClip;
    Ref<AudioSource> audioSourceUI;
    Ref<AudioSource> audioSourceVariety;
};

}
