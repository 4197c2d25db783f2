#include "RandomGame.h"

#include "client/gym/views/GymCameraManager.h"
#include "client/gym/views/GymMembersManager.h"
#include "client/gym/views/GymType.h"

namespace tolvex {
namespace {

struct RandomVeteranTest : RandomGame {
    std::string login;

    // Each seed has another world: the offers depend on the phase of the team season, and on whether the player leads a
    // team.
    void BeginAnywhere() {
        constexpr std::array phases{"Registration", "Approval", "Qualification", "Championship", "None"};
        const std::string phase = OneOf(phases);
        login = Happens(0.5) ? "veteran" : "captain";
        std::cout << login << ", phase " << phase << std::endl;
        server.StartAnew(R"({"tutorialDone": true, "season": ")" + phase + "\"}");
    }
    void Enter() {
        EnterGymAs(login);
        ListenForErrors();
    }

    // Presses a machine or a fighter if the gym is visible, otherwise anything.
    void PressInGym() {
        GymType* const gym = GymType::Current();
        if (!gym || !gym->CameraManager().Camera()->ActiveAndEnabled()) return PressAnything();
        std::vector<const SceneObject*> all;
        for (const GymItem* item : gym->ItemsInGym())
            all.push_back(&item->HitObject());
        for (const auto& member : gym->Members().Members())
            if (member) all.push_back(member->Object().FindDeepChild("Pelvis"));
        if (all.empty()) return;
        const SceneObject& chosen = *OneOf(all);
        Tell("in the gym " + chosen.Parent()->Name());
        ClickAt(gym->CameraManager().Camera()->WorldToScreen(chosen.Position() + Vector3(0, 0.3F, 0)).XY());
    }
    void LetTimePass() {
        const auto until = [](DateTime moment) {
            return static_cast<int>(ServerDateTime::LeftUntil(moment).TotalSeconds()) + 1;
        };
        const DateTime tomorrow = ServerDateTime::UtcBeginOfNextDay().DateTime;
        const DateTime monday = tomorrow + TimeSpan::FromDays((8 - tomorrow.DayOfWeek()) % 7); // Sunday is 0
        // In the first second of a day or week, an open page may still show the old one.
        const std::array spans{60, 600, 3600, 12 * 3600, 24 * 3600, until(tomorrow), until(monday)};
        const int seconds = OneOf(spans);
        Tell(std::to_string(seconds) + " seconds pass");
        Advance(seconds);
    }
};

TEST_F(RandomVeteranTest, PressesAnythingAndNothingBreaks) {
    BeginAnywhere();
    Enter();
    while (!IsOver()) {
        if (Application::Get().IsQuitting()) {
            Tell("comes back");
            Enter();
        } else if (IsInterrupted()) {
            world->Run(0.5);
        } else if (Happens(0.04)) {
            LetTimePass();
        } else if (Happens(0.06)) {
            Tell("the back key");
            Press(Key::Escape);
        } else if (IsInGym() && !PopupSystem::Instance().IsShowingPopup() && Happens(0.3)) {
            PressInGym();
        } else {
            PressAnything();
        }
        world->Run(0.4);
        ExpectThatLoadingEnds();
        ExpectOwnGym();
        ExpectNoErrors();
    }
    if (HasFailure()) Photograph("random-" + std::to_string(GTEST_FLAG_GET(random_seed)));
}

}
}
