namespace Ordovan.GameLogic.UI;

// The ways of the player's armies.
public sealed partial class WorldMapPanel
{
    /// <summary>Several armies on the same way share a line.</summary>
    sealed class MarchLine(MarchInfo data, CLineRenderer line)
    {
        public int refCount = 1;

        public void Draw(Func<IntVector2, Vector2> placeOf) => line.Points = [.. data.points.Select(point => placeOf(new((int)point.X, (int)point.Y)))];
        public void Destroy() => EngineObject.Destroy(line.Owner);
    }

    [Child("Image/DragMap/armyLine")] SceneObject mArmyLine = null!;

    readonly Dictionary<int, MarchLine> marchPathsDic = [];

    public void AddMarchPath(MarchInfo? march)
    {
        if (march is not { relation: MarchInfo.Relation.REL_TYPE_MINE }
            || march.subMarchState == SubMarchState.PURPOSE_SUB_TYPE_STAY || IsHidden(march)) return;
        if (marchPathsDic.TryGetValue(march.pathUniqueId, out var known))
        {
            known.refCount++;
            return;
        }
        var line = new SceneObject(march.pathUniqueId.ToString(), mArmyLine.Transform).Add<CLineRenderer>();
        (line.Color, line.ImproveResolution, line.UseNativeSize) = (new(0, 1, 0), true, true);
        line.SetSprite(AtlasManager.Instance.GetAtlas("WorldMap"), "white_forward_ui");
        marchPathsDic[march.pathUniqueId] = new(march, line);
        marchPathsDic[march.pathUniqueId].Draw(PlaceOf);
    }

    /// <summary>Nor does he show anybody from where he comes.</summary>
    static bool IsHidden(MarchInfo march) => march.points is [var first, ..] && IsHidden((int)first.X, (int)first.Y);

    public void RemoveMarchPath(MarchInfo? march)
    {
        if (march is null || !marchPathsDic.TryGetValue(march.pathUniqueId, out var line) || --line.refCount > 0) return;
        line.Destroy();
        marchPathsDic.Remove(march.pathUniqueId);
    }

    void ClearMarchPaths()
    {
        foreach (var line in marchPathsDic.Values) line.Destroy();
        marchPathsDic.Clear();
    }
}
