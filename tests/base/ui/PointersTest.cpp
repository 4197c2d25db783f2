/*
 * Drives the pointer, touch and key handling of the UI with simulated input and checks which
 * events the widgets raise and in which order. Widgets made by AddTouchable write each event they
 * hear as "name what" into one shared list. Take hands that list over and empties it, so an
 * expectation covers just what has happened since the last Take. Input is fed in through the
 * fixture's helpers or the devices, and stepping the world lets time pass, on which the rules for
 * double clicks and for newly shown widgets depend. Two derived fixtures record the phases of
 * simulated touches and the gestures instead.
 */
#include "support/UiFixture.h"

#include "base/core/Log.h"
#include "base/ui/Button.h"
#include "base/ui/Clicks.h"
#include "base/ui/Panel.h"
#include "base/ui/PointerListener.h"
#include "base/ui/Slider.h"
#include "base/ui/TouchArea.h"
#include "base/ui/TouchInput.h"
#include "base/ui/TweenAlpha.h"
#include "base/ui/VekInput.h"
#include "base/ui/Widget.h"

#include <algorithm>

namespace tolvex::ui {
namespace {

struct PointersTest : UiTest {
    // One list for all widgets, so that the order of events between two objects can be checked
    // too.
    std::vector<std::string> heard;

