/*
 * Shows the current chapter as a road of quests that ends in a chest, and lets the player follow a
 * quest or claim the chapter. Refresh loads and sorts the quests and sets chosen, an index into
 * the stops where quests.size() stands for the chest; ShowChapter and ShowRoad then draw them.
 * ShowRoad makes all stops anew, also after each change of choice. OnClaimClicked sets claiming,
 * which holds back refreshes until the server's answer reaches HandleClaimed or HandleRefused.
 * After a success, the follow-up popups are chained together and this one closes.
 */
#include "client/quests/views/ManagerJourneyProgressPopup.h"

#include "base/core/Text.h"
#include "base/ui/Label.h"
#include "base/ui/Markup.h"
#include "base/ui/Picture.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/ScrollView.h"
#include "base/ui/Sprite.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/foundation/Service.h"
#include "client/hub/Places.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/OperationErrorHandler.h"
#include "client/quests/AchievementManager.h"
#include "client/quests/CutScene.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/NavigationQuestsGuideHelper.h"
#include "client/quests/Screens.h"
#include "client/quests/views/MJClaimChapterPopup.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/MultiUnlockDisplay.h"
#include "client/widgets/WidgetHooks.h"
#include "shared/data/Storage.h"
#include "shared/tables/MJOTPDealsGSI.h"
#include "texts/Common.h"
#include "texts/Popups.h"
#include "texts/Quests.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;
using Formatter = GlobalizationServiceFormatter;

DESCRIBE(ManagerJourneyQuestItem, Component) {
    FIELDS(figure, road, place, sign, task, bar, count);
    HANDLERS(Press);
}
DESCRIBE(ManagerJourneyProgressPopup, PopupPanel) {
    FIELDS(stop, chosenStop, chest, openChest, chapterTexture, chapterText, chapterTitle, chapterDescription,
           questsScrollview, questsGrid, reward, clothes, unlocks, goButton, fightButton, claimButton, replayButton);
    HANDLERS(OnReplayPressed, OnGoClicked, OnClaimClicked);
}

// Quest items

namespace {

constexpr Color Past{0.54F, 0.58F, 0.66F, 1};
constexpr Color Shadow{0.063F, 0.082F, 0.118F, 1};
constexpr Color RoadWalked{1, 1, 1, 1};

std::string OutOf(std::int32_t done, std::int32_t all) {
    return Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(done), Formatter::NumberToString(all));
}

// Tasks with a single step that need no "Not done yet".
bool HasObviousEnd(const UserQuest& quest) {
    const QuestAction action = quest.ActionCode();
    return action == QuestAction::DefeatCustomFighterX || action == QuestAction::ChangeName ||
           action == QuestAction::SetAvatar;
}

}

// Expects a newly made item: an unfinished quest leaves the colours of road and place as they are
// in the prefab, and nothing here sets them back.
void ManagerJourneyQuestItem::UpdateItemData(const UserQuest& quest, std::int16_t character, bool isChosen) {
    const bool isDone = !quest.IsInProgress();
    figure->SetSpriteName(ManagerJourneyController::SpriteName(character));
    task->SetText(quest.LocalizedDiscription());
    const bool isCounted = !isDone && quest.QuestProgressIsNumberBased();
    // A fight shows its count but no bar. A finished quest shows neither.
    bar->Object().SetActive(isCounted && quest.ActionCode() != QuestAction::DefeatCustomFighterX);
    // For 3 of 12 steps the bar stands at 0.25. The division is made only for counted quests.
    if (isCounted) bar->SetValue(static_cast<float>(quest.Progress) / static_cast<float>(quest.ActionCount()));
    count->SetText(isCounted                          ? OutOf(quest.Progress, quest.ActionCount())
                   : !isDone && !HasObviousEnd(quest) ? std::string(Game_Common::QuestIncomplete)
                                                      : std::string());
    // The chosen stop comes from a prefab of its own and keeps the colour of its figure.
    if (!isChosen) figure->SetColor(isDone ? Past : Shadow);
    if (!ManagerJourneyController::ReasonToWait(quest).empty()) sign->SetSpriteName("Locked");
    if (!isDone) return;
    road->SetColor(RoadWalked);
    place->SetColor(RoadWalked);
    // Set last, so a finished quest shows the check even if there was a reason to wait.
    sign->SetSpriteName("Check");
}

