/*
 * Registers the `press` event as a described field of the component.
 */
#include "client/screens/views/BackKey.h"

namespace tolvex {

DESCRIBE(BackKey, Component) {
    FIELDS(press);
}

}
