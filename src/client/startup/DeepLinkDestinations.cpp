/*
 * Takes the player from a link to its screen. Open finds the link's type in a table and calls one
 * function, which reads IDs from the query, checks locks where the feature has them, and opens the
 * target or, failing that, a nearby screen with a message. Functions that need server data pass
 * the loading cover on with their request and finish in a callback. Where a screen and a message
 * both appear, the screen is opened first and the message shown after it.
 */
#include "client/startup/DeepLinkDestinations.h"

#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "client/events/GameEventController.h"
#include "client/events/GameEventWays.h"
#include "client/events/Screens.h"
#include "client/fighters/Screens.h"
#include "client/fights/HistoryFight.h"
#include "client/fights/Screens.h"
#include "client/gladiator/Screens.h"
#include "client/gym/GymHooks.h"
#include "client/hub/HubHooks.h"
#include "client/hub/Places.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/player/UserUnlocks.h"
#include "client/privatetournaments/PrivateTournamentsController.h"
#include "client/privatetournaments/Screens.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/seasons/TeamVsTeamController.h"
#include "client/shop/RedeemComebackController.h"
#include "client/shop/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/social/SocialBundlesHelper.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/FriendsController.h"
#include "client/social/friends/Screens.h"
#include "client/social/inbox/InboxController.h"
#include "client/social/inbox/Screens.h"
#include "client/social/profiles/Screens.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "client/vip/Screens.h"
#include "shared/messages/Operations.h"
#include "texts/Currencies.h"
#include "texts/Events.h"
#include "texts/Hub.h"
#include "texts/Startup.h"

#include <algorithm>
#include <map>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

using Cover = PopupSystem::LoadingCover;

void Explain(const std::string& message) {
    PopupSystem::Instance().ShowMessagePopup(message);
}

void OpenScreen(VekScreen_Type screen) {
    ScreensManager::Instance().Open(screen);
}

// The main screen closes all others, so it first asks about their unfinished changes.
void StayOnMain(const std::string& message) {
    ScreensManager& screens = ScreensManager::Instance();
    // The message is captured by value because the player may answer the question after this
    // function has returned.
    const auto stay = [&screens, message] {
        if (!screens.CurrentScreenTypeIs(Screens::Main)) screens.OpenMainScreen();
        Explain(message);
    };
    screens.AskBeforeLeaving(true, {&screens, stay});
}

void OpenOwnGym(const DeepLinkData&, const Cover&) {
    // Unlike the places opened through OpenPlace, the own gym has no unlock check, but the player
    // is asked about unfinished changes first.
    ScreensManager::Instance().AskBeforeLeaving(true, [] { Places::Enter(Place::Gym); });
}

// If the place is locked, shows how to unlock it.
bool RequireUnlock(Place place) {
    // True means that the caller may go on. False means that the player is already being sent to
    // the main screen with an explanation, so the caller has to return without opening or
    // explaining anything else.
    if (Places::IsUnlocked(place)) return true;
    StayOnMain(Places::UnlockText(place));
    return false;
}
bool RequireUnlock(Unlocks unlock, const std::string& featureName) {
    if (UserController::UserUnlocks().IsUnlocked(unlock)) return true;
    // Features unlocked by a chapter get a message with that chapter's number; the others get a
    // general one.
    const auto chapter = ManagerJourneyController::GetChapterNumberToUnlock(unlock);
    StayOnMain(chapter ? Screens_Main_CityMap::NeedToClaimChapter(*chapter, featureName)
                       : DeepLink::LockedFeature(featureName));
    return false;
}

// The place is a template parameter so that each instance has the plain signature that the table
// stores, without a separate function for each place.
template<tolvex::Place place>
void OpenPlace(const DeepLinkData&, const Cover&) {
    if (RequireUnlock(place)) Places::Enter(place);
}

// Adapts the overload above to the table's signature. It checks no lock, so it suits only screens
// that are open to everyone.
template<VekScreen_Type screen>
void OpenScreen(const DeepLinkData&, const Cover&) {
    OpenScreen(screen);
}

// nullopt unless the value is a positive integer.
std::optional<std::int64_t> IdIn(const DeepLinkData& link, const std::string& key) {
    // A missing key is read as empty text. For example, fightId=42 gives 42, while fightId=0 and
    // fightId=-5 give nullopt, so callers treat a bad ID like a missing one.
    const auto id = ReadText<std::int64_t>(link.GetQueryParameter(key).value_or(""));
    return id && *id > 0 ? id : std::nullopt;
}

