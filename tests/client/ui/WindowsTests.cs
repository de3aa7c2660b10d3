using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;
using Engine;
using Ordovan.Core.Helpers;
using Ordovan.Core.Interface;
using Ordovan.Core.Var;
using Ordovan.GameLogic;
using Ordovan.GameLogic.Manager;
using Ordovan.GameLogic.Service;
using TestKit;
using Xunit;

/// <summary>Tests every window. They are found by their classes, so new windows are tested automatically.</summary>
public class WindowsTests : UiTest
{
    const int Openings = 50;
    const int FirstOpenings = 2;
    const int MaxWindowsInMemory = 5;
    const int RequestSeconds = 10;

    static readonly MethodInfo show = typeof(GuiHelper).GetMethod(nameof(GuiHelper.ShowPanelMiddle))!;

    /// <summary>Returns the numbers of everything that a closed window must not leave behind.</summary>
    static (
        int Events,
        int Messages,
        int Properties,
        int Timers,
        int EveryFrame,
        int LaterFrames,
        int Objects,
        int Panels
    ) CountLeftovers()
    {
        // The panel for tips stays open for a minute after the last tip, no matter which window showed it.
        API.CommonUI.SystemTips?.Stop();
        return (
            API.Event.Count,
            API.Recived.Count,
            API.Role.Count,
            Helper.Timer.Count,
            API.UpdateFrame.Count,
            API.NextFrame.Count,
            Scenes.ObjectCount,
            Helper.GUI.GetCurrentShowPanles().Count
        );
    }

    static bool ShowsPanel(Type service)
    {
        for (var type = service; type is not null; type = type.BaseType)
            if (
                type.GetFields(
                        BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public | BindingFlags.DeclaredOnly
                    )
                    .Any(field => field.FieldType.IsAssignableTo(typeof(IPanel)))
            )
                return true;
        return false;
    }

    static IEnumerable<Type> Panels =>
        typeof(IPanel)
            .Assembly.GetTypes()
            .Where(static type =>
                type.IsSubclassOf(typeof(IPanel)) && !type.IsAbstract && type.GetConstructor([]) is not null
            );

    static void Open50Times(Action open, Action close, string name)
    {
        var first = CountLeftovers();
        var closed = new List<WeakReference>();
        for (var i = 0; i < Openings; i++)
        {
            open();
            Steps(3);
            AddOpenPanels(closed);
            close();
            Steps(2);
            // Pools and atlases that the first openings created may stay.
            if (i < FirstOpenings)
                first = CountLeftovers();
        }
        var last = CountLeftovers();
        Assert.True(first == last, $"{name} leaves something behind: {first} became {last}");
        // A few of the last windows may still be in memory, because the game keeps some objects for the next opening.
        // Requests to the web also keep their window until they have ended, so give them time.
        var windowsInMemory = CountInMemory(closed);
        for (var i = 0; i < RequestSeconds && windowsInMemory > MaxWindowsInMemory; i++)
        {
            Thread.Sleep(1000);
            Steps(1);
            windowsInMemory = CountInMemory(closed);
        }
        Assert.True(
            windowsInMemory <= MaxWindowsInMemory,
            $"{windowsInMemory} of {closed.Count} closed windows of {name} stay in memory"
        );
    }

    static int CountInMemory(List<WeakReference> panels)
    {
        GC.Collect();
        return panels.Count(static panel => panel.IsAlive);
    }

    /// <summary>
    /// Adds the open windows to the list. This is a method of its own, because a local variable in the caller would
    /// keep the last window in memory.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static void AddOpenPanels(List<WeakReference> panels)
    {
        foreach (var name in Helper.GUI.GetCurrentShowPanles())
            if (Helper.GUI.GetPanel(name) is { } panel && !panels.Exists(known => known.Target == panel))
                panels.Add(new(panel));
    }

