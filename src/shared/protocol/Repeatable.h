#pragma once

#include "shared/enums/ExtendedOperationCode.h"

namespace tolvex {

// Marks an operation in its declaration: it only reads, or changes nothing further when it is sent a second time. All
// other operations count each time.
//
//   Operations::TimeOp(Repeatable(Code::Time), Failure::TimeFailed);
ExtendedOperationCode Repeatable(ExtendedOperationCode code);
bool IsRepeatable(ExtendedOperationCode code);

}
