#pragma once

#include <QList>
#include <QString>

namespace rillex {
class Stage;
}

namespace rillex::gallery {

// A page shows what an area has to offer, for looking at and trying out.
struct Page {
    QString name; // as --page takes it
    void (*fill)(Stage& stage);
};

const QList<Page>& pages();

// Throws an Error that lists the pages when there is none of that name.
void show(Stage& stage, const QString& name);

} // namespace rillex::gallery
