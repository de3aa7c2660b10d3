using System.Text.Json;

namespace Common;

/// <summary>
/// A battle report that a player shares in the chat, as JSON behind <see cref="ChatText.BattleHead"/>. The fields have
/// the same names there. "Attack" is the side of the report's owner and "Defend" the other one, whoever attacked.
/// Clients ask for a battle by the two ids, and the server fills in all other values.
/// </summary>
public class SharedReport
{
    /// <summary>The id of the report's owner.</summary>
    public string SenderUID = "";
    public string BattleUID = "";

    /// <summary>Not in use. The list from which the report was shared. The server always sends 0.</summary>
    public int BattleType;

    /// <summary>Whether the report's owner attacked or defended.</summary>
    public ShowAttack BattleSubType;

    /// <summary>The result for the report's owner.</summary>
    public FightResultType Result;

    /// <summary>The name of the report's owner.</summary>
    public string Attack = "";
    public string AttackGuild = "";

    /// <summary>The hero who led the side of the report's owner.</summary>
    public string AttackHero = "";

    /// <summary>The formation of the report's owner.</summary>
    public int AF;

    /// <summary>The number of soldiers of the report's owner at the start.</summary>
    public int ASS;

    /// <summary>The name of the opponent. For an army of the game itself, it is a text key.</summary>
    public string Defend = "";
    public string DefendGuild = "";

    /// <summary>The hero who led the opponent's side.</summary>
    public string DefendHero = "";

    /// <summary>The opponent's formation.</summary>
    public int DF;

    /// <summary>The number of the opponent's soldiers at the start.</summary>
    public int DSS;

    /// <summary><see cref="Arena"/> for a battle in the arena, 0 for all others.</summary>
    public int ChatContentFrom;

    /// <summary>The battle took place in the arena.</summary>
    public const int Arena = 1;

    /// <summary>The length of one step of the battle, in milliseconds.</summary>
    public int D;

    static readonly JsonSerializerOptions jsonOptions = new()
    {
        IncludeFields = true,
        RespectNullableAnnotations = true,
    };

    public string ToJson() => JsonSerializer.Serialize(this, jsonOptions);

    /// <summary>Reads a report. Returns null if the text isn't one.</summary>
    public static T? Read<T>(string json)
        where T : SharedReport
    {
        try
        {
            return json.Length > 0 ? JsonSerializer.Deserialize<T>(json, jsonOptions) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
