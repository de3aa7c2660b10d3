namespace Engine;

public sealed class EngineOptions
{
    public int Width = 1280, Height = 720;
    /// <summary>Null: nothing is drawn.</summary>
    public IGraphics? Graphics;
    /// <summary>Null: nothing is heard.</summary>
    public ISound? Sound;
    /// <summary>Frames are drawn only for <see cref="Draw.Screen"/>: for tests, which look at few of them.</summary>
    public bool DrawsWhenAsked;
    /// <summary>Bytes that pictures may take on the graphics card before those leave it that nobody sees.</summary>
    public long PictureRoom = 200 << 20;
    public string DataFolder = "", UserFolder = "";
    public bool TouchFromMouse = true;
    /// <summary>0: another one at each start.</summary>
    public int RandomSeed;
}
