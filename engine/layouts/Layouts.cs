using System.Reflection;

namespace Engine;

/// <summary>
/// The layout files, from which windows and list cells are built. A layout is found by its file name alone, which can
/// also be the last part of an asset path. A broken layout is logged, and an error message is shown in its place.
/// </summary>
public static class Layouts
{
    /// <summary>Lets layouts be loaded as assets.</summary>
    sealed class Source : IAssetSource
    {
        public object? Open(string path, Type type)
        {
            var name = path[(path.LastIndexOf('/') + 1)..];
            var isLayout =
                type == typeof(SceneObject)
                || type == typeof(object) && path.Contains("Prefabs/", StringComparison.Ordinal);
            return isLayout && (files.ContainsKey(name) || replacedTexts.ContainsKey(name))
                ? new LateAsset(() => Build(name), () => PicturesOf(name))
                : null;
        }

        static IEnumerable<string> PicturesOf(string name)
        {
            try
            {
                return LayoutArt.FilesOf(Read(name));
            }
            // The error is reported when the layout is built.
            catch (Exception e) when (e is LayoutException or IOException or UnauthorizedAccessException)
            {
                return [];
            }
        }
    }

    const string ThemeFile = "theme.ui";

    /// <summary>
    /// The paths of the layouts by name. The dictionary is replaced but never changed, because background loads read it
    /// too.
    /// </summary>
    static Dictionary<string, string> files = [];

    static Dictionary<string, string> replacedTexts = [];
    static readonly Dictionary<string, LayoutNode> layouts = new(StringComparer.Ordinal);
    static LayoutTheme? theme;
    static bool hasSource;
    static string folder = "";
    static string themeText = "";

    /// <summary>Reads layouts from a folder, and makes them available as assets.</summary>
    /// <param name="watch">Whether to apply later changes of the files to the open windows.</param>
    public static void UseFolder(string folder, bool watch = false)
    {
        Layouts.folder = folder;
        Forget();
        if (!hasSource)
            Assets.AddSource(new Source());
        hasSource = true;
        if (watch)
            LayoutWatch.Start(folder);
    }

    /// <summary>
    /// Sets texts of layouts that replace the files, by file name without extension. "theme" is the theme.
    /// </summary>
    public static void Replace(Dictionary<string, string> texts)
    {
        replacedTexts = texts;
        Forget();
    }

    /// <summary>Sets the widget for a word of "kind=", instead of the engine's plain one if there is one.</summary>
    /// <param name="set">Sets up the widget. Called after the children of its object have been created.</param>
    public static void AddKind<T>(string word, Action<T, LayoutNode>? set = null)
        where T : Component, new() => LayoutKinds.Add(word, set);

    /// <summary>
    /// Sets the values that all controls have in common. Needed only for a control that doesn't derive from the
    /// engine's own widget for its kind.
    /// </summary>
    public static void SetPress(Pressable control, LayoutNode node) => PlainKinds.SetPress(control, node);

    /// <summary>
    /// Allows all components of an assembly in layouts, as "+ClassName value=...". Those of the engine are always
    /// allowed.
    /// </summary>
    public static void AddKinds(Assembly code) => LayoutKinds.Add(code);

    /// <summary>The function that returns the text for "@Key", or null to show the sample text.</summary>
    public static Func<string, string?> TextOf { get; set; } = _ => null;

    /// <summary>Whether to show sample texts and sample cells, for pictures of windows without data.</summary>
    public static bool ShowSamples { get; set; }

    /// <summary>The colours and styles that all layouts share.</summary>
    public static LayoutTheme Theme => theme ??= ReadTheme();

    /// <summary>The names of all layouts, including those of cells.</summary>
    public static IEnumerable<string> Names => files.Keys.Union(replacedTexts.Keys);

    /// <summary>Reads a layout. Throws a <see cref="LayoutException"/> if the file is missing or broken.</summary>
    public static LayoutNode Read(string name)
    {
        if (layouts.TryGetValue(name, out var cached))
            return cached;
        string file;
        if (replacedTexts.TryGetValue(name, out var text))
            file = name;
        else if (files.TryGetValue(name, out var path))
            (text, file) = (File.ReadAllText(path), ShortName(path));
        else
            throw new LayoutException(name, 1, $"there is no such layout below {folder}");
        var root = LayoutReader.Read(text, file, Theme);
        if (root.Name != name)
            throw root.Fault($"'{root.Name}' must have the name of its file");
        layouts[name] = root; // before Prepare, because a list can contain cells of this same layout
        try
        {
            LayoutGroups.Prepare(root);
        }
        catch
        {
            layouts.Remove(name);
            throw;
        }
        return root;
    }

