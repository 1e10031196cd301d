/// What the linker is told to look for, so that it takes this file.
extern "C" void SanitizerSettings() {}

/// Several threads may look at one exception; the last of them frees it. They agree on that inside the
/// standard library, where ThreadSanitizer doesn't see it. Nor does it see the locks with which Pango waits
/// for its threads that look for fonts.
extern "C" const char* __tsan_default_suppressions() {
    return "race:std::__exception_ptr::\n"
           "race:libfontconfig.so\n"
           "race:libglib-2.0.so\n"
           "race:libpangoft2-1.0.so\n";
}

/// Fontconfig holds its memory by offsets, which LeakSanitizer can't follow. The collector's decoder loses
/// the buffer of a text that breaks off.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig.so\nleak:libavro.so\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

/// What a function has left behind, and what was freed, is kept back to notice its use. Kept back in such
/// amounts that it stays in the processor's caches, the tests take three quarters of the time.
extern "C" const char* __asan_default_options() {
    return "max_uar_stack_size_log=16:quarantine_size_mb=16:allocator_release_to_os_interval_ms=-1";
}
