namespace Ordovan.GameLogic.UI;

/// <summary>The form for reporting a player, with a choice of reasons and a text.</summary>
[Layout("InformPlayerPanel")]
public sealed class InformPlayerPanel : IPanel
{
    /// <summary>Raised with the number of the reason, from 1, and the player's explanation.</summary>
    public const int INFORMPLAYER = 10001;

    // "Insults" / "Cheating" / "Advertising" / "Something else"
    static readonly string[] Opptions = ["InformPlayer002", "InformPlayer003", "InformPlayer004", "InformPlayer005"];

    [Child("CDropdown")]
    Dropdown mCDropdown = null!;

    [Child("CInputField")]
    CInputField mCInputField = null!;

    [Child("SureInform")]
    CButton mSureInform = null!;

    [Child("Close")]
    CButton mClose = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCInputField.MaxWidth = ChatText.LongestReport;
        mSureInform.Clicked.Add(OnClickSureInformHandler);
        mClose.Clicked.Add(Close);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        mCDropdown.Options = [.. Opptions.Select(static key => API.Text.GetUIString(key))];
        mCDropdown.Value = Opptions.Length - 1;
        mCDropdown.Refresh();
    }

    void OnClickSureInformHandler() => Raise(INFORMPLAYER, mCDropdown.Value + 1, mCInputField.Text);
}
