namespace Ordovan.GameLogic.Service;

/// <summary>An attack by or on the player's alliance: the march, or the battle at its end.</summary>
/// <param name="ownSide">Whether the player's alliance attacks or defends.</param>
public sealed partial class AliBattleData(AllianceBattle battle, GUID_WAR_CAMP ownSide) : IRowAbout
{
    /// <summary>The time at which the army set out, in server time.</summary>
    public long startTime => battle.StartedAt;

    /// <summary>
    /// The server time at which the army arrives, its fight ends or, after a draw, the next one begins.
    /// </summary>
    public long arriveTime => battle.EndsAt;

    public bool isFighting => battle.Own.State == SubMarchState.PURPOSE_SUB_TYPE_FIGHTING;
    public AllianceBattleSide Attacker => IsAttack ? battle.Own : battle.Other;
    public AllianceBattleSide Defender => IsAttack ? battle.Other : battle.Own;
    bool IsAttack => ownSide == GUID_WAR_CAMP.GUID_WAR_CAMP_ATTACK;

    // Each side of the message contains the place of the other one.

    /// <summary>The place from which the army set out.</summary>
    public IntVector2 attackStartPos => new(Defender.OtherX, Defender.OtherY);

    /// <summary>The place that the army attacks.</summary>
    public IntVector2 defenseStartPos => new(Attacker.OtherX, Attacker.OtherY);

    /// <summary>
    /// The tile of the other side. When a battle has ended, the server identifies it by this tile.
    /// </summary>
    public IntVector2 Key => IsAttack ? defenseStartPos : attackStartPos;

    /// <summary>Returns whether this is the same march, perhaps in a later state.</summary>
    public bool IsSame(AliBattleData other) => About.Equals(other.About);

    public object About => (ownSide, Attacker.Player, attackStartPos, defenseStartPos, startTime);

    /// <summary>
    /// Returns the name of an office in an alliance. In the player's own alliance, it depends on the alliance's rank,
    /// such as kingdom.
    /// </summary>
    public static string ParsePosName(string strPosition, string alliance) =>
        API.ChatDataTool.PositionName(strPosition, alliance == API.Role.GuildName ? API.Role.GuildState : 0);
}
