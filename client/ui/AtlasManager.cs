/*
 * Offers singleton atlas calls with empty bodies, so calling them changes nothing.
 */
namespace Ordovan.GameLogic.UI;

public sealed class AtlasManager : Singleton<AtlasManager>
{
    public void ClearImageAtlas() { }
    public void ClearAtlasDic() { }
    public void ResetAtlasDic() { }
}
