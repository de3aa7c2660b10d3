namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The painted ground of a city. It consists of the pieces that are listed in the scene's table, and takes them from
/// the city's pool.
/// </summary>
public sealed class CityBackground
{
    readonly DictionaryEx<string, SceneObject> MainCitySceneConfigDic = [];
    SceneObject? root;

    /// <summary>The kind of city and the age whose ground is shown.</summary>
    (bool IsMainCity, int Age) current;

    /// <summary>
    /// Returns the pictures that a city needs first: its ground, and the atlases of buildings and people.
    /// </summary>
    /// <param name="age">The result of <see cref="CityHouses.AgeOf"/>. At first the ground has meadows and lanes, later
    /// more and more paved streets.</param>
    public static IEnumerable<string> ListPictures(bool mainCity, int age) =>
        [
            .. ListPieces(mainCity).Select(piece => GetPicturePath(piece, age)),
            ResourceDefine.BuildModelPath.TrimEnd('/'),
            ResourceDefine.SceneNpcModel.TrimEnd('/'),
        ];

    static CityconfigInfo[] ListPieces(bool mainCity) =>
        API.Serial.GetCityStyleSerializer<MainCitySceneConfigSerializer>()?.GetMainCitySceneConfigInfo(mainCity)?.Arrays
        ?? [];

    /// <summary>
    /// Returns the path of a piece's picture. The age is inserted before the piece's number at the end.
    /// </summary>
    static string GetPicturePath(CityconfigInfo piece, int age) =>
        piece.Path.Insert(piece.Path.Length - 1, age.ToString());

    public void Load(bool mainCity, int age)
    {
        if (root is not null && current == (mainCity, age))
            return;
        Unload();
        current = (mainCity, age);
        root = new SceneObject("BackGroundRoot") { Layer = Layers.Of(MainCityScene.Layer) };
        foreach (var piece in ListPieces(mainCity))
        {
            var path = GetPicturePath(piece, age);
            if (MainCitySceneConfigDic.ContainsKey(path) || CityModels.Take(path) is not { } item)
                continue;
            MainCitySceneConfigDic.Add(path, item);
            Place(item, piece.Position);
        }
    }

    public void Unload()
    {
        foreach (var (path, item) in MainCitySceneConfigDic)
            if (item.Alive)
                API.CityPool.PushItem(path, item);
        MainCitySceneConfigDic.Clear();
        EngineObject.Destroy(root);
        root = null;
    }

    void Place(SceneObject item, Vector3 position)
    {
        item.Transform.SetParent(root!.Transform, keepWorld: false);
        item.Transform.Position = position;
        item.Transform.Rotation = Quaternion.Identity;
        item.Transform.LocalScale = Vector3.One;
        item.Layer = Layers.Of(MainCityScene.Layer);
        if (item.Get<SpriteRenderer>() is { } picture)
            picture.SortingLayer = "Lowest";
        item.SetActive(true);
    }
}
