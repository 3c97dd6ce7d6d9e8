#pragma once

#include "diagrams/layouts/diagram_layout.h"
#include "diagrams/model/words.h"
#include "diagrams/theme/theme_styling.h"

namespace rillex::presentation {
class HostEditor;
}

namespace rillex::diagrams {

// The lowest of a diagram's five levels: its data, what its host tells it, and the elements of the present drawing.
//
//     DiagramBase < DiagramEditControl < DiagramAnimationBase < DiagramControlBase < Diagram
//     state         selection            playback               drawing              edits
class DiagramBase : public Sprite {
public:
    inline static const QString PreviewMode = u"previewMode"_s;

    // Set by the host, before it draws or plays
    QString mode; // a preview is cut to its size, and loads no motions ahead
    QString slideId;
    QString themeName;
    QString themeGroup; // several are separated by ","
    bool hasCorporateAssets = false;
    Xml xmlDiagramTheme; // a drawing brings it by its name
    Xml xmlFontStyle; // the document theme's "textProperties"
    Xml xmlTextFilters; // and its "filters"
    std::function<Xml(const Xml& theme)> adaptTheme; // to the slide's ground
    bool liesAboveFooter = false;
    std::optional<Qt::Edge> edgeAtTitle;
    bool boolAnimation = true;
    bool animateFromLast = false;
    int numDelayDuration = 0; // seconds before a step forward
    void setAnimationSpeed(double factor); // of all diagrams

    // The box to draw in. Setting it scales nothing; a free diagram takes its size from its data.
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override;
    void setHeight(double height) override;

    // The working data: a mood's version while there is one, else what is stored. Nothing changes before the next drawing.
    Xml moodsData;
    const Xml& data() const { return _data; }
    void setData(const Xml& stored); // an empty one is ignored
    Xml xmlMetadata() const;
    QString diagramName() const;
    QString diagramCategory() const;
    QString diagramType() const;
    QString diagramSubType() const;
    QString diagramLayout() const;
    QString defaultNode() const;
    QString defaultUniqueStyle() const;
    QString selectedDevice() const;
    QString selectedOrientation() const;
    const QString& defaultStyle() const { return _defaultStyle; } // the data's, unless the selected shape lacks it
    int nodeLength() const;
    bool wantsOtherLayout() const; // since it was drawn: its words have become too long for it, or no longer are
    QSizeF designSize() const; // in which the items of a free diagram are placed
    QStringList diagramThemeList() const; // those that it may take; any where the list is empty

    // The present drawing
    bool isDrawn() const { return _isStartQuickPreview; } // all elements stand in their places
    Sprite* layout() const { return uiLayout; } // holds them; null while there is no drawing
    const ElementMap& elements() const { return arrDisplayObject; }
    Control* elementOf(const Xml& item) const; // null where it has none
    const LayoutSettings& layoutSettings() const; // the defaults while there is no drawing
    DiagramLook look() const; // for the functions of theme_styling.h

    // False during a drawing, whatever was asked for.
    virtual bool isAnimationPlaying() const { return isDrawn() && isDiagramAnimationPlaying; }

    static presentation::HostEditor* editorInstance(); // null where slides are only shown

protected:
    DiagramBase();

    void useOwnCatalogues() const; // all diagrams share the switch, so it is set again after each wait
    void carryMoodIntoStoredData();
    void forgetData();
    void drawLayout();

    // Brings a text item's rich text in line with its "text", the theme and the size of its group. Its element draws it afterwards.
    void applyTextThemeStyle(Xml item) const;

    Xml _diagramData; // the stored data
    Ref<Sprite> uiLayout;
    Ref<DiagramLayout> dgLayout;
    ElementMap arrDisplayObject; // also "backgroundSWF", the movie of a unique style
    bool _isStartQuickPreview = false;
    bool isDiagramAnimationPlaying = false; // playback was asked for

    inline static const QString backgroundKey = u"backgroundSWF"_s;

private:
    void checkShapeHasDefaultStyle();
    QStringList themeGroups() const;
    void updateFontSize(const Xml& item) const;

    Xml _data;
    QString _defaultStyle;
    QSizeF _size { 0, 0 };
};

} // namespace rillex::diagrams
