namespace Ordovan.GameLogic.UI;

/// <summary>The list of offices that the player can give to a member.</summary>
[Layout("AllianceAssign")]
public sealed class AllianceAssign : IPanel
{
    /// <summary>
    /// Raised with the <see cref="AllianceAuthor.PositionCellInfo"/> of the office that the player gives to the member.
    /// </summary>
    public const int ON_CLICK_ASSIGN_POS = 1003;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("UIFrame/btnClose")]
    CButton mbtnClose = null!;

    [Child("UIFrame/Title")]
    CText mTitle = null!;

    [Child("UIFrame/Scroll")]
    LoopVerticalScrollRect mRect = null!;

    [Child("UIFrame/None")]
    SceneObject mNone = null!;

    string mPlayerName = "";

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mbtnClose.Clicked.Add(Close);
        mRect.SetCellClass<PositionCell>();
        mRect.On<AllianceAuthor.PositionCellInfo>(PositionCell.ON_CLICK_POSITION, AssignOffice);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mTitle.text = mPlayerName = varStore?.Get<AllianceAssignService.Arguments>()?.Member ?? "";
    }

    /// <summary>Shows the offices that the player can give to the member.</summary>
    public void OnPositionCombineInfos(List<AllianceAuthor.PositionCellInfo> offices)
    {
        mRect.Fill(offices);
        mNone.SetActive(offices.Count == 0);
    }

    /// <summary>Gives the office to the member after a confirmation. If somebody else has it, they lose it.</summary>
    void AssignOffice(AllianceAuthor.PositionCellInfo office)
    {
        if (office.PlayerName == mPlayerName)
            return;
        var question =
            office.PlayerName.Length == 0
                ? API.Text.GetUIString("AllianceAssign003", mPlayerName, office.Name) // "Appoint {0} as {1}?"
                : API.Text.GetUIString("AllianceAssign004", office.PlayerName, mPlayerName); // "Appoint {1} in place…"
        SingleRequest.Ask(
            "AllianceManager009", // "Appoint"
            question,
            GetCurrentHolder,
            () => Raise(ON_CLICK_ASSIGN_POS, office)
        );

        // The question closes if another officer gives the office away meanwhile.
        string? GetCurrentHolder() =>
            (mRect.ObjectData as List<AllianceAuthor.PositionCellInfo>)
                ?.Find(current => current.ID == office.ID)
                ?.PlayerName;
    }
}
