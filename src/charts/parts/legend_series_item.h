#pragma once

#include "charts/model/vo/vo_chart_data.h"
#include "charts/parts/label_value_arrangement.h"
#include "charts/view/controls/text_field_sprite.h"

namespace rillex::charts {

class ColorShape;

// One entry of a legend: a swatch, the row's name and its first value. The layout's "labelValPosType" says which texts it has and
// how they stand to each other. In a chart of one row it has no swatch, and its texts are large.
class LegendSeriesItem : public CustomSprite {
public:
    LegendSeriesItem(VOChartData& data, int index);
    ~LegendSeriesItem() override;

    static double widthOfLongest(const VOChartData& data, int fontSize); // that an entry would need

    int index() const { return _index; }
    DisplayObject* itemIdentity() const;
    TextFieldSprite* itemLabel() const { return _label.get(); } // null where the layout has no such text
    TextFieldSprite* itemValue() const { return _value.get(); }

    void setFontLabelSize(int size); // until the next layout
    void setFontValueSize(int size);

    // The fonts are fitted to the longest texts of all rows, so entries of one size need that only once.
    void takeFontsOf(const LegendSeriesItem& other) { _fonts = other._fonts; }
    void resize() override;
    void setExtraNameWidth(int width); // the room beyond the entry's own that a long name may take
    bool cutsNames() const { return _fonts.cutsNames; } // some row's name has no room
    QRectF contentBounds() const { return _contentBounds; } // of the swatch and of what is written

protected:
    void createChildren() override;

private:
    struct Fonts {
        QSizeF entrySize {};
        int extraNameWidth = 0;
        int labelSize = 0;
        int valueSize = 0;
        QSize label {}; // of the longest
        QSize value {};
        QSize labelRoom {};
        QSize valueRoom {};
        bool cutsNames = false;
    };
    struct Text {
        QRect box;
        QString align;
        QString vAlign;
    };
    struct Places {
        Text label;
        Text value;
        QPoint swatch {};
    };

    void createSwatch();
    void createValue();
    void createLabel();
    bool isAlone() const { return _data->maxAllowedSeries == 1; }
    const QString& legendPosition() const { return _data->voStyles->voLayout.legendPosition; }
    int pad() const { return toInteger(0.025 * width()); }
    int swatchSize() const;
    int afterSwatch() const { return isAlone() ? 0 : swatchSize() + pad(); }

    LabelValueArrangement arrangementInHeight() const;
    void fitFonts();
    void fitToOneSize();
    bool fitValues(int least, int largest); // whether they have room
    void fitNames(int largest);
    void shortenLabel();
    int ownLabelWidth() const;
    Places arrange() const;
    void arrangeInRow(Places& places) const;
    void arrangeStacked(Places& places) const;
    void arrangeAlone(Places& places) const;
    void measureContent();

    Ref<VOChartData> _data;
    int _index;
    int _extraNameWidth = 0;
    LabelValueArrangement _arrangement;
    Weak<ColorShape> _swatch;
    Weak<TextFieldSprite> _value;
    Weak<TextFieldSprite> _label;
    Fonts _fonts;
    QRectF _contentBounds;
};

} // namespace rillex::charts