// The chest uses the count for the finished quests of the chapter, and needs no bar.
void ManagerJourneyQuestItem::ShowReward(std::int32_t done, std::int32_t all) {
    bar->Object().SetActive(false);
    count->SetText(OutOf(done, all));
}

// Road

void ManagerJourneyProgressPopup::Created() {
    MessageHub::Instance().Subscribe<QuestsUpdatedGM>({this, [this](const QuestsUpdatedGM&) {
                                                           // A refresh during a claim could replace chapter
                                                           // with the next one, while HandleClaimed still has
                                                           // to read the claimed one. A hidden popup needs no
                                                           // redraw.
                                                           if (IsActive() && !claiming) Refresh();
                                                       }});
}

void ManagerJourneyProgressPopup::Refresh() {
    chapter = ManagerJourneyController::CurrentChapter();
    // After the last chapter there is none, and chapter stays null. Shown checks this before it
    // scrolls.
    if (!chapter) return;
    quests = ManagerJourneyController::QuestsOf(*chapter);
    // Moves the finished quests to the front without changing the order within the two groups, and
    // returns the unfinished rest. With A and C finished and B open, A B C becomes A C B, and next
    // points to B.
    const auto open =
        std::ranges::stable_partition(quests, [](const UserQuestPointer& quest) { return !quest->IsInProgress(); });
    const auto next = open.begin();
    // A finished stop keeps its place when the next one is finished.
    std::ranges::stable_sort(quests.begin(), next, {}, &UserQuest::CompletedAt);
    // A completed chapter selects the chest. Otherwise it is the first unfinished quest, index 2
    // in the example above.
    chosen = chapter->IsCompleted() ? quests.size() : static_cast<std::size_t>(next - quests.begin());
    ShowChapter();
    ShowRoad();
}

void ManagerJourneyProgressPopup::Shown() {
    // Refresh may have run while the popup was still inactive, and then ShowRoad has left out the
    // scrolling.
    if (chapter) CallLater({this, &ManagerJourneyProgressPopup::ScrollToChosen}, 0);
}

void ManagerJourneyProgressPopup::ScrollToChosen() {
    questsScrollview->ScrollTo(*questItems[chosen]->GetComponent<ui::Area>(), ui::ScrollView::Way::Jump);
}

void ManagerJourneyProgressPopup::ShowChapter() {
    const auto& row = *chapter->StorageData();
    chapterText->SetText(Screens_Popup_MangerJourneyPopup::ChapterInPopup(
        Formatter::NumberToString(row.ActionValue),
        Formatter::NumberToString(ManagerJourneyController::GetTotalNumberOfChapters())));
    chapterTitle->SetText(row.Name());
    // Escaped so that characters in the finished text aren't read as markup.
    chapterDescription->SetText(ui::Markup::Escape(ManagerJourneyController::FormatChapterDescription(*chapter)));
    reward->Init(chapter->Rewards());
    clothes->Object().SetActive(!row.RewardCustomizationItems.empty());
    clothes->ShowReward(row.RewardCustomizationItems, {});
    unlocks->Init(ManagerJourneyController::UnlocksOf(*chapter));
    replayButton->SetActive(ManagerJourneyController::CanReplayCutScene());

    // The exchange stores the new id and returns the old one. If the picture is the same, a redraw
    // ends here, without new requests and without blanking the picture.
    if (std::exchange(shownPicture, row.AssetId) == row.AssetId) return;
    // Preloads the narrator's portrait for the end of the chapter.
    AssetsDatabase::RequestFile<Texture>(CutScene::PortraitOf(ManagerJourneyController::CharacterOf(*chapter)), {}, -1);
    chapterTexture->SetTexture(nullptr);
    const auto arrived = [this](std::int32_t id, const std::shared_ptr<Texture>& texture) {
        // A picture that arrives late, after the chapter has changed or ForgetPicture has run, is
        // dropped.
        if (shownPicture == id) chapterTexture->SetTexture(texture);
    };
    AssetsDatabase::RequestFile<Texture>(row.AssetId, {this, arrived}, -1);
}

