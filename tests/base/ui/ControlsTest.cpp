/*
 * Drives buttons with simulated touches and keys and checks which of them react. AddButton places
 * them around known points that the tests then click, and handlers count or note the clicks. Input
 * takes effect as the world steps, so most actions are followed by a step or a run. The tests
 * cover repeating while held, the focus moving between popups, and a highlight that blocks
 * everything outside its hole.
 */
#include "support/UiFixture.h"

#include "base/engine/Template.h"
#include "base/ui/FocusHolder.h"
#include "base/ui/HoleHighlight.h"
#include "base/ui/RepeatButton.h"
#include "base/ui/TweenAlpha.h"
#include "base/ui/Widget.h"

namespace tolvex::ui {
namespace {

struct ControlsTest : UiTest, Trackable {
    template<class T>
    T* AddButton(const std::string& name, Vector2 at, SceneObject* parent = nullptr) {
        auto* area = Add<Widget>(name, parent);
        // Centres the button on the given point: at {300, 0} it covers 250 to 350 across and -25
        // to 25 down.
        area->SetRect({at.x - 50, at.y - 25, 100, 50});
        return area->Object().template AddComponent<T>();
    }
    // Both happen before the step, so a tap shorter than a frame must count as well.
    void Tap(Key key) {
        Devices().Press(key);
        Devices().Release(key);
        world.Step(0.02);
    }
};

TEST_F(ControlsTest, HeldButtonRepeatsFasterAndFaster) {
    auto* plus = AddButton<RepeatButton>("plus", {0, 0});
    std::vector<int> given;
    plus->onClick += {this, [&] { given.push_back(plus->Steps()); }};
    Click({0, 0});
    EXPECT_EQ(given, std::vector{1});
    Press({0, 0});
    world.Run(0.6);
    // One from the click before and three from holding, at 0, 0.25 and 0.475 seconds. The third
    // already gives 2 steps.
    EXPECT_EQ(given.size(), 4U); // at once, then after 0.25, 0.475 … seconds
    EXPECT_EQ(given.back(), 2);
    world.Run(30);
    EXPECT_EQ(given.back(), 50);
    Release();
    const std::size_t before = given.size();
    world.Run(1);
    EXPECT_EQ(given.size(), before);
    // Tab selects the button, so that Enter reaches it. Holding Enter for 0.6 seconds must give
    // the same three clicks as the finger did.
    Tap(Key::Tab);
    Devices().Press(Key::Enter);
    world.Run(0.6);
    Devices().Release(Key::Enter);
    world.Run(1);
    EXPECT_EQ(given.size(), before + 3) << "a key also holds it";
}

TEST_F(ControlsTest, FocusMovesToThePopupAndBack) {
    int behind = 0;
    int bought = 0;
    auto* open = AddButton<Button>("open", {0, 0});
    open->onClick += {this, [&] { ++behind; }};
    Click({0, 0});
    Tap(Key::Enter);
    EXPECT_EQ(behind, 1) << "Enter doesn't repeat a click";
    Tap(Key::Tab);
    Devices().Press(Key::Enter);
    world.Step(0.02);
    // Enter is still down from the line before the step, so this second press isn't a new one.
    Tap(Key::Enter);
    EXPECT_EQ(behind, 2) << "a held key presses once";
    SceneObject* popup = SceneObject::Make("popup", root);
    // Stays inactive until its buttons exist, so that the popup appears complete.
    popup->SetActive(false);
    popup->AddComponent<FocusHolder>();
    AddButton<Button>("no", {-200, 0}, popup);
    auto* buy = AddButton<Button>("buy", {200, 0}, popup);
    buy->onClick += {this, [&] { ++bought; }};
    popup->SetActive(true);
    world.Step(0.02);
    Tap(Key::Enter);
    EXPECT_EQ(behind, 2);
    EXPECT_EQ(bought, 0) << "the player hasn't chosen yet";
    Tap(Key::Tab);
    // Tab has chosen a button in the popup, but a click that hits none must drop that choice.
    Click({0, 300});
    Tap(Key::Enter);
    EXPECT_EQ(bought, 0) << "the player has clicked beside the buttons";
    popup->SetActive(false);
    Tap(Key::Enter);
    // With the popup gone, Enter reaches the button behind it again without another Tab.
    EXPECT_EQ(behind, 3);

    popup->SetActive(true);
    world.Step(0.02);
    SceneObject* next = SceneObject::Make("next", root);
    next->SetActive(false);
    next->AddComponent<FocusHolder>();
    auto* thanks = AddButton<Button>("thanks", {200, 200}, next);
    // The next popup opens before the first one closes, with no step between. The focus must go to
    // its button and not back to the one behind both.
    next->SetActive(true);
    popup->SetActive(false);
    world.Step(0.02);
    EXPECT_EQ(Pointers::Get().SelectedObject(), &thanks->Object()) << "it replaces the popup in the same frame";
    Click({-200, 200});
    EXPECT_EQ(Pointers::Get().SelectedObject(), &thanks->Object()) << "a click beside it";
}

TEST_F(ControlsTest, OnlyTheHoleCanBeTouched) {
    std::string clicked;
    auto* train = AddButton<Button>("train", {0, 0});
    auto* other = AddButton<Button>("other", {300, 0});
    train->onClick += {this, [&] { clicked += "train "; }};
    other->onClick += {this, [&] { clicked += "other "; }};
    SceneObject* made = Template::Get("GUI/Kit/HoleHighlight")->Make(root);
    auto* guide = made->GetComponent<HoleHighlight>();
    world.Step(0.02);
    other->Object().SetActive(false);
    // One inactive area is enough for Show to refuse, even though the other could be shown.
    EXPECT_FALSE(guide->Show({train->GetComponent<Area>(), other->GetComponent<Area>()}));
    other->Object().SetActive(true);
    EXPECT_TRUE(guide->Show({train->GetComponent<Area>()}));
    world.Run(1);
    Click({300, 0});
    Click({0, 0});
    // The hole has to follow the button to its new place, where the next click is expected to
    // count.
    train->Object().SetLocalPosition({-300, 0});
    world.Step(0.02);
    Click({-300, 0});
    guide->Hide();
    Click({300, 0});
    // The first click at {300, 0} is missing because the highlight was in the way. The same click
    // after Hide gives the last word.
    EXPECT_EQ(clicked, "train train other ");
}

}
}
