/*
 * Links the current screen to an explanation of its feature. The button listens for screen
 * changes, and HandleScreen stores the feature that FeatureOf finds for the new screen, or
 * nothing. That stored value decides both whether the button is visible and what OnTap hands to
 * the popup, whose Refresh then looks up the texts.
 */
#include "client/widgets/FeatureInformationPopup.h"

#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "client/arena/Screens.h"
#include "client/disciplines/Screens.h"
#include "client/fightclubs/Screens.h"
#include "client/fighters/TalentScreens.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gladiator/Screens.h"
#include "client/language/IGlobalizationService.h"
#include "client/privatetournaments/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/social/challenge/Screens.h"
#include "client/social/teams/Screens.h"
#include "client/tournaments/Screens.h"
#include "client/training/Screens.h"
#include "client/widgets/Screens.h"

namespace tolvex {

namespace {

// A screen without a case here yields no feature, which hides the button. A new screen needs its
// own case before it can offer an explanation, and several screens may share one, as the two
// Disciplines screens do.
std::optional<LocKitLocalizationFeatureTranslationKey> FeatureOf(VekScreen_Type screen) {
    using namespace Screens;
    using enum LocKitLocalizationFeatureTranslationKey;
    switch (screen) {
    case Fight_Tournament_TournamentFighterSlotsScreen:
        return Tournament;
    case Fight_FightClub_FightClubLobby:
        return Fightclub;
    case Talents_TalentsCategoryScreen:
        return Talents;
    case Disciplines_GachaScreen:
    case Disciplines_DisciplinesCollectionScreen:
        return DisciplinesUnlocking;
    case Teams_JoinTeam:
    case Teams_TeamInfoScreen:
        return Teams;
    case Teams_TeamChallenge_TeamChallengeScreen:
        return TeamChallenge;
    case Training_MentalTrainingScreen:
        return MoveUpgrades;
    case TeamVsTeam_LandingScreen:
        return TeamVsTeam;
    case Fight_ArenaFightMode_ArenaLandingScreen:
        return Arena;
    case Gladiator_GladiatorScreen:
        return Gladiator;
    case PrivateTournament_PrivateTournamentOverviewScreen:
        return PrivateTournament;
    default:
        return {};
    }
}

}

DESCRIBE(FeatureInformationPopup, PopupPanel) {
    FIELDS(featureName, description, rules, advice);
}
DESCRIBE(FeatureInformationButton, Component) {
    HANDLERS(OnTap);
}

void FeatureInformationPopup::Refresh() {
    const auto& translations = Service::Get<IGlobalizationService>().LocKitLocTranslationsHandler();
    featureName->SetText(translations.GetFeatureNameTranslation(Subject()));
    description->SetText(translations.GetFeatureDescriptionTranslation(Subject()));
    const std::string terms = "FeatureInformation/" + Enumeration::Name(Subject());
    // These two texts are optional: a missing one leaves its label empty. For Arena the keys are
    // FeatureInformation/Arena/HowItWorks and FeatureInformation/Arena/GoodToKnow, so renaming an
    // enum value also changes the keys.
    rules->SetText(Texts::Find(terms + "/HowItWorks").value_or(""));
    advice->SetText(Texts::Find(terms + "/GoodToKnow").value_or(""));
}

void FeatureInformationButton::Created() {
    ScreensManager& screens = ScreensManager::Instance();
    screens.currentScreenChanged += {this, &FeatureInformationButton::HandleScreen};
    // The event reports only later changes, so the screen that is already open is handled here.
    // Without a current screen, NotDefined reaches the default case and the button hides.
    HandleScreen(screens.CurrentScreen() ? screens.CurrentScreen()->ScreenType() : Screens::NotDefined);
}

void FeatureInformationButton::HandleScreen(VekScreen_Type screen) {
    // During the tutorial or onboarding the button stays hidden even on screens with a feature.
    // This is checked only when HandleScreen runs, not when either of them ends.
    feature = IsTutorialRunning() || IsOnboardingRunning() ? std::nullopt : FeatureOf(screen);
    Object().SetActive(feature.has_value());
}

void FeatureInformationButton::OnTap() {
    if (feature) PopupSystem::Instance().Show(Popups::FeatureInformationPopup, *feature);
}

}