    // T may be EventTrigger or any component with the same events, such as Button. Without a
    // parent the widget goes wherever the fixture's Add puts it.
    template<class T = EventTrigger>
    T* AddTouchable(const std::string& name, Rect rect, SceneObject* parent = nullptr) {
        auto* widget = Add<Widget>(name, parent);
        widget->SetRect(rect);
        auto* trigger = widget->Object().template AddComponent<T>();
        // The handlers outlive this call, so they copy the name; a reference would dangle. The
        // literal behind what lasts for the whole program. The trigger is passed along as the
        // handler's owner.
        const auto hear = [&](Event<>& event, const char* what) {
            event += {trigger, [this, name, what] { heard.push_back(name + " " + what); }};
        };
        hear(trigger->onPress, "press");
        hear(trigger->onRelease, "release");
        hear(trigger->onClick, "click");
        hear(trigger->onDoubleClick, "double");
        hear(trigger->onDragStart, "drag");
        hear(trigger->onDragOver, "over");
        hear(trigger->onDragOut, "out");
        hear(trigger->onDragEnd, "end");
        return trigger;
    }
    // Tests also call it just to drop entries that don't matter for the next expectation.
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
};

using Heard = std::vector<std::string>;

// "a" covers x from -300 to -100 and "b" from 100 to 300, so each place below lies clearly within
// one of them.
TEST_F(PointersTest, ClicksOnlyIfReleasedOnThePressedObject) {
    AddTouchable("a", {-300, -50, 200, 100});
    AddTouchable("b", {100, -50, 200, 100});
    Click({-200, 0});
    EXPECT_EQ(Take(), (Heard{"a press", "a release", "a click"}));
    // No time passes between the two clicks, so the second also counts as a double click, which is
    // reported after the ordinary click.
    Click({-200, 0});
    EXPECT_EQ(Take(), (Heard{"a press", "a release", "a click", "a double"}));
    // A slightly moving finger still clicks.
    Drag({-200, 0}, {-170, 10}, 3);
    Release();
    EXPECT_EQ(Take(), (Heard{"a press", "a drag", "a release", "a end", "a click"}));

    // The finger ends on "b", which only hears that something is over it. Release and end still go
    // to "a", where the press began, and neither gets a click.
    Drag({-200, 0}, {200, 0});
    Release();
    EXPECT_EQ(Take(), (Heard{"a press", "a drag", "a out", "b over", "a release", "a end"}));
}

TEST_F(PointersTest, ADoubleClickBuysOnceAndMoreClicksBuyMore) {
    auto* shelf = AddTouchable("shelf", {-300, -50, 200, 100});
    AddTouchable("list", {100, -50, 200, 100});
    int bought = 0;
    // Setting countsOnce inside the handler says that this click did something that a hasty second
    // click must not repeat.
    shelf->onClick += {shelf, [&] {
                           ++bought;
                           Process::Get<Clicks>().countsOnce = true; // the server has answered before the next click
                       }};
    const auto click = [&](int times) {
        for (int i = 0; i < times; ++i)
            Click({-200, 0});
        // Half a second ends the series, so the next call starts with a fresh first click. Without
        // it, the single click below would continue the two before it and could be swallowed.
        world.Run(0.5);
        return std::exchange(bought, 0);
    };
    EXPECT_EQ(click(2), 1);
    EXPECT_EQ(click(1), 1);
    // Only one click of a quick series is dropped: five clicks buy four times, just as two buy
    // once.
    EXPECT_EQ(click(5), 4);
    Take();
    // The list's handler never sets countsOnce, so both clicks arrive, and the shelf's earlier
    // purchases have no effect on it.
    Click({200, 0});
    Click({200, 0});
    EXPECT_EQ(Take(), (Heard{"list press", "list release", "list click", "list press", "list release", "list click",
                             "list double"}))
        << "nothing was bought here";
}

TEST_F(PointersTest, ADoubleClickReachesNothingThatItsFirstClickUncovers) {
    AddTouchable("page", {-300, -50, 600, 100});
    auto* message = AddTouchable("message", {-100, -50, 200, 100});
    // Closing the message uncovers the page, which lies at the same place and would get the second
    // click.
    message->onClick += {message, [&] { message->Object().SetActive(false); }};
    // Waits long enough for earlier clicks to be forgotten, then shows the message and leaves it
    // visible for 0.4 seconds, so that a click on it is accepted.
    const auto open = [&] {
        world.Run(0.5);
        message->Object().SetActive(true);
        world.Run(0.4);
        Take();
    };
    // The page must not even hear a press, so this is the whole list after two clicks.
    const Heard closed{"message press", "message release", "message click"};
    open();
    Click({0, 0});
    Click({0, 0});
    EXPECT_EQ(Take(), closed);
    // A quarter of a second later the page gets its press, release and click, which makes three
    // entries.
    world.Run(0.25);
    Click({0, 0});
    EXPECT_EQ(Take().size(), 3U) << "the player has seen what is there now";

    open();
    // Both clicks are queued before the world takes a step, at the place where the mouse was left.
    // The long step that follows must not count as time in which the player could have seen the
    // page.
    for (int i = 0; i < 2; ++i) {
        Devices().Press(MouseButton::Left);
        Devices().Release(MouseButton::Left);
    }
    world.Step(1.0 / 60);
    world.Step(0.5);
    EXPECT_EQ(Take(), closed) << "the player couldn't see yet that it has closed";

    open();
    Click({0, 0});
    // The message is back before the second click, which must not close it unread.
    message->Object().SetActive(true);
    Click({0, 0});
    EXPECT_EQ(Take(), closed) << "the next message stays";

    open();
    Click({0, 0});
    // This place is on the page but outside the message, so the second click is no accidental
    // repetition: three entries come from each object.
    Click({200, 0});
    EXPECT_EQ(Take().size(), 6U) << "a quick player may press something else";

    auto* first = AddTouchable("first", {-100, 100, 200, 100});
    auto* second = AddTouchable("second", {100, 100, 200, 100});
    // The first click moves "second" under the resting pointer. It was visible all along and has
    // merely moved, so the next click reaches it; three entries from each card make six, with no
    // double click.
    first->onClick += {first, [&] {
                           first->GetComponent<Widget>()->SetRect({-300, 100, 200, 100});
                           second->GetComponent<Widget>()->SetRect({-100, 100, 200, 100});
                       }};
    world.Run(0.5);
    Take();
    Click({0, 150});
    Click({0, 150});
    EXPECT_EQ(Take().size(), 6U) << "cards may be turned quickly";
}

TEST_F(PointersTest, AClickNeverReachesWhatHasJustAppearedAfterAWait) {
    auto* champions = AddTouchable("champions", {-100, -50, 200, 100});
    auto* profile = AddTouchable("profile", {-100, -50, 200, 100});
    auto* back = AddTouchable("back", {100, -50, 200, 100});
    // It shares its name and place with the other "back", like the same button on the page before.
    auto* next = AddTouchable("back", {100, -50, 200, 100});
    // Clicks first, swaps it for second and clicks the same place again after second has been
    // visible for the given time. Returns how many clicks second got, 0 or 1.
    const auto clickAgain = [&](EventTrigger& first, EventTrigger& second, double seen) {
        const float x = &first == back ? 200 : 0;
        first.Object().SetActive(true);
        second.Object().SetActive(false);
        world.Run(0.5);
        Click({x, 0});
        world.Run(0.4); // until the server has answered
        first.Object().SetActive(false);
        second.Object().SetActive(true);
        // One long step stands for a page that loads slowly. With 0.2 seconds of seeing, 0.9
        // seconds have passed since the first click, and still the next one is refused: what
        // counts is the time since the object appeared.
        world.Step(0.3); // loads the page
        world.Run(seen);
        // Drops the entries of the first click. As both back buttons write the same name, they
        // would otherwise be counted for the second one.
        Take();
        Click({x, 0});
        return std::ranges::count(Take(), second.Object().Name() + " click");
    };
    EXPECT_EQ(clickAgain(*champions, *profile, 0.2), 0);
    EXPECT_EQ(clickAgain(*champions, *profile, 0.4), 1) << "the player has seen it";
    // A tenth of a second is enough here, whereas 0.2 was too short for "profile".
    EXPECT_EQ(clickAgain(*back, *next, 0.1), 1) << "players quickly go back several pages";
}

TEST_F(PointersTest, OnlyTheTopmostObjectIsTouched) {
    AddTouchable("below", {-100, -100, 200, 200});
    auto* curtain = Add<Panel>("curtain");
    curtain->SetDepth(10);
    auto* cover = Add<Widget>("cover", &curtain->Object());
    cover->SetRect({-50, -50, 100, 100});
    // The touch area has no trigger that writes to the list, so a click that it takes leaves the
    // list empty.
    cover->Object().AddComponent<TouchArea>();
    Click({0, 0});
    EXPECT_TRUE(Take().empty());
    EXPECT_EQ(Pointers::Get().ObjectAt(At({0, 0})), &cover->Object());
    Click({80, 80});
    EXPECT_EQ(Take().size(), 3U);
    // An invisible panel lets touches through.
    curtain->SetAlpha(0);
    Click({0, 0});
    // The previous click also hit "below", 80 units away, so this one is a double click and brings
    // a fourth entry.
    EXPECT_EQ(Take().size(), 4U);
}

TEST_F(PointersTest, ClippedPartsOfAWidgetCantBeTouched) {
    auto* panel = Add<Panel>("panel");
    panel->SetSize({100, 100});
    panel->clipping = Clipping::Hard;
    AddTouchable("wide", {-200, -20, 400, 40}, &panel->Object());
    // The widget reaches to x = 200, but the panel shows just the part from -50 to 50.
    Click({100, 0});
    EXPECT_TRUE(Take().empty());
    Click({40, 0});
    EXPECT_EQ(Take().size(), 3U);
}

// As a scroll view does when it springs back for the first time.
TEST_F(PointersTest, TouchedComponentsMayAddOthersToTheirObject) {
    // Ten new components per touch would make an array of components move in memory. Whoever calls
    // OnTouched on one component after another must cope with that and still reach the second one.
    struct Growing : Component, DragTaker {
        int touches = 0;
        void OnTouched(bool) override {
            ++touches;
            for (int i = 0; i < 10; ++i)
                Object().AddComponent<Component>();
        }
        bool WantsDrag(Vector2) const override { return false; }
        void OnDragMoved(Vector2) override {}
    };
    auto* first = Add<Growing>("list");
    auto* second = first->Object().AddComponent<Growing>();
    AddTouchable("entry", {-50, -50, 100, 100}, &first->Object());
    Click({0, 0});
    // One click touches twice, with its press and its release. The touched entry is a child, so
    // its parent's components are told as well.
    EXPECT_EQ(first->touches, 2);
    EXPECT_EQ(second->touches, 2);
}

TEST_F(PointersTest, PopupBlocksWidgetsInTheWorld) {
    SceneObject* gym = SceneObject::Make("gym");
    gym->SetLayer(Layer::WorldUi);
    // A second camera with perspective that sees only the world's layer. Its lower depth ranks it
    // behind the UI's own camera.
    auto* eye = SceneObject::Make("eye")->AddComponent<UICamera>();
    eye->orthographic = false;
    eye->layers = Layer::WorldUi;
    eye->depth = -1;
    eye->Object().SetLocalPosition({0, 2, -10});
    // One unit wide, rotated, at a distance of five units: about 100 pixels.
    auto* bubble = Add<Widget>("bubble", gym);
    bubble->SetSize({200, 200});
    bubble->Object().SetLocalScale({0.005F, 0.005F, 0.005F});
    bubble->Object().SetLocalPosition({1, 2, -5});
    bubble->Object().SetLocalRotation(Quaternion::FromAxis({0, 1, 0}, 30));
    auto* trigger = bubble->Object().AddComponent<EventTrigger>();
    trigger->onClick += {trigger, [this] { heard.emplace_back("bubble"); }};

    // Click counts from the middle of the screen, which is at (960, 540), so the projected pixel
    // has to be shifted.
    const Vector2 pixel = eye->WorldToScreen({1, 2, -5}).XY();
    const Vector2 place = pixel - Vector2{960, 540};
    EXPECT_GT(place.x, 100);
    Click(place);
    EXPECT_EQ(Take(), Heard{"bubble"});
    // The bubble is about 100 pixels wide, so its edge is some 50 pixels from its middle and this
    // click misses it.
    Click(place + Vector2{100, 0});
    EXPECT_TRUE(Take().empty());
    // The first click on the door hides the gym, the second shows it again. The handler still runs
    // while its owner, the bubble, is hidden along with the gym.
    AddTouchable("door", {-500, 0, 50, 50})->onClick += {bubble, [=] { gym->SetActive(!gym->ActiveSelf()); }};
    Click({-480, 20});
    world.Run(0.5);
    Click({-480, 20});
    Take();
    Click(place);
    EXPECT_EQ(Take(), Heard{"bubble"}) << "it has just appeared, but far away from the last click";
    AddTouchable("popup", {place.x - 200, place.y - 200, 400, 400});
    // The popup appears right where the last click was, so it has to be visible for a while before
    // it accepts one.
    world.Run(0.5);
    Click(place);
    EXPECT_EQ(Take(), (Heard{"popup press", "popup release", "popup click"}));
}

TEST_F(PointersTest, TwoFingersPressTwoButtonsOnlyWithMultiTouch) {
    AddTouchable("a", {-300, -50, 200, 100});
    AddTouchable("b", {100, -50, 200, 100});
    // The second finger comes later and leaves first, so its whole click lies between the press
    // and the release of the first.
    const auto touchBoth = [&] {
        Devices().BeginTouch(1, At({-200, 0}));
        world.Step(0.02);
        Devices().BeginTouch(2, At({200, 0}));
        world.Step(0.02);
        Devices().EndTouch(2);
        world.Step(0.02);
        Devices().EndTouch(1);
        world.Step(0.02);
    };
    touchBoth();
    EXPECT_EQ(Take(), (Heard{"a press", "b press", "b release", "b click", "a release", "a click"}));
    // Switching it off doesn't work at once: the flag is still set right afterwards, and only
    // after the following step is the second finger ignored.
    VekInput::SetMultiTouchEnabled(true);
    VekInput::SetMultiTouchEnabled(false);
    EXPECT_TRUE(Pointers::Get().allowMultiTouch);
    world.Step(1);
    touchBoth();
    EXPECT_EQ(Take(), (Heard{"a press", "a release", "a click"}));
}

TEST_F(PointersTest, WaitingButtonClicksAfterItsReleaseAnimation) {
    auto* button = AddTouchable<Button>("go", {-100, -50, 200, 100});
    button->waitsForRelease = true;
    button->pressDuration = 0.1F;
    button->releaseDuration = 0.2F;
    Press({0, 0});
    // Twice the press duration, so the button has certainly reached its pressed size.
    world.Run(0.2);
    EXPECT_NEAR(button->Object().LocalScale().x, button->pressedScale, 1e-4);
    Devices().Release(MouseButton::Left);
    world.Step(0.1);
    EXPECT_EQ(Take(), (Heard{"go press", "go release"}));
    // 0.15 of the 0.2 seconds have passed, so there is no click yet. The next step makes it 0.21,
    // which raises the click and restores the full size.
    world.Step(0.05);
    EXPECT_TRUE(Take().empty());
    world.Step(0.06);
    EXPECT_EQ(Take(), Heard{"go click"});
    EXPECT_EQ(button->Object().LocalScale().x, 1);

    button->SetInteractable(false);
    Click({0, 0});
    world.Run(1);
    EXPECT_TRUE(Take().empty());
    // A disabled button takes no press and fades to its own alpha instead.
    EXPECT_NEAR(button->GetComponent<Widget>()->FinalAlpha(), button->disabledAlpha, 1e-4);
}

// A button that was disabled during its fade-in stayed invisible after it was enabled again.
TEST_F(PointersTest, AButtonThatWasShutWhileItFadedInIsSeenAgain) {
    auto* button = AddTouchable<Button>("go", {-100, -50, 200, 100});
    const Widget& widget = *button->GetComponent<Widget>();
    auto& appear = *button->Object().AddComponent<TweenAlpha>();
    appear.from = 0;
    appear.duration = 0.3F;
    appear.SetAndApply(0);
    appear.PlayForward();
    // The button is disabled while its alpha is still 0. It must not take this 0 for its normal
    // look, or enabling it would bring back an invisible button.
    button->SetInteractable(false);
    // Outlasts the fade of 0.3 seconds, which must not overrule the disabled look.
    world.Run(0.5);
    EXPECT_NEAR(widget.FinalAlpha(), button->disabledAlpha, 1e-4);
    button->SetInteractable(true);
    EXPECT_EQ(widget.FinalAlpha(), 1);
}

TEST_F(PointersTest, ExcludedNotificationsAreNotSent) {
    AddTouchable("a", {-100, -50, 200, 100});
    Pointers::Get().ExcludeFromNotification("OnClick");
    Pointers::Get().ExcludeFromNotification("OnPress");
    Click({0, 0});
    // Excluding "OnPress" silences the release as well as the press.
    EXPECT_TRUE(Take().empty());
    Pointers::Get().ClearExcludingNotification();
    Click({0, 0});
    // The unreported click still counts as the first of a double click, hence four entries rather
    // than three.
    EXPECT_EQ(Take().size(), 4U);
}

TEST_F(PointersTest, KeysSelectInReadingOrderAndPress) {
    AddTouchable<Button>("one", {-300, 100, 200, 80});
    AddTouchable<Button>("two", {100, 100, 200, 80});
    AddTouchable<Button>("three", {100, -100, 200, 80});
    const auto tap = [&](Key key) {
        Devices().Press(key);
        world.Step(0.02);
        Devices().Release(key);
        world.Step(0.02);
    };
    // Nothing is selected yet, so any arrow key would have to start somewhere; it starts with the
    // first button in reading order.
    tap(Key::Down);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "one");
    tap(Key::Tab);
    EXPECT_TRUE(Pointers::Get().ShowsSelection());
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "two");
    tap(Key::Down);
    tap(Key::Enter);
    // Enter raises the click alone, without press and release.
    EXPECT_EQ(Take(), Heard{"three click"});
    tap(Key::Left);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "one");
    AddTouchable<Button>("four", {-340, -300, 200, 80});
    // A child of "one", so the arrow to the right finds it before "two", which is a separate
    // button further on.
    AddTouchable<Button>("inner", {60, -30, 30, 60}, root->Find("one"));
    tap(Key::Left);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "one") << "the fourth is below it";
    tap(Key::Right);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "inner") << "a row's own button";
    // Disabled buttons are skipped: after "inner" comes "three".
    root->Find("two")->GetComponent<Button>()->SetEnabled(false);
    tap(Key::Tab);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "three");
    // This hits "three". The mouse hides the mark of the selection, but the next Tab goes on from
    // the clicked button.
    Click({200, -60});
    EXPECT_FALSE(Pointers::Get().ShowsSelection());
    tap(Key::Tab);
    EXPECT_EQ(Pointers::Get().SelectedObject()->Name(), "four") << "after the clicked one";
}

