namespace Ordovan.GameLogic.UI;

// The routes of the player's armies.
public sealed partial class WorldMapPanel
{
    [Child("Image/DragMap/armyLine")]
    SceneObject mArmyLine = null!;

    /// <summary>The lines by route. Several armies on the same route share one.</summary>
    readonly Dictionary<int, (MarchInfo March, CLineRenderer Line)> marchPathsDic = [];

    /// <summary>
    /// Shows a line for each route of the player's marches, and removes the lines of finished marches.
    /// </summary>
    public void ShowMarches()
    {
        var marches = (API.DataService.Running<MarchingRecordService>()?.MineArmy ?? [])
            .Where(IsShown)
            .DistinctBy(static march => march.pathUniqueId)
            .ToList();
        foreach (
            var (routeId, (_, line)) in marchPathsDic
                .Where(path => !marches.Exists(march => march.pathUniqueId == path.Key))
                .ToArray()
        )
        {
            EngineObject.Destroy(line.Owner);
            marchPathsDic.Remove(routeId);
        }
        foreach (var march in marches)
        {
            if (marchPathsDic.ContainsKey(march.pathUniqueId))
                continue;
            var line = new SceneObject(march.pathUniqueId.ToString(), mArmyLine.Transform).Add<CLineRenderer>();
            line.Color = new(0, 1, 0);
            line.ImproveResolution = true;
            line.UseNativeSize = true;
            line.SetSprite(AtlasManager.Instance.GetAtlas("WorldMap"), "white_forward_ui");
            marchPathsDic[march.pathUniqueId] = (march, line);
            SetLinePoints(march, line);
        }
    }

    /// <summary>
    /// Returns whether the march has a line. Its route must be known, and must not begin at a secret place on the
    /// island.
    /// </summary>
    static bool IsShown(MarchInfo march) =>
        march.subMarchState != SubMarchState.PURPOSE_SUB_TYPE_STAY
        && march.points is [var first, ..]
        && !IsHidden((int)first.X, (int)first.Y);

    void SetLinePoints(MarchInfo march, CLineRenderer line) =>
        line.Points = [.. march.points.Select(point => GetPosition(new((int)point.X, (int)point.Y)))];

    void ClearMarchPaths()
    {
        foreach (var (_, line) in marchPathsDic.Values)
            EngineObject.Destroy(line.Owner);
        marchPathsDic.Clear();
    }
}
