#pragma once

#include "base/engine/animation/AnimationClip.h"
#include "tools/fighters/Pose.h"

namespace tolvex {

// Adds tracks to a clip that move a body through these poses, evenly spaced over its length.
void AddMotion(AnimationClip& clip, const Anatomy& anatomy, const std::vector<Stand>& stands);

}
