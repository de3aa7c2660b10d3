namespace Ordovan.GameLogic.Manager;

/// <summary>
/// All heroes and cards that exist: their names, descriptions and values, and which cards belong together. The player's
/// own heroes are in <see cref="GeneralInfoService"/>, and what the player can improve in <see cref="HeroUpgrades"/>.
/// </summary>
public sealed partial class HeroManager
{
    public static HeroManager Instance { get; } = new();
}
