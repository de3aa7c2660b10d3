namespace Ordovan.GameLogic.UI;

/// <summary>The window for changing a hero's soldiers to others that the hero knows.</summary>
[Layout("HeroSoldierChangePanel")]
public sealed class HeroSoldierChangePanel : HeroSoldierChangeBase
{
    /// <summary>
    /// Raised when the player has confirmed the change. Values: the hero and the new soldiers' SoldierLvType.
    /// </summary>
    public const int SOLDIER_CHANGE = 1001;

    [Child("UI/btnUnLock/Text")]
    CText mLabel = null!;

    protected override void Fill(General hero)
    {
        // Close the window if the hero already leads these soldiers. In that case, the server's answer was lost with
        // the connection.
        if (hero.nSoldierLvType == mSoldierLvType)
        {
            Close();
            return;
        }
        SetSoldierInfo(hero.nSoldierLvType, mSoldierLvType);
        var activity = GeneralInfoService.GetArmyActivity(hero);
        mBtnAct.Interactable = activity is null;
        mLabel.text = activity ?? API.Text.GetUIString("HeroCardInfoPanel_Change");
    }

    protected override void Act(General hero)
    {
        List<string> warnings = [];
        var lossWarning = GetLossWarning(hero, mSoldierLvType);
        if (lossWarning.Length > 0)
            warnings.Add(lossWarning);
        if (!CanKeepBooks(hero))
            warnings.Add(API.Text.GetUIString("UI_SureChangeSoldier"));
        if (warnings.Count == 0)
            SureChangeSoldierType(hero);
        else
            API.CommonUI.ShowMsgBox(
                string.Join("\n", warnings),
                MessageBoxType.OK_CANCEL,
                _ => SureChangeSoldierType(hero),
                titleContent: "UI_LearnSoldier04" // "Change soldiers"
            );
    }

    /// <summary>
    /// Returns a warning if the hero's current soldiers would go to the reserves, because the new ones are of another
    /// class. Otherwise returns an empty string.
    /// </summary>
    public static string GetLossWarning(General hero, int soldiers) =>
        hero.nCurSoldiers == 0
        || Tables.Get<DSubSoldierTypeInfoSer>()?.GetSoldierType(SoldierRules.LineOf(soldiers)) == hero.nSoldier
            ? ""
            : API.Text.GetUIString("UI_ChangeSoldier_Reserves", hero.nCurSoldiers);

    void SureChangeSoldierType(General hero) =>
        SingleRequest.Send(
            mBtnAct.Owner,
            () => mGeneral?.nSoldierLvType,
            () => Raise(SOLDIER_CHANGE, hero, mSoldierLvType)
        );

    /// <summary>
    /// Returns whether all talents from books also work with the new soldiers. Some are only for certain ones.
    /// </summary>
    bool CanKeepBooks(General hero) =>
        TalentBooks.GetLearned(hero).TrueForAll(book => TalentBooks.Suits(book, mSoldierLvType));
}
