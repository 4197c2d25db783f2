/*
 * Handles the life of a team: founding, editing, searching, joining, ranks, leaving and
 * disbanding. The request handlers check the player's rights and throw a Refusal, then pass shared
 * steps to the Membership functions, which other code can call for any manager. A request to join
 * is a TeamMember row with the level Pending; Enter replaces it with a real membership and
 * Withdraw deletes it. Manager::TeamId repeats the team of the membership row, so both must change
 * together, as in Enter and Leave. When the last member leaves, Disband clears up what belonged to
 * the team.
 */
#include "server/social/Membership.h"

#include "base/core/DateTime.h"
#include "base/core/NameCharacters.h"
#include "base/core/Text.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/player/Deeds.h"
#include "server/player/Letters.h"
#include "server/player/Relations.h"
#include "server/player/Teams.h"
#include "server/player/Wallet.h"
#include "server/seasons/Rosters.h"
#include "server/social/Chat.h"
#include "server/social/Managers.h"
#include "server/social/TeamChallenge.h"
#include "server/social/TeamLife.h"
#include "server/store/Ranking.h"
#include "server/tables/Manager.h"
#include "server/tables/TeamBoss.h"
#include "shared/data/Storage.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/NationalityGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

using enum TeamMembershipLevel;

// Also finds a Pending row, so a result doesn't prove membership; callers must look at the level.
// The row is looked up first and then opened for changes by its id. Null if the manager has no row
// in this team.
TeamMember* FindMember(Transaction& tx, std::int64_t team, std::int64_t manager) {
    const TeamMember* found = tx.ReadFirst<TeamMember>("WHERE TeamId = ? AND UserId = ?", team, manager);
    return found ? tx.Change<TeamMember>(found->Id) : nullptr;
}

std::vector<std::int64_t> Officers(Transaction& tx, std::int64_t team) {
    std::vector<std::int64_t> officers;
    // The test for Member alone would let Pending rows through, so this counts on Teams::MembersOf
    // leaving out applicants.
    for (const TeamMember* member : Teams::MembersOf(tx, team))
        if (member->Level != Member) officers.push_back(member->UserId);
    return officers;
}

// Takes the list by value, so the caller's own list keeps the manager.
std::vector<std::int64_t> Without(std::vector<std::int64_t> managers, std::int64_t one) {
    std::erase(managers, one);
    return managers;
}

std::shared_ptr<TeamMemberDTO> RecordOf(Transaction& tx, const TeamMember& member) {
    const Manager& manager = *tx.Read<Manager>(member.UserId);
    const std::int32_t seen = Managers::LastSeen(tx, manager);
    return std::make_shared<TeamMemberDTO>(
        TeamMemberDTO{.UserId = member.UserId,
                      .ManagerName = manager.ManagerName,
                      .MemberLevel = member.Level,
                      .Joined = member.Since,
                      .ManagerPoints = manager.Trophies,
                      .Prestige = manager.Points,
                      .GymName = manager.GymName,
                      .IsOnline = tx.Now() - seen <= 60 * ConfigHelper::GetInt(ConfigTypes::avg_session_length),
                      .OnlineSinceDate = seen,
                      .AvatarId = manager.AvatarId});
}

// Only those who decide about requests see them, except from managers whom they ignore. Others only see their own.
RecordList<TeamMemberDTO> ShowMembers(Transaction& tx, std::int64_t team, std::int64_t viewer) {
    RecordList<TeamMemberDTO> shown;
    shown.Emplace();
    // Asked once before the loop, as the answer is the same for all rows. A viewer outside the
    // team simply isn't an officer and gets the accepted members.
    const bool seesApplicants = Teams::IsOfficer(tx, team, viewer);
    for (const TeamMember* member : tx.ReadAll<TeamMember>("WHERE TeamId = ? ORDER BY Since, Id", team))
        if (member->Level != Pending || member->UserId == viewer ||
            (seesApplicants && !Relations::Ignores(tx, viewer, member->UserId)))
            shown.push_back(RecordOf(tx, *member));
    return shown;
}

