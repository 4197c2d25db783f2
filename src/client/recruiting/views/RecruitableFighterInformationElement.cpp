/*
 * Fills a recruit's card and switches it between a small form with a portrait and a large one with
 * a live figure. UpdateData stores the candidate, and the other methods read that copy, so it has
 * to run first. The verdict on the weight class is kept in isAllowed, which
 * ShouldAllowThisWeightclass hands out without asking the gym again.
 */
#include "client/recruiting/views/RecruitableFighterInformationElement.h"

#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/DisplayTexts.h"
#include "client/widgets/UIstandardColors.h"
#include "shared/data/Storage.h"
#include "shared/tables/CityGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "texts/Fighters.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(RecruitableFighterInformationElement, Component) {
    FIELDS(figure, portrait, beam, name, weight, flag, origin, othersInClass, points, age, height, more);
    HANDLERS(OnClickElement);
}

void RecruitableFighterInformationElement::UpdateData(const RecruitableFighter& candidate) {
    // Copied first, because everything below, including the two calls at the end, reads the member
    // and not the parameter.
    fighter = candidate;
    const auto city = Storage::GetGrid<CityGSI>()->Get(fighter.CityId);
    name->SetText(ui::Markup::Escape(fighter.FullName()));
    weight->SetText(Screens_Roster::WeightclassAndWeightFormatting(
        FighterHelper::WeightClassString(fighter.WeightClassId()), FighterHelper::GetWeightString(fighter.Weight)));
    flag->SetSpriteName(Util::FlagSpriteName(fighter.NationalityId));
    const auto country = Storage::GetGrid<NationalityGSI>()->Get(fighter.NationalityId);
    // The separator appears only if both rows were found. With one row missing, the other name
    // stands alone, and with neither the text is empty.
    origin->SetText((city ? city->Name() : "") + (city && country ? " · " : "") + (country ? country->Name() : ""));
    points->SetText(GlobalizationServiceFormatter::NumberToString(fighter.StartingSkillPoints));
    age->SetText(GlobalizationServiceFormatter::NumberToString(fighter.Age));
    height->SetText(FighterHelper::GetHeightString(fighter.Height));
    portrait->Show(fighter.AppearanceData);
    RefreshOwnedInWeightclass();
    // New data puts the card back into its small form, so a card that is in the middle needs
    // SetCentered(true) afterwards.
    SetCentered(false);
}

// Recomputes both the permission and the text from the gym's present roster. The result goes stale
// when the roster changes, until this is called again.
void RecruitableFighterInformationElement::RefreshOwnedInWeightclass() {
    const Gym& gym = *Gym::Current();
    isAllowed = gym.IsTheLowestPopulatedWeightClass(fighter.WeightClassId());
    const std::int32_t others = gym.AmountInWeightClass(fighter.WeightClassId());
    if (!isAllowed)
        othersInClass->SetText(Screens_Recruitment::CantRecruitNotTheLowestPopulatedWeightClass);
    else if (others == 0)
        othersInClass->SetText(Screens_Recruitment::FirstInWeightClass);
    else
        othersInClass->SetText(Screens_Recruitment::OtherFightersInWeightclass(
            others == 1
                ? std::string(Screens_Recruitment::SingleFighter)
                : Screens_Recruitment::MultipleFighters(GlobalizationServiceFormatter::NumberToString(others))));
    const Color colors[] = {ui::Ink::Named("good"), UIstandardColors::Yellow(), ui::Ink::Named("legendary"),
                            ui::Ink::Named("bad")};
    // The colour index is the number of others, capped at 3: 0 gives "good", 1 yellow, 2
    // "legendary", and 5 becomes 3, "bad". A class that is not allowed gets "bad" whatever its
    // number.
    othersInClass->SetColor(colors[isAllowed ? std::min(others, 3) : 3]);
}

void RecruitableFighterInformationElement::SetCentered(bool isCentered) {
    constexpr float large = 60;
    constexpr float small = 32;
    name->SetFontSize(isCentered ? large : small);
    more->SetActive(isCentered);
    beam->Object().SetActive(isCentered);
    portrait->Object().SetActive(!isCentered);
    figure->Object().SetActive(isCentered);
    // The figure is loaded only while the card is centred. The test for a model skips the clearing
    // when there is nothing to clear, as on a card that was never centred.
    if (isCentered)
        figure->Show(fighter.AppearanceData);
    else if (figure->Model())
        figure->Show(nullptr);
}

}
