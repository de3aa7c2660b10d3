/// <summary>
/// Functions that read what is on the screen. They find an object by the end of its path. Unless they say otherwise, it
/// must exist.
/// </summary>
static class Widgets
{
    public static bool In(SceneType scene) => API.Scene?.CurSceneType == scene;

    public static string TextOf(string path) => SceneView.Find(path)!.Get<Label>()!.Text;

    /// <summary>Returns what is written in an input field.</summary>
    public static string InputOf(string path) => SceneView.Find(path)!.Get<InputField>()!.Text;

    public static bool IsOn(string path) => SceneView.Find(path)!.Get<CToggle>()!.isOn;

    public static bool CanPress(string path) => SceneView.Find(path)!.Get<CButton>()!.Interactable;

    /// <summary>Returns all names, components and texts of an object and of the visible objects below it.</summary>
    public static string ContentOf(string path) => SceneView.Tree(SceneView.Find(path)!);

    /// <summary>Returns whether an object exists, and contains a text or component.</summary>
    public static bool Shows(string path, string part) =>
        SceneView.Find(path) is not null && ContentOf(path).Contains(part, StringComparison.Ordinal);

    /// <summary>Returns the cells that a list shows at the moment.</summary>
    public static T[] CellsOf<T>(string list)
        where T : ScrollCellBase => SceneView.Find(list)!.Get<LoopVerticalScrollRect>()!.GetAllScrollBase<T>();

    /// <summary>
    /// Returns the visible components of a type on an object and below it, or none if the object doesn't exist.
    /// </summary>
    public static List<T> PartsOf<T>(string path)
        where T : class
    {
        var parts = new List<T>();
        SceneView.Find(path)?.ListBelow(parts);
        return parts;
    }
}
