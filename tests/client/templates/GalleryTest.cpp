/*
 * Builds the gallery template in a world without a window and drives it with simulated clicks,
 * drags, touches and keys. The fixture looks elements up by name and turns them into positions,
 * and the tests act on those positions, step the world so that the input is handled, and then read
 * the components' values or counted callbacks. The drop-down tests make their own drop-downs under
 * the same root instead of taking them from the gallery. State is read after a step wherever the
 * change needs one, so the order of input, step and check matters.
 */
#include "support/UiFixture.h"

#include "base/engine/Template.h"
#include "base/ui/BBCodeProcessor.h"
#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/Slider.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"

namespace tolvex::ui {
namespace {

// Uses the gallery like a player, without a window.
struct GalleryTest : UiTest {
    // This initializer runs before the constructor body, so the gallery already exists when the
    // world is first run there.
    SceneObject* gallery = Template::Get("GUI/Gallery")->Make(root);

    GalleryTest() {
        world.Run(0.5);
        BBCodeProcessor::ProcessAll();
    }

    // Throws instead of returning null, so a renamed element ends the test with its name in the
    // message.
    SceneObject& Find(const std::string& name) {
        SceneObject* found = gallery->FindDeepChild(name);
        if (!found) throw std::runtime_error("The gallery has no " + name);
        return *found;
    }
    // The search includes children, so the name may belong to a parent of the component that is
    // wanted.
    template<class T>
    T& Get(const std::string& name) {
        T* found = Find(name).GetComponentInChildren<T>();
        if (!found) throw std::runtime_error(name + " has no such component");
        return *found;
    }
    // The position is worked out anew on each call. After scrolling, the same name therefore gives
    // a different place, which the list test uses to measure the movement.
    Vector2 PlaceOf(const std::string& name) {
        auto& area = Get<Area>(name);
        return area.Object().ToWorld(area.LocalCenter()).XY();
    }
};

TEST_F(GalleryTest, ButtonsTabsAndTogglesRespond) {
    auto& fight = Get<Button>("main");
    int clicks = 0;
    fight.onClick += {&fight, [&] { ++clicks; }};
    Click(PlaceOf("main"));
    EXPECT_EQ(clicks, 1);
    // The press begins on one button and is let go over another, which must not count as a click
    // on the first.
    Drag(PlaceOf("main"), PlaceOf("quiet"));
    Release();
    EXPECT_EQ(clicks, 1);

    auto& disabled = Get<Button>("disabled");
    disabled.onClick += {&disabled, [&] { ++clicks; }};
    Click(PlaceOf("disabled"));
    EXPECT_EQ(clicks, 1);

    // Choosing "ready" switches "all" off, and a second click on "ready" leaves it on. "ticked"
    // does go off when it is clicked.
    Click(PlaceOf("ready"));
    EXPECT_FALSE(Get<Toggle>("all").Value());
    EXPECT_TRUE(Get<Toggle>("ready").Value());
    Click(PlaceOf("ready"));
    EXPECT_TRUE(Get<Toggle>("ready").Value());
    Click(PlaceOf("ticked"));
    EXPECT_FALSE(Get<Toggle>("ticked").Value());
}

TEST_F(GalleryTest, DraggingScrollsTheListWithoutPressingARow) {
    auto& row = Get<Button>("others");
    int clicks = 0;
    row.onClick += {&row, [&] { ++clicks; }};
    const Vector2 place = PlaceOf("others");
    Drag(place, place + Vector2{5, 200}, 20);
    Release();
    // The list gets time to come to rest before the position of the row is read.
    world.Run(2);
    EXPECT_EQ(clicks, 0);
    EXPECT_GT(PlaceOf("others").y, place.y + 100);
    // A row that was scrolled out of the list can't be pressed.
    Click(PlaceOf("others"));
    EXPECT_EQ(clicks, 0);
}

TEST_F(GalleryTest, TwoFingersUseASliderAndAButtonAtOnce) {
    auto& slider = Get<Slider>("volume");
    auto& train = Get<Button>("quiet");
    Devices().BeginTouch(1, At(PlaceOf("volume")));
    world.Step(0.02);
    Devices().BeginTouch(2, At(PlaceOf("quiet")));
    world.Step(0.02);
    // The first finger goes 1000 past the middle of the slider, and the value must stop at 1. The
    // second finger still holds its button meanwhile.
    Devices().MoveTouch(1, At(PlaceOf("volume")) + Vector2{1000, 0});
    world.Step(0.02);
    EXPECT_EQ(slider.Value(), 1);
    EXPECT_TRUE(train.IsPressed());
    Devices().EndTouch(2);
    Devices().EndTouch(1);
    world.Step(0.02);
    EXPECT_FALSE(train.IsPressed());
}

TEST_F(GalleryTest, TypingReplacesTheSelection) {
    auto& name = Get<TextInput>("gymName");
    Click(PlaceOf("gymName"));
    // Home is handled in a step of its own, before Shift is down, so it moves the caret without
    // selecting. Shift, Control and Right then select the first word without the space after it.
    Devices().Press(Key::Home);
    world.Step(0.02);
    Devices().Release(Key::Home);
    Devices().Press(Key::Shift);
    Devices().Press(Key::Control);
    Devices().Press(Key::Right);
    world.Step(0.02);
    Devices().ReleaseAll();
    world.Step(0.02);
    EXPECT_EQ(name.SelectedText(), "Ironside");
    Devices().Type("Stone@side");
    world.Step(0.02);
    // The typed "@" is dropped, so "Stone@side" becomes "Stoneside", and " Gym" stays because it
    // was not selected.
    EXPECT_EQ(name.Value(), "Stoneside Gym");
}

TEST_F(GalleryTest, ADropDownOpensWhereItFitsAndReportsTheChoice) {
    SceneObject* made = Template::Get("GUI/Kit/DropDown")->Make(root);
    auto* regions = made->GetComponent<DropDownGrid>();
    std::vector<std::string> told;
    regions->Init({{"3", "Asia"}, {"0", "Brazil"}, {"7", "Europe"}, {"255", "The whole world"}},
                  {regions, [&](const DropDownItemData& value,
                                bool byPlayer) { told.push_back(value.id + (byPlayer ? " by the player" : "")); }},
                  "255");
    EXPECT_EQ(regions->GetSelectedValue()->text, "The whole world");
    // Hiding "7" leaves three of the four options, so row 1 is Brazil and row 2 is the whole
    // world.
    regions->ToggleOption("7", false);
    for (const float at : {0.F, -500.F}) {
        made->SetLocalPosition({0, at});
        world.Step(0.02);
        Click({0, at});
        world.Step(0.02);
        ASSERT_TRUE(regions->IsOpen());
        const auto* options = root->GetComponentInChildren<ListView>();
        ASSERT_EQ(options->Count(), 3); // Asia, Brazil, The whole world
        EXPECT_TRUE(options->RowAt(2)->IsChosen());
        const Vector2 brazil =
            options->RowAt(1)->Object().ToWorld(options->RowAt(1)->GetComponent<Area>()->LocalCenter()).XY();
        // At 0 the options open below the button, so Brazil lies lower than it. At -500 they open
        // above it.
        EXPECT_EQ(brazil.y > at, at < 0);
        if (at < 0) {
            Devices().Press(Key::Escape);
            Devices().Release(Key::Escape);
            world.Step(0.02);
            EXPECT_FALSE(regions->IsOpen());
            continue;
        }
        Click(brazil);
        EXPECT_FALSE(regions->IsOpen());
        // Puts the first choice back, so that row 2 is the chosen one again in the second round.
        regions->ExternalSelection("255");
    }
    // "255" comes first, so it was reported by Init. Neither ExternalSelection nor closing with
    // Escape adds an entry.
    EXPECT_EQ(told, (std::vector<std::string>{"255", "0 by the player"}));
    EXPECT_EQ(regions->GetSelectedValue()->IdAs<std::uint8_t>(), 255);
    // 255 is the largest value of a byte, so 256 gives an empty result instead of wrapping to 0.
    EXPECT_FALSE((DropDownItemData{"256", ""}.IdAs<std::uint8_t>()));
}

TEST_F(GalleryTest, ADropDownIsUsedWithTheKeyboardAlone) {
    const auto tap = [&](Key key) {
        Devices().Press(key);
        Devices().Release(key);
        world.Run(0.5);
    };
    SceneObject* made = Template::Get("GUI/Kit/DropDown")->Make(root);
    auto* list = made->GetComponent<DropDownGrid>();
    std::vector<DropDownItemData> numbers;
    for (int i = 0; i < 40; ++i)
        numbers.push_back({std::to_string(i), std::to_string(i)});
    list->Init(numbers, {}, "20");
    world.Step(0.02);
    // Keys go to the selected object, so the drop-down has to be selected before Enter can open
    // it.
    Pointers::Get().SetSelectedObject(made);
    tap(Key::Enter);
    ASSERT_TRUE(list->IsOpen());
    // From 20, twelve steps down lead to 32 and one step up to 31, which Enter then chooses.
    for (int i = 0; i < 12; ++i)
        tap(Key::Down);
    tap(Key::Up);
    tap(Key::Enter);
    EXPECT_FALSE(list->IsOpen());
    EXPECT_EQ(list->GetSelectedValue()->id, "31");

    tap(Key::Enter);
    ASSERT_TRUE(list->IsOpen()) << "the button is selected again";
    // Down moves on from 31, but Escape drops that move and gives the selection back to the
    // button.
    tap(Key::Down);
    tap(Key::Escape);
    EXPECT_FALSE(list->IsOpen());
    EXPECT_EQ(list->GetSelectedValue()->id, "31");
    EXPECT_EQ(Pointers::Get().SelectedObject(), made);
}

TEST_F(GalleryTest, OneTapSwitchesFromOneDropDownToAnother) {
    std::string told;
    const auto add = [&](float x) {
        SceneObject* made = Template::Get("GUI/Kit/DropDown")->Make(root);
        made->SetLocalPosition({x, 300});
        auto* list = made->GetComponent<DropDownGrid>();
        // No id is given, so the first item after sorting is chosen. The callback notes only
        // choices by the player, which keeps that automatic one out of the text.
        list->Init(SortedByText({{"2", "Österreich"}, {"1", "Panama"}, {"3", "ålesund"}}),
                   {list, [&](const DropDownItemData& value, bool byPlayer) { told += byPlayer ? value.id : ""; }});
        return list;
    };
    const DropDownGrid* const left = add(-350);
    DropDownGrid* const right = add(350);
    world.Step(0.02);
    // The order is ålesund, Österreich, Panama. Comparing bytes would put Panama first.
    EXPECT_EQ(left->GetSelectedValue()->id, "3"); // accented letters are sorted next to plain ones
    Click({-350, 300});
    world.Step(0.02);
    EXPECT_TRUE(left->IsOpen());
    // This one click has to close the left list and open the right one.
    Click({350, 300});
    world.Step(0.02);
    EXPECT_TRUE(!left->IsOpen() && right->IsOpen());
    Click({350, 300});
    EXPECT_FALSE(right->IsOpen());
    right->ValueSelected(*right->GetSelectedValue()); // selecting it again isn't reported
    right->ValueSelected({"1", "Panama"});
    EXPECT_EQ(told, "1");
}
}
}
