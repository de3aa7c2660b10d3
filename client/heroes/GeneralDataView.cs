namespace Ordovan.GameLogic.Net;

/// <summary>The heroes that the player owns.</summary>
public sealed class GeneralDataView() : DataView<General>(DataViewNameDefine.VIEWPORT_HERO)
{
    protected override void ReadItemData(General item, GameViewObj viewObj, int objIndex) =>
        item.SetData(viewObj, objIndex);

    // ---------- not in use

    public General? GetGeneralByPos(int pos) => Data.GetValueOrDefault(pos);

    /// <summary>Returns the other cards of the same character.</summary>
    public List<General> GetAdvanceGenerals(General hero) =>
        [.. Data.Values.Where(other => other.nCharacterSuitID == hero.nCharacterSuitID && other.strUID != hero.strUID)];
}
