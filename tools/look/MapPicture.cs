using System.Globalization;
using System.Numerics;
using Engine;
using Ordovan.GameLogic.Define;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Define;
using Ordovan.Launch.Utils;
using Ordovan.Launch.Utils.Character;
using Ordovan.Launch.Utils.Character.Data;

namespace Look;

/// <summary>Pictures of the world map, without the game behind it.</summary>
static class MapPicture
{
    const int Frames = 60;

    /// <summary>Saves a picture of a place on the world map.</summary>
    /// <param name="place">Map coordinates, the camera's distance if needed, and after a colon a layout to show over
    /// the map.</param>
    /// <param name="world">The world to show; null for the game's own.</param>
    /// <param name="withEffects">Whether to show examples of the map's effects around the place.</param>
    public static void Draw(
        GameWindow window,
        string place,
        int width,
        int height,
        string file,
        Generation.WorldFolder? world,
        bool withEffects = false
    )
    {
        var (position, layout) = place.Split(':') is [var first, var second] ? (first, second) : (place, "");
        var numbers = position.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        int x = (int)numbers[0];
        int y = (int)numbers[1];
        var map = MapStage.Open(window, width, height, world?.Side ?? TileMap.TILEMAPSIZE, world);
        Stage.LoadTexts();
        MapStage.LookAt(map, x, y);
        if (numbers.Length > 2)
        {
            // Turn on the player's setting for a far view.
            DelegateProxy.Instance.SetGetViewDistanceProxy(() => true);
            map.ViewDistance(numbers[2]);
        }
        if (withEffects)
            ShowEffects(map, x, y);
        if (layout != "")
        {
            Layouts.UseFolder(Path.Combine(Stage.Root, "content/layouts"));
            Layouts.ShowSamples = true;
            Layouts.Build(layout);
        }
        Step(Frames);
        Console.WriteLine($"{Engine.Draw.Calls} draw calls");
        Picture.Save(file);
    }

    /// <summary>Draws the block of the map that contains a tile.</summary>
    public static void DrawBlock(
        GameWindow window,
        string place,
        int width,
        int height,
        string file,
        Generation.WorldFolder? world
    )
    {
        var (x, y) = place.Split(',') is [var right, var down]
            ? (int.Parse(right), int.Parse(down))
            : throw new ArgumentException("block:X,Y");
        var map = MapStage.Open(window, width, height, world?.Side ?? TileMap.TILEMAPSIZE, world);
        MapStage.LookAt(map, x, y);
        Step(Frames);
        File.WriteAllBytes(file, ReginScreenShot.Bake(map.GetRegin(map.GetUIPosByData(x, y))!).ToPng());
        GameLoop.Close();
    }

    static void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            GameLoop.Step(1 / 30f);
    }

    /// <summary>Shows examples of the map's effects around a tile.</summary>
    static void ShowEffects(TileMap map, int x, int y)
    {
        Step(frames: 5);
        var manager = WorldMapManager.Instance;
        Add(new BuildAvoidWarEffect("shield", 600), right: 0, down: 0);
        Add(new BuildOnFireEffect("fire", Vector3.One), right: 3, down: -3);
        Add(new Site(), right: -2, down: 3);
        manager.mMapEffectMgr!.ShowToneEffect(map.GetUIPosByData(x + 2, y + 2), new(x + 2, y + 2));

        March(map, [new(x - 3, y + 4), new(x, y + 3), new(x + 5, y + 1)]);

        void Add(DynamicEffect effect, int right, int down)
        {
            manager.mDynamicEffects!.AddEffect(effect);
            effect.SetLocalPosition(map.GetUIPosByData(x + right, y + down));
        }
    }

    /// <summary>Shows a marching column in the middle of its route.</summary>
    static void March(TileMap map, Vector2[] way)
    {
        const int depth = 50;
        const int figuresInRow = 3;
        const float unit = 170;
        const float spacing = 0.34f;
        var places = Array.ConvertAll(way, at => map.GetUIPosByData((int)at.X, (int)at.Y));
        PathLine
            .Draw(
                Array.ConvertAll(places, map.UIPosToWorldPos),
                ResourceDefine.TexturesPaths + "GreenArrow",
                map.panelRoot,
                "UI",
                0.15f
            )
            .percent = 0.5f;
        var column = TileMap.AddUpright("March", map.GetCustomLayer("March", depth).Transform, unit);
        column.Transform.LocalPosition = places[1];
        if (Assets.Load<SceneObject>(ResourceDefine.ArmyModel + "March_Column") is not { } model)
            return;
        for (var i = 0; i < figuresInRow * figuresInRow; i++)
        {
            var figure = EngineObject.Copy(model, column.Transform);
            var right = i % figuresInRow - 1;
            var down = i / figuresInRow - 1;
            figure.Transform.LocalPosition = new(right * spacing, -down * spacing * 0.6f, 0);
            var controller = new ActorController(figure.Get<MultidireData>());
            controller.Init();
            controller.SetSortingLayerName("High");
            controller.Play(GameDefine.Direction.Right, ActorController.CHARACTER_RUN);
            figure.Get<SpriteRenderer>()!.SortingOrder = i;
        }
        Ordovan.GameLogic.API.Tools.SetLayer(column, "UI");
    }

    /// <summary>A building site that could be for any building. In the game, tables say what is built there.</summary>
    sealed class Site : BuildingSite
    {
        public Site()
            : base("site", 5) => Show("Effect_AllianceBuild");
    }
}
