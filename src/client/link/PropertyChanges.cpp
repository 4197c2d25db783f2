#include "client/link/PropertyChanges.h"

namespace tolvex {

void PropertyChanges::Apply(const ParameterDictionary&) {}

}
