namespace Ordovan.GameLogic.UI;

/// <summary>
/// The form that links the account to a phone number for the first time. The player enters the number and the code that
/// was sent to it.
/// </summary>
[Layout("BindPhonePanel", "Root/FirstBind")]
public sealed class FirstBindSubPanel(SceneObject go) : ISubUI(go)
{
    /// <summary>The field for the number. <see cref="mPhoneNum"/> is its text.</summary>
    [Child("CInputPhoneNumField")]
    CInputField mphoneNum = null!;

    [Child("CInputValidateNumField")]
    CInputField mvalidateNum = null!;

    [Child("CGetValidateNumButton")]
    CButton mGetValidate = null!;

    [Child("CGetValidateNumButton/Text")]
    CText mGetValidateBtnText = null!;

    [Child("CValidateButton")]
    CButton mValidate = null!;

    /// <summary>The number that was typed last. It is still there when the window opens again.</summary>
    static string mPhoneNum = "";

    CodeWait? codeWait;

    static FirstBindSubPanel() => StaticState.OnReset(() => mPhoneNum = "");

    public override void OnStart()
    {
        mphoneNum.Text = mPhoneNum;
        mphoneNum.Changed.Add(text => mPhoneNum = text);
        mvalidateNum.Submitted.Add(ValidateBtnClick);
        mValidate.Clicked.Add(ValidateBtnClick);
        codeWait = new("first", mGetValidate, mGetValidateBtnText, GetValidateBtnClick);
        base.OnStart();
    }

    void GetValidateBtnClick()
    {
        if (CodeWait.ComplainIfEmpty(mphoneNum.Text, "BindPhonePanel012")) // "Enter your number."
            return;
        codeWait!.BlockButton();
        codeWait.HandleResult(
            // If the code is empty, this call asks the platform to send one to the player's phone.
            Helper.Sdk.Aided.RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(mphoneNum.Text, code: "")
        );
    }

    void ValidateBtnClick()
    {
        if (
            CodeWait.ComplainIfEmpty(mphoneNum.Text, "BindPhonePanel012") // "Enter your number."
            || CodeWait.ComplainIfEmpty(mvalidateNum.Text, "BindPhonePanel010") // "Enter the code."
        )
            return;
        if (
            Helper.Sdk.Aided.RepeatPhoneNumberFbiSendAndValidateBindingMobileWith(mphoneNum.Text, mvalidateNum.Text)
            != PlatformReply.Success
        )
        {
            CodeWait.ShowTip(API.Text.GetUIString("BindPhonePanel015")); // "The code is wrong."
            return;
        }
        BindPhonePanelService.ClaimReward();
        BindPhonePanelService.Finish("BindPhonePanel016", mphoneNum.Text); // "Your number is linked."
    }
}
