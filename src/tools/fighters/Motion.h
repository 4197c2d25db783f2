#pragma once

#include "base/engine/animation/AnimationClip.h"
#include "tools/fighters/Pose.h"

namespace tolvex {

// Gives a clip the tracks that move a body from one stand to the next, in even steps over its length.
void AddMotion(AnimationClip& clip, const Anatomy& anatomy, const std::vector<Stand>& stands);

}
