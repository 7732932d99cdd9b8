// What the system's libraries leave behind at the end of a sanitized run isn't ours.
#if __has_feature(address_sanitizer)
extern "C" int dlclose(void*) noexcept { return 0; } // an unloaded driver would take the way to its memory with it
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
#endif
