namespace Ordovan.GameLogic.UI;

/// <summary>What comes back of money that was paid. Listed only where the server lets players see it.</summary>
[Layout("OperationActivityPanel", "FanliPart")]
public sealed class FanLiPart(SceneObject go) : ISubUI(go)
{
    const int Taken = 1;

    [Child("Amount")] CText mNum = null!;
    [Child("BtnCheck")] CButton mBtnCheck = null!;
    [Child("BtnGet")] CButton mBtnGet = null!;

    public override void OnStart()
    {
        base.OnStart();
        mBtnCheck.Clicked.Add(static () => Send(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT));
        mBtnGet.Clicked.Add(() => Spending.Send(mBtnGet.Owner, static () => API.Role.IsRechargeFlag, static () => Send(GLOBAL_EAI_SUB.GET_GLOBAL_EAI_GIFT)));
        Subscriptions.Receive(GLOBAL_EAI_SUB.REQUEST_GLOBAL_EAI_GIFT, args => mNum.text = Wording.Whole(args.GetInt(3)));
        Subscriptions.Follow(RolePropertyManager.RechargeFlag, Fresh);
    }

    static void Send(GLOBAL_EAI_SUB what) => Helper.Net.Send(what);

    public override void Open(VarStore? store)
    {
        base.Open(store);
        Fresh();
    }

    /// <summary>The amount shows again once it is asked for.</summary>
    void Fresh()
    {
        mNum.text = "0";
        mBtnGet.Interactable = API.Role.IsRechargeFlag != Taken;
    }
}
