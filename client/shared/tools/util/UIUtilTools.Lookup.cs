using System.Diagnostics.CodeAnalysis;

namespace Ordovan.GameLogic.Tools;

// Functions that find parts of panels by their paths. They return null for parts that don't exist.
public sealed partial class UIUtilTools
{
    /// <summary>
    /// Returns the id of the city that the city scene shows, or an empty text if the scene is closed.
    /// </summary>
    public string GetCityUID() =>
        API.SceneService.StateRunning<MainCitySceneService>()
            ? API.SceneService.Get<MainCitySceneService>()?.CityUID ?? ""
            : "";

    /// <summary>Parses typed values, each written as type:value. Unknown types are skipped.</summary>
    [return: NotNullIfNotNull(nameof(list))]
    public VarStore? ParseParams(List<SS_ItemInfo>? list)
    {
        if (list is null)
            return null;
        var store = VarStore.CreateVarStore();
        foreach (var pair in list)
            switch (pair.ItemName)
            {
                case "bool":
                    store.AddBool(Tolerant.Bool(pair.ItemVaule));
                    break;
                case "byte":
                    store.AddByte(Tolerant.Byte(pair.ItemVaule));
                    break;
                case "int":
                    store.AddInt(Tolerant.Int(pair.ItemVaule));
                    break;
                case "long" or "int64":
                    store.AddInt64(Tolerant.Long(pair.ItemVaule));
                    break;
                case "string" or "wstring":
                    store.AddString(pair.ItemVaule);
                    break;
            }
        return store;
    }

    static bool IsAlive([NotNullWhen(true)] SceneObject? o) => o is { Alive: true };

    // ---------- not in use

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
}
