#pragma once

#include "shared/protocol/Operation.h"

namespace tolvex {

// All operations that the game can request from its server. Code that sends or handles one includes the header with its
// records.
struct Operations {
    static const Operation<struct SyncStorageRequest, struct SyncStorageResponse> SyncStorageOp;
    static const Operation<struct GetClientDataRequest, struct GetClientDataResponse> GetClientDataOp;
    static const Operation<struct SetClientDataRequest, struct SetClientDataResponse> SetClientDataOp;
    static const Operation<struct UserCountableItemsRequest, struct UserCountableItemsResponse> UserCountableItemsOp;
    static const Operation<struct UserInfoRequest, struct UserInfoResponse> UserInfoOp;
    static const Operation<struct RecruitFighterRequest, struct RecruitFighterResponse> RecruitFighterOp;
    static const Operation<struct HireGymTrainerRequest, struct HireGymTrainerResponse> HireGymTrainerOp;
    static const Operation<struct GetUserGymInfoRequest, struct GetUserGymInfoResponse> GetUserGymInfoOp;
    static const Operation<struct FighterAdditionalRequest, struct FighterAdditionalResponse> FighterAdditionalOp;
    static const Operation<struct GetGymItemsRequest, struct GetGymItemsResponse> GetGymItemsOp;
    static const Operation<struct FighterRemoveRequest, struct FighterRemoveResponse> FighterRemoveOp;
    static const Operation<struct BuyGymRequest, struct BuyGymResponse> BuyGymOp;
    static const Operation<struct ChangeGymRequest, struct ChangeGymResponse> ChangeGymOp;
    static const Operation<struct GetGymsRequest, struct GetGymsResponse> GetGymsOp;
    static const Operation<struct BuyGymItemRequest, struct BuyGymItemResponse> BuyGymItemOp;
    static const Operation<struct SellGymItemRequest, struct SellGymItemResponse> SellGymItemOp;
    static const Operation<struct PutGymItemRequest, struct PutGymItemResponse> PutGymItemOp;
    static const Operation<struct UnPutGymItemRequest, struct UnPutGymItemResponse> UnPutGymItemOp;
    static const Operation<struct FightRequest, struct FightResponse> FightOp;
    static const Operation<struct GetFighterOpponentRequest, struct GetFighterOpponentResponse> GetFighterOpponentOp;
    static const Operation<struct StartTrainingRequest, struct StartTrainingResponse> StartTrainingOp;
    static const Operation<struct FinishTrainingRequest, struct FinishTrainingResponse> FinishTrainingOp;
    static const Operation<struct UpdateFighterTacticRequest, struct UpdateFighterTacticResponse> UpdateFighterTacticOp;
    static const Operation<struct GymItemGenerateRequest, struct GymItemGenerateResponse> GymItemGenerateOp;
    static const Operation<struct CompleteTrainingRequest, struct CompleteTrainingResponse> CompleteTrainingOp;
    static const Operation<struct NextFighterOpponentRequest, struct NextFighterOpponentResponse> NextFighterOpponentOp;
    static const Operation<struct GetFromStashRequest, struct GetFromStashResponse> GetFromStashOp;
    static const Operation<struct CampaignFightRequest, struct CampaignFightResponse> CampaignFightOp;
    static const Operation<struct GetHighscoresRequest, struct GetHighscoresResponse> GetHighscoresOp;
    static const Operation<struct UpdateUserInfoRequest, struct UpdateUserInfoResponse> UpdateUserInfoOp;
    static const Operation<struct UpdateFighterCustomizationRequest, struct UpdateFighterCustomizationResponse>
        UpdateFighterCustomizationOp;
    static const Operation<struct FighterSimpleRequest, struct FighterSimpleResponse> FighterSimpleOp;
    static const Operation<struct FighterFullRequest, struct FighterFullResponse> FighterFullOp;
    static const Operation<struct PurchaseRequest, struct PurchaseResponse> BankPurchaseOp;
    static const Operation<struct BuyBankItemRequest, struct BuyBankItemResponse> BuyBankItemOp;
    static const Operation<struct CancelTrainingRequest, struct CancelTrainingResponse> CancelTrainingOp;
    static const Operation<struct FriendsRequest, struct FriendsResponse> FriendsOp;
    static const Operation<struct FriendsRequestRequest, struct FriendsRequestResponse> FriendsRequestOp;
    static const Operation<struct FriendsAcceptRequest, struct FriendsAcceptResponse> FriendsAcceptOp;
    static const Operation<struct FriendsDeclineRequest, struct FriendsDeclineResponse> FriendsDeclineOp;
    static const Operation<struct FriendsRemoveRequest, struct FriendsRemoveResponse> FriendsRemoveOp;
    static const Operation<struct FightHistoryRequest, struct FightHistoryResponse> FightHistoryOp;
    static const Operation<struct FriendsFightersRequest, struct FriendsFightersResponse> FriendsFightersOp;
    static const Operation<struct CollectQuestRewardRequest, struct CollectQuestRewardResponse> CollectQuestRewardOp;
    static const Operation<struct GetHighscoreRanksRequest, struct GetHighscoreRanksResponse> GetHighscoreRanksOp;
    static const Operation<struct LoginBatchRequest, struct LoginBatchResponse> LoginBatchOp;
    static const Operation<struct ManagerProfileInfoRequest, struct ManagerProfileInfoResponse> ManagerProfileInfoOp;
    static const Operation<struct FighterProfileInfoRequest, struct FighterProfileInfoResponse> FighterProfileInfoOp;
    static const Operation<struct TimeRequest, struct TimeResponse> TimeOp;
    static const Operation<struct RefreshRecruitsRequest, struct RefreshRecruitsResponse> RefreshRecruitsOp;
    static const Operation<struct ForceRefreshRecruitsRequest, struct ForceRefreshRecruitsResponse>
        ForceRefreshRecruitsOp;
    static const Operation<struct GetAccountInfoRequest, struct GetAccountInfoResponse> GetAccountInfoOp;
    static const Operation<struct SyncAccountRequest, struct SyncAccountResponse> SyncAccountOp;
    static const Operation<struct FightDataRequest, struct FightResponse> FightDataOp;
    static const Operation<struct GymInfoRequest, struct GymInfoResponse> GymInfoOp;
    static const Operation<struct JoinTournamentRequest, struct JoinTournamentResponse> JoinTournamentOp;
    static const Operation<struct ListTournamentTeamsRequest, struct ListTournamentTeamsResponse> ListTournamentTeamsOp;
    static const Operation<struct ListTournamentBracketsRequest, struct ListTournamentBracketsResponse>
        ListTournamentBracketsOp;
    static const Operation<struct ClaimTournamentRewardsRequest, struct ClaimTournamentRewardsResponse>
        ClaimTournamentRewardsOp;
    static const Operation<struct GetTournamentRequest, struct GetTournamentResponse> GetTournamentOp;
    static const Operation<struct UnlockCustomizationItemsRequest, struct UnlockCustomizationItemsResponse>
        UnlockCustomizationItemsOp;
    static const Operation<struct ResetGameDataRequest, struct ResetGameDataResponse> ResetGameDataOp;
    static const Operation<struct RegisterAdImpressionRequest, struct RegisterAdImpressionResponse>
        RegisterAdImpressionOp;
    static const Operation<struct WatchPerkAdRequest, struct WatchPerkAdResponse> WatchPerkAdOp;
    static const Operation<struct GetAdPerkStatusRequest, struct GetAdPerkStatusResponse> GetAdPerkStatusOp;
    static const Operation<struct ChatIgnoreRequest, struct ChatIgnoreResponse> ChatIgnoreOp;
    static const Operation<struct ChatIgnoreListRequest, struct ChatIgnoreListResponse> ChatIgnoreListOp;
    static const Operation<struct RemoveGymTrainerRequest, struct RemoveGymTrainerResponse> RemoveGymTrainerOp;
    static const Operation<struct ExchangeSpecialDealChestRequest, struct ExchangeSpecialDealChestResponse>
        ExchangeSpecialDealChestOp;
    static const Operation<struct PublicChatSendRequest, struct PublicChatSendResponse> PublicChatSendOp;
    static const Operation<struct JoinChatChannelRequest, struct JoinChatChannelResponse> JoinChatChannelOp;
    static const Operation<struct AdminAccountRequest, struct AdminAccountResponse> AdminAccountOp;
    static const Operation<struct ListRankingsRequest, struct ListRankingsResponse> ListRankings;
    static const Operation<struct DistributeSkillPointsRequest, struct DistributeSkillPointsResponse>
        DistributeSkillPointsOp;
    static const Operation<struct UserDeviceRequest, struct UserDeviceResponse> UserDeviceOp;
    static const Operation<struct CollectDailyRankingRewardRequest, struct CollectDailyRankingRewardResponse>
        CollectDailyRankingRewardOp;
    static const Operation<struct GetDailyRankingRewardsRequest, struct GetDailyRankingRewardsResponse>
        GetDailyRankingRewardsOp;
    static const Operation<struct ResetFighterSkillsRequest, struct ResetFighterSkillsResponse> ResetFighterSkillsOp;
    static const Operation<struct UseItemsRequest, struct UseItemsResponse> UseItemsOp;
    static const Operation<struct BuyStaminaRequest, struct BuyStaminaResponse> BuyStaminaOp;
    static const Operation<struct CampaignProgressRequest, struct CampaignProgressResponse> CampaignProgressOp;
    static const Operation<struct CampaignStageProgressRequest, struct CampaignStageProgressResponse>
        CampaignStageProgressOp;
    static const Operation<struct CollectCampaignMilestoneRewardRequest, struct CollectCampaignMilestoneRewardResponse>
        CollectCampaignMilestoneRewardOp;
    static const Operation<struct CollectCampaignStageRewardRequest, struct CollectCampaignStageRewardResponse>
        CollectCampaignStageRewardOp;
    static const Operation<struct ClaimBonusFighterRequest, struct ClaimBonusFighterResponse> ClaimBonusFighterOp;
    static const Operation<struct AddExtraFightRewardsRequest, struct AddExtraFightRewardsResponse>
        AddExtraFightRewardsOp;
    static const Operation<struct CompleteOnboardingRequest, struct CompleteOnboardingResponse> CompleteOnboardingOp;
    static const Operation<struct CollectDailyMilestoneRewardRequest, struct CollectDailyMilestoneRewardResponse>
        CollectDailyMilestoneRewardOp;
    static const Operation<struct UpdateUserAvatarRequest, struct UpdateUserAvatarResponse> UpdateUserAvatarsOp;
    static const Operation<struct GetFighterAbilitiesRequest, struct GetFighterAbilitiesResponse> GetFighterAbilitiesOp;
    static const Operation<struct UpgradeFighterAbilityRequest, struct UpgradeFighterAbilityResponse>
        UpgradeFighterAbilityOp;
    static const Operation<struct GetInboxRequest, struct GetInboxResponse> GetInboxOp;
    static const Operation<struct MarkInboxMessageReadRequest, struct MarkInboxMessageReadResponse>
        MarkInboxMessageReadOp;
    static const Operation<struct MarkInboxMessageCollectedRequest, struct MarkInboxMessageCollectedResponse>
        MarkInboxMessageCollectedOp;
    static const Operation<struct CreateTeamRequest, struct CreateTeamResponse> CreateTeamOp;
    static const Operation<struct EditTeamRequest, struct EditTeamResponse> EditTeamOp;
    static const Operation<struct GetTeamRequest, struct GetTeamResponse> GetTeamOp;
    static const Operation<struct JoinTeamRequest, struct JoinTeamResponse> JoinTeamOp;
    static const Operation<struct LeaveTeamRequest, struct LeaveTeamResponse> LeaveTeamOp;
    static const Operation<struct PromoteTeamMemberRequest, struct PromoteTeamMemberResponse> PromoteTeamMemberOp;
    static const Operation<struct ShowVipStatusRequest, struct ShowVipStatusResponse> ShowVipStatusOp;
    static const Operation<struct UpgradeGymItemRequest, struct UpgradeGymItemResponse> UpgradeGymItemOp;
    static const Operation<struct BuyFocusPointRequest, struct BuyFocusPointResponse> BuyFocusPointOp;
    static const Operation<struct UnlockTalentRequest, struct UnlockTalentResponse> UnlockTalentOp;
    static const Operation<struct EquipTalentRequest, struct EquipTalentResponse> EquipTalentOp;
    static const Operation<struct RemoveTeamMemberRequest, struct RemoveTeamMemberResponse> RemoveTeamMemberOp;
    static const Operation<struct GetTeamsListRequest, struct GetTeamsListResponse> GetTeamsListOp;
    static const Operation<struct RespondToTeamJoinRequestRequest, struct RespondToTeamJoinRequestResponse>
        RespondToTeamJoinRequestOp;
    static const Operation<struct DisciplinePullRequest, struct DisciplinePullResponse> DisciplinePullOp;
    static const Operation<struct DisciplineRecycleRequest, struct DisciplineRecycleResponse> DisciplineRecycleOp;
    static const Operation<struct DisciplineAssignRequest, struct DisciplineAssignResponse> DisciplineAssignOp;
    static const Operation<struct DisciplineUpgradeRequest, struct DisciplineUpgradeResponse> DisciplineUpgradeOp;
    static const Operation<struct DisciplineRerollRequest, struct DisciplineRerollResponse> DisciplineRerollOp;
    static const Operation<struct DisciplineKeepRequest, struct DisciplineKeepResponse> DisciplineKeepOp;
    static const Operation<struct BuyDisciplineCommonKnowledgeScrollsRequest,
                           struct BuyDisciplineCommonKnowledgeScrollsResponse>
        BuyDisciplineCommonKnowledgeScrollsOp;
    static const Operation<struct GetTeamsLeaderboardRequest, struct GetTeamsLeaderboardResponse> GetTeamsLeaderboardOp;
    static const Operation<struct ClaimGrowthFundRewardRequest, struct ClaimGrowthFundRewardResponse>
        ClaimGrowthFundRewardOp;
    static const Operation<struct BuyChampionshipTicketRequest, struct BuyChampionshipTicketResponse>
        BuyChampionshipTicketOp;
    static const Operation<struct GetGameEventStatusRequest, struct GetGameEventStatusResponse> GetGameEventStatusOp;
    static const Operation<struct GetGameEventToplistRequest, struct GetGameEventToplistResponse> GetGameEventToplistOp;
    static const Operation<struct VisitTrialEventRequest, struct VisitTrialEventResponse> VisitTrialEventOp;
    static const Operation<struct GetManagerScoreRequest, struct GetManagerScoreResponse> GetManagerScoreOp;
    static const Operation<struct ClaimGameEventMilestoneRequest, struct ClaimGameEventMilestoneResponse>
        ClaimGameEventMilestoneOp;
    static const Operation<struct BuyFightClubEventWeightclassTicketRequest,
                           struct BuyFightClubEventWeightclassTicketResponse>
        BuyFightClubEventWeightclassTicketOp;
    static const Operation<struct JoinSocialRequest, struct JoinSocialResponse> JoinSocialOp;
    static const Operation<struct GetTeamChallengeProgressRequest, struct GetTeamChallengeProgressResponse>
        GetTeamChallengeProgressOp;
    static const Operation<struct ClaimTeamChallengeRewardRequest, struct ClaimTeamChallengeRewardResponse>
        ClaimTeamChallengeRewardOp;
    static const Operation<struct AddorUpgradeManagerPerkRequest, struct AddorUpgradeManagerPerkResponse>
        AddorUpgradeManagerPerkOp;
    static const Operation<struct GetManagerPerksRequest, struct GetManagerPerksResponse> GetManagerPerksOp;
    static const Operation<struct AddNewCustomRecruitRequest, struct AddNewCustomRecruitResponse> AddNewCustomRecruitOp;
    static const Operation<struct RefreshDisciplineStoreRequest, struct RefreshDisciplineStoreResponse>
        RefreshDisciplineStoreOp;
    static const Operation<struct BuyDisciplineFromStoreRequest, struct BuyDisciplineFromStoreResponse>
        BuyDisciplineFromStoreOp;
    static const Operation<struct LockUnlockDisciplineRequest, struct LockUnlockDisciplineResponse>
        LockUnlockDisciplineOp;
    static const Operation<struct BuyRerollTokensRequest, struct BuyRerollTokensResponse> BuyRerollTokensOp;
    static const Operation<struct FinishUpgradeGymItemRequest, struct FinishUpgradeGymItemResponse>
        FinishUpgradeGymItemOp;
    static const Operation<struct ClaimVipRewardRequest, struct ClaimVipRewardResponse> ClaimVipRewardOp;
    static const Operation<struct GetDisciplinesRequest, struct GetDisciplinesResponse> GetDisciplinesOp;
    static const Operation<struct ReadDisciplineScrollRequest, struct ReadDisciplineScrollResponse>
        ReadDisciplineScrollOp;
    static const Operation<struct SendPrivateChatRequest, struct SendPrivateChatResponse> SendPrivateChatOp;
    static const Operation<struct GetPrivateChannelsRequest, struct GetPrivateChannelsResponse>
        GetPrivateChannelsRequestOp;
    static const Operation<struct GetPrivateChannelFullChatRequest, struct GetPrivateChannelFullChatResponse>
        GetPrivateChannelFullChatOp;
    static const Operation<struct ResetFighterMentalTrainingRequest, struct ResetFighterMentalTrainingResponse>
        ResetFighterMentalTrainingOp;
    static const Operation<struct ClaimCareerFundRewardRequest, struct ClaimCareerFundRewardResponse>
        ClaimCareerFundRewardOp;
    static const Operation<struct BuyFightPassPointsRequest, struct BuyFightPassPointsResponse> BuyFightPassPointsOp;
    static const Operation<struct ShareTeamLinkRequest, struct ShareTeamLinkResponse> ShareTeamLinkOp;
    static const Operation<struct InviteFrientToTeamRequest, struct InviteFrientToTeamResponse> InviteFrientToTeamOp;
    static const Operation<struct CollectArenaEloMilestoneRewardsRequest,
                           struct CollectArenaEloMilestoneRewardsResponse>
        CollectArenaEloMilestoneRewardsOp;
    static const Operation<struct GetWorldsRequest, struct GetWorldsResponse> GetWorldsOp;
    static const Operation<struct StartAscensionRunRequest, struct StartAscensionRunResponse> StartAscensionRunOp;
    static const Operation<struct AbandonAscensionRunRequest, struct AbandonAscensionRunResponse> AbandonAscensionRunOp;
    static const Operation<struct ClaimAscensionRunRewardRequest, struct ClaimAscensionRunRewardResponse>
        ClaimAscensionRunRewardOp;
    static const Operation<struct ClaimArenaFighterPackageRequest, struct ClaimArenaFighterPackageResponse>
        ClaimAscensionFighterPackageOp;
    static const Operation<struct GetAscensionRunRequest, struct GetAscensionRunResponse> GetAscensionRunOp;
    static const Operation<struct ChangeTeamVsTeamFighterStatusRequest, struct ChangeTeamVsTeamFighterStatusResponse>
        ChangeTeamVsTeamFighterStatusOp;
    static const Operation<struct GetTeamVsTeamRosterRequest, struct GetTeamVsTeamRosterResponse> GetTeamVsTeamRosterOp;
    static const Operation<struct ClaimGameEventStageRewardRequest, struct ClaimGameEventStageRewardResponse>
        ClaimGameEventStageRewardOp;
    static const Operation<struct GetRedDotNotificationsDataRequest, struct GetRedDotNotificationsDataResponse>
        GetRedDotNotificationsDataOp;
    static const Operation<struct GetDisciplinesInfoRequest, struct GetDisciplinesInfoResponse> GetDisciplinesInfoOp;
    static const Operation<struct GetTeamVsTeamBracketsRequest, struct GetTeamVsTeamBracketsResponse>
        GetTeamVsTeamBracketsOp;
    static const Operation<struct GetTeamVsTeamBracketRequest, struct GetTeamVsTeamBracketResponse>
        GetTeamVsTeamBracketOp;
    static const Operation<struct GetTeamVsTeamHistoryRequest, struct GetTeamVsTeamHistoryResponse>
        GetTeamVsTeamHistoryOp;
    static const Operation<struct GetTeamVsTeamDivisionStatusRequest, struct GetTeamVsTeamDivisionStatusResponse>
        GetTeamVsTeamDivisionStatusOp;
    static const Operation<struct GetCurrentTeamVsTeamBracketsRequest, struct GetCurrentTeamVsTeamBracketsResponse>
        GetCurrentTeamVsTeamBracketsOp;
    static const Operation<struct GetArenaSeasonMatchupsRequest, struct GetArenaSeasonMatchupsResponse>
        GetArenaSeasonMatchupsOp;
    static const Operation<struct GetArenaSeasonFightHistoryRequest, struct GetArenaSeasonFightHistoryResponse>
        GetArenaSeasonFightHistoryOp;
    static const Operation<struct GetEmailOtpRequest, struct GetEmailOtpResponse> GetEmailOtpOp;
    static const Operation<struct VerifyEmailWithOtpRequest, struct VerifyEmailWithOtpResponse> VerifyEmailWithOtpOp;
    static const Operation<struct RegisterPromotionRequest, struct RegisterPromotionResponse> RegisterPromotionOp;
    static const Operation<struct NotifyArenaFightPreparationRequest, struct NotifyArenaFightPreparationResponse>
        NotifyArenaFightPreparationOp;
    static const Operation<struct GetTeamVsTeamDivisionLeaderBoardRequest,
                           struct GetTeamVsTeamDivisionLeaderBoardResponse>
        GetTeamVsTeamDivisionLeaderBoardOp;
    static const Operation<struct ChangeGcRegistrationRequest, struct ChangeGcRegistrationResponse>
        ChangeGcRegistrationOp;
    static const Operation<struct BrightSDKJoinRequest, struct BrightSDKJoinResponse> BrightSDKJoinOp;
    static const Operation<struct GetGymstashRequest, struct GetGymstashResponse> GetGymstashOp;
    static const Operation<struct SetGymstashPriorityRequest, struct SetGymstashPriorityResponse> SetGymstashPriorityOp;
    static const Operation<struct CollectGymstashRequest, struct CollectGymstashResponse> CollectGymstashOp;
    static const Operation<struct DisciplineStatBoostRequest, struct DisciplineStatBoostResponse> DisciplineStatBoostOp;
    static const Operation<struct GetSwitchWeightClassStatusRequest, struct GetSwitchWeightClassStatusResponse>
        GetSwitchWeightClassStatusOp;
    static const Operation<struct SwitchWeightClassRequest, struct SwitchWeightClassResponse> SwitchWeightClassOp;
    static const Operation<struct SetFightersToPrivateRequest, struct SetFightersToPrivateResponse>
        SetFightersToPrivateOp;
    static const Operation<struct ZenDeskAccessTokenRequest, struct ZenDeskAccessTokenResponse> ZenDeskAccessTokenOp;
    static const Operation<struct GetGcWinnersRequest, struct GetGcWinnersResponse> GetGcWinnersOp;
    static const Operation<struct CheckIndividualPackagesRequest, struct CheckIndividualPackagesResponse>
        CheckIndividualPackagesOp;
    static const Operation<struct GetZazeLinkCodeRequest, struct GetZazeLinkCodeResponse> GetZazeLinkCodeOp;
    static const Operation<struct VerifyZazeLinkCodeRequest, struct VerifyZazeLinkCodeResponse> VerifyZazeLinkCodeOp;
    static const Operation<struct GetGameEventTeamContributionsRequest, struct GetGameEventTeamContributionsResponse>
        GetGameEventTeamContributionsOp;
    static const Operation<struct NotifyTempIapOfferSeenRequest, struct NotifyTempIapOfferSeenResponse>
        NotifyTempIapOfferSeenOp;
    static const Operation<struct ClaimDailyWebRewardRequest, struct ClaimDailyWebRewardResponse> ClaimDailyWebRewardOp;
    static const Operation<struct GetDailyWebRewardRequest, struct GetDailyWebRewardResponse> GetDailyWebRewardOp;
    static const Operation<struct RegisterForGladiatorEventRequest, struct RegisterForGladiatorEventResponse>
        RegisterForGladiatorEventOp;
    static const Operation<struct UnregisterForGladiatorEventRequest, struct UnregisterForGladiatorEventResponse>
        UnregisterForGladiatorEventOp;
    static const Operation<struct GetGladiatorStatusRequest, struct GetGladiatorStatusResponse> GetGladiatorStatusOp;
    static const Operation<struct RecruitGladiatorRequest, struct RecruitGladiatorResponse> RecruitGladiatorOp;
    static const Operation<struct TrainGladiatorRequest, struct TrainGladiatorResponse> TrainGladiatorOp;
    static const Operation<struct AssignGladiatorTalentRequest, struct AssignGladiatorTalentResponse>
        AssignGladiatorTalentOp;
    static const Operation<struct AssignGladiatorDisciplineRequest, struct AssignGladiatorDisciplineResponse>
        AssignGladiatorDisciplineOp;
    static const Operation<struct BoostGladiatorDisciplineRequest, struct BoostGladiatorDisciplineResponse>
        BoostGladiatorDisciplineOp;
    static const Operation<struct RerollGladiatorDisciplineRequest, struct RerollGladiatorDisciplineResponse>
        RerollGladiatorDisciplineOp;
    static const Operation<struct BuyGladiatorStoreItemRequest, struct BuyGladiatorStoreItemResponse>
        BuyGladiatorStoreItemOp;
    static const Operation<struct ClaimGladiatorRewardRequest, struct ClaimGladiatorRewardResponse>
        ClaimGladiatorRewardOp;
    static const Operation<struct GetGladiatorHistoryRequest, struct GetGladiatorHistoryResponse> GetGladiatorHistoryOp;
    static const Operation<struct GetGladiatorDisciplineRequest, struct GetGladiatorDisciplineResponse>
        GetGladiatorDisciplineOp;
    static const Operation<struct ConfirmGladiatorDisciplineRerollRequest,
                           struct ConfirmGladiatorDisciplineRerollResponse>
        ConfirmGladiatorDisciplineRerollOp;
    static const Operation<struct CreatePrivateTournamentRequest, struct CreatePrivateTournamentResponse>
        CreatePrivateTournamentOp;
    static const Operation<struct StartPrivateTournamentRequest, struct StartPrivateTournamentResponse>
        StartPrivateTournamentOp;
    static const Operation<struct JoinPrivateTournamentRequest, struct JoinPrivateTournamentResponse>
        JoinPrivateTournamentOp;
    static const Operation<struct LeavePrivateTournamentRequest, struct LeavePrivateTournamentResponse>
        LeavePrivateTournamentOp;
    static const Operation<struct DeletePrivateTournamentRequest, struct DeletePrivateTournamentResponse>
        DeletePrivateTournamentOp;
    static const Operation<struct InviteToPrivateTournamentRequest, struct InviteToPrivateTournamentResponse>
        InviteToPrivateTournamentOp;
    static const Operation<struct GetPrivateTournamentRequest, struct GetPrivateTournamentResponse>
        GetPrivateTournamentOp;
    static const Operation<struct GetPrivateTournamentsRequest, struct GetPrivateTournamentsResponse>
        GetPrivateTournamentsOp;
    static const Operation<struct GetUnreadMessageCountsRequest, struct GetUnreadMessageCountsResponse>
        GetUnreadMessageCountsOp;
    static const Operation<struct ClaimMorviskRewardRequest, struct ClaimMorviskRewardResponse> ClaimMorviskRewardOp;
    static const Operation<struct DeleteInboxMessageRequest, struct DeleteInboxMessageResponse> DeleteInboxMessageOp;
    static const Operation<struct TrackUserEcpmRequest, struct TrackUserEcpmResponse> TrackUserEcpmOp;
    static const Operation<struct SetCohortsRequest, struct SetCohortsResponse> SetCohortsOp;
    static const Operation<struct GetPurchasePathStatusRequest, struct GetPurchasePathStatusResponse>
        GetPurchasePathStatusOp;
    static const Operation<struct ClaimPurchasePathNodeRequest, struct ClaimPurchasePathNodeResponse>
        ClaimPurchasePathNodeOp;
    static const Operation<struct ClaimCodeRewardRequest, struct ClaimCodeRewardResponse> ClaimCodeRewardOp;
    static const Operation<struct RegisterCodeRewardRequest, struct RegisterCodeRewardResponse> RegisterCodeRewardOp;
    static const Operation<struct DeletePrivateChatRequest, struct DeletePrivateChatResponse> DeletePrivateChatOp;
};

}
