/*
 * Checks the game's side of sound without a Speaker: what plays, how far it has got, how loud it
 * is and how mixer groups pass on their settings. Sources put voices into the shared Audio, which
 * the world advances with its steps, and the tests read the voices directly. The mixer tests parse
 * a small text of their own, while the last test goes through the game's real sounds.
 */
#include "base/engine/sound/Audio.h"

#include "base/engine/Application.h"
#include "base/engine/World.h"
#include "base/engine/sound/AudioSource.h"

#include <algorithm>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

using testing::FloatNear;

// Volumes are in decibels and add up from a group through those it is in. A parameter is another
// name for one setting of a group, and a snapshot lists the settings that it changes.
constexpr const char* mixing = R"(
groups: { Gym: {}, Item SFX: { in: Gym, volume: -6 }, Room: { in: Gym } }
parameters: { DiegeticReverb: Gym.reverb, Loudness: Gym.volume }
snapshots:
  Default: {}
  CityMap: { Gym.volume: -80, Gym.lowPass: 1000 }
)";

struct AudioTest : testing::Test {
    World world;
    Audio& audio = Audio::Get();
    // 2000 samples at 1000 a second last 2 seconds, on which the times in the tests rest. They are
    // all zero, as only the bookkeeping matters.
    std::shared_ptr<AudioClip> bell = std::make_shared<AudioClip>("Bell", 1, 1000, std::vector<std::int16_t>(2000));

    AudioSource* MakeSource() {
        auto* source = SceneObject::Make("Source")->AddComponent<AudioSource>();
        source->clip = bell;
        return source;
    }
};

TEST_F(AudioTest, SourcesPlayInRealTime) {
    AudioSource* source = MakeSource();
    source->Play();
    // Holds the game's time scale at 0 for as long as the variable lives, yet the sound must go
    // on: it is still playing after 1.9 seconds and over after 2.1.
    const auto stopped = world.GetTime().HoldScale(0, 1);
    world.Run(1.9);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_THAT(source->PlayTime(), FloatNear(1.9F, 0.02F));
    world.Run(0.2);
    EXPECT_FALSE(source->IsPlaying());

    // At pitch 2 the 2 seconds of the clip take 1 second, so it is over after 1.1.
    source->pitch = 2;
    source->Play();
    world.Run(1.1);
    EXPECT_FALSE(source->IsPlaying()) << "it plays at double speed";

    source->loop = true;
    source->Play();
    world.Run(10);
    EXPECT_TRUE(source->IsPlaying());
    source->Object().SetActive(false);
    // No step has run since the object was switched off, so its voice must go at once.
    EXPECT_TRUE(audio.Voices().empty());
}

TEST_F(AudioTest, SoundsStartWhenTheyBecomeAudible) {
    AudioSource* source = MakeSource();
    source->Play();
    // The frame is longer than the whole clip. If it counted, the sound would be over before
    // anyone could hear it.
    world.Step(5); // a long loading time
    EXPECT_EQ(source->PlayTime(), 0);
    // Set by hand here, as no output decodes the clip. While it is set, the play time must stay at
    // 0.
    audio.Voices()[0]->isLoading = true;
    world.Run(5);
    EXPECT_EQ(source->PlayTime(), 0) << "the sound is still loading";
}

TEST_F(AudioTest, AMinimisedGameIsSilent) {
    AudioSource* source = MakeSource();
    source->loop = true;
    source->Play();
    // The order matters: the application is shared, so the loop has to end with false to leave it
    // unpaused for other tests.
    for (const bool paused : {true, false}) {
        Application::Get().SetPaused(paused);
        world.Step(0.1);
        EXPECT_EQ(audio.Voices()[0]->gain, paused ? 0 : 1);
    }
}

TEST_F(AudioTest, ListsPlayedSounds) {
    AudioSource* source = MakeSource();
    source->volume = 0.5F;
    source->Play();
    source->PlayOneShot(bell, 0.5F);
    // A missing clip must neither fail nor appear in the history, so two entries remain.
    source->PlayOneShot(nullptr);
    ASSERT_EQ(audio.History().size(), 2U);
    EXPECT_EQ(audio.History()[1].clip, "Bell");
    // The volume of the single shot is multiplied by that of its source: 0.5 × 0.5 = 0.25.
    EXPECT_FLOAT_EQ(audio.History()[1].volume, 0.25F);
    EXPECT_EQ(audio.Voices().size(), 2U) << "both sounds play at once";
}

