#include "client/device/audio/AudioManager.h"
#include "client/foundation/FirstSteps.h"

#include "base/core/Log.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/sound/Audio.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/screens/ScreenHooks.h"
#include "shared/messages/Login.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

using enum AudioSituation;
using testing::ElementsAre;
using testing::StartsWith;

bool isTutorial = false;
Ref<SceneObject> fighters[2];
FightCategory fightType{};
STAND_IN_FOR(IsTutorialRunning, [] { return isTutorial; });
STAND_IN_FOR(FighterInArena, [](bool red) { return fighters[red ? 0 : 1].Get(); });
STAND_IN_FOR(CurrentFightType, [] { return fightType; });

struct AudioManagerTest : testing::Test {
    World world;

    AudioManagerTest() {
        // These variables are shared by all tests here, so each one starts by undoing what the
        // previous one has set.
        isTutorial = false;
        fightType = FightCategory::QuickFightRanked;
        VekServiceRegistar::RegisterAndRunAllServices();
    }
    static AudioManager& Manager() { return AudioManager::Instance(); }
    // Separate from the constructor because some tests set a situation or a volume before loading.
    // The short run gives the loading time to finish.
    void Start() {
        Manager().Init();
        world.Run(0.1);
    }
    static std::string Snapshot(const char* mixer) {
        return AudioMixer::Get(std::string("Audio/Mixers/") + mixer)->CurrentSnapshot();
    }
    // Names of the clips started since the last call.
    static std::vector<std::string> Heard() {
        std::vector<std::string> clips;
        for (const auto& played : Audio::Get().History())
            clips.push_back(played.clip);
        Audio::Get().Forget();
        return clips;
    }
    // Callers set Gym first, since a fight can't follow directly on the splash. The last call
    // throws away the sounds of the entrance, so that a test counts just its own.
    void EnterArena() {
        for (auto& fighter : fighters)
            fighter = SceneObject::Make("Fighter");
        Manager().SetSituation(FightIntro);
        world.Run(0.2);
        Heard();
    }
};

TEST_F(AudioManagerTest, MusicAndMixersFollowTheSituation) {
    Manager().SetSituation(Gym);
    Manager().SetSituation(Splash);
    Start();
    EXPECT_EQ(Manager().Situation(), Splash) << "the last situation set before loading is used";
    Manager().SetSituation(Fight);
    EXPECT_EQ(Manager().Situation(), Splash) << "a fight can't replace the splash";

    Manager().SetSituation(Gym);
    world.Run(2);
    const auto first = Heard();
    ASSERT_EQ(first.size(), 1U);
    EXPECT_EQ(Snapshot("GymMixer"), "Default");

    Manager().SetSituation(CityMap);
    world.Run(1);
    EXPECT_EQ(Snapshot("GymMixer"), "CityMap");
    EXPECT_TRUE(Heard().empty()) << "the music continues";

    Manager().SetSituation(FightIntro);
    world.Run(3);
    EXPECT_EQ(Snapshot("MusicMixer"), "Mute");
    // The outcome is announced while the situation is still the intro, and its music has to be
    // heard by the end of the next wait.
    Manager().PlaySound(FightOutcomeMusic::Win);
    Manager().SetSituation(FightEnd);
    world.Run(3);
    EXPECT_THAT(Heard(), testing::Contains("Fight_Music_Win"));
    // Back in the menu nothing new may start, and the container of the fight has to be gone
    // although its music is still playing.
    Manager().SetSituation(MenuScreen);
    world.Run(3);
    EXPECT_TRUE(Heard().empty()) << "the victory music plays to its end";
    EXPECT_FALSE(world.FindComponent<AudioContainerFight>());
}

TEST_F(AudioManagerTest, PlaysTheNextTrackAfterTheLast) {
    Start();
    Manager().SetSituation(Gym);
    world.Run(2);
    std::string before = Heard().at(0);
    for (int i = 0; i < 3; ++i) {
        // Waits for the length of the current track plus 3 seconds, which leaves room for one
        // change of track but not for two.
        world.Run(AudioClip::Get("Audio/Music/Gym/" + before)->Length() + 3);
        const auto heard = Heard();
        ASSERT_EQ(heard.size(), 1U);
        EXPECT_NE(heard[0], before);
        before = heard[0];
    }
}

