using Engine;

// Draws windows from their layout files, with sample texts and cells, through the real engine but without a screen.
if (args.Length < 2)
{
    Console.Error.WriteLine("usage: look OUT-FOLDER LAYOUT ... [size=1280x720]");
    return 2;
}
var folder = new DirectoryInfo(AppContext.BaseDirectory);
while (!File.Exists(Path.Combine(folder.FullName, "Ordovan.slnx"))) folder = folder.Parent!;
var root = folder.FullName;
var size = args.LastOrDefault(a => a.StartsWith("size="))?[5..].Split('x').Select(int.Parse).ToArray() ?? [1280, 720];

using var window = new GameWindow("Look", size[0], size[1], offScreen: true);
foreach (var name in args.Skip(1).Where(a => !a.StartsWith("size=")))
{
    GameLoop.Boot(new EngineOptions { Width = size[0], Height = size[1], Graphics = window.Graphics, DataFolder = Path.Combine(root, "artifacts/data") });
    Assets.Use(new FolderSource(Path.Combine(root, "artifacts/data")));
    Layouts.Use(Path.Combine(root, "content/layouts"));
    Layouts.ShowSamples = true;
    var camera = new SceneObject("Camera").Add<Camera>();
    camera.Orthographic = true;
    camera.Background = new(.05f, .06f, .09f);
    var panel = Layouts.Build(name);
    for (var i = 0; i < 4; i++) GameLoop.Step(1 / 30f);
    var file = Path.Combine(args[0], name + ".png");
    File.WriteAllBytes(file, Draw.Screen().ToPng());
    Console.WriteLine(file);
    GameLoop.Close();
}
return 0;
