#pragma once

#include "LedGame.h"

#include "base/core/Format.h"
#include "base/core/RandomGenerator.h"
#include "base/ui/Button.h"
#include "base/ui/Pointers.h"
#include "base/ui/TextInput.h"
#include "base/ui/TouchArea.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/views/GymType.h"
#include "client/link/Ask.h"
#include "client/player/UserGymData.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekScreen.h"
#include "client/social/feed/FeedManager.h"
#include "client/startup/DeepLinkData.h"
#include "client/startup/Screens.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <functional>
#include <iostream>
#include <map>
#include <mutex>

namespace tolvex {

// A game whose player presses random things, which finds faults that nobody thought of. Meanwhile links and notices
// arrive, single requests fail, and the server restarts or is in maintenance. It prints everything that happens. To
// play longer, or with another seed:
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
    template<class List>
    const auto& OneOf(const List& all) {
        return all[static_cast<std::size_t>(random.Below(static_cast<std::int32_t>(std::size(all))))];
    }

    void Tell(const std::string& what) {
        const VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
        const PopupPanel* const popup = PopupSystem::Instance().CurrentShowingPopup();
        const auto* const message = dynamic_cast<const MessagePopup*>(popup);
        latest = (screen ? Enumeration::Name(screen->ScreenType()) : "nowhere") +
                 (popup ? " > " + popup->Object().Name() : "") +
                 (message ? " \"" + message->Configuration().Text + '"' : "") + ": " + what;
        std::cout << Format("{0:0.0} ", SecondsPlayed()) << latest << std::endl; // flushed in case of a crash
    }

    // These errors also occur when everything works.
    bool IsExpected(const std::string& error) const {
        constexpr std::array expected{"GetPrivateTournamentFailed", // it ended before its last change was fetched
                                      "Waiting for previous ad",    // an ad that was left takes two seconds to end
                                      "PaymentDeclined",            // the offer ended while the player decided
                                      "GameModeNotFound",           // the next season began while the page was open
                                      "AlreadyDone",                // the first response was lost
                                      "did not answer in time"};    // on a busy machine; the request is sent again
        const auto isIt = [&](const char* one) { return error.find(one) != std::string::npos; };
        return std::ranges::any_of(expected, isIt) || (refusal && isIt(refusal));
    }
    // Every error in the log fails the test, whichever thread it comes from. The log also names each operation that the
    // server refuses, because the game should never have offered it.
    void ListenForErrors() {
        for (const LogCategory level : {LogCategory::Error, LogCategory::Exception})
            Log::Subscribe(level, {this, [this](const LogEntry& entry) {
                                       const std::scoped_lock lock(guard);
                                       if (!IsExpected(entry.message)) errors.push_back(entry.ToString());
                                   }});
    }
    void ExpectNoErrors() {
        const std::scoped_lock lock(guard);
        // A record that the game can't read is never a consequence of this test.
        const auto isReal = [](const std::string& error) {
            return error.find("exceptionType=Record") != std::string::npos ||
                   error.find("a change of the player's state") != std::string::npos;
        };
        const auto isOfLoss = [&](const std::string& error) {
            return error.find("A lever was pulled") != std::string::npos ||               // refused
                   (error.find("exceptionType=") != std::string::npos && !isReal(error)); // lost
        };
        const TimeSpan now = DeviceClock::Uptime();
        if (std::ranges::any_of(errors, isOfLoss)) latestLoss = now;
        // The others are its consequences: the game may not know yet what the player has done.
        constexpr double untilPurchasesAreRepeated = 20;
        if (latestLoss && (now - *latestLoss).TotalSeconds() < untilPurchasesAreRepeated)
            std::erase_if(errors, std::not_fn(isReal));
        for (const std::string& error : std::exchange(errors, {}))
            ADD_FAILURE() << error << "\nafter " << latest;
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
        constexpr int mostTries = 60;
        if (choices.empty() && ++timesWithoutChoice == mostTries) ADD_FAILURE() << "the player can't press anything";
        if (choices.empty()) return world->Run(0.5);
        timesWithoutChoice = 0;
        double all = 0;
        const auto weight = [&](const std::string& path) { return 1 / std::pow(1 + presses[path], 2); };
        for (const auto& [path, objects] : choices)
            all += weight(path);
        double left = random.NextDouble() * all;
        auto chosen = choices.begin();
        while (std::next(chosen) != choices.end() && (left -= weight(chosen->first)) > 0)
            ++chosen;
        ++presses[chosen->first];
        Press(*OneOf(chosen->second));
    }
    using PlayedGame::Press;
    void Press(const SceneObject& object) {
        Tell(object.Parent() ? object.Parent()->Name() + "/" + object.Name() : object.Name());
        const bool isField = object.GetComponent<ui::TextInput>() != nullptr;
        // Saving alone must not move anything.
        if (IsAt(Screens::Design_Inventory) && object.Name() != "save") hasDesigned = true;
        Click(object);
        if (isField) Process::Get<Input>().Type(Happens(0.5) ? "Rosa" : "7");
    }