TEST_F(AudioManagerTest, SavesTheVolumeAtAnyTime) {
    // Both volumes are set before loading, so the manager has to keep them and pass them to the
    // mixer later.
    Manager().SetMusicVolume(0.5F);
    Manager().SetSFXVolume(0.05F);
    Start();
    const auto master = AudioMixer::Get("Audio/Mixers/MasterMixer");
    // The expected decibels follow 30 * (volume - 1): 0.5 gives -15, and 0.1 gives -27 further
    // down. By that rule 0.05 would give -28.5, but so low a volume counts as off: the mixer gets
    // -80 and 0 is saved.
    EXPECT_EQ(master->GetFloat("MusicVolume"), -15);
    EXPECT_EQ(master->GetFloat("SFXVolume"), -80);
    EXPECT_EQ(FloatPlayerPrefs("SFXVolume").GetValue(), 0);
    // Values above 1 are cut to 1, which is 0 decibels.
    Manager().SetMusicVolume(1.5F);
    EXPECT_EQ(master->GetFloat("MusicVolume"), 0);
    EXPECT_EQ(AudioManager::GetMusicVolume().percent, 1);
    EXPECT_FLOAT_EQ(AudioManager::FilterVolume(0.1F).db, -27);
}

TEST_F(AudioManagerTest, PlaysInterfaceSounds) {
    Start();
    Heard();
    Manager().PlaySound(UISound::Swipe);
    Manager().PlaySound(UISound::Swipe);
    Manager().PlaySound(UISound::Gold);
    Manager().PlaySound(UISound::None);
    const auto heard = Heard();
    ASSERT_EQ(heard.size(), 2U) << "only one swipe sound";
    EXPECT_EQ(heard[0], "Swipe");
    EXPECT_THAT(heard[1], StartsWith("Gold_"));
    Log::Reset();
    // No container handles this sound here, and the manager has to say so in the log instead of
    // staying silent.
    Manager().PlaySound(UISound::QuestShown);
    EXPECT_EQ(Log::GetAllLogs().back()->message,
              "Attempted to play sound UISound.QuestShown but no container processed the request");
}

TEST_F(AudioManagerTest, DoesNotRestartARunningFade) {
    Start();
    std::string ends;
    Manager().FadeMusicOff({&world, [&] { ends += "first"; }});
    // Comes while the first fade is running and is dropped together with its callback, so just the
    // first one reports its end.
    Manager().FadeMusicOff({&world, [&] { ends += "second"; }});
    world.Run(1.1);
    EXPECT_EQ(ends, "first");
}

TEST_F(AudioManagerTest, RemovesAFightContainerThatArrivesTooLate) {
    Start();
    Manager().SetSituation(Gym);
    Manager().SetSituation(TournamentMenu);
    Manager().SetSituation(FightIntro);
    // All four changes happen before a single frame has passed, so a container requested on the
    // way arrives when the gym is back. It must then be removed.
    Manager().SetSituation(Gym);
    world.Run(0.5);
    EXPECT_FALSE(world.FindComponent<AudioContainerFight>());
    // This time the situation stays. Exactly one container has to appear, so the removal above
    // must not prevent a new request.
    Manager().SetSituation(TournamentMenu);
    world.Run(0.5);
    EXPECT_EQ(world.FindComponents<AudioContainerFight>().size(), 1U);
    EXPECT_EQ(Manager().Situation(), TournamentMenu) << "the menu isn't a fight";
}

TEST_F(AudioManagerTest, EveryFightStepHasSounds) {
    Start();
    Manager().SetSituation(Gym);
    EnterArena();
    using enum MoveOutcomeEnum;
    struct Case {
        FightSound sound;
        std::vector<std::string> beginnings;
    };
    const FightSound punch{.MoveGroup = MoveGroup::Punches, .DefenderIsMale = true, .AttackerIsRed = true};
    const auto with = [](FightSound sound, MoveOutcomeEnum outcome, bool finishes = false) {
        // The sound was passed by value, so the one handed in stays unchanged for the next case.
        sound.Outcome = outcome;
        sound.IsFinisherMove = finishes;
        return sound;
    };
    FightSound attempt = with(punch, Success);
    attempt.MoveGroup = MoveGroup::Submission;
    FightSound escape = with(punch, Success);
    escape.MoveGroup = MoveGroup::SubmissionDefenseAndEscape;
    // Differs from the escape in its pitch modifier alone, and that turns "Escape_" into
    // "Finish_".
    FightSound finish = escape;
    finish.SubmissionLevelPitchModifier = 1;
    // The beginnings are listed in the order in which the clips start. A finishing critical hit
    // ends with a knock-out where an ordinary one ends with a grunt, while a finishing plain hit
    // starts with the knock-out. A mere try stays silent.
    const Case cases[] = {
        {with(punch, Success), {"Hit_", "Grunt_"}},
        {with(punch, Crit), {"Crit_", "Slam_", "Grunt_"}},
        {with(punch, Crit, true), {"Crit_", "Slam_", "KnockOut_"}},
        {with(punch, Success, true), {"KnockOut_", "Crit_"}},
        {with(punch, Block), {"Miss_", "Slip_"}},
        {with(punch, Try), {}},
        {attempt, {"Gasp_", "HeartBeat"}},
        {escape, {"Escape_"}},
        {finish, {"Finish_"}},
    };
    for (const Case& one : cases) {
        Manager().PlayFightSound(one.sound);
        const auto heard = Heard();
        // Stops on a different count, because the loop below uses the same index for both lists.
        ASSERT_EQ(heard.size(), one.beginnings.size()) << testing::PrintToString(heard);
        for (std::size_t i = 0; i < heard.size(); ++i)
            EXPECT_THAT(heard[i], StartsWith(one.beginnings[i]));
    }
}