TEST_F(PointersTest, ArrowKeysStayInTheRowAndAvoidScrollBars) {
    // Returns the name of what is selected afterwards, or an empty string if nothing is.
    const auto press = [&](Key key) {
        Devices().Press(key);
        world.Step(0.02);
        // Also lets go of Shift, so that it affects only the first press below.
        Devices().ReleaseAll();
        world.Step(0.02);
        const SceneObject* const selected = Pointers::Get().SelectedObject();
        return selected ? selected->Name() : "";
    };
    auto* bar = Add<Sprite>("bar");
    bar->SetRect({420, -200, 20, 380});
    bar->Object().AddComponent<Slider>()->direction = BarDirection::TopToBottom;
    AddTouchable<Button>("age", {-260, 10, 460, 30});
    AddTouchable<Button>("no", {-320, -60, 300, 56});
    AddTouchable<Button>("yes", {20, -60, 300, 56});
    Devices().Press(Key::Shift);
    EXPECT_EQ(press(Key::Tab), "yes") << "the last one";
    EXPECT_EQ(press(Key::Left), "no");
    // "age" is the closer one, yet it lies in the row above; the arrow stays in its own row.
    EXPECT_EQ(press(Key::Right), "yes") << "the slider above is nearer";
    EXPECT_EQ(press(Key::Right), "yes") << "the scroll bar would keep the keys";
    AddTouchable<Button>("cross", {400, 200, 60, 60});
    Pointers::Get().SetSelectedObject(root->Find("cross"));
    // The scroll bar lies directly below "cross", but the arrow passes it over for a button
    // further to the left.
    EXPECT_EQ(press(Key::Down), "yes");
}

