/*
 * Resolves the roots that files are loaded from, through the host's hook, and picks the standard
 * or the corporate one.
 */
#include "diagrams/model/diagram_constants.h"

#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

using namespace DiagramConstants;

QString AssetPath::get()
{
    // The next read hands this answer to the hook again.
    _path = DiagramDataModel::instance().getAssetsPath(_path);
    return _path;
}

QString resourcesPath(Assets assets)
{
    return (assets == Assets::Corporate ? STR_CORPORATE_PATH : STR_RESOURCES_PATH).get();
}

QString iconPath(Assets assets)
{
    return (assets == Assets::Corporate ? STR_CORPORATE_ICON_PATH : STR_ICON_PATH).get();
}

} // namespace rillex::diagrams
