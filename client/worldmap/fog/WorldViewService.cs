namespace Ordovan.GameLogic.Service;

/// <summary>
/// The land that the map shows in full light: provinces that the server lists, mostly because the player's side holds
/// land there, the areas of that side, and the land around its armies. All other land is shaded, even if it is explored.
/// </summary>
public sealed partial class WorldViewService : BaseService
{
    /// <summary>The distance in tiles to which an army lights the land. The corners of that square stay dark.</summary>
    const int LightRadius = 3;

    readonly UnlockViewRecord mUnlockViewRecord = new();

    /// <summary>
    /// The places of armies that lit the land around them last. They are kept during a reconnect, so that the light of
    /// armies that have moved on meanwhile can be removed.
    /// </summary>
    List<Vector3> litPlaces = [];

    /// <summary>The provinces that are in full light as a whole.</summary>
    public List<ushort> LitProvinces { get; } = [];

    static ArmyLightingEnum Lighting => (ArmyLightingEnum)API.Setting.ArmyLighting;

    protected override void OnStart(VarStore? varStore)
    {
        Keep(mUnlockViewRecord, OnLitProvincesChange);
        // The light changes when an area gets another owner, and when armies move, leave or fall.
        Listen(EventDefine.Region_State_Change, OnHolderChange);
        Listen(EventDefine.Region_State_All_Change, _ => API.NextFrame.Next(UpdateLight));
        Listen(EventDefine.ArmiesOnTile_Change, _ => API.NextFrame.Next(UpdateArmyLight));
    }

    protected override void OnStop()
    {
        API.NextFrame.Remove(UpdateLight);
        API.NextFrame.Remove(UpdateArmyLight);
        LitProvinces.Clear();
    }

    void OnLitProvincesChange(RecordMode mode, Record<UnlockViewInfo> record, UnlockViewInfo? item, int row)
    {
        if (mode == RecordMode.REMOVE && item is not null)
        {
            LitProvinces.Remove(item.Province);
            ShadeProvince(item.Province);
        }
        // A lost connection clears the record. The server then sends these provinces again.
        if (mode == RecordMode.CLEAR)
        {
            LitProvinces.ForEach(ShadeProvince);
            LitProvinces.Clear();
        }
        if (mode == RecordMode.ADD && item is not null)
            LitProvinces.Add(item.Province);
        API.NextFrame.Next(UpdateLight);
    }

    void OnHolderChange(ObjectEvent e)
    {
        if (e.data?.Get<RegionState>() is { HeldBy: RegionAds.None } freeRegion)
            ShadeArea((ushort)freeRegion.AreaID);
        API.NextFrame.Next(UpdateLight);
    }

    /// <summary>
    /// Shades an area. UpdateLight only does so for areas that somebody holds, so all others would stay lit.
    /// </summary>
    static void ShadeArea(ushort area) => WorldMapManager.Instance.SetAreaVisible(area, value: false);

    static void ShadeProvince(ushort province) =>
        WorldMapManager.Instance.AreasOf(province).ForEach(static area => ShadeArea(area.index));

    void UpdateLight(VarStore? varStore) => UpdateLight();

    void UpdateArmyLight(VarStore? varStore) => UpdateArmyLight();

    /// <summary>Updates the light on the visible part of the map.</summary>
    public void UpdateLight()
    {
        if (WorldMapManager.Instance.TileMap is not { } map)
            return;
        // Darken the old patches first, because some of that land is lit anyway, and is lit again below.
        var newPlaces = GetLitPlaces(map).ToList();
        foreach (var position in litPlaces.Except(newPlaces))
            SetPosVisible(position, visible: false);
        litPlaces = newPlaces;
        foreach (var index in map.curViewAreaIds.Keys)
            if (map.mapData.GetAreaByIndex(index) is { } area)
                UpdateAreaLight(area, map.mapData);
        foreach (var position in newPlaces)
            SetPosVisible(position, visible: true);
        map.ApplyAreaVisibleSet();
    }

    /// <summary>Lights or shades an area. Areas that nobody holds stay as they are, unless their province is lit.</summary>
    void UpdateAreaLight(Area area, TileMapData map)
    {
        var world = WorldMapManager.Instance;
        if (LitProvinces.Contains(GetSurroundingArea(area, map).parent))
            world.SetAreaVisible(area.index, value: true);
        else if (API.DataService.Running<WorldRegionService>()?.HolderOf(area.index) is { } state)
        {
            var relation = API.MapRelationTools.GetRegionRelationLogic(state);
            world.SetAreaVisible(
                area.index,
                relation is RegionRelationLogic.GUILD_RELATION_SELF or RegionRelationLogic.GUILD_RELATION_SAME
            );
        }
    }

    /// <summary>
    /// Returns the area around an area of type K, which lies inside another one and has the same light. No area has this
    /// type yet, and all others return themselves.
    /// </summary>
    static Area GetSurroundingArea(Area area, TileMapData map)
    {
        if (area.type != AreaType.K)
            return area;
        var surroundingArea = map.GetAreaAt(area.center.x, area.center.y, filterConnectEle: true);
        return map.GetAreaByIndex(surroundingArea) ?? area;
    }

    /// <summary>Updates the light when the armies that carry it have moved.</summary>
    public void UpdateArmyLight()
    {
        if (WorldMapManager.Instance.TileMap is { } map && !GetLitPlaces(map).ToHashSet().SetEquals(litPlaces))
            UpdateLight();
    }

    /// <summary>
    /// Returns the places of the armies that light the land: those of the player and, with the highest light setting,
    /// also those of their alliance. There are none if the setting is off.
    /// </summary>
    static IEnumerable<Vector3> GetLitPlaces(TileMap map)
    {
        if (Lighting == ArmyLightingEnum.Close)
            return [];
        var showAllies = Lighting == ArmyLightingEnum.High;
        var marching =
            from march in API.SceneService.Running<WorldSceneService>()?.GetMovingMarchObjects() ?? []
            where
                march.data.relation == MarchInfo.Relation.REL_TYPE_MINE
                || showAllies && march.data.relation == MarchInfo.Relation.REL_TYPE_GUILD
            select map.WorldPos2TilePos(march.WorldPos);
        var standing =
            from army in API.DataService.Running<ArmyPosRecordService>()?.All ?? []
            where
                army is ArmyPos || showAllies && army.allianceName.Length > 0 && army.allianceName == API.Role.GuildName
            select map.WorldPos2TilePos(map.GetWorldPosByData(army.nPosX, army.nPosY));
        return marching.Concat(standing);
    }

    /// <summary>Lights the land around an army, or shades it again.</summary>
    static void SetPosVisible(Vector3 position, bool visible)
    {
        for (var x = -LightRadius; x <= LightRadius; x++)
        for (var y = -LightRadius; y <= LightRadius; y++)
            if (Math.Abs(x) < LightRadius || Math.Abs(y) < LightRadius)
                TileMap.SetPosVisible((int)position.X + x, (int)position.Y + y, visible);
    }
}
