#pragma once

#include "stacks/model/stack_constants.h"

#include <QStringList>

namespace rillex::stacks {

// One of the lists of a stack's content, and where a design has the templates of its entries.
struct EntryList {
    QString name;
    QString templates;
};

inline const EntryList pictureList { u"images"_s, u"swfImageData"_s };
inline const EntryList textList { u"textData"_s, u"swfTextData"_s };
inline const EntryList numberList { u"numberData"_s, u"swfNumberData"_s };

// The words in which image stacks and text stacks differ.
struct StackFamily {
    static const StackFamily& images();
    static const StackFamily& texts();

    QString nodeName;
    QString nameAttribute; // of the design
    QString moodKind;
    QString resources; // the folder of its designs, as the host's export knows it
    QString menuFile;
    EntryList items; // each is a step

    // What the user has put into the entries of a list; it moves along into another design.
    struct Content {
        EntryList list;
        QStringList attributes;
    };
    QList<Content> content;

    QString allPlacedEvent; // of its filler
    QString atRestEvent;
    QString themeEvent;
    QString showEditorEvent;

    QString descriptionComplaint;
    QString libraryComplaint;
    QString themeComplaint;
};

} // namespace rillex::stacks
