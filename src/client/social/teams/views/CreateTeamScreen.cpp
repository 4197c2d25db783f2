/*
 * Runs the form in which a player founds a team or edits one. Init fills the widgets from a
 * working copy of the team. The badge and flag popups write into that copy when their choice is
 * saved, while texts, drop-downs and the checkbox stay in their widgets until Save collects them
 * and hands the copy to TeamsController. CheckInput decides whether the done button can be
 * pressed, and needs the limits that SetupInput has set. An edit ends in EditTeam's callback, a
 * founding in HandleMember.
 */
#include "client/social/teams/views/CreateTeamScreen.h"

#include "base/core/Numbers.h"
#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/social/teams/views/TeamBadgeCustomization.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "client/widgets/TeamBadge.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/GymTierGSI.h"
#include "texts/Common.h"
#include "texts/Errors.h"
#include "texts/Popups.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(CreateTeamScreen, VekScreen) {
    FIELDS(teamNameInput, teamTagInput, teamDescriptionInput, nameCharacterLimitLabel, tagCharacterLimitLabel,
           descriptionCharacterLimitLabel, isTeamOpenCheckbox, gymTierDropDown, managerPointsDropDown, banner,
           teamBadge, previewName, teamFlag, doneButton, editNameCost);
    HANDLERS(OnCreateButtonClicked, OnBadgeButtonClicked, OnFlagClicked, CheckInput, OnPublicTeamChanged);
}

namespace {

Record<TeamDTO> NewTeam() {
    return std::make_shared<TeamDTO>(TeamDTO{.BadgeIcon = 1, .BadgeColor = -1, .BadgeBackground = 1});
}

// Selects the available number that is nearest to `chosen`.
void Fill(ui::DropDownGrid& list, const std::vector<std::int32_t>& numbers, std::int32_t chosen) {
    std::vector<ui::DropDownItemData> items;
    // With 5, 10 and 20 in the list and 12 chosen, 10 is selected, as the last number that isn't
    // above 12. When all are above it, the first one stays. Saving then stores the selected
    // number, so a team's 12 becomes 10.
    std::int32_t nearest = numbers.empty() ? 0 : numbers.front();
    for (const std::int32_t number : numbers) {
        // ChosenIn parses the plain digits back from the item's ID; the formatted number is only
        // for display.
        items.push_back({std::to_string(number), GlobalizationServiceFormatter::NumberToString(number)});
        if (number <= chosen) nearest = number;
    }
    list.Init(std::move(items), {}, std::to_string(nearest));
}

// The checks, the comparison with the old name and Save all go through this, so blanks around a
// name neither count as a change nor reach the team.
std::string Trimmed(const ui::TextInput& input) {
    return std::string(Text::Trim(input.Value()));
}

std::int32_t ChosenIn(const ui::DropDownGrid& list) {
    const auto* const item = list.GetSelectedValue();
    return item ? item->IdAs<std::int32_t>().value_or(0) : 0;
}

}

void CreateTeamScreen::Init() {
    VekScreen::Init();
    // A clone keeps the subject unchanged when the player gives up the edit.
    editingTeamInstance = std::make_shared<TeamData>(IsNew() ? NewTeam() : (*Subject())->CloneDTO());
    changeNameCost = {static_cast<std::int16_t>(ConfigHelper::GetInt(ConfigTypes::team_name_change_currency)),
                      ConfigHelper::GetInt(ConfigTypes::team_name_change_cost)};
    SetButtonText(*doneButton, IsNew() ? Screens_CreateTeam::CreateButton : Screens_CreateTeam::SaveButton);
    editNameCost->Init(changeNameCost);
    SetupInput();
    SetupDropDownGrids();
    ShowLook();
    CheckInput();
    // Only a founding leaves the form by this event; an edit has its own callback in Save.
    if (IsNew()) TeamsController::Instance().OnMemberJoined += {this, &CreateTeamScreen::HandleMember};
}

