namespace Ordovan.Core.Helpers;

// Members that nothing calls yet.
public sealed partial class WorldTileCache
{
    /// <summary>Removes the details of tiles that marches have left.</summary>
    public void FigureMarchs()
    {
        if (
            API.SceneService.Running<WorldSceneService>() is not { } scene
            || scene.GetMovingMarchObjects() is not { } marches
        )
            return;
        foreach (var coord in mMarchTileIdList)
            if (!marches.Exists(march => march.tileId == coord))
                defailInfos.Remove(coord);
        mMarchTileIdList.Clear();
        mMarchTileIdList.AddRange(marches.Select(static march => march.tileId).Distinct());
    }
}
