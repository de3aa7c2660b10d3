namespace Ordovan.Launch.Utils.Character.Data;

/// <summary>A sound that belongs to one frame of an animation.</summary>
public sealed record AnimationSound(string AnimationName, string SoundId, int Index);
