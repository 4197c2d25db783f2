#include "support/UiFixture.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/LayoutCheck.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"

#include <gmock/gmock.h>

namespace tolvex::ui {
namespace {

struct LayoutCheckTest : UiTest {
    Label* Write(const std::string& text, Rect rect, SceneObject* parent = nullptr) {
        auto* label = Add<Label>(text, parent);
        label->SetText(text);
        label->SetRect(rect);
        return label;
    }
};

TEST_F(LayoutCheckTest, FindsUnreadableTexts) {
    Write("fine", {0, 0, 200, 40});
    Write("far too much for so little room", {0, 100, 60, 30});
    Label* own = Write("own words", {0, -100, 40, 30});
    own->SetOverflow(TextOverflow::Ellipsis);
    own->SetTerm("Game/Fighter/Losses");
    Write("tiny", {0, 200, 200, 40})->SetFontSize(15);
    Write("outside", {900, 300, 200, 40});
    Write("one", {0, 400, 200, 40});
    Write("two", {20, 410, 200, 40});
    auto* button = Add<Sprite>("buy");
    button->SetRect({100, -200, 200, 60});
    button->Object().AddComponent<Button>();
    Write("long price", {60, -190, 200, 40});
    Write("its own", {190, -190, 100, 40});
    EXPECT_THAT(
        FindUnreadableTexts(*root),
        testing::UnorderedElementsAre("far too much for so little room \"far too much for so little room\" has no room",
                                      "own words \"Game/Fighter/Losses\" has no room", "tiny \"tiny\" is too small",
                                      "outside \"outside\" leaves the screen", "one \"one\" lies under \"two\"",
                                      "long price \"long price\" lies partly on the button buy"));
}

TEST_F(LayoutCheckTest, IgnoresIntendedCuts) {
    Write("a name that ends in dots", {0, 0, 80, 40})->SetOverflow(TextOverflow::Ellipsis);
    Write("covered", {0, 100, 200, 40});
    auto* sheet = Add<Sprite>("sheet");
    sheet->SetSpriteName("white");
    sheet->SetRect({-10, 90, 220, 60});
    Write("above it", {0, 100, 200, 40});
    auto* view = Add<Panel>("view");
    view->SetRect({-400, -500, 300, 200});
    view->Object().AddComponent<ScrollView>();
    Write("further down", {-100, -500, 200, 40}, &view->Object());
    auto* eye = Add<UICamera>("eye");
    eye->orthographic = false;
    eye->layers = Layer::WorldUi;
    Label* sign = Write("a sign in the world", {0, 200, 200, 40});
    sign->SetFontSize(2);
    sign->Object().SetLayerRecursively(Layer::WorldUi);
    EXPECT_THAT(FindUnreadableTexts(*root), testing::IsEmpty());
    Write("too wide for it", {60, 0, 200, 40}, &view->Object());
    EXPECT_EQ(FindUnreadableTexts(*root).size(), 1U);
}

}
}
