#include "client/screens/views/BackKey.h"

namespace tolvex {

DESCRIBE(BackKey) {
    d.Base<Component>().Field("press", &BackKey::press);
}

}
