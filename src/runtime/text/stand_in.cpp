// Stands in until the real sources land, which replace this file.
#include "runtime/text/glyphs.h"

namespace rillex {
struct GlyphCache::Store {};
GlyphCache::GlyphCache() {}
GlyphCache& GlyphCache::instance() { static GlyphCache c; return c; }
void GlyphCache::trim() {}
}
