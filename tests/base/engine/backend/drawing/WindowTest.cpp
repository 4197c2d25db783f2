#include "base/engine/backend/Display.h"

#include "base/core/Files.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/engine/Input.h"
#include "base/engine/UnopenedUrls.h"
#include "base/engine/World.h"
#include "support/TempFolder.h"

#include <SDL.h>
#include <cstdlib>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct WindowTest : testing::Test {
    World world;
    Display display{{.width = 640, .height = 400}};
    Input& input = Process::Get<Input>();

    void Frame() {
        display.ReadEvents();
        world.Step(1.0 / 60);
    }
    template<class Fill>
    void Send(std::uint32_t type, Fill fill) {
        SDL_Event event{};
        fill(event);
        event.type = type;
        SDL_PushEvent(&event);
    }
};

TEST_F(WindowTest, InputReachesTheGameInTheNextFrame) {
    Frame();
    Send(SDL_MOUSEBUTTONDOWN, [](SDL_Event& e) { e.button = {.button = SDL_BUTTON_RIGHT, .x = 100, .y = 30}; });
    Send(SDL_KEYDOWN, [](SDL_Event& e) { e.key.keysym.sym = SDLK_f; });
    Send(SDL_KEYDOWN, [](SDL_Event& e) { e.key.keysym.sym = SDLK_F12; });
    Send(SDL_FINGERDOWN, [](SDL_Event& e) { e.tfinger = {.fingerId = 7, .x = 0.5F, .y = 0.25F}; });
    Frame();
    EXPECT_EQ(input.MousePosition(), Vector2(100, 370)) << "the game counts from below";
    EXPECT_TRUE(input.WasPressed(MouseButton::Right));
    EXPECT_TRUE(input.IsDown(Key::F));
    EXPECT_TRUE(input.IsDown(Key::F12));
    ASSERT_EQ(input.Touches().size(), 1U);
    EXPECT_EQ(input.Touches()[0].position, Vector2(320, 300));

    Send(SDL_WINDOWEVENT, [](SDL_Event& e) { e.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    Frame();
    EXPECT_FALSE(input.IsDown(Key::F)) << "whoever leaves the window lets go of everything";
    EXPECT_FALSE(Application::Get().IsFocused());
}

TEST_F(WindowTest, ReportsAPageThatNoProgramCanOpen) {
    const TempFolder programs;
    const std::string path = std::getenv("PATH");
    setenv("PATH", (programs.Path().string() + ":/bin:/usr/bin").c_str(), 1);
    const auto fails = [&](const char* answer) {
        const auto opener = programs.Path() / "xdg-open";
        Files::Write(opener, std::string("#!/bin/sh\n") + answer + "\n");
        std::filesystem::permissions(opener, std::filesystem::perms::owner_all);
        Trackable owner;
        bool hasFailed = false;
        Process::Get<UnopenedUrls>().OnFound += {&owner, [&](const std::string&) { hasFailed = true; }};
        EXPECT_TRUE(Application::Get().OpenUrl("https://hollowgrip.example"));
        for (int i = 0; i < 100 && !hasFailed; ++i) {
            Frame();
            SDL_Delay(10);
        }
        return hasFailed;
    };
    EXPECT_TRUE(fails("exit 3"));
    EXPECT_FALSE(fails("exit 0"));
    setenv("PATH", path.c_str(), 1);
}

TEST_F(WindowTest, GameReactsToWindowEvents) {
    SceneObject::Make("camera")->AddComponent<Camera>();
    Frame();
    SDL_SetWindowSize(SDL_GetWindowFromID(1), 800, 500);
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

}
}
