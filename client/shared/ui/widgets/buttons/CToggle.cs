namespace VexaEngine.UI.Extends;

/// <summary>
/// A toggle with a number. Its change event passes the toggle itself, so that one handler can serve several.
/// </summary>
public class CToggle : Pressable, IClick, ISubmit
{
    /// <summary>Whether the mark fades or changes immediately.</summary>
    public enum ToggleTransition
    {
        /// <summary>The mark appears immediately.</summary>
        None,

        /// <summary>The mark fades in and out.</summary>
        Fade,
    }

    const float FadeSeconds = 0.1f;
    static readonly Color onColor = Colors.White;
    static readonly Color offColor = new(1, 1, 1, 0);

    [Saved]
    bool m_IsOn;

    [Saved]
    CToggleGroup? m_Group;

    [Saved]
    int m_ToggleIndex;

    [Saved]
    public StateSprites Sprites { get; set; } = new();

    /// <summary>The id of the sound for a click; empty for no sound.</summary>
    [Saved]
    public string ClickSound { get; set; } = "";

    [Saved]
    public ToggleTransition toggleTransition { get; set; } = ToggleTransition.Fade;

    /// <summary>The check mark.</summary>
    [Saved]
    public Graphic? graphic { get; set; }

    public Signal<CToggle> onValueChanged { get; } = new();

    /// <summary>
    /// The number of the toggle in its group. The layout sets it, or the list that contains the toggle.
    /// </summary>
    public int ToggleIndex => m_ToggleIndex;

    /// <summary>
    /// Sets the toggle's number. In a list, a cell gets another number with each entry, and is on when that entry is
    /// the selected one.
    /// </summary>
    public void SetToogleIndex(int index)
    {
        m_ToggleIndex = index;
        if (m_Group?.Chosen is not { } selected || m_IsOn == (index == selected))
            return;
        if (m_Group.IsPending(this))
        {
            isOn = true;
            return;
        }
        m_IsOn = index == selected;
        PlayEffect(instant: true);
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
            PlayEffect(instant: true);
        }
    }

    /// <summary>Switches the toggle on or off without sending its change event.</summary>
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
            m_Group?.OnSwitchedOff(this);
        PlayEffect(toggleTransition == ToggleTransition.None);
        if (sendCallback)
            onValueChanged.Raise(this);
    }

    /// <summary>Moves the toggle from its current group to another one, or out of all groups.</summary>
    /// <param name="setMemberValue">Whether the toggle remembers the new group. If not, it can return to the old
    /// one.</param>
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
        PlayEffect(instant: true);
    }

    protected override void WhenDisabled() => SetToggleGroup(newGroup: null, setMemberValue: false);

    bool IsActive => Enabled && Owner.Active;

    void InternalToggle()
    {
        if (!IsActive || !Interactable)
            return;
        if (ClickSound != "")
            DelegateProxy.Instance.PlayUISound(ClickSound);
        isOn = !isOn;
    }

    /// <summary>Shows or hides the mark of the toggle.</summary>
    /// <param name="instant">Whether the mark changes without fading.</param>
    void PlayEffect(bool instant) => graphic?.TintTo(m_IsOn ? onColor : offColor, instant ? 0 : FadeSeconds);
}
