/*
 * Fills in a fighter's name and gym and switches the champion's look on or off.
 */
#include "client/widgets/FightIntroName.h"

#include "base/ui/Label.h"
#include "base/ui/Tinter.h"

namespace tolvex {

DESCRIBE(FightIntroName, Component) {
    FIELDS(fighterName, gymName, nameTinter, flashTinter, crown);
}

void FightIntroName::SetupName(const std::string& fighter, const std::string& gym, bool isChampion) {
    // Escaped so that markup characters in a name appear as plain text.
    fighterName->SetText(ui::Markup::Escape(fighter));
    gymName->SetText(ui::Markup::Escape(gym));
    nameTinter->Tint(isChampion);
    flashTinter->Tint(isChampion);
    crown->SetActive(isChampion);
}

}
