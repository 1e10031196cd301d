/// Several threads may look at one exception; the last of them frees it. They agree on that inside the
/// standard library, where ThreadSanitizer doesn't see it.
extern "C" const char* __tsan_default_suppressions() { return "race:std::__exception_ptr::"; }
