namespace Ordovan.GameLogic.UI;

/// <summary>The page with the bonus for the player's first purchase.</summary>
[Layout("WelfarePanel", "FirstCharge")]
public sealed class FirstChargeSubPanel(SceneObject go) : HeroOfferPart(go)
{
    [Child("BtnGoTo")]
    CButton mGoToBtn = null!;

    [Child("BtnGet")]
    CButton mGetBtn = null!;

    [Child("BtnGet/Text")]
    CText mGetText = null!;

    [Child("Text1")]
    CText mFirstChargeHeroTipText = null!;

    WelfareActivity? mWelfareActivity;

    protected override string FightsKey => "FirstChargeHero";

    public override void OnStart()
    {
        base.OnStart();
        mGoToBtn.Clicked.Add(() => Raise(WelfarePanel.FirstChargeGoTo));
        mGetBtn.Clicked.Add(() =>
        {
            if (mWelfareActivity is null)
                return;
            mGetBtn.Interactable = false;
            Raise(WelfarePanel.GetReward, mWelfareActivity.ID);
        });
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        if (store?.Get<WelfarePanelParams>() is not { } state)
            return;
        // The button for the bonus replaces the one to the shop once the player has paid for anything.
        mGoToBtn.Owner.SetActive(!state.FirstCharge);
        mGetBtn.Owner.SetActive(state.FirstCharge);
        mWelfareActivity = state.FirstChargeData.FirstOrDefault();
        if (mWelfareActivity is null)
            return;
        mWelfareActivity.State.Show(mGetBtn, mGetText);
        ShowOffer(mWelfareActivity.AwardContent);
        var getsHero = HeroManager.Instance.GetHeroCardOrUpCard(mHeroID)?.ID == mHeroID;
        mFirstChargeHeroTipText.text =
            HeroName.Length > 0
                // "{0} waits for you in the first pack."
                ? API.Text.GetUIString(getsHero ? "UI_Welfare_28" : "Hero_ServesAlready", HeroName)
                : "";
    }
}
