/*
 * Puts name plates over the arena while the fighters enter. Make builds them from a template and
 * stores the callback, Announce switches to the plate of one corner, and a tap runs the callback.
 */
#include "client/fights/views/FightIntroHandler.h"

#include "base/engine/Template.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/ScreensManager.h"
#include "client/widgets/FightIntroName.h"

namespace tolvex {

DESCRIBE(FightIntroHandler, Component) {
    FIELDS(redName, blueName);
    HANDLERS(OnTap);
}

FightIntroHandler* FightIntroHandler::Make(const Delegate<>& onFinish) {
    const auto plates = Template::Get("GUI/ScreenElements/FightIntro");
    auto* const intro = ScreensManager::AddUIObjectScaled(*plates)->GetComponent<FightIntroHandler>();
    intro->onFinish = onFinish;
    return intro;
}

// Shows the fighter's name and gym. Campaign opponents have no gym.
void FightIntroHandler::Announce(const ParticipantData& fighter, bool isRed, bool isCampaign) {
    const auto& record = fighter.FighterInfo->fighterSimpleDTO();
    // Both are set on each call, so that announcing the second fighter hides the plate of the
    // first.
    redName->Object().SetActive(isRed);
    blueName->Object().SetActive(!isRed);
    (isRed ? redName : blueName)
        ->SetupName(fighter.FullName(), isCampaign ? "" : Util::UppercaseFirst(record->Association),
                    fighter.FighterInfo->IsReigningGrandChampion());
}

}
