/*
 * Maps a slider position from 0 to 1 onto a list of numbers and shows the text of the chosen one.
 * Init must come first, as it supplies both the numbers and the function that writes them; without
 * options, Option returns 0 and ChangeSliderValue does nothing.
 */
#include "client/privatetournaments/views/PrivateTournamentSliderElement.h"

#include "base/ui/Label.h"
#include "base/ui/Slider.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

DESCRIBE(PrivateTournamentSliderElement, Component) {
    FIELDS(slider, sliderValue, minValue, maxValue, ends, descriptionSection);
    HANDLERS(ChangeSliderValue, ToggleInfoSection);
}

void PrivateTournamentSliderElement::Init(std::vector<std::int32_t> values, Write writeValue) {
    options = std::move(values);
    write = std::move(writeValue);
    if (options.empty()) return;
    minValue->SetText(write(options.front()));
    maxValue->SetText(write(options.back()));
    ChangeSliderValue();
}

void PrivateTournamentSliderElement::Choose(std::int32_t option) {
    // A number that is not among the options leaves the slider where it is. SetChoice counts from
    // 1, so the third of five options is passed as 5 and 3.
    const auto found = std::ranges::find(options, option);
    if (found != options.end())
        slider->SetChoice(static_cast<int>(options.size()), static_cast<int>(found - options.begin()) + 1);
}

// Rounds the slider's position to the nearest option.
std::int32_t PrivateTournamentSliderElement::Option() const {
    if (options.empty()) return 0;
    // With four options, a slider at 0.6 gives 1.8, which rounds to index 2. Clamping keeps the
    // index inside the list.
    const float place = static_cast<float>(options.size() - 1) * std::clamp(slider->Value(), 0.F, 1.F);
    return options[static_cast<std::size_t>(std::nearbyint(place))];
}

void PrivateTournamentSliderElement::ChangeSliderValue() {
    if (!options.empty()) sliderValue->SetText(write(Option()));
}

void PrivateTournamentSliderElement::ToggleInfoSection() {
    // The end labels and the description are shown in turn, never both after a toggle.
    const bool shows = !descriptionSection->ActiveSelf();
    descriptionSection->SetActive(shows);
    ends->SetActive(!shows);
}

}
