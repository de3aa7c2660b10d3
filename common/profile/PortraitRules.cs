namespace Common;

/// <summary>Which portraits and portrait frames a player can use.</summary>
public static class PortraitRules
{
    /// <param name="isOwned">Whether the player owns the portrait itself, such as that from their first login.</param>
    /// <param name="hasHadHero">Whether the player has or has had the hero whom the portrait shows.</param>
    public static bool CanUse(PortraitKind kind, bool isOwned, bool hasHadHero) =>
        kind == PortraitKind.ForEverybody || kind == PortraitKind.OfHero && (isOwned || hasHadHero);

    /// <param name="isOwned">Whether the player has bought the frame, or taken it from an item.</param>
    public static bool CanUse(HeadFrameObainType source, bool isOwned) =>
        source == HeadFrameObainType.Unconditional || isOwned;
}
