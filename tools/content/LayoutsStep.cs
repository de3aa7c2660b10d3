using System.Xml.Linq;
using Engine;
using Ordovan.GameLogic.RedPoint;
using VexaEngine.UI.Extends;

namespace ContentTool;

/// <summary>
/// The build step that reads every layout as the game does, and checks that the cells, texts and sounds in it exist.
/// </summary>
sealed class LayoutsStep : IStep
{
    const string ThemeName = "theme.ui";
    const string SoundTable = "tables/sounds/Sounds.xml";
    readonly Names sounds = new("sound in " + SoundTable);

    public void Run(Build build)
    {
        var files = build.Files("layouts", "*.ui");
        foreach (var file in files)
            build.Cells.Add(Path.GetFileNameWithoutExtension(file), file, line: 1);
        foreach (var id in XDocument.Load(Path.Combine(build.ContentFolder, SoundTable)).Descendants().Attributes("ID"))
            sounds.Add(id.Value, SoundTable, line: 1);

        var theme = Path.Combine(build.ContentFolder, "layouts", ThemeName);
        if (Read(build, theme, text => LayoutReader.ReadTheme(text, theme)) is not { } styles)
            return;
        foreach (var file in files.Where(f => f != theme))
            if (Read(build, file, text => LayoutReader.Read(text, file, styles)) is { } root)
                Check(build, file, root, line: 1);
        CheckAgainstCode(build);
    }

    /// <summary>
    /// Checks the layouts against the game's code: which words and values the widgets accept, and which children the
    /// windows look for.
    /// </summary>
    static void CheckAgainstCode(Build build)
    {
        var folder = Path.Combine(build.ContentFolder, "layouts");
        GameLoop.Boot(new());
        try
        {
            WidgetKinds.Register();
            Layouts.UseFolder(folder);
            // Both checks can find the same fault, which is then reported only once.
            foreach (
                var fault in Layouts
                    .Check()
                    .Concat(Layouts.Faults(typeof(WidgetKinds).Assembly))
                    .DistinctBy(static fault => fault.Message)
            )
                build.Error(Path.Combine(folder, fault.File), fault.Line, fault.Description);
        }
        finally
        {
            GameLoop.Close();
        }
    }

    static T? Read<T>(Build build, string file, Func<string, T> read)
        where T : class
    {
        try
        {
            return read(File.ReadAllText(file));
        }
        catch (LayoutException e)
        {
            build.Error(file, e.Line, e.Description);
            return null;
        }
    }

    /// <summary>Checks an element of a layout, and everything inside it.</summary>
    /// <param name="line">Line of the parent. It is used for children that come from a style, because they have no line
    /// in this file.</param>
    void Check(Build build, string file, LayoutNode node, int line)
    {
        if (node.File == file)
            line = node.Line;
        if (node["cell"] is { } cell)
            build.Cells.Check(build, cell, file, line);
        if (node["key"] is { } key)
            build.Texts.Check(build, key, file, line);
        if (
            node.Extras.Exists(static extra => extra.Name == nameof(RedSetter) && extra["redPointGo"] is null)
            && node.Find("RedPoint") is null
        )
            build.Error(file, line, "+RedSetter has nothing to show: below it belongs a line \"RedPoint red\"");
        foreach (var hint in node.Extras.Where(static extra => extra.Name == nameof(Hint)))
            build.Texts.Check(build, hint["key"] ?? "", file, line);
        if (node["sound"] is { } sound)
            sounds.Check(build, sound, file, line);
        foreach (var child in node.Children)
            Check(build, file, child, line);
    }
}
