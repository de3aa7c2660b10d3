namespace Common;

/// <summary>
/// The three best qualities of heroes and cards. Players see a quality as a colour, and as the number of stars on the
/// card.
/// </summary>
public static class HeroQuality
{
    public const int Good = 4;
    public const int Great = 5;
    public const int Best = 6;
}
