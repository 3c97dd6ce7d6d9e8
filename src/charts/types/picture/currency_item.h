#pragma once

#include "charts/parts/connector.h"
#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/sliding_part.h"

namespace rillex::charts {

// One row's part of a banknote.
struct NoteStrip {
    QSize note;        // of the whole one
    double printWidth = 0; // of its picture: what the strips cover together
    int frameX = 0;    // each row's note lies a little further to the right, which opens the gaps
    double offset = 0; // from the note's left edge
    double width = 0;
    double split = 0; // how far aside it starts
    int lane = 0; // its pointer turns that many steps lower than usual, so that it doesn't run along a neighbour's
};

// The whole note, of which only the row's strip shows, and a dashed pointer from there to its label and value. It enters without a manager.
class CurrencyPercentageSeriesItemTavro : public PictureItem<BaseSeriesItem> {
public:
    NoteStrip strip;
    QRectF rectTextBoundary;

    void playAnimation() override { runClock(); }
    void applyLabelFontSize(int size) override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;

protected:
    void createChildren() override;
    void drawBG() override {}
    void drawChartItem() override;
    void resizeLayout() override;

    void prepareEntrance() override;
    void showEntrance() override;
    double entranceLength() const override;

private:
    // A text, and the box around it where the layout has one.
    struct Caption {
        Weak<TextFieldSprite> text;
        Ref<BaseSimpleCallout> callout;
        SlidingPart sliding;

        CustomSprite* element() const { return callout ? static_cast<CustomSprite*>(callout.get()) : text.get(); }
    };

    QPointF noteCenter() const { return { (strip.frameX + strip.note.width()) / 2.0, height() / 2 }; }
    QRectF stripArea() const;
    bool isAbove() const { return stripArea().top() >= rectTextBoundary.bottom(); }
    QPointF pointerEnd() const;
    void drawPointLine();

    // currency_item_texts.cpp
    void formatValue(QSizeF share);
    void formatLabel(QSizeF share);
    void frame(Caption& caption, bool hasCallout, QSize room);
    void placeTexts();

    double pointerStart() const;
    double textsStart() const;

    Ref<Sprite> spDivider;
    Ref<MultiPointConnector> connector;
    Ref<Clip> mcSquareDot;
    Ref<TextFieldSprite> textLabel;
    Caption _value, _label;
    QPointF _noteScale { 1, 1 };
    bool _isPointerShown = true;
};

} // namespace rillex::charts
