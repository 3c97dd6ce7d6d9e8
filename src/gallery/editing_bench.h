#pragma once

#include "diagrams/host/chart_sprite.h"
#include "gallery/sheet.h"
#include "viewer/editing/editor.h"

namespace rillex::gallery {

// A document of the gallery's in an editor, and buttons that do to its chart or diagram what an editor's panels would.
class EditingBench : public Sprite {
public:
    explicit EditingBench(const QString& document);

protected:
    using Action = std::pair<QString, std::function<void(diagrams::ChartSprite&)>>;
    void exhibitOn(Sheet& sheet, const QString& caption, const QList<Action>& actions); // the sheet keeps it

    static QString after(const QStringList& choices, const QString& current);
    static void toggleMood(const QString& name); // takes any other one off too

    viewer::SlideShow* _show;
    Ref<viewer::Editor> _editor;

private:
    diagrams::ChartSprite* sprite() const; // an edit may build another
};

} // namespace rillex::gallery
