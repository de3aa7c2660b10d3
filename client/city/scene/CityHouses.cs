using System.Globalization;

namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The surroundings of the player's buildings: houses, gardens and the city wall. Each level of the castle adds more of
/// them, and they look as rich as it does. They can't be clicked.
/// </summary>
public sealed class CityHouses
{
    const string Places = "scenes/CityHouses";

    /// <summary>The level of the castle from which the village is a town.</summary>
    const int Town = 4;

    /// <summary>The level of the castle from which the town is a city of stone.</summary>
    const int City = 8;

    readonly Dictionary<string, Sprite> pictures = [];
    SceneObject? root;

    /// <summary>The level of the castle for which the houses were created, or 0 while there are none.</summary>
    public int Castle { get; private set; }

    /// <summary>Returns 1 for a village, 2 for a town and 3 for a city.</summary>
    public static int AgeOf(int castle)
    {
        if (castle >= City)
            return 3;
        return castle >= Town ? 2 : 1;
    }

    /// <summary>Creates the houses for a level of the castle, a few at a time. See <see cref="Portions"/>.</summary>
    public IEnumerable<bool> Show(bool mainCity, int castle)
    {
        if (Castle == castle)
            yield break;
        Clear();
        Castle = castle;
        var street = root = new SceneObject("Houses") { Layer = Layers.Of(MainCityScene.Layer) };
        foreach (var sprite in Assets.Sprites(ResourceDefine.BuildModelPath.TrimEnd('/')))
            pictures[sprite.Name] = sprite;
        yield return true;
        var places = Helper.Asset.LoadAsset<TextAsset>(BuildingKinds.Table(Places, !mainCity))?.Text ?? "";
        foreach (var line in places.Split('\n', StringSplitOptions.RemoveEmptyEntries))
            if (
                line[0] != '#'
                && line.Split(' ') is [var from, var name, .. var spots]
                && int.Parse(from, CultureInfo.InvariantCulture) <= castle
                && (pictures.GetValueOrDefault(name + AgeOf(castle)) ?? pictures.GetValueOrDefault(name)) is { } picture
            )
            {
                foreach (var spot in spots)
                    Build(picture, spot.Split(','));
                yield return true;
                // Stop here if the houses for another level are already being created.
                if (root != street)
                    yield break;
            }
    }

    void Build(Sprite picture, string[] place)
    {
        var house = new SceneObject(picture.Name, root!.Transform) { Layer = root.Layer };
        house.Transform.LocalPosition = new(
            float.Parse(place[0], CultureInfo.InvariantCulture),
            float.Parse(place[1], CultureInfo.InvariantCulture),
            0
        );
        var sprite = house.Add<SpriteRenderer>();
        sprite.Sprite = picture;
        sprite.SortingLayer = CityDepth.Layer;
        sprite.SortingOrder = CityDepth.Of(house.Transform.LocalPosition.Y);
    }

    public void Clear()
    {
        EngineObject.Destroy(root);
        root = null;
        Castle = 0;
    }
}

/// <summary>
/// The drawing order in the city. Whatever is lower in the picture covers what is behind it, whether people, houses or
/// the player's buildings.
/// </summary>
static class CityDepth
{
    public const string Layer = "Normal";
    const float OrderOfUnit = 100;

    /// <param name="ground">The height of the object's foot, not of the middle of its picture.</param>
    public static int Of(float ground) => (int)(-ground * OrderOfUnit);
}
