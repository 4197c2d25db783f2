#include "client/device/audio/AudioContainerBase.h"

namespace tolvex {

DESCRIBE(AudioContainerBase) {
    d.Base<Component>();
}

}
