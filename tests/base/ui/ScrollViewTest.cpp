/*
 * Drives a scrolling list with simulated pointer, wheel and keys and checks where its content ends
 * up. A test calls Fill first, which builds the view and its row or column of items, then gives
 * input or calls the view and lets the world step or run before it reads Offset(). Expected
 * offsets follow from view length minus content length: ten rows of 100 in a height of 300 end at
 * 300 - 1000 = -700. Drag leaves the pointer pressed until Release, which is why dragging is
 * checked between the two.
 */
#include "support/UiFixture.h"

#include "base/ui/Button.h"
#include "base/ui/ChildCentering.h"
#include "base/ui/Column.h"
#include "base/ui/Row.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Slider.h"

namespace tolvex::ui {
namespace {

// The frame and its panel exist from the start, but scroll and content stay null until Fill has
// run, so Offset() and AddItem() must not be used before it.
struct ScrollViewTest : UiTest {
    SceneObject* frame = SceneObject::Make("list", root);
    Panel* panel = frame->AddComponent<Panel>();
    ScrollView* scroll = nullptr;
    Stack* content = nullptr;

    // Pages or rows of 100 units in a view of 500 x 300.
    void Fill(ScrollMovement movement, int count) {
        panel->SetSize({500, 300});
        panel->clipping = Clipping::Hard;
        scroll = frame->AddComponent<ScrollView>();
        scroll->movement = movement;
        // Pointers to Row and Column have no common type for the conditional operator, so one side
        // is cast to their base and the other follows.
        content = movement == ScrollMovement::Horizontal ? static_cast<Stack*>(Add<Row>("content", frame))
                                                         : Add<Column>("content", frame);
        content->SetPivot(Pivot::Center);
        for (int i = 0; i < count; ++i)
            AddItem(i);
        // Items get their places in a step, so a test that adds or removes some later also steps
        // before it reads Offset().
        world.Step(0.02);
    }
    // An item spans the view across the scrolling direction and takes 100 units along it.
    SceneObject* AddItem(int i) {
        auto* item = Add<Widget>("item" + std::to_string(i), &content->Object());
        item->SetSize(scroll->movement == ScrollMovement::Horizontal ? Vector2{100, 300} : Vector2{500, 100});
        return &item->Object();
    }
    // The content's offset from the view's upper left corner.
    Vector2 Offset() {
        // Content that has scrolled down or right gives negative values: with ten rows at their
        // end the tops are at 150 and 850, so y is 150 - 850 = -700. A positive y is a gap above
        // the first row.
        const Rect bounds = scroll->Bounds();
        const Rect view = panel->LocalRect();
        return {bounds.x - view.x, view.Top() - bounds.Top()};
    }
};

TEST_F(ScrollViewTest, StartsAtTheTopAndStaysWhereItIsDragged) {
    Fill(ScrollMovement::Vertical, 10);
    EXPECT_EQ(Offset(), (Vector2{0, 0}));
    auto* button = content->Object().Children()[1]->AddComponent<Button>();
    int clicks = 0;
    button->onClick += {button, [&] { ++clicks; }};
    // The view's middle lies in the second row, which spans 50 to -50, so this click reaches the
    // button.
    Click({0, 0});
    EXPECT_EQ(clicks, 1);
    // Without momentum and smoothing the content stops where the pointer lets go, so the distance
    // can be measured.
    scroll->momentumAmount = 0;
    scroll->smoothDragStart = false;
    Drag({0, 0}, {30, 120}, 12);
    EXPECT_TRUE(scroll->IsDragging());
    EXPECT_FALSE(button->IsPressed());
    Release();
    world.Run(1);
    // The first part of a drag only decides which component gets it.
    EXPECT_NEAR(Offset().y, -110, 11);
    EXPECT_EQ(clicks, 1);
    // The drag moves the content inside the panel, whose own corner stays half of 500 x 300 away
    // from the middle.
    EXPECT_EQ(panel->WorldCorners()[0], Vector3(-250, -150));
}

TEST_F(ScrollViewTest, NewContentStartsAtTheTop) {
    Fill(ScrollMovement::Vertical, 10);
    // Starts from the end, so that the offset of 0 below has to come from the reset carried out in
    // the next step.
    scroll->SetDragAmount(0, 1);
    for (int i = 10; i < 30; ++i)
        AddItem(i);
    scroll->ResetPositionLater();
    world.Step(0.02);
    EXPECT_EQ(Offset(), (Vector2{0, 0}));
}

TEST_F(ScrollViewTest, ContinuesWithMomentumAndSpringsBackAtTheEnds) {
    Fill(ScrollMovement::Vertical, 20);
    int stopped = 0;
    scroll->onStoppedMoving += {scroll, [&] { ++stopped; }};
    Drag({0, -100}, {0, 100}, 5);
    const float released = Offset().y;
    Release();
    world.Run(3);
    // The content goes on by more than 50 units after the release; its end at 300 - 2000 = -1700
    // leaves room for that.
    EXPECT_LT(Offset().y, released - 50);
    EXPECT_EQ(stopped, 1);

    scroll->ResetPosition();
    Drag({0, 100}, {0, -100}, 10);
    const float pulled = Offset().y;
    // Pulling down at the top opens a gap above the first row, hence the positive offset.
    EXPECT_GT(pulled, 20);
    EXPECT_LT(pulled, 120); // less than the drag
    Release();
    world.Run(2);
    EXPECT_NEAR(Offset().y, 0, 1);
    EXPECT_EQ(stopped, 2);
}

TEST_F(ScrollViewTest, ScrollsToAnElementWithoutAGapAtTheEnds) {
    Fill(ScrollMovement::Vertical, 10);
    int arrived = 0;
    // A row is brought to the middle of the view as far as the ends allow. The middle of row 4 is
    // at 450, so the offset is 150 - 450 = -300. Row 9 would need -800 but stops at -700, and row
    // 0 would need +100 but stops at 0.
    for (const auto& [row, offset] : {std::pair{4, -300.F}, {9, -700.F}, {0, 0.F}}) {
        scroll->ScrollTo(*content->Object().Children()[static_cast<std::size_t>(row)]->GetComponent<Area>(),
                         ScrollView::Way::Glide, {scroll, [&] { ++arrived; }});
        world.Run(1.5);
        EXPECT_NEAR(Offset().y, offset, 1) << row;
    }
    EXPECT_EQ(arrived, 3);
    // The jump must cancel the reset that is still waiting, or the step would take the content
    // back to 0 instead of leaving it at 150 - 550 = -400.
    scroll->ResetPositionLater();
    scroll->ScrollTo(*content->Object().Children()[5]->GetComponent<Area>(), ScrollView::Way::Jump);
    world.Step(0.02);
    EXPECT_NEAR(Offset().y, -400, 1) << "a reset must not follow";
}

TEST_F(ScrollViewTest, FittingContentStaysFixedAndRemovedRowsMoveItBack) {
    Fill(ScrollMovement::Vertical, 2);
    std::vector<bool> told;
    scroll->OnShouldMoveChanged += {scroll, [&](bool moves) { told.push_back(moves); }};
    // Two rows take 200 of the 300 units, so neither the drag nor the calls below may move them.
    Drag({0, 0}, {0, 100});
    Release();
    world.Run(1);
    EXPECT_EQ(Offset().y, 0);
    scroll->MoveRelative({0, -30});
    scroll->ScrollTo(*content->Object().Children()[1]->GetComponent<Area>());
    EXPECT_EQ(Offset().y, 0) << "content that fits can't scroll";
    for (int i = 2; i < 10; ++i)
        AddItem(i);
    world.Step(0.02);
    ASSERT_FALSE(told.empty());
    EXPECT_TRUE(told.back());
    scroll->SetDragAmount(0, 1);
    EXPECT_NEAR(Offset().y, -700, 0.5);
    // The loop needs Destroy to take the object out of Children() at once. Five rows leave 500 -
    // 300 = 200 to scroll, so the offset of -700 has to move back to -200.
    while (content->Object().Children().size() > 5)
        content->Object().Children().back()->Destroy();
    world.Step(0.02);
    EXPECT_NEAR(Offset().y, -200, 0.5);
}

TEST_F(ScrollViewTest, ReturnsHorizontalPositionsBeyondTheEnds) {
    Fill(ScrollMovement::Horizontal, 10);
    EXPECT_EQ(scroll->GetCurrentScrollPosition(), 0);
    EXPECT_EQ(scroll->GetHorizontalScrollValue(), 0);
    EXPECT_EQ(scroll->CenterOnChild(), nullptr);
    scroll->SetDragAmount(1, 0);
    EXPECT_NEAR(scroll->GetCurrentScrollPosition(), 1, 1e-4);
    scroll->SetDragAmount(0.5F, 0);
    EXPECT_NEAR(scroll->GetCurrentScrollPosition(), 0.5, 1e-4);
    scroll->SetDragAmount(0, 0);
    // Ten items overflow the width by 1000 - 500 = 500, so 50 units before the start are -50 / 500
    // = -0.1. The position isn't clamped to 0.
    scroll->MoveRelative({50, 0});
    EXPECT_NEAR(scroll->GetCurrentScrollPosition(), -0.1, 1e-4);

    while (!content->Object().Children().empty())
        content->Object().Children().back()->Destroy();
    content->Object().Destroy();
    // Without content there are no bounds to compute a position from, so the stored value is what
    // comes back.
    scroll->currentScrollPos = 0.25F;
    world.Step(0.02);
    EXPECT_EQ(scroll->GetCurrentScrollPosition(), 0.25F);
}

TEST_F(ScrollViewTest, ScrollBarsAndTheWheelMoveIt) {
    Fill(ScrollMovement::Vertical, 13);
    auto* bar = Add<Widget>("bar");
    bar->SetRect({260, -150, 10, 300});
    auto* slider = bar->Object().AddComponent<Slider>();
    slider->direction = BarDirection::TopToBottom;
    scroll->verticalScrollBar = slider;
    slider->onChange += {scroll, [&] {}};
    MoveMouse({0, 0});
    Devices().TurnWheel({0, -2});
    world.Step(0.02);
    world.Step(0.02);
    // Thirteen rows overflow by 1300 - 300 = 1000, so an offset of -180 is 0.18 on the bar.
    EXPECT_NEAR(Offset().y, -180, 0.5);
    EXPECT_NEAR(slider->Value(), 0.18, 1e-3);
}

TEST_F(ScrollViewTest, StopsOnAPage) {
    Fill(ScrollMovement::Horizontal, 0);
    auto* centering = content->Object().AddComponent<ChildCentering>();
    centering->nextPageThreshold = 50;
    scroll->momentumAmount = 0;
    std::vector<std::string> centered;
    centering->onCenter += {centering, [&](SceneObject* page) { centered.push_back(page ? page->Name() : "none"); }};
    // Pages as wide as the view put item1 at an offset of -500.
    for (int i = 0; i < 3; ++i)
        AddItem(i)->GetComponent<Widget>()->SetWidth(500);
    world.Step(0.02);
    scroll->ResetPosition();
    EXPECT_EQ(scroll->CenterOnChild(), centering);
    centering->CenterOn(*content->Object().Children()[0]);
    world.Run(2);
    // 80 units to the left pass the threshold of 50 and turn to the next page. The 40 units of the
    // second drag fall short of it, so the same page returns.
    Drag({100, 0}, {20, 0});
    Release();
    world.Run(2);
    EXPECT_NEAR(Offset().x, -500, 1);
    Drag({0, 0}, {40, 0});
    Release();
    world.Run(2);
    EXPECT_NEAR(Offset().x, -500, 1);
    // The null page reported with a drag gives the "none" before the page that is centered next.
    EXPECT_EQ(centered, (std::vector<std::string>{"item0", "none", "item1", "none", "item1"}));
}

TEST_F(ScrollViewTest, KeysBringTheNeighboursIntoViewButLeaveAPageInItsPlace) {
    Fill(ScrollMovement::Horizontal, 10);
    for (SceneObject* item : content->Object().Children())
        item->AddComponent<Button>();
    const auto pressTab = [this] {
        Devices().Press(Key::Tab);
        Devices().Release(Key::Tab);
        world.Run(2);
    };
    for (int i = 0; i < 5; ++i)
        pressTab();
    // At -200 the view shows the content from 200 to 700, which puts item4 in its middle.
    EXPECT_NEAR(Offset().x, -200, 1);
    // With centering on the content, moving the selection must no longer scroll.
    content->Object().AddComponent<ChildCentering>();
    pressTab();
    EXPECT_NEAR(Offset().x, -200, 1);
}

TEST_F(ScrollViewTest, NestedListOnlyScrollsInItsOwnDirection) {
    Fill(ScrollMovement::Horizontal, 10);
    auto* inner = SceneObject::Make("inner", content->Object().Children()[2]);
    auto* innerPanel = inner->AddComponent<Panel>();
    innerPanel->SetSize({100, 300});
    auto* innerScroll = inner->AddComponent<ScrollView>();
    auto* rows = Add<Column>("rows", inner);
    for (int i = 0; i < 8; ++i)
        Add<Widget>("row", &rows->Object())->SetSize({100, 100});
    world.Step(0.02);
    // The third item lies in the middle of the view, so both drags start on the inner list, where
    // either view could take them. The main direction of the drag decides.
    Drag({0, 0}, {0, 60});
    EXPECT_TRUE(innerScroll->IsDragging());
    EXPECT_FALSE(scroll->IsDragging());
    Release();
    Drag({0, 0}, {-60, 5});
    EXPECT_TRUE(scroll->IsDragging());
    EXPECT_FALSE(innerScroll->IsDragging());
}

}
}
