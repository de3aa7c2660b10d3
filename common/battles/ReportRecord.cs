namespace Common;

/// <summary>
/// The kinds of records in a battle report, besides the fight itself. A record is written as "#", this number and its
/// values, separated by commas. A side is a <see cref="ShowAttack"/>. The position of a team is 0 to 4 for the attacker
/// and 5 to 9 for the defender.
/// </summary>
public enum ReportRecord
{
    /// <summary>A hero's team: the hero and their soldiers. Values: <see cref="ReportTeamField"/>.</summary>
    Team = 2,

    /// <summary>
    /// The experience that a hero has gained. Values: the team's position, the experience, the hero's level.
    /// </summary>
    HeroExperience = 26,

    /// <summary>The exploit that one side has won. Values: side, exploit.</summary>
    Exploit = 28,

    /// <summary>The prestige that the winner has gained. Values: that of the player, that of the alliance.</summary>
    Experience = 29,

    /// <summary>
    /// The goods that the winner has found at the place. Values: the kind, the id and the amount of each, separated by
    /// colons.
    /// </summary>
    Drops = 30,

    /// <summary>How far the hero's level is above the enemy's, which reduces the experience. Not written yet.</summary>
    LevelInterval = 31,

    /// <summary>
    /// An attribute that a master has taught one of the winner's heroes. Values: the hero, the increase, the text key
    /// of the attribute.
    /// </summary>
    HeroProperty = 32,

    /// <summary>
    /// The soldiers that both sides have lost to the terrain. Values: the attacker's losses, the defender's losses, the
    /// ground, the climate.
    /// </summary>
    PreLose = 33,

    /// <summary>The buffs of one side. Values: side, then the buffs.</summary>
    Buffs = 34,

    /// <summary>
    /// The talents from books that help the heroes of one side in battles. Values: side, then in turn a hero and a
    /// talent.
    /// </summary>
    FreeTalents = 35,

    /// <summary>The exploit of both sides counts for the war between their alliances. No values.</summary>
    ExploitOfWar = 36,

    /// <summary>
    /// The war flags of both sides. Values: the kind and the level of the attacker's flag, then those of the
    /// defender's.
    /// </summary>
    Flags = 37,

    /// <summary>
    /// A further sentence for the report. Value: a text key, "^" and the values for its placeholders.
    /// </summary>
    Line = 38,
}

/// <summary>The positions of the fields in a record of the kind <see cref="ReportRecord.Team"/>.</summary>
public enum ReportTeamField
{
    /// <summary>Always <see cref="ReportRecord.Team"/>.</summary>
    Kind,

    /// <summary>The team's position: 0 to 4 for the attacker, 5 to 9 for the defender.</summary>
    Position,
    Hero,

    Quality,

    /// <summary>The number of stars that the hero has gained through star cards.</summary>
    Stars,
    Level,

    /// <summary>The number of soldiers before the battle.</summary>
    Soldiers,

    /// <summary>The kind and level of the soldiers.</summary>
    SoldierType,

    /// <summary>The hero's place in the formation.</summary>
    Place,
}
