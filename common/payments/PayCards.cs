namespace Common;

/// <summary>What cards that a player bought bring him, as long as they hold.</summary>
public static class PayCards
{
    /// <summary>What his heroes found and learned while he was away comes so many times.</summary>
    public static int Gains(int cards) => 1 + cards;
}
