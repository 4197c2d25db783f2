#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterFigure.h"
#include "client/fighters/FighterInfo.h"
#include "client/screens/views/VekScreen.h"
#include "shared/messages/Fighters.h"

namespace tolvex {

class NameWithTeamTag;
class StatisticsProgressBar;

// Any fighter's public profile, opened from leaderboards and chats: personal data, ways to win, team. The subject is
// the fighter's ID.
class FighterProfile : public ScreenOf<std::int64_t> {
public:
    void Open() override;
    void RefreshScreen() override;
    void ManagerPressed();
    void OnViewFighterHistoryPressed();
    void OnShare();

    DESCRIBED(FighterProfile)

private:
    void UpdateInformation(const FighterProfileInfoResponse& response);
    void ShowParts(const RecordList<FighterStatisticsSimpleDTO>& records);

    std::string title;
    std::int64_t managerId = 0;
    FighterPointer fighter;
    Ref<SceneObject> content; // hidden until it is loaded
    Ref<FighterFigure> figure;
    Ref<ui::Sprite> flag;
    Ref<ui::Label> origin;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> level;
    Ref<ui::Label> rank;
    Ref<ui::Label> rating;
    Ref<ui::Label> record;
    Ref<ui::Label> age;
    Ref<ui::Label> height;
    Ref<ui::Label> weight;
    std::vector<Ref<StatisticsProgressBar>> ways; // wins by knockout, submission, points
    std::vector<Ref<ui::Label>> wayParts;
    Ref<SceneObject> manager;
    Ref<ui::Sprite> managerFlag;
    Ref<ui::Label> managerName;
    Ref<NameWithTeamTag> gymName;
};

}
