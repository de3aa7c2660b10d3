namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The map of the whole world, for every window that shows it. It is cut into square pieces whose pixels hold ids.
/// Small tables turn the ids into colours, so that a province changes its colour by a single pixel.
/// </summary>
public sealed partial class MapTools
{
    readonly Dictionary<MapLevel, Transform> layerParents = [];

    /// <summary>The size of a tile in screen units.</summary>
    public float Scale { get; set; } = 1;

    public void SetLayerParent(MapLevel level, Transform parent) => layerParents[level] = parent;

    /// <summary>Removes all pictures.</summary>
    public void Clear()
    {
        foreach (var levels in pictures.Values)
        foreach (var image in levels.Values)
        {
            if (!image.Alive)
                continue;
            image.Material = null;
            EngineObject.Destroy(image.Owner);
        }
        pictures.Clear();
        Helper.Asset.UnloadUnusedAssets();
        ForgetPieces();
    }

    /// <summary>
    /// Forgets which pieces are shown, so that all are laid out again. Doesn't remove their pictures.
    /// </summary>
    public void ForgetPieces() => ShownPieces.Clear();

    static CRawImage CreatePicture(string name, Vector2 size, Transform parent)
    {
        var image = new SceneObject(name, parent).Add<CRawImage>();
        image.Box.Size = size;
        image.TouchTarget = false;
        return image;
    }
}
