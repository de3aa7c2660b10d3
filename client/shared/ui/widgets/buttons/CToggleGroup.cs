namespace VexaEngine.UI.Extends;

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
    bool isSelectionPending;

    /// <summary>Whether the player can turn off the selected toggle, so that none is on.</summary>
    [Saved]
    public bool allowSwitchOff { get; set; }

    /// <summary>Raised with the toggle that was turned on.</summary>
    public Signal<CToggle> OnNotifyToggleOnEvent { get; } = new();

    public void RegisterToggle(CToggle toggle)
    {
        if (!m_Toggles.Contains(toggle))
            m_Toggles.Add(toggle);
    }

    public void UnregisterToggle(CToggle toggle) => m_Toggles.Remove(toggle);

    /// <summary>
    /// Called when a toggle of the group has been switched on, or must stay on. Switches off all others and sends an
    /// event.
    /// </summary>
    public void NotifyToggleOn(CToggle toggle)
    {
        if (!m_Toggles.Contains(toggle))
            throw new ArgumentException($"Toggle {toggle.Name} is not part of ToggleGroup {Name}");
        Chosen = toggle.ToggleIndex;
        isSelectionPending = false;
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
            var toggles = new List<CToggle>();
            Owner.ListBelow(toggles, inactiveToo: true);
            toggles.ForEach(RegisterToggle);
        }
        Chosen = index;
        isSelectionPending = !m_Toggles.Exists(toggle => toggle.ToggleIndex == index);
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
    internal bool IsPending(CToggle toggle) => isSelectionPending && toggle.ToggleIndex == Chosen;

    internal void OnSwitchedOff(CToggle toggle)
    {
        if (toggle.ToggleIndex == Chosen)
            Chosen = null;
    }

    /// <summary>
    /// Returns the numbers of the toggles that are on. This includes a selected one that isn't visible, because the
    /// list uses its cell for another entry.
    /// </summary>
    public List<int> GetSelectedIndex() =>
        AnyTogglesOn() || Chosen is not { } selected
            ? [.. ActiveToggles().Select(toggle => toggle.ToggleIndex)]
            : [selected];

    public bool AnyTogglesOn() => m_Toggles.Exists(toggle => toggle.isOn);

    public IEnumerable<CToggle> ActiveToggles() => m_Toggles.Where(toggle => toggle.isOn);

    /// <summary>Switches off all toggles, even if the group normally keeps one on.</summary>
    public void SetAllTogglesOff()
    {
        var couldSwitchOff = allowSwitchOff;
        allowSwitchOff = true;
        foreach (var toggle in m_Toggles.ToArray())
            toggle.isOn = false;
        allowSwitchOff = couldSwitchOff;
        Chosen = null;
        isSelectionPending = false;
    }
}
