/*
 * Registers the component with its base and adds no fields.
 */
#include "client/screens/views/SceneObjectActiveNotifier.h"

namespace tolvex {

DESCRIBE(SceneObjectActiveNotifier) {
    d.Base<Component>();
}

}
