namespace Common;

/// <summary>
/// The text that describes a battle in the player's tables of reports. Its fields are separated by "|": first those of
/// the attacker, then those of the defender, then those of the battle.
/// </summary>
public static class BattleReportText
{
    public const char Separator = '|';

    /// <summary>The number of fields of each side, and so the position of the defender's first one.</summary>
    public const int SideFields = 11;

    /// <summary>The number of all fields.</summary>
    public const int Fields = 35;

    /// <summary>Returns the values of all fields of an enum in its order, in which the text contains them.</summary>
    public static IEnumerable<object> InOrder<TField>(IReadOnlyDictionary<TField, object> values)
        where TField : struct, Enum => Enum.GetValues<TField>().Select(field => values[field]);
}

/// <summary>The positions of the fields of a side in <see cref="BattleReportText"/>.</summary>
public enum ReportSideField
{
    Formation,
    Name,
    Alliance,

    /// <summary>The card of the hero whom the report shows for the army. This is its leader, if they fought.</summary>
    Leader,

    /// <summary>The character of the hero whom the report shows. All cards of the same person share it.</summary>
    LeaderSuit,
    LeaderLevel,

    LeaderQuality,

    /// <summary>
    /// The number of stars that the leader has gained through star cards. 0 for heroes of the game's own armies.
    /// </summary>
    LeaderStars,

    /// <summary>The number of soldiers at the end of the battle.</summary>
    SoldiersAfter,

    /// <summary>The number of soldiers at the beginning of the battle.</summary>
    SoldiersBefore,

    /// <summary>The kind and level of the leader's soldiers.</summary>
    SoldierType,
}

/// <summary>The positions of the fields of the battle in <see cref="BattleReportText"/>.</summary>
public enum ReportBattleField
{
    /// <summary>The damage to the wall or the building that was attacked.</summary>
    WallDamage = 2 * BattleReportText.SideFields,

    /// <summary>The kind of the place that was attacked, as a <see cref="CityType"/>.</summary>
    PlaceType,
    PlaceLevel,
    PlaceName,
    Terrain,
    BattleType,

    /// <summary>The seed with which the battle can be computed again.</summary>
    RandomSeed,
    BattleId,

    /// <summary>The length of one step of the battle's computation, in milliseconds.</summary>
    StepMilliseconds,
    AdditionalInfo,
    PreparingPlayer,

    /// <summary>
    /// In the attacker's report, 1 if the defenders were guards who fight for no player. In the defender's report, 1 if
    /// only guards or allies fought for the defender. Otherwise 0.
    /// </summary>
    IsNpc,

    /// <summary>The battlefield, as a type of the table BattleTerrainType.</summary>
    Battlefield,
}