void ManagerJourneyProgressPopup::ShowRoad() {
    for (const auto& item : std::exchange(questItems, {}))
        if (item) item->Object().Destroy();
    const auto cast = ManagerJourneyController::CastOf(*chapter);
    // One step more than there are quests: with 5 quests, the items 0 to 4 are quests and item 5
    // is the chest.
    for (std::size_t i = 0; i <= quests.size(); ++i) {
        const bool isChosen = i == chosen;
        const bool isQuest = i < quests.size();
        // The chosen stop has a different prefab, which is why a new choice has to rebuild the
        // road.
        const auto& made = isQuest ? (isChosen ? chosenStop : stop) : (isChosen ? openChest : chest);
        ManagerJourneyQuestItem* const item = made.Make(questsGrid.Get());
        questItems.emplace_back(item);
        item->OnPressed += {this, &ManagerJourneyProgressPopup::Choose};
        if (isQuest)
            item->UpdateItemData(*quests[i], cast.at(quests[i]->StorageQuestId), isChosen);
        else
            item->ShowReward(ManagerJourneyController::GetCompletedQuestCount(*chapter), chapter->ActionCount());
    }
    // While the popup is inactive, the scrolling is left to Shown.
    if (Object().ActiveSelf()) ScrollToChosen();
    ShowButton();
}

// At most one of the three buttons is visible. A quest that is finished, or to which no way is
// known, shows none, and neither does the chest of an unfinished chapter.
void ManagerJourneyProgressPopup::ShowButton() {
    const UserQuest* const quest = chosen < quests.size() ? quests[chosen].get() : nullptr;
    const bool leadsOn = quest && quest->IsInProgress() && NavigationQuestsGuideHelper::KnowsWay(*quest);
    const bool isFight = quest && quest->ActionCode() == QuestAction::DefeatCustomFighterX;
    goButton->SetActive(leadsOn && !isFight);
    fightButton->SetActive(leadsOn && isFight);
    claimButton->SetActive(!quest && chapter->IsCompleted());
}

// The chest can be selected only when the chapter is completed.
void ManagerJourneyProgressPopup::Choose(ManagerJourneyQuestItem& item) {
    const auto pressed = static_cast<std::size_t>(
        std::ranges::find(questItems, &item, &Ref<ManagerJourneyQuestItem>::Get) - questItems.begin());
    if (pressed == chosen || (pressed == quests.size() && !chapter->IsCompleted())) return;
    chosen = pressed;
    // Destroys the pressed item too, so item must not be used after this call.
    ShowRoad();
}

void ManagerJourneyProgressPopup::OnGoClicked() {
    // Needs a quest to be chosen, not the chest. ShowButton shows the buttons that lead on just in
    // that case.
    const UserQuestPointer quest = quests[chosen];
    // If the quest has to wait, the popup stays open under the message with the reason.
    if (const std::string reason = ManagerJourneyController::ReasonToWait(*quest); !reason.empty())
        return PopupSystem::Instance().ShowMessagePopup(reason);
    Hide();
    NavigationQuestsGuideHelper::SetupQuestGuide(*quest);
}

void ManagerJourneyProgressPopup::OnReplayPressed() {
    Hide();
    ManagerJourneyController::ShowCurrentChapterCutScene();
}

void ManagerJourneyProgressPopup::ForgetPicture() {
    // With 0 stored, the next ShowChapter requests the picture again, even for the same chapter.
    shownPicture = 0;
    chapterTexture->SetTexture(nullptr);
}

// Shows offers only if the player returns to the hub, not on the way to a quest or in the city map.
void ManagerJourneyProgressPopup::CloseOnBackButton() {
    Hide();
    if (IsCityMapOpen()) return;
    // The deal of the last claimed chapter goes first. If it can't be shown now, dueDeal is kept
    // for the next time and another offer gets its chance.
    if (dueDeal != 0 && SpecialOffersController::ShowDealNow(dueDeal))
        dueDeal = 0;
    else
        SpecialOffersController::TryToShowOffer();
}