// The result depends on the viewer: the members include applicants just for those who may see
// them, and the description is in the viewer's language. So a record built for one manager must
// not be sent to another.
Record<TeamDTO> RecordOf(Transaction& tx, const Team& team, std::int64_t viewer) {
    Record<TeamDTO> shown = Teams::ShowBriefly(tx, team.Id);
    shown->MinimumGymTier = team.MinimumGymTier;
    shown->MinManagerPoints = team.MinManagerPoints;
    shown->IsPrivate = team.IsPrivate;
    shown->Members = ShowMembers(tx, team.Id, viewer);
    shown->ChatChannel = Chat::TeamChannel(team.Id);
    shown->Description = TeamLife::AboutIn(Accounts::LanguageOf(tx, viewer), team);
    shown->LastSharedTeamLink = team.MayCallAgain;
    using enum HighscoreType;
    for (const HighscoreType type :
         {TopTeams, TopTeamFightclub, TopTeamOfficialTournament, TopTeamGranChampion, TopTeamVsTeam}) {
        const Ranking ranking = Ranking::OfTeams(tx.GetDatabase(), type);
        const std::int64_t place = ranking.PlaceOf(team.Id);
        // Place 0 means that the team isn't in this ranking. Its type is then left out of both
        // maps instead of being shown as rank 0.
        if (place == 0) continue;
        shown->TeamRanks.Emplace()[static_cast<std::uint8_t>(type)] = place;
        shown->TeamScores.Emplace()[static_cast<std::uint8_t>(type)] = ranking.PointsOf(team.Id);
        // TopTeams fills the two single fields as well as its entry in the maps; the other types
        // have just the maps.
        if (type != TopTeams) continue;
        shown->TeamRank = static_cast<std::int32_t>(place);
        shown->TeamScore = ranking.PointsOf(team.Id);
    }
    return shown;
}

// Title and text share one key, and the team's name is the argument for it. The letter carries the
// key rather than finished text.
Letter LetterOf(const Team& team, const char* key, InboxMessageType type) {
    Letter letter;
    letter.MessageTypeId = static_cast<std::int32_t>(type);
    letter.TitleKey = letter.ContentKey = key;
    letter.ContentArguments = {team.Name};
    letter.AssociatedId = team.Id;
    return letter;
}

void Write(Transaction& tx, const Team& team, std::int64_t manager, const char* key) {
    Letter letter = LetterOf(team, key, InboxMessageType::TeamUpdate);
    letter.Expires = DateTime::MaxTicks; // a player who is away for months must also learn it
    Letters::Send(tx, manager, letter);
}

// Players own gyms that must be looked up, while a server-made manager has a single gym id in its
// row. An id without a table row counts as tier 0, which suits only teams that ask for no tier.
std::uint8_t TierOf(Transaction& tx, const Manager& manager) {
    if (!manager.IsMadeUp) return Gyms::HighestTier(tx.PlayerOf(manager.Id));
    const auto gym = Storage::GetGrid<GymTypeGSI>()->Get(manager.Gym);
    return gym ? gym->Tier : std::uint8_t{0};
}

bool Suits(Transaction& tx, const Team& team, const Manager& manager) {
    // Both limits are inclusive: 500 trophies are enough for a team that asks for 500.
    return manager.Trophies >= team.MinManagerPoints && TierOf(tx, manager) >= team.MinimumGymTier;
}

// Removes a request to join, also from the lists of those who could have accepted it.
void Withdraw(Transaction& tx, const TeamMember& wish) {
    // The push comes before the removal because its record is built from the row that is about to
    // go.
    tx.Push(Officers(tx, wish.TeamId), CustomEventCode::RemoveInvalidApplicants,
            RemoveInvalidTeamApplicantsEventDTO{.RemovedApplicants = Records(std::vector{*RecordOf(tx, wish)})});
    tx.Remove<TeamMember>(wish.Id);
}

// Adds the manager to the team and removes their requests to join.
void Enter(Transaction& tx, const Team& team, std::int64_t manager, TeamMembershipLevel level) {
    // This reads all rows of the manager without looking at the level. The manager must therefore
    // be in no team yet, or the old membership would be withdrawn as if it were a request. Join
    // and Create check this; an applicant fulfils it because entering any team deletes their other
    // requests.
    for (const TeamMember* wish : tx.ReadAll<TeamMember>("WHERE UserId = ?", manager))
        Withdraw(tx, *wish);
    TeamLife::EndInvitation(tx, team.Id, manager);
    Manager& profile = *tx.Change<Manager>(manager);
    profile.TeamId = team.Id;
    if (profile.IsMadeUp) profile.LastSeen = tx.Now(); // managers are online when they join
    const TeamMember& member =
        tx.Add(TeamMember{.TeamId = team.Id, .UserId = manager, .Level = level, .Since = tx.Now()});
    tx.Write(); // count the new member's trophies for the team
    // The newcomer is left out here, as they get the whole team in the next event.
    tx.Push(Without(Teams::IdsOfMembers(tx, team.Id), manager), CustomEventCode::TeamJoin,
            TeamJoinEventDTO{.TeamId = team.Id, .NewMember = RecordOf(tx, member)});
    // What follows needs a player with devices and deeds, which server-made managers don't have.
    if (profile.IsMadeUp) return;
    tx.Push(manager, CustomEventCode::TeamAcceptMember,
            AcceptTeamMemberRequestEventDTO{.Team = RecordOf(tx, team, manager)}); // to all devices
    Deeds::Report(tx.PlayerOf(manager), QuestAction::JoinOrCreateTeam);
}

const JobKind endInvitations("InvitationsToTeamEnd", [](Transaction& tx, Job& job) {
    // Invitations are ended player by player, so this runs as a job instead of holding up the
    // request that disbanded the team. The job's subject is the team's id, which is all that is
    // left of the team by then.
    job.ForEachPlayer(tx, [&](Player& player) { TeamLife::EndInvitation(tx, job.Subject, player.Id()); });
});

