/*
 * Gathers the fixed texts for analytics, stored preferences, scenes, tags and sprites, next to
 * three small groups of settings that can change at run time. The texts are compile-time constants
 * in nested namespaces, so that two groups can use the same short name. The settings are plain
 * structs with defaults, reached through functions that return a reference to one shared instance.
 * A change made through such a reference is what later callers read.
 */
#pragma once

#include "shared/enums/Branch.h"
#include "shared/enums/FightCategory.h"

#include <string>
#include <string_view>

namespace tolvex {

// The numbers are written out, so a new platform can be added without shifting the existing ones.
ENUMERATION(TargetPlatform, std::int32_t, Editor = 0, Android = 1, iOS = 2, WebGL = 3, Windows = 4, Linux = 5);

// Constants of the game, and the settings that differ between builds.
namespace Constant {

// Tests may change these.
struct BuildSettings {
    // Independent of isProduction: setting it alone doesn't turn a release build into another
    // kind.
    bool isQA = false;
    // The defaults describe a release on the live branch, so a program that sets nothing behaves
    // as one.
    bool isProduction = true;
    Branch defaultBranch = Branch::Live;

    // Looks at isProduction alone. BuildInfo::IsReleaseBuild passes this answer on, so a change
    // here reaches its callers too.
    bool IsReleaseBuild() const { return isProduction; }
};
// Keep the result as a reference when changing it: "auto build = Build()" makes a copy, and
// changes to that are lost.
BuildSettings& Build();

// The game is always built for Linux. Only tests set another platform, to check the rules for its store and devices.
struct PlatformSettings {
    TargetPlatform currentPlatform = TargetPlatform::Linux;
};
// Code should ask here each time rather than store the platform, or it will miss a platform that a
// test sets later.
PlatformSettings& Platform();

// How the animations of a fight blend into each other.
struct AnimationSettings {
    float FightBlendAnimationsDuration = 0.1F;
    float FightNormalizedAnimationBlendTime = 0.25F;

