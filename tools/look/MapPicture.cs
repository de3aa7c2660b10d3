using System.Globalization;
using Engine;
using Ordovan.Launch.Utils;
namespace Look;

static class MapPicture
{
    const int Frames = 60;

    /// <param name="place">A data coordinate, and the camera's distance if it matters.</param>
    public static void Draw(GameWindow window, string place, int width, int height, string file)
    {
        var numbers = place.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        var map = MapStage.Open(Picture.DataFolder, window, width, height);
        MapStage.LookAt(map, (int)numbers[0], (int)numbers[1]);
        if (numbers.Length > 2)
        {
            // The player's setting for a far view.
            DelegateProxy.Instance.SetGetViewDistanceProxy(() => true);
            map.ViewDistance(numbers[2]);
        }
        for (var i = 0; i < Frames; i++) GameLoop.Step(1 / 30f);
        Console.WriteLine($"{Engine.Draw.Calls} draw calls");
        Picture.Save(file);
    }
}
