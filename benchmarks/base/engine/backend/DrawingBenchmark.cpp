/*
 * Measures text shaping and line breaking alone, and then a page of quads shown through a Display.
 * The shaping benchmarks need just a Process and a font. DrawPage gives a draw list to a camera
 * and steps the world; FillPage fills that list once before the loop and, if the third argument is
 * set, again in each iteration.
 */
#include "base/engine/Camera.h"
#include "base/engine/SpriteSheet.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/GlyphAtlas.h"

#include <benchmark/benchmark.h>

// The drawing benchmarks need a display: scripts/with-display build/bench/bin/base-engine-backend-benchmark
namespace tolvex {
namespace {

const std::vector<std::string> labels = [] {
    std::vector<std::string> all;
    for (int i = 0; i < 1000; ++i)
        all.push_back("Marco “Anvil” Duarte, level " + std::to_string(i));
    return all;
}();

void ShapeThousandLabels(benchmark::State& state) {
    Process process;
    const auto font = UiKitFont::Get("Fonts/UiKitFonts/LatinRegular");
    for (auto _ : state)
        for (const std::string& label : labels)
            benchmark::DoNotOptimize(TextShaper::Get().Shape(*font, label).Lines());
}
BENCHMARK(ShapeThousandLabels)->Unit(benchmark::kMillisecond);

void WrapThaiAndArabic(benchmark::State& state) {
    Process process;
    const auto font = UiKitFont::Get("Fonts/UiKitFonts/LatinRegular");
    for (auto _ : state) {
        // Thai puts no spaces between words, so breaks must be found inside runs of letters, and
        // Arabic runs from right to left.
        for (const char* text : {"นักสู้กำลังฝึกทุ่มอีกสิบสองนาที และคุณจะเก็บทุกสิ่งที่เขาได้เรียนรู้ไว้",
                                 "المقاتل يتدرب على الإسقاط لمدة اثنتي عشرة دقيقة أخرى، وتحتفظ بكل ما تعلمه"})
            benchmark::DoNotOptimize(TextShaper::Get().Shape(*font, text).Lines(15));
    }
}
BENCHMARK(WrapThaiAndArabic)->Unit(benchmark::kMicrosecond);

// A typical screen: panels with an icon and a name, 2,000 quads in total.
void FillPage(UiDrawList& list, const SpriteSheet::Place& icon, const UiKitFont& font, const PixelGrid& grid) {
    list.Clear();
    const TextColor white[] = {{}};
    std::vector<UiQuad> quads;
    // The loop stops by quads, not by cards. Each pass adds a panel and an icon besides its
    // glyphs, so at most 1,000 passes are needed and i stays within the 1,000 labels.
    for (std::size_t i = 0; list.Quads().size() < 2000; ++i) {
        const float x = static_cast<float>(i % 10) * 190 - 950;
        const float y = static_cast<float>(i / 10 % 9) * 118 - 530;
        quads = {
            MakeQuad({}, {{x, y, 180, 110}, {0.1F, 0.1F, 0.1F}, {0.1F, 0.1F, 0.1F}, 18, UpperLeft | LowerRight, 1.5F}),
            MakeQuad({}, {x + 8, y + 40, 60, 60}, icon.uv, {}, {})};
        const TextLine line = TextShaper::Get().Shape(font, labels[i]).Lines().front();
        GlyphAtlas::Get().AddLine(line, {{{x + 8, y + 12}}, 12, 0, white}, grid, quads);
        list.Add({icon.texture}, quads);
    }
}

void DrawPage(benchmark::State& state) {
    World world;
    Display display({.width = static_cast<int>(state.range(0)), .height = static_cast<int>(state.range(1))});
    auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
    camera->orthographic = true;
    // Fits the coordinates of FillPage, whose panels reach from -530 to 524 in height.
    camera->size = 540;
    camera->farthest = 10;
    camera->Object().SetPosition({0, 0, -5});
    const auto list = std::make_shared<UiDrawList>();
    camera->widgets = list;
    const auto font = UiKitFont::Get("Fonts/UiKitFonts/LatinRegular");
    const SpriteSheet::Place icon = SpriteSheet::Get().Find("Sprites/Signs", "Fighters");
    FillPage(*list, icon, *font, camera->Pixels());
    // One step before the clock starts keeps the work of the first frame out of the result.
    world.Step(1.0 / 60);
    for (auto _ : state) {
        if (state.range(2)) FillPage(*list, icon, *font, camera->Pixels());
        world.Step(1.0 / 60);
    }
    state.SetLabel(state.range(2) ? "made anew each frame" : "unchanged");
}
// CPU time is summed over all threads of the process, while real time decides how many iterations
// run.
BENCHMARK(DrawPage)
    ->Args({1280, 720, 0})
    ->Args({1280, 720, 1})
    ->Args({1920, 1080, 0})
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime();

}
}
