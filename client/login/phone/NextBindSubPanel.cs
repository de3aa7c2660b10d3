namespace Ordovan.GameLogic.UI;

/// <summary>
/// The form that confirms a known phone number once more. The player only enters the code that was sent to it.
/// </summary>
[Layout("BindPhonePanel", "Root/NextBind")]
public sealed class NextBindSubPanel(SceneObject go) : ISubUI(go)
{
    /// <summary>Raised when the player wants to change their phone number. Value: the current number.</summary>
    public const int NextBindSubPanelChangeBtnClick = 30001;

    [Child("PhoneNumBg/Text")]
    CText mPhoneNum = null!;

    [Child("CInputValidateNumField")]
    CInputField mValidateNum = null!;

    [Child("CChangePhoneNumButton")]
    CButton mChangeBtn = null!;

    [Child("CGetValidateNumButton")]
    CButton mGetValidateBtn = null!;

    [Child("CGetValidateNumButton/Text")]
    CText mGetValidateBtnText = null!;

    [Child("CValidateButton")]
    CButton mValidateBtn = null!;

    CodeWait? codeWait;
    VarStore? knownNumber;

    public override void OnStart()
    {
        mValidateNum.Submitted.Add(ValidateBtn);
        mChangeBtn.Clicked.Add(ChangeBtnClick);
        mValidateBtn.Clicked.Add(ValidateBtn);
        codeWait = new("next", mGetValidateBtn, mGetValidateBtnText, GetValidateBtn);
        base.OnStart();
    }

    /// <summary>Opens the form for a number that is already known.</summary>
    /// <param name="store">The known number.</param>
    public override void Open(VarStore? store)
    {
        base.Open(store);
        knownNumber = store;
        if (store?.Get<string>() is { Length: > 0 } number)
            mPhoneNum.text = number;
    }

    void ChangeBtnClick()
    {
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("BindPhonePanel020")); // "First confirm the old number, then…"
        Raise(NextBindSubPanelChangeBtnClick, knownNumber);
    }

    void GetValidateBtn()
    {
        if (CodeWait.ComplainIfEmpty(mPhoneNum.text, "BindPhonePanel013")) // "No number is linked."
            return;
        codeWait!.BlockButton();
        codeWait.HandleResult(Helper.Sdk.Aided.RepeatPhoneNumberBindingSendWith(mPhoneNum.text));
    }

    void ValidateBtn()
    {
        if (
            CodeWait.ComplainIfEmpty(mPhoneNum.text, "BindPhonePanel013") // "No number is linked."
            || CodeWait.ComplainIfEmpty(mValidateNum.Text, "BindPhonePanel010") // "Enter the code."
        )
            return;
        if (
            Helper.Sdk.Aided.RepeatPhoneNumberBindingValideWith(mPhoneNum.text, mValidateNum.Text)
            != PlatformReply.Success
        )
        {
            CodeWait.ShowTip(API.Text.GetUIString("BindPhonePanel015")); // "The code is wrong."
            return;
        }
        BindPhonePanelService.ClaimReward();
        BindPhonePanelService.Finish("BindPhonePanel017"); // "The number is confirmed."
    }
}
