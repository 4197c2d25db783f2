#include <ctime>
#include <dlfcn.h>
#include <pthread.h>

// Mesa's software renderer (seen in 22.3) deletes the fence of a finished pass while another of its threads still
// unlocks the mutex in it. That thread then writes into memory that may already hold something else, and the game
// crashes later in unrelated code. This function takes the place of the C library's, also for the graphics driver, and
// first waits until the mutex is free. It waits for a second at most, in case nobody unlocks the mutex.
#if !__has_feature(thread_sanitizer) // has its own function, which reports such mutexes
extern "C" int pthread_mutex_destroy(pthread_mutex_t* mutex) noexcept {
    static const auto destroy = reinterpret_cast<int (*)(pthread_mutex_t*)>(dlsym(RTLD_NEXT, "pthread_mutex_destroy"));
    timespec latest{};
    clock_gettime(CLOCK_MONOTONIC, &latest);
    ++latest.tv_sec;
    if (pthread_mutex_clocklock(mutex, CLOCK_MONOTONIC, &latest) == 0) pthread_mutex_unlock(mutex);
    return destroy(mutex);
}
#endif
