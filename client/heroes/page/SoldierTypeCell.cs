namespace Ordovan.GameLogic.UI;

/// <param name="LevelType">0 for room to learn more.</param>
/// <param name="Chosen">The page describes them.</param>
/// <param name="Led">The hero leads them now.</param>
/// <param name="Locked">His card names them, but he can't lead them yet.</param>
public sealed record SoldierTypeCellData(int LevelType, bool Chosen, bool Led, bool Locked);

/// <summary>Soldiers that the hero on the page could lead.</summary>
[Layout("SoldierTypeCell")]
public sealed class SoldierTypeCell : ScrollCellBase
{
    public const int ON_SEL_SOLDIER = 1277, ON_LEARN_NEW_SOLDIER = 1278;

    [Child("Soldier")] CButton mBtnSoldier = null!;
    [Child("SoldierIcon")] CRawImage mIcon = null!;
    [Child("UsingBG")] SceneObject mUsing = null!;
    [Child("Chosen")] SceneObject mChosen = null!;
    [Child("Lock")] SceneObject mLock = null!;
    [Child("Learn")] CButton mBtnLearn = null!;

    public override void Init()
    {
        base.Init();
        mBtnSoldier.Clicked.Add(() => { if (m_data is SoldierTypeCellData soldiers) DispatchEvent(new BubbleEvent(ON_SEL_SOLDIER,
            VarStores.Of(soldiers.LevelType))); });
        mBtnLearn.Clicked.Add(() => Raise(ON_LEARN_NEW_SOLDIER));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not SoldierTypeCellData soldiers) return;
        mBtnLearn.Owner.SetActive(soldiers.LevelType == 0);
        mIcon.Owner.SetActive(soldiers.LevelType != 0);
        mLock.SetActive(soldiers.Locked);
        API.UITools.SetRawImage(mIcon, ResourceDefine.SoldierTexturePath,
            API.Serial.GetSerializer<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldiers.LevelType) ?? "", "default");
        mUsing.SetActive(soldiers.Led);
        mChosen.SetActive(soldiers.Chosen);
    }
}
