/*
 * Checks how HorizontalUIFitter breaks its children into rows, alone, inside a Column and in both
 * reading directions. The first test calls Reposition() itself, while the others put the fitter
 * below a UI root and step the world by a frame, after which the layout must have followed. Rows
 * are recognized by the positions of the children, not by asking the fitter.
 */
#include "client/widgets/HorizontalUIFitter.h"

#include "base/core/Culture.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct HorizontalUIFitterTest : WidgetsTest {
    // The children of each row, by their positions.
    static std::string RowsOf(const HorizontalUIFitter& fitter) {
        std::string rows;
        float y = 0;
        for (const SceneObject* child : fitter.Object().Children()) {
            if (!child->ActiveSelf()) continue;
            // Children with exactly the same y belong to one row, so "a b / c" means two rows.
            // Inactive children are skipped and take no place.
            if (!rows.empty()) rows += child->LocalPosition().y == y ? " " : " / ";
            y = child->LocalPosition().y;
            rows += child->Name();
        }
        return rows;
    }
};

TEST_F(HorizontalUIFitterTest, NeedsFewRowsOfSimilarWidth) {
    struct Case {
        std::vector<int> widths;
        const char* rows;
    };
    // Gaps count towards the limit of 300: three widths of 100 need 320 and so two rows. For 140,
    // 150 and 10, "a b / c" would fit too, with rows of 300 and 10, but "a / b c" gives the more
    // similar 140 and 170. A child of 400 is wider than the limit and gets a row to itself.
    for (const auto& [widths, rows] :
         {Case{{100, 100, 100}, "a b / c"}, Case{{140, 150, 10}, "a / b c"}, Case{{50, 400, 50}, "a / b / c"},
          Case{{300, 10}, "a / b"}, Case{{90, 90, 90, 90}, "a b / c d"}}) {
        std::string yaml = "fitter: { is: HorizontalUIFitter, maxWidth: 300, gap: \"10, 10\", children: {";
        for (std::size_t i = 0; i < widths.size(); ++i)
            yaml += std::string(i ? ", " : " ") + static_cast<char>('a' + i) +
                    ": { is: Widget, height: 20, width: " + std::to_string(widths[i]) + " }";
        auto& fitter = Parse<HorizontalUIFitter>(yaml + " } }");
        fitter.Reposition();
        EXPECT_EQ(RowsOf(fitter), rows);
    }
}

TEST_F(HorizontalUIFitterTest, FollowsItsChildrenWithinALayout) {
    auto& column = Parse<ui::Widget>(R"(
column:
  is: Column
  width: 250
  align: Stretch
  children:
    fitter:
      is: HorizontalUIFitter
      children:
        a: { is: Widget, width: 100, height: 20 }
        b: { is: Widget, width: 100, height: 20 }
        c: { is: Widget, width: 100, height: 20, active: false }
)");
    SceneObject* const root = Template::Get("UI Root")->Make();
    column.Object().SetParent(root);
    world.Step(Frame);
    auto& fitter = *column.Object().Find("fitter")->GetComponent<HorizontalUIFitter>();
    EXPECT_EQ(RowsOf(fitter), "a b");
    EXPECT_EQ(column.Height(), 20);
    // The third child would make the row 300 wide in a column of 250, so it moves to a second row
    // and the height grows from 20 to 40.
    fitter.Object().Find("c")->SetActive(true);
    world.Step(Frame);
    EXPECT_EQ(RowsOf(fitter), "a b / c");
    EXPECT_EQ(column.Height(), 40);
}

TEST_F(HorizontalUIFitterTest, FollowsTheReadingDirection) {
    SceneObject* const root = Template::Get("UI Root")->Make();
    auto& fitter = Parse<HorizontalUIFitter>(R"(
fitter:
  is: HorizontalUIFitter
  width: 250
  place: Start
  children:
    a: { is: Widget, width: 100, height: 20 }
    b: { is: Widget, width: 60, height: 20 }
)");
    fitter.Object().SetParent(root);
    const auto placesOf = [&] {
        world.Step(Frame);
        const auto leftOf = [&](const char* name) {
            const SceneObject& child = *fitter.Object().Find(name);
            // Adding the rect's own x gives the left edge wherever the pivot is.
            return child.LocalPosition().x + child.GetComponent<ui::Widget>()->LocalRect().x;
        };
        return std::pair(leftOf("a"), leftOf("b"));
    };
    EXPECT_EQ(placesOf(), std::pair(-125.F, -25.F));
    Culture::SetCurrent(*Culture::Find("ar-EG"));
    // The row spans -125 to 125. Read from the right, a starts at 125 - 100 = 25 and b at 25 - 60
    // = -35.
    EXPECT_EQ(placesOf(), std::pair(25.F, -35.F));
}
}
}