TEST_F(PointersTest, AQuickSecondEnterNeitherBuysAgainNorReachesWhatTheFirstUncovers) {
    auto* shelf = AddTouchable<Button>("shelf", {-300, -50, 200, 100});
    auto* thanks = AddTouchable<Button>("thanks", {100, -50, 200, 100});
    shelf->onClick += {shelf, [] { Process::Get<Clicks>().countsOnce = true; }};
    // The first Enter closes "thanks" and selects the shelf, which the second Enter would press.
    thanks->onClick += {thanks, [&] {
                            thanks->Object().SetActive(false);
                            Pointers::Get().SetSelectedObject(&shelf->Object());
                        }};
    // The two presses are a tenth of a second apart. The wait at the end makes the next call's
    // first press count as a new one.
    const auto tapTwice = [&](const Button& button) {
        Pointers::Get().SetSelectedObject(&button.Object());
        for (int i = 0; i < 2; ++i) {
            Devices().Press(Key::Enter);
            world.Step(0.05);
            Devices().Release(Key::Enter);
            world.Step(0.05);
        }
        world.Run(0.5);
        return Take();
    };
    EXPECT_EQ(tapTwice(*shelf), Heard{"shelf click"});
    EXPECT_EQ(tapTwice(*thanks), Heard{"thanks click"});
    EXPECT_EQ(tapTwice(*shelf), Heard{"shelf click"}) << "a later press buys more";
}

