namespace Ordovan.GameLogic.Scene.World;

/// <summary>The details of a tile, which the server sends when the player looks at it.</summary>
public sealed class TileDetailInfo
{
    uint mCoord;

    /// <param name="p">The index of the first value. Afterwards that of the value behind the last one.</param>
    public TileDetailInfo(ref VarStore? args, ref int p)
    {
        if (args is null)
            return;
        strOwnerName = args.GetWideStr(p++);
        notFormatAllianceName = args.GetWideStr(p++);
        nBuildCurValue = args.GetInt(p++);
        nBuildTotalValue = args.GetInt(p++);
        lAvoidWarTime = args.GetInt64(p++);
        lAvoidWarCoolTime = args.GetInt64(p++);
        nOutput = args.GetInt(p++);
        nPlayerBonus = args.GetInt(p++);
        p++;
        nDefendersLevel = args.GetInt(p++);
        nDefendersCount = args.GetInt(p++);
        nGuardLeaveCount = args.GetInt(p++);
        nDefendersTime = args.GetInt64(p++);
        lAllianceMarshall = args.GetInt64(p++);
        lAllianceMarshallCoolTime = args.GetInt64(p++);
        bAddDefend = args.GetFloat(p++) > 0;
        freshTime = args.GetInt64(p++);
        tilePermit = args.GetInt(p++);
        Coord = (uint)args.GetInt(p++);
        treasurePeopleAmount = args.GetInt(p++);
        treasurePeopleAmountMax = args.GetInt(p++);
        roleHeadDic = Pairs(args.GetWideStr(p++));
        if (args.GetCount() > p)
            strBarrier = args.GetString(p++);
        lDataFreshTime = GameTime.GetServerTimestamp;
    }

    public string strOwnerName { get; set; } = "";
    public string notFormatAllianceName { get; } = "";

    /// <summary>Set by the code that shows the tile.</summary>
    public string strAllianceRelation { get; set; } = "";

    /// <summary>The building's current durability.</summary>
    public int nBuildCurValue { get; }
    public int nBuildTotalValue { get; }
    public long lAvoidWarTime { get; }
    public long lAvoidWarCoolTime { get; }
    public int nOutput { get; }
    public int nPlayerBonus { get; }
    public GuildLevel eGuildLevel { get; private set; }
    public int nDefendersLevel { get; }
    public int nDefendersCount { get; }
    public int nGuardLeaveCount { get; }
    public long nDefendersTime { get; }
    public long lAllianceMarshall { get; }
    public long lAllianceMarshallCoolTime { get; }
    public bool bAddDefend { get; }
    public long freshTime { get; }

    /// <summary>When the server's answer arrived.</summary>
    public long lDataFreshTime { get; }
    public int tilePermit { get; }
    public int treasurePeopleAmount { get; }
    public int treasurePeopleAmountMax { get; }

    /// <summary>The text key of the reason why the player's armies can't take the tile. Empty when they can.</summary>
    public string strBarrier { get; } = "";
    public int ServerX { get; private set; }
    public int ServerY { get; private set; }

    /// <summary>The leading players there, in the server's order; null when there are none.</summary>
    public Dictionary<string, string>? roleHeadDic { get; }

    public uint Coord
    {
        get => mCoord;
        set
        {
            mCoord = value;
            ServerX = (int)(value >> 16);
            ServerY = (int)(value & 0xFFFF);
        }
    }

    /// <summary>The alliance's name, followed by its rank.</summary>
    public string strAllianceName
    {
        get
        {
            if (notFormatAllianceName.Length == 0)
                return "";
            var rank = API.DataService.Get<AllianceService>()?.GetGuildName((int)eGuildLevel)
                ?? API.UITools.GetContryLevel((int)eGuildLevel);
            return $"{notFormatAllianceName}({API.Text.GetUIString(rank)})";
        }
    }

    /// <summary>Returns whether the player can do something of this kind on the tile.</summary>
    public bool EnableTileFun(TileState tileState) => (tilePermit >> (int)tileState & 1) != 0;

    public bool bCanAttack =>
        API.DataService.Running<ArmyInfoService>() is { } armies && armies.GetCanAttackByPos(ServerX, ServerY);
    public TileInfo? tileInfo => WorldMapManager.Instance.WorldTile.GetTileInfo(ServerX, ServerY);

    static Dictionary<string, string>? Pairs(string text)
    {
        if (text.Length == 0)
            return null;
        var parts = text.Split(',');
        var pairs = new Dictionary<string, string>();
        for (var i = 0; i + 1 < parts.Length; i += 2)
            pairs[parts[i]] = parts[i + 1];
        return pairs;
    }
}
