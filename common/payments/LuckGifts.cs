namespace Common;

/// <summary>Great packs bring something for the whole alliance of whoever buys them.</summary>
public static class LuckGifts
{
    /// <summary>For so many members, by the price that the shop shows; 0 where nothing comes along.</summary>
    public static int Portions(string? shownPrice) => shownPrice switch
    {
        "198" => 10,
        "328" => 20,
        "648" => 40,
        _ => 0,
    };
}
