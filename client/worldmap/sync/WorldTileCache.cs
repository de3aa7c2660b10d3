namespace Ordovan.Core.Helpers;

/// <summary>
/// A cache with the details of tiles that the player has looked at. They are removed once they are old and out of view.
/// </summary>
public sealed class WorldTileCache : BaseHelper, IUpdate
{
    public const int updateCDSecond = 60;
    public const int requesetCDSecond = 2;
    const float SoonSeconds = 0.3f;
    const int Sight = 20;
    const string Timer = "RequestTileDedailInfo";

    readonly Dictionary<uint, TileDetailInfo> defailInfos = [];
    readonly List<uint> mMarchTileIdList = [];
    readonly List<uint> old = [];

    /// <summary>When each tile was requested last.</summary>
    public Dictionary<uint, long> mTileQueryDic { get; } = [];

    public override void OnSystemUnload() => Clear();

    public override void OnSystemDestroy()
    {
        Clear();
        base.OnSystemDestroy();
    }

    void Clear()
    {
        defailInfos.Clear();
        mMarchTileIdList.Clear();
        mTileQueryDic.Clear();
    }

    public void Update()
    {
        if (defailInfos.Count == 0)
            return;
        var centre = WorldMapManager.Instance.CurDataCoord;
        foreach (var (coord, detail) in defailInfos)
            if (
                AgeOf(detail) >= updateCDSecond
                && (Math.Abs(detail.ServerX - centre.x) > Sight || Math.Abs(detail.ServerY - centre.y) > Sight)
            )
                old.Add(coord);
        foreach (var coord in old)
            defailInfos.Remove(coord);
        old.Clear();
    }

    public void UpdateTileDetailInfo(TileDetailInfo? tileDetailInfo)
    {
        if (tileDetailInfo is null)
            return;
        var known = defailInfos.GetValueOrDefault(tileDetailInfo.Coord);
        defailInfos[tileDetailInfo.Coord] = tileDetailInfo;
        // Request a tile again that is changing, so that its values stay up to date.
        if (
            known is not null
            && (
                known.nGuardLeaveCount != tileDetailInfo.nGuardLeaveCount
                || known.nBuildCurValue != tileDetailInfo.nBuildCurValue
            )
        )
            RequestTileDedailInfo(tileDetailInfo.ServerX, tileDetailInfo.ServerY);
    }

    /// <summary>
    /// Requests the details of the tile that the player looks at, and of no other. If something is known about it
    /// already, waits a moment first.
    /// </summary>
    public void RequestTileDedailInfo(int posX, int posY)
    {
        if (WorldMapManager.Instance.CurClickCoord != new IntVector2(posX, posY))
            return;
        if (!defailInfos.TryGetValue(Pack(posX, posY), out var known))
        {
            Ask(posX, posY);
            return;
        }
        var timer = $"{Timer}{posX}-{posY}";
        if (!Helper.Timer.IsHaveTimer(timer))
            Helper.Timer.CreateNormalTimer(timer, AgeOf(known) < requesetCDSecond ? requesetCDSecond : SoonSeconds, _ =>
                Ask(posX, posY)
            );
    }

    public TileDetailInfo? GetTileDetailInfo(int posX, int posY, bool bRequestDetailInfo = false)
    {
        var known = defailInfos.GetValueOrDefault(Pack(posX, posY));
        if (bRequestDetailInfo && known is not null && AgeOf(known) >= requesetCDSecond)
            RequestTileDedailInfo(posX, posY);
        return known;
    }

    public bool ContainsTileDetailInfo(int posX, int posY) => defailInfos.ContainsKey(Pack(posX, posY));

    void Ask(int posX, int posY)
    {
        mTileQueryDic[Pack(posX, posY)] = GameTime.GetServerTimestamp;
        Helper.Net.Send(MapOrders.CS_SUB_MSG_QUERY_GRID, posX, posY);
    }

    static uint Pack(int x, int y) => MathTools.SpellInt((ushort)x, (ushort)y);

    static long AgeOf(TileDetailInfo detail) => GameTime.GetServerTimestamp - detail.lDataFreshTime;

    // ---------- not in use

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
