/*
 * Keeps the ids of clear map areas in sets and draws the map's fog from them. Start registers
 * callbacks on two records and queries both; SetFogWarValue takes in the rows they hold, without
 * drawing. Changed rows of the fog record gather in mTempLockFogList until a timer runs
 * OnChangeUnlockFogArea, which unlocks them, redraws through UpdateFog and sends
 * FogWarStateChange. Added expedition rows skip the timer and are drawn directly. Stop unregisters
 * the callbacks and empties the records and sets.
 */
namespace Ordovan.GameLogic.Service;

/// <summary>Knows which areas of the map lie clear of fog, and lifts it on the map as the server unlocks more.</summary>
public sealed class FogWarService : BaseService
{
    const int OneArea = 1;
    const ushort RiverArea = 63000;
    /// <summary>Rows that arrive within this time lift their fog together.</summary>
    const float TogetherSeconds = 0.3f;
    const string Timer = "FogChange_";

    readonly UnlockFogAreaRecord mUnlockFogAreaRecord = new();
    readonly UnlockExpeditionAreaRecord mUnlockExpeditionAreaRecord = new();
    /// <summary>
    /// The first set holds clear areas whether they were unlocked singly or with a province, the
    /// second leaves out those that came with a province, and the third holds province ids, not
    /// area ids. Unlocking province 7 with areas 70 and 71 adds 70 and 71 to the first, 7 to the
    /// third and nothing to the second.
    /// </summary>
    readonly HashSet<ushort> mFogRegionList = [], mFogRegionWithoutProvinceList = [], mFogCityRegion = [];
    readonly HashSet<UnlockFogAreaInfo> mTempLockFogList = [];

    /// <summary>
    /// Hands out the service's own set, not a copy, so callers must not change it, and Stop empties
    /// it for them too.
    /// </summary>
    public HashSet<ushort> GetAllClearRegion() => mFogRegionList;
    public HashSet<ushort> GetClearRegionWithoutProvince() => mFogRegionWithoutProvinceList;
    public HashSet<ushort> GetAllCityRegion() => mFogCityRegion;

