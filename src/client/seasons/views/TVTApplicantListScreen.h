#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterPortrait.h"
#include "client/screens/views/VekScreen.h"
#include "client/seasons/TeamVsTeamFighterData.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// A weight class, and the number of taken places in its roster.
class TVTWeightClassRow : public ui::RowOf<std::uint8_t> {
public:
    DESCRIBED(TVTWeightClassRow)

protected:
    void Fill(const std::uint8_t& weightClass) override;
    std::int64_t IdOf(const std::uint8_t& weightClass) const override { return weightClass; }

private:
    Ref<ui::Label> weightClassName;
    Ref<ui::Label> appliedFightersCount;
    Ref<ui::Label> acceptedFighters;
    Ref<SceneObject> dot;
};

// A fighter offered by their manager. Officers add the fighter to the roster or remove them.
class TVTApplicantElement : public ui::RowOf<TeamVsTeamFighterData> {
public:
    void AcceptFighter();
    void RemoveFighter();

    DESCRIBED(TVTApplicantElement)

protected:
    void Fill(const TeamVsTeamFighterData& fighter) override;
    std::int64_t IdOf(const TeamVsTeamFighterData& fighter) const override { return fighter.ID(); }

private:
    Ref<FighterPortrait> face;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> managerName;
    Ref<ui::Label> status;
    Ref<ui::Label> level;
    Ref<SceneObject> userFighterIndicator;
    Ref<SceneObject> isUpdatedStatusRedDot;
    Ref<SceneObject> acceptActionBtn;
    Ref<SceneObject> rejectActionBtn;
};

// All applicants of a weight class, the picked ones first.
class TVTApplicantListScreen : public ScreenOf<std::uint8_t> {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(TVTApplicantListScreen)

private:
    void DisplayWeightclass(std::uint8_t weightClass);
    void ShowApplicants();

    std::uint8_t displayedWeightclass = 0;
    Ref<ui::ListView> weightclasses;
    Ref<ui::ListView> applicants;
    Ref<ui::Label> weightclassTitle;
    Ref<RealtimeTimer> timer;
};

}
