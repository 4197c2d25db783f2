/*
 * Shows one boss with its health, the team bonus, the members ranked by damage and the player's
 * own reward. Updates from the challenge data lead to Fill, which sets the whole screen again from
 * the stored boss. Fill ends in ToggleClaimButton, which tells an open, a collected and an
 * unbeaten reward apart and lets ShowTime pick the countdown. A click on the claim button only
 * sends the request; the screen itself changes when the download that follows raises its event.
 */
#include "client/social/challenge/views/TeamChallengeRewardsScreen.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Markup.h"
#include "base/ui/ProgressBar.h"
#include "client/appearance/FighterPortrait.h"
#include "client/events/GameEventController.h"
#include "client/fighters/FighterHelper.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/screens/PopupSystem.h"
#include "client/seasons/widgets/TVTDivisionDisplay.h"
#include "client/widgets/ButtonText.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Common.h"
#include "texts/Teams.h"

namespace tolvex {

using namespace ScriptLocalization;
using Formatter = GlobalizationServiceFormatter;

DESCRIBE(TeamChallengeRewardMemberElement, ui::ListRow) {
    FIELDS(memberRank, memberName, memberGymName, memberDamage, bonusReward, mvpSticker, background);
}
DESCRIBE(TeamChallengeRewardsScreen, VekScreen) {
    FIELDS(portrait, bossWeightclassLabel, stageAndDiscipline, healthLabel, bossProgressValue, bossProgressBar,
           damageRewardMultiplier, defeatBonusDisplay, noTeamBonusLabel, timer, yours, ownReward, claimButton,
           claimState, grid, noFights);
    HANDLERS(OnClaimClicked);
}

void TeamChallengeRewardMemberElement::Fill(const TeamChallengeRewardMemberData& member) {
    memberRank->SetText(Screens_TeamChallengeRewards::Rank(member.Rank));
    // Names may contain characters that the label would read as markup; escaped, they appear as
    // typed.
    memberName->SetText(ui::Markup::Escape(member.MemberName));
    memberGymName->SetText(ui::Markup::Escape(member.MemberGymName));
    memberDamage->SetText(Formatter::NumberToString(member.DamageByMember));
    mvpSticker->SetActive(member.Rank == 1);
    bonusReward->Object().SetActive(!member.Reward.empty());
    bonusReward->Init(member.Reward);
    // Removed players carry the ID -1, so their lines are not marked as the player's own.
    const bool isSelf = member.MemberID == UserController::CurrentOrLastUserID();
    background->SetActive(isSelf);
    memberGymName->SetColor(ui::Ink::Named(isSelf ? "text" : "secondary")); // grey is hard to read on gold
    const auto colors = TVTDivisionColorScheme::OfPlace(member.Rank);
    memberRank->SetGradient(colors.TopGradientColor, colors.BottomGradientColor);
}

void TeamChallengeRewardsScreen::Init() {
    VekScreen::Init();
    UserTeamChallengeData& challenge = UserTeamChallengeData::Instance();
    // An update of one boss passes through HandleBoss, which ignores other slots, while a full
    // update fills the screen directly.
    challenge.OnChallengeFighterUpdated += {this, &TeamChallengeRewardsScreen::HandleBoss};
    challenge.OnChallengeUpdated += {this, &TeamChallengeRewardsScreen::Fill};
    Fill();
}

void TeamChallengeRewardsScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_TeamChallengeRewards::Title, Balance::IsShown);
}

void TeamChallengeRewardsScreen::HandleBoss(const TeamChallengeFighterData& boss) {
    if (boss.Slot() == Subject()) Fill();
}

