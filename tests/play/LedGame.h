#pragma once

#include "PlayedGame.h"

#include "base/ui/Button.h"
#include "base/ui/ListRow.h"
#include "base/ui/Pointers.h"
#include "client/screens/views/TutorialHighlight.h"
#include "client/widgets/OnboardingTapHighlight.h"

namespace tolvex {

// A game whose player presses what is lit, and nothing else.
struct LedGame : PlayedGame {
    static bool IsAt(VekScreen_Type type) { return ScreensManager::Instance().CurrentScreenTypeIs(type); }

    // Where a frame or a ring is, and nothing lies over it.
    std::vector<SceneObject*> Lit() {
        std::vector<SceneObject*> lit;
        for (const TutorialHighlight* frame : world->FindComponents<TutorialHighlight>()) {
            SceneObject* const framed = frame->Object().Parent();
            const auto* const area = framed->GetComponent<ui::Area>();
            const auto* const button = framed->GetComponent<ui::Button>();
            if (!area || (button && !button->Interactable())) continue;
            const Vector3 place = framed->ToWorld(area->LocalCenter());
            const SceneObject* const top =
                ui::Pointers::Get().ObjectAt(ui::UICamera::For(framed->GetLayer())->WorldToScreen(place).XY());
            for (const SceneObject* object = top; object; object = object->Parent())
                if (object == framed) lit.push_back(framed);
        }
        for (const ui::ListRow* row : world->FindComponents<ui::ListRow>()) { // which frame themselves
            const SceneObject* const frame = row->Object().Find("next");
            if (frame && frame->ActiveSelf() && !PopupSystem::Instance().IsShowingPopup()) lit.push_back(&row->Object());
        }
        for (const OnboardingTapHighlight* ring : world->FindComponents<OnboardingTapHighlight>())
            if (!PopupSystem::Instance().IsShowingPopup()) lit.push_back(&ring->Object());
        return lit;
    }

    // Follows the light until something has come about. There is always one thing to press, and never two.
    template<class Condition>
    void Follow(Condition until, const std::string& what) {
        for (int press = 0; press < 60; ++press) {
            if (!StepUntil([&] { return until() || !Lit().empty(); }, 30)) {
                Photograph("hour-stuck");
                FAIL() << "Nothing is lit on the way to " << what;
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
        FAIL() << "No end on the way to " << what;
    }

    // Taps through all that is said in a scene.
    void Watch(const std::string& picture = {}) {
        ASSERT_TRUE(StepUntil([&] { return IsShown("lineLabel"); })) << picture;
        if (!picture.empty()) Photograph(picture);
        for (int taps = 0; taps < 12 && IsShown("narrationLabel"); ++taps) {
            Click("tap");
            world->Run(0.4);
            if (taps == 0 && !picture.empty() && IsShown("lineLabel")) Photograph(picture + "-answer");
        }
        ASSERT_FALSE(IsShown("narrationLabel")) << picture << ": the scene never ends";
    }
};

}
