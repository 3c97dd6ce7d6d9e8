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
    bool italic = false;
};

// Registers a font file's face under a name; several names may lead to one face. The bold and italic files of a family
// may take the same name: it keeps leading to the plainest of them.
// False when the bytes hold no font.
bool add(const QString& name, const QByteArray& file);
void alias(const QString& name, const Face& face);
bool isRegistered(const QString& name);

// The built-in faces under the names that the application uses: "Roberto_Regular", "Roberto_Medium", "Roberto_Bold",
// "Roberto_Italic" and "Roberto_Light", each also with "CFF" behind it. The first look at any face does this too.
void addBuiltIn();

Face find(const QString& name);

} // namespace fonts

} // namespace rillex
