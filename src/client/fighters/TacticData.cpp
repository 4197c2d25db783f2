/*
 * Turns tactics into request parameters, with the ID as key and the current weight as value.
 */
#include "client/fighters/TacticData.h"

namespace tolvex {

ParameterDictionary ConvertToOperationDictionary(const std::vector<TacticData>& tactics) {
    ParameterDictionary parameters;
    for (const TacticData& tactic : tactics)
        parameters.Set(tactic.ID, tactic.CurrentValue);
    return parameters;
}

}
