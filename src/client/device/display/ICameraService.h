#pragma once

namespace tolvex {

// Keeps the three cameras of the user interface fitted to the safe area. Nobody needs to call it.
class ICameraService {
public:
    virtual ~ICameraService() = default;
};

}
