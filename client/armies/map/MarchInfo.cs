namespace Ordovan.GameLogic.Net;

/// <summary>
/// A marching army. Its path and times are not in the server's record: they are requested separately and arrive later.
/// </summary>
public sealed class MarchInfo
{
    /// <summary>The relation of the march's owner to the player.</summary>
    public enum Relation
    {
        /// <summary>The march is the player's own.</summary>
        REL_TYPE_MINE = (int)MarchSides.Mine,

        /// <summary>The march belongs to another member of the player's alliance.</summary>
        REL_TYPE_GUILD = (int)MarchSides.Ally,

        /// <summary>
        /// The march belongs to an enemy of the player's alliance, or is an attack on the player.
        /// </summary>
        REL_TYPE_ENEMY = (int)MarchSides.Enemy,

        /// <summary>The march belongs to a player who is neither an ally nor an enemy.</summary>
        REL_TYPE_STRANGER = (int)MarchSides.Stranger,

        /// <summary>
        /// The army belongs to another player, and is on the island or on its way there. All other players count as
        /// enemies on the island.
        /// </summary>
        REL_TYPE_ALERT_ENEMY = 4,
    }

    string mKey = "";

    /// <summary>The army's id.</summary>
    public string uniqueId { get; set; } = "";

    /// <summary>The purpose of the march.</summary>
    public MarchType eventType { get; set; }

    /// <summary>The current activity of the army on its march, such as fighting.</summary>
    public SubMarchState subMarchState { get; set; }

    /// <summary>The tile where the march begins.</summary>
    public Vector2 startDataPos { get; set; }

    /// <summary>The target tile of the march.</summary>
    public Vector2 endDataPos { get; set; }

    /// <summary>
    /// The id of the line on the map that shows the march. All marches with the same start and target share one line.
    /// </summary>
    public int pathUniqueId { get; set; }

    /// <summary>The army's own speed. Some land slows it down or makes it faster.</summary>
    public float moveSpeed { get; set; }

    /// <summary>The id of the army's owner.</summary>
    public string playerId { get; set; } = "";

    /// <summary>The name of the army's owner.</summary>
    public string playerName { get; set; } = "";

    /// <summary>The name of the owner's alliance, or empty.</summary>
    public string allianceName { get; set; } = "";
    public Relation relation { get; set; }

    /// <summary>The id of the owner's portrait.</summary>
    public int iconID { get; set; }

    /// <summary>The id of the frame around the owner's portrait.</summary>
    public int frameID { get; set; }
    public GameDefine.SoldierType[] soldierTypes { get; set; } = [];

    /// <summary>The id of the look that the owner has chosen for their ships.</summary>
    public short boatStyle { get; set; }

    /// <summary>The level of the look of the owner's ships.</summary>
    public short boatLv { get; set; }

    /// <summary>The id of the look that the owner has chosen for their marching armies.</summary>
    public short marchStyleID { get; set; }

    /// <summary>The level of the look of the owner's marching armies.</summary>
    public short marchStyleLv { get; set; }

    // ---------- the player's own marches only

    /// <summary>The id of the city or fort where the army lives. Only known for the player's own marches.</summary>
    public string strCityUID { get; set; } = "";

    /// <summary>The configuration id of the hero who leads the army. Empty for the marches of other players.</summary>
    public string strGeneralConfigID { get; set; } = "";

    /// <summary>The number of soldiers. Only known for the player's own marches, otherwise 0.</summary>
    public int nSoldierNum { get; set; }

    /// <summary>
    /// The result of the fight from which the army returns. It is a draw if there was no fight, and for the marches of
    /// other players.
    /// </summary>
    public FightResultType fightResult { get; set; }

    // ---------- armies that only the client shows, such as those of the guide

    /// <summary>
    /// The style of the arrows along the path. Empty for the usual arrows, which depend on the <see cref="relation"/>.
    /// </summary>
    public string line { get; set; } = "";

    /// <summary>Whether the soldiers look European, unless the player's march style replaces them.</summary>
    public bool isEuropean { get; set; } = true;

    /// <summary>Whether the leader shows the working animation while the army stands still.</summary>
    public bool isLeaderWorking { get; set; }

    // ---------- path and times, which the march service requests and sets

    /// <summary>The positions that the route passes, from the start to the target.</summary>
    public Vector2[] points { get; set; } = [];

