namespace Common;

/// <summary>Rules for catapults, which an alliance uses against the cities of its enemy.</summary>
public static class Catapults
{
    /// <summary>The distance in tiles that a catapult can shoot.</summary>
    public const int Range = 150;

    /// <summary>The price of a shot, in the currency "alliance orders".</summary>
    public const int Price = 1;
}
