/*
 * Checks that the templates and animator controllers in the resources load, and that templates
 * with a layout stay readable in each supported language on a range of screens. The paths are
 * collected when the tests are registered, and each path below "GUI" that has a template file
 * becomes a test of its own. Those tests share one world with its services but build and destroy
 * their own UI root. Templates of the 3D world are loaded in a single plain test.
 */
#include "base/core/Process.h"
#include "base/engine/Application.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/animation/AnimatorController.h"
#include "base/ui/Area.h"
#include "base/ui/Label.h"
#include "base/ui/LayoutCheck.h"
#include "base/ui/TweenScale.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/language/IGlobalizationService.h"
#include "support/TempFolder.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <optional>

namespace tolvex {
namespace {

// The shapes range from upright 3:4 (900 by 1200) to wide 20:9 (2400 by 1080).
constexpr std::array screens{Vector2{900, 1200},  Vector2{1024, 768},  Vector2{1280, 720},
                             Vector2{1920, 1080}, Vector2{2400, 1080}, Vector2{3840, 2160}};

// All templates share one world, because reading the texts of every language takes longer than checking a template.
struct TemplatesTest : testing::TestWithParam<std::string> {
    // The folder is declared before the world, so it is destroyed after it. Its path is set before
    // the services start, so they find it in place.
    struct Shared {
        TempFolder data;
        World world;

        Shared() {
            Application::Get().dataFolder = data.Path();
            VekServiceRegistar::RegisterAndRunAllServices();
        }
    };
    static inline std::optional<Shared> shared;

    static void SetUpTestSuite() { shared.emplace(); }
    static void TearDownTestSuite() { shared.reset(); }

    // This reference needs the shared state, which SetUpTestSuite creates before the first fixture
    // is constructed.
    World& world = shared->world;
    SceneObject* root = Template::Get("UI Root")->Make();

    // The step lets the world finish with the old root before the next test builds its own.
    ~TemplatesTest() override {
        root->Destroy();
        world.Step(0.02);
    }
};

// Runs before the shared state exists, so it keeps a Process of its own while it reads the
// resources.
std::vector<std::string> AllTemplates() {
    const Process process;
    std::vector<std::string> paths;
    for (const std::string& path : Resources::Get().PathsBelow("GUI"))
        if (Resources::Get().Find(path, Template::FileEndings)) paths.push_back(path);
    return paths;
}

// Loads every template with its sample and reads all its texts in every language and on every kind of screen. New
// templates need no test of their own.
TEST_P(TemplatesTest, IsValidAndReadableEverywhere) {
    const auto file = Resources::Get().Find(GetParam(), Template::FileEndings);
    std::shared_ptr<Template> shown;
    try {
        // The file can be dereferenced because AllTemplates kept only paths for which the same
        // search succeeded.
        shown = Template::Load(*file);
    } catch (const TemplateError& error) {
        FAIL() << error.what();
    }
    SceneObject* object = shown->Make(root, Template::Sample::Fill);
    // Without an area, even an inactive one, there is no layout to check, and loading was the
    // whole test.
    if (!object->GetComponentInChildren<ui::Area>(Inactive::Include)) return;

    // Elements that move or grow are checked in their final state.
    for (ui::TweenScale* tween : object->GetComponentsInChildren<ui::TweenScale>(Inactive::Include)) {
        // Tweens that repeat have no final state and are left running. The others are set to their
        // end and disabled, so the steps below can't move them again.
        if (!tween->Enabled() || tween->style != ui::TweenStyle::Once) continue;
        tween->SetAndApply(1);
        tween->SetEnabled(false);
    }

    auto& languages = Service::Get<IGlobalizationService>();
    for (const Language& language : languages.SupportedLanguages()) {
        languages.ChangeLanguage(language.languageCode);
        ui::Label::TranslateAll();
        for (const Vector2 screen : screens) {
            Application::Get().SetScreen(screen);
            // The step comes after both the new texts and the new screen size, so the check sees a
            // layout made for both.
            world.Step(0.02);
            for (const std::string& fault : ui::FindUnreadableTexts(*object))
                ADD_FAILURE() << language.languageCode << ", " << screen.ToText() << ": " << fault;
        }
    }
}

// Templates of the 3D world have no texts, so it is enough to load them.
TEST(WorldTemplatesTest, EveryWorldTemplateIsValid) {
    const World world;
    int count = 0;
    for (const char* folder :
         {"Animators", "AnimatedItems", "Fighters", "Gear", "Gyms", "Items", "Rooms", "Scenes", "Studio"})
        for (const std::string& path : Resources::Get().PathsBelow(folder)) {
            if (Resources::Get().Find(path, AnimatorController::FileEndings))
                EXPECT_TRUE(AnimatorController::Get(path)) << path;
            else if (Resources::Get().Find(path, Template::FileEndings))
                EXPECT_TRUE(Template::Get(path)) << path;
            ++count;
        }
    // Without this, a wrong folder name or missing resources would let the loops pass with nothing
    // checked.
    EXPECT_GT(count, 20);
}

INSTANTIATE_TEST_SUITE_P(All, TemplatesTest, testing::ValuesIn(AllTemplates()), [](const auto& info) {
    std::string name = info.param;
    // Test names may hold only letters, digits and underscores, so "GUI/Kit/DropDown" becomes
    // "GUI_Kit_DropDown". The cast is needed because isalnum is undefined for negative characters.
    std::ranges::replace_if(name, [](char c) { return !std::isalnum(static_cast<unsigned char>(c)); }, '_');
    return name;
});

}
}
