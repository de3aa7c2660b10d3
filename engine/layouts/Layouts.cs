using System.Reflection;
namespace Engine;

/// <summary>Names the layout that a window, sub-view or list cell is bound to, and the object in it that it starts from.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LayoutAttribute(string name, string root = "") : Attribute
{
    public string Name { get; } = name;
    public string Root { get; } = root;
}

/// <summary>
/// A field that <see cref="Layouts.Bind"/> fills with an object or a component of the layout. Without a path the field's own
/// name is the child's; "." is the object itself. For an array the path holds {0}, which stands for the numbers from From to To.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ChildAttribute(string path = "") : Attribute
{
    public string Path { get; } = path;
    public bool Optional;
    public int From, To;
}

/// <summary>
/// Windows and list cells come from layout files. A layout is found by its file name alone, also as the last part of an asset
/// path. A broken one is logged and shows as a sign that says what is wrong.
/// </summary>
public static class Layouts
{
    sealed class Source : IAssetSource
    {
        public object? Open(string path, Type type)
        {
            var name = path[(path.LastIndexOf('/') + 1)..];
            var wanted = type == typeof(SceneObject) || type == typeof(object) && path.Contains("Prefabs/", StringComparison.Ordinal);
            return wanted && (files.ContainsKey(name) || replaced.ContainsKey(name)) ? new LateAsset(() => Build(name), () => PicturesOf(name)) : null;
        }
    }

    static IEnumerable<string> PicturesOf(string name)
    {
        try { return LayoutArt.FilesOf(Read(name)); }
        // Said when it is built.
        catch (Exception e) when (e is LayoutException or IOException or UnauthorizedAccessException) { return []; }
    }

    const string ThemeFile = "theme.ui";
    /// <summary>Never written after it was set: loads in the background look into it too.</summary>
    static Dictionary<string, string> files = [];
    static Dictionary<string, string> replaced = [];
    static readonly Dictionary<string, LayoutNode> read = new(StringComparer.Ordinal);
    static LayoutTheme? theme;
    static bool served;
    static string folder = "", themeText = "";

    /// <summary>Reads layouts from here on, and serves them as assets. Files that change meanwhile show at once.</summary>
    public static void Use(string folder, bool watch = false)
    {
        Layouts.folder = folder;
        Forget();
        if (!served) Assets.Use(new Source());
        served = true;
        if (watch) LayoutWatch.Start(folder);
    }

    /// <summary>Texts of layouts, by file name without extension, that hold over the files. "theme" is the theme.</summary>
    public static void Replace(Dictionary<string, string> texts)
    {
        replaced = texts;
        Forget();
    }

    /// <summary>Puts a widget in the place of the engine's plain one. It is set up after its object's children are there.</summary>
    public static void Kind<T>(string word, Action<T, LayoutNode>? set = null) where T : Component, new() => LayoutKinds.Add(word, set);

    /// <summary>What every control may say in a layout, for kinds that are not made from the engine's.</summary>
    public static void SetPress(Pressable control, LayoutNode node) => PlainKinds.SetPress(control, node);

    /// <summary>All components of this code may stand in layouts as "+ClassName value=...", as those of the engine do.</summary>
    public static void Kinds(Assembly code) => LayoutKinds.Add(code);

    /// <summary>Looks up the texts behind "@Key". Null: the sample text shows.</summary>
    public static Func<string, string?> TextOf { get; set; } = _ => null;

    /// <summary>Fills lists with as many cells as their layouts say, for pictures of windows without data.</summary>
    public static bool ShowSamples { get; set; }

    /// <summary>The colours and styles that all layouts share.</summary>
    public static LayoutTheme Theme => theme ??= ReadTheme();

    /// <summary>Names of all layouts, cells among them.</summary>
    public static IEnumerable<string> Names => files.Keys.Union(replaced.Keys);

