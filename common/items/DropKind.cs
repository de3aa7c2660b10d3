namespace Common;

/// <summary>
/// Kinds of things in rewards and treasures, with the numbers of the table "ItemGroupConf" and of the message about
/// rewards.
/// </summary>
public enum DropKind
{
    Resource = 0,
    Money = 1,
    Hero = 2,
    Reserves = 3,

    /// <summary>Stamina for the heroes of the army that opened a treasure.</summary>
    Stamina = 5,

    /// <summary>Experience for the heroes of the army that opened a treasure.</summary>
    HeroExp = 6,
    Item = 7,

    /// <summary>A buff, by its id. The count is its duration in hours.</summary>
    Buff = 8,
}

public static class DropKindExtensions
{
    /// <summary>Returns whether this goes to the heroes of the army that opened a treasure.</summary>
    public static bool IsForHeroes(this DropKind kind) => kind is DropKind.Stamina or DropKind.HeroExp;
}