// Expects that the last member's row is already gone. The order matters at the start: former
// members are paid before the team's rows are deleted.
void Disband(Transaction& tx, std::int64_t team) {
    TeamChallenge::PayFormerMembers(tx, team);
    // With no members left, the remaining rows are open requests. Their senders are told that they
    // were rejected, so that they don't wait for an answer.
    for (const TeamMember* wish : tx.ReadAll<TeamMember>("WHERE TeamId = ?", team)) {
        tx.Push(wish->UserId, CustomEventCode::TeamRejectMember, RejectTeamMemberRequestEventDTO{.TeamId = team});
        tx.Remove<TeamMember>(wish->Id);
    }
    for (const TeamBoss* boss : tx.ReadAll<TeamBoss>("WHERE TeamId = ?", team))
        tx.Remove<TeamBoss>(boss->Id);
    tx.GetDatabase().Run("DELETE FROM messages WHERE Channel = ?", Chat::TeamChannel(team));
    // Goes through all types, not just the five shown in RecordOf, so that no ranking keeps the id
    // of a team that no longer exists.
    for (const HighscoreType type : Enumeration::Values<HighscoreType>())
        Ranking::OfTeams(tx.GetDatabase(), type).Remove(team);
    tx.Remove<Team>(team);
    endInvitations.Plan(tx, tx.Now(), team);
}

// Used for creating a team and for changing it.
template<class Request>
void Describe(Player& player, const Request& wanted, Team& team) {
    Transaction& tx = player.Tx;
    const std::string name(Text::Trim(wanted.Name));
    const std::string tag(Text::Trim(wanted.Tag));
    const std::string about(Text::Trim(Text::OnOneLine(wanted.Description)));
    const auto isLong = [](const std::string& text, ConfigTypes most) {
        // The size in bytes is compared first, with four bytes for each character, the most that
        // UTF-8 needs. With a limit of 20, a text of 81 bytes is too long without its characters
        // being counted; shorter ones are counted.
        return std::ssize(text) > 4 * ConfigHelper::GetInt(most) ||
               static_cast<std::int32_t>(Text::Length(text)) > ConfigHelper::GetInt(most);
    };
    // A team may keep a name that was valid under older rules.
    const bool isWritable =
        (name == team.Name || NameCharacters::AreAllowed(name, NameCharacters::AllowedTeamNameChars)) &&
        (tag == team.Tag || NameCharacters::AreAllowed(tag, NameCharacters::AllowedChars));
    if (!isWritable || NameGuru::TeamNameValidCheck(name) != NameStatus::Valid ||
        isLong(name, ConfigTypes::maxTeamName) || NameGuru::TeamTagValidCheck(tag) != NameStatus::Valid ||
        isLong(tag, ConfigTypes::maxTagName) || NameGuru::TeamDescriptionCheck(about) != NameStatus::Valid ||
        isLong(about, ConfigTypes::maxTeamDescriptionLength))
        throw Refusal(CustomErrorCode::InvalidTeamNameOrTag);
    // The team's own row is excluded, otherwise saving an edit with an unchanged name or tag would
    // be refused as taken.
    if (tx.ReadFirst<Team>("WHERE Name = ? AND Id <> ?", name, team.Id)) throw Refusal(CustomErrorCode::TeamNameExist);
    if (tx.ReadFirst<Team>("WHERE Tag = ? AND Id <> ?", tag, team.Id)) throw Refusal(CustomErrorCode::TeamTagExist);
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(static_cast<std::uint8_t>(wanted.Flag));
    team.Name = name;
    team.Tag = tag;
    // An unchanged line of the server stays translatable.
    if (about != TeamLife::AboutIn(Accounts::LanguageOf(tx, player.Id()), team)) team.About = about;
    team.Flag = country && country->AvailableForTeams ? wanted.Flag : 0;
    // Badge values outside the range are moved to its nearest end instead of being refused: 0
    // becomes 1.
    team.BadgeIcon = std::clamp(wanted.BadgeIcon, 1, teamBadgeIcons);
    team.BadgeBackground = std::clamp(wanted.BadgeBackground, 1, teamBadgeFrames);
    // Sets the top eight bits whatever was sent, so 0x00336699 becomes 0xFF336699. The unsigned
    // casts keep the bit operation free of signs.
    team.BadgeColor = static_cast<std::int32_t>(static_cast<std::uint32_t>(wanted.BadgeColor) | 0xFF000000);
    // A negative limit would mean the same as none, so it's stored as 0.
    team.MinimumGymTier = std::max(wanted.MinimumGymTier, 0);
    team.MinManagerPoints = std::max(wanted.MinManagerPoints, 0);
    team.IsPrivate = wanted.IsPrivate;
}

