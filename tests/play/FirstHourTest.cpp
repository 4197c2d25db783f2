#include "PlayedGame.h"

#include "base/ui/Button.h"
#include "base/ui/Pointers.h"
#include "base/ui/TextInput.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/OnboardingQuests.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/startup/CredentialStorage.h"
#include "client/widgets/OnboardingTapHighlight.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"

namespace tolvex {
namespace {

// Somebody who has never seen the game, and presses only what is lit.
struct FirstHourTest : PlayedGame {
    FirstHourTest() { Files::Write(server.Folder() / "settings.json", "{}"); }

    static bool IsAt(VekScreen_Type type) { return ScreensManager::Instance().CurrentScreenTypeIs(type); }

    // Where a frame or a ring is, and nothing lies over it.
    std::vector<SceneObject*> Lit() {
        std::vector<SceneObject*> lit;
        for (const TutorialHighlight* frame : world->FindComponents<TutorialHighlight>()) {
            SceneObject* const framed = frame->Object().Parent();
            const auto* const area = framed->GetComponent<ui::Area>();
            const auto* const button = framed->GetComponent<ui::Button>();
            if (!area || (button && !button->Interactable())) continue;
            const Vector3 place = framed->ToWorld(area->LocalCenter());
            const SceneObject* const top =
                ui::Pointers::Get().ObjectAt(ui::UICamera::For(framed->GetLayer())->WorldToScreen(place).XY());
            for (const SceneObject* object = top; object; object = object->Parent())
                if (object == framed) lit.push_back(framed);
        }
        for (const OnboardingTapHighlight* ring : world->FindComponents<OnboardingTapHighlight>())
            if (!PopupSystem::Instance().IsShowingPopup()) lit.push_back(&ring->Object());
        return lit;
    }

    // Follows the light until something has come about. There is always one thing to press, and never two.
    template<class Condition>
    void Follow(Condition until, const std::string& what) {
        for (int press = 0; press < 60; ++press) {
            ASSERT_TRUE(StepUntil([&] { return until() || !Lit().empty(); }, 30)) << "Nothing is lit on the way to " << what;
            if (until()) return;
            world->Run(0.4);
            if (until()) return;
            const auto lit = Lit();
            if (lit.empty()) continue;
            std::string names;
            for (const SceneObject* one : lit)
                names += one->Name() + " ";
            ASSERT_EQ(lit.size(), 1U) << what << ": " << names;
            Click(*lit.front());
            world->Run(0.3);
        }
        FAIL() << "No end on the way to " << what;
    }

    static bool IsAtStep(std::int16_t id) {
        const UserQuestPointer quest = AchievementManager::GetQuestData(id);
        return quest && !quest->IsRewarded();
    }
    bool IsInHub() const { return IsInGym() && !IsShown("card"); }

    void Type(const std::string& field, const std::string& name) {
        for (ui::TextInput* input : world->FindComponents<ui::TextInput>())
            for (const SceneObject* object = &input->Object(); object; object = object->Parent())
                if (object->Name() == field) return input->SetValue(name);
        FAIL() << "There is no " << field;
    }
    // Nothing leads on until he has said who he is.
    void ChooseNames() {
        Type("managerField", "x");
        Type("gymField", "Ironside");
        world->Run(0.5);
        EXPECT_TRUE(Lit().empty()) << "nobody is called that";
        Type("managerField", "Rosa Keller");
        Photograph("hour-names");
        Follow([&] { return IsInGym(); }, "his own gym, with a name");
        EXPECT_EQ(UserController::User()->ManagerName, "Rosa Keller");
    }

    // What the server, the player's state and his screen say of his money.
    void CompareMoney() {
        const std::int32_t cash = UserController::UserEconomy().Gold().Count;
        std::int32_t told = -1;
        Ask(Operations::UserCountableItemsOp, {}, {.answered = {this, [&](const UserCountableItemsResponse& response) {
                                                       for (const auto& item : response.CountableItems)
                                                           if (item->BaseItemId == static_cast<int>(CurrencyType::Cash))
                                                               told = item->Count;
                                                   }}});
        ASSERT_TRUE(StepUntil([&] { return told >= 0; }));
        EXPECT_EQ(told, cash);
        ASSERT_TRUE(StepUntil([&] { return IsAt(VekScreen_Type::Main); }));
        world->Run(2); // numbers run to their new value
        EXPECT_TRUE(Reads(GlobalizationServiceFormatter::NumberToString(cash))) << cash;
    }
    // A first fighter wins nearly always; here he does always.
    void LetHimWin() {
        if (!Gym::Current() || Gym::Current()->OwnedFighters().empty()) return;
        const std::int64_t fighter = Gym::Current()->OwnedFighters().front()->ID();
        Pull(R"({"fight": {"fighter": )" + std::to_string(fighter) + R"(, "wins": true}})");
    }
};

TEST_F(FirstHourTest, IsLedByLightAloneFromAKnockoutToTheFirstChapter) {
    StartAgreed();
    ASSERT_TRUE(StepUntil([&] { return IsShown("skipButton"); }, 120));
    world->Run(4);
    Photograph("hour-fight");
    Click("TutorialCinematic");
    world->Run(0.3);
    Click("skipButton");
    ASSERT_TRUE(StepUntil([&] { return !Lit().empty(); }));
    Photograph("hour-busy-gym");
    Follow([&] { return IsInGym(); }, "his own gym");
    if (StepUntil([&] { return IsAt(VekScreen_Type::Settings_ChooseManagerName); }, 5)) ChooseNames();
    Photograph("hour-empty-gym");

    for (const std::int16_t step : std::vector(OnboardingQuests::GetSortedOnBoardingSteps())) {
        const std::string name = "step " + std::to_string(step);
        Follow([&] { return IsAtStep(step) && IsInGym(); }, name);
        world->Run(1);
        Photograph("hour-" + std::to_string(step));
        // He closes the game in the middle, and finds everything as it was.
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 120));
        EXPECT_TRUE(IsAtStep(step)) << name;
        LetHimWin();
        Follow([&] { return !IsAtStep(step); }, "the end of " + name);
        CompareMoney();
    }
    Follow([&] { return IsShown("occasion") && IsShown("chapter"); }, "the celebration");
    Photograph("hour-end");
    Click("next");
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(1);
    EXPECT_TRUE(Lit().empty()) << "from now on he goes where he likes";
    for (const std::string tile : {"roster", "train", "campaign", "shop", "design", "fight"})
        for (const ui::Button* button : world->FindComponents<ui::Button>())
            if (button->Object().Name() == tile) EXPECT_TRUE(button->Interactable()) << tile;
    Photograph("hour-chapter");
}

}
}
