namespace Ordovan.GameLogic.UI;

/// <summary>
/// The page for gift codes. The server sends the gift in a letter, or replies with the reason why not.
/// </summary>
[Layout("WelfarePanel", "CDKExchange")]
public sealed class CDKExchange(SceneObject go) : ISubUI(go)
{
    const int MaxLength = 64;
    const float Pause = 1;

    [Child("BtnGet")]
    CButton mBtnGet = null!;

    [Child("InputField/Input")]
    CInputField mInput = null!;

    public override void OnStart()
    {
        base.OnStart();
        mInput.Limit = MaxLength;
        mBtnGet.Clicked.Add(OnClick);
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        // Each answer from the server reopens the page. Don't focus the field again while the player is typing.
        if (!mInput.Focused)
            mInput.Focus();
    }

    void OnClick()
    {
        mBtnGet.Interactable = false;
        Helper.Timer.CreateNormalTimer("CDKExchangeGetBtn", Pause, _ =>
        {
            if (mBtnGet.Alive)
                mBtnGet.Interactable = true;
        });
        if (mInput.Text.Length == 0)
            API.CommonUI.ShowSystemText(API.Text.GetUIString("CDKExchange001")); // "Enter your code."
        else
            Helper.Net.Send(ChargeNetStateType.CS_PAY_EXCHANGE_ITEM_CARD, new WideText(mInput.Text));
        mInput.Focus();
    }
}
