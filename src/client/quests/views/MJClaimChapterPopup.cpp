/*
 * Presents a finished chapter with its number, title, rewards and the portrait of its narrator.
 * Refresh fills in the contents and requests the portrait, which may arrive later, and Show starts
 * the display of the rewards after a delay.
 */
#include "client/quests/views/MJClaimChapterPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Picture.h"
#include "client/device/assets/AssetsDatabase.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/quests/CutScene.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/widgets/BundleContentDisplay.h"
#include "texts/Popups.h"
#include "texts/Quests.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(MJClaimChapterPopup, PopupPanel) {
    FIELDS(characterPortrait, chapterDone, chapterTitle, rewardsDisplay, delayBeforeCurrenciesShowUp);
    HANDLERS(OnProceed, OnBlockerTapped);
}

void MJClaimChapterPopup::Refresh() {
    const UserQuest& chapter = *Subject().chapter;
    chapterDone->SetText(Screens_Quests::ChapterDone(Screens_Popup_MangerJourneyPopup::Chapter(
        GlobalizationServiceFormatter::NumberToString(chapter.StorageData()->ActionValue))));
    chapterTitle->SetText(chapter.LocalizedName());
    rewardsDisplay->ShowContent(Subject().clothes, CurrencyDataCollection::Create(Subject().items));
    // Removes the portrait of an earlier chapter, which would otherwise stay until the new one
    // arrives, or for good if there is none.
    characterPortrait->SetTexture(nullptr);
    const auto arrived = [this](std::int32_t, const std::shared_ptr<Texture>& texture) {
        characterPortrait->SetTexture(texture);
    };
    // An id of 0 means that there is no portrait to request.
    if (const std::int32_t picture = CutScene::PortraitOf(ManagerJourneyController::CharacterOf(chapter)))
        AssetsDatabase::RequestFile<Texture>(picture, {this, arrived}, 0);
}

void MJClaimChapterPopup::Show() {
    PopupOf::Show();
    CallLater({this,
               [this] {
                   // The popup may have been closed during the delay, and then the rewards must
                   // not pop up.
                   if (IsActive()) rewardsDisplay->Pop();
               }},
              delayBeforeCurrenciesShowUp);
}

// Developers can skip this popup.
void MJClaimChapterPopup::OnBlockerTapped() {
    if (UserController::User()->IsDeveloperAuthorizationLevel()) Hide();
}

}
