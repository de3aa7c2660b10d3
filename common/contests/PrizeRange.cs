namespace Common;

/// <summary>The exploit or wall damage for which a fighter gets a prize after a war. Both ends are included.</summary>
public readonly record struct PrizeRange(int Min, int Max)
{
    /// <summary>Reads a range such as "100-299". A single number has no upper end.</summary>
    public static PrizeRange Read(string text) =>
        text.Split('-') switch
        {
            [""] => default,
            [var min] => new(Numbers.Read(min), int.MaxValue),
            [var min, var max] => new(Numbers.Read(min), Numbers.Read(max)),
            _ => default,
        };

    public bool Contains(int points) => points >= Min && points <= Max;
}
