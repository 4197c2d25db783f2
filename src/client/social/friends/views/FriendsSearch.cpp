/*
 * Searches for managers on the server and lets the player narrow, sort and use what was found.
 * OnSearch sends the typed text, OnResponse stores the answer, and ShowFriendsList builds the
 * visible rows from a copy of it, so changing the filter needs no new request. Each row works out
 * in ShowState whether its manager can be added. With a Subject the panel is a chooser: a pressed
 * row goes to the Subject's callback and the panel hides. Otherwise the press opens a profile.
 */
#include "client/social/friends/views/FriendsSearch.h"

#include "base/core/Text.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "base/ui/TextInput.h"
#include "client/foundation/Service.h"
#include "client/link/Ask.h"
#include "client/player/DisplayTexts.h"
#include "client/player/UserController.h"
#include "client/player/UserSocials.h"
#include "client/screens/PopupSystem.h"
#include "client/social/chat/IChatService.h"
#include "client/social/friends/FriendsController.h"
#include "client/social/profiles/Screens.h"
#include "client/widgets/AvatarDisplay.h"
#include "client/widgets/TeamTag.h"
#include "shared/messages/Operations.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Social.h"

#include <algorithm>
#include <charconv>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FriendSearchElement, ui::ListRow) {
    FIELDS(avatar, playerName, gymName, mutualFriends, flag, gymPicture, addButton, asked);
    HANDLERS(AddFriend);
}
DESCRIBE(FriendsSearch, PopupPanel) {
    FIELDS(nameField, filterLabel, results);
    HANDLERS(OnSearch, ToggleFilter);
}

namespace {

// nullopt unless the text is an integer.
std::optional<std::int64_t> IdIn(const std::string& text) {
    std::int64_t id = 0;
    // The number must fill the whole text: "42" and "-5" pass, while "42a" and an empty text do
    // not. A number too large for 64 bits fails too and is then searched for as a name only.
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(id) : std::nullopt;
}

// Ignores case. An empty typed text matches every name, which leaves a filtered list whole.
bool BeginsWith(const std::string& name, const std::string& typed) {
    return Text::ToLower(name).starts_with(Text::ToLower(typed));
}

// The longer the matching names, the higher. Counts 2 for a one-letter name, 3 if both names have one letter.
std::size_t Relevance(const ManagerProfileInfoDTO& manager, const std::string& typed) {
    // A name that does not match counts 0. For "an", the manager "Anna" counts 4 and the gym
    // "Anvil" 5, together 9. If only the manager matches, the result is 4.
    const auto value = [&](const std::string& name) {
        return !typed.empty() && BeginsWith(name, typed) ? Text::Length(name) : 0;
    };
    const std::size_t byManager = value(manager.ManagerName);
    const std::size_t byGym = value(manager.GymName);
    if (byManager == 1 && byGym == 1) return 3;
    return byManager == 1 || byGym == 1 ? 2 : byManager + byGym;
}

}

void FriendSearchElement::Fill(const ManagerProfileInfoDTO& manager) {
    avatar->SetTexture(manager.SelectedAvatarId);
    playerName->SetText(ui::Markup::Escape(Util::UppercaseFirst(manager.ManagerName)));
    gymName->Init(Util::UppercaseFirst(manager.GymName), manager.TeamId, manager.TeamTag);
    flag->SetSpriteName(Util::FlagSpriteName(static_cast<std::uint8_t>(manager.Nationality)));
    // Picture numbers start at 1 here, so a gym type of 0 shows GymPreRenders_1.
    gymPicture->SetSpriteName("GymPreRenders_" + std::to_string(std::max<int>(manager.GymType, 1)));
    const std::int32_t common = manager.MutualFriends;
    mutualFriends->Object().SetActive(common > 0);
    mutualFriends->SetText(common == 1 ? Screens_Friends::MutualFriend(common)
                                       : Screens_Friends::MutualFriends(common));
    ShowState();
}

bool FriendSearchElement::IsToChoose() const {
    // A row outside a FriendsSearch finds no parent and counts as not choosing.
    const auto* const search = Object().GetComponentInParent<FriendsSearch>();
    return search && search->IsToChoose();
}

void FriendSearchElement::ShowState() {
    const auto relations = UserController::UserSocials().FriendsRelations();
    // The player counts as known, as does anybody with a relation of whatever status. This hides
    // the add button on the player's own row.
    const bool isKnown = Id() == UserController::CurrentOrLastUserID() ||
                         std::ranges::any_of(relations, [&](const auto& held) { return held->UserId == Id(); });
    const auto* const chat = Service::TryGet<IChatService>();
    const bool isIgnored = chat && chat->IsUserIgnored(Id());
    // When choosing, the button is there for everybody, since it then picks the manager and sends
    // no request. Otherwise a known manager shows the asked mark instead, except the player, who
    // gets neither. An ignored user without a relation gets neither as well.
    addButton->Object().SetActive((!isKnown && !isIgnored) || IsToChoose());
    asked->SetActive(isKnown && !IsToChoose() && Id() != UserController::CurrentOrLastUserID());
}

