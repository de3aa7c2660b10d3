namespace VexaEngine.UI.Extends;

/// <summary>
/// A row of tabs, made from the buttons below its object. One tab is selected, and those beyond a limit can be locked.
/// </summary>
public sealed class CustomToggleGroup : CanvasPart
{
    /// <summary>The name of the tab's child that shows the red point.</summary>
    const string RedPointName = "CImage";

    /// <summary>A tab of the row.</summary>
    public sealed record CustomButton(int Index, CButton button, CImage? cImage, SceneObject? RedPoint);

    /// <summary>
    /// The sprite of a tab that isn't selected. <see cref="Checkmark"/> is the sprite of the selected one.
    /// </summary>
    [Saved]
    public string Background { get; set; } = "UI_Common_Button2_Nor";

    /// <summary>The sprite of the selected tab.</summary>
    [Saved]
    public string Checkmark { get; set; } = "UI_Common_Button2_Sel";

    /// <summary>Whether only the first tabs can be selected. <see cref="LimtCount"/> is their number.</summary>
    [Saved]
    public bool UseLimt { get; set; }

    [Saved]
    int curindex;

    CustomButton[] CustomButtons = [];
    Action<int>? OnSelectHnadler;

    /// <summary>The number of tabs that can be selected if <see cref="UseLimt"/> is set.</summary>
    public int LimtCount { get; private set; } = 2;

    /// <summary>
    /// The index of the selected tab. Setting it calls the handler, but doesn't change how the tabs look.
    /// </summary>
    public int CurentIndex
    {
        get => curindex;
        set
        {
            if (curindex == value)
                return;
            curindex = value;
            OnSelectHnadler?.Invoke(value);
        }
    }

    /// <summary>
    /// Sets the callback for a new selection, which gets the index of the tab. It replaces the previous one.
    /// </summary>
    public void Register(Action<int> action) => OnSelectHnadler = action;

    /// <summary>Selects a tab, like a click on it. Locked tabs can't be selected.</summary>
    public void SetIndex(int index)
    {
        if ((uint)index >= (uint)CustomButtons.Length || IsLocked(index))
            return;
        foreach (var tab in CustomButtons)
        {
            tab.button.Sprites.IsSelectedTab = tab.Index == index;
            tab.cImage?.ChangeSprite(tab.Index == index ? Checkmark : Background);
        }
        CurentIndex = index;
    }

    /// <summary>
    /// Sets the number of unlocked tabs. Returns false if the value was out of range and had to be adjusted.
    /// </summary>
    public bool SetLimtCount(int count)
    {
        LimtCount = Math.Clamp(count, 1, Math.Max(1, CustomButtons.Length));
        return LimtCount == count;
    }

    /// <summary>Shows or hides the red point of a tab. Locked tabs never have one.</summary>
    public void SetRedPoint(int index, bool show)
    {
        if ((uint)index < (uint)CustomButtons.Length)
            CustomButtons[index].RedPoint?.SetActive(show && !IsLocked(index));
    }

    protected override void WhenCreated()
    {
        var buttons = new List<CButton>();
        Owner.ListBelow(buttons, inactiveToo: true);
        CustomButtons = new CustomButton[buttons.Count];
        for (var i = 0; i < buttons.Count; i++)
        {
            var index = i;
            var button = buttons[i];
            CustomButtons[i] = new(i, button, button.Owner.Get<CImage>(), button.Transform.Find(RedPointName)?.Owner);
            button.Clicked.Add(() => SetIndex(index));
        }
        LimtCount = buttons.Count;
    }

    protected override void WhenStarted() => SetIndex(curindex);

    bool IsLocked(int index) => UseLimt && LimtCount > 0 && index >= LimtCount;

    // ---------- not in use

    public void UnRegister() => OnSelectHnadler = null;

    public void Destroy()
    {
        CustomButtons = [];
        UnRegister();
    }

    public void SetAllFlase()
    {
        foreach (var tab in CustomButtons)
            tab.RedPoint?.SetActive(false);
    }
}
