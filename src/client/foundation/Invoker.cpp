/*
 * Describes Invoker as a Component with no fields of its own.
 */
#include "client/foundation/Invoker.h"

namespace tolvex {

DESCRIBE(Invoker) {
    d.Base<Component>();
}

}
