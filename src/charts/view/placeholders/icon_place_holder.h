#pragma once

#include "charts/view/placeholders/base_place_holder.h"
#include "fxg/fxg_renderer.h"
#include "runtime/event/data_event.h"
#include "runtime/time/timer.h"

namespace rillex::charts {

// An icon, whose paths named "path1" take the slot's colour. It reports after each updateDisplay(), never inside the call; a resize
// only scales it.
class IconPlaceHolder : public BasePlaceHolder {
public:
    IconPlaceHolder() { _type = ChartConstants::STR_ICON; }

    void updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color = {}) override;
    void setColor(quint32 color) override;
    void changeIcon(const QString& path); // also in the chart's data
    QString assetName() const override { return _path.section(u'/', -1).section(u'.', 0, 0); }
    void removeAllItems() override;

protected:
    void drawElement() override;

private:
    void fetch();
    void fetched(DataEvent& event);
    void render();
    void rendered();
    void reportLater();
    void clear();
    quint32 color() const;

    Xml _artwork;
    std::optional<quint32> _tint; // of an artwork that was loaded by its path
    Weak<Object> _loader;
    Ref<fxg::FXGRenderer> _renderer;
    Ref<Sprite> _drawing;
    bool _isRendering = false;
    Timer _report;
};

} // namespace rillex::charts
