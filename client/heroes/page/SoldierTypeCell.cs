namespace Ordovan.GameLogic.UI;

/// <param name="Chosen">The page describes them.</param>
/// <param name="Led">The hero leads them now.</param>
public sealed record SoldierTypeCellData(int LevelType, bool Chosen, bool Led);

/// <summary>Soldiers that the hero on the page could lead.</summary>
[Layout("SoldierTypeCell")]
public sealed class SoldierTypeCell : ScrollCellBase
{
    public const int ON_SEL_SOLDIER = 1277;

    [Child("Soldier")] CButton mBtnSoldier = null!;
    [Child("SoldierIcon")] CRawImage mIcon = null!;
    [Child("UsingBG")] SceneObject mUsing = null!;
    [Child("Chosen")] SceneObject mChosen = null!;

    public override void Init()
    {
        base.Init();
        mBtnSoldier.Clicked.Add(() => { if (m_data is SoldierTypeCellData soldiers) DispatchEvent(new BubbleEvent(ON_SEL_SOLDIER, VarStores.Of(soldiers.LevelType))); });
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not SoldierTypeCellData soldiers) return;
        API.UITools.SetRawImage(mIcon, ResourceDefine.SoldierTexturePath, API.Serial.GetSerializer<SoldierSubTypeLvSerializer>()?.GetSoldierIcon(soldiers.LevelType) ?? "", "default");
        mUsing.SetActive(soldiers.Led);
        mChosen.SetActive(soldiers.Chosen);
    }
}