    [Fact]
    public void Every_window_opens_and_closes_50_times_with_empty_data()
    {
        var services = ServiceClasses.All.Where(ShowsPanel).ToList();
        Assert.Contains(typeof(UISelPanelService), services);
        foreach (var service in services)
            Open50Times(
                () => API.UIService.Open(service, VarStore.CreateVarStore()),
                () => API.UIService.Close(service),
                service.Name
            );
    }

    /// <summary>Opens the panels directly, because some services only show theirs later.</summary>
    [Fact]
    public void Every_panel_opens_and_closes_50_times_without_arguments()
    {
        foreach (var panel in Panels)
            Open50Times(
                () => show.MakeGenericMethod(panel).Invoke(Helper.GUI, [null, true]),
                () => Helper.GUI.DestroyPanel(panel.FullName!),
                panel.Name
            );
    }

    [Fact]
    public void Every_panel_can_close_before_its_layout_has_loaded()
    {
        Assert.All(Panels, static panel =>
        {
            show.MakeGenericMethod(panel).Invoke(Helper.GUI, [null, true]);
            Helper.GUI.DestroyPanel(panel.FullName!);
        });
        Steps(3);
        Assert.False(Helper.GUI.IsLoading);
    }

    [Fact]
    public void Every_bound_child_is_in_its_layout() =>
        Assert.Empty(Layouts.Faults(typeof(IPanel).Assembly).Select(static fault => fault.Message));

    static TextTable Texts(string table)
    {
        var texts = new TextTable();
        texts.Read(Assets.Load<TextAsset>("Languages/English/Language/" + table)!.Text);
        return texts;
    }

    /// <summary>
    /// English is enough here, because the other languages show the English text if a translation is missing.
    /// </summary>
    [Fact]
    public void Every_text_key_in_the_code_has_a_text()
    {
        var tables = new Dictionary<string, TextTable>
        {
            ["UI"] = Texts("UiString"),
            ["Sys"] = Texts("SystemString"),
            ["Task"] = Texts("TaskString"),
            ["Buff"] = Texts("BuffString"),
            ["Region"] = Texts("RegionString"),
        };
        var code = Directory
            .EnumerateFiles(Path.Combine(GameData.Root, "client"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains("/obj/"));
        Assert.Empty(
            from file in code
            from Match named in Regex.Matches(
                File.ReadAllText(file),
                """Get(UI|Sys|Task|Buff|Region)String\("(\w+)"[,)]"""
            )
            where !tables[named.Groups[1].Value].TryGet(named.Groups[2].Value, out _)
            select $"{Path.GetFileName(file)}: {named.Groups[2].Value}"
        );
    }

    /// <summary>
    /// The title says what a question is about. Only messages that the player can't answer have the usual title.
    /// </summary>
    [Fact]
    public void Every_question_has_a_title()
    {
        // Matches the call up to the parenthesis that closes it.
        const string message = @"(?:MsgBox|MessageRequest|new)\((?:[^()]|(?<open>\()|(?<-open>\)))*(?(open)(?!))\)";
        var code = Directory
            .EnumerateFiles(Path.Combine(GameData.Root, "client"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains("/obj/"));
        Assert.Empty(
            from file in code
            from Match call in Regex.Matches(File.ReadAllText(file), message)
            where call.Value.Contains("MessageBoxType.OK_CANCEL") && !Regex.IsMatch(call.Value, "[tT]itle(Content)?: ")
            select $"{Path.GetFileName(file)}: {call.Value}"
        );
    }

    [Fact]
    public void Every_text_key_of_a_layout_has_a_text()
    {
        var texts = Texts("UiString");
        Assert.Empty(Layouts.Names.SelectMany(name => Missing(Layouts.Read(name))));

        IEnumerable<string> Missing(LayoutNode node)
        {
            if (node["key"] is { } key && !texts.TryGet(key, out _))
                yield return $"{node.File}:{node.Line}: {key}";
            foreach (var missing in node.Children.SelectMany(Missing))
                yield return missing;
        }
    }
}
