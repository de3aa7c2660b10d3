using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.UI;

/// <summary>The part for raising a hero's level cap with a seal.</summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo/NewHeroUpPanel/LevelBreach")]
public sealed class NewHeroLevelBreachUI(SceneObject go) : ISubUI(go)
{
    [Child("OriLevel")]
    CText mOriLevel = null!;

    [Child("NewLevel")]
    CText mNewLevel = null!;

    [Child("OriMaxLevel")]
    CText mOriMaxLevel = null!;

    [Child("NewMaxLevel")]
    CText mNewMaxLevel = null!;

    [Child("Arrow")]
    SceneObject mArrow = null!;

    [Child("Item")]
    PropItemBase mItem = null!;

    [Child("Amount")]
    CText mAmount = null!;

    /// <summary>The reason why the cap can't be raised yet.</summary>
    [Child("Tip")]
    CText mTip = null!;

    [Child("BtnBreach")]
    CButton mBtnUp = null!;

    [Child("BtnObtain")]
    CButton mObtainBtn = null!;

    General? mGeneral;
    string seal = "";
    int needed;

    static int Held(string item) => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(item) ?? 0;

    public override void OnStart()
    {
        base.OnStart();
        mItem.Init(null);
        mBtnUp.Clicked.Add(OnClickBtnUpHandler);
        mObtainBtn.Clicked.Add(() => API.GoToTools.GoToWindow<ExploitShopPanelService>());
    }

    public void Show(General hero)
    {
        if (Tables.Get<HeroLevelBreachSerializer>() is not { } table)
            return;
        mGeneral = hero;
        (seal, needed) = (HeroItemData.SealOf(hero), table.GetBreakAmount(hero.BreachLevel));
        // Only the cap rises. The level stays the same.
        mOriLevel.text = mNewLevel.text = API.Text.GetUIString("UIHeroLevelUp008", hero.nLevel);
        mOriMaxLevel.text = API.Text.GetUIString("HeroLevelBreach003", hero.BreachLevel);
        mNewMaxLevel.text = API.Text.GetUIString("HeroLevelBreach003", table.GetNewBreakLevel(hero.BreachLevel));
        mItem.SetData(seal, needed);
        mAmount.text = Wording.Cost(Held(seal), needed);
        mObtainBtn.Owner.SetActive(Held(seal) < needed);
        // After the last cap there is nothing to show.
        foreach (var part in (SceneObject[])[mArrow, mNewLevel.Owner, mNewMaxLevel.Owner, mItem.Owner, mAmount.Owner])
            part.SetActive(seal.Length > 0);
        var canRise = HeroInfoSubUI.NextCap(hero) > 0;
        var early =
            seal.Length > 0 && hero.BreachLevel < API.DataService.Running<WorldTrendDataService>()?.MaxPlayerLevelLimit;
        mTip.text =
            canRise ? ""
            : early ? API.Text.GetUIString("HeroLevelBreach_Early", hero.BreachLevel)
            : HeroItemData.GetCapReason(hero);
        mBtnUp.Interactable = canRise && Held(seal) >= needed;
    }

    public override void OnDestroy()
    {
        mItem.Destroy();
        base.OnDestroy();
    }

    void OnClickBtnUpHandler()
    {
        if (mGeneral is { } hero)
            Spending.Send(
                mBtnUp.Owner,
                () => (hero.strUID, Held(seal)),
                () => Helper.Net.Send(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, hero.strUID)
            );
    }
}
