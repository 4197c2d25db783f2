/*
 * Renders small scenes into a hidden window of 320 by 240 pixels and compares single pixels of the
 * result with expected colors. The fixture sets up a world and a display; a test adds cameras,
 * boxes, lights or widgets, steps the world by one frame and reads the picture back. Flat, unlit
 * colors and a camera with one unit per pixel let the expected values be worked out by hand: the
 * point (x, y) appears in column 160 + x and row 120 - y. When a test ends, the fixture also
 * checks the log, so a warning fails a test whose pixels are right.
 */
#include "base/engine/backend/Display.h"

#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/engine/Light.h"
#include "base/engine/MeshBuilder.h"
#include "base/engine/ParticleEffect.h"
#include "base/engine/Photographer.h"
#include "base/engine/Renderer.h"
#include "base/engine/Resources.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "base/engine/animation/SkinnedRenderer.h"
#include "base/engine/backend/GlyphAtlas.h"
#include "base/engine/backend/PictureFiles.h"
#include "support/TempFolder.h"

#include <gtest/gtest.h>
#include <thread>

namespace tolvex {
namespace {

// Cuts the text to its first six digits, two per channel, so comparisons ignore alpha. Tests that
// care about transparency read byte 3 of the pixel themselves. Row 0 is the top of the picture.
std::string ColorAt(const Pixels& pixels, int x, int y) {
    const std::uint8_t* p = pixels.At(x, y);
    return Color::FromBytes(p[0], p[1], p[2]).ToText().substr(0, 6);
}

// The members are destroyed in reverse order: first the display, then the world it draws, and the
// folder with the studio's file last.
struct DisplayTest : testing::Test {
    const TempFolder folder;
    World world;
    Display display{{.width = 320, .height = 240, .hidden = true}};

    // Fails the test for an entry of category Warning or above. The body runs before the members
    // are destroyed, so messages logged while the display and the world shut down aren't checked
    // here.
    ~DisplayTest() override {
        for (const LogEntryPointer& entry : Log::GetAllLogs())
            EXPECT_LT(entry->logCategory, LogCategory::Warning) << entry->ToString();
        // The log outlasts the fixture. Without this, one test's warnings would fail the tests
        // after it as well.
        Log::Reset();
    }

