/*
 * Lets the player set up a tournament and checks the form after each change. Init fills the
 * controls, and OptionsChanged reads them through Wanted to update the hints, the cost and the
 * create button. CreatePrivateTournament reads the form again and sends the request. The screen
 * doesn't wait for that answer itself: the controller's update event reaches HandleChanged, which
 * replaces the form with the lobby.
 */
#include "client/privatetournaments/views/PrivateTournamentCreateScreen.h"

#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "base/ui/Toggle.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/privatetournaments/Screens.h"
#include "client/privatetournaments/views/PrivateTournamentSliderElement.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/SingleCurrencyDisplay.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/NameGuru.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Errors.h"
#include "texts/Popups.h"
#include "texts/Tournaments.h"

#include <charconv>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(PrivateTournamentCreateScreen, VekScreen) {
    FIELDS(tournamentNameInput, bonusRewardInput, tournamentNameLabel, prizeLabel, prizeDiscalmer, maxPrizeLabel,
           levelSlider, lengthSlider, sizeSlider, weightclassDropDown, isEntryfreeEnabledbox, createButton, cost);
    HANDLERS(CreatePrivateTournament, OptionsChanged, NameChanged);
}

namespace {

// The limit comes from the configuration, both for the hint in Init and for the check in Prize.
std::int32_t MostReward() {
    return ConfigHelper::GetInt(ConfigTypes::private_tournament_max_reward);
}

}

void PrivateTournamentCreateScreen::Init() {
    VekScreen::Init();
    using Controller = PrivateTournamentsController;
    maxPrizeLabel->SetText(Screens_PrivateTournamentCreateScreen::TournamentPrizeMaxValue(
        GlobalizationServiceFormatter::NumberToString(MostReward())));
    // The keys are ids written as text, which Wanted turns back into numbers. The key 0 stands for
    // any weight class.
    std::vector<ui::DropDownItemData> classes{{"0", Screens_PrivateTournament::AnyWeightClass}};
    for (const auto& [id, row] : Storage::GetGrid<WeightClassGSI>()->Values())
        classes.push_back({std::to_string(id), row->Name()});
    weightclassDropDown->Init(std::move(classes), {});
    const auto number = [](std::int32_t option) { return GlobalizationServiceFormatter::NumberToString(option); };
    levelSlider->Init(Controller::LevelOptions(), number);
    // Without fighters, the slider keeps the option that its Init selected.
    if (const auto fighters = Gym::Current()->OwnedFighters(); !fighters.empty()) // the best one comes first
        levelSlider->Choose(fighters.front()->Level());
    lengthSlider->Init(Controller::LengthOptions(),
                       [](std::int32_t seconds) { return Util::IntToTimeString(seconds, 1); });
    sizeSlider->Init(Controller::SizeOptions(), number);
    // Has to follow the setup of the drop-down and the sliders, because Wanted reads all of them.
    OptionsChanged();
    Controller::Instance().UserPrivateTournaments.OnPrivateTournamentsUpdated +=
        {this, &PrivateTournamentCreateScreen::HandleChanged};
}

void PrivateTournamentCreateScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle(Screens_PrivateTournamentCreateScreen::Title, Balance::IsShown);
}

// The new tournament arrives with the response, or after a reload if the response was lost.
void PrivateTournamentCreateScreen::HandleChanged(std::int64_t id) {
    // The subscription is made in Init and not in RefreshScreen, so an update can arrive while
    // this screen isn't open. It must not move the player to the lobby then.
    if (!IsOpen()) return;
    const auto own = PrivateTournamentsController::Instance().UserPrivateTournaments.GetMyOwnTournament();
    // Updates of other tournaments are ignored, and so is an own tournament that is no longer
    // recruiting.
    if (!own || own->Id() != id || own->Data().Status != TournamentState::Recruitment) return;
    // Closes the form before the lobby opens, so that the back button in the lobby doesn't lead to
    // it.
    OnBack();
    ScreensManager::Instance().Open(Screens::privateTournament_privateTournamentLobbyScreen, own);
}

