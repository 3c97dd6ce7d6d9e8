#pragma once

#include "runtime/xml/xml.h"
#include "runtime/xml/xml_node.h"

namespace rillex {

// It also takes the memory from other cores that have read it. Without a flag for all sources, the built-in one doesn't.
inline void prefetchToWrite(const void* address)
{
#ifdef __x86_64__
    asm("prefetchw (%0)" : : "r"(address));
#else
    __builtin_prefetch(address, 1);
#endif
}

// For a loop that changes the attributes of thousands of elements, and would mostly wait for memory. ahead(n) gives the
// element that comes n later, or an empty one. Each step reads only what the one before has fetched.
void prefetchAttributes(const auto& ahead)
{
    constexpr qsizetype cacheLine = 64;
    if (const XmlNode* node = ahead(24).node()) {
        prefetchToWrite(node);
        prefetchToWrite(&node->changedAt);
    }
    if (const XmlNode* node = ahead(16).node()) {
        const auto* bytes = reinterpret_cast<const char*>(node->attributes.constData());
        for (qsizetype at = 0; at < node->attributes.size() * qsizetype(sizeof(XmlAttribute)); at += cacheLine)
            prefetchToWrite(bytes + at);
    }
    if (const XmlNode* node = ahead(8).node()) {
        for (const XmlAttribute& attribute : node->attributes)
            prefetchToWrite(const_cast<QString&>(attribute.value).data_ptr().d_ptr()); // its count of users
    }
}

} // namespace rillex
