#pragma once

#include "diagrams/component/diagram_animation_base.h"
#include "runtime/event/data_event.h"
#include "runtime/object/join.h"

namespace rillex::diagrams {

class DiagramLoader;
class DrawShape;
class SWFLoader;
class TextHolder;

// Draws a diagram: it makes an element for each item, waits until all are ready, has the layout place them, and tells
// Event::Complete. An element whose artwork can't be had is left out. A new drawing replaces one under way.
class DiagramControlBase : public DiagramAnimationBase {
public:
    ~DiagramControlBase() override;

    void drawDiagram(); // nothing without data; it waits until the model has its clips
    void removeAllItems();

    bool showBackground() const { return _showBackground; } // the layout's areas, for the authors of designs
    void setShowBackground(bool show);

protected:
    DiagramControlBase();

    // The drawing as a whole: diagram_control_base.cpp
    void drawBg();
    void addAllCreateChildren(); // stacks the elements in the order of their items
    void heroTextMasking();
    inline static const QString maskId = u"maskId"_s; // that letters and the picture in them share
    void drawCustomBackground();
    void fitTexts(); // before they are placed
    void placeNodes(); // once more, when something has changed its size
    void placeTexts(); // the same where that is a text
    void placeAgain(); // the nodes, and tells of the selected element anew
    Object* drawing() const { return _drawing; } // owns the callbacks that are to end with this drawing

    // Single elements: diagram_control_base_elements.cpp. Each is made hidden, and entered into the map.
    struct Artwork {
        QString root;
        QString path;
        bool isBitmap = false;
    };
    Artwork artworkOf(const Xml& item, const QString& shapeName = {}) const; // in the diagram's style; without a name, that of the item
    void loadArtwork(const Artwork& artwork, const Xml& item, const Callback<const Xml&>& answer) const; // empty where it fails
    void createShape(const Xml& item, const Xml& artwork, bool isBitmap); // with what it holds
    void createContent(const Xml& child); // of a holder
    XmlList contentOf(const Xml& holder) const; // the children that get an element
    void removeElement(const QString& key); // with what it holds
    void updateSWF(SWFLoader& clip); // fits it into its box
    void updateTextLook(TextHolder& text, const Xml& item) const;

private:
    bool waitsForModel();
    void loadDiagramAsserts();
    void loadComplete(DataEvent& event);
    void drawPlainBackground();
    void drawUniqueStyleBackGround(const Xml& style);
    void createLayout(const QPointF& corner, double scale);
    void loadPreviewImage();
    void addDiagramShapes();
    void onAllShapesLoadComplete();
    void positionQuotesTextField();
    void markPlacedElements();
    void outlineLayoutAreas();

    void createElements();
    bool isLeftOut(const Xml& clipItem, bool isBehindLastNode) const;
    void createTextHolder(const Xml& item);
    Ref<SWFLoader> newClip() const;
    void createSWFLoader(const Xml& item);
    void createGrid(const Xml& item);
    void createCustomShape(const Xml& item);
    void createShapes(const Xml& item);
    void drawHeldImage(DrawShape& shape, Xml item);
    void createImageHolder(const Xml& item);
    void addMicroChart(const Xml& item);
    void enter(const Ref<Control>& element, Xml item);
    void awaitReady(Control& element, const QString& event);
    Xml defaultPropertiesOf(const Xml& item, const QString& attribute, const QString& shapeName = {}) const;

    void textLaidOut(Event& event);
    void updateBounds(Event& event);
    void updateDiagramText(Event& event);

    Ref<Object> _drawing;
    Ref<DiagramLoader> dgLoader;
    Join _elementsReady;
    Ref<Sprite> spPreviewImage;
    QMultiHash<QString, QString> _contentKeys; // by their holder's: an edit may have taken their items away
    bool _showBackground = false;
};

} // namespace rillex::diagrams
