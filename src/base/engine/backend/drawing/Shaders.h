#pragma once

#include "base/engine/Material.h"

#include <OgreBlendMode.h>
#include <OgreGpuProgram.h>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// A compiled shader with its render settings, such as blending.
struct Shader {
    Ogre::GpuProgramPtr vertex;
    Ogre::GpuProgramPtr fragment;
    std::vector<std::string> pictures; // sampler names in the order of their texture units

    enum class Blend : std::uint8_t { None, Alpha, Add };
    Blend blend = Blend::None;
    bool writesDepth = true;
    bool testsDepth = true;
    bool bothSides = false;
    // Values for parameters that a material doesn't set.
    Material defaults{""};
};

// Loads shaders by name. "Shaders/<name>.shader" describes one; a .glsl file contains both stages. Uniforms are set by
// name: those known to OGRE ("worldviewproj_matrix"), `object0` to `object7` for values of a single object, and all
// others from the material. A sampler `_MainTex` can have `_MainTex_ST` with the texture's scale and offset.
class Shaders {
public:
    enum class Form : bool { Rigid, Bending };
    // Corners: per-vertex lighting, for distant objects. Plain: a cheap version in "<source>Plain.glsl", if there is
    // one. Lit: like Plain, with precomputed light in the corners. Picture, Flat: for widgets that only need a texture
    // or a colour.
    enum class Detail : std::uint8_t { Full, Corners, Plain, Lit, Picture, Flat };
    // Returns the standard shader for an unknown name, which is logged once.
    const Shader& Find(const std::string& name, Form form = Form::Rigid, Detail detail = Detail::Full);

private:
    std::map<std::tuple<std::string, Form, Detail>, std::unique_ptr<Shader>> shaders;
};

}