void OpenAllHistory(const std::string& message) {
    ScreensManager& screens = ScreensManager::Instance();
    // The history isn't opened a second time if it is already among the screens. An empty message
    // means that no popup is shown.
    if (!screens.ContainsScreenType(Screens::AllHistory)) screens.Open(Screens::AllHistory);
    if (!message.empty()) Explain(message);
}

// Wraps the server's fight in a history entry, because the info screen works with those. The
// history is opened first, so that it comes before the fight's own screen.
void ShowFight(const FightDTO& fight) {
    OpenAllHistory({});
    auto entry = std::make_shared<FightHistoryDTO>();
    // Only the FightSimpleDTO part is copied. The fields that belong to the history entry itself
    // keep their defaults, except those set below.
    static_cast<FightSimpleDTO&>(*entry) = fight;
    entry->FightCategory = FightCategory::None;
    entry->HasRecord = true;
    ScreensManager::Instance().Open(Screens::Fight_HistoryFightInfo, HistoryFight{entry});
}

void OpenFightHistory(const DeepLinkData& link, const Cover& cover) {
    const auto id = IdIn(link, "fightId");
    if (!id) return OpenAllHistory(DeepLink::FightUnavailable);
    const auto received = [](const FightResponse& response) {
        // An answer without a fight and a fight with the ID 0 both count as not found.
        const bool isKnown = response.Fight && response.Fight->Id != 0;
        isKnown ? ShowFight(*response.Fight) : OpenAllHistory(DeepLink::FightUnavailable);
    };
    // The request fails silently because the handler shows its own message. A failed request thus
    // ends on the same screen as an unknown fight.
    Ask(Operations::FightDataOp, {.FightId = *id},
        {.answered = received,
         .failed = {&ScreensManager::Instance(), [](std::int16_t) { OpenAllHistory(DeepLink::FightUnavailable); }},
         .failure = Failure::IsSilent,
         .during = cover});
}

void OpenFighter(const DeepLinkData& link, const Cover&) {
    const auto id = IdIn(link, "fighterId");
    if (!id) return Explain(DeepLink::FighterUnavailable);
    ScreensManager::Instance().Open(Screens::Fighter_Profile, *id);
}

// Opens one letter or the whole inbox.
void OpenInbox(const DeepLinkData& link, const Cover&) {
    // The focus has to be set before the inbox opens. The condition tests only whether the key is
    // present: messageId=0 sets a focus without an ID but with the message for an expired letter,
    // while a link without the key leaves the focus alone.
    if (link.GetQueryParameter("messageId"))
        InboxController::Instance().PendingFocus = {IdIn(link, "messageId"), DeepLink::MessageExpired};
    SocialBundlesHelper::OpenSocialBundles(Screens::Social_Inbox);
}

// Opens the chat with a friend, or the profile of any other manager.
void OpenFriend(const DeepLinkData& link, const Cover& cover) {
    const auto id = IdIn(link, "userId");
    // The 0 is only a placeholder for building the callback, which is used only if there is an ID.
    const auto loaded = [id = id.value_or(0), cover](bool) {
        // Only accepted relations lead to the chat. Someone with a relation in another state is
        // handled like a stranger, with the friends screen and then the profile.
        for (const auto& relation : UserController::UserSocials().FriendsRelations())
            if (relation->UserId == id && relation->Status == FriendStatusType::Accepted) {
                PopupSystem::Instance().Show(Popups::DirectMessagingPopup, id);
                return;
            }
        SocialBundlesHelper::OpenSocialBundles(Screens::Social_Friends);
        // A player who opens their own link sees just the friends screen, without their own
        // profile on top.
        if (id != UserController::CurrentOrLastUserID()) PopupSystem::Instance().Show(Popups::ManagerProfile, id);
    };
    // The friends are requested before the relations are searched, so the choice between chat and
    // profile is made in the callback.
    if (id) return FriendsController::Instance().GetFriends({{&FriendsController::Instance(), loaded}, false});
    SocialBundlesHelper::OpenSocialBundles(Screens::Social_Friends);
    Explain(DeepLink::FriendUnavailable);
}

