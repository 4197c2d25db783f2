#pragma once

#include "client/foundation/Singleton.h"

namespace tolvex {

// The game's memory use at one moment.
struct MemoryData {
    float AllocatedMemory = 0; // in megabytes
    float ReservedMemory = 0;
    int StepMB = 0;

    // In whole steps of memory.
    int AllocatedMemoryRounded() const { return InSteps(AllocatedMemory); }
    int ReservedMemoryRounded() const { return InSteps(ReservedMemory); }

private:
    int InSteps(float megabytes) const { return StepMB == 0 ? 0 : static_cast<int>(megabytes) / StepMB; }
};

// Detects slow responses of the server. The first slow value may be chance, so it reports the second one that differs.
class ConnectionReporting : public Singleton<ConnectionReporting> {
public:
    void Frame() override;
    void Check(float ping); // the average of the last responses, in milliseconds
    DESCRIBED(ConnectionReporting)

private:
    float lastPingValue = 0;
    int currentUpdatesCount = 0;
};

// Detects when the memory use has changed by a step.
class MemoryReporting : public Singleton<MemoryReporting> {
public:
    static float AllocatedRam(); // in use, in megabytes
    static float ReservedRam();  // including reserved memory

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
