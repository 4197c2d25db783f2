#pragma once

#include "base/engine/Component.h"

#include <optional>
#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// The few letters of a team behind a name. A tap leads to the team.
class TeamTag : public Component {
public:
    // Without a team it is empty and takes no room.
    void Init(std::optional<std::int64_t> team, const std::string& teamTag);
    void SetChampionTag(bool champion);
    // Before `Init`; else a tap leads to the team, unless the template says otherwise.
    void SetTappable(bool value) { isTappable = value; }
    // Told after a tap, whether the team is shown.
    void SetCustomCallback(const Delegate<bool>& callback) { customCallback = callback; }
    void OnTap();
    ui::Label& TagLabel() const { return *tagLabel; }

    DESCRIBED(TeamTag)

private:
    Ref<ui::Label> tagLabel;
    bool isTappable = true;
    std::optional<std::int64_t> teamID;
    Delegate<bool> customCallback;
};

// A manager's or a fighter's name, and the tag of his team.
class NameWithTeamTag : public TeamTag {
public:
    // Names are written as they stand, without markup.
    void Init(const std::string& name, std::optional<std::int64_t> team = {}, const std::string& teamTag = "");
    ui::Label& NameLabel() const { return *nameLabel; }

    DESCRIBED(NameWithTeamTag)

private:
    Ref<ui::Label> nameLabel;
};

}
