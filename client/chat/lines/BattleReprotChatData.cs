using System.Text.Json;

namespace Ordovan.GameLogic.Chat;

/// <summary>
/// A battle report inside a chat message. The fields have the same names as in the message. "Attack" is the side of the
/// report's owner, whoever attacked. When a player shares a report, the server only reads the two IDs, and fills in all
/// other values itself.
/// </summary>
public sealed class BattleReprotChatData
{
    public string SenderUID = "";
    public string BattleUID = "";

    /// <summary>Not in use. The list from which the report was shared. The server always sends 0.</summary>
    public int BattleType;

    /// <summary>Whether the report's owner attacked or defended, as a <see cref="ShowAttack"/>.</summary>
    public int BattleSubType;
    public int Result;

    /// <summary>The name of the report's owner, whoever attacked.</summary>
    public string Attack = "";
    public string AttackGuild = "";

    /// <summary>The hero who led the side of the report's owner.</summary>
    public string AttackHero = "";

    // The formation and the number of soldiers at the start. DF and DSS are those of the other side.
    public int AF;
    public int ASS;

    /// <summary>The name of the opponent, whoever attacked.</summary>
    public string Defend = "";
    public string DefendGuild = "";

    /// <summary>The hero who led the opponent's side.</summary>
    public string DefendHero = "";

    /// <summary>The opponent's formation.</summary>
    public int DF;

    /// <summary>The number of the opponent's soldiers at the start.</summary>
    public int DSS;

    /// <summary>The place of the battle: 0 for the map and cities, or <see cref="Arena"/>.</summary>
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

    public BattleReprotChatData() { }

    /// <summary>Creates the data for sharing a report, which is the player's own or was shared with them.</summary>
    public BattleReprotChatData(BattleReportUnit report)
    {
        SenderUID = report.playerID.Length > 0 ? report.playerID : API.Role.UniqueId;
        BattleUID = report.mstrBrrColUid;
        BattleType = report.mBrrSourceType;
        BattleSubType = (int)report.mBrrColSubType;
        ChatContentFrom = report.mBattleType == global::Common.BattleType.BT_ARENA ? Arena : 0;
        Result = (int)report.mBrrColResult;
        D = report.mBattleDeltaTime;
        Attack = report.mstrBrrColRoleName;
        AttackGuild = report.mstrBrrColRoleGuildName;
        AttackHero = report.mstrBrrColRoleCmdr;
        AF = report.mBrrColRoleFormation;
        ASS = report.mBrrColRoleSolidersSum;
        Defend = report.mstrBrrColEnemyName;
        DefendGuild = report.mstrBrrColEnemyGuildName;
        DefendHero = report.mstrBrrColEnemyCmdr;
        DF = report.mBrrColEnemyFormation;
        DSS = report.mBrrColEnemySolidersSum;
    }

    public string ToJson() => JsonSerializer.Serialize(this, jsonOptions);

    /// <summary>Reads a report. Returns null if the text isn't one.</summary>
    public static BattleReprotChatData? Read(string json)
    {
        if (json.Length == 0)
            return null;
        try
        {
            var report = JsonSerializer.Deserialize<BattleReprotChatData>(json, jsonOptions);
            if (report is null)
                return null;
            // The opponent can be an army of the game itself. Its name is a text key.
            if (PlayerNames.IsKey(report.Defend))
                report.Defend = API.ChatDataTool.ProcessBuildName(report.Defend);
            return report;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Converts the data for the windows that show reports.</summary>
    public BattleReportUnit TurnToReportUnitData()
    {
        var unit = new BattleReportUnit
        {
            mstrBrrColUid = BattleUID,
            mBrrSourceType =
                ChatContentFrom == Arena ? BattleArenaDataService.ARENA_REPORT_TYPE_CHAT : BattleReportDataService.Chat,
            playerID = SenderUID,
            mBattleDeltaTime = D,
            mBrrColSubType = (ShowAttack)BattleSubType,
            mBrrColResult = (FightResultType)Result,
        };
        unit.mstrBrrColRoleName = Attack;
        unit.mstrBrrColRoleGuildName = AttackGuild;
        unit.mstrBrrColRoleCmdr = AttackHero;
        unit.mBrrColRoleFormation = AF;
        unit.mBrrColRoleSolidersSum = ASS;
        unit.mstrBrrColEnemyName = Defend;
        unit.mstrBrrColEnemyGuildName = DefendGuild;
        unit.mstrBrrColEnemyCmdr = DefendHero;
        unit.mBrrColEnemyFormation = DF;
        unit.mBrrColEnemySolidersSum = DSS;
        return unit;
    }
}
