#include "support/TempFolder.h"
#include "support/UiFixture.h"

#include "base/core/Culture.h"
#include "base/core/Errors.h"
#include "base/engine/Template.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/ScrollView.h"

#include <fstream>

namespace tolvex::ui {
namespace {

struct Guest {
    std::int64_t Id = 0;
    std::string name;
};

struct GuestsResponse {
    std::vector<std::shared_ptr<Guest>> List;
};

class GuestRow : public RowOf<Guest> {
public:
    void Fill(const Guest& guest) override { name->SetText(guest.name); }
    std::string Text() const { return name->Text(); }
    Ref<Label> name;

    DESCRIBED(GuestRow)
};
DESCRIBE(GuestRow, ListRow) {
    FIELDS(name);
}

// Components that the game adds to buttons; the toolkit doesn't know screens or sounds.
struct NavigationScreenElement : Component {
    std::string opens;

    DESCRIBED(NavigationScreenElement)
};
DESCRIBE(NavigationScreenElement, Component) {
    FIELDS(opens);
}

struct InteractionSound {
    std::string clickSound;

    DESCRIBED(InteractionSound)
};
DESCRIBE(InteractionSound) {
    FIELDS(clickSound);
}

struct UIInteractionElement : Component {
    InteractionSound interactionSound;

    DESCRIBED(UIInteractionElement)
};
DESCRIBE(UIInteractionElement, Component) {
    FIELDS(interactionSound);
}

struct GrowsAtStart : Component {
    void Started() override { GetComponent<Area>()->SetHeight(150); }

    DESCRIBED(GrowsAtStart)
};
DESCRIBE(GrowsAtStart, Component) {}

std::vector<Guest> Guests(int from, int to) {
    std::vector<Guest> guests;
    for (int i = from; i < to; ++i)
        guests.push_back({i + 1000, "guest " + std::to_string(i)});
    return guests;
}

// A list of 500 x 600 units with rows of 100 units.
struct ListViewTest : UiTest, Trackable {
    TempFolder folder;
    ListView* list = nullptr;
    std::vector<Page> pages; // open requests

    void Make(const std::string& with = "row: Test/Guest") {
        Write("Guest", "Guest: { is: Column, height: 100, also: { GuestRow: {} }, children: { name: { is: Label } } }");
        Write("Talk", "Talk: { is: Column, also: { GuestRow: {} }, children: { name: { is: Label, width: 400 } } }");
        Write("Guests", "Guests: { use: GUI/Kit/Rows, width: 520, height: 600, with: { " + with + " } }");
        list = Template::Get("Test/Guests")->Make(root)->GetComponent<ListView>();
    }
    void Write(const std::string& name, const std::string& yaml) {
        std::ofstream(folder / (name + ".yaml")) << yaml;
        Resources::Get().Add("Test/" + name, folder / (name + ".yaml"));
    }

