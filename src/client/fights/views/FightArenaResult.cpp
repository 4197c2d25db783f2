/*
 * Fills the screen that follows a fight. Init takes the fight's wrapper and hands it to the
 * methods that write the outcome, names, trophies and standing, while PlayerHasWon decides about
 * rewards and the offer to multiply them. ShowTrophies must run before ShowStanding, which reads
 * the opponent's trophy label. Some parts finish later: ranks and extra rewards arrive through
 * callbacks, and the trophy blast, the gladiator record and the lesson use timers. While
 * `isTeaching` is set, a chain of two messages holds back the navigation highlight until EndLesson
 * clears it.
 */
#include "client/fights/views/FightArenaResult.h"

#include "base/core/Texts.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "base/ui/Sprite.h"
#include "client/arena/FighterRanks.h"
#include "client/arena/LeagueDivisionController.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterHooks.h"
#include "client/fights/FightManager.h"
#include "client/fights/widgets/Verdict.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/DisplayTexts.h"
#include "client/player/GameLookups.h"
#include "client/quests/OnboardingQuests.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/TrophyBlast.h"
#include "shared/messages/Items.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Fights.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FightArenaResult, FightResultBase) {
    FIELDS(word, winnerName, loserName, resultCondition, headToHead, trophySection, trophySign, trophies,
           opponentTrophies, standing, score, judgesScoreElements, trophyBlast, currencyDisplay, multiplyRewardsButton,
           rewardsMultipliedLabel);
    HANDLERS(OnMultiplyReward);
}

namespace {

// Spectators are happy for any winner.
bool PlayerHasWon(const FightWrapper& fight) {
    // Without a winner this is false for everyone, spectators too, so a draw shows no rewards and
    // counts no league points. The null test on `own` must come before its ID is read.
    const FighterPointer own = fight.GetSupportedFighter();
    const auto winner = fight.GetWinnerID();
    return winner && (!own || *winner == own->ID());
}

bool CanMultiply(const FightWrapper& fight) {
    // The service may be absent, so the pointer is tested before it is asked for a video.
    // OnMultiplyReward asks again after an attempt, because the answer can change while the screen
    // is open.
    const auto* const advertising = Service::TryGet<IAdvertisingService>();
    return fight.FightCategory == FightCategory::Campaign && !fight.IsReplay && !IsTutorialRunning() &&
           !IsOnboardingRunning() && advertising && advertising->IsVideoAdsAvailable(VideoAd::CampaignRewardBoost);
}

enum Line { TwoVictories = 16, AboutPrestige = 26 };

void Say(Line line, bool coversScreen, const Delegate<>& then) {
    Service::Get<IDialogueService>().Show({.text = Texts::Get("Tutorial/Onboarding/message_" + std::to_string(line)),
                                           .position = DialogueData::GetPosition(DialoguePosition::BottomRight),
                                           .avatar = DialogueAvatar::Trainer,
                                           .blockOtherActions = coversScreen,
                                           .isConfirmBtnActive = true,
                                           .canHideOnTap = false},
                                          then);
}

}

