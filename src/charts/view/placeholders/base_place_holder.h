#pragma once

#include "charts/model/vo/vo_chart_data.h"
#include "charts/view/controls/custom_sprite.h"

namespace rillex::charts {

// Which placeholder is meant. From 0 on it is that of a row.
namespace PlaceholderIndex {
inline constexpr int Chart = -1;
inline constexpr int Outer = -2;    // the picture beside the graphic
inline constexpr int Identity = -3; // in the hole of a doughnut

// Under which its content stands in the data: in the row, or else in the <charts> element.
inline QString attributeOf(int index)
{
    return index >= 0 ? u"icon"_s : index == Chart ? u"chartPlaceholder"_s : index == Outer ? u"outerPlaceholder"_s : u"identityPlaceholder"_s;
}
} // namespace PlaceholderIndex

// What a placeholder is handed in place of loading it: an icon's artwork, which it shows as it is, or a picture.
using PlaceholderData = std::variant<std::monostate, Xml, QImage>;

// What a PlaceHolder and the three kinds of its content have in common.
class BasePlaceHolder : public CustomSprite {
public:
    inline static const QString ITEM_UPDATED = u"placeHolderItemUpdated"_s; // a content is drawn

    // The path is that of an icon or a picture, or the text. Without a colour an icon keeps the one that it has.
    virtual void updateDisplay(int index, const PlaceholderData& data, const QString& path, std::optional<quint32> color = {});
    void resize() override;

    int index() const { return _index; }
    const QString& type() const { return _type; } // "icon", "image" or "text"
    bool drawn() const { return _drawn; }
    virtual QString path() const { return _path; }
    virtual QString assetName() const { return _path; }
    virtual QPointF viewScale() const { return { 1, 1 }; } // at which a picture is drawn

    virtual void setVoData(VOChartData* data) { _voData = data; }
    virtual void setColor(quint32 color) { _color = color; }
    virtual void setFontSize(int) {}
    const QStringList& allowList() const { return _allowList; }
    virtual void setAllowList(const QStringList& kinds) { _allowList = kinds; } // "Icon", "Image", "Text": what an editor may offer
    bool hasFrame() const { return _hasFrame; }
    void setHasFrame(bool has) { _hasFrame = has; } // a picture is cut to the chart's frame; before the type
    virtual void setPadPercentage(double share) { _padPercentage = share; } // of the smaller side, kept free
    virtual void setOutLine(bool outLine) { _outLine = outLine; }
    bool singleIconType() const { return _singleIconType; }
    virtual void setSingleIconType(bool single) { _singleIconType = single; } // a changed icon is written to the first row
    bool forceDraw() const { return _forceDraw; }
    virtual void setForceDraw(bool force) { _forceDraw = force; } // a changed icon builds the chart anew
    virtual QString imageClip() const { return _imageClip; }
    virtual void setImageClip(const QString& clip) { _imageClip = clip; } // "x,y,scaleX,scaleY", as the user placed the picture
    virtual int imageScaleType() const { return _imageScaleType; }
    virtual void setImageScaleType(int type) { _imageScaleType = type; }

protected:
    virtual void drawElement() {}
    void drawComplete();
    void fit(DisplayObject& artwork, QSizeF view) const; // centred, in its own proportions

    int _index = 0;
    QString _type;
    QString _path;
    std::optional<quint32> _color;
    Ref<VOChartData> _voData;
    QStringList _allowList;
    QString _imageClip;
    int _imageScaleType = -1;
    double _padPercentage = 0;
    bool _drawn = false;
    bool _hasFrame = true;
    bool _outLine = false;
    bool _singleIconType = false;
    bool _forceDraw = false;
};

} // namespace rillex::charts
