/*
 * Fills a fighter's profile from two independent requests that Open starts with the same ID. The
 * profile answer goes through UpdateInformation, which reveals the content and fills the widgets,
 * leaving the win statistics to ShowParts. The gym's batch load supplies only the FighterPointer
 * that the history page needs. Nothing here may rely on which of the two finishes first, so the
 * press handlers check the state they use.
 */
#include "client/fighters/views/FighterProfile.h"

#include "base/ui/Markup.h"
#include "client/fighters/CharacterName.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/widgets/StatisticsProgressBar.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/link/OperationErrorHandler.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/profiles/Screens.h"
#include "client/startup/DeepLinkShare.h"
#include "client/widgets/TeamTag.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Startup.h"

namespace tolvex {

using namespace ScriptLocalization;

// Lists the widget references only. The members title, managerId and fighter are left out because
// the code below sets them.
DESCRIBE(FighterProfile, VekScreen) {
    FIELDS(content, figure, flag, origin, fighterName, level, rank, rating, record, age, height, weight, ways, wayParts,
           manager, managerFlag, managerName, gymName);
    HANDLERS(ManagerPressed, OnViewFighterHistoryPressed, OnShare);
}

void FighterProfile::Open() {
    VekScreen::Open();
    title = Game_Common::Info;
    content->SetActive(false);
    // Goes back before showing the message, so the popup isn't opened on a page that is about to
    // close. An invalid fighter gets its own text, and other codes go to the general handler.
    const auto leave = [this](std::int16_t code) {
        OnBack();
        if (code == static_cast<std::int16_t>(CustomErrorCode::InvalidFighterParameters))
            PopupSystem::Instance().ShowMessagePopup(DeepLink::FighterUnavailable);
        else
            OperationErrorHandler::SimpleMessageShowPopup(code);
    };
    // The batch holds a single ID, so the front entry is this fighter.
    Gym::BatchLoadFightersSimpleData({Subject()},
                                     {this, [this](const Gym::Fighters& loaded) { fighter = loaded.front(); }});
    // The failure is marked silent because leave reports it.
    Ask(Operations::FighterProfileInfoOp, {.FighterId = Subject()},
        {.answered = {this, &FighterProfile::UpdateInformation},
         .failed = {this, leave},
         .failure = Failure::IsSilent,
         .during = PopupSystem::Instance().CoverWithLoading()});
}

// Takes the title from the member, so a later refresh shows the fighter's name again once it is
// known.
void FighterProfile::RefreshScreen() {
    ChangeCrossPanelTitle(title);
}

void FighterProfile::UpdateInformation(const FighterProfileInfoResponse& response) {
    const FighterInfoDTO& info = *response.FighterInfo;
    const auto number = [](std::int32_t value) { return GlobalizationServiceFormatter::NumberToString(value); };
    // A name from CharacterName takes precedence over the one in the answer. It is escaped once
    // here, so markup characters in it are shown as text in both the title and the label.
    const std::string character = CharacterName(Subject());
    const std::string name = ui::Markup::Escape(character.empty() ? info.FullName() : character);
    title = name;
    managerId = response.UserId;
    content->SetActive(true);
    figure->Show(AppearanceData(Subject(), info));
    flag->SetSpriteName(Util::FlagSpriteName(info.NatonalityId));
    // The city is null if the table has no row for this ID; the line then shows the weight class
    // without the separator.
    const auto city = Storage::GetGrid<CityGSI>()->Get(info.CityId);
    const std::string weightClass = FighterHelper::WeightClassString(
        WeightClassGSIExt::GetWeightClassId(*Storage::GetGrid<WeightClassGSI>(), info.Weight));
    origin->SetText(weightClass + (city ? " · " + city->Name() : ""));
    fighterName->SetText(name);
    level->SetText(number(FighterSkillHelper::GetFighterLevel(response.SkillPoints)));
    // A ranking of 0 or less means there is no position to show, so a dash takes its place.
    rank->SetText(response.WeightRanking > 0 ? Util::ToRankPosString(response.WeightRanking) : "–");
    rating->SetText(number(response.WeightRating));
    age->SetText(number(info.Age));
    height->SetText(FighterHelper::GetHeightString(info.Height));
    weight->SetText(FighterHelper::GetWeightString(info.Weight));
    ShowParts(response.Records);

    manager->SetActive(managerId != 0); // the story's opponents have none
    // This flag is for the manager's nationality, while the one above is for the fighter's; they
    // can differ.
    managerFlag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(response.NationalityId)));
    managerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(response.ManagerName)));
    gymName->Init(Util::UppercaseFirst(response.GymName), response.TeamId, response.TeamTag);
    // Needed because the title changed above and is not applied until a refresh.
    RefreshScreen();
}

void FighterProfile::ShowParts(const RecordList<FighterStatisticsSimpleDTO>& records) {
    // A temporary fighter that holds just the records, to reuse the counting methods of
    // FighterSimpleDTO.
    FighterSimpleDTO counted;
    counted.Records = records;
    const auto [won, drawn, lost] = counted.GetWDLCount();
    record->SetText(Screens_FighterProfile::FighterRecord(won, lost));
    // The order must match the widgets in ways and wayParts: knockouts, submissions, points.
    const std::int32_t kinds[] = {counted.KoTkoWins(), counted.SubmissionWins(), counted.PointsWins()};
    const std::int32_t all = kinds[0] + kinds[1] + kinds[2];
    constexpr float first = 0.5F;
    for (std::size_t i = 0; i < ways.size(); ++i) {
        // Shares are of these three kinds of wins, not of all fights: 5, 3 and 2 wins give 0.5,
        // 0.3 and 0.2. Without wins each share is 0, which avoids dividing by zero.
        const float part = all > 0 ? static_cast<float>(kinds[i]) / static_cast<float>(all) : 0;
        // The second argument grows by one Pause per bar, from 0.5 for the first to 0.5 + 2 ×
        // Pause for the third.
        ways[i]->StartAnimation(part, first + StatisticsProgressBar::Pause * static_cast<float>(i));
        wayParts[i]->SetText(GlobalizationServiceFormatter::PercentToString(part));
    }
}

void FighterProfile::ManagerPressed() {
    if (managerId != 0) PopupSystem::Instance().Show(Popups::ManagerProfile, managerId);
}

void FighterProfile::OnShare() {
    DeepLinkShare::ShareFighter(Subject());
}

// The history page takes a FighterPointer, not an ID, so a press does nothing until the batch load
// has delivered it.
void FighterProfile::OnViewFighterHistoryPressed() {
    if (fighter)
        ScreensManager::Instance().Open(Screens::Fighter_History,
                                        FighterVisit{.kind = InfoBundleType::VISITPLAYER, .fighter = fighter});
}

}