void Create(Player& player, const CreateTeamRequest& request, CreateTeamResponse& response) {
    if (!Teams::AreOpenTo(player)) throw Refusal(CustomErrorCode::CreateTeamFailed);
    if (player.Profile().TeamId != 0) throw Refusal(CustomErrorCode::MemberAlreadyExists);
    Team founded;
    // Describe works on a local Team, so a refused name or tag doesn't leave a row behind. The
    // team must then be added before Enter, which stores its id in the membership and the profile.
    Describe(player, request, founded);
    const Team& team = player.Tx.Add(std::move(founded));
    Enter(player.Tx, team, player.Id(), Leader);
    TeamLife::Advertise(player.Tx, team.Id);
    response.TeamDto = RecordOf(player.Tx, team, player.Id());
}

void Edit(Player& player, const EditTeamRequest& request, EditTeamResponse& response) {
    Transaction& tx = player.Tx;
    if (Teams::LevelOf(tx, request.TeamId, player.Id()) != Leader) throw Refusal(CustomErrorCode::EditTeamFailed);
    Team& team = *tx.Change<Team>(request.TeamId);
    // A copy, not a reference, because Describe overwrites the name in place.
    const std::string before = team.Name;
    const bool wasPrivate = team.IsPrivate;
    Describe(player, request, team);
    // Only a new name costs something; the tag, badge and requirements can be changed for free.
    // Paying after Describe means that a refused name isn't charged.
    if (team.Name != before)
        Wallet::Pay(player, {{static_cast<std::int16_t>(ConfigHelper::GetInt(ConfigTypes::team_name_change_currency)),
                              ConfigHelper::GetInt(ConfigTypes::team_name_change_cost)}});
    // A team that becomes open accepts all pending requests that its leader sees.
    if (wasPrivate && !team.IsPrivate)
        for (const TeamMember* wish :
             tx.ReadAll<TeamMember>("WHERE TeamId = ? AND Level = ? ORDER BY Since, Id", team.Id, Pending))
            if (!Teams::IsFull(tx, team.Id) && !Relations::Ignores(tx, player.Id(), wish->UserId))
                Membership::Decide(tx, team.Id, wish->UserId, true);
    tx.Write(); // other queries need the new name
    // Each member gets a record of their own, because it depends on the viewer. Building it takes
    // many queries, so members who can't be reached are skipped. The event is the one for accepted
    // applicants, used here to deliver the whole team again.
    for (const std::int64_t member : Teams::IdsOfMembers(tx, team.Id))
        if (tx.Server().Online().Reaches(member))
            tx.Push(member, CustomEventCode::TeamAcceptMember,
                    AcceptTeamMemberRequestEventDTO{.Team = RecordOf(tx, team, member)});
    response.TeamDto = RecordOf(tx, team, player.Id());
}

// Open to every player, also from outside the team; ShowMembers decides which applicants they see.
void Get(Player& player, const GetTeamRequest& request, GetTeamResponse& response) {
    const Team* team = player.Tx.Read<Team>(request.TeamId);
    if (!team) throw Refusal(CustomErrorCode::GetTeamFailed);
    response.TeamDto = RecordOf(player.Tx, *team, player.Id());
}

void List(Player& player, const GetTeamsListRequest& request, GetTeamsListResponse& response) {
    constexpr std::int32_t longestPage = 50;
    // ?1 is the search text, found anywhere in the name regardless of case or equal to the whole
    // tag. ?2 keeps open teams, ?3 those that the player could enter, with ?4 and ?5 as their
    // trophies and gym tier and ?6 as the largest team size. Full teams come last, then larger
    // ones come first; the id breaks ties, so that pages don't overlap. The arguments below must
    // stay in this order.
    constexpr auto wanted =
        "WHERE (?1 = '' OR instr(lower(Name), lower(?1)) > 0 OR Tag = ?1) AND (?2 = 0 OR IsPrivate = 0)"
        " AND (?3 = 0 OR (MinManagerPoints <= ?4 AND MinimumGymTier <= ?5 AND Members < ?6))"
        " ORDER BY Members >= ?6, Members DESC, Id LIMIT ?7 OFFSET ?8";
    // Counts accepted members, so requests don't make a team look full. The inner join also drops
    // teams without a single accepted member.
    const std::string all = "JOIN (SELECT TeamId, COUNT(*) AS Members FROM teamMembers WHERE Level <> " +
                            std::to_string(static_cast<int>(Pending)) + " GROUP BY TeamId) ON TeamId = Id ";
    response.TeamListDto.Emplace();
    for (const Team* team : player.Tx.ReadAll<Team>(
             all + wanted, Text::Trim(request.Name), request.ShowOnlyOpenTeams, request.ShowMeetsRequirmentTeams,
             player.Profile().Trophies, Gyms::HighestTier(player), ConfigHelper::GetInt(ConfigTypes::max_team_members),
             std::clamp(request.Count, 0, longestPage), std::max(request.Skip, 0)))
        response.TeamListDto.push_back(RecordOf(player.Tx, *team, player.Id()));
}

