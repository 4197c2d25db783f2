#pragma once

#include "client/player/TeamData.h"
#include "client/screens/views/VekScreen.h"
#include "shared/data/ItemIdCount.h"

#include <optional>
#include <set>

namespace tolvex {

class SingleCurrencyDisplay;
class TeamBadge;
namespace ui {
class Button;
class DropDownGrid;
class Label;
class Sprite;
class TextInput;
class Toggle;
}

// A team's name, badge and requirements for members. With a subject, the leader edits an existing team.
class CreateTeamScreen : public ScreenOf<std::optional<std::shared_ptr<TeamData>>> {
public:
    void Init() override;
    void RefreshScreen() override;

    void OnCreateButtonClicked();
    void OnBadgeButtonClicked();
    void OnFlagClicked();
    void CheckInput();
    void OnPublicTeamChanged();

    DESCRIBED(CreateTeamScreen)

private:
    bool IsNew() const { return !Subject(); }
    void SetupInput();
    void SetupDropDownGrids();
    void ShowLook();
    bool IsRenamed() const;
    void Save();
    void HandleMember(std::int64_t userId);

    std::shared_ptr<TeamData> editingTeamInstance; // a copy, until the server has saved the changes
    ItemIdCount changeNameCost;

    Ref<ui::TextInput> teamNameInput;
    Ref<ui::TextInput> teamTagInput;
    Ref<ui::TextInput> teamDescriptionInput;
    Ref<ui::Label> nameCharacterLimitLabel;
    Ref<ui::Label> tagCharacterLimitLabel;
    Ref<ui::Label> descriptionCharacterLimitLabel;
    Ref<ui::Toggle> isTeamOpenCheckbox;
    Ref<ui::DropDownGrid> gymTierDropDown;
    Ref<ui::DropDownGrid> managerPointsDropDown;
    Ref<ui::Sprite> banner;
    Ref<TeamBadge> teamBadge;
    Ref<ui::Label> previewName;
    Ref<ui::Sprite> teamFlag;
    Ref<ui::Button> doneButton;
    Ref<SingleCurrencyDisplay> editNameCost;
    std::set<const ui::TextInput*> usedInputs; // those that have had a text
};

}
