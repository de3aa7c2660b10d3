namespace Ordovan.Launch.Utils.Character;

/// <summary>
/// The settings of a 3D figure: whether it starts its animation automatically, and how quickly it turns.
/// </summary>
public sealed class CharacterData3D : Component
{
    /// <summary>Whether the figure starts its animation by itself.</summary>
    [Saved]
    public bool autoPlay { get; set; } = true;

    /// <summary>The share of the remaining angle that the figure turns in each frame.</summary>
    [Saved]
    public float DireRate { get; set; } = 0.1f;
}
