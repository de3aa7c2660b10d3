using System.Globalization;

namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The surroundings of the player's buildings: houses, trees and the city wall. When the castle gets a new level, there
/// are more of them, and at some levels they also look richer. They can't be clicked.
/// </summary>
public sealed class CityHouses
{
    /// <summary>
    /// The list of houses. Each line contains the level of the castle from which the houses are shown, their picture,
    /// and the position of each house.
    /// </summary>
    const string HouseList = "scenes/CityHouses";

    /// <summary>The level of the castle from which the village is a town.</summary>
    const int TownLevel = 4;

    /// <summary>The level of the castle from which the town is a city of stone.</summary>
    const int CityLevel = 8;

    readonly Dictionary<string, Sprite> pictures = [];
    SceneObject? root;

    /// <summary>The level of the castle for which the houses were created, or 0 while there are none.</summary>
    public int Castle { get; private set; }

    /// <summary>Returns 1 for a village, 2 for a town and 3 for a city.</summary>
    public static int AgeOf(int castle)
    {
        if (castle >= CityLevel)
            return 3;
        return castle >= TownLevel ? 2 : 1;
    }

    /// <summary>Creates the houses for a level of the castle, a few at a time. See <see cref="Portions"/>.</summary>
    public IEnumerable<bool> Show(bool mainCity, int castle)
    {
        if (Castle == castle)
            yield break;
        Clear();
        Castle = castle;
        var houses = new SceneObject("Houses") { Layer = Layers.Of(MainCityScene.Layer) };
        root = houses;
        foreach (var sprite in Assets.Sprites(ResourceDefine.BuildModelPath.TrimEnd('/')))
            pictures[sprite.Name] = sprite;
        yield return true;
        var lines = Helper.Asset.LoadAsset<TextAsset>(BuildingKinds.Table(HouseList, !mainCity))?.Text ?? "";
        foreach (var line in lines.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line[0] == '#' || line.Split(' ') is not [var minLevel, var name, .. var positions])
                continue;
            if (int.Parse(minLevel, CultureInfo.InvariantCulture) > castle)
                continue;
            // Some pictures are the same in all ages.
            var picture = pictures.GetValueOrDefault(name + AgeOf(castle)) ?? pictures.GetValueOrDefault(name);
            if (picture is null)
                continue;
            foreach (var position in positions)
                CreateHouse(picture, position.Split(','));
            yield return true;
            // Stop here if the houses for another level are already being created.
            if (root != houses)
                yield break;
        }
    }

    void CreateHouse(Sprite picture, string[] position)
    {
        var house = new SceneObject(picture.Name, root!.Transform) { Layer = root.Layer };
        house.Transform.LocalPosition = new(
            float.Parse(position[0], CultureInfo.InvariantCulture),
            float.Parse(position[1], CultureInfo.InvariantCulture),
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
