namespace Ordovan.GameLogic.Service;

public enum AliBaRelationType
{
    GUILD_RELATION_SELF = -1,
    GUILD_RELATION_NULL = 0,
    GUILD_RELATION_FRIEND = 1,
    GUILD_RELATION_ENEMY = 2,
    GUILD_RELATION_AFFILIATED = 3,
    GUILD_RELATION_GET_AFFILIATE = 4,
    GUILD_RELATION_MAX = 5,
}

/// <summary>An alliance's march against another one, or the battle at its end.</summary>
public sealed class AliBattleData : IRowAbout
{
    /// <summary>The state of a march that has arrived and fights.</summary>
    const int Fights = (int)SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;

    public GUID_WAR_CAMP attackSide { get; }
    public AliBaRelationType relationType { get; }
    public long startTime { get; }

    /// <summary>The time of arrival or, for a battle, of its end.</summary>
    public long arriveTime { get; }
    public bool isFighting { get; private set; }

    public string attackName { get; private set; } = "";
    public string attackAlli { get; private set; } = "";
    public string attackStartAlliShortName { get; private set; } = "";
    public string attackJobPosition { get; private set; } = "";
    public IntVector2 attackStartPos { get; private set; }
    public int attackCityType { get; private set; }
    public string attackStartName { get; private set; } = "";
    public int attackHeadID { get; private set; }

    public string defenseName { get; private set; } = "";
    public string defenseAlli { get; private set; } = "";
    public string defenseStartAlliShortName { get; private set; } = "";
    public string defenseJobPosition { get; private set; } = "";
    public IntVector2 defenseStartPos { get; private set; }
    public int defenseCityType { get; private set; }
    public string defenseStartName { get; private set; } = "";
    public int defenseHeadID { get; private set; }

    /// <summary>The place of the other side. The server names a finished battle by it.</summary>
    public IntVector2 Key => attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK ? defenseStartPos : attackStartPos;

    /// <param name="p">The index in the message. It is moved to the next entry.</param>
    /// <param name="attackSide">The role of the player's alliance, whose data come first.</param>
    public AliBattleData(ref int p, VarStore args, GUID_WAR_CAMP attackSide)
    {
        this.attackSide = attackSide;
        OnReadWarInfo(ref p, args, attackSide, true);
        relationType = (AliBaRelationType)args.GetInt(p++);
        OnReadWarInfo(
            ref p,
            args,
            attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET
                ? GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK
                : GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET,
            true
        );
        (startTime, arriveTime) = (args.GetInt64(p), args.GetInt64(p + 1));
        p += 2;
    }

    /// <summary>Returns whether this is the same march, perhaps in a later state.</summary>
    public bool IsSame(AliBattleData other) => About.Equals(other.About);

    public object About => (attackSide, attackName, attackStartPos, defenseStartPos, startTime);

    /// <param name="convertPos">Whether each side's data contain the place of the other side.</param>
    public void OnReadWarInfo(ref int p, VarStore args, GUID_WAR_CAMP attackSide, bool convertPos)
    {
        const int values = 10;
        isFighting |= args.GetInt(p) == Fights;
        var name = args.GetWideStr(p + 1);
        var alliance = args.GetWideStr(p + 2);
        var brief = args.GetWideStr(p + 3);
        var position = ParsePosName(args.GetWideStr(p + 4), args.GetWideStr(p + 2));
        var place = new IntVector2(args.GetInt(p + 5), args.GetInt(p + 6));
        var type = args.GetInt(p + 7);
        var placeName = args.GetWideStr(p + 8);
        var head = args.GetInt(p + 9);
        p += values;
        if (attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK)
            (
                attackName,
                attackAlli,
                attackStartAlliShortName,
                attackJobPosition,
                attackCityType,
                attackStartName,
                attackHeadID
            ) = (name, alliance, brief, position, type, placeName, head);
        else
            (
                defenseName,
                defenseAlli,
                defenseStartAlliShortName,
                defenseJobPosition,
                defenseCityType,
                defenseStartName,
                defenseHeadID
            ) = (name, alliance, brief, position, type, placeName, head);
        if (attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK == convertPos)
            defenseStartPos = place;
        else
            attackStartPos = place;
    }

    /// <summary>Returns the name of a position. For other alliances, the title already contains their state.</summary>
    public static string ParsePosName(string strPosition, string alliance) =>
        API.ChatDataTool.PositionName(strPosition, alliance == API.Role.GuildName ? API.Role.GuildState : 0);

    // ---------- not in use

    public string GetRelationStr(AliBaRelationType type)
    {
        var (colour, text) = type switch
        {
            AliBaRelationType.GUILD_RELATION_SELF or AliBaRelationType.GUILD_RELATION_FRIEND => (
                "Green",
                "AllianceDiplomacy010"
            ),
            AliBaRelationType.GUILD_RELATION_AFFILIATED => ("Green", "AllianceDiplomacy012"),
            AliBaRelationType.GUILD_RELATION_GET_AFFILIATE => ("Green", "AllianceDiplomacy013"),
            _ => ("Red", "AllianceDiplomacy011"),
        };
        return API.Text.GetUIString("StaticsFontColor" + colour, API.Text.GetUIString(text));
    }
}
