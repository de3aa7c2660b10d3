using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.GameLogic.UI;

/// <summary>
/// The form that changes the phone number. First the old number is confirmed, and then the new one, each with its own
/// code.
/// </summary>
[Layout("BindPhonePanel", "Root/ChangeBind")]
public sealed class ChangeBindSubPanel(SceneObject go) : ISubUI(go)
{
    /// <summary>The step of the change: first the old phone number is confirmed, then the new one.</summary>
    public enum ChangeBindSubPanelState
    {
        None,

        /// <summary>The player confirms the old number.</summary>
        Step1,

        /// <summary>The player confirms the new number.</summary>
        Step2,
    }

    [Child("Step1")]
    SceneObject mStepObj1 = null!;

    [Child("Step1/PhoneNumBg/Text")]
    CText mOnePhoneNum = null!;

    [Child("Step1/CInputValidateNumField")]
    CInputField mOneValidateNum = null!;

    [Child("Step1/CGetValidateNumButton")]
    CButton mOneGetValidateBtn = null!;

    [Child("Step1/CGetValidateNumButton/Text")]
    CText mGetValidateBtnText = null!;

    [Child("Step1/CValidateButton")]
    CButton mOneValidateBtn = null!;

    [Child("Step2")]
    SceneObject mStepObj2 = null!;

    [Child("Step2/CInputPhoneNumField")]
    CInputField mTwoPhoneNum = null!;

    [Child("Step2/CInputValidateNumField")]
    CInputField mTwoValidateNum = null!;

    [Child("Step2/CGetValidateNumButton")]
    CButton mTwoGetValidateBtn = null!;

    [Child("Step2/CGetValidateNumButton/Text")]
    CText mTwoGetValidateBtnText = null!;

    [Child("Step2/CValidateButton")]
    CButton mTwoValidateBtn = null!;

    CodeWait? oldNumberCode;
    CodeWait? newNumberCode;

    public override void OnStart()
    {
        mOneValidateNum.Submitted.Add(OneValidateBtnClick);
        mOneValidateBtn.Clicked.Add(OneValidateBtnClick);
        mTwoValidateNum.Submitted.Add(TwoValidateBtnClick);
        mTwoValidateBtn.Clicked.Add(TwoValidateBtnClick);
        oldNumberCode = new("old", mOneGetValidateBtn, mGetValidateBtnText, OneGetValidateBtnClick);
        newNumberCode = new("new", mTwoGetValidateBtn, mTwoGetValidateBtnText, TwoGetValidateBtnClick);
        base.OnStart();
    }

    /// <summary>Opens the form with its first step, the confirmation of the old number.</summary>
    /// <param name="store">The old number.</param>
    public override void Open(VarStore? store)
    {
        base.Open(store);
        SetPanelState(ChangeBindSubPanelState.Step1);
        if (store?.Get<string>() is { Length: > 0 } number)
            mOnePhoneNum.text = number;
    }

    public void SetPanelState(ChangeBindSubPanelState state)
    {
        mStepObj1.SetActive(state == ChangeBindSubPanelState.Step1);
        mStepObj2.SetActive(state == ChangeBindSubPanelState.Step2);
    }

    void OneGetValidateBtnClick()
    {
        if (CodeWait.ComplainIfEmpty(mOnePhoneNum.text, "BindPhonePanel013")) // "No number is linked."
            return;
        oldNumberCode!.BlockButton();
        Helper.Sdk.Aided.BindMobileChangeSendOldWithCallBack(mOnePhoneNum.text, reply =>
            HandleReply(reply, oldNumberCode.Start, oldNumberCode.ShowRefusal)
        );
    }

    void OneValidateBtnClick()
    {
        if (
            CodeWait.ComplainIfEmpty(mOnePhoneNum.text, "BindPhonePanel013") // "No number is linked."
            || CodeWait.ComplainIfEmpty(mOneValidateNum.Text, "BindPhonePanel010") // "Enter the code."
        )
            return;
        Helper.Sdk.Aided.BindMobileChangeCheckCodeWithCallBack(mOnePhoneNum.text, mOneValidateNum.Text, reply =>
            HandleReply(reply, () => SetPanelState(ChangeBindSubPanelState.Step2))
        );
    }

    void TwoGetValidateBtnClick()
    {
        if (CodeWait.ComplainIfEmpty(mTwoPhoneNum.Text, "BindPhonePanel012")) // "Enter your number."
            return;
        newNumberCode!.BlockButton();
        Helper.Sdk.Aided.BindMobileChangeSendNewWithCallBack(mTwoPhoneNum.Text, reply =>
            HandleReply(reply, newNumberCode.Start, newNumberCode.ShowRefusal)
        );
    }

    void TwoValidateBtnClick()
    {
        if (
            CodeWait.ComplainIfEmpty(mTwoPhoneNum.Text, "BindPhonePanel012") // "Enter your number."
            || CodeWait.ComplainIfEmpty(mTwoValidateNum.Text, "BindPhonePanel010") // "Enter the code."
        )
            return;
        var account = API.Role.AccountID.ToString(CultureInfo.InvariantCulture);
        var number = mTwoPhoneNum.Text;
        Helper.Sdk.Aided.BindMobileChangeWithCallBack(account, number, mTwoValidateNum.Text, reply =>
            HandleReply(reply, () =>
                BindPhonePanelService.Finish("BindPhonePanel018", number) // "Your new number is linked."
            )
        );
    }

    /// <summary>Handles a reply, unless the window was closed before it arrived.</summary>
    /// <param name="onRefused">Called with the platform's reason. By default, the reason is only shown.</param>
    void HandleReply(JsonObject? reply, Action onSuccess, Action<string>? onRefused = null)
    {
        if (reply is null || Status == StatusEnum.Destroied)
            return;
        if (PlatformReply.HasSucceeded(reply))
            onSuccess();
        else
            (onRefused ?? CodeWait.ShowTip)(PlatformReply.GetMessage(reply));
    }
}
