namespace Common;

/// <summary>Gifts for a whole alliance, which come with great packs that its members buy.</summary>
public static class LuckGifts
{
    /// <summary>
    /// Returns how many members of the alliance get a share of the gift that comes with a pack. Packs with a gift are
    /// recognised by the price in shop_item_full.xml. For others, this is 0. The shop's window marks these packs only as
    /// long as the platform's store hasn't sent it another price, such as "$198".
    /// </summary>
    public static int Portions(string? shownPrice) =>
        shownPrice switch
        {
            "198" => 10,
            "328" => 20,
            "648" => 40,
            _ => 0,
        };
}
