/*
 * Defines the static members of Operations, one object for each kind of request, binding an
 * operation code to the error code that stands for its failure. The request and response types are
 * not repeated here: decltype takes them from the class declaration. A definition makes two
 * independent choices, whether the code goes through Repeatable and whether Encrypted is passed.
 * The objects are initialised from top to bottom, but initialisers of globals in other source
 * files should not count on them being ready.
 */
#include "shared/messages/Operations.h"

#include "shared/messages/Account.h"
#include "shared/messages/Advertising.h"
#include "shared/messages/Arena.h"
#include "shared/messages/Ascension.h"
#include "shared/messages/Campaign.h"
#include "shared/messages/Chat.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Friends.h"
#include "shared/messages/GameEvents.h"
#include "shared/messages/Gladiator.h"
#include "shared/messages/Gym.h"
#include "shared/messages/GymStash.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Items.h"
#include "shared/messages/Login.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Quests.h"
#include "shared/messages/Recruiting.h"
#include "shared/messages/RedDots.h"
#include "shared/messages/Rewards.h"
#include "shared/messages/Shop.h"
#include "shared/messages/TeamChallenge.h"
#include "shared/messages/TeamVsTeam.h"
#include "shared/messages/Teams.h"
#include "shared/messages/Tournaments.h"
#include "shared/messages/Training.h"
#include "shared/protocol/Repeatable.h"

