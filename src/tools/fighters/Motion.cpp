/*
 * Turns a row of calculated body poses into animation tracks: a rotation track for each bone with
 * a parent and a position track for the pelvis. Value n of a track comes from pose n, so the poses
 * must be in order of time. Constant tracks are shortened last, when their values are complete.
 */
#include "tools/fighters/Motion.h"

#include <algorithm>

namespace tolvex {

void AddMotion(AnimationClip& clip, const Anatomy& anatomy, const std::vector<Stand>& stands) {
    const auto add = [&](const std::string& bone, AnimationClip::Property property) -> AnimationClip::Track& {
        return clip.tracks.emplace_back(AnimationClip::Track{bone, property, "", AnimationClip::Curve::Linear, {}, {}});
    };
    for (std::size_t bone = 0; bone < anatomy.bones.size(); ++bone) {
        if (anatomy.bones[bone].parent < 0) continue;
        AnimationClip::Track& track = add(anatomy.bones[bone].name, AnimationClip::Property::Rotation);
        // `turns` has one entry per bone in the order of `anatomy.bones`, so one index fits both.
        for (const Stand& stand : stands) {
            const Quaternion& q = stand.turns[bone];
            track.values.push_back({q.w, q.x, q.y, q.z});
        }
    }
    AnimationClip::Track& hips = add("Pelvis", AnimationClip::Property::Position);
    for (const Stand& stand : stands)
        hips.values.push_back({stand.pelvis.x, stand.pelvis.y, stand.pelvis.z});
    // Tracks without movement only need one value.
    for (AnimationClip::Track& track : clip.tracks)
        if (std::ranges::all_of(track.values, [&](const auto& value) { return value == track.values[0]; }))
            track.values.resize(1);
}

}
