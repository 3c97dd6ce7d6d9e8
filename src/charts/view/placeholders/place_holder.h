#pragma once

#include "charts/view/editing/selectable.h"
#include "charts/view/placeholders/base_place_holder.h"

namespace rillex::charts {

// A slot for an icon, a picture or a short text; it makes the content that suits its type.
//
// A new content gets the size, the data, the allow list and hasFrame. All else reaches only a content that is there: set it after the
// type, and call updateDisplay() last. UPDATED tells that an icon or a picture is drawn, also when it could not be had.
class PlaceHolder : public BasePlaceHolder, public Selectable {
public:
    inline static const QString UPDATED = u"placeHolderupdated"_s;

    void setType(const QString& type);
    BasePlaceHolder* content() const { return _content; }
    void clearPlaceholder();
    bool restrictEvent = false; // it can't be picked; set it before initiator()

    void updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color = {}) override;
    void resize() override;
    void removeAllItems() override { clearPlaceholder(); }

    QString path() const override { return _content ? _content->path() : QString(); }
    QString assetName() const override { return _content ? _content->assetName() : QString(); }
    QPointF viewScale() const override { return _content ? _content->viewScale() : QPointF(1, 1); }
    QString imageClip() const override { return _content ? _content->imageClip() : QString(); }
    int imageScaleType() const override { return _content ? _content->imageScaleType() : -1; }
    void setVoData(VOChartData* data) override;
    void setColor(quint32 color) override;
    void setFontSize(int size) override;
    void setAllowList(const QStringList& kinds) override;
    void setPadPercentage(double share) override;
    void setOutLine(bool outLine) override;
    void setSingleIconType(bool single) override;
    void setForceDraw(bool force) override;
    void setImageClip(const QString& clip) override;
    void setImageScaleType(int type) override;

    // Being picked
    QRectF rectPosition() const; // on the stage; its width and height hold the far corner
    QPointF globelCoordination() const { return toStage({}); }
    bool selected() const { return _selected; }
    void setSelected(bool selected);
    void clearSelection();
    std::optional<QRectF> watchedIn(const DisplayObject& space) override;
    std::optional<QRectF> selectedIn(const DisplayObject& space) override;
    void deselect(const Selectable* successor) override;

protected:
    void createChildren() override;

private:
    void contentDrawn();
    void rolledOver();
    void rolledOut();
    void clicked(Event& event);
    QRectF frameIn(const DisplayObject& space) const;

    Ref<BasePlaceHolder> _content;
    bool _selected = false;
};

} // namespace rillex::charts
