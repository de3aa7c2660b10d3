namespace Ordovan.GameLogic.Service;

/// <summary>
/// The areas and provinces that the player has explored. Fog covers the rest of the map. The service removes it when
/// the server reports more explored land.
/// </summary>
public sealed partial class FogWarService : BaseService
{
    // The server reports provinces and single areas in separate records. The fog is removed together from all provinces
    // that arrive within the first time, and from all single areas that arrive within the second.
    const float ProvinceSeconds = 0.3f;
    const int SingleAreaFrames = 5;

    const string TimerPrefix = "FogChange_";

    /// <summary>The distance in tiles within which a change can uncover land in the view.</summary>
    const int NearTiles = 34;

    readonly UnlockFogAreaRecord mUnlockFogAreaRecord = new();
    readonly UnlockExpeditionAreaRecord mUnlockExpeditionAreaRecord = new();

    // The land without fog: all of its areas, only those that were explored one by one, and the provinces that were
    // explored as a whole.
    readonly HashSet<ushort> exploredAreas = [];
    readonly HashSet<ushort> singleAreas = [];
    readonly HashSet<ushort> exploredProvinces = [];

    // The land that was explored a moment ago, and from which the fog is still to be removed.
    readonly HashSet<UnlockFogAreaInfo> newlyExplored = [];
    readonly List<UnlockExpeditionAreaInfo> newSingleAreas = [];

    /// <summary>Returns the ids of all explored areas, except those that the battle for the island hides.</summary>
    public HashSet<ushort> GetExploredAreas() => WithoutHidden(exploredAreas, Island.IsAreaHidden);

    /// <summary>Returns the areas that were explored one by one, not together with their whole province.</summary>
    public HashSet<ushort> GetSingleAreas() => WithoutHidden(singleAreas, Island.IsAreaHidden);

    /// <summary>Returns the provinces that were explored as a whole.</summary>
    public HashSet<ushort> GetExploredProvinces() => WithoutHidden(exploredProvinces, Island.IsProvinceHidden);

