#pragma once

#include "base/core/Event.h"
#include "client/foundation/Singleton.h"

namespace tolvex {

// One look at the memory that the game uses.
struct MemoryData {
    float AllocatedMemory = 0; // in megabytes
    float ReservedMemory = 0;
    int StepMB = 0;

    // In whole steps.
    int AllocatedMemoryRounded() const { return InSteps(AllocatedMemory); }
    int ReservedMemoryRounded() const { return InSteps(ReservedMemory); }

private:
    int InSteps(float megabytes) const { return StepMB == 0 ? 0 : static_cast<int>(megabytes) / StepMB; }
};

// Notices when the server's answers take long. The first slow moment may be chance: it tells of the second one that differs.
class ConnectionReporting : public Singleton<ConnectionReporting> {
public:
    Event<float> OnWeakConnection; // the average of its last answers, in milliseconds

    void Frame() override;
    void Check(float ping);
    DESCRIBED(ConnectionReporting)

private:
    float lastPingValue = 0;
    int currentUpdatesCount = 0;
};

// Notices when the memory in use has grown or shrunk by a step.
class MemoryReporting : public Singleton<MemoryReporting> {
public:
    static float AllocatedRam(); // in use, in megabytes
    static float ReservedRam();  // also what lies ready

    Event<const MemoryData&> OnMemoryUpdated;

    void Frame() override;
    void Check(float allocated, float reserved);
    DESCRIBED(MemoryReporting)

private:
    int checkMemoryUpdates = 60;
    int memoryNotifySensitivityMB = 100;
    int currentUpdatesCount = 0;
    MemoryData last;
};

}