TEST_F(AudioTest, DistantSoundsAreQuieter) {
    SceneObject::Make("Ears")->AddComponent<AudioListener>()->Object().SetPosition({0, 0, -10});
    AudioSource* source = MakeSource();
    source->spatialBlend = 1;
    source->minDistance = 10;
    source->maxDistance = 30;
    source->loop = true;
    source->Play();
    // The listener is at z = -10, so the distances are 5, 20 and 60. The first is within
    // minDistance and keeps the full gain, the second lies halfway between 10 and 30 and gives
    // 0.5, and the last is beyond maxDistance and silent.
    for (const auto& [z, gain] : {std::pair(-5.F, 1.F), {10.F, 0.5F}, {50.F, 0.F}}) {
        source->Object().SetPosition({0, 0, z});
        world.Step(0.1);
        EXPECT_FLOAT_EQ(audio.Voices()[0]->gain, gain) << z;
        // A voice's place is relative to the listener, hence the 10.
        EXPECT_FLOAT_EQ(audio.Voices()[0]->place.z, z + 10);
    }
}

TEST_F(AudioTest, MixerUsesTheLastSnapshot) {
    const auto mixer = AudioMixer::Parse("Mixers/Gym", mixing);
    EXPECT_FLOAT_EQ(mixer->ChannelOf("Item SFX").volume, -6);
    const AudioMixerSnapshot city = mixer->FindSnapshot("CityMap");
    city.TransitionTo(1);
    world.Step(0.5);
    // The fade runs over loudness, not decibels: halfway from 1 to almost 0 is about 0.5, which is
    // -6 dB. A fade over decibels would be at -40 here.
    EXPECT_THAT(mixer->ChannelOf("Gym").volume, FloatNear(-6, 0.1F)) << "half as loud in the middle of a fade";
    // A transition of 0 seconds applies at once, without a step, and replaces the fade that is
    // still running.
    mixer->FindSnapshot("Default").TransitionTo(0);
    EXPECT_FLOAT_EQ(mixer->ChannelOf("Gym").volume, 0);
    city.TransitionTo(0);
    // The group's own -6 is added to the -80 of Gym, which it is in. The low pass isn't set on the
    // group itself and comes from Gym.
    EXPECT_FLOAT_EQ(mixer->ChannelOf("Item SFX").volume, -86);
    EXPECT_FLOAT_EQ(mixer->ChannelOf("Item SFX").lowPass, 1000);
    EXPECT_FALSE(mixer->FindSnapshot("Menu"));
    // An unknown snapshot converts to false, and a transition to it must change nothing.
    mixer->FindSnapshot("Menu").TransitionTo(1);
    EXPECT_EQ(mixer->CurrentSnapshot(), "CityMap");
}

TEST_F(AudioTest, ParametersSetByCodeIgnoreSnapshots) {
    const auto mixer = AudioMixer::Parse("Mixers/Gym", mixing);
    EXPECT_TRUE(mixer->SetFloat("Loudness", -3));
    EXPECT_TRUE(mixer->SetFloat("DiegeticReverb", 40));
    EXPECT_FALSE(mixer->SetFloat("Bass", 1));
    mixer->TransitionTo("CityMap", 0);
    // CityMap would set Gym to -80, but the value set through Loudness wins and reaches Room,
    // which is in Gym.
    EXPECT_FLOAT_EQ(mixer->ChannelOf("Room").volume, -3);
    EXPECT_FLOAT_EQ(mixer->ChannelOf("Room").reverb, 40);
}

TEST_F(AudioTest, AllSoundsOfTheGameExist) {
    for (const char* mixer : {"MasterMixer", "GymMixer", "MusicMixer", "FightMixer"})
        EXPECT_TRUE(AudioMixer::Get(std::string("Audio/Mixers/") + mixer)) << mixer;
    std::vector<std::string> folders{"Gym/AmbienceOneshots", "Music/Gym",
                                     "Fight/DefenderMiss",   "Fight/DefenderCrit",
                                     "Fight/Crowds/Excited", "Fight/Crowds/Disappointed"};
    for (const char* group : {"Punch", "Elbow", "LowKick", "HighKick", "Knee", "Takedown", "Clinch", "Grappling"})
        for (const char* outcome : {"/Hit", "/Miss", "/Crit"})
            folders.push_back(std::string("Fight/MoveGroups/") + group + outcome);
    for (const char* voice : {"Grunts", "KnockOut", "Submission/Gasps", "Submission/Escapes", "Submission/Finishes"})
        for (const char* whose : {"/Male", "/Female"})
            folders.push_back(std::string("Fight/") + voice + whose);
    // An empty folder only fails an expectation, so one run reports every folder that lacks
    // sounds.
    for (const std::string& folder : folders) {
        const auto clips = Resources::Get().PathsBelow("Audio/" + folder);
        EXPECT_FALSE(clips.empty()) << folder;
        for (const std::string& path : clips) {
            const auto clip = AudioClip::Get(path);
            ASSERT_TRUE(clip) << path;
            // The variable keeps the samples alive while the iterator from max_element is read.
            const auto samples = clip->Samples();
            // 3000 is about a tenth of the largest 16-bit value, so a silent or almost silent
            // recording fails.
            EXPECT_GT(*std::ranges::max_element(samples), 3000) << path << " cannot be heard";
        }
    }
}

}
}