void GetLeaderboard(Player& player, const GetTeamsLeaderboardRequest& request, GetTeamsLeaderboardResponse& response) {
    Transaction& tx = player.Tx;
    const Ranking ranking = Ranking::OfTeams(tx.GetDatabase(), request.Type);
    // The page is fetched with the number of skipped teams, then each team raises the rank by one:
    // after skipping 20, the first is 21. A team that ShowInList leaves out still uses up its
    // rank, so those after it keep their right place.
    std::int32_t rank = std::max(request.Skip, 0);
    response.TeamsLeaderboardDto.Emplace();
    for (const std::int64_t id : ranking.Page(rank, std::clamp(request.Count, 0, 100)))
        if (auto entry = Teams::ShowInList(player, id, ++rank, ranking.PointsOf(id)))
            response.TeamsLeaderboardDto.push_back(std::move(entry));
}

void Join(Player& player, const JoinTeamRequest& request, JoinTeamResponse& response) {
    if (!Teams::AreOpenTo(player)) throw Refusal(CustomErrorCode::JoinTeamFailed);
    Membership::Join(player.Tx, request.TeamId, player.Id());
    // The team is returned whether the player got in or has just asked. In the second case their
    // own request is in the list of members, since ShowMembers shows it to them.
    response.TeamDto = RecordOf(player.Tx, *player.Tx.Read<Team>(request.TeamId), player.Id());
}

void Leave(Player& player, const LeaveTeamRequest& request, LeaveTeamResponse& response) {
    // Copied now because Membership::Leave sets the profile's TeamId to 0, and the id is needed
    // for the answer.
    const std::int64_t team = player.Profile().TeamId;
    if (team == 0 || team != request.TeamId) throw Refusal(CustomErrorCode::LeaveTeamFailed);
    // A leader must hand over the team first, unless they are alone; then leaving disbands it.
    if (Teams::LevelOf(player.Tx, team, player.Id()) == Leader && Teams::MembersOf(player.Tx, team).size() > 1)
        throw Refusal(CustomErrorCode::LeaderLeaveError);
    if (Rosters::IsNeeded(player.Tx, player.Id())) throw Refusal(CustomErrorCode::LeaveTeamFailed);
    Membership::Leave(player.Tx, player.Id());
    response.MembersListDto = ShowMembers(player.Tx, team, player.Id());
}

void Remove(Player& player, const RemoveTeamMemberRequest& request, RemoveTeamMemberResponse& response) {
    Transaction& tx = player.Tx;
    const auto asker = Teams::LevelOf(tx, request.TeamId, player.Id());
    const auto other = Teams::LevelOf(tx, request.TeamId, request.MemberId);
    // Veterans can remove members, and the leader can remove both. Nobody can remove the leader or
    // themselves this way, and applicants aren't covered, as their level matches neither case.
    const bool mayGo =
        (other == Member && (asker == Veteran || asker == Leader)) || (other == Veteran && asker == Leader);
    if (!mayGo || Rosters::IsNeeded(tx, request.MemberId)) throw Refusal(CustomErrorCode::RemoveTeamMemberFailed);
    Write(tx, *tx.Read<Team>(request.TeamId), request.MemberId, "TeamKickedPlayer");
    // The flag makes the others see a removal instead of a voluntary departure.
    Membership::Leave(tx, request.MemberId, true);
    response.MembersListDto = ShowMembers(tx, request.TeamId, player.Id());
}

void Promote(Player& player, const PromoteTeamMemberRequest& request, PromoteTeamMemberResponse& response) {
    Transaction& tx = player.Tx;
    // This may be an applicant's row. None of the cases below accepts the level Pending, so such a
    // request ends in the refusal.
    TeamMember* member = FindMember(tx, request.TeamId, request.UserId);
    if (Teams::LevelOf(tx, request.TeamId, player.Id()) != Leader || !member || request.UserId == player.Id())
        throw Refusal(CustomErrorCode::PromoteTeamMemberFailed);
    response.MembersListDto.Emplace();
    const Team& team = *tx.Read<Team>(request.TeamId);
    // Leadership goes only to a veteran; a plain member must be promoted twice. The limit for
    // veterans needs no check here, since the two swap places: of 3 veterans one becomes leader,
    // and the old leader is the third again. The answer holds both changed records.
    if (request.Rank == Leader && member->Level == Veteran) {
        Membership::HandOver(tx, team.Id, request.UserId);
        response.MembersListDto.push_back(RecordOf(tx, *FindMember(tx, team.Id, player.Id())));
    } else if ((request.Rank == Veteran && member->Level == Member) ||
               (request.Rank == Member && member->Level == Veteran)) {
        const auto veterans = std::ranges::count(Teams::MembersOf(tx, team.Id), Veteran, &TeamMember::Level);
        // The limit counts for promotions, not for demotions. With a limit of 3, a fourth veteran
        // is refused.
        if (request.Rank == Veteran && veterans >= ConfigHelper::GetInt(ConfigTypes::max_team_veterans))
            throw Refusal(CustomErrorCode::PromoteTeamMemberFailed);
        // Set before the push, so that the record built for it shows the new rank.
        member->Level = request.Rank;
        Write(tx, team, request.UserId, request.Rank == Veteran ? "TeamPromotedPlayerVeteran" : "TeamVeteranDemote");
        tx.Push(Teams::IdsOfMembers(tx, team.Id), CustomEventCode::TeamPromoteMember,
                PromoteTeamMemberEventDTO{team.Id, Records(std::vector{*RecordOf(tx, *member)})});
    } else {
        throw Refusal(CustomErrorCode::PromoteTeamMemberFailed);
    }
    response.MembersListDto.push_back(RecordOf(tx, *member));
}

