#pragma once

#include "base/engine/Component.h"

#include <optional>
#include <string>

namespace tolvex {

namespace ui {
class Label;
}

// A team's short tag after a name. A tap opens the team.
class TeamTag : public Component {
public:
    // Without a team, the tag is empty and takes no space.
    void Init(std::optional<std::int64_t> team, const std::string& teamTag);
    void SetChampionTag(bool champion);
    // Call before `Init`. Overrides the template; by default, a tap opens the team.
    void SetTappable(bool value) { isTappable = value; }
    void OnTap();
    ui::Label& TagLabel() const { return *tagLabel; }

    DESCRIBED(TeamTag)

private:
    Ref<ui::Label> tagLabel;
    bool isTappable = true;
    std::optional<std::int64_t> teamID;
};

// A manager's or fighter's name with their team's tag.
class NameWithTeamTag : public TeamTag {
public:
    // Markup in names is escaped.
    void Init(const std::string& name, std::optional<std::int64_t> team = {}, const std::string& teamTag = "");
    ui::Label& NameLabel() const { return *nameLabel; }

    DESCRIBED(NameWithTeamTag)

private:
    Ref<ui::Label> nameLabel;
};

}