// End of the chapter

void ManagerJourneyProgressPopup::OnClaimClicked() {
    // claiming holds the loading cover and also serves as the flag for a running claim, so a
    // second press sends nothing.
    if (claiming) return;
    claiming = PopupSystem::Instance().CoverWithLoading();
    // Afterwards the player owns all clothes of the reward.
    FinishedChapter finished{chapter, chapter->StorageData()->RewardCustomizationItems, chapter->Rewards()};
    // Changes the copies in finished, which then travels by value into the callback. The popup
    // thus shows what was worked out before the claim.
    BundleContentDisplay::ReplaceOwned(finished.clothes, finished.items);
    AchievementManager::SendClaimQuestOperation(chapter->StorageQuestId,
                                                {this, [this, finished] { HandleClaimed(finished); }},
                                                {this, &ManagerJourneyProgressPopup::HandleRefused});
}

void ManagerJourneyProgressPopup::HandleRefused(std::int16_t code) {
    // Removes the cover and allows another attempt. The chapter and the choice stay as they were.
    claiming.reset();
    OperationErrorHandler::SimpleMessageShowPopup(code);
}

namespace {

// After the last chapter, its narrator says what is left to win.
void GoOnAfter(const UserQuest& finished) {
    // Runs after the claim, so the current chapter is already the next one, if there is any.
    if (ManagerJourneyController::CurrentChapter()) return ManagerJourneyController::ShowCurrentChapter();
    Service::Get<IDialogueService>().Show(
        {.text = Screens_Quests::StoryDone,
         .position = DialogueData::GetPosition(DialoguePosition::Center),
         .character = ManagerJourneyController::SpriteName(ManagerJourneyController::CharacterOf(finished)),
         .isConfirmBtnActive = true});
}

}

// Shows the rewards, then the unlocked features, and then the next chapter.
void ManagerJourneyProgressPopup::HandleClaimed(const FinishedChapter& finished) {
    claiming.reset();
    // chapter is still the claimed one, because Refresh was held back until now.
    const auto opened = ManagerJourneyController::UnlocksOf(*chapter);
    std::ranges::for_each(opened, Places::Announce);
    // The chain is built from its end, since each popup is given what follows it. The delegates
    // belong to PopupSystem and hold copies, so they don't depend on this popup, which closes
    // below, or on its chapter, which a refresh may replace.
    const Delegate<> next(&PopupSystem::Instance(), [done = chapter] { GoOnAfter(*done); });
    const Delegate<> showOpened(&PopupSystem::Instance(), [opened, next] {
        // A chapter that unlocks nothing goes straight on to the next step.
        if (opened.empty()) return next();
        PopupSystem::Instance().Show(Popups::ManagerJourneyUnlockedPopup, opened, next);
    });
    const auto& offers = chapter->StorageData()->OTPs;
    const auto deal = offers.empty() ? nullptr : Storage::GetGrid<MJOTPDealsGSI>()->Get(offers.front());
    // Only the first offer of the chapter counts. 0 stands for no deal, and CloseOnBackButton
    // tests for it.
    dueDeal = deal ? deal->SpecialDealId : 0;
    SpecialOffersController::ResetShowingOfferCooldown(); // nothing disturbs the end of a chapter
    if (chapter->StorageData()->ActionValue == 1) SpecialOffersController::SetReadyToShowOfferNow(IapType::OTP);
    PopupSystem::Instance().Show(Popups::MJClaimChapterPopup, finished, showOpened);
    Hide(); // closes last, so that no other popup opens in between
}

FILL_HOOK(ClearManagerJourneyCache, [] {
    // PopupSystem or this popup may not exist when the cache is cleared, and then there is no
    // picture to forget.
    auto* const popups = PopupSystem::TryInstance();
    if (auto* const page = popups ? popups->GetPopup<ManagerJourneyProgressPopup>() : nullptr) page->ForgetPicture();
});

}
