using Engine;
namespace Look;

static class Picture
{
    /// <summary>Tints and lists settle within these.</summary>
    const int Frames = 10;

    public static void Draw(GameWindow window, string layout, int width, int height, string file)
    {
        var data = Path.Combine(AppContext.BaseDirectory, "../../../../../artifacts/data");
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics, DataFolder = data, Width = width, Height = height });
        Assets.Use(new FolderSource(data));
        Layouts.Use(Path.Combine(data, "layouts"));
        Layouts.ShowSamples = true;
        var root = Layouts.Build(layout);
        byte[]? picture = null;
        for (var i = 0; i < Frames; i++) GameLoop.Step(1 / 60f);
        root.Get<Canvas>()!.Run(Keep());
        GameLoop.Step(1 / 60f);
        File.WriteAllBytes(file, picture!);
        GameLoop.Close();

        IEnumerator<Wait?> Keep()
        {
            yield return Wait.FrameEnd;
            picture = Engine.Draw.Screen().ToPng();
        }
    }
}