TEST_F(PointersTest, SliderFollowsThePointerInSteps) {
    auto* track = Add<Sprite>("track");
    track->SetRect({-100, -10, 200, 20});
    auto* slider = track->Object().AddComponent<Slider>();
    slider->background = track;
    // Eleven steps include both ends, so the values are 0, 0.1 and so on up to 1.
    slider->numberOfSteps = 11;
    std::vector<float> values;
    slider->onChange += {slider, [&] { values.push_back(slider->Value()); }};
    world.Step(0.02);
    EXPECT_EQ(values, std::vector<float>{0}); // raised once at the start
    // The pointer ends at (63 + 100) / 200 = 0.815 of the track, which is rounded to 0.8. That it
    // has left the track's height doesn't matter once the slider is held.
    Drag({-60, 0}, {63, 40}, 4);
    EXPECT_NEAR(slider->Value(), 0.8F, 1e-5);
    Release();
    // Far beyond the end, the value stops at 1.
    Drag({-60, 0}, {400, 0}, 4);
    EXPECT_EQ(slider->Value(), 1);
    Release();
    // 1.333 is rounded to the nearest step, but not limited to 1.
    slider->SetValueSilently(4.F / 3);
    EXPECT_NEAR(slider->Value(), 1.3F, 1e-5);
}

