namespace Common;

/// <summary>
/// What holds a hero, as the key of the text that tells it; null when nothing does. Whoever takes a hero for something asks here, and
/// windows show the answer. Lessons hold nobody, as they are over at once; the arena borrows armies as they stand.
/// </summary>
public static class HeroHolds
{
    const int InTeam = 1, InOffice = 2, AtWork = 1, Home = 0;

    /// <summary>Only who is free can join an army, take an office, learn a profession or leave for good.</summary>
    /// <param name="army">What his army does; null without one.</param>
    /// <param name="state">Of the hero, and of his work in the city.</param>
    public static string? Of(int? army, int state, int work) =>
        army is { } moves ? Away(moves) ?? "UIFormation3"
        : state == InTeam ? "UIFormation3"
        : state == InOffice ? work == AtWork ? "GeneralSumStatus3" : "GeneralSumStatus2"
        : null;

    /// <summary>An army that is away keeps its soldiers and its formation, whatever its heroes learn at home.</summary>
    public static string? Away(int army) => army == Home ? null : $"ArmyDynamicStatus{army}";
}
