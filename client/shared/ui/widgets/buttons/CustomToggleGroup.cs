namespace VexaEngine.UI.Extends;

/// <summary>Makes the buttons below its object a row of tabs, of which one is selected. Tabs from a limit on may be locked.</summary>
public sealed class CustomToggleGroup : CanvasPart
{
    /// <summary>The child of a tab that marks it red.</summary>
    const string RedPointName = "CImage";

    public sealed record CustomButton(int Index, CButton button, CImage? cImage, SceneObject? RedPoint);

    /// <summary>Sprites of a tab at rest and of the selected one.</summary>
    [Saved] public string Background { get; set; } = "UI_Common_Button2_Nor";
    [Saved] public string Checkmark { get; set; } = "UI_Common_Button2_Sel";
    [Saved] public bool UseLimt { get; set; }
    [Saved] int curindex;

    CustomButton[] CustomButtons = [];
    Action<int>? OnSelectHnadler;

    public int LimtCount { get; private set; } = 2;

    /// <summary>Writing it tells of the change, and leaves the tabs as they look.</summary>
    public int CurentIndex
    {
        get => curindex;
        set
        {
            if (curindex == value) return;
            curindex = value;
            OnSelectHnadler?.Invoke(value);
        }
    }

    public void Register(Action<int> action) => OnSelectHnadler = action;
    public void UnRegister() => OnSelectHnadler = null;

    /// <summary>What a tap on a tab does.</summary>
    public void SetIndex(int index)
    {
        if ((uint)index >= (uint)CustomButtons.Length || IsLocked(index)) return;
        foreach (var tab in CustomButtons)
        {
            tab.button.Sprites.Chosen = tab.Index == index;
            tab.cImage?.ChangeSprite(tab.Index == index ? Checkmark : Background);
        }
        CurentIndex = index;
    }

    /// <summary>False when the count had to be brought within the number of tabs.</summary>
    public bool SetLimtCount(int count)
    {
        LimtCount = Math.Clamp(count, 1, Math.Max(1, CustomButtons.Length));
        return LimtCount == count;
    }

    public void SetRedPoint(int index, bool show)
    {
        if ((uint)index < (uint)CustomButtons.Length) CustomButtons[index].RedPoint?.SetActive(show && !IsLocked(index));
    }

    public void SetAllFlase()
    {
        foreach (var tab in CustomButtons) tab.RedPoint?.SetActive(false);
    }

    public void Destroy()
    {
        CustomButtons = [];
        UnRegister();
    }

    protected override void WhenCreated()
    {
        var buttons = new List<CButton>();
        Owner.ListBelow(buttons, inactiveToo: true);
        CustomButtons = new CustomButton[buttons.Count];
        for (var i = 0; i < buttons.Count; i++)
        {
            var (index, button) = (i, buttons[i]);
            CustomButtons[i] = new(i, button, button.Owner.Get<CImage>(), button.Transform.Find(RedPointName)?.Owner);
            button.Clicked.Add(() => SetIndex(index));
        }
        LimtCount = buttons.Count;
    }

    protected override void WhenStarted() => SetIndex(curindex);

    bool IsLocked(int index) => UseLimt && LimtCount > 0 && index >= LimtCount;
}
