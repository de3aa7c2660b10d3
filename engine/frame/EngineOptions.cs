namespace Engine;

/// <summary>The settings with which a program starts the engine.</summary>
public sealed class EngineOptions
{
    public int Width = 1280;
    public int Height = 720;

    /// <summary>The functions that draw the frames, or null to draw nothing.</summary>
    public IGraphics? Graphics;

    /// <summary>The sound player, or null for silence.</summary>
    public ISound? Sound;

    /// <summary>
    /// Whether frames are drawn only for <see cref="Draw.Screenshot"/>. Tests set this, because they look at few
    /// frames.
    /// </summary>
    public bool DrawsWhenAsked;

    /// <summary>
    /// The memory, in bytes, that pictures can take on the graphics card before unused ones are removed.
    /// </summary>
    public long MaxPictureBytes = 200 << 20;

    public string DataFolder = "";
    public string UserFolder = "";
    public bool TouchFromMouse = true;

    /// <summary>The seed of <see cref="GameLoop.Random"/>. 0 for a different one at each start.</summary>
    public int RandomSeed;
}
