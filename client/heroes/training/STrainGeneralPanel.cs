/*
 * Compares the shown hero and their soldiers with the training table's row for the current era,
 * and offers the training only if everything fits. ShowTraining passes the hero to GetTranCond,
 * which fills in the texts as it tests the conditions and returns the state for the button. A
 * click raises SingleBtnClickEvent with the hero, and STrainGeneralPanelService then sends the
 * request to the server.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window where a master immediately raises a hero, together with the soldiers, to the level that the current era
/// sets.
/// </summary>
[Layout("STrainGeneralPanel")]
public sealed class STrainGeneralPanel : HeroTrainingPanel
{
    [Child("UI/Cost/Tips")]
    CText mTipsTxt = null!;

    [Child("UI/Cost/TabResPropCon")]
    CText mPropSuccessTxt = null!;

    [Child("UI/Cost/TabSoldierCon")]
    CText mSoldierSuccessTxt = null!;

    [Child("UI/Cost/Item")]
    PropItemBase mItem = null!;

    [Child("UI/Cost/txtResNum")]
    CText mtxtResNum = null!;

    [Child("UI/Cost/BtnAdd")]
    CButton mBtnPlus = null!;

    [Child("UI/Cost/BtnSingle")]
    CButton mBtnSingle = null!;

    public override void OnStart()
    {
        base.OnStart();
        mItem.Init();
        // Without a shop, the item only comes as a reward, so hide the button for buying it.
        mBtnPlus.Owner.SetActive(Helper.shopHelper.HasStore);
        mBtnPlus.Clicked.Add(static () =>
            API.UIService.Open<WelfarePanelService>(new WelfarePanelService.Arguments(WelfarePage.MonthlyPacks))
        );
        mBtnSingle.Clicked.Add(() =>
        {
            // The hero is read at the moment of the click, so the event carries the one shown now;
            // without a hero, nothing is raised.
            if (Hero is { } hero)
                Raise(SingleBtnClickEvent, hero);
        });
    }

    public override void OnDestroy()
    {
        mItem?.Destroy();
        base.OnDestroy();
    }

    public SceneObject TrainButton => mBtnSingle.Owner;

    protected override void ShowTraining(General? hero) => mBtnSingle.Interactable = GetTranCond(hero);

    /// <summary>
    /// Only the lowest of the three trained values counts: with 10, 4 and 7, the limits are tested
    /// against 4. Without a row in the evolution table, the soldiers count as unable to be
    /// promoted.
    /// </summary>
    static bool CanRise(General hero, SoldierLvTypeInfo soldiers, HeroTraining.MasterLimits limits)
    {
        var lowestTrainedValue = Math.Min(hero.AtkResAdd, Math.Min(hero.DefResAdd, hero.DevelopResAdd));
        var canBePromoted = Tables.Get<DSoldierEvoSer>()?.GetBySoldierLvType(hero.nSoldierLvType) is not null;
        return !limits.IsReached(hero.nLevel, lowestTrainedValue, soldiers.Level, canBePromoted);
    }

    /// <summary>Shows the conditions, and returns whether all of them are met.</summary>
    bool GetTranCond(General? hero)
    {
        // Without a row for the era there is nothing to compare, so this returns before any text
        // changes, and the button is disabled.
        if (
            API.DataService.Running<WorldTrendDataService>() is not { } era
            || Tables.Get<DHeroSTrainSer>()?.GetHeroTrain((int)era.CurAgeId) is not { } row
        )
            return false;
        var soldiers = Tables.Get<SoldierSubTypeLvSerializer>()?.GetSoldierInfoByType(hero?.nSoldierLvType ?? 0);
        var canRise =
            hero is not null
            && soldiers is not null
            && CanRise(hero, soldiers, new(row.Level, row.ResProp, row.SoldierLevel, row.EvolveFlag == TableFlag.Yes));
        // Unknown soldiers fail both this condition and the one above.
        var hasGoodSoldiers = soldiers is not null && !SoldierRules.AreWeak(soldiers.Color);
        var owned = MaterialInfoService.Count(row.ConsumeItem);
        mTipsTxt.text =
            API.Text.GetUIString("UI_STrainTips", row.Level, row.ResProp, row.SoldierLevel)
            + (row.EvolveFlag == TableFlag.Yes ? "\n" + API.Text.GetUIString("STrain_Promotes") : "");
        ShowCondition(mPropSuccessTxt, "STrain_Hero", canRise);
        ShowCondition(mSoldierSuccessTxt, "STrain_Soldiers", hasGoodSoldiers);
        mItem.SetData(row.ConsumeItem, amount: 0);
        mtxtResNum.text = Wording.Cost(owned, 1);
        // The price is one item, so owning a single one is enough. A missing hero has already made
        // canRise false.
        return canRise && hasGoodSoldiers && owned > 0;

        static void ShowCondition(CText line, string condition, bool met) =>
            line.text =
                API.Text.GetUIString(condition)
                + "  "
                + API.Text.GetUIString(
                    met ? "StaticsFontColorGreen" : "StaticsFontColorRed2",
                    API.Text.GetUIString(met ? "UI_Common_Conform" : "UI_Common_Unconform")
                );
    }
}
