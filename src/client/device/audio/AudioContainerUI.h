/*
 * Declares the interface's sound container, which survives scene changes and finds its clips
 * through lookup tables.
 */
#pragma once

#include "client/device/audio/AudioContainerBase.h"

#include <vector>

namespace tolvex {

class AudioContainerUI : public AudioContainerBase {
public:
    void Started() override;
    bool PlaySound(UISound sound) override;
    void StopSound() override;

    DESCRIBED(AudioContainerUI)

private:
    using Clip = Asset<AudioClip>;
    /* Defined in the source file, where the tables are the only users of its contents. */
    struct Sounds;

    Clip alertClip, commitClip, claimRewardClip, fighterRecruitedClip, fightReadyClip, generalUIClip, itemPurchasedClip,
        notificationClip, questCollectedClip, sceneChangeClip, swipeClip, talentClip, breakdownStatItemClip,
        resultRewardDropClip;
    std::vector<Clip> goldClips, popularityClips;
    Ref<AudioSource> audioSourceUI;
};

}
