#include "base/core/Memory.h"

#include <malloc.h>

void tolvex::Memory::ReturnLargeBlocks() {
    mallopt(M_ARENA_MAX, 2);
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // smaller blocks are allocated all the time
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
}