    // Replaces both values together. Both parameters are floats, so swapped arguments would still
    // compile: the duration comes first.
    void UpdateBlendTimes(float duration, float normalizedTime) {
        FightBlendAnimationsDuration = duration;
        FightNormalizedAnimationBlendTime = normalizedTime;
    }
};
// Shared like the other settings, so new blend times hold for the whole process until they are set
// again.
AnimationSettings& Animations();

namespace AnalyticsEvent {
// These are plain pointers to characters. Joining one with another text needs a std::string on one
// side, and == between two pointers compares addresses, not letters.
inline constexpr const char* RewardedAdCompleted = "RewardedAdCompleted";
inline constexpr const char* InterstitialAdCompleted = "InterstitialAdCompleted";
inline constexpr const char* AdVideo = "AdVideo";
inline constexpr const char* AdCompleted = "AdCompleted";
inline constexpr const char* RewardedAdStarted = "RewardedAdStarted";
// The texts are the event names themselves. A changed text is a different event to whatever counts
// them, while the constant's own name can change freely.
inline constexpr const char* Loading = "Loading";
inline constexpr const char* TutorialException = "TutorialException";
inline constexpr const char* TutorialStep = "TutorialStep";
inline constexpr const char* Quest = "Quest";
inline constexpr const char* BankShop = "BankShop";
inline constexpr const char* ManagerJourney = "ManagerJourney";
inline constexpr const char* CampaignLevelCompleted = "CampaignLevelCompleted";
inline constexpr const char* MentalTrainingUpgrade = "MentalTrainingUpgrade";
inline constexpr const char* FightClubSignUp = "FightClubSignUp";
inline constexpr const char* FightClubRewardCollect = "FightClubRewardCollect";
inline constexpr const char* OfficialTournamentSignUp = "OfficialTournamentSignUp";
inline constexpr const char* OfficialTournamentRewardCollect = "OfficialTournamentRewardCollect";
inline constexpr const char* BuyGym = "BuyGym";
inline constexpr const char* BuyGymItem = "BuyGymItem";
inline constexpr const char* BuyDecorationItem = "BuyDecorationItem";
inline constexpr const char* UpgradeGymItem = "UpgradeGymItem";
inline constexpr const char* UpgradeDecorationItem = "UpgradeDecorationItem";
inline constexpr const char* BuyTrainer = "BuyTrainer";
inline constexpr const char* FighterLevelUp = "FighterLevelUp";
inline constexpr const char* TalentEquip = "TalentEquip";
inline constexpr const char* TalentUnlockFromCurrency = "TalentUnlockFromCurrency";
inline constexpr const char* IAPResolveFailure = "IAPResolveFailure";
inline constexpr const char* IAPValidationFailure = "IAPValidationFailure";
inline constexpr const char* AddressableLoadFailure = "AddressableLoadFailure";
inline constexpr const char* OnboardingComplete = "OnboardingComplete";
inline constexpr const char* AnalyticsStarted = "AnalyticsStarted";
inline constexpr const char* MemoryWarning = "MemoryWarning";
inline constexpr const char* WeakConnection = "WeakConnection";
inline constexpr const char* ConnectionStuck = "ConnectionStuck";
inline constexpr const char* WrongStoreType = "WrongStoreType";
inline constexpr const char* AddressableLoad = "AddressableLoad";
inline constexpr const char* LoadingGymFailure = "LoadingGymFailure";
inline constexpr const char* CollectPrestige = "CollectPrestige";
inline constexpr const char* ShowPopupOffer = "ShowPopupOffer";
inline constexpr const char* ClosePopupOffer = "ClosePopupOffer";
inline constexpr const char* DeviceMuteState = "DeviceMuteState";
inline constexpr const char* GymTierProgression = "GymTierProgression";
inline constexpr const char* SurveyStarted = "SurveyStarted";
inline constexpr const char* SurveyNotCompleted = "SurveyNotCompleted";
inline constexpr const char* SurveyCompleted = "SurveyCompleted";
inline constexpr const char* SurveyPopupOpened = "SurveyPopupOpened";
inline constexpr const char* SurveyPopupClosed = "SurveyPopupClosed";
inline constexpr const char* RedeemCodeGet = "RedeemCodeGet";
inline constexpr const char* RedeemCodeUsed = "RedeemCodeUsed";
// Adds the category's enumerator name to "StartFight", so renaming an enumerator of FightCategory
// also renames its event.
std::string GetFightTypeEventString(FightCategory fightCategory);
// Puts "Discipline" before the action without a separator, so the action should begin with a
// capital letter like the other names.
std::string GetDisciplineEventFullName(std::string_view action);
}

namespace AnalyticsUserProperty {
inline constexpr const char* HighestGymTier = "HighestGymTier";
inline constexpr const char* HighestFighterLevel = "HighestFighterLevel";
inline constexpr const char* GameUserID = "GameUserID";
// Inside this namespace, the plain name Build means this text and hides the function
// Constant::Build.
inline constexpr const char* Build = "Build";
inline constexpr const char* CachedGameUserID = "CachedGameUserID";
inline constexpr const char* World = "World";
// PlayerPref has a constant of the same name and text. Code that opens both namespaces with using
// directives has to qualify the name.
inline constexpr const char* AllWorlds = "AllWorlds";
inline constexpr const char* AuthorizationLevel = "AuthorizationLevel";
inline constexpr const char* AllocatedMemory = "AllocatedMemory";
inline constexpr const char* ReservedMemory = "ReservedMemory";
inline constexpr const char* ServerConnectionPingValue = "ServerConnectionPingValue";
inline constexpr const char* TotalFightersTrophies = "TotalFightersTrophies";
inline constexpr const char* HighestCampaignStage = "HighestCampaignStage";
inline constexpr const char* TotalPrestige = "TotalPrestige";
inline constexpr const char* CurrentManagerJourneyChapter = "CurrentManagerJourneyChapter";
inline constexpr const char* IsNewUser = "IsNewUser";
}

namespace PlayerPref {
// From here on the texts are keys of stored preferences. Changing one makes the game look under a
// new key, so values that devices saved under the old one are no longer found.
inline constexpr const char* lastSeenChatChannel = "lastSeenChatChannel";
inline constexpr const char* ManualQualitySettings = "ManualQualitySettings";
inline constexpr const char* BobSaidGraphicsLevel = "BobSaidGraphicsLevel";
inline constexpr const char* PlayerHasNewVIPItems = "PlayerHasNewVIPItems";
inline constexpr const char* PlayerHasAnyDisciplineScrollRedDot = "PlayerHasAnyDisciplineScrollRedDot";
inline constexpr const char* PushNotificationsEnabled = "PushNotificationsEnabled";
inline constexpr const char* NotificationsPrePromptAccepted = "NotificationsPrePromptAccepted";
inline constexpr const char* NotificationsPrePromptDeclineCount = "NotificationsPrePromptDeclineCount";
// The key names UTC, so a time written here should not be a local one.
inline constexpr const char* NotificationsPrePromptNextReminderUtc = "NotificationsPrePromptNextReminderUtc";
inline constexpr const char* NotificationsPrePromptRemindersDisabled = "NotificationsPrePromptRemindersDisabled";
inline constexpr const char* LatestCachedUserID = "LatestCachedUserID";
inline constexpr const char* LatestCachedUserWorld = "LatestCachedUserWorld";
inline constexpr const char* OverrideUserCohorts = "OverrideUserCohorts";
// The switch has a key of its own, apart from the number, so the override can be turned off
// without erasing the number.
inline constexpr const char* OverrideAverageEcpmEnabled = "OverrideAverageEcpmEnabled";
inline constexpr const char* OverrideAverageEcpmValue = "OverrideAverageEcpmValue";
inline constexpr const char* CurrentCohortsSource = "CurrentCohortsSource";
inline constexpr const char* MassRecycleDisciplineIDChosenByDefault = "MassRecycleDisciplineIDChosenByDefault";
inline constexpr const char* ShowCashStashPushNotificationPopupCount = "ShowCashStashPushNotificationPopupCount";
inline constexpr const char* LastShownCashStashPushNotificationPopupTime =
    "LastShownCashStashPushNotificationPopupTime";
inline constexpr const char* AllWorlds = "AllWorlds";
inline constexpr const char* IsYourTVTFighterStatusChanged = "IsYourTVTFighterStatusChanged";
inline constexpr const char* SeenLastMatchup = "SeenLastMatchup";
inline constexpr const char* PlayerHasSeenGymStashHighlight = "PlayerHasSeenGymStashHighlight";
inline constexpr const char* UserAge = "UserAge";
inline constexpr const char* ZazeDeviceId = "ZazeDeviceId";
inline constexpr const char* LastGladiatorsEventSeenID = "LastGladiatorsEventSeenID";
inline constexpr const char* LastGladiatorsResetFightDate = "LastGladiatorsResetFightDate";
// From here on several keys differ from the names of their constants. To find a stored value,
// search for the quoted text and not for the constant.
inline constexpr const char* PlayerPrefsUnseenHistoryEventsString = "UnseenHistoryEvents";
inline constexpr const char* PlayerPrefsLastCheckedHistoryString = "LastCheckedHistory";
inline constexpr const char* PlayerPrefsLastBoughtItemString = "LastBoughtItem";
inline constexpr const char* PlayerPrefsLastWentToDesignString = "LastWentToDesign";
inline constexpr const char* PlayerPrefsRecentCampaignWinInWeightclass = "RecentCampaignWinInWeightclass";
// The final underscore shows that this is only the beginning of a key: the caller appends what
// tells one feature from another, and "UnlockedTutorialFeatureSeen_" with 7 gives
// "UnlockedTutorialFeatureSeen_7".
inline constexpr const char* PlayerHasSeenFeatureTutorialPrefix = "UnlockedTutorialFeatureSeen_";
inline constexpr const char* PlayerSeenLowStorageWarning = "LowStorageWarning";
// This key and the next end in "Chosen", without the "ByDefault" of their constants, unlike the
// key for the discipline id above.
inline constexpr const char* MassRecycleCommonChosenByDefault = "MassRecycleCommonChosen";
inline constexpr const char* MassRecycleEpicChosenByDefault = "MassRecycleEpicChosen";
// The quoted spelling is the key, letter for letter, and has to stay as it is for stored step
// counts to be found.
inline constexpr const char* PlayerStepCountInFeatureTutorialPrefix = "PlayerTutorialStepCoutForFeature_";
inline constexpr const char* DivisionRandomFighters = "RandomFighters";
inline constexpr const char* LastSeenFightPassSeason = "LastSeenFightPassSeasonInstanceID";
// Also the beginning of a key, although the name doesn't say so. Used without an ending, it would
// be one key for everything.
inline constexpr const char* VisitedManagerJourneyTutorial = "VisitedManagerJourneyTutorial_";
// Like the key above, this needs an ending, so that each tip can be remembered apart from the
// others.
inline constexpr const char* IsTrainerTipHasSeen = "IsTrainerTipHasSeen_";
// This beginning and the next differ only in "FightClub" and "OT", so that a warning seen for one
// kind of event doesn't count for the other.
inline constexpr const char* FighterLevelWhenSeeingWarningEntryLimitTeamFightClubPopup =
    "FighterLevelWhenSeeingWarningEntryLimitTeamFightClubPopup_";
inline constexpr const char* FighterLevelWhenSeeingWarningEntryLimitTeamOTPopup =
    "FighterLevelWhenSeeingWarningEntryLimitTeamOTPopup_";
inline constexpr const char* PendingFirstPurchaseRedeemCode = "RedeemComebackPendingFirstPurchaseCode";
}

namespace SceneName {
// The ending has to be joined to a std::string: adding a number straight to this pointer would
// move the pointer instead of appending digits.
inline constexpr const char* GymScenePrefix = "Gym_";
}

namespace Tag {
// Tags are matched as text, so the capital letters matter: the constant begins with a small letter
// but its text with a capital.
inline constexpr const char* gymCamera = "GymCamera";
inline constexpr const char* uiCameraContainer = "UICameraContainer";
}

namespace SpriteName {
// Names that end in "prefix" are completed by the caller, while the others are whole sprite names.
inline constexpr const char* skillSpritePrefix = "skills_icon_";
// The full and the empty star follow different naming patterns, so neither name can be derived
// from the other.
inline constexpr const char* fullStarSpriteName = "StarFull_Icon_Outline";
inline constexpr const char* emptyStarSpriteName = "star_empty";
inline constexpr const char* baseStatProgressBarFill = "purple_stats_bar";
inline constexpr const char* cappedProgressBarFill = "cappedProgressBar";
// The two avatar beginnings differ only in "no" and "with", so the same ending selects one avatar
// with or without a background.
inline constexpr const char* avatarPrefix_noBG = "avatar_no_bg_";
inline constexpr const char* avatarPrefix_withBG = "avatar_with_bg_";
// Has no underscore at its end, so the ending follows the word directly: 2 gives "vipChest2".
inline constexpr const char* vipChestPrefix = "vipChest";
inline constexpr const char* rosterIncreaseIcon = "Roster";
// The letter and the box each have an open and a closed picture, whose names differ only in the
// last word.
inline constexpr const char* envelope_opened = "inbox_letter_Open";
inline constexpr const char* envelope_closed = "inbox_letter_Closed";
inline constexpr const char* package_opened = "inbox_box_Open";
inline constexpr const char* package_closed = "inbox_box_Closed";
inline constexpr const char* UnlockSpritePrefix = "unlockGraphic_";
inline constexpr const char* ManagerJourneySpriteNamePrefix = "character_smallAsset_";
// The number of a tier follows directly, without a separator, as in "TvT_divisionBadge_Tier3".
inline constexpr const char* TVTDivisionNamePrefix = "TvT_divisionBadge_Tier";
// A pattern and not a prefix: {0} has to be replaced, so that 3 gives "FightStyleIcon_3".
// Appending to it would leave the braces in the name.
inline constexpr const char* FightStyleSpriteName = "FightStyleIcon_{0}";
}

namespace ZendeskTag {
// Tags for support requests in Zendesk. They are matched by their text, so a changed one no longer
// fits rules or searches set up for the old tag.
inline constexpr const char* SettingsPlacement = "placement-settings";
inline constexpr const char* MainScreenPlacement = "placement-mainscreen";
inline constexpr const char* InAppPurchase = "iap";
inline constexpr const char* LostAccount = "lost-account";
// The slash is part of a single tag, as in the startup tags below; it doesn't separate two tags.
inline constexpr const char* SuggestionsAndReviews = "game-suggestion/review";
inline constexpr const char* GameIssue = "game-issue";
inline constexpr const char* GameRelatedQuestion = "game-related-questions";
// The same problem has one tag for each of three platforms, so the caller has to choose by
// platform; TargetPlatform has others without a tag of their own here.
inline constexpr const char* GameLoadingIssueAndroid = "game-startup-failure/android";
inline constexpr const char* GameLoadingIssueIOS = "game-startup-failure/ios";
inline constexpr const char* GameLoadingIssueEditor = "game-startup-failure/editor";
inline constexpr const char* OldTicket = "old-ticket";
}

}

}
