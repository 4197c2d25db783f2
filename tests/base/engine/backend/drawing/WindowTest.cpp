/*
 * Opens a visible window on an X11 desktop and checks what passes between it and the game: input,
 * focus, clipboard, size and the decision whether to draw at all. Events are either pushed into
 * SDL's queue or sent as key presses from outside, and a frame reads them before it steps the
 * world. The second fixture reads the pixels that the window really shows. It paints over them to
 * find out whether a frame has drawn something. Much of this depends on other processes, so many
 * tests repeat frames until a result arrives or a limit is reached.
 */
#include "base/engine/backend/Display.h"

#include "base/core/Files.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/engine/Input.h"
#include "base/engine/InputMethod.h"
#include "base/engine/Light.h"
#include "base/engine/MeshBuilder.h"
#include "base/engine/Renderer.h"
#include "base/engine/Stage.h"
#include "base/engine/UnopenedUrls.h"
#include "base/engine/World.h"
#include "base/engine/backend/FrameLoop.h"
#include "support/SeenWindow.h"
#include "support/TempFolder.h"

#include <OgreTextureManager.h>
#include <SDL.h>
#include <X11/keysym.h>
#include <chrono>
#include <cstdlib>
#include <gmock/gmock.h>
#include <set>

namespace tolvex {
namespace {

// X11 codes, which stand for a place on the keyboard and not for a letter. A test can therefore
// give the same key another symbol and still press it by its code.
constexpr unsigned char keyE = 26, keyControl = 37, keyF = 41, keyQuote = 48, keyV = 55, keyF12 = 96;

struct WindowTest : testing::Test {
    World world;
    Display display{{.width = 640, .height = 400}};
    Input& input = Process::Get<Input>();

    // Events come first, so that the step already sees the input of this frame.
    void Frame() {
        display.ReadEvents();
        world.Step(1.0 / 60);
    }
    template<class Fill>
    void Send(std::uint32_t type, Fill fill) {
        SDL_Event event{};
        fill(event);
        // SDL_Event is a union, and assigning one of its members also overwrites the type with
        // zero. The type must therefore be written after the fill.
        event.type = type;
        SDL_PushEvent(&event);
    }
    // Runs at least one frame and at most 100 with pauses of 10 milliseconds. It returns silently
    // when the condition isn't met, so callers have to check the result themselves.
    void FramesUntil(const std::function<bool()>& done) {
        for (int i = 0; i < 100; ++i) {
            Frame();
            if (done()) return;
            SDL_Delay(10);
        }
    }
};

TEST_F(WindowTest, InputReachesTheGameInTheNextFrame) {
    const SeenWindow seen;
    Frame();
    Send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& e) { e.button = {.button = SDL_BUTTON_RIGHT, .x = 100, .y = 30}; });
    seen.Press(keyF);
    seen.Press(keyF12);
    Send(SDL_FINGERDOWN, [](SDL_Event& e) { e.tfinger = {.fingerId = 7, .x = 0.5F, .y = 0.25F}; });
    // Key presses travel through the X server and arrive some time later. F12 is pressed after F,
    // so once it is down, F has arrived too.
    FramesUntil([this] { return input.IsDown(Key::F12); });
    // The event counts 30 down from the top of a window that is 400 high: 400 - 30 = 370.
    EXPECT_EQ(input.MousePosition(), Vector2(100, 370)) << "y is measured from below";
    EXPECT_TRUE(input.WasPressed(MouseButton::Right));
    EXPECT_TRUE(input.IsDown(Key::F));
    EXPECT_TRUE(input.IsDown(Key::F12));
    ASSERT_EQ(input.Touches().size(), 1U);
    // Finger positions are fractions of the window, also from the top: 0.5 * 640 = 320 and (1 -
    // 0.25) * 400 = 300.
    EXPECT_EQ(input.Touches()[0].position, Vector2(320, 300));

