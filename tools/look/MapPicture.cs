using System.Globalization;
using Engine;
using Ordovan.GameLogic.Scene.World;
using Ordovan.Launch.Utils;
using System.Numerics;
namespace Look;

static class MapPicture
{
    const int Frames = 60;

    /// <param name="place">A data coordinate, the camera's distance if it matters, and after a colon a layout to show over the map.</param>
    /// <param name="effects">Shows each effect of the map round the place.</param>
    public static void Draw(GameWindow window, string place, int width, int height, string file, bool effects = false)
    {
        var (layout, at) = (place.Split(':') is [_, var over] ? over : "", place.Split(':')[0]);
        var numbers = at.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        var map = MapStage.Open(Picture.DataFolder, window, width, height);
        MapStage.LookAt(map, (int)numbers[0], (int)numbers[1]);
        if (numbers.Length > 2)
        {
            // The player's setting for a far view.
            DelegateProxy.Instance.SetGetViewDistanceProxy(() => true);
            map.ViewDistance(numbers[2]);
        }
        if (effects) ShowEffects(map, (int)numbers[0], (int)numbers[1]);
        if (layout != "")
        {
            Layouts.Use(Path.Combine(Picture.Root, "content/layouts"));
            Layouts.ShowSamples = true;
            Layouts.Build(layout);
        }
        for (var i = 0; i < Frames; i++) GameLoop.Step(1 / 30f);
        Console.WriteLine($"{Engine.Draw.Calls} draw calls");
        Picture.Save(file);
    }

    static void ShowEffects(TileMap map, int x, int y)
    {
        for (var i = 0; i < 5; i++) GameLoop.Step(1 / 30f);
        var manager = WorldMapManager.Instance;
        Add(new BuildAvoidWarEffect("shield", 600), 0, 0);
        Add(new BuildOnFireEffect("fire", Vector3.One), 3, -3);
        Add(new Site(), -2, 3);
        manager.mMapEffectMgr!.ShowToneEffect(map.GetUIPosByData(x + 2, y + 2), new(x + 2, y + 2));

        void Add(DynamicEffect effect, int right, int down)
        {
            manager.mDynamicEffects!.AddEffect(effect);
            effect.SetLocalPosition(map.GetUIPosByData(x + right, y + down));
        }
    }

    /// <summary>Any building's: what is built there comes from tables.</summary>
    sealed class Site : BuildingSite
    {
        public Site() : base("site", 5) => Show("Effect_AllianceBuild");
    }
}