void OpenShop(const DeepLinkData& link, const Cover&) {
    // Spaces around the name and its case don't matter, so " VIP" works like "vip".
    const std::string tab = Text::ToLower(Text::Trim(link.GetQueryParameter("tab").value_or("")));
    if (tab == "vip") return OpenScreen(Screens::VIP_VIP);
    if (tab == "fightpass" || tab == "fight_pass") {
        // If the feature is locked, RequireUnlock has already explained it, and the return below
        // keeps the shop from opening as well.
        if (RequireUnlock(Unlocks::ProfessionalLeague, Screens_SeasonalFightPass::Title))
            OpenScreen(Screens::FightPass_FightPassScreen);
        return;
    }
    // The empty name stands for a link without a tab. It has an entry of its own so that the shop
    // opens without a message, whereas an unknown tab also opens the shop but is explained.
    const std::map<std::string, VekScreen_Type> tabs{{"", Screens::NotDefined},
                                                     {"holiday", Screens::IAPStore_HolidayPackages},
                                                     {"specialdeals", Screens::IAPStore_SpecialDeals},
                                                     {"special", Screens::IAPStore_SpecialDeals},
                                                     {"starterpack", Screens::IAPStore_StarterPack},
                                                     {"starter", Screens::IAPStore_StarterPack},
                                                     {"subscriptions", Screens::IAPStore_Subscriptions}};
    const auto found = tabs.find(tab);
    const VekScreen_Type wanted = found == tabs.end() ? Screens::NotDefined : found->second;
    const VekScreen* const opened = ShopBundlesHelper::OpenShopBundleScreens(wanted);
    // The shop may open another screen than the wanted one. If tab=holiday ends on the special
    // deals, for instance, the types differ and the player is told. When no particular tab was
    // wanted, whatever opens is fine.
    const bool isShut = wanted != Screens::NotDefined && opened && opened->ScreenType() != wanted;
    if (found == tabs.end() || isShut) Explain(DeepLink::ShopTabUnavailable);
}

void Redeem(const DeepLinkData& link, const Cover& cover) {
    const std::string code = link.GetQueryParameter("code").value_or("");
    // A link with a missing or empty code is ignored without a message.
    if (!code.empty()) RedeemComebackController::ActivateRedeemDeepLink(code, {std::make_shared<Cover>(cover), [] {}});
}

// Puts the invitation's letter on the way back from the team screen.
void OpenInvitationOf(std::int64_t team) {
    // Looks for a valid letter that shares this team's link. Without one, for instance when the
    // link came from outside the game, the inbox stays closed and only the team screen follows.
    const auto letters = InboxController::Instance().GetAllValidMessages();
    const auto invitation = std::ranges::find_if(letters, [team](const InboxMessagePointer& letter) {
        return letter->MessageTypeId == InboxMessageType::ShareTeamLink && letter->AssociatedId == team;
    });
    if (invitation == letters.end()) return;
    InboxController::Instance().PendingFocus = {(*invitation)->Id, {}};
    SocialBundlesHelper::OpenSocialBundles(Screens::Social_Inbox);
}

void ShowInvitingTeam(const TeamsController::TeamPointer& team) {
    // The inbox must open before the team screen, or it would cover the team instead of lying
    // behind it.
    OpenInvitationOf(team->TeamId());
    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, team->TeamId());
    // Being on a team takes precedence: a player who already has one sees only this message, even
    // if the inviting team is also full.
    if (UserController::UserTeam().IsOnTeam()) return Explain(DeepLink::AlreadyOnTeam);
    if (team->TeamIsFull()) Explain(DeepLink::TeamFull);
}

// Shows the team that invites the player, who decides there.
void OpenTeamInvite(const DeepLinkData& link, const Cover& cover) {
    if (!RequireUnlock(Place::Teams)) return;
    // Shared by links without a usable team ID and by failed requests.
    const auto missed = [] {
        Places::Enter(Place::Teams);
        Explain(DeepLink::InviteUnavailable);
    };
    const auto id = IdIn(link, "teamId");
    if (!id) return missed();
    // Two requests follow each other here. The first callback holds this shared copy of the cover
    // and hands it to the second request, so that the cover isn't lifted between them.
    const auto held = std::make_shared<Cover>(cover);
    const auto found = [held](const TeamsController::TeamPointer& team) {
        // The letters are loaded before the team is shown, because OpenInvitationOf searches them.
        InboxController::Instance().LoadAllInboxMessages({held, [team](bool) { ShowInvitingTeam(team); }});
    };
    TeamsController::Instance().GetTeamData(*id, {held, found}, {held, [missed](std::int16_t) { missed(); }},
                                            Failure::IsSilent);
}