    Send(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    Frame();
    EXPECT_FALSE(input.IsDown(Key::F)) << "losing the focus releases all keys";
    EXPECT_FALSE(Application::Get().IsFocused());
}

TEST_F(WindowTest, ShortcutsWorkInOtherScriptsAndPasteTheLatestText) {
    const SeenWindow seen;
    SDL_SetClipboardText("copied elsewhere");
    // The key now yields a Cyrillic letter, so the shortcut can't be found by its symbol.
    const KeySym latin = seen.Relabel(keyV, XK_Cyrillic_em);
    seen.Press(keyV, ControlMask);
    FramesUntil([this] { return input.WasPressed(Key::V); });
    EXPECT_TRUE(input.WasPressed(Key::V));
    EXPECT_EQ(Application::Get().clipboard, "copied elsewhere");
    // The keyboard mapping belongs to the X server and outlasts this process, so the old symbol
    // must be put back. EXPECT lets the test go on after a failure, so this line is reached then
    // too.
    seen.Relabel(keyV, latin);
}

TEST_F(WindowTest, KeysThatAnotherProgramSeesReleasedAreNotHeld) {
    const SeenWindow seen;
    Frame();
    seen.Press(keyControl);
    FramesUntil([this] { return input.IsDown(Key::Control); });
    EXPECT_TRUE(input.IsDown(Key::Control));
    // The press of F comes without ControlMask. That is the one hint that Control is up, because
    // no release was sent.
    seen.Press(keyF); // a shortcut of the desktop has taken the release of Control
    FramesUntil([this] { return input.IsDown(Key::F); });
    EXPECT_FALSE(input.IsDown(Key::Control));

    // The press and the loss of focus may arrive together. The press must still count, but the key
    // must not stay down.
    seen.Press(keyE);
    Send(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    FramesUntil([this] { return input.WasPressed(Key::E); });
    EXPECT_TRUE(input.WasPressed(Key::E));
    EXPECT_FALSE(input.IsDown(Key::E)) << "the window that has the focus now gets the release";
}

TEST_F(WindowTest, SeveralKeysMakeOneLetterInATextField) {
    const SeenWindow seen;
    const KeySym usual = seen.Relabel(keyQuote, XK_dead_acute);
    // Presses the accent and then the letter, and collects the typed text of each frame until
    // there is some. The accent alone yields no text, so the result is either the plain letter or
    // the combined one.
    const auto type = [&] {
        seen.Press(keyQuote);
        seen.Press(keyE);
        std::string text;
        FramesUntil([&] {
            input.ForEachKeystroke([&](Key, const std::string& typed) { text += typed; });
            return !text.empty();
        });
        return text;
    };
    EXPECT_EQ(type(), "e") << "without a text field, the keys belong to the game";
    // A caret position stands for a text field being edited. The frame after it lets the window
    // react before the next keys are pressed.
    Process::Get<InputMethod>().caret = {10, 10};
    Frame();
    EXPECT_EQ(type(), "é");
    seen.Relabel(keyQuote, usual);
}

TEST_F(WindowTest, ReportsAPageThatNoProgramCanOpen) {
    const TempFolder programs;
    // Copied into a string, because the pointer from getenv may become invalid when setenv changes
    // the variable.
    const std::string path = std::getenv("PATH");
    // The temporary folder comes first, so the script written below is found before a real
    // xdg-open. The system folders stay in the path for other commands.
    setenv("PATH", (programs.Path().string() + ":/bin:/usr/bin").c_str(), 1);
    const auto fails = [&](const char* answer) {
        const auto opener = programs.Path() / "xdg-open";
        Files::Write(opener, std::string("#!/bin/sh\n") + answer + "\n");
        // A newly written file isn't executable, and without this permission the script couldn't
        // be started.
        std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
        Trackable owner;
        bool hasFailed = false;
        // The callback writes to a local variable. Its owner is local as well, so both end with
        // the same call.
        Process::Get<UnopenedUrls>().OnFound += {&owner, [&](const std::string&) { hasFailed = true; }};
        // True means that the program was started, not that it succeeded. Its exit code arrives in
        // a later frame through OnFound.
        EXPECT_TRUE(Application::Get().OpenUrl("https://hollowgrip.example"));
        // If the script succeeds, nothing is reported, so that case uses all 100 rounds and takes
        // at least a second.
        for (int i = 0; i < 100 && !hasFailed; ++i) {
            Frame();
            SDL_Delay(10);
        }
        return hasFailed;
    };
    EXPECT_TRUE(fails("exit 3"));
    EXPECT_FALSE(fails("exit 0"));
    // The environment is shared by the whole process, and the temporary folder is about to vanish.
    setenv("PATH", path.c_str(), 1);
}

TEST_F(WindowTest, GameReactsToWindowEvents) {
    SceneObject::Make("camera")->AddComponent<Camera>();
    Frame();
    SDL_SetWindowSize(SDL_GetWindowFromID(1), 800, 500);
    // The desktop may apply the new size later, so frames are run until the game has heard of it.
    for (int i = 0; i < 100 && Application::Get().screenSize.x != 800; ++i) {
        Frame();
        SDL_Delay(10);
    }
    EXPECT_EQ(Application::Get().screenSize, Vector2(800, 500));
    Frame();

    Send(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_MINIMIZED; });
    Frame();
    EXPECT_TRUE(Application::Get().IsPaused());
    Send(SDL_QUIT, [](SDL_Event&) {});
    Frame();
    EXPECT_TRUE(Application::Get().IsQuitting());
}

TEST(NewWindowTest, FillsALargeScreenUnlessItsSizeWasChosen) {
    const World world;
    for (const bool fills : {true, false}) {
        const Window window({.width = 320, .height = 200, .fillsLargeScreen = fills});
        SDL_Window* opened = nullptr;
        // SDL numbers windows upwards from 1 and doesn't give the number of a closed window to the
        // next one. The second window may thus have a higher number, and the search goes up until
        // it finds one.
        for (std::uint32_t id = 1; !opened; ++id)
            opened = SDL_GetWindowFromID(id);
        EXPECT_EQ((SDL_GetWindowFlags(opened) & SDL_WINDOW_MAXIMIZED) != 0, fills);
    }
}

TEST_F(WindowTest, FewerFramesAreDrawnWithoutFocusExceptInFights) {
    Application::Get().targetFrameRate = 200;
    FrameLoop loop(display);
    // Counts how many of 50 steps really draw. isDrawing is read after each step and tells whether
    // that step did.
    const auto drawn = [&](bool isFocused, bool isFight) {
        Application::Get().SetFocused(isFocused);
        Stage::Get().restsWithoutFocus = !isFight;
        int frames = 0;
        for (int i = 0; i < 50; ++i) {
            loop.Step();
            frames += display.isDrawing ? 1 : 0;
        }
        return frames;
    };
    EXPECT_EQ(drawn(true, false), 50);
    // Taken before the steps, so the measured time is never too short for the limit below.
    const auto begin = std::chrono::steady_clock::now();
    const int frames = drawn(false, false);
    EXPECT_GE(frames, 1);
    // Allows one picture at once and one more per 200 milliseconds. If the steps take 450
    // milliseconds, 1 + 2 = 3 pictures are allowed. The limit follows the measured time, so a slow
    // computer doesn't fail the test.
    EXPECT_LE(frames, 1 + (std::chrono::steady_clock::now() - begin) / std::chrono::milliseconds(200));
    EXPECT_EQ(drawn(false, true), 50);
}

TEST_F(WindowTest, NothingIsDrawnWhileAnotherWindowCoversTheGame) {
    Application::Get().targetFrameRate = 200;
    FrameLoop loop(display);
    SeenWindow seen;
    // Tries up to 2000 steps, because the desktop reports covering and uncovering with a delay.
    // Where covered windows aren't reported, the wait for false runs through all of them.
    const auto becomes = [&](bool isDrawing) {
        for (int i = 0; i < 2000; ++i) {
            loop.Step();
            if (display.isDrawing == isDrawing) return true;
        }
        return false;
    };
    EXPECT_TRUE(becomes(true));
    seen.Cover();
    // The game still has the focus. It draws on if the desktop blends its windows and doesn't report covered ones.
    EXPECT_EQ(becomes(false), seen.CanBeCovered());
    seen.CloseCover();
    EXPECT_TRUE(becomes(true));
}

// The window's real content is read through seen, so a picture that was drawn but not shown
// doesn't count.
struct StillPictureTest : WindowTest {
    SeenWindow seen;
    std::shared_ptr<UiDrawList> backList = std::make_shared<UiDrawList>();
    std::shared_ptr<UiDrawList> frontList = std::make_shared<UiDrawList>();

