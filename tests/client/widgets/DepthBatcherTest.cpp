/*
 * Checks that a DepthBatcher lifts its listed widgets once however often MoveUp() is called, and
 * lowers them once even after one of them was destroyed.
 */
#include "client/widgets/DepthBatcher.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

using DepthBatcherTest = WidgetsTest;

TEST_F(DepthBatcherTest, LiftsOnceAndSetsBack) {
    auto& card = Parse<DepthBatcher>(R"(
card:
  is: DepthBatcher
  widgets: [picture, frame]
  offset: 10
  children: { picture: { is: Widget, depth: 2 }, frame: { is: Widget, depth: 3 } }
)");
    const auto depth = [&](const char* name) { return card.Object().Find(name)->GetComponent<ui::Widget>()->Depth(); };
    card.MoveUp(5);
    card.MoveUp(5);
    // The depth 2 plus the offset 10 plus the 5 passed in; a repeated lift would add more.
    EXPECT_EQ(depth("picture"), 17);
    card.Object().Find("picture")->Destroy();
    card.MoveDown();
    card.MoveDown();
    EXPECT_EQ(depth("frame"), 3);
}

}
}