TEST_F(AudioManagerTest, HeavyFightersHaveDeepVoicesAndBossesNone) {
    Start();
    Manager().SetSituation(Gym);
    // In this kind of fight a hit brings no grunt, so the 20 calls below give 20 clips, not 40.
    fightType = FightCategory::TeamChallenge;
    EnterArena();
    // The pitch is known only as a range, hence 20 tries for each weight. The ranges don't
    // overlap: 1.2 to 1.5 for modifier 0, and 0.4 to 0.7 for modifier 1.
    for (const float weight : {0.F, 1.F}) {
        for (int i = 0; i < 20; ++i)
            Manager().PlayFightSound({.MoveGroup = MoveGroup::Knees,
                                      .Outcome = MoveOutcomeEnum::Success,
                                      .AttackerIsRed = true,
                                      .AttackerWeightclassPitchModifier = weight});
        // Uses the history itself because the pitch is needed as well. Heard has to come after
        // this loop, since it empties the history.
        for (const auto& played : Audio::Get().History()) {
            EXPECT_THAT(played.clip, StartsWith("Hit_"));
            EXPECT_GE(played.pitch, weight == 0 ? 1.2F : 0.4F);
            EXPECT_LE(played.pitch, weight == 0 ? 1.5F : 0.7F);
        }
        EXPECT_EQ(Heard().size(), 20U);
    }
}

TEST_F(AudioManagerTest, TheClinchSoundStopsWithTheClinch) {
    Start();
    Manager().SetSituation(Gym);
    EnterArena();
    FightSound clinch{.SoundType = SoundEffectType::LoopStart, .MoveGroup = MoveGroup::Clinchwork};
    Manager().PlayFightSound(clinch);
    world.Run(8);
    EXPECT_GT(Heard().size(), 4U);
    clinch.SoundType = SoundEffectType::LoopEnd;
    Manager().PlayFightSound(clinch);
    // As long as the first wait, which brought more than four clips, so silence now shows that the
    // loop has ended.
    world.Run(8);
    EXPECT_TRUE(Heard().empty());
}

TEST_F(AudioManagerTest, AGymAlwaysHasSoundsThatFitItsSize) {
    Start();
    UserController::HasUserData();
    UserInfoResponse player;
    player.Id = 7;
    MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, player));
    for (const auto& [gym, reverb] : {std::pair(GymTemplateType::SmallBasement, 5), {GymTemplateType::BigCity, 50}}) {
        // The same number goes into the player's data and into the name of the scene. The data is
        // set first, so that it is ready when the scene loads.
        UserController::UserGymData()->CurrentGymId = static_cast<std::uint8_t>(gym);
        SceneLoader::Load("Gym_" + std::to_string(static_cast<int>(gym)));
        world.Run(60);
        EXPECT_GE(Heard().size(), 4U);
        EXPECT_EQ(AudioMixer::Get("Audio/Mixers/GymMixer")->GetFloat("DiegeticReverb"), reverb);
    }
    Manager().PlaySound(GymSound::Designer_Rotate);
    EXPECT_THAT(Heard(), ElementsAre("Designer_Rotate"));
    EXPECT_EQ(Manager().GetItemClip(AudioItemGroup::MARTIAL)->Name(), "Gym_Ambience_Boxing2");
}

}
}
