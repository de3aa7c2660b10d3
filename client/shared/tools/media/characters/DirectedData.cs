namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>A figure with its own images for each direction.</summary>
public abstract class DirectedData : CharacterData
{
    [Saved]
    public DirectionAnimations[] directions { get; set; } = [];

    public CharacterAnimation? GetAnimation(string name, GameDefine.Direction direction)
    {
        foreach (var drawnDirection in directions)
            if (drawnDirection.direction == direction)
                return Find(drawnDirection.Animations, name);
        return null;
    }

    public void RandomIndex()
    {
        foreach (var drawnDirection in directions)
            drawnDirection.RandomIndex();
    }
}

/// <summary>A figure with its own images for each direction, but without sounds.</summary>
public sealed class SingleDireData : DirectedData;

/// <summary>Not in use: a figure with images for five directions.</summary>
public sealed class FiveDireData : DirectedData;

/// <summary>A figure with its own images for each direction, whose animations can have sounds.</summary>
public class MultidireData : DirectedData
{
    [Saved]
    public AnimationSound[] sounds { get; set; } = [];

    public AnimationSound? GetSound(string animation)
    {
        foreach (var sound in sounds)
            if (sound.AnimationName == animation)
                return sound;
        return null;
    }
}

/// <summary>Not in use: a figure with images for 16 directions.</summary>
public sealed class SixteenDirData : MultidireData;
