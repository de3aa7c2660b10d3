using static Ordovan.GameLogic.Service.NewHeroCardInfoPanelSvr;

namespace Ordovan.GameLogic.UI;

/// <summary>Spends experience cards on a hero, and shows before how far they would lead him.</summary>
[Layout("NewHeroCardInfoPanel", "FF/RightHeroInfo/NewHeroUpPanel/LevelUp")]
public sealed class NewLevelUpSubUI(SceneObject go) : ISubUI(go)
{
    static readonly string[] ExpCardPool = ["Exp1001", "Exp1002", "Exp1003", "Exp1004", "Exp1005"];

    [Child("OriLevel")] CText mOriLevel = null!;
    [Child("NewLevel")] CText mNewLevel = null!;
    [Child("MaxLevel")] CText mMaxLevel = null!;
    [Child("LevelSlider")] Slider mLevelSlider = null!;
    [Child("LevelSlider/SliderText")] CText mLevelUpNum = null!;
    [Child("CardSelect")] CToggleGroup mCards = null!;
    [Child("AmountUp")] SceneObject mAmountUp = null!;
    [Child("Cost")] CText mTxtCapitalAmount = null!;
    [Child("Tip")] CText mTip = null!;
    [Child("BtnUp")] CButton mBtnUp = null!;

    AmountChooser mAmount = null!;
    General? mGeneral;
    int chosen;

    static HeroLevelSerializer? Levels => API.Serial.GetSerializer<HeroLevelSerializer>();
    static CardexpInfo? Row(int card) => API.Serial.GetSerializer<CardExpSerializer>()?.GetCardexpInfo(ExpCardPool[card]);
    static int Held(int card) => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(ExpCardPool[card]) ?? 0;
    static long Crop => API.DataService.Running<ResourceInfoService>()?.Crop ?? 0;

    public override void OnStart()
    {
        base.OnStart();
        mAmount = new(mAmountUp, Preview);
        mCards.OnNotifyToggleOnEvent.Add(toggle => Choose(toggle.ToggleIndex));
        mBtnUp.Clicked.Add(OnUp);
        for (var card = 0; card < ExpCardPool.Length; card++)
            if (DSerMgr.Ins.SuperItemSer.GetHeroInfoByHeroId(ExpCardPool[card]) is { } row)
                API.UITools.SetRawImage(GetChild<CRawImage>($"CardSelect/ToggleCard{card}/Icon"), ResourceDefine.ItemIcon, row.Icon is { Length: > 0 } icon ? icon : row.ImgBg, "default");
    }

    /// <summary>The chosen kind stays as long as the player has one of it.</summary>
    public void Show(General hero)
    {
        mGeneral = hero;
        for (var card = 0; card < ExpCardPool.Length; card++)
        {
            GetChild<CText>($"CardSelect/ToggleCard{card}/Text")!.text = Held(card).ToString();
            GetChild<CText>($"CardSelect/ToggleCard{card}/Exp")!.text = $"+{Row(card)?.Exp}";
        }
        mOriLevel.text = API.Text.GetUIString("UIHeroLevelUp008", hero.nLevel);
        mMaxLevel.text = API.Text.GetUIString("UIHeroLevelUp012", hero.BreachLevel);
        if (Held(chosen) == 0 && Array.FindIndex(ExpCardPool, static card => API.DataService.Running<MaterialInfoService>()?.GetMaterialCardCount(card) > 0) is >= 0 and var first)
            mCards.SelectedIndex(chosen = first);
        Choose(chosen);
    }

    void Choose(int card)
    {
        chosen = card;
        var most = Most;
        mAmountUp.SetActive(most > 0);
        mTip.Owner.SetActive(most == 0);
        mTip.text = API.Text.GetSysString("UIHeroLevelUp015");
        mBtnUp.Interactable = most > 0;
        mAmount.SetMost(most);
        Preview();
    }

    /// <summary>No card is offered that would lead beyond a full bar at the level cap.</summary>
    int Most => mGeneral is not { } hero || Row(chosen) is not { Exp: > 0 } row || Levels is not { } levels ? 0
        : (int)Math.Clamp((levels.GetHeroLeveUP(hero.BreachLevel, hero.nLevel) - hero.lExp) / row.Exp, 0, Held(chosen));

    int Amount => mBtnUp.Enabled ? mAmount.Amount : 0;

    void Preview()
    {
        if (mGeneral is not { } hero || Row(chosen) is not { } row || Levels is not { } levels) return;
        var total = hero.lExp + (long)Amount * row.Exp;
        if (levels.GetLevelByExp(total, hero.nLevel) is not { } reached) return;
        var left = total - (reached.ID > hero.nLevel ? levels.GetHeroLeveUP(reached.ID - 1, hero.nLevel) : 0);
        mNewLevel.text = API.Text.GetUIString("UIHeroLevelUp008", Math.Max(reached.ID, hero.nLevel));
        mLevelUpNum.text = API.Text.GetUIString("UIHeroLevelUp009", left, total - hero.lExp, reached.Exp);
        mLevelSlider.Value = reached.Exp > 0 ? (float)left / reached.Exp : 0;
        mTxtCapitalAmount.text = HeroCosts.Written((long)Amount * row.CapitalNum, Crop);
    }

    void OnUp()
    {
        if (mGeneral is not { } hero || Row(chosen) is not { } row) return;
        if (Crop < (long)Amount * row.CapitalNum)
        {
            API.CommonUI.ShowMsgBox(API.Text.GetUIString("UIRecruit048"), MessageBoxType.OK);
            return;
        }
        Spending.Send(mBtnUp.Owner, () => (hero.strUID, Held(chosen)), () => Cultivate(CS_SUB_MSG.CS_SUB_MSG_LEVEL_UP_EXP, hero, row.CapitalType, row.ExpCard, Amount));
    }
}
