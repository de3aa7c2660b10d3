using Engine;
using Ordovan.Core;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Manager;

namespace Look;

/// <summary>
/// The client's helpers, managers and content, without the rest of the game. Tools that show or measure a single part
/// start with this.
/// </summary>
static class Stage
{
    public static Ordovan.Launch.Language.LanguageType Language = Ordovan.Launch.Language.defaultLanguage;

    /// <summary>Starts the engine, and the client's helpers and managers.</summary>
    /// <param name="window">The window to draw in; null if nothing is to be drawn.</param>
    /// <param name="scene">Name of the scene to open. <paramref name="prepare"/> has to register it.</param>
    /// <param name="prepare">Runs before the scene opens.</param>
    public static void Open(
        GameWindow? window = null,
        string? scene = null,
        int width = 1280,
        int height = 720,
        Action? prepare = null
    )
    {
        StaticState.Reset();
        Ordovan.Launch.Language.LanguageVersion = Language;
        GameLoop.Boot(
            new()
            {
                Graphics = window?.Graphics,
                DataFolder = DataFolder,
                Width = width,
                Height = height,
            }
        );
        Assets.AddSource(new FolderSource(DataFolder));
        ResourceDefine.InitAllPath();
        Helper.Create();
        API.Create();
        prepare?.Invoke();
        if (scene != null)
            Scenes.Load(scene);
        Step();
    }

    public static void Step() => GameLoop.Step(1 / 60f);

    /// <summary>Loads the texts in <see cref="Language"/>. From then on, layouts show them.</summary>
    public static void LoadTexts()
    {
        var done = false;
        var loader = new ConfigLoader();
        API.Text.Init(loader);
        loader.StartLoader(() => done = true);
        while (!done)
            Step();
        Layouts.TextOf = API.Text.GetUIString;
    }

    public static string Root
    {
        get
        {
            var root = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(root.FullName, "Ordovan.slnx")))
                root = root.Parent!;
            return root.FullName;
        }
    }

    public static string DataFolder => Path.Combine(Root, "artifacts/data");
}
