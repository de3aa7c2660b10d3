using RegionState = Common.RegionState;

namespace Ordovan.Logic.InnerCity;

/// <summary>The regions, plots and buildings in the city's scene. New ones are added during play.</summary>
public sealed partial class BuildingHelper
{
    readonly Subscriptions subscriptions = new();
    readonly Dictionary<int, RegionUnit> RegionDic = [];
    readonly Dictionary<int, ChunkUnit> ChunkDic = [];
    readonly Dictionary<int, BuildUnit> BuildDic = [];
    readonly List<BaseBuildUint> WaitLoding = [];
    MainCityDataService? DataService;
    SceneObject? mBuildRoot;
    Rect mCameraRect;

    public void Init() => DataService = API.DataService.Running<MainCityDataService>();

    /// <summary>Creates the regions, plots and buildings of the city in small steps, one for each object.</summary>
    /// <param name="rect">The area that the camera shows first. Objects in it get their pictures before the
    /// others.</param>
    public IEnumerable<bool> CreatBuilding(Rect rect)
    {
        mCameraRect = rect;
        mBuildRoot = new SceneObject("BuildRoot");
        if (DataService is not { } data)
            yield break;
        // Subscribe before the first step, because new buildings can appear while the old ones are still being created.
        subscriptions.Listen<int, int>(EventDefine.CreatBuild, CreatBuildHandler);
        subscriptions.Listen<int>(EventDefine.CreatChunk, CreatChunkHandler);
        subscriptions.Listen(EventDefine.BuildingRecord_Change, OnBuildingRemoved);
        foreach (var region in data.GetRegionConfigDic()?.Values ?? Enumerable.Empty<AreaInfoRecInfo>())
        {
            region.RegionState = (int)data.GetRegionState(region.AreaID);
            AddRegion(region);
            yield return true;
        }
        foreach (var plot in data.GetCityChunkDic()?.Values ?? Enumerable.Empty<InnerCityChunkInfo>())
        {
            if (!IsFree(plot))
                continue;
            AddPlot(plot, isCityLoading: true);
            yield return true;
        }
        foreach (var building in data.Buildings.ToList())
        {
            if (data.GetInnerCityChunkInfo(building.mChunkID) is not { } plot)
                continue;
            AddBuilding(plot, building.mBuildType, building.mBuildLevel, isCityLoading: true);
            yield return true;
        }
        FakeCreateAssistHall(data);
    }

    /// <summary>
    /// Gives the remaining objects their pictures, one in each step. They were outside the camera's first view.
    /// </summary>
    public IEnumerable<bool> LateCreat()
    {
        foreach (var unit in WaitLoding)
        {
            if (!unit.Alive)
                continue;
            unit.SetModel();
            yield return true;
        }
        WaitLoding.Clear();
    }

    public BuildUnit? GetBuildUnit(int BuildID) => BuildDic.GetValueOrDefault(BuildID);

    /// <summary>
    /// Returns what the player can click on a plot: its building, or the free ground. If the region hasn't been
    /// freed yet, this is its guards, or the woods as long as the guards haven't come out of them. Null if there is
    /// nothing to click.
    /// </summary>
    public SceneObject? FindClickable(int plot)
    {
        if (BuildDic.TryGetValue(plot, out var building))
            return building.Owner;
        if (ChunkDic.TryGetValue(plot, out var freeGround))
            return freeGround.Owner;
        var region = DataService?.GetInnerCityChunkInfo(plot)?.AreaID ?? 0;
        var guard = MainCitySceneService
            .Shown?.SceneHelper.Walkers.OfType<UnLockObject>()
            .FirstOrDefault(guard => guard.mRegionAreaID == region);
        if (guard is not null)
            return guard.Owner;
        var woods = RegionDic.GetValueOrDefault(region);
        return woods?.GetRegionState() == RegionState.UNLOCKED ? null : woods?.Owner;
    }

    /// <summary>Returns how many buildings of this kind the city has.</summary>
    public int GetSameBuildCount(int BuildType) => BuildDic.Values.Count(unit => (int)unit.GetBuildType() == BuildType);

    public void Destroy()
    {
        subscriptions.End();
        foreach (var unit in Units)
            if (unit.Alive)
                unit.OnRemove();
        RegionDic.Clear();
        ChunkDic.Clear();
        BuildDic.Clear();
        WaitLoding.Clear();
        EngineObject.Destroy(mBuildRoot);
        mBuildRoot = null;
    }

    /// <summary>Returns whether the camera shows a part of this area at first. Touching edges count.</summary>
    public bool InVisual(Rect rect) =>
        rect.X <= mCameraRect.X + mCameraRect.Width
        && mCameraRect.X <= rect.X + rect.Width
        && rect.Y <= mCameraRect.Y + mCameraRect.Height
        && mCameraRect.Y <= rect.Y + rect.Height;

    IEnumerable<BaseBuildUint> Units => [.. RegionDic.Values, .. ChunkDic.Values, .. BuildDic.Values];

    bool IsFree(InnerCityChunkInfo plot) => DataService?.GetRegionState(plot.AreaID) == RegionState.UNLOCKED;

    // ---------- creation

