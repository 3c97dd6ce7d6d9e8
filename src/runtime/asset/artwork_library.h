#pragma once

#include "runtime/asset/asset_source.h"
#include "runtime/display/clip.h"
#include "runtime/object/callback.h"
#include "runtime/xml/xml.h"

namespace rillex {

class IconFont;
class SvgPicture;

// Artwork that is found by name. A library is data: an index, "library.xml", and the files that it names.
//
//     <library>
//         <symbol name="loginLogo" file="login_logo.svg"/>          a picture
//         <symbol name="ic_float_delete" glyph="delete"/>           an icon of the built-in icon font
//         <symbol name="dot" path="M0 0H4V4H0Z" color="#252626"/>   a small drawing, 24 by 24 unless width and height say
//         <font name="Heading" file="heading.ttf"/>
//         <font name="Heavy" family="Roboto" weight="700"/>         another name for a face that is there
//         <clip name="mc_loader_anim" frames="30">                  an animation, see Clip
//             <layer name="ring" symbol="loader_ring" x="12" y="12" mask="window">
//                 <key frame="30" rotation="360" ease="Quad.easeOut"/>
//             </layer>
//             <layer name="label" text="42" font="Heading" size="20" color="#ffffff" align="center" width="24" height="24"/>
//         </clip>
//     </library>
//
// A layer shows a symbol, a clip or a text, or is an empty container. Its attributes are its first key; each further key
// says only what changes. With hold="true" a key stays as it is until the next one. A clip with a width and a height is as
// large as that box, which begins at "left" and "top", and shows nothing outside it. Icons and drawings take a color, an
// alpha and a scale about their middle. The files of a family's faces take the same font name, and may say which "face"
// they are.
class ArtworkLibrary : public Object {
public:
    explicit ArtworkLibrary(const AssetSource& source, const QString& name = {}); // throws an Error that names what is wrong
    ~ArtworkLibrary() override;

    const QString& name() const { return _name; }
    bool has(const QString& name) const;
    QStringList names() const;
    // Whether it has registered a font of that name; with a face, that very one.
    bool hasFont(const QString& name, const QString& face = {}) const;

    // A fresh, light instance that shares its geometry with all others; null for an unknown name.
    Ref<DisplayObject> create(const QString& name) const;
    Ref<Clip> createClip(const QString& name) const; // null also where the name is a symbol's
    Ref<Clip> createRoot() const { return createClip(_name); } // the clip that is named like the library

private:
    void addFont(const Xml& font);
    const SvgPicture& picture(const Xml& symbol) const;
    Ref<DisplayObject> createSymbol(const Xml& symbol) const;
    std::shared_ptr<const ClipDefinition> clip(const QString& name) const;
    void readLayer(const Xml& element, ClipDefinition& definition) const;

    AssetSource _source;
    QString _name;
    QSet<std::pair<QString, QString>> _faces;
    QHash<QString, Xml> _entries;
    mutable QHash<QString, std::shared_ptr<const SvgPicture>> _pictures;
    mutable QHash<QString, std::shared_ptr<const Drawing>> _drawings;
    mutable QHash<QString, std::shared_ptr<const ClipDefinition>> _clips;
    mutable QSet<QString> _clipsUnderWay; // a clip that holds itself ends there
};

// A library that has been loaded, or why there is none.
struct LoadedLibrary {
    Ref<ArtworkLibrary> library {};
    QString fault {};
};

// Loads a library from wherever loadAsset() finds it. The path may have any extension: the library is the folder of that
// name without it, else the archive of that name with ".zip". It answers once, after it has returned.
void loadLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded);

// All libraries that are there for everybody, the built-in one first.
namespace artwork {

void addLibrary(const Ref<ArtworkLibrary>& library);
bool has(const QString& name);
QStringList names();
// An unknown name gives null and one line in the log.
Ref<DisplayObject> create(const QString& name);
Ref<Clip> createClip(const QString& name);

} // namespace artwork

} // namespace rillex