void Respond(Player& player, const RespondToTeamJoinRequestRequest& request,
             RespondToTeamJoinRequestResponse& response) {
    if (!Teams::IsOfficer(player.Tx, request.TeamId, player.Id()) ||
        Teams::LevelOf(player.Tx, request.TeamId, request.UserId) != Pending)
        throw Refusal(CustomErrorCode::RespondToTeamJoinRequestFailed);
    Membership::Decide(player.Tx, request.TeamId, request.UserId, request.accepted);
    response.MembersListDto = ShowMembers(player.Tx, request.TeamId, player.Id());
}

// Joins the fields with bars; a bar inside a field is replaced.
std::string WithBars(std::initializer_list<std::string> fields) {
    std::string all;
    for (const std::string& field : fields) {
        if (!all.empty()) all += '|';
        // Keeps the number of fields fixed whatever players type: "A|B" and "C" become "A/B|C",
        // which still splits into two.
        std::ranges::replace_copy(field, std::back_inserter(all), '|', '/');
    }
    return all;
}

// The team data in a recruitment message, with the requirements for joining.
std::string CardOf(Transaction& tx, const Team& team) {
    // The fields have no names and are told apart by their position, so their order and number are
    // part of the format.
    return WithBars({team.Name, team.Tag, std::to_string(Teams::MembersOf(tx, team.Id).size()),
                     std::to_string(team.MinManagerPoints), std::to_string(team.MinimumGymTier),
                     std::to_string(team.BadgeBackground), std::to_string(team.BadgeColor),
                     std::to_string(team.BadgeIcon), std::to_string(team.Id)});
}

void CallForMembers(Player& player, const ShareTeamLinkRequest& request, ShareTeamLinkResponse& response) {
    Transaction& tx = player.Tx;
    // Null for those who aren't officers, so the check below must test the pointer first. A team
    // that has never called has no time set, which counts as 0 and so as long past.
    Team* team = Teams::IsOfficer(tx, request.TeamId, player.Id()) ? tx.Change<Team>(request.TeamId) : nullptr;
    if (!team || team->MayCallAgain.value_or(0) > tx.Now() || Teams::IsFull(tx, team->Id))
        throw Refusal(CustomErrorCode::ShareTeamLinkFailed);
    Membership::CallForMembers(tx, *team, player.Id(), tx.Now());
    TeamLife::Advertise(tx, team->Id);
    // Despite its name, this is the time from which the team may call again, just set by
    // Membership::CallForMembers. The members get the same time in the event.
    response.sent = team->MayCallAgain;
    tx.Push(Teams::IdsOfMembers(tx, team->Id), CustomEventCode::NewTeamShareLink,
            ShareTeamLinkEventDTO{team->MayCallAgain});
}

void Invite(Player& player, const InviteFrientToTeamRequest& request, InviteFrientToTeamResponse&) {
    Transaction& tx = player.Tx;
    const std::int64_t id = player.Profile().TeamId;
    if (!Teams::IsOfficer(tx, id, player.Id()) || Teams::IsFull(tx, id) ||
        !Relations::AreFriends(tx, player.Id(), request.ToUserId))
        throw Refusal(CustomErrorCode::InviteFrientToTeamFailed);
    const Team& team = *tx.Read<Team>(id);
    const Manager& guest = *tx.Read<Manager>(request.ToUserId);
    // Another officer may have been faster.
    if (guest.TeamId == id || TeamLife::IsInvited(tx, id, request.ToUserId)) return;
    // The guest has already asked to join, so both sides agree and no invitation is needed.
    if (Teams::LevelOf(tx, id, request.ToUserId) == Pending) return Membership::Decide(tx, id, request.ToUserId, true);
    // Server-made managers never leave a team for another one.
    if (guest.IsMadeUp && (guest.TeamId != 0 || !Suits(tx, team, guest)))
        throw Refusal(CustomErrorCode::InviteFrientToTeamFailed);
    // This sends the chat message and the letter; the call after it leaves the invitation itself
    // to TeamLife, which Join asks later.
    Membership::Invite(tx, team, player.Id(), request.ToUserId);
    TeamLife::Invite(tx, id, request.ToUserId);
}

