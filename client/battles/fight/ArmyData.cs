using System.Text.Json;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>A team's position in the army, its hero, and the number and type of its soldiers.</summary>
public sealed record TeamData(int armyPos, string heroId, int soldierCount, int subSoldierType);

/// <summary>One side of a battle, read from the same JSON text that the battle library gets.</summary>
public sealed class ArmyData
{
    public IReadOnlyList<TeamData> teams { get; } = [];

    /// <summary>Reads the army. An invalid text gives an army without teams.</summary>
    public ArmyData(string json)
    {
        try
        {
            using var army = JsonDocument.Parse(json);
            teams =
            [
                .. army
                    .RootElement.GetProperty("teams")
                    .EnumerateArray()
                    .Select(static team => new TeamData(
                        Int(team, "armyPos"),
                        Text(team, "config"),
                        Int(team, "soldierCount"),
                        Int(team, "subSoldierType")
                    )),
            ];
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            LogHelper.LogWarning("ArmyData: ", e.Message);
        }
    }

    static int Int(JsonElement team, string key) => Tolerant.Int(Text(team, key));

    /// <summary>Returns a value of a team as text, or an empty text if it is missing.</summary>
    static string Text(JsonElement team, string key) => team.TryGetProperty(key, out var value) ? value.ToString() : "";
}
