/*
 * Fetches the one Stage that the whole process shares.
 */
#include "base/engine/Stage.h"

#include "base/core/Process.h"

namespace tolvex {

Stage& Stage::Get() {
    return Process::Get<Stage>();
}

}