// Constructing these objects ties each operation to its handler.
const Handles create(Operations::CreateTeamOp, &Create);
const Handles edit(Operations::EditTeamOp, &Edit);
const Handles getTeam(Operations::GetTeamOp, &Get);
const Handles listTeams(Operations::GetTeamsListOp, &List);
const Handles leaderboard(Operations::GetTeamsLeaderboardOp, &GetLeaderboard);
const Handles join(Operations::JoinTeamOp, &Join);
const Handles leave(Operations::LeaveTeamOp, &Leave);
const Handles removeMember(Operations::RemoveTeamMemberOp, &Remove);
const Handles promote(Operations::PromoteTeamMemberOp, &Promote);
const Handles respond(Operations::RespondToTeamJoinRequestOp, &Respond);
const Handles callForMembers(Operations::ShareTeamLinkOp, &CallForMembers);
const Handles invite(Operations::InviteFrientToTeamOp, &Invite);

const Adds<LoginBatchResponse> ownTeam([](Player& player, LoginBatchResponse& response) {
    if (const std::int64_t team = player.Profile().TeamId) response.ClubId = team;
});

// Goes past the checks of the Leave handler: a leader can end their account while others are in
// the team, and Membership::Leave then finds a successor. Open requests are withdrawn first, which
// also takes them off the officers' lists.
const Adds<AccountEnd> goodbye([](Player& player, AccountEnd&) {
    for (const TeamMember* wish : player.Tx.ReadAll<TeamMember>("WHERE UserId = ? AND Level = ?", player.Id(), Pending))
        Withdraw(player.Tx, *wish);
    if (player.Profile().TeamId != 0) Membership::Leave(player.Tx, player.Id());
});

}

// An open team, or an invitation to a private one, lets the manager in at once; otherwise a
// Pending row is added and the officers are told. An invitation replaces the officers' consent but
// not the requirements, and the team must have room in any case, even for a mere request.
void Membership::Join(Transaction& tx, std::int64_t teamId, std::int64_t manager) {
    const Team* team = tx.Read<Team>(teamId);
    const Manager& profile = *tx.Read<Manager>(manager);
    if (!team) throw Refusal(CustomErrorCode::JoinTeamFailed);
    if (profile.TeamId != 0) throw Refusal(CustomErrorCode::MemberAlreadyExists);
    // Asking twice is no error, but must not add a second row or tell the officers again.
    if (FindMember(tx, teamId, manager)) return; // the team hasn't answered yet
    if (Teams::IsFull(tx, teamId)) throw Refusal(CustomErrorCode::MaxTeamMembersReached);
    if (!Suits(tx, *team, profile)) throw Refusal(CustomErrorCode::MemberNotMeetReq);
    if (!team->IsPrivate || TeamLife::IsInvited(tx, teamId, manager)) return Enter(tx, *team, manager, Member);
    const TeamMember& wish =
        tx.Add(TeamMember{.TeamId = teamId, .UserId = manager, .Level = Pending, .Since = tx.Now()});
    auto officers = Officers(tx, teamId);
    // ShowMembers hides applicants from officers who ignore them, so these officers aren't
    // notified either.
    std::erase_if(officers, [&](std::int64_t officer) { return Relations::Ignores(tx, officer, manager); });
    tx.Push(std::move(officers), CustomEventCode::TeamRequestJoin,
            SendTeamMemberRequestEventDTO{.TeamId = teamId, .Applicant = RecordOf(tx, wish)});
    TeamLife::ThinkAbout(tx, wish);
}

// Doesn't check the waiting time or whether there is room, which is up to the caller. The setting
// is in minutes: a call at 1000 with a wait of 30 allows the next one at 2800.
void Membership::CallForMembers(Transaction& tx, Team& team, std::int64_t caller, std::int32_t when) {
    team.MayCallAgain = when + 60 * ConfigHelper::GetInt(ConfigTypes::TeamShareLinkCoolDown);
    Chat::Post(tx, caller, Chat::RecruitmentChannel(), team.About, CardOf(tx, team), when);
}

// The guest gets the invitation twice, as a chat message with the team's card and as a letter from
// the same sender.
void Membership::Invite(Transaction& tx, const Team& team, std::int64_t from, std::int64_t to) {
    Chat::Write(tx, from, to, team.About, CardOf(tx, team));
    Letter letter = LetterOf(team, "TeamInvitation", InboxMessageType::ShareTeamLink);
    letter.FromId = from;
    Letters::Send(tx, to, letter);
}

