namespace Ordovan.GameLogic.UI;

/// <summary>The window that asks for the new name of a city.</summary>
[Layout("RenameCityPanel")]
public sealed class RenameCityPanel : IPanel
{
    /// <summary>Raised when the player confirms the new name, with that name.</summary>
    public const int CLICK_SURECHANGENAME = 1001;

    [Child("ChangeName/BtnClose")]
    CButton mClose = null!;

    [Child("ChangeName/Mask")]
    CButton mMask = null!;

    [Child("ChangeName/name")]
    CInputField mName = null!;

    [Child("ChangeName/Sure")]
    CButton mSure = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mMask.Clicked.Add(Close);
        mName.MaxWidth = PlayerNames.LongestCity;
        mName.Submitted.Add(OnSureChangeName);
        mSure.Clicked.Add(OnSureChangeName);
    }

    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(null);
        mName.Focus();
    }

    void OnSureChangeName()
    {
        var name = mName.Text.Trim();
        if (name.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("UIRedeploy38")); // "Enter a name."
        else if (!API.mFilterManager.IsNameAllowed(name))
            API.CommonUI.ShowSystemText(API.Text.GetSysString(PlayerNames.NotAllowed));
        else
            Raise(CLICK_SURECHANGENAME, name);
    }
}
