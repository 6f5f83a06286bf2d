// What the address sanitizer is told in every test program. The environment's ASAN_OPTIONS come on top.
//
// A start of the game allocates 700,000 times, and with the sanitizer's own settings most of a test went into its
// books: who allocated each block, and a quarter of a gigabyte of freed blocks that no cache holds. When a report's
// stack of an allocation ends too early, run the test again with ASAN_OPTIONS=malloc_context_size=30.
extern "C" const char* __asan_default_options();

extern "C" const char* __asan_default_options() {
  return "malloc_context_size=4:quarantine_size_mb=16:max_malloc_fill_size=64";
}
