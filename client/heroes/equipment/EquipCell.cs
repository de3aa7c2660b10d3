namespace Ordovan.GameLogic.UI;

/// <summary>A piece of equipment, or a material for it.</summary>
[Layout("EquipCell")]
public sealed class EquipCell : ScrollCellBase
{
    /// <summary>Raised with the row's data when the player clicks the piece of equipment.</summary>
    public const int ON_CLICK_ITEM = 15346;

    [Child("Item")]
    PropItemBase mItem = null!;

    [Child("Count")]
    CText mCount = null!;

    [Child("Chosen")]
    SceneObject mChosenGo = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not EquipCellData piece)
            return;
        // If the list has no choice to offer, a tap shows the item's details.
        mItem.Init(
            eventDispatcher?.HasEventListener(ON_CLICK_ITEM) == true ? () => Raise(ON_CLICK_ITEM, m_data) : null
        );
        mItem.SetData(piece.Id, amount: 0);
        mItem.SetOnlyShowIcon(true);
        mCount.text = piece.Count;
        mChosenGo.SetActive(Selected);
    }

    public override void Destroy()
    {
        mItem.Destroy();
        base.Destroy();
    }
}
