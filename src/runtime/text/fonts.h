#pragma once

#include <QByteArray>
#include <QString>

namespace rillex {

// The faces that text fields find by family name. A name that nobody registered falls back to the system's own faces,
// and in the end to the built-in one, so that text always shows.
namespace fonts {

struct Face {
    QString family; // the font file's own family
    int weight = 400;
};

// Registers a font file's face under a name; several names may lead to one face.
// False when the bytes hold no font.
bool add(const QString& name, const QByteArray& file);
void alias(const QString& name, const Face& face);
bool isRegistered(const QString& name);

// The built-in faces under the names that the application uses: "Roberto_Regular", "Roberto_Medium", "Roberto_Bold",
// each also with "CFF" behind it.
void addBuiltIn();

Face find(const QString& name);

} // namespace fonts

} // namespace rillex
