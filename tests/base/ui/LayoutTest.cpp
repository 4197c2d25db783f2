#include "support/UiFixture.h"

#include "base/core/Culture.h"
#include "base/ui/Column.h"
#include "base/ui/Grid.h"
#include "base/ui/Panel.h"
#include "base/ui/Row.h"

namespace tolvex::ui {
namespace {

using LayoutTest = UiTest;

Rect RectIn(const Area& area, const SceneObject& space) {
    const auto corners = area.WorldCorners();
    const Vector3 low = space.ToLocal(corners[0]);
    const Vector3 high = space.ToLocal(corners[2]);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

TEST_F(LayoutTest, AnchorsFollowTheScreenAndOtherWidgets) {
    auto* bar = Add<Widget>("bar");
    bar->SetSize({100, 80});
    bar->AnchorTo(root, 20, 20, -20, -980);
    auto* badge = Add<Widget>("badge");
    badge->SetSize({40, 40});
    badge->SetAnchor(Side::Left, {&bar->Object(), 1, -30});
    badge->SetAnchor(Side::Bottom, {&bar->Object(), 1, -10});
    world.Step(0);
    EXPECT_EQ(RectIn(*bar, *root), (Rect{-940, -520, 1880, 80}));
    EXPECT_EQ(RectIn(*badge, *root), (Rect{910, -450, 40, 40}));

    Application::Get().SetScreen({1024, 768});
    world.Step(0);
    EXPECT_EQ(bar->Width(), 1400);
    EXPECT_EQ(RectIn(*badge, *root).x, 670);
}

TEST_F(LayoutTest, ColumnsAndRowsShareTheirSpaceAndFollowChanges) {
    auto* column = Add<Column>("column");
    column->SetSize({400, 300});
    column->gap = 10;
    column->padding = {20, 10};
    auto* title = Add<Widget>("title", &column->Object());
    title->SetSize({1, 50});
    auto* row = Add<Row>("row", &column->Object());
    row->grow = 1;
    auto* icon = Add<Widget>("icon", &row->Object());
    icon->SetSize({60, 60});
    auto* text = Add<Widget>("text", &row->Object());
    text->SetSize({10, 30});
    text->grow = 1;
    world.Step(0);
    EXPECT_EQ(RectIn(*title, column->Object()), (Rect{-180, 90, 360, 50}));
    EXPECT_EQ(RectIn(*row, column->Object()), (Rect{-180, -140, 360, 220}));
    EXPECT_EQ(RectIn(*icon, row->Object()), (Rect{-180, -30, 60, 60}));
    EXPECT_EQ(RectIn(*text, row->Object()), (Rect{-120, -15, 300, 30}));

    title->SetHeight(80);
    icon->Object().SetActive(false);
    world.Step(0);
    EXPECT_EQ(row->Height(), 190);
    EXPECT_EQ(text->Width(), 360);
}

TEST_F(LayoutTest, GrowingChildrenShrinkIfThereIsTooLittleSpace) {
    auto* column = Add<Column>("column");
    column->SetSize({400, 300});
    auto* picture = Add<Widget>("picture", &column->Object());
    picture->SetSize({400, 250});
    picture->grow = 1;
    auto* text = Add<Widget>("text", &column->Object());
    text->SetSize({400, 120});
    world.Step(0);
    EXPECT_EQ(picture->Height(), 180);
    EXPECT_EQ(RectIn(*text, column->Object()).y, -150);
}

TEST_F(LayoutTest, RowsFollowTheReadingDirectionUnlessTheyKeepTheirSides) {
    auto* row = Add<Row>("row");
    row->SetSize({400, 100});
    row->padding = {20, 0};
    row->gap = 10;
    auto* face = Add<Widget>("face", &row->Object());
    face->SetSize({60, 60});
    auto* texts = Add<Column>("texts", &row->Object());
    texts->grow = 1;
    texts->align = StackAlign::Start;
    auto* name = Add<Widget>("name", &texts->Object());
    name->SetSize({100, 30});
    auto* badge = Add<Widget>("badge", &row->Object());
    badge->SetSize({20, 20});
    badge->SetAnchor(Side::Right, {&row->Object(), 1, 5});
    world.Step(0);
    EXPECT_EQ(RectIn(*badge, row->Object()).x, 185);
    EXPECT_EQ(RectIn(*face, row->Object()).x, -180);
    EXPECT_EQ(RectIn(*name, row->Object()).x, -110);

    Culture::SetCurrent(*Culture::Find("ar-EG"));
    world.Step(0);
    EXPECT_EQ(RectIn(*face, row->Object()).x, 120);
    EXPECT_EQ(RectIn(*badge, row->Object()).x, -205);
    EXPECT_EQ(RectIn(*name, row->Object()).x, 10);
    row->keepsSides = true;
    world.Step(0);
    EXPECT_EQ(RectIn(*face, row->Object()).x, -180);
}

TEST_F(LayoutTest, PortraitWindowsAreHigherInsteadOfNarrower) {
    auto* page = Add<Widget>("page");
    page->AnchorTo(root, 0, 0, 0, 0);
    for (const auto& [window, units] : {std::pair{Vector2{900, 1200}, Vector2{1440, 1920}},
                                        {{1024, 768}, {1440, 1080}},
                                        {{2400, 1080}, {2400, 1080}}}) {
        Application::Get().SetScreen(window);
        world.Step(0);
        EXPECT_EQ(page->Size(), units);
    }
}

TEST_F(LayoutTest, StackWithoutASizeAdaptsToItsContent) {
    auto* card = SceneObject::Make("card", root);
    card->SetActive(false);
    auto* column = card->AddComponent<Column>();
    column->gap = 8;
    for (const char* name : {"a", "b", "c"})
        Add<Widget>(name, card)->SetSize({120, 30});
    card->SetActive(true);
    world.Step(0);
    EXPECT_EQ(column->Size(), (Vector2{120, 106}));
    card->Find("b")->Destroy();
    world.Step(0);
    EXPECT_EQ(column->Size(), (Vector2{120, 68}));
}

TEST_F(LayoutTest, RowsInRowsGetTheSpaceThatTheirNewContentNeeds) {
    auto* outer = Add<Row>("outer");
    outer->SetSize({400, 50});
    auto* amounts = Add<Row>("amounts", &outer->Object());
    auto* amount = Add<Widget>("amount", &amounts->Object());
    amount->SetSize({50, 50});
    world.Step(0);
    amount->Object().SetActive(false);
    amount->SetWidth(150);
    amount->Object().SetActive(true);
    amounts->RepositionLater();
    world.Step(0);
    EXPECT_EQ(amounts->Width(), 150);
}

TEST_F(LayoutTest, GridsKeepFixedCellsOrFillTheirWidth) {
    auto* classic = Add<Grid>("classic");
    classic->cellWidth = 100;
    classic->cellHeight = 50;
    classic->maxPerLine = 2;
    auto* filling = Add<Grid>("filling");
    filling->SetWidth(330);
    filling->cellWidth = 100;
    filling->cellHeight = 60;
    filling->gap = {10, 10};
    for (Grid* grid : {classic, filling})
        for (int i = 0; i < 4; ++i)
            Add<Widget>(std::to_string(i), &grid->Object())->SetSize({20, 20});
    classic->Object().Children()[1]->SetActive(false);
    classic->Reposition();
    filling->Reposition();
    world.Step(0);
    EXPECT_EQ(classic->Object().Children()[3]->LocalPosition(), Vector3(0, -50));
    const auto* second = filling->Object().Children()[1]->GetComponent<Widget>();
    EXPECT_NEAR(second->Width(), 310 / 3.F, 1e-3);
    EXPECT_NEAR(RectIn(*second, filling->Object()).x, 340 / 3.F, 1e-3);
    EXPECT_EQ(filling->Height(), 110);
}

TEST_F(LayoutTest, PanelsDefineTheDrawingOrder) {
    auto* screen = Add<Panel>("screen");
    auto* low = Add<Widget>("low", &screen->Object());
    auto* list = Add<Panel>("list", &screen->Object());
    auto* row = Add<Widget>("row", &list->Object());
    auto* floating = Add<Widget>("floating", &screen->Object());
    auto* raised = Add<Widget>("raised", &screen->Object());
    raised->SetDepth(5);
    Add<Widget>("last", &screen->Object());
    auto* popup = Add<Panel>("popup", &low->Object());
    popup->SetDepth(100);
    auto* message = Add<Widget>("message", &popup->Object());
    world.Step(0);
    const auto names = [] {
        std::string all;
        for (const Widget* widget : Canvas::Get().Widgets())
            all += widget->Object().Name() + " ";
        return all;
    };
    EXPECT_EQ(names(), "low row floating last raised message ");
    EXPECT_GT(message->Rank(), raised->Rank());
    EXPECT_EQ(Panel::HighestDepth(), 100);
    list->SetDepth(1);
    floating->Object().SetIndexInParent(0);
    EXPECT_EQ(names(), "floating low last raised row message ");
    (void)row;
}

TEST_F(LayoutTest, AWidgetThatNeverSettlesDoesNotStopTheGame) {
    struct Growing : Widget {
        int parts = 0;
        void Arrange() override {
            if (++parts < 1000) SceneObject::Make("part", &Object())->AddComponent<Widget>();
        }
    };
    const auto* const growing = Add<Growing>("growing");
    world.Step(0);
    EXPECT_LT(growing->parts, 50);
}

}
}
