namespace Ordovan.GameLogic.Service;

// Members that the game never calls.
public sealed partial class RuinsBattleDataService
{
    /// <summary>The exploit that the player has earned in declared wars. The server doesn't send it.</summary>
    public int DeclWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_DECL_WAR);

    /// <summary>The exploit that the player has earned in the ruins today.</summary>
    public int RuinsBattleExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_RUINS);

    /// <summary>
    /// The exploit that the player has earned in wars for a famous city. The server doesn't send it.
    /// </summary>
    public int SCityWarExploit => Exploit(ExploitDataType.EXPLOIT_TYPE_SCITY_WAR);

    int Exploit(ExploitDataType type) => mExploitRecord.Data.Find(row => row.mExploitDataType == type)?.ExploitVal ?? 0;

    /// <summary>Returns the seconds since midnight, or null when the text is not a time of day.</summary>
    public static long? GetDateTimeStrSeconds(string timeStr) => DayTime.Seconds(timeStr);

    public int GetCityWarStatus() => status == 1 ? 1 : 0;
}
