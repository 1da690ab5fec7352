/*
 * Counts live objects by replacing the global new and delete, and measures the heap through the
 * allocator, less what SQLite holds.
 */
#include "simulation/LiveMemory.h"

#include <malloc.h>
#include <sanitizer/allocator_interface.h>
#include <sqlite3.h>

#include <cstdlib>
#include <new>

static std::size_t live = 0;  // the simulation has one thread

std::size_t marovell::liveObjects() {
    return live;
}

std::size_t marovell::liveBytes() {
#if __has_feature(address_sanitizer)
    const std::size_t heap = __sanitizer_get_current_allocated_bytes();
#else
    const std::size_t heap = mallinfo2().uordblks + mallinfo2().hblkhd;
#endif
    return heap - std::size_t(sqlite3_memory_used());
}

void marovell::keepFreedMemory() {
    // Blocks below 32 MiB come from the heap itself, and up to 256 MiB free at its top stay with
    // the program.
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 256 << 20);
}

void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
    void* const memory = std::malloc(size);
    if (memory) ++live;
    return memory;
}

// Allocates through the other form, so that an object counts once.
void* operator new(std::size_t size) {
    void* const memory = operator new(size, std::nothrow);
    if (!memory) throw std::bad_alloc();
    return memory;
}

void operator delete(void* memory) noexcept {
    // Deleting null is legal and was never counted.
    if (memory) --live;
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}
