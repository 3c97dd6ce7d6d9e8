// What the leak check finds in libraries, and we can't mend. Every program of the sanitizer build has it.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libfontconfig\n" // it keeps its lists by offsets, which the check can't follow
           "leak:libsrt\n"; // the films' library brings it, and it never frees what it keeps for a thread
}
