/*
 * Parses YAML templates and checks the scene objects made from them. Template::Parse resolves
 * names, nested kits and handlers and reports faults as a TemplateError; Make then builds the
 * objects, with Sample::Fill also applying the values under "sample". Templates reach each other
 * through Resources, so a kit must be written and registered before a template that uses it is
 * parsed. The components at the top are described so that YAML can set their fields and call their
 * handlers by name.
 */
#include "base/engine/Template.h"

#include "base/engine/SceneLoader.h"
#include "base/engine/World.h"

#include <fstream>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <unistd.h>

namespace tolvex {

struct TemplateTestLabel : Component {
    std::string text;
    int size = 12;
    Color color;
    DESCRIBED(TemplateTestLabel)
};
DESCRIBE(TemplateTestLabel, Component) {
    FIELDS(text, size, color);
}

// A record may have the name of a component.
namespace records {
struct TemplateTestLabel {
    DESCRIBED(TemplateTestLabel)
};
// Describing a second class with the same plain name must not hide the component that templates
// mean by TemplateTestLabel.
DESCRIBE(TemplateTestLabel) {}
}

struct TemplateTestButton : Component {
    BoundCall click;
    Event<> pressed;
    DESCRIBED(TemplateTestButton)
};
DESCRIBE(TemplateTestButton, Component) {
    FIELDS(click, pressed);
}

// Its references are filled with the objects of the same names in the template. A missing title or
// box is a fault, while help may stay empty.
struct TemplateTestScreen : Component {
    Ref<TemplateTestLabel> title;
    Ref<SceneObject> box;
    Ref<TemplateTestButton> help;
    std::vector<Ref<TemplateTestLabel>> lines;
    std::vector<std::string> pressed;
    std::string titleWhenCreated;
    // Reads through title right away, so it only works if references and the title's text are set
    // before Created is called.
    void Created() override { titleWhenCreated = title->text; }
    void TrainPressed() { pressed.emplace_back("train"); }
    void Choose(const std::string& what) { pressed.push_back(what); }
    DESCRIBED(TemplateTestScreen)
};
// Handlers listed here can be named in YAML, also with an argument: Choose(punch) calls Choose
// with "punch". The members pressed and titleWhenCreated aren't described; only the tests read
// them.
DESCRIBE(TemplateTestScreen, Component) {
    FIELDS(title, box);
    OPTIONAL_FIELDS(help);
    FIELDS(lines);
    HANDLERS(TrainPressed, Choose);
}

namespace {

struct TemplateTest : testing::Test {
    World world;
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("template-test-" + std::to_string(getpid()));

    TemplateTest() {
        std::filesystem::create_directories(folder);
        // The kit most tests share. Its "with" part maps the names a user may set to places
        // inside: text goes to the label's text, click to the root's own field, and badge to
        // whether the badge is active. The nested sample children matter only for the check that
        // samples aren't copied.
        Write("Button", R"(
Press:
  is: TemplateTestButton
  children:
    label: { is: TemplateTestLabel, text: Press, size: 20 }
    badge: { active: false }
with: { text: label.text, click: click, badge: badge.active }
sample:
  badge: { children: { count: { children: { digit: {} } } } }
)");
    }
    ~TemplateTest() override { std::filesystem::remove_all(folder); }