    // Now and then something happens that doesn't depend on what the player is doing.
    bool IsInterrupted() {
        if (Happens(0.1))
            OpenAnyLink();
        else if (Happens(0.03))
            ReceiveNotice();
        else if (Happens(0.07))
            GoHome();
        else if (Happens(0.01))
            LoseServer();
        else if (Happens(0.05))
            DisturbRequests();
        else
            return false;
        return true;
    }

    // From a friend, a letter, the system or an advertisement. Some lead to things that don't exist or are missing.
    void OpenAnyLink() {
        using enum DeepLinkType;
        struct Detail {
            std::string parameter;
            const char* refusal = nullptr; // of a link to something that doesn't exist
        };
        static const std::map<DeepLinkType, Detail> details{{fighthistory, {"fightId", "FightDataFailed"}},
                                                            {teaminvite, {"teamId", "GetTeamFailed"}},
                                                            {privatetournament, {"tournamentId"}},
                                                            {fighter, {"fighterId", "InvalidFighterParameters"}},
                                                            {gym, {"userId", "GymInfoFailed"}},
                                                            {friend_, {"userId"}},
                                                            {inbox, {"messageId"}},
                                                            {openEvent, {"eventId"}},
                                                            {tvt, {"matchId", "GetTeamVsTeamBracketFailed"}},
                                                            {grandchamp, {"seasonId"}},
                                                            {gladiator, {"seasonId"}},
                                                            {shop, {"tab"}},
                                                            {redeem, {"code", "ClaimCodeRewardFailed"}},
                                                            {zaze_account_link, {"id"}}};
        const DeepLinkType type = OneOf(Enumeration::Values<DeepLinkType>());
        std::string link = std::string(DeepLinkData::GameScheme) + std::to_string(static_cast<int>(type));
        const auto detail = details.find(type);
        if (detail != details.end() && Happens(0.9)) link += "?" + detail->second.parameter + "=" + AnyTarget(type);
        {
            const std::scoped_lock lock(guard);
            refusal = detail == details.end() ? nullptr : detail->second.refusal;
        }
        Tell(Enumeration::Name(type) + " " + link);
        Application::Get().OnLink(link);
    }
    std::string AnyTarget(DeepLinkType type) {
        constexpr std::array nonsense{"", "0", "-1", "x", "999999999"};
        constexpr std::array tabs{"vip", "fightpass", "holiday", "specialdeals", "starterpack", "subscriptions"};
        if (Happens(0.1)) return OneOf(nonsense);
        if (type == DeepLinkType::shop) return OneOf(tabs);
        constexpr int firstFighter = 1000000;
        return std::to_string(random.Between(1, 30) + (type == DeepLinkType::fighter ? firstFighter : 0));
    }
    // A notice about a fight leads to the fighter's history.
    void ReceiveNotice() {
        const Gym* const gym = Gym::Current();
        if (!gym || gym->AllFighters().Empty()) return;
        Tell("a notice arrives");
        StartFightFeedEventDTO fight;
        fight.FighterId = gym->AllFighters().begin()->first;
        fight.MatchType = FightCategory::QuickFightRanked;
        FeedManager::Instance().Tell(FeedEntryData::CreateFromDTO(fight));
        world->Run(0.5);
        for (const LiveEventNotifier* notice : world->FindComponents<LiveEventNotifier>())
            if (const SceneObject* const banner = notice->Object().FindDeepChild("banner"); banner->ActiveInHierarchy())
                Click(*banner);
    }
    void GoHome() {
        Tell("goes home");
        LedGame::GoHome();
    }
    // Something happens to the player's next requests. If a response is lost or late, the server has carried out the
    // request.
    void DisturbRequests() {
        struct Trouble {
            const char* what;
            const char* levers;
        };
        constexpr std::array troubles{Trouble{"the next response is lost", R"("times": 1, "body": "")"},
                                      Trouble{"the next request is refused", R"("times": 1, "code": 32625)"},
                                      Trouble{"the next responses are late", R"("times": 5, "delay": 5000)"}};
        const auto& [what, levers] = OneOf(troubles);
        Tell(what);
        Pull(R"({"path": "GameRequest/", )" + std::string(levers) + "}");
        for (int presses = 0; presses < 5; ++presses) {
            PressAnything();
            world->Run(0.4);
        }
        Pull("{}");
    }
    // The player plays on while the server restarts or is in maintenance.
    void LoseServer() {
        const bool restarts = Happens(0.5);
        Tell(restarts ? "the server restarts" : "maintenance begins");
        restarts ? server.Kill() : BeginMaintenance(5);
        for (int presses = 0; presses < 10; ++presses) {
            Happens(0.3) ? OpenAnyLink() : PressAnything();
            world->Run(0.4);
        }
        Tell("the server is back");
        restarts ? server.Start() : Pull("{}");
        world->Run(0.5); // requests that failed in the meantime report it only now
        const auto goesOn = [] {
            const bool isAnywhere = ScreensManager::Instance().CurrentScreen() || IsTutorialRunning();
            return LoadingManager::Instance().DoneFullLoading() && !Splash::visible() && isAnywhere &&
                   !PopupSystem::Instance().ConnectionLostShown() && !IsAt(Screens::Social_Maintenance);
        };
        if (!StepUntil(goesOn, 90)) ADD_FAILURE() << "the game doesn't continue";
        const std::scoped_lock lock(guard);
        errors.clear();                     // requests have failed
        latestLoss = DeviceClock::Uptime(); // the game may repeat a claim that the server has paid by letter
    }

