#pragma once

#include "diagrams/host/chart_sprite.h"
#include "gallery/sheet.h"
#include "viewer/editing/editor.h"

namespace rillex::gallery {

// A document of the gallery's in an editor, and buttons that do to its graphic what an editor's panels would.
class EditingBench : public Sprite {
public:
    explicit EditingBench(const QString& document);

protected:
    template <typename View>
    using ActionOn = std::pair<QString, std::function<void(View&)>>;
    using Action = ActionOn<diagrams::ChartSprite>;

    // The sheet keeps the bench. Each action looks for the view anew: an edit may build another.
    template <typename View = diagrams::ChartSprite>
    void exhibitOn(Sheet& sheet, const QString& caption, const QList<ActionOn<std::type_identity_t<View>>>& actions)
    {
        QList<Button> buttons;
        for (const auto& action : actions) {
            buttons.append({ action.first, { this, [this, act = action.second](Event&) {
                                                if (const Ref<View> shown = as<View>(view()))
                                                    act(*shown);
                                            } } });
        }
        lay(sheet, caption, buttons);
    }

    static QString after(const QStringList& choices, const QString& current);
    static void toggleMood(const QString& name); // takes any other one off too

    viewer::SlideShow* _show;
    Ref<viewer::Editor> _editor;

private:
    using Button = std::pair<QString, EventListener>;
    void lay(Sheet& sheet, const QString& caption, const QList<Button>& buttons);
    DisplayObject* view() const;
};

} // namespace rillex::gallery
