namespace Ordovan.GameLogic.UI;

/// <summary>
/// The menu of actions for a member, or for the player's own membership.
/// </summary>
[Layout("AllianceManager")]
public sealed class AllianceManager : IPanel
{
    /// <summary>Raised with the <see cref="MemberAction"/> that the player has chosen.</summary>
    public const int Chosen = 1001;

    [Child("Mask")]
    CButton mbtnShade = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame")]
    CanvasRect mFrame = null!;

    [Child("UIFrame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/Btns")]
    LoopVerticalScrollRect mButtons = null!;

    /// <summary>The height of a button and the gap below it.</summary>
    const float ButtonStep = 68;

    float maxHeight;

    public override void OnStart()
    {
        base.OnStart();
        mbtnShade.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        maxHeight = mFrame.Size.Y;
        mButtons.SetCellClass<MemberActionCell>();
        Forward(mButtons, Chosen);
    }

    public void ShowActions(string member, List<MemberAction> actions)
    {
        mTitle.text = member;
        // Fit the frame to its buttons, up to the height in the layout.
        mFrame.Size = mFrame.Size with
        {
            Y = Math.Min(maxHeight, mFrame.Size.Y - mButtons.Box.Size.Y + actions.Count * ButtonStep),
        };
        mButtons.Fill(actions);
    }
}

/// <summary>A button of the menu.</summary>
[Layout("MemberActionCell")]
public sealed class MemberActionCell : ScrollCellBase
{
    [Child("Btn")]
    CButton mBtn = null!;

    [Child("Btn/Text")]
    CText mText = null!;

    /// <summary>The red button, which replaces the normal one for actions that the player must confirm.</summary>
    [Child("Grave")]
    CButton mGrave = null!;

    [Child("Grave/Text")]
    CText mGraveText = null!;

    public override void Init()
    {
        base.Init();
        foreach (var button in new CButton[] { mBtn, mGrave })
            button.Clicked.Add(() => Raise(AllianceManager.Chosen, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not MemberAction action)
            return;
        mText.text = API.Text.GetUIString(action.Label);
        mGraveText.text = API.Text.GetUIString(action.Label);
        mBtn.LooksDisabled = !action.IsAllowed;
        mGrave.LooksDisabled = !action.IsAllowed;
        var needsConfirmation = action.Question.Length > 0;
        mBtn.Owner.SetActive(!needsConfirmation);
        mGrave.Owner.SetActive(needsConfirmation);
    }
}
