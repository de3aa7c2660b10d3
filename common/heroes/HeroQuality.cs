namespace Common;

/// <summary>The two best qualities of heroes and cards. Players see a quality as a colour.</summary>
public static class HeroQuality
{
    public const int Great = 5;
    public const int Best = 6;
}