    /// <summary>
    /// Returns the ids without those that the battle for the island hides while the player's city is there.
    /// </summary>
    static HashSet<ushort> WithoutHidden(HashSet<ushort> ids, Func<int, bool> isHidden) =>
        Island.IsInside ? [.. ids.Where(id => !isHidden(id))] : ids;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mUnlockFogAreaRecord, OnUnlockFogAreaRecordChange);
        Keep(mUnlockExpeditionAreaRecord, OnExploreAreaRecordChange);
        Listen(EventDefine.OnWorldTrendChange, _ => ShowRuins());
    }

    protected override void OnStop()
    {
        newlyExplored.Clear();
        newSingleAreas.Clear();
        exploredAreas.Clear();
        singleAreas.Clear();
        exploredProvinces.Clear();
    }

    public override bool Reset()
    {
        if (!base.Reset())
            return false;
        ReadExploredLand();
        return true;
    }

    /// <summary>Applies everything that the player has explored so far. The map must be loaded.</summary>
    public void ReadExploredLand()
    {
        // Rivers are no areas, and get their fog from the land around them.
        foreach (var row in mUnlockFogAreaRecord.Data)
            if (!row.IsSingleArea || row.sAreaID != Realm.River)
                Explore(row);
        foreach (var row in mUnlockExpeditionAreaRecord.Data)
        {
            exploredAreas.Add(row.sAreaID);
            if (row.sAreaID != Realm.River)
                singleAreas.Add(row.sAreaID);
        }
        ExploreRuins();
    }

    /// <summary>Removes the fog from the ruins that a new era opens.</summary>
    void ShowRuins()
    {
        if (!WorldMapManager.Instance.Inited)
            return;
        var oldProvinces = exploredProvinces.ToHashSet();
        ExploreRuins();
        var newProvinces = exploredProvinces
            .Except(oldProvinces)
            .Select(static province => new UnlockFogAreaInfo { sAreaID = province })
            .ToHashSet();
        if (newProvinces.Count > 0)
            OnChanged(isExplored: true, newProvinces, isNear: newProvinces.Any(IsNear));
    }

    /// <summary>Removes the fog from the ruins of the current era, which every player can see.</summary>
    void ExploreRuins()
    {
        foreach (var province in Ruins.Provinces)
            ExploreProvince((ushort)province);
    }

    /// <summary>Updates the fog of all areas in view.</summary>
    public void UpdateFog()
    {
        if (WorldMapManager.Instance.TileMap is not { } map)
            return;
        foreach (var area in map.curViewAreaIds.Keys)
            map.SetFog(area, !exploredAreas.Contains(area));
        map.ApplyWarFog();
    }

    /// <summary>
    /// Returns whether an area is explored. The number 0, which stands for no area, counts as explored.
    /// </summary>
    public bool IsExplored(int area) => area == 0 || exploredAreas.Contains((ushort)area);

    /// <summary>Returns the areas of a province, or null if there is no such province.</summary>
    static List<Area>? GetAreas(ushort province)
    {
        var areas = MapResInitManager.INSTANCE.GetTileMapData()?.GetSubRegionAreas(province);
        if (areas is null)
            LogHelper.LogWarning("FogWarService::SetFogWarValue list areaId = ", province);
        return areas;
    }

    // ---------- explored provinces

    void Explore(UnlockFogAreaInfo row)
    {
        if (row.IsSingleArea)
        {
            exploredAreas.Add(row.sAreaID);
            singleAreas.Add(row.sAreaID);
        }
        else
            ExploreProvince(row.sAreaID);
    }

    void ExploreProvince(ushort province)
    {
        if (exploredProvinces.Contains(province) || GetAreas(province) is not { } areas)
            return;
        exploredProvinces.Add(province);
        foreach (var area in areas)
            exploredAreas.Add(area.index);
    }

    void OnUnlockFogAreaRecordChange(
        RecordMode mode,
        Record<UnlockFogAreaInfo> record,
        UnlockFogAreaInfo? item,
        int row
    )
    {
        if (mode is not (RecordMode.ADD or RecordMode.UPDATE) || item is null)
            return;
        newlyExplored.Add(item);
        var timer = TimerPrefix + item.sAreaID;
        if (!Helper.Timer.IsHaveTimer(timer))
            Helper.Timer.CreateNormalTimer(timer, ProvinceSeconds, OnChangeUnlockFogArea);
    }

    /// <summary>Removes the fog from the land that has just been explored.</summary>
    void OnChangeUnlockFogArea(VarStore? varStore)
    {
        if (newlyExplored.Count == 0)
            return;
        Explore(newlyExplored, isNear: newlyExplored.Any(IsNear));
        newlyExplored.Clear();
    }

    /// <summary>Removes the fog from land, and notifies the listeners.</summary>
    /// <param name="isNear">Whether some of the land is near the middle of the view.</param>
    void Explore(IReadOnlyCollection<UnlockFogAreaInfo> rows, bool isNear)
    {
        foreach (var row in rows)
            Explore(row);
        OnChanged(isExplored: true, rows.Where(IsVisibleToListeners).ToHashSet(), isNear);
    }

    /// <summary>
    /// Returns whether listeners may learn of the change. Hidden places are left out while the player's city is on the
    /// island.
    /// </summary>
    static bool IsVisibleToListeners(UnlockFogAreaInfo row) =>
        !Island.IsInside
        || !(row.IsSingleArea ? Island.IsAreaHidden(row.sAreaID) : Island.IsProvinceHidden(row.sAreaID));

    /// <summary>
    /// Updates the fog and notifies the listeners. If the change is near the middle of the view, it also asks the
    /// server what stands there.
    /// </summary>
    /// <param name="isExplored">False if the land is covered with fog again.</param>
    /// <param name="rows">The changed land: a set of <see cref="UnlockFogAreaInfo"/> or, if it is covered again, a
    /// single one.</param>
    void OnChanged(bool isExplored, object rows, bool isNear)
    {
        UpdateFog();
        if (isNear)
            WorldMapManager.Instance.RequestView(all: true);
        API.Event.Send(EventDefine.FogWarStateChange, VarStores.Of(isExplored, rows));
    }

    static bool IsNear(UnlockFogAreaInfo row)
    {
        var map = WorldMapManager.Instance;
        if (!row.IsSingleArea)
            return map.GetArea(map.CurDataCoord.x, map.CurDataCoord.y)?.parent == row.sAreaID;
        return map.TileMap?.mapData.GetAreaByIndex(row.sAreaID) is { } area
            && IntVector2.Distance(area.center, map.CurDataCoord) <= NearTiles;
    }

    // ---------- areas covered again

    /// <summary>Covers an area or a province with fog again. For testing only.</summary>
    /// <param name="type"><see cref="UnlockFogAreaInfo.SingleArea"/>, or any other number for a province.</param>
    public void TestCoverFog(int type, int area) => Cover(new() { nType = type, sAreaID = (ushort)area });

    /// <summary>Covers an area or a province with fog again.</summary>
    void Cover(UnlockFogAreaInfo row)
    {
        if (!WorldMapManager.Instance.Inited)
            return;
        newlyExplored.Remove(row);
        if (row.IsSingleArea)
        {
            exploredAreas.Remove(row.sAreaID);
            singleAreas.Remove(row.sAreaID);
        }
        else if (exploredProvinces.Remove(row.sAreaID))
            foreach (var area in GetAreas(row.sAreaID) ?? [])
                exploredAreas.Remove(area.index);
        OnChanged(isExplored: false, row, isNear: IsNear(row));
    }

    // ---------- single explored areas

    void OnExploreAreaRecordChange(
        RecordMode mode,
        Record<UnlockExpeditionAreaInfo> record,
        UnlockExpeditionAreaInfo? item,
        int row
    )
    {
        if (mode != RecordMode.ADD || item is null)
            return;
        newSingleAreas.Add(item);
        API.NextFrame.Add(SingleAreaFrames, OnChangeExploreArea);
    }

    void OnChangeExploreArea(VarStore? varStore)
    {
        // Skip areas that were explored already, for example with their whole province: nothing changes on the maps.
        var newAreas = newSingleAreas
            .Where(item => !exploredAreas.Contains(item.sAreaID))
            .Select(static item => new UnlockFogAreaInfo
            {
                nType = UnlockFogAreaInfo.SingleArea,
                sAreaID = item.sAreaID,
            })
            .ToList();
        newSingleAreas.Clear();
        if (newAreas.Count == 0)
            return;
        Explore(newAreas, isNear: false);
        WorldMapManager.Instance.RequestView();
    }
}
