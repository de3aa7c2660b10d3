namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>A figure with the same images for all directions.</summary>
public sealed class NonoDirData : CharacterData
{
    [Saved]
    public CharacterAnimation[] Animations { get; set; } = [];

    public CharacterAnimation? GetAnimation(string name) => Find(Animations, name);
}
