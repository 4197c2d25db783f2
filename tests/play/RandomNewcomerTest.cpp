#include "RandomGame.h"

#include "client/foundation/FirstSteps.h"
#include "client/gym/EquipmentScreens.h"
#include "client/quests/OnboardingQuests.h"
#include "client/settings/Screens.h"

namespace tolvex {
namespace {

// Half of the time, new players follow the tutorial; otherwise they press anything. They must always be able to
// complete the tutorial, whatever they did before.
struct RandomNewcomerTest : RandomGame {
    int newcomers = 0;

    RandomNewcomerTest() { Files::Write(server.Folder() / "settings.json", "{}"); }

    // Starts as a player who has never seen the game.
    void Arrive() {
        OpenWorld();
        CredentialStorage::Write("DeviceId", "newcomer" + std::to_string(++newcomers));
        Enter();
        ASSERT_TRUE(StepUntil([&] { return IsShown("skipButton"); }, 120));
        Click("TutorialCinematic");
        world->Run(0.3);
        Click("skipButton");
    }
    void Enter() {
        StartAgreed();
        ListenForErrors();
    }
    void ChooseNames() {
        for (ui::TextInput* input : world->FindComponents<ui::TextInput>())
            input->SetValue("Rosa Keller");
    }

    // Only the tutorial's next step is highlighted. Without a highlight, the player goes back: there is always one at
    // the hub.
    void FollowLight() {
        constexpr double patience = 3;
        constexpr double tooLong = 300; // a fight can be watched to its end without a highlight
        double waited = 0;
        for (; Lit().empty() && !Application::Get().IsQuitting(); waited += 0.5) {
            if (waited > tooLong) {
                Tell("nothing is lit");
                FAIL() << "nothing is lit";
            }
            world->Run(0.5);
            if (IsAt(Screens::Settings_ChooseManagerName)) ChooseNames();
            if (waited > 0 && std::fmod(waited, patience) == 0 &&
                (PopupSystem::Instance().IsShowingPopup() || (!IsTutorialRunning() && !IsInGym()))) {
                Tell("goes back");
                // The back key would stay in the gym's design, where the question is whether to give up the changes.
                const bool isAsked = IsAt(Screens::Design_Inventory) && IsShown("confirmButton");
                isAsked ? Click("confirmButton") : Press(Key::Escape);
            }
        }
        if (!Lit().empty()) Press(*Lit().front());
    }
    void Play() {
        if (Application::Get().IsQuitting()) {
            Tell("comes back");
            Enter();
        } else if (IsInterrupted()) {
            world->Run(0.5);
        } else if (Happens(0.5)) {
            PressAnything();
        } else {
            FollowLight();
        }
        world->Run(0.4);
        ExpectThatLoadingEnds();
        ExpectOwnGym();
        ExpectNoErrors();
    }
};

TEST_F(RandomNewcomerTest, IsLedThroughAllLessonsWhateverTheyPress) {
    while (!IsOver()) {
        Arrive();
        while (!IsOver() && !OnboardingQuests::IsLastOnboardingCompleted())
            Play();
        Tell("ends the lessons");
    }
    if (HasFailure()) Photograph("newcomer-" + std::to_string(GTEST_FLAG_GET(random_seed)));
}

}
}
