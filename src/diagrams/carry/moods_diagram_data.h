#pragma once

#include "presentation/moods/moods_asset_properties_vo.h"
#include "runtime/event/event_dispatcher.h"

namespace rillex::diagrams {

// A diagram as a mood shows it on one slide: its content in another design, or else in another shape, style and animation. Each
// run ends with EVENT_GET_DIAGRAM_DATA, inside the call where nothing has to be loaded; with the data as it was where the
// mood's design can't be had.
class MoodsDiagramData : public EventDispatcher {
public:
    int currentSlideIndex = 0; // the mood's lists have an entry for each slide
    Xml currentDiagramData; // a copy: it may be changed
    presentation::MoodsAssetPropertiesVO data;
    bool hasCorporateAssets = false;

    void getMoodsDiagramData();

private:
    QString entryForSlide(const QString& list) const;
    Xml templateOfItem(const Xml& item) const;
    void checkLoadStyles(const Xml& item);
    void populateMoodsDiagramData(const Xml& item);
    void generateMoodsData();
    void changeDiagramShapes(const QString& shape);
    void changeDiagramStyle(const QString& style);
    void report(const Xml& diagramData);
};

} // namespace rillex::diagrams
