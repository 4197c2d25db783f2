#include "shared/protocol/Repeatable.h"

#include <set>

namespace tolvex {

namespace {

std::set<ExtendedOperationCode>& Marked() {
    static std::set<ExtendedOperationCode> marked;
    return marked;
}

}

ExtendedOperationCode Repeatable(ExtendedOperationCode code) {
    Marked().insert(code);
    return code;
}

bool IsRepeatable(ExtendedOperationCode code) {
    return Marked().contains(code);
}

}
