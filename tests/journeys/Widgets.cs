/// <summary>Functions that read widgets on the screen by their path, which must exist.</summary>
static class Widgets
{
    public static string TextOf(string path) => SceneView.Find(path)!.Get<CText>()!.text;

    public static bool CanPress(string path) => SceneView.Find(path)!.Get<CButton>()!.Interactable;

    /// <summary>Returns the cells that a list shows at the moment.</summary>
    public static T[] CellsOf<T>(string list)
        where T : ScrollCellBase => SceneView.Find(list)!.Get<LoopVerticalScrollRect>()!.GetAllScrollBase<T>();
}