    void Load(Page page) { pages.push_back(page); }
    void Answer(int count, std::optional<int> total = {}) {
        const Page page = pages.front();
        pages.erase(pages.begin());
        page.Add(Guests(page.from, page.from + count), total);
        world.Step(0.02);
    }
    void ScrollBy(float units) {
        auto* const view = list->Object().GetComponentInChildren<ScrollView>();
        view->MoveRelative({0, units});
        view->RestrictWithinBounds(true);
        world.Step(0.02);
        world.Step(0.02);
    }
    // The distance of an entry's row from the upper edge of the list; empty if it has no row.
    std::optional<float> At(int index) {
        const ListRow* row = list->RowAt(index);
        if (!row) return std::nullopt;
        return std::round(300 - row->GetComponent<Area>()->WorldCorners()[1].y);
    }
};

TEST_F(ListViewTest, LoadsPagesAndReusesItsRows) {
    Make();
    list->Show({this, &ListViewTest::Load});
    std::vector<std::pair<int, int>> asked;
    int loaded = 0;
    while (!pages.empty() && asked.size() < 10) {
        asked.emplace_back(pages.front().from, pages.front().count);
        const int some = std::min(20, 45 - loaded);
        Answer(some);
        loaded += some;
        for (int steps = 0; pages.empty() && steps < 60; ++steps) {
            ScrollBy(90);
            for (int i = 0; i < list->Count(); ++i)
                if (const auto* row = static_cast<GuestRow*>(list->RowAt(i)))
                    EXPECT_EQ(row->Text(), "guest " + std::to_string(i));
        }
    }
    EXPECT_EQ(asked, (std::vector<std::pair<int, int>>{{0, 20}, {20, 20}, {40, 20}, {45, 20}}));
    EXPECT_EQ(list->Object().GetComponentsInChildren<GuestRow>(Inactive::Include).size(), 8U);
    EXPECT_EQ(At(44), 500);
}

TEST_F(ListViewTest, NewRowsAppearAsTheyStart) {
    Write("Late", "Late: { name: Late, also: { GuestRow: {}, Label: { height: 100 }, TweenAlpha: { from: 0 }, "
                  "GrowsAtStart: {} } }");
    Make("row: Test/Late");
    list->Show(Guests(0, 20));
    world.Step(0.02);
    EXPECT_EQ(list->RowAt(3)->GetComponent<Area>()->Alpha(), 0);
    EXPECT_EQ(At(3), 450);
}

TEST_F(ListViewTest, FastScrollingLeavesNoGaps) {
    Make();
    list->Show(Guests(0, 1000));
    world.Step(0.02);
    for (const float far : {3333.F, 50000.F, -20000.F}) {
        list->Object().GetComponentInChildren<ScrollView>()->MoveRelative({0, far});
        world.Step(0.02);
        float lowest = 0;
        for (const auto& row : list->Rows())
            if (const auto at = At(row->Index()); *at <= lowest) lowest = std::max(lowest, *at + 100);
        EXPECT_GE(lowest, 600) << far;
    }
}

TEST_F(ListViewTest, KeepsItsPositionWhenDataAreReloaded) {
    Make();
    list->Show(Guests(0, 50));
    world.Step(0.02);
    ScrollBy(2030);
    ASSERT_EQ(At(20), -30);

    // The entries before it were removed, including the first visible one.
    list->Show(Guests(10, 50));
    world.Step(0.02);
    EXPECT_EQ(At(10), -30);
    EXPECT_EQ(static_cast<GuestRow*>(list->RowAt(10))->Text(), "guest 20");
    list->Show(Guests(21, 50));
    world.Step(0.02);
    EXPECT_EQ(At(0), 0); // no earlier entries are left
    list->Show(Guests(0, 50));
    world.Step(0.02);
    ScrollBy(2030);
    list->Show(Guests(0, 10));
    world.Step(0.02);
    EXPECT_EQ(At(9), 500);

    list->Clear();
    list->Show(Guests(0, 50));
    world.Step(0.02);
    EXPECT_EQ(At(0), 0);
}

TEST_F(ListViewTest, KeepsOldPagesUntilEnoughNewOnesAreLoaded) {
    Make();
    list->Show({this, &ListViewTest::Load});
    Answer(20);
    ScrollBy(1300);
    Answer(20);
    ScrollBy(700);
    ASSERT_EQ(At(20), 0);

    const Page late(pages.empty() ? Page(40, 20, {}) : pages.front());
    pages.clear();
    list->Show({this, &ListViewTest::Load});
    late.Add(Guests(500, 520));
    EXPECT_EQ(list->Count(), 40);
    Answer(20);
    EXPECT_EQ(list->Count(), 40);
    Answer(20);
    EXPECT_EQ(At(20), 0);
    EXPECT_EQ(static_cast<GuestRow*>(list->RowAt(20))->Text(), "guest 20");
}

TEST_F(ListViewTest, RetriesAFailedPageWhenThePlayerScrollsAgain) {
    Make();
    list->Show({this, &ListViewTest::Load});
    Answer(20);
    ScrollBy(1500);
    ASSERT_EQ(pages.size(), 1U);
    // A page that is destroyed without an answer has failed.
    {
        const auto takes = pages.front().Takes(&GuestsResponse::List);
    }
    pages.clear();
    world.Run(1);
    EXPECT_TRUE(pages.empty());
    EXPECT_FALSE(list->IsLoading());
    ScrollBy(-20);
    ASSERT_EQ(pages.size(), 1U);
    pages.front().Takes (&GuestsResponse::List)({.List = {std::make_shared<Guest>(Guest{7, "late"}), nullptr}});
    EXPECT_EQ(list->Count(), 21);
}

TEST_F(ListViewTest, ShowsLoadingAndErrorsAndCanRetry) {
    Make();
    const auto isShown = [&](const char* name) { return list->Object().FindDeepChild(name)->ActiveInHierarchy(); };
    const auto fail = [&] {
        pages.clear();
        world.Step(0.02);
        world.Step(0.02);
    };
    world.Step(0.02);
    EXPECT_FALSE(isShown("empty")) << "nothing was requested yet";
    list->Show({this, &ListViewTest::Load});
    world.Step(0.02);
    EXPECT_TRUE(isShown("loading"));
    fail();
    EXPECT_FALSE(isShown("loading"));
    EXPECT_TRUE(isShown("failure"));
    EXPECT_FALSE(isShown("empty"));
    EXPECT_TRUE(pages.empty());

    list->Object().FindDeepChild("again")->GetComponent<Button>()->OnClick();
    world.Step(0.02);
    ASSERT_EQ(pages.size(), 1U);
    EXPECT_FALSE(isShown("failure"));
    Answer(20);
    EXPECT_FALSE(isShown("loading"));

    // Loading and retrying the next page is shown below the last entry.
    ScrollBy(5000);
    ASSERT_EQ(pages.size(), 1U);
    const auto top = [&](const char* name) {
        return std::round(300 - list->Object().FindDeepChild(name)->GetComponent<Area>()->WorldCorners()[1].y);
    };
    EXPECT_EQ(top("loading"), *At(19) + 100);
    fail();
    EXPECT_EQ(top("failure"), *At(19) + 100);
    EXPECT_TRUE(isShown("failure"));
}

TEST_F(ListViewTest, PullingDownAndReleasingReloads) {
    Make();
    list->Show(Guests(0, 3));
    int pulls = 0;
    list->WhenPulled({this, [&] { ++pulls; }});
    world.Step(0.02);
    auto* const view = list->Object().GetComponentInChildren<ScrollView>();
    const auto pull = [&](float units) {
        view->Press(true);
        view->OnDragTaken();
        for (int i = 0; i < 20; ++i) {
            view->Drag({0, -units / 20});
            world.Step(0.02);
        }
        view->OnDragLeft();
        view->Press(false);
    };
    pull(200);
    EXPECT_EQ(pulls, 0);
    world.Run(2);
    pull(600);
    EXPECT_EQ(pulls, 1);
    world.Run(2);
    pull(600);
    EXPECT_EQ(pulls, 1);
    world.Run(5);
    EXPECT_EQ(At(0), 0);
    pull(600);
    EXPECT_EQ(pulls, 2);
}

TEST_F(ListViewTest, ChatStartsAtItsEndAndStaysThere) {
    Make("row: Test/Talk, gap: 10, staysAtEnd: true");
    std::vector<Guest> lines = Guests(0, 30);
    for (std::size_t i = 0; i < lines.size(); i += 3)
        lines[i].name = "one\ntwo\nthree";
    const auto gapBelow = [&] { return 300 + list->Rows().back()->GetComponent<Area>()->WorldCorners()[0].y; };
    list->Show(lines);
    world.Step(0.02);
    ASSERT_TRUE(list->RowAt(29));
    EXPECT_NEAR(gapBelow(), 0, 1);
    lines.push_back({1, "new\nand long"});
    list->Show(lines);
    world.Step(0.02);
    ASSERT_TRUE(list->RowAt(30));
    EXPECT_NEAR(gapBelow(), 0, 1);

    EXPECT_TRUE(list->IsAtEnd());

    // The heights of unseen rows are estimates, but nothing jumps when they become visible.
    for (int i = 0; i < 40; ++i) {
        const int index = list->Rows()[2]->Index();
        const float before = *At(index);
        ScrollBy(-20);
        EXPECT_FALSE(list->IsAtEnd());
        ASSERT_TRUE(list->RowAt(index));
        EXPECT_NEAR(*At(index), before + 20, 1);
    }
    const int seen = list->Rows()[2]->Index();
    const float before = *At(seen);
    lines.push_back({2, "not seen"});
    list->Show(lines);
    world.Step(0.02);
    EXPECT_EQ(At(seen), before);
}

TEST_F(ListViewTest, ScrollsToEntriesAndMarksTheSelectedOne) {
    Make();
    list->Show(Guests(0, 50));
    list->Choose(1025);
    struct {
        int index;
        float part;
        float at;
    } const cases[] = {{25, 0, 0}, {25, 0.5F, 250}, {25, 1, 500}, {1, 0.5F, 100}, {49, 0, 500}, {0, 1, 0}};
    for (const auto& [index, part, at] : cases) {
        list->GoTo(index, part);
        world.Step(0.02);
        EXPECT_EQ(At(index), at) << index << ", " << part;
        for (const auto& row : list->Rows())
            EXPECT_EQ(row->IsChosen(), row->Index() == 25);
    }
}

TEST_F(ListViewTest, CellsFillTheWidthAndListsCanBeHorizontal) {
    Make("row: Test/Guest, cellSize: 150, gap: 10");
    list->Show(Guests(0, 50));
    world.Step(0.02);
    EXPECT_EQ(At(2), 0);
    EXPECT_EQ(At(3), 110);
    EXPECT_NEAR(list->RowAt(5)->GetComponent<Area>()->Width(), 160, 0.1);
    EXPECT_LE(list->Rows().size(), 24U);

    Write("Strip",
          "Strip: { use: GUI/Kit/Strip, width: 600, height: 150, with: { row: Test/Guest, cellSize: 70, gap: 10 } }");
    list = Template::Get("Test/Strip")->Make(root)->GetComponent<ListView>();
    list->Show(Guests(0, 50));
    list->GoTo(20);
    world.Step(0.02);
    const auto rectOf = [&](int index) { return list->RowAt(index)->GetComponent<Area>()->WorldCorners(); };
    EXPECT_NEAR(rectOf(20)[0].x, -300, 0.1);
    EXPECT_NEAR(rectOf(20)[1].y, 75, 0.1);
    EXPECT_NEAR(rectOf(21)[0].y, -75, 0.1);
    EXPECT_NEAR(rectOf(21)[1].y, -5, 0.1);
    EXPECT_GT(rectOf(22)[0].x, -300);
}

TEST_F(ListViewTest, HorizontalListsFollowTheReadingDirection) {
    Culture::SetCurrent(*Culture::Find("ar-EG"));
    Write("Day", "Day: { is: Widget, width: 100, also: { GuestRow: {} }, children: { name: { is: Label } } }");
    Write("Strip", "Strip: { use: GUI/Kit/Strip, width: 600, height: 150, with: { row: Test/Day } }");
    list = Template::Get("Test/Strip")->Make(root)->GetComponent<ListView>();
    const auto fromRight = [&](int index) -> std::optional<float> {
        const ListRow* const row = list->RowAt(index);
        if (!row) return std::nullopt;
        return std::round(300 - row->GetComponent<Area>()->WorldCorners()[2].x);
    };
    auto* const view = list->Object().GetComponentInChildren<ScrollView>();
    const auto dragBy = [&](float units) {
        view->Press(true);
        view->OnDragTaken();
        for (const float step : {0.F, units}) {
            view->Drag({step, 0});
            world.Step(0.02);
        }
        view->SetMomentum({});
        view->Press(false);
        view->OnDragLeft();
        world.Run(1);
    };

    list->Show(Guests(0, 3)); // too few to fill the list
    world.Step(0.02);
    EXPECT_EQ(fromRight(0), 0);
    EXPECT_EQ(fromRight(2), 200);

    list->Show({this, &ListViewTest::Load});
    Answer(20);
    EXPECT_EQ(fromRight(0), 0);
    EXPECT_EQ(fromRight(5), 500);
    list->GoTo(10);
    world.Step(0.02);
    EXPECT_EQ(fromRight(10), 0);
    list->GoTo(10, 0.5F);
    world.Step(0.02);
    EXPECT_EQ(fromRight(10), 250);

    pages.clear();
    dragBy(5000);
    ASSERT_EQ(pages.size(), 1U) << "a drag to the right loads more";
    const auto corners = [](const Component& of) { return of.GetComponent<Area>()->WorldCorners(); };
    EXPECT_EQ(corners(*list->Object().FindDeepChild("loading")->GetComponent<Area>())[2].x,
              corners(*list->RowAt(19))[1].x);
    dragBy(-5000);
    EXPECT_EQ(fromRight(0), 0);
    view->OnScroll({0, -1});
    world.Step(0.02);
    EXPECT_EQ(fromRight(0), -90) << "the wheel leads onwards too";
    view->OnScroll({1, 0});
    world.Step(0.02);
    EXPECT_EQ(fromRight(0), 0) << "a sideways step moves the view to the same side in all languages";
}

TEST_F(ListViewTest, PressedRowKeepsItsPositionAndSize) {
    Make();
    list->Show(Guests(0, 5));
    world.Step(0.02);
    auto* const button = list->RowAt(1)->Object().AddComponent<Button>();
    button->pressedScale = 0.7F;
    button->OnPress(true);
    for (int i = 0; i < 5; ++i) {
        list->Refresh();
        list->Show(Guests(0, 5));
        world.Step(0.02);
    }
    EXPECT_EQ(button->Object().LocalScale().x, 0.7F);
    EXPECT_EQ(list->RowAt(1)->GetComponent<Area>()->Height(), 100);
    EXPECT_EQ(At(2), 200);
    button->OnPress(false);
    world.Step(1);
    EXPECT_EQ(At(1), 100);
}

// A response often arrives after the player has opened another page.
TEST_F(ListViewTest, TakesEntriesBeforeItIsFirstShown) {
    root->SetActive(false);
    Make();
    list->Show(Guests(0, 3));
    root->SetActive(true);
    world.Step(0.02);
    EXPECT_EQ(At(1), 100);
}

TEST_F(ListViewTest, RefusesEntriesThatItsRowCantShow) {
    Make();
    EXPECT_THROW(list->Show(std::vector<std::string>{"no guest"}), InvalidOperationError);
}

}
}