void FightArenaResult::Init() {
    FightResultBase::Init();
    const FightWrapper& fight = *Subject()->Wrapper();
    SetupWinBasedUI(fight);
    if (fight.GetWinnerID())
        AudioManager::Instance().PlaySound(PlayerHasWon(fight) ? FightOutcomeMusic::Win : FightOutcomeMusic::Lose);
    const std::int64_t left = fight.GetWinnerID().value_or(fight.LeftFighter->ID()); // the winner stands there
    score->SetActive(ShowVerdict(*fight.FightData, left, judgesScoreElements));
    SetHeadToHeadData(fight);

    // The display is filled only after a victory with a reward. The button and the lesson depend
    // on the same flag, because both work with that display.
    const bool hasRewards = PlayerHasWon(fight) && !fight.Reward.empty();
    currencyDisplay->Object().SetActive(hasRewards);
    if (hasRewards) currencyDisplay->Init(fight.Reward);
    multiplyRewardsButton->SetActive(hasRewards && CanMultiply(fight));
    ShowTrophies(fight);
    LetTrophiesFly(fight);
    ShowStanding(fight);

    // Set before the timer starts, so that ShowNavigation is already held back during the second
    // before PraiseWinner speaks.
    isTeaching = hasRewards && fight.FightCategory == FightCategory::Campaign && !fight.IsReplay &&
                 OnboardingQuests::IsAtLastStep();
    if (isTeaching) CallLater({this, &FightArenaResult::PraiseWinner}, 1);
    // The next fight of the club doesn't wait for the player.
    if (fight.FightCategory == FightCategory::FightClub && !fight.IsReplay)
        CallLater({this, &FightArenaResult::Proceed}, PlayerHasWon(fight) ? 10 : 1);
}

void FightArenaResult::OnMultiplyReward() {
    // Hidden first, so that a second tap can't start another video. If the video is cut short, the
    // button returns, provided that CanMultiply still holds.
    multiplyRewardsButton->SetActive(false);
    const auto watched = [this](bool toTheEnd) {
        toTheEnd ? MultiplyReward() : multiplyRewardsButton->SetActive(CanMultiply(*Subject()->Wrapper()));
    };
    Service::Get<IAdvertisingService>().ShowVideoAd(VideoAd::CampaignRewardBoost, {this, watched},
                                                    {.autoShowReward = true});
}

void FightArenaResult::MultiplyReward() {
    const auto paid = [this](const AddExtraFightRewardsResponse& response) {
        const Color bottom = Color::FromBytes(80, 155, 83), top = Color::FromBytes(127, 218, 123);
        // Starts with the reward already on the screen, so that the display shows the total: 100
        // won and 100 more paid appear as 200. `grown` collects the currencies in the response,
        // and these get the green gradient.
        ItemIdCounts sum = Subject()->Wrapper()->Reward;
        std::vector<CurrencyType> grown;
        for (const auto& item : response.CountableItems) {
            ItemIdCountArrayExt::AddTo(sum, ItemIdCounts{{item->BaseItemId, item->Count}});
            grown.push_back(static_cast<CurrencyType>(item->BaseItemId));
        }
        currencyDisplay->Init(sum);
        currencyDisplay->SetGradientColor(bottom, top, grown);
        rewardsMultipliedLabel->SetActive(true);
    };
    // The player has watched the whole video by now, so a failed request leaves the reward owed.
    // The button returns if CanMultiply still holds.
    const auto failed = [this](std::int16_t) {
        Service::Get<IAdvertisingService>().OweReward(VideoAd::CampaignRewardBoost);
        multiplyRewardsButton->SetActive(CanMultiply(*Subject()->Wrapper()));
    };
    Ask(Operations::AddExtraFightRewardsOp, {.FightId = Subject()->Wrapper()->FightData->Id},
        {.answered = {this, paid}, .failed = {this, failed}});
}

// The tutorial ends with a victory, and then explains prestige.
void FightArenaResult::PraiseWinner() {
    Say(TwoVictories, true, {this, &FightArenaResult::ExplainPrestige});
}

void FightArenaResult::ExplainPrestige() {
    // Without prestige in the reward there is nothing to point at, but the message is still shown.
    // No highlight is made then, which is why EndLesson tests for one.
    if (const CurrencyCountDisplay* const amount = currencyDisplay->DisplayOf(CurrencyType::Prestige)) {
        // Attaches the highlight to the number, because the whole widget is a button and would look like the next step.
        SceneObject& number = *amount->Object().Find("countLabel");
        // Adds 30 to each dimension: 100 by 40 becomes 130 by 70. The widget's position is
        // converted into the label's space, because the highlight belongs to the label but should
        // surround the widget.
        const Vector2 size = amount->GetComponent<ui::Area>()->Size() + Vector2(30, 30);
        prestigeHighlight =
            ScreenElementsHelper::GetTransformHighlight(number, number.ToLocal(amount->Object().Position()),
                                                        {.widthOffset = static_cast<int>(size.x),
                                                         .heightOffset = static_cast<int>(size.y),
                                                         .zoomEffect = false,
                                                         .highlightColor = HighlightColor::Orange});
    }
    Say(AboutPrestige, false, {this, &FightArenaResult::EndLesson});
}

