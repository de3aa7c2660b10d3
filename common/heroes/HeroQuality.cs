namespace Common;

/// <summary>
/// The qualities of heroes. Other cards can also have lower ones. Players see a quality as a colour, and as the number
/// of stars on the card.
/// </summary>
public static class HeroQuality
{
    public const int Fair = 3;
    public const int Good = 4;
    public const int Great = 5;
    public const int Best = 6;
}