// Accepts whole numbers from 0 up to and including the limit. The parser has to reach the end of
// the text: "250" gives 250, but "250x" stops before the x and gives -1. An empty field, a
// negative number and one too large for 32 bits give -1 too.
std::int32_t PrivateTournamentCreateScreen::Prize() const {
    const std::string text{Text::Trim(bonusRewardInput->Value())};
    std::int32_t prize = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), prize);
    const bool isNumber = error == std::errc() && end == text.data() + text.size() && !text.empty();
    return isNumber && prize >= 0 && prize <= MostReward() ? prize : -1;
}

CreatePrivateTournamentRequest PrivateTournamentCreateScreen::Wanted() const {
    CreatePrivateTournamentRequest wanted;
    // Trimmed before the check, so that outer spaces don't count towards the minimum length.
    wanted.Name.Emplace() = Text::Trim(tournamentNameInput->Value());
    wanted.Level = levelSlider->Option();
    wanted.Duration = lengthSlider->Option();
    wanted.Stages = TournamentHelper::GetStageCount(sizeSlider->Option());
    const auto* weightClass = weightclassDropDown->GetSelectedValue();
    // Falls back to 0, any weight class, if nothing is selected or the key isn't a number that
    // fits.
    wanted.Weightclass = weightClass ? weightClass->IdAs<std::uint8_t>().value_or(0) : 0;
    wanted.SplitReward = isEntryfreeEnabledbox->Value();
    // Can be -1 here; OptionsChanged disables the create button in that case.
    wanted.Reward = Prize();
    return wanted;
}

void PrivateTournamentCreateScreen::OptionsChanged() {
    const CreatePrivateTournamentRequest wanted = Wanted();
    // With a split reward, the checkbox already explains who pays.
    prizeDiscalmer->SetText(wanted.SplitReward ? "" : Screens_PrivateTournamentCreateScreen::RewardDescription.Text());
    const std::string& name = wanted.Name;
    const NameStatus status = NameGuru::TeamNameValidCheck(name);
    using Controller = PrivateTournamentsController;
    // The name check is the one for team names, so the minimum for tournaments is tested
    // separately: "Box" has 3 characters and fails the minimum of 4.
    const bool isNameValid = status == NameStatus::Valid && static_cast<std::int32_t>(Text::Length(name)) >=
                                                                Controller::PrivateTournamentNameMinLength;
    tournamentNameLabel->SetText(
        status == NameStatus::Cursewords
            ? ErrorMessages::ProfanityFaultyParameters.Text()
            : Screens_PrivateTournamentCreateScreen::NameCharacterLimit(Controller::PrivateTournamentNameMinLength,
                                                                        Controller::PrivateTournamentNameMaxLength));
    tournamentNameLabel->SetColor(ui::Ink::Named(isNameValid || !hasTypedName ? "secondary" : "bad"));
    maxPrizeLabel->SetColor(ui::Ink::Named(wanted.Reward >= 0 ? "secondary" : "bad"));
    createButton->SetInteractable(isNameValid && wanted.Reward >= 0);
    // Hidden for a reward of 0, for an invalid one (-1) and for a split one. A reward of 500 shows
    // a cost only if it isn't split.
    cost->Object().SetActive(!wanted.SplitReward && wanted.Reward > 0);
    cost->Init(ItemIdCount(CurrencyType::Credits, wanted.Reward));
    cost->ValidateAmountAgainstUserCurrencies();
}

void PrivateTournamentCreateScreen::NameChanged() {
    // Must be set before the check, which uses it to decide whether an invalid name turns the
    // label red.
    hasTypedName = true;
    OptionsChanged();
}

void PrivateTournamentCreateScreen::CreatePrivateTournament() {
    const CreatePrivateTournamentRequest wanted = Wanted();
    // The host needs enough credits for the reward, even if the participants will share the cost.
    if (!UserController::UserEconomy().CanBuy(ItemIdCount{CurrencyType::Credits, wanted.Reward}))
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::NotEnoughCreditsToCreatePrivateTournament);
    // Needs no callback: the controller shows errors, and HandleChanged reacts to the new
    // tournament.
    PrivateTournamentsController::Instance().CreatePrivateTournament(wanted, {});
}

}