void FightArenaResult::EndLesson() {
    isTeaching = false;
    if (prestigeHighlight) prestigeHighlight->Hide();
}

// Highlights the next step only after the explanation.
void FightArenaResult::ShowNavigation(const NavigationStep& step) {
    if (!isTeaching) VekScreen::ShowNavigation(step);
}

void FightArenaResult::SetupWinBasedUI(const FightWrapper& fight) {
    const auto winner = fight.GetWinnerID();
    word->SetText(!winner ? Game_Fight::draw : PlayerHasWon(fight) ? Game_Common::Winner : Screens_Result::Defeat);
    // An empty `winner` equals no ID, so after a draw the left fighter comes first and both full
    // names are joined. If the right fighter won, the two are swapped, so that `first` is the
    // winner whenever there is one.
    const ParticipantData& first = winner == Subject()->Right().ID() ? Subject()->Right() : Subject()->Left();
    const ParticipantData& second = winner == Subject()->Right().ID() ? Subject()->Left() : Subject()->Right();
    const std::string names =
        winner ? first.FullName() : Format(Culture::Current(), "{0} · {1}", first.FullName(), second.FullName());
    winnerName->SetText(ui::Markup::Escape(names));
    constexpr std::size_t shortName = 12;
    // Shortened before escaping, because a cut afterwards could split an escape sequence.
    loserName->SetText(winner ? ui::Markup::Escape(Util::GetShortenedName(second.FullName(), shortName)) : "");

    const Fight::RoundNumbers round = Subject()->Round();
    const std::string condition =
        winner ? Game_Fight::winBy(Util::LocalizedWinType(fight.FightResultType())) + " · " : "";
    // `currentRound` counts from 0: a fight that ended at currentRound 2 is given as round 3.
    resultCondition->SetText(condition + Game_Fight::round(round.currentRound + 1, round.maxRounds));
}

void FightArenaResult::SetHeadToHeadData(const FightWrapper& fight) {
    const bool isShown =
        Util::IsQuickFight(fight.FightCategory) && !fight.IsReplay && !FightManager::Instance().IsArenaFight();
    headToHead->Object().SetActive(isShown);
    if (isShown) headToHead->SetText(HeadToHead(*fight.LeftFighter, *fight.RightFighter, !fight.GetWinnerID()));
}

namespace {

// A gain such as 12 passes through UnitIncrease and turns `good`. A loss keeps the number as
// formatted and turns `bad`, and 0 stays in the normal text colour. `whose` goes in front
// unchanged, so the caller must escape it.
void WriteChange(ui::Label& label, double change, const std::string& whose = "") {
    const std::string number = GlobalizationServiceFormatter::NumberToString(change);
    label.SetText(whose + (change > 0 ? Game_Common::UnitIncrease(number) : number));
    label.SetColor(ui::Ink::Named(change > 0 ? "good" : change < 0 ? "bad" : "text"));
}

}

