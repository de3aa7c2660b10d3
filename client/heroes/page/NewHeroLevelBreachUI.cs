using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.UI;

/// <summary>A hero stands before his level cap: a seal lifts it.</summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo/NewHeroUpPanel/LevelBreach")]
public sealed class NewHeroLevelBreachUI(SceneObject go) : ISubUI(go)
{
    [Child("OriLevel")] CText mOriLevel = null!;
    [Child("NewLevel")] CText mNewLevel = null!;
    [Child("OriMaxLevel")] CText mOriMaxLevel = null!;
    [Child("NewMaxLevel")] CText mNewMaxLevel = null!;
    [Child("Item")] PropItemBase mItem = null!;
    [Child("Amount")] CText mAmount = null!;
    [Child("BtnBreach")] CButton mBtnUp = null!;
    [Child("BtnObtain")] CButton mObtainBtn = null!;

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
        if (API.Serial.GetXmlSerializer<HeroLevelBreachSerializer>() is not { } table) return;
        mGeneral = hero;
        (seal, needed) = (table.GetBreakItemID(hero.BreachLevel), table.GetBreakAmount(hero.BreachLevel));
        // It is the cap that rises: the level stays.
        mOriLevel.text = mNewLevel.text = API.Text.GetUIString("UIHeroLevelUp008", hero.nLevel);
        mOriMaxLevel.text = API.Text.GetUIString("HeroLevelBreach003", hero.BreachLevel);
        mNewMaxLevel.text = API.Text.GetUIString("HeroLevelBreach003", table.GetNewBreakLevel(hero.BreachLevel));
        mItem.SetData(seal, needed);
        mAmount.text = Wording.Cost(Held(seal), needed);
        mObtainBtn.Owner.SetActive(Held(seal) < needed);
        mBtnUp.Interactable = seal.Length > 0 && Held(seal) >= needed && HeroInfoSubUI.NextCap(hero) > 0;
    }

    public override void OnDestroy()
    {
        mItem.Destroy();
        base.OnDestroy();
    }

    void OnClickBtnUpHandler()
    {
        if (mGeneral is { } hero) Spending.Send(mBtnUp.Owner, () => (hero.strUID, Held(seal)), () =>
            Helper.Net.Send(HeroOrders.CS_SUB_MSG_LEVEL_BREAH, hero.strUID));
    }
}