void CreateTeamScreen::RefreshScreen() {
    ChangeCrossPanelTitle(IsNew() ? Screens_Titles::CreateTeam : Screens_Titles::EditTeam);
}

// The values are set silently, and Init calls CheckInput once when all are in place. An existing
// team's texts count as used at that point, so one that is no longer valid is red at once, while a
// new form starts without red.
void CreateTeamScreen::SetupInput() {
    const auto setup = [](ui::TextInput& input, ConfigTypes longest, const std::string& value) {
        input.characterLimit = ConfigHelper::GetInt(longest);
        input.SetValueSilently(value);
    };
    const TeamDTO& team = *editingTeamInstance->WrappedDTO();
    setup(*teamNameInput, ConfigTypes::maxTeamName, team.Name);
    setup(*teamTagInput, ConfigTypes::maxTagName, team.Tag);
    setup(*teamDescriptionInput, ConfigTypes::maxTeamDescriptionLength, team.Description);
    isTeamOpenCheckbox->SetValueSilently(!team.IsPrivate);
}

void CreateTeamScreen::SetupDropDownGrids() {
    const TeamDTO& team = *editingTeamInstance->WrappedDTO();
    std::vector<std::int32_t> tiers;
    for (const auto tier : Storage::GetGrid<GymTierGSI>()->Keys())
        tiers.push_back(tier);
    Fill(*gymTierDropDown, tiers, team.MinimumGymTier);
    // A comma-separated list: "0,100,250" gives 0, 100 and 250. std::stod throws on an entry that
    // doesn't begin with a number.
    const std::string choices = ConfigHelper::GetString(ConfigTypes::managerPoints_teams_DropDown);
    std::vector<std::int32_t> scores;
    for (const std::string_view score : Text::Split(choices, ','))
        scores.push_back(Numbers::ToInt32(std::stod(std::string(score))));
    Fill(*managerPointsDropDown, scores, team.MinManagerPoints);
}

void CreateTeamScreen::ShowLook() {
    const TeamDTO& team = *editingTeamInstance->WrappedDTO();
    // The team's color goes to the banner, with limited brightness; the badge is drawn with -1,
    // white, instead.
    banner->SetColor(editingTeamInstance->GetTeamColorWithBrightnessLimit(0.45F));
    teamBadge->Init(team.BadgeIcon, team.BadgeBackground, -1, false);
    teamFlag->Object().SetActive(team.Flag != 0);
    teamFlag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(team.Flag)));
}

// The reason against invalid input is red, and blocks saving. In a new form, fields are only wrong after the player has
// typed in them.
void CreateTeamScreen::CheckInput() {
    // An empty name in a new form is invalid but not red. Once the player types "A" and deletes
    // it, usedInputs still holds the input, so the label turns red. The raw value is tested here,
    // so a blank counts as typing too.
    const auto isValid = [this](const ui::TextInput& input, ui::Label& limits, ConfigTypes shortest,
                                NameStatus (*check)(std::string_view)) {
        const NameStatus status = check(Trimmed(input));
        const bool valid = status == NameStatus::Valid;
        limits.SetText(status == NameStatus::Cursewords
                           ? ErrorMessages::ProfanityFaultyParameters.Text()
                           : Screens_CreateTeam::CharacterLimit(ConfigHelper::GetInt(shortest), input.characterLimit));
        if (!input.Value().empty()) usedInputs.insert(&input);
        limits.SetColor(ui::Ink::Named(valid || !usedInputs.contains(&input) ? "secondary" : "bad"));
        return valid;
    };
    using enum ConfigTypes;
    // All three run before they are combined. Chained with && directly, a bad name would leave the
    // other two labels outdated.
    const bool hasName = isValid(*teamNameInput, *nameCharacterLimitLabel, minTeamName, &NameGuru::TeamNameValidCheck);
    const bool hasTag = isValid(*teamTagInput, *tagCharacterLimitLabel, minTagName, &NameGuru::TeamTagValidCheck);
    const bool hasWords =
        isValid(*teamDescriptionInput, *descriptionCharacterLimitLabel, minTeamName, &NameGuru::TeamDescriptionCheck);
    doneButton->SetInteractable(hasName && hasTag && hasWords);
    const std::string name = Trimmed(*teamNameInput);
    previewName->SetText(name.empty() ? std::string(Screens_CreateTeam::NamePlaceholder) : ui::Markup::Escape(name));
    editNameCost->Object().SetActive(hasName && IsRenamed());
}