    // The hub and the design always show the player's own gym, and nothing has moved on the server.
    void ExpectOwnGym() {
        if (!LoadingManager::Instance().DoneFullLoading() || Splash::visible() ||
            !(IsAt(Screens::Main) || IsAt(Screens::Design_Inventory)))
            return;
        const GymType* const gym = GymType::Current();
        ASSERT_TRUE(gym) << "no gym is shown";
        ASSERT_FALSE(gym->Visit()) << "the hub shows the gym of " << gym->Visit()->ManagerID;
        if (!IsAt(Screens::Main)) return;
        EXPECT_TRUE(world->FindComponents<TitleWithCross>().empty()) << "another page's title is at the hub";
        ExpectThatNothingMoved();
        ExpectServersBalances();
    }
    void ExpectThatNothingMoved() {
        const std::pair gym(UserController::CurrentOrLastUserID(), UserController::UserGymData()->CurrentGymId);
        std::optional<Layout> found;
        Ask(Operations::GetGymItemsOp, {}, {.answered = {this, [&](const GetGymItemsResponse& response) {
                                                             found.emplace();
                                                             for (const Record<GymItemDTO>& item : response.GymItems)
                                                                 (*found)[item->Id] = GymBoughtItem(item).Spot();
                                                         }}});
        ASSERT_TRUE(StepUntil([&] { return found.has_value(); }));
        for (const auto& [id, spot] : std::exchange(hasDesigned, false) || gym != layoutOf ? Layout() : layout)
            if (spot) // a training puts up what it needs
                EXPECT_TRUE(found->contains(id) && found->at(id) == spot) << "item " << id << " isn't in its place";
        layout = *found;
        layoutOf = gym;
    }
    // The game shows the same balances as the server, at the latest 20 seconds after a lost or late response.
    void ExpectServersBalances() {
        std::optional<std::string> different;
        const auto compare = [&](const UserCountableItemsResponse& response) {
            different.emplace();
            for (const Record<CountableItemDTO>& item : response.CountableItems) {
                const std::int32_t shown = UserController::UserEconomy().GetCurrencyItem(item->BaseItemId).Count;
                if (item->Count != shown)
                    *different += Format("{0}: {1}, not {2}; ", item->BaseItemId, shown, item->Count);
            }
        };
        const double patience = SecondsPlayed() + 20;
        do {
            different.reset();
            Ask(Operations::UserCountableItemsOp, {}, {.answered = {this, compare}});
            ASSERT_TRUE(StepUntil([&] { return different.has_value(); }));
            if (different->empty()) return;
            world->Run(1);
        } while (SecondsPlayed() < patience);
        ADD_FAILURE() << "the balances differ: " << *different;
    }

private:
    using Layout = std::map<std::int64_t, std::optional<GymSpot>>;
    Layout layout;                                  // on the server, when the player was at the hub
    std::pair<std::int64_t, std::uint8_t> layoutOf; // the manager and the gym
    bool hasDesigned = false;                       // since then

    std::string latest; // what happened, and on which page

    std::mutex guard;
    std::vector<std::string> errors;
    std::optional<TimeSpan> latestLoss; // of a response or of the server
    const char* refusal = nullptr;      // what the server may answer to the latest link
    std::map<std::string, int> presses;
    int timesWithoutChoice = 0;
};

}
