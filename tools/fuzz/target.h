#pragma once

#include <QByteArrayList>

namespace rillex::fuzz {

// One reader of what comes from outside. It may refuse an input; it may not crash, hang, or break what expect() is told.
struct Target {
    enum class Input { Bytes, Xml }; // XML is mostly changed as a tree, so that it gets past the parser

    const char* name;
    Input input;
    QByteArrayList (*seeds)();
    void (*read)(const QByteArray& input);
};

extern const Target xmlTarget, jsonTarget, formulaTarget; // texts.cpp
extern const Target svgTarget, libraryTarget, fxgTarget;  // artwork.cpp
extern const Target packageTarget, repliesTarget;         // documents.cpp

void expect(bool holds, const char* what); // else libFuzzer keeps the input as a finding

} // namespace rillex::fuzz
