using System.Text.Json;
using Common;

namespace Server.Holdings;

/// <summary>The result of a battle.</summary>
/// <param name="Result">The result for the attacker.</param>
/// <param name="Text">The whole result as the battle library writes it, which is also the form that reports
/// need.</param>
public sealed record BattleOutcome(FightResultType Result, string Text)
{
    /// <summary>
    /// The position of the defender's first hero. Results of battles number the heroes of both sides in one row: the
    /// attacker's from 0, the defender's from here.
    /// </summary>
    public const int FirstDefender = ArmyRules.MaxHeroes;

    /// <summary>Returns the outcome for an attacker who finds no defenders.</summary>
    public static BattleOutcome NoFight(string attacker) =>
        new(
            FightResultType.NoFight,
            $$"""{"result":{{(int)FightResultType.NoFight}},"army":[{"team":[]},{"team":[]}]}"""
        )
        {
            Attacker = attacker,
            Defender = """{"formation":0,"teams":[]}""",
        };

    // The soldiers of each hero, by the hero's position.
    readonly Dictionary<int, int> living = Read(Text, "soldierCount");
    readonly Dictionary<int, int> wounded = Read(Text, "wounderSoldierCountSum");

    /// <summary>
    /// The attacker's army before the battle. With the armies of both sides, the same seed and the same rules, the
    /// battle can be computed again.
    /// </summary>
    public string Attacker { get; init; } = "";

    public string Defender { get; init; } = "";
    public uint Terrain { get; init; }

    public bool Won => Result == FightResultType.Win;
    public bool Lost => Result == FightResultType.Failure;

    /// <summary>Returns how many soldiers a hero has left after the battle.</summary>
    /// <param name="armyPos">The hero's position in the army, from 0.</param>
    public int Living(int armyPos, bool isDefender = false) =>
        living.GetValueOrDefault(armyPos + (isDefender ? FirstDefender : 0));

    /// <summary>Returns how many of a hero's fallen soldiers are only wounded.</summary>
    /// <param name="armyPos">The hero's position in the army, from 0.</param>
    public int Wounded(int armyPos, bool isDefender = false) =>
        wounded.GetValueOrDefault(armyPos + (isDefender ? FirstDefender : 0));

    public int LivingAttackers => living.Sum(static team => team.Key < FirstDefender ? team.Value : 0);
    public int LivingDefenders => living.Values.Sum() - LivingAttackers;

    /// <summary>Reads a number of each hero from the result of a battle, by the hero's position.</summary>
    /// <param name="property">The name of the number in the result.</param>
    static Dictionary<int, int> Read(string text, string property)
    {
        using var json = JsonDocument.Parse(text);
        return json
            .RootElement.GetProperty("army")
            .EnumerateArray()
            .SelectMany(static army => army.GetProperty("team").EnumerateArray())
            .ToDictionary(
                static team => team.GetProperty("armyPos").GetInt32(),
                team => team.GetProperty(property).GetInt32()
            );
    }
}
