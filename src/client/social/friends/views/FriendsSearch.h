#pragma once

#include "base/ui/ListRow.h"
#include "client/screens/views/PopupPanel.h"
#include "client/social/friends/FriendSearchFor.h"
#include "shared/messages/ManagerProfile.h"

namespace tolvex {

class NameWithTeamTag;
class AvatarDisplay;
namespace ui {
class Button;
class Label;
class ListView;
class Sprite;
class TextInput;
}

// A found manager. A tap opens the profile, the plus button sends a friend request. If the search is for somebody to
// invite, both choose the manager.
class FriendSearchElement : public ui::RowOf<ManagerProfileInfoDTO> {
public:
    void AddFriend();

    DESCRIBED(FriendSearchElement)

protected:
    void Fill(const ManagerProfileInfoDTO& manager) override;
    std::int64_t IdOf(const ManagerProfileInfoDTO& manager) const override { return manager.UserId; }

private:
    bool IsToChoose() const;
    void ShowState();

    Ref<AvatarDisplay> avatar;
    Ref<ui::Label> playerName;
    Ref<NameWithTeamTag> gymName;
    Ref<ui::Label> mutualFriends;
    Ref<ui::Sprite> flag;
    Ref<ui::Sprite> gymPicture;
    Ref<ui::Button> addButton;
    Ref<SceneObject> asked;
};

// Finds managers by the beginning of their name or their gym's name, or by their ID.
class FriendsSearch : public PopupOf<std::optional<FriendSearchFor>> {
public:
    void Created() override;
    void Refresh() override;

    bool IsToChoose() const { return Subject().has_value(); }
    void OnSearch();
    void ToggleFilter();

    DESCRIBED(FriendsSearch)

private:
    MEMBER_ENUMERATION(ResultFilter, std::int32_t, NONE = 0, MANAGERNAME = 1, GYMNAME = 2);
    using Managers = std::vector<Record<ManagerProfileInfoDTO>>;

    void OnResponse(const ManagerProfileInfoResponse& response);
    void ShowFriendsList();
    void HandlePressed(ui::ListRow& row);

    Ref<ui::TextInput> nameField;
    Ref<ui::Label> filterLabel;
    Ref<ui::ListView> results;

    Managers searchResults;
    std::string searchedFor;
    ResultFilter activeFilter = ResultFilter::NONE;
    bool isSorted = false;
};

}