    /// <summary>Creates the objects of a layout, below a parent or as a separate canvas.</summary>
    public static SceneObject Build(string name, Transform? parent = null)
    {
        try
        {
            return LayoutBuilder.Build(Read(name), parent);
        }
        catch (Exception e) when (e is LayoutException or IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            return LayoutBuilder.BuildErrorMessage(name, e.Message, parent);
        }
    }

    /// <summary>
    /// Sets the <see cref="ChildAttribute"/> fields of a window, sub-view or cell. Missing objects are logged.
    /// </summary>
    public static void Bind(object view, SceneObject root)
    {
        LayoutBinding.Bind(view, root);
        Bound?.Invoke(view, root);
    }

    /// <summary>
    /// Called after each <see cref="Bind"/>. For tools that show which class an object on the screen belongs to.
    /// </summary>
    public static Action<object, SceneObject>? Bound { get; set; }

    /// <summary>
    /// Returns all mismatches between the classes of an assembly and their layouts, and all faults within the layouts.
    /// </summary>
    public static List<LayoutException> Faults(Assembly code) => LayoutBinding.Faults(code);

    /// <summary>
    /// Builds every layout once and returns the faults. This includes words that no widget reads, such as misspelt
    /// ones, or the text of a button without a label.
    /// </summary>
    public static List<LayoutException> Check()
    {
        Forget(); // otherwise words that were read earlier would count as unread
        var faults = new List<LayoutException>();
        var allWords = new HashSet<LayoutWord>();
        var texts = TextOf;
        var used = LayoutNode.Used = [];
        TextOf = _ => null; // otherwise the sample texts would never be read
        try
        {
            foreach (var name in Names)
                try
                {
                    LayoutBuilder.CheckBuild(Read(name));
                    allWords.UnionWith(Read(name).AllWords());
                }
                catch (LayoutException e)
                {
                    faults.Add(e);
                }
        }
        finally
        {
            TextOf = texts;
            LayoutNode.Used = null;
        }
        faults.AddRange(
            allWords
                .Except(used)
                .Select(static word => new LayoutException(
                    word.File,
                    word.Line,
                    $"nothing here reads '{word.Key}={word.Value}'"
                ))
        );
        return faults;
    }

    internal static void Reset()
    {
        TextOf = _ => null;
        ShowSamples = false;
        folder = "";
        hasSource = false;
        replacedTexts = [];
        Forget();
        LayoutKinds.Reset();
        LayoutArt.Reset();
        LayoutWatch.Stop();
    }

    /// <summary>Reads changed files again and updates the open windows.</summary>
    public static void Reload()
    {
        var layoutsBefore = new Dictionary<string, LayoutNode>(layouts);
        var oldTheme = themeText;
        Forget();
        try
        {
            _ = Theme;
        }
        catch (LayoutException e)
        {
            Log.Error(e.Message);
            return;
        }
        LayoutWatch.Update(layoutsBefore, themeText != oldTheme);
    }

    /// <summary>Clears all layouts, so that their files are read again when they are next needed.</summary>
    internal static void Forget()
    {
        layouts.Clear();
        theme = null;
        var newFiles = new Dictionary<string, string>(StringComparer.Ordinal);
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder, "*.ui", SearchOption.AllDirectories))
                if (Path.GetFileName(file) != ThemeFile)
                    newFiles[Path.GetFileNameWithoutExtension(file)] = file;
        files = newFiles;
    }

    static LayoutTheme ReadTheme()
    {
        var file = Path.Combine(folder, ThemeFile);
        if (replacedTexts.TryGetValue(Path.GetFileNameWithoutExtension(ThemeFile), out var text))
            themeText = text;
        else
            themeText = File.Exists(file) ? File.ReadAllText(file) : "";
        return LayoutReader.ReadTheme(themeText, ThemeFile);
    }

    static string ShortName(string file) => Path.GetRelativePath(folder, file).Replace('\\', '/');
}
