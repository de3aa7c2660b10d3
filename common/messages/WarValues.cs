namespace Common;

/// <summary>The facts that decide whether the player's alliance can declare war for a famous city.</summary>
public sealed record WarConditions : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The number of wars that the player's alliance has declared and that are still going on.</summary>
    public required int Declared { get; init; }

    /// <summary>How many wars the player's alliance has declared today on the alliance that holds the city.</summary>
    public required int DeclaredOnEnemyToday { get; init; }

    /// <summary>Whether a war for the city is already going on.</summary>
    public required bool IsContested { get; init; }

    /// <summary>
    /// Whether the city lies in or beside an area where the player's alliance or one of its members holds a city, a
    /// wonder, a bridge or a port.
    /// </summary>
    public required bool IsNeighbour { get; init; }

    /// <summary>Whether the city is protected from attacks now.</summary>
    public required bool HasTruce { get; init; }

    public bool HasNoOtherWar => Declared == 0;
    public bool HasWarsLeftToday => DeclaredOnEnemyToday < WarRules.MaxWarsPerDay;
    public bool AreMet => HasNoOtherWar && HasWarsLeftToday && !IsContested && IsNeighbour && !HasTruce;
}

/// <summary>The state of a war between two alliances.</summary>
public sealed record WarStanding : IMessageValues
{
    public required bool IsWar { get; init; }

    /// <summary>The player's alliance. Left out in peace.</summary>
    public WarParty? Own { get; init; }

    /// <summary>The enemy's alliance. Left out in peace.</summary>
    public WarParty? Enemy { get; init; }
}

/// <summary>One side of a war between two alliances.</summary>
public sealed record WarParty : IMessageValues
{
    [Wide]
    public required string Alliance { get; init; }

    /// <summary>
    /// The tile (x * 65536 + y) of the contested city or, for the alliance that has declared the war, of its leader's
    /// home. 0 if the leader has no home.
    /// </summary>
    public required int Tile { get; init; }

    /// <summary>The points that the alliance has earned in the war.</summary>
    public required int Points { get; init; }
}

/// <summary>How much the player has damaged the enemy's walls in a war.</summary>
public sealed record WarWallDamage : IMessageValues
{
    /// <summary>
    /// How much health the player has taken from the enemy's walls in the current war. 0 if there is no war.
    /// </summary>
    public required int Damage { get; init; }

    /// <summary>Whether the player's alliance holds the city that the war is about.</summary>
    public required bool HoldsCity { get; init; }
}

/// <summary>An order that uses a stratagem in the war for a city.</summary>
public sealed record UseStratagem : IMessageValues
{
    /// <summary>The alliance that holds the city. The server doesn't need it.</summary>
    [Wide]
    public required string Alliance { get; init; }

    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>Whether the server chooses a stratagem at random.</summary>
    public required bool IsRandom { get; init; }

    /// <summary>The id of the chosen stratagem, 0 for a random one.</summary>
    public required int Stratagem { get; init; }
}

/// <summary>The stratagems that both sides use in the wars of the alliance that holds a place.</summary>
public sealed record ActiveStratagemList : IMessageValues
{
    public required List<ActiveStratagem> Stratagems { get; init; }

    /// <summary>The place that the player asked about.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }
}

/// <summary>A stratagem that an alliance is using in a war.</summary>
public sealed record ActiveStratagem : IMessageValues
{
    public required int Stratagem { get; init; }

    /// <summary>The alliance that uses the stratagem.</summary>
    [Wide]
    public required string Alliance { get; init; }

    /// <summary>The tile (x * 65536 + y) of the city that the war is about.</summary>
    public required int City { get; init; }

    /// <summary>The time at which the stratagem came into force, in seconds since 1970.</summary>
    public required long StartedAt { get; init; }
}

/// <summary>An order that starts an effect of a war fort or a beacon.</summary>
public sealed record StartWarEffect : IMessageValues
{
    public required int Effect { get; init; }

    /// <summary>The place of the building.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }
}

/// <summary>The effect of a beacon.</summary>
public sealed record BeaconEffect : IMessageValues
{
    /// <summary>How much the alliance has of the currency "alliance orders", which pays for the effects.</summary>
    public required int Orders { get; init; }

