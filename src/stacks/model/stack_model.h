#pragma once

#include "runtime/asset/resource_cache.h"
#include "runtime/object/value.h"
#include "stacks/model/stack_family.h"

namespace rillex::stacks {

// What all stacks of one family share: the host's paths, menus and hooks, and everything that was loaded. The two families
// share nothing.
class StackModel {
public:
    StackModel(const StackModel&) = delete;
    StackModel& operator=(const StackModel&) = delete;

    const StackFamily& family;

    // A root for loadAsset(). Each read of a dynamic one passes it through the host's hook and keeps what that answers.
    class Path {
    public:
        explicit Path(const StackModel* dynamicBy = nullptr) : _model(dynamicBy) {}
        QString get() { return _path = _model ? _model->getAssetsPath(_path) : _path; }
        void set(const QString& path) { _path = path; }

    private:
        const StackModel* _model;
        QString _path;
    };
    Path STR_APP_URL;        // the document's own pictures
    Path STR_RESOURCES_PATH; // designs, and their placeholder pictures
    Path STR_CORPORATE_PATH { this };
    Path STR_THEMES_PATH;
    QString STR_PROMPT_TEXT = u"Add a caption"_s;

    // Menus
    bool hasCorporateAsset = false; // of the stack that was prepared or drawn last
    Xml standardMenu;
    Xml corporateMenu;
    const Xml& menu() const { return hasCorporateAsset ? corporateMenu : standardMenu; }
    Xml xmlThemesMenu; // a child for each theme, with "name", "group" and "xml"
    QString themePath(const QString& name) const;
    QStringList themeList(const QString& groups, const QString& designName) const; // those that suit the design

    // What was loaded. All stacks share these trees: whoever changes one takes a copy.
    ResourceCache<Xml> designs { family.descriptionComplaint }; // their descriptions, by name
    ResourceCache<Ref<ArtworkLibrary>> arrLoadedSWF { family.libraryComplaint };
    ResourceCache<Xml> themes { family.themeComplaint };
    ResourceCache<QImage> arrAllImages;
    ResourceCache<QImage> placeholderPictures;
    void storeImage(const QString& path, const QImage& picture); // the first one under a path stays
    QImage bmpdDefaultImage; // where an entry names no picture at all

    // The host's hooks, and what answers without them
    std::function<QString(const QString& path)> fnGetDynamicPath;
    std::function<Value(const QString& key, const QString& kind)> fnGetExportAssets; // an Xml, a library or a boxed picture
    std::function<Xml(const QString& elementKind)> fnGetDropShadow;
    QString getAssetsPath(const QString& path) const; // the path itself
    Value getExportAssets(const QString& key, const QString& kind = u"xml"_s) const; // none
    Xml gtGlobalElementDropShadow(const QString& elementKind) const; // no description, and so no filters

    void forgetLoaded(); // for tests

protected:
    explicit StackModel(const StackFamily& family) : family(family) {}
};

class ImageStackModel : public StackModel {
public:
    static ImageStackModel& instance();

    // A new node of that design, with two entries or as many as there are pictures.
    Xml getDefaultImageStackData(const Xml& design, const QStringList& paths) const;
    // Writes the first ten paths into the node, whose design has been loaded, and adds the entries that this takes.
    Xml getUpdatedImageStackData(Xml node, const QStringList& paths) const;

private:
    ImageStackModel();
};

class TextStackModel : public StackModel {
public:
    static TextStackModel& instance();

private:
    TextStackModel() : StackModel(StackFamily::texts()) {}
};

} // namespace rillex::stacks
