/*
 * Explains a quest and offers buttons to the screens where it can be advanced. Refresh looks up
 * the texts and asks PlacesFor which places suit the quest's action, then fills one button for
 * each. A tap on an open place leads to Go, which leaves the popup, opens the screen and starts
 * the highlighting for the quest. Story quests also lead back to the chapter, both from Go and
 * from the back button.
 */
#include "client/quests/views/QuestInformationPopup.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/arena/Screens.h"
#include "client/campaign/Screens.h"
#include "client/fightclubs/Screens.h"
#include "client/fights/Screens.h"
#include "client/gym/EquipmentScreens.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/QuestHighlightHelper.h"
#include "client/quests/QuestHooks.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestActionGSI.h"
#include "texts/Popups.h"
#include "texts/Quests.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(QuestPopupGoButton, Component) {
    FIELDS(icon, label, locked, button);
    HANDLERS(Press);
}
DESCRIBE(QuestInformationPopup, PopupPanel) {
    FIELDS(questLabel, infoLabel, buttonGrid, goButton);
}

// Buttons are reused for other places, so each call sets both the open and the locked look. The
// screen and the delegate are kept for a later tap.
void QuestPopupGoButton::Init(const QuestGoToButtonData& place, const Delegate<VekScreen_Type>& onTap) {
    const bool isOpen = place.needs == Unlocks::None || UserController::UserUnlocks().IsUnlocked(place.needs);
    screen = place.screen;
    tapped = onTap;
    icon->SetSpriteName(isOpen ? place.sign : "Locked");
    label->SetText(place.label);
    button->SetInteractable(isOpen);
    locked->Object().SetActive(!isOpen);
    // Only a locked place needs a reason, which names the chapter that unlocks it.
    if (isOpen) return;
    const std::int32_t chapter = ManagerJourneyController::GetChapterNumberToUnlock(place.needs).value_or(0);
    locked->SetText(Screens_Objectives::UnlockReason(GlobalizationServiceFormatter::NumberToString(chapter)));
}

namespace {

// Lists the places for an action in the order in which their buttons appear. Fights that must be
// won in a certain way can take place in four modes; an action without places gets no buttons.
std::vector<QuestGoToButtonData> PlacesFor(QuestAction action) {
    using namespace Screens;
    namespace Names = Screens_Popup_ManagerJourneyQuestInformationPopup;
    const QuestGoToButtonData campaign{"Campaign", Names::Campaign, Fight_Campaign_Index};
    const QuestGoToButtonData fightClub{"Fire", Names::FightClub, Fight_FightClub_FightClubLobby, Unlocks::FightClub};
    switch (action) {
    case QuestAction::EarnXCash:
        return {campaign};
    case QuestAction::SetFightClubGameplan:
        return {fightClub};
    case QuestAction::HaveXPrestigeGeneration:
        return {{"Shop", Names::GetEquipment, Shop_EquipmentCategories}};
    case QuestAction::WinFightKO:
    case QuestAction::WinFightTKO:
    case QuestAction::WinFightSubmission:
        return {campaign,
                {"Arena", Screens_Popup::Arena, Fight_ArenaFightMode_ArenaLandingScreen, Unlocks::ProfessionalLeague},
                fightClub,
                {"Fight", Screens_Popup::QuickMatch, Fight_Quick_FightOpponentTypeSelect}};
    default: // the text is enough
        return {};
    }
}

}

void QuestInformationPopup::Refresh() {
    const auto action = Storage::GetGrid<QuestActionGSI>()->Get(Subject()->ActionCode());
    questLabel->SetText(Subject()->LocalizedDiscription());
    // An action without a row in the table leaves the text empty.
    infoLabel->SetText(action ? action->InformationText() : std::string());
    const auto places = PlacesFor(Subject()->ActionCode());
    // Buttons are added but never removed. After a quest with four places, one with a single place
    // reuses the first button and the loop below hides the other three.
    while (buttons.size() < places.size())
        buttons.emplace_back(goButton.Make(buttonGrid.Get()));
    for (std::size_t i = 0; i < buttons.size(); ++i) {
        buttons[i]->Object().SetActive(i < places.size());
        if (i < places.size()) buttons[i]->Init(places[i], {this, &QuestInformationPopup::Go});
    }
}

void QuestInformationPopup::Go(VekScreen_Type screen) {
    // Subject() is still read after this, here and in CloseOnBackButton, so hiding must not clear
    // it.
    Hide();
    // Comes before the new screen is opened; other types of quests skip it.
    if (Subject()->Type() == QuestType::Story) ReturnToJourney();
    ScreensManager::Instance().Open(screen);
    QuestHighlightHelper::Instance().StartHighlighting(*Subject(), false);
}

// Returns to the chapter page for story quests.
void QuestInformationPopup::CloseOnBackButton() {
    Hide();
    if (Subject()->Type() == QuestType::Story) ManagerJourneyController::ShowCurrentChapter();
}

}
