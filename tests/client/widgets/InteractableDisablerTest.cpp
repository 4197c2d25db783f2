#include "client/widgets/InteractableDisabler.h"
#include "base/ui/Button.h"
#include "base/ui/TweenAlpha.h"
#include "client/widgets/WidgetsFixture.h"

namespace tolvex {
namespace {

struct InteractableDisablerTest : WidgetsTest {
    InteractableDisabler& row = Parse<InteractableDisabler>(R"(
row:
  is: Widget
  also: { InteractableDisabler: { indicationAccessories: [sign] } }
  alpha: 0.9
  children:
    sign: { is: Widget }
    button: { is: Widget, also: { Button: {} } }
    locked: { is: Widget, also: { Button: { enabled: false } } }
)");
    bool Hears(const char* name) { return row.Object().Find(name)->GetComponent<ui::Button>()->Enabled(); }
    float Alpha() { return row.GetComponent<ui::Area>()->FinalAlpha(); }
};

TEST_F(InteractableDisablerTest, ElementsDisabledBeforeStayDisabled) {
    row.GetComponent<ui::Area>()->SetAlpha(0);
    ui::TweenAlpha::Begin(row.Object(), 0.1F, 1); // it still fades in
    row.SetInteractionEnabled(false);
    row.SetInteractionEnabled(false);
    EXPECT_FALSE(Hears("button"));
    EXPECT_FALSE(row.Object().Find("sign")->ActiveSelf());
    world.Run(0.2);
    EXPECT_FLOAT_EQ(Alpha(), 0.6F);
    row.SetInteractionEnabled(true);
    EXPECT_TRUE(Hears("button"));
    EXPECT_FALSE(Hears("locked"));
    EXPECT_TRUE(row.Object().Find("sign")->ActiveSelf());
    EXPECT_FLOAT_EQ(Alpha(), 1);
}

TEST_F(InteractableDisablerTest, ANewCallCancelsADelayedOne) {
    row.DisableInteraction(0.5F);
    EXPECT_TRUE(Hears("button"));
    row.EnableInteraction(1);
    world.Run(1);
    EXPECT_TRUE(Hears("button"));
    row.DisableInteraction(0.5F);
    world.Run(1);
    EXPECT_FALSE(Hears("button"));
}

}
}
