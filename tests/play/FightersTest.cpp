#include "PlayedGame.h"

#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/gym/Gym.h"
#include "client/screens/views/VekBundleScreens.h"
#include "client/startup/CredentialStorage.h"

#include <algorithm>

namespace tolvex {
namespace {

struct FightersTest : PlayedGame {
    void EnterGymAs(const std::string& login) {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", login);
        Return();
    }
    void Return() {
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        world->Run(0.5);
    }
    void WaitFor(VekScreen_Type screen) {
        ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }))
            << Enumeration::Name(screen);
        world->Run(0.6);
    }
    void GoToPage(VekScreen_Type page) {
        ScreensManager::Instance().CurrentBundle()->CenterOnScreenType(page);
        WaitFor(page);
    }
    void WaitUntilShown(const std::string& button) {
        ASSERT_TRUE(StepUntil([&] { return IsShown(button); })) << button;
        world->Run(0.4);
    }
    void OpenFirstFighter() {
        Click("roster");
        WaitFor(VekScreen_Type::Roster_Index);
        fighter = Gym::Current()->OwnedFighters().front();
        Click("RosterFighterInformation");
        WaitFor(VekScreen_Type::Fighter_Information);
    }
    template<class T>
    T* Find() const {
        const auto found = world->FindComponents<T>();
        return found.empty() ? nullptr : found.front();
    }

    FighterPointer fighter;
};

TEST_F(FightersTest, TheVeteranLooksAfterHisBestFighter) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    Photograph("fighter");

    // He takes a skill back, and hands its points out again.
    GoToPage(VekScreen_Type::Fighter_Skills);
    const std::int32_t sum = fighter->fighterSimpleDTO()->SumSkills;
    Click("clear");
    world->Run(0.2);
    Click("SkillRow");
    WaitUntilShown("confirmButton");
    Click("confirmButton");
    ASSERT_TRUE(StepUntil([&] { return fighter->HasUnassignedSkillpoints(); }));
    const std::int32_t cleared = fighter->fighterSimpleDTO()->SumSkills;
    EXPECT_LT(cleared, sum);
    WaitUntilShown("okayButton");
    Click("okayButton");
    WaitUntilShown("random");
    Click("random");
    world->Run(0.2);
    Photograph("fighter-points");
    Click("confirm");
    ASSERT_TRUE(StepUntil([&] { return fighter->fighterSimpleDTO()->SumSkills > cleared; }));
    WaitUntilShown("okayButton");
    Click("okayButton");
    world->Run(0.5);

    // He changes the plan, quits at once, and finds it as he left it.
    GoToPage(VekScreen_Type::Fighter_Tactics_Tactics);
    Click("aggressive");
    Click("floor");
    world->Run(0.3);
    Photograph("fighter-plan");
    const std::int64_t id = fighter->ID();
    const auto plan = fighter->GetTactic("Defense");
    EXPECT_EQ(plan.at(1), 1);
    Application::Get().OnQuit();
    Return();
    fighter = Gym::Current()->GetFighter(id);
    bool loaded = false;
    Gym::LoadSingleAdditionalDTO(fighter, {this, [&] { loaded = true; }});
    ASSERT_TRUE(StepUntil([&] { return loaded; }));
    EXPECT_EQ(fighter->GetTactic("Defense"), plan);
}

TEST_F(FightersTest, TalentsAreUnlockedAndWorn) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    Click("common");
    WaitFor(VekScreen_Type::Talents_TalentsCategoryScreen);
    Click("unlock");
    WaitUntilShown("done");
    Click("back");
    world->Run(0.5);
    Click("done");
    world->Run(0.5);
    Photograph("talents");
    Click("equip");
    ASSERT_TRUE(StepUntil([&] { return !fighter->Talents().at(TalentType::common).IsEmpty(); }));
    Press(Key::Escape);
    WaitFor(VekScreen_Type::Fighter_Information);
}

TEST_F(FightersTest, NewStrengthIsBought) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    const std::int32_t before = fighter->Stamina();
    Click("refill");
    WaitUntilShown("buy");
    Photograph("refill");
    Click("buy");
    ASSERT_TRUE(StepUntil([&] { return fighter->Stamina() > before; }));
    world->Run(1.5);
}

TEST_F(FightersTest, OneLeavesForGoodOnceTheCodeIsTyped) {
    EnterGymAs("veteran");
    OpenFirstFighter();
    const std::int64_t id = fighter->ID();
    const auto type = [&](const std::string& code) {
        Click("release");
        WaitUntilShown("yes");
        Find<ui::TextInput>()->SetValue(code);
        Click("yes");
    };
    type("0000");
    WaitUntilShown("okayButton");
    Click("okayButton");
    WaitUntilShown("yes");
    EXPECT_TRUE(Gym::Current()->GetFighter(id));
    std::string code;
    for (const ui::Label* label : world->FindComponents<ui::Label>())
        if (label->Object().Name() == "secureLabel")
            std::ranges::copy_if(label->PlainText(), std::back_inserter(code),
                                 [](char c) { return c >= '0' && c <= '9'; });
    Find<ui::TextInput>()->SetValue(code);
    Click("yes");
    ASSERT_TRUE(StepUntil([&] { return !Gym::Current()->GetFighter(id); }));
    WaitFor(VekScreen_Type::Roster_Index);
    EXPECT_EQ(Find<ui::ListView>()->Count(), 8);
}

}
}