TEST_F(PointersTest, TheHandleOfASliderIsInPlaceInTheFirstPicture) {
    auto* frame = Add<Widget>("frame");
    frame->SetRect({-100, -10, 400, 20});
    auto* track = Add<Widget>("track", &frame->Object());
    // The frame reaches from -100 to 300, so with 20 off each side the track spans -80 to 280.
    track->AnchorTo(&frame->Object(), 20, 0, -20, 0);
    auto* slider = frame->Object().AddComponent<Slider>();
    slider->background = track;
    slider->thumb = SceneObject::Make("thumb", &frame->Object());
    slider->SetValue(1);
    // A single step has to lay out the track before it places the thumb. In the other order the
    // thumb would be off until the next picture.
    world.Step(0.02);
    EXPECT_NEAR(slider->thumb->Position().x, 280, 0.5);
}

TEST_F(PointersTest, FirstFingerCountsAsTheMouse) {
    Input& devices = Process::Get<Input>();
    // Steps once and reads the three states of the left button: just pressed, held and just
    // released.
    const auto told = [this] {
        world.Step(0.02);
        return std::tuple(VekInput::GetMouseButtonDown(0), VekInput::GetMouseButton(0), VekInput::GetMouseButtonUp(0));
    };
    devices.MoveMouse({5, 5});
    devices.BeginTouch(7, {100, 50}, 1);
    EXPECT_EQ(told(), std::tuple(true, true, false));
    // The second finger brings no new press, and the position goes on following finger 7.
    devices.BeginTouch(8, {300, 50}, 1);
    devices.MoveTouch(7, {120, 50});
    EXPECT_EQ(told(), std::tuple(false, true, false));
    EXPECT_EQ(VekInput::mousePosition(), Vector2(120, 50));
    devices.EndTouch(8);
    devices.EndTouch(7);
    EXPECT_EQ(told(), std::tuple(false, false, true));
    EXPECT_EQ(told(), std::tuple(false, false, false));
    // With no finger left, the position is that of the real mouse again.
    EXPECT_EQ(VekInput::mousePosition(), Vector2(5, 5));
}

