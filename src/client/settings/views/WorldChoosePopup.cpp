/*
 * Lists the worlds, grouped, and moves the player to the chosen one after a confirmation. The list
 * view asks Load for its entries, InOrder sorts and marks them, and each row draws one through
 * Fill. A confirmed choice goes to Enter, which sets the world and then logs in again. The
 * tutorial is cleared later, when the new user arrives, by an object that doesn't depend on this
 * popup.
 */
#include "client/settings/views/WorldChoosePopup.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "client/foundation/Service.h"
#include "client/hub/TutorialManager.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/ICRMService.h"
#include "client/player/UserData.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/settings/AccountLink.h"
#include "texts/Popups.h"
#include "texts/Settings.h"
#include "texts/Startup.h"

#include <algorithm>
#include <map>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(WorldChoosePopup, PopupPanel) {
    FIELDS(worlds);
}
DESCRIBE(WorldSelectItem, ui::ListRow) {
    FIELDS(serverGroupNameLabel, worldName, managerName, managerPoints, recommended, currentActive, progressSection);
}

namespace {

// Keeps the worlds of a group together; the groups are in the order of their first worlds.
std::vector<ShownWorld> InOrder(const UserController::Worlds& list) {
    std::vector<ShownWorld> shown;
    for (const auto& world : list)
        shown.push_back({*world, std::string(world->Name) == UserController::User()->CurrentWorld});
    std::ranges::sort(shown, {}, [](const ShownWorld& one) { return one.world.WorldId; });
    std::map<std::int32_t, std::size_t> places;
    // A group's place is the number of groups met before it, and try_emplace keeps the first
    // place. Worlds 1, 2, 3, 4 in groups 7, 5, 7, 5 give group 7 place 0 and group 5 place 1.
    for (const ShownWorld& one : shown)
        places.try_emplace(one.world.WorldGroup, places.size());
    // Must be stable to keep the order by ID within a group: the example above becomes 1, 3, 2, 4.
    std::ranges::stable_sort(shown, {}, [&](const ShownWorld& one) { return places.at(one.world.WorldGroup); });
    // A heading goes on the first world of each group, here 1 and 2. With a single group there are
    // no headings.
    for (std::size_t i = 0; i < shown.size(); ++i)
        shown[i].beginsGroup =
            places.size() > 1 && (i == 0 || shown[i].world.WorldGroup != shown[i - 1].world.WorldGroup);
    return shown;
}

// Waits for one change of user. It lives in the process rather than in the popup, so the
// subscription doesn't end with the popup.
struct Newcomer : Trackable {
    void Arrive(UserData&) {
        // Unsubscribes first, so later changes of user don't clear the tutorial again.
        UserController::OnUserChanged() -= {this, &Newcomer::Arrive};
        TutorialManager::ClearTutorial();
    }
};

// The order matters: the world is set before the login that uses it, and the subscription is made
// before the login so that the change of user isn't missed.
void Enter(const std::string& world) {
    UserController::ChangeAuthWorld(world);
    UserController::OnUserChanged() += {&Process::Get<Newcomer>(), &Newcomer::Arrive};
    AccountLink::Reauthenticate();
    auto* const desk = Service::TryGet<ICRMService>();
    if (!desk) return;
    // Support data kept for the former gym is cleared before the service is set up again.
    desk->ClearAllZendeskLocalData();
    desk->InitializeCRMAssets();
}

}

void WorldChoosePopup::Created() {
    worlds->OnPressed += {this, &WorldChoosePopup::HandleChosen};
}

void WorldChoosePopup::Refresh() {
    worlds->Clear();
    worlds->Show({this, &WorldChoosePopup::Load});
}

void WorldChoosePopup::Load(ui::Page page) {
    const auto loaded = [page](const UserController::Worlds* list) {
        // The total equals the number of entries added, so this one page holds the whole list. A
        // null list means loading failed.
        list ? page.Add(InOrder(*list), static_cast<int>(list->size())) : page.Fail();
    };
    UserController::GetAvailableWorldsList({this, loaded});
}

void WorldChoosePopup::HandleChosen(ui::ListRow& row) {
    const auto& chosen = worlds->EntryAt<ShownWorld>(row.Index());
    if (chosen.isCurrent) return;
    // Copied because the player answers later, when the row's entry may be gone.
    const std::string name = chosen.world.Name;
    PopupSystem::Instance().ShowConfirmationPopup(chosen.world.UserId != 0 ? Screens_Popup::WorldSwitchWarningToExisting
                                                                           : Screens_Popup::WorldSwitchWarning,
                                                  {this, [name] { Enter(name); }}, {}, {.yesNo = true});
}

// Sets every part whether it applies or not, so nothing remains from an entry the row showed
// before.
void WorldSelectItem::Fill(const ShownWorld& entry) {
    const WorldDTO& world = entry.world;
    serverGroupNameLabel->Object().SetActive(entry.beginsGroup);
    serverGroupNameLabel->SetText(Game_Screens_GameServers::Group(world.WorldGroup));
    worldName->SetText(ui::Markup::Escape(world.Name));
    const bool hasProgress = world.UserId != 0;
    const std::string name = ui::Markup::Escape(world.ManagerName); // newcomers have none yet
    // With a name the text is "Ann · " and the ID; without one the pattern "{1}" skips the name
    // and the dot and leaves the ID alone. User ID 0 means there is no gym in that world.
    managerName->SetText(hasProgress ? Format(Culture::Current(), name.empty() ? "{1}" : "{0} · {1}", name,
                                              Screens_GameServers::IDFormatting(world.UserId))
                                     : Screens_Settings::NoGymThere.Text());
    managerPoints->SetText(GlobalizationServiceFormatter::NumberToString(world.ManagerScore));
    progressSection->SetActive(hasProgress);
    recommended->SetActive(world.Recommended);
    currentActive->SetActive(entry.isCurrent);
}

}
