/*
 * Gives the signatures a program compiles against to configure the engine, drive its frames, read
 * the frame's times and switch scenes. EngineOptions is handed to GameLoop.Boot, and Run or Step
 * then advances the frames.
 */
using System.Numerics;
namespace Engine;

public sealed class EngineOptions
{
    public int Width = 1280, Height = 720; public IGraphics? Graphics; public ISound? Sound;             // null: nothing drawn, nothing heard
    public string DataFolder = "", UserFolder = ""; public bool TouchFromMouse = true; public int RandomSeed;
}
public static class GameLoop
{
    /// <summary>
    /// Booting again closes the running game first, which drops its BeforeDraw listeners, so
    /// subscribe after Boot.
    /// </summary>
    public static void Boot(EngineOptions options) => throw null!; public static void Run() => throw null!; public static void Step(float seconds) => throw null!; public static void Close() => throw null!;
    public static event Action? BeforeDraw { add { } remove { } }                                 // canvas rebuild hangs here
    public static void Post(Action action) => throw null!;                                 // any thread; all run in order in the next frame
}
public static class Time
{
    public static int Frame { get; }
    public static float Now { get; }
    public static float Delta { get; }
    public static float Scale { get; set; }
    public static float RealNow { get; }
    public static float RealDelta { get; }
    /// <summary>
    /// At 0 or below no fixed step runs. With 0.02, a frame of 0.05 seconds runs two and carries
    /// 0.01 over; at most five run per frame.
    /// </summary>
    public static float FixedDelta { get; set; }
    /// <summary>
    /// Run falls back to 60 frames per second when this is 0 or negative.
    /// </summary>
    public static int TargetRate { get; set; }
}
public static class Scenes
{
    public static void Register(string name, Action build) => throw null!;                 // order of registration is the build index
    public static void Load(string name) => throw null!; public static Request LoadAsync(string name) => throw null!; public static Request LoadAsync(int index) => throw null!;
    public static string NameOf(int index) => throw null!; public static void Keep(SceneObject o) => throw null!;
}