struct SimulationTest : PointersTest {
    std::vector<std::string> phases;
    // Hides no base method: it steps the world and then notes the phase and rounded x of touch 5,
    // the number under which simulated touches appear, or "none".
    void Step(double seconds) {
        world.Step(seconds);
        const auto touch = VekInput::GetTouch(5);
        phases.push_back(touch ? Enumeration::Name(touch->phase) + " " + std::to_string(std::lround(touch->position.x))
                               : "none");
    }
};

TEST_F(SimulationTest, SimulatedTouchesLastTheirTimeAndReachWidgets) {
    AddTouchable("a", {-100, -50, 200, 100});
    VekInput::SimulateTouch(At({0, 0}), 3, 0.1F, 0);
    EXPECT_TRUE(VekInput::isSimulating());
    // The touch exists at once, before the world takes a step.
    EXPECT_EQ(VekInput::touchCount(), 1);
    EXPECT_EQ(VekInput::touches().front().phase, TouchPhase::Began);
    for (int i = 0; i < 11; ++i)
        Step(0.02);
    // The fifth step completes the 0.1 seconds, and the touch then stays listed as ended for as
    // long again. The widget hears just one release all the same.
    EXPECT_EQ(phases, (Heard{"Began 960", "Moved 960", "Moved 960", "Moved 960", "Ended 960", "Ended 960", "Ended 960",
                             "Ended 960", "Ended 960", "none", "none"}));
    EXPECT_EQ(Take(), (Heard{"a press", "a release", "a click"}));
}

TEST_F(SimulationTest, SimulatedDragsRunOneAfterAnother) {
    VekInput::SimulateDrag({100, 0}, {200, 0}, 1, 0.2F, 1);
    VekInput::SimulateDrag({500, 0}, {600, 0}, 1, 0.1F, 0);
    EXPECT_EQ(Log::GetAllLogs().back()->message, "Waiting for previous touch simulation completed");
    Step(0.9);
    Step(0.2);
    Step(0.1);
    Step(0.05);
    Step(0.05);
    Step(0.1);
    // The first drag rests for a second, so after 1.1 seconds it is halfway through its 0.2
    // seconds of movement, at 150. It ends at 1.2 without moving on to 200 and lingers until 1.3,
    // when the second drag begins.
    EXPECT_EQ(phases, (Heard{"Began 100", "Moved 150", "Ended 150", "Ended 150", "Began 500", "Moved 600"}));
}

