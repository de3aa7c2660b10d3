namespace Ordovan.GameLogic.UI;

/// <summary>The page on which players collect a rebate for past purchases.</summary>
[Layout("OperationActivityPanel", "FanliPart")]
public sealed class FanLiPart(SceneObject go) : ISubUI(go)
{
    [Child("Amount")]
    CText mNum = null!;

    [Child("BtnCheck")]
    CButton mBtnCheck = null!;

    [Child("BtnGet")]
    CButton mBtnGet = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnCheck.Clicked.Add(static () => Send(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT));
        mBtnGet.Clicked.Add(() =>
            SingleRequest.Send(
                mBtnGet.Owner,
                static () => API.Role.HasRebate,
                static () => Send(GLOBAL_EAI_SUB.GET_GLOBAL_EAI_GIFT)
            )
        );
        Subscriptions.Receive<int>(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT, amount =>
            mNum.text = Wording.FullAmount(amount)
        );
        Subscriptions.Follow(RolePropertyManager.RechargeFlag, Fresh);
    }

    static void Send(GLOBAL_EAI_SUB request) => Helper.Net.Send(request);

    public override void Open(VarStore? store)
    {
        base.Open(store);
        Fresh();
    }

    /// <summary>
    /// Resets the amount to 0 until the player asks for it again, and disables the button once the rebate is collected.
    /// </summary>
    void Fresh()
    {
        mNum.text = "0";
        mBtnGet.Interactable = API.Role.HasRebate;
    }
}