    // Registers the file as "Kit/" plus its name, the path that "use" refers to. The folder must
    // exist by then, as an ofstream doesn't create it.
    void Write(const std::string& name, const std::string& yaml) {
        const auto file = folder / (name + ".yaml");
        std::ofstream(file) << yaml;
        Resources::Get().Add("Kit/" + name, file);
    }
    // Returns the message of the TemplateError, or an empty text if the template is valid.
    static std::string FaultsOf(const std::string& yaml) {
        try {
            Template::Parse("T.yaml", yaml);
        } catch (const TemplateError& error) {
            return error.what();
        }
        return "";
    }
};

TEST_F(TemplateTest, BindsFieldsKitsAndHandlersBeforeAnythingIsCreated) {
    // Covers the ways to bind in one template: references by name, a list of them, a repeated
    // object, and handlers given through "with", directly on the used kit, and as a list for an
    // event.
    const auto made = Template::Parse("Screen.yaml", R"(
TemplateTestScreen:
  is: TemplateTestButton
  lines: [first, second]
  children:
    title: { is: TemplateTestLabel, text: Skills, color: FFC24B }
    box:
      tag: Panel
      position: 1, 2, 3
      children:
        train: { use: Kit/Button, with: { text: Train, click: TrainPressed, badge: true } }
        choose: { use: Kit/Button, click: Choose(punch), pressed: [TrainPressed, Choose(kick)] }
    first: { is: TemplateTestLabel, repeat: 3 }
    second: { is: TemplateTestLabel }
sample:
  title: { text: A very long title }
  second: { active: false }
  choose: { with: { badge: true } }
)");
    auto* screen = made->Make()->GetComponent<TemplateTestScreen>();
    EXPECT_EQ(screen->titleWhenCreated, "Skills");
    // The root has the component of its name and the one after "is".
    EXPECT_NE(screen->GetComponent<TemplateTestButton>(), nullptr);
    EXPECT_EQ(screen->title->color, Color::FromBytes(0xFF, 0xC2, 0x4B));
    EXPECT_EQ(screen->box->Position(), Vector3(1, 2, 3));
    ASSERT_EQ(screen->lines.size(), 2U);
    EXPECT_EQ(screen->lines[1]->Object().Name(), "second");
    // With repeat: 3 the copies are numbered, so the last is called "first 3".
    EXPECT_NE(world.Find("first 3"), nullptr);
    EXPECT_FALSE(screen->help);

    const SceneObject& train = *world.Find("train");
    EXPECT_EQ(train.Find("label")->GetComponent<TemplateTestLabel>()->text, "Train");
    // The user set only the text, so the size of 20 comes from the kit rather than from the
    // default of 12.
    EXPECT_EQ(train.Find("label")->GetComponent<TemplateTestLabel>()->size, 20);
    EXPECT_TRUE(train.Find("badge")->ActiveSelf());
    // Nobody set the badge of choose, so it keeps the kit's active: false.
    EXPECT_FALSE(world.Find("choose/badge") && world.Find("choose")->Find("badge")->ActiveSelf());
    train.GetComponent<TemplateTestButton>()->click();
    // A copy, so that it can be called again after the screen is gone.
    const BoundCall choose = world.Find("choose")->GetComponent<TemplateTestButton>()->click;
    choose();
    world.Find("choose")->GetComponent<TemplateTestButton>()->pressed();
    // The click of train adds "train", the click of choose adds "punch", and the event calls its
    // two handlers in the listed order, "train" and then "kick".
    EXPECT_EQ(screen->pressed, (std::vector<std::string>{"train", "punch", "train", "kick"}));
    screen->Object().Destroy();
    // The target no longer exists, so the call must do nothing instead of reaching into a
    // destroyed screen.
    choose();

    const SceneObject& filled = *made->Make(nullptr, Template::Sample::Fill);
    EXPECT_EQ(filled.GetComponent<TemplateTestScreen>()->title->text, "A very long title");
    EXPECT_FALSE(filled.Find("second")->ActiveSelf());
    EXPECT_TRUE(filled.FindDeepChild("choose")->Find("badge")->ActiveSelf());
    EXPECT_EQ(filled.FindDeepChild("badge")->Children().size(), 0U); // samples of a kit aren't copied
    // ValueOf reads what the template itself says: not the sample's text, and nothing for a size
    // that was never written, although the component has a default.
    EXPECT_EQ(made->ValueOf("title", "text"), "Skills");
    EXPECT_EQ(made->ValueOf("title", "size"), std::nullopt);
}

TEST_F(TemplateTest, RootUsesTheClassOfItsNameAndAnotherOne) {
    const auto made = Template::Parse("T.yaml", "TemplateTestLabel: { is: TemplateTestButton, text: Press }");
    const SceneObject& root = *made->Make();
    // The label comes from the root's name and the button from "is"; text is a field of the label
    // only and must find its way there.
    EXPECT_EQ(root.GetComponents<Component>().size(), 2U);
    EXPECT_EQ(root.GetComponent<TemplateTestLabel>()->text, "Press");
    // Naming the same class twice must not add it twice.
    const auto same = Template::Parse("T.yaml", "TemplateTestLabel: { is: TemplateTestLabel }");
    EXPECT_EQ(same->Make()->GetComponents<Component>().size(), 1U);
}

TEST_F(TemplateTest, WidgetsBringTheirSamplesAlong) {
    Write("Title", R"(
TemplateTestLabel: { children: { mark: { is: TemplateTestLabel, text: none }, note: { active: false } } }
with: { mark: mark.text, note: note.active }
sample:
  TemplateTestLabel: { text: A very long title, children: { more: {} } }
  mark: { text: new }
  note: { active: true }
)");
    // Three uses of one kit: one leaves everything to the kit's samples, one sets values of its
    // own, and one is filled by this template's sample.
    const auto made = Template::Parse("T.yaml", R"(
Root:
  children:
    free: { use: Kit/Title }
    set: { use: Kit/Title, text: Skills, with: { mark: old, note: false } }
    filled: { use: Kit/Title }
sample:
  filled: { text: Talents, children: { other: {} } }
)");
    // Sums a title up as its text and its mark, followed by "|more" and "|note" if that child
    // exists or is active.
    const auto shown = [](const SceneObject& root, const char* name) {
        const SceneObject& title = *root.Find(name);
        return title.GetComponent<TemplateTestLabel>()->text + "|" +
               title.Find("mark")->GetComponent<TemplateTestLabel>()->text + (title.Find("more") ? "|more" : "") +
               (title.Find("note")->ActiveSelf() ? "|note" : "");
    };
    const SceneObject& filled = *made->Make(nullptr, Template::Sample::Fill);
    EXPECT_EQ(shown(filled, "free"), "A very long title|new|more|note");
    // Values set by the user win over the kit's samples, even note: false over active: true. The
    // child "more" still comes from the kit, as nothing was said about children.
    EXPECT_EQ(shown(filled, "set"), "Skills|old|more");
    // A sample given here replaces the kit's sample for the same object as a whole, so "more" is
    // gone. The samples for mark and note belong to other objects and still apply.
    EXPECT_EQ(shown(filled, "filled"), "Talents|new|note");
    // Without Fill no sample applies: the text stays empty, the mark keeps "none" and the note is
    // inactive.
    EXPECT_EQ(shown(*made->Make(), "free"), "|none");
}

// A sample may switch objects on or off in both directions, and only in a filled copy; setting a
// position is a fault.
TEST_F(TemplateTest, SamplesOnlyChangeVisibility) {
    const auto made = Template::Parse("T.yaml", R"(
Root: { children: { shown: { active: false }, hidden: {} } }
sample: { shown: { active: true }, hidden: { active: false } }
)");
    const SceneObject& usual = *made->Make();
    EXPECT_FALSE(usual.Find("shown")->ActiveSelf());
    EXPECT_TRUE(usual.Find("hidden")->ActiveSelf());
    const SceneObject& filled = *made->Make(nullptr, Template::Sample::Fill);
    EXPECT_TRUE(filled.Find("shown")->ActiveSelf());
    EXPECT_FALSE(filled.Find("hidden")->ActiveSelf());
    EXPECT_EQ(FaultsOf("Root:\nsample:\n  Root: { position: 1 2 3 }"), "T.yaml:3: a sample cannot set position");
}

TEST_F(TemplateTest, ReportsAllErrorsWithTheirLines) {
    const std::string faults = FaultsOf(R"(TemplateTestScreen:
  colour: red
  lines: [nobody, box]
  children:
    title: { is: TemplateTestLabel, size: big }
    box: { is: Buton }
    train: { use: Kit/Button, with: { click: Missing, sound: loud } }
    train: { use: Kit/Nothing }
)");
    EXPECT_EQ(faults, "T.yaml:2: TemplateTestScreen has no field colour\n"
                      "T.yaml:3: there is no object nobody\n"
                      "T.yaml:3: TemplateTestScreen's lines cannot refer to box, which has other components\n"
                      "T.yaml:5: title's size cannot be \"big\"\n"
                      "T.yaml:6: there is no component Buton\n"
                      "T.yaml:7: the used template offers no value called sound\n"
                      "T.yaml:7: there is no method Missing on train or above it\n"
                      "T.yaml:8: there is no valid template Kit/Nothing\n"
                      "T.yaml:8: there is another object called train");
    EXPECT_THAT(FaultsOf("TemplateTestScreen: { children: { title: { is: TemplateTestLabel } } }"),
                testing::HasSubstr("TemplateTestScreen needs an object called box"));
    EXPECT_EQ(FaultsOf("A: {}\nsample: { A: { tag: B } }"), "T.yaml:2: a sample cannot set tag");
    // For broken YAML only the start is compared, which shows that such errors too arrive as a
    // TemplateError with the file's name.
    EXPECT_THAT(FaultsOf("A: [\n  b"), testing::StartsWith("T.yaml:"));
}

TEST_F(TemplateTest, KeepsTheOldSceneIfTheNewOneIsMissing) {
    const auto file = folder / "Gym.yaml";
    std::ofstream(file) << "Gym: { children: { ring: {}, door: {} } }";
    Resources::Get().Add("Scenes/Gym", file);
    // The Ref turns false once its object is destroyed, which tells whether the old scene is still
    // there.
    const Ref<SceneObject> old = SceneObject::Make("old");
    // A scene that can't be found must be noticed before the old one is removed, or the player
    // would be left with nothing.
    EXPECT_EQ(SceneLoader::Load("Nowhere"), nullptr);
    EXPECT_TRUE(old);
    EXPECT_NE(SceneLoader::Load("Gym"), nullptr);
    EXPECT_FALSE(old);
    EXPECT_NE(world.Find("Gym/door"), nullptr);
}

}
}