    /// <summary>Creates a region, or updates it.</summary>
    void AddRegion(AreaInfoRecInfo region)
    {
        var unit = RegionDic.GetValueOrDefault(region.AreaID);
        var isNew = unit is null;
        unit ??= RegionDic[region.AreaID] = NewUnit<RegionUnit>("Region_" + region.AreaID);
        unit.Init(GetArea(region.Position, region.Width, region.Height), VarStores.Of(region));
        if (isNew)
            LoadOrQueueModel(unit, isCityLoading: true);
    }

    /// <summary>Creates a plot, or updates it.</summary>
    /// <param name="isCityLoading">Whether the city is still being created. Pictures outside the first view are then
    /// loaded later.</param>
    void AddPlot(InnerCityChunkInfo plot, bool isCityLoading)
    {
        if (plot.BuildTypeList.Count == 0)
            return;
        var unit = ChunkDic.GetValueOrDefault(plot.ChunkID);
        var isNew = unit is null;
        unit ??= ChunkDic[plot.ChunkID] = NewUnit<ChunkUnit>("Chunk_" + plot.ChunkID);
        unit.Init(
            GetArea(plot.Position, plot.Width, plot.Height),
            VarStores.Of(new ChunkUnit.Arguments(plot, HasBuilding: BuildDic.ContainsKey(plot.ChunkID)))
        );
        if (isNew)
            LoadOrQueueModel(unit, isCityLoading);
    }

    /// <summary>Creates a building, or updates it.</summary>
    /// <inheritdoc cref="AddPlot"/>
    void AddBuilding(InnerCityChunkInfo plot, int type, int level, bool isCityLoading)
    {
        if (DataService?.GetBuildInfo(type) is not { } info)
            return;
        var unit = BuildDic.GetValueOrDefault(plot.ChunkID);
        var isNew = unit is null;
        unit ??= BuildDic[plot.ChunkID] = NewUnit<BuildUnit>($"Build_{type}_{plot.ChunkID}");
        unit.Init(
            GetArea(plot.ModelPosition, info.Width, info.Height),
            VarStores.Of(new BuildUnit.Arguments(plot, info, level))
        );
        ChunkDic.GetValueOrDefault(plot.ChunkID)?.SetUnLock(hasBuilding: true);
        if (isNew)
            LoadOrQueueModel(unit, isCityLoading);
        else
            unit.OnReset();
    }

    /// <summary>
    /// Creates the advisors' hall, which is there even if the server doesn't list it. Its plot has the same number as
    /// its kind.
    /// </summary>
    void FakeCreateAssistHall(MainCityDataService data)
    {
        const int hall = (int)BuildType.ASSIST_GENERAL;
        if (
            BuildDic.ContainsKey(hall) || data.GetInnerCityChunkInfo(hall) is not { BuildTypeList: [var type, ..] } plot
        )
            return;
        AddBuilding(plot, type, level: 1, isCityLoading: true);
    }

    T NewUnit<T>(string name)
        where T : BaseBuildUint, new() => new SceneObject(name, mBuildRoot?.Transform).Add<T>();

    void LoadOrQueueModel(BaseBuildUint unit, bool isCityLoading)
    {
        if (!isCityLoading || InVisual(unit.mBuildRect))
            unit.SetModel();
        else
            WaitLoding.Add(unit);
    }

    static Rect GetArea(Vector3 middle, float width, float height) =>
        new(
            middle.X - width / MainCityScene.PixelsPerUnit / 2,
            middle.Y - height / MainCityScene.PixelsPerUnit / 2,
            width / MainCityScene.PixelsPerUnit,
            height / MainCityScene.PixelsPerUnit
        );

    // ---------- during play

    void CreatBuildHandler(int plotID, int kind)
    {
        if (DataService?.GetInnerCityChunkInfo(plotID) is { } plot && IsFree(plot))
            AddBuilding(plot, kind, DataService.GetSBuildingInfo(plotID)?.mBuildLevel ?? 1, isCityLoading: false);
    }

    /// <summary>Adds a plot to the scene if its region belongs to the city.</summary>
    void CreatChunkHandler(int plotID)
    {
        if (DataService?.GetInnerCityChunkInfo(plotID) is { } plot && IsFree(plot))
            AddPlot(plot, isCityLoading: false);
    }

    /// <summary>Removes a building whose construction was cancelled, and frees its plot.</summary>
    void OnBuildingRemoved(ObjectEvent e)
    {
        if (CityChange<SBuildingInfo>.Here(e) is not { Removed: true } || DataService is not { } data)
            return;
        foreach (var (plot, unit) in BuildDic.ToList())
        {
            if (plot == (int)BuildType.ASSIST_GENERAL || data.GetSBuildingInfo(plot) is not null)
                continue;
            BuildDic.Remove(plot);
            unit.RemoveWorkers();
            unit.OnRemove();
            EngineObject.Destroy(unit.Owner);
            ChunkDic.GetValueOrDefault(plot)?.SetUnLock(hasBuilding: false);
            API.UIService.Running<HeadInfoPanelService>()?.RemoveHeadInfo(BuildUintType.Build, plot);
        }
    }
}
