namespace Ordovan.GameLogic.Service;

/// <summary>A step of the tutorial, and the place to which its marker points.</summary>
/// <param name="Panel">The window with this place, or null if it isn't in a window.</param>
/// <param name="Size">The size of the place on the window's canvas.</param>
/// <param name="Middle">The middle of the place on the window's canvas.</param>
/// <param name="DragFrom">The place from which the player must drag something, or null.</param>
public sealed record GuideMark(
    GuidestepInfo Step,
    IPanel? Panel,
    Vector2 Size,
    Vector2 Middle,
    (Vector2 Size, Vector2 Middle)? DragFrom = null
);

/// <summary>
/// The service for the overlay of the tutorial, which darkens everything except for what the player should click.
/// </summary>
public sealed class GuidePanelService : WindowService<GuidePanel>
{
    /// <summary>The last marker that was requested. It is shown once the panel has been created.</summary>
    GuideMark? mark;

    /// <summary>Whether the panel's layout has loaded.</summary>
    bool bShow;

    /// <summary>Whether all clicks are blocked.</summary>
    bool isBlocked;

    protected override GuidePanel? ShowPanel(VarStore? varStore) => Helper.GUI.ShowPanelGuide<GuidePanel>();

    protected override void OnStart(VarStore? varStore)
    {
        mark = null;
        bShow = false;
    }

    protected override void OnPanel(GuidePanel panel)
    {
        panel.On(GuidePanel.ONCLICK_OVER, OnClickOver);
        if (panel.UIPrefab is not null)
            OnShowPanel();
        else
            panel.On(DispatchEventDefine.PANELEVENT_SHOW, OnShowPanel);
    }

    void OnShowPanel()
    {
        bShow = true;
        if (isBlocked)
            CantClick();
        if (mark is not null)
            Shown?.ShowGuide(mark);
    }

    public void ShowGuide(GuideMark newMark)
    {
        mark = newMark;
        if (bShow)
            Shown?.ShowGuide(newMark);
    }

    public void RemoveGuide(GuidestepInfo step)
    {
        mark = null;
        Shown?.RemoveGuide(step);
    }

    /// <summary>Blocks all clicks until the marker is in place.</summary>
    public void CantClick()
    {
        isBlocked = true;
        Shown?.CantClick();
    }

    public void CanClick()
    {
        isBlocked = false;
        Shown?.CanClick();
    }

    static void OnClickOver()
    {
        if (API.DataService.Running<GuideDataService>() is not { } guide)
            return;
        guide.OnSendEndGuideToSvr();
        guide.EndCurGuide();
    }
}
