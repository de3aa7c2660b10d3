/*
 * Fills the seal view of the levelling panel and sends the request to raise the cap.
 * NewHeroUpPanel creates it, calls Show while a seal is the selected item, and forwards OnDestroy.
 * Show stores the hero, the seal and the number needed, and the button's handler works from those
 * fields, so a tap concerns the hero that was shown last.
 */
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

    /// <summary>The item that raises the cap, or empty after the last cap.</summary>
    string seal = "";

    int neededSeals;

    public override void OnStart()
    {
        base.OnStart();
        mItem.Init();
        mBtnUp.Clicked.Add(OnClickBtnUpHandler);
        mObtainBtn.Clicked.Add(() => API.GoToTools.GoToWindow<ExploitShopPanelService>());
    }

    public void Show(General hero)
    {
        // Without the table, Show leaves before it touches a field, so the previous hero stays
        // both visible and stored for the button.
        if (Tables.Get<HeroLevelBreachSerializer>() is not { } table)
            return;
        mGeneral = hero;
        seal = HeroLevelCap.GetSeal(hero);
        neededSeals = table.GetBreakAmount(hero.BreachLevel);
        // Only the cap rises. The level stays the same.
        mOriLevel.text = API.Text.GetUIString("UIHeroLevelUp008", hero.nLevel); // "Level {0}"
        mNewLevel.text = mOriLevel.text;
        mOriMaxLevel.text = API.Text.GetUIString("HeroLevelBreach003", hero.BreachLevel); // "Up to level {0}"
        // "Up to level {0}"
        mNewMaxLevel.text = API.Text.GetUIString("HeroLevelBreach003", table.GetNewBreakLevel(hero.BreachLevel));
        mItem.SetData(seal, neededSeals);
        mAmount.text = Wording.Cost(MaterialInfoService.Count(seal), neededSeals);
        mObtainBtn.Owner.SetActive(MaterialInfoService.Count(seal) < neededSeals);
        // If there is no higher cap, hide everything about it.
        foreach (
            var widget in new SceneObject[] { mArrow, mNewLevel.Owner, mNewMaxLevel.Owner, mItem.Owner, mAmount.Owner }
        )
            widget.SetActive(seal.Length > 0);
        var canRise = HeroLevelCap.GetNext(hero) > 0;
        // If the service isn't running, the limit is null and the comparison gives false, so the
        // tip comes from ExplainOnPage.
        var canRiseLater =
            seal.Length > 0 && hero.BreachLevel < API.DataService.Running<WorldTrendDataService>()?.MaxPlayerLevelLimit;
        if (canRise)
            mTip.text = "";
        else if (canRiseLater)
            mTip.text = API.Text.GetUIString("HeroLevelBreach_Early", hero.BreachLevel);
        else
            mTip.text = HeroLevelCap.ExplainOnPage(hero);
        // Missing seals don't change the tip. With 2 of 5 seals and a higher cap open, the tip is
        // empty and the button is off, while the amount and the obtain button show what is
        // lacking.
        mBtnUp.Interactable = canRise && MaterialInfoService.Count(seal) >= neededSeals;
    }

    public override void OnDestroy()
    {
        mItem.Destroy();
        base.OnDestroy();
    }

    void OnClickBtnUpHandler()
    {
        // The seal count in the pair changes once seals are spent. The hero is captured at the
        // tap, but the seal is read from the field when the lambda runs.
        if (mGeneral is { } hero)
            SingleRequest.Send(
                mBtnUp.Owner,
                () => (hero.strUID, MaterialInfoService.Count(seal)),
                () => HeroGrowth.RaiseLevelCap(hero)
            );
    }
}
