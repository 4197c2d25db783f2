#include "client/arena/views/DivisionOverview.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/arena/DailyDivisionReward.h"
#include "client/screens/NavigationPanelHelper.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "texts/Arena.h"
#include "texts/Common.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DivisionOverviewMilestone) {
    d.Base<ui::ListRow>()
        .Field("badge", &DivisionOverviewMilestone::badge)
        .Field("name", &DivisionOverviewMilestone::name)
        .Field("damage", &DivisionOverviewMilestone::damage)
        .Field("health", &DivisionOverviewMilestone::health)
        .Field("mitigation", &DivisionOverviewMilestone::mitigation)
        .Field("initiative", &DivisionOverviewMilestone::initiative)
        .Field("reward", &DivisionOverviewMilestone::reward)
        .Field("highlight", &DivisionOverviewMilestone::highlight)
        .Field("curtain", &DivisionOverviewMilestone::curtain);
}
DESCRIBE(DivisionOverview) {
    d.Base<VekScreen>()
        .Field("milestones", &DivisionOverview::milestones)
        .Field("fighterName", &DivisionOverview::fighterName)
        .Field("figure", &DivisionOverview::figure);
}

// What a division has more than the one below stands out.
void DivisionOverviewMilestone::Fill(const DivisionOnLadder& entry) {
    badge->SetSpriteName("Icon_ProLeague_" + entry.division->LocKey);
    name->SetText(entry.division->Name());
    highlight->SetActive(entry.isOwn);
    curtain->SetActive(entry.isAbove);
    const auto show = [&](ui::Label& label, double LeagueDivisionsGRSI::* value) {
        const double now = (*entry.division).*value;
        const bool isMore = entry.below && now > (*entry.below).*value;
        label.SetText(Game_Common::PercentIncrease(now));
        label.SetColor(ui::Ink::Named(isMore ? "text" : "secondary"));
    };
    show(*damage, &LeagueDivisionsGRSI::Damage);
    show(*health, &LeagueDivisionsGRSI::Hp);
    show(*mitigation, &LeagueDivisionsGRSI::DamageMitigation);
    show(*initiative, &LeagueDivisionsGRSI::Initiative);
    reward->Init(DailyRewardOfDivision(entry.id));
}

void DivisionOverview::Init() {
    VekScreen::Init();
    const FighterInfo& fighter = *Subject();
    fighterName->SetText(ui::Markup::Escape(fighter.GetFullName()));
    figure->Show(AppearanceData(*fighter.fighterSimpleDTO()->Info));
    const auto own = fighter.CurrentDivisionData();
    const double reached = own ? own->Trophies : 0;
    std::vector<DivisionOnLadder> ladder;
    RowPointer<LeagueDivisionsGRSI> below;
    for (const auto& [id, division] : LeagueDivisionController::LeagueDivisions()) {
        ladder.push_back({id, division, below, division == own, division->Trophies > reached});
        below = division;
    }
    const auto place = std::ranges::find(ladder, true, &DivisionOnLadder::isOwn) - ladder.begin();
    milestones->Show(std::move(ladder));
    milestones->GoTo(static_cast<int>(place), 0.5F);
}

void DivisionOverview::RefreshScreen() {
    VekScreen::RefreshScreen();
    NavigationPanelHelper::ChangeCrossPanelTitle(Screens_DivisionOverview::Title, false);
}

}