    /// <summary>Throws a <see cref="LayoutException"/> when the file is missing or broken.</summary>
    public static LayoutNode Read(string name)
    {
        if (read.TryGetValue(name, out var known)) return known;
        string file;
        if (replaced.TryGetValue(name, out var text)) file = name;
        else if (files.TryGetValue(name, out var path)) (text, file) = (File.ReadAllText(path), ShortName(path));
        else throw new LayoutException(name, 1, $"there is no such layout below {folder}");
        var root = LayoutReader.Read(text, file, Theme);
        if (root.Name != name) throw root.Fault($"'{root.Name}' must have the name of its file");
        read[name] = root;                                      // before it is prepared: a list may hold cells like the one it is in
        try { LayoutGroups.Prepare(root); }
        catch
        {
            read.Remove(name);
            throw;
        }
        return root;
    }

    /// <summary>Makes the objects of a layout, below a parent or as a canvas of its own.</summary>
    public static SceneObject Build(string name, Transform? parent = null)
    {
        try { return LayoutBuilder.Build(Read(name), parent); }
        catch (Exception e) when (e is LayoutException or IOException or UnauthorizedAccessException)
        {
            Log.Error(e.Message);
            return LayoutBuilder.Sign(name, e.Message, parent);
        }
    }

    /// <summary>Fills the <see cref="ChildAttribute"/> fields of a window, sub-view or cell. What is missing is logged.</summary>
    public static void Bind(object view, SceneObject root) => LayoutBinding.Bind(view, root);

    /// <summary>All that is wrong between the classes of an assembly and their layouts, and within the layouts.</summary>
    public static List<LayoutException> Faults(Assembly code) => LayoutBinding.Faults(code);

    /// <summary>
    /// Sets every layout up once and lists what goes wrong, and the words that no widget reads: misspelt ones, or the text of
    /// a button without a label.
    /// </summary>
    public static List<LayoutException> Check()
    {
        Forget();                                               // what was read before has been asked before
        var (faults, all, texts, used) = (new List<LayoutException>(), new HashSet<LayoutWord>(), TextOf, LayoutNode.Used = []);
        TextOf = _ => null;                                     // or nobody would ask for the samples
        try
        {
            foreach (var name in Names)
                try
                {
                    LayoutBuilder.Try(Read(name));
                    all.UnionWith(Read(name).AllWords());
                }
                catch (LayoutException e) { faults.Add(e); }
        }
        finally { (TextOf, LayoutNode.Used) = (texts, null); }
        faults.AddRange(all.Except(used).Select(static word => new LayoutException(word.File, word.Line, $"nothing here reads '{word.Key}={word.Value}'")));
        return faults;
    }

    internal static void Reset()
    {
        (TextOf, ShowSamples, folder, served, replaced) = (_ => null, false, "", false, []);
        Forget();
        LayoutKinds.Reset();
        LayoutArt.Reset();
        LayoutWatch.Stop();
    }

    /// <summary>The files changed: open windows show it at once.</summary>
    public static void Reload()
    {
        var (before, oldTheme) = (new Dictionary<string, LayoutNode>(read), themeText);
        Forget();
        try { _ = Theme; }
        catch (LayoutException e)
        {
            Log.Error(e.Message);
            return;
        }
        LayoutWatch.Update(before, themeText != oldTheme);
    }

    /// <summary>Files are read anew when they are next needed.</summary>
    internal static void Forget()
    {
        read.Clear();
        theme = null;
        var found = new Dictionary<string, string>(StringComparer.Ordinal);
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder, "*.ui", SearchOption.AllDirectories))
                if (Path.GetFileName(file) != ThemeFile) found[Path.GetFileNameWithoutExtension(file)] = file;
        files = found;
    }

    static LayoutTheme ReadTheme()
    {
        var file = Path.Combine(folder, ThemeFile);
        themeText = replaced.TryGetValue(Path.GetFileNameWithoutExtension(ThemeFile), out var text) ? text : File.Exists(file) ? File.ReadAllText(file) : "";
        return LayoutReader.ReadTheme(themeText, ThemeFile);
    }

    static string ShortName(string file) => Path.GetRelativePath(folder, file).Replace('\\', '/');
}
