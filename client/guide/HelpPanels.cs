namespace Ordovan.GameLogic.UI;

/// <summary>Pages with pictures and texts, and a tab for each. Their content is part of the layout.</summary>
public abstract class HelpPages : IPanel
{
    /// <summary>The pages, in the order of their tabs.</summary>
    readonly List<SceneObject> mToggles = [];

    public override void OnStart()
    {
        base.OnStart();
        GetChild("UIFrame/btnClose")?.Get<CButton>()?.Clicked.Add(Close);
        for (var i = 1; GetChild($"Scroll{i}") is { } page; i++)
            mToggles.Add(page);
        if (GetChild("UIFrame/TabGroup")?.Get<CToggleGroup>() is not { } mToggleGrop)
            return;
        mToggleGrop.OnNotifyToggleOnEvent.Add(OnToggleChoosed);
        mToggleGrop.SelectedIndex(0);
    }

    void OnToggleChoosed(CToggle? toggle)
    {
        for (var i = 0; toggle is not null && i < mToggles.Count; i++)
            mToggles[i].SetActive(i == toggle.ToggleIndex);
    }
}

/// <summary>Help about everything to do before the time of peace ends.</summary>
[Layout("HelpPanel")]
public sealed class HelpPanel : HelpPages;

/// <summary>Help for the time of peace.</summary>
[Layout("HelpEra0Panel")]
public sealed class HelpEra0Panel : HelpPages;

/// <summary>Help for the time in which players can fight each other.</summary>
[Layout("HelpEra1Panel")]
public sealed class HelpEra1Panel : HelpPages;
