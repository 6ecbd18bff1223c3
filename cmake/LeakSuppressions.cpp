// Caches of system libraries that live until the process ends.
extern "C" const char* __lsan_default_suppressions();
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\n"
           "leak:_dri.so\n"
           "leak:libEGL\n"
           "leak:libLLVM\n";
}