void OpenGrandChampions(const DeepLinkData& link, const Cover&) {
    if (!RequireUnlock(Place::ProfessionalLeague)) return;
    const auto season = IdIn(link, "seasonId");
    const auto current = GameEventController::Instance().GetOngoingGameEventData(GameEventType::ChampionshipDivision);
    // A link without a season means the current one. With seasonId=12 while season 13 is running,
    // or with no season running, the player gets the past champions and a message instead.
    if (!season || (current && current->SeasonNumber() == *season)) return Places::Enter(Place::ProfessionalLeague);
    ShowGrandChampions({});
    Explain(DeepLink::SeasonEnded);
}

void OpenGladiators(const DeepLinkData& link, const Cover&) {
    if (!RequireUnlock(Place::Gladiator)) return;
    const auto season = IdIn(link, "seasonId");
    const auto current = GameEventController::Instance().GetOngoingGameEventData(GameEventType::Gladiator);
    // The same rule as for the grand champions: no season or the running one enters the place, and
    // any other number leads to the history.
    if (!season || (current && current->SeasonNumber() == *season)) return Places::Enter(Place::Gladiator);
    OpenScreen(Screens::Gladiator_GladiatorHistoryScreen);
    Explain(DeepLink::SeasonEnded);
}

// If the event is over, opens the list of running events.
void OpenEvent(const DeepLinkData& link, const Cover&) {
    if (!RequireUnlock(Place::EventCenter)) return;
    const auto id = IdIn(link, "eventId");
    // A missing ID, an unknown event and an event that isn't running all end in the event center
    // with the same message.
    const auto event = id ? GameEventController::Instance().FindEvent(*id) : nullptr;
    if (event && event->IsOngoing()) return GameEventWays::Open(event);
    Places::Enter(Place::EventCenter);
    Explain(DeepLink::EventEnded);
}

void OpenTrainingQueue(const DeepLinkData&, const Cover&) {
    OpenTrainings();
}

void OpenJourney(const DeepLinkData&, const Cover&) {
    ManagerJourneyController::ShowCurrentChapter();
}

// The common end for a bad ID, a failed request and a tournament that has already begun.
void ExplainThatTournamentIsShut() {
    OpenScreen(Screens::PrivateTournament_PrivateTournamentOverviewScreen);
    Explain(DeepLink::TournamentUnavailable);
}

// Anyone with the link can join until the tournament begins.
void OpenPrivateTournament(const DeepLinkData& link, const Cover& cover) {
    if (!RequireUnlock(Unlocks::PrivateTournament, FeatureInformation_PrivateTournament::Name)) return;
    const auto id = IdIn(link, "tournamentId");
    if (!id) return ExplainThatTournamentIsShut();
    const auto received = [](const GetPrivateTournamentResponse& response) {
        const PrivateTournamentDTO& found = *response.PrivateTournament;
        // This relies on the order of the states: every state after Standby counts as begun, so a
        // new state must be placed accordingly.
        if (found.Status > TournamentState::Standby) return ExplainThatTournamentIsShut();
        UserPrivateTournaments& known = PrivateTournamentsController::Instance().UserPrivateTournaments;
        // Refreshes the player's own copy if there is one. A tournament that the player merely
        // looks at through a link isn't added to the list.
        if (known.GetPrivateTournamentByID(found.Id)) known.UpdatePrivateTournament(found);
        ScreensManager::Instance().Open(Screens::privateTournament_privateTournamentLobbyScreen,
                                        std::make_shared<PrivateTournamentData>(found));
    };
    Ask(Operations::GetPrivateTournamentOp, {.PrivateTournamentId = *id},
        {.answered = received,
         .failed = {&ScreensManager::Instance(), [](std::int16_t) { ExplainThatTournamentIsShut(); }},
         .failure = Failure::IsSilent,
         .during = cover});
}

