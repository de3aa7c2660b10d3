namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The difficulty levels of the formation challenge. Those from 50 on belong to the ranked challenge.
/// </summary>
public sealed class DFormationChallengeConfSer : XmlSerializer<DFormationChallengeConfInfo>, ITableFile
{
    public static string FileName => GetXMLName("FormationChallengeConf");

    protected override DFormationChallengeConfInfo Read(XMLNode row) => new(row);

    public DFormationChallengeConfInfo? GetByDifficultID(int difficultid) =>
        mArrays.First(difficultid, static (row, key) => row.DifficultID == key);

    /// <summary>
    /// Returns the number of soldiers in an army. The harder the challenge, the more soldiers each hero leads.
    /// </summary>
    public int Enlarged(npc_army_confInfo army, int difficulty) =>
        army.Arrays.Sum(hero => Enlarged(hero.Soliders, difficulty));

    public int Enlarged(int soldiers, int difficulty) =>
        (int)(soldiers * Common.ChallengeRules.Growth(GetByDifficultID(difficulty)?.SoldierAddPercent ?? 0));

    // ---------- not in use

    public DFormationChallengeConfInfo? GetByArmyNums(int armynums) =>
        mArrays.First(armynums, static (row, key) => row.ArmyNums == key);

    public DFormationChallengeConfInfo? GetByDayNums(int daynums) =>
        mArrays.First(daynums, static (row, key) => row.DayNums == key);
}

/// <summary>One difficulty level of the formation challenge.</summary>
public sealed class DFormationChallengeConfInfo(XMLNode row) : DInfoBase
{
    /// <summary>The difficulty level. Levels from 50 on belong to the ranked challenge.</summary>
    public int DifficultID { get; } = Int(row, "@DifficultID");

    /// <summary>How many percent more soldiers the armies have than usual.</summary>
    public float SoldierAddPercent { get; } = Float(row, "@SoldierAddPercent");

    // ---------- not in use

    /// <summary>
    /// The number of armies in the ranked challenge. In the formation challenge, the lists in the table
    /// FormationChallengeNew decide.
    /// </summary>
    public int ArmyNums { get; } = Int(row, "@ArmyNums");

    /// <summary>How often players can try the challenge each day.</summary>
    public int DayNums { get; } = Int(row, "@DayNums");
}
