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
//         <clip name="mc_loader_anim" frames="30">                  an animation, see Clip
//             <layer name="ring" symbol="loader_ring" x="12" y="12" mask="window">
//                 <key frame="30" rotation="360" ease="Quad.easeOut"/>
//             </layer>
//         </clip>
//     </library>
//
// A layer shows a symbol or a clip, or is an empty container. Its attributes are its first key; each further key says
// only what changes. With hold="true" a key stays as it is until the next one. A clip with a width and a height shows
// nothing outside them. Icons and drawings take a color, an alpha and a scale about their middle.
class ArtworkLibrary : public Object {
public:
    explicit ArtworkLibrary(const AssetSource& source); // throws an Error that names what is wrong
    ~ArtworkLibrary() override;

    bool has(const QString& name) const;
    QStringList names() const;

    // A fresh, light instance that shares its geometry with all others; null for an unknown name.
    Ref<DisplayObject> create(const QString& name) const;

private:
    Ref<DisplayObject> createSymbol(const Xml& symbol) const;
    std::shared_ptr<const ClipDefinition> clip(const QString& name) const;
    void readLayer(const Xml& element, ClipDefinition& definition) const;

    AssetSource _source;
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

// Loads a library that lies in a zip archive, from wherever loadAsset() finds it. It answers once, after it has returned.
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
