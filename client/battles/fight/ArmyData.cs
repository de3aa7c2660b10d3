using System.Text.Json;

namespace Ordovan.GameLogic.Scene.Fight;

/// <summary>What the screen shows of a team besides its fight.</summary>
public sealed record TeamData(int armyPos, string heroId, int soldierCount, int subSoldierType);

/// <summary>One side of a battle, out of the text that the battle library gets as well.</summary>
public sealed class ArmyData
{
    public IReadOnlyList<TeamData> teams { get; } = [];

    /// <summary>A text that can't be read is an army without teams.</summary>
    public ArmyData(string json)
    {
        try
        {
            using var army = JsonDocument.Parse(json);
            teams = [.. army.RootElement.GetProperty("teams").EnumerateArray().Select(static team =>
                new TeamData(Int(team, "armyPos"), Text(team, "config"), Int(team, "soldierCount"), Int(team, "subSoldierType")))];
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            LogHelper.LogWarning("ArmyData: ", e.Message);
        }
    }

    static int Int(JsonElement team, string key) => Tolerant.Int(Text(team, key));
    static string Text(JsonElement team, string key) => team.TryGetProperty(key, out var value) ? value.ToString() : "";
}
