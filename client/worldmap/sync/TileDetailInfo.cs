namespace Ordovan.GameLogic.Scene.World;

/// <summary>The details of a tile, which the server sends when the player looks at it.</summary>
public sealed class TileDetailInfo
{
    uint mCoord;

    public TileDetailInfo(TileDetails details)
    {
        strOwnerName = details.Holder;
        notFormatAllianceName = details.Alliance;
        nBuildCurValue = details.Walls;
        nBuildTotalValue = details.FullWalls;
        lAvoidWarTime = details.TruceEnds;
        lAvoidWarCoolTime = details.NextTruce;
        nOutput = details.Yield;
        nPlayerBonus = details.ExtraYield;
        nDefendersLevel = details.GuardLevel;
        nDefendersCount = details.AllGuards;
        nGuardLeaveCount = details.Guards;
        nDefendersTime = details.GuardsReturn;
        lAllianceMarshall = details.RallyEnds;
        lAllianceMarshallCoolTime = details.NextRally;
        bAddDefend = details.ExtraDefence > 0;
        freshTime = details.UnusedTime;
        tilePermit = details.Actions;
        Coord = (uint)details.Tile;
        treasurePeopleAmount = details.SharesTaken;
        treasurePeopleAmountMax = details.Shares;
        roleHeadDic = ReadPairs(details.FirstConquerors);
        strBarrier = details.Obstacle;
        lDataFreshTime = GameTime.GetServerTimestamp;
    }

    /// <summary>The player who holds the tile. Empty if nobody or an alliance does.</summary>
    public string strOwnerName { get; set; } = "";

    /// <summary>The name of the alliance that holds the tile, or to which its holder belongs. Empty for none.</summary>
    public string notFormatAllianceName { get; } = "";

    /// <summary>The current health of the walls.</summary>
    public int nBuildCurValue { get; }

    /// <summary>The health of undamaged walls; 0 if there are none.</summary>
    public int nBuildTotalValue { get; }

    /// <summary>
    /// The server time until which the place can't be attacked, because of a truce or because it has just changed
    /// hands. A past time or 0 means that it can be attacked.
    /// </summary>
    public long lAvoidWarTime { get; }

    /// <summary>
    /// The server time from which the city can have another truce. 0 or a past time if it can have one now.
    /// </summary>
    public long lAvoidWarCoolTime { get; }

    /// <summary>How much the field yields per hour; 0 for other places.</summary>
    public int nOutput { get; }

    /// <summary>The amount that the holder gets in addition to the yield. This server always sends 0.</summary>
    public int nPlayerBonus { get; }

    /// <summary>Not in use: the rank of the holder's alliance. It is always <see cref="GuildLevel.None"/>.</summary>
    public GuildLevel eGuildLevel { get; private set; }

    /// <summary>The level of the guards, or 0 if there are none.</summary>
    public int nDefendersLevel { get; }

    /// <summary>The number of guarding armies when none of them is beaten.</summary>
    public int nDefendersCount { get; }

    /// <summary>The number of guarding armies that are left now.</summary>
    public int nGuardLeaveCount { get; }

    /// <summary>The server time at which beaten guards are back. 0 or a past time if none are missing.</summary>
    public long nDefendersTime { get; }

    /// <summary>
    /// For a building of an alliance, the server time at which the alliance's rally to this province ends. 0 if there
    /// is none, and for other places.
    /// </summary>
    public long lAllianceMarshall { get; }

    /// <summary>
    /// For a building of an alliance, the server time from which the alliance can call the next rally. 0 if it can call
    /// one now, and for other places.
    /// </summary>
    public long lAllianceMarshallCoolTime { get; }

    /// <summary>Whether the guards are stronger than usual. This server never says so.</summary>
    public bool bAddDefend { get; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public long freshTime { get; }

    /// <summary>The server time at which these details arrived.</summary>
    public long lDataFreshTime { get; }

    /// <summary>
    /// The actions that the player's armies can carry out on the tile, with a bit for each kind. Read them with
    /// <see cref="EnableTileFun"/>.
    /// </summary>
    public int tilePermit { get; }

    /// <summary>The number of players who have already had a share of the treasure on the tile.</summary>
    public int treasurePeopleAmount { get; }

    /// <summary>The number of players who can have a share of the treasure on the tile.</summary>
    public int treasurePeopleAmountMax { get; }

    /// <summary>
    /// The text key of what the window about the tile says about taking it, mostly why the player's armies can't. Can
    /// be empty.
    /// </summary>
    public string strBarrier { get; } = "";

    public int ServerX { get; private set; }
    public int ServerY { get; private set; }

    /// <summary>
    /// The players who were the first to attack in the last fight for the famous city or wonder on the tile, each with
    /// the id of their portrait. Null if there are none.
    /// </summary>
    public Dictionary<string, string>? roleHeadDic { get; }

    public uint Coord
    {
        get => mCoord;
        set
        {
            mCoord = value;
            (ServerX, ServerY) = PackedTile.Unpack(value);
        }
    }

    /// <summary>Not in use: the alliance's name, followed by its rank.</summary>
    public string strAllianceName
    {
        get
        {
            if (notFormatAllianceName.Length == 0)
                return "";
            var rank = API.DataService.Running<AllianceService>()?.GetGuildName((int)eGuildLevel)
                ?? API.UITools.GetContryLevel((int)eGuildLevel);
            return $"{notFormatAllianceName}({API.Text.GetUIString(rank)})";
        }
    }

    /// <summary>Returns whether the player can do something of this kind on the tile.</summary>
    public bool EnableTileFun(TileState tileState) => (tilePermit >> (int)tileState & 1) != 0;

    /// <summary>
    /// Not in use: whether an army of the player has a way to the tile for an attack. For distant tiles this is
    /// assumed.
    /// </summary>
    public bool bCanAttack =>
        API.DataService.Running<ArmyInfoService>() is { } armies && armies.GetCanAttackByPos(ServerX, ServerY);
    public TileInfo? tileInfo => WorldMapManager.Instance.WorldTile.GetTileInfo(ServerX, ServerY);

    /// <summary>Reads a text such as "name,portrait,name,portrait".</summary>
    static Dictionary<string, string>? ReadPairs(string text)
    {
        if (text.Length == 0)
            return null;
        var parts = text.Split(',');
        var pairs = new Dictionary<string, string>();
        for (var i = 0; i + 1 < parts.Length; i += 2)
            pairs[parts[i]] = parts[i + 1];
        return pairs;
    }

    // ---------- not in use

    public string strAllianceRelation { get; set; } = "";
}