void TeamChallengeRewardsScreen::Fill() {
    const auto boss = UserTeamChallengeData::Instance().GetTeamChallengeFighterData(Subject());
    if (!boss) return OnBack(); // the player has left the team
    const std::string name = FighterHelper::WeightClassString(Subject());
    portrait->Show(boss->GetBotAppearance());
    bossWeightclassLabel->SetText(Screens_TeamChallengeRewards::BotWeight(name));
    stageAndDiscipline->SetText(
        Screens_TeamChallengeRewards::StageAndDiscipline(boss->Stage(), boss->DisciplineName()));
    healthLabel->SetText(boss->IsDefeated()
                             ? Screens_TeamChallengeScreen::Defeated.Text()
                             : Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(boss->BossRemainingHealth()),
                                                            Formatter::NumberToString(boss->BossMaxHealth())));
    healthLabel->SetColor(ui::Ink::Named(boss->IsDefeated() ? "bad" : "text"));
    // Rounded to whole percents once, so that the text, the bar and the multiplier agree: a health
    // share of 0.634 becomes 0.63, which gives a progress of 37% and a multiplier of 3.7.
    const double progress = 1 - std::round(boss->HealthShare() * 100) / 100;
    bossProgressValue->SetText(Formatter::PercentToString(progress));
    bossProgressBar->SetValue(static_cast<float>(progress));
    damageRewardMultiplier->SetText(Game_Common::XUnits(Formatter::NumberToString(progress * 10, 1)));
    const ItemIdCounts bonus = boss->GetBasicReward();
    // Either the bonus or the label that there is none is visible, depending on whether the reward
    // is empty.
    defeatBonusDisplay->Object().SetActive(!bonus.empty());
    defeatBonusDisplay->Init(bonus);
    noTeamBonusLabel->Object().SetActive(bonus.empty());
    auto members = boss->OrderedMembers();
    // Has to be read before the members are moved into the grid on the next line.
    noFights->Object().SetActive(members.empty());
    grid->Show(std::move(members));
    ToggleClaimButton(*boss);
}

void TeamChallengeRewardsScreen::ToggleClaimButton(const TeamChallengeFighterData& boss) {
    const UserTeamChallengeData& challenge = UserTeamChallengeData::Instance();
    const ItemIdCounts reward = boss.GetReward();
    const bool isOpen = UserTeamChallengeData::HasRewardToClaim(boss);
    // The boss is beaten or the event is over, and there is a reward, yet HasRewardToClaim says
    // no. That leaves RewardAvailable as the only cause.
    const bool isCollected = !isOpen && (boss.IsDefeated() || !UserTeamChallengeData::IsOngoing()) && !reward.empty();
    // A beaten boss with an empty reward fits none of the three states, so the button, the timer
    // and the state text are all hidden.
    const bool isUnbeaten = !isOpen && !isCollected && !boss.IsDefeated();
    yours->SetActive(!reward.empty());
    ownReward->Object().SetActive(!reward.empty());
    ownReward->Init(reward);
    claimButton->SetActive(isOpen);
    ShowTime(isOpen);
    timer->Object().SetActive(isOpen || isUnbeaten);
    claimState->Object().SetActive(isCollected || isUnbeaten);
    // A reward that is not available may have been claimed, or may not be open to this player, for
    // example because the boss was beaten before they joined. This picks the text between the two.
    const bool isShared = challenge.IsFightingAllowed() && !boss.IsForOthers();
    SetButtonText(*claimState, isUnbeaten ? Screens_TeamChallengeRewards::NotBeaten
                               : isShared ? Screens_TeamChallengeRewards::Claimed
                                          : Screens_TeamChallengeRewards::CannotClamied);
}

// How long the reward can be collected here, or else when the event ends or begins.
void TeamChallengeRewardsScreen::ShowTime(bool canCollect) {
    const auto event = GameEventController::Instance().GetOngoingGameEventData(GameEventType::TeamChallenge);
    const auto next = GameEventController::GetGameEventNextInstance(GameEventType::TeamChallenge);
    // A reward that can be collected expires when the next event begins, even if the current one
    // is still running, so the end date is used only when there is nothing to collect. If no date
    // is found, the timer is left as it was.
    if (event && !canCollect)
        timer->StartupNewCountdown(event->EndDate(), Screens_TeamInfoScreen::ResetsIn);
    else if (next)
        timer->StartupNewCountdown(*next, canCollect ? Screens_TeamChallengeRewards::ExpiresIn
                                                     : Screens_TeamInfoScreen::StartsIn);
}

void TeamChallengeRewardsScreen::OnClaimClicked() {
    // Runs once the server has answered the claim, so the popup does not appear for a request that
    // failed.
    const auto claimed = [](const ItemIdCounts& reward) {
        PopupSystem::Instance().Show(Popups::GenericRewardPopup,
                                     ReceivedReward{.items = reward, .closesByItself = true});
    };
    UserTeamChallengeData::Instance().ClaimTeamChallengeReward(Subject(), {this, claimed});
}

}
