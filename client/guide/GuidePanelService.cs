namespace Ordovan.GameLogic.Service;

/// <summary>A rectangle on a window's canvas, whose origin is in the middle.</summary>
public readonly record struct CanvasArea(Vector2 Middle, Vector2 Size)
{
    public static CanvasArea Of(Rect rect) =>
        new(new(rect.X + rect.Width / 2, rect.Y + rect.Height / 2), new(rect.Width, rect.Height));
}

/// <summary>A step of the tutorial, and the place to which its marker points.</summary>
/// <param name="Panel">The window whose canvas contains the areas.</param>
/// <param name="DragStart">The area from which the player must drag something, or null.</param>
public sealed record GuideMark(TargetStep Step, IPanel Panel, CanvasArea Target, CanvasArea? DragStart);

/// <summary>The service for the overlay of the tutorial, which points at what the player should click.</summary>
public sealed class GuidePanelService : WindowService<GuidePanel>
{
    /// <summary>The last marker that was requested. It is shown once the panel has been created.</summary>
    GuideMark? mark;

    /// <summary>Whether the panel's layout has loaded.</summary>
    bool bShow;

    /// <summary>Whether all clicks are blocked until the marker is in place.</summary>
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

    public void RemoveGuide(GuideStep step)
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
        guide.EndAllTutorials();
        guide.EndTutorial();
    }
}
