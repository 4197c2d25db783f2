/*
 * Checks that InteractableDisabler turns off the buttons below it and dims them, then restores
 * only the buttons that were on before.
 */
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
  also: { InteractableDisabler: {} }
  alpha: 0.9
  children:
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
    // The second call finds the button already off and must not remember it as a button to leave
    // off.
    row.SetInteractionEnabled(false);
    EXPECT_FALSE(Hears("button"));
    world.Run(0.2);
    // The fade has ended at 1 by now, so the dimming survived it, and was applied once in spite of
    // two calls.
    EXPECT_FLOAT_EQ(Alpha(), 0.6F);
    row.SetInteractionEnabled(true);
    EXPECT_TRUE(Hears("button"));
    EXPECT_FALSE(Hears("locked"));
    EXPECT_FLOAT_EQ(Alpha(), 1);
}

}
}
