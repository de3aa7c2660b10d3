namespace Ordovan.GameLogic.Tools;

// Members that nothing calls yet.
public sealed partial class UIUtilTools
{
    /// <summary>Finds an object below the root of all panels.</summary>
    public SceneObject? GetChild(string path) => GetChild(path, API.Camera.UICamera?.Owner);

    public SceneObject? GetChild(string path, SceneObject? parent) =>
        IsAlive(parent) ? parent.Transform.Find(path)?.Owner : null;

    public T? GetChild<T>(string path)
        where T : class => GetComponent<T>(GetChild(path));

    public T? GetChild<T>(string path, SceneObject? parent)
        where T : class => GetComponent<T>(GetChild(path, parent));

    public T? GetComponent<T>(SceneObject? o)
        where T : class => IsAlive(o) ? o.Get<T>() : null;

    /// <summary>Returns the component of the object itself or of its nearest ancestor.</summary>
    public T? FindInParents<T>(SceneObject? o)
        where T : class => IsAlive(o) ? o.GetAbove<T>() : null;

    /// <summary>
    /// Returns the first component of this type among the direct children of the object at the path.
    /// </summary>
    public T? GetInChild<T>(string path)
        where T : class
    {
        var parent = GetChild(path)?.Transform;
        for (var i = 0; i < parent?.Count; i++)
            if (parent[i].Owner.Get<T>() is { } found)
                return found;
        return null;
    }

    public SceneObject? CreatStarItem(SceneObject template, Transform parent)
    {
        if (Helper.Asset.Instantiate(template, parent) is not { } star)
            return null;
        star.Transform.LocalScale = Vector3.One;
        star.Transform.LocalPosition = template.Transform.LocalPosition;
        star.SetActive(true);
        return star;
    }

    /// <summary>Shows what the player can get from an item.</summary>
    public void OnShowDropUI(string itemId) => ContentsPreview.Open(itemId);

    /// <summary>
    /// Returns the id of the city that the city scene shows, or an empty text if the scene is closed.
    /// </summary>
    public string GetCityUID() => BuildingWindows.CityUID;
}
