namespace Ordovan.GameLogic.Service;

/// <summary>
/// The relation of the player's alliance to another one. The numbers are the same as in <see cref="eGuideRelation"/>.
/// </summary>
public enum AliBaRelationType
{
    /// <summary>The other alliance is the player's own.</summary>
    GUILD_RELATION_SELF = -1,

    /// <summary>The alliances have no relation.</summary>
    GUILD_RELATION_NULL = 0,
    GUILD_RELATION_FRIEND = 1,
    GUILD_RELATION_ENEMY = 2,

    /// <summary>The other alliance is a vassal.</summary>
    GUILD_RELATION_AFFILIATED = 3,

    /// <summary>The other alliance is the liege.</summary>
    GUILD_RELATION_GET_AFFILIATE = 4,
    GUILD_RELATION_MAX = 5,
}

/// <summary>An attack by or on the player's alliance: the march, or the battle at its end.</summary>
public sealed partial class AliBattleData : IRowAbout
{
    /// <summary>Whether the player's alliance attacks or defends.</summary>
    public GUID_WAR_CAMP attackSide { get; }

    public AliBaRelationType relationType { get; }

    /// <summary>The time at which the army set out, in server time.</summary>
    public long startTime { get; }

    /// <summary>
    /// The server time at which the army arrives, its fight ends or, after a draw, the next one begins.
    /// </summary>
    public long arriveTime { get; }

    public bool isFighting { get; }

    public AllianceBattleSide Attacker { get; }
    public AllianceBattleSide Defender { get; }

    // Each side of the message contains the place of the other one.
    public IntVector2 attackStartPos => new(Defender.OtherX, Defender.OtherY);
    public IntVector2 defenseStartPos => new(Attacker.OtherX, Attacker.OtherY);

    /// <summary>
    /// The tile of the other side. When a battle has ended, the server identifies it by this tile.
    /// </summary>
    public IntVector2 Key => attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK ? defenseStartPos : attackStartPos;

    /// <summary>Reads a march or battle from the server's message.</summary>
    /// <param name="attackSide">The role of the player's alliance.</param>
    public AliBattleData(AllianceBattle battle, GUID_WAR_CAMP attackSide)
    {
        this.attackSide = attackSide;
        relationType = (AliBaRelationType)battle.Relation;
        startTime = battle.StartedAt;
        arriveTime = battle.EndsAt;
        isFighting = battle.Own.State == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;
        (Attacker, Defender) =
            attackSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK ? (battle.Own, battle.Other) : (battle.Other, battle.Own);
    }

    /// <summary>Returns whether this is the same march, perhaps in a later state.</summary>
    public bool IsSame(AliBattleData other) => About.Equals(other.About);

    public object About => (attackSide, Attacker.Player, attackStartPos, defenseStartPos, startTime);

    /// <summary>
    /// Returns the name of an office in an alliance. In the player's own alliance, it depends on the alliance's rank,
    /// such as kingdom.
    /// </summary>
    public static string ParsePosName(string strPosition, string alliance) =>
        API.ChatDataTool.PositionName(strPosition, alliance == API.Role.GuildName ? API.Role.GuildState : 0);
}
