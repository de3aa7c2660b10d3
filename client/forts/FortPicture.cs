namespace Ordovan.GameLogic.UI;

/// <summary>The picture of an alliance's building for windows, on grass or water.</summary>
static class FortPicture
{
    public static void Show(DAllianceBuildInfo? kind, CRawImage picture, CRawImage ground)
    {
        API.UITools.SetRawImage(picture, ResourceDefine.AllianceBuildPath, kind?.TextureName);
        var texture = kind?.BuildInSea == TableFlag.Yes ? "DepthSea" : "Grass";
        API.UITools.SetRawImage(ground, "Textures/Map/Terrain/", texture, "Grass");
    }
}
