/*
 * Fills a list row from one quest and acts on a tap. Whether the quest is in progress, completed
 * or rewarded decides which parts are visible. Fill handles the common parts and leaves progress,
 * reward and kind to three helpers. Follow is static and works from the quest alone: it starts the
 * guide for a quest in progress, or claims the reward of a completed one. Both paths take the
 * reward from RewardOf, so the row and the popup after a claim are based on the same amounts.
 */
#include "client/quests/views/QuestRow.h"

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/ManagerPerksController.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/quests/QuestPictures.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/GenericRewardPopup.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/TierStars.h"
#include "shared/rules/QuestHelper.h"
#include "texts/Common.h"
#include "texts/Quests.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(QuestRow, ui::ListRow) {
    FIELDS(inside, picture, name, description, progress, bar, count, reward, collect, done, way, locked, points,
           category, tierStars);
}

namespace {

bool IsPoints(const ItemIdCount& item) {
    return item.CurrencyType() == CurrencyType::DailyObjectivePoints;
}

bool IsOfTrialEvent(const UserQuest& quest) {
    return QuestHelper::IsOfTrialEvent(*quest.StorageData());
}

// A perk of the manager increases the rewards of daily tasks.
ItemIdCounts RewardOf(const UserQuest& quest) {
    if (quest.Type() != QuestType::Daily) return quest.Rewards();
    // Only daily quests get here. A modifier of 0.1, for example, gives a factor of 1.1, which is
    // passed on with Cash as the currency.
    const float more = ManagerPerksHelper::GetPerkLevelModifier(ManagerPerksController::Instance().GetPerksLevels(),
                                                                ManagerPerks::perk_objective_focus);
    return ItemIdCountArrayExt::MultiplyBy(quest.Rewards(), 1 + more, CurrencyType::Cash);
}

std::string NameOfCategory(const std::string& category) {
    if (category == "Business") return Screens_IntroEvent::Category0;
    if (category == "Manager") return Screens_IntroEvent::Category1;
    if (category == "Progress") return Screens_IntroEvent::Category2;
    return Screens_IntroEvent::Category3;
}

}

void QuestRow::Fill(const UserQuest& quest) {
    constexpr float past = 0.4F;
    const Unlocks feature = QuestHelper::FeatureFor(quest.ActionCode());
    // Only a quest in progress can be locked, so a completed one stays claimable even if its
    // feature isn't unlocked.
    const bool isLocked =
        quest.IsInProgress() && feature != Unlocks::None && !UserController::UserUnlocks().IsUnlocked(feature);
    picture->SetSpriteName(PictureOf(quest.ActionCode()));
    name->SetText(quest.LocalizedName());
    description->SetText(quest.LocalizedDiscription());
    inside->SetAlpha(quest.IsRewarded() ? past : 1);
    collect->SetActive(quest.IsCompleted());
    done->SetActive(quest.IsRewarded());
    way->SetActive(quest.IsInProgress() && !isLocked && NavigationQuestsGuideHelper::KnowsWay(quest));
    locked->Object().SetActive(isLocked);
    if (isLocked)
        locked->SetText(Screens_Objectives::UnlockReason(GlobalizationServiceFormatter::NumberToString(
            ManagerJourneyController::GetChapterNumberToUnlock(feature).value_or(0))));
    // Quests of the trial event lose this part once they are no longer in progress; others keep
    // it.
    progress->SetActive(!isLocked && (quest.IsInProgress() || !IsOfTrialEvent(quest)));
    ShowProgress(quest);
    ShowReward(quest);
    ShowKind(quest);
}

void QuestRow::ShowReward(const UserQuest& quest) {
    ItemIdCounts things = RewardOf(quest);
    const auto own = std::ranges::find_if(things, &IsPoints);
    points->Object().SetActive(own != things.end() && !quest.IsRewarded());
    reward->Object().SetActive(!quest.IsRewarded() || IsOfTrialEvent(quest));
    // Must come before the erase below, which makes the iterator invalid.
    if (own != things.end()) points->SetText("+" + GlobalizationServiceFormatter::NumberToString(own->Count));
    // The points have their own label, so they are left out of the general reward display.
    std::erase_if(things, &IsPoints);
    reward->Init(things);
}

void QuestRow::ShowKind(const UserQuest& quest) {
    const bool isAchievement = quest.Type() == QuestType::Achievement;
    tierStars->Object().SetActive(isAchievement);
    category->Object().SetActive(IsOfTrialEvent(quest));
    if (IsOfTrialEvent(quest)) category->SetText(NameOfCategory(quest.StorageData()->Category));
    // The quest's own tier counts as a star only once its reward is claimed: tier 3 shows 2 stars
    // before and 3 afterwards.
    const std::int32_t tier = quest.StorageData()->Tier;
    if (isAchievement)
        tierStars->ShowWithMax(quest.IsRewarded() ? tier : tier - 1,
                               AchievementManager::GetMaxNumberOfTierInAchievement(quest));
}

void QuestRow::Follow(const UserQuest& quest) {
    if (quest.IsInProgress()) return NavigationQuestsGuideHelper::SetupQuestGuide(quest);
    // A rewarded quest has nothing left to claim, so a tap does nothing.
    if (!quest.IsCompleted()) return;
    ReceivedReward received{.items = RewardOf(quest), .closesByItself = true};
    if (IsOfTrialEvent(quest)) received.secondsToRead = 3;
    // Holds its own copy of the reward, because the answer to the claim may come after this method
    // has returned.
    const auto claimed = [received](bool isClaimed) {
        if (isClaimed) PopupSystem::Instance().Show(Popups::GenericRewardPopup, received);
    };
    AchievementManager::ClaimQuestRewards(quest.StorageQuestId, {&PopupSystem::Instance(), claimed});
}

void QuestRow::ShowProgress(const UserQuest& quest) {
    using Formatter = GlobalizationServiceFormatter;
    const std::int32_t wanted = std::max(quest.ActionCount(), 1);
    // A quest of the trial event with singular progress shows the text QuestIncomplete in place of
    // numbers.
    const bool isCounted = !quest.HasSingularProgress() || !IsOfTrialEvent(quest);
    bar->SetValue(static_cast<float>(quest.Progress) / static_cast<float>(wanted));
    count->SetText(isCounted ? Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(quest.Progress),
                                                            Formatter::NumberToString(wanted))
                             : std::string(Game_Common::QuestIncomplete));
    const bool isAchievement = quest.Type() == QuestType::Achievement;
    // A completed achievement still shows its count while its reward waits; other quests hide it
    // as soon as they are no longer in progress.
    count->Object().SetActive(quest.IsInProgress() || (isAchievement && quest.IsCompleted()));
}

}
