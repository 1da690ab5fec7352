#include "simulation/LiveMemory.h"

#include <atomic>
#include <cstdlib>
#include <new>

static std::atomic<std::size_t> live = 0;

std::size_t marovell::liveObjects() {
    return live;
}

void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
    void* const memory = std::malloc(size);
    if (memory) ++live;
    return memory;
}

void* operator new(std::size_t size) {
    void* const memory = operator new(size, std::nothrow);
    if (!memory) throw std::bad_alloc();
    return memory;
}

void operator delete(void* memory) noexcept {
    if (memory) --live;
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
    operator delete(memory);
}
