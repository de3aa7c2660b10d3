namespace Engine;

/// <summary>
/// The sorting layers, which decide what is on top, and the render layers, which cameras can leave out.
/// </summary>
public static class Layers
{
    /// <summary>Sorting layers, bottom to top.</summary>
    public static readonly string[] Sorting =
    [
        "Terrain",
        "Label",
        "Lowest",
        "Default",
        "Lower",
        "Low",
        "Normal",
        "Effect",
        "High",
        "Higher",
        "Highest",
    ];

    const int MaxLayers = 32; // a camera's mask has one bit for each
    static readonly List<string> names = ["Default"];

    /// <summary>Returns the number of a render layer. A new name gets the next free number.</summary>
    public static int Of(string name)
    {
        var index = names.IndexOf(name);
        if (index >= 0)
            return index;
        if (names.Count == MaxLayers)
        {
            Log.Error($"There is no room for the layer \"{name}\": {MaxLayers} are in use.");
            return 0;
        }
        names.Add(name);
        return names.Count - 1;
    }

    public static int Mask(params string[] names)
    {
        var mask = 0;
        foreach (var name in names)
            mask |= 1 << Of(name);
        return mask;
    }

    internal static int SortingIndexOf(string name)
    {
        var index = Array.IndexOf(Sorting, name);
        if (index >= 0)
            return index;
        Log.Warning($"There is no sorting layer \"{name}\".");
        return Array.IndexOf(Sorting, "Default");
    }
}