// In the league, a win counts in the group's standings, whatever its value in trophies. A defeat changes nothing.
void FightArenaResult::ShowTrophies(const FightWrapper& fight) {
    const bool isRanked = fight.FightCategory == FightCategory::QuickFightRanked;
    const auto division = isRanked ? fight.LeftFighter->CurrentDivisionData() : nullptr;
    const bool isOfLeague = !fight.IsReplay && FightManager::Instance().IsArenaFight();
    const double points = PlayerHasWon(fight) ? ConfigHelper::Get(ConfigTypes::arena_win_points) : 0;
    // In the league, the configured points replace the fighter's own trophy change. A change of 0,
    // as after a league defeat, hides the section. Outside the league, a loss of 8 is shown as -8.
    const double change = isOfLeague ? points : fight.LeftFighterTrophyChange;
    trophySection->SetActive(change != 0);
    if (division) trophySign->SetSpriteName(LeagueDivisionController::GetDivisionIconSpriteName(*division));
    WriteChange(*trophies, change);
    const bool changesBoth = !isOfLeague && fight.RightFighterTrophyChange != 0;
    opponentTrophies->Object().SetActive(changesBoth);
    if (changesBoth)
        WriteChange(*opponentTrophies, fight.RightFighterTrophyChange,
                    Format(Culture::Current(), "{0} ",
                           ui::Markup::Escape(fight.RightFighter->fighterSimpleDTO()->Info->LastName)));
}

// In the championship, one fighter wins the trophies that the other loses. The winner stands on the left.
void FightArenaResult::LetTrophiesFly(const FightWrapper& fight) {
    if (fight.FightCategory != FightCategory::QuickFightRanked || !fight.LeftFighter->IsHighestDivision() ||
        fight.LeftFighterTrophyChange == 0 || fight.RightFighterTrophyChange == 0)
        return;
    // One fighter gains what the other loses, so the larger change is the amount won: of 15 and
    // -15, the blast gets 15.
    trophyBlast->Prepare(false, std::max(fight.LeftFighterTrophyChange, fight.RightFighterTrophyChange));
    CallLater({trophyBlast.Get(), &TrophyBlast::StartBlast}, 0.8);
}

void FightArenaResult::ShowStanding(const FightWrapper& fight) {
    standing->SetText("");
    const std::int64_t fighter = fight.LeftFighter->ID();
    if (fight.IsReplay) return;
    if (fight.FightCategory == FightCategory::Gladiator && IsGladiatorFighter(fighter)) {
        const FightDTO& record = *fight.FightData;
        // The record before this fight.
        const auto [won, drawn, lost] = (fight.IsLeftRed() ? record.RedFighter : record.BlueFighter)->GetWDLCount();
        // A draw leaves `winner` empty, and an empty optional differs from every ID, so counting a
        // loss needs the extra test for a winner. From 10 wins and 2 losses, a victory leads to 11
        // and 2, a defeat to 10 and 3, and a draw stays at 10 and 2.
        const auto winner = fight.GetWinnerID();
        CountRecordUp(Screens_FighterInformation::Record(won, lost),
                      Screens_FighterInformation::Record(won + (winner == fighter ? 1 : 0),
                                                         lost + (winner && winner != fighter ? 1 : 0)));
    }
    if (fight.FightCategory != FightCategory::QuickFightRanked || !fight.LeftFighter->IsHighestDivision()) return;
    const auto arrived = [this](const RankDTO& rank) {
        standing->SetText(Util::ToRankPosString(rank.RestrictedWeightRank) + " · " +
                          Util::ToRankPointsString(rank.RestrictedWeightRating));
    };
    FighterRanks::Instance().GetFighterRank(fighter, {this, arrived});
    // ShowTrophies has already decided whether this label is visible. The lambda below keeps the
    // label's present text, so that the rating can be added behind the trophy change when the
    // answer arrives.
    if (!opponentTrophies->Object().ActiveSelf()) return;
    const auto opponentArrived = [this, change = opponentTrophies->Text()](const RankDTO& rank) {
        opponentTrophies->SetText(change + " · " + Util::ToRankPointsString(rank.RestrictedWeightRating));
    };
    FighterRanks::Instance().GetFighterRank(fight.RightFighter->ID(), {this, opponentArrived});
}

// Shows the old record first.
void FightArenaResult::CountRecordUp(const std::string& before, const std::string& after) {
    standing->SetText(before);
    CallLater({this, [this, after] { standing->SetText(after); }}, 1.5);
}

}
