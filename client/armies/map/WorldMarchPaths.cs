namespace Ordovan.GameLogic.Scene.World;

/// <summary>
/// The component that moves a march, and marks its object as a march for taps on the map. The parent object's name
/// consists of the army's UID, "-" and a suffix.
/// </summary>
public sealed class WorldMarchPaths : Component
{
    public MarchObject? March { get; set; }

    /// <summary>The number of frames from one movement to the next.</summary>
    public int FramesPerStep { get; set; } = 1;

    /// <summary>
    /// The frame counter. It starts with a different value for each march, so that they don't all move in the same
    /// frame.
    /// </summary>
    public int Frame { get; set; }

    protected override void WhenFrame()
    {
        if (++Frame % FramesPerStep == 0)
            March?.Move();
    }
}
