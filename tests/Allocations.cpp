#include "tests/Allocations.h"

#include <cstdlib>
#include <new>

static std::size_t allocations = 0;

std::size_t Allocations::Count() {
    return allocations;
}

#ifdef PIPWRIGHT_SANITIZED

// The sanitizer's own new has to stay, since it sees more faults than ours would.
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*, std::size_t),
                                                         void (*onFree)(const volatile void*));
static const int hooks = __sanitizer_install_malloc_and_free_hooks(
    [](const volatile void*, std::size_t) { ++allocations; }, [](const volatile void*) {});

#else

void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

#endif
