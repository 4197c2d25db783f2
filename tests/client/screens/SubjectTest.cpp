/*
 * Passes subjects to a screen and a popup and checks when they arrive and what happens to unusable
 * ones. AgeScreen insists on an int, while NamePopup takes an optional and so may be shown without
 * a subject. The fixture opens First beforehand, so a refused screen leaves a page to stay on.
 */
#include "base/engine/Template.h"
#include "client/screens/ScreensFixture.h"

#include <gmock/gmock.h>

namespace tolvex {
namespace {

// Records its subject as soon as the screen runs.
class AgeScreen : public ScreenOf<int> {
public:
    void Init() override {
        VekScreen::Init();
        first = Subject();
        // Lets a test fail in Init, after a subject of the right type was accepted.
        if (first < 0) throw std::runtime_error("Nobody is so young.");
    }
    int first = 0;
    DESCRIBED(AgeScreen)
};
DESCRIBE(AgeScreen, VekScreen) {}

class NamePopup : public PopupOf<std::optional<std::string>> {
public:
    void Refresh() override { shown.push_back(Subject().value_or("nobody")); }
    std::vector<std::string> shown;
    DESCRIBED(NamePopup)
};
DESCRIBE(NamePopup, PopupPanel) {}

struct SubjectTest : ScreensTest {
    SubjectTest() {
        // Takes the path over from TestScreen, so it must follow the base constructor, which
        // registered that one.
        Add(VekBundleScreens::GetResourcePath(Second), "AgeScreen");
        Add("GUI/Popups/NamePopup", "NamePopup");
        Open(First);
    }
};

TEST_F(SubjectTest, IsSetBeforeTheScreenStarts) {
    auto* screen = dynamic_cast<AgeScreen*>(Screens().Open(Second.type, 30));
    ASSERT_TRUE(screen);
    EXPECT_EQ(screen->first, 30);
}

TEST_F(SubjectTest, LeavesThePlayerOnTheCurrentScreenIfItIsUnusable) {
    std::string said;
    Log::Subscribe(LogCategory::Error, {&Screens(), [&](const LogEntry& entry) { said += entry.ToString(); }});
    EXPECT_FALSE(Screens().Open(Second.type, "thirty"));
    // The message has to name both the expected type and the given one.
    EXPECT_THAT(said, testing::AllOf(testing::HasSubstr("int"), testing::HasSubstr("string")));
    EXPECT_FALSE(Screens().Open(Second)) << "a missing subject is refused too";
    EXPECT_FALSE(Screens().Open(Second.type, -1));
    ASSERT_TRUE(Screens().CurrentScreen());
    EXPECT_EQ(Screens().CurrentScreen()->ScreenType(), First);
    EXPECT_EQ(Screens().StackedBundles(), 1U);
}

TEST_F(SubjectTest, FillsAPopupAgainEachTime) {
    Popups().Show("NamePopup", "Ann");
    // Returns the popup that already showed "Ann". Without a subject the optional is empty, so
    // Refresh adds "nobody".
    auto* popup = dynamic_cast<NamePopup*>(Popups().Show("NamePopup"));
    ASSERT_TRUE(popup);
    EXPECT_EQ(popup->shown, (std::vector<std::string>{"Ann", "nobody"}));
}

}
}