    /// <summary>
    /// The server times at which the army passes the <see cref="points"/>. For a long route, the last ones arrive
    /// later.
    /// </summary>
    public List<long> times { get; } = [];

    /// <summary>The name of the march's scene object. It stays the same if the march gets another purpose.</summary>
    public string key
    {
        get
        {
            if (mKey.Length == 0)
                mKey = $"{uniqueId}-{(int)eventType}";
            return mKey;
        }
    }

    /// <summary>The position of the target tile in one number, with x in the upper half.</summary>
    public uint EndCoord => PackedTile.Pack((int)endDataPos.X, (int)endDataPos.Y);

    /// <summary>The last known time of the route, or 0 as long as the route is unknown.</summary>
    public long endTime => times.Count > 1 ? times[^1] : 0;

    /// <summary>Not in use: the time at which the army passes the last known point before the target.</summary>
    public long fromTime => times.Count > 2 ? times[^2] : endTime;

    /// <summary>The activity of the army after its arrival on the target tile.</summary>
    public ArmyStateOnGrid armyStateOnGrid => eventType.GetStateAtGoal();

    // ---------- parsing

    /// <summary>
    /// Sets start and target from texts of the form "x,y". An invalid text leaves the tile unchanged.
    /// </summary>
    public void SetPath(string start, string end)
    {
        startDataPos = Tile(start, startDataPos);
        endDataPos = Tile(end, endDataPos);
        pathUniqueId = (start + end).GetHashCode(StringComparison.Ordinal);
    }

    static Vector2 Tile(string text, Vector2 fallback) =>
        text.Split(',', StringSplitOptions.RemoveEmptyEntries) is [var x, var y, ..]
            ? new(Tolerant.Float(x), Tolerant.Float(y))
            : fallback;

    /// <summary>Sets the soldier types. An empty text leaves them unchanged.</summary>
    public void SetSoldierType(string value)
    {
        if (value.Length > 0)
            soldierTypes = SoldierTypesOf(value);
    }

    /// <summary>
    /// Parses a comma-separated list of soldier types, given by name or number. Returns an empty array if one of them
    /// is invalid.
    /// </summary>
    public static GameDefine.SoldierType[] SoldierTypesOf(string value)
    {
        var parts = value.Split(',', StringSplitOptions.RemoveEmptyEntries);
        var types = new GameDefine.SoldierType[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (Enum.TryParse(parts[i], out types[i]))
                continue;
            LogHelper.LogWarning("These are no types of soldiers: ", value);
            return [];
        }
        return types;
    }

    // ---------- not in use

    public string LogData() =>
        $"\tPlayerID:{playerId}\tPlayerName:{playerName}\tAllianceName:{allianceName}\tRelation:{relation}\tPurpose:{eventType}\tSubMarchState:{subMarchState}"
        + $"\tArmyID:{uniqueId}\tGenID:{strGeneralConfigID}\tArmyStyle:{marchStyleID}\tArmyStyleLv:{marchStyleLv}\tBoatStyle:{boatStyle}\tBoatStyleLv:{boatLv}"
        + $"\tPath:{string.Join(",", points)}\tTimes:{string.Join(",", times)}\tStartPos{startDataPos}\tEndPos{endDataPos}";

    /// <summary>The time at which the march is removed from the map.</summary>
    public long destroyTimeStamp { get; set; }

    /// <summary>How often the client has requested the march again.</summary>
    public int requeryCount { get; set; }

    /// <summary>The server time at which the march began, or 0 as long as its route is unknown.</summary>
    public long startTime => times.Count > 1 ? times[0] : 0;

    /// <summary>Returns the length of the whole route, or 0 as long as the route is unknown.</summary>
    public float GetMarchDis()
    {
        var distance = 0f;
        for (var i = 1; i < points.Length; i++)
            distance += Vector2.Distance(points[i - 1], points[i]);
        return distance;
    }

    /// <summary>
    /// Returns the arrival time, calculated from the speed on the last section of the path, or 0 as long as the route
    /// is unknown.
    /// </summary>
    public long MarchTime()
    {
        var last = times.Count - 1;
        if (last < 1 || points.Length <= last)
            return 0;
        var speed = Vector2.Distance(points[last - 1], points[last]) / (endTime - times[last - 1]);
        return speed > 0 ? startTime + (long)(GetMarchDis() / speed) : endTime;
    }
}
