namespace Ordovan.GameLogic.Scene.World;

// Older names, and members that nothing calls yet.
public sealed partial record TileDetailInfo
{
    public string strOwnerName => Holder;
    public string notFormatAllianceName => Alliance;
    public int nBuildCurValue => Walls;
    public int nBuildTotalValue => FullWalls;
    public long lAvoidWarTime => TruceEnds;
    public long lAvoidWarCoolTime => NextTruce;
    public int nOutput => Yield;
    public int nPlayerBonus => ExtraYield;
    public int nDefendersLevel => GuardLevel;
    public int nDefendersCount => AllGuards;
    public int nGuardLeaveCount => Guards;
    public long nDefendersTime => GuardsReturn;
    public long lAllianceMarshall => RallyEnds;
    public long lAllianceMarshallCoolTime => NextRally;
    public bool bAddDefend => ExtraDefence > 0;
    public long freshTime => UnusedTime;
    public long lDataFreshTime => ReceivedAt;
    public int tilePermit => Actions;
    public int treasurePeopleAmount => SharesTaken;
    public int treasurePeopleAmountMax => Shares;
    public string strBarrier => Obstacle;
    public Dictionary<string, string>? roleHeadDic => PortraitsOfFirstAttackers is { Count: > 0 } heads ? heads : null;

    public bool EnableTileFun(TileState tileState) => Allows(tileState);

    /// <summary>The rank of the holder's alliance. It is always <see cref="GuildLevel.None"/>.</summary>
    public GuildLevel eGuildLevel { get; private set; }

    public string strAllianceRelation { get; set; } = "";

    /// <summary>The alliance's name, followed by its rank.</summary>
    public string strAllianceName
    {
        get
        {
            if (Alliance.Length == 0)
                return "";
            var rank = API.DataService.Running<AllianceService>()?.GetGuildName((int)eGuildLevel)
                ?? API.UITools.GetContryLevel((int)eGuildLevel);
            return $"{Alliance}({API.Text.GetUIString(rank)})";
        }
    }

    /// <summary>
    /// Whether an army of the player could march to the tile to fight. Distant tiles count as reachable without a
    /// check.
    /// </summary>
    public bool bCanAttack =>
        API.DataService.Running<ArmyInfoService>() is { } armies && armies.GetCanAttackByPos(ServerX, ServerY);

    public TileInfo? tileInfo => WorldMapManager.Instance.WorldTile.GetTileInfo(ServerX, ServerY);
}
