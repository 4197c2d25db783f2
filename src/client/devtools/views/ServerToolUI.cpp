/*
 * Lets a developer choose the branches for the server, the storage and the asset database, and
 * override the eCPM of advertisements. Branches travel through the drop-downs as numbers in text
 * form: Items and IdOf write them and Chosen reads them back. Choosing a server moves the other
 * two lists along with it, after which they can be changed separately. Keep writes the result into
 * the settings that DevToolsUI applies.
 */
#include "client/devtools/views/ServerToolUI.h"

#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/devtools/views/CohortsPanelUI.h"
#include "client/player/UserAdsEcpmOverride.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"

#include <array>

namespace tolvex {

DESCRIBE(ServerToolUI, DevToolPanel) {
    FIELDS(branch, storageRow, storage, assetDB, cohortSourceLabel, cohortTestsPanel);
    HANDLERS(OnCohortTests);
}
DESCRIBE(AverageEcpmOverrideUI, DevToolPanel) {
    FIELDS(checkbox, input);
    HANDLERS(Save);
}

namespace {

// The order matters: Show offers the first four for the asset database, so LocalHost has to stay
// last.
constexpr std::array Storages{Branch::Dev, Branch::Stage, Branch::Beta, Branch::Live, Branch::LocalHost};

std::string IdOf(Branch branch) {
    return std::to_string(static_cast<int>(branch));
}

std::vector<ui::DropDownItemData> Items(std::span<const Branch> branches) {
    std::vector<ui::DropDownItemData> items;
    for (const Branch branch : branches)
        items.push_back({IdOf(branch), Enumeration::Name(branch)});
    return items;
}

Branch Chosen(const ui::DropDownGrid& grid) {
    const ui::DropDownItemData* const item = grid.GetSelectedValue();
    // If nothing is selected or the ID isn't a number, the result is the branch numbered 0.
    return static_cast<Branch>(item ? item->IdAs<std::int32_t>().value_or(0) : 0);
}

}

void ServerToolUI::Show(const DevTools::ToolSettings& settings) {
    storage->Init(Items(Storages), {}, IdOf(settings.storageBranch));
    assetDB->Init(Items(std::span(Storages).first(4)), {}, IdOf(settings.assetDBBranch));
    auto servers = Items(Storages);
    // Only the server list has "Automatic". The other two need no such entry, because Keep derives
    // it for them from the server.
    servers.insert(servers.begin(), {IdOf(Branch::Unknown), "Automatic"});
    branch->Init(std::move(servers), {this, &ServerToolUI::OnServerBranchChanged}, IdOf(settings.serverBranch));
    if (settings.serverBranch == Branch::Unknown) return;
    // OnServerBranchChanged puts the server's branch into both lists whenever it runs. Selecting
    // the saved values once more after the server list is set up preserves a mix such as server
    // Live with storage Dev.
    storage->ExternalSelection(IdOf(settings.storageBranch));
    assetDB->ExternalSelection(IdOf(settings.assetDBBranch));
}

void ServerToolUI::Keep(DevTools::ToolSettings& settings) {
    settings.serverBranch = Chosen(*branch);
    const bool isAutomatic = settings.serverBranch == Branch::Unknown;
    // With an automatic server the other two become automatic as well, whatever their lists still
    // show.
    settings.storageBranch = isAutomatic ? Branch::Unknown : Chosen(*storage);
    settings.assetDBBranch = isAutomatic ? Branch::Unknown : Chosen(*assetDB);
}

void ServerToolUI::OnServerBranchChanged(const ui::DropDownItemData& item, bool) {
    const auto server = static_cast<Branch>(item.IdAs<std::int32_t>().value_or(0));
    // An automatic server leaves no storage to choose, so the row disappears.
    storageRow->SetActive(server != Branch::Unknown);
    // The asset database list has no LocalHost, so a local server starts with Dev in both lists;
    // Stage gives Stage in both. Storage can still be set to LocalHost by hand.
    const Branch others = server == Branch::LocalHost ? Branch::Dev : server;
    storage->ExternalSelection(IdOf(others));
    assetDB->ExternalSelection(IdOf(others));
}

void ServerToolUI::Frame() {
    // Polled, because CohortsPanelUI changes the source without telling this panel.
    cohortSourceLabel->SetText("Source: " + Enumeration::Name(UserController::UserCohort().CurrentCohortSource()));
}

void ServerToolUI::OnCohortTests() {
    cohortTestsPanel->ToggleShow();
}

void AverageEcpmOverrideUI::Show(const DevTools::ToolSettings&) {
    // The override is kept by UserAdsEcpmOverride and not in the tool settings, so the parameter
    // is ignored.
    checkbox->SetValueSilently(UserAdsEcpmOverride::IsEnabled());
    input->SetValueSilently(UserAdsEcpmOverride::GetDisplayValue());
}

void AverageEcpmOverrideUI::Save() {
    UserAdsEcpmOverride::ApplyFromDevTools(checkbox->Value(), input->Value());
}

}
