using Engine;
namespace Look;

static class Picture
{
    /// <summary>Tints and lists settle within these.</summary>
    const int Frames = 10;

    public static void Draw(GameWindow window, string layout, int width, int height, string file)
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Ordovan.slnx"))) root = root.Parent!;
        var data = Path.Combine(root.FullName, "artifacts/data");

        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics, DataFolder = data, Width = width, Height = height });
        Assets.Use(new FolderSource(data));
        Layouts.Use(Path.Combine(root.FullName, "content/layouts"));
        Layouts.ShowSamples = true;
        Layouts.Build(layout);
        for (var i = 0; i < Frames; i++) GameLoop.Step(1 / 60f);
        File.WriteAllBytes(file, Engine.Draw.Screen().ToPng());
        GameLoop.Close();
    }
}