    /// <summary>The id of the last effect, 0 for none.</summary>
    public required int Effect { get; init; }

    /// <summary>The time at which the last effect started, in seconds since 1970.</summary>
    public required long StartedAt { get; init; }

    /// <summary>The seconds from the start until the next effect can be started.</summary>
    public required int Cooldown { get; init; }
}

/// <summary>The effect of a war fort.</summary>
public sealed record WarFortEffect : IMessageValues
{
    /// <summary>How much the alliance has of the currency "alliance orders", which pays for the effects.</summary>
    public required int Orders { get; init; }

    /// <summary>Whether the fort has ever had an effect.</summary>
    public required bool HasEffect { get; init; }

    /// <summary>The id of the last effect, 0 for none.</summary>
    public required int Effect { get; init; }

    /// <summary>The time at which the last effect started, in seconds since 1970.</summary>
    public required long StartedAt { get; init; }

    /// <summary>The seconds from the start until the next effect can be started.</summary>
    public required int Cooldown { get; init; }
}

/// <summary>The state of a place that is being attacked, such as a city or a fort.</summary>
public sealed record AttackAlarm : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }

    /// <summary>The kind of the attacked place, such as a city, a wonder or a building of an alliance.</summary>
    public required CityType Kind { get; init; }

    /// <summary>The health of the walls in percent.</summary>
    public int WallsPercent { get; init; }

    /// <summary>The part of the guards that is left, in percent. Also 0 for a place without guards.</summary>
    public int GuardsPercent { get; init; }

    /// <summary>The health of the walls.</summary>
    public int Walls { get; init; }

    /// <summary>The health of undamaged walls. 0 ends the alarm.</summary>
    public int FullWalls { get; init; }

    /// <summary>The number of guarding armies that are left.</summary>
    public int Guards { get; init; }

    /// <summary>The number of guards if none has been beaten.</summary>
    public int FullGuards { get; init; }

    /// <summary>The kind of a great treasure. The server sends no alarms for those.</summary>
    public int TreasureKind { get; init; }

    /// <summary>The name of the attacked place. Empty if the message ends the alarm.</summary>
    [Wide]
    public string Name { get; init; } = "";
}

/// <summary>Whether a catapult can shoot at a city, and what it would do.</summary>
public sealed record CatapultState : IMessageValues
{
    /// <summary>Whether the catapult can shoot, or why not.</summary>
    public required ThrowToneErrCode Result { get; init; }

    /// <summary>
    /// The time from which the catapult can shoot again, in seconds since 1970. A past time or 0 means that it is
    /// loaded, or that there is no catapult for the shot.
    /// </summary>
    public required long LoadedAt { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders", which pays for the shots.</summary>
    public required int Orders { get; init; }

    /// <summary>The level of the catapult for the shot, 0 if there is none.</summary>
    public required int Level { get; init; }

    /// <summary>The place that the player asked about.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }

    /// <summary>How much a shot damages the walls.</summary>
    public required int Damage { get; init; }
}

/// <summary>
/// The choice that an officer has for a member's outpost or branch city: to release it to the other members, to revoke
/// the release, or neither.
/// </summary>
public sealed record ReleaseChoice : IMessageValues
{
    public required int X { get; init; }
    public required int Y { get; init; }
    public required ReleaseOption Choice { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public long Unused { get; init; }

    /// <summary>The price in the currency "alliance orders". Only a release costs something.</summary>
    public required int Price { get; init; }

    /// <summary>How much the alliance has of the currency "alliance orders".</summary>
    public required int Orders { get; init; }
}

/// <summary>The kind of change in the list of an alliance's battles.</summary>
public enum AllianceBattleUpdate
{
    /// <summary>Battles have begun or changed.</summary>
    Battles = 1,

    /// <summary>A battle is over.</summary>
    End = 2,
}

/// <summary>New or changed battles in an alliance's list.</summary>
public sealed record AllianceBattleList : IMessageValues
{
    /// <summary>
    /// Always <see cref="AllianceBattleUpdate.Battles"/>, which distinguishes the record from
    /// <see cref="AllianceBattleEnd"/>.
    /// </summary>
    public AllianceBattleUpdate Update { get; init; } = AllianceBattleUpdate.Battles;

