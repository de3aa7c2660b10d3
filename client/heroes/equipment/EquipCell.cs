namespace Ordovan.GameLogic.UI;

/// <param name="Count">As it stands below the thing.</param>
/// <param name="About">What the list is about: a recipe, or nothing.</param>
public sealed record EquipCellData(string Id, string Count, object? About = null);

/// <summary>A piece of equipment, or what one is made of.</summary>
[Layout("EquipCell")]
public sealed class EquipCell : ScrollCellBase
{
    public const int ON_CLICK_ITEM = 15346;

    [Child("Item")] PropItemBase mItem = null!;
    [Child("Count")] CText mCount = null!;
    [Child("Chosen")] SceneObject mChosenGo = null!;

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not EquipCellData piece) return;
        // In a list that offers no choice a tap tells about the thing.
        mItem.Init(eventDispatcher?.HasEventListener(ON_CLICK_ITEM) == true ? () => Raise(ON_CLICK_ITEM, m_data) : null);
        mItem.SetData(piece.Id, 0);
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