namespace tolvex {

using Code = ExtendedOperationCode;
using Failure = CustomErrorCode;

// The decltype copies the member's declared type, so changing a message type in the class needs no
// edit here. The arguments are looked up inside Operations first and then in the namespace, so a
// class member named Code or Failure would hide the aliases above. This definition passes
// Encrypted, unlike the ones that follow it up to UpdateFighterTacticOp.
decltype(Operations::SyncStorageOp) Operations::SyncStorageOp(Repeatable(Code::SyncStorage), Failure::SyncStorageFailed,
                                                              Encrypted);
// Two-argument form: no encryption choice is stated, so the constructor's own behaviour for a
// missing third argument applies.
decltype(Operations::GetClientDataOp) Operations::GetClientDataOp(Repeatable(Code::GetClientData),
                                                                  Failure::GetClientDataFailed);
// Wrapped in Repeatable although it is a write, so the wrapper must not be read as meaning
// read-only.
decltype(Operations::SetClientDataOp) Operations::SetClientDataOp(Repeatable(Code::SetClientData),
                                                                  Failure::SetClientDataFailed);
decltype(Operations::UserCountableItemsOp) Operations::UserCountableItemsOp(Repeatable(Code::UserCountableItems),
                                                                            Failure::UserCountableItemsFailed);
// UserInfoRequest carries the device, the secret and the cohorts, and this operation is wrapped
// like the other loading calls around it.
decltype(Operations::UserInfoOp) Operations::UserInfoOp(Repeatable(Code::UserInfo), Failure::UserInfoFailed);
// The first bare code. The constructor therefore accepts both a plain ExtendedOperationCode and
// the result of Repeatable. Recruiting and hiring change what the player has, so a second request
// is not equivalent to the first.
decltype(Operations::RecruitFighterOp) Operations::RecruitFighterOp(Code::RecruitFighter,
                                                                    Failure::RecruitFighterFailed);
decltype(Operations::HireGymTrainerOp) Operations::HireGymTrainerOp(Code::HireGymTrainer,
                                                                    Failure::HireGymTrainerFailed);
// Concerns the user's own gym by its code; GymInfoOp further down is a separate operation with its
// own error.
decltype(Operations::GetUserGymInfoOp) Operations::GetUserGymInfoOp(Repeatable(Code::GetUserGymInfo),
                                                                    Failure::GetUserGymInfoFailed);
decltype(Operations::FighterAdditionalOp) Operations::FighterAdditionalOp(Repeatable(Code::FighterAdditional),
                                                                          Failure::FighterAdditionalFailed);
decltype(Operations::GetGymItemsOp) Operations::GetGymItemsOp(Repeatable(Code::GetGymItems),
                                                              Failure::GetGymItemsFailed);
// Bare, in contrast to the wrapped fighter reads such as FighterAdditionalOp.
decltype(Operations::FighterRemoveOp) Operations::FighterRemoveOp(Code::FighterRemove, Failure::FighterRemoveFailed);
// Buying and changing a gym are separate requests with separate errors, so a caller can tell which
// of the two steps was refused.
decltype(Operations::BuyGymOp) Operations::BuyGymOp(Code::BuyGym, Failure::BuyGymFailed);
decltype(Operations::ChangeGymOp) Operations::ChangeGymOp(Code::ChangeGym, Failure::ChangeGymFailed);
// The wrapped read among bare gym writes. Keep that split when adding a gym operation here.
decltype(Operations::GetGymsOp) Operations::GetGymsOp(Repeatable(Code::GetGyms), Failure::GetGymsFailed);
// Every Buy operation in this source uses a bare code, since buying twice is not the same as
// buying once.
decltype(Operations::BuyGymItemOp) Operations::BuyGymItemOp(Code::BuyGymItem, Failure::BuyGymItemFailed);
decltype(Operations::SellGymItemOp) Operations::SellGymItemOp(Code::SellGymItem, Failure::SellGymItemFailed);
// Placing and removing an item have their own codes rather than one code with a flag, so each
// direction reports its own error.
decltype(Operations::PutGymItemOp) Operations::PutGymItemOp(Code::PutGymItem, Failure::PutGymItemFailed);
decltype(Operations::UnPutGymItemOp) Operations::UnPutGymItemOp(Code::UnPutGymItem, Failure::UnPutGymItemFailed);
// Uses the two-argument form, whereas CampaignFightOp passes Encrypted; the two kinds of fight are
// configured independently.
decltype(Operations::FightOp) Operations::FightOp(Code::Fight, Failure::FightFailed);
// Bare in spite of the Get in its name, so the prefix alone does not decide whether a code is
// wrapped.
decltype(Operations::GetFighterOpponentOp) Operations::GetFighterOpponentOp(Code::GetFighterOpponent,
                                                                            Failure::GetFighterOpponentFailed);
// Training is spread over four operations: start and finish here, complete and cancel further
// down. The later two pass Encrypted and these two do not.
decltype(Operations::StartTrainingOp) Operations::StartTrainingOp(Code::StartTraining, Failure::StartTrainingFailed);
decltype(Operations::FinishTrainingOp) Operations::FinishTrainingOp(Code::FinishTraining,
                                                                    Failure::FinishTrainingFailed);
// Wrapped, while the updates of user info, fighter customization and avatars are bare. An Update
// name therefore gives no rule to copy from.
decltype(Operations::UpdateFighterTacticOp) Operations::UpdateFighterTacticOp(Repeatable(Code::UpdateFighterTactic),
                                                                              Failure::UpdateFighterTacticFailed);
// From here on Encrypted is the usual third argument. The exceptions are FriendsFightersOp and the
// run from LoginBatchOp to GetAdPerkStatusOp.
decltype(Operations::GymItemGenerateOp) Operations::GymItemGenerateOp(Code::GymItemGenerate,
                                                                      Failure::GymItemGenerateFailed, Encrypted);
// Not the same as FinishTrainingOp: the code and the error both differ, so picking the wrong
// member sends another request.
decltype(Operations::CompleteTrainingOp) Operations::CompleteTrainingOp(Code::CompleteTraining,
                                                                        Failure::CompleteTrainingFailed, Encrypted);
// Bare like GetFighterOpponentOp, so neither way of asking for an opponent is marked as
// repeatable, but this one passes Encrypted.
decltype(Operations::NextFighterOpponentOp)
    Operations::NextFighterOpponentOp(Code::NextFighterOpponent, Failure::NextFighterOpponentFailed, Encrypted);
// Another Get with a bare code: taking something from the stash changes it, unlike the wrapped
// GetGymstashOp.
decltype(Operations::GetFromStashOp) Operations::GetFromStashOp(Code::GetFromStash, Failure::GetFromStashFailed,
                                                                Encrypted);
decltype(Operations::CampaignFightOp) Operations::CampaignFightOp(Code::CampaignFight, Failure::CampaignFightFailed,
                                                                  Encrypted);
// Wrapped and encrypted together. All four combinations of the two choices occur in this source,
// so settle each one separately for a new entry.
decltype(Operations::GetHighscoresOp) Operations::GetHighscoresOp(Repeatable(Code::GetHighscores),
                                                                  Failure::GetHighscoresFailed, Encrypted);
// UpdateUserInfoRequest::For leaves empty names unset, so such a request can carry one name, both
// or neither.
decltype(Operations::UpdateUserInfoOp) Operations::UpdateUserInfoOp(Code::UpdateUserInfo, Failure::UpdateUserInfoFailed,
                                                                    Encrypted);
decltype(Operations::UpdateFighterCustomizationOp)
    Operations::UpdateFighterCustomizationOp(Code::UpdateFighterCustomization,
                                             Failure::UpdateFighterCustomizationFailed, Encrypted);
// The simple and full fighter reads have separate codes and errors but the same two settings;
// change the settings of both together if they are meant to stay alike.
decltype(Operations::FighterSimpleOp) Operations::FighterSimpleOp(Repeatable(Code::FighterSimple),
                                                                  Failure::FighterSimpleFailed, Encrypted);
decltype(Operations::FighterFullOp) Operations::FighterFullOp(Repeatable(Code::FighterFull), Failure::FighterFullFailed,
                                                              Encrypted);
// The enumerators are Purchase and PurchaseFailed, without the Bank of the member name, so a
// search for the member name will not find them.
decltype(Operations::BankPurchaseOp) Operations::BankPurchaseOp(Code::Purchase, Failure::PurchaseFailed, Encrypted);
// Easily confused with BankPurchaseOp, but a distinct operation with its own code and error.
decltype(Operations::BuyBankItemOp) Operations::BuyBankItemOp(Code::BuyBankItem, Failure::BuyBankItemFailed, Encrypted);
decltype(Operations::CancelTrainingOp) Operations::CancelTrainingOp(Code::CancelTraining, Failure::CancelTrainingFailed,
                                                                    Encrypted);
// Reading the friends list is wrapped; the request, accept, decline and remove operations after it
// are bare.
decltype(Operations::FriendsOp) Operations::FriendsOp(Repeatable(Code::Friends), Failure::FriendsFailed, Encrypted);
// Request belongs to the operation's name here, meaning a friend request, and is not the suffix
// used for message structs.
decltype(Operations::FriendsRequestOp) Operations::FriendsRequestOp(Code::FriendsRequest, Failure::FriendsRequestFailed,
                                                                    Encrypted);
// Accepting and declining are two operations, whereas answers to team join requests share one.
decltype(Operations::FriendsAcceptOp) Operations::FriendsAcceptOp(Code::FriendsAccept, Failure::FriendsAcceptFailed,
                                                                  Encrypted);
decltype(Operations::FriendsDeclineOp) Operations::FriendsDeclineOp(Code::FriendsDecline, Failure::FriendsDeclineFailed,
                                                                    Encrypted);
decltype(Operations::FriendsRemoveOp) Operations::FriendsRemoveOp(Code::FriendsRemove, Failure::FriendsRemoveFailed,
                                                                  Encrypted);
// A read of past fights, so it is wrapped, unlike FightOp and CampaignFightOp, which start one.
decltype(Operations::FightHistoryOp) Operations::FightHistoryOp(Repeatable(Code::FightHistory),
                                                                Failure::FightHistoryFailed, Encrypted);
// Does not pass Encrypted, although the other friend operations above do.
decltype(Operations::FriendsFightersOp) Operations::FriendsFightersOp(Repeatable(Code::FriendsFighters),
                                                                      Failure::FriendsFightersFailed);
// Bare, like every other Collect and Claim operation in this source: a reward is handed out, so a
// repeat is not harmless by nature.
decltype(Operations::CollectQuestRewardOp)
    Operations::CollectQuestRewardOp(Code::CollectQuestReward, Failure::CollectQuestRewardFailed, Encrypted);
// Ranks are fetched separately from the highscores themselves, and each read has its own error.
decltype(Operations::GetHighscoreRanksOp) Operations::GetHighscoreRanksOp(Repeatable(Code::GetHighscoreRanks),
                                                                          Failure::GetHighscoreRanksFailed, Encrypted);
// Begins a run of two-argument definitions that ends with GetAdPerkStatusOp. An entry added inside
// the run should state its encryption choice deliberately rather than copy its neighbour.
decltype(Operations::LoginBatchOp) Operations::LoginBatchOp(Repeatable(Code::LoginBatch), Failure::LoginBatchFailed);
// ManagerProfileInfoResponse repeats the first profile in its own fields, so a single lookup can
// be read without touching the list.
decltype(Operations::ManagerProfileInfoOp) Operations::ManagerProfileInfoOp(Repeatable(Code::ManagerProfileInfo),
                                                                            Failure::ManagerProfileInfoFailed);
decltype(Operations::FighterProfileInfoOp) Operations::FighterProfileInfoOp(Repeatable(Code::FighterProfileInfo),
                                                                            Failure::FighterProfileInfoFailed);
decltype(Operations::TimeOp) Operations::TimeOp(Repeatable(Code::Time), Failure::TimeFailed);
// Wrapped, while the forced refresh below is bare. They are separate codes, so the forced form is
// chosen by the member used and not by a flag here.
decltype(Operations::RefreshRecruitsOp) Operations::RefreshRecruitsOp(Repeatable(Code::RefreshRecruits),
                                                                      Failure::RefreshRecruitsFailed);
decltype(Operations::ForceRefreshRecruitsOp) Operations::ForceRefreshRecruitsOp(Code::ForceRefreshRecruits,
                                                                                Failure::ForceRefreshRecruitsFailed);
// The wrapped read of the account. SyncAccountOp after it is bare, even though SyncStorageOp at
// the top is wrapped, so Sync names follow no common rule either.
decltype(Operations::GetAccountInfoOp) Operations::GetAccountInfoOp(Repeatable(Code::GetAccountInfo),
                                                                    Failure::GetAccountInfoFailed);
decltype(Operations::SyncAccountOp) Operations::SyncAccountOp(Code::SyncAccount, Failure::SyncAccountFailed);
// Fetches the data of a fight and is wrapped; starting one goes through FightOp, which is bare.
decltype(Operations::FightDataOp) Operations::FightDataOp(Repeatable(Code::FightData), Failure::FightDataFailed);
decltype(Operations::GymInfoOp) Operations::GymInfoOp(Repeatable(Code::GymInfo), Failure::GymInfoFailed);
// In the tournament group, joining and claiming are bare, while the two lists and the single
// tournament read are wrapped.
decltype(Operations::JoinTournamentOp) Operations::JoinTournamentOp(Code::JoinTournament,
                                                                    Failure::JoinTournamentFailed);
// Teams and brackets come from two reads, so a screen that shows both has to handle two possible
// errors.
decltype(Operations::ListTournamentTeamsOp) Operations::ListTournamentTeamsOp(Repeatable(Code::ListTournamentTeams),
                                                                              Failure::ListTournamentTeamsFailed);
decltype(Operations::ListTournamentBracketsOp)
    Operations::ListTournamentBracketsOp(Repeatable(Code::ListTournamentBrackets),
                                         Failure::ListTournamentBracketsFailed);
// The error is specific to tournaments, so it is not mixed up with other reward claims.
decltype(Operations::ClaimTournamentRewardsOp)
    Operations::ClaimTournamentRewardsOp(Code::ClaimTournamentRewards, Failure::ClaimTournamentRewardsFailed);
decltype(Operations::GetTournamentOp) Operations::GetTournamentOp(Repeatable(Code::GetTournament),
                                                                  Failure::GetTournamentFailed);
// Unlocks items, whereas UpdateFighterCustomizationOp changes a fighter's look; only the latter
// passes Encrypted.
decltype(Operations::UnlockCustomizationItemsOp)
    Operations::UnlockCustomizationItemsOp(Code::UnlockCustomizationItems, Failure::UnlockCustomizationItemsFailed);
// Bare, as are the resets of fighter skills and mental training further down.
decltype(Operations::ResetGameDataOp) Operations::ResetGameDataOp(Code::ResetGameData, Failure::ResetGameDataFailed);
// Every Register operation in this source has a bare code; this is the first of them.
decltype(Operations::RegisterAdImpressionOp) Operations::RegisterAdImpressionOp(Code::RegisterAdImpression,
                                                                                Failure::RegisterAdImpressionFailed);
// The write half of the perk ad pair. The status read after it is wrapped, so the status can be
// polled without using this code.
decltype(Operations::WatchPerkAdOp) Operations::WatchPerkAdOp(Code::WatchPerkAd, Failure::WatchPerkAdFailed);
decltype(Operations::GetAdPerkStatusOp) Operations::GetAdPerkStatusOp(Repeatable(Code::GetAdPerkStatus),
                                                                      Failure::GetAdPerkStatusFailed);
// From this definition to the end each one passes Encrypted, so an entry appended below without it
// would be the exception.
decltype(Operations::ChatIgnoreOp) Operations::ChatIgnoreOp(Code::ChatIgnore, Failure::ChatIgnoreFailed, Encrypted);
// The list is a wrapped read, while ChatIgnoreOp, which changes it, is bare.
decltype(Operations::ChatIgnoreListOp) Operations::ChatIgnoreListOp(Repeatable(Code::ChatIgnoreList),
                                                                    Failure::ChatIgnoreListFailed, Encrypted);
// The counterpart of HireGymTrainerOp, but it passes Encrypted and hiring does not.
decltype(Operations::RemoveGymTrainerOp) Operations::RemoveGymTrainerOp(Code::RemoveGymTrainer,
                                                                        Failure::RemoveGymTrainerFailed, Encrypted);
// The error enumerator has no Failed suffix and is spelled like the operation code. The Code and
// Failure qualifiers alone keep the two apart.
decltype(Operations::ExchangeSpecialDealChestOp)
    Operations::ExchangeSpecialDealChestOp(Code::ExchangeSpecialDealChest, Failure::ExchangeSpecialDealChest,
                                           Encrypted);
// Public sending puts the verb last, while private sending is SendPrivateChatOp; search for both
// forms when changing chat.
decltype(Operations::PublicChatSendOp) Operations::PublicChatSendOp(Code::PublicChatSend, Failure::PublicChatSendFailed,
                                                                    Encrypted);
// Wrapped, unlike joining a tournament, a team, a social network or a private tournament, which
// all use bare codes.
decltype(Operations::JoinChatChannelOp) Operations::JoinChatChannelOp(Repeatable(Code::JoinChatChannel),
                                                                      Failure::JoinChatChannelFailed, Encrypted);
// As with ExchangeSpecialDealChestOp, the error enumerator lacks the Failed suffix.
decltype(Operations::AdminAccountOp) Operations::AdminAccountOp(Code::AdminAccount, Failure::AdminAccount, Encrypted);
// The one member here whose name does not end in Op, so callers must write it exactly as it
// stands.
decltype(Operations::ListRankings) Operations::ListRankings(Repeatable(Code::ListRankings), Failure::ListRankingsFailed,
                                                            Encrypted);
// Bare, because the points are handed out by the request; ResetFighterSkillsOp is the separate
// operation for undoing a build.
decltype(Operations::DistributeSkillPointsOp)
    Operations::DistributeSkillPointsOp(Code::DistributeSkillPoints, Failure::DistributeSkillPointsFailed, Encrypted);
// The enumerators contain the whole word Operation where the member name has Op.
decltype(Operations::UserDeviceOp) Operations::UserDeviceOp(Repeatable(Code::UserDeviceOperation),
                                                            Failure::UserDeviceOperationFailed, Encrypted);
// Both enumerators keep the word Operation before any suffix, so the error reads OperationFailed.
decltype(Operations::CollectDailyRankingRewardOp)
    Operations::CollectDailyRankingRewardOp(Code::CollectDailyRankingRewardOperation,
                                            Failure::CollectDailyRankingRewardOperationFailed, Encrypted);
// The wrapped read that belongs to the collect call above. The member name is plural here and
// singular there.
decltype(Operations::GetDailyRankingRewardsOp)
    Operations::GetDailyRankingRewardsOp(Repeatable(Code::GetDailyRankingRewardsOperation),
                                         Failure::GetDailyRankingRewardsOperationFailed, Encrypted);
// Mixed spelling: the code ends in Operation, but its error is ResetFighterSkillsFailed without
// that word.
decltype(Operations::ResetFighterSkillsOp)
    Operations::ResetFighterSkillsOp(Code::ResetFighterSkillsOperation, Failure::ResetFighterSkillsFailed, Encrypted);
decltype(Operations::UseItemsOp) Operations::UseItemsOp(Code::UseItems, Failure::UseItemsFailed, Encrypted);
decltype(Operations::BuyStaminaOp) Operations::BuyStaminaOp(Code::BuyStamina, Failure::BuyStaminaFailed, Encrypted);
// Overall campaign progress and the progress of a stage are two reads with their own errors, so
// one can fail while the other succeeds.
decltype(Operations::CampaignProgressOp) Operations::CampaignProgressOp(Repeatable(Code::CampaignProgress),
                                                                        Failure::CampaignProgressFailed, Encrypted);
decltype(Operations::CampaignStageProgressOp)
    Operations::CampaignStageProgressOp(Repeatable(Code::CampaignStageProgress), Failure::CampaignStageProgressFailed,
                                        Encrypted);
// Milestone rewards and stage rewards are collected through separate operations, so a caller must
// pick the one that matches the reward shown.
decltype(Operations::CollectCampaignMilestoneRewardOp)
    Operations::CollectCampaignMilestoneRewardOp(Code::CollectCampaignMilestoneReward,
                                                 Failure::CollectCampaignMilestoneRewardFailed, Encrypted);
decltype(Operations::CollectCampaignStageRewardOp)
    Operations::CollectCampaignStageRewardOp(Code::CollectCampaignStageReward,
                                             Failure::CollectCampaignStageRewardFailed, Encrypted);
decltype(Operations::ClaimBonusFighterOp) Operations::ClaimBonusFighterOp(Code::ClaimBonusFighter,
                                                                          Failure::ClaimBonusFighterFailed, Encrypted);
// Not part of FightOp: the extra rewards have their own request, and therefore can fail after a
// fight has succeeded.
decltype(Operations::AddExtraFightRewardsOp)
    Operations::AddExtraFightRewardsOp(Code::AddExtraFightRewards, Failure::AddExtraFightRewardsFailed, Encrypted);
// CompleteOnboardingResponse holds the completion time as a plain tick count, so the time is not
// marked as absent there.
decltype(Operations::CompleteOnboardingOp)
    Operations::CompleteOnboardingOp(Code::CompleteOnboarding, Failure::CompleteOnboardingFailed, Encrypted);
// Separate from the campaign milestone operation above, despite the similar wording.
decltype(Operations::CollectDailyMilestoneRewardOp)
    Operations::CollectDailyMilestoneRewardOp(Code::CollectDailyMilestoneReward,
                                              Failure::CollectDailyMilestoneRewardFailed, Encrypted);
// Plural in the member and both enumerators, while the structs in ManagerProfile.h are named
// UpdateUserAvatarRequest and UpdateUserAvatarResponse.
decltype(Operations::UpdateUserAvatarsOp) Operations::UpdateUserAvatarsOp(Code::UpdateUserAvatars,
                                                                          Failure::UpdateUserAvatarsFailed, Encrypted);
// The wrapped read; the upgrade below is bare, as upgrading again would ask for a further step.
decltype(Operations::GetFighterAbilitiesOp) Operations::GetFighterAbilitiesOp(Repeatable(Code::GetFighterAbilities),
                                                                              Failure::GetFighterAbilitiesFailed,
                                                                              Encrypted);
decltype(Operations::UpgradeFighterAbilityOp)
    Operations::UpgradeFighterAbilityOp(Code::UpgradeFighterAbility, Failure::UpgradeFighterAbilityFailed, Encrypted);
decltype(Operations::GetInboxOp) Operations::GetInboxOp(Repeatable(Code::GetInbox), Failure::GetInboxFailed, Encrypted);
// Marking as read is wrapped, while marking as collected is bare. Setting a read flag twice ends
// in the same state, but collecting is a claim.
decltype(Operations::MarkInboxMessageReadOp) Operations::MarkInboxMessageReadOp(Repeatable(Code::MarkInboxMessageRead),
                                                                                Failure::MarkInboxMessageReadFailed,
                                                                                Encrypted);
decltype(Operations::MarkInboxMessageCollectedOp)
    Operations::MarkInboxMessageCollectedOp(Code::MarkInboxMessageCollected, Failure::MarkInboxMessageCollectedFailed,
                                            Encrypted);
// In the team group, create, edit, join and leave are bare and just the reads are wrapped.
decltype(Operations::CreateTeamOp) Operations::CreateTeamOp(Code::CreateTeam, Failure::CreateTeamFailed, Encrypted);
// EditTeamFailed is also the error of PromoteTeamMemberOp, so code that handles it must not assume
// that an edit was attempted.
decltype(Operations::EditTeamOp) Operations::EditTeamOp(Code::EditTeam, Failure::EditTeamFailed, Encrypted);
decltype(Operations::GetTeamOp) Operations::GetTeamOp(Repeatable(Code::GetTeam), Failure::GetTeamFailed, Encrypted);
decltype(Operations::JoinTeamOp) Operations::JoinTeamOp(Code::JoinTeam, Failure::JoinTeamFailed, Encrypted);
decltype(Operations::LeaveTeamOp) Operations::LeaveTeamOp(Code::LeaveTeam, Failure::LeaveTeamFailed, Encrypted);
// Shares its error with EditTeamOp. To tell the two apart, a handler has to look at the operation
// and not at the error alone.
decltype(Operations::PromoteTeamMemberOp) Operations::PromoteTeamMemberOp(Code::PromoteTeamMember,
                                                                          Failure::EditTeamFailed, Encrypted);
// A setter in spite of its wording: ShowVipStatusRequest carries a bool with the wanted setting,
// and the code is bare.
decltype(Operations::ShowVipStatusOp) Operations::ShowVipStatusOp(Code::ShowVipStatus, Failure::ShowVipStatusFailed,
                                                                  Encrypted);
// Begins an upgrade; FinishUpgradeGymItemOp below is a second request with its own error, so both
// have to be handled.
decltype(Operations::UpgradeGymItemOp) Operations::UpgradeGymItemOp(Code::UpgradeGymItem, Failure::UpgradeGymItemFailed,
                                                                    Encrypted);
decltype(Operations::BuyFocusPointOp) Operations::BuyFocusPointOp(Code::BuyFocusPoint, Failure::BuyFocusPointFailed,
                                                                  Encrypted);
// Unlocking and equipping are two steps with two errors, so an unlocked talent can still fail to
// be equipped.
decltype(Operations::UnlockTalentOp) Operations::UnlockTalentOp(Code::UnlockTalent, Failure::UnlockTalentFailed,
                                                                Encrypted);
decltype(Operations::EquipTalentOp) Operations::EquipTalentOp(Code::EquipTalent, Failure::EquipTalentFailed, Encrypted);
// Has its own error, in contrast to PromoteTeamMemberOp.
decltype(Operations::RemoveTeamMemberOp) Operations::RemoveTeamMemberOp(Code::RemoveTeamMember,
                                                                        Failure::RemoveTeamMemberFailed, Encrypted);
decltype(Operations::GetTeamsListOp) Operations::GetTeamsListOp(Repeatable(Code::GetTeamsList),
                                                                Failure::GetTeamsListFailed, Encrypted);
// A single operation for answering, so its error does not tell whether the answer was to accept or
// to decline.
decltype(Operations::RespondToTeamJoinRequestOp)
    Operations::RespondToTeamJoinRequestOp(Code::RespondToTeamJoinRequest, Failure::RespondToTeamJoinRequestFailed,
                                           Encrypted);
// The operations that change disciplines are bare throughout, and the two reads, GetDisciplinesOp
// and GetDisciplinesInfoOp, are wrapped.
decltype(Operations::DisciplinePullOp) Operations::DisciplinePullOp(Code::DisciplinePull, Failure::DisciplinePullFailed,
                                                                    Encrypted);
decltype(Operations::DisciplineRecycleOp) Operations::DisciplineRecycleOp(Code::DisciplineRecycle,
                                                                          Failure::DisciplineRecycleFailed, Encrypted);
decltype(Operations::DisciplineAssignOp) Operations::DisciplineAssignOp(Code::DisciplineAssign,
                                                                        Failure::DisciplineAssignFailed, Encrypted);
decltype(Operations::DisciplineUpgradeOp) Operations::DisciplineUpgradeOp(Code::DisciplineUpgrade,
                                                                          Failure::DisciplineUpgradeFailed, Encrypted);
// Rerolling and keeping are separate requests, so an interrupted client can have sent the first
// without the second.
decltype(Operations::DisciplineRerollOp) Operations::DisciplineRerollOp(Code::DisciplineReroll,
                                                                        Failure::DisciplineRerollFailed, Encrypted);
decltype(Operations::DisciplineKeepOp) Operations::DisciplineKeepOp(Code::DisciplineKeep, Failure::DisciplineKeepFailed,
                                                                    Encrypted);
decltype(Operations::BuyDisciplineCommonKnowledgeScrollsOp)
    Operations::BuyDisciplineCommonKnowledgeScrollsOp(Code::BuyDisciplineCommonKnowledgeScrolls,
                                                      Failure::BuyDisciplineCommonKnowledgeScrollsFailed, Encrypted);
// Not the same read as GetTeamsListOp; both are wrapped, but they have distinct codes and errors.
decltype(Operations::GetTeamsLeaderboardOp) Operations::GetTeamsLeaderboardOp(Repeatable(Code::GetTeamsLeaderboard),
                                                                              Failure::GetTeamsLeaderboardFailed,
                                                                              Encrypted);
// The growth fund and the career fund each have their own claim operation, and LoginBatchResponse
// reports their claimed rewards in separate lists.
decltype(Operations::ClaimGrowthFundRewardOp)
    Operations::ClaimGrowthFundRewardOp(Code::ClaimGrowthFundReward, Failure::ClaimGrowthFundRewardFailed, Encrypted);
decltype(Operations::BuyChampionshipTicketOp)
    Operations::BuyChampionshipTicketOp(Code::BuyChampionshipTicket, Failure::BuyChampionshipTicketFailed, Encrypted);
// The status and the toplist of an event are separate wrapped reads, so the toplist can be left
// out when a screen does not show it.
decltype(Operations::GetGameEventStatusOp) Operations::GetGameEventStatusOp(Repeatable(Code::GetGameEventStatus),
                                                                            Failure::GetGameEventStatusFailed,
                                                                            Encrypted);
decltype(Operations::GetGameEventToplistOp) Operations::GetGameEventToplistOp(Repeatable(Code::GetGameEventToplist),
                                                                              Failure::GetGameEventToplistFailed,
                                                                              Encrypted);
// Bare although its name suggests just a visit, so it is treated as a change and not as a read.
decltype(Operations::VisitTrialEventOp) Operations::VisitTrialEventOp(Code::VisitTrialEvent,
                                                                      Failure::VisitTrialEventFailed, Encrypted);
// GetManagerScoreRequest has no fields of its own, so it cannot name a manager, unlike
// GetManagerPerksRequest, which carries a ManagerId.
decltype(Operations::GetManagerScoreOp) Operations::GetManagerScoreOp(Repeatable(Code::GetManagerScore),
                                                                      Failure::GetManagerScoreFailed, Encrypted);
// Milestones and stages of a game event are claimed separately; ClaimGameEventStageRewardOp is
// further down.
decltype(Operations::ClaimGameEventMilestoneOp)
    Operations::ClaimGameEventMilestoneOp(Code::ClaimGameEventMilestone, Failure::ClaimGameEventMilestoneFailed,
                                          Encrypted);
decltype(Operations::BuyFightClubEventWeightclassTicketOp)
    Operations::BuyFightClubEventWeightclassTicketOp(Code::BuyFightClubEventWeightclassTicket,
                                                     Failure::BuyFightClubEventWeightclassTicketFailed, Encrypted);
decltype(Operations::JoinSocialOp) Operations::JoinSocialOp(Code::JoinSocial, Failure::JoinSocialFailed, Encrypted);
// The wrapped read for the team challenge. The claim after it is bare and has its own error.
decltype(Operations::GetTeamChallengeProgressOp)
    Operations::GetTeamChallengeProgressOp(Repeatable(Code::GetTeamChallengeProgress),
                                           Failure::GetTeamChallengeProgressFailed, Encrypted);
decltype(Operations::ClaimTeamChallengeRewardOp)
    Operations::ClaimTeamChallengeRewardOp(Code::ClaimTeamChallengeReward, Failure::ClaimTeamChallengeRewardFailed,
                                           Encrypted);
// One operation covers both adding and upgrading, so the error does not say which was asked for.
// The lowercase "or" is part of the member and of both enumerators.
decltype(Operations::AddorUpgradeManagerPerkOp)
    Operations::AddorUpgradeManagerPerkOp(Code::AddorUpgradeManagerPerk, Failure::AddorUpgradeManagerPerkFailed,
                                          Encrypted);
decltype(Operations::GetManagerPerksOp) Operations::GetManagerPerksOp(Repeatable(Code::GetManagerPerks),
                                                                      Failure::GetManagerPerksFailed, Encrypted);
// Bare, unlike RefreshRecruitsOp: it adds a recruit rather than fetching the current ones.
decltype(Operations::AddNewCustomRecruitOp)
    Operations::AddNewCustomRecruitOp(Code::AddNewCustomRecruit, Failure::AddNewCustomRecruitFailed, Encrypted);
// Bare, while RefreshRecruitsOp is wrapped. LoginBatchResponse has a DisciplineStoreRefreshes
// counter, so a refresh is not free of side effects.
decltype(Operations::RefreshDisciplineStoreOp)
    Operations::RefreshDisciplineStoreOp(Code::RefreshDisciplineStore, Failure::RefreshDisciplineStoreFailed,
                                         Encrypted);
decltype(Operations::BuyDisciplineFromStoreOp)
    Operations::BuyDisciplineFromStoreOp(Code::BuyDisciplineFromStore, Failure::BuyDisciplineFromStoreFailed,
                                         Encrypted);
// Locking and unlocking share a code and an error, so a failure alone does not tell the direction.
decltype(Operations::LockUnlockDisciplineOp)
    Operations::LockUnlockDisciplineOp(Code::LockUnlockDiscipline, Failure::LockUnlockDisciplineFailed, Encrypted);
decltype(Operations::BuyRerollTokensOp) Operations::BuyRerollTokensOp(Code::BuyRerollTokens,
                                                                      Failure::BuyRerollTokensFailed, Encrypted);
decltype(Operations::FinishUpgradeGymItemOp)
    Operations::FinishUpgradeGymItemOp(Code::FinishUpgradeGymItem, Failure::FinishUpgradeGymItemFailed, Encrypted);
// ClaimVipRewardRequest names the VIP level, and ClaimVipRewardResponse adds no fields, so the
// reply does not describe the reward.
decltype(Operations::ClaimVipRewardOp) Operations::ClaimVipRewardOp(Code::ClaimVipReward, Failure::ClaimVipRewardFailed,
                                                                    Encrypted);
// One word away from GetDisciplinesInfoOp, with the same settings; the code is what separates the
// two.
decltype(Operations::GetDisciplinesOp) Operations::GetDisciplinesOp(Repeatable(Code::GetDisciplines),
                                                                    Failure::GetDisciplinesFailed, Encrypted);
decltype(Operations::ReadDisciplineScrollOp)
    Operations::ReadDisciplineScrollOp(Code::ReadDisciplineScroll, Failure::ReadDisciplineScrollFailed, Encrypted);
decltype(Operations::SendPrivateChatOp) Operations::SendPrivateChatOp(Code::SendPrivateChat,
                                                                      Failure::SendPrivateChatFailed, Encrypted);
// The member name includes Request, but the enumerators are GetPrivateChannels and
// GetPrivateChannelsFailed.
decltype(Operations::GetPrivateChannelsRequestOp)
    Operations::GetPrivateChannelsRequestOp(Repeatable(Code::GetPrivateChannels), Failure::GetPrivateChannelsFailed,
                                            Encrypted);
// Lists of channels come from the operation above; the messages of one channel need this second
// read.
decltype(Operations::GetPrivateChannelFullChatOp)
    Operations::GetPrivateChannelFullChatOp(Repeatable(Code::GetPrivateChannelFullChat),
                                            Failure::GetPrivateChannelFullChatFailed, Encrypted);
decltype(Operations::ResetFighterMentalTrainingOp)
    Operations::ResetFighterMentalTrainingOp(Code::ResetFighterMentalTraining,
                                             Failure::ResetFighterMentalTrainingFailed, Encrypted);
// LoginBatchResponse tracks ordinary and premium career rewards in two lists, but this is the
// single career fund claim defined here.
decltype(Operations::ClaimCareerFundRewardOp)
    Operations::ClaimCareerFundRewardOp(Code::ClaimCareerFundReward, Failure::ClaimCareerFundRewardFailed, Encrypted);
decltype(Operations::BuyFightPassPointsOp)
    Operations::BuyFightPassPointsOp(Code::BuyFightPassPoints, Failure::BuyFightPassPointsFailed, Encrypted);
decltype(Operations::ShareTeamLinkOp) Operations::ShareTeamLinkOp(Code::ShareTeamLink, Failure::ShareTeamLinkFailed,
                                                                  Encrypted);
// The member and both enumerators share the spelling Frient, so a rename has to cover the class
// declaration and both enums together.
decltype(Operations::InviteFrientToTeamOp)
    Operations::InviteFrientToTeamOp(Code::InviteFrientToTeam, Failure::InviteFrientToTeamFailed, Encrypted);
decltype(Operations::CollectArenaEloMilestoneRewardsOp)
    Operations::CollectArenaEloMilestoneRewardsOp(Code::CollectArenaEloMilestoneRewards,
                                                  Failure::CollectArenaEloMilestoneRewardsFailed, Encrypted);
decltype(Operations::GetWorldsOp) Operations::GetWorldsOp(Repeatable(Code::GetWorlds), Failure::GetWorldsFailed,
                                                          Encrypted);
// Starting, abandoning and claiming in an ascension run are bare, and GetAscensionRunOp is the
// wrapped read of its state.
decltype(Operations::StartAscensionRunOp) Operations::StartAscensionRunOp(Code::StartAscensionRun,
                                                                          Failure::StartAscensionRunFailed, Encrypted);
decltype(Operations::AbandonAscensionRunOp)
    Operations::AbandonAscensionRunOp(Code::AbandonAscensionRun, Failure::AbandonAscensionRunFailed, Encrypted);
decltype(Operations::ClaimAscensionRunRewardOp)
    Operations::ClaimAscensionRunRewardOp(Code::ClaimAscensionRunReward, Failure::ClaimAscensionRunRewardFailed,
                                          Encrypted);
// Distinct from the run reward above, so claiming one does not send a claim for the other.
decltype(Operations::ClaimAscensionFighterPackageOp)
    Operations::ClaimAscensionFighterPackageOp(Code::ClaimAscensionFighterPackage,
                                               Failure::ClaimAscensionFighterPackageFailed, Encrypted);
decltype(Operations::GetAscensionRunOp) Operations::GetAscensionRunOp(Repeatable(Code::GetAscensionRun),
                                                                      Failure::GetAscensionRunFailed, Encrypted);
// The write that changes a fighter's status; the roster read after it is wrapped and can be used
// to refresh the view.
decltype(Operations::ChangeTeamVsTeamFighterStatusOp)
    Operations::ChangeTeamVsTeamFighterStatusOp(Code::ChangeTeamVsTeamFighterStatus,
                                                Failure::ChangeTeamVsTeamFighterStatusFailed, Encrypted);
decltype(Operations::GetTeamVsTeamRosterOp) Operations::GetTeamVsTeamRosterOp(Repeatable(Code::GetTeamVsTeamRoster),
                                                                              Failure::GetTeamVsTeamRosterFailed,
                                                                              Encrypted);
decltype(Operations::ClaimGameEventStageRewardOp)
    Operations::ClaimGameEventStageRewardOp(Code::ClaimGameEventStageReward, Failure::ClaimGameEventStageRewardFailed,
                                            Encrypted);
decltype(Operations::GetRedDotNotificationsDataOp)
    Operations::GetRedDotNotificationsDataOp(Repeatable(Code::GetRedDotNotificationsData),
                                             Failure::GetRedDotNotificationsDataFailed, Encrypted);
decltype(Operations::GetDisciplinesInfoOp) Operations::GetDisciplinesInfoOp(Repeatable(Code::GetDisciplinesInfo),
                                                                            Failure::GetDisciplinesInfoFailed,
                                                                            Encrypted);
// Three similar names follow the same pattern: brackets, a single bracket and the current
// brackets. A plural or a prefix selects another code, so check the enumerators when copying a
// line.
decltype(Operations::GetTeamVsTeamBracketsOp)
    Operations::GetTeamVsTeamBracketsOp(Repeatable(Code::GetTeamVsTeamBrackets), Failure::GetTeamVsTeamBracketsFailed,
                                        Encrypted);
decltype(Operations::GetTeamVsTeamBracketOp) Operations::GetTeamVsTeamBracketOp(Repeatable(Code::GetTeamVsTeamBracket),
                                                                                Failure::GetTeamVsTeamBracketFailed,
                                                                                Encrypted);
decltype(Operations::GetTeamVsTeamHistoryOp) Operations::GetTeamVsTeamHistoryOp(Repeatable(Code::GetTeamVsTeamHistory),
                                                                                Failure::GetTeamVsTeamHistoryFailed,
                                                                                Encrypted);
decltype(Operations::GetTeamVsTeamDivisionStatusOp)
    Operations::GetTeamVsTeamDivisionStatusOp(Repeatable(Code::GetTeamVsTeamDivisionStatus),
                                              Failure::GetTeamVsTeamDivisionStatusFailed, Encrypted);
decltype(Operations::GetCurrentTeamVsTeamBracketsOp)
    Operations::GetCurrentTeamVsTeamBracketsOp(Repeatable(Code::GetCurrentTeamVsTeamBrackets),
                                               Failure::GetCurrentTeamVsTeamBracketsFailed, Encrypted);
// Arena seasons have their own matchup and history reads, apart from FightHistoryOp, so history
// code has to pick the right source.
decltype(Operations::GetArenaSeasonMatchupsOp)
    Operations::GetArenaSeasonMatchupsOp(Repeatable(Code::GetArenaSeasonMatchups),
                                         Failure::GetArenaSeasonMatchupsFailed, Encrypted);
decltype(Operations::GetArenaSeasonFightHistoryOp)
    Operations::GetArenaSeasonFightHistoryOp(Repeatable(Code::GetArenaSeasonFightHistory),
                                             Failure::GetArenaSeasonFightHistoryFailed, Encrypted);
// A Get with a bare code: asking for a one-time password starts something new, so it is not a
// plain read. VerifyEmailWithOtpOp is the follow-up step.
decltype(Operations::GetEmailOtpOp) Operations::GetEmailOtpOp(Code::GetEmailOtp, Failure::GetEmailOtpFailed, Encrypted);
decltype(Operations::VerifyEmailWithOtpOp)
    Operations::VerifyEmailWithOtpOp(Code::VerifyEmailWithOtp, Failure::VerifyEmailWithOtpFailed, Encrypted);
decltype(Operations::RegisterPromotionOp) Operations::RegisterPromotionOp(Code::RegisterPromotion,
                                                                          Failure::RegisterPromotionFailed, Encrypted);
// Bare, while the other Notify operation, NotifyTempIapOfferSeenOp, is wrapped.
decltype(Operations::NotifyArenaFightPreparationOp)
    Operations::NotifyArenaFightPreparationOp(Code::NotifyArenaFightPreparation,
                                              Failure::NotifyArenaFightPreparationFailed, Encrypted);
// Spelled LeaderBoard with a capital B, unlike GetTeamsLeaderboardOp, which matters for a
// case-sensitive search.
decltype(Operations::GetTeamVsTeamDivisionLeaderBoardOp)
    Operations::GetTeamVsTeamDivisionLeaderBoardOp(Repeatable(Code::GetTeamVsTeamDivisionLeaderBoard),
                                                   Failure::GetTeamVsTeamDivisionLeaderBoardFailed, Encrypted);
decltype(Operations::ChangeGcRegistrationOp)
    Operations::ChangeGcRegistrationOp(Code::ChangeGcRegistration, Failure::ChangeGcRegistrationFailed, Encrypted);
// SDK is in capitals here, while the matching counter in LoginBatchResponse is spelled
// BrightSdkJoinCount.
decltype(Operations::BrightSDKJoinOp) Operations::BrightSDKJoinOp(Code::BrightSDKJoin, Failure::BrightSDKJoinFailed,
                                                                  Encrypted);
// These three write Gymstash as one word, unlike the GymStash.h header. Reading is wrapped;
// setting the priority and collecting are bare.
decltype(Operations::GetGymstashOp) Operations::GetGymstashOp(Repeatable(Code::GetGymstash), Failure::GetGymstashFailed,
                                                              Encrypted);
decltype(Operations::SetGymstashPriorityOp)
    Operations::SetGymstashPriorityOp(Code::SetGymstashPriority, Failure::SetGymstashPriorityFailed, Encrypted);
decltype(Operations::CollectGymstashOp) Operations::CollectGymstashOp(Code::CollectGymstash,
                                                                      Failure::CollectGymstashFailed, Encrypted);
decltype(Operations::DisciplineStatBoostOp)
    Operations::DisciplineStatBoostOp(Code::DisciplineStatBoost, Failure::DisciplineStatBoostFailed, Encrypted);
// The wrapped status read lets a caller check before sending the bare switch request below.
decltype(Operations::GetSwitchWeightClassStatusOp)
    Operations::GetSwitchWeightClassStatusOp(Repeatable(Code::GetSwitchWeightClassStatus),
                                             Failure::GetSwitchWeightClassStatusFailed, Encrypted);
decltype(Operations::SwitchWeightClassOp) Operations::SwitchWeightClassOp(Code::SwitchWeightClass,
                                                                          Failure::SwitchWeightClassFailed, Encrypted);
// UserInfoResponse reports the current setting as FightersArePrivate.
decltype(Operations::SetFightersToPrivateOp)
    Operations::SetFightersToPrivateOp(Code::SetFightersToPrivate, Failure::SetFightersToPrivateFailed, Encrypted);
// The name has no verb, but the code is wrapped like a read. LoginBatchResponse also has a
// nullable ZenDeskAccessToken.
decltype(Operations::ZenDeskAccessTokenOp) Operations::ZenDeskAccessTokenOp(Repeatable(Code::ZenDeskAccessToken),
                                                                            Failure::ZenDeskAccessTokenFailed,
                                                                            Encrypted);
decltype(Operations::GetGcWinnersOp) Operations::GetGcWinnersOp(Repeatable(Code::GetGcWinners),
                                                                Failure::GetGcWinnersFailed, Encrypted);
// A check that is wrapped like the Get reads, so it is not treated as a purchase.
decltype(Operations::CheckIndividualPackagesOp)
    Operations::CheckIndividualPackagesOp(Repeatable(Code::CheckIndividualPackages),
                                          Failure::CheckIndividualPackagesFailed, Encrypted);
// Bare like GetEmailOtpOp, and likewise followed by a verify operation with its own error.
decltype(Operations::GetZazeLinkCodeOp) Operations::GetZazeLinkCodeOp(Code::GetZazeLinkCode,
                                                                      Failure::GetZazeLinkCodeFailed, Encrypted);
decltype(Operations::VerifyZazeLinkCodeOp)
    Operations::VerifyZazeLinkCodeOp(Code::VerifyZazeLinkCode, Failure::VerifyZazeLinkCodeFailed, Encrypted);
decltype(Operations::GetGameEventTeamContributionsOp)
    Operations::GetGameEventTeamContributionsOp(Repeatable(Code::GetGameEventTeamContributions),
                                                Failure::GetGameEventTeamContributionsFailed, Encrypted);
decltype(Operations::NotifyTempIapOfferSeenOp)
    Operations::NotifyTempIapOfferSeenOp(Repeatable(Code::NotifyTempIapOfferSeen),
                                         Failure::NotifyTempIapOfferSeenFailed, Encrypted);
// Claiming the web reward is bare, while the read after it is wrapped, so showing the reward and
// taking it stay separate.
decltype(Operations::ClaimDailyWebRewardOp)
    Operations::ClaimDailyWebRewardOp(Code::ClaimDailyWebReward, Failure::ClaimDailyWebRewardFailed, Encrypted);
decltype(Operations::GetDailyWebRewardOp) Operations::GetDailyWebRewardOp(Repeatable(Code::GetDailyWebReward),
                                                                          Failure::GetDailyWebRewardFailed, Encrypted);
// Registering and unregistering have separate codes, whereas ChangeGcRegistrationOp is a single
// operation.
decltype(Operations::RegisterForGladiatorEventOp)
    Operations::RegisterForGladiatorEventOp(Code::RegisterForGladiatorEvent, Failure::RegisterForGladiatorEventFailed,
                                            Encrypted);
decltype(Operations::UnregisterForGladiatorEventOp)
    Operations::UnregisterForGladiatorEventOp(Code::UnregisterForGladiatorEvent,
                                              Failure::UnregisterForGladiatorEventFailed, Encrypted);
decltype(Operations::GetGladiatorStatusOp) Operations::GetGladiatorStatusOp(Repeatable(Code::GetGladiatorStatus),
                                                                            Failure::GetGladiatorStatusFailed,
                                                                            Encrypted);
// Changes to a gladiator are bare from here to ClaimGladiatorRewardOp, in line with the rule for
// fighters and disciplines.
decltype(Operations::RecruitGladiatorOp) Operations::RecruitGladiatorOp(Code::RecruitGladiator,
                                                                        Failure::RecruitGladiatorFailed, Encrypted);
decltype(Operations::TrainGladiatorOp) Operations::TrainGladiatorOp(Code::TrainGladiator, Failure::TrainGladiatorFailed,
                                                                    Encrypted);
decltype(Operations::AssignGladiatorTalentOp)
    Operations::AssignGladiatorTalentOp(Code::AssignGladiatorTalent, Failure::AssignGladiatorTalentFailed, Encrypted);
decltype(Operations::AssignGladiatorDisciplineOp)
    Operations::AssignGladiatorDisciplineOp(Code::AssignGladiatorDiscipline, Failure::AssignGladiatorDisciplineFailed,
                                            Encrypted);
decltype(Operations::BoostGladiatorDisciplineOp)
    Operations::BoostGladiatorDisciplineOp(Code::BoostGladiatorDiscipline, Failure::BoostGladiatorDisciplineFailed,
                                           Encrypted);
// A reroll takes two requests: this one and ConfirmGladiatorDisciplineRerollOp. Each has its own
// error, so a reroll that succeeded may still fail to be confirmed.
decltype(Operations::RerollGladiatorDisciplineOp)
    Operations::RerollGladiatorDisciplineOp(Code::RerollGladiatorDiscipline, Failure::RerollGladiatorDisciplineFailed,
                                            Encrypted);
decltype(Operations::BuyGladiatorStoreItemOp)
    Operations::BuyGladiatorStoreItemOp(Code::BuyGladiatorStoreItem, Failure::BuyGladiatorStoreItemFailed, Encrypted);
decltype(Operations::ClaimGladiatorRewardOp)
    Operations::ClaimGladiatorRewardOp(Code::ClaimGladiatorReward, Failure::ClaimGladiatorRewardFailed, Encrypted);
decltype(Operations::GetGladiatorHistoryOp) Operations::GetGladiatorHistoryOp(Repeatable(Code::GetGladiatorHistory),
                                                                              Failure::GetGladiatorHistoryFailed,
                                                                              Encrypted);
decltype(Operations::GetGladiatorDisciplineOp)
    Operations::GetGladiatorDisciplineOp(Repeatable(Code::GetGladiatorDiscipline),
                                         Failure::GetGladiatorDisciplineFailed, Encrypted);
decltype(Operations::ConfirmGladiatorDisciplineRerollOp)
    Operations::ConfirmGladiatorDisciplineRerollOp(Code::ConfirmGladiatorDisciplineReroll,
                                                   Failure::ConfirmGladiatorDisciplineRerollFailed, Encrypted);
// The private tournament operations that change something are bare; the single and the plural read
// at the end of the group are wrapped.
decltype(Operations::CreatePrivateTournamentOp)
    Operations::CreatePrivateTournamentOp(Code::CreatePrivateTournament, Failure::CreatePrivateTournamentFailed,
                                          Encrypted);
decltype(Operations::StartPrivateTournamentOp)
    Operations::StartPrivateTournamentOp(Code::StartPrivateTournament, Failure::StartPrivateTournamentFailed,
                                         Encrypted);
decltype(Operations::JoinPrivateTournamentOp)
    Operations::JoinPrivateTournamentOp(Code::JoinPrivateTournament, Failure::JoinPrivateTournamentFailed, Encrypted);
decltype(Operations::LeavePrivateTournamentOp)
    Operations::LeavePrivateTournamentOp(Code::LeavePrivateTournament, Failure::LeavePrivateTournamentFailed,
                                         Encrypted);
// Deleting is separate from leaving, and each has its own error, so the caller must choose the
// right one.
decltype(Operations::DeletePrivateTournamentOp)
    Operations::DeletePrivateTournamentOp(Code::DeletePrivateTournament, Failure::DeletePrivateTournamentFailed,
                                          Encrypted);
decltype(Operations::InviteToPrivateTournamentOp)
    Operations::InviteToPrivateTournamentOp(Code::InviteToPrivateTournament, Failure::InviteToPrivateTournamentFailed,
                                            Encrypted);
// Differs from the next read by a plural s in the member and both enumerators.
decltype(Operations::GetPrivateTournamentOp) Operations::GetPrivateTournamentOp(Repeatable(Code::GetPrivateTournament),
                                                                                Failure::GetPrivateTournamentFailed,
                                                                                Encrypted);
decltype(Operations::GetPrivateTournamentsOp)
    Operations::GetPrivateTournamentsOp(Repeatable(Code::GetPrivateTournaments), Failure::GetPrivateTournamentsFailed,
                                        Encrypted);
decltype(Operations::GetUnreadMessageCountsOp)
    Operations::GetUnreadMessageCountsOp(Repeatable(Code::GetUnreadMessageCounts),
                                         Failure::GetUnreadMessageCountsFailed, Encrypted);
decltype(Operations::ClaimMorviskRewardOp)
    Operations::ClaimMorviskRewardOp(Code::ClaimMorviskReward, Failure::ClaimMorviskRewardFailed, Encrypted);
// Wrapped, while the deletions of private chats and private tournaments are bare. Deleting the
// same message again leaves it deleted.
decltype(Operations::DeleteInboxMessageOp) Operations::DeleteInboxMessageOp(Repeatable(Code::DeleteInboxMessage),
                                                                            Failure::DeleteInboxMessageFailed,
                                                                            Encrypted);
decltype(Operations::TrackUserEcpmOp) Operations::TrackUserEcpmOp(Code::TrackUserEcpm, Failure::TrackUserEcpmFailed,
                                                                  Encrypted);
// Wrapped, as setting the same cohorts again gives the same state. UserInfoRequest can carry
// cohorts too, so there are two ways to send them.
decltype(Operations::SetCohortsOp) Operations::SetCohortsOp(Repeatable(Code::SetCohorts), Failure::SetCohortsFailed,
                                                            Encrypted);
// The read half of the purchase path; its node claims go through the bare operation below.
decltype(Operations::GetPurchasePathStatusOp)
    Operations::GetPurchasePathStatusOp(Repeatable(Code::GetPurchasePathStatus), Failure::GetPurchasePathStatusFailed,
                                        Encrypted);
decltype(Operations::ClaimPurchasePathNodeOp)
    Operations::ClaimPurchasePathNodeOp(Code::ClaimPurchasePathNode, Failure::ClaimPurchasePathNodeFailed, Encrypted);
// ClaimCodeRewardFailed is used by this definition and by the next one.
decltype(Operations::ClaimCodeRewardOp) Operations::ClaimCodeRewardOp(Code::ClaimCodeReward,
                                                                      Failure::ClaimCodeRewardFailed, Encrypted);
// Registering a code reports the same error as claiming its reward, so a handler needs the
// operation to know which step failed.
decltype(Operations::RegisterCodeRewardOp) Operations::RegisterCodeRewardOp(Code::RegisterCodeReward,
                                                                            Failure::ClaimCodeRewardFailed, Encrypted);
// Has its own error, so a failed deletion is not confused with a failed send or a failed channel
// read.
decltype(Operations::DeletePrivateChatOp) Operations::DeletePrivateChatOp(Code::DeletePrivateChat,
                                                                          Failure::DeletePrivateChatFailed, Encrypted);

}
