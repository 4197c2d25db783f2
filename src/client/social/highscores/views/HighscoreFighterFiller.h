#pragma once

#include "base/ui/ListRow.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

class NameWithTeamTag;
namespace ui {
class Label;
class Sprite;
}

// A fighter in a ranking, with their manager. The player's own fighters are highlighted.
class HighscoreFighterFiller : public ui::RowOf<HighscoreDTO> {
public:
    DESCRIBED(HighscoreFighterFiller)

protected:
    void Fill(const HighscoreDTO& entry) override;

private:
    void HighlightUser(bool isUser);

    Ref<ui::Label> rank;
    Ref<NameWithTeamTag> fighterName;
    Ref<ui::Label> gym;
    Ref<ui::Label> levelNumber;
    Ref<ui::Label> points;
    Ref<ui::Label> world;
    Ref<ui::Sprite> flag;
    Ref<SceneObject> background; // for the player's own rows
};

}
