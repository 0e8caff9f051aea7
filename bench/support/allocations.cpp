/*
 * Replaces the program's global new and delete to count each request, from whichever thread.
 */
#include "support/allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

static std::atomic<size_t> allocations;

size_t Allocations() { return allocations; }

void* operator new(size_t size) {
  ++allocations;
  // malloc(0) may return null, which would pass for a failure here.
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
