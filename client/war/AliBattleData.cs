namespace Ordovan.GameLogic.Service;

/// <summary>What the player's alliance does in a battle. The numbers are the server's, and name the two lists as well.</summary>
public enum GUID_WAR_CAMP { GUID_WAR_CAMP_ATTACK = 0, GUID_WAR_CAMP_TARGET = 1 }

public enum AliBaRelationType
{
    GUILD_RELATION_SELF = -1, GUILD_RELATION_NULL = 0, GUILD_RELATION_FRIEND = 1, GUILD_RELATION_ENEMY = 2, GUILD_RELATION_AFFILIATED = 3,
    GUILD_RELATION_GET_AFFILIATE = 4, GUILD_RELATION_MAX = 5,
}

/// <summary>A march of one alliance against another, or the fight at its end.</summary>
public sealed class AliBattleData : IRowAbout
{
    /// <summary>The state of a march that has arrived.</summary>
    const int Fights = 5;

    public GUID_WAR_CAMP attackSide { get; }
    public AliBaRelationType relationType { get; }
    public long startTime { get; }
    /// <summary>Of a fight its end.</summary>
    public long arriveTime { get; }
    public bool fights { get; private set; }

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

    /// <summary>By which the server names it when it is over: where the other side is.</summary>
    public IntVector2 Key => attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK ? defenseStartPos : attackStartPos;

    /// <param name="p">Where it begins in the message; then, where the next one does.</param>
    /// <param name="attackSide">What the player's alliance does. It comes first.</param>
    public AliBattleData(ref int p, VarStore args, GUID_WAR_CAMP attackSide)
    {
        this.attackSide = attackSide;
        OnReadWarInfo(ref p, args, attackSide, true);
        relationType = (AliBaRelationType)args.GetInt(p++);
        OnReadWarInfo(ref p, args, attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET ? GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK
            : GUID_WAR_CAMP.GUID_WAR_CAMP_TARGET, true);
        (startTime, arriveTime) = (args.GetInt64(p), args.GetInt64(p + 1));
        p += 2;
    }

    /// <summary>The same march of the same player, perhaps further on.</summary>
    public bool IsSame(AliBattleData other) => About.Equals(other.About);
    public object About => (attackSide, attackName, attackStartPos, defenseStartPos, startTime);

    /// <param name="convertPos">Each side tells where the other one is.</param>
    public void OnReadWarInfo(ref int p, VarStore args, GUID_WAR_CAMP attackSide, bool convertPos)
    {
        const int values = 10;
        fights |= args.GetInt(p) == Fights;
        var (name, alliance, brief, position) = (args.GetWideStr(p + 1), args.GetWideStr(p + 2), args.GetWideStr(p + 3),
            ParsePosName(args.GetWideStr(p + 4), args.GetWideStr(p + 2)));
        var (place, type, placeName, head) =
            (new IntVector2(args.GetInt(p + 5), args.GetInt(p + 6)), args.GetInt(p + 7), args.GetWideStr(p + 8), args.GetInt(p + 9));
        p += values;
        if (attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK)
            (attackName, attackAlli, attackStartAlliShortName, attackJobPosition, attackCityType, attackStartName, attackHeadID) =
                (name, alliance, brief, position, type, placeName, head);
        else
            (defenseName, defenseAlli, defenseStartAlliShortName, defenseJobPosition, defenseCityType, defenseStartName, defenseHeadID) =
                (name, alliance, brief, position, type, placeName, head);
        if (attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK == convertPos) defenseStartPos = place;
        else attackStartPos = place;
    }

    /// <summary>What leaders of other alliances are called, their title says itself.</summary>
    public static string ParsePosName(string strPosition, string alliance) =>
        API.ChatDataTool.PositionName(strPosition, alliance == API.Role.GuildName ? API.Role.GuildState : 0);

    public string GetRelationStr(AliBaRelationType type)
    {
        var (colour, text) = type switch
        {
            AliBaRelationType.GUILD_RELATION_SELF or AliBaRelationType.GUILD_RELATION_FRIEND => ("Green", "AllianceDiplomacy010"),
            AliBaRelationType.GUILD_RELATION_AFFILIATED => ("Green", "AllianceDiplomacy012"),
            AliBaRelationType.GUILD_RELATION_GET_AFFILIATE => ("Green", "AllianceDiplomacy013"),
            _ => ("Red", "AllianceDiplomacy011"),
        };
        return API.Text.GetUIString("StaticsFontColor" + colour, API.Text.GetUIString(text));
    }
}
