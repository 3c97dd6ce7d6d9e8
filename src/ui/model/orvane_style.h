#pragma once

#include "runtime/xml/xml.h"
#include "ui/model/style_model.h"

#include <QHash>

namespace rillex {
class StyleDeclaration;
class StyleManager;
} // namespace rillex

namespace rillex::ui {

// Reads the UI style sheet, an XML document with four sections:
//
//     uiColors         the palette: colours by their names
//     uiFontStyles     text styles; the first one stands in for those that are missing
//     styleSelectors   for each style name of a control, the styles that the control takes, and in "style" the looks of
//                      its states, which the skins read from VXElementsModel::buttonStyles
//     buttonThemes     styles that selectors share by the attribute "theme"
//
// Wherever the sheet names a colour, it is one of its palette.
class OrvaneStyle : public StyleModel {
public:
    // Fills VXElementsModel and the style manager. Without a sheet of its own it reads the built-in one.
    explicit OrvaneStyle(StyleManager& styleManager, const Xml& sheet = {});

    Ref<Record> getTextStyle(const QString& styleName, FontForm form = FontForm::CFF, const QString& color = {}) const override;
    quint32 getColorFromAppPallette(const QString& name) const override;
    StyleDeclaration& applyButtonTheme(StyleDeclaration& declaration, const QString& themeName) const;

    const Xml& xmlStyles() const { return _xmlStyles; }
    void setXmlStyles(const Xml& sheet) { _xmlStyles = sheet; } // for text styles and themes; all else stays as it was read

    // An editor's callouts, titles and grids. Each adds to VXElementsModel::styleCache what is not there yet.
    const Xml& xmlDesignView() const { return _xmlDesignView; }
    void setXmlDesignView(const Xml& view);

    // UTF-8. Entities that the document defines between single quotes are written out; throws XmlError.
    static Xml getXML(const QByteArray& embedded);

private:
    XmlList section(const QString& name) const;
    Xml entry(const QString& section, const QString& name) const;
    void applyColors();
    void applyStyle(StyleManager& styleManager);
    Ref<Record> buttonStyle(const Xml& selector) const;
    void setTextStyle(StyleDeclaration& declaration, const QString& styleName) const;

    Xml _xmlStyles;
    Xml _xmlDesignView;
    QHash<QString, quint32> _colors;
};

} // namespace rillex::ui
