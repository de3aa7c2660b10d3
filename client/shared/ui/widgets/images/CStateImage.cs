namespace VexaEngine.UI.Extends;

/// <summary>An image that switches between sprites by the number of a state.</summary>
public sealed class CStateImage : CImage
{
    /// <summary>The number of a state, and the sprite that is shown in it.</summary>
    public readonly record struct State(int key, string spriteName);

    // The states of a check mark beside a condition.
    const int UnmetState = 0;
    const int MetState = 1;

    [Saved]
    State[] m_States = [];

    [Saved]
    int mDefaultState;

    public State[] States
    {
        get => m_States;
        set => m_States = value;
    }
    public int DefaultState
    {
        get => mDefaultState;
        set => mDefaultState = value;
    }
    public int CurrentState { get; private set; }

    /// <summary>
    /// Shows the sprite of a state. If the state has several, the last one is used. If it has none, nothing changes.
    /// </summary>
    public void SetState(int state, bool bForceRefresh = false)
    {
        if (state == CurrentState && !bForceRefresh)
            return;
        foreach (var (key, spriteName) in m_States)
        {
            if (key != state)
                continue;
            CurrentState = state;
            ChangeSprite(spriteName);
        }
    }

    /// <summary>Shows whether a condition is met. This is for check marks, which have a state for each of the two.</summary>
    public void ShowCondition(bool isMet) => SetState(isMet ? MetState : UnmetState);

    /// <summary>Returns to the sprite of the default state.</summary>
    public void ForceRefresh()
    {
        base.WhenCreated();
        SetState(mDefaultState, bForceRefresh: true);
    }

    protected override void WhenCreated() => ForceRefresh();
}
