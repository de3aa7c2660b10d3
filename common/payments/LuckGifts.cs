namespace Common;

/// <summary>Gifts for a whole alliance, which come with great packs that its members buy.</summary>
public static class LuckGifts
{
    /// <summary>
    /// Returns how many members of the alliance get a share of the gift that comes with a pack, or 0 if there is none.
    /// This depends on the price in shop_item_full.xml. Clients to which the platform's store has sent another text,
    /// such as "$198", don't mention the gift.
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
