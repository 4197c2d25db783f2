#pragma once

#include "base/ui/ListRow.h"
#include "shared/messages/Highscores.h"

namespace tolvex {

class NameWithTeamTag;
namespace ui {
class Label;
class Sprite;
}

// A manager or a gym in a ranking. The player's own row is highlighted.
class HighScoreGymFiller : public ui::RowOf<HighscoreDTO> {
public:
    void OnInfoPressed();

    DESCRIBED(HighScoreGymFiller)

protected:
    void Fill(const HighscoreDTO& entry) override;

private:
    void HighlightUser(bool isUser);

    Ref<ui::Label> rank;
    Ref<ui::Label> userName;
    Ref<NameWithTeamTag> gym;
    Ref<ui::Label> valueLabel;
    Ref<ui::Label> world;
    Ref<ui::Sprite> flag;
    Ref<SceneObject> background; // for the player's own row
};

}
