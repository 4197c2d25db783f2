/*
 * Describes AudioContainerBase as a kind of Component, with an empty description body.
 */
#include "client/device/audio/AudioContainerBase.h"

namespace tolvex {

DESCRIBE(AudioContainerBase, Component) {}

}
