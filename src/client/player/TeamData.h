#pragma once

#include "base/core/Event.h"
#include "base/engine/Math.h"
#include "client/player/DTOWrapper.h"
#include "client/player/UserInfo.h"
#include "shared/messages/Teams.h"

#include <map>
#include <memory>
#include <vector>

namespace tolvex {

// A member of a team, or an applicant.
class TeamMemberData : public DTOWrapper<TeamMemberDTO> {
public:
    using DTOWrapper::DTOWrapper;

    std::int64_t UserId() const { return WrappedDTO()->UserId; }
    TeamMembershipLevel MemberLevel() const { return WrappedDTO()->MemberLevel; }
    std::int32_t AvatarID() const { return WrappedDTO()->AvatarId.value_or(UserInfo::DefaultAvatarID()); }

    friend bool operator==(const TeamMemberData& one, const TeamMemberData& other);
};

enum class TeamDataUpdateType : std::uint8_t {
    None = 0,
    UpdateFlag = 1,
    UpdateBadge = 2,
    UpdateDescriptiveData = 3,
    AddOrUpdateMember = 4,
    RemoveMember = 5,
    All = 6
};

// A team of managers with its data, members and applicants.
class TeamData : public DTOWrapper<TeamDTO> {
public:
    using MemberPointer = std::shared_ptr<TeamMemberData>;
    using Members = std::vector<MemberPointer>;

    explicit TeamData(Record<TeamDTO> record);

    Event<const TeamData&, TeamDataUpdateType> OnUpdated;
    Event<std::optional<std::int32_t>> OnShareLinkCoolDownChanged;

    std::int64_t TeamId() const { return WrappedDTO()->TeamId; }
    std::string Name() const { return WrappedDTO()->Name; }
    std::string Tag() const { return WrappedDTO()->Tag; }
    std::string ChatChannel() const { return WrappedDTO()->ChatChannel; }
    bool IsPrivate() const { return WrappedDTO()->IsPrivate; }

    // Members who are missing in the new record stay: the server reports each one who leaves.
    void Update(Record<TeamDTO> record) override;
    // With data that has just come from the server, including all members.
    void Update(const TeamData& other);

    // A leader's changes, which are kept here until they are saved.
    void UpdateFlag(std::int32_t flagID);
    void UpdateBadge(std::int32_t badgeIcon, std::int32_t badgeBackground, std::int32_t badgeColor);
    void UpdateData(const std::string& name, const std::string& tag, const std::string& description,
                    std::int32_t minimumGymTier, std::int32_t minManagerPoints, bool isPrivate);

    // The time when the team may advertise for members again.
    void UpdateShareTeamLinkDate(std::optional<std::int32_t> time);

    void UpdateMember(const MemberPointer& member) { UpdateMembersList({member}); }
    void UpdateMembersList(const Members& members);
    void RemoveMember(std::int64_t userID);
    // Removes all members except these.
    void RemoveMemberFromMemberList(const Members& staying);

    Members GetMembers() const; // without applicants
    Members GetSortedMembers() const;
    Members GetTeamApplications() const;
    Members GetSortedTeamApplicants() const;
    MemberPointer GetLeader() const;
    MemberPointer GetTeamMember(std::int64_t userID) const; // or an applicant

    TeamMembershipLevel GetMembershipLevel(std::int64_t userID) const;
    bool IsTeamMember(std::int64_t userID) const;
    bool IsLeader(std::int64_t userID) const { return GetMembershipLevel(userID) == TeamMembershipLevel::Leader; }
    bool HasOfficerPrivileges(std::int64_t userID) const;
    // Officers choose who fights for the team; other members only see what concerns their own fighters.
    bool IsUserAllowedToSetActiveTVTRoster(std::int64_t userID) const { return HasOfficerPrivileges(userID); }
    bool IsUserAllowedToViewHiddenTVTChoices(std::int64_t userID, bool isAboutOwnFighter) const;
    bool TeamIsFull() const;

    struct Place {
        std::int64_t rank = 0;
        std::int64_t score = 0;
    };
    const std::map<HighscoreType, Place>& TeamRanksData() const { return places; }
    std::string GetRankString() const;
    // The team's colour, light enough for a dark background; 1 is the lightest.
    Color GetTeamColorWithBrightnessLimit(float normalisedMinimumBrightness) const;

    friend bool operator==(const TeamData& one, const TeamData& other);

private:
    Members Where(bool isApplicant) const;

    Members members; // in order of arrival
    std::map<HighscoreType, Place> places;
};

}
