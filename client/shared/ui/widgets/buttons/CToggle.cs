namespace VexaEngine.UI.Extends;

/// <summary>
/// A toggle with a number. Its change event passes the toggle itself, so that one handler can serve several.
/// </summary>
public class CToggle : Pressable, IClick, ISubmit
{
    public enum ToggleTransition
    {
        None,
        Fade,
    }

    const float FadeSeconds = 0.1f;
    static readonly Color on = new(1, 1, 1);
    static readonly Color off = new(1, 1, 1, 0);

    [Saved]
    bool m_IsOn;

    [Saved]
    CToggleGroup? m_Group;

    [Saved]
    int m_ToggleIndex;

    [Saved]
    public StateSprites Sprites { get; set; } = new();

    [Saved]
    public string ClickSound { get; set; } = "";

    [Saved]
    public ToggleTransition toggleTransition { get; set; } = ToggleTransition.Fade;

    /// <summary>The check mark.</summary>
    [Saved]
    public Graphic? graphic { get; set; }

    public Signal<CToggle> onValueChanged { get; } = new();
    public int ToggleIndex => m_ToggleIndex;

    /// <summary>
    /// Sets the toggle's number. In a list, a cell gets another number with each entry, and is on when that entry is
    /// the selected one.
    /// </summary>
    public void SetToogleIndex(int index)
    {
        m_ToggleIndex = index;
        if (m_Group?.Chosen is not { } chosen || m_IsOn == (index == chosen))
            return;
        if (m_Group.Awaits(this))
        {
            isOn = true;
            return;
        }
        m_IsOn = index == chosen;
        PlayEffect(true);
    }

    public bool isOn
    {
        get => m_IsOn;
        set => Set(value, sendCallback: true);
    }

    public CToggleGroup? group
    {
        get => m_Group;
        set
        {
            SetToggleGroup(value, setMemberValue: true);
            PlayEffect(true);
        }
    }

    public void Set(bool value) => Set(value, sendCallback: false);

    public void Set(bool value, bool sendCallback)
    {
        if (value == m_IsOn)
            return;
        m_IsOn = value;
        // The last active toggle of a group stays on, unless the group allows that none is.
        if (m_Group is not null && IsActive && (value || !m_Group.AnyTogglesOn() && !m_Group.allowSwitchOff))
        {
            m_IsOn = true;
            m_Group.NotifyToggleOn(this);
        }
        if (!m_IsOn)
            m_Group?.WentOff(this);
        PlayEffect(toggleTransition == ToggleTransition.None);
        if (sendCallback)
            onValueChanged.Raise(this);
    }

    public void SetToggleGroup(CToggleGroup? newGroup, bool setMemberValue)
    {
        var old = m_Group;
        old?.UnregisterToggle(this);
        if (setMemberValue)
            m_Group = newGroup;
        if (newGroup is null || !IsActive)
            return;
        newGroup.RegisterToggle(this);
        if (!ReferenceEquals(newGroup, old) && m_IsOn)
            newGroup.NotifyToggleOn(this);
    }

    public virtual void OnPointerClick(PointerData e)
    {
        if (e.Button == PointerButton.Primary)
            InternalToggle();
    }

    public virtual void OnSubmit() => InternalToggle();

    protected override void Show(PressLook look, bool atOnce)
    {
        if (Style == PressStyle.Swap && Target is CImage cImage)
            Sprites.Show(cImage, look);
        else
            base.Show(look, atOnce);
    }

    protected override void WhenEnabled()
    {
        SetToggleGroup(m_Group, setMemberValue: false);
        PlayEffect(true);
    }

    protected override void WhenDisabled() => SetToggleGroup(null, setMemberValue: false);

    bool IsActive => Enabled && Owner.Active;

    void InternalToggle()
    {
        if (!IsActive || !Interactable)
            return;
        if (ClickSound != "")
            DelegateProxy.Instance.PlayUISound(ClickSound);
        isOn = !isOn;
    }

    void PlayEffect(bool instant) => graphic?.TintTo(m_IsOn ? on : off, instant ? 0 : FadeSeconds);
}

/// <summary>
/// A group of toggles of which at most one is on. The selection is stored as a number, because it can be made before
/// the toggle exists: lists create their cells later.
/// </summary>
public sealed class CToggleGroup : CanvasPart
{
    readonly List<CToggle> m_Toggles = [];

    /// <summary>The number of the selected toggle, or null if none is selected.</summary>
    internal int? Chosen { get; private set; }

    /// <summary>Whether the selected toggle doesn't exist yet.</summary>
    bool awaited;

    [Saved]
    public bool allowSwitchOff { get; set; }
    public Signal<CToggle> OnNotifyToggleOnEvent { get; } = new();

    public void RegisterToggle(CToggle toggle)
    {
        if (!m_Toggles.Contains(toggle))
            m_Toggles.Add(toggle);
    }

    public void UnregisterToggle(CToggle toggle) => m_Toggles.Remove(toggle);

    public void NotifyToggleOn(CToggle toggle)
    {
        if (!m_Toggles.Contains(toggle))
            throw new ArgumentException($"Toggle {toggle.Name} is not part of ToggleGroup {Name}");
        Chosen = toggle.ToggleIndex;
        awaited = false;
        foreach (var other in m_Toggles.ToArray())
            if (!ReferenceEquals(other, toggle))
                other.isOn = false;
        OnNotifyToggleOnEvent.Raise(toggle);
    }

    /// <summary>Switches on the toggle with this number, even in a group that has never been shown.</summary>
    public void SelectedIndex(int index)
    {
        if (m_Toggles.Count == 0)
        {
            var all = new List<CToggle>();
            Owner.ListBelow(all, inactiveToo: true);
            all.ForEach(RegisterToggle);
        }
        Chosen = index;
        awaited = !m_Toggles.Exists(toggle => toggle.ToggleIndex == index);
        foreach (var toggle in m_Toggles.ToArray())
        {
            if (toggle.ToggleIndex != index)
                continue;
            toggle.isOn = true;
            NotifyToggleOn(toggle);
        }
    }

    /// <summary>
    /// Returns whether the toggle was selected before it existed, so that the group still has to report the selection.
    /// </summary>
    internal bool Awaits(CToggle toggle) => awaited && toggle.ToggleIndex == Chosen;

    internal void WentOff(CToggle toggle)
    {
        if (toggle.ToggleIndex == Chosen)
            Chosen = null;
    }

    /// <summary>
    /// Returns the numbers of the toggles that are on. This includes a selected one that isn't visible, because the
    /// list uses its cell for another entry.
    /// </summary>
    public List<int> GetSelectedIndex() =>
        AnyTogglesOn() || Chosen is not { } chosen
            ? [.. ActiveToggles().Select(toggle => toggle.ToggleIndex)]
            : [chosen];

    public bool AnyTogglesOn() => m_Toggles.Exists(toggle => toggle.isOn);

    public IEnumerable<CToggle> ActiveToggles() => m_Toggles.Where(toggle => toggle.isOn);

    public void SetAllTogglesOff()
    {
        var allowed = allowSwitchOff;
        allowSwitchOff = true;
        foreach (var toggle in m_Toggles.ToArray())
            toggle.isOn = false;
        allowSwitchOff = allowed;
        Chosen = null;
        awaited = false;
    }
}
