#pragma once

#include "LedGame.h"

#include "base/core/Format.h"
#include "base/core/RandomGenerator.h"
#include "base/ui/Button.h"
#include "base/ui/Pointers.h"
#include "base/ui/TextInput.h"
#include "base/ui/TouchArea.h"
#include "client/screens/views/VekScreen.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <iostream>
#include <map>
#include <mutex>

namespace tolvex {

// A game whose player presses random things, which finds faults that nobody thought of. It prints everything that is
// pressed. To play longer, or with another seed:
//   HOLLOWGRIP_SECONDS=1800 scripts/with-display build/test/bin/play-test --gtest_filter=Random* --gtest_random_seed=7
struct RandomGame : LedGame {
    static int Setting(const char* variable, int otherwise) {
        const char* const set = std::getenv(variable);
        return set ? std::atoi(set) : otherwise;
    }

    RandomGenerator random{GTEST_FLAG_GET(random_seed)};
    const std::chrono::steady_clock::time_point begin = std::chrono::steady_clock::now();

    double SecondsPlayed() const {
        return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
    }
    bool IsOver() { return HasFailure() || SecondsPlayed() > Setting("HOLLOWGRIP_SECONDS", 60); }
    bool Happens(double probability) { return random.NextDouble() < probability; }

    void Tell(const std::string& what) const {
        const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
        const PopupPanel* const popup = PopupSystem::Instance().CurrentShowingPopup();
        std::cout << Format("{0:0.0} ", SecondsPlayed())
                  << (screen ? Enumeration::Name(screen->ScreenType()) : "nowhere")
                  << (popup ? " > " + popup->Object().Name() : "") << ": " << what
                  << std::endl; // flushed in case of a crash
    }

    // These errors also occur when everything works.
    static bool IsExpected(const std::string& error) {
        constexpr std::array expected{"GetPrivateTournamentFailed", // it ended before its last change was fetched
                                      "Waiting for previous ad",    // an ad that was left takes two seconds to end
                                      "PaymentDeclined",            // the offer ended while the player decided
                                      "GameModeNotFound",           // the next season began while the page was open
                                      "did not answer in time"};    // on a busy machine; the request is sent again
        return std::ranges::any_of(expected, [&](const char* one) { return error.find(one) != std::string::npos; });
    }
    // Every error in the log fails the test, whichever thread it comes from.
    void ListenForErrors() {
        for (const LogCategory level : {LogCategory::Error, LogCategory::Exception})
            Log::Subscribe(level, {this, [this](const LogEntry& entry) {
                                       const std::scoped_lock lock(guard);
                                       if (!IsExpected(entry.message)) errors.push_back(entry.ToString());
                                   }});
    }
    void ExpectNoErrors() {
        const std::scoped_lock lock(guard);
        for (const std::string& error : std::exchange(errors, {}))
            ADD_FAILURE() << error;
    }
    void ExpectThatLoadingEnds() {
        const auto isLoading = [] {
            const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
            return PopupSystem::Instance().IsBlockingPopupActive() || (screen && screen->IsShowingLoading());
        };
        if (!StepUntil([&] { return !isLoading(); })) ADD_FAILURE() << "the loading wheel doesn't end";
    }

    // All objects that react to a click on their centre.
    std::vector<SceneObject*> Pressable() const {
        std::vector<SceneObject*> all;
        for (const ui::TouchArea* area : world->FindComponents<ui::TouchArea>()) {
            SceneObject& object = area->Object();
            const auto* const button = object.GetComponent<ui::Button>();
            const bool answers = button ? button->Interactable() && !button->onClick.Empty()
                                        : object.GetComponent<ui::PointerListener>() != nullptr;
            if (answers && ui::Pointers::Get().ObjectAt(Driver::PlaceOf(object)) == &object) all.push_back(&object);
        }
        return all;
    }
    // Prefers what was pressed less often, so that the player sees more of the game. All rows of a list count as one.
    void PressAnything() {
        std::map<std::string, std::vector<SceneObject*>> choices;
        for (SceneObject* object : Pressable()) {
            std::string path;
            for (const SceneObject* above = object; above; above = above->Parent())
                path = above->Name() + "/" + path;
            choices[path].push_back(object);
        }
        if (choices.empty()) return world->Run(0.5);
        double all = 0;
        const auto weight = [&](const std::string& path) { return 1 / std::pow(1 + presses[path], 2); };
        for (const auto& [path, objects] : choices)
            all += weight(path);
        double left = random.NextDouble() * all;
        auto chosen = choices.begin();
        while (std::next(chosen) != choices.end() && (left -= weight(chosen->first)) > 0)
            ++chosen;
        ++presses[chosen->first];
        Press(*chosen->second.at(
            static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(chosen->second.size())))));
    }
    using PlayedGame::Press;
    void Press(const SceneObject& object) {
        Tell(object.Parent() ? object.Parent()->Name() + "/" + object.Name() : object.Name());
        const bool isField = object.GetComponent<ui::TextInput>() != nullptr;
        Click(object);
        if (isField) Process::Get<Input>().Type(Happens(0.5) ? "Rosa" : "7");
    }

private:
    std::mutex guard;
    std::vector<std::string> errors;
    std::map<std::string, int> presses;
};

}
