namespace Ordovan.GameLogic.Tools;

/// <summary>Which pictures of the map a layer shows. 0 to 3 are also how near the player looks.</summary>
public enum MapLevel { WOLRD, PROVINCE, CITY, COUNTY, FOG, WORLDFOG, SIDE, CreateRole_ChooseProvince = 501, PreLoadTexture }

public enum ShowSourceType { CreateRole, WorldMap }

/// <summary>
/// The map of the whole world, for every window that shows it. It is cut into square pieces with a number for each pixel, which
/// small tables turn into colours: so a province changes its colour by one pixel.
/// </summary>
public sealed partial class MapTools
{
    readonly Dictionary<MapLevel, Transform> mTranParentDic = [];

    /// <summary>Screen units for each tile.</summary>
    public float Scale { get; set; } = 1;

    public void SetParentTrans(MapLevel level, Transform parent) => mTranParentDic[level] = parent;

    /// <summary>Takes all pictures away.</summary>
    public void Clear()
    {
        foreach (var levels in AreaFragmentListDic.Values)
            foreach (var image in levels.Values)
            {
                if (!image.Alive) continue;
                image.Material = null;
                EngineObject.Destroy(image.Owner);
            }
        AreaFragmentListDic.Clear();
        Helper.Asset.UnloadUnusedAssets();
        ClearScalePart();
    }

    /// <summary>Before the scale changes: what is laid out for the old one goes, the pictures stay.</summary>
    public void ClearScalePart()
    {
        FragmentNumbers.Clear();
        FragmentNumbersOld_Temp.Clear();
    }

    static CRawImage CreateAreaImage(string name, Vector2 size, Transform parent)
    {
        var image = new SceneObject(name, parent).Add<CRawImage>();
        (image.Box.Size, image.TouchTarget) = (size, false);
        return image;
    }
}
