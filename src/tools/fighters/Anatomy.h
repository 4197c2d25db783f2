#pragma once

#include "base/engine/animation/Skeleton.h"
#include "tools/fighters/Field.h"

#include <string>
#include <vector>

namespace tolvex {

// Everything that makes one body differ from another.
struct Build {
    bool woman = false;
    float weight = 0;   // 0 is lean, 1 the heaviest
    float strength = 0; // 1: years of lifting
    float belly = 0;    // 1: all that he eats goes there; with women to hips and thighs
    float years = 0;    // 1: flesh hangs, and muscles have gone
};

// The bones of a fighter and the flesh along them. He stands on the origin and looks along the z axis, with his arms half
// raised to the sides.
class Anatomy {
public:
    explicit Anatomy(Build build);

    struct Bone {
        std::string name;
        int parent;
        Vector3 head; // where it begins, in the body's space
        Vector3 tail;
        Quaternion turn; // its y axis runs along the bone, its z axis to the front
    };
    std::vector<Bone> bones;
    Field body; // without eyes
    std::vector<Vector3> eyes;
    float eyeRadius = 0;
    std::vector<Solid> lids;     // the openings before the eyes
    std::vector<Solid> skull;    // what hair lies on
    std::vector<Solid> hairless; // hair on the head runs out towards these
    Build build;

    int Find(std::string_view bone) const;
    Skeleton MakeSkeleton() const;

private:
    // Where solids are put: in the frame of a bone, on the right side or mirrored on the left.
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
    // Lifts or, below 0, sinks the skin along a curve or round a place, however deep that was written.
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

    std::vector<Solid> reliefs; // until all flesh is there

    // How clearly muscles part below the skin.
    float Shown() const;
    // The same for a man and a woman.
    float Of(float man, float woman) const { return build.woman ? woman : man; }
};

}
