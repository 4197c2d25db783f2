#pragma once

#include "PlayedGame.h"

namespace tolvex {

// A game whose player presses only highlighted buttons.
struct LedGame : PlayedGame {
    static bool IsAt(VekScreen_Type type) { return ScreensManager::Instance().CurrentScreenTypeIs(type); }

    static std::vector<SceneObject*> Lit() { return Driver::Lit(); }

    // Presses highlighted buttons until the condition is met. There must always be exactly one.
    template<class Condition>
    void Follow(Condition until, const std::string& what) {
        for (int press = 0; press < 60; ++press) {
            constexpr double longestFight = 180;
            if (!StepUntil([&] { return until() || !Lit().empty(); }, longestFight)) {
                Photograph("hour-stuck");
                FAIL() << "nothing is lit on the way to " << what;
            }
            if (until()) return;
            world->Run(0.4);
            if (until()) return;
            const auto lit = Lit();
            if (lit.empty()) continue;
            std::string names;
            for (const SceneObject* one : lit)
                names += one->Name() + " ";
            ASSERT_EQ(lit.size(), 1U) << what << ": " << names;
            Click(*lit.front());
            world->Run(0.3);
        }
        Photograph("hour-stuck");
        FAIL() << "no end on the way to " << what;
    }

    // With the button, or else with the back key. Gives up what was begun, if the page asks.
    void GoHome() {
        const PopupSystem& popups = PopupSystem::Instance();
        const auto isHome = [] { return IsAt(Screens::Main); };
        for (int presses = 0; presses < 8 && !isHome() && !popups.IsBlockingPopupActive(); ++presses) {
            const SceneObject* const home = Driver::Find("crossButton");
            const bool leaves = home && !popups.IsShowingPopup();
            leaves ? Click(*home) : Press(Key::Escape);
            for (int frame = 0; frame < 60 && !isHome(); ++frame)
                world->Step(1.0 / 60);
            if (leaves && IsShown("confirmButton")) Click("confirmButton");
        }
    }

    // Goes through the dialogue of a scene, with Enter and with taps.
    void Watch(const std::string& picture = {}) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("lineLabel"); })) << picture;
        if (!picture.empty()) Photograph(picture);
        for (int taps = 0; taps < 12 && IsShown("narrationLabel"); ++taps) {
            taps % 2 == 0 ? Press(Key::Enter) : Click("tap");
            world->Run(0.4);
            if (taps == 0 && !picture.empty() && IsShown("lineLabel")) Photograph(picture + "-answer");
        }
        ASSERT_FALSE(IsShown("narrationLabel")) << picture << ": the scene never ends";
    }
};

}
