using Engine;
namespace Look;

static class Picture
{
    /// <summary>Tints and lists settle within these.</summary>
    const int Frames = 10;

    public static void Draw(GameWindow window, string layout, int width, int height, string file)
    {
        GameLoop.Boot(new EngineOptions { Graphics = window.Graphics, DataFolder = DataFolder, Width = width, Height = height });
        Assets.Use(new FolderSource(DataFolder));
        Layouts.Use(Path.Combine(Root, "content/layouts"));
        Layouts.ShowSamples = true;
        foreach (var name in layout.Split('+'))
        {
            // A cell or an icon lives on somebody else's canvas.
            if (Layouts.Build(name) is not { } shown || shown.Get<Canvas>() is not null) continue;
            EngineObject.DestroyNow(shown);
            Layouts.Build(name, new SceneObject("Canvas").Add<Canvas>().Transform);
        }
        for (var i = 0; i < Frames; i++) GameLoop.Step(1 / 60f);
        Save(file);
    }

    public static void Save(string file)
    {
        File.WriteAllBytes(file, Engine.Draw.Screen().ToPng());
        GameLoop.Close();
    }

    public static string DataFolder => Path.Combine(Root, "artifacts/data");

    public static string Root
    {
        get
        {
            var root = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(root.FullName, "Ordovan.slnx"))) root = root.Parent!;
            return root.FullName;
        }
    }
}
