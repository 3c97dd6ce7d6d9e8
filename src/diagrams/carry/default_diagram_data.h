#pragma once

#include "runtime/event/event_dispatcher.h"
#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// Makes a stored diagram one that today's catalogue can draw. Each run ends with EVENT_GET_DIAGRAM_DATA, inside the call where
// nothing has to be loaded. It has the stored element itself, or fresh data with the stored content. Where something can't be
// loaded it is the stored element: the design may be there another day.
class DefaultDiagramData : public EventDispatcher {
public:
    Xml oldDiagramData;
    bool hasCorporateAssets = false;

    void getDiagramData();
    void generateDiagramData(); // once an organisation's catalogues are there

private:
    struct Design {
        QString name {};
        QString type {};
        QString subCategory {};
        QString category {};
        QString path {}; // of its template; linear and circular ones have none
        bool isFallback = false;
    };

    static Design fallback();
    Design currentDesign() const;
    Design legacyDesign() const;
    void tellOfOtherDesign(const Design& design) const;
    void tellOfOtherSettings(const Xml& fresh) const;
    void tellOfOtherNodeCount(const QString& count) const;
    void tellOfUnknownTypes() const;
    void tellOfCrowdedContent(const Xml& fresh) const;
    void initLoadCompleted(Design design);
    void checkLoadComplete(const Design& design);
    bool hasContentForMoreNodes() const;
    bool needsFreshData(const Design& design, const Xml& diagramTemplate) const;
    Xml generateCurrentDiagramData(const Xml& diagramTemplate);
    void mapOldAndCurrentDiagramData(const Xml& fresh);
    void leaveOutMissingNodes();
    QString stored(const QString& attribute) const { return oldDiagramData.attribute(attribute); }
    bool isLegacy() const;
    bool lacksCatalogues() const;
    void report(Xml diagramData);

    XmlList _crowded; // stored content for which the fresh data has no piece
};

} // namespace rillex::diagrams
