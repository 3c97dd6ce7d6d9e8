#pragma once

#include "runtime/xml/xml.h"

namespace rillex {
class TextField;
}

namespace rillex::diagrams::DiagramUtils {

// Writes the texts into those of the diagram that show, in their order, and answers its metadata.
Xml getUpdatedMetaData(const Xml& diagramData, const QString& category, const QStringList& texts);

QString getTextType(const Xml& item); // the kind of element that themes know it as: "titletext", "shapes"; or ""
int getMaxChars(const Xml& item); // 0: any

// --- Sizes

QString getFontSizeGroupId(const Xml& item); // the attribute of the metadata that has its size: "bodyFontSize2"; or ""
double getDefaultFontSize(const Xml& item);
// The metadata keeps the size that fitted the words typed last, and beside it the given one, from which texts are fitted. So shorter words
// get that back, also after an undo, a redo or a save. A size that somebody has chosen since counts instead.
double getGroupFontSize(const Xml& metadata, const Xml& item);
void storeFittedFontSize(Xml metadata, const Xml& item, double size);
inline constexpr double smallestFontSize = 12;
// Makes the field's font smaller, down to that, until the text has its room in the box: in height, and for captions in width too.
// A number that is cut reads as another, and a word is not broken over two lines: for these it goes down to 9. Answers the size.
inline constexpr double roomWhileTyping = 10;
double getFontSize(TextField& field, double width, double height, const QString& type = {}, double room = roomWhileTyping);

enum class SizeStep { Smaller, Larger };
int getUpdatedTextSize(double size, double baseSize, SizeStep step); // by a tenth of the base
int gtCurrentFontSizePercent(double size, double baseSize);

// --- Capitals

QString inCapitals(const QString& text); // letter for letter, so that both have the same places
// After an edit of a field that shows the stored text in capitals: answers the text to store, with each letter in the case in
// which it was typed, and shows that in capitals again.
QString getUpdatedTextOnCaps(TextField& field, const QString& stored);

} // namespace rillex::diagrams::DiagramUtils
