using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ordovan.Core.Helpers;

/// <summary>
/// The functions that show, find and close panels. Most methods that show a panel are for one depth band. Despite its
/// name, the parameter fadeOut decides whether the panel fades in. To open a window, features use its service instead.
/// </summary>
public sealed partial class GuiHelper : BaseHelper, IUpdate
{
    const string Normal = "Normal";
    const string Higher = "Higher";

    readonly GuiSystem mGuiSystem = new();

    public GuiHelper()
    {
        Init(mGuiSystem);
        mGuiSystem.OnSystemCreate();
    }

    public Camera? uiCamera => mGuiSystem.uiCamera;
    public GUIMapPool? uIMapPool => mGuiSystem.uIMapPool;

    /// <summary>Whether a panel of the middle or high depth band is visible, where most windows are.</summary>
    public bool HasWindow => mGuiSystem.HasWindow;

    /// <summary>Whether a panel is being loaded.</summary>
    public bool IsLoading => mGuiSystem.IsLoading;

    /// <summary>
    /// Whether the screen is narrower than 16:9. Panels are then scaled by its width instead of its height.
    /// </summary>
    public bool WidthOrHeightMatch => mGuiSystem.WidthOrHeightMatch;

    public void Update() => mGuiSystem.OnSystemUpdate();

    public T? ShowPanel<T>(VarStore? varStore = null)
        where T : IPanel, new() => ShowPanelMiddle<T>(varStore);

    public T? ShowPanelLowest<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Lowest, varStore, fadeOut);

    public T? ShowPanelLow<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Low, varStore, fadeOut);

    public T? ShowPanelMiddle<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Middle, varStore, fadeOut);

    public T? ShowPanelHigh<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_High, varStore, fadeOut);

    public T? ShowPanelHigher<T>(VarStore? varStore = null, bool fadeOut = true, string overridePrefabID = "")
        where T : IPanel, new() => Show<T>(Depth.Deep_Higher, varStore, fadeOut, overridePrefabID: overridePrefabID);

    public T? ShowPanelHighest<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Highest, varStore, fadeOut);

    public T? ShowPanelGuide<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Guide, varStore, fadeOut);

    /// <summary>Shows a question whether to quit the game, above all other panels.</summary>
    public T? ShowPanelExitDeepth<T>(VarStore? varStore = null, bool fadeOut = true)
        where T : IPanel, new() => Show<T>(Depth.Deep_Exit, varStore, fadeOut, Higher);

    /// <summary>
    /// Creates the layout of a panel that is kept after closing. This happens in steps and in advance, so that opening
    /// the panel doesn't cause a long frame.
    /// </summary>
    public IEnumerable<bool> Prepare<T>()
        where T : IPanel
    {
        if (
            typeof(T).GetCustomAttribute<LayoutAttribute>() is not { Name: var name }
            || HasPanel<T>()
            || uIMapPool is not { } pool
            || pool.Has(name)
        )
            yield break;
        var layout = Helper.Asset.LoadAsset(ResourceDefine.UIPath + name) as SceneObject;
        yield return true;
        if (layout is null)
            yield break;
        pool.PushItem(name, new((SceneObject?)Helper.Asset.Instantiate(layout)));
        yield return true;
    }

    /// <summary>Hides a panel, which stays loaded. If it is still loading, it won't be shown.</summary>
    public void HidePanel<T>()
        where T : IPanel
    {
        LogHelper.Log("GUIHelper.HidePanel\t", typeof(T).FullName);
        mGuiSystem.HidePanel(typeof(T).FullName!);
    }

    public void DestroyPanel<T>()
        where T : IPanel => DestroyPanel(typeof(T).FullName!);

    /// <summary>Closes a panel and releases it.</summary>
    /// <param name="strPanel">The full name of the panel's class.</param>
    public void DestroyPanel(string strPanel)
    {
        LogHelper.Log("GUIHelper.HidePanel\t", strPanel);
        mGuiSystem.DestroyPanel(strPanel);
    }

    /// <summary>Returns a loaded panel, even if it is hidden, or null.</summary>
    /// <param name="strPanel">The full name of the panel's class.</param>
    public IPanel? GetPanel(string strPanel) => mGuiSystem.GetPanel(strPanel);

    public T? GetPanel<T>()
        where T : IPanel => mGuiSystem.GetPanel(typeof(T).FullName!) as T;

    /// <summary>Finds a loaded panel, even if it is hidden.</summary>
    public bool TryGetPanel<T>([NotNullWhen(true)] out T? panel)
        where T : IPanel
    {
        panel = GetPanel<T>();
        return panel is not null;
    }

    /// <summary>Returns whether a panel is visible.</summary>
    /// <param name="panel">The panel, even if it is loaded but hidden.</param>
    public bool TryGetShowPanel<T>([NotNullWhen(true)] out T? panel)
        where T : IPanel => TryGetPanel(out panel) && panel.IsShow();

    /// <summary>Returns whether a panel is loaded, even if it is hidden.</summary>
    /// <param name="strPanel">The full name of the panel's class.</param>
    public bool HasPanel(string strPanel) => mGuiSystem.HasPanel(strPanel);

    /// <summary>Returns whether a panel is loaded, even if it is hidden.</summary>
    public bool HasPanel(Type type) => HasPanel(type.FullName!);

    /// <summary>Returns whether a panel is loaded, even if it is hidden.</summary>
    public bool HasPanel<T>()
        where T : IPanel => HasPanel(typeof(T));

    /// <summary>Returns the class names of all panels that are loaded or loading, even of hidden ones.</summary>
    public List<string> GetCurrentShowPanles() => mGuiSystem.GetCurrentShowPanles();

    /// <summary>Stores the folder of the layouts. Nothing reads it yet.</summary>
    public void SetPrefabPath(string path) => mGuiSystem.PrefabPath = path;

    /// <summary>Hides everything that the UI camera draws, or shows it again.</summary>
    public void TurnRendering() => mGuiSystem.TurnRendering();

    /// <summary>Restarts the counters of all depth bands, because the scene changes.</summary>
    public void ResetDeep() => mGuiSystem.ResetDeep();

    T? Show<T>(
        int deep,
        VarStore? varStore,
        bool fades,
        string layer = Normal,
        string overridePrefabID = "",
        [CallerMemberName] string caller = ""
    )
        where T : IPanel, new()
    {
        try
        {
            return mGuiSystem.ShowPanel<T>(varStore, deep, layer, fades, overridePrefabID);
        }
        catch (Exception e)
        {
            LogHelper.LogError("GuiHelper::", caller, e.Message);
            return null;
        }
    }
}