// The applicant must have an open request, as its row is used without a check when they are
// rejected. Trophies and gym tier aren't compared again, so an applicant who has since dropped
// below the limits can still be accepted.
void Membership::Decide(Transaction& tx, std::int64_t teamId, std::int64_t applicant, bool isAccepted) {
    const Team& team = *tx.Read<Team>(teamId);
    if (isAccepted) {
        if (Teams::IsFull(tx, teamId)) throw Refusal(CustomErrorCode::MaxTeamMembersReached);
        Enter(tx, team, applicant, Member);
        return Write(tx, team, applicant, "TeamJoinRequestAccepted");
    }
    // The row goes first, so the request is already closed when the applicant hears of it.
    Withdraw(tx, *FindMember(tx, teamId, applicant));
    tx.Push(applicant, CustomEventCode::TeamRejectMember, RejectTeamMemberRequestEventDTO{.TeamId = teamId});
    Write(tx, team, applicant, "TeamJoinRequestDenied");
}

void Membership::SendShare(Transaction& tx, const Team& team, std::int64_t manager, const ItemIdCounts& rewards) {
    // Without rewards there is no letter at all, so callers needn't check for an empty share.
    if (!rewards.empty()) Letters::Send(tx, manager, LetterOf(team, "TeamShare", InboxMessageType{}), rewards);
}

// Works in a fixed order: settle the player's share, clear the profile, withdraw their fighters,
// tell the team, delete the row, then find a new leader or disband.
void Membership::Leave(Transaction& tx, std::int64_t manager, bool isRemoved) {
    Manager& profile = *tx.Change<Manager>(manager);
    const std::int64_t team = profile.TeamId;
    const TeamMember* const member = FindMember(tx, team, manager);
    if (member && !profile.IsMadeUp) {
        TeamFarewell farewell{.Team = team};
        // The listeners fill in the rewards that the player is owed. They run while the profile
        // and the row still show the membership.
        Adds<TeamFarewell>::To(tx.PlayerOf(manager), farewell);
        SendShare(tx, *tx.Read<Team>(team), manager, farewell.Rewards);
    }
    // Cleared even without a membership row, so that the profile doesn't keep pointing to a team
    // that doesn't list the manager.
    profile.TeamId = 0;
    if (!member) return;
    for (const SeasonFighter* offered : tx.ReadAll<SeasonFighter>("WHERE UserId = ?", manager))
        Rosters::Drop(tx, offered->FighterId);
    // Collected before the row is deleted, so the list is that of the team before the departure.
    const auto told = Teams::IdsOfMembers(tx, team);
    if (isRemoved)
        tx.Push(told, CustomEventCode::TeamRemoveMember,
                TeamRemoveMemberEventDTO{.TeamId = team, .MemberUserId = manager});
    else
        tx.Push(told, CustomEventCode::TeamLeave, TeamLeaveEventDTO{.TeamId = team, .MemberUserId = manager});
    // Must be read before the removal, since member points to the row that is deleted next.
    const bool wasLeader = member->Level == Leader;
    tx.Remove<TeamMember>(member->Id);
    const auto left = Teams::MembersOf(tx, team);
    if (left.empty()) return Disband(tx, team);
    // If TeamLife names no heir, the first of the remaining members takes over, so a team with
    // members isn't left without a leader.
    if (wasLeader) HandOver(tx, team, TeamLife::HeirOf(tx, team).value_or(left.front()->UserId));
    tx.Write(); // update the team's sum without this member
    Team::Rank(tx.GetDatabase(), team);
}

// Sends the manager's fresh record to the other players in the team, using the event for changed
// ranks although the rank stays the same. Does nothing for a manager without a team.
void Membership::ShowChanges(Transaction& tx, std::int64_t manager) {
    const std::int64_t team = tx.Read<Manager>(manager)->TeamId;
    if (const TeamMember* member = team != 0 ? FindMember(tx, team, manager) : nullptr)
        tx.Push(Without(Teams::PlayersOf(tx, team), manager), CustomEventCode::TeamPromoteMember,
                PromoteTeamMemberEventDTO{team, Records(std::vector{*RecordOf(tx, *member)})});
}

// The manager must be in the team; otherwise the old leader would step down with nobody in their
// place. Called from Promote, it changes two rows. Called from Leave, the old leader's row is
// already gone, so just the heir changes.
void Membership::HandOver(Transaction& tx, std::int64_t team, std::int64_t manager) {
    std::vector<TeamMemberDTO> changed;
    for (const TeamMember* member : Teams::MembersOf(tx, team)) {
        if (member->Level != Leader && member->UserId != manager) continue;
        TeamMember& one = *tx.Change<TeamMember>(member->Id);
        one.Level = one.UserId == manager ? Leader : Veteran;
        changed.push_back(*RecordOf(tx, one));
        // Reached for the former leader, who learns by letter that someone else leads the team
        // now.
        if (one.UserId != manager) Write(tx, *tx.Read<Team>(team), one.UserId, "TeamNewLeader");
    }
    // One event carries all changed ranks, so members don't see a moment with two leaders or none.
    tx.Push(Teams::IdsOfMembers(tx, team), CustomEventCode::TeamPromoteMember,
            PromoteTeamMemberEventDTO{team, Records(changed)});
    Write(tx, *tx.Read<Team>(team), manager, "TeamPromotedPlayer");
    TeamLife::Advertise(tx, team);
}

}
