using System.Text;

namespace Engine;

/// <summary>
/// The running scene as text, and a search for objects by the paths in that text. For tests, and for playing by
/// commands.
/// </summary>
public static class SceneView
{
    const string CopyMark = "(Clone)";

    /// <summary>
    /// Returns the active object whose path ends with the given one, such as "ArmyPanel/Close" or just "Close". If
    /// there are several it is the last one, which is on top. Null if there is none.
    /// </summary>
    public static SceneObject? Find(string path)
    {
        var names = path.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (names.Length == 0)
            return null;
        for (var i = SceneTree.Roots.Count - 1; i >= 0; i--)
            if (Find(SceneTree.Roots[i], names) is { } found)
                return found;
        return null;
    }

    /// <summary>Returns the active objects as an indented tree, with their components and texts.</summary>
    /// <param name="describe">Returns what to add to the line of an object.</param>
    public static string Tree(SceneObject? top = null, Func<SceneObject, string>? describe = null)
    {
        var text = new StringBuilder();
        if (top is not null)
            Write(text, top.Transform, depth: 0, describe);
        else
            foreach (var root in SceneTree.Roots)
                Write(text, root, depth: 0, describe);
        return text.ToString();
    }

    static SceneObject? Find(Transform transform, string[] names)
    {
        if (!transform.Owner.Active)
            return null;
        for (var i = transform.Count - 1; i >= 0; i--)
            if (Find(transform[i], names) is { } found)
                return found;
        return Matches(transform, names) ? transform.Owner : null;
    }

    static bool Matches(Transform? transform, string[] names)
    {
        for (var i = names.Length - 1; i >= 0; i--, transform = transform.Parent)
            if (transform is null || Name(transform.Owner) != names[i])
                return false;
        return true;
    }

    static string Name(SceneObject sceneObject) =>
        sceneObject.Name.EndsWith(CopyMark, StringComparison.Ordinal)
            ? sceneObject.Name[..^CopyMark.Length]
            : sceneObject.Name;

    static void Write(StringBuilder text, Transform transform, int depth, Func<SceneObject, string>? describe)
    {
        if (!transform.Owner.Active)
            return;
        text.Append(' ', depth * 2).Append(Name(transform.Owner));
        foreach (var part in transform.Owner.Parts)
            if (part is not Transform && part.Enabled)
                text.Append(' ').Append('[').Append(part.GetType().Name).Append(']');
        if (transform.Owner.Get<Label>() is { Text: not "" } label)
            text.Append(" \"").Append(label.Text.ReplaceLineEndings("\\n")).Append('"');
        text.Append(describe?.Invoke(transform.Owner)).Append('\n');
        for (var i = 0; i < transform.Count; i++)
            Write(text, transform[i], depth + 1, describe);
    }
}