void OpenGym(const DeepLinkData& link, const Cover&) {
    const auto id = IdIn(link, "userId");
    // The ID is that of the gym's manager, not of the gym.
    id ? VisitGymByLink(*id) : Explain(DeepLink::GymUnavailable);
}

void OpenSeason(const std::string& message) {
    OpenScreen(Screens::TeamVsTeam_LandingScreen);
    Explain(message);
}

// Players can't view another team's preparations.
void OpenTeamMatch(const DeepLinkData& link, const Cover& cover) {
    if (!RequireUnlock(Place::Teams)) return;
    // Without a team there is no match to show, so the player lands where teams are found, without
    // a message.
    if (!UserController::UserTeam().IsOnTeam()) return Places::Enter(Place::Teams);
    const auto id = IdIn(link, "matchId");
    if (!id) return OpenSeason(DeepLink::MatchUnavailable);
    const auto show = [cover](const MatchupPointer& matchup) {
        // The match may lack a team on either side; a missing team is never the player's own.
        const auto isOwn = [](const std::shared_ptr<TeamData>& team) {
            return team && UserController::UserTeam().IsUserTeam(team->TeamId());
        };
        if (!matchup) return OpenSeason(DeepLink::MatchUnavailable);
        // One own side is enough. Only when neither team is the player's does the link end at the
        // season screen.
        if (!isOwn(matchup->RedTeamData()) && !isOwn(matchup->BlueTeamData()))
            return OpenSeason(DeepLink::MatchOutsideTeam);
        // During the championship the whole bracket is shown, so the match itself isn't passed on.
        // In other phases the screen needs the match.
        if (SeasonClock::GetCurrentPhase() == TeamVsTeamPhase::Championship)
            OpenScreen(Screens::TeamVsTeam_TournamentBracketsScreen);
        else
            ScreensManager::Instance().Open(Screens::TeamVsTeam_FaceOffScreen, matchup);
    };
    TeamVsTeamController::Instance().GetTeamVsTeamBracket(*id, {&TeamVsTeamController::Instance(), show});
}

using Destination = void (*)(const DeepLinkData&, const Cover&);
// A type without an entry gets the "not open yet" message. The only one is zaze_account_link,
// which DeepLinkHandler doesn't report as a pending feature link. The functions for IDs must read
// the same keys that DeepLinkShare writes.
const std::map<DeepLinkType, Destination> destinations{
    {DeepLinkType::career, &OpenPlace<Place::Campaign>},
    {DeepLinkType::grandchamp, &OpenGrandChampions},
    {DeepLinkType::officialtournament, &OpenPlace<Place::Tournaments>},
    {DeepLinkType::trainingqueue, &OpenTrainingQueue},
    {DeepLinkType::managerjourney, &OpenJourney},
    {DeepLinkType::allfights, &OpenScreen<Screens::AllHistory>},
    {DeepLinkType::shop, &OpenShop},
    {DeepLinkType::redeem, &Redeem},
    {DeepLinkType::gymview, &OpenOwnGym},
    {DeepLinkType::teamhub, &OpenPlace<Place::Teams>},
    {DeepLinkType::eventcenter, &OpenPlace<Place::EventCenter>},
    {DeepLinkType::disciplines, &OpenPlace<Place::DisciplineAcademy>},
    {DeepLinkType::gladiator, &OpenGladiators},
    {DeepLinkType::fightclub, &OpenPlace<Place::FightClub>},
    {DeepLinkType::fighthistory, &OpenFightHistory},
    {DeepLinkType::teaminvite, &OpenTeamInvite},
    {DeepLinkType::privatetournament, &OpenPrivateTournament},
    {DeepLinkType::fighter, &OpenFighter},
    {DeepLinkType::gym, &OpenGym},
    {DeepLinkType::friend_, &OpenFriend},
    {DeepLinkType::inbox, &OpenInbox},
    {DeepLinkType::openEvent, &OpenEvent},
    {DeepLinkType::tvt, &OpenTeamMatch},
};
}

// Expects a valid link: for an invalid one, LinkType returns a default type, which would be looked
// up like a real one.
void DeepLinkDestinations::Open(const DeepLinkData& link, const PopupSystem::LoadingCover& cover) {
    const auto found = destinations.find(link.LinkType());
    if (found == destinations.end()) return PopupSystem::Instance().ShowNotOpenYet();
    found->second(link, cover);
}

}
