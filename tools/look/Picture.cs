using Engine;

namespace Look;

/// <summary>Pictures of layouts, without the game behind them.</summary>
static class Picture
{
    /// <summary>Frames after which colours and lists no longer change.</summary>
    const int Frames = 10;

    public static void Draw(GameWindow window, string layout, int width, int height, string file)
    {
        Stage.Open(window, width: width, height: height);
        Stage.LoadTexts();
        Layouts.UseFolder(Path.Combine(Stage.Root, "content/layouts"));
        Layouts.ShowSamples = true;
        foreach (var name in layout.Split('+'))
        {
            // Cells and icons have no canvas of their own, so build them again on a new one.
            if (Layouts.Build(name) is not { } shown || shown.Get<Canvas>() is not null)
                continue;
            EngineObject.DestroyNow(shown);
            Layouts.Build(name, new SceneObject("Canvas").Add<Canvas>().Transform);
        }
        for (var i = 0; i < Frames; i++)
            GameLoop.Step(1 / 60f);
        Save(file);
    }

    public static void Save(string file)
    {
        File.WriteAllBytes(file, Engine.Draw.Screenshot().ToPng());
        GameLoop.Close();
    }
}
