#include "client/fights/views/FightArenaVersus.h"

#include "client/fights/FightManager.h"
#include "client/fights/views/TaleOfTheTape.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/GameLookups.h"
#include "texts/Common.h"

#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightArenaVersus) {
    d.Base<VekScreen>()
        .Field("tape", &FightArenaVersus::tape)
        .Field("trophyChangeSection", &FightArenaVersus::trophyChangeSection)
        .Field("trophyChangeOnWin", &FightArenaVersus::trophyChangeOnWin)
        .Field("trophyChangeOnLoss", &FightArenaVersus::trophyChangeOnLoss)
        .Handler("OnTap", &FightArenaVersus::OnTap);
}

void FightArenaVersus::Init() {
    VekScreen::Init();
    const FightWrapper& fight = *Subject()->Wrapper();
    const FightDTO& record = *fight.FightData;
    // As they were before it, or their wins would tell how it ends.
    const bool leftIsRed = fight.IsLeftRed();
    tape->Show(Util::GetDisplayName(fight.FightCategory), *(leftIsRed ? record.RedFighter : record.BlueFighter),
               *(leftIsRed ? record.BlueFighter : record.RedFighter));

    const OpponentFoundWrapper* const stake = FightManager::Instance().LatestRankedOpponent();
    trophyChangeSection->SetActive(stake != nullptr);
    if (!stake) return;
    const auto write = [](double points) { return GlobalizationServiceFormatter::NumberToString(points); };
    trophyChangeOnWin->SetText(Game_Common::UnitIncrease(write(stake->WinPoints)));
    trophyChangeOnLoss->SetText(write(-std::abs(stake->LosePoints)));
}

bool FightArenaVersus::FeedMessageAllowed(EFeedEventType type) const {
    return Util::FeedMessageAllowedDuringFight(type);
}

}
