#pragma once

#include "client/screens/views/VekBundleScreens.h"

namespace tolvex {

class FighterInfo;
struct FighterVisit;

// A fighter's pages, with tabs instead of a title.
class FighterBundleScreens : public VekBundleScreens {
public:
    void Shown() override;
    void Hidden() override;
    void ReturnTo() override;

    DESCRIBED(FighterBundleScreens)

private:
    void ShowTabs();
    void MarkSkills(const FighterInfo& fighter); // if the fighter has unassigned points
    // Leaves the pages of a fighter who was let go here or on another device.
    void CheckRoster();
    void Leave();
    const FighterVisit& Visit() const;
};

}
