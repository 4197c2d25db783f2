/*
 * Gives code a checked name for a localized text, so that a mistyped name stops the build instead
 * of failing to find its text at run time. A constant holds the key and not the words. Its
 * namespace is the key up to the last slash, with the other slashes written as underscores, and
 * its own name is the last part of the key. The groups lie side by side and are not nested, so
 * Game_Common can't be reached through Game. Being inline and constexpr, a constant is one shared
 * object for all the sources that include it, and it is ready before any static initializer runs.
 */
#pragma once

#include "client/language/LocalizedTerm.h"

// The texts that code names, by group: ScriptLocalization::Screens_Popup::common_ok. Whoever needs one more adds it
// here and its English text below assets/texts/en; a test holds the two together.
namespace tolvex::ScriptLocalization {

namespace Currencies_Name {
// A C++ name can't begin with a digit, so the constants of this group carry an underscore that the
// key lacks: _1027 has the key Currencies/Name/1027. Such a name is fine inside a namespace but
// reserved at global scope. Code that has only the number must map it to a constant or build the
// key itself.
inline constexpr LocalizedTerm _1027{"Currencies/Name/1027"};
inline constexpr LocalizedTerm _1028{"Currencies/Name/1028"};
inline constexpr LocalizedTerm _1029{"Currencies/Name/1029"};
inline constexpr LocalizedTerm _1030{"Currencies/Name/1030"};
}

namespace DeepLink {
// This path has a single part before the name, so the group has no underscore.
inline constexpr LocalizedTerm AlreadyOnTeam{"DeepLink/AlreadyOnTeam"};
inline constexpr LocalizedTerm EventEnded{"DeepLink/EventEnded"};
inline constexpr LocalizedTerm FightUnavailable{"DeepLink/FightUnavailable"};
// FightUnavailable and FighterUnavailable differ by two letters and both compile, so the compiler
// won't catch a mix-up.
inline constexpr LocalizedTerm FighterUnavailable{"DeepLink/FighterUnavailable"};
inline constexpr LocalizedTerm FriendUnavailable{"DeepLink/FriendUnavailable"};
inline constexpr LocalizedTerm GymUnavailable{"DeepLink/GymUnavailable"};
inline constexpr LocalizedTerm InviteExpired{"DeepLink/InviteExpired"};
inline constexpr LocalizedTerm InviteUnavailable{"DeepLink/InviteUnavailable"};
inline constexpr LocalizedTerm LinkCopied{"DeepLink/LinkCopied"};
inline constexpr LocalizedTerm LockedFeature{"DeepLink/LockedFeature"};
inline constexpr LocalizedTerm MatchOutsideTeam{"DeepLink/MatchOutsideTeam"};
inline constexpr LocalizedTerm MatchUnavailable{"DeepLink/MatchUnavailable"};
inline constexpr LocalizedTerm MessageExpired{"DeepLink/MessageExpired"};
// Screens_ArenaLobby has a SeasonEnded of its own. The keys differ, so a change to one text leaves
// the other as it was.
inline constexpr LocalizedTerm SeasonEnded{"DeepLink/SeasonEnded"};
inline constexpr LocalizedTerm ShopTabUnavailable{"DeepLink/ShopTabUnavailable"};
inline constexpr LocalizedTerm TeamFull{"DeepLink/TeamFull"};
inline constexpr LocalizedTerm TournamentUnavailable{"DeepLink/TournamentUnavailable"};
}

namespace ErrorMessages {
// This one names no sign-in service. The terms for Apple, Game Center and Google are in
// ErrorMessages_Popup, and Game_Popup has authFailed.
inline constexpr LocalizedTerm AuthenticateFailed{"ErrorMessages/AuthenticateFailed"};
inline constexpr LocalizedTerm FinishTrainingFailed{"ErrorMessages/FinishTrainingFailed"};
inline constexpr LocalizedTerm InsufficientFunds{"ErrorMessages/InsufficientFunds"};
// The string is what finds the text; the constant's name is only for code. Renaming the constant
// alone changes nothing on screen, while changing the string means moving the text below
// assets/texts along with it.
inline constexpr LocalizedTerm TeamChallangeBossDead{"ErrorMessages/TeamChallangeBossDead"};
}

namespace ErrorMessages_Popup {
inline constexpr LocalizedTerm AppleAuthenticationFailed{"ErrorMessages/Popup/AppleAuthenticationFailed"};
inline constexpr LocalizedTerm FailedToCompleteOnboarding{"ErrorMessages/Popup/FailedToCompleteOnboarding"};
inline constexpr LocalizedTerm GameCenterAuthenticationFailed{"ErrorMessages/Popup/GameCenterAuthenticationFailed"};
inline constexpr LocalizedTerm GoogleAuthenticationFailed{"ErrorMessages/Popup/GoogleAuthenticationFailed"};
// The term with the same beginning that asks rather than reports, OTPChestPrompt, is in
// Screens_Popup.
inline constexpr LocalizedTerm OTPChestFailed{"ErrorMessages/Popup/OTPChestFailed"};
}

namespace FeatureInformation_DisciplinesUnlocking {
// Three FeatureInformation groups have a constant called Name. Opening two of them with using
// directives makes a bare Name ambiguous, so write the group in front.
inline constexpr LocalizedTerm Name{"FeatureInformation/DisciplinesUnlocking/Name"};
}

namespace FeatureInformation_Gladiator {
inline constexpr LocalizedTerm Name{"FeatureInformation/Gladiator/Name"};
}

namespace FeatureInformation_PrivateTournament {
inline constexpr LocalizedTerm Name{"FeatureInformation/PrivateTournament/Name"};
}

namespace Game {
// Only keys with nothing between "Game/" and the name belong here. A longer path gets a group of
// its own, such as Game_Common.
inline constexpr LocalizedTerm TeamUnranked{"Game/TeamUnranked"};
inline constexpr LocalizedTerm VIPProfileBadge{"Game/VIPProfileBadge"};
}

namespace Game_AdButtons {
// Claim is found again in Screens_TeamChallengeRewards, and Game_Common has claim with a small
// letter. These are three keys with three texts.
inline constexpr LocalizedTerm Claim{"Game/AdButtons/Claim"};
}

namespace Game_Common {
// Terms are sorted by character code: digits, then capitals, then small letters. That is why
// PercentIncrease comes before Percentage, and achievments after XUnits. A new term is easiest to
// find again when it keeps to this.
inline constexpr LocalizedTerm Active{"Game/Common/Active"};
inline constexpr LocalizedTerm Available{"Game/Common/Available"};
inline constexpr LocalizedTerm AvailableColonValue{"Game/Common/AvailableColonValue"};
inline constexpr LocalizedTerm Cancel{"Game/Common/Cancel"};
inline constexpr LocalizedTerm Coming_soon{"Game/Common/Coming_soon"};
// The underscore is part of the key here and not a slash: Game/Common/CountableItem_FocusPoints. A
// key therefore can't be worked out from a constant's name alone; read the string.
inline constexpr LocalizedTerm CountableItem_FocusPoints{"Game/Common/CountableItem_FocusPoints"};
inline constexpr LocalizedTerm CountableItem_GoldenKey{"Game/Common/CountableItem_GoldenKey"};
inline constexpr LocalizedTerm CountableItem_Stamina{"Game/Common/CountableItem_Stamina"};
inline constexpr LocalizedTerm CountableItem_VIPPoints{"Game/Common/CountableItem_VIPPoints"};
// Day, Hour, Minute and Second are other keys than days, hours, minutes and seconds further down.
// The weeks below have no such partner.
inline constexpr LocalizedTerm Day{"Game/Common/Day"};
inline constexpr LocalizedTerm DeviceGrading{"Game/Common/DeviceGrading"};
inline constexpr LocalizedTerm EliteEquipment{"Game/Common/EliteEquipment"};
inline constexpr LocalizedTerm FightClubTicket{"Game/Common/FightClubTicket"};
inline constexpr LocalizedTerm FightClubTicketWithPerkBonus{"Game/Common/FightClubTicketWithPerkBonus"};
// Easily confused with FightStartsIn in Screens_TVTVersusScreen and FightsStartIn in
// Screens_LandingScreen_SeasonStatus, where the s stands elsewhere.
inline constexpr LocalizedTerm FightStartIn{"Game/Common/FightStartIn"};
inline constexpr LocalizedTerm Filter{"Game/Common/Filter"};
inline constexpr LocalizedTerm FloorUnits{"Game/Common/FloorUnits"};
inline constexpr LocalizedTerm Free{"Game/Common/Free"};
// The weekdays are scattered over the group by the alphabet, so their order says nothing about the
// week. A day number has to be mapped to them one by one.
inline constexpr LocalizedTerm Friday{"Game/Common/Friday"};
// Singular here. GameplansLockIn, the plural, is a separate key in
// Screens_LandingScreen_SeasonStatus.
inline constexpr LocalizedTerm GameplanLockIn{"Game/Common/GameplanLockIn"};
inline constexpr LocalizedTerm GladiatorSerum{"Game/Common/GladiatorSerum"};
// One gym and several gyms have separate terms, so the choice between them is made in code.
inline constexpr LocalizedTerm Gym{"Game/Common/Gym"};
inline constexpr LocalizedTerm Gyms{"Game/Common/Gyms"};
inline constexpr LocalizedTerm Hour{"Game/Common/Hour"};
inline constexpr LocalizedTerm Info{"Game/Common/Info"};
// Tickets have a plain term and one with the perk bonus. For scrolls this group has only the one
// with the bonus.
inline constexpr LocalizedTerm KnowledgeScrollsWithPerkBonus{"Game/Common/KnowledgeScrollsWithPerkBonus"};
inline constexpr LocalizedTerm ManagerName{"Game/Common/ManagerName"};
inline constexpr LocalizedTerm ManagerPerkBonusChance{"Game/Common/ManagerPerkBonusChance"};
inline constexpr LocalizedTerm MaxColonValue{"Game/Common/MaxColonValue"};
inline constexpr LocalizedTerm MaxLevel{"Game/Common/MaxLevel"};
inline constexpr LocalizedTerm Minute{"Game/Common/Minute"};
inline constexpr LocalizedTerm Monday{"Game/Common/Monday"};
inline constexpr LocalizedTerm NewSeasonStartIn{"Game/Common/NewSeasonStartIn"};
inline constexpr LocalizedTerm OverMax{"Game/Common/OverMax"};
inline constexpr LocalizedTerm PercentIncrease{"Game/Common/PercentIncrease"};
inline constexpr LocalizedTerm Percentage{"Game/Common/Percentage"};
inline constexpr LocalizedTerm Preparing{"Game/Common/Preparing"};
inline constexpr LocalizedTerm PreparingForFight{"Game/Common/PreparingForFight"};
inline constexpr LocalizedTerm Proceed{"Game/Common/Proceed"};
inline constexpr LocalizedTerm Processing{"Game/Common/Processing"};
inline constexpr LocalizedTerm QuestIncomplete{"Game/Common/QuestIncomplete"};
inline constexpr LocalizedTerm RandomMember{"Game/Common/RandomMember"};
inline constexpr LocalizedTerm RankPositionHash{"Game/Common/RankPositionHash"};
inline constexpr LocalizedTerm Recruitment{"Game/Common/Recruitment"};
inline constexpr LocalizedTerm Saturday{"Game/Common/Saturday"};
inline constexpr LocalizedTerm SeasonEndIn{"Game/Common/SeasonEndIn"};
// Stands with Day, Hour and Minute. The Second in Screens_Tournaments_Days is the one after First.
inline constexpr LocalizedTerm Second{"Game/Common/Second"};
inline constexpr LocalizedTerm ServerName{"Game/Common/ServerName"};
inline constexpr LocalizedTerm Store{"Game/Common/Store"};
inline constexpr LocalizedTerm Sunday{"Game/Common/Sunday"};
// The capital matters to the compiler: switch in small letters is a keyword and could not be a
// name.
inline constexpr LocalizedTerm Switch{"Game/Common/Switch"};
// Its neighbour in meaning, twoItems, begins with a small letter and so stands near the end of the
// group.
inline constexpr LocalizedTerm ThreeItems{"Game/Common/ThreeItems"};
inline constexpr LocalizedTerm Thursday{"Game/Common/Thursday"};
inline constexpr LocalizedTerm TimeTwoUnits{"Game/Common/TimeTwoUnits"};
inline constexpr LocalizedTerm Tuesday{"Game/Common/Tuesday"};
inline constexpr LocalizedTerm Unavailable{"Game/Common/Unavailable"};
inline constexpr LocalizedTerm Unit1OutOfUnit2{"Game/Common/Unit1OutOfUnit2"};
inline constexpr LocalizedTerm Unit1xUnit2{"Game/Common/Unit1xUnit2"};
// Rise and fall have separate terms, so code chooses by the direction of the change.
inline constexpr LocalizedTerm UnitDecrease{"Game/Common/UnitDecrease"};
inline constexpr LocalizedTerm UnitIncrease{"Game/Common/UnitIncrease"};
inline constexpr LocalizedTerm Unknown{"Game/Common/Unknown"};
// Four groups have a term for this state: Game has TeamUnranked, Screens_GladiatorHistoryScreen
// has Unranked, and Storage_TeamVsTeamDivisions_Name has unranked in small letters. Changing the
// wording here does not change it there.
inline constexpr LocalizedTerm Unranked{"Game/Common/Unranked"};
inline constexpr LocalizedTerm ValueMultiplier{"Game/Common/ValueMultiplier"};
inline constexpr LocalizedTerm Waiting{"Game/Common/Waiting"};
inline constexpr LocalizedTerm Wednesday{"Game/Common/Wednesday"};
inline constexpr LocalizedTerm Winner{"Game/Common/Winner"};
inline constexpr LocalizedTerm XUnits{"Game/Common/XUnits"};
inline constexpr LocalizedTerm achievments{"Game/Common/achievments"};
inline constexpr LocalizedTerm apply{"Game/Common/apply"};
inline constexpr LocalizedTerm availableIn{"Game/Common/availableIn"};
inline constexpr LocalizedTerm cash{"Game/Common/cash"};
inline constexpr LocalizedTerm claim{"Game/Common/claim"};
// Claimed with a capital exists in Screens_InboxScreen, Screens_TeamChallengeRewards and
// Screens_VIP, each with its own key.
inline constexpr LocalizedTerm claimed{"Game/Common/claimed"};
inline constexpr LocalizedTerm completed{"Game/Common/completed"};
inline constexpr LocalizedTerm credits{"Game/Common/credits"};
inline constexpr LocalizedTerm days{"Game/Common/days"};
inline constexpr LocalizedTerm finish{"Game/Common/finish"};
inline constexpr LocalizedTerm hours{"Game/Common/hours"};
inline constexpr LocalizedTerm locked{"Game/Common/locked"};
inline constexpr LocalizedTerm minutes{"Game/Common/minutes"};
// None with a capital is found in four other groups, for decorations, team phases, fighter history
// and registration. They can be worded differently, so take the one of the screen at hand.
inline constexpr LocalizedTerm none{"Game/Common/none"};
inline constexpr LocalizedTerm ready{"Game/Common/ready"};
inline constexpr LocalizedTerm readyToCollect{"Game/Common/readyToCollect"};
inline constexpr LocalizedTerm region_global{"Game/Common/region_global"};
inline constexpr LocalizedTerm retry{"Game/Common/retry"};
inline constexpr LocalizedTerm seconds{"Game/Common/seconds"};
inline constexpr LocalizedTerm twoItems{"Game/Common/twoItems"};
inline constexpr LocalizedTerm update{"Game/Common/update"};
inline constexpr LocalizedTerm version{"Game/Common/version"};
inline constexpr LocalizedTerm weeks{"Game/Common/weeks"};
}

namespace Game_Connection {
inline constexpr LocalizedTerm MasterFail{"Game/Connection/MasterFail"};
inline constexpr LocalizedTerm SyncingTime{"Game/Connection/SyncingTime"};
inline constexpr LocalizedTerm emailVerifyCode{"Game/Connection/emailVerifyCode"};
// The capital in the last word differs between gameCenterSignIn and gpSignin. Both names follow
// their keys exactly.
inline constexpr LocalizedTerm gameCenterSignIn{"Game/Connection/gameCenterSignIn"};
inline constexpr LocalizedTerm gpSignin{"Game/Connection/gpSignin"};
inline constexpr LocalizedTerm operationFailCodeMessage{"Game/Connection/operationFailCodeMessage"};
inline constexpr LocalizedTerm wrongEmail{"Game/Connection/wrongEmail"};
inline constexpr LocalizedTerm wrongVerificationCode{"Game/Connection/wrongVerificationCode"};
}

namespace Game_Dates {
// The names of the months are one level deeper in the path and so in a group of their own,
// Game_Dates_Months.
inline constexpr LocalizedTerm DateMonthYearFormatting{"Game/Dates/DateMonthYearFormatting"};
}

namespace Game_Dates_Months {
// Sorted by the alphabet, not the calendar: January, month 1, is the fifth entry. A month number
// can't serve as an offset into this list.
inline constexpr LocalizedTerm April{"Game/Dates/Months/April"};
inline constexpr LocalizedTerm August{"Game/Dates/Months/August"};
inline constexpr LocalizedTerm December{"Game/Dates/Months/December"};
inline constexpr LocalizedTerm February{"Game/Dates/Months/February"};
inline constexpr LocalizedTerm January{"Game/Dates/Months/January"};
inline constexpr LocalizedTerm July{"Game/Dates/Months/July"};
inline constexpr LocalizedTerm June{"Game/Dates/Months/June"};
inline constexpr LocalizedTerm March{"Game/Dates/Months/March"};
inline constexpr LocalizedTerm May{"Game/Dates/Months/May"};
inline constexpr LocalizedTerm November{"Game/Dates/Months/November"};
inline constexpr LocalizedTerm October{"Game/Dates/Months/October"};
inline constexpr LocalizedTerm September{"Game/Dates/Months/September"};
}

namespace Game_DecorationSubcategory {
inline constexpr LocalizedTerm Entertainment{"Game/DecorationSubcategory/Entertainment"};
inline constexpr LocalizedTerm Gear{"Game/DecorationSubcategory/Gear"};
inline constexpr LocalizedTerm Lounge{"Game/DecorationSubcategory/Lounge"};
// A term like its neighbours, with a text of its own; it does not mean that the term is missing.
inline constexpr LocalizedTerm None{"Game/DecorationSubcategory/None"};
inline constexpr LocalizedTerm Plants{"Game/DecorationSubcategory/Plants"};
}

namespace Game_Feed_EventStrings {
// Several events have a second term that ends in PassedTime. TournamentAdvanceBracket has none, so
// code can't assume a pair for each event.
inline constexpr LocalizedTerm FightClubAdvanceBracket{"Game/Feed/EventStrings/FightClubAdvanceBracket"};
// The key moves to a line of its own only because the whole would be too long. A search for a
// constant and its string on one line misses such entries.
inline constexpr LocalizedTerm FightClubAdvanceBracketPassedTime{
    "Game/Feed/EventStrings/FightClubAdvanceBracketPassedTime"};
inline constexpr LocalizedTerm FightClubFightStart{"Game/Feed/EventStrings/FightClubFightStart"};
inline constexpr LocalizedTerm FightClubFightStartPassedTime{"Game/Feed/EventStrings/FightClubFightStartPassedTime"};
// Fight clubs have a Default and a Winner result, tournaments have Default, Gold and Silver. For
// private tournaments there is no result term here, only the start of a fight.
inline constexpr LocalizedTerm FightClubResultDefault{"Game/Feed/EventStrings/FightClubResultDefault"};
inline constexpr LocalizedTerm FightClubResultWinner{"Game/Feed/EventStrings/FightClubResultWinner"};
inline constexpr LocalizedTerm FightStartsNow{"Game/Feed/EventStrings/FightStartsNow"};
// The variant is marked with _passed here, where the other events use PassedTime.
inline constexpr LocalizedTerm FightStartsNow_passed{"Game/Feed/EventStrings/FightStartsNow_passed"};
inline constexpr LocalizedTerm PrivateTournamentFightStart{"Game/Feed/EventStrings/PrivateTournamentFightStart"};
inline constexpr LocalizedTerm PrivateTournamentFightStartPassedTime{
    "Game/Feed/EventStrings/PrivateTournamentFightStartPassedTime"};
inline constexpr LocalizedTerm TournamentAdvanceBracket{"Game/Feed/EventStrings/TournamentAdvanceBracket"};
inline constexpr LocalizedTerm TournamentFightStart{"Game/Feed/EventStrings/TournamentFightStart"};
inline constexpr LocalizedTerm TournamentFightStartPassedTime{"Game/Feed/EventStrings/TournamentFightStartPassedTime"};
inline constexpr LocalizedTerm TournamentResultDefault{"Game/Feed/EventStrings/TournamentResultDefault"};
inline constexpr LocalizedTerm TournamentResultGold{"Game/Feed/EventStrings/TournamentResultGold"};
inline constexpr LocalizedTerm TournamentResultSilver{"Game/Feed/EventStrings/TournamentResultSilver"};
}

namespace Game_Fight {
inline constexpr LocalizedTerm ComboChance{"Game/Fight/ComboChance"};
inline constexpr LocalizedTerm Evasion{"Game/Fight/Evasion"};
inline constexpr LocalizedTerm HealthRegeneration{"Game/Fight/HealthRegeneration"};
inline constexpr LocalizedTerm HitChance{"Game/Fight/HitChance"};
// Written without a capital in the middle, in the name as in the key.
inline constexpr LocalizedTerm damagereduction{"Game/Fight/damagereduction"};
inline constexpr LocalizedTerm disqualification{"Game/Fight/disqualification"};
inline constexpr LocalizedTerm draw{"Game/Fight/draw"};
inline constexpr LocalizedTerm forfeit{"Game/Fight/forfeit"};
inline constexpr LocalizedTerm initiative{"Game/Fight/initiative"};
// ko, tko, submission and points are single terms. Screens_FaceoffScreen has separate ones that
// include the verb: WonByKO, WonByTKO, WonBySubmission and DecidedByPoints.
inline constexpr LocalizedTerm ko{"Game/Fight/ko"};
inline constexpr LocalizedTerm live{"Game/Fight/live"};
// The face-off screen has its own NoContest, in Screens_FaceOffScreen_FaceOffElement_FightStatus.
inline constexpr LocalizedTerm noContest{"Game/Fight/noContest"};
inline constexpr LocalizedTerm points{"Game/Fight/points"};
inline constexpr LocalizedTerm round{"Game/Fight/round"};
inline constexpr LocalizedTerm submission{"Game/Fight/submission"};
inline constexpr LocalizedTerm timeUp{"Game/Fight/timeUp"};
inline constexpr LocalizedTerm tko{"Game/Fight/tko"};
// Not the same key as Unknown in Game_Common.
inline constexpr LocalizedTerm unknown{"Game/Fight/unknown"};
inline constexpr LocalizedTerm winBy{"Game/Fight/winBy"};
}

namespace Game_FightClub {
// The alphabet puts StageThree ahead of StageTwo, so don't read the stages off in this order.
inline constexpr LocalizedTerm StageOne{"Game/FightClub/StageOne"};
inline constexpr LocalizedTerm StageThree{"Game/FightClub/StageThree"};
inline constexpr LocalizedTerm StageTwo{"Game/FightClub/StageTwo"};
}

namespace Game_Fighter {
inline constexpr LocalizedTerm HeightAndValue{"Game/Fighter/HeightAndValue"};
inline constexpr LocalizedTerm completedResting{"Game/Fighter/completedResting"};
inline constexpr LocalizedTerm completedTraining{"Game/Fighter/completedTraining"};
inline constexpr LocalizedTerm inches{"Game/Fighter/inches"};
inline constexpr LocalizedTerm kg{"Game/Fighter/kg"};
inline constexpr LocalizedTerm lbs{"Game/Fighter/lbs"};
inline constexpr LocalizedTerm santimetr{"Game/Fighter/santimetr"};
}

namespace Game_Fighter_WeightClass {
// Friendly and Open share the group with the short names. Friendly follows FYW because capitals
// sort before small letters.
inline constexpr LocalizedTerm BW{"Game/Fighter/WeightClass/BW"};
inline constexpr LocalizedTerm FW{"Game/Fighter/WeightClass/FW"};
inline constexpr LocalizedTerm FYW{"Game/Fighter/WeightClass/FYW"};
inline constexpr LocalizedTerm Friendly{"Game/Fighter/WeightClass/Friendly"};
inline constexpr LocalizedTerm HW{"Game/Fighter/WeightClass/HW"};
inline constexpr LocalizedTerm LHW{"Game/Fighter/WeightClass/LHW"};
inline constexpr LocalizedTerm LW{"Game/Fighter/WeightClass/LW"};
inline constexpr LocalizedTerm MW{"Game/Fighter/WeightClass/MW"};
inline constexpr LocalizedTerm Open{"Game/Fighter/WeightClass/Open"};
inline constexpr LocalizedTerm SHW{"Game/Fighter/WeightClass/SHW"};
inline constexpr LocalizedTerm WW{"Game/Fighter/WeightClass/WW"};
}

namespace Game_GameEvents_Suffix {
inline constexpr LocalizedTerm Event{"Game/GameEvents/Suffix/Event"};
inline constexpr LocalizedTerm SuffixFormatting{"Game/GameEvents/Suffix/SuffixFormatting"};
// Game_Inbox has a Team as well, under another key.
inline constexpr LocalizedTerm Team{"Game/GameEvents/Suffix/Team"};
inline constexpr LocalizedTerm Weekend{"Game/GameEvents/Suffix/Weekend"};
}

namespace Game_GladiatorEvent {
inline constexpr LocalizedTerm RankingFormatting{"Game/GladiatorEvent/RankingFormatting"};
inline constexpr LocalizedTerm WinLossFormatting{"Game/GladiatorEvent/WinLossFormatting"};
}

namespace Game_Gym {
// Cash and credits have a term each. AdRewardsUpTo in Screens_Shop_Facilities is a third, which
// names neither.
inline constexpr LocalizedTerm CashRewardFromAdUpTo{"Game/Gym/CashRewardFromAdUpTo"};
inline constexpr LocalizedTerm CreditRewardFromAdUpTo{"Game/Gym/CreditRewardFromAdUpTo"};
// With a small letter, unlike Active in Game_Common, which is a key of its own.
inline constexpr LocalizedTerm active{"Game/Gym/active"};
inline constexpr LocalizedTerm gymName{"Game/Gym/gymName"};
inline constexpr LocalizedTerm owned{"Game/Gym/owned"};
}

namespace Game_IAPs {
// Game_Social has pending and Screens_JoinTeam has Pending. What is waiting differs with the
// group, so they are not interchangeable.
inline constexpr LocalizedTerm Pending{"Game/IAPs/Pending"};
}

namespace Game_Inbox {
inline constexpr LocalizedTerm Team{"Game/Inbox/Team"};
}

namespace Game_Item {
// Screens_InterruptActivityButton has its own collect, next to a longer CollectTraining.
inline constexpr LocalizedTerm collect{"Game/Item/collect"};
inline constexpr LocalizedTerm notAvailable{"Game/Item/notAvailable"};
inline constexpr LocalizedTerm tier{"Game/Item/tier"};
}

namespace Game_LeagueDivisionsBonuses {
inline constexpr LocalizedTerm Damage{"Game/LeagueDivisionsBonuses/Damage"};
inline constexpr LocalizedTerm Health{"Game/LeagueDivisionsBonuses/Health"};
inline constexpr LocalizedTerm Initiative{"Game/LeagueDivisionsBonuses/Initiative"};
inline constexpr LocalizedTerm Mitigation{"Game/LeagueDivisionsBonuses/Mitigation"};
}

namespace Game_Onboarding {
inline constexpr LocalizedTerm TapTheEquipment{"Game/Onboarding/TapTheEquipment"};
inline constexpr LocalizedTerm TapTheFighter{"Game/Onboarding/TapTheFighter"};
}

namespace Game_Popup {
// Four groups end in _Popup, each under its own root: Game, GameMessages, ErrorMessages and
// Screens. A popup text that seems to be missing may be in one of the others.
inline constexpr LocalizedTerm authFailed{"Game/Popup/authFailed"};
inline constexpr LocalizedTerm youBought{"Game/Popup/youBought"};
}

namespace Game_Screens_GameServers {
// This key begins with "Game/Screens/". Screens_GameServers, without Game in front, is another
// group, and Screens_ArenaMainScreen has a Group too.
inline constexpr LocalizedTerm Group{"Game/Screens/GameServers/Group"};
}

namespace Game_Skills {
// Health with a capital is found in Game_LeagueDivisionsBonuses and in
// Screens_TeamChallengeScreen.
inline constexpr LocalizedTerm health{"Game/Skills/health"};
}

namespace Game_Social {
inline constexpr LocalizedTerm Conversations{"Game/Social/Conversations"};
inline constexpr LocalizedTerm friends{"Game/Social/friends"};
inline constexpr LocalizedTerm ignored{"Game/Social/ignored"};
inline constexpr LocalizedTerm pending{"Game/Social/pending"};
inline constexpr LocalizedTerm yourID{"Game/Social/yourID"};
}

namespace Game_TeamVsTeam {
inline constexpr LocalizedTerm NoRewardsBetaSeason{"Game/TeamVsTeam/NoRewardsBetaSeason"};
inline constexpr LocalizedTerm NotEligibleForRewards{"Game/TeamVsTeam/NotEligibleForRewards"};
}

namespace Game_TeamVsTeam_MatchupStateTimer {
// The states are sorted by the alphabet; the order in which a matchup goes through them can't be
// read from here.
inline constexpr LocalizedTerm ActiveRosterSelection{"Game/TeamVsTeam/MatchupStateTimer/ActiveRosterSelection"};
inline constexpr LocalizedTerm Countdown{"Game/TeamVsTeam/MatchupStateTimer/Countdown"};
inline constexpr LocalizedTerm Expired{"Game/TeamVsTeam/MatchupStateTimer/Expired"};
inline constexpr LocalizedTerm FightsActive{"Game/TeamVsTeam/MatchupStateTimer/FightsActive"};
inline constexpr LocalizedTerm FinalTweaks{"Game/TeamVsTeam/MatchupStateTimer/FinalTweaks"};
}

namespace Game_TeamVsTeamPhase {
// These are in alphabetical order as well, so None does not come first for being a starting point,
// and Tournament does not come last for being the end.
inline constexpr LocalizedTerm None{"Game/TeamVsTeamPhase/None"};
inline constexpr LocalizedTerm Qualification{"Game/TeamVsTeamPhase/Qualification"};
inline constexpr LocalizedTerm Registration{"Game/TeamVsTeamPhase/Registration"};
inline constexpr LocalizedTerm Review{"Game/TeamVsTeamPhase/Review"};
inline constexpr LocalizedTerm Tournament{"Game/TeamVsTeamPhase/Tournament"};
}

namespace Game_Trainer {
// Its opposite, Fire, is under another root, in Screens_Shop_Staff.
inline constexpr LocalizedTerm hire{"Game/Trainer/hire"};
}

namespace Game_Training {
// Game_Training and Game_Trainer differ only in their endings; this group has the noun and the
// other has the verb hire.
inline constexpr LocalizedTerm trainer{"Game/Training/trainer"};
}

namespace Game_VIP {
// VIPLevel10 stands between 1 and 2 because the names are sorted as text. Levels run from 1 to 10
// without a gap, and there is no term for level 0.
inline constexpr LocalizedTerm VIPLevel1{"Game/VIP/VIPLevel1"};
inline constexpr LocalizedTerm VIPLevel10{"Game/VIP/VIPLevel10"};
inline constexpr LocalizedTerm VIPLevel2{"Game/VIP/VIPLevel2"};
inline constexpr LocalizedTerm VIPLevel3{"Game/VIP/VIPLevel3"};
inline constexpr LocalizedTerm VIPLevel4{"Game/VIP/VIPLevel4"};
inline constexpr LocalizedTerm VIPLevel5{"Game/VIP/VIPLevel5"};
inline constexpr LocalizedTerm VIPLevel6{"Game/VIP/VIPLevel6"};
inline constexpr LocalizedTerm VIPLevel7{"Game/VIP/VIPLevel7"};
inline constexpr LocalizedTerm VIPLevel8{"Game/VIP/VIPLevel8"};
inline constexpr LocalizedTerm VIPLevel9{"Game/VIP/VIPLevel9"};
}

namespace Game_VIPPerk {
// Allowed as a name only because of its capital, as new is a keyword.
inline constexpr LocalizedTerm New{"Game/VIPPerk/New"};
inline constexpr LocalizedTerm Upgrade{"Game/VIPPerk/Upgrade"};
}

namespace GameMessages_Popup {
// Comes after the Game groups because the groups are sorted by key, where a slash goes before
// letters: "Game/VIPPerk" is ahead of "GameMessages". Sorted by the names of the namespaces, with
// their underscores, it would stand before them.
inline constexpr LocalizedTerm NotifyUpdateTextGeneric{"GameMessages/Popup/NotifyUpdateTextGeneric"};
}

namespace Screens_ApplicantListScreen {
inline constexpr LocalizedTerm AcceptedFighters{"Screens/ApplicantListScreen/AcceptedFighters"};
inline constexpr LocalizedTerm NeedToRemoveOneFighter{"Screens/ApplicantListScreen/NeedToRemoveOneFighter"};
// Title is found in many screen groups, so the group in front of it is what tells them apart.
inline constexpr LocalizedTerm Title{"Screens/ApplicantListScreen/Title"};
}

namespace Screens_ApplicantListScreen_ApplicantListElement {
inline constexpr LocalizedTerm Manager{"Screens/ApplicantListScreen/ApplicantListElement/Manager"};
inline constexpr LocalizedTerm Me{"Screens/ApplicantListScreen/ApplicantListElement/Me"};
}

namespace Screens_ArenaHistory {
// The variant with the next fight is a whole key, not an ending to be added to this text.
inline constexpr LocalizedTerm NoFightYet{"Screens/ArenaHistory/NoFightYet"};
inline constexpr LocalizedTerm NoFightYetNextFightIn{"Screens/ArenaHistory/NoFightYetNextFightIn"};
inline constexpr LocalizedTerm YouLostBy{"Screens/ArenaHistory/YouLostBy"};
inline constexpr LocalizedTerm YouWonBy{"Screens/ArenaHistory/YouWonBy"};
}

namespace Screens_ArenaLobby {
// EndsIn is also found in Screens_EventsCenter_GameEventPosterElement, Screens_IAPStore and
// Screens_TeamRecordScreen_SeasonRecordElement.
inline constexpr LocalizedTerm EndsIn{"Screens/ArenaLobby/EndsIn"};
inline constexpr LocalizedTerm SeasonEnded{"Screens/ArenaLobby/SeasonEnded"};
}

namespace Screens_ArenaMainScreen {
inline constexpr LocalizedTerm Group{"Screens/ArenaMainScreen/Group"};
}

namespace Screens_BaseDisciplineGridScreen {
// The names for the default state of two filters and for three ways to sort. The choices by
// equipped status are in Screens_DisciplinesGridScreen_Filter.
inline constexpr LocalizedTerm DefaultDisciplineFilter{"Screens/BaseDisciplineGridScreen/DefaultDisciplineFilter"};
inline constexpr LocalizedTerm DefaultRarityFilter{"Screens/BaseDisciplineGridScreen/DefaultRarityFilter"};
inline constexpr LocalizedTerm RaritySortOption{"Screens/BaseDisciplineGridScreen/RaritySortOption"};
inline constexpr LocalizedTerm TierSortOption{"Screens/BaseDisciplineGridScreen/TierSortOption"};
inline constexpr LocalizedTerm TypeSortOption{"Screens/BaseDisciplineGridScreen/TypeSortOption"};
inline constexpr LocalizedTerm YouDoNotHaveAnyCard{"Screens/BaseDisciplineGridScreen/YouDoNotHaveAnyCard"};
}

namespace Screens_Breakdown {
inline constexpr LocalizedTerm FightSummary{"Screens/Breakdown/FightSummary"};
inline constexpr LocalizedTerm JoinAnotherGrandChampion{"Screens/Breakdown/JoinAnotherGrandChampion"};
inline constexpr LocalizedTerm RoundButtonLabel{"Screens/Breakdown/RoundButtonLabel"};
inline constexpr LocalizedTerm RoundCounterFormatting{"Screens/Breakdown/RoundCounterFormatting"};
inline constexpr LocalizedTerm RoundStatistics{"Screens/Breakdown/RoundStatistics"};
}

namespace Screens_BundleContentPopup {
// Not to be confused with Screens_Popup_BundleContentPopup, which has Popup in its path twice and
// a different term.
inline constexpr LocalizedTerm OpeningVault{"Screens/BundleContentPopup/OpeningVault"};
}

namespace Screens_Campaign {
inline constexpr LocalizedTerm LockedWeightClassDisclaimer{"Screens/Campaign/LockedWeightClassDisclaimer"};
inline constexpr LocalizedTerm RewardsTitle{"Screens/Campaign/RewardsTitle"};
inline constexpr LocalizedTerm StageName{"Screens/Campaign/StageName"};
}

namespace Screens_CharacterCustomization {
inline constexpr LocalizedTerm BasicInfo{"Screens/CharacterCustomization/BasicInfo"};
inline constexpr LocalizedTerm Beards{"Screens/CharacterCustomization/Beards"};
inline constexpr LocalizedTerm Buy{"Screens/CharacterCustomization/Buy"};
inline constexpr LocalizedTerm ChangesInfo{"Screens/CharacterCustomization/ChangesInfo"};
inline constexpr LocalizedTerm ConfirmApplyMessage{"Screens/CharacterCustomization/ConfirmApplyMessage"};
inline constexpr LocalizedTerm Gloves{"Screens/CharacterCustomization/Gloves"};
inline constexpr LocalizedTerm Hairs{"Screens/CharacterCustomization/Hairs"};
inline constexpr LocalizedTerm NoChanges{"Screens/CharacterCustomization/NoChanges"};
inline constexpr LocalizedTerm Obtainable{"Screens/CharacterCustomization/Obtainable"};
inline constexpr LocalizedTerm Pants{"Screens/CharacterCustomization/Pants"};
inline constexpr LocalizedTerm Shirts{"Screens/CharacterCustomization/Shirts"};
inline constexpr LocalizedTerm Tattoos{"Screens/CharacterCustomization/Tattoos"};
inline constexpr LocalizedTerm UnlockAndApply{"Screens/CharacterCustomization/UnlockAndApply"};
// Screens_MoveList has an Unlocked of its own.
inline constexpr LocalizedTerm Unlocked{"Screens/CharacterCustomization/Unlocked"};
inline constexpr LocalizedTerm UnlockingInfo{"Screens/CharacterCustomization/UnlockingInfo"};
inline constexpr LocalizedTerm chooseName{"Screens/CharacterCustomization/chooseName"};
// Three complaints about a name: taken, invalid, length. The ones for gyms and managers are in
// Screens_Popup as InvalidGymName, LongerGymName and the like.
inline constexpr LocalizedTerm duplicateName{"Screens/CharacterCustomization/duplicateName"};
inline constexpr LocalizedTerm invalidName{"Screens/CharacterCustomization/invalidName"};
inline constexpr LocalizedTerm longerName{"Screens/CharacterCustomization/longerName"};
}

namespace Screens_Chat {
// Screens_Chat and Screens_ChatScreen are two groups, and this is the only term in the shorter
// one.
inline constexpr LocalizedTerm timeAgo{"Screens/Chat/timeAgo"};
}

namespace Screens_ChatScreen {
// The m is small, in the key as well. AlreadyMember in Screens_TeamInfo_FriendInviteItem and
// AlreadyInTeam in Screens_TeamInfo are other keys.
inline constexpr LocalizedTerm AlreadyAmember{"Screens/ChatScreen/AlreadyAmember"};
inline constexpr LocalizedTerm ConfirmationJoinMessage{"Screens/ChatScreen/ConfirmationJoinMessage"};
}

namespace Screens_ChatScreen_RecruitmentElement {
inline constexpr LocalizedTerm Members{"Screens/ChatScreen/RecruitmentElement/Members"};
inline constexpr LocalizedTerm Message{"Screens/ChatScreen/RecruitmentElement/Message"};
}

namespace Screens_ChooseProgressScreen {
// Small u here; Screens_GymInfo and Screens_Settings have UserID with a capital.
inline constexpr LocalizedTerm userID{"Screens/ChooseProgressScreen/userID"};
}

namespace Screens_CityMap {
inline constexpr LocalizedTerm LockedBuildingButton{"Screens/CityMap/LockedBuildingButton"};
}

namespace Screens_Common {
inline constexpr LocalizedTerm Staff{"Screens/Common/Staff"};
inline constexpr LocalizedTerm prestige{"Screens/Common/prestige"};
inline constexpr LocalizedTerm topRanks{"Screens/Common/topRanks"};
inline constexpr LocalizedTerm yourRank{"Screens/Common/yourRank"};
}

namespace Screens_CreateTeam {
inline constexpr LocalizedTerm ChangeNameMessage{"Screens/CreateTeam/ChangeNameMessage"};
// The limit for the name of a private tournament is a separate term, NameCharacterLimit in
// Screens_PrivateTournamentCreateScreen.
inline constexpr LocalizedTerm CharacterLimit{"Screens/CreateTeam/CharacterLimit"};
inline constexpr LocalizedTerm CreateButton{"Screens/CreateTeam/CreateButton"};
inline constexpr LocalizedTerm DescriptionPlaceholder{"Screens/CreateTeam/DescriptionPlaceholder"};
inline constexpr LocalizedTerm NamePlaceholder{"Screens/CreateTeam/NamePlaceholder"};
inline constexpr LocalizedTerm SaveButton{"Screens/CreateTeam/SaveButton"};
inline constexpr LocalizedTerm TagPlaceholder{"Screens/CreateTeam/TagPlaceholder"};
}

namespace Screens_Customization {
// A group apart from Screens_CharacterCustomization, with this one term.
inline constexpr LocalizedTerm RevertPrompt{"Screens/Customization/RevertPrompt"};
}

namespace Screens_DailyReward {
inline constexpr LocalizedTerm NextReward{"Screens/DailyReward/NextReward"};
}

namespace Screens_DailyWebRewards {
// Day is also in Game_Common. This group is the one for web rewards; Screens_DailyReward, without
// Web, is another.
inline constexpr LocalizedTerm Day{"Screens/DailyWebRewards/Day"};
inline constexpr LocalizedTerm Today{"Screens/DailyWebRewards/Today"};
}

namespace Screens_Design {
// An empty list has two terms, one of them for when a filter is involved, so code has to know
// whether one is set.
inline constexpr LocalizedTerm NoUnplacedItems{"Screens/Design/NoUnplacedItems"};
inline constexpr LocalizedTerm NoUnplacedItemsInFilter{"Screens/Design/NoUnplacedItemsInFilter"};
}

namespace Screens_Design_DecorationsMeter {
// The two meter groups use the same names for Disclaminer and PlaceMore, and only this one has
// SliderValue. Other groups spell the word Disclaimer, so search for both spellings.
inline constexpr LocalizedTerm Disclaminer{"Screens/Design/DecorationsMeter/Disclaminer"};
inline constexpr LocalizedTerm PlaceMore{"Screens/Design/DecorationsMeter/PlaceMore"};
inline constexpr LocalizedTerm SliderValue{"Screens/Design/DecorationsMeter/SliderValue"};
}

namespace Screens_Design_EliteItemsMeter {
inline constexpr LocalizedTerm Disclaminer{"Screens/Design/EliteItemsMeter/Disclaminer"};
inline constexpr LocalizedTerm PlaceMore{"Screens/Design/EliteItemsMeter/PlaceMore"};
}

namespace Screens_DisciplineCollectionPopup_Recycle {
// Main and SubText are two terms that share a beginning; changing the wording of one may call for
// changing the other.
inline constexpr LocalizedTerm RecycleEquippedWarningMain{
    "Screens/DisciplineCollectionPopup/Recycle/RecycleEquippedWarningMain"};
inline constexpr LocalizedTerm RecycleEquippedWarningSubText{
    "Screens/DisciplineCollectionPopup/Recycle/RecycleEquippedWarningSubText"};
}

namespace Screens_DisciplineCollectionPopup_Upgrade {
// These begin with a small letter, unlike the Recycle group above. Low level, high level and the
// bonus have a whole term each.
inline constexpr LocalizedTerm upgradeInfoForActivatingBonus{
    "Screens/DisciplineCollectionPopup/Upgrade/upgradeInfoForActivatingBonus"};
inline constexpr LocalizedTerm upgradeInfoOnHighLevel{
    "Screens/DisciplineCollectionPopup/Upgrade/upgradeInfoOnHighLevel"};
inline constexpr LocalizedTerm upgradeInfoOnLowLevel{"Screens/DisciplineCollectionPopup/Upgrade/upgradeInfoOnLowLevel"};
}

namespace Screens_DisciplineEquipScreen {
// Both slot states come as a pair, the short term and one that ends in Tip.
// Screens_DisciplinesEquipScreen, with an s, is a different group with only its title.
inline constexpr LocalizedTerm EmptySlot{"Screens/DisciplineEquipScreen/EmptySlot"};
inline constexpr LocalizedTerm EmptySlotTip{"Screens/DisciplineEquipScreen/EmptySlotTip"};
inline constexpr LocalizedTerm FighterNamesSlots{"Screens/DisciplineEquipScreen/FighterNamesSlots"};
inline constexpr LocalizedTerm LockedSlot{"Screens/DisciplineEquipScreen/LockedSlot"};
inline constexpr LocalizedTerm LockedSlotTip{"Screens/DisciplineEquipScreen/LockedSlotTip"};
}

namespace Screens_DisciplineStoreScreen {
inline constexpr LocalizedTerm PurchasesLeft{"Screens/DisciplineStoreScreen/PurchasesLeft"};
inline constexpr LocalizedTerm RerollTokensConfirmBuyMessage{
    "Screens/DisciplineStoreScreen/RerollTokensConfirmBuyMessage"};
// Titled ScreenTitle and not Title as in many other groups, so a search for Title as a whole word
// misses it.
inline constexpr LocalizedTerm ScreenTitle{"Screens/DisciplineStoreScreen/ScreenTitle"};
inline constexpr LocalizedTerm StoreRefreshIn{"Screens/DisciplineStoreScreen/StoreRefreshIn"};
}

namespace Screens_DisciplineUnlockScreen {
inline constexpr LocalizedTerm DisciplineOfRarityAndType{"Screens/DisciplineUnlockScreen/DisciplineOfRarityAndType"};
// There are terms for one more and for ten more, and for no other number.
inline constexpr LocalizedTerm DrawOneMore{"Screens/DisciplineUnlockScreen/DrawOneMore"};
inline constexpr LocalizedTerm DrawTenMore{"Screens/DisciplineUnlockScreen/DrawTenMore"};
}

namespace Screens_Disciplines {
inline constexpr LocalizedTerm DisciplineEffectHeaderLocked{"Screens/Disciplines/DisciplineEffectHeaderLocked"};
inline constexpr LocalizedTerm DisciplineEffectHeaderUnlocked{"Screens/Disciplines/DisciplineEffectHeaderUnlocked"};
}

namespace Screens_Disciplines_SelectionPopup {
// Dormant and used by another fighter are two conditions, and their combination is a third term
// instead of two texts put together. The warnings on the same subject are in
// Screens_Popup_Disciplines.
inline constexpr LocalizedTerm DisciplineUnequippedDormant{
    "Screens/Disciplines/SelectionPopup/DisciplineUnequippedDormant"};
inline constexpr LocalizedTerm DisciplineUsedByOtherFighter{
    "Screens/Disciplines/SelectionPopup/DisciplineUsedByOtherFighter"};
inline constexpr LocalizedTerm DisciplineUsedByOtherFighterDormant{
    "Screens/Disciplines/SelectionPopup/DisciplineUsedByOtherFighterDormant"};
inline constexpr LocalizedTerm DormancyEndsIn{"Screens/Disciplines/SelectionPopup/DormancyEndsIn"};
inline constexpr LocalizedTerm DuplicateDisciplineType{"Screens/Disciplines/SelectionPopup/DuplicateDisciplineType"};
inline constexpr LocalizedTerm SecondSlotIsLocked{"Screens/Disciplines/SelectionPopup/SecondSlotIsLocked"};
}

namespace Screens_DisciplinesCollectionScreen {
// This is the screen for the collection. Mass recycling has its own group,
// Screens_MassRecycleDisciplines, and so has the popup for upgrades.
inline constexpr LocalizedTerm BoostStat{"Screens/DisciplinesCollectionScreen/BoostStat"};
inline constexpr LocalizedTerm ChooseAStat{"Screens/DisciplinesCollectionScreen/ChooseAStat"};
inline constexpr LocalizedTerm Lock{"Screens/DisciplinesCollectionScreen/Lock"};
inline constexpr LocalizedTerm Recycle{"Screens/DisciplinesCollectionScreen/Recycle"};
inline constexpr LocalizedTerm Reroll{"Screens/DisciplinesCollectionScreen/Reroll"};
inline constexpr LocalizedTerm RerollRequirement{"Screens/DisciplinesCollectionScreen/RerollRequirement"};
inline constexpr LocalizedTerm StatsRerquiredLevel{"Screens/DisciplinesCollectionScreen/StatsRerquiredLevel"};
inline constexpr LocalizedTerm Unlock{"Screens/DisciplinesCollectionScreen/Unlock"};
inline constexpr LocalizedTerm Upgrade{"Screens/DisciplinesCollectionScreen/Upgrade"};
inline constexpr LocalizedTerm UseThisStat{"Screens/DisciplinesCollectionScreen/UseThisStat"};
}

namespace Screens_DisciplinesEquipScreen {
inline constexpr LocalizedTerm DisciplinesEquipScreenTitle{
    "Screens/DisciplinesEquipScreen/DisciplinesEquipScreenTitle"};
}

namespace Screens_DisciplinesGridScreen {
inline constexpr LocalizedTerm NothingInFilter{"Screens/DisciplinesGridScreen/NothingInFilter"};
}

namespace Screens_DisciplinesGridScreen_Filter {
inline constexpr LocalizedTerm AnyStatus{"Screens/DisciplinesGridScreen/Filter/AnyStatus"};
inline constexpr LocalizedTerm Equipped{"Screens/DisciplinesGridScreen/Filter/Equipped"};
inline constexpr LocalizedTerm NotEquipped{"Screens/DisciplinesGridScreen/Filter/NotEquipped"};
}

namespace Screens_DisciplinesRerollPopup {
inline constexpr LocalizedTerm YouMustSelectStat{"Screens/DisciplinesRerollPopup/YouMustSelectStat"};
}

namespace Screens_DisciplinesUnlockScreen {
// One discipline and several have separate terms that differ by a single s.
// Screens_TalentsUnlockScreenScreen repeats the same three names for talents.
inline constexpr LocalizedTerm NewDisciplineUnlocked{"Screens/DisciplinesUnlockScreen/NewDisciplineUnlocked"};
inline constexpr LocalizedTerm NewDisciplinesUnlocked{"Screens/DisciplinesUnlockScreen/NewDisciplinesUnlocked"};
inline constexpr LocalizedTerm TapToReveal{"Screens/DisciplinesUnlockScreen/TapToReveal"};
}

namespace Screens_DisciplinesUpgradePopup {
inline constexpr LocalizedTerm GetBoostTokens{"Screens/DisciplinesUpgradePopup/GetBoostTokens"};
inline constexpr LocalizedTerm InsufficentBoostTokens{"Screens/DisciplinesUpgradePopup/InsufficentBoostTokens"};
// Neither the group nor the spelling is that of InsufficientFunds in ErrorMessages, so the two
// don't share a text.
inline constexpr LocalizedTerm InsufficentFunds{"Screens/DisciplinesUpgradePopup/InsufficentFunds"};
inline constexpr LocalizedTerm YouCanRecycle{"Screens/DisciplinesUpgradePopup/YouCanRecycle"};
}

namespace Screens_DivisionLadderScreen_DivisionLadderElement {
inline constexpr LocalizedTerm RequiredPoints{"Screens/DivisionLadderScreen/DivisionLadderElement/RequiredPoints"};
inline constexpr LocalizedTerm TeamStatisticsValue{
    "Screens/DivisionLadderScreen/DivisionLadderElement/TeamStatisticsValue"};
inline constexpr LocalizedTerm TournamentQualificationInfo{
    "Screens/DivisionLadderScreen/DivisionLadderElement/TournamentQualificationInfo"};
}

namespace Screens_DivisionLeaderboard {
// Both terms are about a division's table. The rank changes are in Screens_DivisionRankChange.
inline constexpr LocalizedTerm ReachPercentage{"Screens/DivisionLeaderboard/ReachPercentage"};
inline constexpr LocalizedTerm XTeams{"Screens/DivisionLeaderboard/XTeams"};
}

namespace Screens_DivisionOverview {
inline constexpr LocalizedTerm Title{"Screens/DivisionOverview/Title"};
}

namespace Screens_DivisionRankChange {
// This group covers changes of rank and a promotion. Promoted and Demoted are in
// Screens_DivisionUp.
inline constexpr LocalizedTerm DivisionPromotion{"Screens/DivisionRankChange/DivisionPromotion"};
inline constexpr LocalizedTerm NoChange{"Screens/DivisionRankChange/NoChange"};
inline constexpr LocalizedTerm RankDown{"Screens/DivisionRankChange/RankDown"};
inline constexpr LocalizedTerm RankUp{"Screens/DivisionRankChange/RankUp"};
}

namespace Screens_DivisionUp {
inline constexpr LocalizedTerm Demoted{"Screens/DivisionUp/Demoted"};
inline constexpr LocalizedTerm GCDisclamer{"Screens/DivisionUp/GCDisclamer"};
inline constexpr LocalizedTerm Promoted{"Screens/DivisionUp/Promoted"};
}

namespace Screens_EventsCenter {
inline constexpr LocalizedTerm Title{"Screens/EventsCenter/Title"};
}

namespace Screens_EventsCenter_GameEventPosterElement {
// The poster has its own units, from Days to Seconds, apart from the small-letter ones in
// Game_Common. A change to a unit there does not reach the poster.
inline constexpr LocalizedTerm Days{"Screens/EventsCenter/GameEventPosterElement/Days"};
inline constexpr LocalizedTerm EndsIn{"Screens/EventsCenter/GameEventPosterElement/EndsIn"};
inline constexpr LocalizedTerm Expired{"Screens/EventsCenter/GameEventPosterElement/Expired"};
inline constexpr LocalizedTerm Hours{"Screens/EventsCenter/GameEventPosterElement/Hours"};
inline constexpr LocalizedTerm Minutes{"Screens/EventsCenter/GameEventPosterElement/Minutes"};
inline constexpr LocalizedTerm OverFor{"Screens/EventsCenter/GameEventPosterElement/OverFor"};
inline constexpr LocalizedTerm Seconds{"Screens/EventsCenter/GameEventPosterElement/Seconds"};
inline constexpr LocalizedTerm StartsIn{"Screens/EventsCenter/GameEventPosterElement/StartsIn"};
}

namespace Screens_FaceOffScreen {
// There is also Screens_FaceoffScreen, with a small o. C++ tells the two apart and each has its
// own terms, so look into both groups before adding one.
inline constexpr LocalizedTerm KnockedOutStatus{"Screens/FaceOffScreen/KnockedOutStatus"};
inline constexpr LocalizedTerm RecoverStatus{"Screens/FaceOffScreen/RecoverStatus"};
inline constexpr LocalizedTerm RemainingHealth{"Screens/FaceOffScreen/RemainingHealth"};
inline constexpr LocalizedTerm StartingHealth{"Screens/FaceOffScreen/StartingHealth"};
inline constexpr LocalizedTerm WonThisMatchup{"Screens/FaceOffScreen/WonThisMatchup"};
}

namespace Screens_FaceOffScreen_FaceOffElement {
inline constexpr LocalizedTerm Details{"Screens/FaceOffScreen/FaceOffElement/Details"};
// In this name the c of Weightclass is small; elsewhere, as in LockedWeightClassDisclaimer, it is
// a capital. Both ways occur throughout the keys.
inline constexpr LocalizedTerm ExcludedWeightclass{"Screens/FaceOffScreen/FaceOffElement/ExcludedWeightclass"};
inline constexpr LocalizedTerm PassiveRoster{"Screens/FaceOffScreen/FaceOffElement/PassiveRoster"};
inline constexpr LocalizedTerm SelectFighter{"Screens/FaceOffScreen/FaceOffElement/SelectFighter"};
inline constexpr LocalizedTerm SwitchFighter{"Screens/FaceOffScreen/FaceOffElement/SwitchFighter"};
inline constexpr LocalizedTerm UnknownFighter{"Screens/FaceOffScreen/FaceOffElement/UnknownFighter"};
}

namespace Screens_FaceOffScreen_FaceOffElement_FightStatus {
inline constexpr LocalizedTerm NoContest{"Screens/FaceOffScreen/FaceOffElement/FightStatus/NoContest"};
}

namespace Screens_FaceoffScreen {
// Belongs to the spelling with the small o. Its terms say how a face-off was decided, while the
// group with the capital O has the health and recovery states.
inline constexpr LocalizedTerm DecidedByPoints{"Screens/FaceoffScreen/DecidedByPoints"};
inline constexpr LocalizedTerm Finished{"Screens/FaceoffScreen/Finished"};
inline constexpr LocalizedTerm SetGameplan{"Screens/FaceoffScreen/SetGameplan"};
inline constexpr LocalizedTerm TvtMatchupScore{"Screens/FaceoffScreen/TvtMatchupScore"};
inline constexpr LocalizedTerm WillWinByDefault{"Screens/FaceoffScreen/WillWinByDefault"};
inline constexpr LocalizedTerm WonByKO{"Screens/FaceoffScreen/WonByKO"};
inline constexpr LocalizedTerm WonBySubmission{"Screens/FaceoffScreen/WonBySubmission"};
inline constexpr LocalizedTerm WonByTKO{"Screens/FaceoffScreen/WonByTKO"};
}

namespace Screens_FaceoffScreen_FaceOffElement {
// The first part has a small o and the second a capital one, just as in the key: FaceoffScreen,
// then FaceOffElement.
inline constexpr LocalizedTerm NoFighterChosen{"Screens/FaceoffScreen/FaceOffElement/NoFighterChosen"};
inline constexpr LocalizedTerm WaitingForPrevious{"Screens/FaceoffScreen/FaceOffElement/WaitingForPrevious"};
}

namespace Screens_Fight {
// Screens_TrainingScreen has a term of the same name. The one about the opponent is only here.
inline constexpr LocalizedTerm FighterHasUnassignedSkillPoints{"Screens/Fight/FighterHasUnassignedSkillPoints"};
inline constexpr LocalizedTerm OpponentFighterHasUnassignedSkillPoints{
    "Screens/Fight/OpponentFighterHasUnassignedSkillPoints"};
inline constexpr LocalizedTerm forceExitFight{"Screens/Fight/forceExitFight"};
inline constexpr LocalizedTerm skipWatching{"Screens/Fight/skipWatching"};
}

namespace Screens_FightClub {
inline constexpr LocalizedTerm ActiveStageHeader{"Screens/FightClub/ActiveStageHeader"};
inline constexpr LocalizedTerm EliminatedStageHeader{"Screens/FightClub/EliminatedStageHeader"};
inline constexpr LocalizedTerm ExistingFightClubs{"Screens/FightClub/ExistingFightClubs"};
inline constexpr LocalizedTerm FailedJoinFightClub{"Screens/FightClub/FailedJoinFightClub"};
// FightClub is also a constant in Screens_FighterHistory, Screens_Main_CityMap and
// Screens_Popup_ManagerJourneyQuestInformationPopup.
inline constexpr LocalizedTerm FightClub{"Screens/FightClub/FightClub"};
inline constexpr LocalizedTerm FighterTooLowLevelToJoin{"Screens/FightClub/FighterTooLowLevelToJoin"};
// The form without numbers is a whole term of its own, so nothing has to be cut from this one.
inline constexpr LocalizedTerm Forming{"Screens/FightClub/Forming"};
inline constexpr LocalizedTerm FormingWithoutNumbers{"Screens/FightClub/FormingWithoutNumbers"};
// Join is found in Screens_JoinTeam, Screens_OfficialTournaments and
// Screens_PrivateTournamentLobbyScreen too.
inline constexpr LocalizedTerm Join{"Screens/FightClub/Join"};
inline constexpr LocalizedTerm JoinFightClub{"Screens/FightClub/JoinFightClub"};
inline constexpr LocalizedTerm Participants{"Screens/FightClub/Participants"};
inline constexpr LocalizedTerm PendingPrizeClaim{"Screens/FightClub/PendingPrizeClaim"};
inline constexpr LocalizedTerm RecoveredIn{"Screens/FightClub/RecoveredIn"};
inline constexpr LocalizedTerm Summary{"Screens/FightClub/Summary"};
inline constexpr LocalizedTerm ViewBrackets{"Screens/FightClub/ViewBrackets"};
inline constexpr LocalizedTerm Watch{"Screens/FightClub/Watch"};
}

namespace Screens_FightInfo {
inline constexpr LocalizedTerm CantLoadFight{"Screens/FightInfo/CantLoadFight"};
}

namespace Screens_FightMenu {
inline constexpr LocalizedTerm FinishChapterX{"Screens/FightMenu/FinishChapterX"};
inline constexpr LocalizedTerm Sparring{"Screens/FightMenu/Sparring"};
}

namespace Screens_FighterGrandChampionSelect {
inline constexpr LocalizedTerm NoFighters{"Screens/FighterGrandChampionSelect/NoFighters"};
}

namespace Screens_FighterHistory {
inline constexpr LocalizedTerm Arena{"Screens/FighterHistory/Arena"};
// The key has this spelling, as do CampainTokens in Screens_Popup_CurrencyInfoTip and campain in
// Screens_Titles. Others have Campaign, so a search needs both.
inline constexpr LocalizedTerm Campain{"Screens/FighterHistory/Campain"};
inline constexpr LocalizedTerm FightClub{"Screens/FighterHistory/FightClub"};
inline constexpr LocalizedTerm None{"Screens/FighterHistory/None"};
inline constexpr LocalizedTerm PrivateTournament{"Screens/FighterHistory/PrivateTournament"};
inline constexpr LocalizedTerm QuickFight{"Screens/FighterHistory/QuickFight"};
inline constexpr LocalizedTerm TeamVsTeam{"Screens/FighterHistory/TeamVsTeam"};
inline constexpr LocalizedTerm Tournament{"Screens/FighterHistory/Tournament"};
}

namespace Screens_FighterInformation {
inline constexpr LocalizedTerm AgeSuffix{"Screens/FighterInformation/AgeSuffix"};
inline constexpr LocalizedTerm CampaignFighterAssociation{"Screens/FighterInformation/CampaignFighterAssociation"};
inline constexpr LocalizedTerm FighterDetails{"Screens/FighterInformation/FighterDetails"};
inline constexpr LocalizedTerm Record{"Screens/FighterInformation/Record"};
// Three reasons to stop or warn before a fighter is removed, one term each: the only one in a team
// match, a training event, and dormant disciplines.
inline constexpr LocalizedTerm RemoveFighterIsTheOnlyOneInTvt{
    "Screens/FighterInformation/RemoveFighterIsTheOnlyOneInTvt"};
inline constexpr LocalizedTerm RemoveFighterWhileTrainingEventIsWorking{
    "Screens/FighterInformation/RemoveFighterWhileTrainingEventIsWorking"};
inline constexpr LocalizedTerm RemoveFighterWithDormantDisciplinesWarning{
    "Screens/FighterInformation/RemoveFighterWithDormantDisciplinesWarning"};
inline constexpr LocalizedTerm SetYourGameplan{"Screens/FighterInformation/SetYourGameplan"};
// Applicant, own fighter and opponent have separate View terms. Skills have them for the applicant
// and the own fighter only.
inline constexpr LocalizedTerm ViewApplicantFighter{"Screens/FighterInformation/ViewApplicantFighter"};
inline constexpr LocalizedTerm ViewApplicantSkills{"Screens/FighterInformation/ViewApplicantSkills"};
inline constexpr LocalizedTerm ViewYourFighter{"Screens/FighterInformation/ViewYourFighter"};
inline constexpr LocalizedTerm ViewYourOpponent{"Screens/FighterInformation/ViewYourOpponent"};
inline constexpr LocalizedTerm ViewYourSkills{"Screens/FighterInformation/ViewYourSkills"};
}

namespace Screens_FighterProfile {
inline constexpr LocalizedTerm FighterRecord{"Screens/FighterProfile/FighterRecord"};
}

namespace Screens_FighterSelect {
inline constexpr LocalizedTerm ChooseSparringPartner{"Screens/FighterSelect/ChooseSparringPartner"};
inline constexpr LocalizedTerm NoFighterRegisteredInGC{"Screens/FighterSelect/NoFighterRegisteredInGC"};
// Screens_GrandChampionRegistration has NoFightersInWeightClass, with a capital C and without
// This. Screens_FighterGrandChampionSelect has plain NoFighters.
inline constexpr LocalizedTerm NoFightersInThisWeightclass{"Screens/FighterSelect/NoFightersInThisWeightclass"};
}

namespace Screens_FilteredTalentsScreen {
inline constexpr LocalizedTerm ChooseTalent{"Screens/FilteredTalentsScreen/ChooseTalent"};
inline constexpr LocalizedTerm Equip{"Screens/FilteredTalentsScreen/Equip"};
inline constexpr LocalizedTerm Talents{"Screens/FilteredTalentsScreen/Talents"};
inline constexpr LocalizedTerm TapToView{"Screens/FilteredTalentsScreen/TapToView"};
inline constexpr LocalizedTerm allTalentsUnlocked{"Screens/FilteredTalentsScreen/allTalentsUnlocked"};
}

namespace Screens_Friends {
inline constexpr LocalizedTerm InvalidID{"Screens/Friends/InvalidID"};
// Singular and plural are separate terms; code picks by the number of friends.
inline constexpr LocalizedTerm MutualFriend{"Screens/Friends/MutualFriend"};
inline constexpr LocalizedTerm MutualFriends{"Screens/Friends/MutualFriends"};
inline constexpr LocalizedTerm NoConversation{"Screens/Friends/NoConversation"};
// The V2 belongs to the key. The group has no NoFriends without it.
inline constexpr LocalizedTerm NoFriendsV2{"Screens/Friends/NoFriendsV2"};
inline constexpr LocalizedTerm NoIgnored{"Screens/Friends/NoIgnored"};
inline constexpr LocalizedTerm NoNameTyped{"Screens/Friends/NoNameTyped"};
inline constexpr LocalizedTerm NoPendingRequest{"Screens/Friends/NoPendingRequest"};
inline constexpr LocalizedTerm NoResults{"Screens/Friends/NoResults"};
inline constexpr LocalizedTerm RequestFrom{"Screens/Friends/RequestFrom"};
inline constexpr LocalizedTerm RequestTo{"Screens/Friends/RequestTo"};
inline constexpr LocalizedTerm SortByCountry{"Screens/Friends/SortByCountry"};
inline constexpr LocalizedTerm SortByLastSeen{"Screens/Friends/SortByLastSeen"};
// SortByManager is also the beginning of SortByManagerScore, so take care when completing the
// name.
inline constexpr LocalizedTerm SortByManager{"Screens/Friends/SortByManager"};
inline constexpr LocalizedTerm SortByManagerScore{"Screens/Friends/SortByManagerScore"};
inline constexpr LocalizedTerm SortByRecent{"Screens/Friends/SortByRecent"};
}

namespace Screens_GachaScreen {
inline constexpr LocalizedTerm BuyCommonScrolls{"Screens/GachaScreen/BuyCommonScrolls"};
}

namespace Screens_GameEventsDetails {
inline constexpr LocalizedTerm EventActive{"Screens/GameEventsDetails/EventActive"};
inline constexpr LocalizedTerm EventExpires{"Screens/GameEventsDetails/EventExpires"};
inline constexpr LocalizedTerm GameEventPoints{"Screens/GameEventsDetails/GameEventPoints"};
inline constexpr LocalizedTerm GoToGameEvent{"Screens/GameEventsDetails/GoToGameEvent"};
inline constexpr LocalizedTerm Starts{"Screens/GameEventsDetails/Starts"};
inline constexpr LocalizedTerm Title{"Screens/GameEventsDetails/Title"};
}

namespace Screens_GameServers {
// The Group term for servers is under another root, in Game_Screens_GameServers.
inline constexpr LocalizedTerm IDFormatting{"Screens/GameServers/IDFormatting"};
}

namespace Screens_GladiatorHistoryScreen {
// Screens_GrandChampionRegistration has a SeasonNumber of its own.
inline constexpr LocalizedTerm SeasonNumber{"Screens/GladiatorHistoryScreen/SeasonNumber"};
inline constexpr LocalizedTerm Title{"Screens/GladiatorHistoryScreen/Title"};
inline constexpr LocalizedTerm Unranked{"Screens/GladiatorHistoryScreen/Unranked"};
}

namespace Screens_GladiatorLandingScreen {
// Written without the s that EndsIn and StartsIn have on the event poster; StartIn below is the
// same.
inline constexpr LocalizedTerm EventEndIn{"Screens/GladiatorLandingScreen/EventEndIn"};
inline constexpr LocalizedTerm EventIsActive{"Screens/GladiatorLandingScreen/EventIsActive"};
inline constexpr LocalizedTerm EventIsResetting{"Screens/GladiatorLandingScreen/EventIsResetting"};
inline constexpr LocalizedTerm FightsResetIn{"Screens/GladiatorLandingScreen/FightsResetIn"};
inline constexpr LocalizedTerm Registered{"Screens/GladiatorLandingScreen/Registered"};
inline constexpr LocalizedTerm StartIn{"Screens/GladiatorLandingScreen/StartIn"};
inline constexpr LocalizedTerm Unregistered{"Screens/GladiatorLandingScreen/Unregistered"};
}

namespace Screens_GladiatorLeaderboardScreen {
inline constexpr LocalizedTerm Title{"Screens/GladiatorLeaderboardScreen/Title"};
}

namespace Screens_GladiatorSlotsScreen {
inline constexpr LocalizedTerm OpenTalentSlot{"Screens/GladiatorSlotsScreen/OpenTalentSlot"};
}

namespace Screens_GladiatorStore {
// Screens_GladiatorStore and Screens_GladiatorStoreScreen are two groups, and the store's title is
// in the second.
inline constexpr LocalizedTerm ConfirmPopupLimitFormatting{"Screens/GladiatorStore/ConfirmPopupLimitFormatting"};
}

namespace Screens_GladiatorStoreScreen {
inline constexpr LocalizedTerm StoreResetMessage{"Screens/GladiatorStoreScreen/StoreResetMessage"};
inline constexpr LocalizedTerm Title{"Screens/GladiatorStoreScreen/Title"};
inline constexpr LocalizedTerm YouDontHaveResourceToBuyMessage{
    "Screens/GladiatorStoreScreen/YouDontHaveResourceToBuyMessage"};
}

namespace Screens_GrandChampionPopup {
inline constexpr LocalizedTerm RegisterContenders{"Screens/GrandChampionPopup/RegisterContenders"};
}

namespace Screens_GrandChampionRegistration {
inline constexpr LocalizedTerm NoFightersInWeightClass{"Screens/GrandChampionRegistration/NoFightersInWeightClass"};
inline constexpr LocalizedTerm SeasonNumber{"Screens/GrandChampionRegistration/SeasonNumber"};
inline constexpr LocalizedTerm Title{"Screens/GrandChampionRegistration/Title"};
}

namespace Screens_GymInfo {
inline constexpr LocalizedTerm UserID{"Screens/GymInfo/UserID"};
}

namespace Screens_GymProgressInfo {
// One term for each direction, as with UnitDecrease and UnitIncrease in Game_Common.
inline constexpr LocalizedTerm BaseValueAndDecrease{"Screens/GymProgressInfo/BaseValueAndDecrease"};
inline constexpr LocalizedTerm BaseValueAndIncrease{"Screens/GymProgressInfo/BaseValueAndIncrease"};
inline constexpr LocalizedTerm EquipmentTier{"Screens/GymProgressInfo/EquipmentTier"};
inline constexpr LocalizedTerm TrainerTier{"Screens/GymProgressInfo/TrainerTier"};
}

namespace Screens_HighScore {
// Teams are in HighScore, with a capital S, while fighters and managers are in Highscore, the
// group after it.
inline constexpr LocalizedTerm TopTeam{"Screens/HighScore/TopTeam"};
inline constexpr LocalizedTerm TopTeamFilterAll{"Screens/HighScore/TopTeamFilterAll"};
inline constexpr LocalizedTerm TopTeamFilterMy{"Screens/HighScore/TopTeamFilterMy"};
}

namespace Screens_Highscore {
inline constexpr LocalizedTerm topFighter{"Screens/Highscore/topFighter"};
inline constexpr LocalizedTerm topManager{"Screens/Highscore/topManager"};
}

namespace Screens_IAPShop_Tabs {
// Four roots deal with purchases: the tabs here are under IAPShop, the offers under IAPStore, and
// there are Screens_IAPs and Game_IAPs besides.
inline constexpr LocalizedTerm AllPeriodicDeals{"Screens/IAPShop/Tabs/AllPeriodicDeals"};
inline constexpr LocalizedTerm ClothingDeals{"Screens/IAPShop/Tabs/ClothingDeals"};
inline constexpr LocalizedTerm Currency{"Screens/IAPShop/Tabs/Currency"};
inline constexpr LocalizedTerm DailyDeals{"Screens/IAPShop/Tabs/DailyDeals"};
inline constexpr LocalizedTerm Deals{"Screens/IAPShop/Tabs/Deals"};
inline constexpr LocalizedTerm HolidayPackages{"Screens/IAPShop/Tabs/HolidayPackages"};
inline constexpr LocalizedTerm MonthlyDeals{"Screens/IAPShop/Tabs/MonthlyDeals"};
inline constexpr LocalizedTerm SecretVault{"Screens/IAPShop/Tabs/SecretVault"};
inline constexpr LocalizedTerm StarterPack{"Screens/IAPShop/Tabs/StarterPack"};
inline constexpr LocalizedTerm WeeklyDeals{"Screens/IAPShop/Tabs/WeeklyDeals"};
}

namespace Screens_IAPStore {
inline constexpr LocalizedTerm EndsIn{"Screens/IAPStore/EndsIn"};
inline constexpr LocalizedTerm GrowthFund{"Screens/IAPStore/GrowthFund"};
inline constexpr LocalizedTerm Subscriptions{"Screens/IAPStore/Subscriptions"};
// TimeLeft is found again in Screens_IAPStore_Subscriptions and Screens_Popup_SpecialDealPopup.
inline constexpr LocalizedTerm TimeLeft{"Screens/IAPStore/TimeLeft"};
}

namespace Screens_IAPStore_GrowthFund {
// A key can be a text and also the beginning of longer keys: Screens/IAPStore/GrowthFund is itself
// a term in Screens_IAPStore, and these lie below it. The same holds for Subscriptions.
inline constexpr LocalizedTerm BuyToClaim{"Screens/IAPStore/GrowthFund/BuyToClaim"};
inline constexpr LocalizedTerm Description{"Screens/IAPStore/GrowthFund/Description"};
inline constexpr LocalizedTerm TotalValue{"Screens/IAPStore/GrowthFund/TotalValue"};
inline constexpr LocalizedTerm ValueLeft{"Screens/IAPStore/GrowthFund/ValueLeft"};
}

namespace Screens_IAPStore_HolidayPackages {
// The special deals have a PurchaseLimitReached too, so a new wording may be needed in both
// places.
inline constexpr LocalizedTerm PurchaseLimitReached{"Screens/IAPStore/HolidayPackages/PurchaseLimitReached"};
}

namespace Screens_IAPStore_SpecialDeals {
// Screens_MentalTraining has this spelling as well, while Screens_Popup_CardDetailsPopup has
// AvailableFor.
inline constexpr LocalizedTerm AvaliableFor{"Screens/IAPStore/SpecialDeals/AvaliableFor"};
// Three periods with three terms each: DailyDeal, Today, Tomorrow; WeeklyDeal, ThisWeek, NextWeek;
// MonthlyDeal, ThisMonth, NextMonth. Another period would need all three.
inline constexpr LocalizedTerm DailyDeal{"Screens/IAPStore/SpecialDeals/DailyDeal"};
inline constexpr LocalizedTerm DealsResetIn{"Screens/IAPStore/SpecialDeals/DealsResetIn"};
inline constexpr LocalizedTerm FreeDealClaimed{"Screens/IAPStore/SpecialDeals/FreeDealClaimed"};
// A free deal has a limit term apart from the PurchaseLimit of the others.
inline constexpr LocalizedTerm FreeDealPurchaseLimit{"Screens/IAPStore/SpecialDeals/FreeDealPurchaseLimit"};
inline constexpr LocalizedTerm Later{"Screens/IAPStore/SpecialDeals/Later"};
inline constexpr LocalizedTerm MonthlyDeal{"Screens/IAPStore/SpecialDeals/MonthlyDeal"};
inline constexpr LocalizedTerm NewDealAvailable{"Screens/IAPStore/SpecialDeals/NewDealAvailable"};
inline constexpr LocalizedTerm NextMonth{"Screens/IAPStore/SpecialDeals/NextMonth"};
inline constexpr LocalizedTerm NextWeek{"Screens/IAPStore/SpecialDeals/NextWeek"};
inline constexpr LocalizedTerm PurchaseLimit{"Screens/IAPStore/SpecialDeals/PurchaseLimit"};
inline constexpr LocalizedTerm PurchaseLimitReached{"Screens/IAPStore/SpecialDeals/PurchaseLimitReached"};
inline constexpr LocalizedTerm ThisMonth{"Screens/IAPStore/SpecialDeals/ThisMonth"};
inline constexpr LocalizedTerm ThisWeek{"Screens/IAPStore/SpecialDeals/ThisWeek"};
inline constexpr LocalizedTerm Today{"Screens/IAPStore/SpecialDeals/Today"};
inline constexpr LocalizedTerm Tomorrow{"Screens/IAPStore/SpecialDeals/Tomorrow"};
inline constexpr LocalizedTerm WeeklyDeal{"Screens/IAPStore/SpecialDeals/WeeklyDeal"};
}

namespace Screens_IAPStore_StarterPack {
inline constexpr LocalizedTerm Description{"Screens/IAPStore/StarterPack/Description"};
inline constexpr LocalizedTerm Title{"Screens/IAPStore/StarterPack/Title"};
}

namespace Screens_IAPStore_Subscriptions {
inline constexpr LocalizedTerm DaysOfDuration{"Screens/IAPStore/Subscriptions/DaysOfDuration"};
inline constexpr LocalizedTerm TimeLeft{"Screens/IAPStore/Subscriptions/TimeLeft"};
}

namespace Screens_IAPs {
inline constexpr LocalizedTerm BonusPackageContents{"Screens/IAPs/BonusPackageContents"};
}

namespace Screens_InboxScreen {
// The states come in opposite pairs: Claimed with Unclaimed, Readed with Unreaded.
inline constexpr LocalizedTerm Claimed{"Screens/InboxScreen/Claimed"};
inline constexpr LocalizedTerm EmptyMessageSymbols{"Screens/InboxScreen/EmptyMessageSymbols"};
// With an underscore and a small i here; Screens_LandingScreen_RewardSection and
// Screens_TeamChallengeRewards have ExpiresIn.
inline constexpr LocalizedTerm Expires_in{"Screens/InboxScreen/Expires_in"};
inline constexpr LocalizedTerm NoWinner{"Screens/InboxScreen/NoWinner"};
inline constexpr LocalizedTerm Readed{"Screens/InboxScreen/Readed"};
inline constexpr LocalizedTerm Unclaimed{"Screens/InboxScreen/Unclaimed"};
inline constexpr LocalizedTerm Unreaded{"Screens/InboxScreen/Unreaded"};
}

namespace Screens_InterruptActivityButton {
inline constexpr LocalizedTerm CollectTraining{"Screens/InterruptActivityButton/CollectTraining"};
inline constexpr LocalizedTerm collect{"Screens/InterruptActivityButton/collect"};
// Resting and training have separate terms, so the text depends on what the fighter is doing.
inline constexpr LocalizedTerm fighterResting{"Screens/InterruptActivityButton/fighterResting"};
inline constexpr LocalizedTerm fighterTraining{"Screens/InterruptActivityButton/fighterTraining"};
inline constexpr LocalizedTerm finishTraining{"Screens/InterruptActivityButton/finishTraining"};
inline constexpr LocalizedTerm recoverNow{"Screens/InterruptActivityButton/recoverNow"};
inline constexpr LocalizedTerm syncing{"Screens/InterruptActivityButton/syncing"};
inline constexpr LocalizedTerm trainingReady{"Screens/InterruptActivityButton/trainingReady"};
}

namespace Screens_IntroEvent {
// Counts from 0 to 3, unlike the VIP levels, which begin at 1. An index that starts at 1 would be
// off by one.
inline constexpr LocalizedTerm Category0{"Screens/IntroEvent/Category0"};
inline constexpr LocalizedTerm Category1{"Screens/IntroEvent/Category1"};
inline constexpr LocalizedTerm Category2{"Screens/IntroEvent/Category2"};
inline constexpr LocalizedTerm Category3{"Screens/IntroEvent/Category3"};
inline constexpr LocalizedTerm DayButtonText{"Screens/IntroEvent/DayButtonText"};
}

namespace Screens_JoinTeam {
// Open, private and closed teams have a term each. Screens_TeamInfo names the first two TeamOpen
// and Private, under its own keys.
inline constexpr LocalizedTerm ApplyToPrivateTeamMessage{"Screens/JoinTeam/ApplyToPrivateTeamMessage"};
inline constexpr LocalizedTerm Closed{"Screens/JoinTeam/Closed"};
inline constexpr LocalizedTerm Join{"Screens/JoinTeam/Join"};
inline constexpr LocalizedTerm Leave{"Screens/JoinTeam/Leave"};
inline constexpr LocalizedTerm MemberCount{"Screens/JoinTeam/MemberCount"};
inline constexpr LocalizedTerm OpenTeam{"Screens/JoinTeam/OpenTeam"};
inline constexpr LocalizedTerm Pending{"Screens/JoinTeam/Pending"};
inline constexpr LocalizedTerm PrivateTeam{"Screens/JoinTeam/PrivateTeam"};
inline constexpr LocalizedTerm TeamDescription{"Screens/JoinTeam/TeamDescription"};
inline constexpr LocalizedTerm TeamName{"Screens/JoinTeam/TeamName"};
inline constexpr LocalizedTerm TeamRank{"Screens/JoinTeam/TeamRank"};
inline constexpr LocalizedTerm TeamState{"Screens/JoinTeam/TeamState"};
}

namespace Screens_LandingScreen {
inline constexpr LocalizedTerm CalculateNextMatchup{"Screens/LandingScreen/CalculateNextMatchup"};
inline constexpr LocalizedTerm ClaimableAfterQualifiers{"Screens/LandingScreen/ClaimableAfterQualifiers"};
inline constexpr LocalizedTerm ClaimableAfterTournament{"Screens/LandingScreen/ClaimableAfterTournament"};
inline constexpr LocalizedTerm CouldNotLoadLastMatchup{"Screens/LandingScreen/CouldNotLoadLastMatchup"};
// NotQualified in Screens_LandingScreen_SeasonStatus is another key; the two differ in spelling as
// well as in group.
inline constexpr LocalizedTerm NotQualifed{"Screens/LandingScreen/NotQualifed"};
}

namespace Screens_LandingScreen_RewardSection {
inline constexpr LocalizedTerm ExpiresIn{"Screens/LandingScreen/RewardSection/ExpiresIn"};
inline constexpr LocalizedTerm Title{"Screens/LandingScreen/RewardSection/Title"};
// The reward section has two titles, and this one is for the tournament.
inline constexpr LocalizedTerm TournamentTitle{"Screens/LandingScreen/RewardSection/TournamentTitle"};
inline constexpr LocalizedTerm UnqualifiedDisclaimer{"Screens/LandingScreen/RewardSection/UnqualifiedDisclaimer"};
}

namespace Screens_LandingScreen_SeasonProgress {
inline constexpr LocalizedTerm SeasonNotStarted{"Screens/LandingScreen/SeasonProgress/SeasonNotStarted"};
}

namespace Screens_LandingScreen_SeasonStatus {
inline constexpr LocalizedTerm Eliminated{"Screens/LandingScreen/SeasonStatus/Eliminated"};
// This group holds a term for each thing that can be waited for: fights, gameplans, rosters, the
// phase and the season.
inline constexpr LocalizedTerm FightsStartIn{"Screens/LandingScreen/SeasonStatus/FightsStartIn"};
inline constexpr LocalizedTerm GameplansLockIn{"Screens/LandingScreen/SeasonStatus/GameplansLockIn"};
inline constexpr LocalizedTerm NotQualified{"Screens/LandingScreen/SeasonStatus/NotQualified"};
inline constexpr LocalizedTerm PhaseEndsIn{"Screens/LandingScreen/SeasonStatus/PhaseEndsIn"};
inline constexpr LocalizedTerm RostersLockIn{"Screens/LandingScreen/SeasonStatus/RostersLockIn"};
inline constexpr LocalizedTerm SeasonOverTimer{"Screens/LandingScreen/SeasonStatus/SeasonOverTimer"};
inline constexpr LocalizedTerm WaitingForTournament{"Screens/LandingScreen/SeasonStatus/WaitingForTournament"};
inline constexpr LocalizedTerm WonByDefault{"Screens/LandingScreen/SeasonStatus/WonByDefault"};
}

namespace Screens_LandingScreen_Teaser {
inline constexpr LocalizedTerm FirstSeasonStarts{"Screens/LandingScreen/Teaser/FirstSeasonStarts"};
}

namespace Screens_Main {
inline constexpr LocalizedTerm ManagerJourneyButtonQuests{"Screens/Main/ManagerJourneyButtonQuests"};
inline constexpr LocalizedTerm UpgradeItem{"Screens/Main/UpgradeItem"};
}

namespace Screens_Main_CityMap {
// A place on the map comes as a name and a Description. Gladiator and Shop have a third term,
// Requirements, and GachaRequirements stands without the other two.
inline constexpr LocalizedTerm CampaignArena{"Screens/Main/CityMap/CampaignArena"};
inline constexpr LocalizedTerm CampaignArenaDescription{"Screens/Main/CityMap/CampaignArenaDescription"};
inline constexpr LocalizedTerm DisciplineAcademy{"Screens/Main/CityMap/DisciplineAcademy"};
inline constexpr LocalizedTerm DisciplineAcademyDescription{"Screens/Main/CityMap/DisciplineAcademyDescription"};
inline constexpr LocalizedTerm EventCenter{"Screens/Main/CityMap/EventCenter"};
inline constexpr LocalizedTerm EventCenterDescription{"Screens/Main/CityMap/EventCenterDescription"};
inline constexpr LocalizedTerm FightClub{"Screens/Main/CityMap/FightClub"};
inline constexpr LocalizedTerm FightClubDescription{"Screens/Main/CityMap/FightClubDescription"};
inline constexpr LocalizedTerm GachaRequirements{"Screens/Main/CityMap/GachaRequirements"};
inline constexpr LocalizedTerm Gladiator{"Screens/Main/CityMap/Gladiator"};
inline constexpr LocalizedTerm GladiatorDescription{"Screens/Main/CityMap/GladiatorDescription"};
inline constexpr LocalizedTerm GladiatorRequirements{"Screens/Main/CityMap/GladiatorRequirements"};
// Screens_OfficialTournaments_SlotsScreen and Screens_PrivateTournamentOverviewScreen have a
// NeedToClaimChapter as well.
inline constexpr LocalizedTerm NeedToClaimChapter{"Screens/Main/CityMap/NeedToClaimChapter"};
inline constexpr LocalizedTerm ProfessionalLeague{"Screens/Main/CityMap/ProfessionalLeague"};
inline constexpr LocalizedTerm ProfessionalLeagueDescription{"Screens/Main/CityMap/ProfessionalLeagueDescription"};
inline constexpr LocalizedTerm Shop{"Screens/Main/CityMap/Shop"};
inline constexpr LocalizedTerm ShopDescription{"Screens/Main/CityMap/ShopDescription"};
inline constexpr LocalizedTerm ShopRequirements{"Screens/Main/CityMap/ShopRequirements"};
inline constexpr LocalizedTerm SocialMediaSign{"Screens/Main/CityMap/SocialMediaSign"};
inline constexpr LocalizedTerm SocialMediaSignDescription{"Screens/Main/CityMap/SocialMediaSignDescription"};
inline constexpr LocalizedTerm SparringFacility{"Screens/Main/CityMap/SparringFacility"};
inline constexpr LocalizedTerm SparringFacilityDescription{"Screens/Main/CityMap/SparringFacilityDescription"};
inline constexpr LocalizedTerm Teams{"Screens/Main/CityMap/Teams"};
inline constexpr LocalizedTerm TeamsDescription{"Screens/Main/CityMap/TeamsDescription"};
inline constexpr LocalizedTerm UnderConstruction{"Screens/Main/CityMap/UnderConstruction"};
inline constexpr LocalizedTerm UnderConstructionDescription{"Screens/Main/CityMap/UnderConstructionDescription"};
}

namespace Screens_Main_CityMap_GoPopup {
// Screens_Popup_MangerJourneyPopup has its own Go.
inline constexpr LocalizedTerm Go{"Screens/Main/CityMap/GoPopup/Go"};
}

namespace Screens_Main_MJOffer {
inline constexpr LocalizedTerm DealExpiresIn{"Screens/Main/MJOffer/DealExpiresIn"};
}

namespace Screens_Maintenance {
// The underscores in this group belong to the keys.
inline constexpr LocalizedTerm Estimated_Time{"Screens/Maintenance/Estimated_Time"};
inline constexpr LocalizedTerm Time_elapsed{"Screens/Maintenance/Time_elapsed"};
}

namespace Screens_ManagerPerks {
inline constexpr LocalizedTerm PerkNameAndProgressFormatting{"Screens/ManagerPerks/PerkNameAndProgressFormatting"};
inline constexpr LocalizedTerm Title{"Screens/ManagerPerks/Title"};
inline constexpr LocalizedTerm UnlockTierProgress{"Screens/ManagerPerks/UnlockTierProgress"};
}

namespace Screens_MassRecycleDisciplines {
inline constexpr LocalizedTerm AllDisciplineTypes{"Screens/MassRecycleDisciplines/AllDisciplineTypes"};
inline constexpr LocalizedTerm ConfirmMassRecycle{"Screens/MassRecycleDisciplines/ConfirmMassRecycle"};
inline constexpr LocalizedTerm GenericCardTypeName{"Screens/MassRecycleDisciplines/GenericCardTypeName"};
inline constexpr LocalizedTerm NothingSelected{"Screens/MassRecycleDisciplines/NothingSelected"};
inline constexpr LocalizedTerm RecycleOptionFormatting{"Screens/MassRecycleDisciplines/RecycleOptionFormatting"};
}

namespace Screens_MentalTraining {
// The underscore is in the key and marks no further level of the path.
inline constexpr LocalizedTerm AbilityMaxCap_PopupMessage{"Screens/MentalTraining/AbilityMaxCap_PopupMessage"};
inline constexpr LocalizedTerm AvaliableFor{"Screens/MentalTraining/AvaliableFor"};
inline constexpr LocalizedTerm ConfirmResetFocusPointsPopup{"Screens/MentalTraining/ConfirmResetFocusPointsPopup"};
inline constexpr LocalizedTerm GetResources{"Screens/MentalTraining/GetResources"};
// ResetsIn has the time still to go, and this is for when it has run out. Screens_TeamInfoScreen
// and Screens_VIP also have a ResetsIn.
inline constexpr LocalizedTerm ResetTimerExpired{"Screens/MentalTraining/ResetTimerExpired"};
inline constexpr LocalizedTerm ResetsIn{"Screens/MentalTraining/ResetsIn"};
inline constexpr LocalizedTerm Upgrade{"Screens/MentalTraining/Upgrade"};
inline constexpr LocalizedTerm WarningRemovingResetOptionPopup{
    "Screens/MentalTraining/WarningRemovingResetOptionPopup"};
}

namespace Screens_MoveList {
inline constexpr LocalizedTerm NewMove{"Screens/MoveList/NewMove"};
inline constexpr LocalizedTerm SelectAMove{"Screens/MoveList/SelectAMove"};
inline constexpr LocalizedTerm Unlocked{"Screens/MoveList/Unlocked"};
inline constexpr LocalizedTerm UnlocksAt{"Screens/MoveList/UnlocksAt"};
}

namespace Screens_Objectives {
inline constexpr LocalizedTerm ResetInTimerPrefix{"Screens/Objectives/ResetInTimerPrefix"};
inline constexpr LocalizedTerm Title{"Screens/Objectives/Title"};
inline constexpr LocalizedTerm UnlockReason{"Screens/Objectives/UnlockReason"};
}

namespace Screens_OfficialTournaments {
inline constexpr LocalizedTerm ByMethodInRound{"Screens/OfficialTournaments/ByMethodInRound"};
inline constexpr LocalizedTerm EliminatedIn{"Screens/OfficialTournaments/EliminatedIn"};
inline constexpr LocalizedTerm GameplanLockDisclaimer{"Screens/OfficialTournaments/GameplanLockDisclaimer"};
inline constexpr LocalizedTerm Join{"Screens/OfficialTournaments/Join"};
inline constexpr LocalizedTerm NoEligableFighters{"Screens/OfficialTournaments/NoEligableFighters"};
inline constexpr LocalizedTerm xDays{"Screens/OfficialTournaments/xDays"};
}

namespace Screens_OfficialTournaments_ClaimFX {
inline constexpr LocalizedTerm AlongWithXSkillpoints{"Screens/OfficialTournaments/ClaimFX/AlongWithXSkillpoints"};
}

namespace Screens_OfficialTournaments_SlotsScreen {
// Two conditions and three terms: the level, the chapter, and both at once. Code has to test for
// both first, or it would name only one of the reasons.
inline constexpr LocalizedTerm NeedHigherLevel{"Screens/OfficialTournaments/SlotsScreen/NeedHigherLevel"};
inline constexpr LocalizedTerm NeedHigherLevelAndToClaimChapter{
    "Screens/OfficialTournaments/SlotsScreen/NeedHigherLevelAndToClaimChapter"};
inline constexpr LocalizedTerm NeedToClaimChapter{"Screens/OfficialTournaments/SlotsScreen/NeedToClaimChapter"};
}

namespace Screens_OfficialTournaments_SlotsScreen_TimerSubstring {
inline constexpr LocalizedTerm NextFight{"Screens/OfficialTournaments/SlotsScreen/TimerSubstring/NextFight"};
inline constexpr LocalizedTerm RewardsToClaim{"Screens/OfficialTournaments/SlotsScreen/TimerSubstring/RewardsToClaim"};
inline constexpr LocalizedTerm TournamentOver{"Screens/OfficialTournaments/SlotsScreen/TimerSubstring/TournamentOver"};
inline constexpr LocalizedTerm UnfilledSlots{"Screens/OfficialTournaments/SlotsScreen/TimerSubstring/UnfilledSlots"};
}

namespace Screens_PassiveRoster {
inline constexpr LocalizedTerm Recovering{"Screens/PassiveRoster/Recovering"};
inline constexpr LocalizedTerm SeclectionEnded{"Screens/PassiveRoster/SeclectionEnded"};
inline constexpr LocalizedTerm TimeLeftToChoose{"Screens/PassiveRoster/TimeLeftToChoose"};
}

namespace Screens_PassiveRosterReviewScreen {
inline constexpr LocalizedTerm AppliedFightersCount{"Screens/PassiveRosterReviewScreen/AppliedFightersCount"};
// The phase has one term for while it runs, ReviewPhaseEndsIn, and one for when it is over.
inline constexpr LocalizedTerm ReviewPhaseEnded{"Screens/PassiveRosterReviewScreen/ReviewPhaseEnded"};
inline constexpr LocalizedTerm ReviewPhaseEndsIn{"Screens/PassiveRosterReviewScreen/ReviewPhaseEndsIn"};
inline constexpr LocalizedTerm WeightClassChosenFighterCount{
    "Screens/PassiveRosterReviewScreen/WeightClassChosenFighterCount"};
}

namespace Screens_ZazeAccountConnect {
// This group stands ahead of Screens_Popup although its key comes later in the alphabet, so search
// for it by name and not by place.
inline constexpr LocalizedTerm ConnectToMobileAccount{"Screens/ZazeAccountConnect/ConnectToMobileAccount"};
inline constexpr LocalizedTerm ConnectToZazeAccount{"Screens/ZazeAccountConnect/ConnectToZazeAccount"};
}

namespace Screens_Popup {
// By far the longest group, for popups that need no path of their own. Those with several texts
// have groups below, such as Screens_Popup_AdPopup. The terms with small letters at the end carry
// their subject before an underscore: design_, friends_, game_, gym_.
inline constexpr LocalizedTerm AdvertisingNoReward{"Screens/Popup/AdvertisingNoReward"};
inline constexpr LocalizedTerm AnotherItemIsUpgrading{"Screens/Popup/AnotherItemIsUpgrading"};
inline constexpr LocalizedTerm AnotherItemIsUpgradingAndTheItemIsInInvertory{
    "Screens/Popup/AnotherItemIsUpgradingAndTheItemIsInInvertory"};
inline constexpr LocalizedTerm Arena{"Screens/Popup/Arena"};
// Clearing a skill and training one each have two terms: a Block one here, and a WarningMessageFor
// one near the end of the capitals. The first refuses and the second only warns.
inline constexpr LocalizedTerm BlockClearingSkillWhileMaxFighterInTVT{
    "Screens/Popup/BlockClearingSkillWhileMaxFighterInTVT"};
inline constexpr LocalizedTerm BlockTrainingWhileMaxFighterInTVT{"Screens/Popup/BlockTrainingWhileMaxFighterInTVT"};
inline constexpr LocalizedTerm BuyAvatarConfirm{"Screens/Popup/BuyAvatarConfirm"};
// Refusals begin in three ways in this group: CanNot, Cannot and Cant. Look for all of them before
// adding one.
inline constexpr LocalizedTerm CanNotInviteYourself{"Screens/Popup/CanNotInviteYourself"};
inline constexpr LocalizedTerm CancelRecruit{"Screens/Popup/CancelRecruit"};
inline constexpr LocalizedTerm CancelTrainingFailed{"Screens/Popup/CancelTrainingFailed"};
inline constexpr LocalizedTerm CancelTrainingPrompt{"Screens/Popup/CancelTrainingPrompt"};
inline constexpr LocalizedTerm CannotSellVipItem{"Screens/Popup/CannotSellVipItem"};
inline constexpr LocalizedTerm CantAcceptTeamRequest{"Screens/Popup/CantAcceptTeamRequest"};
inline constexpr LocalizedTerm CantAssignResetSkillpoints{"Screens/Popup/CantAssignResetSkillpoints"};
inline constexpr LocalizedTerm CantClearSkillLockedInTvT{"Screens/Popup/CantClearSkillLockedInTvT"};
inline constexpr LocalizedTerm CantDeleteAccount{"Screens/Popup/CantDeleteAccount"};
// The general term. The three after it name the competition: official tournament, private
// tournament and team match.
inline constexpr LocalizedTerm CantDeleteParticipatingFighter{"Screens/Popup/CantDeleteParticipatingFighter"};
inline constexpr LocalizedTerm CantDeleteParticipatingFighterInOfficialTournament{
    "Screens/Popup/CantDeleteParticipatingFighterInOfficialTournament"};
inline constexpr LocalizedTerm CantDeleteParticipatingFighterInPrivateTournament{
    "Screens/Popup/CantDeleteParticipatingFighterInPrivateTournament"};
inline constexpr LocalizedTerm CantDeleteParticipatingFighterInTeamVsTeam{
    "Screens/Popup/CantDeleteParticipatingFighterInTeamVsTeam"};
// Four actions have a term that ends in LockedInTvT: clearing a skill, resetting skills, equipping
// a discipline and equipping a talent.
inline constexpr LocalizedTerm CantEquipDisciplineLockedInTvT{"Screens/Popup/CantEquipDisciplineLockedInTvT"};
inline constexpr LocalizedTerm CantEquipTalentLockedInTvT{"Screens/Popup/CantEquipTalentLockedInTvT"};
inline constexpr LocalizedTerm CantJoinFeatureLocked{"Screens/Popup/CantJoinFeatureLocked"};
inline constexpr LocalizedTerm CantResetSkillsLockedInTvT{"Screens/Popup/CantResetSkillsLockedInTvT"};
inline constexpr LocalizedTerm ChangeGymNamePrompt{"Screens/Popup/ChangeGymNamePrompt"};
inline constexpr LocalizedTerm ChangeManagerNamePrompt{"Screens/Popup/ChangeManagerNamePrompt"};
inline constexpr LocalizedTerm ClaimDailyRewardFirstPopup{"Screens/Popup/ClaimDailyRewardFirstPopup"};
// This one names no competition. The next two name FCOrOT and PT, and the case for TVT is
// WarningMessageForClearSkillWhileFighterInTVT.
inline constexpr LocalizedTerm ClearSkillConfirmationMessage{"Screens/Popup/ClearSkillConfirmationMessage"};
inline constexpr LocalizedTerm ClearSkillWhileFCOrOTWarningMessage{"Screens/Popup/ClearSkillWhileFCOrOTWarningMessage"};
inline constexpr LocalizedTerm ClearSkillWhilePTWarningMessage{"Screens/Popup/ClearSkillWhilePTWarningMessage"};
inline constexpr LocalizedTerm ClearingSkillsInTournament{"Screens/Popup/ClearingSkillsInTournament"};
inline constexpr LocalizedTerm ConfirmChangeTalent{"Screens/Popup/ConfirmChangeTalent"};
inline constexpr LocalizedTerm ConfirmPurchaseEquipment{"Screens/Popup/ConfirmPurchaseEquipment"};
inline constexpr LocalizedTerm ConfirmRandomizeSkills{"Screens/Popup/ConfirmRandomizeSkills"};
inline constexpr LocalizedTerm ConfirmRecyclingUpgradedLegendaryCard{
    "Screens/Popup/ConfirmRecyclingUpgradedLegendaryCard"};
inline constexpr LocalizedTerm ConfirmUnlockRandomTalent{"Screens/Popup/ConfirmUnlockRandomTalent"};
inline constexpr LocalizedTerm ConnectionLoginServerFailed{"Screens/Popup/ConnectionLoginServerFailed"};
inline constexpr LocalizedTerm ContactIfProblems{"Screens/Popup/ContactIfProblems"};
inline constexpr LocalizedTerm CouldntFindOpponents{"Screens/Popup/CouldntFindOpponents"};
inline constexpr LocalizedTerm EliteEquipmentCongratulationsMessage{
    "Screens/Popup/EliteEquipmentCongratulationsMessage"};
inline constexpr LocalizedTerm EnjoyingGamePrompt{"Screens/Popup/EnjoyingGamePrompt"};
inline constexpr LocalizedTerm ErrorFindingOpponent{"Screens/Popup/ErrorFindingOpponent"};
inline constexpr LocalizedTerm ExitPointsDistPrompt{"Screens/Popup/ExitPointsDistPrompt"};
inline constexpr LocalizedTerm FailedToFindTournamentFight{"Screens/Popup/FailedToFindTournamentFight"};
// Four terms from two choices: the limit is almost reached or reached, and the entry is for a
// fight club or a team tournament. The names differ by one word in the middle, so check both
// choices when picking one.
inline constexpr LocalizedTerm FighterAlmostReachedMaxedEntryForFightClub{
    "Screens/Popup/FighterAlmostReachedMaxedEntryForFightClub"};
inline constexpr LocalizedTerm FighterAlmostReachedMaxedEntryForTeamTournament{
    "Screens/Popup/FighterAlmostReachedMaxedEntryForTeamTournament"};
inline constexpr LocalizedTerm FighterDisciplineSlotUnlockRequirement{
    "Screens/Popup/FighterDisciplineSlotUnlockRequirement"};
inline constexpr LocalizedTerm FighterReachedMaxedEntryForFightClub{
    "Screens/Popup/FighterReachedMaxedEntryForFightClub"};
inline constexpr LocalizedTerm FighterReachedMaxedEntryForTeamTournament{
    "Screens/Popup/FighterReachedMaxedEntryForTeamTournament"};
inline constexpr LocalizedTerm FinishUpgradingItem{"Screens/Popup/FinishUpgradingItem"};
inline constexpr LocalizedTerm GetPrivateTournamentFailed{"Screens/Popup/GetPrivateTournamentFailed"};
inline constexpr LocalizedTerm GrandChampionFightTimeup{"Screens/Popup/GrandChampionFightTimeup"};
inline constexpr LocalizedTerm GrandChampionRegistrationTimeup{"Screens/Popup/GrandChampionRegistrationTimeup"};
// The general failure. The two that follow add what to do about it, checking the address or
// resetting the gym.
inline constexpr LocalizedTerm GymLoadingFail{"Screens/Popup/GymLoadingFail"};
inline constexpr LocalizedTerm GymLoadingFailCheckURL{"Screens/Popup/GymLoadingFailCheckURL"};
inline constexpr LocalizedTerm GymLoadingFailResetGym{"Screens/Popup/GymLoadingFailResetGym"};
// VIPUnlockProgressPopupDescription is the same kind of term for VIP; GymUnlockTitle has no such
// partner.
inline constexpr LocalizedTerm GymUnlockProgressPopupDescription{"Screens/Popup/GymUnlockProgressPopupDescription"};
inline constexpr LocalizedTerm GymUnlockTitle{"Screens/Popup/GymUnlockTitle"};
// Items, rings and trainers each have their own term for needing a higher gym.
inline constexpr LocalizedTerm HigherGymForItem{"Screens/Popup/HigherGymForItem"};
inline constexpr LocalizedTerm HigherGymForRings{"Screens/Popup/HigherGymForRings"};
inline constexpr LocalizedTerm HigherGymForTrainer{"Screens/Popup/HigherGymForTrainer"};
// Gym and manager names have their terms in pairs: Change, Invalid and Longer. The names of
// characters are handled in Screens_CharacterCustomization.
inline constexpr LocalizedTerm InvalidGymName{"Screens/Popup/InvalidGymName"};
inline constexpr LocalizedTerm InvalidManagerName{"Screens/Popup/InvalidManagerName"};
inline constexpr LocalizedTerm JoinPrivateTournamentFailed{"Screens/Popup/JoinPrivateTournamentFailed"};
inline constexpr LocalizedTerm LongerGymName{"Screens/Popup/LongerGymName"};
inline constexpr LocalizedTerm LongerManagerName{"Screens/Popup/LongerManagerName"};
inline constexpr LocalizedTerm MaxFightClubTicketsReached{"Screens/Popup/MaxFightClubTicketsReached"};
inline constexpr LocalizedTerm MaxTeamMembersReached{"Screens/Popup/MaxTeamMembersReached"};
inline constexpr LocalizedTerm NotAllocatingAllGymStashResources{"Screens/Popup/NotAllocatingAllGymStashResources"};
inline constexpr LocalizedTerm NotAllowedToClearSkillUnderTraining{"Screens/Popup/NotAllowedToClearSkillUnderTraining"};
// The four rarities of talent points each have a term, and the alphabet places Epic before Rare.
// Don't take the order for a ranking.
inline constexpr LocalizedTerm NotEnoughCommonTalentPoints{"Screens/Popup/NotEnoughCommonTalentPoints"};
inline constexpr LocalizedTerm NotEnoughCredits{"Screens/Popup/NotEnoughCredits"};
// Creating a private tournament has its own term; NotEnoughCredits is the general one.
inline constexpr LocalizedTerm NotEnoughCreditsToCreatePrivateTournament{
    "Screens/Popup/NotEnoughCreditsToCreatePrivateTournament"};
inline constexpr LocalizedTerm NotEnoughEpicTalentPoints{"Screens/Popup/NotEnoughEpicTalentPoints"};
inline constexpr LocalizedTerm NotEnoughFightClubTickets{"Screens/Popup/NotEnoughFightClubTickets"};
inline constexpr LocalizedTerm NotEnoughLegendaryTalentPoints{"Screens/Popup/NotEnoughLegendaryTalentPoints"};
inline constexpr LocalizedTerm NotEnoughManagerPerkPoints{"Screens/Popup/NotEnoughManagerPerkPoints"};
inline constexpr LocalizedTerm NotEnoughRareTalentPoints{"Screens/Popup/NotEnoughRareTalentPoints"};
inline constexpr LocalizedTerm OTPChestPrompt{"Screens/Popup/OTPChestPrompt"};
inline constexpr LocalizedTerm PrivateToPublicTeamWarning{"Screens/Popup/PrivateToPublicTeamWarning"};
inline constexpr LocalizedTerm PrivateTournamentAlreadyStarted{"Screens/Popup/PrivateTournamentAlreadyStarted"};
inline constexpr LocalizedTerm PrivateTournamentInvitationSentSuccessfully{
    "Screens/Popup/PrivateTournamentInvitationSentSuccessfully"};
inline constexpr LocalizedTerm PrivateTournamentIsFull{"Screens/Popup/PrivateTournamentIsFull"};
// The outcomes of a purchase run from here to PurchaseUserCancelled, one term each.
// PurchaseCompleteTitle and PurchaseCompletedWithNoProductShow are the two for success, and they
// differ in Complete and Completed.
inline constexpr LocalizedTerm PurchaseAlreadyOwned{"Screens/Popup/PurchaseAlreadyOwned"};
inline constexpr LocalizedTerm PurchaseCompleteTitle{"Screens/Popup/PurchaseCompleteTitle"};
inline constexpr LocalizedTerm PurchaseCompletedWithNoProductShow{"Screens/Popup/PurchaseCompletedWithNoProductShow"};
inline constexpr LocalizedTerm PurchaseDisablerError{"Screens/Popup/PurchaseDisablerError"};
inline constexpr LocalizedTerm PurchaseErrorNoPayment{"Screens/Popup/PurchaseErrorNoPayment"};
inline constexpr LocalizedTerm PurchaseErrorPending{"Screens/Popup/PurchaseErrorPending"};
inline constexpr LocalizedTerm PurchaseNetworkError{"Screens/Popup/PurchaseNetworkError"};
inline constexpr LocalizedTerm PurchasePaymentDeclined{"Screens/Popup/PurchasePaymentDeclined"};
inline constexpr LocalizedTerm PurchaseProductUnavailable{"Screens/Popup/PurchaseProductUnavailable"};
inline constexpr LocalizedTerm PurchaseTechnicalError{"Screens/Popup/PurchaseTechnicalError"};
inline constexpr LocalizedTerm PurchaseUserCancelled{"Screens/Popup/PurchaseUserCancelled"};
inline constexpr LocalizedTerm QuickMatch{"Screens/Popup/QuickMatch"};
inline constexpr LocalizedTerm RateUs{"Screens/Popup/RateUs"};
inline constexpr LocalizedTerm RematchPrompt{"Screens/Popup/RematchPrompt"};
inline constexpr LocalizedTerm RemovingLockedDiscipline{"Screens/Popup/RemovingLockedDiscipline"};
inline constexpr LocalizedTerm ResetStatsNoteOnResetSkills{"Screens/Popup/ResetStatsNoteOnResetSkills"};
inline constexpr LocalizedTerm SameName{"Screens/Popup/SameName"};
inline constexpr LocalizedTerm SeasonPauseCantPurchase{"Screens/Popup/SeasonPauseCantPurchase"};
inline constexpr LocalizedTerm ShopIsLocked{"Screens/Popup/ShopIsLocked"};
// Resetting has a term to confirm before and one to report after. Assigning has only the report.
inline constexpr LocalizedTerm SkillpointsAssignSucceed{"Screens/Popup/SkillpointsAssignSucceed"};
inline constexpr LocalizedTerm SkillpointsResetConfirm{"Screens/Popup/SkillpointsResetConfirm"};
inline constexpr LocalizedTerm SkillpointsResetSucceed{"Screens/Popup/SkillpointsResetSucceed"};
// Main and Title are constants of this group, since the underscore is in the key. The time left is
// in the separate group Screens_Popup_SpecialDealPopup, so mind where the two colons go.
inline constexpr LocalizedTerm SpecialDealPopup_Main{"Screens/Popup/SpecialDealPopup_Main"};
inline constexpr LocalizedTerm SpecialDealPopup_Title{"Screens/Popup/SpecialDealPopup_Title"};
inline constexpr LocalizedTerm SplitPrivateTournamentRewardMessage{"Screens/Popup/SplitPrivateTournamentRewardMessage"};
inline constexpr LocalizedTerm StartTournamentWithBots{"Screens/Popup/StartTournamentWithBots"};
inline constexpr LocalizedTerm StartingStarterPackRecruit{"Screens/Popup/StartingStarterPackRecruit"};
inline constexpr LocalizedTerm SurveyParticipationCompletion{"Screens/Popup/SurveyParticipationCompletion"};
inline constexpr LocalizedTerm SwappingLockedDiscipline{"Screens/Popup/SwappingLockedDiscipline"};
// A failed save has a general term and one for use within the screen.
inline constexpr LocalizedTerm TacticSavingFailedGeneric{"Screens/Popup/TacticSavingFailedGeneric"};
inline constexpr LocalizedTerm TacticSavingFailedInScreen{"Screens/Popup/TacticSavingFailedInScreen"};
inline constexpr LocalizedTerm TeamVsTeamGamePlanTimeup{"Screens/Popup/TeamVsTeamGamePlanTimeup"};
inline constexpr LocalizedTerm TrainAnotherConfirm{"Screens/Popup/TrainAnotherConfirm"};
inline constexpr LocalizedTerm Training{"Screens/Popup/Training"};
inline constexpr LocalizedTerm UnlockedInChapter{"Screens/Popup/UnlockedInChapter"};
inline constexpr LocalizedTerm UpgradeGymRequried{"Screens/Popup/UpgradeGymRequried"};
inline constexpr LocalizedTerm UserAlreadyJoinedPrivateTournament{"Screens/Popup/UserAlreadyJoinedPrivateTournament"};
inline constexpr LocalizedTerm UserHasNotUnlockedPrivateTournament{"Screens/Popup/UserHasNotUnlockedPrivateTournament"};
inline constexpr LocalizedTerm VIPUnlockProgressPopupDescription{"Screens/Popup/VIPUnlockProgressPopupDescription"};
inline constexpr LocalizedTerm WarningMessageForClearSkillWhileFighterInTVT{
    "Screens/Popup/WarningMessageForClearSkillWhileFighterInTVT"};
inline constexpr LocalizedTerm WarningMessageForTrainFightSkillWhileFighterInTVT{
    "Screens/Popup/WarningMessageForTrainFightSkillWhileFighterInTVT"};
// Going to a world where an account already exists has its own warning, the one after this.
inline constexpr LocalizedTerm WorldSwitchWarning{"Screens/Popup/WorldSwitchWarning"};
inline constexpr LocalizedTerm WorldSwitchWarningToExisting{"Screens/Popup/WorldSwitchWarningToExisting"};
// The common_ terms are the plain answers of a popup. Cancel in Game_Common is a separate key.
inline constexpr LocalizedTerm common_cancel{"Screens/Popup/common_cancel"};
inline constexpr LocalizedTerm common_no{"Screens/Popup/common_no"};
inline constexpr LocalizedTerm common_ok{"Screens/Popup/common_ok"};
inline constexpr LocalizedTerm common_yes{"Screens/Popup/common_yes"};
inline constexpr LocalizedTerm confirm{"Screens/Popup/confirm"};
inline constexpr LocalizedTerm design_changesApply{"Screens/Popup/design_changesApply"};
inline constexpr LocalizedTerm design_discardAndGoToShop{"Screens/Popup/design_discardAndGoToShop"};
inline constexpr LocalizedTerm design_itemInTraining{"Screens/Popup/design_itemInTraining"};
inline constexpr LocalizedTerm design_itemUpgrading{"Screens/Popup/design_itemUpgrading"};
inline constexpr LocalizedTerm design_moveToInventory{"Screens/Popup/design_moveToInventory"};
inline constexpr LocalizedTerm erase_local_data_confim{"Screens/Popup/erase_local_data_confim"};
inline constexpr LocalizedTerm fight_lookingForOpponents{"Screens/Popup/fight_lookingForOpponents"};
// Two prefixes are in use, fighter_ and fighters_. Asking to recruit is under the first, and the
// report that it worked is under the second, as fighters_recruitSucceed.
inline constexpr LocalizedTerm fighter_recruitConfirm{"Screens/Popup/fighter_recruitConfirm"};
inline constexpr LocalizedTerm fighter_skillsConfim{"Screens/Popup/fighter_skillsConfim"};
inline constexpr LocalizedTerm fighters_occupiedFightClub{"Screens/Popup/fighters_occupiedFightClub"};
inline constexpr LocalizedTerm fighters_occupiedTraining{"Screens/Popup/fighters_occupiedTraining"};
inline constexpr LocalizedTerm fighters_occupiedTrainingLevelingup{"Screens/Popup/fighters_occupiedTrainingLevelingup"};
inline constexpr LocalizedTerm fighters_recruitSucceed{"Screens/Popup/fighters_recruitSucceed"};
inline constexpr LocalizedTerm fighters_removeConfirm{"Screens/Popup/fighters_removeConfirm"};
inline constexpr LocalizedTerm fighters_removed{"Screens/Popup/fighters_removed"};
inline constexpr LocalizedTerm friends_declined{"Screens/Popup/friends_declined"};
inline constexpr LocalizedTerm friends_fightersArePrivate{"Screens/Popup/friends_fightersArePrivate"};
inline constexpr LocalizedTerm friends_noFighters{"Screens/Popup/friends_noFighters"};
inline constexpr LocalizedTerm friends_remove{"Screens/Popup/friends_remove"};
inline constexpr LocalizedTerm friends_requestSent{"Screens/Popup/friends_requestSent"};
// A permanent ban has its own term, so this one is for the other case.
inline constexpr LocalizedTerm game_accountBanned{"Screens/Popup/game_accountBanned"};
inline constexpr LocalizedTerm game_accountBannedPermanentaly{"Screens/Popup/game_accountBannedPermanentaly"};
inline constexpr LocalizedTerm game_error{"Screens/Popup/game_error"};
// The variant with the retry is a whole term of its own.
inline constexpr LocalizedTerm game_errorRetry{"Screens/Popup/game_errorRetry"};
inline constexpr LocalizedTerm game_fbConnectFail{"Screens/Popup/game_fbConnectFail"};
inline constexpr LocalizedTerm game_loading{"Screens/Popup/game_loading"};
inline constexpr LocalizedTerm game_logoutError{"Screens/Popup/game_logoutError"};
inline constexpr LocalizedTerm game_noMatchKeyphrase{"Screens/Popup/game_noMatchKeyphrase"};
inline constexpr LocalizedTerm game_quit{"Screens/Popup/game_quit"};
inline constexpr LocalizedTerm game_reloadConfirm{"Screens/Popup/game_reloadConfirm"};
inline constexpr LocalizedTerm game_versionOutdated{"Screens/Popup/game_versionOutdated"};
inline constexpr LocalizedTerm givesYou{"Screens/Popup/givesYou"};
// The next term gives an upgrading item as the reason; this one gives none.
inline constexpr LocalizedTerm gym_cantSwitch{"Screens/Popup/gym_cantSwitch"};
inline constexpr LocalizedTerm gym_cantSwitchBecOfUpgradingItem{"Screens/Popup/gym_cantSwitchBecOfUpgradingItem"};
inline constexpr LocalizedTerm gym_changeSucceed{"Screens/Popup/gym_changeSucceed"};
// An underscore sorts after capitals and before small letters, so the item_ terms stand between
// itemBlockedEntrance and itemsBlocked.
inline constexpr LocalizedTerm itemBlockedEntrance{"Screens/Popup/itemBlockedEntrance"};
// An item can be in use for an upgrade, a quest or training, with one term each.
inline constexpr LocalizedTerm item_UpgradingUsing{"Screens/Popup/item_UpgradingUsing"};
inline constexpr LocalizedTerm item_questUsing{"Screens/Popup/item_questUsing"};
inline constexpr LocalizedTerm item_saveFail{"Screens/Popup/item_saveFail"};
inline constexpr LocalizedTerm item_trainingUsing{"Screens/Popup/item_trainingUsing"};
inline constexpr LocalizedTerm item_used{"Screens/Popup/item_used"};
inline constexpr LocalizedTerm itemsBlocked{"Screens/Popup/itemsBlocked"};
inline constexpr LocalizedTerm lowStorage{"Screens/Popup/lowStorage"};
inline constexpr LocalizedTerm needToRestart{"Screens/Popup/needToRestart"};
inline constexpr LocalizedTerm pathBlocked{"Screens/Popup/pathBlocked"};
inline constexpr LocalizedTerm purchase_confirm{"Screens/Popup/purchase_confirm"};
inline constexpr LocalizedTerm purchase_sellConfirm{"Screens/Popup/purchase_sellConfirm"};
inline constexpr LocalizedTerm purchase_sold{"Screens/Popup/purchase_sold"};
// Hiring a trainer is here as purchase_trainerConfirm and purchase_trainerSucceed. Selling one is
// under sellTrainerConfirm and sellTrainerSuccess, with another ending.
inline constexpr LocalizedTerm purchase_trainerConfirm{"Screens/Popup/purchase_trainerConfirm"};
inline constexpr LocalizedTerm purchase_trainerSucceed{"Screens/Popup/purchase_trainerSucceed"};
inline constexpr LocalizedTerm roaster_full{"Screens/Popup/roaster_full"};
inline constexpr LocalizedTerm secureWord{"Screens/Popup/secureWord"};
inline constexpr LocalizedTerm sellTrainerConfirm{"Screens/Popup/sellTrainerConfirm"};
inline constexpr LocalizedTerm sellTrainerSuccess{"Screens/Popup/sellTrainerSuccess"};
inline constexpr LocalizedTerm welcome_chooseGymName{"Screens/Popup/welcome_chooseGymName"};
inline constexpr LocalizedTerm welcome_chooseManager{"Screens/Popup/welcome_chooseManager"};
}

namespace Screens_Popup_AdPerksPopup {
inline constexpr LocalizedTerm Bonus{"Screens/Popup/AdPerksPopup/Bonus"};
inline constexpr LocalizedTerm PerksExpireIn{"Screens/Popup/AdPerksPopup/PerksExpireIn"};
inline constexpr LocalizedTerm Progress{"Screens/Popup/AdPerksPopup/Progress"};
}

namespace Screens_Popup_AdPopup {
// The last advert and the ordinary one have separate lines of small text.
inline constexpr LocalizedTerm AdLastSubText{"Screens/Popup/AdPopup/AdLastSubText"};
inline constexpr LocalizedTerm AdStandardSubText{"Screens/Popup/AdPopup/AdStandardSubText"};
inline constexpr LocalizedTerm CurrencyPreAdMainText{"Screens/Popup/AdPopup/CurrencyPreAdMainText"};
}

namespace Screens_Popup_AdRewardPopup {
inline constexpr LocalizedTerm AsAThankYou{"Screens/Popup/AdRewardPopup/AsAThankYou"};
}

namespace Screens_Popup_AdsRemovalPackage {
inline constexpr LocalizedTerm TimerText{"Screens/Popup/AdsRemovalPackage/TimerText"};
}

namespace Screens_Popup_BonusFighter {
inline constexpr LocalizedTerm DescriptionAfterBoughtOTP{"Screens/Popup/BonusFighter/DescriptionAfterBoughtOTP"};
// The description is split into two terms that belong together. The one after the purchase, above,
// is whole.
inline constexpr LocalizedTerm DescriptionPartOne{"Screens/Popup/BonusFighter/DescriptionPartOne"};
inline constexpr LocalizedTerm DescriptionPartTwo{"Screens/Popup/BonusFighter/DescriptionPartTwo"};
inline constexpr LocalizedTerm OfferExpiresIn{"Screens/Popup/BonusFighter/OfferExpiresIn"};
inline constexpr LocalizedTerm VisitStore{"Screens/Popup/BonusFighter/VisitStore"};
inline constexpr LocalizedTerm WeightclassGenderFormatting{"Screens/Popup/BonusFighter/WeightclassGenderFormatting"};
}

namespace Screens_Popup_BundleContentPopup {
inline constexpr LocalizedTerm ClaimingFreeDealGrants{"Screens/Popup/BundleContentPopup/ClaimingFreeDealGrants"};
}

namespace Screens_Popup_BuyFocusPoint {
inline constexpr LocalizedTerm ConfirmBuyingFocusPoint{"Screens/Popup/BuyFocusPoint/ConfirmBuyingFocusPoint"};
inline constexpr LocalizedTerm MaxFocusPointsPurchasedReached{
    "Screens/Popup/BuyFocusPoint/MaxFocusPointsPurchasedReached"};
}

namespace Screens_Popup_CardDetailsPopup {
inline constexpr LocalizedTerm AvailableFor{"Screens/Popup/CardDetailsPopup/AvailableFor"};
inline constexpr LocalizedTerm DisciplineTitle{"Screens/Popup/CardDetailsPopup/DisciplineTitle"};
}

namespace Screens_Popup_CurrencyInfoPopup {
inline constexpr LocalizedTerm GetMore{"Screens/Popup/CurrencyInfoPopup/GetMore"};
inline constexpr LocalizedTerm LearnMore{"Screens/Popup/CurrencyInfoPopup/LearnMore"};
}

namespace Screens_Popup_CurrencyInfoTip {
// Not each rarity has a term for both kinds of points: disciplines have Common, Epic and
// Legendary, talents have Common and Rare. Code that goes from a rarity to a tip has to allow for
// the gaps.
inline constexpr LocalizedTerm BoostTokens{"Screens/Popup/CurrencyInfoTip/BoostTokens"};
inline constexpr LocalizedTerm CampainTokens{"Screens/Popup/CurrencyInfoTip/CampainTokens"};
// Cash and Credits are also in Game_Common in small letters. Those are other keys, with texts of
// their own.
inline constexpr LocalizedTerm Cash{"Screens/Popup/CurrencyInfoTip/Cash"};
inline constexpr LocalizedTerm CommonDisciplinePoints{"Screens/Popup/CurrencyInfoTip/CommonDisciplinePoints"};
inline constexpr LocalizedTerm CommonTalentPoints{"Screens/Popup/CurrencyInfoTip/CommonTalentPoints"};
inline constexpr LocalizedTerm Credits{"Screens/Popup/CurrencyInfoTip/Credits"};
inline constexpr LocalizedTerm EpicDisciplinePoints{"Screens/Popup/CurrencyInfoTip/EpicDisciplinePoints"};
inline constexpr LocalizedTerm FighClub{"Screens/Popup/CurrencyInfoTip/FighClub"};
inline constexpr LocalizedTerm FocusPoints{"Screens/Popup/CurrencyInfoTip/FocusPoints"};
inline constexpr LocalizedTerm GladiatorCoin{"Screens/Popup/CurrencyInfoTip/GladiatorCoin"};
inline constexpr LocalizedTerm GladiatorToken{"Screens/Popup/CurrencyInfoTip/GladiatorToken"};
inline constexpr LocalizedTerm KnowledgeScrolls{"Screens/Popup/CurrencyInfoTip/KnowledgeScrolls"};
inline constexpr LocalizedTerm LegendaryDisciplinePoints{"Screens/Popup/CurrencyInfoTip/LegendaryDisciplinePoints"};
inline constexpr LocalizedTerm LegendaryScrolls{"Screens/Popup/CurrencyInfoTip/LegendaryScrolls"};
inline constexpr LocalizedTerm ManagerPerkPoints{"Screens/Popup/CurrencyInfoTip/ManagerPerkPoints"};
inline constexpr LocalizedTerm Prestige{"Screens/Popup/CurrencyInfoTip/Prestige"};
inline constexpr LocalizedTerm RareTalentPoints{"Screens/Popup/CurrencyInfoTip/RareTalentPoints"};
inline constexpr LocalizedTerm RerollTokens{"Screens/Popup/CurrencyInfoTip/RerollTokens"};
inline constexpr LocalizedTerm StaminaBoosters{"Screens/Popup/CurrencyInfoTip/StaminaBoosters"};
inline constexpr LocalizedTerm VipPoints{"Screens/Popup/CurrencyInfoTip/VipPoints"};
}

namespace Screens_Popup_DailyGiftPopup {
// Screens_StaminaRefillPopup has a LeftToday too. The recruit popup says AdsLeftToday and the
// fight pass PointBuysLeftToday.
inline constexpr LocalizedTerm LeftToday{"Screens/Popup/DailyGiftPopup/LeftToday"};
inline constexpr LocalizedTerm WatchAndEarn{"Screens/Popup/DailyGiftPopup/WatchAndEarn"};
}

namespace Screens_Popup_DeleteAccount {
// What happens after the attempt, for better or worse. The refusal beforehand is CantDeleteAccount
// in Screens_Popup.
inline constexpr LocalizedTerm DeleteFailed{"Screens/Popup/DeleteAccount/DeleteFailed"};
inline constexpr LocalizedTerm DeleteSuccessful{"Screens/Popup/DeleteAccount/DeleteSuccessful"};
}

namespace Screens_Popup_DirectMessagingPopup {
inline constexpr LocalizedTerm Header{"Screens/Popup/DirectMessagingPopup/Header"};
}

namespace Screens_Popup_Disciplines {
// Two requirements again, level and chapter. This group has the chapter and the combination, but
// no term for the level alone.
inline constexpr LocalizedTerm DisciplineSlotRequirementChapter{
    "Screens/Popup/Disciplines/DisciplineSlotRequirementChapter"};
inline constexpr LocalizedTerm DisciplineSlotRequirementLevelAndChapter{
    "Screens/Popup/Disciplines/DisciplineSlotRequirementLevelAndChapter"};
// Equipping what another fighter wears has two warnings, with and without dormancy. Replacing and
// unequipping have only the dormant one.
inline constexpr LocalizedTerm EquipEquippedByOtherFighterDormantWarning{
    "Screens/Popup/Disciplines/EquipEquippedByOtherFighterDormantWarning"};
inline constexpr LocalizedTerm EquipEquippedByOtherFighterWarning{
    "Screens/Popup/Disciplines/EquipEquippedByOtherFighterWarning"};
inline constexpr LocalizedTerm ReplaceDormantWarning{"Screens/Popup/Disciplines/ReplaceDormantWarning"};
inline constexpr LocalizedTerm UnequipDormantWarning{"Screens/Popup/Disciplines/UnequipDormantWarning"};
}

namespace Screens_Popup_ExceedingTicketsPopup {
inline constexpr LocalizedTerm Disclaimer{"Screens/Popup/ExceedingTicketsPopup/Disclaimer"};
}

namespace Screens_Popup_FightClubEventPopup {
inline constexpr LocalizedTerm BuyEventTicketDescription{"Screens/Popup/FightClubEventPopup/BuyEventTicketDescription"};
inline constexpr LocalizedTerm ConfirmBuyingTicket{"Screens/Popup/FightClubEventPopup/ConfirmBuyingTicket"};
// Screens_GameEventsDetails has its own EventExpires.
inline constexpr LocalizedTerm EventExpires{"Screens/Popup/FightClubEventPopup/EventExpires"};
inline constexpr LocalizedTerm NoPurchasesLeft{"Screens/Popup/FightClubEventPopup/NoPurchasesLeft"};
inline constexpr LocalizedTerm TicketsBought{"Screens/Popup/FightClubEventPopup/TicketsBought"};
inline constexpr LocalizedTerm YouNeedToBuyFightClubEventTickets{
    "Screens/Popup/FightClubEventPopup/YouNeedToBuyFightClubEventTickets"};
}

namespace Screens_Popup_FightLossImprovment {
inline constexpr LocalizedTerm ManagerTip{"Screens/Popup/FightLossImprovment/ManagerTip"};
}

namespace Screens_Popup_FinishTraining {
inline constexpr LocalizedTerm FastForward{"Screens/Popup/FinishTraining/FastForward"};
inline constexpr LocalizedTerm TimeRemaining{"Screens/Popup/FinishTraining/TimeRemaining"};
inline constexpr LocalizedTerm TrainingsQueued{"Screens/Popup/FinishTraining/TrainingsQueued"};
}

namespace Screens_Popup_GameEventCenter {
inline constexpr LocalizedTerm CannotEnterFightClubEvent{"Screens/Popup/GameEventCenter/CannotEnterFightClubEvent"};
// The general refusal beside those for the fight club and team events.
inline constexpr LocalizedTerm CannotEnterGeneric{"Screens/Popup/GameEventCenter/CannotEnterGeneric"};
inline constexpr LocalizedTerm CannotEnterTeamEvent{"Screens/Popup/GameEventCenter/CannotEnterTeamEvent"};
}

namespace Screens_Popup_GameEventLeaderboard {
inline constexpr LocalizedTerm Leaderboard{"Screens/Popup/GameEventLeaderboard/Leaderboard"};
inline constexpr LocalizedTerm Rewards{"Screens/Popup/GameEventLeaderboard/Rewards"};
}

namespace Screens_Popup_GcWinners {
inline constexpr LocalizedTerm BeltCount{"Screens/Popup/GcWinners/BeltCount"};
inline constexpr LocalizedTerm Title{"Screens/Popup/GcWinners/Title"};
}

namespace Screens_Popup_GenericCurrencyBuyPopup {
inline constexpr LocalizedTerm Available{"Screens/Popup/GenericCurrencyBuyPopup/Available"};
inline constexpr LocalizedTerm CurrencyFormatting{"Screens/Popup/GenericCurrencyBuyPopup/CurrencyFormatting"};
}

namespace Screens_Popup_GymItemUpgradePopup {
inline constexpr LocalizedTerm FloorSpace{"Screens/Popup/GymItemUpgradePopup/FloorSpace"};
inline constexpr LocalizedTerm FromToTier{"Screens/Popup/GymItemUpgradePopup/FromToTier"};
inline constexpr LocalizedTerm MaxTrainableSkillpoints{"Screens/Popup/GymItemUpgradePopup/MaxTrainableSkillpoints"};
inline constexpr LocalizedTerm NewPrestigeGain{"Screens/Popup/GymItemUpgradePopup/NewPrestigeGain"};
inline constexpr LocalizedTerm RemoveGymItemAfterUpgrade{"Screens/Popup/GymItemUpgradePopup/RemoveGymItemAfterUpgrade"};
inline constexpr LocalizedTerm TrainingTimeReduction{"Screens/Popup/GymItemUpgradePopup/TrainingTimeReduction"};
inline constexpr LocalizedTerm UpgradedGenerationPower{"Screens/Popup/GymItemUpgradePopup/UpgradedGenerationPower"};
inline constexpr LocalizedTerm UpgradedMaxPrestigeCap{"Screens/Popup/GymItemUpgradePopup/UpgradedMaxPrestigeCap"};
inline constexpr LocalizedTerm UpgradedPrestigeGeneration{
    "Screens/Popup/GymItemUpgradePopup/UpgradedPrestigeGeneration"};
}

namespace Screens_Popup_GymStashPopup {
inline constexpr LocalizedTerm FullIn{"Screens/Popup/GymStashPopup/FullIn"};
inline constexpr LocalizedTerm StashIsFull{"Screens/Popup/GymStashPopup/StashIsFull"};
inline constexpr LocalizedTerm StashLockInfo{"Screens/Popup/GymStashPopup/StashLockInfo"};
}

namespace Screens_Popup_GymStashSetting {
// The text below the slider; Screens_Popup_ExceedingTicketsPopup has a Disclaimer as well.
inline constexpr LocalizedTerm Disclaimer{"Screens/Popup/GymStashSetting/Disclaimer"};
inline constexpr LocalizedTerm SliderPercentage{"Screens/Popup/GymStashSetting/SliderPercentage"};
inline constexpr LocalizedTerm SliderUnlock{"Screens/Popup/GymStashSetting/SliderUnlock"};
inline constexpr LocalizedTerm SliderYieldValue{"Screens/Popup/GymStashSetting/SliderYieldValue"};
inline constexpr LocalizedTerm WarningChangesWillBeDiscarded{
    "Screens/Popup/GymStashSetting/WarningChangesWillBeDiscarded"};
}

namespace Screens_Popup_GymsUnlockedPopup {
inline constexpr LocalizedTerm ChapterRequired{"Screens/Popup/GymsUnlockedPopup/ChapterRequired"};
}

namespace Screens_Popup_IAPPopup {
// Screens_IAPStore_StarterPack has the same two names, Description and Title, for its own use.
inline constexpr LocalizedTerm Description{"Screens/Popup/IAPPopup/Description"};
inline constexpr LocalizedTerm Title{"Screens/Popup/IAPPopup/Title"};
}

namespace Screens_Popup_JoinGrandChampionDivision {
inline constexpr LocalizedTerm SeasonIsPaused{"Screens/Popup/JoinGrandChampionDivision/SeasonIsPaused"};
}

namespace Screens_Popup_JoinGrandDivisonPopup {
// A different group from Screens_Popup_JoinGrandChampionDivision. This one is about tickets and
// purchases, the other only about a paused season.
inline constexpr LocalizedTerm NoAvailableTickets{"Screens/Popup/JoinGrandDivisonPopup/NoAvailableTickets"};
inline constexpr LocalizedTerm PurchasesAvailable{"Screens/Popup/JoinGrandDivisonPopup/PurchasesAvailable"};
inline constexpr LocalizedTerm PurchasesLeft{"Screens/Popup/JoinGrandDivisonPopup/PurchasesLeft"};
}

namespace Screens_Popup_MainScreen {
inline constexpr LocalizedTerm NoSpaceToSpawnFighters{"Screens/Popup/MainScreen/NoSpaceToSpawnFighters"};
}

namespace Screens_Popup_ManagerJourneyQuestInformationPopup {
inline constexpr LocalizedTerm Achievements{"Screens/Popup/ManagerJourneyQuestInformationPopup/Achievements"};
inline constexpr LocalizedTerm Campaign{"Screens/Popup/ManagerJourneyQuestInformationPopup/Campaign"};
inline constexpr LocalizedTerm FightClub{"Screens/Popup/ManagerJourneyQuestInformationPopup/FightClub"};
inline constexpr LocalizedTerm GetEquipment{"Screens/Popup/ManagerJourneyQuestInformationPopup/GetEquipment"};
}

namespace Screens_Popup_ManagerScoreSummary {
inline constexpr LocalizedTerm BackToSummary{"Screens/Popup/ManagerScoreSummary/BackToSummary"};
inline constexpr LocalizedTerm Explanation{"Screens/Popup/ManagerScoreSummary/Explanation"};
}

namespace Screens_Popup_MangerJourneyPopup {
// These groups begin with MangerJourney, while the one for quest information begins with
// ManagerJourney. Search for both forms.
inline constexpr LocalizedTerm Chapter{"Screens/Popup/MangerJourneyPopup/Chapter"};
inline constexpr LocalizedTerm ChapterInPopup{"Screens/Popup/MangerJourneyPopup/ChapterInPopup"};
inline constexpr LocalizedTerm Fight{"Screens/Popup/MangerJourneyPopup/Fight"};
// Four names in this group end in First: each is about a step that has to come before something
// else.
inline constexpr LocalizedTerm FinishFirstQuestFirst{"Screens/Popup/MangerJourneyPopup/FinishFirstQuestFirst"};
inline constexpr LocalizedTerm FinishRestOfQuestsFirst{"Screens/Popup/MangerJourneyPopup/FinishRestOfQuestsFirst"};
inline constexpr LocalizedTerm Go{"Screens/Popup/MangerJourneyPopup/Go"};
inline constexpr LocalizedTerm MustFightCustomFightsInOrder{
    "Screens/Popup/MangerJourneyPopup/MustFightCustomFightsInOrder"};
inline constexpr LocalizedTerm PlaceItemFirst{"Screens/Popup/MangerJourneyPopup/PlaceItemFirst"};
inline constexpr LocalizedTerm VisitShopFirst{"Screens/Popup/MangerJourneyPopup/VisitShopFirst"};
}

namespace Screens_Popup_MangerJourneyUnlockedPopup {
inline constexpr LocalizedTerm YouUnlockedFeature{"Screens/Popup/MangerJourneyUnlockedPopup/YouUnlockedFeature"};
inline constexpr LocalizedTerm YouUnlockedGymTier{"Screens/Popup/MangerJourneyUnlockedPopup/YouUnlockedGymTier"};
}

namespace Screens_Popup_OTPPackPopup {
// The two keys have a description each, so code selects by which one is meant.
inline constexpr LocalizedTerm FirstKeyDescription{"Screens/Popup/OTPPackPopup/FirstKeyDescription"};
inline constexpr LocalizedTerm SecondKeyDescription{"Screens/Popup/OTPPackPopup/SecondKeyDescription"};
}

namespace Screens_Popup_OnboardingPopup {
inline constexpr LocalizedTerm StepNumber{"Screens/Popup/OnboardingPopup/StepNumber"};
inline constexpr LocalizedTerm Title{"Screens/Popup/OnboardingPopup/Title"};
}

namespace Screens_Popup_PrestigeInfo {
inline constexpr LocalizedTerm MaxPrestigeCapInfo{"Screens/Popup/PrestigeInfo/MaxPrestigeCapInfo"};
}

namespace Screens_Popup_RedeemComeback {
inline constexpr LocalizedTerm FirstPurchaseBody{"Screens/Popup/RedeemComeback/FirstPurchaseBody"};
// The body changes once the first purchase has been claimed, hence two FirstPurchase terms.
inline constexpr LocalizedTerm FirstPurchaseClaimedBody{"Screens/Popup/RedeemComeback/FirstPurchaseClaimedBody"};
inline constexpr LocalizedTerm InactivePayingBody{"Screens/Popup/RedeemComeback/InactivePayingBody"};
}

namespace Screens_Popup_RefreshPromptPopup {
inline constexpr LocalizedTerm Description{"Screens/Popup/RefreshPromptPopup/Description"};
}

namespace Screens_Popup_RefreshRecruitPopup {
inline constexpr LocalizedTerm AdsLeftToday{"Screens/Popup/RefreshRecruitPopup/AdsLeftToday"};
}

namespace Screens_Popup_SpecialDealPRP {
// Special deals are spread over several groups: this one, Screens_Popup_SpecialDealPopup,
// Screens_Popup_SpecialDeals and Screens_IAPStore_SpecialDeals.
inline constexpr LocalizedTerm DealClaimed{"Screens/Popup/SpecialDealPRP/DealClaimed"};
}

namespace Screens_Popup_SpecialDealPopup {
inline constexpr LocalizedTerm TimeLeft{"Screens/Popup/SpecialDealPopup/TimeLeft"};
}

namespace Screens_Popup_SpecialDeals {
inline constexpr LocalizedTerm BundleGetsYou{"Screens/Popup/SpecialDeals/BundleGetsYou"};
}

namespace Screens_Popup_SwitchFightersWeightClassPopup {
// One fighter has a term apart from several. Screens_PrivateTournamentLobbyScreen has another
// FighterCount.
inline constexpr LocalizedTerm FighterCount{"Screens/Popup/SwitchFightersWeightClassPopup/FighterCount"};
inline constexpr LocalizedTerm SingleFighterCount{"Screens/Popup/SwitchFightersWeightClassPopup/SingleFighterCount"};
}

namespace Screens_Popup_Talents {
// Here the chapter, the level and their combination all have a term, unlike the discipline slots,
// where the level alone is missing.
inline constexpr LocalizedTerm TalentSlotRequirementChapter{"Screens/Popup/Talents/TalentSlotRequirementChapter"};
inline constexpr LocalizedTerm TalentSlotRequirementLevel{"Screens/Popup/Talents/TalentSlotRequirementLevel"};
inline constexpr LocalizedTerm TalentSlotRequirementLevelAndChapter{
    "Screens/Popup/Talents/TalentSlotRequirementLevelAndChapter"};
}

namespace Screens_Popup_TeamChallenge {
inline constexpr LocalizedTerm EventWillStartSoon{"Screens/Popup/TeamChallenge/EventWillStartSoon"};
inline constexpr LocalizedTerm FightIsLocked{"Screens/Popup/TeamChallenge/FightIsLocked"};
inline constexpr LocalizedTerm NoMoreAttempts{"Screens/Popup/TeamChallenge/NoMoreAttempts"};
inline constexpr LocalizedTerm TheTeamChallengeFighterHasBeenDefeated{
    "Screens/Popup/TeamChallenge/TheTeamChallengeFighterHasBeenDefeated"};
}

namespace Screens_Popup_TeamContribution {
// Rank is also in Screens_TeamChallengeRewards and Screens_TeamRecordScreen.
inline constexpr LocalizedTerm Rank{"Screens/Popup/TeamContribution/Rank"};
}

namespace Screens_Popup_TeamVsTeamPopupMessages {
inline constexpr LocalizedTerm CurrentTeamVsTeamPhaseEndedMessage{
    "Screens/Popup/TeamVsTeamPopupMessages/CurrentTeamVsTeamPhaseEndedMessage"};
inline constexpr LocalizedTerm LastMatchInTodayMatchup{"Screens/Popup/TeamVsTeamPopupMessages/LastMatchInTodayMatchup"};
}

namespace Screens_Popup_TrainerTipsPopup {
inline constexpr LocalizedTerm TrainerFeedback{"Screens/Popup/TrainerTipsPopup/TrainerFeedback"};
inline constexpr LocalizedTerm TrainerFeedbackCount{"Screens/Popup/TrainerTipsPopup/TrainerFeedbackCount"};
}

namespace Screens_Popup_TvtFaceOff {
inline constexpr LocalizedTerm CannotReplay{"Screens/Popup/TvtFaceOff/CannotReplay"};
}

namespace Screens_Popup_TvtTournamentRewards {
// In the singular, while QuarterFinalists and SemiFinalists are plural. Game_Common has another
// Winner.
inline constexpr LocalizedTerm Finalist{"Screens/Popup/TvtTournamentRewards/Finalist"};
inline constexpr LocalizedTerm QuarterFinalists{"Screens/Popup/TvtTournamentRewards/QuarterFinalists"};
inline constexpr LocalizedTerm SemiFinalists{"Screens/Popup/TvtTournamentRewards/SemiFinalists"};
inline constexpr LocalizedTerm Top{"Screens/Popup/TvtTournamentRewards/Top"};
inline constexpr LocalizedTerm Winner{"Screens/Popup/TvtTournamentRewards/Winner"};
}

namespace Screens_Popup_TvtTournamentsScreen {
inline constexpr LocalizedTerm FailedLoadingBracket{"Screens/Popup/TvtTournamentsScreen/FailedLoadingBracket"};
}

namespace Screens_Popup_VaultRaidPopup {
// Buy and Purchase are two keys, and so are Free and FreeGift. Look at the text before choosing,
// as the names alone don't tell them apart.
inline constexpr LocalizedTerm Buy{"Screens/Popup/VaultRaidPopup/Buy"};
inline constexpr LocalizedTerm Free{"Screens/Popup/VaultRaidPopup/Free"};
inline constexpr LocalizedTerm FreeGift{"Screens/Popup/VaultRaidPopup/FreeGift"};
inline constexpr LocalizedTerm Purchase{"Screens/Popup/VaultRaidPopup/Purchase"};
inline constexpr LocalizedTerm RewardedAd{"Screens/Popup/VaultRaidPopup/RewardedAd"};
inline constexpr LocalizedTerm Title{"Screens/Popup/VaultRaidPopup/Title"};
inline constexpr LocalizedTerm WatchAd{"Screens/Popup/VaultRaidPopup/WatchAd"};
}

namespace Screens_Popup_VipAds {
inline constexpr LocalizedTerm LeftTotal{"Screens/Popup/VipAds/LeftTotal"};
}

namespace Screens_Popups {
// Three groups have nearly the same name: Screens_Popup, Screens_Popups with an s, and
// Screens_popup with a small p at the end of the screens. They are separate, and a term is found
// only in its own.
inline constexpr LocalizedTerm AssignGladiatorDisciplineConfirmation{
    "Screens/Popups/AssignGladiatorDisciplineConfirmation"};
inline constexpr LocalizedTerm GameEventEndedMessage{"Screens/Popups/GameEventEndedMessage"};
}

namespace Screens_Popups_AssignGladiatorDisciplinePopup {
inline constexpr LocalizedTerm ChooseDiscipline{"Screens/Popups/AssignGladiatorDisciplinePopup/ChooseDiscipline"};
// The type already taken has its own notice here; DuplicateDisciplineType in
// Screens_Disciplines_SelectionPopup is another key.
inline constexpr LocalizedTerm TakenDisciplineTypeDisclaimer{
    "Screens/Popups/AssignGladiatorDisciplinePopup/TakenDisciplineTypeDisclaimer"};
}

namespace Screens_Popups_GladiatorEventReward {
inline constexpr LocalizedTerm RewardExpiresIn{"Screens/Popups/GladiatorEventReward/RewardExpiresIn"};
}

namespace Screens_PostFight {
inline constexpr LocalizedTerm BackToArenaLobby{"Screens/PostFight/BackToArenaLobby"};
inline constexpr LocalizedTerm BackToCampaign{"Screens/PostFight/BackToCampaign"};
inline constexpr LocalizedTerm BackToGym{"Screens/PostFight/BackToGym"};
// A legal name thanks to its capital, since return is a keyword. The three BackTo terms name where
// the player goes, and this one does not.
inline constexpr LocalizedTerm Return{"Screens/PostFight/Return"};
}

namespace Screens_PrefightScreens {
inline constexpr LocalizedTerm FightHasAlreadyHappened{"Screens/PrefightScreens/FightHasAlreadyHappened"};
}

namespace Screens_PrivateTournament {
// The screens for private tournaments have four more groups: Create, Invite, Lobby and Overview.
// Only this term is outside them.
inline constexpr LocalizedTerm AnyWeightClass{"Screens/PrivateTournament/AnyWeightClass"};
}

namespace Screens_PrivateTournamentCreateScreen {
inline constexpr LocalizedTerm Duration{"Screens/PrivateTournamentCreateScreen/Duration"};
inline constexpr LocalizedTerm FighterLevel{"Screens/PrivateTournamentCreateScreen/FighterLevel"};
inline constexpr LocalizedTerm NameCharacterLimit{"Screens/PrivateTournamentCreateScreen/NameCharacterLimit"};
// A split reward has its own description, SplitRewardDescription, so the text depends on that
// choice.
inline constexpr LocalizedTerm RewardDescription{"Screens/PrivateTournamentCreateScreen/RewardDescription"};
inline constexpr LocalizedTerm Size{"Screens/PrivateTournamentCreateScreen/Size"};
inline constexpr LocalizedTerm SplitRewardDescription{"Screens/PrivateTournamentCreateScreen/SplitRewardDescription"};
inline constexpr LocalizedTerm Title{"Screens/PrivateTournamentCreateScreen/Title"};
inline constexpr LocalizedTerm TournamentPrizeMaxValue{"Screens/PrivateTournamentCreateScreen/TournamentPrizeMaxValue"};
}

namespace Screens_PrivateTournamentInviteScreen {
// Friends, pending invites and teammates each have a Tab term, an Invite term and one for an empty
// list: TabFriends, InviteFriends and NoFriendsFound, for example. Teammates have one more, for a
// player who has no team. A further tab would need the same three.
inline constexpr LocalizedTerm BulkInviteNoTargets{"Screens/PrivateTournamentInviteScreen/BulkInviteNoTargets"};
inline constexpr LocalizedTerm BulkInviteSuccessTeammatesFollowUp{
    "Screens/PrivateTournamentInviteScreen/BulkInviteSuccessTeammatesFollowUp"};
inline constexpr LocalizedTerm InviteFriends{"Screens/PrivateTournamentInviteScreen/InviteFriends"};
inline constexpr LocalizedTerm InvitePendingInvites{"Screens/PrivateTournamentInviteScreen/InvitePendingInvites"};
inline constexpr LocalizedTerm InviteTeammates{"Screens/PrivateTournamentInviteScreen/InviteTeammates"};
inline constexpr LocalizedTerm JoinedCount{"Screens/PrivateTournamentInviteScreen/JoinedCount"};
inline constexpr LocalizedTerm NoFriendsFound{"Screens/PrivateTournamentInviteScreen/NoFriendsFound"};
inline constexpr LocalizedTerm NoPendingInvites{"Screens/PrivateTournamentInviteScreen/NoPendingInvites"};
inline constexpr LocalizedTerm NoTeammatesToInvite{"Screens/PrivateTournamentInviteScreen/NoTeammatesToInvite"};
inline constexpr LocalizedTerm NotOnTeamForTeammateInvites{
    "Screens/PrivateTournamentInviteScreen/NotOnTeamForTeammateInvites"};
inline constexpr LocalizedTerm PendingInviteUnknownPlayer{
    "Screens/PrivateTournamentInviteScreen/PendingInviteUnknownPlayer"};
inline constexpr LocalizedTerm TabFriends{"Screens/PrivateTournamentInviteScreen/TabFriends"};
inline constexpr LocalizedTerm TabPendingInvites{"Screens/PrivateTournamentInviteScreen/TabPendingInvites"};
inline constexpr LocalizedTerm TabTeammates{"Screens/PrivateTournamentInviteScreen/TabTeammates"};
}

namespace Screens_PrivateTournamentLobbyScreen {
// Three questions before something that takes a fighter or a tournament away: delete the fighter,
// delete the tournament, leave the tournament.
inline constexpr LocalizedTerm ConfirmDeleteFighterMessage{
    "Screens/PrivateTournamentLobbyScreen/ConfirmDeleteFighterMessage"};
inline constexpr LocalizedTerm ConfirmDeletePrivateTournamentMessage{
    "Screens/PrivateTournamentLobbyScreen/ConfirmDeletePrivateTournamentMessage"};
inline constexpr LocalizedTerm ConfirmLeavePrivateTournamentMessage{
    "Screens/PrivateTournamentLobbyScreen/ConfirmLeavePrivateTournamentMessage"};
inline constexpr LocalizedTerm CreatedBy{"Screens/PrivateTournamentLobbyScreen/CreatedBy"};
inline constexpr LocalizedTerm ExpirationDisclaimer{"Screens/PrivateTournamentLobbyScreen/ExpirationDisclaimer"};
inline constexpr LocalizedTerm FighterCount{"Screens/PrivateTournamentLobbyScreen/FighterCount"};
inline constexpr LocalizedTerm HowToStartTournament{"Screens/PrivateTournamentLobbyScreen/HowToStartTournament"};
inline constexpr LocalizedTerm Join{"Screens/PrivateTournamentLobbyScreen/Join"};
inline constexpr LocalizedTerm JoinedFighter{"Screens/PrivateTournamentLobbyScreen/JoinedFighter"};
inline constexpr LocalizedTerm Leave{"Screens/PrivateTournamentLobbyScreen/Leave"};
inline constexpr LocalizedTerm Title{"Screens/PrivateTournamentLobbyScreen/Title"};
inline constexpr LocalizedTerm YourFighterHasBeenRemoved{
    "Screens/PrivateTournamentLobbyScreen/YourFighterHasBeenRemoved"};
}

namespace Screens_PrivateTournamentOverviewScreen {
inline constexpr LocalizedTerm Finished{"Screens/PrivateTournamentOverviewScreen/Finished"};
inline constexpr LocalizedTerm NeedToClaimChapter{"Screens/PrivateTournamentOverviewScreen/NeedToClaimChapter"};
inline constexpr LocalizedTerm NoTournamentInThisTypeOfFilter{
    "Screens/PrivateTournamentOverviewScreen/NoTournamentInThisTypeOfFilter"};
// An empty list has two terms: nothing joined so far, and nothing of the type that the filter asks
// for.
inline constexpr LocalizedTerm NoTournamentJoindYet{"Screens/PrivateTournamentOverviewScreen/NoTournamentJoindYet"};
// NotStarted and NotStartedYet are two keys in the same group, and one does not stand in for the
// other.
inline constexpr LocalizedTerm NotStarted{"Screens/PrivateTournamentOverviewScreen/NotStarted"};
inline constexpr LocalizedTerm NotStartedYet{"Screens/PrivateTournamentOverviewScreen/NotStartedYet"};
inline constexpr LocalizedTerm OnGoing{"Screens/PrivateTournamentOverviewScreen/OnGoing"};
inline constexpr LocalizedTerm Title{"Screens/PrivateTournamentOverviewScreen/Title"};
}

namespace Screens_Recruitment {
inline constexpr LocalizedTerm CantRecruitNotTheLowestPopulatedWeightClass{
    "Screens/Recruitment/CantRecruitNotTheLowestPopulatedWeightClass"};
// With NoFighter and SingleFighter this covers several, none and one. They are spread out by the
// alphabet, so look for all three when changing one.
inline constexpr LocalizedTerm MultipleFighters{"Screens/Recruitment/MultipleFighters"};
inline constexpr LocalizedTerm NoFighter{"Screens/Recruitment/NoFighter"};
inline constexpr LocalizedTerm OtherFightersInWeightclass{"Screens/Recruitment/OtherFightersInWeightclass"};
inline constexpr LocalizedTerm SingleFighter{"Screens/Recruitment/SingleFighter"};
}

namespace Screens_RegistrationScreen {
// For when the registration is over; RegistrationPhaseTimer belongs to the time before.
inline constexpr LocalizedTerm RegistraionEnded{"Screens/RegistrationScreen/RegistraionEnded"};
inline constexpr LocalizedTerm RegistrationPhaseTimer{"Screens/RegistrationScreen/RegistrationPhaseTimer"};
}

namespace Screens_RegistrationScreen_RegistrationElement {
inline constexpr LocalizedTerm Choose{"Screens/RegistrationScreen/RegistrationElement/Choose"};
inline constexpr LocalizedTerm None{"Screens/RegistrationScreen/RegistrationElement/None"};
inline constexpr LocalizedTerm Retract{"Screens/RegistrationScreen/RegistrationElement/Retract"};
}

namespace Screens_Result {
// The judges are sorted by colour name, which says nothing about where they sit.
inline constexpr LocalizedTerm BlueJudge{"Screens/Result/BlueJudge"};
inline constexpr LocalizedTerm PinkJudge{"Screens/Result/PinkJudge"};
inline constexpr LocalizedTerm ScoreFormatting{"Screens/Result/ScoreFormatting"};
inline constexpr LocalizedTerm WhiteJudge{"Screens/Result/WhiteJudge"};
inline constexpr LocalizedTerm YellowJudge{"Screens/Result/YellowJudge"};
}

namespace Screens_Roster {
inline constexpr LocalizedTerm FightersOutOfMax{"Screens/Roster/FightersOutOfMax"};
inline constexpr LocalizedTerm WeightclassAndWeightFormatting{"Screens/Roster/WeightclassAndWeightFormatting"};
}

namespace Screens_SeasonalFightPass {
inline constexpr LocalizedTerm BuyPoints{"Screens/SeasonalFightPass/BuyPoints"};
inline constexpr LocalizedTerm NewSeason{"Screens/SeasonalFightPass/NewSeason"};
inline constexpr LocalizedTerm PointBuysLeftToday{"Screens/SeasonalFightPass/PointBuysLeftToday"};
inline constexpr LocalizedTerm SeasonEndsIn{"Screens/SeasonalFightPass/SeasonEndsIn"};
// The season has a plain form, one with the end, and one with the week. They are separate terms,
// so none is put together from another.
inline constexpr LocalizedTerm SeasonFormatting{"Screens/SeasonalFightPass/SeasonFormatting"};
inline constexpr LocalizedTerm SeasonFormattingWithEnd{"Screens/SeasonalFightPass/SeasonFormattingWithEnd"};
inline constexpr LocalizedTerm SeasonWeekFormatting{"Screens/SeasonalFightPass/SeasonWeekFormatting"};
inline constexpr LocalizedTerm TaskResetDisclaimer{"Screens/SeasonalFightPass/TaskResetDisclaimer"};
inline constexpr LocalizedTerm Title{"Screens/SeasonalFightPass/Title"};
inline constexpr LocalizedTerm UnlockDailyTaskObjective{"Screens/SeasonalFightPass/UnlockDailyTaskObjective"};
inline constexpr LocalizedTerm UnlockObjectiveFormatting{"Screens/SeasonalFightPass/UnlockObjectiveFormatting"};
// The doubled Unlock is in the key too. Its neighbours are for a daily task and for the form of
// the text.
inline constexpr LocalizedTerm UnlockUnlockObjective{"Screens/SeasonalFightPass/UnlockUnlockObjective"};
}

namespace Screens_Settings {
inline constexpr LocalizedTerm GameCenterNotAvailable{"Screens/Settings/GameCenterNotAvailable"};
inline constexpr LocalizedTerm Guest{"Screens/Settings/Guest"};
// Opposite of Synced. GameCenterNotAvailable and authNotAvailable are also two keys, the first for
// Game Center and the second without naming a service.
inline constexpr LocalizedTerm NotSynced{"Screens/Settings/NotSynced"};
inline constexpr LocalizedTerm Synced{"Screens/Settings/Synced"};
inline constexpr LocalizedTerm UserID{"Screens/Settings/UserID"};
inline constexpr LocalizedTerm authNotAvailable{"Screens/Settings/authNotAvailable"};
inline constexpr LocalizedTerm facebook{"Screens/Settings/facebook"};
}

namespace Screens_Settings_LanguageSelection {
// Six languages have a term here. English, for one, has none in this group.
inline constexpr LocalizedTerm Arabic{"Screens/Settings/LanguageSelection/Arabic"};
inline constexpr LocalizedTerm Japanese{"Screens/Settings/LanguageSelection/Japanese"};
inline constexpr LocalizedTerm Korean{"Screens/Settings/LanguageSelection/Korean"};
inline constexpr LocalizedTerm Russian{"Screens/Settings/LanguageSelection/Russian"};
inline constexpr LocalizedTerm SimplifiedChinese{"Screens/Settings/LanguageSelection/SimplifiedChinese"};
inline constexpr LocalizedTerm Thai{"Screens/Settings/LanguageSelection/Thai"};
}

namespace Screens_Shop {
// Only the second part has a constant here; this group has none for a first part.
inline constexpr LocalizedTerm BestValue_SecondPart{"Screens/Shop/BestValue_SecondPart"};
inline constexpr LocalizedTerm DealNotYetUnlocked{"Screens/Shop/DealNotYetUnlocked"};
inline constexpr LocalizedTerm DealUnlocksIn{"Screens/Shop/DealUnlocksIn"};
inline constexpr LocalizedTerm OwnedAmount{"Screens/Shop/OwnedAmount"};
// The gain of a bundle can be given as a percentage or as a multiplier, with a term for each.
// Game_Common has a general ValueMultiplier.
inline constexpr LocalizedTerm SpecialDealBundle_ValueAddedPercentage{
    "Screens/Shop/SpecialDealBundle_ValueAddedPercentage"};
inline constexpr LocalizedTerm SpecialDealBundle_ValueMultiplier{"Screens/Shop/SpecialDealBundle_ValueMultiplier"};
inline constexpr LocalizedTerm TrainingTimeReduction{"Screens/Shop/TrainingTimeReduction"};
}

namespace Screens_Shop_BonusFighterOTPOffer {
// The popup for the same kind of offer uses OfferExpiresIn, in Screens_Popup_BonusFighter.
inline constexpr LocalizedTerm OfferEndsIn{"Screens/Shop/BonusFighterOTPOffer/OfferEndsIn"};
}

namespace Screens_Shop_Facilities {
inline constexpr LocalizedTerm AdRewardsUpTo{"Screens/Shop/Facilities/AdRewardsUpTo"};
inline constexpr LocalizedTerm ChapterNeeded{"Screens/Shop/Facilities/ChapterNeeded"};
inline constexpr LocalizedTerm ItemTierLimitValue{"Screens/Shop/Facilities/ItemTierLimitValue"};
// Locked and Needed go with facilities that can't be used yet, ChapterNeeded with those that wait
// for a chapter.
inline constexpr LocalizedTerm Locked{"Screens/Shop/Facilities/Locked"};
inline constexpr LocalizedTerm Needed{"Screens/Shop/Facilities/Needed"};
inline constexpr LocalizedTerm Prestige{"Screens/Shop/Facilities/Prestige"};
// Keeps its capital for the same reason as the Switch in Game_Common, and is a key apart from it.
inline constexpr LocalizedTerm Switch{"Screens/Shop/Facilities/Switch"};
}

namespace Screens_Shop_Staff {
inline constexpr LocalizedTerm Fire{"Screens/Shop/Staff/Fire"};
}

namespace Screens_SimpleTraining {
// The total is in this group, and the added and current points are in
// Screens_SimpleTrainingScreen.
inline constexpr LocalizedTerm TotalPointsFormatting{"Screens/SimpleTraining/TotalPointsFormatting"};
}

namespace Screens_SimpleTrainingScreen {
// When nothing was added there is a term of its own, NothingAddedFormatting, so code has to check
// for that case.
inline constexpr LocalizedTerm AddedPointsFormatting{"Screens/SimpleTrainingScreen/AddedPointsFormatting"};
inline constexpr LocalizedTerm CurrentPointsFormatting{"Screens/SimpleTrainingScreen/CurrentPointsFormatting"};
inline constexpr LocalizedTerm NothingAddedFormatting{"Screens/SimpleTrainingScreen/NothingAddedFormatting"};
}

namespace Screens_Skills {
inline constexpr LocalizedTerm BaseStatsLock{"Screens/Skills/BaseStatsLock"};
inline constexpr LocalizedTerm NoSkillsAssigned{"Screens/Skills/NoSkillsAssigned"};
inline constexpr LocalizedTerm Total{"Screens/Skills/Total"};
}

namespace Screens_SkillsExplanation {
// Skill and Stat differ by a few letters and have separate terms here. The disclaimer on defensive
// skills is in Screens_SkillsExplanationPopup.
inline constexpr LocalizedTerm SelectASkill{"Screens/SkillsExplanation/SelectASkill"};
inline constexpr LocalizedTerm SelectAStat{"Screens/SkillsExplanation/SelectAStat"};
}

namespace Screens_SkillsExplanationPopup {
inline constexpr LocalizedTerm DefensiveSkillDisclaimer{"Screens/SkillsExplanationPopup/DefensiveSkillDisclaimer"};
}

namespace Screens_Sparring_FriendlyFight {
inline constexpr LocalizedTerm SetPrivateFightersDescription{
    "Screens/Sparring/FriendlyFight/SetPrivateFightersDescription"};
}

namespace Screens_Splash {
// The names of this group are in small letters with underscores, apart from the capital in
// loading_gymScene.
inline constexpr LocalizedTerm checking_bundles{"Screens/Splash/checking_bundles"};
inline constexpr LocalizedTerm loading_gamedata{"Screens/Splash/loading_gamedata"};
inline constexpr LocalizedTerm loading_gymScene{"Screens/Splash/loading_gymScene"};
inline constexpr LocalizedTerm loading_user{"Screens/Splash/loading_user"};
inline constexpr LocalizedTerm loginning{"Screens/Splash/loginning"};
inline constexpr LocalizedTerm prepearing_gym{"Screens/Splash/prepearing_gym"};
inline constexpr LocalizedTerm splash_tip{"Screens/Splash/splash_tip"};
}

namespace Screens_StaminaRefillPopup {
inline constexpr LocalizedTerm LeftToday{"Screens/StaminaRefillPopup/LeftToday"};
}

namespace Screens_TVTFighterInfo {
// Team matches are written in several ways: TVT in these groups, Tvt in Screens_Popup_TvtFaceOff,
// TvT in terms such as CantEquipTalentLockedInTvT, and TeamVsTeam in full. A search without regard
// to case finds the first three at once.
inline constexpr LocalizedTerm TweakFighter{"Screens/TVTFighterInfo/TweakFighter"};
inline constexpr LocalizedTerm ViewMentalTraining{"Screens/TVTFighterInfo/ViewMentalTraining"};
}

namespace Screens_TVTResultScreen {
// Without the s that NextFightStartsIn has in Screens_TVTVersusScreen.
inline constexpr LocalizedTerm NextFightStartIn{"Screens/TVTResultScreen/NextFightStartIn"};
inline constexpr LocalizedTerm NextFightWeightClass{"Screens/TVTResultScreen/NextFightWeightClass"};
}

namespace Screens_TVTRosterOverviewScreen {
inline constexpr LocalizedTerm Title{"Screens/TVTRosterOverviewScreen/Title"};
}

namespace Screens_TVTTournament {
inline constexpr LocalizedTerm AutomaticWin{"Screens/TVTTournament/AutomaticWin"};
}

namespace Screens_TVTVersusScreen {
inline constexpr LocalizedTerm FightStartsIn{"Screens/TVTVersusScreen/FightStartsIn"};
inline constexpr LocalizedTerm NextFightStartsIn{"Screens/TVTVersusScreen/NextFightStartsIn"};
inline constexpr LocalizedTerm WeightClassFight{"Screens/TVTVersusScreen/WeightClassFight"};
}

namespace Screens_Tactics {
inline constexpr LocalizedTerm ConfirmReadyCheckCheckbox{"Screens/Tactics/ConfirmReadyCheckCheckbox"};
inline constexpr LocalizedTerm ConfirmReadyCheckMessage{"Screens/Tactics/ConfirmReadyCheckMessage"};
inline constexpr LocalizedTerm PageCounter{"Screens/Tactics/PageCounter"};
}

namespace Screens_TalentsCategoryScreen {
inline constexpr LocalizedTerm TalentCategorySlot{"Screens/TalentsCategoryScreen/TalentCategorySlot"};
inline constexpr LocalizedTerm TapToAssign{"Screens/TalentsCategoryScreen/TapToAssign"};
inline constexpr LocalizedTerm TapToUnlock{"Screens/TalentsCategoryScreen/TapToUnlock"};
inline constexpr LocalizedTerm UnlockAtLevel{"Screens/TalentsCategoryScreen/UnlockAtLevel"};
}

namespace Screens_TalentsUnlockScreenScreen {
// Screen stands twice in the name of this group because it does so in the key. As with
// disciplines, one talent and several have separate terms.
inline constexpr LocalizedTerm NewTalentUnlocked{"Screens/TalentsUnlockScreenScreen/NewTalentUnlocked"};
inline constexpr LocalizedTerm NewTalentsUnlocked{"Screens/TalentsUnlockScreenScreen/NewTalentsUnlocked"};
inline constexpr LocalizedTerm TapToReveal{"Screens/TalentsUnlockScreenScreen/TapToReveal"};
}

namespace Screens_TeamChallenge {
// Team challenges are spread over Screens_TeamChallenge, the groups that add ResultScreen, Rewards
// and Screen, and Screens_Popup_TeamChallenge.
inline constexpr LocalizedTerm AttemptsLeft{"Screens/TeamChallenge/AttemptsLeft"};
}

namespace Screens_TeamChallengeResultScreen {
inline constexpr LocalizedTerm StatFormatting{"Screens/TeamChallengeResultScreen/StatFormatting"};
}

namespace Screens_TeamChallengeRewards {
inline constexpr LocalizedTerm BotWeight{"Screens/TeamChallengeRewards/BotWeight"};
inline constexpr LocalizedTerm CannotClamied{"Screens/TeamChallengeRewards/CannotClamied"};
// Claim is what can still be done and Claimed is what has been done; the third state in this group
// is CannotClamied.
inline constexpr LocalizedTerm Claim{"Screens/TeamChallengeRewards/Claim"};
inline constexpr LocalizedTerm Claimed{"Screens/TeamChallengeRewards/Claimed"};
inline constexpr LocalizedTerm ExpiresIn{"Screens/TeamChallengeRewards/ExpiresIn"};
inline constexpr LocalizedTerm Rank{"Screens/TeamChallengeRewards/Rank"};
inline constexpr LocalizedTerm RemovedMember{"Screens/TeamChallengeRewards/RemovedMember"};
inline constexpr LocalizedTerm StageAndDiscipline{"Screens/TeamChallengeRewards/StageAndDiscipline"};
inline constexpr LocalizedTerm Title{"Screens/TeamChallengeRewards/Title"};
}

namespace Screens_TeamChallengeScreen {
inline constexpr LocalizedTerm Defeated{"Screens/TeamChallengeScreen/Defeated"};
inline constexpr LocalizedTerm Health{"Screens/TeamChallengeScreen/Health"};
inline constexpr LocalizedTerm Progress{"Screens/TeamChallengeScreen/Progress"};
inline constexpr LocalizedTerm Refreshing{"Screens/TeamChallengeScreen/Refreshing"};
inline constexpr LocalizedTerm Rewards{"Screens/TeamChallengeScreen/Rewards"};
inline constexpr LocalizedTerm Stage{"Screens/TeamChallengeScreen/Stage"};
}

namespace Screens_TeamInfo {
inline constexpr LocalizedTerm AlreadyInTeam{"Screens/TeamInfo/AlreadyInTeam"};
inline constexpr LocalizedTerm Applications{"Screens/TeamInfo/Applications"};
// The form with the number is a separate term, so the plain one can be used where the number is
// not known.
inline constexpr LocalizedTerm ApplicationsWithNumber{"Screens/TeamInfo/ApplicationsWithNumber"};
inline constexpr LocalizedTerm Apply{"Screens/TeamInfo/Apply"};
inline constexpr LocalizedTerm Avaliable{"Screens/TeamInfo/Avaliable"};
inline constexpr LocalizedTerm CannotJoinMsg{"Screens/TeamInfo/CannotJoinMsg"};
inline constexpr LocalizedTerm CannotLeave{"Screens/TeamInfo/CannotLeave"};
inline constexpr LocalizedTerm Demote{"Screens/TeamInfo/Demote"};
inline constexpr LocalizedTerm DemoteMember{"Screens/TeamInfo/DemoteMember"};
inline constexpr LocalizedTerm LeaderLeaveTeam{"Screens/TeamInfo/LeaderLeaveTeam"};
inline constexpr LocalizedTerm LeaderOptionsTitle{"Screens/TeamInfo/LeaderOptionsTitle"};
// Leaving the team and removing a member each have two of these warnings, for the only fighter and
// for the only accepted fighter. The names vary: RemoveMember goes with the accepted one,
// RemoveTeamMember with the other.
inline constexpr LocalizedTerm LeaveTeamHisFighterIsTheOnlyOneAcceptedInTvt{
    "Screens/TeamInfo/LeaveTeamHisFighterIsTheOnlyOneAcceptedInTvt"};
inline constexpr LocalizedTerm LeaveTeamHisFighterIsTheOnlyOneInTvt{
    "Screens/TeamInfo/LeaveTeamHisFighterIsTheOnlyOneInTvt"};
inline constexpr LocalizedTerm LeaveTeamMessage{"Screens/TeamInfo/LeaveTeamMessage"};
inline constexpr LocalizedTerm MaxNoVeteransReached{"Screens/TeamInfo/MaxNoVeteransReached"};
inline constexpr LocalizedTerm MemberAmount{"Screens/TeamInfo/MemberAmount"};
// Could not be written in small letters, as private is a keyword.
inline constexpr LocalizedTerm Private{"Screens/TeamInfo/Private"};
// Promote, Demote and Remove alone are short terms. Those with a rank or Member after them are
// separate texts, and PromoteVeteran even has a second one, PromoteVeteranMessage.
inline constexpr LocalizedTerm Promote{"Screens/TeamInfo/Promote"};
inline constexpr LocalizedTerm PromoteLeader{"Screens/TeamInfo/PromoteLeader"};
inline constexpr LocalizedTerm PromoteMember{"Screens/TeamInfo/PromoteMember"};
inline constexpr LocalizedTerm PromoteVeteran{"Screens/TeamInfo/PromoteVeteran"};
inline constexpr LocalizedTerm PromoteVeteranMessage{"Screens/TeamInfo/PromoteVeteranMessage"};
inline constexpr LocalizedTerm Remove{"Screens/TeamInfo/Remove"};
inline constexpr LocalizedTerm RemoveMemberHisFighterIsTheOnlyOneAcceptedInTvt{
    "Screens/TeamInfo/RemoveMemberHisFighterIsTheOnlyOneAcceptedInTvt"};
inline constexpr LocalizedTerm RemoveTeamMember{"Screens/TeamInfo/RemoveTeamMember"};
inline constexpr LocalizedTerm RemoveTeamMemberHisFighterIsTheOnlyOneInTvt{
    "Screens/TeamInfo/RemoveTeamMemberHisFighterIsTheOnlyOneInTvt"};
inline constexpr LocalizedTerm RepeatSendRequestMsg{"Screens/TeamInfo/RepeatSendRequestMsg"};
// Member and User have separate terms for not being able to leave during a team match; CannotLeave
// above gives no such reason.
inline constexpr LocalizedTerm TVTMemberCannotLeave{"Screens/TeamInfo/TVTMemberCannotLeave"};
inline constexpr LocalizedTerm TVTUserCannotLeave{"Screens/TeamInfo/TVTUserCannotLeave"};
inline constexpr LocalizedTerm TeamChallenge{"Screens/TeamInfo/TeamChallenge"};
inline constexpr LocalizedTerm TeamOpen{"Screens/TeamInfo/TeamOpen"};
inline constexpr LocalizedTerm VeteranOptionsTitle{"Screens/TeamInfo/VeteranOptionsTitle"};
}

namespace Screens_TeamInfo_FriendInviteItem {
inline constexpr LocalizedTerm AlreadyInvited{"Screens/TeamInfo/FriendInviteItem/AlreadyInvited"};
inline constexpr LocalizedTerm AlreadyMember{"Screens/TeamInfo/FriendInviteItem/AlreadyMember"};
}

namespace Screens_TeamInfoScreen {
// Screens_TeamInfoScreen is not Screens_TeamInfo. Only two timers are here.
inline constexpr LocalizedTerm ResetsIn{"Screens/TeamInfoScreen/ResetsIn"};
inline constexpr LocalizedTerm StartsIn{"Screens/TeamInfoScreen/StartsIn"};
}

namespace Screens_TeamMemberInfo {
// The time away is given in days, hours or minutes. There is no term for seconds, so code has to
// decide what a shorter time shows.
inline constexpr LocalizedTerm OfflineForDays{"Screens/TeamMemberInfo/OfflineForDays"};
inline constexpr LocalizedTerm OfflineForHours{"Screens/TeamMemberInfo/OfflineForHours"};
inline constexpr LocalizedTerm OfflineForMinutes{"Screens/TeamMemberInfo/OfflineForMinutes"};
inline constexpr LocalizedTerm Online{"Screens/TeamMemberInfo/Online"};
}

namespace Screens_TeamMemberList {
// Applications and members have the same two terms each, a title and a request to select one.
inline constexpr LocalizedTerm ApplicationsTitle{"Screens/TeamMemberList/ApplicationsTitle"};
inline constexpr LocalizedTerm MembersTitle{"Screens/TeamMemberList/MembersTitle"};
inline constexpr LocalizedTerm SelectApplication{"Screens/TeamMemberList/SelectApplication"};
inline constexpr LocalizedTerm SelectMember{"Screens/TeamMemberList/SelectMember"};
}

namespace Screens_TeamRecordScreen {
inline constexpr LocalizedTerm Rank{"Screens/TeamRecordScreen/Rank"};
// Season is found again in the group of the record element below, under a longer key.
inline constexpr LocalizedTerm Season{"Screens/TeamRecordScreen/Season"};
}

namespace Screens_TeamRecordScreen_SeasonRecordElement {
inline constexpr LocalizedTerm CurrentSeason{"Screens/TeamRecordScreen/SeasonRecordElement/CurrentSeason"};
// A season that is over has EndedIn, and one that still runs has EndsIn.
inline constexpr LocalizedTerm EndedIn{"Screens/TeamRecordScreen/SeasonRecordElement/EndedIn"};
inline constexpr LocalizedTerm EndsIn{"Screens/TeamRecordScreen/SeasonRecordElement/EndsIn"};
inline constexpr LocalizedTerm Season{"Screens/TeamRecordScreen/SeasonRecordElement/Season"};
}

namespace Screens_TeamRecordScreen_SeasonRecordElement_Subtitle {
inline constexpr LocalizedTerm Ongoing{"Screens/TeamRecordScreen/SeasonRecordElement/Subtitle/Ongoing"};
}

namespace Screens_TeamVsTeamScreens {
inline constexpr LocalizedTerm FightDay{"Screens/TeamVsTeamScreens/FightDay"};
}

namespace Screens_Titles {
// Titles of many screens are together here, while others have a Title in their own group. Check
// both places before adding one.
inline constexpr LocalizedTerm AmateurFighting{"Screens/Titles/AmateurFighting"};
inline constexpr LocalizedTerm ChooseBackground{"Screens/Titles/ChooseBackground"};
inline constexpr LocalizedTerm ChooseSkillToReset{"Screens/Titles/ChooseSkillToReset"};
inline constexpr LocalizedTerm CreateTeam{"Screens/Titles/CreateTeam"};
inline constexpr LocalizedTerm EditTeam{"Screens/Titles/EditTeam"};
inline constexpr LocalizedTerm JoinTeam{"Screens/Titles/JoinTeam"};
inline constexpr LocalizedTerm ManagerJourneyCusotomFights{"Screens/Titles/ManagerJourneyCusotomFights"};
inline constexpr LocalizedTerm TeamRecord{"Screens/Titles/TeamRecord"};
inline constexpr LocalizedTerm TopPoints{"Screens/Titles/TopPoints"};
inline constexpr LocalizedTerm TopPrestige{"Screens/Titles/TopPrestige"};
inline constexpr LocalizedTerm VIP{"Screens/Titles/VIP"};
inline constexpr LocalizedTerm WeightclassPicks{"Screens/Titles/WeightclassPicks"};
inline constexpr LocalizedTerm bestFighter{"Screens/Titles/bestFighter"};
inline constexpr LocalizedTerm campain{"Screens/Titles/campain"};
inline constexpr LocalizedTerm coaches{"Screens/Titles/coaches"};
inline constexpr LocalizedTerm equipment{"Screens/Titles/equipment"};
inline constexpr LocalizedTerm facilities{"Screens/Titles/facilities"};
inline constexpr LocalizedTerm fight{"Screens/Titles/fight"};
// Choosing a fighter has two titles, this one and friendFighterSelect. The training screen has a
// third, FighterSelectTitle, in its own group.
inline constexpr LocalizedTerm fighterSelect{"Screens/Titles/fighterSelect"};
inline constexpr LocalizedTerm friendFighterSelect{"Screens/Titles/friendFighterSelect"};
inline constexpr LocalizedTerm friendlyFight{"Screens/Titles/friendlyFight"};
inline constexpr LocalizedTerm friends{"Screens/Titles/friends"};
inline constexpr LocalizedTerm gymVsGym{"Screens/Titles/gymVsGym"};
inline constexpr LocalizedTerm highScore{"Screens/Titles/highScore"};
inline constexpr LocalizedTerm history{"Screens/Titles/history"};
inline constexpr LocalizedTerm information{"Screens/Titles/information"};
inline constexpr LocalizedTerm manager{"Screens/Titles/manager"};
inline constexpr LocalizedTerm opponentFound{"Screens/Titles/opponentFound"};
inline constexpr LocalizedTerm quickMatch{"Screens/Titles/quickMatch"};
inline constexpr LocalizedTerm roster{"Screens/Titles/roster"};
inline constexpr LocalizedTerm settings{"Screens/Titles/settings"};
inline constexpr LocalizedTerm shop{"Screens/Titles/shop"};
inline constexpr LocalizedTerm staffOverview{"Screens/Titles/staffOverview"};
inline constexpr LocalizedTerm talents{"Screens/Titles/talents"};
inline constexpr LocalizedTerm tournament{"Screens/Titles/tournament"};
inline constexpr LocalizedTerm trainers{"Screens/Titles/trainers"};
}

namespace Screens_TopTeams {
inline constexpr LocalizedTerm FightClubMedals{"Screens/TopTeams/FightClubMedals"};
inline constexpr LocalizedTerm GrandChampionBelts{"Screens/TopTeams/GrandChampionBelts"};
inline constexpr LocalizedTerm ManagerScore{"Screens/TopTeams/ManagerScore"};
inline constexpr LocalizedTerm TeamVsTeam{"Screens/TopTeams/TeamVsTeam"};
inline constexpr LocalizedTerm TournamentBelts{"Screens/TopTeams/TournamentBelts"};
}

namespace Screens_Tournament {
// The sizes have an underscore in their keys. Final has no Long after it, unlike the quarter, the
// semi and the round.
inline constexpr LocalizedTerm Big_Tournament{"Screens/Tournament/Big_Tournament"};
inline constexpr LocalizedTerm Final{"Screens/Tournament/Final"};
inline constexpr LocalizedTerm Grand_Tournament{"Screens/Tournament/Grand_Tournament"};
inline constexpr LocalizedTerm QuarterLong{"Screens/Tournament/QuarterLong"};
inline constexpr LocalizedTerm RoundLong{"Screens/Tournament/RoundLong"};
inline constexpr LocalizedTerm SemiLong{"Screens/Tournament/SemiLong"};
inline constexpr LocalizedTerm Small_Tournament{"Screens/Tournament/Small_Tournament"};
inline constexpr LocalizedTerm TournamentDeleted{"Screens/Tournament/TournamentDeleted"};
inline constexpr LocalizedTerm UnknownGym{"Screens/Tournament/UnknownGym"};
inline constexpr LocalizedTerm tbd{"Screens/Tournament/tbd"};
}

namespace Screens_Tournaments {
// Screens_Tournaments, Screens_Tournament and Screens_OfficialTournaments are three groups.
inline constexpr LocalizedTerm OfficialTournament{"Screens/Tournaments/OfficialTournament"};
}

namespace Screens_Tournaments_Days {
// Seven days sorted as words: Fifth comes first and First second. A day number has to be mapped to
// these by hand.
inline constexpr LocalizedTerm Fifth{"Screens/Tournaments/Days/Fifth"};
inline constexpr LocalizedTerm First{"Screens/Tournaments/Days/First"};
inline constexpr LocalizedTerm Fourth{"Screens/Tournaments/Days/Fourth"};
inline constexpr LocalizedTerm Second{"Screens/Tournaments/Days/Second"};
inline constexpr LocalizedTerm Seventh{"Screens/Tournaments/Days/Seventh"};
inline constexpr LocalizedTerm Sixth{"Screens/Tournaments/Days/Sixth"};
inline constexpr LocalizedTerm Third{"Screens/Tournaments/Days/Third"};
}

namespace Screens_TrainingComplete {
inline constexpr LocalizedTerm LevelUp{"Screens/TrainingComplete/LevelUp"};
}

namespace Screens_TrainingScreen {
inline constexpr LocalizedTerm AskToNavigateToShopToGetBetterTrainer{
    "Screens/TrainingScreen/AskToNavigateToShopToGetBetterTrainer"};
// Screens_Fight has a term with the same name, so a change of wording may concern both.
inline constexpr LocalizedTerm FighterHasUnassignedSkillPoints{
    "Screens/TrainingScreen/FighterHasUnassignedSkillPoints"};
inline constexpr LocalizedTerm FighterSelectTitle{"Screens/TrainingScreen/FighterSelectTitle"};
inline constexpr LocalizedTerm GoToShop{"Screens/TrainingScreen/GoToShop"};
// Equipment that can't be used has a term for each cause: in the inventory, not owned, being
// upgraded. Not placed and occupied are in Screens_TrainingScreen_Element.
inline constexpr LocalizedTerm InInventory{"Screens/TrainingScreen/InInventory"};
inline constexpr LocalizedTerm NoneSelected{"Screens/TrainingScreen/NoneSelected"};
inline constexpr LocalizedTerm NotOwned{"Screens/TrainingScreen/NotOwned"};
inline constexpr LocalizedTerm PlaceEquipment{"Screens/TrainingScreen/PlaceEquipment"};
inline constexpr LocalizedTerm RequiresHigherTierEquipmentToTrain{
    "Screens/TrainingScreen/RequiresHigherTierEquipmentToTrain"};
inline constexpr LocalizedTerm ShowTrainingQueueInfoOnMJChapter{
    "Screens/TrainingScreen/ShowTrainingQueueInfoOnMJChapter"};
// The caps in Screens_TrainingScreen_InfoBox are other terms: BaseCapReached and
// FighterCappedInEverything.
inline constexpr LocalizedTerm SkillMaxCapReached{"Screens/TrainingScreen/SkillMaxCapReached"};
inline constexpr LocalizedTerm TellToUpgradeItemToGetBetterItem{
    "Screens/TrainingScreen/TellToUpgradeItemToGetBetterItem"};
inline constexpr LocalizedTerm TrainerHasInsufficentSkills{"Screens/TrainingScreen/TrainerHasInsufficentSkills"};
inline constexpr LocalizedTerm Upgrading{"Screens/TrainingScreen/Upgrading"};
}

namespace Screens_TrainingScreen_Element {
inline constexpr LocalizedTerm NotPlaced{"Screens/TrainingScreen/Element/NotPlaced"};
inline constexpr LocalizedTerm Occupied{"Screens/TrainingScreen/Element/Occupied"};
}

namespace Screens_TrainingScreen_InfoBox {
// The reasons why training can't start, one term each. For equipment they follow the steps of
// buying, placing and being free, with a variant for when what there is isn't good enough.
inline constexpr LocalizedTerm BaseCapReached{"Screens/TrainingScreen/InfoBox/BaseCapReached"};
inline constexpr LocalizedTerm BelowGymLevel{"Screens/TrainingScreen/InfoBox/BelowGymLevel"};
inline constexpr LocalizedTerm BestTrainerNotGoodEnough{"Screens/TrainingScreen/InfoBox/BestTrainerNotGoodEnough"};
inline constexpr LocalizedTerm FighterCappedInEverything{"Screens/TrainingScreen/InfoBox/FighterCappedInEverything"};
inline constexpr LocalizedTerm IllegalLevelUp{"Screens/TrainingScreen/InfoBox/IllegalLevelUp"};
inline constexpr LocalizedTerm LowStamina{"Screens/TrainingScreen/InfoBox/LowStamina"};
inline constexpr LocalizedTerm MissingFighter{"Screens/TrainingScreen/InfoBox/MissingFighter"};
inline constexpr LocalizedTerm MissingSkill{"Screens/TrainingScreen/InfoBox/MissingSkill"};
// The word order changes between the pairs: NoEquipmentBought but NoBoughtEquipmentGoodEnough,
// NoEquipmentPlaced but NoPlacedEquipmentGoodEnough.
inline constexpr LocalizedTerm NoBoughtEquipmentGoodEnough{
    "Screens/TrainingScreen/InfoBox/NoBoughtEquipmentGoodEnough"};
inline constexpr LocalizedTerm NoEquipmentBought{"Screens/TrainingScreen/InfoBox/NoEquipmentBought"};
inline constexpr LocalizedTerm NoEquipmentFree{"Screens/TrainingScreen/InfoBox/NoEquipmentFree"};
// For when no equipment is free and none can be bought either, which NoEquipmentFree alone does
// not say.
inline constexpr LocalizedTerm NoEquipmentFreeNoAvailableToBuy{
    "Screens/TrainingScreen/InfoBox/NoEquipmentFreeNoAvailableToBuy"};
inline constexpr LocalizedTerm NoEquipmentPlaced{"Screens/TrainingScreen/InfoBox/NoEquipmentPlaced"};
inline constexpr LocalizedTerm NoPlacedEquipmentGoodEnough{
    "Screens/TrainingScreen/InfoBox/NoPlacedEquipmentGoodEnough"};
// Trainers have the same kind of reasons as equipment, none bought and none free, and the third is
// BestTrainerNotGoodEnough above.
inline constexpr LocalizedTerm NoTrainerBought{"Screens/TrainingScreen/InfoBox/NoTrainerBought"};
inline constexpr LocalizedTerm NoTrainerFree{"Screens/TrainingScreen/InfoBox/NoTrainerFree"};
inline constexpr LocalizedTerm TrainingFightSkillAtMaxLevel{
    "Screens/TrainingScreen/InfoBox/TrainingFightSkillAtMaxLevel"};
inline constexpr LocalizedTerm UpgradingEquipment{"Screens/TrainingScreen/InfoBox/UpgradingEquipment"};
}

namespace Screens_TrainingScreen_Result {
// Skill gained and stamina lost have separate terms, as they change in opposite directions.
inline constexpr LocalizedTerm formattingStringForAddingSkill{
    "Screens/TrainingScreen/Result/formattingStringForAddingSkill"};
inline constexpr LocalizedTerm formattingStringForRemovingStamina{
    "Screens/TrainingScreen/Result/formattingStringForRemovingStamina"};
}

namespace Screens_VIP {
inline constexpr LocalizedTerm Claimed{"Screens/VIP/Claimed"};
inline constexpr LocalizedTerm MaxVipReached{"Screens/VIP/MaxVipReached"};
inline constexpr LocalizedTerm PerksHeader{"Screens/VIP/PerksHeader"};
inline constexpr LocalizedTerm ResetsIn{"Screens/VIP/ResetsIn"};
inline constexpr LocalizedTerm RewardsHeader{"Screens/VIP/RewardsHeader"};
inline constexpr LocalizedTerm UnlockedWhenReaching{"Screens/VIP/UnlockedWhenReaching"};
}

namespace Screens_ViewFightersInWeightClassScreen {
inline constexpr LocalizedTerm FighterCanSwitchOnce{"Screens/ViewFightersInWeightClassScreen/FighterCanSwitchOnce"};
inline constexpr LocalizedTerm FighterInGCAndOnGoing{"Screens/ViewFightersInWeightClassScreen/FighterInGCAndOnGoing"};
// The same fighter has two terms, depending on whether the registration phase is on. The names
// differ only by Not.
inline constexpr LocalizedTerm FighterSignedUpInTVTAndNotRegistrationPhase{
    "Screens/ViewFightersInWeightClassScreen/FighterSignedUpInTVTAndNotRegistrationPhase"};
inline constexpr LocalizedTerm FighterSignedUpInTVTAndRegistrationPhase{
    "Screens/ViewFightersInWeightClassScreen/FighterSignedUpInTVTAndRegistrationPhase"};
inline constexpr LocalizedTerm SwitchForMostPopulatedWeightClassOnly{
    "Screens/ViewFightersInWeightClassScreen/SwitchForMostPopulatedWeightClassOnly"};
inline constexpr LocalizedTerm Title{"Screens/ViewFightersInWeightClassScreen/Title"};
}

namespace Screens_WeightClassToSwitchToScreen {
inline constexpr LocalizedTerm CantSwitchToWeightClass{"Screens/WeightClassToSwitchToScreen/CantSwitchToWeightClass"};
// The outcome of a switch, the warning before it, and the refusal above are the whole group.
inline constexpr LocalizedTerm SwitchCompleted{"Screens/WeightClassToSwitchToScreen/SwitchCompleted"};
inline constexpr LocalizedTerm SwitchWarningMessage{"Screens/WeightClassToSwitchToScreen/SwitchWarningMessage"};
}

namespace Screens_Zendesk_IssueTag {
inline constexpr LocalizedTerm GameIssue{"Screens/Zendesk/IssueTag/GameIssue"};
inline constexpr LocalizedTerm GameLoadingIssue{"Screens/Zendesk/IssueTag/GameLoadingIssue"};
inline constexpr LocalizedTerm GameRelatedQuestion{"Screens/Zendesk/IssueTag/GameRelatedQuestion"};
inline constexpr LocalizedTerm IAP{"Screens/Zendesk/IssueTag/IAP"};
inline constexpr LocalizedTerm LostAccount{"Screens/Zendesk/IssueTag/LostAccount"};
inline constexpr LocalizedTerm ReviewSubmittedTicket{"Screens/Zendesk/IssueTag/ReviewSubmittedTicket"};
inline constexpr LocalizedTerm SuggestionsAndReviews{"Screens/Zendesk/IssueTag/SuggestionsAndReviews"};
}

namespace Screens_popup {
// The only term under the popup path with a small p. It is not in Screens_Popup, and writing the
// capital here won't compile.
inline constexpr LocalizedTerm FightClubEventEnded{"Screens/popup/FightClubEventEnded"};
}

namespace Storage_TeamVsTeamDivisions_Name {
// In small letters, with a root of its own. Unranked in Game_Common is not a substitute, as its
// text can differ.
inline constexpr LocalizedTerm unranked{"Storage/TeamVsTeamDivisions/Name/unranked"};
}

namespace Tips_TrainerTipPopup {
inline constexpr LocalizedTerm FirstTimeActivate{"Tips/TrainerTipPopup/FirstTimeActivate"};
inline constexpr LocalizedTerm Trigger1{"Tips/TrainerTipPopup/Trigger1"};
// The second trigger has two parts and no term without a part, while the other triggers have one
// term each. Code that builds the name from the number alone would miss this one.
inline constexpr LocalizedTerm Trigger2Part1{"Tips/TrainerTipPopup/Trigger2Part1"};
inline constexpr LocalizedTerm Trigger2Part2{"Tips/TrainerTipPopup/Trigger2Part2"};
inline constexpr LocalizedTerm Trigger3{"Tips/TrainerTipPopup/Trigger3"};
inline constexpr LocalizedTerm Trigger4{"Tips/TrainerTipPopup/Trigger4"};
inline constexpr LocalizedTerm Trigger5{"Tips/TrainerTipPopup/Trigger5"};
inline constexpr LocalizedTerm Trigger6{"Tips/TrainerTipPopup/Trigger6"};
inline constexpr LocalizedTerm Trigger7{"Tips/TrainerTipPopup/Trigger7"};
inline constexpr LocalizedTerm Trigger8{"Tips/TrainerTipPopup/Trigger8"};
}

namespace Tutorial {
inline constexpr LocalizedTerm TrainingQueue{"Tutorial/TrainingQueue"};
}

namespace Tutorial_Onboarding {
// Sorted as text, so 35 comes before 7. Only these two numbers have a constant, and the name
// begins with a small m, unlike the Message_ terms below.
inline constexpr LocalizedTerm message_35{"Tutorial/Onboarding/message_35"};
inline constexpr LocalizedTerm message_7{"Tutorial/Onboarding/message_7"};
}

namespace Tutorial_Unlocks_BaseSkills {
// The messages count from 1 to 8 without a gap. Nothing here tells how many there are, so code
// that goes through them has to know the number.
inline constexpr LocalizedTerm Message_1{"Tutorial/Unlocks/BaseSkills/Message_1"};
inline constexpr LocalizedTerm Message_2{"Tutorial/Unlocks/BaseSkills/Message_2"};
inline constexpr LocalizedTerm Message_3{"Tutorial/Unlocks/BaseSkills/Message_3"};
inline constexpr LocalizedTerm Message_4{"Tutorial/Unlocks/BaseSkills/Message_4"};
inline constexpr LocalizedTerm Message_5{"Tutorial/Unlocks/BaseSkills/Message_5"};
inline constexpr LocalizedTerm Message_6{"Tutorial/Unlocks/BaseSkills/Message_6"};
inline constexpr LocalizedTerm Message_7{"Tutorial/Unlocks/BaseSkills/Message_7"};
inline constexpr LocalizedTerm Message_8{"Tutorial/Unlocks/BaseSkills/Message_8"};
}

namespace Tutorial_Unlocks_Disciplines {
// The same names and the same count as for the base skills, so only the group tells the two series
// apart.
inline constexpr LocalizedTerm Message_1{"Tutorial/Unlocks/Disciplines/Message_1"};
inline constexpr LocalizedTerm Message_2{"Tutorial/Unlocks/Disciplines/Message_2"};
inline constexpr LocalizedTerm Message_3{"Tutorial/Unlocks/Disciplines/Message_3"};
inline constexpr LocalizedTerm Message_4{"Tutorial/Unlocks/Disciplines/Message_4"};
inline constexpr LocalizedTerm Message_5{"Tutorial/Unlocks/Disciplines/Message_5"};
inline constexpr LocalizedTerm Message_6{"Tutorial/Unlocks/Disciplines/Message_6"};
inline constexpr LocalizedTerm Message_7{"Tutorial/Unlocks/Disciplines/Message_7"};
inline constexpr LocalizedTerm Message_8{"Tutorial/Unlocks/Disciplines/Message_8"};
}

namespace Tutorial_Unlocks_Gladiator {
// This series ends at 3, so a loop written for the 8 messages above would run past it.
inline constexpr LocalizedTerm Message_1{"Tutorial/Unlocks/Gladiator/Message_1"};
inline constexpr LocalizedTerm Message_2{"Tutorial/Unlocks/Gladiator/Message_2"};
inline constexpr LocalizedTerm Message_3{"Tutorial/Unlocks/Gladiator/Message_3"};
}

namespace Tutorial_Unlocks_ProfessionalLeague {
// Four messages here, again counted from 1.
inline constexpr LocalizedTerm Message_1{"Tutorial/Unlocks/ProfessionalLeague/Message_1"};
inline constexpr LocalizedTerm Message_2{"Tutorial/Unlocks/ProfessionalLeague/Message_2"};
inline constexpr LocalizedTerm Message_3{"Tutorial/Unlocks/ProfessionalLeague/Message_3"};
inline constexpr LocalizedTerm Message_4{"Tutorial/Unlocks/ProfessionalLeague/Message_4"};
}

}
