/*
 * Resolves a root through the model's hook; the next reading hands the hook its own last answer.
 */
#include "infographics/model/zavadov_constants.h"

#include "infographics/model/zavadov_data_model.h"

namespace rillex::infographics::ZavadovConstants {

QString BasePath::get()
{
    return _path = ZavadovDataModel::instance().getAssetsPath(_path);
}

} // namespace rillex::infographics::ZavadovConstants