void FriendSearchElement::AddFriend() {
    if (IsToChoose()) return Press();
    // Blocks a second request while the first is under way. The callback enables the button again
    // whether or not the request succeeded.
    addButton->SetInteractable(false);
    const auto done = [this](bool succeeded) {
        addButton->SetInteractable(true);
        if (succeeded) PopupSystem::Instance().ShowMessagePopup(Screens_Popup::friends_requestSent);
        ShowState();
    };
    FriendsController::Instance().RequestFriend(Id(), Completion<bool>({this, done}, false));
}

void FriendsSearch::Created() {
    PopupPanel::Created();
    results->OnPressed += {this, &FriendsSearch::HandlePressed};
    nameField->onSubmit += {this, &FriendsSearch::OnSearch};
}

void FriendsSearch::Refresh() {
    nameField->SetValue("");
    searchResults.clear();
    activeFilter = ResultFilter::NONE;
    isSorted = false;
    // Removing the handler before adding it keeps a single subscription however often the panel is
    // refreshed. Both events change what ShowState decides, so the rows have to be shown again.
    for (Event<>* const changed :
         {&FriendsController::Instance().OnFriendsChanged, &Service::Get<IChatService>().IgnoredUsersUpdated}) {
        *changed -= {this, &FriendsSearch::ShowFriendsList};
        *changed += {this, &FriendsSearch::ShowFriendsList};
    }
    ShowFriendsList();
}

// A number may be an ID or a name.
void FriendsSearch::OnSearch() {
    // Kept in a field because the filters compare names with the text that was sent, not with what
    // the player types afterwards.
    searchedFor = Text::Trim(nameField->Value());
    if (searchedFor.empty()) return PopupSystem::Instance().ShowMessagePopup(Screens_Friends::NoNameTyped);
    // The text goes out as the query in any case. "42" is also sent as user ID 42, while "Anna"
    // goes without an ID.
    Ask(Operations::ManagerProfileInfoOp, {.UserId = IdIn(searchedFor), .Query = searchedFor},
        {.answered = {this, &FriendsSearch::OnResponse}, .during = PopupSystem::Instance().CoverWithLoading()});
}

void FriendsSearch::OnResponse(const ManagerProfileInfoResponse& response) {
    searchResults = response.ManagerProfileInfos;
    // When choosing, players cannot pick themselves. In a plain search their own entry stays.
    if (Subject())
        std::erase_if(searchResults,
                      [](const auto& one) { return one->UserId == UserController::CurrentOrLastUserID(); });
    // A new answer returns to the server's order, but a chosen name filter stays active.
    isSorted = false;
    results->Clear();
    ShowFriendsList();
    if (searchResults.empty()) PopupSystem::Instance().ShowMessagePopup(Screens_Friends::NoResults);
}

void FriendsSearch::ToggleFilter() {
    // Cycles from NONE to MANAGERNAME to GYMNAME and back to NONE. As isSorted is now set, coming
    // back to NONE sorts by Relevance instead of restoring the server's order.
    activeFilter = activeFilter == ResultFilter::GYMNAME
                       ? ResultFilter::NONE
                       : static_cast<ResultFilter>(static_cast<int>(activeFilter) + 1);
    isSorted = true;
    results->Clear();
    ShowFriendsList();
}

// In the server's order until the player presses the filter button.
void FriendsSearch::ShowFriendsList() {
    constexpr std::size_t most = 20;
    Managers shown = searchResults;
    // A manager found by ID need not have a name that begins with the number. With an empty text
    // the name filters remove nobody, and the equal sort keys leave the order as it was.
    const std::string typed = IdIn(searchedFor) ? "" : searchedFor;
    const auto filterBy = [&](auto name) {
        std::erase_if(shown, [&](const auto& one) { return !BeginsWith((*one).*name, typed); });
        std::ranges::stable_sort(shown, std::greater(),
                                 [&](const auto& one) { return typed.empty() ? 1 : Text::Length((*one).*name); });
    };
    std::string filter = Screens_Roster::All;
    if (activeFilter == ResultFilter::MANAGERNAME) {
        filter = Game_Common::ManagerName;
        filterBy(&ManagerProfileInfoDTO::ManagerName);
    } else if (activeFilter == ResultFilter::GYMNAME) {
        filter = Game_Gym::gymName;
        filterBy(&ManagerProfileInfoDTO::GymName);
    } else if (isSorted) {
        std::ranges::stable_sort(shown, std::greater(), [&](const auto& one) { return Relevance(*one, typed); });
    }
    filterLabel->SetText(filter);
    // Cut only after filtering and sorting, so that matches beyond the first 20 results can still
    // move up into the list.
    if (shown.size() > most) shown.resize(most);
    results->Show(std::move(shown));
}

void FriendsSearch::HandlePressed(ui::ListRow& row) {
    const auto& manager = results->EntryAt<ManagerProfileInfoDTO>(row.Index());
    if (!Subject()) {
        PopupSystem::Instance().Show(Popups::ManagerProfile, manager.UserId);
        return;
    }
    Subject()->onFriendClicked(manager.UserId, manager.ManagerName);
    Hide();
}

}
