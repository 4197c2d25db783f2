#pragma once

#include "base/engine/animation/Skeleton.h"
#include "tools/fighters/Field.h"

#include <string>
#include <vector>

namespace tolvex {

// The parameters of a body.
struct Build {
    bool woman = false;
    float weight = 0;   // 0: lean, 1: heaviest
    float strength = 0; // 1: very muscular
    float belly = 0;    // 1: fat collects at the belly; for women, at hips and thighs
    float years = 0;    // 1: old, with sagging skin and fewer muscles
};

// A fighter's bones with the flesh around them. The figure stands at the origin, looks along the z axis and holds the
// arms half raised to the sides.
class Anatomy {
public:
    explicit Anatomy(Build build);

    struct Bone {
        std::string name;
        int parent;
        Vector3 head; // start of the bone, in body space
        Vector3 tail;
        Quaternion turn; // the y axis runs along the bone, the z axis to the front
    };
    std::vector<Bone> bones;
    Field body; // without eyes
    std::vector<Vector3> eyes;
    float eyeRadius = 0;
    std::vector<Solid> lids;     // the openings in front of the eyes
    std::vector<Solid> skull;    // the surface below the hair
    std::vector<Solid> hairless; // hair gets thinner towards these
    Build build;

    int Find(std::string_view bone) const;
    Skeleton MakeSkeleton() const;

private:
    // The place of added solids: relative to a bone, on the right side or mirrored on the left.
    struct Place {
        Vector3 origin;
        Quaternion turn;
        float side; // 1: right, -1: left
        int bone;
    };

    void AddBones();
    int AddBone(std::string name, std::string_view parent, Vector3 head, Vector3 tail, Vector3 front = {0, 0, 1});
    Place On(std::string_view bone, float side = 1) const;
    Place InBody(std::string_view bone, float side = 1) const;

    void Egg(const Place& place, Vector3 middle, Vector3 radii, Vector3 degrees, float blend,
             Solid::Way way = Solid::Way::Add);
    void Cone(const Place& place, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend,
              Solid::Way way = Solid::Way::Add);

    void Curve(const Place& place, Vector3 from, Vector3 over, Vector3 to, Vector3 radii, float blend,
               Solid::Way way = Solid::Way::Add);
    // Raises the skin along a curve or around a position, or lowers it if `lift` is negative. Independent of the order
    // of calls.
    void Crease(const Place& place, Vector3 from, Vector3 over, Vector3 to, Vector3 radii, float lift);
    void Swell(const Place& place, Vector3 middle, Vector3 radii, Vector3 degrees, float lift);

    void AddReliefs();

    void AddTorso();
    void AddChest(float side);
    void AddBelly(float side);
    void AddBack(float side);
    void AddArm(float side);
    void AddHand(float side);
    void AddLeg(float side);
    void AddHead();
    void AddEyes();
    void AddNose();
    void AddMouth();
    void AddEar(float side);
    void AddNeck();
    void AddHairline();

    std::vector<Solid> reliefs; // applied when all flesh is added

    // How clearly muscles are visible.
    float Shown() const;
    // Selects the value for a man or a woman.
    float Of(float man, float woman) const { return build.woman ? woman : man; }
};

}
