/*
 * Shows one row per weight class with the season's champion, or a dark figure where there is none.
 * Init pairs every key of the weight class table with a winner from the subject and hands the list
 * to the list view, whose rows draw themselves through Fill. A press comes back with a row, whose
 * index leads to the same entry and so to the champion's manager. The hooks at the end let other
 * code open the screen or ask when the last season ended.
 */
#include "client/arena/views/GrandChampionWinnersScreen.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/TweenColor.h"
#include "client/appearance/AppearanceGuru.h"
#include "client/appearance/FighterPortrait.h"
#include "client/arena/ArenaHooks.h"
#include "client/fighters/FighterHelper.h"
#include "client/hub/HubHooks.h"
#include "client/screens/PopupSystem.h"
#include "client/social/profiles/Screens.h"
#include "client/widgets/TeamTag.h"
#include "shared/data/Storage.h"
#include "shared/tables/WeightClassGSI.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(GCWinnerFighterInfo, ui::ListRow) {
    FIELDS(fighterPortrait, fighterName, weightClass, managerName, beltCount, noFighterLabel, teamTag);
}
DESCRIBE(GrandChampionWinnersScreen, VekScreen) {
    FIELDS(title, champions);
}

namespace {

// AppearanceData is built from a FighterInfoDTO, so the winner's looks are copied into a temporary
// one; its other fields keep their defaults.
AppearanceData LookOf(const GcWinnerDTO& winner) {
    FighterInfoDTO info;
    info.Gender = winner.Gender;
    info.SkinType = winner.SkinType;
    info.Weight = winner.Wegiht;
    info.Height = winner.Height;
    info.Age = winner.Age;
    info.AssetIds = winner.AssetIds;
    info.AssetColors = winner.AssetColors;
    return AppearanceData(info);
}

}

// Champions are fully lit. A class without a champion shows a dark, made-up figure.
void GCWinnerFighterInfo::Fill(const ChampionOfClass& champion) {
    const GcWinnerDTO* const winner = champion.winner ? &*champion.winner : nullptr;
    weightClass->SetText(FighterHelper::WeightClassString(champion.weightClass));
    // Rows are refilled, so each label is written with or without a champion; a skipped one would
    // keep the text of the previous entry.
    noFighterLabel->Object().SetActive(!winner);
    fighterName->SetText(winner ? ui::Markup::Escape(winner->Name) : "");
    managerName->SetText(winner ? ui::Markup::Escape(winner->ManagerName) : "");
    teamTag->Init(winner ? std::optional(winner->TeamId) : std::nullopt, winner ? winner->TeamTag : "");
    // A count appears from the second belt on: 1 shows none, 2 does.
    beltCount->SetText(winner && winner->BeltCount > 1 ? Screens_Popup_GcWinners::BeltCount(winner->BeltCount) : "");
    fighterPortrait->Show(winner ? LookOf(*winner)
                                 : AppearanceGuru::GetRandomAppearanceForWeightClass(champion.weightClass));
    // Starting from black makes a champion fade in to full light, while an empty class goes from
    // black to black and stays dark.
    fighterPortrait->SetColor(Color(0, 0, 0, 1));
    constexpr float seconds = 1.3F;
    const float light = winner ? 1 : 0; // the row may have shown a champion before
    ui::TweenColor::Begin(fighterPortrait->Object(), seconds, Color(light, light, light, 1));
}

void GrandChampionWinnersScreen::Init() {
    VekScreen::Init();
    title->SetText(Screens_Popup_GcWinners::Title(Subject().Season));
    std::vector<ChampionOfClass> entries;
    // Going through the table rather than the winners gives a class without a champion its row
    // too. If a class had two winners, the first would be taken.
    for (const std::uint8_t weightClass : Storage::GetGrid<WeightClassGSI>()->Keys()) {
        const auto winner =
            std::ranges::find_if(Subject().Winners, [&](const auto& one) { return one->WeightClass == weightClass; });
        entries.push_back({weightClass, winner == Subject().Winners.end() ? nullptr : *winner});
    }
    champions->OnPressed += {this, &GrandChampionWinnersScreen::ShowManagerProfile};
    champions->Show(std::move(entries));
}

void GrandChampionWinnersScreen::ShowManagerProfile(ui::ListRow& row) {
    // Rows of classes without a champion can be pressed as well, but their winner is null and
    // nothing opens.
    if (const auto& winner = champions->EntryAt<ChampionOfClass>(row.Index()).winner)
        PopupSystem::Instance().Show(Popups::ManagerProfile, winner->Userid);
}

void GrandChampionWinnersScreen::RefreshScreen() {
    VekScreen::RefreshScreen();
    ChangeCrossPanelTitle("");
}

void GrandChampionWinnersScreen::Close() {
    VekScreen::Close();
    Subject().OnClose();
}

// Gives a date only while SeasonOfEvent finds a season for the division event; otherwise the
// result is empty.
FILL_HOOK(GrandChampionsSince, []() -> std::optional<DateTime> {
    return SeasonOfEvent(GameEventType::ChampionshipDivision) ? GrandChampionship::LastSeasonEnd() : std::nullopt;
});
FILL_HOOK(ShowGrandChampions,
          [](const Delegate<>& onClosed) { GrandChampionship::Instance().ShowGrandChampionWinnersScreen(onClosed); });

}
