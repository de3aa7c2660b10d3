namespace Ordovan.Core.Helpers;

/// <summary>
/// A cache with the details of tiles that the player has looked at. They are removed once they are old and out of view.
/// </summary>
public sealed partial class WorldTileCache : BaseHelper, IUpdate
{
    /// <summary>The age in seconds from which details that are out of view are removed.</summary>
    public const int updateCDSecond = 60;

    /// <summary>The seconds after which the details of a tile can be requested again.</summary>
    public const int requesetCDSecond = 2;
    const float ShortDelaySeconds = 0.3f;
    const int ViewDistance = 20;
    const string Timer = "RequestTileDedailInfo";

    readonly Dictionary<uint, TileDetailInfo> defailInfos = [];
    readonly List<uint> mMarchTileIdList = [];
    readonly List<uint> outdatedTiles = [];

    /// <summary>The server time at which each tile was last requested, by packed coordinate.</summary>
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

    /// <summary>Removes the details that are old and out of view.</summary>
    public void Update()
    {
        if (defailInfos.Count == 0)
            return;
        var centre = WorldMapManager.Instance.CurDataCoord;
        foreach (var (coord, detail) in defailInfos)
            if (
                GetAge(detail) >= updateCDSecond
                && (
                    Math.Abs(detail.ServerX - centre.x) > ViewDistance
                    || Math.Abs(detail.ServerY - centre.y) > ViewDistance
                )
            )
                outdatedTiles.Add(coord);
        foreach (var coord in outdatedTiles)
            defailInfos.Remove(coord);
        outdatedTiles.Clear();
    }

    /// <summary>Stores the details of a tile. If they are changing, they are soon requested again.</summary>
    public void UpdateTileDetailInfo(TileDetailInfo? tileDetailInfo)
    {
        if (tileDetailInfo is null)
            return;
        var oldDetail = defailInfos.GetValueOrDefault(tileDetailInfo.Coord);
        defailInfos[tileDetailInfo.Coord] = tileDetailInfo;
        // Request a tile again that is changing, so that its values stay up to date.
        if (
            oldDetail is not null
            && (oldDetail.Guards != tileDetailInfo.Guards || oldDetail.Walls != tileDetailInfo.Walls)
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
        if (!defailInfos.TryGetValue(PackedTile.Pack(posX, posY), out var detail))
        {
            SendRequest(posX, posY);
            return;
        }
        var timer = $"{Timer}{posX}-{posY}";
        if (!Helper.Timer.IsHaveTimer(timer))
            Helper.Timer.CreateNormalTimer(
                timer,
                GetAge(detail) < requesetCDSecond ? requesetCDSecond : ShortDelaySeconds,
                _ => SendRequest(posX, posY)
            );
    }

    /// <summary>Returns the stored details of a tile, or null if there are none.</summary>
    /// <param name="bRequestDetailInfo">Whether to request the details again if they are old.</param>
    public TileDetailInfo? GetTileDetailInfo(int posX, int posY, bool bRequestDetailInfo = false)
    {
        var detail = defailInfos.GetValueOrDefault(PackedTile.Pack(posX, posY));
        if (bRequestDetailInfo && detail is not null && GetAge(detail) >= requesetCDSecond)
            RequestTileDedailInfo(posX, posY);
        return detail;
    }

    /// <summary>Not in use.</summary>
    public bool ContainsTileDetailInfo(int posX, int posY) => defailInfos.ContainsKey(PackedTile.Pack(posX, posY));

    void SendRequest(int posX, int posY)
    {
        mTileQueryDic[PackedTile.Pack(posX, posY)] = GameTime.GetServerTimestamp;
        Helper.Net.Send(MapOrders.CS_SUB_MSG_QUERY_GRID, new MapPoint { X = posX, Y = posY });
    }

    static long GetAge(TileDetailInfo detail) => GameTime.GetServerTimestamp - detail.ReceivedAt;
}
