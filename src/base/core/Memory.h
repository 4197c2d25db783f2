#pragma once

namespace tolvex::Memory {

// Returns large blocks to the system as soon as they are freed. Pictures are decoded on many threads, and by default
// the C library would keep their memory for each thread. Call it before other threads start.
void ReturnLargeBlocks();

}