    // One unit is one pixel, and the origin is in the middle.
    Camera& MakeCamera(int depth, std::shared_ptr<UiDrawList> widgets) {
        auto& camera = *SceneObject::Make("camera")->AddComponent<Camera>();
        camera.Object().SetPosition({0, 0, -10});
        camera.orthographic = true;
        // Half of the window's height of 400, which gives one pixel per unit.
        camera.size = 200;
        camera.depth = depth;
        // A camera for widgets keeps what the cameras below it have drawn. It also has a layer of
        // its own, so it doesn't draw the objects of the world a second time.
        camera.clear = widgets ? CameraClear::Nothing : CameraClear::Color;
        camera.layers = widgets ? Layer::SafeAreaUI : Layer::Default;
        // Must come after the two lines above: they test the pointer, and moving it leaves it
        // empty.
        camera.widgets = std::move(widgets);
        return camera;
    }
    // Replaces the whole list with one quad. With a texture, the color tints it; without one, the
    // quad is a plain area with straight corners.
    static void Fill(UiDrawList& list, Rect area, Color color, const UiState& state = {}) {
        list.Clear();
        const UiQuad quad =
            state.texture ? MakeQuad({}, area, {0, 0, 1, 1}, color, color) : MakeQuad({}, {area, color, color, 0, 0});
        list.Add(state, {&quad, 1});
    }
    static std::shared_ptr<Texture> Plain(Color color) {
        Pixels pixel(1, 1);
        const UiColor bytes(color);
        pixel.bytes = {bytes.r, bytes.g, bytes.b, 255};
        return std::make_shared<Texture>(std::move(pixel));
    }
    // Looks at the center of the window, which the area called middle and the boxes at the origin
    // cover.
    std::string Middle() const {
        const Pixels picture = seen.Read();
        const std::uint8_t* const p = picture.At(picture.width / 2, picture.height / 2);
        return Color::FromBytes(p[0], p[1], p[2]).ToText().substr(0, 6);
    }
    // Enough frames without a change for the display to stop drawing.
    void Rest() {
        for (int frame = 0; frame < 10; ++frame)
            Frame();
    }
    // Passes game time and not real time: 20 seconds are 200 steps of 0.1. Window events aren't
    // read meanwhile.
    void Wait(int seconds) {
        for (int frame = 0; frame < 10 * seconds; ++frame)
            world.Step(0.1);
    }
};

constexpr Rect middle{-50, -50, 100, 100};
// The color that Smear leaves behind. The scenes here don't use it, so finding it in the middle
// means that nothing has been drawn since.
constexpr const char* smeared = "FF00FF";

// Before each change the picture is at rest, and nothing may be drawn.
TEST_F(StillPictureTest, DrawsEachChangeInTheNextFrameAndNothingElse) {
    Camera& world3D = MakeCamera(0, nullptr);
    MakeCamera(10, backList);
    MakeCamera(20, frontList);
    const auto picture = Plain({0, 1, 0});
    const auto painted = std::make_shared<RenderTexture>(8, 8, 0);
    // Otherwise the texture would count as changing in each frame, and the picture would never
    // come to rest.
    painted->everyFrame = false;
    const auto look = std::make_shared<Material>("Enlarged");
    look->SetTexture("_MainTex", Plain({1, 1, 1}));
    MeshRenderer* box = nullptr;
    // The changes build on each other, so their order matters. The blue background of the first
    // one returns when both lists are empty, and again when the box has moved 200 units aside. The
    // last two alter nothing in the scene but still require a new picture, because the smeared one
    // must disappear.
    const struct {
        const char* what;
        std::function<void()> change;
        const char* color;
    } changes[] = {
        {"a background", [&] { world3D.background = {0, 0, 1}; }, "0000FF"},
        {"widgets", [&] { Fill(*backList, middle, {1, 0, 0}); }, "FF0000"},
        {"widgets above", [&] { Fill(*frontList, middle, {1, 1, 1}, {.texture = picture}); }, "00FF00"},
        {"pixels", [&] { picture->Replace(Plain({0, 1, 1})->Read()); }, "00FFFF"},
        {"a picture", [&] { Fill(*frontList, middle, {1, 1, 1}, {.texture = painted}); }, "FF0000"}, // transparent
        {"what is painted", [&] { Stage::Get().device->Paint(painted, look); }, "FFFFFF"},
        {"no widgets above", [&] { frontList->Clear(); }, "FF0000"},
        {"no widgets", [&] { backList->Clear(); }, "0000FF"},
        {"an object",
         [&] {
             MeshBuilder builder;
             builder.AddBox({100, 100, 1});
             box = SceneObject::Make("box")->AddComponent<MeshRenderer>();
             box->mesh = Asset(builder.Finish());
             box->materials = {Asset(std::make_shared<Material>("Unlit"))};
         },
         "FFFFFF"},
        {"a material", [&] { box->OwnMaterial().SetColor("_Color", {1, 0, 0}); }, "FF0000"},
        {"a place", [&] { box->Object().SetPosition({200, 0, 0}); }, "0000FF"},
        {"the desktop", [&] { seen.Uncover(); }, "0000FF"},
        {"the size", [] { Application::Get().OnScreenChanged.RaiseEach(); }, "0000FF"},
    };
    for (const auto& [what, change, color] : changes) {
        // The first rest lets the effects of the previous change settle. After the second one the
        // smear must be intact, and then a single frame has to show the change.
        Rest();
        seen.Smear();
        Rest();
        EXPECT_EQ(Middle(), smeared) << "drawn without need before " << what;
        change();
        Frame();
        EXPECT_EQ(Middle(), color) << what;
    }
}

TEST_F(StillPictureTest, KeepsTheOldPictureUntilAllNewTexturesAreReady) {
    MakeCamera(10, backList);
    Fill(*backList, middle, {1, 0, 0});
    Frame();
    display.preparesUntil.emplace(); // long ago: each frame may only do one step
    // Two new textures cover the same area, blue below green. If the picture were shown with just
    // one of them ready, blue or a gap would appear.
    Fill(*backList, middle, {1, 1, 1}, {.texture = Plain({0, 0, 1})});
    const UiQuad quad = MakeQuad({}, middle, {0, 0, 1, 1}, {1, 1, 1}, {1, 1, 1});
    backList->Add({.texture = Plain({0, 1, 0})}, {&quad, 1});
    std::set<std::string> colors;
    for (int frame = 0; frame < 1000 && colors.size() < 2; ++frame) {
        Frame();
        colors.insert(Middle());
    }
    // The set sorts its entries, so green comes before red here although it appeared later. A
    // third color means that an unfinished picture was shown.
    EXPECT_THAT(colors, testing::ElementsAre("00FF00", "FF0000"));
}

TEST_F(StillPictureTest, SpreadsNewMeshesOverSeveralFrames) {
    MakeCamera(0, nullptr).background = {0, 0, 1};
    Frame();
    display.preparesUntil.emplace(); // long ago: each frame may only do one step
    const int count = 3;
    for (int i = 0; i < count; ++i) {
        MeshBuilder builder;
        builder.AddBox({100, 100, 1});
        auto* const box = SceneObject::Make("box")->AddComponent<MeshRenderer>();
        box->mesh = Asset(builder.Finish());
        box->materials = {Asset(std::make_shared<Material>("Unlit"))};
    }
    int frames = 0;
    // The boxes share one place, so the middle turns white as soon as they are shown. Reaching
    // that in fewer than three frames would mean that one frame prepared several meshes.
    for (; frames < 100 && Middle() == "0000FF"; ++frames)
        Frame();
    EXPECT_EQ(Middle(), "FFFFFF");
    EXPECT_GE(frames, count);
}

// While only the foreground changes, a copy of the background is drawn. It must have the same pixels.
TEST_F(StillPictureTest, ACopyOfTheBackgroundHasTheSamePixels) {
    MakeCamera(10, backList);
    MakeCamera(20, frontList);
    // Twenty translucent shapes overlap, alternate between two blend modes and partly lie on half
    // pixels. Small differences in blending or rounding thus become visible in the bytes.
    const auto fillBack = [this](float shift) {
        backList->Clear();
        for (int i = 0; i < 20; ++i) {
            const float at = static_cast<float>(i) * 10.5F + shift;
            const UiShape shape{{at - 300, at - 190, 201, 151.5F}, {0.2F, 0.5F, 1, 0.3F}, {1, 0.1F, 0, 0.1F}, 20};
            const UiQuad quad = MakeQuad({}, shape);
            backList->Add({.blend = i % 2 ? UiBlend::Add : UiBlend::Normal}, {&quad, 1});
        }
    };
    fillBack(0);
    for (int round = 0; round < 3; ++round) {
        for (int frame = 0; frame < 6; ++frame) {
            // The front square moves by 20 per frame from -100 to 0 while the back list stays as
            // it is, which is the case in which the copy is used.
            Fill(*frontList, {static_cast<float>(frame) * 20 - 100, 0, 30, 30}, {1, 1, 1, 0.5F});
            Frame();
        }
        const Pixels copied = seen.Read();
        // Requests the picture again without touching either list, so both readings show the same
        // scene and must agree byte by byte.
        seen.Uncover();
        Frame();
        const Pixels drawn = seen.Read();
        EXPECT_TRUE(copied.bytes == drawn.bytes) << round;
        // Moves the shapes by 30, 60 and then 90. The next frame has to show this even though a
        // copy of the old background exists.
        fillBack(static_cast<float>(round + 1) * 30);
        Frame();
        EXPECT_FALSE(seen.Read().bytes == drawn.bytes) << "the copy is out of date";
    }
}

// Counts whatever Ogre's texture manager holds, including textures that don't come from the test.
// The number is therefore useful just for comparing two moments.
std::ptrdiff_t TextureCount() {
    auto textures = Ogre::TextureManager::getSingleton().getResourceIterator();
    return std::distance(textures.begin(), textures.end());
}

TEST_F(StillPictureTest, FreesTexturesThatNothingShowsAndShowsThemAgain) {
    MakeCamera(10, backList);
    Pixels pixels(512, 512);
    // i % 4 % 2 is 0, 1, 0, 1 for the four bytes of a pixel, which gives an opaque green.
    for (std::size_t i = 0; i < pixels.bytes.size(); ++i)
        pixels.bytes[i] = i % 4 % 2 ? 255 : 0;
    const auto green = std::make_shared<Texture>(std::move(pixels));
    Frame();
    // Counted after a frame, so that the textures the display needs for itself are already
    // included.
    const std::ptrdiff_t before = TextureCount();
    // The second round shows the same texture after it was freed, so the display has to create it
    // again from the Texture object.
    for (int time = 0; time < 2; ++time) {
        Fill(*backList, middle, {1, 1, 1}, {.texture = green});
        Wait(20);
        EXPECT_EQ(Middle(), "00FF00");
        EXPECT_GT(TextureCount(), before);
        // The test still holds the texture, so what is freed here is the display's copy and not
        // the pixels themselves.
        backList->Clear();
        Wait(20);
        EXPECT_EQ(TextureCount(), before);
    }
}

TEST_F(StillPictureTest, KeepsAStillRenderTextureAfterAnotherOneIsReleased) {
    MakeCamera(10, backList);
    Camera& studio = MakeCamera(0, nullptr);
    studio.background = {0, 0, 1};
    studio.target = std::make_shared<RenderTexture>(64, 64, 0);
    auto other = std::make_shared<RenderTexture>(32, 32, 0);
    Fill(*backList, middle, {1, 1, 1}, {.texture = other});
    Frame();
    Fill(*backList, middle, {1, 1, 1}, {.texture = studio.target});
    // The list was refilled one line above and no longer refers to this texture, so this drops the
    // last reference held here.
    other.reset();
    // A time far in the future, so the preparation isn't spread over several frames as in the
    // tests above.
    display.preparesUntil = std::chrono::steady_clock::time_point::max();
    Wait(20);
    // The new tint forces a new picture. Half of the blue 255 is 128, or 80 in hexadecimal, so the
    // result proves both that the window was drawn again and that the texture kept its content.
    Fill(*backList, middle, {1, 1, 0.5F}, {.texture = studio.target});
    Frame();
    EXPECT_EQ(Middle(), "000080");
}

TEST_F(StillPictureTest, SinglePicturesHaveShadowsEvenAtTheLowestQuality) {
    Stage::Get().plain = true;
    // A small box stands in front of a large one, which serves as the wall for its shadow.
    for (const float z : {0.F, 4.F}) {
        MeshBuilder builder;
        builder.AddBox(z > 0 ? Vector3(14, 14, 0.1F) : Vector3(2, 2, 0.1F));
        auto* const box = SceneObject::Make("box")->AddComponent<MeshRenderer>();
        box->Object().SetPosition({0, 0, z});
        box->mesh = Asset(builder.Finish());
    }
    auto* const lamp = SceneObject::Make("lamp")->AddComponent<Light>();
    lamp->Object().SetPosition({-4, 0, -4});
    // Turns the lamp towards the boxes. From x = -4 and z = -4, the ray past the small box's left
    // edge at x = -1 goes 3 aside in 4 units of depth, so it meets the wall at about x = 2, within
    // the camera's view.
    lamp->Object().SetRotation(Quaternion::FromAxis({0, 1, 0}, 25));
    lamp->shadows = true;
    lamp->type = LightType::Spot;
    lamp->range = 40;
    Camera& camera = MakeCamera(0, nullptr);
    camera.orthographic = false;
    camera.fieldOfView = 40;
    camera.target = std::make_shared<RenderTexture>(64, 64, 0);
    camera.target->everyFrame = false;
    // Renders and reads at once. The two pictures differ just in the lamp's shadows, so equal
    // bytes would mean that none were drawn.
    const auto take = [&] {
        camera.Render();
        return camera.target->Read().bytes;
    };
    const auto withShadows = take();
    lamp->shadows = false;
    EXPECT_FALSE(take() == withShadows);
}

}
}
