/*
 * Runs the real screen and popup managers in a World that moves only when a test steps it.
 * ScreensTest registers test templates under the paths of four screens and one popup, so opening
 * such a type yields a TestScreen or TestPopup. A TestScreen logs its events in `life` and keeps
 * the callbacks it is given, and the test calls them when it wants the answer or the scene to
 * arrive. `heard` collects the types that the manager announces. The static switches of TestScreen
 * must be set before the call that should notice them.
 */
#pragma once

#include "base/core/Log.h"
#include "base/core/Texts.h"
#include "base/engine/Application.h"
#include "base/engine/Input.h"
#include "base/engine/Resources.h"
#include "base/engine/World.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/IUnfinishedPage.h"
#include "client/screens/views/PageInScene.h"
#include "client/screens/views/VekBundleScreens.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

namespace tolvex {

// Records its events.
class TestScreen : public VekScreen, public IUnfinishedPage, public IPageInScene {
public:
    void Init() override {
        VekScreen::Init();
        life += "init ";
        // The exchange clears the switch, so just one screen leaves, and it does so before its
        // Init has returned.
        if (std::exchange(leavesAtOnce, false)) OnBack();
    }
    void Open() override {
        VekScreen::Open();
        life += "open ";
    }
    void ReturnTo() override {
        VekScreen::ReturnTo();
        life += "return ";
    }
    void Close() override {
        // Written before the base class closes, so whatever that call records comes after it.
        life += "close ";
        VekScreen::Close();
    }
    void RefreshScreen() override { life += "refresh "; }
    void OnBack() override {
        ++backs;
        VekScreen::OnBack();
    }
    void Pressed() { ++presses; }
    bool IsUnfinished() override { return isUnfinished; }
    // Only keeps the continuation: the screen stays until the test calls `leave`.
    void AskToLeave(const Delegate<>& go) override { leave = go; }
    bool IsSceneLoaded() const override { return isSceneLoaded; }
    void LoadScene(const Delegate<>& onLoaded) override { sceneLoaded = onLoaded; }

    std::string life;
    int presses = 0;
    int backs = 0;
    bool isUnfinished = false;
    Delegate<> leave; // continues after the answer
    // Static because a test must choose the value before the page exists. It outlives a test, so
    // ScreensTest sets it back to true.
    inline static bool isSceneLoaded = true;
    inline static bool leavesAtOnce = false; // the next one finds nothing to show
    Delegate<> sceneLoaded;

    DESCRIBED(TestScreen)
};

class TestPopup : public PopupPanel {
public:
    DESCRIBED(TestPopup)
};

// The real user interface without a window: 1920 x 1080 pixels, one unit per pixel.
struct ScreensTest : testing::Test {
    static constexpr double Frame = 1.0 / 60;
    // The chat, friends and inbox. They get a template of the tests.
    static constexpr Screen<> First{8};
    static constexpr Screen<> Second{9};
    static constexpr Screen<> Third{113};
    static constexpr auto Missing = VekScreen_Type{-1}; // exists in no build

    World world;
    std::vector<VekScreen_Type> heard;

    ScreensTest() {
        Resources::Get().ReadIndex(InBuild("share/resources.index"));
        // All four types share one template, which is why Open can ask for a TestScreen whichever
        // of them it gets.
        for (const VekScreen_Type type : {First, Second, Third, Screens::Main})
            Add(VekBundleScreens::GetResourcePath(type), "TestScreen");
        Add("GUI/Popups/TestPopup", "TestPopup");
        Application::Get().SetScreen({1920, 1080});
        TestScreen::isSceneLoaded = true;
        Screens().currentScreenChanged += {&Screens(), [this](VekScreen_Type type) { heard.push_back(type); }};
        world.Step(Frame);
    }

    static void Add(const std::string& path, const std::string& name) {
        Resources::Get().Add(path, InSource("tests/client/screens/templates/") + name + ".yaml");
    }
    static ScreensManager& Screens() { return ScreensManager::Instance(); }
    static PopupSystem& Popups() { return PopupSystem::Instance(); }
    // Dereferences the result, so it is only for screens that do open. Tests that expect null call
    // Screens().Open themselves.
    static TestScreen& Open(VekScreen_Type type) { return *Screens().Open<TestScreen>(type); }

    Input& Devices() { return Process::Get<Input>(); }
    // In units from the window's centre.
    void MoveMouse(Vector2 place) {
        // Half of 1920 x 1080 is added, so {0, 0} becomes pixel {960, 540}.
        Devices().MoveMouse(place + Vector2{960, 540});
        world.Step(Frame);
    }
    void Press(Vector2 place) {
        // The pointer gets a frame at its new place before the button goes down.
        MoveMouse(place);
        Devices().Press(MouseButton::Left);
        world.Step(Frame);
    }
    void Release() {
        Devices().Release(MouseButton::Left);
        world.Step(Frame);
    }
    void Click(Vector2 place) {
        Press(place);
        Release();
        world.Run(0.3);
    }
    void Swipe(Vector2 by) {
        Press({});
        // Ten moves of one frame each, measured from the centre where the press began: for {100,
        // 0} they go to 10, 20 and so on up to 100, in a sixth of a second.
        for (int i = 1; i <= 10; ++i)
            MoveMouse(by * (static_cast<float>(i) / 10));
        Release();
        world.Run(1.5);
    }
};

}