struct GesturesTest : PointersTest {
    GesturesTest() {
        auto* gestures = SceneObject::Make("gestures")->AddComponent<TouchInput>();
        const auto hear = [&](Event<Vector2, GestureType>& event, const char* what) {
            event += {gestures, [this, what](Vector2, GestureType gesture) {
                          // The parentheses matter: without them two character pointers would be
                          // added, which doesn't compile.
                          heard.push_back(what + (" " + Enumeration::Name(gesture)));
                      }};
        };
        hear(gestures->OnTouchBegin, "begin");
        hear(gestures->OnTouchMove, "move");
        hear(gestures->OnTouchEnd, "end");
    }
};

TEST_F(GesturesTest, BeginAfterTwentyPixels) {
    Press({0, 0});
    // Exactly 20 pixels is not enough; the gesture begins beyond that. The movement that begins it
    // isn't reported as a move as well.
    MoveMouse({20, 0});
    EXPECT_TRUE(Take().empty());
    MoveMouse({20.01F, 0});
    MoveMouse({40, 0});
    Release();
    EXPECT_EQ(Take(), (Heard{"begin Swipe", "move Swipe", "end Swipe"}));
    Press({0, 0});
    // Equal distances in both directions count as a scroll, not a swipe.
    MoveMouse({30, 30});
    EXPECT_EQ(Take(), Heard{"begin Scroll"});
}

TEST_F(GesturesTest, SwipeEndsWhenTheWindowLosesTheFinger) {
    Devices().BeginTouch(1, {100, 100});
    world.Step(0.02);
    Devices().MoveTouch(1, {200, 100});
    world.Step(0.02);
    // No finger is lifted one by one here, yet a gesture that has begun must still get its end.
    Devices().ReleaseAll();
    world.Step(0.02);
    EXPECT_EQ(Take(), (Heard{"begin Swipe", "end Swipe"}));
}

TEST_F(GesturesTest, IgnoresAdditionalFingersWithoutMultiTouch) {
    Pointers::Get().allowMultiTouch = false;
    const auto move = [this](std::int64_t finger, Vector2 place) {
        Devices().MoveTouch(finger, place);
        world.Step(0.02);
    };
    Devices().BeginTouch(1, {100, 100});
    world.Step(0.02);
    Devices().BeginTouch(2, {900, 100});
    world.Step(0.02);
    // 200 pixels would be plenty for a gesture, but this finger came down while another was held.
    move(2, {700, 100});
    EXPECT_TRUE(Take().empty());
    move(1, {200, 100});
    Devices().EndTouch(1);
    world.Step(0.02);
    EXPECT_EQ(Take(), (Heard{"begin Swipe", "end Swipe"}));
    move(2, {300, 100});
    EXPECT_TRUE(Take().empty()) << "the second finger stays ignored";
    EXPECT_FALSE(VekInput::GetMouseButton(0));
    // Finger 2 is still down, but as it is ignored, a new finger counts as the first again.
    Devices().BeginTouch(3, {100, 100});
    world.Step(0.02);
    move(3, {100, 200});
    EXPECT_EQ(Take(), Heard{"begin Scroll"});

    Pointers::Get().allowMultiTouch = true;
    Devices().BeginTouch(4, {500, 100});
    world.Step(0.02);
    // Three fingers are down by now; finger 2 remains ignored even though several are allowed
    // again.
    EXPECT_EQ(VekInput::touchCount(), 2) << "both fingers count";
}

TEST_F(PointersTest, BackEventIsRaisedWhenTheKeyIsReleased) {
    VekInput::Initialize();
    VekInput::OnBackPressed() += {camera, [this] { heard.emplace_back("back"); }};
    Devices().Press(Key::Escape);
    world.Step(0.02);
    // Holding the key down is not enough; the event comes with its release.
    EXPECT_TRUE(Take().empty());
    Devices().Release(Key::Escape);
    world.Step(0.02);
    EXPECT_EQ(Take(), Heard{"back"});
}

}
}
