/*
 * Measures the main thread's work for widgets without opening a Display. Scene builds a world with
 * a UI root and a camera; the benchmarks add rows or labels to it, change something in each
 * iteration or leave all as it is, and step the world or process the texts. Where painting counts,
 * they also call the camera's Paint and keep the result from being optimized away.
 */
#include "base/engine/Application.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/ui/BBCodeProcessor.h"
#include "base/ui/Column.h"
#include "base/ui/Label.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"
#include "base/ui/UICamera.h"
#include "base/ui/UIRoot.h"

#include <benchmark/benchmark.h>

namespace tolvex::ui {
namespace {

// The order of the members matters: the initializer of root already makes an object, so world must
// be declared before it. Both pointers refer to objects that Scene does not delete itself.
struct Scene {
    World world;
    SceneObject* root = SceneObject::Make("UI Root");
    UICamera* camera = nullptr;

    Scene() {
        Application::Get().SetScreen({1920, 1080});
        root->AddComponent<UIRoot>();
        camera = SceneObject::Make("camera", root)->AddComponent<UICamera>();
        camera->layers = Layer::Default;
    }

    // A typical list row: a panel, two texts and an icon.
    SceneObject* AddRow(SceneObject* parent, int number) {
        // One row is four widgets: this panel, two labels and the sign. The benchmarks with 2,000
        // widgets therefore add 500 rows.
        auto* row = SceneObject::Make("row", parent)->AddComponent<Sprite>();
        row->SetSpriteName("panel");
        row->SetSize({600, 100});
        // Places repeat after 30 rows: number 7 lies at x = 0, y = 235, and number 37 exactly over
        // it.
        row->Object().SetLocalPosition(
            {static_cast<float>(number % 3) * 620 - 620, static_cast<float>(number % 10) * 105 - 500});
        for (const char* text : {"Marco Duarte", "Welterweight"}) {
            auto* label = SceneObject::Make("label", &row->Object())->AddComponent<Label>();
            label->SetSize({300, 40});
            label->SetText(text);
        }
        SceneObject::Make("sign", &row->Object())->AddComponent<Sprite>()->SetSpriteName("white");
        return &row->Object();
    }
};

// The main thread's time for a frame of a full screen, including the data for the back end but without drawing.
void FrameWith2000WidgetsOfWhich50Change(benchmark::State& state) {
    Scene scene;
    std::vector<Label*> labels;
    for (int i = 0; i < 500; ++i)
        labels.push_back(scene.AddRow(scene.root, i)->GetComponentInChildren<Label>());
    BBCodeProcessor::ProcessAll();
    scene.world.Step(0.016);
    // Steps and paints once before the clock starts, so that the loop measures changes and not the
    // first build of all widgets.
    scene.camera->Paint();
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        // Takes rows 0, 10, 20 up to 490. The label's parent is the row's panel, so its texts and
        // sign move along. The x value comes from the frame number and so differs from the one
        // before; an equal position might cost nothing.
        for (std::size_t i = 0; i < 50; ++i)
            labels[i * 10]->Object().Parent()->SetLocalPosition(
                {static_cast<float>(frame % 100), static_cast<float>(i)});
        scene.world.Step(0.016);
        benchmark::DoNotOptimize(&scene.camera->Paint());
    }
}
BENCHMARK(FrameWith2000WidgetsOfWhich50Change)->Unit(benchmark::kMicrosecond);

void StillFrameWith2000Widgets(benchmark::State& state) {
    Scene scene;
    for (int i = 0; i < 500; ++i)
        scene.AddRow(scene.root, i);
    BBCodeProcessor::ProcessAll();
    // The first painting happens here, because the loop changes no widget and shall show the cost
    // of an unchanged screen.
    scene.camera->Paint();
    for (auto _ : state) {
        scene.world.Step(0.016);
        benchmark::DoNotOptimize(&scene.camera->Paint());
    }
}
BENCHMARK(StillFrameWith2000Widgets)->Unit(benchmark::kMicrosecond);

// Scrolls a list of 10,000 entries: moves the 12 visible rows, and reuses the one that leaves the view.
void ScrollOver10000RecycledRows(benchmark::State& state) {
    constexpr int entries = 10'000;
    constexpr int rowsInView = 12;
    constexpr float rowHeight = 105;
    Scene scene;
    auto* panel = SceneObject::Make("list", scene.root)->AddComponent<Panel>();
    panel->SetSize({600, 1000});
    auto* scroll = panel->Object().AddComponent<ScrollView>();
    // The loop scrolls in one direction without an end, so the panel must not hold the content
    // back.
    scroll->restrictWithinPanel = false;
    std::vector<SceneObject*> rows;
    for (int i = 0; i < rowsInView; ++i) {
        rows.push_back(scene.AddRow(&panel->Object(), i));
        // Replaces the grid position from AddRow by a single column, from 450 down to -705.
        rows.back()->SetLocalPosition({0, 450 - static_cast<float>(i) * rowHeight});
    }
    scene.world.Step(0.016);
    int next = rowsInView;
    for (auto _ : state) {
        // A quarter of a row is 26.25 units, so about every fourth frame needs a new row. That is
        // why checking a single row per frame is enough.
        scroll->MoveRelative({0, rowHeight / 4});
        // The rows form a ring, and this is the topmost: next starts at 12, which gives row 0,
        // then 13 gives row 1. The index uses next before it is wrapped to the entries, because
        // 10,000 is no multiple of 12 and the ring would lose its order at the wrap.
        SceneObject* first = rows[static_cast<std::size_t>(next) % rows.size()];
        if (!panel->Shows(*first->GetComponent<Widget>())) {
            // Twelve heights are 1,260 units, which puts the row directly below the lowest one.
            first->SetLocalPosition(first->LocalPosition() - Vector3(0, rowsInView * rowHeight));
            first->GetComponentInChildren<Label>()->SetText("Fighter " + std::to_string(next++ % entries));
        }
        scene.world.Step(0.016);
        benchmark::DoNotOptimize(&scene.camera->Paint());
    }
}
BENCHMARK(ScrollOver10000RecycledRows)->Unit(benchmark::kMicrosecond);

// Showing or hiding an object makes all rows and columns above measure their content again.
void HideOneOf200KitRows(benchmark::State& state) {
    Scene scene;
    auto* column = SceneObject::Make("column", scene.root)->AddComponent<Column>();
    column->SetWidth(800);
    const auto row = Template::Get("GUI/Kit/Row");
    for (int i = 0; i < 200; ++i)
        row->Make(&column->Object(), Template::Sample::Fill);
    SceneObject* last = column->Object().Children().back();
    for (auto _ : state) {
        // Hides and shows the row in turn, so every iteration changes the layout and the result is
        // the mean of both directions.
        last->SetActive(!last->ActiveSelf());
        scene.world.Step(0.016);
    }
}
BENCHMARK(HideOneOf200KitRows)->Unit(benchmark::kMicrosecond);

void ShapeAndWrap1000Labels(benchmark::State& state) {
    Scene scene;
    std::vector<Label*> labels;
    for (int i = 0; i < 1000; ++i) {
        labels.push_back(SceneObject::Make("label", scene.root)->AddComponent<Label>());
        labels.back()->SetWidth(400);
    }
    int round = 0;
    for (auto _ : state) {
        // Shifts the numbers, so that each label gets another text than in the round before: label
        // 0 shows 1, then 2.
        ++round;
        for (std::size_t i = 0; i < labels.size(); ++i)
            labels[i]->SetText("Fighter " + std::to_string(i + static_cast<std::size_t>(round)) +
                               " keeps [FFC24B]everything[-] that he has learned.");
        // Must come between setting the texts and asking for sizes, so that the markup of all
        // labels is handled in one go. All three steps are timed.
        BBCodeProcessor::ProcessAll();
        for (Label* label : labels)
            benchmark::DoNotOptimize(label->PrintedSize());
    }
}
BENCHMARK(ShapeAndWrap1000Labels)->Unit(benchmark::kMillisecond);

}
}