    public override bool Start(VarStore? varStore)
    {
        if (!base.Start(varStore)) return false;
        // Registered before the queries below, so that no answer can arrive unheard.
        mUnlockFogAreaRecord.RegistCallback(OnUnlockFogAreaRecordChange);
        mUnlockExpeditionAreaRecord.RegistCallback(OnExploreAreaRecordChange);
        mUnlockFogAreaRecord.QueryData();
        mUnlockExpeditionAreaRecord.QueryData();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop()) return false;
        mUnlockFogAreaRecord.UnRegistCallback(OnUnlockFogAreaRecordChange);
        mUnlockExpeditionAreaRecord.UnRegistCallback(OnExploreAreaRecordChange);
        mUnlockFogAreaRecord.Clear();
        mUnlockExpeditionAreaRecord.Clear();
        mTempLockFogList.Clear();
        foreach (var set in (HashSet<ushort>[])[mFogRegionList, mFogRegionWithoutProvinceList, mFogCityRegion]) set.Clear();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy()) return false;
        mUnlockFogAreaRecord.Destory();
        mUnlockExpeditionAreaRecord.Destory();
        return true;
    }

    public override bool Reset()
    {
        if (!Stop() || !Start(null)) return false;
        SetFogWarValue();
        return true;
    }

    /// <summary>Takes over all that the server has unlocked; the map must be there.</summary>
    public void SetFogWarValue()
    {
        // RiverArea is skipped only as a single area; a province row with the same number is still
        // unlocked.
        foreach (var row in mUnlockFogAreaRecord.Data)
            if (row.nType != OneArea || row.sAreaID != RiverArea) Unlock(row);
        foreach (var row in mUnlockExpeditionAreaRecord.Data)
        {
            mFogRegionList.Add(row.sAreaID);
            if (row.sAreaID != RiverArea) mFogRegionWithoutProvinceList.Add(row.sAreaID);
        }
    }

    /// <summary>Shows the fog of all areas in sight.</summary>
    public void UpdateFog()
    {
        if (WorldMapManager.Instance.TileMap is not { } map) return;
        foreach (var area in map.curViewAreaIds.Keys)
        {
            if (area == 0) continue;
            var clear = mFogRegionList.Contains(area);
            map.SetWarFog(area, !clear, 1);
            map.SetAreaVisible(area, clear);
        }
        map.ApplyWarFog();
    }

    /// <summary>Lifts the fog from these provinces.</summary>
    public void SetRegionFog(List<ushort> regions, bool clear)
    {
        foreach (var province in regions) UnlockProvince(province);
    }

    /// <summary>Whether a place lies clear. What belongs to no area does.</summary>
    public bool bHasMyRegion(int x, int y) => WorldMapManager.Instance.GetArea(x, y) is { } area && bHasMyRegion(area.index);
    public bool bHasMyRegion(int nAreaID) => nAreaID == 0 || bMapClearRegion(nAreaID);
    public bool bMapClearRegion(int nAreaID) => mFogRegionList.Contains((ushort)nAreaID);

    void Unlock(UnlockFogAreaInfo row)
    {
        if (row.nType == OneArea)
        {
            mFogRegionList.Add(row.sAreaID);
            mFogRegionWithoutProvinceList.Add(row.sAreaID);
        }
        else UnlockProvince(row.sAreaID);
    }

    void UnlockProvince(ushort province)
    {
        // An unknown province is logged but not recorded in mFogCityRegion, so a later call can
        // try it again.
        if (MapResInitManager.INSTANCE.GetTileMapData()?.GetSubRegionAreas(province) is not { } areas)
        {
            LogHelper.LogWarning("FogWarService::SetFogWarValue list areaId = ", province);
            return;
        }
        // Add returns false for a province already taken in, so its areas are gone through only
        // once.
        if (mFogCityRegion.Add(province)) foreach (var area in areas) mFogRegionList.Add(area.index);
    }

    void OnUnlockFogAreaRecordChange(RecordMode mode, Record<UnlockFogAreaInfo> record, UnlockFogAreaInfo? item, int row)
    {
        if (mode is not (RecordMode.ADD or RecordMode.UPDATE) || item is null) return;
        mTempLockFogList.Add(item);
        var timer = Timer + item.sAreaID;
        // Each area has its own timer, but the first to fire handles all waiting rows. If area 5
        // arrives at 0 s and area 6 at 0.2 s, both clear at about 0.3 s, and the timer of area 6
        // then finds the set empty.
        if (!Helper.Timer.IsHaveTimer(timer)) Helper.Timer.CreateNormalTimer(timer, TogetherSeconds, OnChangeUnlockFogArea);
    }

    void OnChangeUnlockFogArea(VarStore? varStore)
    {
        // Until the map is ready, the rows stay in the set for a later run.
        if (mTempLockFogList.Count == 0 || !WorldMapManager.Instance.Inited) return;
        foreach (var row in mTempLockFogList) Unlock(row);
        UpdateFog();
        var change = VarStore.CreateVarStore();
        change.AddBool(true);
        // Listeners get a copy, because the set itself is cleared right after sending.
        change.AddObject(mTempLockFogList.ToHashSet());
        API.Event.Send(EventDefine.FogWarStateChange, change);
        mTempLockFogList.Clear();
    }

    void OnExploreAreaRecordChange(RecordMode mode, Record<UnlockExpeditionAreaInfo> record, UnlockExpeditionAreaInfo? item, int row)
    {
        // While no area is clear yet, the row is left to SetFogWarValue, which goes through the
        // whole record.
        if (mode != RecordMode.ADD || item is null || mFogRegionList.Count == 0) return;
        mFogRegionList.Add(item.sAreaID);
        UpdateFog();
    }
}
