namespace Common;

/// <summary>The two best colours of heroes.</summary>
public static class HeroGrades
{
    // The second best colour and the best one.
    public const int Great = 5;
    public const int Best = 6;
}
