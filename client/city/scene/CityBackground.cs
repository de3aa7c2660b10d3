namespace Ordovan.Logic.InnerCity;

/// <summary>The painted ground: pieces that the scene's table names, lent by the city's pool.</summary>
public sealed class CityBackground
{
    readonly DictionaryEx<string, SceneObject> MainCitySceneConfigDic = [];
    SceneObject? root;

    /// <summary>What a city shows at once: its ground, and the sheet of all buildings.</summary>
    public static IEnumerable<string> Pictures(bool mainCity) =>
        [.. PiecesOf(mainCity).Select(piece => piece.Path), ResourceDefine.BuildModelPath.TrimEnd('/'), ResourceDefine.SceneNpcModel.TrimEnd('/')];

    static CityconfigInfo[] PiecesOf(bool mainCity) =>
        API.Serial.GetCityStyleSerializer<MainCitySceneConfigSerializer>()?.GetMainCitySceneConfigInfo(mainCity)?.Arrays ?? [];

    public void Load(bool mainCity)
    {
        root = new SceneObject("BackGroundRoot") { Layer = Layers.Of(MainCityScene.Layer) };
        foreach (var piece in PiecesOf(mainCity))
            if (!MainCitySceneConfigDic.ContainsKey(piece.Path) && CityModels.Take(piece.Path) is { } item)
            {
                MainCitySceneConfigDic.Add(piece.Path, item);
                Place(item, piece.Position);
            }
    }

    public void Unload()
    {
        foreach (var (path, item) in MainCitySceneConfigDic)
            if (item.Alive) API.CityPool.PushItem(path, item);
        MainCitySceneConfigDic.Clear();
        EngineObject.Destroy(root);
        root = null;
    }

    void Place(SceneObject item, Vector3 position)
    {
        item.Transform.SetParent(root!.Transform, false);
        (item.Transform.Position, item.Transform.Rotation, item.Transform.LocalScale) = (position, Quaternion.Identity, Vector3.One);
        item.Layer = Layers.Of(MainCityScene.Layer);
        if (item.Get<SpriteRenderer>() is { } picture) picture.SortingLayer = "Lowest";
        item.SetActive(true);
    }
}
