#pragma once

namespace tolvex {

// Keeps the three cameras of the user interface fitted to the safe area.
class ICameraService {
public:
    virtual ~ICameraService() = default;
    // Fills their pictures with black, at once.
    virtual void ClearCameras() = 0;
};

}
