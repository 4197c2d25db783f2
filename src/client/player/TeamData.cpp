/*
 * Keeps a team's record together with a member list and a table of places that are derived from
 * it. A new record goes through Update, which merges the members by user ID and rebuilds the
 * places. Applicants share the list with members and differ only in their level, so the queries
 * filter by level. Setters write into the record first and raise their event afterwards, so
 * listeners can read the new values at once.
 */
#include "client/player/TeamData.h"

#include "base/core/Log.h"
#include "base/core/ServerDateTime.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/player/SceneHelpers.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Teams.h"

#include <algorithm>
#include <tuple>

namespace tolvex {

namespace {

using Level = TeamMembershipLevel;

// Serves both as sort order and as membership test: 0 means that somebody is no member, which
// includes applicants. Where and IsTeamMember depend on that.
int PriorityInList(TeamMembershipLevel level) {
    return level == Level::Leader ? 5 : level == Level::Veteran ? 4 : level == Level::Member ? 3 : 0;
}

auto ById(std::int64_t userID) {
    return [userID](const TeamData::MemberPointer& member) { return member->UserId() == userID; };
}

}

// Decides whether UpdateMembersList reports a change, so a field that listeners should hear about
// must be in this tuple. AvatarID() makes a missing avatar equal to the default one.
bool operator==(const TeamMemberData& one, const TeamMemberData& other) {
    const auto valuesOf = [](const TeamMemberData& member) {
        const TeamMemberDTO& record = *member.WrappedDTO();
        return std::tuple(record.UserId, std::string(record.ManagerName), std::string(record.GymName),
                          record.MemberLevel, record.Joined, record.ManagerPoints, record.Prestige, record.IsOnline,
                          record.OnlineSinceDate, member.AvatarID());
    };
    return valuesOf(one) == valuesOf(other);
}

// Compares identity and appearance only; teams with different members, ranks or descriptions can
// be equal.
bool operator==(const TeamData& one, const TeamData& other) {
    const auto valuesOf = [](const TeamDTO& record) {
        return std::tuple(record.TeamId, std::string(record.Name), std::string(record.Tag), record.Flag,
                          record.BadgeIcon, record.BadgeColor, record.BadgeBackground);
    };
    return valuesOf(*one.WrappedDTO()) == valuesOf(*other.WrappedDTO());
}

// The base gets a copy because Update still needs the record to fill the members and places.
TeamData::TeamData(Record<TeamDTO> record) : DTOWrapper(record) {
    Update(std::move(record));
}

void TeamData::Update(Record<TeamDTO> record) {
    if (!record) {
        Log::e("Can't update team data. TeamDTO is null");
        return;
    }
    DTOWrapper::Update(std::move(record));
    // Read from the wrapper, as record has just been moved from.
    const TeamDTO& team = *WrappedDTO();
    Members named;
    for (const auto& member : team.Members)
        named.push_back(std::make_shared<TeamMemberData>(member));
    UpdateMembersList(named);
    OnShareLinkCoolDownChanged(team.LastSharedTeamLink);
    // Without this, a highscore type that is missing in the new record would keep its old place.
    places.clear();
    // A place needs both numbers, so a score without a rank is left out.
    for (const auto& [type, score] : team.TeamScores)
        if (const std::int64_t* const rank = team.TeamRanks.Find(type))
            places[static_cast<HighscoreType>(type)] = {*rank, score};
}

void TeamData::Update(const TeamData& other) {
    Update(other.CloneDTO());
    // The update above only adds and changes members; those who have left go here, before
    // listeners hear of All.
    RemoveMemberFromMemberList(other.members);
    OnUpdated(*this, TeamDataUpdateType::All);
}

void TeamData::UpdateFlag(std::int32_t flagID) {
    WrappedDTO()->Flag = flagID;
    OnUpdated(*this, TeamDataUpdateType::UpdateFlag);
}

// All three parts are set before the event, so listeners don't see a mixture of two badges.
void TeamData::UpdateBadge(std::int32_t badgeIcon, std::int32_t badgeBackground, std::int32_t badgeColor) {
    TeamDTO& team = *WrappedDTO();
    team.BadgeIcon = badgeIcon;
    team.BadgeBackground = badgeBackground;
    team.BadgeColor = badgeColor;
    OnUpdated(*this, TeamDataUpdateType::UpdateBadge);
}

void TeamData::UpdateData(const std::string& name, const std::string& tag, const std::string& description,
                          std::int32_t minimumGymTier, std::int32_t minManagerPoints, bool isPrivate) {
    TeamDTO& team = *WrappedDTO();
    team.Name = name;
    team.Tag = tag;
    team.Description = description;
    team.MinimumGymTier = minimumGymTier;
    team.MinManagerPoints = minManagerPoints;
    team.IsPrivate = isPrivate;
    OnUpdated(*this, TeamDataUpdateType::UpdateDescriptiveData);
}

// Raises the event for the cooldown and not OnUpdated.
void TeamData::UpdateShareTeamLinkDate(std::optional<std::int32_t> time) {
    WrappedDTO()->LastSharedTeamLink = time;
    OnShareLinkCoolDownChanged(time);
}

void TeamData::UpdateMembersList(const Members& given) {
    for (const MemberPointer& member : given) {
        const MemberPointer known = GetTeamMember(member->UserId());
        if (!known) {
            members.push_back(member);
            continue;
        }
        // Must be compared before the update, since afterwards the old values are gone.
        const bool isChanged = *known != *member;
        // The known object stays and gets the new record, so pointers that were handed out earlier
        // show the new data. This happens even if no compared field has changed.
        known->Update(member->WrappedDTO());
        if (isChanged) OnUpdated(*this, TeamDataUpdateType::AddOrUpdateMember);
    }
}

// An unknown ID changes nothing and raises no event.
void TeamData::RemoveMember(std::int64_t userID) {
    const auto found = std::ranges::find_if(members, ById(userID));
    if (found == members.end()) return;
    members.erase(found);
    OnUpdated(*this, TeamDataUpdateType::RemoveMember);
}

// An empty list removes everybody, applicants too. However many leave, there is one event.
void TeamData::RemoveMemberFromMemberList(const Members& staying) {
    const auto leaves = [&](const MemberPointer& member) {
        return std::ranges::none_of(staying, ById(member->UserId()));
    };
    if (std::erase_if(members, leaves) > 0) OnUpdated(*this, TeamDataUpdateType::RemoveMember);
}

// Somebody whose level is neither Pending nor has a priority is in neither result.
TeamData::Members TeamData::Where(bool isApplicant) const {
    Members found;
    for (const MemberPointer& member : members)
        if (isApplicant ? member->MemberLevel() == Level::Pending : PriorityInList(member->MemberLevel()) > 0)
            found.push_back(member);
    return found;
}

TeamData::Members TeamData::GetMembers() const {
    return Where(false);
}

TeamData::Members TeamData::GetTeamApplications() const {
    return Where(true);
}

TeamData::Members TeamData::GetSortedMembers() const {
    Members sorted = GetMembers();
    std::ranges::stable_sort(sorted, {}, [](const MemberPointer& member) {
        const TeamMemberDTO& record = *member->WrappedDTO();
        // Whole minutes, so that differences of seconds don't outweigh the manager points.
        const auto awayForMinutes =
            static_cast<std::int64_t>(ServerDateTime::PassedFrom(record.OnlineSinceDate).TotalMinutes());
        // The sort is ascending, so values that should come first when high are negated. A veteran
        // who is offline (-4) still precedes a member who is online (-3). Full ties keep their
        // order of arrival.
        return std::tuple(-PriorityInList(record.MemberLevel), !record.IsOnline, awayForMinutes, -record.ManagerPoints);
    });
    return sorted;
}

TeamData::Members TeamData::GetSortedTeamApplicants() const {
    Members sorted = GetTeamApplications();
    std::ranges::stable_sort(sorted, {}, [](const MemberPointer& member) {
        const TeamMemberDTO& record = *member->WrappedDTO();
        // False sorts before true, so those online come first, then the earlier date, then more
        // points.
        return std::tuple(!record.IsOnline, record.OnlineSinceDate, -record.ManagerPoints);
    });
    return sorted;
}

TeamData::MemberPointer TeamData::GetLeader() const {
    const auto found = std::ranges::find(members, Level::Leader, &TeamMemberData::MemberLevel);
    return found == members.end() ? nullptr : *found;
}

TeamData::MemberPointer TeamData::GetTeamMember(std::int64_t userID) const {
    const auto found = std::ranges::find_if(members, ById(userID));
    return found == members.end() ? nullptr : *found;
}

// None for a stranger, so the permission checks below work with any ID.
TeamMembershipLevel TeamData::GetMembershipLevel(std::int64_t userID) const {
    const MemberPointer member = GetTeamMember(userID);
    return member ? member->MemberLevel() : Level::None;
}

bool TeamData::IsTeamMember(std::int64_t userID) const {
    return PriorityInList(GetMembershipLevel(userID)) > 0;
}

bool TeamData::HasOfficerPrivileges(std::int64_t userID) const {
    const TeamMembershipLevel level = GetMembershipLevel(userID);
    return level == Level::Leader || level == Level::Veteran;
}

// An applicant gets false even about their own fighter.
bool TeamData::IsUserAllowedToViewHiddenTVTChoices(std::int64_t userID, bool isAboutOwnFighter) const {
    return HasOfficerPrivileges(userID) || (GetMembershipLevel(userID) == Level::Member && isAboutOwnFighter);
}

// Applicants take no place. A team above the limit also counts as full.
bool TeamData::TeamIsFull() const {
    return std::ssize(GetMembers()) >= static_cast<std::ptrdiff_t>(ConfigHelper::Get(ConfigTypes::max_team_members));
}

std::string TeamData::GetRankString() const {
    const std::int32_t rank = WrappedDTO()->TeamRank;
    // Rank 0 means unranked and gives a translated text instead of a number.
    return rank != 0 ? GlobalizationServiceFormatter::NumberToString(rank)
                     : std::string(ScriptLocalization::Game::TeamUnranked);
}

Color TeamData::GetTeamColorWithBrightnessLimit(float normalisedMinimumBrightness) const {
    const Color color = Util::IntToColor(WrappedDTO()->BadgeColor).WithAlpha(1);
    // The limit only raises: with a minimum of 0.5, brightness 0.3 becomes 0.5, while 0.8 stays.
    return Util::WithBrightness(color, std::max(Util::BrightnessOf(color), normalisedMinimumBrightness));
}

}