    /// <summary>The role of the reader's alliance.</summary>
    public required GUID_WAR_CAMP Side { get; init; }

    /// <summary>Not in use, but part of the message, whose format is fixed.</summary>
    public int Unused { get; init; }

    public required List<AllianceBattle> Battles { get; init; }
}

/// <summary>The end of a battle in an alliance's list.</summary>
public sealed record AllianceBattleEnd : IMessageValues
{
    /// <summary>
    /// Always <see cref="AllianceBattleUpdate.End"/>, which distinguishes the record from <see
    /// cref="AllianceBattleList"/>.
    /// </summary>
    public AllianceBattleUpdate Update { get; init; } = AllianceBattleUpdate.End;

    /// <summary>The role of the reader's alliance.</summary>
    public required GUID_WAR_CAMP Side { get; init; }

    /// <summary>The place of the other side of the battle.</summary>
    public required int X { get; init; }

    public required int Y { get; init; }
}

/// <summary>An attack in an alliance's list of battles: an army's march, or the fight at its end.</summary>
public sealed record AllianceBattle : IMessageValues
{
    /// <summary>The side of the reader's alliance.</summary>
    public required AllianceBattleSide Own { get; init; }

    public required eGuideRelation Relation { get; init; }
    public required AllianceBattleSide Other { get; init; }

    /// <summary>
    /// The time at which the march started, in seconds since 1970. If several marches set out together, their times are
    /// a second apart, because clients tell marches apart by this time.
    /// </summary>
    public required long StartedAt { get; init; }

    /// <summary>
    /// The time at which the army arrives, the fight ends or, after a draw, the next fight begins. In seconds since
    /// 1970.
    /// </summary>
    public required long EndsAt { get; init; }
}

/// <summary>The attacker or the defender in an alliance's list of battles.</summary>
public sealed record AllianceBattleSide : IMessageValues
{
    /// <summary>The state of the march, the same for both sides.</summary>
    public required SubMarchState State { get; init; }

    /// <summary>
    /// The player who attacks or defends, empty if the place belongs to an alliance or has no holder.
    /// </summary>
    [Wide]
    public required string Player { get; init; }

    [Wide]
    public required string Alliance { get; init; }

    [Wide]
    public required string AllianceShortName { get; init; }

    /// <summary>The player's <see cref="WrittenOffice"/>, empty for none.</summary>
    [Wide]
    public required string Office { get; init; }

    /// <summary>The place of the other side of the battle.</summary>
    public required int OtherX { get; init; }

    public required int OtherY { get; init; }

    /// <summary>The kind of place from which this side marches, or which it defends.</summary>
    public required CityType PlaceKind { get; init; }

    [Wide]
    public required string PlaceName { get; init; }

    /// <summary>The player's portrait, -1 without a player.</summary>
    public required int Portrait { get; init; }
}

/// <summary>The armies that one of the player's armies can fight next.</summary>
public sealed record OpponentList : IMessageValues
{
    public required List<ListedOpponent> Opponents { get; init; }
}

/// <summary>An army that the player can fight next.</summary>
public sealed record ListedOpponent : IMessageValues
{
    /// <summary>The id of the army.</summary>
    public required string Army { get; init; }

    [Wide]
    public required string Player { get; init; }
}

/// <summary>An order that fights another player's army at the same place.</summary>
public sealed record ChallengeArmy : IMessageValues
{
    // The ids of the player's own army and of the other one.
    public required string OwnArmy { get; init; }
    public required string EnemyArmy { get; init; }
}

/// <summary>
/// Whether the player has the list of the alliance's battles open. The server keeps the list up to date while it is.
/// </summary>
public sealed record BattleListSwitch : IMessageValues
{
    public required bool IsOpen { get; init; }

    /// <summary>Whether the server sends the whole list again, and not only what has changed.</summary>
    public required bool NeedsWholeList { get; init; }
}

/// <summary>Whether a war fort is near a place, and what it allows there. This server doesn't send it.</summary>
public sealed record WarFortNearby : IMessageValues
{
    /// <summary>Whether the alliance can attack the place. Otherwise it can defend it.</summary>
    public required bool CanAttack { get; init; }

    public required bool Exists { get; init; }
}
