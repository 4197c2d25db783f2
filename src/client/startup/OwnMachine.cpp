#include "client/startup/OwnMachine.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/engine/Application.h"
#include "base/engine/Preferences.h"
#include "base/engine/World.h"
#include "base/ui/Markup.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/LastTold.h"
#include "client/link/LinkHooks.h"
#include "client/link/VekServerSetupFactory.h"
#include "client/screens/PopupSystem.h"
#include "client/startup/DiskReporting.h"
#include "client/startup/LocalGameServer.h"
#include "client/startup/views/Splash.h"
#include "texts/Common.h"
#include "texts/Errors.h"
#include "texts/Trouble.h"

#include <map>
#include <unistd.h>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr double SecondsToTryAgain = 4;

// On a line of its own, because a path within a sentence breaks after its first slash. The invisible mark keeps this
// slash on the left in Arabic.
std::string Shown(const std::filesystem::path& place) {
    return "\n\u200E" + ui::Markup::Escape(place.string());
}

// Empty when the game can start.
std::string Obstacle() {
    const std::filesystem::path& folder = Application::Get().dataFolder;
    if (access(folder.c_str(), R_OK | W_OK | X_OK) != 0) return Game_Trouble::folderLocked(Shown(folder));
    const LocalGameServer* const server = LocalGameServer::Current();
    if (!server || !server->CannotStart()) return "";
    if (server->IsTooOld()) return ErrorMessages::InvalidOperationCode.Text();
    return DiskReporting::IsFull() ? Game_Trouble::diskFull.Text()
                                   : Game_Trouble::serverFailed(Shown(server->DataFolder()));
}

// Shows a message until the player has closed it or the problem is solved.
Routine Tell(std::string text, std::string button, std::function<bool()> isOver) {
    const auto isRead = std::make_shared<bool>(false);
    const bool wasReady = std::exchange(Application::Get().isReady, true);
    PopupSystem::Instance().ShowBlockingGamePopup(text, button, {isRead, [isRead] { *isRead = true; }});
    co_await Until([isRead, isOver] { return *isRead || isOver(); });
    PopupSystem::Instance().HideBlockingGamePopup();
    Application::Get().isReady = wasReady;
}

Routine TellObstacle(std::string obstacle) {
    const auto isGone = [] { return Obstacle().empty(); };
    co_await Tell(std::move(obstacle), Game_Common::retry, isGone);
    // A server that couldn't start is tried again every few seconds.
    const double end = World::Current().GetTime().RealNow() + SecondsToTryAgain;
    co_await Until([isGone, end] { return isGone() || World::Current().GetTime().RealNow() > end; });
}

// The parts that are missing from a restored world: "Fighters, Inbox".
std::string Names(const std::vector<std::string>& lost) {
    static const std::map<std::string_view, std::string_view> terms{
        {"account", "Screens/Settings/Account"},
        {"arena", "Screens/Titles/AmateurFighting"},
        {"cards", "Screens/Main/Cards"},
        {"chat", "Screens/Social/Chat"},
        {"events", "Screens/EventsCenter/Title"},
        {"fighters", "Screens/Main/Fighters"},
        {"friends", "Screens/Titles/friends"},
        {"letters", "Screens/InboxScreen/Title"},
        {"shop", "Screens/Titles/shop"},
        {"teams", "Screens/Main/CityMap/Teams"},
        {"tournaments", "FeatureInformation/Tournament/Name"}};
    std::vector<std::string> names;
    for (const std::string& word : lost)
        if (const auto term = terms.find(word); term != terms.end()) names.push_back(Texts::Get(term->second));
    return Text::Join(names, ", ");
}

// Tells the player if the server has restored, replaced or lost their world; otherwise empty.
std::string WhatBecameOfTheWorld(const LocalGameServer& server) {
    const LocalGameServer::World& world = server.FoundWorld();
    if (world.restoredTo) {
        const DateTime time = world.restoredTo->ToLocal();
        const std::string restored = Game_Trouble::worldRestored(GlobalizationServiceFormatter::FormatShortDate(time),
                                                                 Format("{0:HH:mm}", time));
        return world.lost.empty() ? restored : restored + "\n" + Game_Trouble::worldLost(Names(world.lost));
    }
    if (!world.damagedFile.empty()) return Game_Trouble::worldDamaged(Shown(server.DataFolder() / world.damagedFile));
    const bool hasPlayed = Preferences::Get().GetInt("StartupComplete") > 0;
    return world.isNew && hasPlayed ? Game_Trouble::worldGone(Shown(server.DataFolder())) : "";
}

// Handles a restart of the server, which may have lost its world.
void HandleRestart() {
    const LocalGameServer& server = *LocalGameServer::Current();
    if (server.Certificate() != DeploymentSettings::Current().trusted) return Application::Get().Restart();
    const std::string news = WhatBecameOfTheWorld(server);
    if (news.empty()) return;
    PopupSystem::Instance().ShowBlockingGamePopup(news);
    Session::Get<LastTold>().moments.clear(); // the restored world's clock may be behind
    HandleConnectionRestored(true);
}

}

// Says how far the server is with the repair of a damaged world, or with the time that the player was away.
static void ShowProgress(const LocalGameServer& server) {
    const auto show = [](const auto& text, std::optional<double> part) {
        if (part)
            Splash::ChangeStatusText(text(GlobalizationServiceFormatter::PercentToString(*part)),
                                     static_cast<int>(*part * 10), true);
    };
    show(Game_Trouble::worldIsRepaired, server.RepairedPart());
    show(Game_Trouble::worldCatchesUp, server.CaughtUpPart());
}

Routine OwnMachine::WaitUntilReady() {
    LocalGameServer* const server = LocalGameServer::Current();
    while (!Obstacle().empty() || (server && !server->IsReady())) {
        if (const std::string obstacle = Obstacle(); !obstacle.empty()) co_await TellObstacle(obstacle);
        if (server) ShowProgress(*server);
        co_await NextFrame();
    }
    if (!server) co_return;
    Splash::ChangeStatusText("", 0, true);
    DeploymentSettings::Current().UseServer(server->Address(), server->Certificate());
    DeploymentSettings::Current().administratorSecret = server->AdministratorSecret();
    server->OnRestarted += &HandleRestart;
    if (const std::string news = WhatBecameOfTheWorld(*server); !news.empty())
        co_await Tell(news, "", [] { return false; });
}

std::string OwnMachine::HowToMove() {
    return LocalGameServer::Current() ? "\n\n" + Game_Trouble::gymStays(Shown(Application::Get().dataFolder)) : "";
}

}
