// Memory that libraries keep until the process ends and never give back: not ours to mend.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() { return "leak:libcrypto\n"; }

// Noting thirty callers of each allocation takes a third of the time that the tests need.
extern "C" const char* __asan_default_options();
extern "C" const char* __asan_default_options() { return "malloc_context_size=12"; }
