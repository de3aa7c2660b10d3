/*
 * Pairs an id with a count, and provides an icon component whose Init only leaves a note and whose
 * other methods do nothing.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>So many of one item, card, currency or resource.</summary>
public sealed record AwardItemCellData(string strID, int count);

public sealed class PropItemBase : Component
{
    public void Init(Action? click) => Shell.Note("Item icons");
    public void SetData(object? objData, int amount, bool bShowFrame, bool bShowHeroLv) { }
    public void SetData(string strID, int count) { }
    public void SetData(General gen, bool bshowLv) { }
    public void Destroy() { }
}
