/*
 * Names the training screens and popups together with the type of argument that each one takes, so
 * that callers share one typed constant.
 */
#pragma once

#include "client/screens/Screen.h"

#include <optional>

namespace tolvex {

/* Declarations are enough here, since the types only serve as template arguments. */
struct EndedTraining;
struct FighterChoice;
struct FighterVisit;
struct TrainingDTO;
struct TrainingVisit;

namespace Screens {
inline constexpr Screen<std::optional<TrainingVisit>> Training_TrainingScreen{65};
inline constexpr Screen<std::optional<FighterChoice>> FighterSelectTraining{111};
inline constexpr Screen<std::optional<FighterVisit>> Training_MentalTrainingScreen{112};
inline constexpr Screen<std::optional<TrainingVisit>> Training_SimpleTrainingScreen{161};
}

namespace Popups {
inline constexpr Popup<TrainingDTO> FinishTrainingPopup{"FinishTrainingPopup"};
inline constexpr Popup<EndedTraining> SkillChangeScreen{"SkillChangeScreen"};
}

}