    // The camera stands at z = -10 and looks towards larger z, so a box at z = -5 hides one at z =
    // 0. The size is half the visible height: 2 * 120 units on 240 rows.
    Camera* MakeCamera(int depth = 0) {
        auto* camera = SceneObject::Make("Camera")->AddComponent<Camera>();
        camera->Object().SetPosition({0, 0, -10});
        camera->orthographic = true;
        camera->size = 120; // one unit per pixel
        camera->depth = depth;
        return camera;
    }
    // The place is the center of the box: the default size at x = 60 covers 10 to 110, which is
    // columns 170 to 270. The unlit material gives exactly the chosen color; tests about light
    // replace the materials after this call.
    MeshRenderer* MakeBox(Vector3 place, Color color, Vector3 size = {100, 100, 1}) {
        MeshBuilder builder;
        builder.AddBox(size);
        auto* box = SceneObject::Make("Box")->AddComponent<MeshRenderer>();
        box->Object().SetPosition(place);
        box->mesh = Asset(builder.Finish());
        box->materials = {Asset(std::make_shared<Material>("Unlit"))};
        box->OwnMaterial().SetColor("_Color", color);
        return box;
    }
    // A separate studio with lamps and a camera.
    std::string MakeStudio() {
        // The camera is 4.6 units from the models and has a narrow view, about half a unit high at
        // that distance. A box of one unit at height 1.6 therefore fills the picture. The
        // background is transparent black, so an empty studio reads as 000000.
        Files::Write(folder / "Booth.yaml",
                     "Booth:\n  use: Studio/Lamps\n  children:\n"
                     "    camera: { is: Camera, position: 0 1.62 -4.6, fieldOfView: 6.4, background: \"00000000\" }\n");
        // Studios are requested by this name, not by path, so the file has to be registered before
        // the name is handed out.
        Resources::Get().Add("Test/Booth", folder / "Booth.yaml");
        return "Test/Booth";
    }
    // Moves the world on by a tenth of a second before it reads the picture. Two calls are two
    // frames, which matters wherever a test counts frames or expects something to be cached.
    Pixels Shoot() {
        world.Step(0.1);
        return display.Shoot();
    }
};

// The camera with the lower depth draws first, although it is made second here. The other one
// clears depth but keeps the colors, so its red box at z = 50 is drawn over the finished picture.
TEST_F(DisplayTest, CamerasDrawTheirLayersInDepthOrder) {
    Camera* front = MakeCamera(2);
    front->layers = Layer::Fighter;
    front->clear = CameraClear::Depth;
    Camera* back = MakeCamera(1);
    back->layers = MaskOf(Layer::Gym, Layer::GymGrid);
    back->background = {0, 0, 1};
    MakeBox({0, 0, 50}, {1, 0, 0})->Object().SetLayer(Layer::Fighter); // further away, but drawn on top
    MakeBox({60, 60, 0}, {0, 1, 0})->Object().SetLayer(Layer::Gym);
    MakeBox({-100, 0, 0}, {1, 1, 1})->Object().SetLayer(Layer::Loading);

    Pixels picture = Shoot();
    EXPECT_EQ(ColorAt(picture, 160, 120), "FF0000");
    // Column 250 and row 30 are the point (90, 90), inside the green box, which covers 10 to 110
    // in both directions. With a flipped axis this pixel would miss the box.
    EXPECT_EQ(ColorAt(picture, 250, 30), "00FF00") << "x points right and y points up";
    EXPECT_EQ(ColorAt(picture, 20, 120), "0000FF") << "no camera draws this layer";

    // The remaining camera fills just columns 0 to 159. Column 20 still gets its blue background,
    // while column 300 belongs to no camera and stays black.
    front->SetEnabled(false);
    back->viewport = {0, 0, 0.5F, 1};
    picture = Shoot();
    EXPECT_EQ(ColorAt(picture, 20, 120), "0000FF");
    EXPECT_EQ(ColorAt(picture, 300, 120), "000000");
}

TEST_F(DisplayTest, WorldAtLowerResolutionStillFillsTheWindow) {
    MakeCamera()->background = {0, 0, 1};
    MakeBox({40, 60, 0}, {1, 0, 0}, {101, 41, 1});
    // The world is now drawn with 24 rows for a window of 240, so one drawn pixel covers about ten
    // by ten window pixels.
    Stage::Get().renderHeight = 24;
    const Pixels picture = Shoot();
    EXPECT_EQ(picture.width, 320);
    EXPECT_EQ(ColorAt(picture, 200, 60), "FF0000") << "the box keeps its position";
    EXPECT_EQ(ColorAt(picture, 200, 180), "0000FF");
    EXPECT_EQ(ColorAt(picture, 120, 60), "0000FF");
    int mixed = 0;
    // Walks down from the middle of the box across its lower edge at row 80.5. At full resolution
    // at most one row could be mixed there; enlarged about ten times, the transition covers more
    // than five.
    for (int y = 60; y < 110; ++y) {
        const std::string color = ColorAt(picture, 200, y);
        mixed += color != "FF0000" && color != "0000FF" ? 1 : 0;
    }
    EXPECT_GT(mixed, 5) << "the edge shows the lower resolution";
}

TEST_F(DisplayTest, StaticObjectsAreDrawnOnceAndKeepTheirPosition) {
    MakeCamera()->background = {0, 0, 1};
    MeshRenderer* still = MakeBox({0, 0, 0}, {1, 0, 0});
    MeshRenderer* moving = MakeBox({-80, 0, 20}, {0, 1, 0}, {40, 40, 1});
    Stage::Get().dynamicShadows = false;
    // Takes a new frame for each question, so the changes below must be visible in the very next
    // picture.
    const auto shown = [this](int x) { return ColorAt(Shoot(), 160 + x, 120); };
    // Ten frames in which one box stays put and the other moves from x = -80 to 10. This lets the
    // display treat them differently before the checks start.
    for (int frame = 0; frame < 10; ++frame) {
        moving->Object().SetPosition({float(frame) * 10 - 80, 0, 20});
        Shoot();
    }
    EXPECT_EQ(shown(0), "FF0000") << "the moving box is behind it";
    // The moving box began here. A blue pixel shows that it left no trace in what is kept of the
    // static objects.
    EXPECT_EQ(shown(-80), "0000FF");
    moving->Object().SetPosition({0, 0, -5});
    EXPECT_EQ(shown(0), "00FF00") << "the moving box is in front";
    // The box now covers 40 to 140 instead of -50 to 50. At -40 the old picture of it must be
    // gone, and at 90 the new one must be there.
    still->Object().SetPosition({90, 0, 0});
    EXPECT_EQ(shown(-40), "0000FF") << "the box moves at once";
    EXPECT_EQ(shown(90), "FF0000");
    // A kept picture also depends on the material and on whether the renderer is enabled, so both
    // are changed after the box has been at rest.
    still->OwnMaterial().SetColor("_Color", {1, 1, 1});
    EXPECT_EQ(shown(90), "FFFFFF");
    still->SetEnabled(false);
    EXPECT_EQ(shown(90), "0000FF");
}

// A square whose right half follows a separate bone, and that can grow to twice its height.
TEST_F(DisplayTest, MeshesFollowBonesAndChangeShape) {
    MakeCamera();
    MeshBuilder builder;
    builder.AddBox({100, 40, 1});
    const auto mesh = builder.Finish();
    mesh->bones = {"Left", "Right"};
    // These matrices take a corner from the mesh into the space of its bone. The right bone rests
    // at x = 50, so its matrix subtracts 50: a corner at 50 becomes 0 and returns to 50 when the
    // bone is applied. In the rest pose the mesh is therefore unchanged.
    mesh->intoBones = {Rows{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0}, Rows{1, 0, 0, -50, 0, 1, 0, 0, 0, 0, 1, 0}};
    mesh->shapes.push_back({"Tall", {}, {}});
    // Each corner follows a single bone with the full weight of 255. The shape holds offsets, not
    // positions: a corner at y = 20 gets 20 more and ends at 40.
    for (const Vector3& corner : mesh->positions) {
        mesh->boneIndices.push_back({static_cast<std::uint8_t>(corner.x > 0 ? 1 : 0), 0, 0, 0});
        mesh->boneWeights.push_back({255, 0, 0, 0});
        mesh->shapes[0].positions.emplace_back(0.F, corner.y, 0.F);
    }
    SceneObject* body = SceneObject::Make("Body");
    SceneObject* left = SceneObject::Make("Left", body);
    SceneObject* right = SceneObject::Make("Right", left);
    right->SetLocalPosition({50, 0, 0});
    auto* renderer = SceneObject::Make("Skin", body)->AddComponent<SkinnedRenderer>();
    renderer->mesh = Asset(mesh);
    renderer->materials = {Asset(std::make_shared<Material>("Unlit"))};
    renderer->OwnMaterial().SetColor("_Color", {1, 0, 0});

    const auto shown = [this](int x, int y) { return ColorAt(Shoot(), 160 + x, 120 - y) == "FF0000"; };
    EXPECT_TRUE(shown(45, 15));
    EXPECT_FALSE(shown(45, 60));
    // Lifts the right corners by 60 while the left ones stay. At x = 45 the lift is 95 percent, or
    // 57, so the mesh covers 37 to 77 there. At x = -45 it is 3, which gives -17 to 23: 0 is
    // inside and 30 is not.
    right->SetLocalPosition({50, 60, 0});
    EXPECT_TRUE(shown(45, 60)) << "the mesh follows its bone";
    EXPECT_TRUE(shown(-45, 0));
    EXPECT_FALSE(shown(-45, 30));
    // Shape weights are percentages. At 100 the height doubles, so at x = -45 the mesh reaches
    // from -37 to 43 and now includes 30.
    renderer->shapes = {100};
    EXPECT_TRUE(shown(-45, 30));
}

TEST_F(DisplayTest, ParticlesFaceTheCamera) {
    MakeCamera();
    auto* effect = SceneObject::Make("Sparks")->AddComponent<ParticleEffect>();
    effect->materials = {Asset(std::make_shared<Material>("Spark"))};
    // No rate, no speed and a lifetime far beyond the one step of 0.1 seconds: the single particle
    // emitted below stays at the effect's position with a known size.
    effect->rate = 0;
    effect->shape = ParticleShape::Point;
    effect->speed = {};
    effect->size = {60, 60};
    effect->lifetime = {9, 9};
    effect->startColor = {Color(0, 1, 0)};
    effect->Object().SetPosition({40, 0, 0});
    // Turned by a quarter, a square fixed to the object would be seen edge-on and vanish. The
    // particle must still cover columns 170 to 230.
    effect->Object().SetRotation(Quaternion::FromEuler({0, 90, 0}));
    effect->Emit(1);
    const Pixels picture = Shoot();
    EXPECT_EQ(ColorAt(picture, 200, 120), "00FF00");
    EXPECT_EQ(ColorAt(picture, 120, 120), "000000");
    effect->visible = false;
    EXPECT_EQ(ColorAt(Shoot(), 200, 120), "000000");
}

TEST_F(DisplayTest, LightsOnlyAffectTheirLayers) {
    MakeCamera();
    MeshRenderer* lit = MakeBox({-60, 0, 0}, {1, 1, 1});
    MeshRenderer* dark = MakeBox({60, 0, 0}, {1, 1, 1});
    // Without the unlit material the boxes react to light. Their color is white, so the brightness
    // of the pixel shows how much light arrives.
    lit->materials = dark->materials = {};
    lit->Object().SetLayer(Layer::Fighter);
    auto* light = SceneObject::Make("Light")->AddComponent<Light>();
    light->layers = Layer::Fighter;
    // Removes the light from above. It would reach both boxes regardless of their layer and blur
    // the difference.
    SceneObject::Make("Surroundings")->AddComponent<Surroundings>()->above = {0, 0, 0};

    const Pixels picture = Shoot();
    EXPECT_GT(picture.At(100, 120)[0], 180);
    EXPECT_LT(picture.At(220, 120)[0], 100);
}

// After some frames, the light on static objects is cached instead of being computed by the shader.
TEST_F(DisplayTest, CachedLightMatchesTheShader) {
    MakeCamera();
    SceneObject::Make("Surroundings")->AddComponent<Surroundings>()->above = {0.1F, 0.1F, 0.1F};
    // The range of 300 reaches the whole box from each lamp's place. The lamps have separate
    // colors, so an error in one of them shows up in its own channel.
    const auto light = [](LightType type, Vector3 place, Color color) {
        auto* const lamp = SceneObject::Make("Lamp")->AddComponent<Light>();
        lamp->type = type;
        lamp->Object().SetPosition(place);
        lamp->range = 300;
        lamp->color = color;
        return lamp;
    };
    light(LightType::Point, {-60, 40, -60}, {1, 0, 0});
    light(LightType::Spot, {40, 30, -90}, {0, 1, 0})->spotAngle = 70;
    Light* const sun = light(LightType::Directional, {}, {0, 0, 0.4F});
    MeshRenderer* const box = MakeBox({}, {1, 1, 1}, {200, 120, 1});
    box->materials = {};
    box->Object().SetRotation(Quaternion::FromEuler({0, 20, 0}));
    // Has to be set before the first picture: both pictures must be made with the same quality, or
    // the comparison would say nothing about the cache.
    Stage::Get().plain = true;
    // The first frame serves as the reference. The frames after it change nothing in the scene,
    // which gives the cache time to take over before the second picture.
    const Pixels computed = Shoot();
    for (int frame = 0; frame < 5; ++frame)
        Shoot();
    const Pixels kept = Shoot();
    for (const auto& [x, y] : {std::pair(90, 100), {150, 140}, {230, 90}})
        for (int part = 0; part < 3; ++part)
            EXPECT_NEAR(kept.At(x, y)[part], computed.At(x, y)[part], 2) << x << " " << part;
    // Guards the comparison above: if the light were the same everywhere, a cache that ignores the
    // place would pass too.
    EXPECT_NE(ColorAt(kept, 90, 100), ColorAt(kept, 230, 90));
    sun->intensity = 0;
    EXPECT_LT(Shoot().At(150, 140)[2] + 10, kept.At(150, 140)[2]) << "a changed light clears the cache";
}

TEST_F(DisplayTest, UsesTheStrongestLampsIfThereAreTooMany) {
    MakeCamera();
    SceneObject::Make("Surroundings")->AddComponent<Surroundings>()->above = {0, 0, 0};
    const auto light = [](Vector3 place, float intensity) {
        auto* const lamp = SceneObject::Make("Lamp")->AddComponent<Light>();
        lamp->type = LightType::Point;
        lamp->Object().SetPosition(place);
        lamp->range = 900;
        lamp->intensity = intensity;
    };
    // These lamps are closer to the box and made earlier than the strong one. Choosing lamps by
    // distance or by order would leave the box nearly black.
    for (int i = 0; i < 12; ++i)
        light({0, static_cast<float>(i), -60}, 0.001F);
    light({0, 0, -150}, 1.5F); // the most distant one
    MeshRenderer* const box = MakeBox({}, {1, 1, 1});
    box->materials = {};
    // Two pictures per quality: the second call looks at the same unchanged scene one frame later.
    for (const bool plain : {false, true}) {
        Stage::Get().plain = plain;
        EXPECT_GT(Shoot().At(160, 120)[0], 150) << plain;
        EXPECT_GT(Shoot().At(160, 120)[0], 150) << "with cached light";
    }
}

TEST_F(DisplayTest, RenderTextureShowsTheSceneWhenItWasRequested) {
    Camera* seer = MakeCamera();
    seer->layers = Layer::Fighter;
    seer->background = {1, 0, 1, 0.5F};
    seer->target = std::make_shared<RenderTexture>(64, 64);
    // The texture is then drawn on request instead of in each frame. The color change after Render
    // must not reach it, although another frame follows.
    seer->target->everyFrame = false;
    MeshRenderer* seen = MakeBox({0, 0, 0}, {1, 1, 0});
    seen->Object().SetLayer(Layer::Fighter);
    seer->Render();
    seen->OwnMaterial().SetColor("_Color", {0, 0, 0});
    Shoot();

    const Pixels read = seer->target->Read();
    // The 240 visible units shrink to 64 pixels, so the box covers about columns 19 to 45. Pixel
    // 32 is on it, pixel 1 shows the background.
    EXPECT_EQ(ColorAt(read, 32, 32), "FFFF00");
    EXPECT_EQ(ColorAt(read, 1, 1), "FF00FF");
    EXPECT_NEAR(read.At(1, 1)[3], 128, 1) << "the background keeps its transparency";

    // A second camera draws a panel with the texture into the window. The box itself is black by
    // now, so yellow can only come from the stored picture.
    Camera* screen = MakeCamera();
    screen->layers = Layer::Gym;
    MeshRenderer* panel = MakeBox({0, 0, 0}, {1, 1, 1});
    panel->Object().SetLayer(Layer::Gym);
    panel->OwnMaterial().SetTexture("_MainTex", seer->target);
    EXPECT_EQ(ColorAt(Shoot(), 160, 120), "FFFF00");
}

// Each studio has its own people and lamps, though all are at the same position.
TEST_F(DisplayTest, StudiosAndTheWorldDontSeeEachOther) {
    MakeCamera()->background = {0, 0, 1};
    // Makes a model in the world and then hands it to a studio of its own. Without a material, the
    // model keeps the unlit one and shows its plain color; with one, it depends on the studio's
    // lamps.
    const auto open = [this](Color color, std::shared_ptr<Material> material) {
        auto studio = std::make_unique<Studio>(MakeStudio());
        MeshRenderer* const model = MakeBox({0, 1.6F, 0}, color, {1, 1, 1});
        if (material) model->materials = {Asset(std::move(material))};
        studio->Invite(&model->Object());
        studio->SetPicture(std::make_shared<RenderTexture>(32, 32));
        return studio;
    };
    const auto shown = [](const Studio& studio) { return ColorAt(studio.GetCamera().target->Read(), 16, 16); };
    const auto lit = open({}, std::make_shared<Material>("Standard"));
    // The lit studio is photographed before the others exist. Their lamps stand at the same place,
    // so if they reached this model, the later picture would differ from this one.
    Shoot();
    const std::string alone = shown(*lit);
    const auto red = open({1, 0, 0}, nullptr);
    const auto green = open({0, 1, 0}, nullptr);
    // In the world, the models would be about one pixel large at this spot.
    EXPECT_EQ(ColorAt(Shoot(), 160, 118), "0000FF");
    EXPECT_EQ(shown(*red), "FF0000");
    EXPECT_EQ(shown(*green), "00FF00");
    EXPECT_EQ(shown(*lit), alone) << "lamps of other studios have no effect";
    EXPECT_NE(alone, "000000");
    // Sends the model away. What remains is the transparent background, which reads as black.
    lit->Invite(nullptr);
    Shoot();
    EXPECT_EQ(shown(*lit), "000000");
}

TEST_F(DisplayTest, PhotographTakesFiveFramesAndIsCached) {
    auto* const photographer = SceneObject::Make("Photographer")->AddComponent<Photographer>();
    std::vector<std::shared_ptr<Texture>> taken;
    // Requests are queued one after the other, and the results are collected in the order in which
    // they are reported.
    const auto take = [&](std::function<SceneObject*()> make, const char* name) {
        photographer->Take(
            {.studio = MakeStudio(),
             .width = 32,
             .height = 32,
             .make = std::move(make),
             .pose = [](SceneObject& model) { model.SetLocalPosition({0, 1.6F, 0}); },
             .file = folder / name,
             .done = {{photographer, [&](std::shared_ptr<Texture> picture) { taken.push_back(std::move(picture)); }},
                      nullptr}});
    };
    take([this] { return &MakeBox({}, {1, 0, 0}, {1, 1, 1})->Object(); }, "red.png");
    take([]() -> SceneObject* { return nullptr; }, "nobody.png");
    take([this] { return &MakeBox({}, {0, 1, 0}, {1, 1, 1})->Object(); }, "green.png");
    // Steps the world without reading the window, because the photographer does its work during
    // these frames.
    for (int frame = 0; frame < 9; ++frame)
        world.Step(0.01);
    ASSERT_EQ(taken.size(), 3U);
    EXPECT_FALSE(photographer->IsBusy());
    // A request without a model still reports back, with null, and keeps its place between the
    // other two.
    EXPECT_EQ(taken[1], nullptr);
    EXPECT_EQ(ColorAt(taken[0]->Read(), 16, 16), "FF0000");
    EXPECT_EQ(ColorAt(taken[2]->Read(), 16, 16), "00FF00");
    EXPECT_FALSE(world.Find("Box")) << "the model is removed";
    // The file may appear later than the picture itself, so this waits up to 1000 times 5
    // milliseconds, about five seconds.
    for (int tries = 0; tries < 1000 && !std::filesystem::exists(folder / "green.png"); ++tries)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    const auto file = Files::Read(folder / "green.png");
    ASSERT_TRUE(file);
    EXPECT_EQ(ColorAt(ReadPicture({reinterpret_cast<const std::uint8_t*>(file->data()), file->size()}), 16, 16),
              "00FF00");
    EXPECT_FALSE(std::filesystem::exists(folder / "nobody.png"));
}

TEST_F(DisplayTest, WidgetsAlignToPixels) {
    Camera* camera = MakeCamera();
    const auto list = std::make_shared<UiDrawList>();
    camera->widgets = list;
    const UiFrame frame;

    // A panel with an outline and two cut corners, as high as a button.
    UiShape shape{{-100, -50, 80, 100}, {0, 0, 1}, {0, 0, 1}, 20, UpperLeft | LowerRight, 2, {1, 1, 1}};
    const UiQuad panel[] = {MakeQuad(frame, shape)};
    list->Clear();
    list->Add({}, panel);
    // A picture whose right half is clipped.
    Pixels colors(2, 2);
    // Two rows of two pixels with four bytes each: the first row is red, the second green.
    colors.bytes = {255, 0, 0, 255, 255, 0, 0, 255, 0, 255, 0, 255, 0, 255, 0, 255};
    UiState clipped{std::make_shared<Texture>(colors), UiClip{{0, -50, 50, 100}, {}}};
    const UiQuad picture[] = {MakeQuad(frame, {0, -50, 100, 100}, {0, 0, 1, 1}, {}, {})};
    list->Add(clipped, picture);

    Pixels drawn = Shoot();
    // Names a pixel by its lower left corner. The unit from y = 0 to 1 lies just above the middle,
    // in row 119, hence 119 and not 120.
    const auto at = [&](int x, int y) { return ColorAt(drawn, 160 + x, 119 - y); };
    EXPECT_EQ(at(-60, 0), "0000FF");
    EXPECT_EQ(at(-100, 0), "FFFFFF") << "the border is the outermost pixel";
    EXPECT_EQ(at(-99, 0), "FFFFFF");
    EXPECT_EQ(at(-98, 0), "0000FF");
    EXPECT_EQ(at(-101, 0), "000000");
    // The cut removes points whose distances from the left and the upper edge add up to less than
    // 20. Here they are 3.5 and 3.5. At (-89, 39) they are 11.5 and 10.5, about 1.4 pixels inside
    // the cut and so within the border of 2.
    EXPECT_EQ(at(-97, 46), "000000") << "the upper left corner is cut";
    EXPECT_EQ(at(-89, 39), "FFFFFF") << "the border follows the cut corner";
    EXPECT_EQ(at(-98, -47), "0000FF") << "the lower left corner isn't cut";
    EXPECT_EQ(at(20, 45), "FF0000") << "a picture's first row is at the top";
    EXPECT_EQ(at(20, -45), "00FF00");
    // The clip ends at x = 50, so the pixel from 49 to 50 is the last one drawn.
    EXPECT_EQ(at(49, 45), "FF0000");
    EXPECT_EQ(at(50, 45), "000000");

    list->Clear();
    drawn = Shoot();
    EXPECT_EQ(at(-60, 0), "000000");
}

// Large areas have their own shaders, which can't cut them.
TEST_F(DisplayTest, LargeWidgetsAreCutToTheirPanel) {
    Camera* camera = MakeCamera();
    const auto list = std::make_shared<UiDrawList>();
    camera->widgets = list;
    Pixels red(1, 1);
    red.bytes = {255, 0, 0, 255};
    const auto texture = std::make_shared<Texture>(red);
    const Rect area{-160, -120, 320, 240};
    // One quad with a texture and one with a plain color, both red and as large as the window, so
    // the same expectations hold for both.
    const std::array quads{MakeQuad({}, area, {0, 0, 1, 1}, {}, {}), MakeQuad({}, {area, {1, 0, 0}, {1, 0, 0}})};
    struct Case {
        const char* what;
        std::optional<UiClip> clip;
        const char* atEdge;
        const char* outside;
    };
    // The smaller panels end at x = 40, which is column 200: column 160 is inside and column 230
    // outside. With a soft edge of 80 the center of column 160 is 39.5 units from the end, and
    // 39.5 / 80 of 255 is 126, or 7E.
    for (const Case& panel : {Case{"no panel", std::nullopt, "FF0000", "FF0000"},
                              Case{"a panel as large as the window", UiClip{area}, "FF0000", "FF0000"},
                              Case{"a smaller panel", UiClip{{-160, -120, 200, 240}}, "FF0000", "000000"},
                              Case{"a soft edge", UiClip{{-160, -120, 200, 240}, {80, 0}}, "7E0000", "000000"}})
        for (const UiQuad& quad : quads) {
            list->Clear();
            list->Add({.texture = texture, .clip = panel.clip}, {&quad, 1});
            const Pixels drawn = Shoot();
            EXPECT_EQ(ColorAt(drawn, 160, 120), panel.atEdge) << panel.what;
            EXPECT_EQ(ColorAt(drawn, 230, 120), panel.outside) << panel.what;
        }
}

TEST_F(DisplayTest, TextIsDrawnWhereItWasMeasured) {
    Camera* camera = MakeCamera();
    const auto list = std::make_shared<UiDrawList>();
    camera->widgets = list;
    const TextColor white[] = {{}};
    const TextLine line = TextShaper::Get().Shape(*UiKitFont::Get("Fonts/UiKitFonts/LatinBold"), "HIH").Lines().front();
    std::vector<UiQuad> quads;
    // The line starts at x = -100, so at column 60, and its baseline at y = -20 lies below row
    // 139. The letters have no parts below the baseline, which makes the lowest bright row exact.
    GlyphAtlas::Get().AddLine(line, {{{-100, -20}}, 60, 0, white}, camera->Pixels(), quads);
    list->Add({}, quads);

    const Pixels drawn = Shoot();
    // Starts with an inverted box, so the first bright pixel sets all four sides. If nothing is
    // drawn, the box stays inverted and the width check fails.
    int left = 320;
    int right = 0;
    int top = 240;
    int bottom = 0;
    for (int y = 0; y < 240; ++y)
        for (int x = 0; x < 320; ++x)
            if (drawn.At(x, y)[0] > 128) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = std::max(bottom, y);
            }
    EXPECT_NEAR(right - left, line.width * 60, 8) << "except for the space beside the letters";
    EXPECT_NEAR(left, 60, 5);
    EXPECT_EQ(bottom, 139) << "the letters stand on the baseline";
    // 60 * 0.711 is 42.66, so a height of 42 or 43 rows passes.
    EXPECT_NEAR(bottom - top + 1, 60 * 0.711, 1);
}

TEST_F(DisplayTest, TexturesAndMaterialsCanChangeAndBeRemoved) {
    MakeCamera();
    MeshRenderer* box = MakeBox({0, 0, 0}, {1, 1, 1});
    Pixels red(1, 1);
    red.bytes = {255, 0, 0, 255};
    auto picture = std::make_shared<Texture>(red);
    box->OwnMaterial().SetTexture("_MainTex", picture);
    EXPECT_EQ(ColorAt(Shoot(), 160, 120), "FF0000");
    red.bytes = {0, 0, 255, 255};
    // Same texture object, new content: the display has to notice the change although the material
    // still refers to the same picture.
    picture->Replace(red);
    EXPECT_EQ(ColorAt(Shoot(), 160, 120), "0000FF");
    // Takes the texture out of the material before the last reference here is dropped. The box
    // then shows its own white again.
    box->OwnMaterial().SetTexture("_MainTex", nullptr);
    picture.reset();
    EXPECT_EQ(ColorAt(Shoot(), 160, 120), "FFFFFF");
    box->Object().Destroy();
    EXPECT_EQ(ColorAt(Shoot(), 160, 120), "000000");
}

TEST_F(DisplayTest, DrawingAdaptsToTheWindowSize) {
    MakeCamera()->background = {0, 1, 0};
    Application::Get().SetScreen({400, 300});
    const Pixels drawn = Shoot();
    EXPECT_EQ(drawn.width, 400);
    // The last pixel of the new size. It lies outside the old 320 by 240 and stays black if the
    // drawing area doesn't grow with the window.
    EXPECT_EQ(ColorAt(drawn, 399, 299), "00FF00");
}

}
}