// A new team has no subject, so IsNew has to be tested before the dereference.
bool CreateTeamScreen::IsRenamed() const {
    return !IsNew() && Trimmed(*teamNameInput) != (*Subject())->Name();
}

// Compares with the stored team, so a team that is already public, or a switch back to private,
// brings no warning. The message doesn't undo the change.
void CreateTeamScreen::OnPublicTeamChanged() {
    if (!IsNew() && isTeamOpenCheckbox->Value() && (*Subject())->IsPrivate())
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::PrivateToPublicTeamWarning);
}

void CreateTeamScreen::OnBadgeButtonClicked() {
    const auto saved = [this](const TeamBadgeCustomizationSession& chosen) {
        editingTeamInstance->UpdateBadge(chosen.SelectedIconID, chosen.SelectedFrameID, chosen.SelectedColorCode);
        ShowLook();
    };
    const TeamDTO& team = *editingTeamInstance->WrappedDTO();
    PopupSystem::Instance().Show(
        Popups::TeamBadgeCustomization,
        TeamBadgeCustomizationSession{team.BadgeIcon, team.BadgeBackground, team.BadgeColor, {this, saved}});
}

void CreateTeamScreen::OnFlagClicked() {
    const auto saved = [this](std::int32_t flag) {
        editingTeamInstance->UpdateFlag(flag);
        ShowLook();
    };
    PopupSystem::Instance().Show(Popups::TeamFlagSelection,
                                 FlagChoice{editingTeamInstance->WrappedDTO()->Flag, {this, saved}});
}

// Without a new name, Save runs at once. Otherwise the player must be able to pay, and Save runs
// only after the confirmation.
void CreateTeamScreen::OnCreateButtonClicked() {
    if (!IsRenamed()) return Save();
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen({changeNameCost})) return;
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_CreateTeam::ChangeNameMessage,
                                                          {this, &CreateTeamScreen::Save}, {}, changeNameCost);
}

// On failure no callback comes, so the form stays open with the player's input. CreateTeam gets
// none because HandleMember leaves the form.
void CreateTeamScreen::Save() {
    editingTeamInstance->UpdateData(Trimmed(*teamNameInput), Trimmed(*teamTagInput), Trimmed(*teamDescriptionInput),
                                    ChosenIn(*gymTierDropDown), ChosenIn(*managerPointsDropDown),
                                    !isTeamOpenCheckbox->Value());
    auto& teams = TeamsController::Instance();
    if (IsNew()) return teams.CreateTeam(*editingTeamInstance, {});
    teams.EditTeam(*editingTeamInstance, {this, [this](const auto&) { OnBack(); }});
}

// The player has founded the team, or another one has accepted the player meanwhile. The back button doesn't return to
// the team search.
void CreateTeamScreen::HandleMember(std::int64_t userId) {
    // The event also reports other members, and this screen may be listening while another is in
    // front; closing would then hit the wrong one. As the event carries only a user, the team's ID
    // comes from UserTeam, which must be up to date by then.
    ScreensManager& screens = ScreensManager::Instance();
    if (userId != UserController::CurrentOrLastUserID() || !screens.CurrentScreenTypeIs(ScreenType())) return;
    screens.RemoveScreenFromStack(Screens::Teams_JoinTeam);
    screens.CloseCurrentBundleScreens();
    screens.Open(Screens::Teams_TeamInfoScreen, UserController::UserTeam().TeamID());
}

}
