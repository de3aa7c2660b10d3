namespace Ordovan.GameLogic.Manager;

/// <summary>The configuration of heroes and cards, combined with what the player has of them.</summary>
public sealed partial class HeroManager
{
    public static HeroManager Instance { get; } = new();
}
