/*
 * Walks the player through a list of newly unlocked features, one panel at a time. Refresh starts
 * at the first entry, and OnClose moves on to the next until the list runs out, which is when the
 * popup really hides. ShowUnlock fills the whole panel for one entry, and treats gym tiers
 * differently from other features. The position in the list is the only state kept between calls.
 */
#include "client/quests/views/ManagerJourneyUnlockedPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/device/audio/AudioManager.h"
#include "client/fighters/FighterHooks.h"
#include "client/foundation/Constant.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/TierStars.h"
#include "shared/data/Storage.h"
#include "shared/enums/VipRewardType.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/UnlocksGSI.h"
#include "texts/Currencies.h"
#include "texts/Gym.h"
#include "texts/Hub.h"
#include "texts/Popups.h"
#include "texts/Tutorial.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ManagerJourneyUnlockedPopup, PopupPanel) {
    FIELDS(title, unlockFeatureName, about, unlockGraphic, tierStars);
    HANDLERS(OnClose);
}

namespace {

// Turns a gym unlock into its tier from 1 to 4, and gives 0 for other features. GymT1 becomes 0 +
// 1 = 1. The values from GymT1 to GymT4 must stay consecutive and in order for this to hold.
int GymTierOf(Unlocks unlock) {
    const bool isGym = unlock >= Unlocks::GymT1 && unlock <= Unlocks::GymT4;
    return isGym ? static_cast<int>(unlock) - static_cast<int>(Unlocks::GymT1) + 1 : 0;
}

// The description of a feature. Features with a tutorial, or that need no explanation, have none.
std::string AboutOf(Unlocks unlock) {
    // Tier 0 counts as false, so other features go on to the switch. The table must have a row for
    // each gym tier, because the result is used without a check.
    if (const int tier = GymTierOf(unlock))
        return Screens_Popup_MangerJourneyUnlockedPopup::GymNeedsPrestige(GlobalizationServiceFormatter::NumberToString(
            Storage::GetGrid<GymTierGSI>()->Get(static_cast<std::uint8_t>(tier))->RequiredPrestigeToUnlock));
    switch (unlock) {
    case Unlocks::VIP:
        return FeatureInformation_VIP::Description;
    case Unlocks::ProfessionalLeague:
        return FeatureInformation_Arena::Description;
    case Unlocks::Talents:
        return FeatureInformation_Talents::Description;
    case Unlocks::FightClub:
        return FeatureInformation_Fightclub::Description;
    case Unlocks::Disciplines:
        return FeatureInformation_DisciplinesUnlocking::Description;
    case Unlocks::Tournaments:
        return FeatureInformation_Tournament::Description;
    case Unlocks::GameEvents:
        return Screens_Main_CityMap::EventCenterDescription;
    case Unlocks::Teams:
        return FeatureInformation_Teams::Description;
    case Unlocks::StreamlineTraining:
        return Tutorial::TrainingQueue(GlobalizationServiceFormatter::NumberToString(
            TrainingHelper::LongestQueue(VipRewardValue(VipRewardType::TrainingQueueCapacity))));
    case Unlocks::GamePlan:
        return FeatureInformation_GamePlan::Description;
    case Unlocks::Gladiator:
        return FeatureInformation_Gladiator::Description;
    case Unlocks::PrivateTournament:
        return FeatureInformation_PrivateTournament::Description;
    default:
        return {};
    }
}

}

void ManagerJourneyUnlockedPopup::Refresh() {
    // Starts over, since the index still holds the position from the last showing. The list must
    // have at least one entry for front().
    unlockShowingIndex = 0;
    ShowUnlock(Subject().front());
}

void ManagerJourneyUnlockedPopup::ShowUnlock(Unlocks unlock) {
    using namespace Screens_Popup_MangerJourneyUnlockedPopup;
    const int tier = GymTierOf(unlock);
    title->SetText(tier > 0 ? YouUnlockedGymTier : YouUnlockedFeature);
    unlockFeatureName->SetText(Storage::GetGrid<UnlocksGSI>()->Get(static_cast<std::int32_t>(unlock))->Name());
    const std::string purpose = AboutOf(unlock);
    // An empty description hides the label.
    about->Object().SetActive(!purpose.empty());
    about->SetText(purpose);
    tierStars->Object().SetActive(tier > 0);
    if (tier > 0) tierStars->Set(tier);
    // The sprite name ends in the enum's number, so renumbering Unlocks would show the wrong
    // pictures.
    unlockGraphic->SetSpriteName(Constant::SpriteName::UnlockSpritePrefix + std::to_string(static_cast<int>(unlock)));
    AudioManager::Instance().PlaySound(UISound::FighterRecruited);
}

void ManagerJourneyUnlockedPopup::OnClose() {
    // With two unlocks, the first close raises the index to 1 and shows the second one; the next
    // close raises it to 2 and hides the popup.
    if (++unlockShowingIndex >= Subject().size()) return Hide();
    // Hidden for a moment, so that the next one plays its opening animation.
    Object().SetActive(false);
    ShowUnlock(Subject()[unlockShowingIndex]);
    Object().SetActive(true);
}

}
