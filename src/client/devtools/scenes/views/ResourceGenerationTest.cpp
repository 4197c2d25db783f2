/*
 * Lists what the gym would yield per currency in a time chosen with a slider. Started sets the
 * slider and gives the list its loader; Load fetches the player's data, then the stash, and only
 * then sets isReady, which the popup and later recalculations depend on. The chosen time is shared
 * through generationTimeSeconds: HandleTime writes it and Generated reads it.
 */
#include "client/devtools/scenes/views/ResourceGenerationTest.h"

#include "base/core/Format.h"
#include "base/ui/Label.h"
#include "base/ui/Slider.h"
#include "client/devtools/scenes/GameLoader.h"
#include "client/gym/GymStashController.h"
#include "client/gym/StashPopups.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyTypeIconHelper.h"

namespace tolvex {

DESCRIBE(GeneratedResourceRow, ui::ListRow) {
    FIELDS(icon, name, amount);
}
DESCRIBE(ResourceGenerationTest, Component) {
    FIELDS(generationTimeSeconds, hours, time, resources);
    HANDLERS(HandleTime, ShowStash);
}

namespace {

constexpr int MostHours = 48;

}

void GeneratedResourceRow::Fill(const GeneratedResource& generated) {
    icon->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(generated.currency));
    name->SetText(Enumeration::Name(generated.currency));
    amount->SetText(Format("{0:n2}", generated.amount));
}

void ResourceGenerationTest::Started() {
    // One step more than hours, because both 0 and 48 can be chosen.
    hours->numberOfSteps = MostHours + 1;
    // The slider runs from 0 to 1, so 3600 seconds become 1/48. Without the cast this would be an
    // integer division and give 0.
    hours->SetValue(static_cast<float>(generationTimeSeconds) / (MostHours * 3600));
    resources->Show({this, &ResourceGenerationTest::Load});
}

// The stash arrives shortly after the player's data.
void ResourceGenerationTest::Load(ui::Page page) {
    // The page is captured by value because the callback runs after Load has returned. The yields
    // are calculated only then, so a time chosen during loading already counts.
    const auto show = [this, page] {
        isReady = true;
        page.Add(Generated(), static_cast<int>(GymHelper::CalculationStashCurrencyTypes.size()));
    };
    GameLoader::Instance().StartFullLoading(false,
                                            {this, [this, show] { GymStashController::GetGymStash({this, show}); }});
}

void ResourceGenerationTest::ShowStash() {
    if (isReady) PopupSystem::Instance().Show(Popups::GymStashPopup, true);
}

void ResourceGenerationTest::HandleTime() {
    // Adding 0.5 rounds to whole hours, so that 0.99999 from an inexact slider value still becomes
    // 1. A slider at 0.5 gives 24 h, or 86400 seconds.
    generationTimeSeconds = static_cast<std::int32_t>(hours->Value() * MostHours + 0.5F) * 3600;
    time->SetText(Format("In {0} h", generationTimeSeconds / 3600));
    // Before loading has finished only the text changes; Load shows the rows later.
    if (isReady) resources->Show(Generated());
}

std::vector<GeneratedResource> ResourceGenerationTest::Generated() const {
    std::vector<GeneratedResource> calculatedUserCurrencies;
    for (const CurrencyType currency : GymHelper::CalculationStashCurrencyTypes)
        calculatedUserCurrencies.push_back(
            {currency, GymStashController::CalculateYield(currency, TimeSpan::FromSeconds(generationTimeSeconds))});
    return calculatedUserCurrencies;
}
}
